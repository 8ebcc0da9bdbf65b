import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, money, spanFrom } from '../../src/kit/format';
import * as calls from '../../src/verticals/waste/calls';
import {
  byId,
  cents,
  day,
  nextId,
  on,
  type Practice,
  type Profile,
  refuse,
  startOf,
  sum,
} from '../practice';
import { DAILY_WAGE, GRACE_DAYS, monthOf, openRecords, WEEKDAYS } from './records';

export const practice: Practice = { name: 'Safi Collectors', location: 'Kahawa', answers: waste };

const written = (date: string) =>
  formatDay(date, { day: 'numeric', month: 'short', year: 'numeric' });

const isToday = ({ date }: { date: string }) => date === day();
/** What a person may see and take back: their own marks, or everybody's. */
const isTheirs = (who: Person) => (one: { by: number }) => may('day', who) || one.by === who.id;
const isThisMonth = ({ date }: { date: string }) => date >= startOf('month');

function waste(staff: Person[], profile: Profile) {
  const records = openRecords(staff);
  const { zones, households, invoices, payments, collections, expenses, trips } = records;
  const { nameOf, isRun, feeOf, pay, collect } = records;
  const reminded = new Set<string>();

  type Household = (typeof households)[number];
  const householdOf = (id: number) => byId(households, id, 'household');
  const zoneOf = (one: Household) => byId(zones, one.zone_id, 'zone').name;
  const byZone = (of: (zone: { id: number }) => number) =>
    Object.fromEntries(zones.map(zone => [zone.name, of(zone)]).filter(([, figure]) => figure));
  const newest = <T extends { date: string; id: number }>(list: readonly T[]) =>
    [...list].sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);
  const total = (list: readonly { amount: number }[]) => cents(sum(list, one => one.amount));
  const good = () => payments.filter(one => !one.taken_back);

  const billsOf = ({ id }: Household) => invoices.filter(one => one.household_id === id);
  const balanceOf = (one: Household) =>
    cents(
      total(billsOf(one)) - total(good().filter(({ household_id }) => household_id === one.id)),
    );
  /** Money pays the oldest bill first: what is still open, newest first. */
  const openBills = (one: Household) => {
    let left = Math.max(0, balanceOf(one));
    return [...billsOf(one)].reverse().flatMap(bill => {
      const open = Math.min(left, bill.amount);
      left = cents(left - open);
      return open > 0 ? [{ ...bill, amount: open }] : [];
    });
  };
  /** Nobody is late with a bill that was made a moment ago, whatever month it is for. */
  const isLate = ({ made }: { made: string }) => addDays(made, GRACE_DAYS) < day();
  const monthsOverdue = (one: Household) => openBills(one).filter(isLate).length;
  const statusOf = (one: Household) => (monthsOverdue(one) ? 'overdue' : 'active');
  const paidThrough = (one: Household) => {
    const last = billsOf(one).at(-1)?.date;
    if (!last) return '';
    const ahead = Math.floor(Math.max(0, -balanceOf(one)) / feeOf(one));
    const through = spanFrom(last, 'month', ahead - openBills(one).length);
    return through < one.joined ? '' : monthOf(through);
  };

  /** The newest bills that should be paid by now. */
  const lastBills = () => {
    const dates = invoices.filter(isLate).map(({ date }) => date);
    const last = dates.sort().at(-1);
    return invoices.filter(({ date }) => date === last);
  };
  const rateOf = ({ id }: { id: number }) => {
    const bills = lastBills().filter(one => householdOf(one.household_id).zone_id === id);
    const open = sum(bills, ({ household_id, date }) =>
      sum(
        openBills(householdOf(household_id)).filter(bill => bill.date === date),
        bill => bill.amount,
      ),
    );
    return bills.length ? Math.round(100 * (1 - open / total(bills))) : 100;
  };

  /** The first run since the last pickup that left this household out. */
  const missedSince = (one: Household, until = day()) => {
    const last = collections.reduce(
      (latest, { household_id, date }) =>
        household_id === one.id && date > latest ? date : latest,
      addDays(one.joined, -1),
    );
    const zone = byId(zones, one.zone_id, 'zone');
    const days = Math.min(60, daysBetween(last, until));
    return [...Array(Math.max(0, days)).keys()]
      .map(i => addDays(until, i + 1 - days))
      .find(date => isRun(zone, date));
  };
  const missed = (until = day()) =>
    households.flatMap(one => {
      const since = missedSince(one, until);
      return since ? [{ ...one, household: one.name, zone: zoneOf(one), since }] : [];
    });

  const zoneLine = (zone: (typeof zones)[number]) => ({
    ...zone,
    household_count: households.filter(one => one.zone_id === zone.id).length,
    collection_rate: rateOf(zone),
  });
  const arrears = () => {
    const owing = households
      .map(one => ({
        id: one.id,
        name: one.name,
        zone: zoneOf(one),
        gate_ref: one.gate_ref,
        zone_id: one.zone_id,
        months_overdue: monthsOverdue(one),
        balance: balanceOf(one),
      }))
      .filter(({ balance }) => balance > 0)
      .sort((a, b) => b.balance - a.balance);
    return {
      total: cents(sum(owing, one => one.balance)),
      by_zone: byZone(({ id }) =>
        cents(
          sum(
            owing.filter(one => one.zone_id === id),
            one => one.balance,
          ),
        ),
      ),
      households: owing.map(({ zone_id: _, ...one }) => one),
    };
  };

  const daysWorked = (id: number) =>
    new Set(collections.filter(one => one.by === id && isThisMonth(one)).map(({ date }) => date))
      .size;
  /** The owner takes what is left, not a wage. */
  const payOf = ({ id, owner }: Person) => {
    const daily_wage = owner ? 0 : DAILY_WAGE;
    const days_worked = daysWorked(id);
    return { daily_wage, days_worked, total: daily_wage * days_worked };
  };
  const crewPay = () =>
    staff.filter(one => !one.owner).map(one => ({ name: one.name, ...payOf(one) }));

  const checkHousehold = (entry: calls.HouseholdEntry, id?: number) => {
    if (!entry.name.trim()) refuse('A name is needed');
    byId(zones, entry.zone_id, 'zone');
    const twin = households.find(
      one =>
        one.id !== id &&
        one.zone_id === entry.zone_id &&
        one.name.toLowerCase() === entry.name.toLowerCase() &&
        one.gate_ref.toLowerCase() === entry.gate_ref.toLowerCase(),
    );
    if (twin) refuse(`${entry.name} is there already. Another gate or plot tells them apart.`);
  };
  const positive = (amount: number) => {
    if (!(amount > 0)) refuse('The amount must be more than 0');
  };

  return [
    on(calls.wasteDashboard, () => ({
      stats: {
        total_households: households.length,
        zones: zones.length,
        today_collections: collections.filter(isToday).length,
        today_money: total(good().filter(isToday)),
      },
      arrears_total: arrears().total,
      zone_rates: zones.map(zone => ({ zone: zone.name, rate: rateOf(zone) })),
      alerts: missed(day(1)).map(
        one =>
          `Missed on ${formatDay(one.since)}: ${[one.name, one.zone, one.gate_ref].filter(Boolean).join(', ')}`,
      ),
    })),

    on(calls.wasteZones, () => ({ zones: zones.map(zoneLine) })),
    on(calls.wasteZone, ({ zone_id }) => {
      const zone = byId(zones, zone_id, 'zone');
      return {
        zone: zoneLine(zone),
        households: households
          .filter(one => one.zone_id === zone.id)
          .map(one => ({
            name: one.name,
            gate_ref: one.gate_ref,
            status: statusOf(one),
            balance: balanceOf(one),
          })),
      };
    }),
    on(calls.wasteZoneSave, ({ id, crew_leader = '', ...entry }) => {
      positive(entry.fee_amount);
      if (!WEEKDAYS.some(name => entry.collection_days.toLowerCase().includes(name)))
        refuse('Write the collection days like "Mon, Thu"');
      if (zones.some(one => one.id !== id && one.name.toLowerCase() === entry.name.toLowerCase()))
        refuse(`There is a zone ${entry.name} already`);
      if (id) Object.assign(byId(zones, id, 'zone'), entry, { crew_leader });
      else zones.push({ id: nextId(zones), ...entry, crew_leader });
      return {};
    }),

    on(calls.wasteRoute, ({ zone_id }) => ({
      households: households
        .filter(one => one.zone_id === zone_id)
        .map(one => {
          const since = missedSince(one, day(1));
          return {
            id: one.id,
            name: one.name,
            gate_ref: one.gate_ref,
            status: statusOf(one),
            collected_today: collections.some(
              ({ household_id, date }) => household_id === one.id && date === day(),
            ),
            missed_since: since,
          };
        }),
    })),
    on(calls.wasteCollect, ({ household_id, queued_at }, who) => {
      const { id } = householdOf(household_id);
      const date = queued_at ? spanFrom(queued_at, 'day') : day();
      // Two people on one truck may both mark it.
      const isSame = (one: (typeof collections)[number]) =>
        one.household_id === id && one.date === date;
      if (!collections.some(isSame)) collect(id, who.id, date);
      return { id: collections.find(isSame)?.id };
    }),
    on(calls.wasteCollectBack, ({ id }, who) => {
      const pickup = byId(collections, id, 'pickup');
      if (!isTheirs(who)(pickup)) refuse('Somebody else marked this household');
      collections.splice(collections.indexOf(pickup), 1);
      return {};
    }),
    on(calls.wasteToday, (_, who) => {
      const today = collections.filter(isToday).filter(isTheirs(who));
      return {
        missed: missed().map(({ household, gate_ref, zone, since }) => ({
          household,
          gate_ref,
          zone,
          since: formatDay(since),
        })),
        stats: {
          total: today.length,
          by_zone: byZone(
            ({ id }) => today.filter(one => householdOf(one.household_id).zone_id === id).length,
          ),
        },
        collections: newest(today).map(({ id, household_id, by }) => ({
          id,
          household: householdOf(household_id).name,
          gate_ref: householdOf(household_id).gate_ref,
          zone: zoneOf(householdOf(household_id)),
          collected_by: nameOf(by),
        })),
      };
    }),
    on(calls.wasteMyCollections, (_, who) => {
      const mine = who.owner ? collections : collections.filter(({ by }) => by === who.id);
      const days = [...new Set(mine.map(({ date }) => date))].sort().reverse();
      return {
        days: days.map(date => ({
          date: formatDay(date),
          collected: mine.filter(one => one.date === date).length,
        })),
      };
    }),

    on(calls.wasteHouseholds, () => ({
      households: households.map(one => ({
        id: one.id,
        name: one.name,
        zone: zoneOf(one),
        zone_id: one.zone_id,
        gate_ref: one.gate_ref,
        phone: one.phone,
        status: statusOf(one),
        balance: balanceOf(one),
        fee: feeOf(one),
      })),
    })),
    on(calls.wasteHouseholdAdd, entry => {
      checkHousehold(entry);
      households.push({ ...entry, id: nextId(households), joined: day() });
      return {};
    }),
    on(calls.wasteHouseholdSave, ({ household_id, ...entry }) => {
      checkHousehold(entry, household_id);
      Object.assign(householdOf(household_id), entry);
      return {};
    }),
    on(calls.wasteHousehold, ({ household_id }) => {
      const one = householdOf(household_id);
      const own = <T extends { household_id: number; date: string; id: number }>(list: T[]) =>
        newest(list.filter(entry => entry.household_id === one.id)).slice(0, 6);
      return {
        household: {
          ...one,
          zone: zoneOf(one),
          fee: feeOf(one),
          status: statusOf(one),
          balance: balanceOf(one),
          paid_through: paidThrough(one),
          join_date: written(one.joined),
        },
        payments: own(payments).map(({ method, ...payment }) => ({
          ...payment,
          method: calls.METHODS.find(({ value }) => value === method)?.label ?? method,
          date: written(payment.date),
        })),
        collections: own(collections).map(({ id, by, date }) => ({
          id,
          collected_by: nameOf(by),
          date: written(date),
        })),
      };
    }),
    on(calls.wasteStatement, ({ household_id }) => {
      const one = householdOf(household_id);
      const bills = billsOf(one).map(({ date, amount }) => ({ date, what: 'Invoice', amount }));
      const paid = good()
        .filter(payment => payment.household_id === one.id)
        .map(({ date, amount }) => ({ date, what: 'Payment', amount: -amount }));
      return {
        household: one.name,
        balance: balanceOf(one),
        entries: [...bills, ...paid]
          .sort((a, b) => b.date.localeCompare(a.date))
          .map(entry => ({ ...entry, date: written(entry.date) })),
      };
    }),

    on(calls.wastePayment, ({ client_ref: _, ...entry }) => {
      const one = householdOf(entry.household_id);
      positive(entry.amount);
      pay({ ...entry, date: day() });
      return { household_balance: balanceOf(one) };
    }),
    on(calls.wastePaymentBack, ({ id }) => {
      const payment = byId(payments, id, 'payment');
      if (payment.taken_back) refuse('This payment was taken back already');
      payment.taken_back = true;
      return {};
    }),
    on(calls.wasteMoney, () => {
      const today = newest(good().filter(isToday));
      return {
        total: total(today),
        payments: today.map(({ household_id, amount, method, reference }) => ({
          household: householdOf(household_id).name,
          gate_ref: householdOf(household_id).gate_ref,
          zone: zoneOf(householdOf(household_id)),
          amount,
          method,
          reference,
        })),
      };
    }),
    on(calls.wasteArrears, arrears),
    on(calls.wasteAging, () => {
      const open = households.flatMap(openBills);
      const between = (from: number, to: number) =>
        total(
          open.filter(({ date }) => {
            const age = daysBetween(date, day());
            return age >= from && age <= to;
          }),
        );
      return {
        total: total(open),
        buckets: {
          '0-30 days': between(0, 30),
          '31-60 days': between(31, 60),
          '61-90 days': between(61, 90),
          'over 90 days': between(91, Number.POSITIVE_INFINITY),
        },
      };
    }),
    on(calls.wasteRates, () => ({
      month: monthOf(lastBills()[0]?.date ?? day()),
      zones: zones.map(zone => ({ zone: zone.name, rate: rateOf(zone) })),
    })),
    on(calls.wasteInvoice, () => {
      const month = startOf('month');
      const before = invoices.length;
      for (const one of households) {
        const last = billsOf(one).at(-1)?.date ?? spanFrom(one.joined, 'month', -1);
        for (let date = last; date < month; ) {
          date = spanFrom(date, 'month', 1);
          invoices.push({ household_id: one.id, date, amount: feeOf(one), made: day() });
        }
      }
      const written = invoices.slice(before);
      return { month: monthOf(month), invoices: written.length, total: total(written) };
    }),
    on(calls.wasteRemind, () => {
      const late = households.filter(one => statusOf(one) === 'overdue');
      const due = late.filter(({ id, phone }) => phone && !reminded.has(`${id} ${day()}`));
      for (const { id } of due) reminded.add(`${id} ${day()}`);
      return {
        sent: due.length,
        to: due.map(one => `${one.name}: ${money(balanceOf(one))}`),
        without_phone: late.filter(({ phone }) => !phone).map(({ name }) => name),
      };
    }),

    on(calls.wasteMyPay, (_, who) => payOf(who)),
    on(calls.wasteCrewPay, () => ({
      month: monthOf(day()),
      total: sum(crewPay(), one => one.total),
      crew: crewPay(),
    })),
    on(calls.wasteDisposal, () => {
      const month = newest(trips.filter(isThisMonth));
      return {
        this_month: { trips: month.length, fees: cents(sum(month, ({ fee }) => fee)) },
        trips: newest(trips).map(({ id: _, ...trip }) => ({ ...trip, date: written(trip.date) })),
      };
    }),
    on(calls.wasteDisposalAdd, trip => {
      trips.push({ ...trip, id: nextId(trips), date: day() });
      return {};
    }),
    on(calls.wasteExpenses, (_, who) => ({
      this_month: total(expenses.filter(isThisMonth)),
      expenses: newest(expenses)
        .filter(one => may('business', who) || isToday(one))
        .map(({ id: _, ...one }) => ({ ...one, date: written(one.date) })),
    })),
    on(calls.wasteExpenseAdd, entry => {
      positive(entry.amount);
      expenses.push({ ...entry, id: nextId(expenses), date: day() });
      return {};
    }),
    on(calls.wasteProfit, () => {
      const revenue = total(good().filter(isThisMonth));
      const spent = (category: string) =>
        total(expenses.filter(one => one.category === category && isThisMonth(one)));
      const expenses_by_category = {
        fuel: spent('fuel'),
        disposal: cents(sum(trips.filter(isThisMonth), ({ fee }) => fee)),
        wages: sum(crewPay(), one => one.total),
        maintenance: spent('maintenance'),
        other: spent('other'),
      };
      const total_expenses = cents(sum(Object.values(expenses_by_category), amount => amount));
      return {
        period: monthOf(day()),
        revenue,
        expenses_by_category,
        total_expenses,
        net: cents(revenue - total_expenses),
      };
    }),
    on(calls.wasteSettings, () => ({
      business: profile,
      billing_day: 1,
      grace_days: GRACE_DAYS,
      daily_wage: DAILY_WAGE,
    })),
  ];
}
