/*
 * Plays a whole shop in memory and answers the merchant calls from it. One function seeds the
 * tables, defines helpers over them and returns handlers that on pairs with their calls. The
 * handlers share the closure's arrays: writes append a row or change one in place, and reads work
 * out totals, debts and customers afresh, so a void or a payment shows in the next answer. Debts
 * have no table of their own but are numbered by position among the credit sales, so the log may
 * only grow at its end.
 */
import { may } from '../src/api/rights';
import { dayOf, daysBetween, formatDay, formatTime, money } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import {
  type Customer,
  type Debt,
  type Expense,
  type Job,
  type Method,
  merchantAddMember,
  merchantAddProduct,
  merchantConfig,
  merchantConsent,
  merchantContribute,
  merchantCreateGroup,
  merchantCreditMeter,
  merchantCustomers,
  merchantDebts,
  merchantExpense,
  merchantExpenses,
  merchantHistory,
  merchantJobs,
  merchantListing,
  merchantOffers,
  merchantOnboarding,
  merchantPayDebt,
  merchantProducts,
  merchantSale,
  merchantSavings,
  merchantToday,
  merchantUpdateJob,
  merchantUpdateProduct,
  merchantVoidSale,
  type Offer,
  type Product,
  type Sale,
  type SavingsGroup,
} from '../src/verticals/merchant/calls';
import { at, byId, cents, day, nextId, on, type Practice, refuse, startOf, sum } from './practice';

/**
 * The seeded sales carry no by, so they belong to nobody when a void asks who made them. voided is
 * absent until a sale is voided.
 */
interface Sold extends Omit<Sale, 'client_ref' | 'queued_at'> {
  id: number;
  at: string;
  by?: number;
  voided?: boolean;
}

/** A group as it is kept; its counts follow from who paid which round. */
interface Group extends Pick<SavingsGroup, 'id' | 'name' | 'amount' | 'frequency'> {
  round: number;
  members: { id: number; name: string; phone: string; cycles_paid: number[] }[];
}

/**
 * The loop runs from 40 down to 0, so the seed covers 41 dates. It has to reach back 30 days or
 * more for a customer to count as inactive_30.
 */
const DAYS = 40;
const TARGET_DAYS = 180;

/** Nobody has said what the shop pays for airtime. */
const PRODUCTS: Pick<Product, 'name' | 'sell_price' | 'buy_price'>[] = [
  { name: 'Sugar (1kg)', sell_price: 160, buy_price: 138 },
  { name: 'Maize flour (2kg)', sell_price: 190, buy_price: 168 },
  { name: 'Milk (500ml)', sell_price: 65, buy_price: 56 },
  { name: 'Bread', sell_price: 70, buy_price: 60 },
  { name: 'Rice (1kg)', sell_price: 180, buy_price: 150 },
  { name: 'Cooking oil (1l)', sell_price: 320, buy_price: 285 },
  { name: 'Eggs (tray)', sell_price: 450, buy_price: 400 },
  { name: 'Tea leaves', sell_price: 50, buy_price: 38 },
  { name: 'Soap bar', sell_price: 40, buy_price: 31 },
  { name: 'Beans (1kg)', sell_price: 170, buy_price: 140 },
  { name: 'Soda (300ml)', sell_price: 50, buy_price: 40 },
  { name: 'Matches', sell_price: 10, buy_price: 7 },
  { name: 'Airtime', sell_price: 100 },
];

const CUSTOMERS = [
  { name: 'Grace Wambui', phone: '0700 000 301' },
  { name: 'Peter Njoroge', phone: '0700 000 302' },
  { name: 'Mary Muthoni' },
  { name: 'Joseph Kiprop', phone: '0700 000 304' },
];
/** Came once, long ago. */
const STRANGER = { name: 'Jane Achieng', phone: '0700 000 305' };

const TIMES = ['07:10', '08:25', '09:40', '11:05', '13:30', '16:15', '18:20', '19:05'];
/** The sales that somebody still owes, or did for a while. */
const ON_CREDIT = [12, 90, 150, 210, 252];

const totalOf = ({ lines }: Pick<Sale, 'lines'>) =>
  sum(lines, line => line.quantity * line.unit_price);
