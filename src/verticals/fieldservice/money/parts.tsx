/*
 * Shows the parts used today, the parts in stock and the markup earned for each job. Each screen
 * is one RecordList over one load, with totals in the head and a row for each part or job. The
 * totals of the first two are shown only to those who pass `may('day', me)`, as their calls
 * restrict them; the markup call is restricted as a whole and needs no check here.
 */
import {
  cents,
  may,
  money,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  useLoad,
} from '../../../kit';
import { fieldPartsMarkup, fieldPartsStock, fieldPartsToday } from './calls';

/**
 * The margin is worked out here: 1500 charged less 1200 cost gives 300, coloured by its sign. The
 * zero defaults keep the subtraction from giving NaN when the totals are absent. Rows have no key
 * because this answer carries no part id, and their prices are printed as they arrive, not through
 * `money`.
 */
export const PartsUsedScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Parts Used Today"
    load={useLoad(fieldPartsToday)}
    rows={answer => answer.parts}
    empty="No parts used today"
    head={({ total_cost = 0, total_charged = 0 }) =>
      may('day', me) ? (
        <StatGrid
          stats={[
            { label: 'Cost', value: money(total_cost) },
            { label: 'Charged', value: money(total_charged), tone: 'good' },
            {
              label: 'Margin',
              value: money(cents(total_charged - total_cost)),
              tone: signTone(total_charged - total_cost),
            },
          ]}
        />
      ) : null
    }
    row={({ name, quantity, job_ref, cost_price, sell_price }) => ({
      title: `${name} x${quantity}`,
      lines: [`Job: ${job_ref}`],
      right: `Cost: ${cost_price}`,
      under: `Sell: ${sell_price}`,
      underTone: 'good',
    })}
  />
);

/**
 * Stock is low at the reorder level, not just below it: with a level of 5, a quantity of 5 is
 * marked and 6 isn't. `underTone` can be set on all rows because only a low one has text there to
 * colour.
 */
export const PartsStockScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Parts Stock"
    load={useLoad(fieldPartsStock)}
    rows={answer => answer.items}
    empty="No parts in stock"
    head={({ total_value }) => (
      <StatGrid stats={[may('day', me) && { label: 'Total Value', value: money(total_value) }]} />
    )}
    row={({ id, name, unit_cost, quantity, reorder_level }) => ({
      key: id,
      title: name,
      lines: [`Unit cost: KSh ${unit_cost}`],
      right: String(quantity),
      underTone: 'bad',
      ...(quantity <= reorder_level && { tint: 'bad', rightTone: 'bad', under: 'Low stock' }),
    })}
  />
);

/** What is earned on parts, job by job. */
export const PartsMarkupScreen = () => (
  <RecordList
    title="Parts Markup"
    load={useLoad(fieldPartsMarkup)}
    rows={answer => answer.by_job}
    head={({ total_cost, total_charged }) => (
      <StatGrid
        stats={[
          { label: 'Total Cost', value: money(total_cost) },
          { label: 'Total Charged', value: money(total_charged), tone: 'good' },
        ]}
      />
    )}
    row={({ job_id, job_ref, parts_cost, parts_charged, margin_pct }) => ({
      key: job_id,
      title: job_ref,
      lines: [`Cost: ${money(parts_cost)} | Charged: ${money(parts_charged)}`],
      right: `${margin_pct}%`,
      rightTone: signTone(margin_pct),
    })}
  />
);
