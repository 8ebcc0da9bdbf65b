/*
 * Answers the office's calls for the water station: the day at a glance, containers, plant,
 * vehicles, expenses and profit. Each exported function takes the shared records and returns a
 * list of answers, one per call, made with on. Totals, arrears and alerts are not stored but
 * worked out anew from the tables each time a call comes. The calls that write add to or change
 * those same tables, so the next answer shows it at once.
 */
import { addDays, daysBetween } from '../../src/kit/format';
import * as calls from '../../src/verticals/water/office/calls';
import {
  byId,
  cents,
  day,
  during,
  nextId,
  on,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import type { Records, Round, Sale } from './records';

/** What the water itself costs; all other expenses run on without it. */
const WATER = ['electricity', 'water_bill', 'filters', 'membranes', 'chemicals'];

/** A container that is out for longer may not come back. */
const LONG = 60;
/**
 * Deposits are not written down per container: the amount held is the count times this, so a new
 * value changes past ones too.
 */
const DEPOSIT = 500;

/** Days before a paper runs out that somebody should know. */
const SOON = 30;
const PERMITS = [
  { id: 1, permit_type: 'Health', date: day(-12) },
  { id: 2, permit_type: 'Borehole', date: day(-150) },
  { id: 3, permit_type: 'Business', date: day(-364) },
];

const litresOf = (list: readonly Sale[]) => sum(list, sale => sale.litres);

/**
 * The earliest paper decides, and missing ones don't count, so a handcart without papers is ok.
 * Dates are compared as text, which needs the year-month-day form. A paper that ends today or in
 * 18 days is expiring; one that ended yesterday is expired.
 */
const docsOf = (vehicle: Partial<calls.Vehicle>) => {
  const dates = [vehicle.insurance_expiry, vehicle.inspection_expiry, vehicle.licence_expiry];
  const first = dates.filter(Boolean).sort()[0];
  if (!first || first > day(-SOON)) return 'ok';
  return first < day() ? 'expired' : 'expiring';
};
const permits = () =>
  PERMITS.map(({ id, permit_type, date }) => {
    const days_left = daysBetween(day(), date);
    return { id, permit_type, days_left, expiring_soon: days_left <= SOON };
  });

/** Who has containers of the station, and since when. */
const holders = ({ held, customers, nameOf }: Records) =>
  [...new Set(held.map(one => one.customer_id))].map(customer_id => {
    const own = held.filter(one => one.customer_id === customer_id);
    // The oldest container speaks for the customer: the dashboard flags all they hold once this
    // one is out for more than 60 days. own is never empty, since each id comes from held.
    const oldest = own.map(one => one.since).sort()[0] ?? day();
    const customer = customers.find(({ id }) => id === customer_id);
    return {
      customer_id,
      customer_name: nameOf(customer_id),
      phone: customer?.phone,
      out_count: own.length,
      days_out: daysBetween(oldest, day()),
      deposit_held: own.length * DEPOSIT,
      oldest_issue_date: oldest,
    };
  });

/** The day and the month at a glance, and what needs somebody's eye. */
export function today(records: Records) {
  // These are the tables themselves, not copies, so the closures below see each later sale or
  // container. That holds as long as tables are changed in place and never replaced.
  const { customers, payments, held, vehicles, soldFrom, madeFrom } = records;
  const { balanceOf, stopsOf, statusOf, cashOf } = records;
  const roundsToday = () => records.rounds.filter(round => round.date === day());

  const alerts = () => {
    const red = [
      ...vehicles
        .filter(one => docsOf(one) === 'expired')
        .map(one => `${one.registration}: documents expired`),
      ...records.rounds
        .filter(round => !round.closed && round.date < day())
        .map(one => `${one.rider_name}'s round of ${one.date} is not reconciled`),
    ];
    // A credit limit of 0 means that no limit is set, not that no credit is given.
    const amber = [
      ...customers
        .filter(one => one.credit_limit && balanceOf(one.id) > one.credit_limit)
        .map(one => `${one.name} is over the credit limit`),
      ...permits()
        .filter(permit => permit.expiring_soon)
        .map(one => `${one.permit_type} permit expires in ${one.days_left} days`),
    ];
    return [
      ...red.map(message => ({ severity: 'red', message })),
      ...amber.map(message => ({ severity: 'amber', message })),
    ];
  };

  return [
    on(calls.waterDashboard, () => {
      const [today, month, last] = [day(), startOf('month'), startOf('month', -1)];
      // As far into last month as this one has come, and never beyond its end.
      const ends = [addDays(last, daysBetween(month, today)), addDays(month, -1)];
      // Sorted as text, the earlier end comes first. On 31 March, 30 days from 1 February would
      // reach 3 March in a year with a 28-day February, so the end of February is taken.
      const before = soldFrom(last, ends.sort()[0]);
      // statusOf counts failed stops as done, so a round where nobody was home can be completed.
      // One that has not begun is in neither count.
      const states = roundsToday().map(statusOf);
      return {
        alerts: alerts(),
        revenue_today: totalOf(soldFrom(today)),
        litres_sold_today: litresOf(soldFrom(today)),
        rounds_completed: states.filter(one => one === 'completed' || one === 'reconciled').length,
        rounds_in_progress: states.filter(one => one === 'in_progress').length,
        containers_out: held.length,
        containers_flagged: sum(holders(records), one => (one.days_out > LONG ? one.out_count : 0)),
        arrears_total: records.owed(),
        worst_arrears: customers
          .map(({ id, name }) => ({ name, amount: balanceOf(id) }))
          .filter(one => one.amount > 0)
          .sort((a, b) => b.amount - a.amount)
          .slice(0, 3),
        produced_today: madeFrom(today),
        sold_today: litresOf(soldFrom(today)),
        mtd_litres: litresOf(soldFrom(month)),
        prev_mtd_litres: litresOf(before),
        mtd_revenue: totalOf(soldFrom(month)),
        prev_mtd_revenue: totalOf(before),
      };
    }),
    on(calls.waterDay, () => {
      const today = soldFrom(day());
      const by = (method: string) => totalOf(today.filter(sale => sale.method === method));
      // The channel decides, not the customer: a package, or a known customer's refill at the
      // counter, is in walk_ins and walk_in_total too.
      const counter = today.filter(sale => sale.channel === 'counter');
      const delivered = today.filter(sale => sale.channel === 'delivery');
      return {
        date: day(),
        total_sales: totalOf(today),
        sale_count: today.length,
        cash_total: by('cash'),
        mpesa_total: by('mpesa'),
        on_account_total: by('account'),
        walk_in_total: totalOf(counter),
        walk_ins: counter.length,
        delivery_total: totalOf(delivered),
        deliveries: delivered.length,
        rounds: roundsToday().map(round => ({
          round_id: round.id,
          rider_name: round.rider_name,
          cash_collected: cashOf(round),
          litres_delivered: sum(stopsOf(round), stop => stop.sale?.litres),
        })),
        payments_today: totalOf(during(payments, one => one.paid_at, day())),
        total_owing: records.owed(),
      };
    }),
  ];
}

/** Where the station's own containers are. */
export function containers(records: Records) {
  const { containers, held, stopsOf, typeFor } = records;
  const perType = () =>
    containers.map(of => {
      const { type, owned, lost } = of;
      // Compares the row itself, since held points to the row of its type; a copied row would
      // match nothing. What is neither out nor lost is at the station: 80 owned, 29 out and 3 lost
      // leave 48.
      const out_customers = held.filter(one => one.of === of).length;
      return { type, owned, at_station: owned - out_customers - lost, out_customers, lost };
    });
  /** What is on a round: the full ones that are left, and the empties. */
  const aboard = (round: Round) => [
    ...round.items,
    ...stopsOf(round).map(({ product_id, empties, sale }) => ({
      product_id,
      quantity: empties - (sale?.quantity ?? 0),
    })),
  ];
  const totals = () => {
    const types = perType();
    return {
      owned: sum(types, one => one.owned),
      at_station: sum(types, one => one.at_station),
      out_customers: held.length,
      lost: sum(types, one => one.lost),
    };
  };

  return [
    on(calls.waterContainersOut, () => {
      const { owned: total_owned, ...counts } = totals();
      // Summing the pieces gives the load as it stands: 20 taken out, less 2 delivered, plus 1
      // empty makes 19. Pending stops add 0, and products without a container type are left out of
      // the sum.
      const onRoad = records.rounds.filter(round => !round.closed).flatMap(aboard);
      return {
        total_owned,
        ...counts,
        out_rounds: sum(onRoad, one => (typeFor(one.product_id) ? one.quantity : 0)),
        customers: holders(records).sort((a, b) => b.days_out - a.days_out),
        total_replacement_cost: sum(held, one => one.of.cost),
      };
    }),
    on(calls.waterContainers, () => ({
      totals: {
        ...totals(),
        total_replacement_cost: sum(containers, one => one.lost * one.cost),
        total_deposits_held: held.length * DEPOSIT,
      },
      per_type: perType(),
    })),
  ];
}

/** The plant and its water, and what drives it out. */
export function plant({ runs, tests, vehicles }: Records) {
  return [
    on(calls.waterProduce, run => {
      // Written as not greater than 0 so that a missing figure or NaN is caught as well.
      if (!(run.source_litres > 0)) refuse('How much water came in?');
      runs.push({ ...run, date: day() });
      // Whatever is left in waste is summed, so a new field of the call that is not litres of
      // waste has to be taken out here. The date is on the stored copy, not on run, and stays out
      // of the sum.
      const { source_litres, treated_litres, batch_code, ...waste } = run;
      const total_wastage = sum(Object.values(waste), litres => litres);
      return { source_litres, treated_litres, total_wastage, batch_code };
    }),
    on(calls.waterQuality, () => ({ tests, permits: permits() })),
    on(
      calls.waterQualityRecord,
      test => {
        tests.unshift({ id: nextId(tests), date: day(), ...test });
        return {};
      },
      'tds_ppm',
      'ph',
      'chlorine_residual_ppm',
    ),

    on(calls.waterVehicles, () => vehicles.map(one => ({ ...one, doc_status: docsOf(one) }))),
    on(
      calls.waterVehicleSave,
      ({ vehicle_id, ...entry }) => {
        // With an id, the fields in entry overwrite the row and those it lacks stay; without one a
        // new row is made. vehicle_id itself is not stored.
        if (vehicle_id) Object.assign(byId(vehicles, vehicle_id, 'vehicle'), entry);
        else vehicles.push({ id: nextId(vehicles), ...entry });
        return {};
      },
      'registration',
    ),
  ];
}

/** What the station spends, and what is left. */
export function profit(records: Records) {
  const { expenses, soldFrom, madeFrom } = records;
  const profitOf = (from: string, to?: string) => {
    const total_sales = totalOf(soldFrom(from, to));
    const spent = during(expenses, from, to);
    const cost_of_sales = totalOf(spent, one => (WATER.includes(one.category) ? one.amount : 0));
    // total_expenses is what was spent beyond the water, so both costs have to be added for the
    // whole. With sales of 10000, 3000 for water and 5500 for the rest, gross_profit is 7000 and
    // net_profit 1500.
    const total_expenses = cents(totalOf(spent) - cost_of_sales);
    const gross_profit = cents(total_sales - cost_of_sales);
    const net_profit = cents(gross_profit - total_expenses);
    return { total_sales, cost_of_sales, gross_profit, total_expenses, net_profit };
  };

  return [
    on(calls.waterExpenses, () => expenses),
    on(
      calls.waterExpense,
      entry => {
        if (!(entry.amount > 0)) refuse('How much was it?');
        expenses.unshift({ id: nextId(expenses), ...entry, date: day() });
        return {};
      },
      'category',
    ),
    on(
      calls.waterProfit,
      ({ period }) => {
        const from = startOf(period);
        const now = profitOf(from);
        // Takes the whole period before, up to the day before this one begins, not the same
        // stretch of it: on the 10th, ten days are set against a full month.
        const { net_profit: prev_period_net } = profitOf(startOf(period, -1), addDays(from, -1));
        const { total_sales, cost_of_sales, gross_profit, total_expenses, net_profit } = now;
        // Either can be 0 early in a period; the figures per litre are then null instead of a
        // division by 0.
        const [made, sold] = [madeFrom(from), litresOf(soldFrom(from))];
        return {
          date_from: from,
          date_to: day(),
          ...now,
          gross_margin_pct: percent(gross_profit, total_sales),
          net_margin_pct: percent(net_profit, total_sales),
          cost_per_litre: made ? (cost_of_sales + total_expenses) / made : null,
          revenue_per_litre: sold ? total_sales / sold : null,
          owed_to_business: records.owed(),
          prev_period_net,
          prev_period_delta: cents(net_profit - prev_period_net),
        };
      },
      'period',
    ),
  ];
}
