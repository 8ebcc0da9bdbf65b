/*
 * Answers the calls about fees, the cash drawer, commission and profit. Payments are the common
 * source: they are set against instalments to find arrears and against lessons to find what was
 * taught but not paid. Figures are worked out afresh on each call. Taking a payment and closing a
 * shift write to the books, and a closing covers the payments recorded before it.
 */
import { may } from '../../src/api/rights';
import { daysBetween, type Span } from '../../src/kit/format';
import * as calls from '../../src/verticals/driving/money/calls';
import {
  byId,
  cents,
  day,
  during,
  nextId,
  on,
  openOf,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from '../practice';
import { inOrder, type Records, type Student } from './records';

/**
 * Each entry holds the last day of its band, and a band starts after the previous entry's last
 * day. The order must therefore stay ascending.
 */
const AGES = [
  ['0_7', 7],
  ['8_14', 14],
  ['15_30', 30],
  ['31_60', 60],
  ['60_plus', Number.POSITIVE_INFINITY],
] as const;

export const money = (records: Records) => [...fees(records), ...profits(records)];

/** What students pay and owe, and the drawer. */
function fees({ students, payments, shifts, ...records }: Records) {
  const { recordOf, instalmentsOf, closeShift } = records;

  return [
    on(
      calls.drivingPay,
      ({ ref: reference, ...entry }, who) => {
        const student = byId(students, entry.student_id, 'student');
        // Written as "not above 0" so that NaN is refused too; a test for 0 or less would let it
        // through.
        if (!(entry.amount > 0)) refuse('A payment is more than 0');
        const id = nextId(payments);
        // The payment is stored before recordOf runs, so the balance on the receipt already takes
        // it into account. Payment 5 gets receipt RCT-2005.
        payments.push({ id, ...entry, reference, date: day(), recorded_by: who.name });
        return { receipt_ref: `RCT-${2000 + id}`, balance_owed: recordOf(student).balance_owed };
      },
      'method',
    ),
    on(calls.drivingTakings, () => {
      const taken = during(payments, startOf('day'));
      // Cash and mpesa are shown apart; a payment by another method would count in the total
      // alone.
      const by = (method: string) => totalOf(taken.filter(payment => payment.method === method));
      const people = [...new Set(taken.map(({ recorded_by }) => recorded_by))];
      return {
        total: totalOf(taken),
        cash: by('cash'),
        mpesa: by('mpesa'),
        by_person: people.map(name => ({
          name,
          amount: totalOf(taken.filter(({ recorded_by }) => recorded_by === name)),
        })),
        payments: taken
          .map(payment => ({ ...payment, student_name: byId(students, payment.student_id).name }))
          .reverse(),
      };
    }),
    on(calls.drivingArrears, () => {
      // A fee due today has days_late 0 and is listed, while -1 means nothing is due yet or all is
      // paid. The balance shown is the student's whole debt, including instalments that fall due
      // later.
      const late = students
        .map(recordOf)
        .filter(({ days_late }) => days_late >= 0)
        .map(one => ({ ...one, days_enrolled: daysBetween(one.enrolled_date, day()) }))
        .sort((a, b) => b.balance_owed - a.balance_owed);
      // The lower bound is left out and the upper one is included: 7 days late falls in 0_7 and 8
      // days in 8_14. Starting from -1 brings in day 0, so the total equals the sum of the bands.
      const owed = (from: number, to: number) =>
        totalOf(late, ({ days_late, balance_owed }) =>
          days_late > from && days_late <= to ? balance_owed : 0,
        );
      return {
        total: owed(-1, Number.POSITIVE_INFINITY),
        students: late,
        by_age: Object.fromEntries(
          AGES.map(([age, to], i) => [age, owed(AGES[i - 1]?.[1] ?? -1, to)]),
        ),
      };
    }),
    on(calls.drivingInstalments, () =>
      students
        .flatMap(instalmentsOf)
        .filter(({ open }) => open > 0)
        .map(({ date, open, ...one }) => ({ ...one, due_date: date, amount: open }))
        .sort((a, b) => a.due_date.localeCompare(b.due_date)),
    ),

    on(
      calls.drivingCloseShift,
      ({ counted_cash }, who) => {
        // The expected cash is read from the closed shift, because closing moves the mark and a
        // fresh count would start from nothing. With 5000 expected and 4800 counted, the variance
        // is -200, a shortage.
        const shift = closeShift(day(), counted_cash, who.name);
        return {
          expected: shift.expected_cash,
          counted: counted_cash,
          variance: cents(counted_cash - shift.expected_cash),
        };
      },
      'counted_cash',
    ),
    on(calls.drivingShifts, ({ period }) => {
      const closed = during(shifts, startOf(period))
        .map(shift => ({ ...shift, variance: cents(shift.counted_cash - shift.expected_cash) }))
        .reverse();
      // Surpluses and shortages offset each other in this total.
      return { total_variance: sum(closed, ({ variance }) => variance), shifts: closed };
    }),
  ];
}

/** What is left after everybody is paid. */
function profits(records: Records) {
  const { students, lessons, payments, classes, instructors, vehicles } = records;
  const { fuel, repairs, expenses } = records;
  const { nameOf, packageOf, vehicleFor, recordOf, instalmentsOf } = records;

  /** The lessons that a student took, each with what is still to be paid of it. */
  const unpaidLessons = (student: Student) => {
    const { price, lesson_count } = packageOf(student);
    // The price is spread evenly over the lessons: 16000 for 20 makes 800 each. After 10 lessons
    // (8000) and 6000 paid, 2000 is still open.
    const fee = price / lesson_count;
    const taken = lessons.filter(one => one.student_id === student.id && one.status === 'attended');
    return openOf(
      inOrder(taken).map(lesson => ({ ...lesson, amount: fee })),
      recordOf(student).total_paid,
    );
  };

  /** What each instructor taught in a period, and what their students paid. */
  const byInstructor = (period: Span) => {
    // Payments are set against a student's whole run of lessons before the period is cut out.
    // Cutting first would let money that paid for older lessons cover the recent ones as well.
    const attended = during(students.flatMap(unpaidLessons), startOf(period));
    return instructors().map(({ user_id, commission_rate }) => {
      const taught = attended.filter(one => one.instructor_id === user_id);
      // Payments go to the instructor of the vehicle the student is placed in, but lessons go to
      // whoever gave them. Somebody who stands in for a colleague earns the commission without
      // getting the fees.
      const own = students.filter(student => vehicleFor(student)?.instructor_id === user_id);
      const fees = during(payments, startOf(period)).filter(payment =>
        own.some(({ id }) => id === payment.student_id),
      );
      // Commission is an amount per lesson, not a percentage: 12 lessons at 450 earn 5400. The gap
      // is rounded because a lesson's fee may not be whole; three unpaid lessons at 937.5 make
      // 2812.5, shown as 2813.
      return {
        instructor_id: user_id,
        instructor_name: nameOf(user_id),
        lessons_taught: taught.length,
        commission_rate,
        total_earned: taught.length * commission_rate,
        payments: fees.length,
        revenue: totalOf(fees),
        fees_received: totalOf(fees),
        student_count: new Set(taught.map(({ student_id }) => student_id)).size,
        gap: Math.round(sum(taught, ({ open }) => open)),
      };
    });
  };

  const vehicleCosts = (period: Span) =>
    vehicles.map(({ id, plate, make_model }) => {
      // Fuel rows fit the type of repairs because they too have a vehicle, a date and a cost.
      const costOf = (list: typeof repairs) =>
        sum(during(list, startOf(period)), ({ vehicle_id, cost }) =>
          vehicle_id === id ? cost : 0,
        );
      const [fuel_cost, maintenance_cost] = [costOf(fuel), costOf(repairs)];
      return {
        vehicle_id: id,
        plate,
        make_model,
        fuel_cost,
        maintenance_cost,
        total_cost: fuel_cost + maintenance_cost,
      };
    });

  // For earnings, someone without the business right sees no row but their own, even when asking
  // for another instructor. If no instructor is given, the second test compares the row with
  // itself and passes.
  return [
    on(calls.drivingEarnings, ({ period, instructor_id }, who) =>
      byInstructor(period).filter(
        one =>
          (may('business', who) || one.instructor_id === who.id) &&
          one.instructor_id === (instructor_id ?? one.instructor_id),
      ),
    ),
    on(calls.drivingReconciliation, ({ period }) => {
      const list = byInstructor(period);
      return {
        total_lessons: sum(list, ({ lessons_taught }) => lessons_taught),
        total_fees: sum(list, ({ fees_received }) => fees_received),
        total_gap: sum(list, ({ gap }) => gap),
        instructors: list,
      };
    }),

    on(calls.drivingProfit, ({ period }) => {
      // Sales are money received in the period, whereas commission follows lessons taught in it,
      // so the two need not concern the same lessons.
      const sales = totalOf(during(payments, startOf(period)));
      const commission = sum(byInstructor(period), ({ total_earned }) => total_earned);
      const costs = vehicleCosts(period);
      const spent = during(expenses, startOf(period));
      // Categories with nothing spent are dropped. Commission is not among them, as it comes off
      // sales first: sales 50000, commission 12000 and expenses 18000 leave 38000 gross and 20000
      // net.
      const expense_breakdown = [
        { category: 'Fuel', amount: sum(costs, ({ fuel_cost }) => fuel_cost) },
        { category: 'Repairs', amount: sum(costs, ({ maintenance_cost }) => maintenance_cost) },
        ...[...new Set(spent.map(({ category }) => category))].map(category => ({
          category,
          amount: sum(spent, one => (one.category === category ? one.amount : 0)),
        })),
      ].filter(({ amount }) => amount);
      const all = totalOf(expense_breakdown);
      return {
        sales,
        commission,
        gross_profit: sales - commission,
        expenses: all,
        expense_breakdown,
        net_profit: sales - commission - all,
      };
    }),
    on(calls.drivingCollection, ({ period }) => {
      const due = during(students.flatMap(instalmentsOf), startOf(period));
      // Only money for these: what pays an older debt is not theirs.
      const rowOf = (wanted: (class_id: number) => boolean) => {
        // The rate is 100 when nothing was billed, which also avoids dividing by 0. Collected
        // counts what was paid of these instalments, whenever the money came in.
        const own = due.filter(({ class_id }) => wanted(class_id));
        const billed = totalOf(own);
        const collected = totalOf(own, ({ paid }) => paid);
        return { billed, collected, rate: billed ? percent(collected, billed) : 100 };
      };
      // Classes are listed whether active or not, provided something was billed or collected.
      return {
        ...rowOf(() => true),
        by_class: classes
          .map(({ id, code }) => ({ class: code, ...rowOf(class_id => class_id === id) }))
          .filter(({ billed, collected }) => billed || collected),
      };
    }),
    on(calls.drivingRevenue, ({ period }) => byInstructor(period)),
    on(calls.drivingVehicleCosts, ({ period }) => {
      const list = vehicleCosts(period);
      return { total: sum(list, ({ total_cost }) => total_cost), vehicles: list };
    }),
  ];
}
