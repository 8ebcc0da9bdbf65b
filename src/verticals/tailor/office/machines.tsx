/*
 * Lists the workshop's machines, switches their status with one button, and logs repairs against
 * them. A fixed table gives each status its text, its colour and the status that the button leads
 * to, so row, button and confirmation draw on the same wording. Opening a row brings up the repair
 * form, which sends the cost, the hours lost and a note together with the machine's id.
 */
import {
  EntryForm,
  type FormProps,
  join,
  RecordList,
  said,
  tw,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import {
  type Machine,
  type MachineStatus,
  tailorMachineStatus,
  tailorMachines,
  tailorRepair,
} from './calls';

/**
 * `next` is the one status that the row's button offers. A working machine goes to repair and back
 * again, and a retired one returns to working; no entry leads to "retired", so the button never
 * sets it.
 */
const STATUS: Record<MachineStatus, { text: string; ink: string; next: MachineStatus }> = {
  working: { text: 'Working', ink: tw.green600, next: 'repair' },
  repair: { text: 'Under repair', ink: tw.amber500, next: 'working' },
  retired: { text: 'Retired', ink: tw.gray500, next: 'working' },
};

/**
 * A type that is not listed here is shown by its raw key.
 */
const TYPES: Record<string, string> = {
  straight: 'Straight stitch',
  overlock: 'Overlock',
  embroidery: 'Embroidery',
};

/** The machines, what they cost to keep, and which of them stand still. */
export function MachinesScreen() {
  const machines = useLoad(tailorMachines);
  const move = useSave(tailorMachineStatus, {
    refused: 'Could not update',
    // The input carries only the id and the new status, so the name is looked up in the loaded
    // list and the text in `STATUS`.
    done: (_, { machine_id, status }) => {
      const machine = machines.data?.find(({ id }) => id === machine_id);
      said(`${machine?.name}: ${STATUS[status].text}`);
    },
  });
  return (
    <RecordList
      title="Machines"
      load={machines}
      empty="No machines yet"
      row={machine => {
        // A status unknown to the table would otherwise break the row. It borrows the grey ink and
        // the next step of "retired" but gets an empty text, so nothing false is claimed and the
        // button still reads "Mark as working".
        const { text, ink, next } = STATUS[machine.status] ?? { ...STATUS.retired, text: '' };
        return {
          key: machine.id,
          title: machine.name,
          lines: [
            TYPES[machine.machine_type] ?? machine.machine_type,
            join(
              machine.total_repair_cost > 0 && `Repairs: ${wholeMoney(machine.total_repair_cost)}`,
              machine.total_downtime_hours > 0 && `Downtime: ${machine.total_downtime_hours}h`,
            ),
          ],
          pill: { text, ink },
          actions: [
            {
              label: `Mark as ${STATUS[next].text.toLowerCase()}`,
              busyLabel: 'Updating...',
              ...move.button({ machine_id: machine.id, status: next }, machine.id),
            },
          ],
        };
      }}
      open={(machine, close) => <RepairForm machine={machine} onClose={close} />}
      openLabel="Log repair"
    />
  );
}

/**
 * The form gets no `record`, since each repair is a new entry and not an edit of the machine. The
 * cost has to be typed, and 0 is a valid answer; hours left empty count as 0.
 */
function RepairForm({ machine, ...form }: FormProps & { machine: Machine }) {
  return (
    <EntryForm
      {...form}
      id={machine.id}
      fields={{
        cost: {
          label: 'What did it cost? (KSh)',
          kind: 'amount',
          need: 'What did it cost? Type 0 if nothing.',
          zero: true,
        },
        downtime_hours: { label: 'Hours out of work', kind: 'quantity', ifEmpty: 0 },
        notes: { label: 'What was done?', kind: 'note' },
      }}
      call={tailorRepair}
      entry={typed => ({ ...typed, machine_id: machine.id })}
      button="Save repair"
      done={(_, { cost }) => [`Repair logged on ${machine.name}`, wholeMoney(cost)]}
    />
  );
}
