/*
 * Sells tickets for one event, either at the gate or ahead of the day. Both screens load the
 * event, build a form from its ticket types and derive a `sale` from what was typed, which stays
 * falsy or a message until it can be sent. They hand it with their call to one shared page, which
 * does the saving and shows the ticket that was sold. The `form` from `useFields` goes on to
 * `useSave`, so fields and saving belong together.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { Call } from '../../api/call';
import {
  Button,
  Card,
  cents,
  choicesOf,
  FONT,
  type Load,
  Loaded,
  money,
  notice,
  Page,
  tw,
  useFields,
  useLoad,
  useSave,
  useTheme,
  waysToPay,
} from '../../kit';
import { type TicketType, ticketEvent, ticketSell, ticketSellAdvance } from './calls';
import { ksh } from './looks';
import type { EventProps } from './ofEvent';

/**
 * A capacity of 0 means no limit, so such a type is not sold out however many went. With a
 * capacity of 100 it is sold out at 100, and also beyond that.
 */
const isSoldOut = ({ capacity, sold_count }: TicketType) => capacity > 0 && sold_count >= capacity;

/** What is left of a type at the gate. Where there is no limit, it is what was sold. */
const leftOf = (type: TicketType) => {
  const { capacity, sold_count } = type;
  // Comes before the subtraction, so what is left is at least 1 there: capacity 100 with 22 sold
  // gives "78 left". With capacity 0 and 22 sold it is "22 sold".
  if (isSoldOut(type)) return 'SOLD OUT';
  return capacity > 0 ? `${capacity - sold_count} left` : `${sold_count} sold`;
};

/**
 * At the gate a choice reads "KSh 500 | 78 left" and is switched off once sold out. Without
 * `isAtGate` the count is false, `filter(Boolean)` drops it, and only the price remains.
 */
const typeField = (types: TicketType[], isAtGate?: boolean) => ({
  label: 'Ticket Type',
  options: choicesOf(types, type =>
    [ksh(type.price), isAtGate && leftOf(type)].filter(Boolean).join(' | '),
  ).map(choice => ({
    ...choice,
    fill: choice.of.color_code,
    off: isAtGate && isSoldOut(choice.of),
  })),
});

/**
 * The value 'mpesa' is also what the `when` of the payment reference compares with, so the two
 * have to change together.
 */
const METHODS = waysToPay('cash', 'mpesa');

