/*
 * Answers for a congregation from memory: its members and groups, funds and services, what people
 * gave and what they promised. congregation() opens the members first, then the giving, then the
 * pledges, because each needs the one before, and hands them to the functions that make the
 * handlers. The list of gifts is the one source of every sum: totals, pledge progress and reports
 * are worked out from it on each call, so a new or newly matched gift shows everywhere at once. A
 * gift without a fund stays out of the sums until it is matched; a voided one still appears in
 * lists but counts for nothing.
 */
import { type Person, roleIn } from '../src/core/staff';
import { daysBetween, parseDay, spanFrom } from '../src/kit/format';
import { matches } from '../src/kit/matches';
import type {
  Frequency,
  Fund,
  MemberEntry,
  Method,
  Period,
  Settings,
} from '../src/verticals/religious/calls';
import * as calls from '../src/verticals/religious/calls';
import {
  byId,
  cents,
  day,
  type Hire,
  isSame,
  nextId,
  on,
  type Practice,
  type Profile,
  percent,
  refuse,
  startOf,
  sum,
  totalOf,
} from './practice';

/**
 * The place in this list is the member's id, starting at 1. PLEDGES refers to these ids, and
 * openMembers picks some of them for special cases, so add new names at the end.
 */
const NAMES =
  'Grace Wanjiku,Peter Kamau,Agnes Atieno,Samuel Njoroge,Lucy Akinyi,Daniel Mutiso,Joyce Chebet,Hassan Otieno,Ruth Njeri,David Kiprono,Esther Muthoni,John Odhiambo,Mary Wambui,Paul Barasa,Naomi Jeptoo,Simon Kariuki,Faith Moraa,James Mwangi';
/**
 * Counts from Monday as 0, unlike getDay(), where 0 is Sunday.
 */
const DAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
/**
 * Seven entries, as in WAYS: both are picked with a remainder of 7, so change the length and the
 * divisor together.
 */
const AMOUNTS = [500, 1000, 200, 2500, 300, 1500, 750.5];
const WAYS: Method[] = ['cash', 'mpesa', 'cash', 'mpesa', 'bank_transfer', 'cash', 'other'];
/** So many days lie between the gifts of a pledge. */
const DAYS_BETWEEN: Record<Frequency, number> = {
  weekly: 7,
  monthly: 365 / 12,
  quarterly: 365 / 4,
  annually: 365,
  one_time: 1e6,
};

/**
 * Holds the promise alone. What was due and what came in is worked out by showPledge.
 */
interface Pledge {
  id: number;
  member_id: number;
  fund_id: number;
  /**
   * The amount of one instalment, not of the whole pledge.
   */
  amount: number;
  frequency: Frequency;
  /**
   * Gifts before this day do not count towards the pledge, and the first instalment falls due on
   * it.
   */
  start_date: string;
}
/**
 * No two rows share both member and fund, the rule that religiousPledge keeps for new ones.
 */
const PLEDGES: (Omit<Pledge, 'id' | 'start_date'> & { ago: number })[] = [
  { member_id: 1, fund_id: 3, amount: 1000, frequency: 'monthly', ago: 40 },
  { member_id: 2, fund_id: 3, amount: 5000, frequency: 'one_time', ago: 35 },
  { member_id: 4, fund_id: 1, amount: 200, frequency: 'weekly', ago: 30 },
  { member_id: 7, fund_id: 3, amount: 2500, frequency: 'quarterly', ago: 28 },
  { member_id: 9, fund_id: 4, amount: 500, frequency: 'monthly', ago: 20 },
  { member_id: 12, fund_id: 1, amount: 500, frequency: 'monthly', ago: 25 },
  { member_id: 15, fund_id: 5, amount: 300, frequency: 'weekly', ago: 14 },
];

/**
 * Every field of an entry is present here, if need be empty. The answers do not send `joined`
 * under that name: the member page calls it join_date.
 */
type Member = Required<MemberEntry> & { joined: string };

