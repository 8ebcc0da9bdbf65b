import { addDays, daysBetween, spanFrom } from '../../src/kit/format';
import type { Mark } from '../../src/verticals/labour/attendance/calls';
import type { Invoice, Payslip } from '../../src/verticals/labour/money/calls';
import type { Shift, Site, Worker } from '../../src/verticals/labour/people/calls';
import { byId, cents, day, nextId, startOf, sum, totalOf } from '../practice';

/** What share of an invoice is paid, where it is not all: the school is behind, the clinic pays in parts. */
const PAID: Record<number, number> = {
  4: 0.5,
  8: 0.6,
  9: 0,
  11: 0.5,
  12: 0,
  13: 0.5,
  14: 0,
  15: 0,
};

/** The company's books: clients are billed and workers are paid from one table, the attendance. */

export interface Deployment {
  id: number;
  worker_id: number;
  site_id: number;
  shift: Shift;
  start_date: string;
  end_date?: string;
  /** The worker stood in for. */
  replaces?: string;
}

export interface Attendance {
  site_id: number;
  worker_id: number;
  date: string;
  status: Mark;
  isBilled?: boolean;
  /** The payroll that counts it. */
  run?: number;
}

/** An invoice without what follows from its site and its payments. */
interface Bill
  extends Omit<Invoice, 'client_name' | 'total' | 'paid_amount' | 'balance' | 'status'> {
  site_id: number;
  date: string;
}

interface Run {
  id: number;
  period: string;
  status: 'draft' | 'confirmed';
  payslips: Payslip[];
}

/** What there is to begin with. */
export interface Begun {
  sites: Site[];
  workers: Worker[];
  deployments: Deployment[];
  marks: Attendance[];
}

const DAYS: Record<Mark, number> = { present: 1, late: 1, half_day: 0.5, absent: 0 };
const daysIn = (list: readonly Attendance[]) => sum(list, ({ status }) => DAYS[status]);

/** What some days come to at a monthly rate: a full month comes to all of it. */
const worth = (rate: number, list: readonly Attendance[]) =>
  Math.round(
    sum(list, ({ status, date }) => {
      const length = daysBetween(spanFrom(date, 'month'), spanFrom(date, 'month', 1));
      return (DAYS[status] * rate) / length;
    }),
  );

export type Records = ReturnType<typeof openRecords>;

export function openRecords({ sites, workers, deployments, marks }: Begun) {
  const bills: Bill[] = [];
  const runs: Run[] = [];

  const siteOf = ({ site_id }: { site_id: number }) => byId(sites, site_id, 'site');
  const workerOf = ({ worker_id }: { worker_id: number }) => byId(workers, worker_id, 'worker');
  /** Who works at a site now, or at all of them. */
  const deployed = (site_id?: number) =>
    deployments
      .filter(one => !one.end_date && one.site_id === (site_id ?? one.site_id))
      .map(one => ({ ...one, worker_name: workerOf(one).name, worker_type: workerOf(one).type }));

  /** What the work at a site is billed at. */
  const billed = (site: Site, list: readonly Attendance[]) => {
    const of = (type: string) => list.filter(one => workerOf(one).type === type);
    const [guards, cleaners] = [of('security'), of('cleaning')];
    return {
      guard_days: daysIn(guards),
      guard_amount: worth(site.guard_rate, guards),
      cleaner_days: daysIn(cleaners),
      cleaner_amount: worth(site.cleaner_rate, cleaners),
    };
  };

  const invoiceOf = (bill: Bill): Invoice => {
    const total = bill.guard_amount + bill.cleaner_amount + bill.adjustments;
    const paid_amount = totalOf(bill.payments);
    const balance = cents(total - paid_amount);
    const open = (bill.due_date ?? '') < day() ? 'overdue' : paid_amount ? 'partial' : 'sent';
    const status = balance > 0 ? open : 'paid';
    return {
      ...bill,
      client_name: siteOf(bill).client_name,
      total,
      paid_amount,
      balance,
      status,
    };
  };

  /** Bills all work until the end of a period that is on no invoice yet. */
  const bill = (period_start: string, period_end: string, date = day()) =>
    sites.flatMap(site => {
      const open = marks.filter(
        one => one.site_id === site.id && !one.isBilled && one.date <= period_end,
      );
      if (!daysIn(open)) return [];
      const made: Bill = {
        id: nextId(bills),
        site_id: site.id,
        date,
        due_date: addDays(date, 14),
        period_start,
        period_end,
        ...billed(site, open),
        adjustments: 0,
        payments: [],
      };
      for (const one of open) one.isBilled = true;
      bills.push(made);
      return [made];
    });

  /** What some work pays, worker by worker, and what the funds get. */
  const slipsFor = (list: readonly Attendance[]): Payslip[] =>
    workers.flatMap(({ id, name, type, monthly_gross }) => {
      const own = list.filter(({ worker_id }) => worker_id === id);
      const gross_pay = worth(monthly_gross, own);
      const [nssf, shif, housing] = [0.06, 0.0275, 0.015].map(part =>
        Math.round(gross_pay * part),
      ) as [number, number, number];
      const taxable = gross_pay - nssf - shif - housing;
      const paye = Math.max(0, Math.round((taxable - 24000) * 0.25));
      const slip = {
        id,
        worker_name: name,
        worker_type: type,
        days_worked: daysIn(own),
        gross_pay,
        nssf_employee: nssf,
        shif,
        paye,
        housing_employee: housing,
        net_pay: taxable - paye,
        nssf_employer: nssf,
        housing_employer: housing,
      };
      return gross_pay ? [slip] : [];
    });

  /** A month has one payroll. What is marked after it was confirmed comes with the next. */
  const runFor = (period: string) => {
    const known = runs.find(one => one.period === period);
    if (known?.status === 'confirmed') return known;
    const run: Run = known ?? { id: nextId(runs), period, status: 'draft', payslips: [] };
    if (!known) runs.push(run);
    const isPaid = (one: Attendance) =>
      runs.some(({ id, status }) => id === one.run && status === 'confirmed');
    for (const one of marks) if (one.date.slice(0, 7) <= period && !isPaid(one)) one.run = run.id;
    const first = nextId(runs.flatMap(({ payslips }) => payslips));
    const counted = marks.filter(one => one.run === run.id);
    run.payslips = slipsFor(counted).map((slip, i) => ({ ...slip, id: first + i }));
    return run;
  };

  for (const steps of [-3, -2, -1]) {
    const [first, next] = [startOf('month', steps), startOf('month', steps + 1)];
    bill(first, addDays(next, -1), next);
    runFor(first.slice(0, 7)).status = 'confirmed';
  }
  for (const one of bills) {
    const { total } = invoiceOf(one);
    const amount = Math.floor(total * (PAID[one.id] ?? 1));
    const [date = day()] = [addDays(one.date, 9), day()].sort();
    if (amount)
      one.payments.push({
        id: one.id,
        amount,
        date,
        method: 'bank',
        reference: `EFT ${4410 + one.id}`,
      });
  }

  return {
    sites,
    workers,
    deployments,
    marks,
    bills,
    runs,
    siteOf,
    workerOf,
    deployed,
    billed,
    invoiceOf,
    bill,
    slipsFor,
    runFor,
  };
}
