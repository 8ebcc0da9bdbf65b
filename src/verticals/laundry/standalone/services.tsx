import {
  FormButtons,
  money,
  plural,
  RecordList,
  SectionLabel,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { listServices, saveService } from './calls';

/** What the shop sells: the price of a piece and how long it takes. */
export function Services() {
  const services = useLoad(listServices);
  const { fields, typed, isReadable, clear } = useFields({
    name: { label: 'Service name' },
    price: { label: 'Price (KSh)', kind: 'amount' },
    days_to_ready: { label: 'Days to ready', kind: 'whole', start: 1, ifEmpty: 1, zero: false },
  });
  const save = useSave(saveService, { reload: services.reload, done: () => clear() });
  const { name, price } = typed;
  const service = isReadable && name && price !== undefined && { ...typed, price };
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
            {fields}
            <FormButtons
              label="Save service"
              disabled={!service}
              busy={save.sending()}
              onPress={async () => service && (await save.send(service)) && close()}
              onCancel={close}
            />
          </>
        ),
      }}
    />
  );
}
