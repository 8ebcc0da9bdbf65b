/*
 * Shows a rider the stops and the pay of the day, and records what happened at one stop. Pressing
 * an open stop in the list passes its id to 'water-deliver', where DeliverScreen loads the same
 * round call and finds the stop again by that id. isOpen rules on both sides: it decides whether a
 * row can be pressed and whether the delivery screen offers a form, so a stop with a result gets
 * no second entry there. A delivery goes out through waterDeliver, a failed one through waterFail.
 */
import {
  EntryForm,
  FormPlace,
  type FormProps,
  formatDay,
  join,
  Loaded,
  money,
  Note,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  StatGrid,
  sum,
  Tip,
  tw,
  useChoice,
  useLoad,
} from '../../../kit';
import { waterPrepaid, waterProducts } from '../counter/calls';
import {
  badge,
  FOR_RIDER,
  METHODS,
  ON_ACCOUNT,
  REASONS,
  reasonOf,
  roundBadge,
  stopMark,
} from '../looks';
import { type MyRound, type Stop, waterDeliver, waterFail, waterMyRound } from './calls';

/**
 * Only the exact value 'paid' reads as paid; whatever else comes, an absent status too, reads as
 * on account. It asks for this one field instead of a whole Stop because the closing message in
 * Delivered has just the entry that was sent.
 */
const paidOf = ({ payment_status }: Pick<Stop, 'payment_status'>) =>
  payment_status === 'paid' ? 'Paid' : 'On account';
/**
 * A stop without a status counts as pending. Any status other than 'pending' closes the stop, so a
 * new status for unfinished stops has to be added here or those stops can no longer be opened.
 */
const isOpen = ({ delivery_status }: Stop) => !delivery_status || delivery_status === 'pending';

