/*
 * Answers the standalone calls from the daycare's records. standalone joins the handlers of money,
 * children and house into one list and hands each part ask, which reaches the handlers in host.
 * Lists, sums and small changes are done here on the records, while billing, reports, photos,
 * incidents, medication, supplies and boarding are reshaped into another call and passed on with
 * who. The two sides use different names, so meals, consent fields and expense categories are
 * translated on the way in and out.
 */
import { addDays, daysBetween, formatDay, formatTime, spanFrom } from '../../src/kit/format';
import * as care from '../../src/verticals/daycare/care/calls';
import * as feeCalls from '../../src/verticals/daycare/fees/calls';
import * as officeCalls from '../../src/verticals/daycare/office/calls';
import * as calls from '../../src/verticals/daycare/standalone/calls';
import {
  type Ask,
  askIn,
  byId,
  cents,
  day,
  during,
  type Handler,
  now,
  on,
  percent,
  refuse,
  totalOf,
} from '../practice';
import { cameSince, hasReport } from './door';
import { finances, moneyOf } from './office';
import { debtsOf, instalmentsOf, type Records, roomsNow } from './records';

/** The app's own meals are three; the kitchen calls its snack by the time of day. */
const MEALS: Record<string, string> = { breakfast: 'breakfast', lunch: 'lunch', snack: 'snack am' };

/**
 * Days are divided by an average month and rounded down: 480 days make 15.8, so '15 months'. From
 * 24 months on whole years are shown, so 990 days (32 months) give '2 years'. An empty dob gives
 * '0 months'.
 */
const ageOf = (dob: string) => {
  const months = dob ? Math.floor(daysBetween(dob, day()) / 30.4) : 0;
  return months < 24 ? `${months} months` : `${Math.floor(months / 12)} years`;
};

export function standalone(records: Records, host: Handler[]) {
  const ask = askIn(host);
  return [money, children, house].flatMap(part => part(records, ask));
}

function money(records: Records, ask: Ask) {
  const { rooms, children, plans, childOf, called, startOf } = records;
  return [
    on(calls.daycareStandaloneInvoices, ({ term_id, room }, who) => {
      // The caller gives a room's name, but the invoices call takes its id. Without a room this
      // stays undefined, and a name that matches none is refused below. That check needs room ids
      // to start above 0.
      const class_room = room ? rooms.find(({ name }) => name === room)?.id : undefined;
      if (room && !class_room) refuse(`There is no room ${room}`);
      const { created = 0 } = ask(feeCalls.daycareInvoices, { term_id, class_room }, who);
      // The month is that of today, when the invoices are made, and not taken from the term.
      return { generated: created, month: formatDay(day(), { month: 'long', year: 'numeric' }) };
    }),
    on(calls.daycareStandaloneInstalments, () => ({
      plans: plans.map(plan => {
        // The amount shown is that of the first instalment; the last can differ by the rounding. A
        // completed plan has no next, so its due date stays undefined.
        const { instalments, next, status } = instalmentsOf(records, plan);
        return {
          id: plan.id,
          child_name: called(childOf(plan.child_id)),
          status,
          instalment_amount: instalments[0]?.amount,
          instalment_count: plan.count,
          total_amount: plan.total,
          paid_count: instalments.filter(one => one.status === 'paid').length,
          next_due_date: next && formatDay(next),
        };
      }),
    })),
    on(calls.daycareStandaloneProfit, ({ period }) => {
      const { came, spent, spentOn } = moneyOf(records, period);
      // What is open of an invoice depends on the child's other invoices and payments, so it is
      // worked out on the full list and cut to the period afterwards.
      const invoices = children.flatMap(({ id }) => records.invoicesOf(id));
      const billed = records.since(invoices, startOf(period));
      // The names on the left follow the order of the list, and the cast holds only while both
      // have three. Spending under another name ends up in other_expenses, which is the total less
      // these three.
      const [staff_costs, meals_costs, transport_costs] = ['Wages', 'Food', 'Transport'].map(one =>
        spentOn(one),
      ) as [number, number, number];
      const total_collected = totalOf(came);
      return {
        total_fees: totalOf(billed),
        total_collected,
        total_outstanding: totalOf(billed, one => one.open),
        staff_costs,
        meals_costs,
        transport_costs,
        other_expenses: cents(spent - staff_costs - meals_costs - transport_costs),
        total_expenses: cents(spent),
        net_profit: cents(total_collected - spent),
      };
    }),
    on(calls.daycareStandaloneExpenses, ({ days }) => {
      // Today is one of the days asked for, so 7 days start at day(6).
      const recent = during(records.expenses, day(days - 1));
      return {
        total: totalOf(recent),
        expenses: recent.map(({ note: description, category, date, ...expense }) => ({
          ...expense,
          description,
          category: category.toLowerCase(),
          date: formatDay(date),
        })),
      };
    }),
    on(calls.daycareStandaloneExpense, ({ category, amount, description, recurring }) => {
      // Put as a negation so that NaN is refused along with 0 and negative amounts.
      if (!(amount > 0)) refuse('Enter an amount above 0');
      // 'food' becomes 'Food', the spelling under which the books keep it and the profit sums look
      // for it. The list of expenses turns it back to lower case.
      const name = category.charAt(0).toUpperCase() + category.slice(1);
      records.spend({ category: name, amount, note: description, date: day() }, recurring);
      return {};
    }),
  ];
}

