/*
 * Answers the calls about how the firm is doing and what it costs to run. The first function
 * reports on clients: the dashboard with its alerts, the profit on each and their share of the
 * income. The second sets income against staff costs and expenses, which it keeps in memory for
 * itself, while the staff and settings that it changes are the shared ones from the records.
 * Figures are worked out at each call, so a saved cost or a new expense shows in the next profit
 * and loss.
 */
import { spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/retainer/calls';
import { byId, cents, day, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { hoursOf, type Records } from './records';

/** What a firm calls an attendant. */
const bookRole = (role = 'owner') => (role === 'attendant' ? 'associate' : role);

/** The figures of the month, and who pays for more than they get. */
export function overview(records: Records) {
  const { clients, work, earned, overageOf, profits, losing, overdue } = records;
  return [
    on(calls.retainerDashboard, () => ({
      clients_count: clients.length,
      collected_this_month: records.monthly().collected,
      arrears_total: records.arrears(),
      active_retainers: sum(clients, ({ retainer_amount }) => retainer_amount),
      hours_this_week: hoursOf(work.filter(({ date }) => date >= spanFrom(day(), 'week'))),
      unprofitable_count: losing().length,
      alerts: [
        ...overdue().map(({ id, name, days_overdue }) => ({
          message: `${name} is ${days_overdue} days overdue`,
          client_id: id,
        })),
        ...clients
          .filter(({ id }) => overageOf(id))
          .map(client => ({
            message: `${client.name} is ${overageOf(client.id)} hours over the retainer`,
            client_id: client.id,
          })),
      ],
    })),
    on(calls.retainerProfit, () => ({ clients: profits() })),
    on(calls.retainerUnprofitable, () => ({ clients: losing() })),
    on(calls.retainerByClient, () => {
      // The whole is summed before the shares, so that all of them have the same base. With no
      // extra hours the fees add up to 241000, and a client at 60000 has a share of about 25
      // percent.
      const all = sum(clients, client => earned(client).total);
      return {
        clients: clients
          .map(client => {
            // Earned means the full monthly fee plus the charge for extra hours, whether or not an
            // invoice has gone out.
            const { total } = earned(client);
            return { id: client.id, name: client.name, total, share_pct: percent(total, all) };
          })
          .sort((a, b) => b.total - a.total),
      };
    }),
  ];
}

/** Keeps what the people cost, and the expenses. */
export function officeAnswers(records: Records) {
  const { staff, settings, month, clients, thisMonth, earned } = records;
  // Built once from the people present at the start: id 1 gets an hourly rate of 4200 and a
  // monthly cost of 58000, id 2 gets 3400 and 46000.
  const costs = new Map(
    staff.map(({ id }) => [
      id,
      { hourly_rate: 5000 - id * 800, monthly_cost: 70000 - id * 12000, available_hours: 160 },
    ]),
  );
  // Somebody without an entry costs nothing but still has 160 hours, so that the utilization has
  // something to divide by.
  const costOf = (id: number) =>
    costs.get(id) ?? { hourly_rate: 0, monthly_cost: 0, available_hours: 160 };
  const expenses = [
    { category: 'rent', amount: 35000, description: 'Office rent', recurring: true },
    { category: 'subscriptions', amount: 4500, description: 'Law reports', recurring: true },
    { category: 'transport', amount: 1200, description: 'Taxi to court', recurring: false },
  ].map((one, i) => ({ ...one, id: i + 1, date: day() }));
  // Joins each person with their costs at the time of the call. The role comes after the spread,
  // so the firm's word for it replaces the stored one.
  const colleagues = () =>
    staff.map(person => ({
      ...person,
      user_id: person.id,
      role: bookRole(person.role),
      ...costOf(person.id),
    }));
  // Compares a full date with a month such as "2026-08". The longer string sorts after its own
  // prefix, so the first of the month counts too.
  const spentThisMonth = () => expenses.filter(({ date }) => date >= month());

  return [
    on(calls.retainerPnl, () => {
      // Takes the fees that clients owe for a month by their terms, not the invoices or payments,
      // so this report can differ from the money collected.
      const retainer_revenue = sum(clients, ({ retainer_amount }) => retainer_amount);
      const overage_revenue = totalOf(clients, client => earned(client).overage);
      const revenue = cents(retainer_revenue + overage_revenue);
      const staff_cost = sum(colleagues(), ({ monthly_cost }) => monthly_cost);
      const spent = totalOf(spentThisMonth());
      // Staff come off first, then the expenses. Revenue of 241000 with staff at 150000 leaves
      // 91000 gross, and expenses of 40700 bring the net to 50300.
      const gross_profit = cents(revenue - staff_cost);
      const net_profit = cents(gross_profit - spent);
      return {
        retainer_revenue,
        overage_revenue,
        revenue,
        staff_cost,
        expenses: spent,
        gross_profit,
        net_profit,
        margin_pct: percent(net_profit, revenue),
      };
    }),
    on(calls.retainerUtilization, () => ({
      staff: colleagues().map(({ available_hours: hours_available, ...person }) => {
        const hours_logged = hoursOf(thisMonth().filter(({ user_id }) => user_id === person.id));
        // Logged hours against the hours the person has in a month: 40 of 160 is 25 percent.
        const utilization_pct = percent(hours_logged, hours_available);
        return { ...person, hours_logged, hours_available, utilization_pct };
      }),
    })),
    on(calls.retainerStaff, () => ({ staff: colleagues() })),
    on(calls.retainerStaffSave, ({ user_id, role, hourly_rate, monthly_cost, ...entry }) => {
      const person = byId(staff, user_id, 'person');
      // Stands before both writes, so a refused change leaves the role and the costs as they were.
      if (person.owner && role !== 'owner') refuse('The owner stays the owner');
      // Compares in the firm's words. An attendant is shown as an associate, so saving the form
      // unchanged sends "associate" back, and without this test the stored role would be
      // overwritten.
      if (bookRole(person.role) !== role) person.role = role;
      const available_hours = entry.available_hours_month;
      // Replaces the whole entry, and also creates one for a person who had none.
      costs.set(user_id, { hourly_rate, monthly_cost, available_hours });
      return { done: true };
    }),

    on(calls.retainerExpenses, () => {
      const list = spentThisMonth();
      const by_category: Record<string, number> = {};
      // A category starts from 0 the first time it turns up, and the sum is rounded at each step
      // so that fractions do not pile up.
      for (const { category, amount } of list)
        by_category[category] = cents((by_category[category] ?? 0) + amount);
      return { total: totalOf(list), by_category, expenses: [...list].reverse() };
    }),
    on(
      calls.retainerExpense,
      ({ date_str: date, ...entry }) => {
        if (!(entry.amount > 0)) refuse('Enter a valid amount');
        expenses.push({ ...entry, id: nextId(expenses), date, recurring: false });
        return { done: true };
      },
      'description',
    ),

    on(calls.retainerSettings, () => ({ settings })),
    on(calls.retainerSettingsSave, entry => {
      // The default serves the check alone. An entry without the hour passes, and the saved hour
      // stays as it was.
      const { day_rollover_hour: hour = 0 } = entry;
      if (hour < 0 || hour > 23) refuse('The rollover hour is from 0 to 23');
      // Writes into the shared object instead of replacing it, because billing holds the same one
      // and reads the invoice prefix from it for each new invoice.
      Object.assign(settings, entry);
      return { done: true };
    }),
  ];
}
