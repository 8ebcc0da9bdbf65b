import { type ReactNode, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { Call } from '../../api/call';
import {
  Button,
  Card,
  cents,
  choicesOf,
  FONT,
  Loaded,
  money,
  Note,
  Page,
  said,
  useFields,
  useLoad,
  useSave,
  useTheme,
  waysToPay,
} from '../../kit';
import { type Sold, type TicketType, ticketEvent, ticketSell, ticketSellAdvance } from './calls';
import type { EventProps } from './ofEvent';

const isSoldOut = ({ capacity, sold_count }: TicketType) => capacity > 0 && sold_count >= capacity;

/** The ticket types of an event, and the field that asks for one that can still be had. */
function useOffer(eventId: number) {
  const event = useLoad(ticketEvent, { event_id: eventId });
  const types = event.data?.event?.types ?? [];
  const left = types.filter(type => !isSoldOut(type));
  const field = {
    label: 'Ticket Type',
    options: choicesOf(left, ({ price, capacity, sold_count }) =>
      capacity ? `${money(price)} | ${capacity - sold_count} left` : money(price),
    ),
  };
  return { event, types, field, typeOf: (id?: number) => left.find(type => type.id === id) };
}

const METHODS = waysToPay('cash', 'mpesa');

/** Sells one ticket after the other at the gate. */
export function SellWalkin({ eventId }: EventProps) {
  const offer = useOffer(eventId);
  const { fields, typed, isReadable, clear } = useFields(
    {
      type_id: offer.field,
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
  const type = offer.typeOf(typed.type_id);
  const { payment_ref = '', discount } = typed;
  return (
    <SellPage
      title="Sell Walk-in Ticket"
      offer={offer}
      fields={fields}
      call={ticketSell}
      sale={type && isReadable && { ...typed, event_id: eventId, type_id: type.id, payment_ref }}
      total={type && isReadable ? cents(type.price - discount) : undefined}
      clear={clear}
      button="Sell Ticket"
      sold={({ qr_code }) => ['Ticket Sold!', `QR: ${qr_code.slice(0, 16)}...`]}
    />
  );
}

/** Sells a ticket before the day, to somebody who pays by phone. */
export function SellAdvance({ eventId }: EventProps) {
  const offer = useOffer(eventId);
  const { fields, typed, clear } = useFields(
    {
      type_id: offer.field,
      buyer_name: { label: 'Buyer Name *', kind: 'name', hint: 'Full name' },
      buyer_phone: { label: 'Buyer Phone *', kind: 'phone', hint: '0712 345 678' },
      payment_ref: { label: 'M-Pesa Ref', kind: 'capitals', hint: 'Payment reference' },
    },
    {},
    eventId,
  );
  const type = offer.typeOf(typed.type_id);
  const isNamed = typed.buyer_name && typed.buyer_phone;
  return (
    <SellPage
      title="Sell Advance Ticket"
      offer={offer}
      fields={fields}
      call={ticketSellAdvance}
      sale={
        type &&
        isNamed && { ...typed, event_id: eventId, type_id: type.id, payment_method: 'mpesa' }
      }
      total={type?.price}
      clear={clear}
      button={type && !isNamed ? 'Buyer name and phone required' : 'Sell Advance Ticket'}
      sold={() => ['Advance Ticket Sold!', 'QR sent to buyer']}
    />
  );
}

interface SellPageProps<P> {
  title: string;
  offer: ReturnType<typeof useOffer>;
  fields: ReactNode;
  call: Call<P, Sold>;
  /** What is sent, once it is complete. */
  sale: P | undefined | false | '';
  total?: number;
  clear: () => void;
  button: string;
  sold: (ticket: Sold) => [title: string, line: string];
}

function SellPage<P>({ offer, call, sale, total, clear, ...words }: SellPageProps<P>) {
  const theme = useTheme();
  const { event, types } = offer;
  const [ticket, setTicket] = useState<Sold>();
  const save = useSave(call, {
    refused: 'Failed to sell ticket',
    done: answer => {
      setTicket(answer);
      clear();
      // Whoever has scrolled down does not see the top of the page.
      said(`${answer.ticket_number} sold`);
    },
  });
  const button = save.button(sale);
  const [title, line] = ticket ? words.sold(ticket) : [];
  const soldOut = types.filter(isSoldOut).map(({ name }) => name);
  return (
    <Page
      title={words.title}
      line={event.data?.event?.name}
      footer={
        <>
          {total === undefined ? null : (
            <Text style={[styles.total, { color: theme.ink }]}>{`Total: ${money(total)}`}</Text>
          )}
          <Button
            label={words.button}
            busyLabel="Selling..."
            {...button}
            onPress={() => {
              // The ticket of the last buyer is none for this one.
              setTicket(undefined);
              button.onPress();
            }}
          />
        </>
      }
    >
      {ticket ? (
        <Card style={{ ...styles.sold, backgroundColor: theme.goodBg }}>
          <Text role="alert" style={[styles.title, { color: theme.good }]}>
            {title}
          </Text>
          <Text style={[styles.number, { color: theme.ink }]}>{ticket.ticket_number}</Text>
          <Text style={{ color: theme.dim }}>{line}</Text>
        </Card>
      ) : null}
      <Loaded load={event}>
        {() => (
          <>
            {soldOut.length ? <Note>{`SOLD OUT: ${soldOut.join(', ')}`}</Note> : null}
            {words.fields}
          </>
        )}
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({
  sold: { padding: 16, alignItems: 'center', gap: 2 },
  title: { fontSize: FONT.lg, fontWeight: '800' },
  number: { fontSize: FONT['4xl'], fontWeight: '900' },
  total: { fontSize: FONT.xl, fontWeight: '800', textAlign: 'center' },
});
