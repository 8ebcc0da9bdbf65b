/*
 * Reports that an open job has to be done again, and can send it back to an earlier stage. The
 * orders load first, because the form chooses among the open ones; if there are none, a note takes
 * its place. The form's `back` is turned into `rollback_to_status` on the way out, and the same
 * value comes back in `done` to word the message.
 */
import { useState } from 'react';
import { EntryForm, Loaded, Note, Page, useLoad, wordChoices } from '../../../kit';
import { choicesIn, isOpen, tailorOrders } from '../orders';
import { tailorRework } from './calls';

/**
 * `as const` keeps the exact words as types, so the choice fits the reasons that `ReworkEntry`
 * allows.
 */
const REASONS = wordChoices([
  'wrong_measurement',
  'wrong_material',
  'unclear_instruction',
  'machine_fault',
] as const);

/**
 * `none` exists for the form alone: it lets the choice start on something, and is sent as
 * undefined. The other values are stage names and go out as they are.
 */
const ROLLBACKS = [
  { value: 'none', label: 'No rollback' },
  { value: 'measured', label: 'Back to Measured' },
  { value: 'cutting', label: 'Back to Cutting' },
  { value: 'sewing', label: 'Back to Sewing' },
];

/** Says that a job has to be done again, and why. */
export function ReworkScreen({ order_id }: { order_id?: number }) {
  const orders = useLoad(tailorOrders, {});
  // The job that the screen was opened for, if there was one, is chosen at the start.
  const [first, setFirst] = useState(order_id);
  return (
    <Page title="Log rework">
      <Loaded load={orders}>
        {list =>
          list.some(isOpen) ? (
            <EntryForm
              fields={{
                order_id: {
                  label: 'Select a job',
                  hint: 'Search by number or name',
                  start: first,
                  need: 'Select a job and reason first',
                  options: choicesIn(list.filter(isOpen)),
                },
                reason: {
                  label: 'Reason',
                  options: REASONS,
                  need: 'Select a job and reason first',
                },
                notes: { label: 'Notes (optional)', kind: 'note' },
                back: { label: 'Roll back status? (optional)', options: ROLLBACKS, start: 'none' },
              }}
              call={tailorRework}
              entry={({ back, ...typed }) => ({
                ...typed,
                rollback_to_status: back === 'none' ? undefined : back,
              })}
              button="Log rework"
              tells
              busyLabel="Logging..."
              refused="Could not log rework"
              done={({ order_number }, { rollback_to_status: back }) => {
                // Otherwise the job just reported would remain the starting choice for the next
                // report.
                setFirst(undefined);
                return [
                  `Rework logged on ${order_number}${back ? ` — rolled back to ${back}` : ''}`,
                ];
              }}
            />
          ) : (
            <Note>No jobs to flag — no in-progress assignments</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
