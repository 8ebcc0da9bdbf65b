/*
 * Opens the books of a school bus business and answers the calls behind its dashboard, seat use,
 * settings, staff, audit and setup. Each call of answers opens one set of records and hands it to
 * road, money and office, so a payment taken by money shows in the next dashboard made here.
 * Figures are worked out anew from those live tables on every call; office itself changes just the
 * settings and the log.
 */
import { roleIn } from '../../src/core/staff';
import { money as shillings } from '../../src/kit/format';
import * as calls from '../../src/verticals/schooltransport/calls';
import { on, type Practice, percent, sum, totalOf } from '../practice';
import { money } from './money';
import { openRecords, type Records } from './records';
import { road } from './road';

export const practice: Practice = {
  name: 'Baraka School Buses',
  location: 'Nairobi',
  hint: 'Amina drives; 1234 signs her in',
  answers: (staff, profile) => {
    const records = openRecords(staff, profile.business_name);
    return [road, money, office].flatMap(answers => answers(records));
  },
};

/**
 * Turns the fee of one term into a yearly figure for lost_revenue.
 */
const TERMS_A_YEAR = 3;

/** The whole at a glance, and how the business is set up. */
function office(records: Records) {
  const { children, routes, vehicles, fees, payments, settings } = records;

  const seats = () =>
    routes.map(({ id, name, capacity }) => {
      const riders = records.onRoute(id);
      // A route without riders gets 0, where the division would give NaN. Six riders who pay
      // 73,000 together on 7 seats average 12,166.67, and the one empty seat loses 36,500 over
      // three terms.
      const fee = riders.length ? sum(riders, one => one.fee_amount) / riders.length : 0;
      const empty_seats = Math.max(0, capacity - riders.length);
      return { name, children: riders.length, capacity, empty_seats, fee };
    });
  // papersOf already stops at 30 days ahead and this keeps 7; a paper that runs out today is still
  // medium. A debt of 9,000 that is 70 days old is high, while one of 10 days is not listed.
  // Before any term has begun, every active child is listed as having no fee.
  const alerts = () => [
    ...vehicles.flatMap(vehicle =>
      records
        .papersOf(vehicle)
        .filter(({ days_remaining }) => days_remaining <= 7)
        .map(({ type, expiry_date, days_remaining }) => ({
          severity: days_remaining < 0 ? 'high' : 'medium',
          message: `${vehicle.plate}: ${type.toLowerCase()} expires ${expiry_date}`,
        })),
    ),
    ...records
      .owing()
      .filter(({ days }) => days >= 30)
      .map(({ child, amount, days }) => ({
        severity: days >= 60 ? 'high' : 'medium',
        message: `${child.name} owes ${shillings(amount)}, ${days} days overdue`,
        child_id: child.id,
      })),
    ...records
      .active()
      .filter(
        ({ id }) =>
          !fees.some(fee => fee.child_id === id && fee.term_id === records.currentTerm()?.id),
      )
      .map(({ id, name }) => ({
        severity: 'medium',
        message: `${name} has no fee for ${records.currentTerm()?.name ?? 'this term'} yet`,
        child_id: id,
      })),
  ];

  return [
    on(calls.transportDashboard, () => {
      const trips = routes.map(({ id }) => records.tripOf(id));
      // Holds what has fallen due or was paid early, so later parts do not pull the rate down. The
      // opening tables give 136,500 collected against 156,500, though 162,500 was billed in all.
      const billed = sum(children, ({ id }) => records.billedByNow(id));
      const collected = totalOf(payments);
      return {
        term: records.currentTerm()?.name ?? '',
        stats: {
          children: records.active().length,
          routes: routes.length,
          collection_rate: percent(collected, billed),
          collected,
          outstanding: totalOf(records.owing()),
        },
        attendance_today: {
          boarded: sum(trips, one => one.boarded),
          total: sum(trips, one => one.total),
          absent: sum(trips, one => one.absent),
        },
        alerts: alerts(),
        routes_summary: seats(),
      };
    }),
    on(calls.transportUtilization, () => ({
      routes: seats().map(({ name, children, capacity, empty_seats, fee }) => ({
        route: name,
        fill_pct: percent(children, capacity),
        assigned: children,
        capacity,
        empty_seats,
        lost_revenue: Math.round(empty_seats * fee * TERMS_A_YEAR),
      })),
    })),

    on(calls.transportSettings, () => ({
      ...settings,
      current_term: records.currentTerm()?.name ?? '',
    })),
    on(calls.transportSettingsSave, (change, who) => {
      // Changes the shared object in place, so money meets a new adjustment_cap at its next
      // adjustment.
      Object.assign(settings, change);
      const [name = ''] = Object.keys(change);
      records.log(who, 'Settings', `${name.replaceAll('_', ' ')} changed`);
      return {};
    }),
    on(calls.transportStaff, () => ({
      staff: records.staff.map(person => ({
        name: person.name,
        role: person.owner ? 'owner' : roleIn(person, 'school_transport'),
        phone: person.phone ?? '',
      })),
    })),
    on(calls.transportAudit, () => ({
      entries: records.audit.map(({ day, ...entry }) => ({ ...entry, date: day })),
    })),
    on(calls.transportSetup, () => {
      // Counts, flags and a term or undefined stand side by side until Boolean makes each a yes or
      // no. The opening tables have 7 of 8 done, since sms_payment_receipt starts as false.
      const steps = Object.entries({
        'Add a vehicle': vehicles.length,
        'Add a route': routes.length,
        'Lay out its stops': routes.some(({ stops }) => stops.length),
        'Enrol children': children.length,
        'Add the term': records.currentTerm(),
        'Generate its fees': fees.length,
        'Record a payment': payments.length,
        'Send SMS receipts': settings.sms_payment_receipt,
      }).map(([step, done]) => ({ step, done: Boolean(done) }));
      const completed = steps.filter(({ done }) => done).length;
      const pct = percent(completed, steps.length, 0);
      return { pct, completed, total: steps.length, steps };
    }),
  ];
}
