/*
 * Answers the office calls: enrolment, profit and expenses, the dashboard, the log, the rota,
 * certificates, bus routes and messages. moneyOf, finances and papersOf draw their figures from
 * the shared records when asked, and the handlers in roll, business and office shape them into
 * answers. Payments, visits and log entries made through the other parts therefore show up in the
 * next call.
 */
import { daysBetween, formatDay, formatTime } from '../../src/kit/format';
import {
  daycareAudit,
  daycareBoard,
  daycareCertificates,
  daycareChildAdd,
  daycareChildSave,
  daycareDashboard,
  daycareExpense,
  daycareExpenses,
  daycareMessage,
  daycareProfit,
  daycareRota,
  daycareRoutes,
  daycareTemplates,
  type Period,
} from '../../src/verticals/daycare/office/calls';
import { byId, cents, day, digits, during, nextId, on, refuse, sum, totalOf } from '../practice';
import { named } from './door';
import { outstanding } from './fees';
import { debtsOf, filled, type Records, roomsNow } from './records';

/** What the children themselves cost; the rest runs on without them. */
const DIRECT = ['Food', 'Supplies', 'Transport'];

/** The money of a period: what came in, and what was spent on what. */
export function moneyOf({ payments, expenses, since, startOf }: Records, period: Period) {
  // Spending and payments start from the same startOf(period), so that profit sets like against
  // like.
  const spent = during(expenses, startOf(period));
  return {
    came: since(payments, startOf(period)),
    // Adds up just the categories named: with 300 for Food and 500 for Rent, spentOn('Food') is
    // 300 while spent is 800.
    spentOn: (...categories: string[]) =>
      sum(spent, one => (categories.includes(one.category) ? one.amount : 0)),
    spent: totalOf(spent),
  };
}

/** Everything billed and paid so far. */
export const finances = (records: Records) => ({
  billed: totalOf(records.invoices),
  collected: totalOf(records.payments),
  outstanding: outstanding(records),
});

/**
 * left is the number of days to the expiry date: -1 is 'expired', 0 to 29 'expiring', 30 and more
 * 'valid'. A paper still counts on its last day.
 */
const statusOfPaper = (left: number) => (left < 0 ? 'expired' : left < 30 ? 'expiring' : 'valid');

const SHIFT_DAYS = ['mon', 'tue', 'wed', 'thu', 'fri'];

/** Whose papers run out, and when. */
function papersOf({ certificates, staff }: Records) {
  // flatMap lets a certificate vanish by returning an empty list, which happens when its holder is
  // not among the staff. The sort goes by the status word, and the alphabet happens to give the
  // urgent order: expired, expiring, valid. Renaming a status can therefore change the order.
  return certificates
    .flatMap(({ staff_id, name, expires }) => {
      const holder = staff.find(({ id }) => id === staff_id);
      return holder
        ? {
            staff_name: holder.name,
            certificate_name: name,
            expiry_date: formatDay(expires, { day: 'numeric', month: 'short', year: 'numeric' }),
            status: statusOfPaper(daysBetween(day(), expires)),
          }
        : [];
    })
    .sort((a, b) => a.status.localeCompare(b.status));
}

