import type { Person } from '../../src/core/staff';
import { addDays, dayOf } from '../../src/kit/format';
import type {
  Category,
  LastCount,
  Method,
  Profile,
  SaleEntry,
} from '../../src/verticals/dailytakings/calls';
import { at, type Profile as Business, byId, now, refuse, sum } from '../practice';

/** The shop's books: who sells, what was sold, and how often the till was counted. */

export interface Count extends LastCount {
  readonly day: string;
  by: Person;
}

export interface Sold extends SaleEntry {
  id: number;
  by: Person;
  readonly day: string;
  create_date: string;
  voided: boolean;
  /** The till count that found its money. */
  count?: Count;
}

export const taken = (list: Sold[], method?: Method) =>
  sum(list, sale => (sale.voided || (method && sale.method !== method) ? 0 : sale.amount));

export type Records = ReturnType<typeof openRecords>;

export function openRecords(staff: Person[], business: Business) {
  const categories: Category[] = [
    { id: 1, name: 'Groceries', active: true },
    { id: 2, name: 'Household', active: true },
    { id: 3, name: 'Drinks', active: true },
    { id: 4, name: 'Charcoal', active: false },
  ];
  const profile: Profile = {
    name: business.business_name ?? '',
    location: business.city ?? '',
    phone: '',
    day_rollover_hour: 0,
    max_sale_amount: 100000,
    require_category: false,
    allow_card: false,
  };
  const team = openTeam(staff);
  const till = openTill(profile);
  writeHistory(
    till,
    staff.filter(({ id }) => team.pins[id]),
  );

  const byCategory = (list: Sold[]) =>
    [...categories, { id: undefined, name: 'No category' }]
      .map(({ id, name }) => ({
        id,
        name,
        total: taken(list.filter(sale => sale.category_id === id)),
      }))
      .filter(({ total }) => total > 0);
  return { ...team, ...till, business, profile, categories, byCategory };
}

/** Who sells, and the PIN that says so at the till. */
function openTeam(staff: Person[]) {
  /** The owner of a new business is alone, and has none yet. */
  const pins: Record<number, string> = staff.length > 1 ? { 1: '1111', 2: '2222', 3: '1234' } : {};
  /** Who was removed stays on the list: what they sold is theirs. */
  const removed: Person[] = [];
  const everybody = () => [...new Set([...staff, ...removed])];

  /** Who typed their PIN last in a session: each phone at the till has its own. */
  const atTill = new WeakMap<object, Person>();
  const sellerOf = (who: Person, session: object) => {
    const person = atTill.get(session) ?? byId(staff, who.id, 'person');
    return staff.includes(person) ? person : refuse(`${person.name} was removed from the staff`);
  };
  return { staff, pins, removed, everybody, atTill, sellerOf };
}

/** What was sold, and what was in the till when somebody counted. */
function openTill(profile: Profile) {
  const sales: Sold[] = [];
  const counts: Count[] = [];

  /** The business day of a moment. One that begins after noon has the name of the day that follows. */
  const dayAt = (moment: string | Date) => {
    const hour = profile.day_rollover_hour;
    const date = new Date(moment);
    date.setHours(date.getHours() - hour + (hour < 12 ? 0 : 24));
    return dayOf(date);
  };
  const day = (ago = 0) => addDays(dayAt(new Date()), -ago);

  const sell = (entry: SaleEntry, by: Person, create_date = now()) =>
    sales.push({
      ...entry,
      id: sales.length + 1,
      by,
      get day() {
        return dayAt(create_date);
      },
      create_date,
      voided: false,
    });

  const uncounted = () => sales.filter(sale => !sale.count);
  const expectedCash = () => taken(uncounted(), 'cash');

  const countTill = (counted: number, by: Person, moment = now()) => {
    const expected = expectedCash();
    const count = {
      counted,
      expected,
      variance: counted - expected,
      get day() {
        return dayAt(moment);
      },
      by,
    };
    for (const sale of uncounted()) sale.count = count;
    counts.push(count);
    return count;
  };

  /** The sales of some days up to today, or up to an earlier day. */
  const ofDays = (days: number, ago = 0) => {
    const [before, last] = [day(days + ago), day(ago)];
    return sales.filter(sale => sale.day > before && sale.day <= last);
  };

  return { sales, counts, day, sell, uncounted, expectedCash, countTill, ofDays };
}

/** By how much the counts of a week were off. */
const OFF = [0, -250, 0, 50, 0, -100, 0];

/** Three months: two people sell a little more each week, and the owner counts every evening. */
function writeHistory(till: ReturnType<typeof openTill>, [owner, ...sellers]: Person[]) {
  const { sell, countTill, expectedCash } = till;
  for (let ago = 90; owner && ago >= 0; ago--) {
    for (let n = 0; n < (ago ? 6 : 3); n++) {
      const weeks = Math.floor((90 - ago) / 7);
      const amount = 100 + 50 * ((ago * 5 + n * 7) % 17) + 10 * weeks;
      const method = n % 3 === 1 ? 'mpesa' : 'cash';
      const category_id = 1 + ((ago + n) % 3);
      sell({ amount, method, category_id }, sellers[n % 2] ?? owner, at(ago, `${7 + n}:15`));
    }
    if (ago) countTill(expectedCash() + (OFF[ago % 7] ?? 0), owner, at(ago, '20:00'));
  }
}
