/*
 * Answers the calls of a firm that bills clients a monthly fee with hours included, and charges
 * for hours beyond them. The firm, the time and the money are opened in that order, because time
 * needs the clients and money needs the hours to bill overage. Their records live in memory and
 * are shared by the handlers, which add to them or change them in place. Totals, arrears and
 * profits are worked out from them at each call. Days and months are text such as 2027-01-05 and
 * 2027-01, so they compare in order of time, and the firm's own today decides where new work and
 * payments belong.
 */
import type { Person } from '../src/core/staff';
import { addDays, dayOf, daysBetween, formatDay, spanFrom } from '../src/kit/format';
import type { Age, Client, Method, Settings } from '../src/verticals/retainer/calls';
import * as calls from '../src/verticals/retainer/calls';
import { byId, cents, nextId, on, type Practice, refuse, sum } from './practice';

export const practice: Practice = {
  name: 'Kamau & Otieno Advocates',
  location: 'Nairobi',
  answers: retainer,
};

interface Work {
  id: number;
  client_id: number;
  user_id: number;
  /**
   * The firm's day, which after midnight can still be the day before.
   */
  date: string;
  hours: number;
  description: string;
  category: string;
}

interface Bill {
  id: number;
  number: string;
  client_id: number;
  /** "2027-01" */
  period: string;
  /** The first month that it bills. It is an earlier one where that had no invoice. */
  from: string;
  due: string;
  /**
   * The fees of the months from the first to the last that it bills, added up. It is 0 where an
   * invoice carries overage alone.
   */
  retainer: number;
  /** What the fee covered when this was billed. */
  hours_included: number;
  /**
   * Counted as billed by unbilled, which takes these hours off before it bills more.
   */
  overage_hours: number;
  overage_amount: number;
}

interface Paid {
  id: number;
  client_id: number;
  amount: number;
  method: Method;
  reference: string;
  /**
   * The month of the oldest invoice still open when the money came, or the month of payment where
   * none was open. It is a label: openBills works from amounts alone.
   */
  period: string;
  date: string;
}

interface KeptClient extends Omit<Client, 'status'> {
  /**
   * The first month that openMonths takes while the client has no invoice.
   */
  since: string;
  /** The terms of past months that have no invoice yet, where they were changed since. */
  old: Record<string, Pick<Client, 'retainer_amount' | 'hours_included'>>;
}

const CLIENTS = [
  { name: 'Savanna Foods Ltd', contact: 'Lucy Chebet', fee: 80000, hours: 20, overage: 4000 },
  { name: 'Highland Tea Growers', contact: 'Samuel Kimani', fee: 60000, hours: 16, overage: 3500 },
  { name: 'Mwangaza Schools', contact: 'Esther Auma', fee: 45000, hours: 12, overage: 3000 },
  { name: 'Pwani Logistics', contact: 'Hassan Ali', fee: 50000, hours: 14, overage: 3000 },
  { name: 'Baraka Hardware', contact: 'Joseph Kariuki', fee: 6000, hours: 4, overage: 1000 },
];

/** What part of each client's fee came in for each of the last six months, this one last. */
const PAID = [
  [1, 1, 1, 1, 1, 1],
  [1, 1, 1, 1, 1, 0.5],
  [1, 1, 1, 0.4, 0, 0],
  [1, 1, 1, 1, 0, 0],
  [1, 1, 1, 1, 1, 0],
];

const WORK = [
  {
    client_id: 1,
    category: 'advisory',
    description: 'Supplier contract, advice on delivery terms',
    hours: 1.5,
  },
  {
    client_id: 5,
    category: 'meeting',
    description: 'Dispute with the landlord, meeting at the shop',
    hours: 4.5,
  },
  { client_id: 2, category: 'drafting', description: 'Lease for the new buying centre', hours: 2 },
  { client_id: 5, category: 'drafting', description: 'Letter to the landlord', hours: 2.75 },
  { client_id: 3, category: 'call', description: 'Call about staff contracts', hours: 0.25 },
  { client_id: 4, category: 'court', description: 'Mention at Milimani', hours: 1.25 },
  { client_id: 1, category: 'research', description: 'Labelling rules for exports', hours: 0.75 },
  { client_id: 4, category: 'travel', description: 'To Mombasa and back', hours: 3 },
  { client_id: 2, category: 'meeting', description: 'Board meeting', hours: 1.5 },
  { client_id: 3, category: 'admin', description: 'Filing of annual returns', hours: 0.5 },
];