/** The children and all that is known of them. */
export function roll(records: Records) {
  const { rooms, terms, children, enrol, note } = records;
  // Read once, when the answers are built, and used where an entry names no term; 0 stands for
  // having no terms at all.
  const term = terms[0]?.id ?? 0;

  return [
    on(daycareChildSave, (entry, who) => {
      const { room = '', parent_phone = '', fee_amount: fee = 0 } = entry;
      // Worked out before enrol, so the new child cannot match its own number. Numbers are
      // compared through digits and not as typed, and the Boolean test keeps two children without
      // a number from passing as siblings.
      const sibling_detected =
        Boolean(parent_phone) &&
        children.some(child => digits(child.parent_phone) === digits(parent_phone));
      // A new room is one everywhere: its children count on site, too.
      if (room && !rooms.some(({ name }) => name === room))
        rooms.push({ id: nextId(rooms), name: room, limit: 4, fee });
      const child = enrol({
        name: filled(entry.name, "The child's name"),
        room,
        dob: entry.dob ?? '',
        parent_name: filled(entry.parent_name, "The parent's name"),
        parent_phone,
        allergies: entry.allergies ?? '',
        medical_notes: entry.medical_notes ?? '',
        consents: {
          photo: Boolean(entry.consent_photo),
          outings: Boolean(entry.consent_outings),
          medication: Boolean(entry.consent_medication),
          emergency: Boolean(entry.consent_emergency),
        },
        authorised_persons: entry.authorised_persons ?? [],
        term_id: entry.term_id || term,
        fee,
      });
      note('Enrolment', who.name, child.id);
      return { sibling_detected };
    }),
    on(daycareChildAdd, ({ child_name, fee_amount = 0, term_id, ...parent }, who) => {
      // The short enrolment: parent holds what is left of the entry and is spread first, so the
      // fixed values below win. All consents start as false, so care.ts refuses photos and
      // medication until they are given. The parent is listed as an authorised person, which lets
      // checkout in door.ts go through without an override.
      const child = enrol({
        ...parent,
        name: filled(child_name, "The child's name"),
        room: '',
        dob: '',
        allergies: '',
        medical_notes: '',
        consents: { photo: false, outings: false, medication: false, emergency: false },
        authorised_persons: [{ name: parent.parent_name, relationship: 'guardian' }],
        term_id: term_id || term,
        fee: fee_amount,
      });
      note('Enrolment', who.name, child.id);
      return {};
    }),
  ];
}

/** What comes in and goes out, and what the owner should know. */
export function business(records: Records) {
  const { children, visits, childOf, called, statusOf, spend } = records;
  return [
    on(daycareProfit, ({ period }) => {
      const { came, spent, spentOn } = moneyOf(records, period);
      const revenue = totalOf(came);
      // The direct part of the spending; what remains is shown as expenses. With 1000 in, 600
      // spent and 250 of that direct, gross profit is 750, expenses are 350 and net profit is 400.
      const cost_of_sales = cents(spentOn(...DIRECT));
      // One child's share of a total, 0.05 with 20 children. Without children it is 1, which
      // avoids a division by zero.
      const each = 1 / Math.max(1, children.length);
      // Taken from the children and not from rooms, so those without a room form a class of their
      // own. Each child falls into exactly one class, so the shares of the spending add up to the
      // whole, apart from rounding.
      const classes = [...new Set(children.map(({ room }) => room))];
      return {
        revenue,
        cost_of_sales,
        gross_profit: cents(revenue - cost_of_sales),
        expenses: cents(spent - cost_of_sales),
        net_profit: cents(revenue - spent),
        per_child: {
          avg_revenue: revenue * each,
          avg_cost: spent * each,
          avg_profit: (revenue - spent) * each,
        },
        per_class: classes.map(name => {
          const own = children.filter(({ room }) => room === name);
          // A payment counts for the room the child is in now, whatever the room was when it was
          // paid.
          const earned = sum(came, ({ child_id, amount }) =>
            own.some(({ id }) => id === child_id) ? amount : 0,
          );
          // Spending is not recorded per room, so it is split by heads: 600 spent, with 5 of 20
          // children in the room, gives 600 * 5 * 0.05 = 150.
          const expenses = cents(spent * own.length * each);
          return {
            name: name || 'Unassigned',
            revenue: earned,
            expenses,
            profit: earned - expenses,
          };
        }),
      };
    }),
    on(daycareExpenses, () => ({
      expenses: records.expenses.map(({ category, amount, note, date }) => ({
        category,
        amount,
        note,
        date,
      })),
    })),
    on(daycareExpense, ({ category, amount, note: text, date }) => {
      if (!(amount > 0)) refuse('Enter an amount above 0');
      spend({ category: filled(category, 'The category'), amount, note: text, date });
      return {};
    }),

    on(daycareDashboard, () => {
      const statuses = children.map(statusOf);
      // absent below counts only visits with a reason on them; a child who has merely not arrived
      // yet is left out. unexplained is the part of absent marked 'No word'.
      const today = visits.filter(({ date }) => date === day());
      const here = statuses.filter(status => status === 'on_site').length;
      // Children already collected were present today but are no longer on site: 12 here and 3
      // collected give present 15 and total_on_site 12.
      const present = here + statuses.filter(status => status === 'collected').length;
      // A shortfall of 0 is falsy and drops the room. The same list feeds ratio_breaches and the
      // alerts, so the two agree, and the staffing alerts come before those on papers.
      const over = roomsNow(records).filter(({ shortfall }) => shortfall);
      return {
        attendance: {
          present,
          absent: today.filter(({ absence }) => absence).length,
          unexplained: today.filter(({ absence }) => absence === 'No word').length,
        },
        total_on_site: here,
        finances: finances(records),
        arrears_worst: debtsOf(records).map(({ name, balance }) => ({ name, balance })),
        ratio_breaches: over.map(({ name, present, staff }) => ({
          room: name,
          children: present.length,
          staff: staff.length,
        })),
        alerts: [
          ...over.map(({ name, shortfall }) => ({
            message: `${name} needs ${shortfall} more staff`,
            severity: 'high',
          })),
          ...papersOf(records)
            .filter(({ status }) => status !== 'valid')
            .map(one => ({
              message: `${one.certificate_name} of ${one.staff_name}: ${one.status}`,
              severity: 'normal',
            })),
        ],
      };
    }),
    on(daycareAudit, ({ days }) => {
      // The log grows at its end, so reverse puts the newest first; it turns the list made by map,
      // not the log itself. Entries such as 'Invoices' are noted without a child, hence the test
      // on child_id before childOf.
      const entries = records
        .since(records.log, day(days))
        .map(({ type, child_id, staff, at }) => ({
          type,
          staff,
          child: child_id ? called(childOf(child_id)) : undefined,
          date: formatDay(at),
          time: formatTime(at),
        }))
        .reverse();
      return { entries, total: entries.length };
    }),
  ];
}

