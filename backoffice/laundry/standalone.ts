/*
 * Answers the standalone app's calls from the same tables that the counter and the office use.
 * Reads are mostly worked out from the tables at the time of the call, with fields renamed for
 * this app; most writes are reshaped and handed to a counter or office call through `ask`, along
 * with the person who asked. `openWork` holds the measures that the money and shop answers share,
 * so both count work alike. The handlers take the tables out of `records` once, when they are
 * built, so a table must be changed in place: a new array put in its stead would not reach them.
 */
import { addDays, dayOf, humanize } from '../../src/kit/format';
import * as counterCalls from '../../src/verticals/laundry/counter/calls';
import * as officeCalls from '../../src/verticals/laundry/office/calls';
import * as calls from '../../src/verticals/laundry/standalone/calls';
import { type Ask, askIn, byId, day, during, on, percent, refuse, startOf, sum } from '../practice';
import { counter } from './counter';
import { office } from './office';
import type { Bag, Payment, Records } from './records';

/**
 * No bag stores its shelf. It follows from the id, so bag 6 gives 6 % 4 = 2 and stands on B1 each
 * time it is asked for.
 */
const SHELVES = ['A1', 'A2', 'B1', 'B2'];

/** How often a machine wants looking after, in days. */
const SERVICE_EVERY = 30;

/** What washing a piece once more costs. */
const REWASH_PRICE = 35;

/**
 * Rounds to one decimal: 26.04 becomes 260.4, then 260, then 26.
 */
const tenth = (value: number) => Math.round(value * 10) / 10;

/** The laundry's standalone app asks for the same books in other words. */
export function standalone(records: Records) {
  // These answers only serve `ask`. They are not part of the list returned below, which holds the
  // standalone calls alone.
  const answers = [...counter(records), ...office(records)];
  const ask = askIn(answers);
  const work = openWork(records);
  return [
    ...tickets(records, ask),
    ...customers(records, ask),
    ...money(records, work, ask),
    ...shop(records, work, ask),
  ];
}

type Work = ReturnType<typeof openWork>;

/** What was done since a day, and how well. */
function openWork({ bags, machines, machineServices }: Records) {
  // Goes by the moment a bag became ready, not by its stage now. `moveTo` leaves `ready_at` in
  // place when a bag is collected, so work that has already gone home still counts.
  const readyFrom = (from: string) => during(bags, bag => bag.ready_at, from);
  // Average hours from receipt to ready: bags that took 24 and 37 hours give 30.5. An empty list
  // gives 0 instead of a division by zero. Pass only bags that have a `ready_at`, as one without
  // it parses to NaN and spoils the whole average.
  const hours = (done: Bag[]) =>
    done.length
      ? tenth(
          sum(done, bag => Date.parse(bag.ready_at ?? '') - Date.parse(bag.received_at)) /
            done.length /
            3_600_000,
        )
      : 0;
  // Counts marks, not bags: two damages on one bag are two. `rewashedFrom` below counts a bag
  // once, however often it came back.
  const countFrom = (marks: { at: string }[], from: string) =>
    during(marks, mark => mark.at, from).length;
  /** The tickets that came back to be washed once more. */
  const rewashedFrom = (from: string) => bags.filter(bag => countFrom(bag.rewashes, from) > 0);
  // Adds the service dates to a machine's own fields. A machine with no service on record gets
  // neither date and is not due.
  const machine = (one: (typeof machines)[number]): calls.Machine => {
    // The last match is the latest service only because `machineServices` is kept oldest first.
    const last = machineServices.findLast(({ machine_id }) => machine_id === one.id)?.date;
    // A service 33 days ago puts the next one 3 days in the past, so the machine is due; one 11
    // days ago leaves 19 days. Days are "YYYY-MM-DD" texts, so comparing them as text follows the
    // calendar.
    const next = last && addDays(last, SERVICE_EVERY);
    return {
      ...one,
      last_service_date: last,
      next_service_date: next,
      service_due: next !== undefined && next <= day(),
    };
  };

  return { readyFrom, hours, countFrom, rewashedFrom, machine };
}

