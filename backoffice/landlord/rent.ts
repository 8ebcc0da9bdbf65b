import { formatAmount, join } from '../../src/kit/format';
import * as calls from '../../src/verticals/landlord/calls';
import { byId, cents, day, nextId, on, refuse, startOf, totalOf } from '../practice';
import { monthOf, type Payment, type Records, type Tenant, written } from './records';

const MOVES: Record<calls.DepositMove, string> = {
  received: 'Received',
  refunded: 'Given back',
  rent: 'Kept for rent',
  damage: 'Kept for damage',
};

export const positive = (amount: number) =>
  amount > 0 ? amount : refuse('The amount must be more than 0');

/** Checks a span of days that may be open at either end. */
export function spanOf(from_date = startOf('month'), to_date = day()) {
  if (from_date > to_date) refuse('The first day comes after the last one');
  return {
    period: `${written(from_date)} to ${written(to_date)}`,
    isIn: ({ date }: { date: string }) => date >= from_date && date <= to_date,
  };
}

const PAID_BY = { cash: 'Cash', mpesa: 'M-Pesa', deposit: 'From the deposit' };
export const paidHow = ({ method, amount }: Payment) =>
  amount >= 0
    ? PAID_BY[method]
    : method === 'deposit'
      ? 'Held with the deposit'
      : `${PAID_BY[method]}, taken back`;

