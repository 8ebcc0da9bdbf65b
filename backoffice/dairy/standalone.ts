import { formatAmount, formatDay, humanize, join } from '../../src/kit/format';
import {
  dairyCollect,
  dairyDashboard,
  dairyFarmerSave,
  dairyFarmers,
} from '../../src/verticals/dairy/milk/calls';
import { dairyMargin, dairyRouteSave, dairyRoutes } from '../../src/verticals/dairy/office/calls';
import { dairyAdvanceIssue } from '../../src/verticals/dairy/payout/calls';
import { lastCycle, thisCycle, thisMonth } from '../../src/verticals/dairy/periods';
import { dairyQualityRecord, dairyReject } from '../../src/verticals/dairy/quality/calls';
import * as calls from '../../src/verticals/dairy/standalone/calls';
import {
  type Ask,
  askIn,
  cents,
  day,
  type Handler,
  isSame,
  nextId,
  now,
  on,
  refuse,
  sum,
  totalOf,
} from '../practice';
import { categoryOf, inSpan, litresOf, type Records, worthOf } from './records';

const FOUND: Record<calls.TestResult, { test_type: string; reason: string }> = {
  passed: { test_type: '', reason: '' },
  lactometer: { test_type: 'lactometer', reason: 'watered' },
  souring: { test_type: 'alcohol', reason: 'sour' },
};

const BANDS = {
  a: 'Fat 3.5% and SNF 8.5% or more',
  b: 'Fat 3% and SNF 8% or more',
  c: 'Anything below',
};

/** Of those that have the figure. */
function average<T>(list: readonly T[], of: (item: T) => number | undefined) {
  const count = list.filter(item => of(item) !== undefined).length;
  return count ? cents(sum(list, of) / count) : undefined;
}

const ofMonth = <T extends { date: string }>(list: readonly T[]) => inSpan(list, thisMonth());
const ownOf = <T extends { farmer_id: number }>(list: readonly T[], id: number) =>
  list.filter(one => one.farmer_id === id);

/** The half month to pay next: the last one until it is paid. */
const due = ({ payoutLines }: Records) =>
  payoutLines(lastCycle()).length ? lastCycle() : thisCycle();

/** The dairy's own app asks for the same books in other words. */
export function standalone(records: Records, host: Handler[]) {
  const ask = askIn(host);
  return [churn, pay, trade].flatMap(part => part(records, ask));
}

/** The milk, who brings it, and how good it is. */
function churn(records: Records, ask: Ask) {
  const { farmers, collections, rejections, tests, rates, buyers } = records;
  const bandOf = (id: number) => ownOf(tests, id).at(-1)?.band ?? 'b';
  /** Tests without the two readings that decide the band. */
  const noted: {
    farmer_id: number;
    date: string;
    result: string;
    butterfat?: number;
    snf?: number;
  }[] = [];
  return [
    on(
      calls.recordMilk,
      ({ result, litres, litres_rejected, ...entry }, who) => {
        const taken = { ...entry, quality_band: bandOf(entry.farmer_id) };
        if (!(litres_rejected > 0)) return ask(dairyCollect, { ...taken, litres }, who);
        const parts = { litres_rejected, litres_accepted: litres };
        ask(dairyReject, { ...taken, ...parts, ...FOUND[result], notes: '' }, who);
        return { amount: litres > 0 ? sum(collections.slice(-1), worthOf) : 0 };
      },
      'farmer_id',
      'litres',
    ),
    on(calls.listFarmers, (_, who) => ({
      farmers: ask(dairyFarmers, undefined, who).farmers.map(farmer => ({
        ...farmer,
        month_litres: litresOf(ownOf(ofMonth(collections), farmer.id)),
        band: bandOf(farmer.id),
      })),
    })),
    on(
      calls.saveFarmer,
      ({ name, phone, route = '' }, who) => {
        const rest = { farmer_number: '', payment_method: 'mpesa' } as const;
        return ask(dairyFarmerSave, { farmer_id: 0, name, phone, location: route, ...rest }, who);
      },
      'name',
      'phone',
    ),

    on(calls.readQuality, () => {
      const month = [...ofMonth(tests), ...ofMonth(noted)];
      const refused = ofMonth(noted).filter(one => /reject/i.test(one.result));
      return {
        avg_fat: average(month, one => one.butterfat),
        avg_snf: average(month, one => one.snf),
        rejections: ofMonth(rejections).length + refused.length,
        period: 'This month',
        farmers: farmers.flatMap(({ id, name }) => {
          const own = ownOf(month, id);
          const avg_fat = average(own, one => one.butterfat);
          const avg_snf = average(own, one => one.snf);
          const band = bandOf(id).toUpperCase();
          return own.length
            ? { farmer_id: id, name, avg_fat, avg_snf, tests: own.length, band }
            : [];
        }),
      };
    }),
    on(
      calls.recordTest,
      ({ farmer_id, fat, snf, lactometer, acidity, result = '' }, who) => {
        records.farmer(farmer_id);
        const last = ownOf(collections, farmer_id).at(-1);
        const density = lactometer && 1 + lactometer / 1000;
        if (last && fat !== undefined && snf !== undefined) {
          const readings = { butterfat: fat, snf, density, acidity };
          ask(dairyQualityRecord, { collection_id: last.id, ...readings }, who);
        } else noted.push({ farmer_id, date: day(), result, butterfat: fat, snf });
        return { farmer_id };
      },
      'farmer_id',
    ),
    on(calls.readRates, (_, who) => {
      const base_rate = records.rateOf('a');
      return {
        base_rate,
        sell_rate: ask(dairyMargin, thisMonth(), who).summary.avg_revenue_per_litre ?? 0,
        effective_date: '',
        bands: rates.map(({ band, rate }) => ({
          band: band.toUpperCase(),
          description: BANDS[band],
          rate,
          discount: base_rate - rate,
        })),
        buyer_rates: buyers.map(one => ({ buyer_name: one.name, rate: one.price_per_litre })),
      };
    }),
  ];
}

