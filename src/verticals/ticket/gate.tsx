import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Card,
  cents,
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
  Tip,
  useLoad,
} from '../../kit';
import {
  type ClosingGate,
  ticketComps,
  ticketEvent,
  ticketGateClose,
  ticketGateFeed,
  ticketMyGate,
} from './calls';
import { admission, gatePill } from './looks';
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
      lines: [`${type_name} | ${sale_type} | ${scanned_at}`],
      right: status.toUpperCase(),
      rightTone: status === 'scanned' ? 'good' : 'dim',
    })}
  />
);

/** Counts the cash of each gate against what was sold there for cash. */
export function GateCloseScreen({ eventId }: EventProps) {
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

function CountGate({ gate: { id, name, status, cash_expected, variance } }: { gate: ClosingGate }) {
  const [count, setCount] = useState<{ cash_counted: number; variance: number }>();
  return (
    <Card>
      <Row
        last
        item={{
          title: name,
          lines: [`Expected cash: ${money(cash_expected)}`],
          pill: gatePill(count ? 'closed' : status),
        }}
      />
      <View style={styles.count}>
        {count ? (
          <Tip
            tone={signTone(count.variance)}
            title={`Variance: ${money(count.variance)} (${count.variance >= 0 ? '+' : ''}${count.variance})`}
            body={`Cash counted: ${money(count.cash_counted)}`}
          />
        ) : status === 'closed' ? (
          <Note>{`Gate already closed. Variance: ${money(variance)}`}</Note>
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
            button="Close Gate"
            busyLabel="Closing..."
            refused="Failed"
            done={answer => {
              setCount(answer);
              return [`${name} closed`];
            }}
          >
            {({ cash_counted }) => {
              if (cash_counted === undefined) return null;
              // It is counted once, so a slip has to show before it is sent.
              const off = cents(cash_counted - (cash_expected ?? 0));
              const tone = off ? 'warn' : 'good';
              return (
                <Lines lines={[{ label: 'Variance', value: money(off), tone, strong: true }]} />
              );
            }}
          </EntryForm>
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

const styles = StyleSheet.create({ count: { padding: 16, paddingTop: 2, gap: 14 } });
