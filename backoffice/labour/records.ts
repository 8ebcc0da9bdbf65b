import { addDays, parseDay } from '../../src/kit/format';
import type { Span, Mark as Status } from '../../src/verticals/labour/attendance/calls';
import type { Invoice, Payslip } from '../../src/verticals/labour/money/calls';
import type { Rules } from '../../src/verticals/labour/office/calls';
import type { Shift, Site, Worker } from '../../src/verticals/labour/people/calls';
import { byId, cents, day, nextId, type Profile, sum, totalOf } from '../practice';

/**
 * The company's books. Clients are billed and workers are paid from one table, the attendance: each mark
 * knows how much of its day is on an invoice and how much on a payslip, so that nothing counts twice, and
 * what was put right later comes with the next invoice and the next pay.
 */

interface Deployment {
  id: number;
  worker_id: number;
  site_id: number;
  shift: Shift;
  start_date: string;
  end_date?: string;
  /** The worker stood in for. */
  replaces?: number;
}

export interface Mark {
  site_id: number;
  worker_id: number;
  date: string;
  status: Status;
  /** The part of the day that is on an invoice, and on a payslip. */
  billed: number;
  paid: number;
}

/** An invoice without what follows from its site and its payments. */
interface Bill
  extends Omit<Invoice, 'client_name' | 'total' | 'paid_amount' | 'balance' | 'status'> {
  site_id: number;
  /** The day it was made. */
  date: string;
  due_date: string;
}

export interface Run {
  id: number;
  period: string;
  status: 'draft' | 'confirmed';
  payslips: (Payslip & { worker_id: number })[];
  /** The days that it pays, as they stood when it was worked out. */
  pays: { mark: Mark; days: number }[];
}

const DAYS: Record<Status, number> = { present: 1, late: 1, half_day: 0.5, absent: 0 };
/** How much of a day was worked. */
export const daysOf = ({ status }: Pick<Mark, 'status'>) => DAYS[status];

const monthOf = ({ date }: Mark) => date.slice(0, 7);

/** What some days come to at a monthly rate: a full month comes to all of it. */
export const worth = (rate: number, list: readonly { mark: Mark; days: number }[]) => {
  const daysIn = ({ date }: Mark) => {
    const first = parseDay(date);
    return new Date(first.getFullYear(), first.getMonth() + 1, 0).getDate();
  };
  return Math.round(sum(list, ({ mark, days }) => (days * rate) / daysIn(mark)));
};

/** The pay that NSSF and the housing levy, SHIF and PAYE leave over, and what the employer adds. */
function deductions(gross: number) {
  const nssf = Math.round(Math.min(gross, 108000) * 0.06);
  const housing = Math.round(gross * 0.015);
  // At least 300, but never more than is left.
  const shif = Math.min(Math.max(300, Math.round(gross * 0.0275)), gross - nssf - housing);
  const taxable = gross - nssf - shif - housing;
  const above = (floor: number) => Math.max(0, taxable - floor);
  const tax = taxable * 0.1 + above(24000) * 0.15 + above(32333) * 0.05;
  const paye = Math.max(0, Math.round(tax - 2400));
  return {
    nssf_employee: nssf,
    shif,
    paye,
    housing_employee: housing,
    net_pay: taxable - paye,
    nssf_employer: nssf,
    housing_employer: housing,
  };
}

/** The same for one payslip: what was taken off counts for the month, however many payslips it has. */
function takenOff(gross: number, before: number) {
  const [all, old] = [deductions(before + gross), deductions(before)];
  const rest = Object.entries(all).map(([name, sum]) => [name, sum - old[name as 'shif']]);
  return Object.fromEntries(rest) as typeof all;
}

/** What the employer pays to the funds on top of a worker's pay. */
export const onTop = (gross: number) => {
  const { nssf_employer, housing_employer } = deductions(gross);
  return nssf_employer + housing_employer;
};

