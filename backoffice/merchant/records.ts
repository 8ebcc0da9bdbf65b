/*
 * Seeds and holds the tables that the shop's sections share. openRecords builds them anew at each
 * call, with a generated sales history, and hands out the arrays themselves, so a row that one
 * section pushes is there for the others. Sales are never taken out of log here; sales() is the
 * view without the voided ones.
 */
import type {
  Expense,
  Job,
  Method,
  Offer,
  Product,
  Sale,
  SavingsGroup,
} from '../../src/verticals/merchant/calls';
import { at, day, sum } from '../practice';

/** The shop's books: every figure on its screens follows from these tables. */

interface Sold extends Omit<Sale, 'client_ref'> {
  id: number;
  at: string;
  voided?: boolean;
}

/** A group as it is kept; its counts follow from who paid which round. */
export interface Group extends Pick<SavingsGroup, 'id' | 'name' | 'amount' | 'frequency'> {
  /**
   * Starts at 1 and is the round now being collected; the numbers in cycles_paid refer to it.
   */
  round: number;
  members: { id: number; name: string; phone: string; cycles_paid: number[] }[];
}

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

const DAYS = 40;
/**
 * In order of time, because a day takes its sales from the front and the log has to run oldest
 * first. The fullest day uses all eight.
 */
const TIMES = ['07:10', '08:25', '09:40', '11:05', '13:30', '16:15', '18:20', '19:05'];
/** The sales that somebody still owes, or did for a while. */
const ON_CREDIT = [12, 90, 150, 210, 252];

export const priceOf = ({ lines }: Pick<Sale, 'lines'>) =>
  sum(lines, line => line.quantity * line.unit_price);
/**
 * Callers also use it as a condition: a sale without credit gives 0, which is falsy.
 */
export const creditOf = ({ payments }: Pick<Sale, 'payments'>) =>
  sum(payments, payment => (payment.method === 'credit' ? payment.amount : 0));

/** Some weeks of sales, oldest first. Today has only its morning. */
function history(products: Pick<Product, 'id' | 'name' | 'sell_price'>[]): Sold[] {
  const sales: Sold[] = [];
  for (let daysAgo = DAYS; daysAgo >= 0; daysAgo--) {
    // The remainder varies the past days between 5 and 8 sales, and today gets the first 4 times,
    // up to 11:05.
    for (const time of TIMES.slice(0, daysAgo ? 5 + (daysAgo % 4) : 4)) {
      const id = sales.length + 1;
      // Two lines per sale, one piece of the first product and two of the second. Sale 90, 27 days
      // ago: 657 % 13 = 7 is tea leaves, 452 % 13 = 10 is soda, so 50 + 2 * 50 = 150.
      const lines = [id * 7 + daysAgo, id * 5 + 2].map((pick, i) => {
        const { id: product_id, name, sell_price } = products[pick % products.length] as Product;
        return { product_id, name, quantity: i + 1, unit_price: sell_price };
      });
      // Credit is tested first, since its ids are multiples of 3 as well and would otherwise come
      // out as cash.
      const method: Method = ON_CREDIT.includes(id) ? 'credit' : id % 3 ? 'mpesa' : 'cash';
      // Sale 6 is 39 days old and the only one for STRANGER, which makes that customer
      // inactive_30. Later multiples of 6 go round CUSTOMERS: 12 gives 2 % 4 = 2, Mary Muthoni.
      const named = id === 6 ? STRANGER : id % 6 === 0 ? CUSTOMERS[(id / 6) % 4] : undefined;
      sales.push({
        id,
        at: at(daysAgo, time),
        lines,
        payments: [{ method, amount: priceOf({ lines }) }],
        customer_name: named?.name,
        customer_phone: named?.phone,
      });
    }
  }
  return sales;
}

/**
 * Taken from the function, so a table added to its return value reaches the sections' parameter
 * type by itself.
 */
export type Records = ReturnType<typeof openRecords>;

export function openRecords() {
  // Copies, so that changing a product leaves PRODUCTS as it is for the next call.
  const products = PRODUCTS.map((product, i) => ({ ...product, id: i + 1, active: true }));
  /** Every sale, also those that were voided. */
  const log = history(products);
  // debt_id counts the credit sales in log from 1, so 2 is sale 90, with 150 - 100 = 50 still
  // open.
  const debtPayments = [{ debt_id: 2, amount: 100 }];
  const expenses: (Expense & { at: string })[] = [
    { category: 'stock', amount: 3200, description: 'Flour and sugar', at: at(1, '10:00') },
    { category: 'transport', amount: 80, description: 'Matatu to the market', at: at(0, '06:40') },
  ];
  const profile = {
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
  const posts: Job[] = [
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

  // A function and not a list, so that it filters anew at each use and sees sales pushed or voided
  // since.
  const sales = () => log.filter(sale => !sale.voided);
  return { products, log, sales, debtPayments, expenses, profile, offers, posts, groups };
}