function tickets(records: Records, ask: Ask) {
  const { services, bags, amountOf, piecesOf, daysLate, daysOnShelf, customerOf } = records;

  // The set names a service once, even where several items of the bag share it.
  const serviceNames = (bag: Bag) =>
    [...new Set(bag.items.map(item => byId(services, item.service_id).name))].join(', ');
  // Mind the two dates: `ready_by` is the promised day, which the bag calls `ready_date`, while
  // `ready_date` here is the moment the bag became ready and is undefined until then.
  const ticket = (bag: Bag): calls.Ticket => ({
    id: bag.id,
    ticket_number: bag.ticket_number,
    status: bag.stage === 'received' ? 'pending' : bag.stage,
    customer_name: customerOf(bag).name,
    customer_phone: customerOf(bag).phone,
    service_name: serviceNames(bag),
    quantity: piecesOf(bag),
    amount: amountOf(bag),
    ready_by: bag.ready_date,
    ready_date: bag.ready_at,
    days_overdue: daysLate(bag),
    days_on_shelf: daysOnShelf(bag),
    shelf_location: bag.stage === 'ready' ? SHELVES[bag.id % SHELVES.length] : undefined,
  });
  // Keeps a bag on any truthy result, so `daysLate` can serve as the test itself: 0 drops the bag,
  // 2 keeps it.
  const tickets = (wanted: (bag: Bag) => unknown) => bags.filter(wanted).map(ticket);
  const isReady = (bag: Bag) => bag.stage === 'ready';
  /** The ticket with this number on its paper, which is not its id. */
  const byNumber = (number: number) =>
    bags.find(bag => Number(bag.ticket_number) === number)?.id ??
    refuse(`There is no ticket #${number}`);

  // Damage and rewash name a ticket by its paper number, so `byNumber` turns 1012 into id 12
  // first. Update and notify pass `ticket_id` on unchanged.
  return [
    on(
      calls.laundryStandaloneTicket,
      ({ service_id, quantity, notes, ...customer }, who) => {
        const { price } = byId(services, service_id, 'service');
        // An item's price is for the whole line, not for one piece: 3 pieces at 150 are written as
        // 450. `takeIn` relies on this when it divides the price by the quantity to find a
        // package's part.
        const item = {
          item_type: 'other',
          service_id,
          quantity,
          price: price * quantity,
          condition_notes: '',
          special_instructions: notes,
        };
        // Written as a negation so that NaN is refused too, which `quantity <= 0` would let
        // through.
        if (!(quantity > 0)) refuse('A ticket needs at least one piece');
        return ask(
          counterCalls.laundryCreateTicket,
          { ...customer, is_express: false, items: [item] },
          who,
        );
      },
      'customer_name',
    ),
    on(calls.laundryStandaloneMyWork, (_, who) =>
      tickets(
        bag => bag.staff_id === who.id && ['received', 'washing', 'pressing'].includes(bag.stage),
      ),
    ),
    on(calls.laundryStandaloneTicketsToday, () => records.receivedFrom(day()).map(ticket)),
    on(calls.laundryStandaloneReady, () => tickets(isReady)),
    on(calls.laundryStandaloneUncollected, () => tickets(isReady)),
    on(calls.laundryStandaloneOverdue, () => tickets(daysLate)),
    on(calls.laundryStandaloneTicketUpdate, (step, who) =>
      ask(counterCalls.laundryUpdateTicket, step, who),
    ),
    on(calls.laundryStandaloneTicketNotify, ({ ticket_id }, who) =>
      ask(counterCalls.laundryNotifyCustomer, { ticket_id }, who),
    ),
    on(calls.laundryStandaloneTicketDamage, ({ ticket_id, description }, who) =>
      ask(counterCalls.laundryRecordDamage, { ticket_id: byNumber(ticket_id), description }, who),
    ),
    on(calls.laundryStandaloneTicketRewash, ({ ticket_id, reason, notes }, who) =>
      ask(
        counterCalls.laundryFlagRewash,
        { ticket_id: byNumber(ticket_id), reason: notes ? `${reason}: ${notes}` : reason },
        who,
      ),
    ),
  ];
}

/**
 * A package sold here has type "other" and service 0. In `takeIn` a service of 0 matches every
 * service, but the type must be equal, so the package pays for items of type "other", the type
 * that this app's own tickets carry.
 */
function customers(records: Records, ask: Ask) {
  const { customers, accounts, packages, amountOf } = records;

  return [
    on(calls.laundryStandaloneCustomers, (search, who) =>
      ask(counterCalls.laundryListCustomers, search, who).map(customer => ({
        ...customer,
        visit_count: customer.ticket_count,
        total_spent: customer.lifetime_spend,
      })),
    ),
    on(calls.laundryStandaloneCorporateAccounts, (_, who) =>
      ask(officeCalls.laundryCorporateAccounts, undefined, who).map(account => {
        // An account's id is not its customer's: account 1 belongs to customer 3. Bags know only
        // the customer, hence this step.
        const { customer_id } = byId(accounts, account.id);
        // Counts tickets by the day they came in, whatever their stage, so the month's value is
        // work brought in and not money received.
        const own = records
          .receivedFrom(startOf('month'))
          .filter(bag => bag.customer_id === customer_id);
        return {
          ...account,
          contact_name: account.contact_person,
          tickets_mtd: own.length,
          value_mtd: sum(own, amountOf),
          balance_due: account.outstanding_balance,
        };
      }),
    ),
    on(calls.laundryStandalonePrepaid, () =>
      packages.map(pack => ({
        id: pack.id,
        customer_name: byId(customers, pack.customer_id).name,
        package_name: pack.package_name,
        amount_paid: pack.package_price,
        pieces_included: pack.total_qty,
      })),
    ),
    on(
      calls.laundryStandalonePrepaidSave,
      ({ customer_name, customer_phone, package_name, amount_paid, pieces_included = 0 }) =>
        records.sellPackage({
          customer_id: records.customerFor(customer_name, customer_phone),
          item_type: 'other',
          service_id: 0,
          total_qty: pieces_included,
          package_price: amount_paid,
          package_name,
        }),
      'customer_name',
      'amount_paid',
    ),
  ];
}

