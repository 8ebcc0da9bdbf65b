/*
 * Answers the office's calls: expenses, profit and margin, tax, routes and trips, messages,
 * settings and the audit trail. The reports share one reckoning, books, which adds up deliveries,
 * collections and expenses of a span, so that they agree with each other. Litres come from
 * records.balance, which keeps collected and delivered apart; buying prices are divided by the
 * first, selling prices by the second. The other handlers change the shared lists and settings in
 * place.
 */
import { addDays, dayOf, sum, today } from '../../src/kit/format';
import {
  dairyAudit,
  dairyExpenseSave,
  dairyExpenses,
  dairyMargin,
  dairyMessageSend,
  dairyMessages,
  dairyProfit,
  dairyRouteSave,
  dairyRoutes,
  dairySettings,
  dairySettingsSave,
  dairyTax,
  dairyTripSave,
  dairyTrips,
  type MessageEntry,
  type Period,
} from '../../src/verticals/dairy/office/calls';
import { type Span, thisMonth } from '../../src/verticals/dairy/periods';
import { byId, cents, day, nextId, now, on, percent, refuse, startOf, totalOf } from '../practice';
import { categoryOf, inSpan, litresOf, type Records, worthOf } from './records';

/**
 * Taken from revenue before any cost: on 100,000 it makes 5,000. The tax report rounds it once for
 * the total and once per buyer, so the buyers' sum can differ by a few cents.
 */
const WITHHELD = 0.05;

/** What goes out to farmers; the app only knows the fields. */
const TEXTS: Record<string, (fields: Record<string, string>) => string> = {
  collection_confirm: one =>
    `Received ${one.litres}L, band ${one.quality_band}, KSh ${one.rate}/L: KSh ${one.value}.`,
  payout_notice: one => `Your payout of KSh ${one.payout_amount} is on its way, ${one.date}.`,
  quality_warning: one => `Your milk tested as band ${one.quality_band}. Please cool it early.`,
  meeting: one =>
    `Farmers' meeting on ${one.meeting_date} at ${one.meeting_time}, ${one.meeting_location}.`,
  price_change: one => `From ${one.date} a litre pays KSh ${one.rate}.`,
};

/**
 * A week is today and the six days before it, seven in all, and not the calendar week; the other
 * periods run from their own start to today.
 */
const spanOf = (period: Period): Span => ({
  date_from: period === 'week' ? day(6) : startOf(period),
  date_to: today(),
});

/**
 * Rounds to two decimals, so 100 over 30 gives 3.33. A whole of 0 gives 0 instead of NaN or
 * Infinity, as on a day without milk.
 */
const share = (part: number, whole: number) => (whole ? Number((part / whole).toFixed(2)) : 0);

export const office = (records: Records) =>
  [costs, reports, roads, writing, rules].flatMap(part => part(records));

/** What the centre spends. */
function costs(records: Records) {
  const { collections, expenses } = records;
  return [
    on(dairyExpenses, () => {
      const own = inSpan(expenses, thisMonth());
      const total = totalOf(own);
      // Spread over the litres collected, not those sold, so the figure doesn't move with losses
      // or late deliveries.
      const litres = litresOf(inSpan(collections, thisMonth()));
      return {
        expenses: own.map(one => ({ ...one, category_label: categoryOf(one.category) })).reverse(),
        summary: { total, count: own.length, cost_per_litre: share(total, litres) },
      };
    }),
    on(
      dairyExpenseSave,
      (entry, who) => {
        // The negated test also refuses NaN, which amount <= 0 would let through.
        if (!(entry.amount > 0)) refuse('Enter amount');
        records.spend(entry, who);
        return { amount: entry.amount };
      },
      'category',
      'amount',
    ),
  ];
}

