/*
 * Answers the calls of the laundry's back office, in three groups: customers on account or with
 * packages, money, and the running of the shop. All read the shared records that are handed in,
 * and figures such as balances, profit and alerts are worked out on each request. Machine repairs
 * tie the groups together: their cost is booked as an expense and so reaches the profit. Closing a
 * shift stores the expected cash next to the counted cash, so a later payment does not change that
 * evening's variance.
 */
import { addDays, formatTime, type Span } from '../../src/kit/format';
import * as calls from '../../src/verticals/laundry/office/calls';
import { byId, cents, day, during, eveningOf, now, on, refuse, startOf, sum } from '../practice';
import { add, type Records } from './records';

/** What the washing itself costs; all other expenses run on without it. */
const WASHING = ['water', 'electricity', 'gas', 'wages', 'supplies'];

/** What makes a machine work again. */
const MENDS = ['repair', 'part replacement'];

export const office = (records: Records) => [
  ...customers(records),
  ...money(records),
  ...shop(records),
];

function customers(records: Records) {
  const { services, customers, accounts, packages, owedFor } = records;
  return [
    on(calls.laundryCorporateAccounts, () =>
      accounts.map(({ customer_id, ...account }) => {
        // Both arguments are ages in days. The older one is the earlier date, which is why it goes
        // first to receivedFrom.
        const owed = (youngest: number, oldest: number) =>
          sum(
            records
              .receivedFrom(day(oldest), day(youngest))
              .filter(bag => bag.customer_id === customer_id),
            owedFor,
          );
        // The ranges meet without overlapping, so a bag falls into one of them and the sum below
        // counts it once. Age runs from the day the bag was received: 29 days is still current, 30
        // is not.
        const aging = {
          current: owed(0, 29),
          days_30: owed(30, 59),
          days_60: owed(60, 89),
          days_90_plus: owed(90, 9999),
        };
        return {
          ...account,
          name: byId(customers, customer_id).name,
          outstanding_balance: sum(Object.values(aging), part => part),
          aging,
        };
      }),
    ),
    on(calls.laundryListPrepaid, ({ status }) =>
      packages
        .map(pack => ({
          ...pack,
          customer_name: byId(customers, pack.customer_id).name,
          service_name: services.find(({ id }) => id === pack.service_id)?.name ?? 'Any service',
          // Where no pieces were agreed on, none can run out.
          status: pack.remaining_qty || !pack.total_qty ? 'active' : 'depleted',
        }))
        .filter(pack => !status || pack.status === status),
    ),
    on(
      calls.laundrySavePrepaid,
      entry => {
        // These two lookups are made for their refusal of an unknown id; what they find is not
        // used.
        byId(customers, entry.customer_id, 'customer');
        byId(services, entry.service_id, 'service');
        if (!(entry.total_qty > 0)) refuse('A package needs at least one piece');
        return records.sellPackage(entry);
      },
      'item_type',
      'package_price',
    ),
  ];
}

function money(records: Records) {
  const { expenses, bags, payments, shifts } = records;
  const { amountOf, owedFor, moneyIn, expectedCash } = records;

  // Splits the spending of the period into the cost of washing and the rest. With a revenue of
  // 10000, water at 1500 and 3000 of other costs, the gross profit is 8500, the net profit 5500
  // and the margin 55.
  const profit = (period: Span) => {
    const from = startOf(period);
    const spent = during(expenses, from);
    const revenue = moneyIn(from);
    const cost_of_sales = sum(spent, ({ category, amount }) =>
      WASHING.includes(category) ? amount : 0,
    );
    // Taken as the remainder, so each expense lands on exactly one side.
    const other = sum(spent, expense => expense.amount) - cost_of_sales;
    const net_profit = revenue - cost_of_sales - other;
    // Without revenue the margin is set to 0, as the division would give NaN or an infinite
    // figure.
    return {
      revenue,
      cost_of_sales,
      gross_profit: revenue - cost_of_sales,
      expenses: other,
      net_profit,
      net_margin: revenue ? (net_profit / revenue) * 100 : 0,
    };
  };

  /** The evening's close, once there is one. */
  const closed = () => shifts.find(shift => eveningOf(shift.closed_at) === eveningOf());

  // In the variance, a day's expected money is the worth of the tickets received, plus packages
  // sold, less what was paid from packages. Tickets of 3000, of which 800 prepaid, and a package
  // sold for 2000 make 4200. Payments on a ticket add nothing to it, because the ticket itself is
  // already counted.
  return [
    on(calls.laundryMoneyToday, () => ({
      tickets_in: records.receivedFrom(day()).length,
      tickets_out: during(bags, bag => bag.collected_at, day()).length,
      total_collected: moneyIn(day()),
      outstanding: sum(bags, owedFor),
    })),
    on(calls.laundryProfit, ({ period }) => profit(period), 'period'),
    on(
      calls.laundryVariance,
      ({ days }) =>
        Array.from({ length: days }, (_, ago) => ({
          date: day(ago),
          // What a package pays for was money on the day when the package was sold.
          expected: cents(
            sum(records.receivedFrom(day(ago), day(ago)), amountOf) +
              sum(
                during(payments, payment => payment.paid_at, day(ago), day(ago)),
                ({ bag_id, method, amount }) =>
                  method === 'prepaid' ? -amount : bag_id ? 0 : amount,
              ),
          ),
          actual: moneyIn(day(ago), day(ago)),
        })),
      'days',
    ),
    on(calls.laundryShiftExpected, () => {
      const shift = closed();
      // Until the close the expected cash is worked out live; afterwards the stored shift answers.
      // Counting 4800 against an expected 5000 gives a variance of -200, so a negative figure
      // means that money is short.
      if (!shift) return { expected_cash: expectedCash(), already_closed: false };
      return {
        ...shift,
        already_closed: true,
        closed_at: formatTime(shift.closed_at),
        variance: shift.counted_cash - shift.expected_cash,
      };
    }),
    on(
      calls.laundryShiftClose,
      (counts, who) => {
        // One close for each evening; a second would add another shift that `closed` could not
        // tell from the first.
        if (closed()) refuse('This shift is closed already');
        const shift = { closed_by: who.name, closed_at: now(), expected_cash: expectedCash() };
        return add(shifts, { ...shift, ...counts });
      },
      'counted_cash',
      'float_amount',
    ),
    on(calls.laundryExpenses, () => expenses),
    on(
      calls.laundrySaveExpense,
      ({ category, amount, notes }) => {
        if (!(amount > 0)) refuse('Enter a valid amount');
        return records.spend(category, amount, notes);
      },
      'category',
      'amount',
    ),
  ];
}

