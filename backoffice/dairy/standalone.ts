/*
 * Serves the standalone app's calls from the same records that the other dairy handlers use.
 * Several saves are translated and passed on to the host's handlers through ask, so what those do
 * holds here as well; other calls read or change the records directly. Two things are kept in
 * closures here and not in the records: incomplete quality readings, and the choice of which
 * payout is on show. Because a payout is calculated while the handlers are being set up, calling
 * standalone already adds a draft to the books.
 */
import { formatDay, join } from '../../src/kit/format';
import { dairyDashboard, dairyFarmerSave } from '../../src/verticals/dairy/milk/calls';
import { dairyMargin, dairyRouteSave } from '../../src/verticals/dairy/office/calls';
import { dairyAdvanceIssue } from '../../src/verticals/dairy/payout/calls';
import { thisMonth } from '../../src/verticals/dairy/periods';
import { dairyQualityRecord } from '../../src/verticals/dairy/quality/calls';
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
import { categoryOf, inSpan, type Records } from './records';

/** Of those that have the figure. */
function average<T>(list: readonly T[], of: (item: T) => number | undefined) {
  // The divisor leaves out items without the figure, so 3.8, nothing and 4 give 7.8 / 2 = 3.9; sum
  // has to take the missing one as nothing. If none has it the result is undefined, since a 0
  // would look like a reading.
  const count = list.filter(item => of(item) !== undefined).length;
  return count ? cents(sum(list, of) / count) : undefined;
}

/** The dairy's standalone app asks for the same books in other words. */
export function standalone(records: Records, host: Handler[]) {
  const ask = askIn(host);
  return [churn, pay, trade].flatMap(part => part(records, ask));
}