/** What tenants are billed, what they pay, and what is held for them. */
export function rent(records: Records) {
  const {
    tenants,
    units,
    payments,
    deposits,
    lateFees,
    billsOf,
    paidBy,
    arrearsOf,
    balanceOf,
    placeOf,
  } = records;

  const monthOnly = <T extends { date: string }>(list: T[]) =>
    list.filter(({ date }) => date >= startOf('month'));

  /** How this month stands with one tenant. */
  const accountOf = (tenant: Tenant) => ({
    tenant_id: tenant.id,
    tenant_name: tenant.name,
    billed: totalOf(billsOf(tenant).filter(({ period }) => period === day().slice(0, 7))),
    collected: totalOf(monthOnly(paidBy(tenant))),
    outstanding: records.outstandingOf(tenant),
  });

  return [
    on(calls.landlordTenants, () =>
      tenants.map(tenant => ({
        id: tenant.id,
        name: tenant.name,
        phone: tenant.phone,
        unit: placeOf(tenant),
        rent: records.rentOf(records.unitOf(tenant)),
        arrears: arrearsOf(tenant),
        balance: balanceOf(tenant),
        move_in_date: written(tenant.move_in),
        last_payment: records.lastPayment(tenant),
      })),
    ),
    on(
      calls.landlordTenantSave,
      ({ name, phone, unit }) => {
        if (tenants.some(one => one.name === name && one.phone === phone))
          refuse(`${name} is on file already`);
        if (unit) records.moveIn(records.unitCalled(unit), name, phone);
        else tenants.push({ id: nextId(tenants), name, phone, move_in: day() });
        return { done: true };
      },
      'name',
      'phone',
    ),
    on(calls.landlordPayment, ({ tenant_id, amount, method, month, balance }) => {
      const tenant = records.tenant(tenant_id);
      const owes = balanceOf(tenant);
      if (balance !== owes)
        refuse(`${tenant.name} owes ${formatAmount(Math.max(0, owes))} now. Look at it again.`);
      records.pay(tenant, { amount: positive(amount), method, month });
      return { done: true };
    }),
    on(calls.landlordPaymentBack, ({ payment_id }) => {
      const payment = byId(payments, payment_id, 'payment');
      if (payment.back) refuse('This was taken back already');
      payment.back = true;
      payments.push({ ...payment, id: nextId(payments), date: day(), amount: -payment.amount });
      return { done: true };
    }),
    on(calls.landlordSummary, () => {
      const rows = units.map(unit => {
        const tenant = records.tenantIn(unit);
        return { id: unit.id, unit: unit.number, ...(tenant && accountOf(tenant)) };
      });
      // Who moved out may still owe, or have paid this month.
      const gone = tenants
        .filter(tenant => !tenant.unit_id)
        .map(tenant => ({ id: `left ${tenant.id}`, unit: 'No unit', ...accountOf(tenant) }))
        .filter(({ billed, collected, outstanding }) => billed || collected || outstanding);
      const all = [...rows, ...gone];
      const add = (of: 'billed' | 'collected' | 'outstanding') =>
        totalOf(all, row => ('billed' in row ? row[of] : 0));
      return {
        billed: add('billed'),
        collected: add('collected'),
        outstanding: add('outstanding'),
        occupancy_rate: records.rateOf(units),
        units: all,
      };
    }),
    on(calls.landlordArrears, records.debtors),
    on(calls.landlordInvoices, () =>
      tenants
        .flatMap(tenant =>
          records.standing(tenant).map(invoice => ({
            ...invoice,
            tenant_name: tenant.name,
            unit: placeOf(invoice),
            period: monthOf(invoice.period),
            date: written(invoice.date),
            due_date: written(invoice.due),
          })),
        )
        .sort((a, b) => b.id - a.id),
    ),
    on(calls.landlordInvoiceGenerate, ({ period = day().slice(0, 7) }) => {
      if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(period)) refuse('Write the month as 2027-01');
      if (period < startOf('month', -1).slice(0, 7) || period > startOf('month', 1).slice(0, 7))
        refuse('Only the last month, this one and the next can be invoiced');
      return records.bill(period);
    }),
    on(calls.landlordStatement, ({ tenant_id, from_date, to_date }) => {
      const tenant = records.tenant(tenant_id);
      const lines = [
        ...billsOf(tenant).map(({ date, period, amount }) => ({
          date,
          description: `Invoice for ${monthOf(period)}`,
          amount: -amount,
        })),
        ...paidBy(tenant).map(payment => ({
          date: payment.date,
          description: `${paidHow(payment)}${payment.month ? ` for ${payment.month}` : ''}`,
          amount: payment.amount,
        })),
      ].sort((a, b) => a.date.localeCompare(b.date));
      const first = from_date ?? [lines[0]?.date ?? day(), to_date ?? day()].sort()[0] ?? '';
      const { period, isIn } = spanOf(first, to_date);
      const before = totalOf(lines.filter(({ date }) => date < first));
      const shown = [
        ...(before ? [{ date: first, description: 'Brought forward', amount: before }] : []),
        ...lines.filter(isIn),
      ];
      const last = paidBy(tenant).findLast(({ back, method }) => !back && method !== 'deposit');
      return {
        tenant_name: tenant.name,
        last_payment: last && { ...last, date: written(last.date) },
        period,
        lines: shown.map(line => ({ ...line, date: written(line.date) })),
        closing_balance: cents(-totalOf(shown)) || 0,
      };
    }),
    on(calls.landlordDeposits, () =>
      tenants
        .filter(tenant => tenant.unit_id || records.heldFor(tenant))
        .map(tenant => {
          const last = deposits.findLast(({ tenant_id }) => tenant_id === tenant.id);
          return {
            id: tenant.id,
            tenant_name: tenant.name,
            unit: placeOf(tenant),
            held: records.heldFor(tenant),
            arrears: arrearsOf(tenant),
            last: last && join(`${MOVES[last.type]} ${written(last.date)}`, last.note),
          };
        }),
    ),
    on(calls.landlordDepositTransact, ({ deposit_id, type, amount, note }) => {
      const tenant = records.tenant(deposit_id);
      const [held, owed] = [records.heldFor(tenant), arrearsOf(tenant)];
      positive(amount);
      if (type !== 'received' && amount > held)
        refuse(`Only ${formatAmount(held)} is held for ${tenant.name}`);
      if (type === 'rent' && amount > owed)
        refuse(`${tenant.name} owes only ${formatAmount(owed)}`);
      deposits.push({ tenant_id: tenant.id, date: day(), type, amount, note });
      if (type === 'rent') records.pay(tenant, { amount, method: 'deposit' });
      if (type === 'damage')
        records.spend({
          category: 'Repairs',
          amount: -amount,
          property_id: records.homeOf(tenant)?.property_id,
          note: `Paid from the deposit of ${tenant.name}${note ? `: ${note}` : ''}`,
        });
      return { done: true };
    }),
    on(calls.landlordLateFees, () => lateFees),
    on(calls.landlordLateFeeConfig, entry => {
      if (entry.fee_type === 'percent' && Number(entry.fee_amount) > 100)
        refuse('A late fee can be 100 percent at most');
      return Object.assign(lateFees, entry);
    }),
  ];
}
