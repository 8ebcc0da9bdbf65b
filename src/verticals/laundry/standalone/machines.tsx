/*
 * Lists the machines with their service dates and lets the user record a service on one of them.
 * The same `service_due` flag drives the tip above the list and the pill on the row, so the two
 * agree. Opening a row builds a form around that machine's id, which is merged with the typed
 * notes and cost into one payload.
 */
import { EntryForm, formatDay, plural, RecordList, Tip, useLoad } from '../../../kit';
import { laundryStandaloneMachineService, laundryStandaloneMachines } from './calls';

/** The washers and dryers, and which of them want looking after. */
export function MaintenanceScreen() {
  const machines = useLoad(laundryStandaloneMachines);
  // In the pill `service_due` goes before the status: a due machine shows "Due" whatever its
  // status says, and one that is not due and has no status shows "OK". A missing date leaves its
  // line without text, so `formatDay` is never called on nothing.
  return (
    <RecordList
      title="Machines"
      line={list => plural(list.length, 'machine')}
      load={machines}
      empty="No machines configured"
      head={list => {
        // Counted from the loaded list: with 2 of 5 machines due the tip speaks of 2, and with
        // none due there is no tip at all.
        const due = list.filter(machine => machine.service_due).length;
        return due ? <Tip tone="warn" title={`${plural(due, 'machine')} due for service`} /> : null;
      }}
      row={machine => ({
        key: machine.id,
        title: machine.name,
        lines: [
          machine.type,
          machine.last_service_date && `Last service ${formatDay(machine.last_service_date)}`,
          machine.next_service_date && `Next due ${formatDay(machine.next_service_date)}`,
        ],
        pill: machine.service_due
          ? { text: 'Due', ink: 'warn' }
          : { text: machine.status || 'OK', ink: 'good' },
      })}
      openLabel="Record service"
      open={({ id }, close) => (
        <EntryForm
          id={id}
          fields={{
            notes: { label: 'What was done?', kind: 'note' },
            cost: { label: 'Cost (optional)', kind: 'amount' },
          }}
          call={laundryStandaloneMachineService}
          entry={typed => ({ machine_id: id, ...typed })}
          button="Record service"
          onClose={close}
        />
      )}
    />
  );
}
