import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Card,
  cents,
  EntryForm,
  FormButtons,
  Lines,
  Loaded,
  may,
  money,
  Note,
  notice,
  Page,
  RecordList,
  Row,
  StatGrid,
  said,
  signTone,
  Tip,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import { pressLasts } from '../../kit/press';
import {
  type Gate,
  ticketCompAdd,
  ticketComps,
  ticketEvent,
  ticketGateClose,
  ticketGateFeed,
  ticketMyGate,
} from './calls';
import { gatePill } from './looks';
import type { EventProps } from './ofEvent';

/** Who came in at one gate. */
export const GateFeed = ({ gateId }: { gateId: number }) => (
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

interface Count {
  cash_counted: number;
  variance: number;
}

/** Counts the cash of each gate against what was sold there for cash. */
export function GateClose({ eventId }: EventProps) {
  const load = useLoad(ticketEvent, { event_id: eventId });
  const [counts, setCounts] = useState<Record<number, Count>>({});
  return (
    <Page title="Gate Close / Cash Count" line={load.data?.event?.name}>
      <Loaded load={load}>
        {({ event }) =>
          event?.gates?.length ? (
            event.gates.map(gate => (
              <Card key={gate.id}>
                <Row
                  last
                  item={{
                    title: gate.name,
                    lines: [`Expected cash: ${money(gate.cash_expected)}`],
                    pill: gatePill(gate.status),
                  }}
                />
                <View style={styles.count}>
                  {gate.status === 'closed' ? (
                    <Closed gate={gate} count={counts[gate.id]} />
                  ) : (
                    <CountGate
                      gate={gate}
                      reload={load.reload}
                      onClosed={count => setCounts(old => ({ ...old, [gate.id]: count }))}
                    />
                  )}
                </View>
              </Card>
            ))
          ) : (
            <Note>This event has no gates</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

interface CountGateProps {
  gate: Gate;
  reload: () => Promise<boolean>;
  onClosed: (count: Count) => void;
}

/** Tickets are sold until the gate closes, so what it should hold is read again once the cash is counted. */
function CountGate({ gate, reload, onClosed }: CountGateProps) {
  const { id, name, cash_expected = 0 } = gate;
  const { fields, typed, missing } = useFields(
    {
      cash_counted: {
        label: 'Cash Counted (KSh)',
        kind: 'amount',
        hint: 'Enter amount',
        need: 'Count the cash first',
        zero: true,
      },
    },
    {},
    id,
  );
  const { cash_counted } = typed;
  const [step, setStep] = useState<'reading' | 'counted'>();
  const close = useSave(ticketGateClose, {
    refused: 'Failed',
    done: count => {
      onClosed(count);
      said(`${name} closed`);
    },
  });
  const count = async () => {
    if (missing) return notice(missing);
    setStep('reading');
    const isFresh = await reload();
    // "Close it" comes to stand under the finger.
    pressLasts();
    setStep(isFresh ? 'counted' : undefined);
    if (!isFresh)
      notice('Could not load', 'What this gate should hold has to be read again first.');
  };
  if (step !== 'counted' || missing)
    return (
      <>
        {fields}
        <Button
          label="Close Gate"
          busyLabel="Closing..."
          busy={step === 'reading'}
          onPress={count}
        />
      </>
    );
  return (
    <>
      <Variance
        isOpen
        amount={cents(cash_counted - cash_expected)}
        body={`${money(cash_counted)} counted, ${money(cash_expected)} expected. A closed gate can't be counted again.`}
      />
      <FormButtons
        label="Close it"
        busyLabel="Closing..."
        onCancel={() => setStep(undefined)}
        {...close.button({ gate_id: id, cash_counted }, id)}
      />
    </>
  );
}

function Closed({ gate, count }: { gate: Gate; count?: Count }) {
  if (!count) return <Note>{`Gate already closed. Variance: ${money(gate.variance)}`}</Note>;
  return <Variance amount={count.variance} body={`Cash counted: ${money(count.cash_counted)}`} />;
}

interface VarianceProps {
  amount: number;
  body?: string;
  /** A closed gate stays closed: before, too much is a warning as well, mostly of a slip. */
  isOpen?: boolean;
}

const Variance = ({ amount, body, isOpen }: VarianceProps) => (
  <Tip
    tone={isOpen && amount ? 'warn' : signTone(amount)}
    title={`Variance: ${money(amount)} (${amount >= 0 ? '+' : ''}${amount})`}
    body={body}
  />
);

/** Who comes in without paying. The number is their ticket. */
export function CompList({ eventId, me }: EventProps) {
  const comps = useLoad(ticketComps, { event_id: eventId });
  return (
    <RecordList
      title="Comp / Guest List"
      line={answer => answer.event_name ?? ''}
      load={comps}
      rows={answer => answer.comps}
      empty="No comps yet"
      search={{
        hint: 'Search a guest',
        texts: one => [one.guest_name, one.guest_phone, one.ticket_number],
      }}
      add={
        may('day', me)
          ? {
              label: '+ Add guest',
              form: onClose => (
                <EntryForm
                  onClose={onClose}
                  fields={{
                    guest_name: { label: 'Guest name', kind: 'name', need: 'Enter the name' },
                    guest_phone: { label: 'Phone', kind: 'phone' },
                    reason: { label: 'Reason' },
                  }}
                  call={ticketCompAdd}
                  entry={guest => ({ event_id: eventId, ...guest })}
                  button="Add guest"
                  done={({ ticket_number }, { guest_name }) => [ticket_number, `for ${guest_name}`]}
                />
              ),
            }
          : undefined
      }
      row={({ id, guest_name, guest_phone, reason, ticket_number, admitted }) => ({
        key: id,
        title: guest_name,
        lines: [`${reason || 'No reason'} | ${guest_phone || 'No phone'}`],
        right: admitted ? 'ADMITTED' : 'PENDING',
        rightTone: admitted ? 'good' : 'dim',
        under: ticket_number,
      })}
    />
  );
}

/** What came in at the gate of who is signed in. */
export function MyGate({ eventId }: EventProps) {
  const gate = useLoad(ticketMyGate, { event_id: eventId });
  return (
    <Page title="My Gate" line={gate.data?.event_name}>
      <Loaded load={gate}>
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
