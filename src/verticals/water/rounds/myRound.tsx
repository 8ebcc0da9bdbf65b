import {
  EntryForm,
  type FormProps,
  formatDay,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  StatGrid,
  Tip,
  useChoice,
  useLoad,
} from '../../../kit';
import { markOf, PAYMENTS, REASONS, reasonOf, roundPill } from '../looks';
import { type MyRound, type Stop, waterDeliver, waterFail, waterMyRound } from './calls';

const AD_HOC = { text: 'Ad-hoc', ink: 'warn' };

const paidOf = ({ payment_status }: Pick<Stop, 'payment_status'>) =>
  payment_status === 'paid' ? 'Paid' : 'On account';
const isOpen = ({ delivery_status }: Stop) => !delivery_status || delivery_status === 'pending';

/** A rider's own day: where to go, what to bring, and what it earns. */
export function WaterMyRoundScreen({ go }: ScreenProps) {
  const round = useLoad(waterMyRound);
  const stops = round.data?.stops ?? [];
  const [tab, tabs] = useChoice(
    'stops',
    { stops: `Stops (${stops.length})`, pay: 'My pay' },
    'Show',
  );
  const isOut = round.data?.status !== 'reconciled';
  const count = (status: string) => stops.filter(one => one.delivery_status === status).length;
  const rowOf = (stop: Stop) => {
    const { id, quantity_delivered, failure_reason, delivery_status: status } = stop;
    const isNext = isOut && isOpen(stop);
    return {
      key: id,
      lead: markOf(status),
      title: stop.customer_name,
      lines: [
        join(stop.address, stop.landmark),
        `${stop.product_name} x ${stop.quantity_ordered}`,
        stop.promised_time && `Promised: ${stop.promised_time}`,
        isOpen(stop) && stop.empties_collected && `Collect ${stop.empties_collected} empties`,
        stop.notes,
        status === 'delivered' && join(`Delivered ${quantity_delivered}`, paidOf(stop)),
        status === 'failed' &&
          join(`Failed — ${reasonOf(failure_reason)}`, stop.reschedule && 'Rescheduled'),
        stop.phone,
      ],
      pill: stop.is_adhoc ? AD_HOC : undefined,
      right: isNext ? '›' : undefined,
      onPress: isNext ? () => go('water-deliver', { id }) : undefined,
    };
  };
  return (
    <Page
      title="My round"
      action={round.data?.round_id ? <Pill {...roundPill(round.data.status)} /> : null}
    >
      <Loaded load={round} failed="Could not load round">
        {({ round_id, date, pay }) =>
          round_id ? (
            <>
              <Note>
                {join(
                  formatDay(date),
                  `${stops.length} stops`,
                  `${count('delivered')} done`,
                  `${count('failed')} failed`,
                  `${stops.filter(isOpen).length} ${isOut ? 'to go' : 'for your next round'}`,
                )}
              </Note>
              {tabs}
              {tab === 'stops' ? <Rows rows={stops.map(rowOf)} /> : pay ? <Pay {...pay} /> : null}
            </>
          ) : (
            <Tip
              tone="warn"
              title="No round assigned today"
              body="Check with the station manager"
            />
          )
        }
      </Loaded>
    </Page>
  );
}

const Pay = (pay: NonNullable<MyRound['pay']>) => (
  <>
    <StatGrid
      label="Today's pay"
      stats={[
        { label: 'Standard drops', value: pay.drops_today, sub: `@ KSh ${pay.rate_standard} each` },
        { label: 'Ad-hoc drops', value: pay.adhoc_today, sub: `@ KSh ${pay.rate_adhoc} each` },
        { label: 'Total pay today', value: money(pay.total_pay), tone: 'good' },
      ]}
    />
    <Note>Pay is finalised after round reconciliation</Note>
  </>
);

/** What happened at one stop: water delivered, or nobody there. */
export function WaterDeliverScreen({ id, back }: ScreenProps & { id: number }) {
  const round = useLoad(waterMyRound);
  const [outcome, outcomes] = useChoice(
    'delivered',
    { delivered: 'Delivered', failed: 'Not delivered' },
    'What happened',
  );
  const stop = round.data?.stops?.find(one => one.id === id);
  const form = { id, onClose: back };
  return (
    <Page title={stop?.customer_name ?? 'Delivery'} action={stop?.is_adhoc && <Pill {...AD_HOC} />}>
      <Loaded load={round}>
        {() =>
          !stop ? (
            <Note>This stop is not on your round today.</Note>
          ) : !isOpen(stop) ? (
            <Note>This stop is recorded already.</Note>
          ) : (
            <>
              <Lines
                lines={[
                  {
                    label: `${stop.product_name} x ${stop.quantity_ordered}`,
                    note: join(stop.address, stop.landmark, stop.notes, stop.phone),
                    value: money(dueFor(stop, stop.quantity_ordered)),
                    strong: true,
                  },
                ]}
              />
              {outcomes}
              {outcome === 'delivered' ? (
                <Delivered stop={stop} {...form} />
              ) : (
                <EntryForm
                  {...form}
                  fields={{
                    failure_reason: {
                      label: 'Reason',
                      options: REASONS,
                      need: 'Choose the reason',
                    },
                    reschedule: { label: 'Reschedule', kind: 'toggle', note: 'For the next round' },
                  }}
                  call={waterFail}
                  entry={typed => ({ stop_id: id, ...typed })}
                  button="Record failed delivery"
                  done={() => ['Failed delivery recorded', stop.customer_name]}
                />
              )}
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What the customer pays for so many: a prepaid package comes first. */
const dueFor = ({ price, prepaid }: Stop, quantity: number) =>
  price * Math.max(0, quantity - prepaid);

function Delivered({ stop, ...form }: FormProps & { stop: Stop }) {
  return (
    <EntryForm
      {...form}
      id={stop.id}
      fields={{
        quantity_delivered: {
          label: 'Quantity delivered',
          kind: 'count',
          start: stop.quantity_ordered,
          need: 'How many were delivered?',
        },
        empties_collected: {
          label: 'Empties collected',
          kind: 'whole',
          need: 'Count the empties',
          zero: true,
          note: stop.empties_collected ? `${stop.empties_collected} to collect` : undefined,
        },
        payment: { label: 'Payment', options: PAYMENTS },
      }}
      call={waterDeliver}
      entry={({ payment, ...counted }) =>
        // What a package pays for is settled.
        !payment && dueFor(stop, counted.quantity_delivered)
          ? 'How was it paid?'
          : {
              stop_id: stop.id,
              ...counted,
              payment_status: payment === 'account' ? 'account' : 'paid',
              payment_method: payment === 'account' ? undefined : payment,
            }
      }
      // The rider has to bring back as many as stand here.
      question={({ quantity_delivered, empties_collected: empties }) =>
        empties > Math.max(quantity_delivered, stop.empties_collected ?? 0)
          ? [
              `${empties} empties?`,
              `${stop.customer_name} has ${stop.empties_collected ?? 0} to collect.`,
              'Record delivery',
            ]
          : undefined
      }
      button="Record delivery"
      done={({ amount }, { payment_status }) => [
        'Delivery recorded',
        join(stop.customer_name, money(amount), paidOf({ payment_status })),
      ]}
    >
      {({ quantity_delivered = 0 }) => (
        <StatGrid
          stats={[
            {
              label: 'To pay',
              value: money(dueFor(stop, quantity_delivered)),
              sub: stop.prepaid
                ? `${Math.min(stop.prepaid, quantity_delivered)} from the prepaid package`
                : undefined,
              tone: 'good',
            },
          ]}
        />
      )}
    </EntryForm>
  );
}
