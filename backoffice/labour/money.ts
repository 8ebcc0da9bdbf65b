import { daysBetween, money as told } from '../../src/kit/format';
import {
  type Invoice,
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
import { byId, day, nextId, on, refuse, sum } from '../practice';
import type { Records, Run } from './records';

/** Invoices and what came in for them; pay and what the funds get of it. */
export function money(records: Records) {
  const { bills, runs, bill, paidFor, draft, confirm, invoiceOf, clients } = records;

  const statutoryOf = ({ payslips }: Run) => ({
    nssf_total: sum(payslips, one => one.nssf_employee + one.nssf_employer),
    shif_total: sum(payslips, ({ shif }) => shif),
    paye_total: sum(payslips, ({ paye }) => paye),
    housing_total: sum(payslips, one => one.housing_employee + one.housing_employer),
  });
  const payrollOf = (run: Run) => {
    const { payslips, pays, ...told } = run;
    const total_gross = sum(payslips, ({ gross_pay }) => gross_pay);
    const employer = sum(payslips, one => one.nssf_employer + one.housing_employer);
    return {
      payslips,
      run: {
        ...told,
        total_gross,
        total_net: sum(payslips, ({ net_pay }) => net_pay),
        total_statutory: sum(Object.values(statutoryOf(run)), total => total),
        total_employer_cost: total_gross + employer,
      },
    };
  };
  const lastPaid = () => runs.findLast(({ status }) => status === 'confirmed');

  return [
    on(labourInvoices, () => bills.map(invoiceOf).reverse()),
    on(labourInvoice, ({ id }) => ({ invoice: invoiceOf(byId(bills, id, 'invoice')) })),
    on(labourBill, ({ period_end }) => ({ invoices: bill(period_end).map(invoiceOf) })),
    on(labourPay, ({ invoice_id, amount, method, reference }) => {
      const one = byId(bills, invoice_id, 'invoice');
      const { balance } = invoiceOf(one);
      if (!(amount > 0)) refuse('Enter a valid amount');
      if (amount > balance) refuse(`This invoice has a balance of ${told(balance)}`);
      const id = nextId(bills.flatMap(({ payments }) => payments));
      one.payments.push({ id, amount, method, reference, date: day() });
      return { invoice_balance: invoiceOf(one).balance };
    }),
    on(labourArrears, () => {
      const open = bills.map(invoiceOf).filter(({ balance }) => balance > 0);
      const owed = (list: readonly Invoice[]) => sum(list, ({ balance }) => balance);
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
        clients: clients()
          .map(({ name, invoices }) => {
            const due = invoices.filter(({ balance }) => balance > 0);
            return { name, owed: owed(due), oldest_date: due[0]?.period_end };
          })
          .filter(client => client.owed)
          .sort((a, b) => b.owed - a.owed),
      };
    }),

    on(labourRunPayroll, ({ period }) => {
      const run = draft(period);
      // With nothing left to pay, the payroll that there was is all there is.
      return payrollOf(run.payslips.length ? run : (paidFor(period).at(-1) ?? run));
    }),
    on(labourConfirmPayroll, ({ id }) => {
      const run = byId(runs, id, 'payroll');
      if (run.status === 'confirmed') refuse('This payroll is already confirmed');
      if (!run.payslips.length) refuse('There is nothing to pay');
      if (run !== runs.at(-1))
        refuse('This payroll was worked out again since. Compute it afresh.');
      confirm(run);
      return { status: run.status };
    }),
    on(labourPayroll, () => {
      const run = lastPaid();
      return run ? payrollOf(run) : {};
    }),
    on(labourPayslip, ({ id }) => ({
      payslip: byId(
        runs.flatMap(({ payslips }) => payslips),
        id,
        'payslip',
      ),
    })),
    on(labourStatutory, () => {
      const run = lastPaid();
      return run ? { ...statutoryOf(run), by_worker: run.payslips } : {};
    }),
  ];
}
