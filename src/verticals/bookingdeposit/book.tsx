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
  /** How many of each item go out, by the item's id. */
  counts: {} as Record<number, string>,
};

/** More items than this are searched. */
const AT_A_GLANCE = 12;

/** Takes a booking: for whom, when, and for how much. */
export function NewBooking({ goInstead }: ScreenProps) {
  const { entry, bind, edit, clear } = useDraft(EMPTY);
  const services = useLoad(bdServices);
  const settings = useLoad(bdSettings);
  const customers = useLoad(bdCustomers, {});
  const event_date = readDay(entry.event);
  const event_end_date = readDay(entry.end);
  const hasItems = settings.data?.mode === 'items';
  const items = useLoad(bdItems, hasItems ? {} : null);
  const stock = items.data?.items ?? [];
  const [wanted, setWanted] = useState('');
  const [found, more] = useMore(
    searchIn(wanted, stock, ({ name }) => [name]),
    AT_A_GLANCE,
  );
  /** What is on the booking stays in view. */
  const shown = stock.filter(item => found.includes(item) || entry.counts[item.id]);
  const until = isValid(event_end_date) && event_end_date > event_date ? event_end_date : undefined;
  const thatDay = useLoad(
    bdItems,
    hasItems && isValid(event_date) ? { date: event_date, until } : null,
  );
  const freeThen = (item: Item) => thatDay.data?.items?.find(({ id }) => id === item.id);
  const save = useSave(bdBook, {
    refused: 'Failed to create booking',
    done: ({ ref }) => {
      clear();
      goInstead('dashboard');
      said('Success', `Booking ${ref ?? ''} created`);
    },
  });

  const price = (service: number, counts: typeof entry.counts) =>
    cents(
      (services.data?.services?.find(({ id }) => id === service)?.price ?? 0) +
        sum(stock, item => item.price * countOf(counts, item)),
    );
  /** What is chosen fills in the amount, which may still be changed. */
  const choose = (more: Partial<Pick<typeof entry, 'service' | 'counts'>>) => {
    const { service, counts } = { ...entry, ...more };
    const total = price(service, counts);
    edit({ ...more, ...(total > 0 && { amount: String(total) }) });
  };

  const amount = readAmount(entry.amount);
  const time_start = readTime(entry.from);
  const time_end = readTime(entry.to);
  const { counts } = entry;
  const isReadable =
    ![amount, event_date, event_end_date, time_start, time_end].includes('unreadable') &&
    Object.values(counts).every(count => readWhole(count) !== 'unreadable');
  const submit = () => {
    const customer_name = entry.name.trim();
    const missing = [
      !customer_name && 'Customer name is required',
      !isValid(event_date) && 'Event date is required',
      !(isValid(amount) && amount > 0) && 'Amount must be greater than 0',
    ].filter(Boolean);
    if (missing.length || !isValid(amount)) return notice('Error', missing.join('\n'));
    if (asksWho(entry, customers.data?.customers)) return;
    const lines = stock
      .map(item => ({ item_id: item.id, quantity: countOf(counts, item) }))
      .filter(({ quantity }) => quantity > 0);
    save.send({
      customer_name,
      customer_phone: entry.phone.trim(),
      event_date,
      total_amount: amount,
      ...(entry.service > 0 && { service_id: entry.service }),
      ...(lines.length > 0 && { lines }),
      ...(isValid(event_end_date) && { event_end_date }),
      ...(isValid(time_start) && { time_start }),
      ...(isValid(time_end) && { time_end }),
      ...(entry.location.trim() && { location: entry.location.trim() }),
      ...(entry.notes.trim() && { notes: entry.notes.trim() }),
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
          <>
            <SectionLabel>Items</SectionLabel>
            {stock.length > AT_A_GLANCE ? (
              <Field label="Search an item" kind="search" value={wanted} onChange={setWanted} />
            ) : null}
            {shown.map(item => (
              <Field
                key={item.id}
                label={item.name}
                kind="count"
                hint="0"
                note={join(
                  `${money(item.price)} each`,
                  freeThen(item) && `${formatNumber(freeThen(item)?.quantity_available)} free then`,
                )}
                value={counts[item.id] ?? ''}
                onChange={count => choose({ counts: { ...counts, [item.id]: count } })}
              />
            ))}
            {more ? <Link {...more} /> : null}
          </>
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

function countOf(counts: Record<number, string>, { id }: Item) {
  const count = readWhole(counts[id] ?? '', 0);
  return isValid(count) ? count : 0;
}
