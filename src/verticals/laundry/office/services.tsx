/*
 * Shows the laundry's services in two lists, one to edit the whole service and one for its
 * turnaround days alone. Both read the same call and write through laundrySaveService, which is
 * given name and price even where only the days change. The full form keeps its fields as text,
 * reads them into numbers on every render, and hands the save button either a record to send or a
 * pair of texts saying what is wrong.
 */
import { useEffect } from 'react';
import {
  EntryForm,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  may,
  money,
  plural,
  RecordList,
  readAmount,
  readOpen,
  readWhole,
  type ScreenProps,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryServices, type Service } from '../counter/calls';
import { laundrySaveService } from './calls';

/**
 * Shared by the service form and the turnaround editor, so both refuse bad days in the same words.
 */
const NO_DAYS = 'Enter a valid number of days';

/** What the laundry does, at which price. */
export function ServicesScreen({ me }: ScreenProps) {
  const services = useLoad(laundryServices);
  // The permission comes from the save call itself. It decides both whether the add button is
  // there and whether a tapped row opens a form, so changing `for` on the call changes this screen
  // too.
  const mayChange = may(laundrySaveService.for, me);
  return (
    <RecordList
      title="Services"
      line={list => plural(list.length, 'service')}
      add={
        mayChange && {
          label: '+ Add service',
          form: onClose => <ServiceForm onClose={onClose} />,
        }
      }
      load={services}
      empty={['No services yet', 'Add your first laundry service']}
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [`${plural(service.turnaround_days, 'day')} turnaround`],
        right: money(service.price),
      })}
      open={(service, onClose) => mayChange && <ServiceForm service={service} onClose={onClose} />}
    />
  );
}

function ServiceForm({ service, onClose }: FormProps & { service?: Service }) {
  const isStored = service !== undefined;
  // Another phone may have changed it since the list was read, and what nobody touches here goes back as it stands.
  useEffect(() => {
    if (isStored) readOpen();
  }, [isStored]);
  // The inputs work on text, so stored numbers are turned into strings. A new service starts with
  // an empty price, which has to be filled in, and with 1 day.
  const { entry, bind, form } = useDraft(
    {
      name: service?.name ?? '',
      price: String(service?.price ?? ''),
      days: String(service?.turnaround_days ?? 1),
    },
    service?.id,
  );
  const save = useSave(laundrySaveService, {
    form,
    refused: 'Could not save service',
    done: onClose,
  });
  const name = entry.name.trim();
  const price = readAmount(entry.price);
  const days = readWhole(entry.days, 1);
  // The checks run in order and the first failure wins: missing name or price, then an unreadable
  // or zero price, then the days. With all of them passed, the value is the record itself. Days
  // read as 0 are sent as 1, and service_id stays undefined for a new service.
  const ready =
    !name || price === 'empty'
      ? (['Missing fields', 'Name and price are required'] as const)
      : !isValid(price) || price === 0
        ? (['Invalid price', 'Enter a valid price'] as const)
        : isValid(days)
          ? { service_id: service?.id, name, price, turnaround_days: days || 1 }
          : (['Invalid', NO_DAYS] as const);
  return (
    <>
      <SectionLabel>{service ? 'Edit service' : 'Add service'}</SectionLabel>
      <Field label="Service name" {...bind('name')} />
      <Field label="Price (KSh)" kind="amount" {...bind('price')} />
      <Field label="Turnaround (days)" kind="whole" {...bind('days')} />
      <FormButtons label="Save" {...save.button(ready)} onCancel={onClose} />
    </>
  );
}

/** How many days each service takes. */
export function TurnaroundScreen() {
  const services = useLoad(laundryServices);
  // The editor of a row asks for the days only, but its `entry` adds the id, name and price of
  // that row, so the save call gets a complete service.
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
          fields={{ turnaround_days: { label: 'Days', kind: 'whole', need: NO_DAYS } }}
          call={laundrySaveService}
          entry={typed => ({ service_id: id, name, price, ...typed })}
          lacks="Invalid"
          button="Save"
          onClose={close}
        />
      )}
    />
  );
}
