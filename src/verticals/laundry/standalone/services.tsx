import {
  Field,
  FormButtons,
  isValid,
  money,
  plural,
  RecordList,
  readAmount,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { listServices, saveService } from './calls';

/** What the shop sells: the price of a piece and how long it takes. */
export function Services() {
  const services = useLoad(listServices);
  const { entry, bind, clear } = useDraft({ name: '', price: '', days: '1' });
  const save = useSave(saveService, { reload: services.reload, done: () => clear() });
  const name = entry.name.trim();
  const price = readAmount(entry.price);
  const days = readWhole(entry.days, 1);
  const ready = name && isValid(price) && isValid(days);
  const submit = async (close: () => void) => {
    if (ready && (await save.send({ name, price, days_to_ready: days || 1 }))) close();
  };
  return (
    <RecordList
      title="Services"
      line={list => plural(list.length, 'service')}
      load={services}
      empty="No services yet — add one above"
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [service.days_to_ready ? `Ready in ${plural(service.days_to_ready, 'day')}` : ''],
        right: money(service.price),
        rightTone: 'good',
      })}
      add={{
        label: '+ Add',
        form: close => (
          <>
            <SectionLabel>New service</SectionLabel>
            <Field label="Service name" {...bind('name')} />
            <Field label="Price (KSh)" kind="amount" {...bind('price')} />
            <Field label="Days to ready" kind="whole" {...bind('days')} />
            <FormButtons
              label="Save service"
              disabled={!ready}
              busy={save.sending()}
              onPress={() => submit(close)}
              onCancel={close}
            />
          </>
        ),
      }}
    />
  );
}
