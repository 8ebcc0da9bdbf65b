/*
 * Shows what happens at the gates of an event: scans at one gate, the closing cash count, the
 * guest list, and the signed-in person's own figures. Closing is the only action that changes
 * anything. GateCloseScreen loads the event and gives each gate its own CountGate, which sends the
 * count and keeps the result in its own state. The other screens load and show. Where an answer
 * lacks the event's name, useEventName fetches it separately.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Card,
  EntryForm,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Row,
  StatGrid,
  signTone,
  useLoad,
  words,
} from '../../kit';
import {
  type ClosingGate,
  ticketComps,
  ticketEvent,
  ticketGateClose,
  ticketGateFeed,
  ticketMyGate,
} from './calls';
import { admission, gatePill, ksh } from './looks';
import { type EventProps, useEventName } from './ofEvent';

/** Who came in at one gate. */
export const GateFeedScreen = ({ gateId }: { gateId: number }) => (
  <RecordList
    title="Gate Live Feed"
    line={answer => answer.gate_name ?? ''}
    load={useLoad(ticketGateFeed, { gate_id: gateId })}
    rows={answer => answer.feed}
    empty="No scans yet"
    row={({ id, ticket_number, status, type_name, sale_type, scanned_at }) => ({
      key: id,
      title: ticket_number,
      lines: [`${type_name} | ${words(sale_type)} | ${scanned_at}`],
      right: status.toUpperCase(),
      rightTone: status === 'scanned' ? 'good' : 'dim',
    })}
  />
);

/** Counts the cash of each gate against what was sold there for cash. */
export function GateCloseScreen({ eventId }: EventProps) {
  // This answer holds both the gates and the event's name, so the title line needs no second load.
  // The gate id serves as key, which ties each card's count to its gate even if the order changes.
  const load = useLoad(ticketEvent, { event_id: eventId });
  return (
    <Page title="Gate Close / Cash Count" line={load.data?.event?.name}>
      <Loaded load={load}>
        {({ event }) =>
          event?.gates?.length ? (
            event.gates.map(gate => <CountGate key={gate.id} gate={gate} />)
          ) : (
            <Note>This event has no gates</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Shows one of three things below the gate's row: the result of a count made here, a note for a
 * gate that was closed earlier, or the form to count and close it. The order matters, as a count
 * made here must win over the plain note.
 */
function CountGate({ gate: { id, name, status, cash_expected, variance } }: { gate: ClosingGate }) {
  // Set only after the server accepts the closing, and lost when the card goes away. After that, a
  // closed gate shows the note with the variance from the event's own load, if it has one.
  const [count, setCount] = useState<{ cash_counted: number; variance?: number }>();
  // The gate's status comes from the earlier load and may still say "open" right after closing.
  // The local count therefore also marks the gate as closed, which changes the pill at once.
  const isClosed = count || status === 'closed';
  return (
    <Card>
      <Row
        last
        item={{
          title: name,
          lines: [cash_expected !== undefined && `Expected cash: ${money(cash_expected)}`],
          pill: isClosed ? gatePill('closed') : { text: status.toUpperCase(), ink: 'good' },
        }}
      />
      <View style={styles.count}>
        {count ? (
          <Lines
            lines={[
              { label: 'Cash counted', value: money(count.cash_counted) },
              count.variance !== undefined && {
                label: 'Variance',
                value: `${money(count.variance)} (${count.variance >= 0 ? '+' : ''}${count.variance})`,
                tone: signTone(count.variance),
              },
            ]}
          />
        ) : isClosed ? (
          <Note>
            {`Gate already closed.${variance === undefined ? '' : ` Variance: ${ksh(variance)}`}`}
          </Note>
        ) : (
          <EntryForm
            id={id}
            fields={{
              cash_counted: {
                label: 'Cash Counted (KSh)',
                kind: 'amount',
                hint: 'Enter amount',
                need: 'Count the cash first',
                zero: true,
              },
            }}
            call={ticketGateClose}
            entry={typed => ({ gate_id: id, ...typed })}
            // It is counted once, and opens no more.
            question={({ cash_counted }) => [
              `Close ${name}?`,
              `${money(cash_counted)} counted.`,
              'Close Gate',
            ]}
            button="Close Gate"
            busyLabel="Closing..."
            refused="Failed"
            done={(answer, { cash_counted }) => {
              // The answer is spread last, so a count returned by the server replaces the typed
              // one. If 5000 was typed and the answer is { variance: -200 }, the card shows 5000
              // counted and ends the variance with "(-200)". A plus is added from 0 up, so 150
              // reads "(+150)".
              setCount({ cash_counted, ...answer });
              return [`${name} closed`];
            }}
          />
        )}
      </View>
    </Card>
  );
}

/** Who comes in without paying. */
export const CompListScreen = ({ eventId }: EventProps) => (
  <RecordList
    title="Comp / Guest List"
    line={useEventName(eventId)}
    load={useLoad(ticketComps, { event_id: eventId })}
    rows={answer => answer.comps}
    empty="No comps yet"
    row={({ id, guest_name, guest_phone, reason, admitted }) => ({
      key: id,
      title: guest_name,
      lines: [`${reason || 'No reason'} | ${guest_phone || 'No phone'}`],
      ...admission(admitted),
    })}
  />
);

/** What came in at the gate of who is signed in. */
export function MyGateScreen({ eventId }: EventProps) {
  // Both loads are hooks called while this component itself renders, though they stand inside the
  // markup. Moving one into the function given to Loaded would make it depend on whether the data
  // is there.
  return (
    <Page title="My Gate" line={useEventName(eventId)}>
      <Loaded load={useLoad(ticketMyGate, { event_id: eventId })}>
        {({ gate_name, gate_status, scans = 0, walk_ins_sold = 0, cash_collected }) => (
          <>
            <Lines lines={[{ label: gate_name ?? '', value: gate_status ?? '', strong: true }]} />
            <StatGrid
              stats={[
                { label: 'Scans', value: scans },
                { label: 'Walk-ins', value: walk_ins_sold },
                { label: 'Cash', value: money(cash_collected) },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * paddingTop overrides padding on the top side, so the count sits 2 below the gate's row and keeps
 * 16 on the other sides.
 */
const styles = StyleSheet.create({ count: { padding: 16, paddingTop: 2, gap: 14 } });