/** What came in and was spent, and what is left of it. */
function money(records: Records, work: Work, ask: Ask) {
  const { services, bags, payments, shifts, expenses, consumables, machines } = records;
  const { amountOf, piecesOf, owedFor, daysLate, moneyIn, expectedCash } = records;
  const { readyFrom, hours, countFrom, rewashedFrom, machine } = work;

  // Today is one of the days, so 7 days start at `day(6)` and 1 day is today alone.
  const since = (days: number) => day(days - 1);
  const spent = (from: string) => sum(during(expenses, from), expense => expense.amount);

  // Unlike `moneyIn`, this keeps "prepaid" payments, so a ticket that a package paid for can count
  // as settled. A ticket with several payments in the list still counts once.
  const paidFrom = (from: string) => during(payments, payment => payment.paid_at, from);
  /** How many tickets these payments have settled. */
  const settled = (paid: Payment[]) =>
    bags.filter(bag => owedFor(bag) === 0 && paid.some(({ bag_id }) => bag_id === bag.id)).length;
  /** A service's part of the money that came in for tickets. */
  const earnedWith = (service_id: number, from: string) =>
    sum(paidFrom(from), ({ bag_id, method, amount }) => {
      // The sale of a package has no bag, and "prepaid" is no new money. Package sales are
      // therefore in the revenue but under no service, and the services can add up to less than
      // the total.
      if (!bag_id || method === 'prepaid') return 0;
      const bag = byId(bags, bag_id);
      const own = bag.items.filter(item => item.service_id === service_id);
      // Shares a payment by price. Take shirts at 750 and a suit at 600, 1350 in all: a payment of
      // 675 gives the shirts' service 675 * 750 / 1350 = 375.
      return (amount * sum(own, item => item.price)) / amountOf(bag);
    });

  return [
    on(calls.laundryStandaloneDashboard, (_, who) => {
      const month = records.receivedFrom(startOf('month'));
      // The office's figures are spread first, so a field of the same name below replaces theirs.
      // An item exactly at its threshold counts as low: garment covers with 2 left and a threshold
      // of 2 are included.
      return {
        ...ask(officeCalls.laundryDashboard, undefined, who),
        mtd_revenue: moneyIn(startOf('month')),
        mtd_expenses: spent(startOf('month')),
        avg_ticket_value: month.length ? sum(month, amountOf) / month.length : 0,
        rewash_rate: percent(rewashedFrom(startOf('month')).length, month.length),
        machines_due_service: machines.filter(one => machine(one).service_due).length,
        low_stock_count: consumables.filter(item => item.quantity <= item.low_threshold).length,
      };
    }),
    on(calls.laundryStandaloneMoneyToday, () => ({
      total: moneyIn(day()),
      ticket_count: settled(paidFrom(day())),
      cash: moneyIn(day(), day(), 'cash'),
      mpesa: moneyIn(day(), day(), 'mpesa'),
      card: moneyIn(day(), day(), 'card'),
      deposits: 0,
      corporate: 0,
      outstanding: sum(bags, owedFor),
    })),
    on(calls.laundryStandaloneShiftExpected, () => {
      // Shifts are oldest first, so this is the latest close. Before the first one the float is 0
      // and the cut-off is an empty text, which every payment's moment sorts after.
      const last = shifts.at(-1);
      const opening_float = last?.float_amount ?? 0;
      // Expected cash includes the float, so taking it off leaves the cash since the last close:
      // 5400 expected with a float of 2000 is 3400 received. Settled tickets count payments of
      // every method, not just cash.
      return {
        opening_float,
        expected_cash: expectedCash(),
        cash_received: expectedCash() - opening_float,
        tickets_settled: settled(
          payments.filter(payment => payment.paid_at > (last?.closed_at ?? '')),
        ),
      };
    }),
    on(calls.laundryStandaloneShiftClose, (counts, who) =>
      ask(officeCalls.laundryShiftClose, counts, who),
    ),
    on(calls.laundryStandaloneVariance, ({ days }) => {
      const counted = during(shifts, shift => shift.closed_at, since(days));
      const done = readyFrom(since(days));
      const rewashed = rewashedFrom(since(days));
      // Compares days, not moments, so a bag that became ready late on its promised day is still
      // in time.
      const inTime = done.filter(bag => dayOf(new Date(bag.ready_at ?? '')) <= bag.ready_date);
      // Both rates are measured against the bags that became ready in these days. The overdue
      // count ignores the period and tells how many bags are late now.
      return {
        expected_cash: sum(counted, shift => shift.expected_cash),
        counted_cash: sum(counted, shift => shift.counted_cash),
        avg_turnaround_hrs: hours(done),
        on_time_rate: percent(inTime.length, done.length),
        overdue_count: bags.filter(daysLate).length,
        rewash_rate: percent(rewashed.length, done.length),
        rewash_count: rewashed.length,
        damage_count: sum(bags, bag => countFrom(bag.damages, since(days))),
      };
    }),
    on(calls.laundryStandaloneProfit, ({ period }) => {
      const from = startOf(period);
      // The rewash cost takes all pieces of a bag, so one bag of 6 costs 6 * 35 = 210. It is given
      // beside the expenses and not added to them. Sorting works on the new list from `map` and
      // `filter`, so the services table keeps its order.
      return {
        revenue: moneyIn(from),
        expenses: spent(from),
        rewash_cost: sum(rewashedFrom(from), piecesOf) * REWASH_PRICE,
        top_services: services
          .map(({ id, name }) => ({ name, revenue: earnedWith(id, from) }))
          .filter(({ revenue }) => revenue > 0)
          .sort((a, b) => b.revenue - a.revenue),
      };
    }),
    on(calls.laundryStandaloneExpenses, ({ days }) =>
      during(expenses, since(days)).map(expense => ({
        id: expense.id,
        category: humanize(expense.category),
        description: expense.notes,
        amount: expense.amount ?? 0,
      })),
    ),
    on(calls.laundryStandaloneExpenseSave, ({ category, amount, description }, who) =>
      ask(
        officeCalls.laundrySaveExpense,
        { category: category.toLowerCase(), amount, notes: description },
        who,
      ),
    ),
  ];
}

