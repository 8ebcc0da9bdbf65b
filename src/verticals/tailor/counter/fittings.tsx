import {
  EntryForm,
  FormCard,
  type FormProps,
  Loaded,
  RecordList,
  type ScreenProps,
  today,
  useLoad,
} from '../../../kit';
import { choicesIn, isOpen, tailorOrders, tailorSettings, titleOf } from '../orders';
import { type Fitting, tailorFittingBook, tailorFittings } from './calls';

/** Who comes in to try something on, and when. */
export function FittingsScreen({ order_id, back }: ScreenProps & { order_id?: number }) {
  const fittings = useLoad(tailorFittings);
  const form = (close: () => void, fitting?: Fitting) => (
    <FittingForm fitting={fitting} onClose={close} />
  );
  return (
    <RecordList
      title="Fittings"
      load={fittings}
      add={{ label: '+ Book a fitting', form }}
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
        hint: 'Search by number, name or phone',
        texts: one => [one.order_number, one.customer_name, one.customer_phone],
      }}
      row={fitting => ({
        key: fitting.id,
        lead: fitting.time,
        title: titleOf(fitting),
        lines: [fitting.description, fitting.customer_phone],
      })}
      open={(fitting, close) => form(close, fitting)}
      openLabel="Move"
    />
  );
}

interface FittingFormProps extends FormProps {
  fitting?: Fitting;
  order_id?: number;
}

function FittingForm({ fitting, order_id, ...form }: FittingFormProps) {
  const orders = useLoad(tailorOrders, {});
  const settings = useLoad(tailorSettings);
  return (
    <Loaded load={orders}>
      {list => (
        <EntryForm
          {...form}
          record={fitting}
          fields={{
            order_id: {
              label: 'Which order?',
              hint: 'Search by number or name',
              start: order_id,
              need: 'Choose the order',
              options: choicesIn(
                list.filter(one => (fitting ? one.id === fitting.order_id : isOpen(one))),
              ),
            },
            date: { label: 'Day', kind: 'day', start: today(), need: 'On which day?' },
            time: {
              label: 'Time',
              kind: 'time',
              need: 'At what time?',
              note: settings.data?.open_hours,
            },
          }}
          call={tailorFittingBook}
          button="Book"
          done={(_, { date, time }) => [`Fitting booked for ${date}, ${time}`]}
        />
      )}
    </Loaded>
  );
}
