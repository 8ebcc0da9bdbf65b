/*
 * Answers the calls of the laundry's counter: taking in bags, moving them on, taking payment, and
 * listing what is late, uncollected or waiting for a worker. A bag carries a fine-grained stage,
 * and `ticket` turns it into the simpler form that most of the lists send out, with amounts and
 * lateness worked out from the records. Stages go forward through the update call; the one way
 * back here is a rewash, which returns a bag from pressing to washing.
 */
import { matches } from '../../src/kit/matches';
import {
  laundryCreateTicket,
  laundryFlagRewash,
  laundryListCustomers,
  laundryListDelivery,
  laundryMyWork,
  laundryNotifyCustomer,
  laundryOverdue,
  laundryRack,
  laundryRecordDamage,
  laundrySaveCustomer,
  laundrySaveDelivery,
  laundryServices,
  laundryTakePayment,
  laundryTicketsToday,
  laundryUncollected,
  laundryUpdateTicket,
  type ShelfAge,
  type Ticket,
  type TicketStatus,
} from '../../src/verticals/laundry/counter/calls';
import { byId, day, during, nextId, now, on, refuse, startOf, sum } from '../practice';
import { add, type Bag, type Records, type Stage } from './records';

/**
 * The order is the rule: an update is allowed only to a stage further along this list.
 */
const STAGES: Stage[] = ['received', 'washing', 'pressing', 'ready', 'collected'];

/** Who washes takes every step; the rack calls the middle ones "processing". */
const NEXT: Partial<Record<Stage, { next_status: Stage; next_label: string }>> = {
  received: { next_status: 'washing', next_label: 'Start washing' },
  washing: { next_status: 'pressing', next_label: 'Start pressing' },
  pressing: { next_status: 'ready', next_label: 'Mark ready' },
};
const statusOf = ({ stage }: Bag): TicketStatus =>
  stage === 'washing' || stage === 'pressing' ? 'processing' : stage;

/** From how many days on a ready bag stands under each age: up to a week under "7d". */
const SHELF: { age: ShelfAge; from: number }[] = [
  { age: '90d', from: 90 },
  { age: '60d', from: 31 },
  { age: '30d', from: 15 },
  { age: '14d', from: 8 },
  { age: '7d', from: 0 },
];

/** What a person earns for each piece that gets ready. */
const PIECE_RATE = 10;

