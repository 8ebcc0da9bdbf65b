import { EntryForm, type FormProps, money, plural, RecordList, useLoad } from '../../../kit';
import { laundryServices, type Service } from '../counter/calls';
import { laundrySaveService } from './calls';

const DAYS = { kind: 'whole', need: 'Enter a valid number of days' } as const;

/** What the laundry does, at which price. */
export function LaundryServicesScreen() {
  const services = useLoad(laundryServices);
  const { reload } = services;
  return (
    <RecordList
      title="Services"
      line={list => plural(list.length, 'service')}
      add={{ label: '+ Add service', form: onClose => <ServiceForm {...{ reload, onClose }} /> }}
      load={services}
      empty={['No services yet', 'Add your first laundry service']}
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [`${plural(service.turnaround_days, 'day')} turnaround`],
        right: money(service.price),
      })}
      open={(service, onClose) => <ServiceForm {...{ service, reload, onClose }} />}
    />
  );
}

const ServiceForm = ({ service, ...form }: FormProps & { service?: Service }) => (
  <EntryForm
    {...form}
    title={service ? 'Edit service' : 'Add service'}
    record={service}
    fields={{
      name: { label: 'Service name', need: 'Name and price are required' },
      price: { label: 'Price (KSh)', kind: 'amount', need: 'Enter a valid price' },
      turnaround_days: { ...DAYS, label: 'Turnaround (days)', start: 1, ifEmpty: 1 },
    }}
    call={laundrySaveService}
    entry={typed => ({ service_id: service?.id, ...typed })}
    refused="Could not save service"
    button="Save"
  />
);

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
      open={({ id, name, price, turnaround_days }, close) => (
        <EntryForm
          record={{ id, turnaround_days }}
          fields={{ turnaround_days: { ...DAYS, label: 'Days' } }}
          call={laundrySaveService}
          entry={typed => ({ service_id: id, name, price, ...typed })}
          button="Save"
          reload={services.reload}
          onClose={close}
        />
      )}
    />
  );
}
