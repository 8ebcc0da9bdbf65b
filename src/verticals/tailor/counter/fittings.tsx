/*
 * Lists the booked fittings under their dates and books new ones. The same form appears in two
 * places: behind the add button, or above the list when the screen is opened with an order, in
 * which case closing it goes back. Before a booking is sent, isOpenAt checks the day and time
 * against the shop's hours.
 */
import {
  EntryForm,
  FormCard,
  type FormProps,
  isValid,
  join,
  Loaded,
  parseDay,
  RecordList,
  readTime,
  type ScreenProps,
  today,
  useLoad,
} from '../../../kit';
import { choicesIn, isOpen, tailorOrders, tailorSettings, titleOf } from '../orders';
import { tailorFittingBook, tailorFittings } from './calls';

/** Who comes in to try something on, and when. */
export function FittingsScreen({ order_id, back }: ScreenProps & { order_id?: number }) {
  const fittings = useLoad(tailorFittings);
  return (
    <RecordList
      title="Fittings"
      load={fittings}
      add={{ label: '+ Book a fitting', form: close => <FittingForm onClose={close} /> }}
      above={
        order_id ? (
          <FormCard>
            <FittingForm order_id={order_id} onClose={back} />
          </FormCard>
        ) : null
      }
      empty="No fittings booked"
      section={({ date }) => (date === today() ? 'Today' : date)}
      search={{
        hint: 'Search by number or name',
        texts: one => [one.order_number, one.customer_name],
      }}
      row={fitting => ({ key: fitting.id, lead: fitting.time, title: titleOf(fitting) })}
    />
  );
}

/** Not on Sundays, and inside the open hours, as far as "7:00am - 6:00pm" can be read. */
function isOpenAt(date: string, time: string, hours = '') {
  // The hours are free text, split at a hyphen or an en dash. When a half is missing, 'empty'
  // stands in for it, so the isValid test below also covers text with no dash at all.
  const [from = 'empty', to = 'empty'] = hours.split(/[-–]/).map(readTime);
  // Times are compared as text, which needs the zero-padded 24-hour form: "07:00" sorts before
  // "18:00". Both ends count as open. Hours that cannot be read, or that end before they begin,
  // close nothing.
  const isClosed = isValid(from) && isValid(to) && from < to && (time < from || time > to);
  // Sunday is day 0, and is refused whatever the hours say.
  return parseDay(date).getDay() !== 0 && !isClosed;
}

function FittingForm({ order_id, ...form }: FormProps & { order_id?: number }) {
  const orders = useLoad(tailorOrders, {});
  // Undefined until the settings are there. A booking made before that is checked for Sundays
  // alone.
  const hours = useLoad(tailorSettings).data?.open_hours;
  return (
    <Loaded load={orders}>
      {list => (
        <EntryForm
          {...form}
          fields={{
            order_id: {
              label: 'Which order?',
              hint: 'Search by number or name',
              start: order_id,
              need: 'Choose the order',
              options: choicesIn(list.filter(isOpen)),
            },
            date: { label: 'Day', kind: 'day', start: today(), need: 'On which day?' },
            time: { label: 'Time', kind: 'time', need: 'At what time?', note: hours },
          }}
          call={tailorFittingBook}
          entry={typed =>
            isOpenAt(typed.date, typed.time, hours)
              ? typed
              : join('Closed then: open Mondays to Saturdays', hours)
          }
          button="Book"
          done={(_, { date, time }) => [`Fitting booked for ${date}, ${time}`]}
        />
      )}
    </Loaded>
  );
}