function children(records: Records, ask: Ask) {
  const { children, duties, childOf, called, visitOf, statusOf } = records;
  return [
    on(calls.daycareStandaloneConsents, () => ({
      children: children.map(({ id, name, room, consents }) => ({
        id,
        name,
        room,
        consent_photo: consents.photo,
        consent_outings: consents.outings,
        consent_medication: consents.medication,
        consent_emergency: consents.emergency,
      })),
    })),
    on(calls.daycareStandaloneConsent, ({ child_id, field, value }) => {
      // 'consent_photo' becomes the key 'photo'. The cast is right only while field is that prefix
      // followed by the name of a consent.
      childOf(child_id).consents[field.replace('consent_', '') as care.Consent] = value;
      return {};
    }),
    on(calls.daycareStandaloneRates, () => ({
      children: children.map(child => ({
        id: child.id,
        name: called(child),
        room: child.room,
        ...cameSince(records, [child.id], day(28)),
      })),
    })),
    on(calls.daycareStandaloneMyroom, (_, who) => {
      // The first duty with the caller's id settles the room, so for somebody with two duties the
      // order of the list decides.
      const room =
        duties.find(duty => duty.staff_id === who.id)?.room ?? refuse('You have no room yet');
      return {
        room,
        staff_name: who.name,
        children: children
          .filter(child => child.room === room)
          .map(child => ({
            id: child.id,
            name: called(child),
            age: ageOf(child.dob),
            attendance_status: statusOf(child),
            check_in_time: visitOf(child.id)?.in,
            daily_report_sent: hasReport(records, child.id),
            medical_notes: child.medical_notes,
            allergies: child.allergies,
          })),
      };
    }),

    on(calls.daycareStandaloneReport, (report, who) => {
      // The host's own answer is dropped, and the reply carries just the child's name.
      ask(care.daycareDailyReport, report, who);
      return { child_name: childOf(report.child_id).name };
    }),
    on(calls.daycareStandalonePhoto, (photo, who) => ask(care.daycarePhotoUpload, photo, who)),
    on(calls.daycareStandaloneIncident, ({ incident_type, first_aid_given, ...incident }, who) =>
      ask(
        care.daycareIncident,
        { ...incident, type: incident_type, first_aid: first_aid_given },
        who,
      ),
    ),
    on(calls.daycareStandaloneMedication, ({ notes, ...dose }, who) =>
      ask(care.daycareMedication, { ...dose, time: formatTime(now()) }, who),
    ),
    on(calls.daycareStandaloneSupply, ({ child_id, supply_type, notes }, who) =>
      ask(care.daycareSupplyRequest, { child_id, items: [supply_type], notes }, who),
    ),
  ];
}