interface KeptGift {
  id: number;
  /** None for what was counted after a service. */
  member_id?: number;
  /** An M-Pesa payment may come without a member and a fund, and counts once it has them. */
  fund_id?: number;
  amount: number;
  method: Method;
  /**
   * A calendar day as text that sorts by time, so dates are compared as strings.
   */
  date: string;
  service_id?: number;
  reference?: string;
  /**
   * Its presence voids the gift, which stays in the list for the corrections page.
   */
  voided?: { reason: string; voided_by: string };
  /**
   * `by` is the id of the person who counted, and decides whose list of batches this belongs to.
   */
  batch?: { by: number; envelope_count: number };
}
/**
 * A gift that has its fund and so can be part of a sum. It may still be voided: counted() leaves
 * those out.
 */
type Counted = KeptGift & { fund_id: number };

export const practice: Practice = {
  name: 'Neema Community Church',
  location: 'Nakuru',
  answers: congregation,
};

const named = (names: string) => names.split(',').map((name, i) => ({ id: i + 1, name }));
const by = (list: Counted[], method: Method) => totalOf(list.filter(one => one.method === method));
/**
 * Counts people, not gifts, and skips gifts without a member: the ids 4, none and 4 make one
 * giver.
 */
const givers = (list: Counted[]) => new Set(list.flatMap(({ member_id }) => member_id ?? [])).size;
/**
 * Called for its refusal; NaN fails the comparison and is turned down as well.
 */
const positive = (amount: number) => amount > 0 || refuse('Enter a valid amount');
/**
 * Names are compared without case and outer spaces, so " choir" is refused beside "Choir".
 */
const fresh = (list: { name: string }[], name: string) => {
  if (!name.trim()) refuse('Enter a name');
  if (list.some(one => isSame(one.name, name))) refuse(`${name} is there already`);
};

type Target = { member_id?: number; fund_id?: number };
/** Gifts and pledges of the same member to the same fund. */
const isFor = (wanted: Target) => (one: Target) =>
  one.member_id === wanted.member_id && one.fund_id === wanted.fund_id;

function congregation(staff: Person[], profile: Profile, hire: Hire) {
  // What each of them does here; elsewhere they may do something else.
  for (const [i, role] of ['treasurer', 'counter', 'admin'].entries()) {
    // Skips the first person: the second becomes treasurer, the third counter and the fourth
    // admin. A shorter staff list just leaves roles unfilled.
    const person = staff[i + 1];
    // Keeps the roles held elsewhere and replaces just this one, on the person object that was
    // passed in.
    if (person) person.roles = { ...person.roles, religious: role };
  }
  const people = openMembers();
  const giving = openGiving(people, staff);
  const promises = openPledges(people, giving);
  return [
    ...memberAnswers(people, giving, promises),
    ...giftAnswers(people, giving),
    ...pledgeAnswers(people, giving, promises),
    ...reportAnswers(people, giving, promises),
    ...setupAnswers(people, giving, profile),
    ...teamAnswers(staff, hire),
  ];
}

/** Keeps the members and their groups. */
function openMembers() {
  const groups = named('Choir,Youth,Women’s fellowship,Ushers');
  const members = named(NAMES).map(({ id, name }): Member => {
    const [first_name = '', last_name = ''] = name.split(' ');
    // The ids spread the cases: 8 has no phone, 5, 10 and 15 have an email, 14 is inactive, 17 and
    // 18 are visitors. Multiples of 3 are in no group, while 5 is in group 2. Members 16 to 18
    // joined 1 to 3 days ago, the others 90 days per id, so that there are newcomers to report.
    return {
      id,
      first_name,
      last_name,
      notes: '',
      phone: id === 8 ? '' : `0712 000 7${String(id).padStart(2, '0')}`,
      email: id % 5 ? '' : `${first_name.toLowerCase()}@example.com`,
      status: id === 14 ? 'inactive' : id > 16 ? 'visitor' : 'active',
      group_ids: id % 3 ? [(id % 4) + 1] : [],
      joined: day(id > 15 ? id - 15 : id * 90),
    };
  });

  // Refuses an unknown id, so handlers also use it to check that a member exists.
  const nameOf = (id: number) => {
    const { first_name, last_name } = byId(members, id, 'member');
    return `${first_name} ${last_name}`;
  };
  return { members, groups, nameOf };
}
type Members = ReturnType<typeof openMembers>;