/** The carers, the bus, and what parents are told. */
export function office(records: Records) {
  const { staff, rooms, children, duties, routes, templates, childOf, note } = records;
  return [
    on(daycareRota, () => ({
      staff: staff.map(({ id, name, role = '' }) => {
        // Uses the first duty found for a person and shows its hours on all five days of
        // SHIFT_DAYS. Without a duty each day holds an empty text, so the row keeps its shape.
        const duty = duties.find(({ staff_id }) => staff_id === id);
        const shift = duty ? `${duty.from}–${duty.to}` : '';
        return { name, role, shifts: Object.fromEntries(SHIFT_DAYS.map(one => [one, shift])) };
      }),
    })),
    on(daycareCertificates, () => ({ certificates: papersOf(records) })),

    on(daycareRoutes, () => ({
      routes: routes.map(({ name, driver, stops }) => ({
        name,
        driver,
        stops: stops.map(stop => stop.name),
      })),
      children: children.map(named),
    })),
    on(daycareBoard, ({ child_id, direction, event }, who) => {
      // Builds the log type from the choice made: direction 'Morning' and event 'boarded' are
      // logged as 'Bus, morning: boarded'.
      note(`Bus, ${direction.toLowerCase()}: ${event}`, who.name, childOf(child_id).id);
      return {};
    }),

    on(daycareTemplates, () => ({
      templates,
      children: children.map(named),
      rooms: rooms.map(({ id, name }) => ({ id, name })),
    })),
    on(daycareMessage, ({ recipient_type, recipient_id, body, urgent }, who) => {
      filled(body, 'The message');
      // What recipient_id refers to depends on recipient_type: a child for 'single', a room for
      // 'class'. Only a single message is logged with a child; otherwise child is undefined and
      // the entry stands for a group.
      const child = recipient_type === 'single' ? childOf(recipient_id) : undefined;
      if (recipient_type === 'class') byId(rooms, recipient_id, 'room');
      note(urgent ? 'Urgent broadcast' : 'Message', who.name, child?.id);
      return {};
    }),
  ];
}
