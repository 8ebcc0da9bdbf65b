/*
 * Lists what the car wash charges, in two screens built alike: the services with their base price,
 * and the vehicle classes with the multiplier applied to it. Both lists are there to read, and
 * those allowed to save can open a row or add a new entry. One form per kind serves both cases,
 * told apart by whether it is given an existing record.
 */
import {
  EntryForm,
  type FormProps,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { carwashServices, type Service } from '../calls';
import {
  carwashStandaloneClasses,
  carwashStandaloneClassSave,
  carwashStandaloneServiceSave,
  type VehicleClass,
} from './calls';

/** The price list: what each service costs a car of class ×1. */
export function ServicesScreen({ me }: ScreenProps) {
  // The right is read off the save call itself, so the screen and the call name the same roles. It
  // governs the pill, the opening of a row and the add button together; without it the list is
  // still shown.
  const mayChange = may(carwashStandaloneServiceSave.for, me);
  const services = useLoad(carwashServices);
  return (
    <RecordList
      title="Services & prices"
      load={services}
      row={({ id, name, description, price }) => ({
        key: id,
        title: name,
        lines: [description],
        right: money(price),
        pill: mayChange && { text: 'Edit', ink: 'good' },
      })}
      open={(service, onClose) => mayChange && <ServiceForm service={service} onClose={onClose} />}
      add={
        mayChange && { label: 'Add a service', form: onClose => <ServiceForm onClose={onClose} /> }
      }
    />
  );
}

/**
 * The list calls the amount price, but the field and the save call it base_price, so the record is
 * copied with that name added to fill the field. The id is put in after the typed values; for a
 * new service it is undefined.
 */
const ServiceForm = ({ service, ...form }: FormProps & { service?: Service }) => (
  <EntryForm
    {...form}
    title={service?.id ? 'Edit service' : 'New service'}
    record={service && { ...service, base_price: service.price }}
    fields={{
      name: { label: 'Service name', need: true },
      base_price: { label: 'Base price (KSh)', kind: 'amount', need: true, zero: true },
    }}
    call={carwashStandaloneServiceSave}
    entry={typed => ({ ...typed, id: service?.id })}
    button="Save"
  />
);

/** What a larger vehicle pays: the price of a service, times its class. */
export function ClassesScreen({ me }: ScreenProps) {
  // Tied to the save of classes, which is a separate call from that of services, so the two
  // screens may differ in who can edit.
  const mayChange = may(carwashStandaloneClassSave.for, me);
  // A class without a multiplier is shown as ×1, meaning the base price unchanged.
  const classes = useLoad(carwashStandaloneClasses);
  return (
    <RecordList
      title="Vehicle classes"
      load={classes}
      row={({ id, name, description, multiplier = 1 }) => ({
        key: id,
        title: name,
        lines: [description],
        right: `×${multiplier}`,
      })}
      open={(kind, onClose) => mayChange && <ClassForm kind={kind} onClose={onClose} />}
      add={
        mayChange && {
          label: 'Add a vehicle class',
          form: onClose => <ClassForm onClose={onClose} />,
        }
      }
    />
  );
}

/**
 * The field names match those of the class, so the record goes in as it is. A new class starts at
 * 1; with 1.4, a service of 500 costs 700. The id, undefined for a new class, is added last.
 */
const ClassForm = ({ kind, ...form }: FormProps & { kind?: VehicleClass }) => (
  <EntryForm
    {...form}
    title={kind?.id ? 'Edit class' : 'New vehicle class'}
    record={kind}
    fields={{
      name: { label: 'Class name', hint: 'e.g. SUV', need: true },
      multiplier: {
        label: 'Multiplier',
        kind: 'quantity',
        hint: 'e.g. 1.4',
        start: 1,
        need: true,
        zero: true,
      },
    }}
    call={carwashStandaloneClassSave}
    entry={typed => ({ ...typed, id: kind?.id })}
    button="Save"
  />
);
