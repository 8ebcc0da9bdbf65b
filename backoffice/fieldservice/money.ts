import { daysBetween, money as inShillings, plural } from '../../src/kit/format';
import { fieldPartsStock, type Method } from '../../src/verticals/fieldservice/calls';
import * as calls from '../../src/verticals/fieldservice/money/calls';
import { cents, day, nextId, on, percent, sum } from '../practice';
import { isToday, type JobRecord, type Records } from './records';

export function money(records: Records) {
  const { stock, config, contracts, invoiceOf, referenceOf } = records;
  const { live, newest, paidToday, overdue, partsIn, partsOf, chargedFor, costOf, totalOf } =
    records;

  const by = (method: Method) => totalOf(paidToday().filter(({ paid }) => paid?.method === method));
  const lateBy = ({ due = day() }: JobRecord) => daysBetween(due, day());
  const late = () =>
    records
      .invoices()
      .filter(job => job.state === 'invoiced' && lateBy(job) > (config.arrears_grace_days ?? 7));
  /** What each technician's day should have brought in, and what it did. */
  const dayByTechnician = () =>
    records
      .byTechnician(live().filter(job => isToday(job.done_at) || isToday(job.paid?.at)))
      .map(({ own, ...who }) => {
        const expected = totalOf(own);
        const collected = totalOf(own.filter(({ paid }) => paid));
        const parts_cost = costOf(partsIn(own));
        return {
          ...who,
          jobs: own.length,
          expected,
          collected,
          parts_cost,
          margin: cents(chargedFor(partsIn(own)) - parts_cost),
          variance: cents(collected - expected),
        };
      });

  const shares = (nameOf: (job: JobRecord) => string) => {
    const done = records.reported();
    return [...new Set(done.map(nameOf))]
      .map(name => ({ name, amount: totalOf(done.filter(job => nameOf(job) === name)) }))
      .sort((a, b) => b.amount - a.amount);
  };

  return [
    on(calls.fieldDashboard, () => {
      const low = stock.filter(item => records.leftOf(item) <= item.reorder_level).length;
      const alerts = [
        overdue().length && `${plural(overdue().length, 'job')} past the promise date`,
        late().length && `${inShillings(totalOf(late()))} in arrears`,
        low && `${plural(low, 'part')} low in stock`,
      ];
      return {
        alerts: alerts.flatMap(message => (message ? [{ message }] : [])),
        today: {
          jobs: live().filter(job => isToday(job.at)).length,
          collected: totalOf(paidToday()),
          owed: totalOf(records.owed()),
        },
        contracts: {
          active: contracts.filter(({ state }) => state === 'active').length,
          due: records.dueVisits().length,
        },
      };
    }),
    on(calls.fieldMoney, () => ({
      collected: totalOf(paidToday()),
      cash: by('cash'),
      mpesa: by('mpesa'),
      owed: totalOf(records.owed()),
      by_tech: dayByTechnician(),
    })),
    on(calls.fieldInvoices, () => {
      const sent = records.invoices().filter(({ state }) => state !== 'voided');
      return {
        invoices: records.invoices().map(invoiceOf),
        total: totalOf(sent),
        paid: totalOf(sent.filter(({ paid }) => paid)),
        outstanding: totalOf(sent.filter(({ paid }) => !paid)),
      };
    }),
    on(calls.fieldArrears, () => {
      const aged = (from: number, to = Number.POSITIVE_INFINITY) =>
        totalOf(late().filter(job => lateBy(job) >= from && lateBy(job) <= to));
      return {
        aged_30: aged(0, 30),
        aged_60: aged(31, 60),
        aged_90: aged(61),
        total: totalOf(late()),
        invoices: late().map(invoiceOf),
      };
    }),
    on(calls.fieldReconciliation, () => ({ by_tech: dayByTechnician() })),
    on(calls.fieldPartsToday, () => {
      const used = newest(partsIn(live()).filter(({ at }) => isToday(at)));
      return {
        parts: used.map(part => ({ ...part, job_ref: referenceOf(part.job_id) })),
        total_cost: costOf(used),
        total_charged: chargedFor(used),
      };
    }),
    on(fieldPartsStock, () => ({
      items: stock.map(item => ({
        ...item,
        quantity: records.leftOf(item),
        sell_price: cents(item.unit_cost * (config.parts_markup_default ?? 2)),
      })),
      total_value: cents(sum(stock, item => item.unit_cost * records.leftOf(item))),
    })),
    on(
      calls.fieldPartsReceive,
      ({ quantity, ...entry }) => {
        const item = records.inStore(entry.name);
        if (item) Object.assign(item, entry, { bought: item.bought + quantity });
        else stock.push({ reorder_level: 0, ...entry, id: nextId(stock), bought: quantity });
        return {};
      },
      'name',
    ),
    on(calls.fieldPartsMarkup, () => {
      const some = newest(records.reported()).filter(job => partsOf(job).length);
      return {
        total_cost: costOf(partsIn(some)),
        total_charged: chargedFor(partsIn(some)),
        by_job: some.map(job => {
          const [parts_cost, parts_charged] = [costOf(partsOf(job)), chargedFor(partsOf(job))];
          const margin_pct = percent(parts_charged - parts_cost, parts_cost);
          const job_ref = referenceOf(job.id);
          return { job_id: job.id, job_ref, parts_cost, parts_charged, margin_pct };
        }),
      };
    }),
    on(calls.fieldRevenue, () => ({
      revenue: totalOf(records.reported()),
      by_service: shares(job => records.serviceOf(job.service_id).name),
      by_tech: shares(job => records.nameOf(job.technician_id)),
      by_customer: shares(job => records.customerOf(job.customer_id).name),
    })),
    on(calls.fieldProfit, () => {
      const done = records.reported();
      const [sales, parts_cost] = [totalOf(done), costOf(partsIn(done))];
      const commission = cents(sum(done, records.commissionOn));
      const net = cents(sales - parts_cost - commission);
      return {
        sales,
        parts_cost,
        gross: cents(sales - parts_cost),
        commission,
        net,
        margin_pct: percent(net, sales),
      };
    }),
  ];
}
