import {
  Button,
  bindPerson,
  Field,
  formatDay,
  isValid,
  join,
  money,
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
import { unitsOf } from '../rows';
import { equipmentBook, equipmentItems } from './calls';
import { ItemPicker } from './itemPicker';

/** Books one item out to one customer for a span of days. */
export function EquipmentBookScreen({ back }: ScreenProps) {
  const {
    entry: form,
    bind,
    edit,
    clear,
  } = useDraft({
    name: '',
    phone: '',
    item: undefined as number | undefined,
    quantity: '1',
    out: '',
    due: '',
    deposit: false,
  });
  const customers = useLoad(equipmentCustomers);
  const quantity = readWhole(form.quantity);
  const [out, due] = [readDay(form.out), readDay(form.due)];
  const items = useLoad(equipmentItems, {});
  const days = isValid(out) && isValid(due) && out <= due;
  const free = useLoad(equipmentItems, days ? { start_date: out, end_date: due } : null);
  const left = free.data?.find(({ id }) => id === form.item)?.available;

  const save = useSave(equipmentBook, {
    refused: 'Booking failed',
    reload: items.reload,
    done: booking => {
      said(
        `Booked for ${booking.customer_name}`,
        join(
          unitsOf(booking),
          `${formatDay(booking.out_date)} to ${formatDay(booking.return_date)}`,
          money(booking.total_amount),
          booking.deposit_required
            ? `deposit of ${money(booking.deposit_required)} to take`
            : booking.deposit_amount && `deposit of ${money(booking.deposit_amount)} taken`,
        ),
      );
      clear();
      back();
    },
  });
  const customer_name = form.name.trim();
  const booking = customer_name &&
    items.data?.some(({ id }) => id === form.item) &&
    isValid(quantity) &&
    out !== 'unreadable' &&
    due !== 'unreadable' && {
      customer_name,
      customer_phone: form.phone.trim() || undefined,
      item_id: form.item ?? 0,
      quantity,
      out_date: isValid(out) ? out : undefined,
      return_date: isValid(due) ? due : undefined,
      deposit: form.deposit,
    };

  return (
    <Page
      title="Book out"
      line="Customer, item, dates."
      footer={<Button label="Book out" {...save.button(booking)} />}
    >
      <Field
        label="Customer name"
        kind="name"
        hint="Full name"
        {...bindPerson(form, edit, customers.data)}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <ItemPicker
        items={items}
        sub={item => `${item.available_qty ?? 0} available today`}
        {...bind('item')}
      />
      <Field label="Quantity" kind="count" hint="1" {...bind('quantity')} />
      <Field label="Out date" kind="day" {...bind('out')} />
      <Field
        label="Return date"
        kind="day"
        note={left === undefined ? undefined : `${left} free on these days`}
        {...bind('due')}
      />
      <Toggle label="Deposit collected" {...bind('deposit')} />
    </Page>
  );
}
