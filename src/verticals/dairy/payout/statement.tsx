import { useState } from 'react';
import {
  Button,
  ButtonRow,
  formatDay,
  join,
  Lines,
  Loaded,
  money,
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
import { dairyFarmers } from '../milk/calls';
import { FarmerPicker } from '../milk/farmerPicker';
import type { Span } from '../periods';
import { dairyStatement, type Statement } from './calls';
import { useSpan } from './period';

/** What one farmer brought in a period, what came off, and what is his. */
export function DairyStatementScreen({ farmer_id }: ScreenProps & { farmer_id?: number }) {
  const farmers = useLoad(dairyFarmers);
  const [farmer, choose] = useChosen(farmer_id);
  const [span, choice] = useSpan(['this_cycle', 'last_cycle', 'month', 'custom']);
  const wanted = farmer && span ? { farmer_id: farmer, ...span } : undefined;
  const [asked, ask] = useState<typeof wanted>(farmer_id ? wanted : undefined);
  // What was asked for another farmer or period is not shown under this one.
  const isCurrent = asked && JSON.stringify(asked) === JSON.stringify(wanted);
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
        <Loaded load={statement}>{answer => <Account {...answer} span={asked} />}</Loaded>
      ) : null}
    </Page>
  );
}

function Account({ span, ...statement }: Partial<Statement> & { span: Span }) {
  const { farmer, phone, deliveries = [], deductions = [], payments = [] } = statement;
  const { total_litres, gross = 0, net = 0, rejected_litres } = statement;
  const days = `${formatDay(span.date_from)} to ${formatDay(span.date_to)}`;
  const text = [
    `${farmer}, ${days}`,
    `Milk: ${litres(total_litres)}, ${money(gross)}`,
    ...deductions.map(({ label, amount }) => `${label}: -${money(amount)}`),
    `Net: ${netMoney(net)}`,
  ].join('\n');
  return (
    <>
      <Rows
        rows={[
          {
            title: farmer ?? '',
            lines: [join(statement.farmer_number, statement.location || 'No route', phone), days],
          },
        ]}
      />
      <Rows
        label="Deliveries"
        empty="No milk in this period"
        rows={deliveries.map(one => ({
          key: one.id,
          title: `${formatDay(one.date)} · ${SHIFTS[one.shift]}`,
          lines: [`${litres(one.litres)} x KSh ${one.rate}/L`],
          right: money(one.amount),
          pill: bandPill(one.quality_band),
        }))}
      />
      <Lines
        label="Sums"
        lines={[
          { label: 'Milk', note: litres(total_litres), value: money(gross), strong: true },
          ...deductions.map(({ label, amount }) => ({ label, value: `-${money(amount)}` })),
        ]}
      />
      {rejected_litres ? <Tip tone="bad" title={`${litres(rejected_litres)} rejected`} /> : null}
      <StatGrid
        stats={[
          {
            label: 'Net',
            value: netMoney(net),
            sub: net < 0 ? 'More came off than the milk was worth' : undefined,
            tone: signTone(net),
          },
        ]}
      />
      <Rows
        rows={payments.map(one => ({
          key: one.id,
          title: `Paid out ${formatDay(one.date)}`,
          lines: [join(one.method, one.of && `part of ${money(one.of)}`)],
          right: money(one.net),
        }))}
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
