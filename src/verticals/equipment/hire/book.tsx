import {
  Button,
  bindPerson,
  Choices,
  cents,
  choicesOf,
  Field,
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
import { unitsOf } from '../looks';
import { equipmentKits, type KitLine } from '../stock/calls';
import { equipmentBook, equipmentItems, type Item, type Method } from './calls';
import { ItemPicker } from './itemPicker';

/** How many can be had: of a kit, no more than its scarcest part allows. */
const countFree = (parts: KitLine[], items: readonly Item[]) =>
  Math.min(
    ...parts.map(({ item_id, quantity }) => {
      const { quantity_available = 0 } = items.find(({ id }) => id === item_id) ?? {};
      return Math.floor(quantity_available / quantity);
    }),
  );

/** Books one item, or a kit of several, out to one customer for a span of days. */
export function EquipmentBookScreen({ back }: ScreenProps) {
  const customers = useLoad(equipmentCustomers);
  const items = useLoad(equipmentItems, {});
  const kits = useLoad(equipmentKits);
  const { entry, bind, edit, clear } = useDraft({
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
  const customer_name = entry.name.trim();
  const item = items.data?.find(({ id }) => id === entry.item);
  const kit = kits.data?.find(({ id }) => id === entry.kit);
  const quantity = readWhole(entry.quantity);
  const [out, due] = [readDay(entry.out), readDay(entry.due)];

  const hasDays = isValid(out) && isValid(due) && out <= due;
  const name = usePause(customer_name);
  const onThoseDays = useLoad(
    equipmentItems,
    hasDays ? { start_date: out, end_date: due, customer_name: name || undefined } : null,
  );
  const parts = kit?.items ?? (item ? [{ item_id: item.id, quantity: 1 }] : []);
  const free = onThoseDays.data && parts.length ? countFree(parts, onThoseDays.data) : undefined;

  const save = useSave(equipmentBook, {
    refused: 'Booking failed',
    done: booking => {
      said(
        `Booked for ${booking.customer_name}`,
        join(
          unitsOf(booking),
          `${booking.out_date} to ${booking.return_date}`,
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
      customer_phone: entry.phone.trim() || undefined,
      item_id: item?.id,
      kit_id: kit?.id,
      quantity,
      out_date: isValid(out) ? out : undefined,
      return_date: isValid(due) ? due : undefined,
      deposit: entry.deposit,
      ...(entry.deposit && {
        payment_method: entry.method,
        reference: entry.method === 'mpesa' ? entry.reference.trim() : undefined,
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
        {...bindPerson(entry, edit, customers.data)}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <ItemPicker
        items={items}
        sub={item => `${item.quantity_available ?? 0} available today`}
        value={entry.item}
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
              value={entry.kit}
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
        note={free === undefined ? undefined : `${free} free on these days`}
        {...bind('due')}
      />
      <Toggle label="Deposit collected" {...bind('deposit')} />
      {entry.deposit ? (
        <Choices
          label="Deposit paid by"
          options={waysToPay('cash', 'mpesa', 'bank')}
          {...bind('method')}
        />
      ) : null}
      {entry.deposit && entry.method === 'mpesa' ? (
        <Field label="M-Pesa Reference" kind="capitals" {...bind('reference')} />
      ) : null}
    </Page>
  );
}