/**
 * Doubles as a test: 0 is falsy and means nothing was taken on credit. A sale of 150 with 100 by
 * mpesa and 50 on credit gives 50.
 */
const creditOf = ({ payments }: Pick<Sale, 'payments'>) =>
  sum(payments, payment => (payment.method === 'credit' ? payment.amount : 0));
const dayAt = (record: { at: string }) => dayOf(new Date(record.at));

/** Some weeks of sales, oldest first. Today has only its morning. */
function history(products: Product[]): Sold[] {
  const sales: Sold[] = [];
  for (let daysAgo = DAYS; daysAgo >= 0; daysAgo--) {
    // Past days get 5 to 8 sales: 40 days ago gives 5 + 0, 39 days ago 5 + 3. Four days make 26,
    // so the past holds sales 1 to 260 and today 261 to 264.
    for (const time of TIMES.slice(0, daysAgo ? 5 + (daysAgo % 4) : 4)) {
      const id = sales.length + 1;
      // Fixed arithmetic, so the baskets are the same at each start. Sale 1, 40 days ago: 47 % 13
      // = 8 is one soap bar at 40, and 7 % 13 = 7 is two tea leaves at 50, together 140.
      const lines = [id * 7 + daysAgo, id * 5 + 2].map((pick, i) => {
        const { id: product_id, name, sell_price } = products[pick % products.length] as Product;
        return { product_id, name, quantity: i + 1, unit_price: sell_price };
      });
      const method: Method = ON_CREDIT.includes(id) ? 'credit' : id % 3 ? 'mpesa' : 'cash';
      // Every sixth sale has a name, and the ids in ON_CREDIT are all multiples of 6, so no seeded
      // debt lacks a debtor. Sale 90 gives 15 % 4 = 3, Joseph Kiprop.
      const named = id === 6 ? STRANGER : id % 6 === 0 ? CUSTOMERS[(id / 6) % 4] : undefined;
      const sale: Sold = {
        id,
        at: at(daysAgo, time),
        lines,
        payments: [],
        customer_name: named?.name,
        customer_phone: named?.phone,
      };
      sales.push({ ...sale, payments: [{ method, amount: totalOf(sale) }] });
    }
  }
  return sales;
}

/** The shop that guests try. */
export const practice: Practice = {
  name: 'Mama Njeri Shop',
  location: 'Kawangware',
  answers: merchant,
};

