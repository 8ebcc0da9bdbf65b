import {
  FormButtons,
  type FormProps,
  formatDay,
  humanize,
  notice,
  plural,
  RecordList,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryMachineService, laundryMachines, type Machine } from './calls';

const INKS: Record<string, string> = { down: 'bad', maintenance: 'warn' };

const SERVICE_TYPES = ['Routine', 'Repair', 'Inspection', 'Part replacement'].map(label => ({
  value: label.toLowerCase(),
  label,
}));

/** The machines, how they are and when they were last looked after. */
export function LaundryMachinesScreen() {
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
      open={(machine, close) => (
        <ServiceForm machine={machine} reload={machines.reload} onClose={close} />
      )}
    />
  );
}

function ServiceForm({ machine, reload, onClose }: FormProps & { machine: Machine }) {
  const { fields, typed, missing, isReadable } = useFields({
    service_type: {
      label: 'Log service',
      options: SERVICE_TYPES,
      need: 'Service type is required',
    },
    description: { label: 'Description', kind: 'note' },
    cost: { label: 'Cost (KSh)', kind: 'amount', ifEmpty: 0 },
    technician: { label: 'Technician', kind: 'name' },
  });
  const save = useSave(laundryMachineService, {
    refused: 'Could not log service',
    reload,
    done: onClose,
  });
  const submit = () =>
    missing ? notice('Missing fields', missing) : save.send({ machine_id: machine.id, ...typed });
  return (
    <>
      {fields}
      <FormButtons
        label="Save"
        disabled={!isReadable}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
