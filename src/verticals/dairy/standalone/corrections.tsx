import {
  EntryForm,
  type FormProps,
  formatDay,
  join,
  Loaded,
  may,
  RecordList,
  type ScreenProps,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { bandName } from '../looks';
import {
  type Correction,
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
} from '../quality/calls';
import { kes } from './looks';

const isPending = ({ status }: Correction) => !status || status === 'pending';

const shown = ({ field_changed }: Correction, value: string) =>
  field_changed === 'litres'
    ? `${value}L`
    : field_changed === 'quality_band'
      ? bandName(value)
      : value;

/** What was written down wrongly at the churn. The owner's tap puts it right. */
export function Corrections({ me }: ScreenProps) {
  const corrections = useLoad(dairyCorrections, undefined, {
    refused: 'Failed to load corrections',
  });
  const approve = useSave(dairyCorrectionApprove, {
    refused: 'Approval failed',
    done: ({ payout_adjustment }) =>
      said('Approved', `It changes the farmer's payout by ${kes(payout_adjustment)}.`),
  });
  const all = corrections.data?.corrections ?? [];
  return (
    <RecordList
      title="Corrections"
      load={corrections}
      rows={() => [...all.filter(isPending), ...all.filter(one => !isPending(one))]}
      section={one =>
        !isPending(one) ? 'Decided' : may('owner', me) ? 'Pending (tap to approve)' : 'Pending'
      }
      empty="No corrections on record."
      row={one => ({
        key: one.id,
        title: one.farmer_name || `Correction #${one.id}`,
        lines: [join(`Was ${shown(one, one.old_value)}`, one.reason), one.rejection_reason],
        right: shown(one, one.new_value),
        ...(isPending(one)
          ? {
              rightTone: 'warn',
              pill: { text: approve.sending(one.id) ? 'Approving…' : 'Pending', ink: 'warn' },
              onPress: may('owner', me)
                ? () => approve.send({ correction_id: one.id, action: 'approve' }, one.id)
                : undefined,
            }
          : one.status === 'approved'
            ? { rightTone: 'good', pill: { text: 'Approved', ink: 'good' } }
            : { rightTone: 'dim', pill: { text: 'Rejected' } }),
      })}
      add={{
        label: 'Request a correction',
        form: close => <RequestForm onClose={close} />,
      }}
    />
  );
}

function RequestForm(props: FormProps) {
  const milk = useLoad(dairyCorrectable);
  return (
    <Loaded load={milk}>
      {({ collections = [] }) => (
        <EntryForm
          title="Request a correction"
          fields={{
            collection_id: {
              label: 'Collection',
              hint: 'Search a farmer, a day or an ID',
              options: collections.map(one => ({
                value: one.id,
                label: one.farmer,
                sub: `${formatDay(one.date)} ${one.shift} · ${one.litres}L · ID ${one.id}`,
                of: one,
              })),
              need: collections.length
                ? 'Choose the collection'
                : 'No collections that are still to be paid',
            },
            litres: { label: 'Corrected litres (optional)', kind: 'quantity', hint: 'e.g. 22.5' },
            reason: {
              label: 'Reason',
              kind: 'note',
              hint: 'e.g. Scales were wet, actual was 22.5L not 18L',
              need: 'Say why',
            },
          }}
          call={dairyCorrectionRequest}
          entry={({ collection_id, litres, reason }) => ({
            collection_id,
            field_changed: 'litres',
            new_value: String(litres ?? collections.find(one => one.id === collection_id)?.litres),
            reason,
          })}
          button="Request correction"
          busyLabel="Submitting…"
          refused="Failed to submit correction"
          done={(_, { collection_id }) => [
            'Submitted',
            `Correction request submitted for collection ${collection_id}.`,
          ]}
          {...props}
        />
      )}
    </Loaded>
  );
}