/** Keeps what was given, and the funds and services that it was given for. */
function openGiving({ members, nameOf }: Members, staff: Person[]) {
  // The second fund is the default, the one that counted offerings go to. A code is the first
  // three letters, as TIT for Tithe.
  const funds: Fund[] = named('Tithe,Offering,Building,Missions,Welfare').map(fund => ({
    ...fund,
    code: fund.name.slice(0, 3).toUpperCase(),
    is_default: fund.id === 2,
  }));
  const services = named('First service,Second service,Midweek prayers').map(({ id, name }) => ({
    id,
    name,
    day_label: id === 3 ? 'Wednesday' : 'Sunday',
    time: ['08:00', '10:30', '18:00'][id - 1],
  }));
  const gifts: KeptGift[] = [];
  // Runs from the oldest day to today, so ids rise with the dates.
  for (let ago = 40; ago >= 0; ago--) {
    const isSunday = parseDay(day(ago)).getDay() === 0;
    for (const { id } of members) {
      // Any remainder means no gift. On a Sunday this lets through the members whose id is a
      // multiple of 3, on other days about one in fourteen. Today has its own divisor, so that the
      // day is not empty: unless it is a Sunday, members 4, 8, 12 and 16 give.
      if ((id * 11 + ago * 3) % (isSunday ? 3 : ago ? 14 : 4)) continue;
      const method = WAYS[(id + ago) % 7] ?? 'cash';
      // Every field follows from the id and the day, so the pattern is the same at each start.
      // Today, if not a Sunday, member 4 gives 1000 by bank transfer to fund 5. A service is set
      // for Sundays only.
      gifts.push({
        id: gifts.length + 1,
        member_id: id,
        method,
        date: day(ago),
        fund_id: ((id + ago) % 5) + 1,
        amount: AMOUNTS[(id * 2 + ago) % 7] ?? 0,
        service_id: isSunday ? (id % 2) + 1 : undefined,
        reference: method === 'mpesa' ? `UA${ago}K${id}X7PQ` : undefined,
      });
    }
  }
  const REASONS = ['Entered twice', 'Wrong member', 'Wrong fund'];
  for (const [i, reason] of REASONS.entries()) {
    // Voids the gifts at places 5, 17 and 29, where there are that many.
    const gift = gifts[i * 12 + 5];
    if (gift) gift.voided = { reason, voided_by: staff[0]?.name ?? 'Treasurer' };
  }
  // Payments with neither member nor fund, for religiousUnmatched to list. They come after newer
  // gifts, so from here on the order of the list is no longer that of the dates.
  for (const { ago, ...gift } of [
    { ago: 6, amount: 1200, reference: 'UA6QW81ZT4' },
    { ago: 3, amount: 350.5, reference: 'UA3RT20LM9' },
    { ago: 1, amount: 5000 },
  ])
    gifts.push({ id: nextId(gifts), ...gift, method: 'mpesa', date: day(ago) });

  // How many days ago the last Sunday before today was. On a Sunday itself it is 7, so the batches
  // below never fall on today.
  const sunday = parseDay(day()).getDay() || 7;
  /** The offering of a service is cash of nobody's name, for the fund that gifts go to by default. */
  const keepBatch = (
    date: string,
    service_id: number,
    amount: number,
    batch: KeptGift['batch'],
  ) => {
    const fund_id = funds.find(({ is_default }) => is_default)?.id;
    // Without a member_id, show() calls it "Offering batch" and givers() leaves it out.
    gifts.push({ id: nextId(gifts), fund_id, amount, method: 'cash', date, service_id, batch });
  };
  // Three Sundays with two services each; on a Wednesday they lie 17, 10 and 3 days back. The
  // third staff member counts the first service and person 1 the second. The last batch is 8450 +
  // 2470 + 640 = 11560 in 12 envelopes.
  for (const i of [0, 1, 2])
    for (const [k, by] of [staff[2]?.id ?? 1, 1].entries())
      keepBatch(day(sunday + 14 - i * 7), k + 1, 8450 + i * 1235 + k * 640, {
        by,
        envelope_count: 9 + i + k,
      });

  // Throws for an unknown fund, which some handlers rely on as their check.
  const fundName = (id: number) => byId(funds, id, 'fund').name;
  // filter makes a new array, so reversing it does not disturb the stored gifts.
  const known = () => gifts.filter((gift): gift is Counted => Boolean(gift.fund_id)).reverse();
  // The sort keeps the order of equal dates, so within a day the gift entered last comes first,
  // thanks to the reversal in known().
  const newest = () => known().sort((a, b) => b.date.localeCompare(a.date));
  // What sums are made from: voided gifts are out, and both end days are in. The newest comes
  // first, which showPledge depends on.
  const counted = (from = '', to = day()) =>
    newest().filter(({ voided, date }) => !voided && date >= from && date <= to);
  const since = ({ period }: { period: Period }) => counted(startOf(period));
  // Ids are replaced by names, and the details of a batch or a voiding are held back. The
  // corrections page adds the latter again.
  const show = ({ member_id, fund_id, voided, batch, ...gift }: Counted) => ({
    ...gift,
    member_name: member_id ? nameOf(member_id) : 'Offering batch',
    fund_name: fundName(fund_id),
    state: voided ? 'voided' : 'confirmed',
  });
  // Funds that got nothing are left out, and the largest total comes first.
  const byFund = (list: Counted[]) =>
    funds
      .map(({ id, name }) => ({
        id,
        name,
        fund: name,
        total: totalOf(list.filter(({ fund_id }) => fund_id === id)),
      }))
      .filter(fund => fund.total > 0)
      .sort((a, b) => b.total - a.total);

  return { funds, services, gifts, keepBatch, fundName, newest, counted, since, show, byFund };
}
type Giving = ReturnType<typeof openGiving>;

