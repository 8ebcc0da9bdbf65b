import {
  brand,
  Choices,
  colors,
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  humanize,
  isValid,
  notice,
  plural,
  RecordList,
  readAmount,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryMachineService, laundryMachines, type Machine } from './calls';

const OPERATIONAL = { ink: colors.deep, fill: brand.washGreen };
const LOOKS: Record<string, typeof OPERATIONAL> = {
  down: { ink: tw.red600, fill: tw.red50 },
  maintenance: { ink: brand.tan, fill: brand.washWarm },
};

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
          ...(LOOKS[machine.status ?? ''] ?? OPERATIONAL),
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
  const { entry, bind } = useDraft({ type: '', description: '', cost: '', technician: '' });
  const save = useSave(laundryMachineService, {
    refused: 'Could not log service',
    reload,
    done: onClose,
  });
  const cost = readAmount(entry.cost, 0);
  const submit = () => {
    if (!entry.type) notice('Missing fields', 'Service type is required');
    else if (isValid(cost))
      save.send({
        machine_id: machine.id,
        service_type: entry.type,
        description: entry.description.trim(),
        cost,
        technician: entry.technician.trim(),
      });
  };
  return (
    <>
      <Choices label="Log service" options={SERVICE_TYPES} {...bind('type')} />
      <Field label="Description" kind="note" {...bind('description')} />
      <Field label="Cost (KSh)" kind="amount" {...bind('cost')} />
      <Field label="Technician" kind="name" {...bind('technician')} />
      <FormButtons
        label="Save"
        disabled={cost === 'unreadable'}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
