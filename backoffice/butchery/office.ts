/*
 * Answers the calls about profit, expenses, staff earnings, settings and the audit log. Reports
 * and earnings are summed from the shared tables at each call, so a sale or an expense shows up at
 * once. Commission is added up as stored on each sale, while the rules edited here only steer
 * later sales. The settings live in this module's own object, made once for each set of books.
 */
import { addDays, formatDay, formatTime, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { cents, day, nextId, now, on, startOf, sum, totalOf } from '../practice';
import { isOn, isSince, keep, newest, type Records, sumKg } from './records';

/** What the shop earns, and what it spends. */
export function reports(records: Records) {
  // Meat is charged when it leaves, not when it is bought. Of 100 kg at 470, 85 kg sold cost
  // 39,950 on the days of their sales, and the 15 kg of waste cost 7,050 on the day the carcass is
  // finished: together the 47,000 paid for it.
  const { carcasses, sales, expenses, log, wasteOf, totalsOf } = records;
  /** What the meat cost that left the shop: sold, or thrown away when its carcass was finished. */
  const costSince = (first: string) =>
    cents(
      sum(sales.filter(isSince(first)), sale =>
        sum(sale.from, ({ carcass, kg }) => carcass.cost_per_kg * kg),
      ) +
        sum(carcasses, one =>
          one.finished_at && isSince(first)({ at: one.finished_at })
            ? one.cost_per_kg * wasteOf(one)
            : 0,
        ),
    );

  return [
    on(calls.butcheryDashboard, () => {
      const { total_revenue, total_kg } = totalsOf(day());
      return {
        today: { total_revenue, total_kg, sale_count: sales.filter(isOn(day())).length },
        week: [...Array(7).keys()].flatMap(i => {
          // All seven days are tried and those after today dropped: on the third day of the week
          // only i from 0 to 2 gives an entry. Comparing days as text needs them written so that
          // they sort by date.
          const date = addDays(startOf('week'), i);
          const { total_kg: kg, total_revenue: revenue } = totalsOf(date);
          return date > day() ? [] : [{ day: formatDay(date), kg, revenue }];
        }),
      };
    }),
    on(calls.butcheryProfit, ({ period }) => {
      const first = startOf(period);
      // Credit sales count on the day of the sale, so a later repayment adds no revenue here.
      const revenue = totalOf(sales.filter(isSince(first)));
      const carcass_cost = costSince(first);
      const spent = totalOf(expenses.filter(isSince(first)));
      const gross_margin = cents(revenue - carcass_cost);
      return {
        revenue,
        carcass_cost,
        gross_margin,
        expenses: spent,
        net_profit: cents(gross_margin - spent),
      };
    }),
    on(calls.butcheryExpenses, () => {
      const spent = newest(expenses.filter(isSince(startOf('month'))));
      return {
        expenses: spent.map(({ at, ...one }) => ({ ...one, date: formatDay(at) })),
        total: totalOf(spent),
      };
    }),
    on(calls.butcheryExpenseSave, (entry, who) => {
      // The id and the moment come after the spread, so they win over fields of the same name in
      // the entry.
      expenses.push({ ...entry, id: nextId(expenses), at: now() });
      log(who.name, 'Expense', `${entry.description}: ${money(entry.amount)}`);
      return {};
    }),
  ];
}

/** What each person sold, and earns by it. */
export function crew(records: Records) {
  const { staff, cuts, rules, sales, log, animalName, saleLine } = records;
  // Sales of this month only, so earnings start again from zero with each month.
  const soldBy = (id: number) =>
    sales.filter(sale => sale.by === id && isSince(startOf('month'))(sale));
  const earningsOf = (id: number) => ({
    sales_kg: sumKg(soldBy(id), sale => sale.weight_kg),
    sales_amount: totalOf(soldBy(id)),
    commission: totalOf(soldBy(id), sale => sale.commission),
  });

  return [
    on(calls.butcheryStaff, () => ({ staff })),
    on(calls.butcheryCommissionRules, () => ({
      rules: rules.map(({ cut_id, animal_type_id, ...rule }) => {
        // A cut_id of 0 finds no cut, so the animal comes from the rule itself; if that is 0 too,
        // its name is empty.
        const cut = cuts.find(one => one.id === cut_id);
        const animal_type = animalName(cut?.animal_type_id ?? animal_type_id);
        return { ...rule, cut: cut?.name, animal_type };
      }),
    })),
    on(calls.butcheryCommissionSave, (entry, who) => {
      log(who.name, 'Commission', `Rate of ${entry.rate}${entry.type === 'flat' ? '/kg' : '%'}`);
      // One rule for each cut and animal: nobody has to ask which one counts.
      const old = rules.findIndex(
        ({ id, cut_id, animal_type_id }) =>
          id !== entry.id && cut_id === entry.cut_id && animal_type_id === entry.animal_type_id,
      );
      // The rule being edited is spared by its id. A new rule for cut 0 and animal 0 pushes out
      // the general one of 2.5 percent. The splice works on the shared array, which the till reads
      // at each sale.
      if (old >= 0) rules.splice(old, 1);
      return keep(rules, entry, 'rule');
    }),
    on(calls.butcheryCrew, () => ({
      staff: staff
        .map(person => ({ ...person, ...earningsOf(person.id) }))
        .filter(one => one.sales_amount > 0),
    })),
    on(calls.butcheryMySales, (_, who) => ({
      total_kg: earningsOf(who.id).sales_kg,
      total_amount: earningsOf(who.id).sales_amount,
      sales: newest(soldBy(who.id)).map(saleLine),
    })),
    on(calls.butcheryMyEarnings, (_, who) => earningsOf(who.id)),
  ];
}

/** The business itself, and who changed what. */
export function setup({ audit, log }: Records) {
  const settings = {
    business_name: 'Baraka Butchery',
    location: 'Ngong Road, Nairobi',
    mpesa_till: '522 900',
    currency_symbol: 'KSh',
  };

  return [
    on(calls.butcherySettings, () => ({ settings })),
    on(calls.butcherySettingsSave, (changed, who) => {
      // Merged into the same object, so settings that were not sent keep their values.
      Object.assign(settings, changed);
      log(who.name, 'Settings', 'Changed');
      return {};
    }),
    on(calls.butcheryAudit, () => ({
      entries: newest(audit).map(({ at, ...entry }) => {
        // Formatted only after the sorting, which needs the raw moment.
        const timestamp = `${formatDay(at)} ${formatTime(at)}`;
        return { ...entry, timestamp };
      }),
    })),
  ];
}