/** Keeps what members promised. What came of it follows from their gifts. */
function openPledges({ nameOf }: Members, { counted, fundName }: Giving) {
  const pledges = PLEDGES.map(({ ago, ...pledge }, i) => ({
    id: i + 1,
    ...pledge,
    start_date: day(ago),
  }));
  /** What was due by now, and how much of it the member's gifts to that fund cover. */
  const showPledge = ({ member_id, fund_id, start_date, ...pledge }: Pledge) => {
    const dueBy = (date: string) => {
      // A one-time pledge has such a long interval that this stays below 1, so it falls due once.
      const gifts = daysBetween(start_date, date) / DAYS_BETWEEN[pledge.frequency];
      // One more than the full intervals, as the first instalment is due on the start day. Monthly
      // since 40 days: 40 / 30.42 gives 1, so 2 instalments. A start that is still ahead comes to
      // 0.
      return Math.max(0, Math.floor(gifts) + 1) * pledge.amount;
    };
    const own = counted(start_date).filter(isFor({ member_id, fund_id }));
    // Take 300 weekly since 14 days: 600 was due by yesterday and 900 is by today. With 700 given,
    // the due sum is 700 and nothing is outstanding; with 100 given it is 600, and 500 is
    // outstanding.
    const given = totalOf(own);
    // What falls due today is not late yet, but counts as soon as it is given.
    const due = cents(Math.max(dueBy(day(1)), Math.min(given, dueBy(day()))));
    // Money beyond what is due is not counted, so a generous giver cannot hide what others still
    // owe in the totals.
    const total_collected = Math.min(due, given);
    // The first is the latest, because counted() puts the newest first.
    const last = own[0]?.date;
    return {
      ...pledge,
      member_id,
      due,
      total_collected,
      member_name: nameOf(member_id),
      fund_name: fundName(fund_id),
      outstanding: cents(due - total_collected),
      last_contribution_date: last,
      days_behind: last ? daysBetween(last, day()) : undefined,
    };
  };
  // Worked out afresh each time, so a gift entered a moment ago is already included.
  const promised = () => pledges.map(showPledge);
  const behind = () => promised().filter(({ outstanding }) => outstanding > 0);
  const pledged = (list = promised()) => {
    const total_pledged = totalOf(list, ({ due }) => due);
    const total_collected = totalOf(list, one => one.total_collected);
    const outstanding = cents(total_pledged - total_collected);
    return { total_pledged, total_collected, outstanding };
  };
  // While nothing is due the rate is 0, not NaN, as percent() guards against a whole of 0.
  const rate = (list = promised()) => {
    const { total_pledged, total_collected } = pledged(list);
    return {
      pledged: total_pledged,
      collected: total_collected,
      rate: percent(total_collected, total_pledged, 0),
    };
  };
  return { pledges, promised, behind, pledged, rate };
}
type Pledges = ReturnType<typeof openPledges>;

