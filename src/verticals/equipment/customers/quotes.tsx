/*
 * Lists quotes and takes new ones with several items each. The customer fields belong to
 * `EntryForm`, while the item lines sit in a draft made here and handed to it as `form`. On
 * saving, the `entry` function turns the typed lines into numbers and joins them with the customer
 * fields, or gives back a sentence that says what is wrong. No price is calculated here: the
 * totals in the list are read from the loaded quotes.
 */
import {
  Button,
  EntryForm,
  Field,
  FormCard,
  type FormProps,
  humanize,
  join,
  money,
  type PillLook,
  RecordList,
  tw,
  useDraft,
  useLoad,
} from '../../../kit';
import { equipmentItems } from '../hire/calls';
import { ItemPicker } from '../hire/itemPicker';
import { badPill, goodPill, quietPill, readUnits } from '../looks';
import { equipmentQuote, equipmentQuotes } from './calls';

/**
 * A status without an entry falls to `quietPill` in the row. The text is the status itself after
 * `humanize`, so a new status still shows up without an entry.
 */
const STATUS: Record<string, (text: string) => PillLook> = {
  sent: text => ({ text, ink: tw.blue800 }),
  accepted: goodPill,
  declined: badPill,
};

/** What events would cost, for those who ask first. */
export function QuotesScreen() {
  const quotes = useLoad(equipmentQuotes);
  return (
    <RecordList
      title="Quotes"
      add={{
        label: '+ New Quote',
        form: close => <QuoteForm onClose={close} />,
      }}
      load={quotes}
      search={{
        hint: 'Search a customer',
        texts: ({ customer_name, phone }) => [customer_name, phone],
      }}
      empty="No quotes yet"
      row={quote => ({
        key: quote.id,
        title: quote.customer_name,
        lines: [
          [quote.phone, quote.event_date].filter(Boolean).join(' - '),
          join(`Total ${money(quote.total_amount)}`, `Deposit ${money(quote.deposit_amount)}`),
        ],
        pill: (STATUS[quote.status] ?? quietPill)(humanize(quote.status)),
      })}
    />
  );
}

/** An item with its units and days, as typed. */
interface Line {
  /**
   * Undefined until an item is picked; `readLines` skips such a line whatever its quantity and
   * days say.
   */
  item?: number;
  /**
   * Kept as text so that a half-typed value can stand, and read by `readUnits` only when saving.
   */
  quantity: string;
  days: string;
}

const MISSING = 'Customer name, phone and event date are required';

function QuoteForm(props: FormProps) {
  const items = useLoad(equipmentItems, {});
  // Starts with one line, and the Remove button shows only from two lines up, so a place to pick
  // an item remains.
  const { entry, edit, form } = useDraft({ lines: [{ quantity: '1', days: '1' }] as Line[] });
  const { lines } = entry;
  const setLines = (next: Line[]) => edit({ lines: next });
  // Builds a new array and a new object for the changed line, and passes the others on as they
  // are. The index is the line's identity here, as it is for the card's key.
  const change = (at: number, more: Partial<Line>) =>
    setLines(lines.map((line, i) => (i === at ? { ...line, ...more } : line)));

  // Gives the request's lines or, as a string, the reason why there are none; `entry` below tells
  // the two apart by type.
  const readLines = () => {
    // An empty array from the `flatMap` callback drops the line, so an extra line without an item
    // does not hold up the quote.
    const wanted = lines.flatMap(({ item: item_id, quantity, days }) =>
      item_id ? [{ item_id, quantity: readUnits(quantity), days: readUnits(days) }] : [],
    );
    // Comes before the check of the numbers because `every` is true for an empty list and would
    // let a quote without lines pass.
    if (!wanted.length) return 'Add at least one line item';
    // A reading of zero fails here just like one that is missing, and one bad line holds back the
    // whole quote.
    const isReadable = wanted.every(({ quantity, days }) => quantity && days);
    return isReadable ? wanted : 'Type each quantity and its days as numbers';
  };

  return (
    <EntryForm
      {...props}
      title="New Quote"
      fields={{
        customer_name: { label: 'Customer Name', kind: 'name', need: MISSING },
        phone: { label: 'Phone', kind: 'phone', need: MISSING, hint: '0700 000 000' },
        event_date: { label: 'Event Date', kind: 'day', need: MISSING },
        event_type: { label: 'Event Type', hint: 'e.g. Wedding' },
      }}
      form={form}
      call={equipmentQuote}
      entry={typed => {
        // Round tables, item 3, with '5' and '1' typed become `[{ item_id: 3, quantity: 5, days: 1
        // }]`, set beside the typed customer fields.
        const ready = readLines();
        return typeof ready === 'string' ? ready : { ...typed, lines: ready };
      }}
      button="Save Quote"
      lacks="Error"
      done={() => ['Saved', 'Quote created']}
    >
      {lines.map((line, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a line is what stands at its place
        <FormCard key={i}>
          <ItemPicker
            items={items}
            sub={item => `${money(item.daily_rate)}/day`}
            value={line.item}
            onChange={item => change(i, { item })}
          />
          <Field
            label="Quantity"
            kind="count"
            value={line.quantity}
            onChange={quantity => change(i, { quantity })}
          />
          <Field
            label="Days"
            kind="count"
            value={line.days}
            onChange={days => change(i, { days })}
          />
          {lines.length > 1 ? (
            <Button
              small
              secondary
              danger
              label="Remove"
              onPress={() => setLines(lines.filter((_, other) => other !== i))}
            />
          ) : null}
        </FormCard>
      ))}
      <Button
        small
        secondary
        label="+ Add item"
        onPress={() => setLines([...lines, { quantity: '1', days: '1' }])}
      />
    </EntryForm>
  );
}
