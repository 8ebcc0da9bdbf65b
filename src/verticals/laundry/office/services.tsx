import {
  Field,
  FormButtons,
  type FormProps,
  isValid,
  money,
  notice,
  plural,
  RecordList,
  readAmount,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryServices, type Service } from '../counter/calls';
import { laundrySaveService } from './calls';

/** What the laundry does, at which price. */
export function LaundryServicesScreen() {
  const services = useLoad(laundryServices);
  return (
    <RecordList
      title="Services"
      line={list => plural(list.length, 'service')}
      add={{
        label: '+ Add service',
        form: close => <ServiceForm reload={services.reload} onClose={close} />,
      }}
      load={services}
      empty={['No services yet', 'Add your first laundry service']}
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [`${plural(service.turnaround_days, 'day')} turnaround`],
        right: money(service.price),
      })}
      open={(service, close) => (
        <ServiceForm service={service} reload={services.reload} onClose={close} />
      )}
    />
  );
}

function ServiceForm({ service, reload, onClose }: FormProps & { service?: Service }) {
  const { entry, bind } = useDraft({
    name: service?.name ?? '',
    price: String(service?.price ?? ''),
    days: String(service?.turnaround_days ?? 1),
  });
  const save = useSave(laundrySaveService, {
    refused: 'Could not save service',
    reload,
    done: onClose,
  });
  const days = readWhole(entry.days, 1);
  const submit = () => {
    const name = entry.name.trim();
    const price = readAmount(entry.price);
    if (!name || price === 'empty') notice('Missing fields', 'Name and price are required');
    else if (!isValid(price) || price === 0) notice('Invalid price', 'Enter a valid price');
    else if (isValid(days))
      save.send({ service_id: service?.id, name, price, turnaround_days: days || 1 });
  };
  return (
    <>
      <SectionLabel>{service ? 'Edit service' : 'Add service'}</SectionLabel>
      <Field label="Service name" {...bind('name')} />
      <Field label="Price (KSh)" kind="amount" {...bind('price')} />
      <Field label="Turnaround (days)" kind="whole" {...bind('days')} />
      <FormButtons
        label="Save"
        disabled={days === 'unreadable'}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}

/** How many days each service takes. */
export function LaundryTurnaroundScreen() {
  const services = useLoad(laundryServices);
  return (
    <RecordList
      title="Turnaround times"
      line="Set turnaround days per service"
      load={services}
      empty={['No services', 'Add services first']}
      row={service => ({
        key: service.id,
        title: service.name,
        right: plural(service.turnaround_days, 'day'),
      })}
      open={(service, close) => (
        <DaysForm service={service} reload={services.reload} onClose={close} />
      )}
    />
  );
}

function DaysForm({ service, reload, onClose }: FormProps & { service: Service }) {
  const { entry, bind } = useDraft({ days: String(service.turnaround_days ?? '') });
  const save = useSave(laundrySaveService, { reload, done: onClose });
  const submit = () => {
    const { id, name, price } = service;
    const days = readWhole(entry.days, 0);
    if (!isValid(days) || days === 0) notice('Invalid', 'Enter a valid number of days');
    else save.send({ service_id: id, name, price, turnaround_days: days });
  };
  return (
    <>
      <Field label="Days" kind="whole" {...bind('days')} onSubmit={submit} />
      <FormButtons label="Save" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