function memberAnswers(
  { members, groups, nameOf }: Members,
  { counted, show }: Giving,
  { promised }: Pledges,
) {
  return [
    on(calls.religiousMembers, ({ search = '', limit }) => {
      const found = members.filter(one => matches(search, nameOf(one.id), one.phone));
      // Only the rows are cut to the limit; the total below still tells how many were found.
      const rows = found.slice(0, limit).map(({ joined, ...member }) => ({
        ...member,
        name: nameOf(member.id),
        group_names: member.group_ids.map(group => byId(groups, group).name).join(', '),
        total_given: totalOf(counted().filter(({ member_id }) => member_id === member.id)),
      }));
      return { members: rows, total: found.length };
    }),
    on(calls.religiousMember, params => {
      const { id, joined, ...member } = byId(members, params.id, 'member');
      // Voided gifts are missing both from this list and from the total.
      const own = counted().filter(({ member_id }) => member_id === id);
      return {
        ...member,
        name: nameOf(id),
        join_date: joined,
        total_given: totalOf(own),
        contributions: own.map(show),
        pledges: promised().filter(({ member_id }) => member_id === id),
      };
    }),
    on(
      calls.religiousMemberSave,
      ({ id, ...entry }) => {
        // An edit changes the stored member in place and leaves the joining day as it was. A new
        // member gets a fresh id and joins today.
        if (id) Object.assign(byId(members, id, 'member'), entry);
        else members.push({ ...entry, id: nextId(members), joined: day() });
        return {};
      },
      'first_name',
      'last_name',
    ),
  ];
}

function giftAnswers({ nameOf }: Members, giving: Giving) {
  const { services, gifts, keepBatch, fundName, newest, counted, show } = giving;
  return [
    on(calls.religiousGift, ({ idempotency_key, ...gift }) => {
      positive(gift.amount);
      // The name is not used: the call refuses an unknown fund. All checks stand before the push,
      // so a refused gift leaves no trace.
      fundName(gift.fund_id);
      const member_name = nameOf(gift.member_id);
      // The id and date come last, so values sent along cannot replace them. The idempotency key
      // has been taken off and is not stored.
      gifts.push({ ...gift, id: nextId(gifts), date: day() });
      return { member_name };
    }),
    on(calls.religiousToday, () => {
      const list = counted(day());
      // The total covers all methods, so it can be more than cash and M-Pesa together.
      const totals = { total: totalOf(list), cash: by(list, 'cash'), mpesa: by(list, 'mpesa') };
      return {
        totals: { ...totals, count: list.length },
        contributions: list.map(gift => ({ ...show(gift), date: undefined })),
      };
    }),
    on(calls.religiousGifts, ({ period }) => ({
      contributions: newest()
        .filter(({ date }) => date >= startOf(period))
        .map(show),
    })),
    on(calls.religiousBatch, ({ service_id, lines, envelope_count }, who) => {
      byId(services, service_id, 'service');
      // One bad line refuses the whole batch, before anything is kept: the denomination must be a
      // known one and the count a whole number above 0.
      const cash_total = sum(lines, ({ denomination, count }) =>
        calls.NOTES_AND_COINS.includes(Number(denomination)) && Number.isInteger(count) && count > 0
          ? Number(denomination) * count
          : refuse('Check the count'),
      );
      // Reached with a sum of 0 when there are no lines at all.
      if (!cash_total) refuse('Count at least one denomination');
      keepBatch(day(), service_id, cash_total, { by: who.id, envelope_count });
      return { cash_total };
    }),
    on(calls.religiousMyBatches, (_, who) => ({
      batches: newest().flatMap(({ id, date, service_id = 0, amount, batch }) =>
        batch?.by === who.id
          ? {
              id,
              date,
              service_name: byId(services, service_id).name,
              envelope_count: batch.envelope_count,
              cash_total: amount,
            }
          : [],
      ),
    })),
    on(calls.religiousUnmatched, () => ({ unmatched: gifts.filter(gift => !gift.fund_id) })),
    on(calls.religiousMatch, ({ contribution_id, member_id, fund_id }) => {
      // Searches all gifts, since known() leaves out those that still lack a fund.
      const gift = byId(gifts, contribution_id, 'payment');
      // A gift is matched once; a second try names the member who has it.
      if (gift.member_id) refuse(`Already matched to ${nameOf(gift.member_id)}`);
      fundName(fund_id);
      // Fund and member are both checked before the gift is touched, so a refusal cannot leave it
      // half matched.
      const member_name = nameOf(member_id);
      // Changes the stored gift itself, which then counts on the day that it came in and not on
      // the day of matching.
      Object.assign(gift, { member_id, fund_id });
      return { member_name };
    }),
    on(calls.religiousCorrections, () => ({
      corrections: newest().flatMap(gift =>
        gift.voided ? [{ ...show(gift), ...gift.voided }] : [],
      ),
    })),
  ];
}

