/*
 * Books a quantity of one item out to a customer. The draft keeps what was typed as text, and
 * every render reads it anew into a number and two days. From these comes `booking`, which is
 * falsy until the entry is complete and is otherwise the request itself. After saving, the draft
 * is cleared and the screen goes back.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  Loaded,
  notice,
  Page,
  readDay,
  readWhole,
  type ScreenProps,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { equipmentBook, equipmentItems } from './calls';

/** Books one item out to one customer for a span of days. */
export function EquipmentBookScreen({ back }: ScreenProps) {
  const items = useLoad(equipmentItems);
  const {
    entry: form,
    bind,
    clear,
  } = useDraft({
    name: '',
    phone: '',
    item: 0,
    quantity: '1',
    out: '',
    due: '',
    deposit: false,
  });
  // A booking changes how many are available, so the save is given the item list's reload.
  const save = useSave(equipmentBook, {
    reload: items.reload,
    done: () => {
      notice('Booked', `${form.name.trim()} · ${form.quantity}`);
      clear();
      back();
    },
  });
  // Undefined while the list is loading or nothing is chosen, so the id that is sent comes from an
  // item in the loaded list.
  const item = items.data?.items?.find(({ id }) => id === form.item);
  const quantity = readWhole(form.quantity);
  const [out, due] = [readDay(form.out), readDay(form.due)];
  const customer_name = form.name.trim();
  // Dates are optional, but an unreadable one blocks the booking: `days` is then false. Any other
  // value that is not valid is sent as undefined. With both dates undefined, `days` is still an
  // object and lets the booking through.
  const days = out !== 'unreadable' &&
    due !== 'unreadable' && {
      out_date: isValid(out) ? out : undefined,
      return_date: isValid(due) ? due : undefined,
    };
  // A name of spaces is trimmed to nothing and stops the chain here. A blank phone becomes
  // undefined and does not.
  const booking = customer_name &&
    item &&
    isValid(quantity) &&
    days && {
      customer_name,
      customer_phone: form.phone.trim() || undefined,
      item_id: item.id,
      quantity,
      ...days,
      deposit: form.deposit,
    };

  return (
    <Page
      title="Book out"
      line="Customer, item, dates."
      footer={<Button label="Book out" {...save.button(booking)} />}
    >
      <Field label="Customer name" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Loaded load={items}>
        {({ items: list = [] }) => (
          <Choices
            label="Item"
            {...bind('item')}
            options={list.map(item => ({
              value: item.id,
              label: item.name,
              sub: `${item.available_qty ?? 0} available`,
            }))}
          />
        )}
      </Loaded>
      <Field label="Quantity" kind="whole" hint="1" {...bind('quantity')} />
      <Field label="Out date" kind="day" {...bind('out')} />
      <Field label="Return date" kind="day" {...bind('due')} />
      <Toggle label="Deposit collected" {...bind('deposit')} />
    </Page>
  );
}
