/*
 * Draws up a farmer's account for a period, on screen and as text to send. The screen joins the
 * chosen farmer and days into a request, which is loaded once the button asks for it, or at once
 * where the farmer was named on opening. The answer goes to Account, which fills its gaps from the
 * farmer list and works out the net if it has to.
 */
import { useState } from 'react';
import {
  Button,
  ButtonRow,
  cents,
  formatDay,
  join,
  Lines,
  Loaded,
  money,
  Opened,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  share,
  signTone,
  Tip,
  textTo,
  useChosen,
  useLoad,
} from '../../../kit';
import { bandPill, litres, netMoney, SHIFTS } from '../looks';
import { dairyFarmers, type Farmer } from '../milk/calls';
import { FarmerPicker, farmerIn } from '../milk/farmerPicker';
import type { Span } from '../periods';
import { dairyStatement, type Statement } from './calls';
import { useSpan } from './period';

/** What one farmer brought in a period, what came off, and what is his. */
export function StatementScreen({ farmer_id }: ScreenProps & { farmer_id?: number }) {
  const farmers = useLoad(dairyFarmers);
  const [farmer, choose] = useChosen(farmer_id);
  const [span, choice] = useSpan(['this_cycle', 'last_cycle', 'month', 'custom']);
  // Stays undefined, and the button disabled, until there is a farmer and both days can be read.
  // The keys are put in the same order on every render, which the comparison as JSON text below
  // relies on.
  const wanted = farmer && span ? { farmer_id: farmer, ...span } : undefined;
  // The starting value counts on the first render alone. Later changes to the farmer or the days
  // move "wanted" but leave "asked" until the button is pressed, so going back to the earlier
  // choice brings its statement back without a press.
  const [asked, ask] = useState<typeof wanted>(farmer_id ? wanted : undefined);
  // What was asked for another farmer or period is not shown under this one.
  const isCurrent = asked && JSON.stringify(asked) === JSON.stringify(wanted);
  // Null stands for nothing to load while the choice differs from what was asked. Pressing the
  // button then asks anew; on an unchanged choice "asked" would stay equal, so the button calls
  // reload instead.
  const statement = useLoad(dairyStatement, isCurrent ? asked : null, {
    refused: 'Could not generate statement',
  });
  return (
    <Page title="Farmer statement">
      <FarmerPicker farmers={farmers} value={farmer} onChange={choose} />
      {choice}
      <Button
        label="Generate statement"
        disabled={!wanted}
        busy={statement.waiting}
        busyLabel="Generating..."
        onPress={() => (isCurrent ? statement.reload() : ask(wanted))}
      />
      {isCurrent ? (
        <Loaded load={statement}>
          {answer => (
            <Opened>
              <Account {...answer} span={asked} farmer={farmerIn(farmers, farmer)} />
            </Opened>
          )}
        </Loaded>
      ) : null}
    </Page>
  );
}

/**
 * Partial, because Account has to cope with an answer that lacks any of the statement's fields.
 */
interface AccountProps extends Partial<Statement> {
  farmer?: Farmer;
  span: Span;
}

function Account({ farmer, span, ...statement }: AccountProps) {
  const { farmer_number, phone } = farmer ?? {};
  const { gross_value = 0, total_deductions = 0, total_litres, daily = [] } = statement;
  const { rejected_litres } = statement;
  const { farmer_name = farmer?.name ?? '', route = farmer?.location } = statement;
  // The net from the answer wins; the subtraction is for an answer without one. It may go below
  // zero: 1200 of milk less 1500 of deductions gives -300, and the grid then says that more came
  // off than the milk was worth.
  const { net_paid = cents(gross_value - total_deductions) } = statement;
  // The keys serve as the labels, both in the text and under "Sums".
  const deductions = Object.entries(statement.deductions ?? {});
  const days = `${formatDay(span.date_from)} to ${formatDay(span.date_to)}`;
  // The same figures as on the page, one to a line, for "Share" and "Send by SMS". A change to the
  // sums below has to be made here too.
  const text = [
    `${farmer_name}, ${days}`,
    `Milk: ${litres(total_litres)}, ${money(gross_value)}`,
    ...deductions.map(([name, amount]) => `${name}: -${money(amount)}`),
    `Net: ${netMoney(net_paid)}`,
  ].join('\n');
  // A delivery gets an amount only where it has a rate: 12 litres at 45 show 540, and without a
  // rate the right side stays blank.
  return (
    <>
      <Rows rows={[{ title: farmer_name, lines: [join(farmer_number, route, phone), days] }]} />
      <Rows
        label="Deliveries"
        empty="No milk in this period"
        rows={daily.map(({ date, shift, rate, ...milk }) => ({
          title: formatDay(date),
          lines: [join(shift && SHIFTS[shift], litres(milk.litres), rate && `KSh ${rate}/L`)],
          right: rate ? money(cents(milk.litres * rate)) : undefined,
          pill: milk.band ? bandPill(milk.band) : undefined,
        }))}
      />
      {rejected_litres ? <Tip tone="bad" title={`${litres(rejected_litres)} rejected`} /> : null}
      <Lines
        label="Sums"
        lines={[
          { label: 'Milk', note: litres(total_litres), value: money(gross_value), strong: true },
          ...deductions.map(([label, amount]) => ({ label, value: `-${money(amount)}` })),
        ]}
      />
      <StatGrid
        stats={[
          {
            label: 'Net',
            value: netMoney(net_paid),
            sub: net_paid < 0 ? 'More came off than the milk was worth' : undefined,
            tone: signTone(net_paid),
          },
        ]}
      />
      <ButtonRow>
        <Button secondary label="Share" onPress={() => share(text)} />
        {phone ? (
          <Button secondary label="Send by SMS" onPress={() => textTo(phone, text)} />
        ) : null}
      </ButtonRow>
    </>
  );
}