/** What it earns. */
function reports(records: Records) {
  const { collections, deliveries, expenses, buyers } = records;

  /** All that came in and went out in a span, of which every report is a part. */
  const books = (span: Span) => {
    const sold = inSpan(deliveries, span);
    const spent = inSpan(expenses, span);
    const revenue = totalOf(sold);
    // The worth of all milk taken in during the span, whether its payout has been made or not.
    const farmer_cost = totalOf(inSpan(collections, span), worthOf);
    const costs = totalOf(spent);
    // Already contained in costs. Whoever shows it apart must subtract it from costs, as
    // expense_per_litre does, or it counts twice.
    const transport = sum(spent, one => (one.category === 'transport' ? one.amount : 0));
    const net_profit = cents(revenue - farmer_cost - costs);
    return { sold, spent, revenue, farmer_cost, costs, transport, net_profit };
  };
  return [
    on(
      dairyProfit,
      ({ period }) => {
        const span = spanOf(period);
        const { revenue, farmer_cost, costs, net_profit } = books(span);
        const { collected, delivered } = records.balance(span);
        return {
          ...span,
          revenue,
          farmer_cost,
          gross_profit: cents(revenue - farmer_cost),
          expenses: costs,
          net_profit,
          margin: percent(net_profit, revenue),
          gross_margin: percent(revenue - farmer_cost, revenue),
          avg_sell_price: share(revenue, delivered),
          avg_buy_price: share(farmer_cost, collected),
          litres_collected: collected,
          litres_sold: delivered,
        };
      },
      'period',
    ),
    on(dairyMargin, asked => {
      // Costs of a whole month on the milk of its first days would say nothing.
      const span = { date_from: day(29), date_to: today(), ...asked };
      const { sold, revenue, farmer_cost, costs, transport } = books(span);
      const { collected, delivered, lost, pct } = records.balance(span);
      // A litre sold carries the cost of what was lost, so that all margins make the profit.
      const cost = delivered ? (farmer_cost + costs) / delivered : 0;
      // With 100 litres bought for 4,500, costs of 500 and 80 litres delivered, cost is 5,000 / 80
      // = 62.5. The summary splits it up: 45 for the farmer, 56.25 - 45 = 11.25 for the loss and
      // 6.25 for transport and other expenses.
      const rate = share(farmer_cost, collected);
      const price = share(revenue, delivered);
      // Worked out from the unrounded price and cost and rounded once at the end; subtracting the
      // two rounded figures could be a cent off.
      const left = delivered ? cents(revenue / delivered - cost) : 0;
      return {
        avg_buy_price: rate,
        avg_sell_price: price,
        margin_per_litre: left,
        margin_pct: percent(left, price),
        total_litres: delivered,
        total_revenue: revenue,
        total_farmer_cost: farmer_cost,
        gross_profit: cents(revenue - farmer_cost),
        summary: {
          blended_farmer_rate: rate,
          transport_per_litre: share(transport, delivered),
          loss_per_litre: cents(share(farmer_cost, delivered) - rate),
          expense_per_litre: share(costs - transport, delivered),
          total_cost_per_litre: cents(cost),
          total_litres_collected: collected,
          total_litres_delivered: delivered,
          total_loss_litres: lost,
          loss_pct: pct,
          avg_revenue_per_litre: price,
          avg_margin_per_litre: left,
        },
        buyers: buyers
          .map(({ id, name }) => {
            const own = sold.filter(one => one.buyer_id === id);
            const litres = litresOf(own);
            const total = totalOf(own);
            // The buyer's whole margin, unlike the outer left, which is per litre. It uses the
            // unrounded cost, so that over all buyers the sum comes to revenue less farmer cost
            // and expenses, apart from rounding.
            const left = total - litres * cost;
            const sell_price = share(total, litres);
            return {
              buyer_id: id,
              buyer_name: name,
              name,
              revenue_per_litre: sell_price,
              sell_price,
              litres_delivered: litres,
              litres,
              margin_per_litre: share(left, litres),
              total_revenue: total,
              margin_total: cents(left),
              margin_pct: percent(left, total),
            };
          })
          .filter(one => one.litres_delivered > 0)
          .sort((a, b) => b.margin_per_litre - a.margin_per_litre),
      };
    }),
    on(dairyTax, () => {
      const span = thisMonth();
      const { sold, spent, revenue } = books(span);
      return {
        period_from: span.date_from,
        period_to: span.date_to,
        total_revenue: revenue,
        withholding_tax: cents(revenue * WITHHELD),
        kdb_levy_paid: sum(spent, one => (one.category === 'kdb_levy' ? one.amount : 0)),
        total_litres: records.balance(span).collected,
        buyer_invoices: buyers.flatMap(({ id, name }) => {
          // Each delivery counts as one invoice. A buyer without any this month is left out.
          const own = sold.filter(one => one.buyer_id === id);
          const total = totalOf(own);
          return own.length
            ? {
                buyer: name,
                total_amount: total,
                invoice_count: own.length,
                total_litres: litresOf(own),
                withholding: cents(total * WITHHELD),
              }
            : [];
        }),
      };
    }),
  ];
}

