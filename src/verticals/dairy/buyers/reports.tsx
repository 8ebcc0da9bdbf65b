/*
 * Two reports: what buyers owe, split by age, and milk collected against milk sold. The first is a
 * searchable list whose rows lead on to taking a payment. The second keeps the days being typed
 * apart from the days asked for: the fields edit a draft, and only the button turns it into the
 * span that the load depends on.
 */
import { useState } from 'react';
import {
  Button,
  Field,
  isValid,
  Loaded,
  Page,
  plural,
  RecordList,
  Rows,
  readDay,
  type ScreenProps,
  StatGrid,
  Tip,
  useDraft,
  useLoad,
  wholeAmount,
  wholeMoney,
  words,
} from '../../../kit';
import { litres } from '../looks';
import type { Span } from '../periods';
import { dairyAging, dairyReconciliation } from './calls';

/** What buyers owe, and how late they are. */
export function AgingScreen({ go }: ScreenProps) {
  const aging = useLoad(dairyAging);
  return (
    <RecordList
      title="Buyer Aging"
      load={aging}
      head={({ grand_total, buyer_count }) => (
        <StatGrid
          stats={[
            {
              label: 'Total Outstanding',
              value: wholeMoney(grand_total),
              sub: `${plural(buyer_count, 'buyer')} with balance`,
            },
          ]}
        />
      )}
      rows={answer => answer.buyers}
      search={{ hint: 'Search a buyer', texts: one => [one.buyer_name] }}
      empty="No outstanding balances"
      row={one => ({
        key: one.buyer_id,
        title: one.buyer_name,
        lines: [
          `${words(one.payment_terms)} terms`,
          `Current ${wholeAmount(one.current)} · 1-7d ${wholeAmount(one['1_7_days'])}`,
          `8-14d ${wholeAmount(one['8_14_days'])} · 15-30d ${wholeAmount(one['15_30_days'])}`,
        ],
        right: wholeMoney(one.total_outstanding),
        rightTone: 'warn',
        pill: {
          text: `30d+ ${wholeAmount(one.over_30_days)}`,
          ink: (one.over_30_days ?? 0) > 0 ? 'bad' : undefined,
        },
        // The payment screen takes buyer_id as its starting choice, so this buyer is already
        // picked there.
        onPress: () => go('dairy-payment', { buyer_id: one.buyer_id }),
      })}
    />
  );
}

/** Milk that came in against milk that was sold. */
export function ReconciliationScreen() {
  // Empty at first, so the first request names no days and those in the answer fill the fields.
  const [span, ask] = useState<Partial<Span>>({});
  const report = useLoad(dairyReconciliation, span);
  // Days asked for are spread last and win over those in the answer. '' stands in while neither is
  // known.
  const { date_from = '', date_to = '' } = { ...report.data, ...span };
  const { entry, bind, clear } = useDraft({ date_from, date_to });
  const [from, to] = [readDay(entry.date_from), readDay(entry.date_to)];
  const show = () => {
    // A day that is not valid is left out altogether. With only the first one filled in, next
    // holds date_from and no date_to key.
    const next = { ...(isValid(from) && { date_from: from }), ...(isValid(to) && { date_to: to }) };
    clear();
    // The same days again mean a reload, other days a new span. Comparing them as text works
    // because each span is built above with date_from before date_to; two empty ones also count as
    // the same.
    if (JSON.stringify(next) === JSON.stringify(span)) report.reload();
    else ask(next);
  };
  // The button is off only while a day reads as 'unreadable'. Any other reading that is not valid
  // gets through, and show drops that day.
  return (
    <Page title="Loss Reconciliation" line="Collected vs Sold vs Loss">
      <Field label="From" kind="day" {...bind('date_from')} />
      <Field label="To" kind="day" {...bind('date_to')} />
      <Button secondary label="Go" disabled={[from, to].includes('unreadable')} onPress={show} />
      <Loaded load={report}>
        {({ total_loss = 0, loss_pct = 0, routes = [], ...sums }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Collected', value: litres(sums.total_collected) },
                { label: 'Sold', value: litres(sums.total_sold), tone: 'good' },
                { label: 'Rejected', value: litres(sums.total_rejected), tone: 'warn' },
              ]}
            />
            <Tip
              tone={total_loss > 0 ? 'bad' : 'good'}
              title={`Loss ${litres(total_loss)} (${loss_pct}%)`}
            />
            <Rows
              label="Per-Route Breakdown"
              empty="No data for this period"
              rows={routes.map(({ route, collected, sold, loss }) => ({
                title: route,
                lines: [`Collected: ${litres(collected)}`, `Sold: ${litres(sold)}`],
                right: `Loss: ${litres(loss)}`,
                rightTone: loss > 0 ? 'bad' : undefined,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
