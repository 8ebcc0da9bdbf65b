/*
 * Takes payments, adjustments, terms, fees and expenses, and reports what is owed, collected and
 * earned. The handlers that write push into or change the shared arrays of the records, then add a
 * log line; the handlers that read ask the lookups of the records again, so nothing has to be
 * refreshed. Two measures of debt run side by side: owing counts what is due by today, while
 * balanceOf and billedTo take in fees of a later term too. Checks come before the first change in
 * each writing handler.
 */
import { money as shillings } from '../../src/kit/format';
import * as calls from '../../src/verticals/schooltransport/calls';
import { byId, day, digits, nextId, on, percent, refuse, sum, totalOf } from '../practice';
import { newest, type Records } from './records';

/**
 * The order matters: the arrears take the first age whose days are reached, so the oldest must
 * lead. A debt of 45 days fails 90 and 60 and lands in d30; current, at 0, catches the rest.
 */
const AGES: Record<calls.Age, number> = { d90: 90, d60: 60, d30: 30, current: 0 };

/** Terms, fees, what is paid and owed, and what the business earns. */
export function money(records: Records) {
  const { children, terms, fees, payments, expenses, settings } = records;
  const { log, routeName, balanceOf, billedTo, billedByNow, paidBy, feesOf, owing } = records;

  /** One line for each route, and one for children without a route where there are any. */
  const byRoute = <T>(line: (route: string, riders: typeof children) => T) =>
    [...records.routes.map(({ id }) => id), 0].flatMap(id => {
      const riders = children.filter(child => child.route_id === id);
      // The added 0 means no route and is falsy, so its line needs riders, while a real route
      // keeps its line even when nobody rides on it.
      return id || riders.length ? [line(routeName(id) || 'No route', riders)] : [];
    });
  const debts = () =>
    owing().map(({ child, amount, days }) => ({
      child_id: child.id,
      child: child.name,
      parent: child.parent_name,
      route: routeName(child.route_id),
      amount,
      days,
    }));
  // A part that is not due yet counts as billed only as far as it is paid. Of 12,500 in parts of
  // 4,167, 4,167 and 4,166 with the first one due and 6,500 paid, billed is 4,167 + 2,333 + 0 =
  // 6,500, a full rate.
  const collection = (list: typeof children) => {
    const billed = sum(list, ({ id }) => billedByNow(id));
    const collected = sum(list, ({ id }) => paidBy(id));
    return { billed, collected, rate: percent(collected, billed) };
  };
  /** A parent is known by the phone number. Those who left it at the country code are not one family. */
  const familyOf = ({ parent_phone, parent_name }: calls.ChildEntry) =>
    digits(parent_phone).length < 9 ? parent_name : digits(parent_phone);
  // Every family has at least one child, as its key comes from one, and families stand in the
  // order of their first child.
  const families = () =>
    [...new Set(children.map(familyOf))].map(family =>
      children.filter(child => familyOf(child) === family),
    );

  return [
    on(calls.transportPayment, ({ child_id, amount, method, reference }, who) => {
      const child = byId(children, child_id, 'child');
      // Written as a negation so that NaN and a missing amount are refused too; amount <= 0 would
      // let them through.
      if (!(amount > 0)) refuse('Enter a valid amount');
      payments.push({ child_id, amount, method, reference, day: day(), by: who.name });
      log(who, 'Payment', `${shillings(amount)} for <b>${child.name}</b>`);
      return { fee_balance: balanceOf(child_id) };
    }),
    on(calls.transportAdjustment, ({ child_id, adj_type, amount, reason }, who) => {
      const { name } = byId(children, child_id, 'child');
      const cap = settings.adjustment_cap;
      if (!(amount > 0)) refuse('Enter amount');
      // What was paid too much goes back whole.
      const isAhead = adj_type === 'refund' && amount <= -balanceOf(child_id);
      // A balance below 0 is money paid ahead. With 12,000 billed, 20,000 paid and a cap of 5,000,
      // a refund of 8,000 passes, but 8,001 meets the cap.
      if (amount > cap && !isAhead) refuse(`An adjustment is ${shillings(cap)} at most`);
      if (adj_type === 'refund') {
        // paidBy already has earlier refunds taken off, so repeated refunds cannot add up to more
        // than was paid.
        if (amount > paidBy(child_id)) refuse(`Only ${shillings(paidBy(child_id))} was paid`);
        // A refund is a payment below 0, so paidBy, revenue and balances follow without a case of
        // their own. Its own method keeps it on a separate line in by_method.
        const back = { method: 'refund', reference: reason, day: day(), by: who.name };
        payments.push({ child_id, amount: -amount, ...back });
      } else {
        // Less of what is billed ahead would leave as much overdue.
        const fee = fees.findLast(one => one.child_id === child_id && one.day <= day());
        // The discount lowers the fee itself, in place, and may bring it to 0 but not below. The
        // return also tells TypeScript that fee exists from here on.
        if (!fee || amount > fee.amount) return refuse(`Only ${shillings(fee?.amount)} was billed`);
        fee.amount -= amount;
      }
      const what = adj_type.replace('_', ' ');
      log(who, 'Adjustment', `${what} of ${shillings(amount)} for <b>${name}</b>. ${reason}`);
      return { fee_balance: balanceOf(child_id) };
    }),

    on(calls.transportTerms, () => ({
      terms: terms.map(term => ({
        ...term,
        is_current: term === records.currentTerm(),
        cycle: settings.default_fee_cycle,
      })),
    })),
    on(
      calls.transportTermSave,
      (term, who) => {
        if (term.end_date <= term.start_date) refuse('A term ends after it starts');
        // Names must differ because fees carry the name of their term, and the instalments are
        // grouped by it.
        if (terms.some(({ name }) => name === term.name)) refuse(`There is a ${term.name} already`);
        terms.push({ ...term, id: nextId(terms) });
        // currentTerm takes the last term that has started, so the shared array must stay in order
        // of start_date.
        terms.sort((a, b) => a.start_date.localeCompare(b.start_date));
        log(who, 'Term', `<b>${term.name}</b> added`);
        return {};
      },
      'name',
      'start_date',
      'end_date',
    ),
    on(calls.transportGenerate, ({ term_id }, who) => {
      const { name, start_date } = byId(terms, term_id, 'term');
      // The later of the two dates. A fee made in the middle of a term is due from today and not
      // overdue at once; one for a term that starts in 45 days is not owed until then.
      const from = [start_date, day()].sort()[1] ?? '';
      const riders = records.active();
      // Whoever has a fee for this term is left out, so a second run bills nobody twice. On the
      // opening tables Term 1 gives 1 new fee of 11,000 and 13 skipped.
      const open = riders.filter(
        ({ id, fee_amount }) =>
          fee_amount > 0 && !fees.some(fee => fee.child_id === id && fee.term_id === term_id),
      );
      for (const { id, fee_amount } of open)
        fees.push({ child_id: id, term_id, amount: fee_amount, day: from });
      log(who, 'Term', `${open.length} fees of <b>${name}</b> made`);
      return {
        generated_count: open.length,
        total_billed: sum(open, one => one.fee_amount),
        skipped: riders.length - open.length,
      };
    }),
    on(calls.transportInstalments, () => ({
      plans: children.flatMap(({ id, name }) => {
        const parts = records.partsOf(id);
        const next = parts.find(({ unpaid }) => unpaid > 0);
        // Shows just the term of the first unpaid part. Children who owe nothing, or whose fee
        // there is a single part, have no plan. An open part shows what is left of it: 4,000 of
        // 4,334, for example.
        const plan = parts.filter(({ term }) => term === next?.term);
        if (!next || plan.length < 2) return [];
        const instalments = plan.map(({ amount, unpaid, due_date }) => ({
          amount: unpaid || amount,
          due_date,
          paid: !unpaid,
        }));
        return [{ child: name, next_due: next.due_date, instalments }];
      }),
    })),

    on(calls.transportOwing, () => {
      const list = debts();
      return {
        total_owed: totalOf(list),
        count: list.length,
        children: list.map(one => ({ ...one, name: one.child, days_overdue: one.days })),
      };
    }),
    on(calls.transportPayments, () => ({
      total: totalOf(payments),
      payments: newest(payments).map(one => ({
        ...one,
        date: one.day,
        recorded_by: one.by,
        child: byId(children, one.child_id, 'child').name,
      })),
    })),
    on(calls.transportArrears, () => {
      const ages = Object.keys(AGES) as calls.Age[];
      const aged = debts().map(one => ({ ...one, age: ages.find(age => one.days >= AGES[age]) }));
      // Goes through all the ages, so one without debts still gets a 0 or an empty list.
      const each = <T>(of: (list: typeof aged) => T) =>
        Object.fromEntries(
          ages.map(age => [age, of(aged.filter(one => one.age === age))]),
        ) as Record<calls.Age, T>;
      return { buckets: each(totalOf), children_per_bucket: each(list => list) };
    }),
    on(calls.transportCollectionRate, () => {
      const { rate: rate_pct, ...all } = collection(children);
      const by_route = byRoute((route, riders) => {
        const { rate: rate_pct, ...one } = collection(riders);
        return { route, rate_pct, ...one };
      });
      return { rate_pct, ...all, by_route };
    }),
    on(calls.transportCollectionReport, () => ({
      ...collection(children),
      by_method: Object.fromEntries(
        [...new Set(payments.map(({ method }) => method))].map(method => [
          method,
          totalOf(payments.filter(one => one.method === method)),
        ]),
      ),
      by_route: byRoute((route, riders) => ({ route, ...collection(riders) })),
    })),
    on(calls.transportArrearsReport, () => {
      // Comes largest debt first from owing, which the cut to five worst_offenders relies on.
      const list = debts();
      return {
        total: totalOf(list),
        count: list.length,
        by_route: byRoute((route, riders) => ({
          route,
          amount: totalOf(list.filter(one => riders.some(({ id }) => id === one.child_id))),
        })).filter(({ amount }) => amount > 0),
        worst_offenders: list.slice(0, 5),
      };
    }),

    on(calls.transportParents, ({ status }) => ({
      parents: families()
        .map(family => ({
          phone: family[0]?.parent_phone ?? '',
          parent_name: family[0]?.parent_name ?? '',
          total_owed: totalOf(owing().filter(({ child }) => family.includes(child))),
          total_paid: sum(family, ({ id }) => paidBy(id)),
          children: family.map(({ name }) => name),
          billed: sum(family, ({ id }) => billedTo(id)),
        }))
        .filter(
          ({ total_owed, billed }) =>
            !status || (status === 'owing' ? total_owed > 0 : billed > 0 && !total_owed),
        ),
    })),
    on(calls.transportStatement, ({ parent_phone }) => {
      const family = families().find(
        ([one]) => one && familyOf(one) === digits(String(parent_phone)),
      );
      if (!family?.[0]) return refuse('No parent has this phone number');
      // Includes fees that are not due yet, so total_balance can be above what the owing list
      // shows for the same family.
      const total_billed = sum(family, ({ id }) => billedTo(id));
      const total_paid = sum(family, ({ id }) => paidBy(id));
      return {
        parent: family[0].parent_name,
        phone: family[0].parent_phone,
        total_billed,
        total_paid,
        total_balance: total_billed - total_paid,
        children: family.map(({ id, name, route_id }) => ({
          name,
          route: routeName(route_id),
          fees: feesOf(id),
          payments: records.paymentsOf(id),
        })),
      };
    }),

    on(calls.transportExpenses, () => ({
      total: totalOf(expenses),
      expenses: newest(expenses).map(one => ({ ...one, date: one.day })),
    })),
    on(
      calls.transportExpenseSave,
      ({ amount, ...entry }, who) => {
        if (!amount) return refuse('Enter the amount');
        expenses.push({ ...entry, amount, day: day() });
        log(who, 'Expense', `<b>${entry.name}</b>: ${shillings(amount)}`);
        return {};
      },
      'name',
    ),
    on(calls.transportProfit, () => {
      const revenue = totalOf(payments);
      // What the owner draws is no cost of the business. The opening tables spend 103,850, of
      // which 15,000 is drawn: 136,500 - 88,850 leaves a profit of 47,650.
      const spent = totalOf(expenses.filter(one => !one.is_owner_drawing));
      return {
        revenue,
        expenses: spent,
        profit: revenue - spent,
        margin: percent(revenue - spent, revenue),
        owner_drawings: totalOf(expenses) - spent,
        by_route: byRoute((route, riders) => ({ route, revenue: collection(riders).collected })),
      };
    }),
  ];
}