export function openRecords(profile: Profile) {
  const places = openPlaces();
  return { ...places, ...openInvoices(places, profile), ...openPayroll(places) };
}

export type Records = ReturnType<typeof openRecords>;
type Places = ReturnType<typeof openPlaces>;

/** Who works where, and who came. */
function openPlaces() {
  const sites: Site[] = [];
  const workers: Worker[] = [];
  const deployments: Deployment[] = [];
  const marks: Mark[] = [];

  const siteOf = ({ site_id }: { site_id: number }) => byId(sites, site_id, 'site');
  const workerOf = ({ worker_id }: { worker_id: number }) => byId(workers, worker_id, 'worker');
  const running = () => deployments.filter(({ end_date }) => !end_date);
  /** Who was deployed on that day, also those who have left since. */
  const thereOn = (date: string, site_id: number) =>
    deployments.filter(
      one => one.site_id === site_id && one.start_date <= date && date <= (one.end_date ?? date),
    );
  const current = (worker_id: number) => running().find(one => one.worker_id === worker_id);
  const told = (worker: Worker): Worker => {
    const place = current(worker.id);
    return { ...worker, current_site: place && siteOf(place).name };
  };

  /** Takes a site's list for one day in the place of what it sent before. */
  const markDay = (
    site_id: number,
    date: string,
    list: { worker_id: number; status: Status }[],
  ) => {
    for (const { worker_id, status } of list) {
      const old = marks.find(
        one => one.site_id === site_id && one.date === date && one.worker_id === worker_id,
      );
      if (old) old.status = status;
      else marks.push({ site_id, worker_id, date, status, billed: 0, paid: 0 });
    }
  };

  const within = ({ period_start, period_end }: Span) =>
    marks.filter(({ date }) => date >= period_start && date <= period_end);

  /** Who is at each site, or was on a day, against what its client asks for. */
  const board = (date?: string) =>
    sites.map(({ id, name, client_name, guard_count, cleaner_count }) => {
      const there = (
        date ? thereOn(date, id) : running().filter(({ site_id }) => site_id === id)
      ).map(one => {
        const { name, phone, type } = workerOf(one);
        return { ...one, worker_name: name, worker_phone: phone, worker_type: type };
      });
      const guards = there.filter(({ worker_type }) => worker_type === 'security').length;
      const cleaners = there.length - guards;
      return {
        site_id: id,
        site_name: name,
        client_name,
        required_guards: guard_count,
        deployed_guards: guards,
        required_cleaners: cleaner_count,
        deployed_cleaners: cleaners,
        gap_guards: Math.max(0, guard_count - guards),
        gap_cleaners: Math.max(0, cleaner_count - cleaners),
        deployments: there,
      };
    });

  return {
    sites,
    workers,
    deployments,
    marks,
    siteOf,
    workerOf,
    running,
    thereOn,
    current,
    told,
    markDay,
    within,
    board,
  };
}