function merchant() {
  // The spread copies each entry, so updates change this shop's products and not the shared
  // PRODUCTS.
  const products = PRODUCTS.map((product, i) => ({ ...product, id: i + 1, active: true }));
  const log = history(products);
  // Debt 2 is the second credit sale, number 90: one tea leaves at 50 and two sodas at 50 make
  // 150, so 50 is still owed.
  const debtPayments = [{ debt_id: 2, amount: 100 }];
  const expenses: (Expense & { at: string; by?: number })[] = [
    { category: 'stock', amount: 3200, description: 'Flour and sugar', at: at(1, '10:00') },
    { category: 'transport', amount: 80, description: 'Matatu to the market', at: at(0, '06:40') },
  ];
  const shop = {
    trade_freetext: 'General shop',
    county: 'Nairobi',
    ward: 'Kawangware',
    reminder_template: 'Hi {name}, you owe {amount}.',
    agent_verified: true,
    active: false,
    accepts_diamonds: false,
    hours: 'Mon–Sat 7am–8pm',
    consent_granted: false,
  };
  const offers: Offer[] = [
    { title: 'Cooking oil (1l)', normal_price: 320, lusiva_price: 300, diamond_part: 20 },
  ];
  const jobs: Job[] = [
    {
      id: 1,
      description: 'Unload a delivery of flour',
      pay: 500,
      duration: '2 hours',
      starts_at: `${day(-1)} 06:00:00`,
      status: 'open',
    },
    { id: 2, description: 'Paint the shop front', pay: 1500, duration: '1 day', status: 'filled' },
  ];
  const groups: Group[] = [
    {
      id: 1,
      name: 'Soko Traders',
      amount: 500,
      frequency: 'weekly',
      round: 3,
      members: [
        { id: 1, name: 'Wanjiku Kamau', phone: '0700 000 001', cycles_paid: [1, 2, 3] },
        { id: 2, name: 'Grace Wambui', phone: '0700 000 301', cycles_paid: [1, 2, 3] },
        { id: 3, name: 'Peter Njoroge', phone: '0700 000 302', cycles_paid: [1, 2, 3] },
        { id: 4, name: 'Joseph Kiprop', phone: '0700 000 304', cycles_paid: [1, 2] },
      ],
    },
  ];

  // Sums and counts go through this view, which drops voided sales. Debts read log itself, because
  // their numbers need every row to stay in place.
  const sales = () => log.filter(sale => !sale.voided);
  const salesOn = (when: string) => sales().filter(sale => dayAt(sale) === when);
  const soldOn = (when: string) => sum(salesOn(when), totalOf);
  const spentToday = () => expenses.filter(expense => dayAt(expense) === day());
  const daysActive = () => new Set(sales().map(dayAt)).size;

  /** What a sale earned; nothing for products without a cost. */
  const marginOf = ({ lines }: Sold) =>
    sum(lines, ({ product_id, quantity, unit_price }) => {
      // The cost is the product's present one, the price that of the sale's line, so a new
      // buy_price also moves the margin of earlier sales. Two bags of sugar earn 2 * (160 - 138) =
      // 44. Airtime has no cost and adds 0, not its full price.
      const cost = byId(products, product_id, 'product').buy_price;
      return cost ? quantity * (unit_price - cost) : 0;
    });

  /** "grace  wambui" is the Grace Wambui who came before, as "ndungu" is Ndung'u. */
  const spelled = (name?: string) =>
    log.find(
      ({ customer_name: known }) => known && name && matches(known, name) && matches(name, known),
    )?.customer_name ?? name;

  /** The number that a customer gave last. */
  const phoneOf = (name?: string) =>
    log.findLast(sale => name && sale.customer_name === name && sale.customer_phone)
      ?.customer_phone;

  /** Every sale on credit is a debt of its own. */
  const debts = () =>
    log
      .filter(creditOf)
      .map((sale, i): Debt => {
        // Voided sales stay in up to here with an amount of 0, and the last filter drops them.
        // Were they removed before the numbering, voiding sale 12 would turn sale 90 into debt 1,
        // and the 100 paid on debt 2 would count for sale 150.
        const amount = sale.voided ? 0 : creditOf(sale);
        const paid = debtPayments.filter(payment => payment.debt_id === i + 1);
        return {
          id: i + 1,
          customer_name: sale.customer_name ?? '',
          customer_phone: phoneOf(sale.customer_name),
          amount,
          balance: cents(amount - sum(paid, payment => payment.amount)),
          days_outstanding: daysBetween(dayAt(sale), day()),
        };
      })
      .filter(debt => debt.balance > 0);

  // Names come in the order of their first sale; unnamed sales become '' and fall to
  // filter(Boolean). Names are compared exactly here, which is why a new sale is stored under the
  // spelling already known.
  const customers = () =>
    [...new Set(sales().map(sale => sale.customer_name ?? ''))]
      .filter(Boolean)
      .map((name): Customer => {
        const own = sales().filter(sale => sale.customer_name === name);
        const last = own.at(-1) as Sold;
        return {
          name,
          phone: phoneOf(name),
          visit_count: own.length,
          total_spent: sum(own, totalOf),
          total_owed: sum(
            debts().filter(debt => debt.customer_name === name),
            debt => debt.balance,
          ),
          last_seen: `${dayAt(last)} ${formatTime(last.at)}:00`,
          inactive_30: daysBetween(dayAt(last), day()) >= 30,
        };
      });

  // Works out the counts from the stored rounds. In the seeded round 3 three of four have paid, so
  // 3 * 500 = 1500 is collected. The payout goes by place in the list: (3 - 1) % 4 = 2 is Peter
  // Njoroge, and round 5 starts again at the first. Without members the index is NaN and the
  // payout member undefined.
  const groupView = ({ round, members, ...group }: Group): SavingsGroup => {
    const paid = members.filter(member => member.cycles_paid.includes(round));
    return {
      ...group,
      member_count: members.length,
      members: members.map((member, i) => ({
        ...member,
        position: i + 1,
        paid_this_cycle: paid.includes(member),
      })),
      current_cycle: round,
      paid_count: paid.length,
      collected_this_cycle: paid.length * group.amount,
      payout_member_id: members[(round - 1) % members.length]?.id,
    };
  };

  return [
    on(merchantProducts, () =>
      products
        .filter(product => product.active)
        .map(product => ({
          ...product,
          sale_count: sales().filter(({ lines }) =>
            lines.some(line => line.product_id === product.id),
          ).length,
        })),
    ),
    on(
      merchantAddProduct,
      ({ name, sell_price, buy_price }) => {
        // The negation also refuses NaN and a missing price, which sell_price <= 0 would let
        // through.
        if (!(sell_price > 0)) refuse('What does it cost?');
        const product = { id: nextId(products), name, sell_price, buy_price, active: true };
        products.push(product);
        return { product };
      },
      'name',
    ),
    on(merchantUpdateProduct, ({ id, ...change }) =>
      Object.assign(byId(products, id, 'product'), change),
    ),

    on(merchantSale, ({ lines, payments, customer_name, customer_phone, queued_at }, who) => {
      const sale = { lines, payments, customer_name: spelled(customer_name), customer_phone };
      if (!lines.length) refuse('There is nothing in this sale.');
      // Sums of fractions can miss by a hair in floating point, so only a gap above 0.01 is
      // refused.
      if (Math.abs(totalOf(sale) - sum(payments, payment => payment.amount)) > 0.01)
        refuse('The payments do not add up to the sale.');
      if (creditOf(sale) && !customer_name) refuse('Who is taking it on credit?');
      const id = nextId(log);
      // A sale that brings queued_at is dated by it, so it counts for that day and not for the day
      // it arrives.
      log.push({ ...sale, id, at: queued_at ?? new Date().toISOString(), by: who.id });
      return { id };
    }),
    on(merchantVoidSale, ({ sale_id }, who) => {
      const sale = byId(log, sale_id, 'sale');
      // Without the business right, people can void just the sales they made themselves.
      if (!may('business', who) && sale.by !== who.id) refuse('Somebody else made this sale.');
      // The row is marked and not removed, since taking it out would renumber the debts after it.
      sale.voided = true;
      return {};
    }),

    on(merchantToday, () => {
      const today = salesOn(day());
      // What the stock cost is already in the margin.
      const running = spentToday().filter(expense => expense.category !== 'stock');
      // spent includes stock, while profit takes off only the other expenses. In the seed the 80
      // for transport falls today and counts in both; the 3200 for stock was yesterday.
      return {
        sold: soldOn(day()),
        spent: sum(spentToday(), expense => expense.amount),
        profit: sum(today, marginOf) - sum(running, expense => expense.amount),
        comparison: `All of yesterday was ${money(soldOn(day(1)))}.`,
        has_no_cost_items: today.some(({ lines }) =>
          lines.some(line => !byId(products, line.product_id).buy_price),
        ),
      };
    }),
    on(merchantHistory, ({ period }) => {
      // Both numbers count days back from today. A period that began 6 days ago gives [6, 0] and
      // seven entries, day(6) to day(0); yesterday gives [1, 1] and a single one.
      const [first, last] =
        period === 'yesterday' ? [1, 1] : [daysBetween(startOf(period), day()), 0];
      const days = Array.from({ length: first - last + 1 }, (_, i) => ({
        date: formatDay(day(first - i)),
        sold: soldOn(day(first - i)),
      }));
      // toSorted copies, so days stays in date order for the answer. The search from the end finds
      // the smallest day that is not today; if there is none besides the best, neither name is
      // given.
      const [best, ...others] = days.toSorted((a, b) => b.sold - a.sold);
      // Today is not over yet.
      const worst = others.findLast(({ date }) => date !== formatDay(day()));
      if (!best || !worst) return { days };
      const name = ({ date, sold }: typeof best) => `${date}, ${money(sold)}`;
      return { days, best_day: name(best), worst_day: name(worst) };
    }),
    on(merchantExpenses, (_, who) => ({
      expenses: spentToday().filter(expense => may('day', who) || expense.by === who.id),
      total: sum(spentToday(), expense => expense.amount),
    })),
    on(merchantExpense, ({ category, amount, description }, who) => {
      if (!amount) refuse('How much was it?');
      // A negative amount is a correction: -80 would cancel the seeded transport in the sums.
      if (amount < 0 && !may('business', who)) refuse('Ask the manager to correct it.');
      expenses.push({ category, amount, description, at: new Date().toISOString(), by: who.id });
      return {};
    }),

    on(merchantDebts, () => ({
      debts: debts(),
      total_owed: sum(debts(), debt => debt.balance),
    })),
    on(merchantPayDebt, ({ debt_id, amount }) => {
      // debts() holds open debts only, so a settled or voided sale is not among them. With 50
      // open, 50 is accepted and 51 refused.
      const { balance } = byId(debts(), debt_id, 'debt');
      if (!(amount > 0) || amount > balance) refuse(`Only ${money(balance)} is still owed.`);
      debtPayments.push({ debt_id, amount });
      return { balance: cents(balance - amount) };
    }),
    on(merchantCustomers, customers),

    on(merchantCreditMeter, () => ({
      days_active: daysActive(),
      target_days: TARGET_DAYS,
      agent_verified: shop.agent_verified,
      eligible: daysActive() >= TARGET_DAYS,
      partners_live: false,
      consent_granted: shop.consent_granted,
    })),
    on(merchantConsent, ({ granted }) => {
      shop.consent_granted = granted;
      return {};
    }),
    on(merchantListing, change => {
      // Only switching the listing on depends on the agent; other changes go through unverified.
      if (change.active && !shop.agent_verified) refuse('An agent has to verify the shop first.');
      return { listing: Object.assign(shop, change) };
    }),
    on(merchantConfig, change => ({
      config: { ...Object.assign(shop, change), credit_meter_days: daysActive() },
    })),
    on(merchantOnboarding, ({ action, ...answers }) => Object.assign(shop, answers)),
    on(merchantOffers, change => {
      offers.push(...(change.offers ?? []));
      return { offers };
    }),

    on(merchantSavings, () => groups.map(groupView)),
    on(
      merchantCreateGroup,
      group => {
        groups.push({ ...group, id: nextId(groups), round: 1, members: [] });
        return {};
      },
      'name',
      'amount',
    ),
    on(
      merchantAddMember,
      ({ group_id, name, phone }) => {
        const { members } = byId(groups, group_id, 'group');
        // Joining at the end keeps the places of the others. The newcomer has paid nothing, so the
        // current round stays open until they do.
        members.push({ id: nextId(members), name, phone, cycles_paid: [] });
        return {};
      },
      'phone',
    ),
    on(merchantContribute, ({ group_id, member_id, unpay }) => {
      const group = byId(groups, group_id, 'group');
      const member = byId(group.members, member_id, 'member');
      // Taking the current round out first means that paying twice still stores it once. unpay
      // just leaves it out; earlier rounds are not touched.
      const others = member.cycles_paid.filter(round => round !== group.round);
      member.cycles_paid = unpay ? others : [...others, group.round];
      // The last contribution closes the round. When Joseph Kiprop pays round 3, all four have it:
      // round becomes 4 and the answer reports cycle 3 as complete. After that unpay works on
      // round 4.
      if (!group.members.every(one => one.cycles_paid.includes(group.round))) return {};
      group.round += 1;
      return { cycle_complete: true, cycle: group.round - 1, current_cycle: group.round };
    }),

    on(merchantJobs, asked => {
      // One call both posts and lists: a description makes it a post. The push comes before the
      // counting, so the counts include the new job.
      if ('description' in asked) jobs.push({ ...asked, id: nextId(jobs), status: 'open' });
      const count = (status: Job['status']) => jobs.filter(job => job.status === status).length;
      return {
        jobs: 'status' in asked ? jobs.filter(job => job.status === asked.status) : [],
        counts: { open: count('open'), filled: count('filled'), cancelled: count('cancelled') },
      };
    }),
    on(merchantUpdateJob, ({ id, status }) => {
      byId(jobs, id, 'job').status = status;
      return { status };
    }),
  ];
}
