import type { Person } from '../../src/core/staff';
import { addDays, formatDay, money } from '../../src/kit/format';
import * as calls from '../../src/verticals/butchery/calls';
import { byId, cents, day, nextId, on, type Practice, refuse, startOf, sum } from '../practice';
import { grams, isOn, isSince, openRecords, sumKg, totalOf } from './records';

export const practice: Practice = {
  name: 'Baraka Butchery',
  location: 'Nairobi',
  answers: butchery,
};

type Sale = ReturnType<typeof openRecords>['sales'][number];

function butchery(staff: Person[]) {
  const records = openRecords(staff);
  const { animals, cuts, customers, rules, carcasses, sales, repayments, expenses } = records;
  const { log, soldOf, leftOf, balanceOf, totalsOf, moment } = records;
  const now = () => new Date().toISOString();

  const animalName = (id: number) => animals.find(one => one.id === id)?.name ?? '';
  const cutOf = (sale: Sale) => byId(cuts, sale.cut_id, 'cut');
  const nameOf = (id: number) => staff.find(person => person.id === id)?.name ?? 'Former staff';
  const saleLine = (sale: Sale) => ({
    id: sale.id,
    cut: cutOf(sale).name,
    weight_kg: sale.weight_kg,
    payment_status: records.paymentLabel(sale.payment),
    amount: sale.amount,
  });
  const isThisMonth = isSince(startOf('month'));
  const newest = <T extends { at: string }>(list: readonly T[]) =>
    [...list].sort((a, b) => b.at.localeCompare(a.at));

  const wasteOf = (carcass: (typeof carcasses)[number]) =>
    carcass.finished_at ? grams(carcass.weight_kg - soldOf(carcass)) : 0;
  const share = (part: number, whole: number) =>
    whole ? Math.round((part / whole) * 1000) / 10 : 0;

  const soldBy = (id: number) => sales.filter(sale => sale.by === id && isThisMonth(sale));
  const earningsOf = (id: number) => ({
    sales_kg: sumKg(soldBy(id), sale => sale.weight_kg),
    sales_amount: totalOf(soldBy(id)),
    commission: cents(sum(soldBy(id), sale => sale.commission)),
  });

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

  const checkName = (list: readonly { id: number; name: string }[], id = 0, name = '') => {
    if (!name.trim()) refuse('A name is needed');
    if (list.some(one => one.id !== id && one.name.toLowerCase() === name.toLowerCase()))
      refuse(`There is a ${name} already`);
  };
  /** Changes the record with this id, or adds one. */
  const keep = <T extends { id: number }>(
    list: T[],
    entry: Omit<T, 'id'> & { id?: number },
    what: string,
  ) => {
    if (entry.id) Object.assign(byId(list, entry.id, what), entry);
    else list.push({ ...entry, id: nextId(list) } as T);
    return {};
  };

  /** Takes a record of today out of the books: an earlier day was counted with it. */
  const takeBack = <T extends { id: number; at: string }>(list: T[], id: number, what: string) => {
    const record = byId(list, id, what);
    if (!isOn(day())(record)) refuse(`Only a ${what} of today can be taken back`);
    list.splice(list.indexOf(record), 1);
    return record;
  };

  return [
    on(calls.butcherySaleRecord, ({ queued_at, uuid: _, ...entry }, who) => {
      if (!(entry.weight_kg > 0)) refuse('How much was sold?');
      if (entry.payment === 'credit') byId(customers, entry.customer_id, 'customer');
      return saleLine(records.sell({ ...entry, by: who.id }, queued_at));
    }),
    on(calls.butcherySaleBack, ({ id }, who) => {
      const { cut, weight_kg, amount } = saleLine(takeBack(sales, id, 'sale'));
      log(who.name, 'Sale', `Taken back: ${weight_kg}kg ${cut}, ${money(amount)}`);
      return {};
    }),
    on(calls.butcheryToday, () => {
      const today = newest(sales.filter(isOn(day())));
      return {
        ...totalsOf(day()),
        sale_count: today.length,
        sales: today.map(sale => ({ ...saleLine(sale), butcher: nameOf(sale.by) })),
      };
    }),
    on(calls.butcheryDay, ({ day: asked = day() }) => ({
      ...totalsOf(asked),
      date: formatDay(asked),
    })),
    on(calls.butcheryCloseDay, ({ cash_counted, mpesa_confirmed }, who) => ({
      variance: records.close(day(), cents(cash_counted + mpesa_confirmed), who.name),
    })),
    on(calls.butcheryVariance, () => {
      const days = records.closes.slice(-7).reverse();
      return {
        variance: cents(sum(days, one => one.variance)),
        days: days.map(({ day, ...close }) => ({ ...close, date: formatDay(day) })),
      };
    }),

    on(calls.butcheryAnimals, () => ({ animals })),
    on(calls.butcheryAnimalSave, entry => {
      checkName(animals, entry.id, entry.name);
      return keep(animals, { active: true, ...entry }, 'animal type');
    }),
    on(calls.butcheryCuts, () => ({
      cuts: cuts.map(cut => ({ ...cut, animal_type: animalName(cut.animal_type_id) })),
    })),
    on(calls.butcheryCutSave, (entry, who) => {
      checkName(cuts, entry.id, entry.name);
      byId(animals, entry.animal_type_id, 'animal type');
      if (!(entry.price_per_kg > 0)) refuse('A price is needed');
      log(who.name, 'Cut', `${entry.name}: ${money(entry.price_per_kg)} a kilo`);
      return keep(cuts, entry, 'cut');
    }),
    on(calls.butcheryCarcassReceive, ({ uuid: _, ...entry }, who) => {
      byId(animals, entry.animal_type_id, 'animal type');
      if (!(entry.weight_kg > 0 && entry.cost_per_kg > 0)) refuse('Weight and cost are needed');
      return { total_cost: records.receive(entry, who.name) };
    }),
    on(calls.butcheryCarcasses, () => ({
      carcasses: newest(carcasses).map(one => ({
        id: one.id,
        animal_type: animalName(one.animal_type_id),
        status: one.finished_at ? 'finished' : 'active',
        weight_kg: one.weight_kg,
        total_cost: cents(one.weight_kg * one.cost_per_kg),
        sold_kg: soldOf(one),
        remaining_kg: leftOf(one),
        waste_kg: wasteOf(one),
        yield_pct: share(soldOf(one), one.weight_kg),
      })),
    })),
    on(calls.butcheryCarcassFinish, ({ id }, who) => {
      const carcass = byId(carcasses, id, 'carcass');
      if (carcass.finished_at) refuse('This carcass was finished already');
      carcass.finished_at = now();
      const waste_kg = wasteOf(carcass);
      log(who.name, 'Carcass', `Finished with ${waste_kg}kg of waste`);
      return { waste_kg };
    }),
    on(calls.butcheryYield, () => {
      const finished = newest(carcasses).filter(one => one.finished_at);
      return {
        avg_yield: share(
          sum(finished, soldOf),
          sum(finished, one => one.weight_kg),
        ),
        carcasses: finished.map(one => ({
          id: one.id,
          animal: animalName(one.animal_type_id),
          weight_kg: one.weight_kg,
          sold_kg: soldOf(one),
          waste_kg: wasteOf(one),
          yield_pct: share(soldOf(one), one.weight_kg),
        })),
      };
    }),

    on(calls.butcheryOwed, () => {
      const owing = customers
        .map(({ id, name, business_name }) => {
          const last = newest(sales.filter(sale => sale.customer_id === id))[0];
          const last_purchase = last ? formatDay(last.at) : '';
          return { id, name, business_name, owed: balanceOf(id), last_purchase };
        })
        .filter(({ owed }) => owed > 0)
        .sort((a, b) => b.owed - a.owed);
      return { total: cents(sum(owing, one => one.owed)), count: owing.length, customers: owing };
    }),
    on(calls.butcherySettle, ({ customer_id, amount, payment_method, owed }, who) => {
      const { name } = byId(customers, customer_id, 'customer');
      const balance = balanceOf(customer_id);
      if (owed !== balance) refuse(`${name} owes ${money(balance)} now. Look at it again.`);
      if (!(amount > 0)) refuse('Amount must be positive');
      records.repay({ customer_id, amount, method: payment_method, reference: '', at: now() });
      log(who.name, 'Customer', `${name} paid ${money(amount)}`);
      return {};
    }),
    on(calls.butcherySettleBack, ({ id }, who) => {
      const { customer_id, amount } = takeBack(repayments, id, 'payment');
      const { name } = byId(customers, customer_id, 'customer');
      log(who.name, 'Customer', `${name}: payment of ${money(amount)} taken back`);
      return {};
    }),
    on(calls.butcheryCustomers, () => ({
      customers: customers.map(one => ({ ...one, balance: balanceOf(one.id) })),
    })),
    on(calls.butcheryCustomerSave, entry => {
      // Two people may have one name.
      checkName(
        customers.filter(one => one.phone === entry.phone),
        entry.id,
        entry.name,
      );
      return keep(customers, entry, 'customer');
    }),
    on(calls.butcheryCustomerStatement, ({ id }) => ({
      customer: { name: byId(customers, id, 'customer').name, balance: balanceOf(id) },
      purchases: newest(sales.filter(sale => sale.customer_id === id)).map(saleLine),
      payments: newest(repayments.filter(one => one.customer_id === id)).map(one => ({
        id: one.id,
        today: isOn(day())(one),
        method: records.paymentLabel(one.method),
        reference: one.reference,
        amount: one.amount,
      })),
    })),

    on(calls.butcheryDashboard, () => ({
      today: { ...totalsOf(day()), sale_count: sales.filter(isOn(day())).length },
      week: [...Array(7).keys()].flatMap(i => {
        const date = addDays(startOf('week'), i);
        const { total_kg: kg, total_revenue: revenue } = totalsOf(date);
        return date > day() ? [] : [{ day: formatDay(date), kg, revenue }];
      }),
    })),
    on(calls.butcheryProfit, ({ period }) => {
      const first = startOf(period);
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
      const spent = newest(expenses.filter(isThisMonth));
      return {
        expenses: spent.map(one => ({ ...one, date: formatDay(one.at) })),
        total: totalOf(spent),
      };
    }),
    on(
      calls.butcheryExpenseSave,
      (entry, who) => {
        if (!(entry.amount > 0)) refuse('Amount must be positive');
        expenses.push({ ...entry, id: nextId(expenses), at: now() });
        log(who.name, 'Expense', `${entry.description}: ${money(entry.amount)}`);
        return {};
      },
      'description',
    ),

    on(calls.butcheryCommissionRules, () => ({
      rules: rules.map(rule => {
        const cut = cuts.find(one => one.id === rule.cut_id);
        const animal_type = animalName(cut?.animal_type_id ?? rule.animal_type_id);
        return { ...rule, cut: cut?.name, animal_type };
      }),
    })),
    on(calls.butcheryCommissionSave, (entry, who) => {
      if (!(entry.rate >= 0)) refuse('The rate must be a number');
      const { id, cut_id, animal_type_id } = entry;
      const isSame = (one: typeof entry) =>
        one.cut_id === cut_id && (cut_id || one.animal_type_id === animal_type_id);
      if (rules.some(one => one.id !== id && isSame(one)))
        refuse('There is a rule for this already. Change that one.');
      log(who.name, 'Commission', `Rate of ${entry.rate}${entry.type === 'flat' ? '/kg' : '%'}`);
      return keep(rules, entry, 'rule');
    }),
    on(calls.butcheryCrew, () => ({
      staff: staff
        .map(({ id, name }) => ({ id, name, ...earningsOf(id) }))
        .filter(one => one.sales_amount > 0),
    })),
    on(calls.butcheryMySales, (_, who) => ({
      total_kg: earningsOf(who.id).sales_kg,
      total_amount: earningsOf(who.id).sales_amount,
      sales: newest(soldBy(who.id)).map(saleLine),
    })),
    on(calls.butcheryMyEarnings, (_, who) => earningsOf(who.id)),

    on(calls.butcherySettings, () => ({ settings: records.settings })),
    on(calls.butcherySettingsSave, (settings, who) => {
      Object.assign(records.settings, settings);
      log(who.name, 'Settings', 'Changed');
      return {};
    }),
    on(calls.butcheryAudit, () => ({
      entries: newest(records.audit).map(({ at, ...entry }) => ({
        ...entry,
        timestamp: moment(at),
      })),
    })),
  ];
}
