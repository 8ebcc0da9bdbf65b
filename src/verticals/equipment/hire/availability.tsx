/*
 * Shows how many units of each item are free, and sets units aside for a customer. Both screens
 * read equipmentItems: the availability screen passes the span that was last checked, or an empty
 * object when there is none, and the hold screen passes an empty object throughout. Typed dates
 * stay in a draft and reach the query only once Check has accepted them, so typing alone doesn't
 * change the request. The hold form is given the hold screen's load instead of starting one of its
 * own, and sends its entry through equipmentHold.
 */
import {
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  Field,
  type FormProps,
  isValid,
  join,
  type Load,
  Loaded,
  money,
  Note,
  notice,
  RecordList,
  readDay,
  SectionLabel,
  today,
  useDraft,
  useLoad,
} from '../../../kit';
import { equipmentHold, equipmentItems, type Item } from './calls';

const itemSearch = { hint: 'Search an item', texts: (item: Item) => [item.name, item.category] };

/** What is free: today, or on every day of a span. */
export function AvailabilityScreen() {
  // `range` keeps the accepted span apart from the text in the two fields, so the note and the
  // Clear button go on describing what was asked for while a date is being retyped.
  const { entry, bind, edit } = useDraft({
    start: today(),
    end: '',
    range: undefined as { start_date: string; end_date: string } | undefined,
  });
  const { range } = entry;
  const items = useLoad(equipmentItems, range ?? {});
  const [start_date, end_date] = [readDay(entry.start), readDay(entry.end)];
  // Both days must be valid before they are compared. The comparison is between strings, so it
  // relies on readDay giving a form whose text order is date order. Equal days pass and make a
  // span of one day. A span that is already in `range` would leave the request as it was, so that
  // case reloads explicitly.
  const check = () => {
    if (!isValid(start_date) || !isValid(end_date))
      notice('Error', 'Enter both start and end dates');
    else if (end_date < start_date) notice('Error', 'End date must be after start date');
    else if (range?.start_date === start_date && range.end_date === end_date) items.reload();
    else edit({ range: { start_date, end_date } });
  };
  return (
    <RecordList
      title="Availability"
      above={
        <>
          <Field label="Start Date" kind="day" {...bind('start')} />
          <Field label="End Date" kind="day" {...bind('end')} />
          <ButtonRow>
            <Button label="Check" onPress={check} />
            {range ? (
              <Button secondary label="Clear" onPress={() => edit({ end: '', range: undefined })} />
            ) : null}
          </ButtonRow>
          {range ? (
            <Note>{`Showing availability for ${range.start_date} to ${range.end_date}`}</Note>
          ) : null}
        </>
      }
      load={items}
      search={itemSearch}
      empty="No items found"
      row={({ id, name, quantity_total, quantity_available }) => ({
        key: id,
        title: name,
        lines: [`Total: ${quantity_total}`],
        right: `Available: ${quantity_available}`,
        rightTone: quantity_available > 0 ? 'good' : 'bad',
      })}
    />
  );
}

/** Keeps units aside for a customer who has not decided yet. */
export function HoldScreen() {
  const items = useLoad(equipmentItems, {});
  return (
    <RecordList
      title="Provisional Holds"
      add={{
        label: '+ New Hold',
        form: close => <HoldForm items={items} onClose={close} />,
      }}
      load={items}
      head={list =>
        list.some(item => item.quantity_available > 0) ? null : <Note>No items available</Note>
      }
      search={itemSearch}
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [join(`Daily Rate ${money(item.daily_rate)}`, `Deposit ${money(item.deposit)}`)],
        right: `Available ${item.quantity_available}`,
      })}
    />
  );
}

const MISSING = 'All fields are required';

/**
 * The choices need the item list, so the whole form is built inside Loaded. The field names are
 * those of HoldEntry, and no `entry` mapping is given. Quantity has no `need` message, because it
 * starts at 1 and an empty field counts as 1.
 */
const HoldForm = ({ items, ...form }: FormProps & { items: Load<Item[]> }) => (
  <>
    <SectionLabel>New Hold</SectionLabel>
    <Note>Holds expire automatically after 48 hours if not converted to a booking.</Note>
    <Loaded load={items}>
      {list => (
        <EntryForm
          {...form}
          fields={{
            customer_name: {
              label: 'Customer Name',
              kind: 'name',
              need: MISSING,
              hint: 'Customer name',
            },
            item_id: {
              label: 'Select Item',
              options: choicesOf(list, item => `${money(item.daily_rate)}/day`),
              need: MISSING,
            },
            quantity: { label: 'Quantity', kind: 'count', start: 1, ifEmpty: 1, zero: false },
            start_date: { label: 'Start Date', kind: 'day', need: MISSING },
            end_date: { label: 'End Date', kind: 'day', need: MISSING },
          }}
          call={equipmentHold}
          button="Place Hold"
          lacks="Error"
          busyLabel="Holding..."
          refused="Hold failed"
          done={() => ['Hold Created', 'Provisional hold placed. Expires in 48 hours.']}
        />
      )}
    </Loaded>
  </>
);
