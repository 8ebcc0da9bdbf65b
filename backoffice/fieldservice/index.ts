import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { daysBetween, formatDay, money, plural } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/fieldservice/calls';
import { byId, cents, day, nextId, on, type Practice, refuse, sum } from '../practice';
import { isOn, type JobRecord, openRecords } from './records';

export const practice: Practice = {
  name: 'Mwangaza Repairs',
  location: 'Nakuru',
  answers: fieldService,
};

const STEPS = { in_progress: ['new', 'dispatched'], done: ['in_progress'], invoiced: ['done'] };

function fieldService(staff: Person[]) {
  const books = openRecords(staff);
  const { customers, services, stock, config, jobs, contracts, visits } = books;
  const { show, newest, live, partsOf, chargedFor, costOf, amountOf, totalOf } = books;
  const now = () => new Date().toISOString();
  const jobOf = (id: number) => byId(jobs, id, 'job');
  /** A technician has the jobs that he was sent to. */
  const jobFor = (who: Person, id: number) => {
    const job = jobOf(id);
    return may('day', who) || job.technician_id === who.id ? job : refuse('This is not your job');
  };
  const list = (some: readonly JobRecord[]) => newest(some).map(show);

  const paidToday = () => live().filter(({ paid }) => isOn(day(), paid?.at));
  const by = (method: calls.Method) =>
    totalOf(paidToday().filter(({ paid }) => paid?.method === method));
  const overdue = () => live().filter(({ done_at, promised }) => !done_at && promised < day());
  const late = () =>
    books
      .invoices()
      .filter(({ state }) => state === 'invoiced')
      .map(job => ({ job, days: daysBetween(job.due ?? day(), day()) }))
      .filter(({ days }) => days > (config.arrears_grace_days ?? 7));
  const invoiceOf = (job: JobRecord): calls.Invoice => ({
    id: job.id,
    customer_name: books.customerOf(job.customer_id).name,
    due_date: formatDay(job.due),
    amount: amountOf(job),
    state: job.state === 'voided' ? 'void' : job.paid ? 'paid' : 'sent',
  });
  const correct = ({ corrections }: JobRecord, reason: string, who: Person) =>
    corrections.push({ id: nextId(corrections), reason, corrected_by: who.name });
  const partsIn = (some: readonly JobRecord[]) => some.flatMap(partsOf);

  const customerView = (customer: (typeof customers)[number]): calls.Customer => {
    const own = (job: JobRecord) => job.customer_id === customer.id;
    return {
      ...customer,
      has_contract: contracts.some(({ customer_id }) => customer_id === customer.id),
      total_jobs: live().filter(own).length,
      total_owed: totalOf(books.owed().filter(own)),
    };
  };
  const contractView = (one: (typeof contracts)[number]): calls.Contract => ({
    id: one.id,
    name: one.name,
    customer_name: books.customerOf(one.customer_id).name,
    cycle: one.cycle,
    amount: one.amount,
    state: one.state,
  });

  /** What each technician's day should have brought in, and what it did. */
  const dayByTechnician = () =>
    books
      .byTechnician(live().filter(job => isOn(day(), job.done_at) || isOn(day(), job.paid?.at)))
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

  const shares = (
    of: 'service_id' | 'technician_id' | 'customer_id',
    nameOf: (id: number) => string,
  ) =>
    [...new Set(books.reported().map(job => job[of] ?? 0))]
      .map(id => ({
        name: nameOf(id),
        amount: totalOf(books.reported().filter(job => (job[of] ?? 0) === id)),
      }))
      .sort((a, b) => b.amount - a.amount);

  return [
    on(calls.fieldJobs, ({ state }) => ({
      jobs: list(jobs.filter(job => !state || job.state === state)),
      counts_by_state: Object.fromEntries(
        jobs.map(({ state }) => [state, jobs.filter(job => job.state === state).length]),
      ),
    })),
    on(
      calls.fieldJobRecord,
      ({ client_ref: _, customer_name = '', customer_phone = '', customer_id, ...entry }) => {
        byId(services, entry.service_id, 'service');
        if (customer_id) books.customerOf(customer_id);
        else if (!customer_name.trim()) refuse('Who is it for?');
        const id = customer_id ?? nextId(customers);
        if (!customer_id)
          customers.push({
            id,
            name: customer_name,
            phone: customer_phone,
            address: entry.site_address,
            site_notes: '',
          });
        return show(books.record({ ...entry, customer_id: id }));
      },
    ),
    on(calls.fieldJobsToday, () => {
      const today = live().filter(job => isOn(day(), job.at));
      return { jobs: list(today), total: totalOf(today), collected: totalOf(paidToday()) };
    }),
    on(calls.fieldJobsOverdue, () => ({ jobs: list(overdue()) })),
    on(calls.fieldDispatch, ({ id, technician_id, instead_of }) => {
      const job = jobOf(id);
      byId(staff, technician_id, 'technician');
      if (!['new', 'dispatched', 'in_progress'].includes(job.state))
        refuse(`This job is ${job.state} already`);
      if (job.technician_id !== instead_of)
        refuse(`${books.nameOf(job.technician_id)} has this job already`);
      if (job.state === 'new') job.state = 'dispatched';
      job.technician_id = technician_id;
      return {};
    }),

    on(calls.fieldJob, ({ id }, who) => {
      const job = jobFor(who, id);
      return {
        ...show(job),
        customer_phone: books.customerOf(job.customer_id).phone,
        paid_by: job.paid?.method,
        paid_on: formatDay(job.paid?.at),
        parts: partsOf(job),
        parts_charged: chargedFor(partsOf(job)),
        parts_cost: costOf(partsOf(job)),
        corrections: job.corrections,
      };
    }),
    on(calls.fieldJobState, ({ id, state }, who) => {
      const job = jobFor(who, id);
      if (!STEPS[state].includes(job.state))
        refuse(`This job is ${job.state.replace('_', ' ')} already`);
      job.state = state;
      if (state === 'in_progress') {
        job.started_at = now();
        job.technician_id ??= who.id;
      }
      if (state === 'done') job.done_at = now();
      if (state === 'invoiced' || (state === 'done' && config.job_auto_invoice)) books.invoice(job);
      return {};
    }),
    on(calls.fieldJobPay, ({ id, method, amount }, who) => {
      const job = jobFor(who, id);
      books.refuseClosed(job);
      if (!job.done_at) refuse('Complete the job first');
      if (amount !== amountOf(job)) refuse(`The amount is ${money(amountOf(job))} now`);
      Object.assign(job, { state: 'paid', paid: { method, at: now() } });
      return {};
    }),
    on(calls.fieldJobPayment, ({ id, method }, who) => {
      const job = jobOf(id);
      if (!job.paid) return refuse('This job is not paid');
      if (!isOn(day(), job.paid.at) && !may('business', who))
        refuse('It was paid on an earlier day: a manager puts it right');
      if (method === 'none') {
        job.paid = undefined;
        job.state = job.due ? 'invoiced' : 'done';
      } else job.paid.method = method;
      const reason = { none: 'It was not paid', cash: 'Paid in cash', mpesa: 'Paid by M-Pesa' };
      correct(job, reason[method], who);
      return {};
    }),
    on(calls.fieldJobVoid, ({ id, reason }, who) => {
      const job = jobOf(id);
      books.refuseClosed(job);
      if (job.state === 'invoiced' && !may('business', who)) refuse('A manager voids an invoice');
      job.state = 'voided';
      correct(job, reason, who);
      return {};
    }),
    on(
      calls.fieldJobPart,
      ({ id, ...part }, who) => {
        const job = jobFor(who, id);
        books.refuseClosed(job);
        if (config.require_parts_cost !== false && !part.cost_price)
          refuse('Enter what the part cost');
        books.fitPart(job, part);
        return {};
      },
      'name',
    ),
    on(calls.fieldJobPartOff, ({ id, part_id }, who) => {
      const job = jobOf(id);
      books.refuseClosed(job);
      const part = byId(partsOf(job), part_id, 'part');
      books.parts.splice(books.parts.indexOf(part), 1);
      correct(job, `${part.name} taken off, ${money(part.sell_price)}`, who);
      return {};
    }),

    on(calls.fieldDashboard, () => {
      const low = stock.filter(item => books.leftOf(item) <= item.reorder_level).length;
      const alerts = [
        overdue().length && `${plural(overdue().length, 'job')} past the promise date`,
        late().length && `${money(totalOf(late().map(({ job }) => job)))} in arrears`,
        low && `${plural(low, 'part')} low in stock`,
      ];
      return {
        alerts: alerts.flatMap(message => (message ? [{ message }] : [])),
        today: {
          jobs: live().filter(job => isOn(day(), job.at)).length,
          collected: totalOf(paidToday()),
          owed: totalOf(books.owed()),
        },
        contracts: {
          active: contracts.filter(({ state }) => state === 'active').length,
          due: books.dueVisits().length,
        },
      };
    }),

    on(calls.fieldContracts, () => {
      const active = contracts.filter(({ state }) => state === 'active');
      return {
        contracts: contracts.map(contractView),
        active_count: active.length,
        monthly_revenue: cents(sum(active, books.monthlyOf)),
      };
    }),
    on(calls.fieldContract, ({ id }) => {
      const contract = byId(contracts, id, 'contract');
      const own = visits
        .filter(({ contract_id }) => contract_id === contract.id)
        .sort((a, b) => b.date.localeCompare(a.date));
      return {
        ...contractView(contract),
        billing_day: contract.billing_day,
        service_names: contract.service_ids.map(one => books.serviceOf(one).name),
        visits: own.map(one => ({
          id: one.id,
          scheduled_date: formatDay(one.date),
          state: books.isOpen(one) ? 'scheduled' : jobOf(one.job_id ?? 0).state.replace('_', ' '),
        })),
        invoices: books
          .invoices()
          .filter(job => own.some(({ job_id }) => job_id === job.id))
          .map(invoiceOf),
      };
    }),
    on(calls.fieldContractState, ({ id, state }) => {
      byId(contracts, id, 'contract').state = state;
      return {};
    }),
    on(calls.fieldContractSave, ({ service_id, first_visit, ...entry }) => {
      books.customerOf(entry.customer_id);
      byId(services, service_id, 'service');
      if (!(entry.amount > 0)) refuse('Enter the amount');
      books.agree({ ...entry, service_ids: [service_id] }, first_visit);
      return {};
    }),
    on(calls.fieldVisitsDue, () => ({
      visits: books.dueVisits().map(({ id, contract_id, date }) => {
        const { name, customer_name } = contractView(byId(contracts, contract_id));
        return { id, contract_name: name, customer_name, scheduled_date: formatDay(date) };
      }),
    })),
    on(calls.fieldVisitJob, ({ id }) => {
      const visit = byId(visits, id, 'visit');
      if (!books.isOpen(visit))
        refuse(`${books.referenceOf(visit.job_id ?? 0)} was made for this visit already`);
      const job = books.visit(visit);
      return { job_id: job.id, reference: books.referenceOf(job.id) };
    }),

    on(calls.fieldMyJobs, (_, who) => ({
      jobs: list(
        live().filter(
          job => job.technician_id === who.id && (!job.done_at || isOn(day(), job.done_at)),
        ),
      ),
    })),
    on(calls.fieldMyPay, (_, who) => {
      const own = books.reported().filter(job => job.technician_id === who.id);
      const commission = cents(sum(own, books.commissionOn));
      const deductions = books.advanceOf(who.id);
      return {
        jobs: own.length,
        revenue: totalOf(own),
        parts_cost: costOf(partsIn(own)),
        commission_rate: config.commission_rate ?? 0.2,
        commission,
        deductions,
        net: cents(commission - deductions),
      };
    }),

    on(calls.fieldMoney, () => ({
      collected: totalOf(paidToday()),
      cash: by('cash'),
      mpesa: by('mpesa'),
      owed: totalOf(books.owed()),
      by_tech: dayByTechnician(),
    })),
    on(calls.fieldOwed, () => ({ jobs: list(books.owed()), total: totalOf(books.owed()) })),
    on(calls.fieldInvoices, () => {
      const sent = books.invoices().filter(({ state }) => state !== 'voided');
      return {
        invoices: books.invoices().map(invoiceOf),
        total: totalOf(sent),
        paid: totalOf(sent.filter(({ paid }) => paid)),
        outstanding: totalOf(sent.filter(({ paid }) => !paid)),
      };
    }),
    on(calls.fieldArrears, () => {
      const aged = (from: number, to: number) =>
        totalOf(
          late()
            .filter(({ days }) => days >= from && days <= to)
            .map(({ job }) => job),
        );
      return {
        aged_30: aged(0, 30),
        aged_60: aged(31, 60),
        aged_90: aged(61, Number.POSITIVE_INFINITY),
        total: aged(0, Number.POSITIVE_INFINITY),
        invoices: late().map(({ job }) => invoiceOf(job)),
      };
    }),
    on(calls.fieldReconciliation, () => ({ by_tech: dayByTechnician() })),

    on(calls.fieldPartsToday, () => {
      const used = newest(partsIn(live()).filter(({ at }) => isOn(day(), at)));
      return {
        parts: used.map(({ job_id, ...part }) => ({ ...part, job_ref: books.referenceOf(job_id) })),
        total_cost: costOf(used),
        total_charged: chargedFor(used),
      };
    }),
    on(calls.fieldPartsStock, () => ({
      items: stock.map(item => ({
        ...item,
        quantity: books.leftOf(item),
        sell_price: cents(item.unit_cost * (config.parts_markup_default ?? 2)),
      })),
      total_value: cents(sum(stock, item => item.unit_cost * books.leftOf(item))),
    })),
    on(
      calls.fieldPartsReceive,
      ({ quantity, ...entry }) => {
        const item = books.inStore(entry.name);
        if (item) Object.assign(item, entry, { bought: item.bought + quantity });
        else stock.push({ ...entry, id: nextId(stock), bought: quantity });
        return {};
      },
      'name',
    ),
    on(calls.fieldPartsMarkup, () => {
      const some = newest(books.reported()).filter(job => partsOf(job).length);
      return {
        total_cost: costOf(partsIn(some)),
        total_charged: chargedFor(partsIn(some)),
        by_job: some.map(job => {
          const [parts_cost, parts_charged] = [costOf(partsOf(job)), chargedFor(partsOf(job))];
          const margin_pct = parts_cost
            ? Math.round(((parts_charged - parts_cost) / parts_cost) * 1000) / 10
            : 0;
          const job_ref = books.referenceOf(job.id);
          return { job_id: job.id, job_ref, parts_cost, parts_charged, margin_pct };
        }),
      };
    }),

    on(calls.fieldCustomers, ({ search = '' }) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customerView),
    })),
    on(calls.fieldCustomer, ({ id }) => {
      const customer = books.customerOf(id);
      const own = live().filter(({ customer_id }) => customer_id === customer.id);
      return {
        ...customerView(customer),
        site_notes: customer.site_notes,
        total_spent: totalOf(own.filter(({ paid }) => paid)),
        jobs: list(own),
      };
    }),

    on(calls.fieldStaff, () => ({ staff: books.team() })),
    on(calls.fieldPerformance, () => ({
      by_tech: books.byTechnician(books.reported()).map(({ own, ...who }) => {
        const hours = sum(
          own,
          ({ started_at = '', done_at = '' }) =>
            (Date.parse(done_at) - Date.parse(started_at)) / 3_600_000,
        );
        return {
          ...who,
          jobs: own.length,
          revenue: totalOf(own),
          parts_cost: costOf(partsIn(own)),
          commission: cents(sum(own, books.commissionOn)),
          avg_time: Math.round((hours / own.length) * 10) / 10,
        };
      }),
    })),
    on(calls.fieldRevenue, () => ({
      revenue: totalOf(books.reported()),
      by_service: shares('service_id', id => books.serviceOf(id).name),
      by_tech: shares('technician_id', books.nameOf),
      by_customer: shares('customer_id', id => books.customerOf(id).name),
    })),
    on(calls.fieldProfit, () => {
      const done = books.reported();
      const [sales, parts_cost] = [totalOf(done), costOf(partsIn(done))];
      const commission = cents(sum(done, books.commissionOn));
      const net = cents(sales - parts_cost - commission);
      return {
        sales,
        parts_cost,
        gross: cents(sales - parts_cost),
        commission,
        net,
        margin_pct: sales ? Math.round((net / sales) * 1000) / 10 : 0,
      };
    }),

    on(calls.fieldServices, () => ({ services })),
    on(
      calls.fieldServiceSave,
      ({ id, ...entry }) => {
        if (id) Object.assign(byId(services, id, 'service'), entry);
        else services.push({ ...entry, id: nextId(services) });
        return {};
      },
      'name',
    ),
    on(calls.fieldConfig, () => config),
    on(calls.fieldConfigSave, entry => Object.assign(config, entry)),
  ];
}
