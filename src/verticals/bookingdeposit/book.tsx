import { useState } from 'react';
import {
  asksWho,
  Button,
  bindPerson,
  Choices,
  cents,
  choicesOf,
  Field,
  formatNumber,
  isValid,
  join,
  Link,
  Loaded,
  LoadFailure,
  money,
  Note,
  notice,
  Page,
  readAmount,
  readDay,
  readTime,
  readWhole,
  type ScreenProps,
  SectionLabel,
  said,
  searchIn,
  sum,
  Tip,
  today,
  useDraft,
  useLoad,
  useMore,
  useSave,
} from '../../kit';
import { bdBook, bdCustomers, bdItems, bdServices, bdSettings, type Item } from './calls';

/** How many of each item go out, by the item's id. */
type Counts = Record<number, string>;

const EMPTY = {
  name: '',
  phone: '',
  service: 0,
  event: '',
  end: '',
  from: '',
  to: '',
  location: '',
  amount: '',
  notes: '',
  counts: {} as Counts,
};

/** What was begun here may be sent before the lists have come again: it is made of what they held. */
const KEEP = { keep: true };

/** Takes a booking: for whom, when, and for how much. */
export function NewBooking({ goInstead }: ScreenProps) {
  const { entry, bind, edit, clear } = useDraft(EMPTY);
  const services = useLoad(bdServices, undefined, KEEP);
  const settings = useLoad(bdSettings, undefined, KEEP);
  const customers = useLoad(bdCustomers, {});
  const event_date = readDay(entry.event);
  const event_end_date = readDay(entry.end);
  const items = useLoad(bdItems, settings.data?.mode === 'items' ? {} : null, KEEP);
  const stock = items.data?.items ?? [];
  const save = useSave(bdBook, {
    refused: 'Failed to create booking',
    done: ({ ref }) => {
      clear();
      goInstead('dashboard');
      said('Success', `Booking ${ref ?? ''} created`);
    },
  });

  const priceOf = ({ service, counts }: typeof entry) => {
    const { price = 0 } = services.data?.services?.find(({ id }) => id === service) ?? {};
    return cents(price + sum(stock, item => item.price * countOf(counts, item)));
  };
  /**
   * What is chosen fills in the amount, and takes it out again. A price that was agreed stays when a few
   * chairs are added, and makes way for that of another service.
   */
  const choose = (more: Partial<typeof entry>) => {
    const next = { ...entry, ...more };
    const isAgreed = entry.amount && entry.amount !== String(priceOf(entry));
    const isPriced = more.service && priceOf({ ...next, counts: {} });
    edit({ ...more, ...((!isAgreed || isPriced) && { amount: String(priceOf(next) || '') }) });
  };

  const amount = readAmount(entry.amount);
  const time_start = readTime(entry.from);
  const time_end = readTime(entry.to);
  const { counts } = entry;
  const lines = stock
    .map(item => ({ item_id: item.id, quantity: countOf(counts, item) }))
    .filter(({ quantity }) => quantity > 0);
  const isReadable =
    ![amount, event_date, event_end_date, time_start, time_end].includes('unreadable') &&
    Object.values(counts).every(count => readWhole(count) !== 'unreadable');
  const customer_name = entry.name.trim();
  const missing = [
    !customer_name && 'Customer name is required',
    !isValid(event_date) && 'Event date is required',
    !(isValid(amount) && amount > 0) && 'Amount must be greater than 0',
  ].filter(Boolean);
  const submit = () => {
    if (missing.length || !isValid(amount)) notice('Error', missing.join('\n'));
    else if (!asksWho(entry, customers.data?.customers))
      save.send({
        customer_name,
        customer_phone: entry.phone.trim(),
        event_date,
        event_end_date: isValid(event_end_date) ? event_end_date : undefined,
        time_start: isValid(time_start) ? time_start : undefined,
        time_end: isValid(time_end) ? time_end : undefined,
        location: entry.location.trim() || undefined,
        notes: entry.notes.trim() || undefined,
        total_amount: amount,
        service_id: entry.service || undefined,
        lines: lines.length ? lines : undefined,
      });
  };

  const percent = settings.data?.default_deposit_pct ?? 50;
  return (
    <Page
      title="New Booking"
      footer={
        <Button
          label="Create Booking"
          disabled={!isReadable}
          busy={save.sending()}
          onPress={submit}
        />
      }
    >
      <Field
        label="Customer name *"
        kind="name"
        {...bindPerson(entry, edit, customers.data?.customers)}
      />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('phone')} />
      <Field label="Event date *" kind="day" {...bind('event')} />
      {isValid(event_date) && event_date < today() ? (
        <Tip tone="warn" title="This day has passed" />
      ) : null}
      <Field label="End date (optional)" kind="day" {...bind('end')} />
      <Field label="Start time" kind="time" hint="HH:MM" {...bind('from')} />
      <Field label="End time" kind="time" hint="HH:MM" {...bind('to')} />
      <Field label="Location (optional)" {...bind('location')} />
      <Loaded load={services}>
        {({ services: offered = [] }) =>
          offered.length ? (
            <Choices
              label="Service"
              options={choicesOf(offered, ({ price }) => money(price))}
              value={entry.service}
              onChange={service => choose({ service })}
            />
          ) : (
            <Note>No services configured yet</Note>
          )
        }
      </Loaded>
      <LoadFailure load={settings} title="Could not see what can go out" />
      <Loaded load={items}>
        {() => (
          <ItemFields
            stock={stock}
            from={event_date}
            until={event_end_date}
            counts={counts}
            onChange={counts => choose({ counts })}
          />
        )}
      </Loaded>
      <Field
        big
        label="Total amount (KSh) *"
        kind="amount"
        note={
          isValid(amount) && entry.amount
            ? `${percent}% deposit = ${money(cents((amount * percent) / 100))}`
            : undefined
        }
        {...bind('amount')}
      />
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
    </Page>
  );
}

/** More items than this are searched. */
const AT_A_GLANCE = 12;

interface ItemsProps {
  stock: readonly Item[];
  /** The days of the event. */
  from: string;
  until: string;
  counts: Counts;
  onChange: (counts: Counts) => void;
}

/** What goes out with the booking. */
function ItemFields({ stock, from, until, counts, onChange }: ItemsProps) {
  const days = { date: from, until: isValid(until) && until > from ? until : undefined };
  const then = useLoad(bdItems, isValid(from) ? days : null);
  const [wanted, setWanted] = useState('');
  const [found, more] = useMore(
    searchIn(wanted, stock, ({ name }) => [name]),
    AT_A_GLANCE,
  );
  const freeThen = (id: number) => then.data?.items?.find(item => item.id === id);
  return (
    <>
      <SectionLabel>Items</SectionLabel>
      {stock.length > AT_A_GLANCE ? (
        <Field label="Search an item" kind="search" value={wanted} onChange={setWanted} />
      ) : null}
      {stock
        // What is on the booking stays in view.
        .filter(item => found.includes(item) || counts[item.id])
        .map(({ id, name, price }) => (
          <Field
            key={id}
            label={name}
            kind="count"
            hint="0"
            note={join(
              `${money(price)} each`,
              freeThen(id) && `${formatNumber(freeThen(id)?.quantity_available)} free then`,
            )}
            value={counts[id] ?? ''}
            onChange={count => onChange({ ...counts, [id]: count })}
          />
        ))}
      {more ? <Link {...more} /> : null}
    </>
  );
}

function countOf(counts: Counts, { id }: Item) {
  const count = readWhole(counts[id] ?? '', 0);
  return isValid(count) ? count : 0;
}
