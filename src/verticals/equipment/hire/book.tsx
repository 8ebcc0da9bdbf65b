/*
 * Turns typed text into a booking and saves it. The draft holds the fields as entered, and each
 * render reads them again and builds `booking` only when they can be used. That value, or a falsy
 * one while something is missing, goes to save.button, which supplies the button's props and its
 * press handler. A saved booking is announced before the screen goes back.
 */
import {
  asksWho,
  Button,
  bindPerson,
  Field,
  isValid,
  join,
  Page,
  readDay,
  readWhole,
  type ScreenProps,
  said,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { equipmentCustomers } from '../customers/calls';
import { unitsOf } from '../looks';
import { equipmentBook, equipmentItems } from './calls';
import { ItemPicker } from './itemPicker';

/** Books one item out to one customer for a span of days. */
export function BookScreen({ back }: ScreenProps) {
  const customers = useLoad(equipmentCustomers);
  const items = useLoad(equipmentItems, {});
  const { entry, bind, edit, form } = useDraft({
    name: '',
    phone: '',
    item: undefined as number | undefined,
    quantity: '1',
    out: '',
    due: '',
    deposit: false,
  });
  const customer_name = entry.name.trim();
  // The draft keeps only the id, so this stays undefined until the items have loaded, and no
  // booking can be built before then.
  const item = items.data?.find(({ id }) => id === entry.item);
  const quantity = readWhole(entry.quantity);
  const [out, due] = [readDay(entry.out), readDay(entry.due)];

  const save = useSave(equipmentBook, {
    form,
    refused: 'Booking failed',
    done: (_, sent) => {
      said(
        `Booked for ${sent.customer_name}`,
        join(
          item && unitsOf({ item: item.name, quantity: sent.quantity }),
          sent.out_date && `Out ${sent.out_date}`,
          sent.return_date && `Due back ${sent.return_date}`,
        ),
      );
      back();
    },
  });
  // A date may be left blank but not garbled: 'unreadable' holds the booking back, while any other
  // reading that isn't valid is sent as undefined.
  const booking = customer_name &&
    item &&
    isValid(quantity) &&
    out !== 'unreadable' &&
    due !== 'unreadable' && {
      customer_name,
      customer_phone: entry.phone.trim() || undefined,
      item_id: item.id,
      quantity,
      out_date: isValid(out) ? out : undefined,
      return_date: isValid(due) ? due : undefined,
      deposit: entry.deposit,
    };
  // The footer's own onPress comes after the spread so that it replaces this one. It runs asksWho
  // first, and a truthy answer ends the press there without saving.
  const button = save.button(booking);

  return (
    <Page
      title="Book out"
      line="Customer, item, dates."
      footer={
        <Button
          label="Book out"
          {...button}
          onPress={async () => (await asksWho(entry, customers.data)) || button.onPress()}
        />
      }
    >
      <Field
        label="Customer name"
        kind="name"
        hint="Full name"
        {...bindPerson(entry, edit, customers.data)}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <ItemPicker
        items={items}
        sub={item => `${item.quantity_available} available`}
        {...bind('item')}
      />
      <Field label="Quantity" kind="count" hint="1" {...bind('quantity')} />
      <Field label="Out date" kind="day" {...bind('out')} />
      <Field label="Return date" kind="day" {...bind('due')} />
      <Toggle label="Deposit collected" {...bind('deposit')} />
    </Page>
  );
}