/** What an hour of work should earn. */
const TARGET = 2000;
/** What a firm calls an attendant. */
const bookRole = (role = 'owner') => (role === 'attendant' ? 'associate' : role);
/**
 * Months back from this one, the oldest first. The position is also the index into a row of PAID,
 * so both must keep six entries.
 */
const MONTHS = [5, 4, 3, 2, 1, 0];

/**
 * Day 7 is still current, 8 to 30 is d30, 31 to 89 is d60, and 90 already starts d90.
 */
const ageOf = (late: number): Age =>
  late <= 7 ? 'current' : late <= 30 ? 'd30' : late < 90 ? 'd60' : 'd90';
const monthOf = (period: string) => formatDay(`${period}-01`, { month: 'short', year: 'numeric' });
const monthsOf = (from: string, to: string) =>
  from === to ? monthOf(to) : `${monthOf(from)} to ${monthOf(to)}`;
/**
 * Goes through a real date to get over the year's end: 2026-12 becomes 2027-01.
 */
const monthAfter = (period: string) => spanFrom(`${period}-01`, 'month', 1).slice(0, 7);
/**
 * Keeps one decimal: 1 of 3 gives 33.3. A whole of 0 gives 0 instead of a division by zero.
 */
const percent = (part: number, whole: number) =>
  whole ? Math.round((part / whole) * 1000) / 10 : 0;
const hoursOf = (list: { hours: number }[]) => cents(sum(list, ({ hours }) => hours));
const amountOf = (list: { amount: number }[]) => cents(sum(list, ({ amount }) => amount));
const totalOf = ({ retainer, overage_amount }: Bill) => cents(retainer + overage_amount);
/**
 * Adds up the hours for each person or client, in the order of the people given, and leaves out
 * those with none.
 */
const hoursBy = (
  list: Work[],
  people: { id: number; name: string }[],
  key: 'client_id' | 'user_id',
) =>
  people
    .map(({ id, name }) => ({ name, hours: hoursOf(list.filter(one => one[key] === id)) }))
    .filter(({ hours }) => hours);

/** Every figure follows from the time, the invoices and the payments. */
function retainer(staff: Person[]) {
  // These three must be opened in this order, as each takes what the ones before return. The
  // handlers below then share them.
  const firm = openFirm();
  const time = openTime(firm, staff);
  const money = openMoney(firm, time);
  return [
    ...clientAnswers(firm, time, money),
    ...timeAnswers(firm, time, staff),
    ...moneyAnswers(firm, money),
    ...officeAnswers(firm, time, staff),
  ];
}

/** Keeps the settings and the clients with their terms. */
function openFirm() {
  // Handed out as this one object and changed in place on saving, so today and bill go by new
  // values at once.
  const settings: Settings = {
    business_name: practice.name,
    paybill_number: '400300',
    invoice_prefix: 'KO',
    billing_cycle: 'monthly',
    grace_days: 7,
    default_overage_rate: 3000,
    day_rollover_hour: 4,
  };
  /** The firm's day goes on past midnight, until the rollover hour. */
  const today = () => {
    const now = new Date();
    // With a rollover hour of 4, work at 02:00 on the 10th belongs to the 9th. With 0 the firm's
    // day is the calendar day.
    return addDays(dayOf(now), now.getHours() < settings.day_rollover_hour ? -1 : 0);
  };
  // Counts back from the firm's day, so in the first hours of a new month it can still give the
  // old one.
  const month = (ago = 0) => spanFrom(today(), 'month', -ago).slice(0, 7);

  // The position gives the id, and WORK and PAID rely on it: client 1 is the first row here.
  const clients: KeptClient[] = CLIENTS.map(({ name, contact, fee, hours, overage }, i) => ({
    id: i + 1,
    name,
    contact_person: contact,
    phone: `0712 000 ${601 + i}`,
    email: i % 2 ? '' : `office${i + 1}@example.com`,
    retainer_amount: fee,
    hours_included: hours,
    overage_rate: overage,
    billing_cycle: 'monthly',
    cycle_start_day: 1,
    grace_days: 7,
    since: month(5),
    old: {},
  }));
  const nameOf = (id: number) => byId(clients, id).name;
  return { settings, today, month, clients, nameOf };
}
type Firm = ReturnType<typeof openFirm>;

