import {
  Alerts,
  FormButtons,
  type FormProps,
  formatDay,
  plural,
  RecordList,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { listMachines, type Machine, recordService } from './calls';

/** The washers and dryers, and which of them want looking after. */
export function Maintenance() {
  const machines = useLoad(listMachines);
  return (
    <RecordList
      title="Machines"
      line={list => plural(list.length, 'machine')}
      load={machines}
      empty="No machines configured"
      head={list => {
        const due = list.filter(machine => machine.service_due).length;
        return <Alerts alerts={due ? [`${plural(due, 'machine')} due for service`] : []} />;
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
          : works(machine)
            ? { text: machine.status || 'OK', ink: 'good' }
            : { text: machine.status ?? '', ink: 'warn' },
      })}
      openLabel="Record service"
      open={(machine, close) => (
        <ServiceForm machine={machine} reload={machines.reload} onClose={close} />
      )}
    />
  );
}

const works = ({ status }: Machine) => !status || status === 'operational';

function ServiceForm({ machine, reload, onClose }: FormProps & { machine: Machine }) {
  const { fields, typed, isReadable } = useFields({
    notes: { label: 'What was done?', kind: 'note' },
    cost: { label: 'Cost (optional)', kind: 'amount' },
  });
  const save = useSave(recordService, { reload, done: onClose });
  return (
    <>
      {fields}
      <FormButtons
        label="Record service"
        onCancel={onClose}
        {...save.button(isReadable && { machine_id: machine.id, ...typed })}
      />
    </>
  );
}
