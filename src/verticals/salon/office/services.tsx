/*
 * Lists the salon's services and, for those who may change them, opens a form to add or edit one.
 * The list is shown to others as well, but without the commission, the add button or the opening
 * of rows. Adding and editing share one form and one call, told apart by whether the service has
 * an id.
 */
import {
  EntryForm,
  type FormProps,
  join,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { type Service, salonServices } from '../desk/calls';
import { formatMinutes } from '../looks';
import { salonServiceSave } from './calls';

/** The salon's menu: what a service costs, how long it takes, what the stylist gets. */
export function ServicesScreen({ me }: ScreenProps) {
  const services = useLoad(salonServices);
  // The right is read from the save call itself, so the screen follows along if that call is ever
  // given to another group.
  const mayChange = may(salonServiceSave.for, me);
  // Rows pass their service and the add button passes an empty object, which is why the form takes
  // a Partial.
  const form = (service: Partial<Service>, close: () => void) => (
    <ServiceForm service={service} onClose={close} />
  );
  return (
    <RecordList
      title="Services"
      add={mayChange && { label: '+ Add', form: close => form({}, close) }}
      load={services}
      empty="No services yet — add your first service"
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [
          join(
            formatMinutes(service.duration),
            mayChange && `${service.commission_percent ?? 0}% commission`,
            !service.active && 'Inactive',
          ),
        ],
        right: service.price ? money(service.price) : undefined,
        faint: !service.active,
      })}
      open={mayChange ? form : undefined}
    />
  );
}

/**
 * A service without an id is sent with id 0, which adds it. The form has no field for active, so
 * the stored value is sent back: an inactive service stays inactive after an edit, and a new one
 * starts as active. A blank price is sent as 0, and the list shows no price for it.
 */
const ServiceForm = ({ service, ...form }: FormProps & { service: Partial<Service> }) => (
  <EntryForm
    {...form}
    record={service}
    title={service.id ? 'Edit service' : 'New service'}
    fields={{
      name: { label: 'Service name', need: true },
      price: { label: 'Price (KSh)', kind: 'amount', ifEmpty: 0 },
      duration: {
        label: 'Duration (min)',
        kind: 'whole',
        usual: 30,
      },
      commission_percent: { label: 'Commission %', kind: 'quantity', start: 0, ifEmpty: 0 },
    }}
    call={salonServiceSave}
    entry={typed => ({ id: service.id ?? 0, active: service.active ?? true, ...typed })}
    button="Save"
  />
);