/** Keeps the hours worked, and tells what they earn. */
function openTime({ today, month, clients, nameOf }: Firm, staff: Person[]) {
  const work: Work[] = [];
  // Work since the beginning of last month. Nobody works on Sundays.
  const first = `${month(1)}-01`;
  // Fills in work from the first of last month up to today, so bills for those two months can have
  // overage while older ones have none.
  for (let day = first, i = 0; day <= today(); day = addDays(day, 1)) {
    // On the last day of a week the next week begins tomorrow, which is how this finds Sundays.
    // Today is kept even then, so that there is work to show for it.
    if (spanFrom(day, 'week', 1) === addDays(day, 1) && day !== today()) continue;
    // Today always has the same four entries; the other days have one each.
    const entries = day === today() ? WORK.slice(0, 4) : [WORK[i++ % WORK.length]];
    for (const [n, entry] of entries.entries()) {
      if (!entry) continue;
      // Today's four entries go to four different people, because n moves the user on while i
      // stands still. On other days i has already moved on, so the first entry goes to user 2.
      work.push({ id: nextId(work), ...entry, user_id: ((i + n) % 4) + 1, date: day });
    }
  }

  const workOf = (client_id: number, period = month()) =>
    work.filter(one => one.client_id === client_id && one.date.startsWith(period));
  // Compares with month() at the time of the call, so the list starts anew when the firm's month
  // turns.
  const thisMonth = () => work.filter(({ date }) => date.startsWith(month()));
  /** Hours beyond what the fee of the month covers. */
  const overageOf = (
    { id, hours_included }: Pick<Client, 'id' | 'hours_included'>,
    period?: string,
  ) => cents(Math.max(0, hoursOf(workOf(id, period)) - hours_included));

  /** What the month earns, billed or not. */
  const earned = (client: KeptClient) => {
    // With 7.25 hours on 4 included, 3.25 are over. At a rate of 1000 that adds 3250 to a fee of
    // 6000, and the month earns 9250.
    const overage = cents(overageOf(client) * client.overage_rate);
    return { overage, total: cents(client.retainer_amount + overage) };
  };
  const profits = () =>
    clients.map(client => {
      const hours = hoursOf(workOf(client.id));
      const { total } = earned(client);
      // Compares what the month earns with what its hours should earn. A total of 9250 for 7.25
      // hours is 5250 short of 14500, an effective rate of 1276 an hour.
      const profit_loss = cents(total - hours * TARGET);
      return {
        id: client.id,
        name: client.name,
        verdict: !hours ? 'No time yet' : profit_loss < 0 ? 'Unprofitable' : 'Profitable',
        retainer: client.retainer_amount,
        hours,
        effective_rate: hours ? Math.round(total / hours) : 0,
        target_rate: TARGET,
        profit_loss,
      };
    });
  // Exactly 0 is not a loss, which agrees with the verdict above.
  const losing = () => profits().filter(({ profit_loss }) => profit_loss < 0);

  // Newest first, with names in place of ids. The copy matters where a caller still uses its list
  // in the old order.
  const showWork = (list: Work[]) =>
    [...list].reverse().map(({ client_id, user_id, ...one }) => ({
      ...one,
      client: nameOf(client_id),
      user: byId(staff, user_id).name,
    }));
  return { work, workOf, thisMonth, overageOf, earned, profits, losing, showWork };
}
type Time = ReturnType<typeof openTime>;

