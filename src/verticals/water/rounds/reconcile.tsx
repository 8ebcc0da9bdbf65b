/*
 * Closes a rider's round by comparing the cash and empties that were counted with what the round
 * expects. The screen settles on one unreconciled round, shows its totals, and takes the two
 * counts in a form that goes to waterReconcile. While the counts are typed, difference works out
 * the gaps from the loaded round; the message after saving uses the shortfalls in the answer
 * instead.
 */
import {
  brand,
  Choices,
  cents,
  EntryForm,
  formatNumber,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  plural,
  titled,
  tw,
  useChosen,
  useLoad,
} from '../../../kit';
import { waterReconcile, waterRounds } from './calls';

/**
 * Takes the sign off before rounding, because Math.round alone turns 2.5 into 3 but -2.5 into -2.
 * This way both give 3, and the minus stands before the digits: -250.4 reads "KSh -250".
 */
const whole = (amount: number) => `KSh ${amount < 0 ? '-' : ''}${Math.round(Math.abs(amount))}`;

/** How what was counted differs from what was expected. */
function difference(label: string, expected: number, counted?: number) {
  // Nothing typed yet gives no line at all, while 0 is a real count and must be compared: 12
  // expected and 0 counted is 12 missing. The result is a list of none or one, so the caller can
  // spread it.
  if (counted === undefined) return [];
  // Positive when something is missing, negative when more came back than expected. The sign
  // drives both the text and the colour below.
  const missing = cents(expected - counted);
  // With 1500 expected, 1200 counted reads "Shortfall: -300" and 1600 counted reads "Shortfall:
  // +100". Equal amounts read "Clear".
  const value = missing ? `${missing > 0 ? '-' : '+'}${Math.round(Math.abs(missing))}` : 'Clear';
  const tone = missing > 0 ? brand.tan : missing ? tw.blue600 : 'good';
  return [{ label, value: `Shortfall: ${value}`, tone }];
}

/** Counts what a rider brought back, and closes the round. */
export function ReconcileScreen() {
  const rounds = useLoad(waterRounds);
  // Every status but 'reconciled' counts as open, so a round whose stops are not all done can be
  // chosen too.
  const open = rounds.data?.filter(({ status }) => status !== 'reconciled') ?? [];
  // Holds the id and not the round, so the totals below are those of the latest loaded list.
  const [chosen, choose] = useChosen<number>();
  // A choice counts only while its round is still open; otherwise a single open round is taken
  // without asking. With rounds 4 and 7 open and 7 chosen, a list in which 7 is reconciled leaves
  // 4 as the round on screen.
  const round =
    open.find(one => one.round_id === chosen) ?? (open.length === 1 ? open[0] : undefined);
  // The form carries the round's id, which ties it to that round when another is chosen. It asks
  // for cash and empties only, and stock_returned goes out as an empty list.
  return (
    <Page title="Reconcile round" line="Stock · Cash · Empties — three axes.">
      <Loaded load={rounds}>
        {() =>
          open.length ? (
            <Choices
              label="Round"
              options={open.map(({ round_id, rider_name, status }) => ({
                value: round_id,
                label: rider_name,
                sub: titled(status),
              }))}
              value={round?.round_id}
              onChange={choose}
            />
          ) : (
            <Note>No unreconciled rounds today</Note>
          )
        }
      </Loaded>
      {round ? (
        <>
          <Lines
            label={round.rider_name}
            lines={[
              {
                label: 'Delivered',
                value: `${round.delivered_count} / ${round.stops_total} stops`,
              },
              { label: 'Litres delivered', value: formatNumber(round.total_litres) },
              { label: 'Empties collected', value: round.total_empties },
              { label: 'Cash expected', value: whole(round.total_cash), strong: true },
            ]}
          />
          <EntryForm
            fields={{
              cash_remitted: {
                label: 'Cash remitted (KSh)',
                kind: 'amount',
                hint: '0',
                need: 'Count the cash. Type 0 if there is none.',
                zero: true,
              },
              empties_returned: {
                label: 'Empties returned',
                kind: 'whole',
                hint: '0',
                need: 'Count the empties. Type 0 if there are none.',
                zero: true,
              },
            }}
            id={round.round_id}
            call={waterReconcile}
            entry={counted => ({ round_id: round.round_id, ...counted, stock_returned: [] })}
            question={({ cash_remitted, empties_returned }) => [
              `Reconcile ${round.rider_name}'s round?`,
              `${money(cash_remitted)} and ${plural(empties_returned, 'empty', 'empties')} came back.`,
              'Reconcile',
            ]}
            button="Confirm reconciliation"
            busyLabel="Reconciling..."
            done={({ rider, cash_shortfall, empties_shortfall }) => [
              'Reconciled',
              rider &&
                join(
                  rider,
                  `Cash shortfall: ${whole(cash_shortfall)}`,
                  `Empties shortfall: ${empties_shortfall}`,
                ),
            ]}
          >
            {({ cash_remitted, empties_returned }) => (
              <Lines
                lines={[
                  ...difference('Cash', round.total_cash, cash_remitted),
                  ...difference('Empties', round.total_empties, empties_returned),
                ]}
              />
            )}
          </EntryForm>
        </>
      ) : null}
    </Page>
  );
}
