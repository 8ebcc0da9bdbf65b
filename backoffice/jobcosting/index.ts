import { may } from '../../src/api/rights';
import { type Person, roleIn } from '../../src/core/staff';
import { daysBetween, type Span } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import {
  jobCloseDay,
  jobCreate,
  jobCustomer,
  jobCustomers,
  jobDepositClose,
  jobDeposits,
  jobDetail,
  jobExpense,
  jobExpenses,
  jobMaterialPrice,
  jobMaterials,
  jobMoney,
  jobPriceImpact,
  jobProfit,
  jobProfitability,
  jobSettings,
  jobSettingsSave,
  jobSettle,
  jobStaff,
  jobsAll,
  jobsBelowQuote,
  jobsDashboard,
  jobsOwed,
  jobsToday,
  jobTemplates,
  jobUpdate,
  myHours,
  myJobs,
} from '../../src/verticals/jobcosting/calls';
import { estimate } from '../../src/verticals/jobcosting/sums';
import {
  byId,
  cents,
  day,
  digits,
  nextId,
  on,
  type Practice,
  refuse,
  startOf,
  sum,
} from '../practice';
import {
  actualCost,
  hourCost,
  isBelow,
  isLate,
  type Job,
  lineCost,
  MOVES,
  marginIn,
  openRecords,
  since,
  total,
  unitPrice,
} from './records';

export const practice: Practice = {
  name: 'Fundi Bora Workshop',
  location: 'Nakuru',
  answers: jobcosting,
};

