/*
 * Shows the form for a new booking and sends it. The draft keeps what was typed as text, and each
 * render reads amount, days and times from it anew. A text that cannot be read disables the
 * button, while a missing value is reported on pressing it. Before sending, asksWho compares the
 * entry with the known customers and can hold the booking back. On success the form gives way to
 * the dashboard, which then shows the reference.
 */
import {
  asksWho,
  Button,
  bindPerson,
  Choices,
  cents,
  choicesOf,
  Field,
  isValid,
  Loaded,
  money,
  Note,
  notice,
  Page,
  readAmount,
  readDay,
  readTime,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { bdBook, bdCustomers, bdServices } from './calls';

/**
 * Service 0 means that none is chosen and is sent as undefined. The rest is raw text until it is
 * read below.
 */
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
};

/** Takes a booking: for whom, when, and for how much. */
export function NewBookingScreen({ goInstead }: ScreenProps) {
  const { entry, bind, edit, form } = useDraft(EMPTY);
  const services = useLoad(bdServices);
  const customers = useLoad(bdCustomers, {});
  const save = useSave(bdBook, {
    form,
    refused: 'Failed to create booking',
    done: ({ ref }) => {
      goInstead('dashboard');
      said('Success', ref ? `Booking ${ref} created` : 'Booking created');
    },
  });

  // An unknown service, a list that has not loaded and a price of 0 all give the empty string,
  // which choose treats as no price.
  const priceOf = (service: number) =>
    services.data?.services?.find(({ id }) => id === service)?.price || '';
  /** Its price fills in the amount, and makes way for what another service costs. */
  const choose = (service: number) => {
    // With 12000 filled in by one service, a service without a price empties the amount, since
    // 12000 belonged to the other. A typed 80000 matches no such price and stays. A service that
    // has a price replaces even a typed amount.
    const price = String(priceOf(service));
    // This must look at entry.service before the edit, while it still names the service chosen
    // earlier.
    const isOfOther = entry.amount === String(priceOf(entry.service));
    edit({ service, ...((price || isOfOther) && { amount: price }) });
  };

  const amount = readAmount(entry.amount);
  const event_date = readDay(entry.event);
  const event_end_date = readDay(entry.end);
  const time_start = readTime(entry.from);
  const time_end = readTime(entry.to);
  // An empty optional field is not unreadable, so it does not block the button.
  const isReadable = ![amount, event_date, event_end_date, time_start, time_end].includes(
    'unreadable',
  );
  const customer_name = entry.name.trim();
  const missing = [
    !customer_name && 'Customer name is required',
    !isValid(event_date) && 'Event date is required',
    !(isValid(amount) && amount > 0) && 'Amount must be greater than 0',
  ].filter(Boolean);
  // Missing values are told together, one per line. The extra isValid(amount) lets the type
  // checker know that total_amount is a number; an invalid amount already has its line in the
  // list. Optional values that are empty go out as undefined, so that they drop out of the JSON.
  const submit = async () => {
    if (missing.length || !isValid(amount)) notice('Error', missing.join('\n'));
    else if (!(await asksWho(entry, customers.data?.customers)))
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
      });
  };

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
      <Loaded load={services}>
        {({ services: offered = [] }) =>
          offered.length ? (
            <Choices
              label="Service"
              options={choicesOf(offered, ({ price }) => money(price))}
              value={entry.service}
              onChange={choose}
            />
          ) : (
            <Note>No services configured yet</Note>
          )
        }
      </Loaded>
      <Field label="Event date *" kind="day" {...bind('event')} />
      <Field label="End date (optional)" kind="day" {...bind('end')} />
      <Field label="Start time" kind="time" hint="HH:MM" {...bind('from')} />
      <Field label="End time" kind="time" hint="HH:MM" {...bind('to')} />
      <Field label="Location (optional)" {...bind('location')} />
      <Field
        big
        label="Total amount (KSh) *"
        kind="amount"
        note={isValid(amount) ? `50% deposit = ${money(cents(amount / 2))}` : undefined}
        {...bind('amount')}
      />
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
    </Page>
  );
}