function pledgeAnswers({ nameOf }: Members, { fundName }: Giving, promises: Pledges) {
  const { pledges, promised, behind, pledged, rate } = promises;
  return [
    on(calls.religiousPledge, pledge => {
      positive(pledge.amount);
      // A gift would count for both.
      if (pledges.some(isFor(pledge)))
        refuse(`${nameOf(pledge.member_id)} has a pledge to ${fundName(pledge.fund_id)} already`);
      pledges.push({ ...pledge, id: nextId(pledges) });
      return {};
    }),
    on(calls.religiousPledges, () => ({ pledges: promised(), summary: pledged() })),
    on(calls.religiousBehind, () => ({
      pledges: behind().sort((a, b) => b.outstanding - a.outstanding),
      total_outstanding: pledged().outstanding,
    })),
    on(calls.religiousRate, () => {
      // Worked out once and used for the overall rate and for each fund, so that they agree.
      const list = promised();
      const names = [...new Set(list.map(({ fund_name }) => fund_name))];
      return {
        ...rate(list),
        by_fund: names.map(fund => ({ fund, ...rate(list.filter(one => one.fund_name === fund)) })),
      };
    }),
  ];
}

function reportAnswers(
  { members, nameOf }: Members,
  { services, fundName, counted, since, show, byFund }: Giving,
  { pledges, behind, rate }: Pledges,
) {
  const active = () => members.filter(({ status }) => status === 'active');
  return [
    on(calls.religiousDashboard, params => {
      const [now, period] = [counted(day()), since(params)];
      // A pledge is either behind or on track, so the second number is what remains of all
      // pledges.
      const late = behind().length;
      return {
        today: {
          total: totalOf(now),
          cash: by(now, 'cash'),
          mpesa: by(now, 'mpesa'),
          members: givers(now),
        },
        period: { total: totalOf(period), by_fund: byFund(period) },
        pledges: {
          active: pledges.length,
          on_track: pledges.length - late,
          behind: late,
          collection_rate: rate().rate,
        },
        membership: { total_active: active().length },
      };
    }),
    on(calls.religiousFundSummary, params => {
      const grand_total = totalOf(since(params));
      // Each share is rounded to a whole percent, so they need not add up to 100: three equal
      // funds show 33 each.
      const share = (fund: { total: number }) => percent(fund.total, grand_total, 0);
      return {
        grand_total,
        funds: byFund(since(params)).map(fund => ({ ...fund, percentage: share(fund) })),
      };
    }),
    on(calls.religiousByService, params => ({
      services: services
        .map(({ id, name }) => {
          // Gifts that belong to no service are in no row here, so the rows can come to less than
          // the period's total.
          const list = since(params).filter(({ service_id }) => service_id === id);
          const cash = by(list, 'cash');
          const mpesa = by(list, 'mpesa');
          // Counted offerings add to the total but not to the number of members, as nobody's name
          // is on them.
          return { name, total: totalOf(list), cash, mpesa, member_count: givers(list) };
        })
        .filter(service => service.total > 0),
    })),
    on(calls.religiousStatement, ({ id, from_date, to_date }) => {
      const own = counted(from_date, to_date).filter(({ member_id }) => member_id === id);
      // Also refuses an unknown member, who would otherwise get an empty statement.
      const member = { name: nameOf(id) };
      return { member, total: totalOf(own), by_fund: byFund(own), contributions: own.map(show) };
    }),
    on(calls.religiousIncome, params => {
      const list = since(params);
      // Lists the methods that were used in the period, so none appears with a total of 0.
      const methods = [...new Set(list.map(({ method }) => method))];
      const by_method = methods.map(method => ({ method, total: by(list, method) }));
      return { current: { total: totalOf(list), by_fund: byFund(list), by_method } };
    }),
    on(calls.religiousFundReport, ({ id, period }) => {
      const list = since({ period }).filter(({ fund_id }) => fund_id === id);
      return { fund: { name: fundName(id), total: totalOf(list) }, contributions: list.map(show) };
    }),
    on(calls.religiousBoard, params => {
      const list = since(params);
      // The collection rate covers all pledges up to now, whatever period was asked for. New
      // members are counted whatever their status, so visitors are among them while the total has
      // active members only.
      return {
        summary: { total_contributions: totalOf(list), unique_givers: givers(list) },
        by_fund: byFund(list),
        collection_rate: rate().rate,
        membership: {
          total: active().length,
          new: members.filter(({ joined }) => joined >= spanFrom(day(), params.period)).length,
        },
      };
    }),
  ];
}