/** What the workshop's app asks. */
function jobcosting(staff: Person[]) {
  const records = openRecords(staff);
  const { materials, changes, templates, customers, jobs, payments, expenses } = records;
  const { rates, settings, nameOf, paidOn, balanceOf, heldFor, addJob, use } = records;
  const { completed, figures, takings, owing, owed } = records;

  const customerOf = ({ customer_id }: Job) => byId(customers, customer_id).name;
  const todays = () =>
    jobs.filter(
      ({ state, created, completed, due_date }) =>
        state === 'in_progress' ||
        created === day() ||
        completed === day() ||
        (state === 'accepted' && due_date === day()),
    );
  const row = (job: Job) => ({
    id: job.id,
    name: job.name,
    state: job.state,
    customer: customerOf(job),
    quoted_price: job.quoted_price,
    deposit_paid: records.hasDeposit(job),
    due_date: job.due_date,
  });
  const newest = (list: Job[]) => [...list].reverse();
  const templateName = ({ template_id }: Job) =>
    template_id ? byId(templates, template_id).name : undefined;
  const usersOf = (material_id: number) =>
    templates
      .filter(({ needs }) => needs.some(one => one.material_id === material_id))
      .map(({ name }) => ({ name }));

  return [
    on(jobsDashboard, (_, who) => {
      const { sums } = figures(startOf('month'));
      const late = jobs.filter(isLate);
      return {
        today: {
          jobs: todays().length,
          revenue: figures(day()).sums.sales,
          collected: takings(day()).collected,
        },
        active: {
          in_progress: jobs.filter(one => one.state === 'in_progress').length,
          quoted: jobs.filter(one => one.state === 'quoted').length,
          overdue: late.length,
        },
        mtd: {
          revenue: sums.sales,
          cost: cents(sums.sales - sums.net_profit),
          profit: sums.net_profit,
          margin: sums.net_margin,
        },
        alerts: [
          ...late.map(job => ({
            type: 'overdue',
            message: `${job.name} is ${daysBetween(job.due_date ?? '', day())}d overdue`,
            amount: balanceOf(job),
            job_id: job.id,
          })),
          ...(may('business', who) ? jobs : [])
            .filter(one => isBelow(one) && daysBetween(one.completed ?? day(), day()) <= 30)
            .map(job => ({
              type: 'below_quote',
              message: `${job.name} cost more than its price`,
              amount: cents(actualCost(job) - job.quoted_price),
              job_id: job.id,
            })),
        ],
      };
    }),
    on(
      jobCreate,
      ({ customer_name, customer_phone, template_id, materials: lines, ...entry }) => {
        const name = customer_name.trim();
        if (!name) refuse('Customer name is required');
        if (!(entry.quoted_price > 0)) refuse('Quoted price must be positive');
        if (entry.deposit_amount > entry.quoted_price) refuse('The deposit is more than the price');
        // Two people may share a phone, or a name.
        const known = customers.find(
          one =>
            one.name.toLowerCase() === name.toLowerCase() &&
            (!customer_phone || digits(customer_phone) === digits(one.phone)),
        );
        const customer = known ?? { id: nextId(customers), name, phone: customer_phone };
        const job = addJob(
          {
            state: 'quoted',
            customer_id: customer.id,
            template_id: template_id || undefined,
            description: entry.description,
            quoted_price: entry.quoted_price,
            estimated_hours: entry.estimated_hours,
            deposit_amount: entry.deposit_amount,
            due_date: entry.due_date || undefined,
            created: day(),
            assigned: entry.assigned_worker_ids,
          },
          lines,
        );
        if (!known) customers.push(customer);
        return { name: job.name, margin_pct: marginIn(job) };
      },
      'customer_name',
    ),
    on(jobsToday, () => {
      const list = todays();
      return {
        jobs: newest(list).map(row),
        counts: {
          total: list.length,
          in_progress: list.filter(one => one.state === 'in_progress').length,
          completed: list.filter(one => one.state === 'completed').length,
        },
      };
    }),
    on(jobsAll, ({ state }) => {
      const list = jobs.filter(one => !state || one.state === state);
      return { jobs: newest(list).map(row), total: list.length };
    }),
    on(jobUpdate, ({ id, state }, who) => {
      const job = byId(jobs, id, 'job');
      if (state === 'cancelled' && !may('day', who)) refuse('Ask the owner to cancel a job');
      if (!MOVES.includes(job.state)) refuse(`${job.name} is ${job.state} already`);
      if (job.state === state) refuse(`${job.name} is there already`);
      job.state = state;
      if (state === 'cancelled') job.cancelled = day();
      if (state === 'completed') {
        job.completed = day();
        // Where nobody wrote down what it took, it took the materials that were planned.
        if (!job.labour.length) use(job, 1, day());
      }
      return { done: true };
    }),
    on(jobDetail, ({ id }) => {
      const job = byId(jobs, id, 'job');
      return {
        ...row(job),
        template: templateName(job),
        description: job.description,
        estimated_hours: job.estimated_hours,
        actual_hours: cents(sum(job.labour, one => one.hours)),
        estimated_cost: job.estimated_cost,
        actual_cost: actualCost(job),
        margin_pct: marginIn(job),
        deposit_amount: job.deposit_amount,
        balance_due: balanceOf(job),
        materials: job.materials.map(line => ({
          id: line.id,
          material: byId(materials, line.material_id).name,
          est_qty: line.est_qty,
          act_qty: line.act_qty,
          total: lineCost(job, line),
        })),
        labour: job.labour.map(one => ({
          id: one.id,
          worker: nameOf(one.by),
          hours: one.hours,
          date: one.date,
          total: hourCost(one),
        })),
        assigned_to: job.assigned.map(by => ({ name: nameOf(by) })),
      };
    }),

    on(jobMoney, ({ period }) => ({
      ...takings(period === 'today' ? day() : startOf(period)),
      owed: owed(),
    })),
    on(jobsOwed, () => ({
      total: owed(),
      count: owing().length,
      jobs: owing().map(job => ({
        id: job.id,
        name: job.name,
        customer: customerOf(job),
        days_overdue: job.due_date ? Math.max(0, daysBetween(job.due_date, day())) : 0,
        balance_due: balanceOf(job),
      })),
    })),
    on(jobSettle, ({ job_id, amount, method }) => {
      const job = byId(jobs, job_id, 'job');
      if (!(amount > 0)) refuse('The amount must be more than 0');
      if (amount > balanceOf(job)) refuse(`${job.name} owes less than that`);
      payments.push({ job_id: job.id, date: day(), amount, method });
      return { done: true };
    }),
    on(jobDeposits, () => {
      const held = jobs.filter(heldFor);
      return {
        total_held: cents(sum(held, heldFor)),
        count: held.length,
        jobs: held.map(job => ({ ...row(job), deposit_amount: heldFor(job) })),
      };
    }),
    on(jobDepositClose, ({ job_id, by }) => {
      const job = byId(jobs, job_id, 'job');
      if (job.state !== 'cancelled') refuse(`${job.name} is not cancelled`);
      if (!heldFor(job)) refuse(`Nothing is held for ${job.name}`);
      if (by === 'kept') job.kept = day();
      else payments.push({ job_id, date: day(), amount: -heldFor(job), method: by });
      return { done: true };
    }),
    on(jobCloseDay, ({ counted_cash: counted }) => {
      const { cash, collected } = takings(day());
      const spent = since(expenses, day());
      const expected = cents(cash - total(spent.filter(one => one.method === 'cash')));
      return {
        expected,
        counted,
        variance: cents(counted - expected),
        day_summary: {
          jobs_count: todays().length,
          total_collected: collected,
          expenses: total(spent),
        },
      };
    }),
    on(jobExpenses, ({ period }) => {
      const list = since(expenses, startOf(period)).reverse();
      return { total: total(list), expenses: list };
    }),
    on(
      jobExpense,
      ({ client_ref: _, ...entry }) => {
        if (!(entry.amount > 0)) refuse('The amount must be more than 0');
        expenses.push({ ...entry, id: nextId(expenses), date: day() });
        return { done: true };
      },
      'name',
    ),

    on(jobCustomers, ({ search }) => ({
      customers: customers
        .filter(({ name, phone }) => matches(search, name, phone))
        .map(customer => {
          const own = jobs.filter(one => one.customer_id === customer.id);
          return {
            ...customer,
            jobs_count: own.length,
            total_spent: cents(sum(own, paidOn)),
            last_job_date: own
              .map(one => one.created)
              .sort()
              .at(-1),
          };
        }),
    })),
    on(jobCustomer, ({ id }) => {
      const customer = byId(customers, id, 'customer');
      const own = jobs.filter(one => one.customer_id === customer.id);
      return {
        customer,
        total_spent: cents(sum(own, paidOn)),
        outstanding: cents(sum(own, balanceOf)),
        jobs: newest(own).map(row),
      };
    }),

    on(jobsBelowQuote, () => ({
      jobs: newest(jobs.filter(isBelow)).map(job => ({
        ...row(job),
        actual_cost: actualCost(job),
        margin_pct: marginIn(job),
      })),
    })),
    on(jobProfitability, ({ period }) => {
      const list = newest(completed(startOf(period)));
      return {
        avg_margin: list.length ? Math.round((sum(list, marginIn) / list.length) * 10) / 10 : 0,
        below_quote_count: list.filter(isBelow).length,
        jobs: list.map(job => ({
          id: job.id,
          name: job.name,
          customer: customerOf(job),
          template: templateName(job),
          quoted: job.quoted_price,
          actual_cost: actualCost(job),
          margin_pct: marginIn(job),
        })),
      };
    }),
    on(jobProfit, ({ period }) => {
      const span: Span = period;
      const { sums, breakdown } = figures(startOf(span));
      return {
        ...sums,
        expenses_breakdown: breakdown,
        prior_period: figures(startOf(span, -1), startOf(span)).sums,
      };
    }),
    on(jobPriceImpact, () => ({
      changes: [...changes].reverse().map(({ material_id, date, old_price, new_price }) => {
        const material = byId(materials, material_id);
        const [before, price] = [old_price, new_price].map(pack_price =>
          unitPrice({ ...material, pack_price }),
        ) as [number, number];
        return {
          material: material.name,
          pct_change: Math.round(((new_price - old_price) / old_price) * 1000) / 10,
          old_price,
          new_price,
          date,
          affected_templates: usersOf(material_id),
          affected_jobs: jobs
            .filter(one => MOVES.includes(one.state) && one.created <= date)
            .flatMap(({ name, materials: lines }) =>
              lines
                .filter(line => line.material_id === material_id && line.price < price)
                // An earlier rise has a line of its own.
                .map(line => ({
                  name,
                  extra: cents(line.est_qty * (price - Math.max(before, line.price))),
                })),
            ),
        };
      }),
    })),

    on(myJobs, (_, who) => ({
      jobs: jobs
        .filter(one => MOVES.includes(one.state) && one.assigned.includes(who.id))
        .map(job => ({
          id: job.id,
          name: job.name,
          state: job.state,
          description: job.description,
          hours_logged: cents(
            sum(
              job.labour.filter(one => one.by === who.id),
              one => one.hours,
            ),
          ),
          due_date: job.due_date,
        })),
    })),
    on(myHours, ({ period }, who) => {
      const mine = jobs.flatMap(({ id, name, labour }) =>
        since(labour, startOf(period))
          .filter(one => one.by === who.id)
          .map(({ hours, rate, date }) => ({
            job_id: id,
            job: name,
            date,
            hours,
            earnings: cents(hours * rate),
          })),
      );
      const sums = (list: typeof mine) => ({
        hours: cents(sum(list, one => one.hours)),
        earnings: cents(sum(list, one => one.earnings)),
      });
      const all = sums(mine);
      return {
        total_hours: all.hours,
        total_earnings: all.earnings,
        by_job: mine.map(({ date: _, ...one }) => one),
        by_day: [...new Set(mine.map(one => one.date))]
          .sort()
          .map(date => ({ date, ...sums(mine.filter(one => one.date === date)) })),
      };
    }),

    on(jobMaterials, () => ({
      materials: materials.map(one => ({ ...one, unit_price: unitPrice(one) })),
    })),
    on(jobMaterialPrice, ({ id, pack_price }) => {
      const material = byId(materials, id, 'material');
      if (!(pack_price > 0)) refuse('Enter a valid price');
      if (pack_price !== material.pack_price)
        changes.push({
          material_id: material.id,
          date: day(),
          old_price: material.pack_price,
          new_price: pack_price,
        });
      material.pack_price = pack_price;
      return { affected_templates: usersOf(material.id) };
    }),
    on(jobTemplates, () => ({
      templates: templates.map(({ needs, ...template }) => {
        const lines = needs.map(({ material_id, qty }, i) => {
          const material = byId(materials, material_id);
          return {
            id: i + 1,
            material_id,
            material_name: material.name,
            quantity: qty,
            unit: material.unit,
            unit_price: unitPrice(material),
          };
        });
        return {
          ...template,
          computed_cost: estimate(
            lines.map(one => ({ ...one, qty: one.quantity })),
            template.estimated_hours,
          ),
          materials: lines,
        };
      }),
    })),
    on(jobStaff, () => ({
      staff: staff.map(one => ({
        id: one.id,
        name: one.name,
        role: one.role ?? roleIn(one, 'jobcosting'),
        hourly_rate: rates[one.id],
      })),
    })),
    on(jobSettings, () => ({ ...settings, business_name: practice.name })),
    on(jobSettingsSave, entry => {
      if (entry.day_rollover > 23) refuse('The rollover hour is from 0 to 23');
      Object.assign(settings, entry);
      return { done: true };
    }),
  ];
}
