/*
 * Works out what the fleet and each bike earn, books expenses, fuel advances and incidents, and
 * writes to riders. Profit joins what riders remitted, from their ledgers, with what was spent and
 * what idle days cost at the daily target. The fleet and the single bike share the same helpers
 * for income and spending, so a change there moves both. Saved costs go into the shared lists and
 * count the next time a profit is asked for.
 */
import { addDays, daysBetween, today } from '../../src/kit/format';
import {
  type BikeProfit,
  bodaBikeProfits,
  bodaExpenses,
  bodaProfit,
  bodaSaveExpense,
  bodaSaveFuel,
  bodaSaveIncident,
  bodaSendMessage,
  bodaTemplates,
} from '../../src/verticals/boda/money/calls';
import { cents, during, nextId, on, refuse, startOf, sum, totalOf } from '../practice';
import { type Bike, type Records, TARGET } from './records';

/**
 * The names in braces are sent out as they are; the answer that sends a message passes its body on
 * without filling them in.
 */
const TEMPLATES = [
  {
    id: 1,
    category: 'arrears_reminder',
    body_template: 'Hello {rider_name}, you are KSh {balance} behind. Please pay today.',
  },
  {
    id: 2,
    category: 'remittance_confirmation',
    body_template: 'Thank you {rider_name}. We have KSh {amount} from you today.',
  },
  {
    id: 3,
    category: 'document_expiry',
    body_template: 'Hello {rider_name}, the {document_type} of your bike ends on {due_date}.',
  },
  {
    id: 4,
    category: 'meeting',
    body_template: 'All riders: meeting at the yard on Saturday at 7.',
  },
];

export const money = (records: Records) =>
  [profits, costs, messages].flatMap(answers => answers(records));

/** What is left of what came in, of the fleet and of each bike. */
function profits(records: Records) {
  const { riders, bikes, expenses, repairs, incidents } = records;
  const { riderOn, bikeOn, ledgerOf, idleDays } = records;

  /** The riders' days between two others. What pays their fuel back earns nothing. */
  const daysOf = (from: string, to: string) =>
    riders.flatMap(rider =>
      during(ledgerOf(rider), from, to).map(one => ({
        ...one,
        bike_id: bikeOn(rider.id, one.date),
      })),
    );
  /** What was spent between two days, for one bike or for all. */
  const spent = (from: string, to: string, bike?: number) => {
    // Without a bike everything counts, also what belongs to no bike in particular. With one, such
    // shared costs drop out, so the bikes' profits need not add up to the fleet's.
    const counted = <T extends { date: string; bike_id?: number | null }>(list: readonly T[]) =>
      during(list, from, to).filter(one => bike === undefined || one.bike_id === bike);
    const paid = counted(expenses);
    // Inside spent this hides the imported function of the same name.
    const on = (...categories: string[]) =>
      sum(paid, ({ category, amount }) => (categories.includes(category) ? amount : 0));
    // Repairs count when the owner pays them, incidents unless the rider does.
    const mended = sum(counted(repairs), one => (one.who_pays === 'owner' ? one.cost : 0));
    // The rest is what remains after the named categories, so a new category lands there by
    // itself. Of 1000 spent, with 300 for the garage and 400 for loans, 300 is left, and the
    // incidents come on top.
    return {
      repairs: mended + on('garage'),
      insurance: on('insurance', 'licence'),
      loans: on('loans'),
      other:
        totalOf(paid) -
        on('garage', 'insurance', 'licence', 'loans') +
        sum(counted(incidents), one => (one.recovery_method === 'rider' ? 0 : one.cost)),
    };
  };

  const profit = (from: string, to: string) => {
    const days = daysOf(from, to);
    const banked = totalOf(days, one => one.remitted);
    const due = sum(days, one => one.due);
    const { repairs, insurance, other, loans } = spent(from, to);
    const idle = sum(bikes, bike => idleDays(bike, from, to)) * TARGET;
    // With 10000 due and 9200 banked, 800 is missing and the collected line shows 10000. When more
    // was banked than due the shortfall stays 0, and both lines show what was banked.
    const shortfalls_unrecovered = cents(Math.max(0, due - banked));
    // Starts from what was banked, so the shortfall is not taken off a second time. Loans are left
    // out until the last line.
    const left = cents(banked - repairs - insurance - other - idle);
    return {
      remittances_collected: cents(banked + shortfalls_unrecovered),
      shortfalls_unrecovered,
      actually_banked: banked,
      repairs_servicing: repairs,
      insurance_licences_fees: cents(insurance + other),
      idle_cost: idle,
      left_before_finance: left,
      bike_finance_hp: loans,
      what_is_yours: cents(left - loans),
    };
  };

  const bikeProfit = (bike: Bike, from: string, days: ReturnType<typeof daysOf>): BikeProfit => {
    // Each day carries the bike the rider had then, so income stays with the bike when riders
    // change.
    const revenue = totalOf(days, one => (one.bike_id === bike.id ? one.remitted : 0));
    // Spending runs from the given day to today, so the days handed in must cover the same
    // stretch.
    const { repairs, insurance, other, loans } = spent(from, today(), bike.id);
    const idle_days = idleDays(bike, from);
    const idle_cost = idle_days * TARGET;
    const net_profit = cents(revenue - repairs - insurance - idle_cost - other - loans);
    // Months of 30 days, with today counted. After 15 days this is 0.5, so a bike bought for
    // 150000 that has made 10000 pays back in 7.5 months.
    const months = (daysBetween(from, today()) + 1) / 30;
    // Loans are part of the other costs here, while the fleet's profit shows them on their own.
    // Without a profit there is no payback time, hence null.
    return {
      bike_plate: bike.plate,
      make_model: `${bike.make} ${bike.model}`,
      rider_name: riderOn(bike.id)?.name,
      revenue,
      repair_cost: repairs,
      insurance_cost: insurance,
      idle_cost,
      idle_days,
      daily_target: TARGET,
      other_cost: cents(other + loans),
      net_profit,
      purchase_price: bike.purchase_price,
      payback_months:
        net_profit > 0 ? Math.round((bike.purchase_price / net_profit) * months * 10) / 10 : null,
    };
  };

  return [
    on(
      bodaProfit,
      ({ period }) => {
        const [from, before] = [startOf(period), startOf(period, -1)];
        const now = profit(from, today());
        // The same days of the period before, so that a young month is compared with a young month.
        const same = addDays(
          before,
          Math.min(daysBetween(from, today()), daysBetween(before, from) - 1),
        );
        // On 10 March it ends on 10 February. On 31 March it stops at the last day of February, so
        // the earlier stretch does not run into the current one.
        const earlier = profit(before, same);
        // The tax is 3% of what was banked and stands beside the result; it is not taken off it.
        // The period before is left out when nothing was due or banked in it.
        return {
          ...now,
          turnover_tax: cents(now.actually_banked * 0.03),
          previous_period: earlier.remittances_collected ? earlier : undefined,
        };
      },
      'period',
    ),
    on(
      bodaBikeProfits,
      ({ period }) => {
        // Gathered once and shared by all bikes, since it goes through each rider's ledger.
        const days = daysOf(startOf(period), today());
        // Best first, which the best and worst bike below rely on. Sold bikes are left out.
        const list = bikes
          .filter(({ status }) => status !== 'sold')
          .map(bike => bikeProfit(bike, startOf(period), days))
          .sort((a, b) => b.net_profit - a.net_profit);
        const idle = list.filter(({ idle_days }) => idle_days > 0);
        return {
          bikes: list,
          // With what the fleet spends as a whole.
          fleet_total_net: profit(startOf(period), today()).what_is_yours,
          best_bike: list[0]?.bike_plate ?? '',
          worst_bike: list.at(-1)?.bike_plate ?? '',
          idle_bike_count: idle.length,
          idle_days_total: sum(idle, one => one.idle_days),
          idle_cost_total: sum(idle, one => one.idle_cost),
        };
      },
      'period',
    ),
  ];
}

