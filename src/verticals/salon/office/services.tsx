import {
  Field,
  FormButtons,
  type FormProps,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readQuantity,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Service, salonServices } from '../desk/calls';
import { formatMinutes } from '../looks';
import { salonServiceSave } from './calls';

/** The salon's menu: what a service costs, how long it takes, what the stylist gets. */
export function SalonServicesScreen() {
  const services = useLoad(salonServices);
  const form = (service: Partial<Service>, close: () => void) => (
    <ServiceForm service={service} reload={services.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Services"
      add={{ label: '+ Add', form: close => form({}, close) }}
      load={services}
      empty="No services yet — add your first service"
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [
          join(
            formatMinutes(service.duration),
            `${service.commission_percent ?? 0}% commission`,
            !service.active && 'Inactive',
          ),
        ],
        right: service.price === undefined ? 'KSh' : money(service.price),
        rightTone: service.active ? undefined : 'faint',
      })}
      open={form}
    />
  );
}

function ServiceForm({ service, reload, onClose }: FormProps & { service: Partial<Service> }) {
  const { id = 0, active = true } = service;
  const { entry, bind } = useDraft({
    name: service.name ?? '',
    price: String(service.price ?? ''),
    duration: String(service.duration || 30),
    commission: String(service.commission_percent ?? 0),
  });
  const save = useSave(salonServiceSave, { reload, done: onClose });
  const name = entry.name.trim();
  const price = readAmount(entry.price, 0);
  const duration = readWhole(entry.duration, 0);
  const commission_percent = readQuantity(entry.commission, 0);
  const ready = name &&
    isValid(price) &&
    isValid(duration) &&
    isValid(commission_percent) && {
      id,
      name,
      price,
      duration: duration || 30,
      commission_percent,
      active,
    };
  return (
    <>
      <SectionLabel>{id ? 'Edit service' : 'New service'}</SectionLabel>
      <Field label="Service name" {...bind('name')} />
      <Field label="Price (KSh)" kind="amount" {...bind('price')} />
      <Field label="Duration (min)" kind="whole" {...bind('duration')} />
      <Field label="Commission %" kind="quantity" {...bind('commission')} />
      <FormButtons label="Save" onCancel={onClose} {...save.button(ready, id || undefined)} />
    </>
  );
}