/** Keeps the invoices and the payments. */
function openMoney({ settings, today, month, clients, nameOf }: Firm, { workOf, overageOf }: Time) {
  const bills: Bill[] = [];
  const payments: Paid[] = [];
  // In the order they were billed. openBills spreads money in this order, and openMonths takes the
  // last one as the latest.
  const billsOf = (client_id: number) => bills.filter(one => one.client_id === client_id);
  const paymentsOf = (client_id: number) => payments.filter(one => one.client_id === client_id);

  /** A client's invoices with what is left to pay. Money pays for the oldest first. */
  const openBills = (client_id: number) => {
    // Starts with what the client has paid in total and uses it up bill by bill. With 100000 paid
    // on two bills of 60000, the first has 0 left and the second 20000. What remains after the
    // last bill is not returned here, so retainerStatement works it out as credit.
    let paid = amountOf(paymentsOf(client_id));
    return billsOf(client_id).map(bill => {
      const total = totalOf(bill);
      const used = Math.min(paid, total);
      paid = cents(paid - used);
      return { ...bill, total, left: cents(total - used) };
    });
  };
  const overdue = () =>
    clients
      .map(({ id, name }) => {
        // An invoice due today is not late yet. The first late one is the longest unpaid, and the
        // days overdue are counted from it.
        const late = openBills(id).filter(({ left, due }) => left && due < today());
        return {
          id,
          name,
          amount_due: cents(sum(late, ({ left }) => left)),
          days_overdue: late[0] ? daysBetween(late[0].due, today()) : 0,
          last_payment_date: paymentsOf(id).at(-1)?.date,
        };
      })
      .filter(({ amount_due }) => amount_due)
      .sort((a, b) => b.amount_due - a.amount_due);
  // Money past its due day. Invoices that are open but not yet due are left out, so this can be
  // less than what clients owe.
  const arrears = () => cents(sum(overdue(), ({ amount_due }) => amount_due));

  const monthly = (period = month()) => {
    const billed = cents(
      sum(
        bills.filter(one => one.period === period),
        totalOf,
      ),
    );
    // Goes by the day of payment and not by the month paid for, so the rate can pass 100 when old
    // debts come in.
    const collected = amountOf(payments.filter(({ date }) => date.startsWith(period)));
    return { billed, collected, rate_pct: percent(collected, billed) };
  };

  /** Overage that no invoice has yet. What came after the last one of a month stands on the next. */
  const unbilled = ({ id, hours_included, old }: KeptClient, period: string) => {
    const before = billsOf(id);
    // Overage is compared month by month, since hours left over in one month do not make up for
    // too many in another.
    const months = new Set(workOf(id, '').map(({ date }) => date.slice(0, 7)));
    const over = [...months].map(past => {
      const billed = before
        .filter(one => one.from <= past && past <= one.period && past < period)
        .at(-1);
      // A month billed earlier keeps the hours of its invoice, and a month without one keeps its
      // old terms. Otherwise a change of terms would alter the overage of months gone by.
      const covered = (billed ?? old[past])?.hours_included ?? hours_included;
      return past > period ? 0 : overageOf({ id, hours_included: covered }, past);
    });
    const billed = sum(before, ({ overage_hours }) => overage_hours);
    // Takes off the overage hours that stand on invoices. If 2 of them were billed and the month
    // has since grown to 3.25 over, 1.25 are left to bill. It stops at 0, so no invoice gives
    // hours back.
    return cents(Math.max(0, sum(over, hours => hours) - billed));
  };
  /** The months up to this one whose fee no invoice has yet. */
  const openMonths = ({ id, since }: KeptClient, period = month()) => {
    const last = billsOf(id).at(-1);
    const months: string[] = [];
    // After an invoice for 2026-11, a call for 2027-01 gives 2026-12 and 2027-01. The list is
    // empty when the last invoice reaches the period already.
    for (let next = last ? monthAfter(last.period) : since; next <= period; next = monthAfter(next))
      months.push(next);
    return months;
  };
  const bill = (client_id: number, period: string) => {
    const client = byId(clients, client_id, 'client');
    // Months and overage are both worked out before the new invoice is added, because it would
    // count as billed in either.
    const months = openMonths(client, period);
    const overage_hours = unbilled(client, period);
    // An invoice needs a fee or some overage. A month that has its invoice can thus get a second
    // one for hours logged later, with a retainer of 0.
    if (!months.length && !overage_hours)
      refuse(
        `${billsOf(client_id).at(-1)?.number} bills all of ${monthOf(period)} for ${client.name}`,
      );
    const id = nextId(bills);
    // A quarterly client pays from the start of the next quarter, others from their cycle day in
    // the billed month. With day 1 and 7 days of grace, 2027-01 is due on 2027-01-08.
    const start =
      client.billing_cycle === 'quarterly'
        ? spanFrom(`${period}-01`, 'quarter', 1)
        : `${period}-${String(client.cycle_start_day).padStart(2, '0')}`;
    const fresh = {
      id,
      number: `${settings.invoice_prefix}-${String(id).padStart(4, '0')}`,
      client_id,
      period,
      from: months[0] ?? period,
      due: addDays(start, client.grace_days),
      retainer: sum(months, past => (client.old[past] ?? client).retainer_amount),
      hours_included: client.hours_included,
      overage_hours,
      overage_amount: cents(overage_hours * client.overage_rate),
    };
    bills.push(fresh);
    return fresh;
  };
  // The period is looked up before the payment is added, so it names the invoice that this money
  // starts to pay. Once added, the payment could have closed that invoice already.
  const pay = (entry: Pick<Paid, 'client_id' | 'amount' | 'method' | 'reference'>, date: string) =>
    payments.push({
      ...entry,
      id: nextId(payments),
      date,
      period: openBills(entry.client_id).find(({ left }) => left)?.period ?? date.slice(0, 7),
    });

  const showPayments = (list: Paid[]) =>
    [...list].reverse().map(({ client_id, period, ...one }) => ({
      ...one,
      client: nameOf(client_id),
      period: monthOf(period),
    }));
  // Has the same shares of payment as openBills. An invoice paid in part still has the status
  // sent.
  const showBills = (client_id: number) =>
    openBills(client_id)
      .reverse()
      .map(({ id, number, from, period, total, left, overage_hours, overage_amount }) => ({
        id,
        number,
        client: nameOf(client_id),
        period: monthsOf(from, period),
        total,
        status: left ? 'sent' : 'paid',
        overage_hours,
        overage_amount,
      }));

  // Bills a month for a client and then pays for it, the oldest month first, so that pay finds the
  // invoice the money belongs to.
  MONTHS.forEach((ago, n) => {
    CLIENTS.forEach(({ fee }, i) => {
      // The last two have no invoice for this month yet.
      if (ago || i < 3) bill(i + 1, month(ago));
      const amount = fee * (PAID[i]?.[n] ?? 0);
      const date = [addDays(`${month(ago)}-04`, i), today()].sort()[0] ?? today();
      const method = i % 2 ? 'bank_transfer' : 'mpesa';
      // A part of 0 leaves no payment. This month's money is dated today: 80000 from the first
      // client and 30000, half the fee, from the second.
      if (amount)
        pay(
          { client_id: i + 1, amount, method, reference: i % 2 ? '' : `TA${ago}K7X${i}P2` },
          ago ? date : today(),
        );
    });
  });
  return {
    bills,
    payments,
    paymentsOf,
    openBills,
    overdue,
    arrears,
    monthly,
    openMonths,
    bill,
    pay,
    showPayments,
    showBills,
  };
}
type Money = ReturnType<typeof openMoney>;