function shop(records: Records) {
  const { staff, services, consumables, machines, machineServices, bags } = records;
  const { piecesOf, daysLate, moneyIn } = records;

  // Reaching the threshold already counts as low, not just falling below it.
  const isLow = (item: (typeof consumables)[number]) => item.quantity <= item.low_threshold;
  const alerts = () => [
    ...machines
      .filter(machine => machine.status === 'down')
      .map(({ name }) => ({ severity: 'high', message: `${name} is down` })),
    ...consumables.filter(isLow).map(({ name, quantity, unit }) => ({
      severity: 'normal',
      message: `Low stock: ${name}, ${quantity} ${unit || 'units'} left`,
    })),
  ];

  return [
    on(calls.laundryDashboard, () => {
      // Sent under two names, since a ready bag is also one that nobody has collected.
      const ready = bags.filter(bag => bag.stage === 'ready').length;
      // Bags in the shop include the ready ones. Last month runs from its first day to the day
      // before this month began, so in March it covers the whole of February.
      return {
        revenue_today: moneyIn(day()),
        tickets_today: records.receivedFrom(day()).length,
        in_shop: bags.filter(bag => bag.stage !== 'collected').length,
        ready,
        overdue: bags.filter(bag => daysLate(bag) > 0).length,
        uncollected: ready,
        mtd_revenue: moneyIn(startOf('month')),
        last_month_revenue: moneyIn(startOf('month', -1), addDays(startOf('month'), -1)),
        alerts: alerts(),
      };
    }),
    on(
      calls.laundrySaveService,
      ({ service_id, ...entry }) =>
        service_id
          ? Object.assign(byId(services, service_id, 'service'), entry)
          : add(services, entry),
      'name',
      'price',
      'turnaround_days',
    ),
    on(calls.laundryConsumables, () =>
      consumables.map(item => ({ ...item, current_qty: item.quantity, is_low: isLow(item) })),
    ),
    on(calls.laundryRestockConsumable, ({ consumable_id, qty_change }) => {
      const item = byId(consumables, consumable_id, 'item');
      // Stock can only be added here; a negative change is refused.
      if (!(qty_change > 0)) refuse('Enter a positive number');
      item.quantity = cents(item.quantity + qty_change);
      return {};
    }),
    on(calls.laundryMachines, () =>
      machines.map(machine => ({
        ...machine,
        last_service: machineServices.findLast(one => one.machine_id === machine.id)?.date,
      })),
    ),
    on(
      calls.laundryMachineService,
      entry => {
        const machine = byId(machines, entry.machine_id, 'machine');
        // Other kinds of service are recorded but leave the status as it is, so a machine that is
        // down stays in the alerts.
        if (MENDS.includes(entry.service_type)) machine.status = 'operational';
        // Booked under a category that is not in WASHING, so it counts among the other expenses
        // and leaves the gross profit alone. The machine was looked up first, so an unknown one
        // causes no expense.
        if (entry.cost) records.spend('repairs', entry.cost, machine.name);
        return add(machineServices, { ...entry, date: day() });
      },
      'service_type',
    ),
    on(calls.laundryStaffOutput, () =>
      staff.map(({ id, name }) => {
        // Counts bags received since 29 days ago, so 30 days with today, and of these the ones
        // that have got ready.
        const done = records
          .receivedFrom(day(29))
          .filter(bag => bag.staff_id === id && bag.ready_at);
        // A bag can be washed again more than once, so the rate is rewashes per hundred tickets
        // and can pass 100: three rewashes on two tickets give 150.
        const rewash_count = sum(done, bag => bag.rewashes.length);
        return {
          id,
          name,
          items_processed: sum(done, piecesOf),
          tickets_processed: done.length,
          rewash_count,
          rewash_rate: done.length ? (rewash_count / done.length) * 100 : 0,
        };
      }),
    ),
  ];
}
