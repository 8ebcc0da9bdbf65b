import {
  type FormProps,
  formatDay,
  join,
  Loaded,
  may,
  Picker,
  RecordList,
  type ScreenProps,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import {
  type Correction,
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
} from '../quality/calls';
import { bandName } from '../words';
import { AddForm } from './addForm';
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
    reload: corrections.reload,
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
        form: close => <RequestForm reload={corrections.reload} onClose={close} />,
      }}
    />
  );
}

function RequestForm(props: FormProps) {
  const milk = useLoad(dairyCorrectable);
  return (
    <AddForm
      title="Request a correction"
      about={bind => (
        <Loaded load={milk}>
          {({ collections = [] }) => (
            <Picker
              label="Collection"
              hint="Search a farmer, a day or an ID"
              empty="No collections that are still to be paid"
              options={collections.map(one => ({
                value: one.id,
                label: one.farmer,
                sub: `${formatDay(one.date)} ${one.shift} · ${one.litres}L · ID ${one.id}`,
                of: one,
              }))}
              {...bind('collection_id')}
            />
          )}
        </Loaded>
      )}
      fields={{
        litres: { label: 'Corrected litres (optional)', kind: 'quantity', hint: 'e.g. 22.5' },
        reason: {
          label: 'Reason',
          kind: 'note',
          hint: 'e.g. Scales were wet, actual was 22.5L not 18L',
        },
      }}
      read={({ litres, reason }, { collection_id }) => {
        const collection = milk.data?.collections?.find(({ id }) => id === collection_id);
        return (
          collection &&
          reason && {
            collection_id: collection.id,
            field_changed: 'litres' as const,
            new_value: String(litres ?? collection.litres),
            reason,
          }
        );
      }}
      call={dairyCorrectionRequest}
      button={['Request correction', 'Request correction', 'Submitting…']}
      refused="Failed to submit correction"
      done={({ collection_id }) => [
        'Submitted',
        `Correction request submitted for collection ${collection_id}.`,
      ]}
      {...props}
    />
  );
}