function pay(records: Records, ask: Ask) {
  const { advances } = records;
  const reasons = new Map<number, string | undefined>();
  let run = records.calculate(due(records));
  return [
    on(calls.readPayout, () => {
      const { id, lines, status, date_from, date_to } = run;
      const shown = (date: string) => formatDay(date, { day: 'numeric', month: 'short' });
      return {
        id,
        date_from,
        date_to,
        period: `${shown(date_from)} – ${shown(date_to)}`,
        status: status === 'released' ? 'paid' : status,
        total_payout: totalOf(lines, line => line.net),
        farmer_count: lines.length,
        gross_value: totalOf(lines, line => line.gross),
        total_advances: totalOf(lines, line => line.advances),
        total_inputs: totalOf(lines, line => line.inputs),
        farmers: lines.map(line => ({
          farmer_id: line.farmer_id,
          name: records.farmer(line.farmer_id).name,
          litres: line.litres,
          advance_deduction: line.advances,
          net_payout: line.net,
          status: line.payment_status,
        })),
      };
    }),
    on(calls.calculatePayout, () => {
      run = records.calculate(due(records));
      return { id: run.id };
    }),

    on(calls.listAdvances, () => {
      const open = advances.filter(one => records.outstanding(one) > 0);
      return {
        advances: open
          .map(({ id, farmer_id, date, amount, type, status, recovered }) => ({
            id,
            farmer_name: records.farmer(farmer_id).name,
            date,
            reason: reasons.get(id) ?? humanize(type),
            amount,
            outstanding: records.outstanding({ amount, recovered }),
            status,
          }))
          .reverse(),
        summary: {
          total_outstanding: totalOf(open, records.outstanding),
          farmer_count: new Set(open.map(one => one.farmer_id)).size,
        },
      };
    }),
    on(
      calls.issueAdvance,
      ({ farmer_id, amount, reason }, who) => {
        const terms = {
          advance_type: 'advance',
          recovery_method: 'per_payout',
          instalment_amount: 0,
          deduction_cap_pct: 30,
        } as const;
        const { farmer } = ask(dairyAdvanceIssue, { farmer_id, amount, ...terms }, who);
        reasons.set(nextId(advances) - 1, reason);
        return { farmer };
      },
      'farmer_id',
      'amount',
    ),
  ];
}