/** A rider's own day: where to go, what to bring, and what it earns. */
export function MyRoundScreen({ go }: ScreenProps) {
  // The list is empty until the answer is there, because the tab label and the counts are worked
  // out on every render, outside Loaded.
  const round = useLoad(waterMyRound);
  const stops = round.data?.stops ?? [];
  // The key of the chosen tab comes first, the control to place on the page second. The pay tab
  // shows nothing when the answer has a round but no pay.
  const [tab, tabs] = useChoice(
    'stops',
    { stops: `Stops (${stops.length})`, pay: 'My pay' },
    'Show',
  );
  // Compares the exact status, while the "to go" figure uses isOpen and so takes in stops without
  // a status. Four stops marked delivered, failed, pending and nothing at all read as 1 done, 1
  // failed, 2 to go.
  const count = (status: string) => stops.filter(one => one.delivery_status === status).length;
  // The lines follow the state of the stop: empties to collect while it is open, quantity and
  // payment once delivered, the reason once failed. A line whose condition does not hold becomes
  // an empty value in the list, not a text. With 3 ordered and 2 delivered, the row keeps "x 3"
  // and adds "Delivered 2".
  const rowOf = (stop: Stop) => {
    const { id, quantity_delivered, failure_reason, delivery_status: status } = stop;
    // True for every open stop, not just the first one, so the rider may take the stops in any
    // order. Closed stops get no onPress.
    const isNext = isOpen(stop);
    return {
      key: id,
      title: stop.customer_name,
      lines: [
        join(stop.address, stop.landmark),
        `${stop.product_name} x ${stop.quantity_ordered}`,
        isNext && stop.empties_collected && `Collect ${stop.empties_collected} empties`,
        stop.notes,
        status === 'delivered' && join(`Delivered ${quantity_delivered}`, paidOf(stop)),
        status === 'failed' &&
          join(`Failed — ${reasonOf(failure_reason)}`, stop.reschedule && 'Rescheduled'),
        stop.phone,
      ],
      pill: [stopMark(status), stop.is_adhoc && badge('Ad-hoc', tw.amber500)],
      onPress: isNext ? () => go('water-deliver', { id }) : undefined,
    };
  };
  // The pill sits outside Loaded and has to check for a round itself. An answer without a round_id
  // is a valid one: it means no round today and leads to the warning, not to a load failure.
  return (
    <Page
      title="My round"
      action={round.data?.round_id ? <Pill {...roundBadge(round.data.status, FOR_RIDER)} /> : null}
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
                  `${stops.filter(isOpen).length} to go`,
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

/**
 * The figures are shown as they come in the answer. The total is not worked out here from drops
 * and rates, so the three stats agree only as far as the answer does.
 */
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
export function DeliverScreen({ id, back }: ScreenProps & { id: number }) {
  // Only the id is handed over from the list, so the screen needs the round itself and works
  // without the list having been opened first.
  const round = useLoad(waterMyRound);
  // Decides which of the two forms below is mounted. They are different components, so React takes
  // one away and builds the other when the choice changes.
  const [outcome, outcomes] = useChoice(
    'delivered',
    { delivered: 'Delivered', failed: 'Not delivered' },
    'What happened',
  );
  // Undefined both while the round is loading and when the id is not among the rider's stops. The
  // check inside Loaded runs once there is an answer, so the note there can only mean the second
  // case.
  const stop = round.data?.stops?.find(one => one.id === id);
  // Both forms get the same id and close the same way, through back.
  const form = { id, onClose: back };
  // The order of the checks matters: isOpen needs a stop, so the missing one is dealt with first.
  // The failure form spreads what was typed straight into the entry, which makes its field names,
  // failure_reason and reschedule, part of what waterFail receives.
  return (
    <Page
      title={stop?.customer_name ?? 'Delivery'}
      action={stop?.is_adhoc && <Pill text="Ad-hoc" ink="warn" />}
    >
      <Loaded load={round}>
        {() =>
          !stop ? (
            <Note>This stop is not on your round today.</Note>
          ) : !isOpen(stop) ? (
            <Note>This stop is recorded already.</Note>
          ) : (
            <>
              <Rows
                rows={[
                  {
                    title: `${stop.product_name} x ${stop.quantity_ordered}`,
                    lines: [join(stop.address, stop.landmark), stop.notes, stop.phone],
                  },
                ]}
              />
              {outcomes}
              <FormPlace name="stop" called={stop.customer_name}>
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
                      reschedule: { label: 'Reschedule', kind: 'toggle' },
                    }}
                    call={waterFail}
                    entry={typed => ({ stop_id: id, ...typed })}
                    button="Record failed delivery"
                    danger
                    done={() => ['Failed delivery recorded', stop.customer_name]}
                  />
                )}
              </FormPlace>
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Price and prepaid count are there for the rider to read and are not part of the entry. The
 * single payment choice is split into two values on the way out: 'account' sends the status
 * 'account' and no method, every other choice sends 'paid' with the choice as the method.
 */
function Delivered({ stop, ...form }: FormProps & { stop: Stop }) {
  const products = useLoad(waterProducts);
  // The product is matched by name. One without an active flag still counts, as only an explicit
  // false rules it out. Without a match the price stays undefined and the price box is left out,
  // while the delivery can still be recorded.
  const price = products.data?.find(
    ({ name, active }) => name === stop.product_name && active !== false,
  )?.price;
  // Packages name their customer, and no more than that.
  const packages = useLoad(waterPrepaid).data?.filter(
    one => one.customer_name === stop.customer_name && one.product_name === stop.product_name,
  );
  // Two matching packages with 5 and 3 left give "8 prepaid in the name of" the customer. The
  // number is only a hint under the price and takes nothing off it; at zero the hint is dropped.
  const prepaid = sum(packages, one => one.remaining);
  // The price follows the typed quantity: at 200 each, 3 delivered show 600. A quantity that is
  // not there yet counts as 0, which keeps the product from becoming NaN.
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
        payment: { label: 'Payment', options: [...METHODS, ON_ACCOUNT], need: 'How was it paid?' },
      }}
      call={waterDeliver}
      entry={({ payment, ...counted }) => ({
        stop_id: stop.id,
        ...counted,
        payment_status: payment === 'account' ? 'account' : 'paid',
        payment_method: payment === 'account' ? undefined : payment,
      })}
      button="Record delivery"
      done={(_, { quantity_delivered, payment_status }) => [
        'Delivery recorded',
        join(
          stop.customer_name,
          `${stop.product_name} x ${quantity_delivered}`,
          paidOf({ payment_status }),
        ),
      ]}
    >
      {({ quantity_delivered = 0 }) =>
        price === undefined ? null : (
          <StatGrid
            stats={[
              {
                label: 'Price',
                value: money(price * quantity_delivered),
                sub: prepaid
                  ? `${prepaid} prepaid in the name of ${stop.customer_name}`
                  : undefined,
                tone: 'good',
              },
            ]}
          />
        )
      }
    </EntryForm>
  );
}