function clientAnswers(firm: Firm, time: Time, money: Money) {
  const { settings, month, clients } = firm;
  const { work, workOf, overageOf, profits, losing, showWork } = time;
  const { paymentsOf, openBills, overdue, arrears, monthly, openMonths } = money;
  return [
    on(calls.retainerDashboard, () => ({
      clients_count: clients.length,
      collected_this_month: monthly().collected,
      arrears_total: arrears(),
      active_retainers: sum(clients, ({ retainer_amount }) => retainer_amount),
      hours_this_week: hoursOf(work.filter(({ date }) => date >= spanFrom(firm.today(), 'week'))),
      unprofitable_count: losing().length,
      alerts: [
        ...overdue().map(({ id, name, days_overdue }) => ({
          message: `${name} is ${days_overdue} days overdue`,
          client_id: id,
        })),
        ...clients
          .filter(client => overageOf(client))
          .map(client => ({
            message: `${client.name} is ${overageOf(client)} hours over the retainer`,
            client_id: client.id,
          })),
      ],
    })),
    on(calls.retainerClients, () => {
      // Worked out once for the whole list, since overdue goes through the invoices of all
      // clients.
      const late = overdue();
      return {
        clients: clients.map(client => {
          const { id, name, retainer_amount, hours_included } = client;
          // Takes the first and the last month still to bill. With one month the rest is empty and
          // from stands for both, and with none the field is undefined.
          const [from, ...more] = openMonths(client);
          return {
            id,
            name,
            retainer_amount,
            hours_included,
            status: late.some(one => one.id === id) ? 'overdue' : 'current',
            hours_this_month: hoursOf(workOf(id)),
            unbilled: from && monthsOf(from, more.at(-1) ?? from),
          };
        }),
      };
    }),
    on(
      calls.retainerClientCreate,
      entry => {
        // Capital letters do not make a different client.
        if (clients.some(({ name }) => name.toLowerCase() === entry.name.toLowerCase()))
          refuse(`${entry.name} is a client already`);
        // The client gets its own copy of these two, so saving other settings later does not
        // change the terms of clients already there.
        const { billing_cycle, grace_days } = settings;
        clients.push({
          ...entry,
          id: nextId(clients),
          billing_cycle,
          grace_days,
          cycle_start_day: 1,
          since: month(),
          old: {},
        });
        return { done: true };
      },
      'name',
    ),
    on(calls.retainerClient, ({ client_id }) => {
      const client = byId(clients, client_id, 'client');
      const { id, hours_included } = client;
      return {
        client: { ...client, status: overdue().some(one => one.id === id) ? 'overdue' : 'current' },
        profitability: {
          hours_this_month: hoursOf(workOf(id)),
          hours_included,
          overage_hours: overageOf(client),
          effective_rate: byId(profits(), id).effective_rate,
        },
        time_entries: showWork(workOf(id, '')),
        payments: money.showPayments(paymentsOf(id)),
        invoices: money.showBills(id),
      };
    }),
    on(calls.retainerTerms, ({ client_id, ...terms }) => {
      const client = byId(clients, client_id, 'client');
      // bill writes this day into the billed month, and day 28 is the last that every month has.
      if (terms.cycle_start_day < 1 || terms.cycle_start_day > 28)
        refuse('The cycle starts on a day from 1 to 28');
      const { retainer_amount, hours_included } = client;
      // Runs before the new terms are assigned, while the client still has the old ones. If terms
      // change twice before a month is billed, the first ones kept for it stay. This month is not
      // kept, so the new terms hold for it.
      for (const past of openMonths(client))
        if (past < month()) client.old[past] ??= { retainer_amount, hours_included };
      Object.assign(client, terms);
      return { done: true };
    }),
    on(calls.retainerStatement, ({ client_id }) => {
      const { name } = byId(clients, client_id, 'client');
      const open = openBills(client_id);
      // What was paid beyond the invoices: 100000 on a single invoice of 80000 gives a credit of
      // 20000.
      const credit = cents(
        amountOf(paymentsOf(client_id)) - sum(open, one => one.total - one.left),
      );
      // The latest billed comes first and is the one at index 0, which takes the credit. Its
      // balance can fall below 0, and its paid amount then includes the money paid ahead.
      const periods = [...new Set(open.map(({ period }) => period))].reverse().map((period, i) => {
        const list = open.filter(one => one.period === period);
        const billed = cents(sum(list, ({ total }) => total));
        // What was paid ahead stands with the last month.
        const balance = cents(sum(list, ({ left }) => left) - (i ? 0 : credit));
        const overage = cents(sum(list, one => one.overage_amount));
        const month = monthsOf(list[0]?.from ?? period, period);
        return { month, billed, paid: cents(billed - balance), overage, balance };
      });
      // Includes invoices not yet due, unlike the arrears. It is below 0 for a client in credit,
      // also where there are no invoices.
      const total_owed = cents(sum(open, ({ left }) => left) - credit);
      return { client: { name }, total_owed, periods };
    }),
    on(calls.retainerProfit, () => ({ clients: profits() })),
    on(calls.retainerUnprofitable, () => ({ clients: losing() })),
  ];
}

