/*
 * Lists corrections to collections, approves a pending one on a tap, and opens a form to request
 * another. The list comes from one load, and approvals go out through a save that is tracked by
 * row. The form has a load of its own for the collections that can be corrected, and sends the
 * request by itself.
 */
import {
  EntryForm,
  type FormProps,
  formatDay,
  join,
  Loaded,
  RecordList,
  useLoad,
  useSave,
} from '../../../kit';
import {
  type Correction,
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
  isPending,
} from '../quality/calls';

/** Where it is not the litres that change, the values say what it is. */
const shown = (litres: number | undefined, value: string) =>
  litres === undefined ? value : `${litres}L`;

/**
 * Litres of 18 give "Was 18L", and without litres an old value of "evening" gives "Was evening".
 * Litres are compared with undefined, so a recorded 0 still reads "Was 0L". With neither there is
 * no text.
 */
const was = ({ original_litres, old_value }: Correction) =>
  original_litres === undefined && !old_value ? '' : `Was ${shown(original_litres, old_value)}`;

/** What was written down wrongly at the churn. The owner's tap puts it right. */
export function CorrectionsScreen() {
  const corrections = useLoad(dairyCorrections, undefined, {
    refused: 'Failed to load corrections',
  });
  const approve = useSave(dairyCorrectionApprove, { refused: 'Approval failed' });
  // Pending ones come first, which keeps each section in one piece; a correction with any other
  // status gets no row. The empty text is given only when the answer itself has no corrections, so
  // it isn't claimed when there are some that are merely not shown.
  return (
    <RecordList
      title="Corrections"
      load={corrections}
      rows={all => [...all.filter(isPending), ...all.filter(one => one.status === 'approved')]}
      section={one => (isPending(one) ? 'Pending (tap to approve)' : 'Approved')}
      empty={corrections.data?.length ? undefined : 'No corrections on record.'}
      row={one => ({
        key: one.id,
        title: one.farmer_name || `Collection #${one.collection_id ?? one.id}`,
        lines: [join(was(one), one.reason)],
        right: shown(one.corrected_litres, one.new_value),
        ...(isPending(one)
          ? {
              rightTone: 'warn',
              pill: { text: approve.sending(one.id) ? 'Approving…' : 'Pending', ink: 'warn' },
              // The id goes along as a second argument, so that sending(one.id) can mark this row
              // "Approving…" and leave the others as they are. Approved rows have no onPress and
              // can't be approved twice from here.
              onPress: () => approve.send({ correction_id: one.id, action: 'approve' }, one.id),
            }
          : { rightTone: 'good', pill: { text: 'Approved', ink: 'good' } }),
      })}
      add={{
        label: 'Request a correction',
        form: close => <RequestForm onClose={close} />,
      }}
    />
  );
}

function RequestForm(props: FormProps) {
  // Loaded by the form and not by the list, so it is asked for only once the form is opened. When
  // nothing can be corrected, the collection field says so instead of asking for a choice.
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
            corrected_litres: {
              label: 'Corrected litres (optional)',
              kind: 'quantity',
              hint: 'e.g. 22.5',
            },
            reason: {
              label: 'Reason',
              kind: 'note',
              hint: 'e.g. Scales were wet, actual was 22.5L not 18L',
              need: 'Say why',
            },
          }}
          call={dairyCorrectionRequest}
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
