/*
 * Lists the corrections that were asked for, lets the owner approve or reject a pending one, and
 * takes new requests. The request form serves two ways in: the list opens it with no collection
 * chosen, and CorrectScreen opens it with one already picked and goes to the list when it closes.
 * What changes is sent as a field name and its new value as text, whichever field it is.
 */
import {
  Button,
  ButtonRow,
  EntryForm,
  Field,
  type FormProps,
  formatDay,
  humanize,
  Loaded,
  may,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
  words,
} from '../../../kit';
import { BAND_OPTIONS, bandName, SHIFT_OPTIONS } from '../looks';
import {
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
  isPending,
} from './calls';

/**
 * "rejected" is left out on purpose of the lookup: a status that isn't here falls back to "bad".
 */
const INKS: Record<string, string> = { pending: 'warn', approved: 'good' };

/** What was asked to be put right, and what the owner said. */
export function CorrectionsScreen({ me }: ScreenProps) {
  const corrections = useLoad(dairyCorrections);
  // A row without a status is shown as pending, and isPending reads it the same way, so the owner
  // can still decide on it. For anybody else, or once it is decided, opening the row gives null.
  return (
    <RecordList
      title="Corrections"
      line="Pending until the owner decides"
      add={{ label: '+ Request', form: close => <RequestForm onClose={close} /> }}
      load={corrections}
      empty="No corrections yet"
      row={({ status = 'pending', ...one }) => ({
        key: one.id,
        title: `${one.farmer_name} - ${words(one.field_changed)} ${one.old_value} -> ${one.new_value}`,
        lines: [
          `${one.collection_date} ${one.collection_shift} - by ${one.requested_by}`,
          one.reason,
        ],
        pill: { text: humanize(status), ink: INKS[status] ?? 'bad' },
      })}
      open={(one, close) =>
        may('owner', me) && isPending(one) ? <Decision id={one.id} onClose={close} /> : null
      }
    />
  );
}

/**
 * Approving and rejecting go through the same call and share one draft, but each has its own save,
 * so that a refusal and a success are worded for the button that was pressed.
 */
function Decision({ id, onClose }: FormProps & { id: number }) {
  const { entry, bind, form } = useDraft({ reason: '' });
  const approval = useSave(dairyCorrectionApprove, {
    form,
    refused: 'Could not approve',
    // Only a missing adjustment is left out of the message. An adjustment of 0 is still reported,
    // since the test is for undefined and not for a falsy value.
    done: ({ payout_adjustment: change }) => {
      said(
        change === undefined ? 'Approved' : `Approved. Payout adjustment: ${wholeMoney(change)}`,
      );
      onClose();
    },
  });
  const rejection = useSave(dairyCorrectionApprove, {
    form,
    refused: 'Could not reject',
    done: () => {
      said('Correction rejected');
      onClose();
    },
  });
  // Trimmed first, so a reason of nothing but spaces counts as none. The reject button then gets a
  // sentence saying what is missing in place of an entry to send.
  const rejection_reason = entry.reason.trim();
  // Approval needs no reason, and one that was typed is not sent with it.
  return (
    <>
      <Field label="Reason, if you reject it" {...bind('reason')} />
      <ButtonRow>
        <Button
          label="Reject"
          secondary
          danger
          {...rejection.button(
            rejection_reason
              ? { correction_id: id, action: 'reject', rejection_reason }
              : 'Rejection reason is required',
            id,
          )}
        />
        <Button
          label="Approve"
          {...approval.button({ correction_id: id, action: 'approve' }, id)}
        />
      </ButtonRow>
    </>
  );
}

/**
 * These values double as the names of the form's fields below and as what is sent in
 * field_changed. Renaming one here alone would leave the form without an input for it and
 * new_value without a value to read.
 */
const FIELDS = [
  { value: 'litres', label: 'Litres' },
  { value: 'quality_band', label: 'Quality Band' },
  { value: 'shift', label: 'Shift' },
] as const;
/**
 * Shared by the band and the shift, which differ in their options and in when they show.
 */
const CHOOSE = { label: 'New value', need: 'Choose the new value' };

/** Asks for a collection to be put right, straight from the list of its shift. */
export const CorrectScreen = ({ id, goInstead }: ScreenProps & { id: number }) => (
  <Page title="Request a correction" line="The owner approves or rejects it.">
    <RequestForm id={id} onClose={() => goInstead('dairy-corrections')} />
  </Page>
);

/**
 * One input out of litres, band and shift shows at a time, chosen by field_changed. The entry
 * picks the new value by that same name: with "litres" and 12.5 it sends new_value "12.5". Zero
 * litres are allowed, for a collection that never took place, and go out as "0".
 */
function RequestForm({ id, onClose }: FormProps & { id?: number }) {
  const load = useLoad(dairyCorrectable);
  return (
    <Loaded load={load}>
      {({ collections = [] }) => {
        // Without an id nothing is found and the form starts with no collection. With an id that
        // is no longer among the correctable ones, the note says so, and the form stays open for
        // choosing another.
        const milk = collections.find(one => one.id === id);
        return (
          <>
            {id && !milk ? <Note>This collection can't be corrected any more.</Note> : null}
            <EntryForm
              fields={{
                collection_id: {
                  label: 'Collection',
                  hint: 'Search a farmer or a day',
                  options: collections.map(one => ({
                    value: one.id,
                    label: one.farmer,
                    sub: `${formatDay(one.date)} ${one.shift} · ${one.litres}L · ${bandName(one.quality_band)}`,
                    of: one,
                  })),
                  start: milk?.id,
                  need: collections.length ? 'Choose the collection' : 'No collections to correct',
                },
                field_changed: {
                  label: 'What is wrong?',
                  options: FIELDS,
                  start: 'litres',
                  stays: true,
                },
                litres: {
                  label: 'Litres',
                  kind: 'quantity',
                  note: '0 where there was no milk',
                  need: 'Enter the litres',
                  zero: true,
                  when: { field_changed: 'litres' },
                },
                quality_band: {
                  ...CHOOSE,
                  options: BAND_OPTIONS,
                  when: { field_changed: 'quality_band' },
                },
                shift: { ...CHOOSE, options: SHIFT_OPTIONS, when: { field_changed: 'shift' } },
                reason: { label: 'Why', kind: 'note', need: 'Say why' },
              }}
              call={dairyCorrectionRequest}
              entry={({ collection_id, field_changed, reason, ...changed }) => ({
                collection_id,
                field_changed,
                new_value: String(changed[field_changed]),
                reason,
              })}
              button="Submit request"
              busyLabel="Submitting..."
              refused="Could not submit"
              done={() => ['Correction request submitted - pending owner approval']}
              onClose={onClose}
            />
          </>
        );
      }}
    </Loaded>
  );
}