function timeAnswers({ today, clients }: Firm, time: Time, staff: Person[]) {
  const { work, workOf, thisMonth, showWork } = time;
  return [
    on(
      calls.retainerLog,
      (entry, who) => {
        const client = byId(clients, entry.client_id, 'client');
        if (!(entry.hours >= 0.25)) refuse('Hours must be at least 0.25');
        // Covers this person's work for all clients on the firm's day, as the limit of 24 hours is
        // for a person and not for a client.
        const day = work.filter(({ user_id, date }) => user_id === who.id && date === today());
        if (hoursOf(day) + entry.hours > 24) refuse('That makes more than 24 hours today');
        work.push({ ...entry, id: nextId(work), user_id: who.id, date: today() });
        // Read after the entry is added, so it takes the new hours into account. It goes below 0
        // once the month is over: 4 included and 7.25 worked leaves -3.25.
        const left = client.hours_included - hoursOf(workOf(client.id));
        return { success: true, retainer_remaining: cents(left) };
      },
      'description',
    ),
    on(calls.retainerMyTime, (_, who) => {
      const mine = thisMonth().filter(({ user_id }) => user_id === who.id);
      return {
        total_hours: hoursOf(mine),
        by_client: hoursBy(mine, clients, 'client_id'),
        entries: showWork(mine),
      };
    }),
    on(calls.retainerAllTime, () => ({
      by_staff: hoursBy(thisMonth(), staff, 'user_id'),
      by_client: hoursBy(thisMonth(), clients, 'client_id'),
      entries: showWork(thisMonth()),
    })),
    on(calls.retainerTimeByClient, () => ({
      clients: clients.map(({ id, name, hours_included }) => {
        const hours = hoursOf(workOf(id));
        // Without included hours there is nothing to divide by, so any work counts as 100 and none
        // as 0.
        const utilization_pct = hours_included ? percent(hours, hours_included) : hours ? 100 : 0;
        return { id, name, hours, retainer_hours: hours_included, utilization_pct };
      }),
    })),
  ];
}