/** Buyers, routes, costs, messages, and all of it at a glance. */
function trade(records: Records, ask: Ask) {
  const { farmers, collections, tests, buyers, routes, expenses, messages } = records;
  const places = new Map<number, string | undefined>();
  const areas = new Map<number, string | undefined>();
  return [
    on(calls.listBuyers, () => ({
      buyers: buyers.map(({ id, name, contact_phone, price_per_litre }) => ({
        id,
        name,
        phone: contact_phone,
        location: places.get(id),
        rate_per_litre: price_per_litre,
      })),
    })),
    on(
      calls.saveBuyer,
      ({ name, phone = '', location, rate_per_litre = 0 }) => {
        const id = nextId(buyers);
        const terms = { payment_terms: 'cash', delivery_type: 'cans' };
        buyers.push({ id, name, contact_phone: phone, price_per_litre: rate_per_litre, ...terms });
        places.set(id, location);
        return { id };
      },
      'name',
    ),
    on(calls.listRoutes, (_, who) => ({
      routes: ask(dairyRoutes, undefined, who).routes.map(route => ({
        id: route.id,
        name: route.name,
        area: areas.get(route.id),
        schedule: [route.pickup_am, route.pickup_pm].filter(Boolean).join(' and '),
        driver: route.driver_name,
        farmer_count: route.farmer_count,
      })),
    })),
    on(
      calls.saveRoute,
      ({ name, area, schedule, driver }, who) => {
        const known = routes.find(route => isSame(route.name, name));
        const { id = nextId(routes), ...rest } = known ?? {};
        const entry = {
          route_id: known?.id ?? 0,
          pickup_am: '',
          pickup_pm: '',
          driver_name: '',
          vehicle_reg: '',
          distance_km: 0,
          ...rest,
          ...(schedule && { pickup_am: schedule, pickup_pm: '' }),
          ...(driver && { driver_name: driver }),
          name,
        };
        areas.set(id, area ?? areas.get(id));
        return ask(dairyRouteSave, entry, who);
      },
      'name',
    ),

    on(calls.listExpenses, ({ days }) => {
      const own = inSpan(expenses, { date_from: day(days - 1) });
      return {
        total: totalOf(own),
        expenses: own.map(one => ({ ...one, category: categoryOf(one.category) })).reverse(),
      };
    }),

    on(calls.listMessages, () => ({
      messages: messages
        .map(({ id, farmer, route, channel, sent_at, status }) => ({
          id,
          to: farmer ?? route ?? 'All farmers',
          channel,
          sent_at,
          status,
        }))
        .reverse(),
    })),
    on(
      calls.sendMessage,
      ({ to, body, channel }) => {
        const isNamed = (...names: (string | undefined)[]) => names.some(name => isSame(name, to));
        const named = farmers.filter(one => isNamed(one.name, one.farmer_number));
        const route = routes.find(one => isNamed(one.name));
        if (named.length > 1)
          refuse(`${named.length} farmers are called ${to}: type ${join(...named.map(numberOf))}`);
        if (!named.length && !route && !isNamed('all', 'farmers', 'all farmers'))
          refuse(`No farmer, route or group is called ${to}. "All farmers" reaches everybody.`);
        const id = nextId(messages);
        const sent_at = now();
        const about = { template: 'Own words', message_text: body, channel, status: 'sent' };
        messages.push({ id, farmer: named[0]?.name, route: route?.name, sent_at, ...about });
        return { id };
      },
      'to',
      'body',
    ),

    on(calls.readDashboard, (_, who) => {
      const { litres, rejected, month, alerts } = ask(dairyDashboard, undefined, who);
      const { amount, revenue = 0 } = month;
      const kes = (value: number) => `KES ${formatAmount(value)}`;
      const left = cents(revenue - amount);
      return {
        today_litres: litres,
        month_litres: month.litres,
        active_farmers: farmers.filter(one => one.status === 'active').length,
        pending_payout: totalOf(records.payoutLines(due(records)), line => line.net),
        avg_fat: average(ofMonth(tests), one => one.butterfat),
        loss_today: rejected,
        alerts: alerts.map(alert => alert.message),
        kpis: [
          { label: 'Milk sold this month', value: kes(revenue) },
          { label: 'Milk bought this month', value: kes(amount) },
          { label: 'Left', value: kes(left), strong: true, ink: left < 0 ? 'bad' : 'good' },
        ],
        recent: collections
          .slice(-8)
          .map(one => ({ ...one, farmer_name: records.farmer(one.farmer_id).name }))
          .reverse(),
      };
    }),
  ];
}

const numberOf = (farmer: { farmer_number?: string }) => farmer.farmer_number;