export function counter(records: Records) {
  const { bags, customers, runs, services } = records;
  const { amountOf, piecesOf, owedFor, daysLate, daysOnShelf, customerOf } = records;

  const ticket = (bag: Bag): Ticket => {
    // The balance decides the payment status. On a total of 500, owing 0 is paid, owing 200 is a
    // deposit and owing 500 is unpaid. A ticket that costs nothing counts as paid.
    const [total_amount, balance] = [amountOf(bag), owedFor(bag)];
    const { id, ticket_number, is_express, ready_date, received_at } = bag;
    return {
      id,
      ticket_number,
      customer_name: customerOf(bag).name,
      customer_phone: customerOf(bag).phone,
      total_items: piecesOf(bag),
      total_amount,
      status: statusOf(bag),
      payment_status: balance === 0 ? 'paid' : balance < total_amount ? 'deposit' : 'unpaid',
      is_express,
      is_overdue: daysLate(bag) > 0,
      ready_date,
      received_at,
    };
  };
  const ticketsOf = (wanted: (bag: Bag) => unknown) => ({
    tickets: bags.filter(wanted).map(ticket),
  });
  const find = (id: number) => byId(bags, id, 'ticket');

  return [
    on(laundryServices, () => services),
    on(laundryListCustomers, ({ search = '' }) =>
      customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customer => {
          // The lifetime spend is what was paid, not what was charged: a bag of 500 with 200 still
          // owed adds 300. The last visit is that of the customer's last bag in the table, so it
          // relies on the order of the bags.
          const own = bags.filter(bag => bag.customer_id === customer.id);
          return {
            ...customer,
            lifetime_spend: sum(own, bag => amountOf(bag) - owedFor(bag)),
            ticket_count: own.length,
            last_visit: own.at(-1)?.received_at,
          };
        }),
    ),

    on(
      laundrySaveCustomer,
      ({ customer_id, ...entry }) =>
        customer_id
          ? Object.assign(byId(customers, customer_id, 'customer'), entry)
          : add(customers, entry),
      'name',
    ),

    on(
      laundryCreateTicket,
      ({ customer_name, customer_phone, is_express, items }) => {
        // Checked first, so a ticket without items touches neither the customers nor the bags.
        if (!items.length) refuse('A ticket needs at least one item');
        const customer_id = records.customerFor(customer_name, customer_phone);
        return ticket(records.takeIn({ customer_id, is_express, items }));
      },
      'customer_name',
    ),
    on(laundryRack, () => ({
      received: ticketsOf(bag => statusOf(bag) === 'received'),
      processing: ticketsOf(bag => statusOf(bag) === 'processing'),
      ready: ticketsOf(bag => statusOf(bag) === 'ready'),
    })),
    on(laundryUpdateTicket, ({ ticket_id, status }) => {
      const bag = find(ticket_id);
      // The rack knows no separate washing and pressing, so "processing" means the first of them.
      // For a bag that is being pressed this would be a step back, and the check below refuses it.
      const stage = status === 'processing' ? 'washing' : (status as Stage);
      // Without this an unknown status would have position -1 and be refused with the wrong
      // message.
      if (!STAGES.includes(stage)) refuse(`Unknown status: ${status}`);
      // Steps may be skipped, as from received straight to ready, but not repeated or undone.
      if (STAGES.indexOf(stage) <= STAGES.indexOf(bag.stage)) refuse(`It is ${bag.stage} already`);
      records.moveTo(bag, stage);
      return {};
    }),
    on(laundryFlagRewash, ({ ticket_id, reason }) => {
      const bag = find(ticket_id);
      bag.rewashes.push({ reason, at: now() });
      // Goes to moveTo directly, since the update call refuses steps back. In other stages the
      // rewash is noted and the bag stays where it is.
      if (bag.stage === 'pressing') records.moveTo(bag, 'washing');
      return {};
    }),
    on(laundryRecordDamage, ({ ticket_id, description }) => {
      find(ticket_id).damages.push({ description, at: now() });
      return {};
    }),
    on(laundryNotifyCustomer, ({ ticket_id }) => {
      if (!customerOf(find(ticket_id)).phone) refuse('This customer left no phone number');
      return {};
    }),
    on(laundryTakePayment, ({ ticket_id, amount, method }) => {
      const bag = find(ticket_id);
      // Written as a negation so that NaN is refused as well as zero and negative amounts.
      if (!(amount > 0)) refuse('How much was paid?');
      if (amount > owedFor(bag)) refuse(`Only KSh ${owedFor(bag)} is still to pay`);
      records.pay({ bag_id: bag.id, amount, method });
      return {};
    }),

    on(laundryTicketsToday, () => ({
      tickets: during(bags, bag => bag.received_at, day()).map(ticket),
    })),
    on(laundryOverdue, () => ticketsOf(daysLate)),
    on(laundryMyWork, (_, who) => {
      const own = bags.filter(bag => bag.staff_id === who.id);
      // Counts pieces by the day their bag got ready, so a bag collected since then still counts.
      const done = (from: string) =>
        sum(
          during(own, bag => bag.ready_at, from),
          piecesOf,
        );
      // The queue leaves out bags that are ready or collected, as these have no next step. With 35
      // pieces ready since the start of the month, the pay is 35 * 10 = 350.
      return {
        queue: own
          .filter(bag => NEXT[bag.stage])
          .map(bag => ({ ...ticket(bag), ...NEXT[bag.stage] })),
        items_today: done(day()),
        pay_accrued: done(startOf('month')) * PIECE_RATE,
      };
    }),
    on(laundryUncollected, () => {
      const left = bags
        .filter(bag => bag.stage === 'ready')
        .map(bag => ({ ...ticket(bag), days: daysOnShelf(bag) }));
      return Object.fromEntries(
        SHELF.map(({ age, from }, i) => {
          // Each age ends where the row before it in SHELF begins, so the rows must run from the
          // oldest to the youngest or bags would be missed. "14d" holds 8 to 14 days, day 15 falls
          // under "30d", and "90d" has no upper end.
          const tickets = left.filter(
            ({ days }) => days >= from && days < (SHELF[i - 1]?.from ?? Number.POSITIVE_INFINITY),
          );
          return [
            age,
            { tickets, count: tickets.length, value: sum(tickets, one => one.total_amount) },
          ];
        }),
      );
    }),

    on(laundryListDelivery, () => runs.map(run => ({ ...run, stops: run.stops.length }))),
    on(
      laundrySaveDelivery,
      run => {
        if (!/^\d{4}-\d{2}-\d{2}$/.test(run.date)) refuse('The date must read YYYY-MM-DD');
        // New runs go to the front. The run is spread last, so its own fields win over the ones
        // set here.
        runs.unshift({ id: nextId(runs), status: 'scheduled', ...run });
        return {};
      },
      'date',
      'area',
    ),
  ];
}