function moneyAnswers({ today, month, clients }: Firm, money: Money) {
  const { bills, payments, paymentsOf, overdue, monthly, showPayments, showBills } = money;
  return [
    on(calls.retainerPayment, entry => {
      byId(clients, entry.client_id, 'client');
      if (!(entry.amount > 0)) refuse('Enter a valid amount');
      money.pay(entry, today());
      return { done: true };
    }),
    on(calls.retainerToday, () => {
      const list = payments.filter(({ date }) => date === today());
      const by = (method: Method) => amountOf(list.filter(one => one.method === method));
      return {
        total: amountOf(list),
        by_method: { mpesa: by('mpesa'), cash: by('cash'), bank_transfer: by('bank_transfer') },
        payments: showPayments(list),
      };
    }),
    on(calls.retainerRevenue, () => ({
      total_collected: monthly().collected,
      total_billed: monthly().billed,
      total_overage: cents(
        sum(
          bills.filter(({ period }) => period === month()),
          ({ overage_amount }) => overage_amount,
        ),
      ),
      by_client: clients.map(({ id, name }) => ({
        name,
        collected: amountOf(paymentsOf(id).filter(({ date }) => date.startsWith(month()))),
      })),
    })),
    on(calls.retainerArrears, () => ({ total: money.arrears(), clients: overdue() })),
    on(calls.retainerAging, () => {
      // A client stands whole in one group, chosen by its oldest late invoice, even if others are
      // newer. The four totals therefore add up to the arrears.
      const aged = (age: Age) => overdue().filter(one => ageOf(one.days_overdue) === age);
      const due = (age: Age) => cents(sum(aged(age), ({ amount_due }) => amount_due));
      return {
        totals: { current: due('current'), d30: due('d30'), d60: due('d60'), d90: due('d90') },
        current: aged('current'),
        d30: aged('d30'),
        d60: aged('d60'),
        d90: aged('d90'),
      };
    }),
    on(calls.retainerRate, () => ({
      ...monthly(),
      by_month: MONTHS.map(ago => ({
        month: monthOf(month(ago)),
        rate_pct: monthly(month(ago)).rate_pct,
      })),
    })),
    on(calls.retainerInvoices, () => ({
      invoices: clients.flatMap(({ id }) => showBills(id)).sort((a, b) => b.id - a.id),
    })),
    on(calls.retainerBill, ({ client_id, period_month }) => {
      if (!/^\d{4}-\d\d$/.test(period_month)) refuse('Write the month as 2026-08');
      // The answer is built from the invoice that was stored. Its first month can be earlier than
      // the one asked for, where months before had no invoice.
      const fresh = money.bill(client_id, period_month);
      const { number: invoice_number, retainer, overage_hours, overage_amount } = fresh;
      const period = monthsOf(fresh.from, fresh.period);
      const total = totalOf(fresh);
      return { invoice_number, period, retainer, overage_hours, overage_amount, total };
    }),
  ];
}

