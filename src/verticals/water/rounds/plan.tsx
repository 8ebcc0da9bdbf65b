/*
 * Keeps the standing orders and lists the deliveries that failed in a chosen span. OrdersScreen
 * uses one form for adding and editing: the list hands it either no order or the opened one, and
 * both end in waterOrderSave. FailedScreen turns the chosen chip into a pair of dates for
 * waterFailed, then shows the customers with repeated failures above the single deliveries. The
 * two screens share no state.
 */
import {
  choicesOf,
  EntryForm,
  formatDay,
  join,
  Loaded,
  labelOf,
  Note,
  RecordList,
  Rows,
  SectionLabel,
  spanFrom,
  today,
  useChoice,
  useLoad,
  words,
} from '../../../kit';
import { waterCustomers, waterProducts } from '../counter/calls';
import { DAYS, reasonOf } from '../looks';
import { type StandingOrder, waterFailed, waterOrderSave, waterOrders } from './calls';

/**
 * The values are what the form saves and the list looks up; the labels are only for reading.
 * 'weekly' is named again in the condition for the delivery day, so the two have to change
 * together.
 */
const FREQUENCIES = [
  { value: 'daily', label: 'Daily' },
  { value: 'alternate', label: 'Alternate Days' },
  { value: 'mon_wed_fri', label: 'Mon / Wed / Fri' },
  { value: 'tue_thu_sat', label: 'Tue / Thu / Sat' },
  { value: 'weekly', label: 'Weekly' },
];

/**
 * One text for all three fields, so the message is the same whichever of them is missing.
 */
const NEEDS = 'Customer, product and quantity (> 0) are required.';

/** What goes out by itself: who gets how much, and when. */
export function OrdersScreen() {
  // All three loads start with the screen, not when the form opens. The list waits for the orders
  // alone; customers and products hold up only the form.
  const orders = useLoad(waterOrders);
  const customers = useLoad(waterCustomers);
  const products = useLoad(waterProducts);
  // The form is built once both lists are there, since its choices come from them. Without an
  // order it is a new one and goes out with order_id 0. The order of the spread counts:
  // delivery_day comes after the typed values, so a day that is not set is replaced by an empty
  // text instead of going out undefined.
  const form = (onClose: () => void, order?: StandingOrder) => (
    <Loaded load={customers}>
      {people => (
        <Loaded load={products}>
          {goods => (
            <EntryForm
              title={order ? 'Edit standing order' : 'Add standing order'}
              fields={{
                customer_id: {
                  label: 'Customer',
                  options: choicesOf(people),
                  need: NEEDS,
                  about: false,
                },
                product_id: { label: 'Product', options: choicesOf(goods), need: NEEDS },
                quantity: { label: 'Quantity', kind: 'count', start: '1', need: NEEDS },
                frequency: { label: 'Frequency', options: FREQUENCIES, start: 'daily' },
                delivery_day: {
                  label: 'Delivery day',
                  options: DAYS,
                  start: 'monday',
                  emptyIsUnset: true,
                  when: { frequency: 'weekly' },
                },
                active: { label: 'Active', kind: 'toggle', start: true, note: 'Off while paused' },
              }}
              record={order}
              call={waterOrderSave}
              entry={typed => ({
                order_id: order?.id ?? 0,
                ...typed,
                delivery_day: typed.delivery_day ?? '',
              })}
              button="Save standing order"
              lacks="Validation"
              onClose={onClose}
            />
          )}
        </Loaded>
      )}
    </Loaded>
  );
  // A frequency that is not in the list above is still shown, put into words from its raw value;
  // 'mon_wed_fri' is found and reads "Mon / Wed / Fri". The form takes the closing function first
  // and the order second, the reverse of what open passes, so the two are swapped here.
  return (
    <RecordList
      title="Standing orders"
      line="Recurring delivery templates"
      add={{ label: '+ Add', form }}
      load={orders}
      empty="No standing orders — add one for recurring deliveries"
      search={{ hint: 'Search a customer', texts: ({ customer_name }) => [customer_name] }}
      row={({ id, customer_name, product_name, quantity, frequency, active }) => ({
        key: id,
        title: customer_name,
        lines: [join(product_name, quantity, labelOf(FREQUENCIES, frequency) ?? words(frequency))],
        pill: active ? { text: 'Active', ink: 'good' } : { text: 'Paused' },
      })}
      open={(order, close) => form(close, order)}
    />
  );
}

/** Where the riders met a closed gate, and whose gate it is again and again. */
export function FailedScreen() {
  const [span, chips] = useChoice('day', { day: 'Today', week: 'This week', month: 'This month' });
  // The span ends today whichever chip is chosen; only the start moves with it.
  const failed = useLoad(waterFailed, { date_from: spanFrom(today(), span), date_to: today() });
  // The answer is an object and not a plain list, so rows picks the deliveries out of it. The
  // patterns come ready made and are not narrowed here by the chosen span. The number in the
  // heading is the answer's own count, not the length of the list, and both defaults cover an
  // answer that leaves these fields out.
  return (
    <RecordList
      title="Failed deliveries"
      line="Gate locked · Nobody home · Didn't need any"
      above={chips}
      load={failed}
      head={({ patterns = [], count = 0 }) => (
        <>
          {patterns.length ? (
            <>
              <Rows
                label="Frequent failures (30 days)"
                rows={patterns.map(({ customer_name, most_common_reason, fail_count }) => ({
                  title: customer_name,
                  lines: [`Most common: ${reasonOf(most_common_reason)}`],
                  pill: { text: `${fail_count} fails`, ink: 'bad' },
                }))}
              />
              <Note>Consider schedule change or removal for flagged customers</Note>
            </>
          ) : null}
          <SectionLabel>{`Failed deliveries (${count})`}</SectionLabel>
        </>
      )}
      rows={answer => answer.deliveries}
      empty="No failed deliveries — all stops completed"
      row={one => ({
        key: one.id,
        title: one.customer_name,
        lines: [join(one.rider_name, formatDay(one.date))],
        pill: [
          { text: reasonOf(one.failure_reason), ink: 'warn' },
          one.rescheduled ? { text: 'Rescheduled', ink: 'good' } : { text: 'Not rescheduled' },
        ],
      })}
    />
  );
}