/** The kitchen, the carers, the bus, and all of it at a glance. */
function house(records: Records, ask: Ask) {
  const { staff, children, duties, routes, menu, templates, childOf, statusOf, note } = records;
  // Five weekdays with three meals each make 15 rows. The kitchen's 'snack pm' and 'tea' stay on
  // the menu but are not among them.
  const menuNow = () =>
    Object.entries(menu).flatMap(([weekday, dishes]) =>
      Object.entries(MEALS).map(([meal_type, meal]) => ({
        day: weekday,
        meal_type,
        description: dishes[meal] ?? '',
      })),
    );
  const monday = () => spanFrom(day(), 'week');
  return [
    on(calls.daycareStandaloneMenu, ({ entries = [] }) => {
      for (const { day: weekday, meal_type, description } of entries) {
        const dishes = menu[weekday] ?? refuse(`No such day: ${weekday}`);
        // 'snack' is stored under 'snack am', where menuNow looks for it. A meal that MEALS does
        // not list is stored under its own name.
        dishes[MEALS[meal_type] ?? meal_type] = description;
      }
      return { menu: menuNow() };
    }),

    on(calls.daycareStandaloneDashboard, () => {
      const { billed, collected, outstanding } = finances(records);
      // Absent children count as not arrived, as statusOf has no answer of its own for them.
      // Collected ones are in neither count, so the two may add up to less than total_children.
      const count = (status: string) => children.filter(child => statusOf(child) === status).length;
      return {
        on_site_count: count('on_site'),
        not_arrived_count: count('not_arrived'),
        total_children: children.length,
        total_fees: billed,
        total_collected: collected,
        total_outstanding: outstanding,
        collection_rate: billed ? percent(collected, billed, 0) : undefined,
        ratio_alerts: roomsNow(records)
          .filter(({ shortfall }) => shortfall)
          .map(room => ({
            room: room.name,
            ratio: `${room.present.length}:${room.staff.length}`,
            message: `${room.shortfall} more staff needed`,
          })),
        arrears_top: debtsOf(records)
          .slice(0, 5)
          .map(({ name, balance }) => ({ child_name: name, balance })),
      };
    }),
    on(calls.daycareStandaloneRota, () => ({
      week_start: formatDay(monday()),
      staff: Object.fromEntries(
        duties.flatMap(({ staff_id, room, from, to }) => {
          const person = staff.find(({ id }) => id === staff_id);
          // A duty has hours but no dates, so the same hours are laid over Monday to Friday of the
          // current week.
          const shifts = [0, 1, 2, 3, 4].map(i => ({
            id: i + 1,
            date: addDays(monday(), i),
            start_time: from,
            end_time: to,
            room,
          }));
          // A duty whose staff_id matches nobody is left out. The result is keyed by name, so it
          // holds one duty for each person.
          return person ? [[person.name, shifts]] : [];
        }),
      ),
    })),
    on(calls.daycareStandaloneRoutes, () => ({ routes })),
    on(calls.daycareStandaloneBoard, ({ route_id, child_id }, who) => {
      const route = byId(routes, route_id, 'route');
      const child = childOf(child_id);
      // Goes by the hour alone: 11:59 is 'Morning' and 12:00 is 'Evening'.
      const direction = new Date().getHours() < 12 ? 'Morning' : 'Evening';
      ask(officeCalls.daycareBoard, { child_id, direction, event: 'Board' }, who);
      return {
        parent_notification: `${child.parent_name} was told: ${child.name} is on the bus ${route.name}`,
      };
    }),
    on(calls.daycareStandaloneTemplates, () => ({
      templates: templates.map(({ id, name }) => ({ id, name })),
    })),
    on(calls.daycareStandaloneMessage, ({ child_ids, template_id, custom_body }, who) => {
      if (!template_id && !custom_body.trim()) refuse('The message is empty');
      // A Set of phone numbers, so siblings with the same parent_phone count as one message.
      const parents = new Set(child_ids.map(id => childOf(id).parent_phone));
      note('Message', who.name);
      return { sent_count: parents.size };
    }),
  ];
}