/** Keeps what the people cost, and the expenses. */
function officeAnswers(
  { settings, today, month, clients }: Firm,
  { thisMonth, earned }: Time,
  staff: Person[],
) {
  // Kept apart from the staff list by id, so costs do not become part of the person. Id 1 starts
  // at 4200 an hour and 58000 a month.
  const costs = new Map(
    staff.map(({ id }) => [
      id,
      { hourly_rate: 5000 - id * 800, monthly_cost: 70000 - id * 12000, available_hours: 160 },
    ]),
  );
  // Somebody who joined after the map was filled costs 0 until their terms are saved.
  const costOf = (id: number) =>
    costs.get(id) ?? { hourly_rate: 0, monthly_cost: 0, available_hours: 160 };
  const expenses = [
    { category: 'rent', amount: 35000, description: 'Office rent', recurring: true },
    { category: 'subscriptions', amount: 4500, description: 'Law reports', recurring: true },
    { category: 'transport', amount: 1200, description: 'Taxi to court', recurring: false },
  ].map((one, i) => ({ ...one, id: i + 1, date: today() }));
  // Built anew at each call, so that people who were added and roles that were changed show at
  // once.
  const colleagues = () =>
    staff.map(({ id, name, role }) => ({
      id,
      user_id: id,
      name,
      role: bookRole(role),
      ...costOf(id),
    }));
  /** The phone dates them, and may be a day ahead of the firm's day. */
  const spentThisMonth = () => expenses.filter(({ date }) => date >= month());

  return [
    on(calls.retainerPnl, () => {
      // Takes the fees of the clients as they stand, with or without an invoice, so this is what
      // the month earns and not what came in.
      const retainer_revenue = sum(clients, ({ retainer_amount }) => retainer_amount);
      const overage_revenue = cents(sum(clients, client => earned(client).overage));
      const revenue = cents(retainer_revenue + overage_revenue);
      const staff_cost = sum(colleagues(), ({ monthly_cost }) => monthly_cost);
      const spent = amountOf(spentThisMonth());
      // Staff count with their full monthly cost, whatever hours they logged. A revenue of 241000
      // less 160000 for staff leaves 81000, and after expenses of 40700 the net is 40300, a margin
      // of 16.7.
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
      staff: colleagues().map(({ id, name, role, available_hours }) => {
        const hours_logged = hoursOf(thisMonth().filter(({ user_id }) => user_id === id));
        const utilization_pct = percent(hours_logged, available_hours);
        return { id, name, role, hours_logged, hours_available: available_hours, utilization_pct };
      }),
    })),
    on(calls.retainerByClient, () => {
      // The sum of the same totals that the shares below are taken from. Shares are rounded one by
      // one, so they may miss 100 by a little.
      const all = sum(clients, client => earned(client).total);
      return {
        clients: clients
          .map(client => {
            const { total } = earned(client);
            return { id: client.id, name: client.name, total, share_pct: percent(total, all) };
          })
          .sort((a, b) => b.total - a.total),
      };
    }),
    on(calls.retainerExpenses, () => {
      // Total, categories and entries come from this one list, so they agree with each other.
      const list = spentThisMonth();
      const by_category: Record<string, number> = {};
      for (const { category, amount } of list)
        by_category[category] = cents((by_category[category] ?? 0) + amount);
      return { total: amountOf(list), by_category, expenses: [...list].reverse() };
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
      // A save without the hour passes the check as 0, and the assignment below then leaves the
      // stored hour as it was.
      const { day_rollover_hour: hour = 0 } = entry;
      if (hour < 0 || hour > 23) refuse('The rollover hour is from 0 to 23');
      Object.assign(settings, entry);
      return { done: true };
    }),
    on(calls.retainerStaff, () => ({ staff: colleagues() })),
    on(calls.retainerStaffSave, ({ user_id, role, hourly_rate, monthly_cost, ...entry }) => {
      const person = byId(staff, user_id, 'person');
      // Checked before anything is changed, so a refused save leaves both role and costs alone.
      if (person.owner && role !== 'owner') refuse('The owner stays the owner');
      // An attendant is shown as an associate, and the screen sends that word back. Comparing the
      // shown roles keeps attendant in the record unless the role was really changed.
      if (bookRole(person.role) !== role) person.role = role;
      // Replaces the whole entry, so the reports use the new costs for this month too, from their
      // next call on.
      costs.set(user_id, {
        hourly_rate,
        monthly_cost,
        available_hours: entry.available_hours_month,
      });
      return { done: true };
    }),
  ];
}
