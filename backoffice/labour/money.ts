/*
 * Answers the calls on invoices, payments and payroll. Bills and runs are stored without their
 * totals; invoiceOf and payroll work these out again for each answer, so a new payment or payslip
 * needs no other update. Billing and running payroll also flag the attendance they count, which is
 * how the two draw on the same marks without counting a day twice.
 */
import { daysBetween, money as told } from '../../src/kit/format';
import {
  labourArrears,
  labourBill,
  labourConfirmPayroll,
  labourInvoice,
  labourInvoices,
  labourPay,
  labourPayroll,
  labourPayslip,
  labourRunPayroll,
  labourStatutory,
} from '../../src/verticals/labour/money/calls';
import { byId, day, nextId, on, refuse, sum, totalOf } from '../practice';
import type { Records } from './records';

/** Invoices and what came in for them; pay and what the funds get. */
export function money({ bills, runs, bill, invoiceOf, runFor }: Records) {
  // Without an argument it takes the run added last, or an empty list and zeros if there is none.
  // A gross of 24000 puts 1440 twice into NSSF and 360 twice into housing, for worker and
  // employer, but 660 once into SHIF.
  const statutory = (by_worker = runs.at(-1)?.payslips ?? []) => ({
    nssf_total: sum(by_worker, one => one.nssf_employee + one.nssf_employer),
    shif_total: sum(by_worker, ({ shif }) => shif),
    paye_total: sum(by_worker, ({ paye }) => paye),
    housing_total: sum(by_worker, one => one.housing_employee + one.housing_employer),
    by_worker,
  });
  const payroll = (run: Records['runs'][number]) => {
    // Whatever is left in funds is summed below, so a number added to statutory would count as a
    // fund.
    const { by_worker, ...funds } = statutory(run.payslips);
    const total_net = sum(by_worker, ({ net_pay }) => net_pay);
    // For that gross of 24000 the net is 21540 and the funds get 4260. Together 25800, which is
    // the gross plus the employer's 1800.
    const total_statutory = sum(Object.values(funds), total => total);
    return {
      run: {
        ...run,
        total_gross: sum(by_worker, ({ gross_pay }) => gross_pay),
        total_net,
        total_statutory,
        total_employer_cost: total_net + total_statutory,
      },
      payslips: by_worker,
    };
  };

  return [
    on(labourInvoices, () => bills.map(invoiceOf).reverse()),
    on(labourInvoice, ({ id }) => ({ invoice: invoiceOf(byId(bills, id, 'invoice')) })),
    on(labourBill, ({ period_start, period_end }) => ({
      invoices: bill(period_start, period_end).map(invoiceOf),
    })),
    on(labourPay, ({ invoice_id, ...payment }) => {
      const one = byId(bills, invoice_id, 'invoice');
      const { balance } = invoiceOf(one);
      if (payment.amount > balance) refuse(`This invoice has a balance of ${told(balance)}`);
      // Numbered across the payments of all invoices, so ids do not repeat between two of them.
      const id = nextId(bills.flatMap(({ payments }) => payments));
      one.payments.push({ ...payment, id, date: day() });
      return { invoice_balance: invoiceOf(one).balance };
    }),
    on(labourArrears, () => {
      const open = bills.map(invoiceOf).filter(({ balance }) => balance > 0);
      const owed = (list: typeof open) => totalOf(list, ({ balance }) => balance);
      // The lower bound is left out and the upper one included: due today is current, 30 days late
      // falls in d30, 31 in d60, 61 in d90. Without a due date an invoice counts as due today.
      const late = (from: number, to: number) =>
        owed(
          open.filter(({ due_date = day() }) => {
            const days = daysBetween(due_date, day());
            return days > from && days <= to;
          }),
        );
      return {
        total_owed: owed(open),
        aging: {
          current: late(Number.NEGATIVE_INFINITY, 0),
          d30: late(0, 30),
          d60: late(30, 60),
          d90: late(60, Number.POSITIVE_INFINITY),
        },
        clients: [...new Set(open.map(({ client_name }) => client_name))].map(name => {
          const own = open.filter(({ client_name }) => client_name === name);
          // Filtering keeps the order of billing, so the first is the client's earliest billed
          // open invoice.
          return { name, owed: owed(own), oldest_date: own[0]?.period_end };
        }),
      };
    }),

    on(labourRunPayroll, ({ period }) => payroll(runFor(period))),
    on(labourConfirmPayroll, ({ id }) => {
      // From here on runFor returns this run unchanged; a draft is worked out anew each time.
      byId(runs, id, 'payroll').status = 'confirmed';
      return {};
    }),
    on(labourPayroll, () => {
      const run = runs.at(-1);
      return run ? payroll(run) : {};
    }),
    on(labourPayslip, ({ id }) => ({
      payslip: byId(
        runs.flatMap(run => run.payslips),
        id,
        'payslip',
      ),
    })),
    on(labourStatutory, () => statutory()),
  ];
}