function setupAnswers({ members, groups }: Members, { funds, services }: Giving, profile: Profile) {
  let settings: Settings = {
    organisation_name: practice.name,
    faith_tradition: 'christian',
    primary_service_day: '6',
    pledge_reminder_enabled: true,
    pledge_reminder_days: 3,
    board_report_period: 'monthly',
    day_rollover_hour: 18,
  };
  return [
    on(calls.religiousSettings, () => ({ settings })),
    on(calls.religiousSettingsSave, entry => {
      // A new object takes the place of the old one, which works because the settings are read
      // through this variable and not handed to other functions.
      settings = { ...settings, ...entry };
      // The profile belongs to the caller and is changed in place, so the new name shows outside
      // too. Without a name in the entry the old one stays.
      profile.business_name = entry.organisation_name || profile.business_name;
      return {};
    }),
    on(calls.religiousGroups, () => ({
      groups: groups.map(group => ({
        ...group,
        member_count: members.filter(({ group_ids }) => group_ids.includes(group.id)).length,
      })),
    })),
    on(calls.religiousGroupAdd, ({ name }) => {
      fresh(groups, name);
      groups.push({ id: nextId(groups), name });
      return {};
    }),
    on(calls.religiousFunds, () => ({ funds })),
    on(calls.religiousFundAdd, ({ name, code }) => {
      fresh(funds, name);
      // A fund becomes the default only when it is the first, so adding one never makes a second
      // default.
      funds.push({ id: nextId(funds), name, code, is_default: !funds.length });
      return {};
    }),
    on(calls.religiousServices, () => ({ services })),
    on(calls.religiousServiceAdd, ({ name, day_of_week, time }) => {
      fresh(services, name);
      // The day arrives as an index into DAYS, so 2 is Wednesday. Anything outside 0 to 6 is
      // refused before the service is stored.
      const day_label = DAYS[Number(day_of_week)] ?? refuse('Choose a day');
      services.push({ id: nextId(services), name, day_label, time });
      return {};
    }),
  ];
}

function teamAnswers(staff: Person[], hire: Hire) {
  return [
    on(calls.religiousStaff, () => ({
      staff: staff
        .map(person => ({
          ...person,
          role: person.owner ? 'owner' : roleIn(person, 'religious'),
        }))
        .filter(({ role }) => role !== 'none'),
    })),
    on(calls.religiousStaffAdd, ({ name, phone, role, pin }) => {
      // Compares with the whole staff, including people who have no role here.
      fresh(staff, name);
      // The PIN may be left out, but if given it must be exactly four digits.
      if (pin && !/^\d{4}$/.test(pin)) refuse('A PIN has 4 digits');
      // Comes last, so nobody is taken on when a check fails.
      hire({ name, phone, roles: { religious: role }, sign_in: 'pin' }, pin);
      return {};
    }),
  ];
}