/** How the milk is fetched. */
function roads({ routes, farmers, trips, drive }: Records) {
  return [
    on(dairyRoutes, () =>
      routes.map(route => ({
        ...route,
        schedule: [route.pickup_am, route.pickup_pm].filter(Boolean).join(' and '),
        driver: route.driver_name,
        farmer_count: farmers.filter(farmer => farmer.location === route.name).length,
      })),
    ),
    on(
      dairyRouteSave,
      ({ route_id, ...entry }) => {
        if (route_id) {
          const route = byId(routes, route_id, 'route');
          // The farmers go with the name of their route.
          for (const farmer of farmers)
            if (farmer.location === route.name) farmer.location = entry.name;
          // Has to follow the loop: once the route bears its new name, its farmers could no longer
          // be found by the old one.
          Object.assign(route, entry);
        } else routes.push({ id: nextId(routes), ...entry });
        return { name: entry.name };
      },
      'name',
    ),
    on(dairyTrips, () => ({
      trips: trips.map(trip => ({ ...trip, route: byId(routes, trip.route_id).name })).reverse(),
    })),
    on(
      dairyTripSave,
      (entry, who) => {
        const { total_cost } = drive(entry, who);
        return { route: byId(routes, entry.route_id).name, total_cost };
      },
      'route_id',
    ),
  ];
}

function writing({ farmers, routes, messages }: Records) {
  // Anything but all and route is taken as a single farmer, found by id.
  const receivers = ({ recipient_type, farmer_id, route_id }: MessageEntry) =>
    farmers.filter(
      farmer =>
        recipient_type === 'all' ||
        (recipient_type === 'route'
          ? farmer.location === byId(routes, route_id, 'route').name
          : farmer.id === farmer_id),
    );

  return [
    on(dairyMessages, () =>
      messages.map(one => ({ ...one, to: one.farmer ?? one.route ?? 'All farmers' })).reverse(),
    ),
    on(
      dairyMessageSend,
      entry => {
        const { template, recipient_type, channel, custom_fields } = entry;
        const to = receivers(entry);
        if (!to.length) refuse('There is nobody to send it to');
        // A farmer without a phone counts as failed. Of ten receivers with three lacking a phone,
        // seven are sent and three failed, and the message still has the status sent; it is failed
        // only if nobody could be reached.
        const sent = to.filter(farmer => farmer.phone).length;
        // One entry stands for the whole sending. The entry is built before push runs, so an
        // unknown template is refused with nothing stored. Neither farmer nor route is set for a
        // message to all, which dairyMessages reads as All farmers.
        messages.push({
          id: nextId(messages),
          farmer: recipient_type === 'single' ? to[0]?.name : undefined,
          route: recipient_type === 'route' ? to[0]?.location : undefined,
          message_text: TEXTS[template]?.(custom_fields) ?? refuse('No such template'),
          sent_at: now(),
          template,
          channel,
          status: sent ? 'sent' : 'failed',
        });
        return { sent, failed: to.length - sent };
      },
      'template',
    ),
  ];
}

function rules({ settings, audit }: Records) {
  return [
    on(dairySettings, () => settings),
    on(dairySettingsSave, ({ deduction_cap_pct, ...entry }) => {
      const cap = Number(deduction_cap_pct);
      // Written so that NaN, from a cap that isn't a number, is refused along with values out of
      // range. Both 0 and 100 are allowed.
      if (!(cap >= 0 && cap <= 100)) refuse('The deduction cap is 0 to 100%');
      // The settings object is filled, not replaced, because dairySettings hands out this very
      // object. The cap goes in as a number, whatever form it came in.
      Object.assign(settings, entry, { deduction_cap_pct: cap });
      return {};
    }),
    on(
      dairyAudit,
      ({ days }) => {
        // Today is one of the days: 1 gives today alone, 7 gives today and the six days before.
        const from = addDays(today(), 1 - days);
        // The entries carry a time, so each is reduced to its day before it is compared. filter
        // makes a new list, and sort leaves the audit itself in its order.
        const entries = audit.filter(one => dayOf(new Date(one.date)) >= from).sort(byDate);
        return { count: entries.length, entries };
      },
      'days',
    ),
  ];
}

/**
 * Newest first: the later date, compared as text, goes to the front.
 */
const byDate = (a: { date: string }, b: { date: string }) => b.date.localeCompare(a.date);