function shop(records: Records, work: Work, ask: Ask) {
  const { staff, services, consumables, machines, piecesOf } = records;
  const { readyFrom, hours, rewashedFrom, machine } = work;
  return [
    on(calls.laundryStandaloneServices, () =>
      services.map(service => ({ ...service, days_to_ready: service.turnaround_days })),
    ),
    on(calls.laundryStandaloneServiceSave, ({ days_to_ready, ...service }, who) =>
      ask(officeCalls.laundrySaveService, { ...service, turnaround_days: days_to_ready }, who),
    ),
    on(calls.laundryStandaloneConsumables, () =>
      consumables.map(item => ({
        ...item,
        quantity_on_hand: item.quantity,
        reorder_point: item.low_threshold,
        cost_per_unit: item.cost,
      })),
    ),
    on(calls.laundryStandaloneConsumableRestock, ({ consumable_id, quantity, unit_cost }, who) => {
      const item = byId(consumables, consumable_id, 'item');
      // Without a new price the old one stays. A price of 0 is stored as the cost, but the next
      // line then books no expense.
      item.cost = unit_cost ?? item.cost;
      // Booked under the item's name: 10 kg at 210 is an expense of 2100.
      if (unit_cost) records.spend('supplies', quantity * unit_cost, item.name);
      // The quantity is handed on as a change, not as the new level in stock.
      return ask(
        officeCalls.laundryRestockConsumable,
        { consumable_id, qty_change: quantity },
        who,
      );
    }),
    on(calls.laundryStandaloneMachines, () => machines.map(machine)),
    on(calls.laundryStandaloneMachineService, ({ machine_id, notes, cost = 0 }, who) =>
      ask(
        officeCalls.laundryMachineService,
        { machine_id, cost, description: notes, service_type: 'repair', technician: '' },
        who,
      ),
    ),
    on(calls.laundryStandaloneStaffOutput, () =>
      staff.map(({ id, name, role }) => {
        // Work belongs to the person on the bag and to the day it became ready, even if it came in
        // earlier.
        const done = readyFrom(day()).filter(bag => bag.staff_id === id);
        // Rewashes go by the day they were noted, so someone with no tickets ready today can still
        // have some. The average is then 0.
        return {
          id,
          name,
          role,
          tickets_today: done.length,
          pieces_today: sum(done, piecesOf),
          rewash_count: rewashedFrom(day()).filter(bag => bag.staff_id === id).length,
          avg_turnaround_hrs: hours(done),
        };
      }),
    ),
  ];
}
