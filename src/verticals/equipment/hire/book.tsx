import {
  Button,
  bindPerson,
  Choices,
  cents,
  choicesOf,
  Field,
  formatDay,
  isValid,
  join,
  Loaded,
  money,
  Page,
  readDay,
  readWhole,
  type ScreenProps,
  said,
  Toggle,
  useDraft,
  useLoad,
  usePause,
  useSave,
  waysToPay,
} from '../../../kit';
import { equipmentCustomers } from '../customers/calls';
import { unitsOf } from '../rows';
import { equipmentKits } from '../stock/calls';
import { equipmentBook, equipmentItems, type Method } from './calls';
import { ItemPicker } from './itemPicker';

/** Books one item, or a kit of several, out to one customer for a span of days. */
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
    kit: undefined as number | undefined,
    quantity: '1',
    out: '',
    due: '',
    deposit: false,
    method: 'cash' as Method,
    reference: '',
  });
  const customers = useLoad(equipmentCustomers);
  const quantity = readWhole(form.quantity);
  const [out, due] = [readDay(form.out), readDay(form.due)];
  const items = useLoad(equipmentItems, {});
  const days = isValid(out) && isValid(due) && out <= due;
  const kits = useLoad(equipmentKits);
  const kit = kits.data?.find(({ id }) => id === form.kit);
  const item = items.data?.find(({ id }) => id === form.item);
  const customer_name = form.name.trim();
  const name = usePause(customer_name);
  const free = useLoad(
    equipmentItems,
    days ? { start_date: out, end_date: due, customer_name: name || undefined } : null,
  );
  const parts = kit?.items ?? (item ? [{ item_id: item.id, quantity: 1 }] : []);
  const left = parts.map(({ item_id, quantity }) => {
    const { quantity_available = 0 } = free.data?.find(({ id }) => id === item_id) ?? {};
    return Math.floor(quantity_available / quantity);
  });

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
  const booking = customer_name &&
    (item || kit) &&
    isValid(quantity) &&
    out !== 'unreadable' &&
    due !== 'unreadable' && {
      customer_name,
      customer_phone: form.phone.trim() || undefined,
      item_id: item?.id,
      kit_id: kit?.id,
      quantity,
      out_date: isValid(out) ? out : undefined,
      return_date: isValid(due) ? due : undefined,
      deposit: form.deposit,
      ...(form.deposit && {
        payment_method: form.method,
        reference: form.method === 'mpesa' ? form.reference.trim() : undefined,
      }),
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
        sub={item => `${item.quantity_available ?? 0} available today`}
        value={form.item}
        onChange={item => edit({ item, kit: undefined })}
      />
      <Loaded load={kits}>
        {list =>
          list.length ? (
            <Choices
              label="Or a kit"
              options={choicesOf(
                list,
                ({ total_daily_rate = 0, discount_pct = 0 }) =>
                  `${money(cents(total_daily_rate * (1 - discount_pct / 100)))}/day`,
              )}
              value={form.kit}
              onChange={kit => edit({ kit, item: undefined })}
            />
          ) : null
        }
      </Loaded>
      <Field label="Quantity" kind="count" hint="1" {...bind('quantity')} />
      <Field label="Out date" kind="day" {...bind('out')} />
      <Field
        label="Return date"
        kind="day"
        note={free.data && left.length ? `${Math.min(...left)} free on these days` : undefined}
        {...bind('due')}
      />
      <Toggle label="Deposit collected" {...bind('deposit')} />
      {form.deposit ? (
        <Choices
          label="Deposit paid by"
          options={waysToPay('cash', 'mpesa', 'bank')}
          {...bind('method')}
        />
      ) : null}
      {form.deposit && form.method === 'mpesa' ? (
        <Field label="M-Pesa Reference" kind="capitals" {...bind('reference')} />
      ) : null}
    </Page>
  );
}