/** Sells one ticket after the other at the gate. */
export function SellWalkinScreen({ eventId }: EventProps) {
  const event = useLoad(ticketEvent, { event_id: eventId });
  // Empty until the event has loaded. The fields are still built on each render, because
  // `useFields` is a hook and cannot wait behind a condition.
  const types = event.data?.event?.types ?? [];
  const { fields, typed, isReadable, form } = useFields(
    {
      type_id: typeField(types, true),
      payment_method: { label: 'Payment', options: METHODS, start: 'cash', stays: true },
      payment_ref: {
        label: 'M-Pesa Ref',
        kind: 'capitals',
        hint: 'e.g. QHK7J2K9LM',
        when: { payment_method: 'mpesa' },
      },
      buyer_name: { label: 'Buyer Name (optional)', kind: 'name', hint: 'Name' },
      buyer_phone: { label: 'Buyer Phone', kind: 'phone' },
      discount: { label: 'Discount (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
    },
    {},
    eventId,
  );
  // Looked up afresh on each render, so a type that sells out after it was chosen is no longer
  // found. `sale`, `total` and `before` then turn undefined together, and nothing is left to send.
  const type = types.find(one => one.id === typed.type_id && !isSoldOut(one));
  // The reference is asked for M-Pesa only, so a cash sale sends an empty one. An empty discount
  // counts as 0, which keeps the total a plain subtraction: 500 less 49.50 gives 450.50.
  const { payment_ref = '', discount } = typed;
  return (
    <SellPage
      title="Sell Walk-in Ticket"
      event={event}
      fields={fields}
      call={ticketSell}
      sale={type && isReadable && { ...typed, event_id: eventId, type_id: type.id, payment_ref }}
      total={type && isReadable ? cents(type.price - discount) : undefined}
      form={form}
      button="Sell Ticket"
      refused="Failed to sell ticket"
      ink="#10b981"
      // No list has the tickets of the gate: the count tells whether this one is among them.
      before={type && `Before this sale: ${type.name}, ${leftOf(type)}.`}
      sold={({ qr_code }) => ['Ticket Sold!', qr_code && `QR: ${qr_code.slice(0, 16)}...`]}
    />
  );
}

/** Sells a ticket before the day, to somebody who pays by phone. */
export function SellAdvanceScreen({ eventId }: EventProps) {
  const event = useLoad(ticketEvent, { event_id: eventId });
  const types = event.data?.event?.types ?? [];
  const { fields, typed, form } = useFields(
    {
      type_id: typeField(types),
      buyer_name: { label: 'Buyer Name *', kind: 'name', hint: 'Full name' },
      buyer_phone: { label: 'Buyer Phone *', kind: 'phone', hint: '0712 345 678' },
      payment_ref: { label: 'M-Pesa Ref', kind: 'capitals', hint: 'Payment reference' },
    },
    {},
    eventId,
  );
  const type = types.find(({ id }) => id === typed.type_id);
  // Decides between the two later states of `sale`: without a type it is undefined, with a type
  // but no name or phone it is the message, and with all three it is the sale itself.
  const isNamed = typed.buyer_name && typed.buyer_phone;
  return (
    <SellPage
      title="Sell Advance Ticket"
      event={event}
      fields={fields}
      call={ticketSellAdvance}
      sale={
        type &&
        (isNamed
          ? { ...typed, event_id: eventId, type_id: type.id, payment_method: 'mpesa' }
          : 'Buyer name and phone required')
      }
      form={form}
      button="Sell Advance Ticket"
      refused="Failed"
      ink={tw.blue500}
      sold={() => ['Advance Ticket Sold!', 'QR sent to buyer']}
    />
  );
}

/**
 * P is what the call takes and A what it answers, so the compiler holds `sale` and `sold` to the
 * same call.
 */
interface SellPageProps<P, A> {
  title: string;
  event: Load<{ event: { name: string } }>;
  fields: ReactNode;
  call: Call<P, A>;
  /** What is sent, once it is complete, or what it lacks. */
  sale: P | undefined | false | string;
  /**
   * Left out, no total is shown. A total of 0, as after a discount of the whole price, still is.
   */
  total?: number;
  form: string;
  button: string;
  refused: string;
  /** How things stood, for whoever has to find out whether a sale without an answer arrived. */
  before?: string;
  /** The colour of a ticket that was sold. */
  ink: string;
  sold: (ticket: A) => [title: string, line?: string];
}

function SellPage<P, A extends { ticket_number: string }>(props: SellPageProps<P, A>) {
  const { event, call, sale, total, form, ink, before, ...words } = props;
  const theme = useTheme();
  const [ticket, setTicket] = useState<A>();
  const save = useSave(call, {
    form,
    refused: words.refused,
    done: setTicket,
    // The answer came when this page could no longer show its card, so the notice has to carry the
    // ticket number itself.
    missed: sold => notice(words.sold(sold)[0], sold.ticket_number),
    // Only a sale whose answer was lost gets the earlier count added, since a plain refusal leaves
    // no doubt about what happened.
    failed: ({ message, lost }) => (lost && before ? `${message} ${before}` : message),
  });
  // Nothing clears `ticket`, so the card of the last sale stays until the next one replaces it.
  const [title, line] = ticket ? words.sold(ticket) : [];
  return (
    <Page
      title={words.title}
      line={event.data?.event?.name}
      footer={
        <>
          {total === undefined ? null : (
            <Text style={[styles.total, { color: theme.ink }]}>{`Total: ${money(total)}`}</Text>
          )}
          <Button label={words.button} busyLabel="Selling..." {...save.button(sale)} />
        </>
      }
    >
      {ticket ? (
        <Card style={{ ...styles.sold, backgroundColor: `${ink}20` }}>
          <Text role="alert" style={[styles.title, { color: ink }]}>
            {title}
          </Text>
          <Text style={[styles.number, { color: theme.ink }]}>{ticket.ticket_number}</Text>
          <Text style={{ color: theme.dim }}>{line}</Text>
        </Card>
      ) : null}
      <Loaded load={event}>{() => words.fields}</Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({
  sold: { padding: 16, alignItems: 'center', gap: 2 },
  title: { fontSize: FONT.lg, fontWeight: '800' },
  number: { fontSize: FONT['4xl'], fontWeight: '900' },
  total: { fontSize: FONT.xl, fontWeight: '800', textAlign: 'center' },
});