/** Who brings the milk, and how good it is. */
function churn(records: Records, ask: Ask) {
  const { farmers, collections, rejections, tests, rates, buyers } = records;
  /** Tests without the two readings that decide the band. */
  const noted: { farmer_id: number; date: string; butterfat?: number; snf?: number }[] = [];
  return [
    on(
      calls.dairyStandaloneFarmerSave,
      ({ name, phone, route = '' }, who) => {
        // The form asks for less than the host's call takes, so the rest is filled in: no farmer
        // number, and payment by mpesa.
        const rest = { farmer_number: '', payment_method: 'mpesa' } as const;
        return ask(dairyFarmerSave, { farmer_id: 0, name, phone, location: route, ...rest }, who);
      },
      'name',
      'phone',
    ),

    on(calls.dairyStandaloneQuality, () => {
      const span = { date_from: day(29) };
      // Partial readings join the full tests, so a lone butterfat figure still counts in its
      // average and in the number of tests.
      const all = [...inSpan(tests, span), ...inSpan(noted, span)];
      return {
        avg_fat: average(all, one => one.butterfat),
        avg_snf: average(all, one => one.snf),
        rejections: inSpan(rejections, span).length,
        period: '30 days',
        farmers: farmers.flatMap(({ id, name }) => {
          const own = all.filter(one => one.farmer_id === id);
          const avg_fat = average(own, one => one.butterfat);
          const avg_snf = average(own, one => one.snf);
          // Partial readings have no band, so this looks at the full tests, and at all of them:
          // the band can be older than the 30 days shown. The last match is the newest because the
          // list runs from old to new.
          const band = tests.findLast(one => one.farmer_id === id)?.band.toUpperCase();
          return own.length
            ? { farmer_id: id, name, avg_fat, avg_snf, tests: own.length, band }
            : [];
        }),
      };
    }),
    on(
      calls.dairyStandaloneQualityRecord,
      ({ farmer_id, fat, snf, acidity }, who) => {
        const last = collections.findLast(one => one.farmer_id === farmer_id);
        // A full test needs a collection and both readings. It goes to the farmer's latest
        // collection, where the quality handler also resets the price if the milk is unpaid. The
        // check is against undefined, so a reading of 0 is not taken for a missing one.
        if (last && fat !== undefined && snf !== undefined) {
          const readings = { butterfat: fat, snf, acidity };
          ask(dairyQualityRecord, { collection_id: last.id, ...readings }, who);
        } else noted.push({ farmer_id, date: day(), butterfat: fat, snf });
        return {};
      },
      'farmer_id',
    ),
    on(calls.dairyStandaloneRates, (_, who) => {
      // Discounts are measured from band a: rates of 52, 48 and 44 give 0, 4 and 8.
      const base_rate = records.rateOf('a');
      return {
        base_rate,
        sell_rate: ask(dairyMargin, {}, who).avg_sell_price ?? 0,
        bands: rates.map(({ band, rate }) => ({
          band: band.toUpperCase(),
          description: { a: 'The best', b: 'Good', c: 'Thin' }[band],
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
  // The payout on show. It is the same object as in records.payouts, so a release made through the
  // records shows here as 'paid'. Its lines stay as calculated, whatever milk comes in meanwhile.
  let run = records.calculate(records.due());
  return [
    on(calls.dairyStandalonePayout, () => {
      const { id, lines, status, date_from, date_to } = run;
      return {
        id,
        period: [date_from, date_to].map(date => formatDay(date)).join(' – '),
        status: status === 'released' ? 'paid' : status,
        total_payout: totalOf(lines, line => line.net),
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
    on(calls.dairyStandalonePayoutCalculate, () => {
      // Once a payout is released, due moves on to the oldest half month with unpaid milk, so this
      // also brings the next payout on show.
      run = records.calculate(records.due());
      return {};
    }),

    on(calls.dairyStandaloneAdvances, () => {
      // Goes by what is still owed and not by the status, so advances that payouts do not touch
      // are listed too.
      const open = advances.filter(one => records.outstanding(one) > 0);
      return {
        advances: open
          .map(one => ({
            farmer_id: one.farmer_id,
            farmer_name: records.farmer(one.farmer_id).name,
            date: one.date,
            reason: one.reason,
            outstanding: records.outstanding(one),
            status: one.status,
          }))
          .reverse(),
        summary: {
          total_outstanding: totalOf(open, records.outstanding),
          farmer_count: new Set(open.map(one => one.farmer_id)).size,
        },
      };
    }),
    on(
      calls.dairyStandaloneAdvanceIssue,
      ({ farmer_id, amount, reason }, who) => {
        // Being other than 'fixed', this method takes up to 30% of a payout's gross, 300 of 1,000,
        // as far as the overall cap leaves room. The instalment of 0 then plays no part.
        const terms = {
          advance_type: 'advance',
          recovery_method: 'per_payout',
          instalment_amount: 0,
          deduction_cap_pct: 30,
        } as const;
        ask(dairyAdvanceIssue, { farmer_id, amount, ...terms }, who);
        // The reason is not passed to the host's call, so it is written on the newest advance
        // afterwards. This relies on the handler having put that advance at the end of the list by
        // then.
        Object.assign(advances.at(-1) ?? {}, { reason });
        return {};
      },
      'farmer_id',
      'amount',
    ),
  ];
}

/** Buyers, routes, costs, messages, and all of it at a glance. */
function trade(records: Records, ask: Ask) {
  const { farmers, collections, tests, buyers, routes, expenses, messages } = records;
  return [
    on(
      calls.dairyStandaloneBuyerSave,
      ({ name, phone = '', location, rate_per_litre = 0 }) => {
        // The form has no terms, so a new buyer starts with cash, which makes his deliveries due
        // on the day itself.
        const terms = { payment_terms: 'cash', delivery_type: 'cans' };
        const price = { contact_phone: phone, price_per_litre: rate_per_litre };
        buyers.push({ id: nextId(buyers), name, location, ...price, ...terms });
        return {};
      },
      'name',
    ),
    on(
      calls.dairyStandaloneRouteSave,
      ({ name, area, schedule, driver }, who) => {
        // A name already in use changes that route instead of adding a second. The call takes more
        // fields than the form has, so the route's current values are sent along; without them the
        // call would carry blanks.
        const known = routes.find(route => isSame(route.name, name));
        const { pickup_am = '', pickup_pm = '', vehicle_reg = '', distance_km = 0 } = known ?? {};
        // A single schedule text replaces both times: it fills the morning field and empties the
        // evening one. Without it the known times stay.
        const times = schedule ? { pickup_am: schedule, pickup_pm: '' } : { pickup_am, pickup_pm };
        const driver_name = driver ?? known?.driver_name ?? '';
        const entry = { name, ...times, driver_name, vehicle_reg, distance_km };
        ask(dairyRouteSave, { route_id: known?.id ?? 0, ...entry }, who);
        // The area is set after the call, which does not carry it. For a new route this relies on
        // the handler having added it at the end of the list.
        if (area) Object.assign(known ?? routes.at(-1) ?? {}, { area });
        return {};
      },
      'name',
    ),

    on(calls.dairyStandaloneExpenses, ({ days }) => ({
      expenses: inSpan(expenses, { date_from: day(days - 1) })
        .map(one => ({ ...one, category: categoryOf(one.category) }))
        .reverse(),
    })),

    on(
      calls.dairyStandaloneMessageSend,
      ({ to, body, channel }) => {
        const isNamed = (...names: (string | undefined)[]) => names.some(name => isSame(name, to));
        // The farmer number is accepted beside the name because two farmers can share a name. In
        // that case nothing is sent, and the refusal lists the numbers to choose from.
        const named = farmers.filter(one => isNamed(one.name, one.farmer_number));
        const route = routes.find(one => isNamed(one.name));
        if (named.length > 1)
          refuse(
            `${named.length} farmers are called ${to}: type ${join(...named.map(one => one.farmer_number))}`,
          );
        if (!named.length && !route && !isNamed('all', 'farmers', 'all farmers'))
          refuse(`No farmer, route or group is called ${to}. "All farmers" reaches everybody.`);
        const about = { template: 'Own words', message_text: body, channel, status: 'sent' };
        // Both stay undefined for a message to all farmers. A text that fits both a farmer and a
        // route sets both.
        const whom = { farmer: named[0]?.name, route: route?.name };
        messages.push({ id: nextId(messages), ...whom, sent_at: now(), ...about });
        return {};
      },
      'to',
      'body',
    ),

    on(calls.dairyStandaloneDashboard, (_, who) => {
      const { litres, rejected, month, alerts } = ask(dairyDashboard, undefined, who);
      // The pending payout is worked out from the milk as it is now, so it can differ from the
      // calculated payout on show, and no draft is stored for it. The recent list is a copy of the
      // last eight collections, so turning it round leaves the books in order.
      return {
        today_litres: litres,
        month_litres: month.litres,
        active_farmers: farmers.filter(one => one.status === 'active').length,
        pending_payout: totalOf(records.payoutLines(records.due()), line => line.net),
        avg_fat: average(inSpan(tests, thisMonth()), one => one.butterfat),
        loss_today: rejected,
        alerts: alerts.map(alert => alert.message),
        kpis: [{ label: 'Milk delivered this month', value: `${month.delivered}L`, strong: true }],
        recent: collections
          .slice(-8)
          .map(one => ({ ...one, farmer_name: records.farmer(one.farmer_id).name }))
          .reverse(),
      };
    }),
  ];
}