/** What the fleet pays for. */
function costs(records: Records) {
  const { bikes, advances, expenses, incidents } = records;
  const { riderOf, bikeOf, riderOn, standing, takeBack } = records;

  // The recent expenses are the first ten of the list, so they are the latest as long as saving
  // keeps it newest first.
  return [
    on(bodaExpenses, () => ({
      bikes: bikes.map(({ id, plate, model }) => ({
        id,
        plate,
        model,
        rider_name: riderOn(id)?.name,
      })),
      recent: expenses.slice(0, 10).map(({ bike_id, ...one }) => ({
        ...one,
        bike_plate: bike_id ? bikeOf(bike_id).plate : '',
      })),
    })),
    on(
      bodaSaveExpense,
      expense => {
        // Put this way round, the check also refuses an amount that is no number.
        if (!(expense.amount > 0)) refuse('How much was it?');
        if (expense.date > today()) refuse('That day is still to come');
        const id = nextId(expenses);
        expenses.unshift({ id, ...expense });
        // An expense may be entered late, so the list is sorted by its date. The sort keeps the
        // order of equal dates, so the one just put in front stays ahead of others of that day.
        expenses.sort((a, b) => b.date.localeCompare(a.date));
        return { expense_id: id };
      },
      'category',
      'amount',
      'date',
    ),
    on(
      bodaSaveFuel,
      ({ rider_id, amount }) => {
        const rider = riderOf(rider_id);
        if (!(amount > 0)) refuse('How much was it?');
        if (rider.status !== 'active') refuse(`${rider.name} does not ride for the fleet now`);
        // Fuel is kept as an advance to the rider, not as an expense, and the balance is read
        // after it is added.
        advances.push({ id: nextId(advances), rider_id, amount, date: today() });
        return { fuel_balance: standing(rider).fuel_balance };
      },
      'amount',
    ),
    on(
      bodaSaveIncident,
      incident => {
        const bike = bikeOf(incident.bike_id);
        incidents.unshift({ ...incident, id: nextId(incidents), date: today() });
        // The incident is logged first, then the bike leaves its rider and is marked as stolen.
        if (incident.type === 'theft') takeBack(bike, 'stolen');
        return {};
      },
      'type',
    ),
  ];
}

/** What is written to riders. */
function messages({ riderOf, send }: Records) {
  return [
    on(bodaTemplates, () => ({ templates: TEMPLATES })),
    on(
      bodaSendMessage,
      ({ recipient_ids, channel, body }) => {
        if (!recipient_ids.length) refuse('Who gets it?');
        // All riders are looked up before the first message goes out. One without a phone still
        // gets an entry, marked as failed, and is counted in the answer.
        const reached = recipient_ids.map(riderOf).map(rider => {
          send(rider.id, body, channel, rider.phone ? 'sent' : 'failed');
          return Boolean(rider.phone);
        });
        return { failed_count: reached.filter(one => !one).length };
      },
      'body',
    ),
  ];
}
