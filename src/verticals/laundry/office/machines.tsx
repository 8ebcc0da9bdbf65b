/*
 * Lists the machines with their state and logs a service on an opened one. The form is bound to
 * the machine's id, and only the type of service is marked as needed; a cost left empty goes out
 * as 0. A status that is missing reads as operational.
 */
import { EntryForm, formatDay, humanize, plural, RecordList, useLoad } from '../../../kit';
import { laundryMachineService, laundryMachines } from './calls';

/**
 * A status not named here gets 'good', and so does a missing one, which is looked up as ''.
 */
const INKS: Record<string, string> = { down: 'bad', maintenance: 'warn' };

/**
 * The lower-case value is what gets sent: 'Part replacement' goes out as 'part replacement'.
 */
const SERVICE_TYPES = ['Routine', 'Repair', 'Inspection', 'Part replacement'].map(label => ({
  value: label.toLowerCase(),
  label,
}));

/** The machines, how they are and when they were last looked after. */
export function MachinesScreen() {
  const machines = useLoad(laundryMachines);
  return (
    <RecordList
      title="Machines"
      line={list => plural(list.length, 'machine')}
      load={machines}
      empty={['No machines', 'Machines will appear here']}
      row={machine => ({
        key: machine.id,
        title: machine.name,
        lines: [
          machine.type,
          `Last service: ${formatDay(machine.last_service, {
            day: 'numeric',
            month: 'short',
            year: 'numeric',
          })}`,
        ],
        pill: {
          text: humanize(machine.status ?? 'operational'),
          ink: INKS[machine.status ?? ''] ?? 'good',
        },
      })}
      openLabel="Log service"
      open={({ id }, close) => (
        <EntryForm
          id={id}
          fields={{
            service_type: {
              label: 'Log service',
              options: SERVICE_TYPES,
              need: 'Service type is required',
            },
            description: { label: 'Description', kind: 'note' },
            cost: { label: 'Cost (KSh)', kind: 'amount', ifEmpty: 0 },
            technician: { label: 'Technician', kind: 'name' },
          }}
          call={laundryMachineService}
          entry={typed => ({ machine_id: id, ...typed })}
          lacks="Missing fields"
          refused="Could not log service"
          button="Save"
          onClose={close}
        />
      )}
    />
  );
}