/** What the clients are billed, and what they paid. */
function openInvoices({ sites, marks, siteOf, workerOf }: Places, profile: Profile) {
  /** Oldest first. */
  const bills: Bill[] = [];

  /** Bills what was worked until that day and is on no invoice yet, site by site. */
  const bill = (until: string, date = day()) =>
    sites.flatMap(site => {
      // Where a client is billed mid-month, the month ends on the billing day.
      const billingDay = until.slice(0, 8) + String(site.billing_day).padStart(2, '0');
      const isOver = (one: string) =>
        one <= until && (site.billing_cycle === 'calendar' || one <= billingDay);
      const open = marks
        .filter(one => one.site_id === site.id && isOver(one.date) && daysOf(one) !== one.billed)
        .map(mark => ({ mark, days: daysOf(mark) - mark.billed }));
      const of = (type: string) => open.filter(({ mark }) => workerOf(mark).type === type);
      const [guards, cleaners] = [of('security'), of('cleaning')];
      const guard_amount = worth(site.guard_rate, guards);
      const cleaner_amount = worth(site.cleaner_rate, cleaners);
      // What was billed too much waits for days to take it from.
      if (guard_amount + cleaner_amount <= 0) return [];
      const dates = open.map(({ mark }) => mark.date).sort();
      const made: Bill = {
        id: nextId(bills),
        site_id: site.id,
        date,
        period_start: dates[0] ?? date,
        period_end: dates.at(-1) ?? date,
        guard_days: sum(guards, ({ days }) => days),
        guard_amount,
        cleaner_days: sum(cleaners, ({ days }) => days),
        cleaner_amount,
        adjustments: 0,
        due_date: addDays(date, (profile as Partial<Rules>).payment_grace_days ?? 14),
        payments: [],
      };
      for (const { mark } of open) mark.billed = daysOf(mark);
      bills.push(made);
      return [made];
    });

  const invoiceOf = (one: Bill): Invoice => {
    const { payments, due_date, date } = one;
    const total = one.guard_amount + one.cleaner_amount + one.adjustments;
    const paid_amount = totalOf(payments);
    const balance = cents(total - paid_amount);
    const status =
      balance <= 0
        ? 'paid'
        : due_date < day()
          ? 'overdue'
          : paid_amount
            ? 'partial'
            : date === day()
              ? 'draft'
              : 'sent';
    return { ...one, client_name: siteOf(one).client_name, total, paid_amount, balance, status };
  };

  /** Each client with its invoices, oldest first. */
  const clients = () =>
    [...new Set(sites.map(({ client_name }) => client_name))].map(name => ({
      name,
      invoices: bills.map(invoiceOf).filter(({ client_name }) => client_name === name),
    }));

  return { bills, bill, invoiceOf, clients };
}

/** What the workers are paid. */
function openPayroll({ workers, marks }: Places) {
  /** Oldest first. */
  const runs: Run[] = [];

  const paidFor = (month: string) =>
    runs.filter(({ period, status }) => period === month && status === 'confirmed');

  /**
   * Works out a month's pay, with what is still open of the months before. A month that is over and has no
   * payroll yet comes first, else the one that most of the open days are in. Only the newest draft counts.
   */
  const draft = (until: string): Run => {
    const unpaid = marks.filter(one => monthOf(one) <= until && daysOf(one) !== one.paid);
    const months = unpaid.map(monthOf).sort();
    const daysIn = (month: string) => months.lastIndexOf(month) - months.indexOf(month);
    const period =
      months.find(month => month < until && !paidFor(month).length) ??
      [...new Set(months)].sort((a, b) => daysIn(b) - daysIn(a))[0] ??
      until;
    const before = paidFor(period).flatMap(({ payslips }) => payslips);
    const open = unpaid
      .filter(one => monthOf(one) <= period)
      .map(mark => ({ mark, days: daysOf(mark) - mark.paid }));
    const slips = workers.flatMap(worker => {
      const own = open.filter(({ mark }) => mark.worker_id === worker.id);
      const gross_pay = worth(worker.monthly_gross, own);
      return gross_pay > 0 ? [{ worker, own, gross_pay }] : [];
    });
    const first = nextId(runs.flatMap(({ payslips }) => payslips));
    const run: Run = {
      id: nextId(runs),
      period,
      status: 'draft',
      payslips: slips.map(({ worker, own, gross_pay }, i) => ({
        id: first + i,
        worker_id: worker.id,
        worker_name: worker.name,
        worker_phone: worker.phone,
        worker_type: worker.type,
        days_worked: sum(own, ({ days }) => days),
        gross_pay,
        ...takenOff(
          gross_pay,
          sum(before, one => (one.worker_id === worker.id ? one.gross_pay : 0)),
        ),
      })),
      pays: slips.flatMap(({ own }) => own),
    };
    runs.push(run);
    return run;
  };

  const confirm = (run: Run) => {
    for (const { mark, days } of run.pays) mark.paid += days;
    run.status = 'confirmed';
  };

  return { runs, paidFor, draft, confirm };
}
