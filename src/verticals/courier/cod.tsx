/*
 * Follows the cash that riders collect at the door: handed in, reconciled for the day, and settled
 * where it is still owed. The handover screen sets the server's expected sum against what was
 * counted and previews the difference before it is sent; the other two show figures the server has
 * already worked out. A variance is what is missing, so a positive one is short, a negative one is
 * over and 0 matches. Saves go through useSave, whose `button` receives the request body, or a
 * falsy value while the form is incomplete.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  type Line,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  plural,
  RecordList,
  readWhole,
  StatGrid,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../kit';
import {
  type CashEntry,
  courierCodRecon,
  courierExpected,
  courierHandover,
  courierOwed,
  courierRiders,
  courierSettle,
  type RiderCod,
} from './calls';
import { COD } from './looks';

/**
 * 200 gives 'KSh 200 short', -50 gives 'KSh 50 over' and 0 gives 'Matches exactly'. The sign turns
 * into the word, so an `amount` passed in must come without one.
 */
const inWords = (variance: number, amount = money(Math.abs(variance))) =>
  variance ? `${amount} ${variance > 0 ? 'short' : 'over'}` : 'Matches exactly';

/** A rider hands in the cash that he collected. */
export function HandoverScreen() {
  const crew = useLoad(courierRiders);
  // After a save the method stays while the counted amount is emptied, so a second press has
  // nothing to send.
  const { entry, bind, form } = useDraft(
    { rider: 0, amount: '', method: 'cash' as CashEntry['method'] },
    { about: 'rider', stays: ['method'] },
  );
  const rider = crew.data?.riders?.find(({ id }) => id === entry.rider);
  // Without a matching rider null is passed in place of a body, so the placeholder id 0 is not
  // asked about.
  const load = useLoad(courierExpected, rider ? { rider_id: rider.id } : null);
  const save = useSave(courierHandover, {
    form,
    refused: 'Could not record handover.',
    // Tells the variance that the server answers, not the preview, because the expected sum may
    // have moved since it was loaded. An answer without one counts as a match. `amount` is taken
    // from the body that was sent, since the field itself is emptied by the save.
    done: ({ variance = 0 }, { amount }) => {
      said(
        `Handover recorded. Variance: ${inWords(variance, `KSh ${Math.abs(variance)}`)}.`,
        join(rider?.name, money(amount)),
        variance > 0 ? 'warn' : undefined,
      );
    },
  });
  const amount = readWhole(entry.amount);
  // Falsy until a rider is chosen and the text reads as a whole number above 0, so an empty field
  // or a 0 cannot be recorded.
  const handover = rider &&
    isValid(amount) &&
    amount > 0 && { rider_id: rider.id, amount, method: entry.method };
  // Expected less counted: 5,000 against 4,800 gives 200. Until both are known this is not a
  // number, which is what the tip tests for; a plain truth test would also hide 0, the exact
  // match.
  const variance = handover && load.data && (load.data.expected ?? 0) - handover.amount;
  return (
    <Page
      title="Rider handover"
      footer={
        <Button label="Record handover" busyLabel="Recording..." {...save.button(handover)} />
      }
    >
      <Loaded load={crew}>
        {({ riders = [] }) => (
          <Choices label="Rider" options={choicesOf(riders)} {...bind('rider')} />
        )}
      </Loaded>
      <Loaded load={load}>
        {({ expected = 0 }) => (
          <Lines
            lines={[
              { label: `Expected COD from ${rider?.name}`, value: money(expected), strong: true },
            ]}
          />
        )}
      </Loaded>
      <Field
        big
        label="Counted cash"
        kind="whole"
        hint="Enter amount handed over"
        {...bind('amount')}
      />
      <Choices label="Method" options={waysToPay('cash', 'mpesa')} {...bind('method')} />
      {typeof variance === 'number' ? (
        <Tip title={`Variance: ${inWords(variance)}`} tone={variance > 0 ? 'warn' : 'good'} />
      ) : null}
    </Page>
  );
}

/** From what went out to what came back. */
const codLines = (
  cod: Partial<RiderCod>,
  label: string,
  variance = money(cod.variance),
  note?: string,
): Line[] => [
  { label: 'Dispatched COD', value: money(cod.dispatched_cod) },
  { label: 'Returned', value: money(cod.returned_cod) },
  { label: 'Expected', value: money(cod.expected) },
  { label: 'Handed over', value: money(cod.handed_over) },
  {
    label,
    value: cod.variance ? variance : 'Matches',
    note,
    tone: cod.variance ? COD : 'good',
    strong: true,
  },
];

/** The day's cash on delivery, of the business and of each rider. */
export function CodReconScreen() {
  // The day's totals are renamed to RiderCod's fields so that one function lays out both sheets.
  // The day shows its variance as plain money. A rider's is put in words, and only a shortfall
  // adds the note: 200 gives 'KSh 200 short' with it, -50 'KSh 50 over' without.
  const recon = useLoad(courierCodRecon);
  return (
    <Page title="COD reconciliation">
      <Loaded load={recon}>
        {({ riders = [], ...day }) =>
          riders.length ? (
            <>
              <Lines
                lines={codLines(
                  {
                    dispatched_cod: day.total_dispatched,
                    returned_cod: day.total_returned,
                    expected: day.total_expected,
                    handed_over: day.total_handed,
                    variance: day.variance,
                  },
                  'VARIANCE',
                )}
              />
              {riders.map(rider => (
                <Lines
                  key={rider.id}
                  label={rider.name}
                  lines={codLines(
                    rider,
                    'Variance',
                    inWords(rider.variance),
                    rider.variance > 0
                      ? `${money(rider.variance)} outstanding. Ask before it becomes a pattern.`
                      : undefined,
                  )}
                />
              ))}
              <Note>
                Run this at the end of every day, while the riders are still here. A variance caught
                today is a conversation. A variance caught next week is an accusation.
              </Note>
            </>
          ) : (
            <Note>No COD parcels dispatched today.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Who still holds cash on delivery. One tap settles all that a rider owes. */
export function OwedScreen() {
  const owed = useLoad(courierOwed);
  // One save serves the buttons of all rows, so each passes its rider's id next to the body. The
  // body takes the full amount on display, as cash; there is no field for a part of it.
  const save = useSave(courierSettle, {
    refused: 'Could not settle.',
    // The body has only the rider's id, so the name is looked up in the loaded list.
    done: (_, { rider_id, amount }) =>
      said(
        `${owed.data?.riders?.find(({ id }) => id === rider_id)?.name} · ${money(amount)} settled`,
      ),
  });
  return (
    <RecordList
      title="COD owed"
      load={owed}
      head={({ total, riders = [] }) =>
        riders.length ? (
          <StatGrid
            stats={[
              {
                label: 'Total owed',
                value: money(total),
                sub: plural(riders.length, 'rider'),
                tone: COD,
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.riders}
      empty="No outstanding COD. Everyone has handed over."
      emptyTone="good"
      row={({ id, name, amount }) => ({
        key: id,
        title: name,
        right: money(amount),
        rightTone: COD,
        actions: [
          {
            label: 'Settle',
            secondary: false,
            busyLabel: 'Settling...',
            ...save.button({ rider_id: id, amount, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}
