/*
 * Books several items for one customer, as one booking per item, and adds up the price and the
 * deposit. The typed draft, together with the loaded items, gives the chosen lines, and submit
 * sends them one after another. What succeeds moves from the typed units to the booked list in the
 * draft, so that after a refusal a second press sends only the rest. The draft is cleared once
 * every line has gone through.
 */
import {
  Button,
  cents,
  daysBetween,
  Field,
  formatDay,
  isValid,
  Lines,
  Loaded,
  money,
  Note,
  notice,
  Page,
  readDay,
  readWhole,
  SectionLabel,
  said,
  sum,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { equipmentBook, equipmentItems } from '../hire/calls';
import { unitsApart } from '../looks';

/** The part of the hire that is asked as a deposit, in percent. */
export const DEPOSIT = 30;

/**
 * One line that the server has accepted. The customer and the days are kept with it because the
 * fields above may be changed before the rest is sent.
 */
interface Booked {
  customer: string;
  out: string;
  back: string;
  item: string;
  quantity: number;
  price: number;
  deposit: number;
}

/** Books several items for one customer, and says what deposit to take. */
export function NewBookingScreen() {
  const { entry, bind, edit, clear } = useDraft({
    name: '',
    phone: '',
    out: '',
    back: '',
    notes: '',
    /** Typed for each item, by its id. */
    units: {} as Record<string, string>,
    /** What this customer got before an item was refused: it is off the list, and never booked twice. */
    booked: [] as Booked[],
  });
  const [out, back] = [readDay(entry.out), readDay(entry.back)];
  // Going out and coming back on the same day is allowed; coming back earlier is not.
  const hasDays = isValid(out) && isValid(back) && out <= back;
  // Without a good pair of days the items are still loaded, only with no dates in the request.
  const items = useLoad(equipmentItems, hasDays ? { start_date: out, end_date: back } : {});
  const save = useSave(equipmentBook, { refused: 'Booking failed' });

  const name = entry.name.trim();
  // A hire that is out and back on one day is charged as one day. Until the days are filled in, 1
  // stands in as well.
  const days = hasDays ? Math.max(1, daysBetween(out, back)) : 1;
  const typed = (items.data ?? []).map(item => ({
    item,
    quantity: readWhole(entry.units[item.id] ?? '', 0),
  }));
  // Only counts that are valid and not 0 become lines.
  const chosen = typed.flatMap(({ item, quantity }) => {
    if (!isValid(quantity) || !quantity) return [];
    const price = cents(item.daily_rate * quantity * days);
    // The deposit is rounded for each item, since each is a booking of its own, and the deposits
    // are added afterwards. Two items at 335 for one day ask 100.5 each, rounded to 101, so 202 in
    // all, where 30% of 670 would be 201.
    return [{ item, quantity, price, deposit: Math.round((price * DEPOSIT) / 100) }];
  });
  const theirs = entry.booked.filter(({ customer }) => customer === name);
  // Only lines for the days now entered count towards this hire and its totals.
  const before = theirs.filter(one => one.out === out && one.back === back);
  // Who moves the rest to another day has to know that these did not move.
  const apart = theirs.filter(one => !before.includes(one));
  const hire = [...before, ...chosen];
  // A count that cannot be read is left out of chosen, so it is checked here over everything
  // typed; otherwise a typing slip would quietly drop an item. Lines booked before are enough on
  // their own, which lets a hire be finished after the refused item is taken off.
  const isCounted = hire.length > 0 && typed.every(({ quantity }) => isValid(quantity));

  const submit = async () => {
    if (!name) return notice('Enter the customer name');
    if (!hasDays) return notice('Enter the day it goes out, and then the day it comes back');
    if (!isCounted) return notice('Enter how many of each');
    // Local copies, because entry stays as it was at this render while the loop runs. Each edit
    // below has to build on the one before it.
    const made = [...before];
    const units = { ...entry.units };
    for (const { item, quantity, price, deposit } of chosen) {
      const answer = await save.send({
        customer_name: name,
        customer_phone: entry.phone.trim(),
        item_id: item.id,
        quantity,
        out_date: out,
        return_date: back,
        deposit_amount: deposit,
        payment_status: 'unpaid',
        notes: entry.notes.trim(),
      });
      // A refusal ends the run and keeps the draft. If the second of three items is refused, the
      // first is already in booked, and the second and third are still typed for another try.
      if (!answer) return;
      // The server's own name and count are used where it gives them, and what was sent where it
      // does not.
      const { item: called = item.name, quantity: many = quantity } = answer;
      made.push({ customer: name, out, back, item: called, quantity: many, price, deposit });
      delete units[item.id];
      // Saved after each item and not at the end, so that a later refusal cannot lose track of
      // what is already booked.
      edit({ units: { ...units }, booked: [...apart, ...made] });
    }
    // Includes what was booked for these days before a refusal, so the message covers the whole
    // hire and not just the last press.
    const total = money(sum(made, one => one.price));
    const deposit = money(sum(made, one => one.deposit));
    said(
      `${name} · ${made.map(unitsApart).join(', ')} · ${total} · deposit ${deposit} to take now.`,
    );
    clear();
  };

  return (
    <Page
      title="New booking"
      footer={<Button label="Book it" busy={save.sending()} onPress={submit} />}
    >
      <Field label="Customer name" kind="name" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Field label="Goes out" kind="day" {...bind('out')} />
      <Field label="Comes back" kind="day" {...bind('back')} />
      <SectionLabel>How many of each</SectionLabel>
      <Loaded load={items}>
        {list =>
          list.map(({ id, name: item, daily_rate, quantity_available }) => (
            <Field
              key={id}
              label={item}
              kind="whole"
              hint="0"
              note={`${money(daily_rate)}/day · ${quantity_available} free`}
              // One more item now would be in no booking.
              disabled={save.sending()}
              value={entry.units[id] ?? ''}
              onChange={text => edit({ units: { ...entry.units, [id]: text } })}
            />
          ))
        }
      </Loaded>
      <Field label="Notes" kind="note" {...bind('notes')} />
      {before.length ? <Note>{`Booked already: ${before.map(unitsApart).join(', ')}`}</Note> : null}
      {apart.length ? (
        <Note>
          {apart.map(one => `Booked for ${formatDay(one.out)}: ${unitsApart(one)}`).join('\n')}
        </Note>
      ) : null}
      {hasDays && hire.length ? (
        <Lines
          lines={[
            {
              label: 'Hire total',
              value: money(sum(hire, one => one.price)),
              note: 'At the daily rates',
              strong: true,
            },
            {
              label: `Deposit, ${DEPOSIT}%`,
              value: money(sum(hire, one => one.deposit)),
              note: 'To take now',
            },
          ]}
        />
      ) : null}
    </Page>
  );
}
