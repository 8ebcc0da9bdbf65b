/*
 * Draws three read-only lists of the car wash: the cars on record, the accounts that owe money and
 * the cars that stopped coming. Each screen loads one answer and hands it to RecordList, which
 * gets the rows from one function and the tiles above them from another. Both work on the same
 * answer, so small helpers such as carsOf and lapsedOf are shared to keep tiles and rows in step.
 * Where the answer brings a ready summary, its figures win; otherwise they are worked out from the
 * lists.
 */
import { join, money, plural, RecordList, StatGrid, sum, useLoad } from '../../../kit';
import {
  type Account,
  type Customer,
  carwashStandaloneCustomers,
  carwashStandaloneOwed,
  carwashStandaloneRetention,
  type Retained,
} from './calls';

/**
 * Both lists are optional, and carsOf takes a missing one as empty. A customers list with entries
 * wins outright; the two are not merged.
 */
interface Cars {
  customers?: Customer[];
  /**
   * The Map in carsOf is keyed by plate, so a plate keeps its first position but takes the fields
   * of its last wash. Washes of A, B and A again give two cars, A first, with the details of its
   * second visit.
   */
  washes?: Customer[];
}

/** Without a list of customers, every car of the washes is one. */
const carsOf = ({ customers = [], washes = [] }: Cars) =>
  customers.length ? customers : [...new Map(washes.map(wash => [wash.plate, wash])).values()];

/** Every car that was ever washed here, and how often it came back. */
export function CustomersScreen() {
  // The rest of the answer is kept as lists, so that carsOf can count the cars when
  // customer_summary brings no total. Without a best_plate the first car in list order stands in,
  // and a dash if there is none. A car without visits counts as washed once and reads "New"; 2 or
  // 3 visits give "Getting known", 4 or more "A regular".
  const customers = useLoad(carwashStandaloneCustomers);
  return (
    <RecordList
      title="Customers"
      load={customers}
      rows={carsOf}
      empty="No customer data yet."
      head={({ customer_summary: all, ...lists }) => (
        <StatGrid
          stats={[
            {
              label: 'Cars on record',
              value: all?.total ?? carsOf(lists).length,
              sub: 'Since you started',
            },
            {
              label: 'Come back',
              value: `${all?.repeat_pct ?? 0}%`,
              sub: 'Washed more than once',
              tone: 'good',
            },
            {
              label: 'Best customer',
              value: all?.best_plate ?? carsOf(lists)[0]?.plate ?? '—',
              sub: all?.best_sub,
            },
          ]}
        />
      )}
      search={{ hint: 'Search a number plate', texts: car => [car.plate] }}
      section={() => 'Who comes back'}
      row={({ plate, visits = 1, usual_service, last_visit, lifetime_value }) => ({
        key: plate,
        title: plate,
        lines: [
          join(
            plural(visits, 'wash', 'washes'),
            usual_service && `usually ${usual_service}`,
            last_visit && `last here ${last_visit}`,
          ),
        ],
        right: money(lifetime_value),
        pill:
          visits > 3
            ? { text: 'A regular', ink: 'good' }
            : { text: visits > 1 ? 'Getting known' : 'New' },
      })}
    />
  );
}

/** A company, or an unpaid wash where the office keeps no accounts. */
type Owing = Account & { plate?: string; amount?: number };

/**
 * A missing days_overdue counts as 0, so an entry that carries no such field is shown as
 * "Current".
 */
const isLate = ({ days_overdue = 0 }: Account) => days_overdue > 0;

/** The companies that wash on account, and which of them are late. */
export function AccountsScreen() {
  // The rows fall back to the first 20 washes when there are no accounts, while the total in the
  // head still adds up the whole list. A wash has no name, so its plate becomes the title and its
  // amount the sum on the right.
  const owed = useLoad(carwashStandaloneOwed);
  return (
    <RecordList
      title="Corporate accounts"
      load={owed}
      rows={({ accounts = [], washes = [] }): Owing[] =>
        accounts.length ? accounts : washes.slice(0, 20)
      }
      empty="No corporate accounts on record."
      head={({ accounts = [], washes = [], summary }) => {
        // Late ones are looked for among the accounts alone; washes that stand in for them do not
        // enter the overdue figure.
        const late = accounts.filter(isLate);
        const owes = (list: Account[]) => sum(list, account => account.amount_owed);
        // The || matters here: a total of 0, as an empty account list gives, moves on to the
        // washes, which ?? would not do. No accounts and washes of 300 and 500 make 800, shown
        // unless the summary has a total_owed.
        const total = owes(accounts) || sum(washes, wash => wash.amount);
        return (
          <StatGrid
            stats={[
              {
                label: 'On account',
                value: money(summary?.total_owed ?? total),
                sub: accounts.length ? `Across ${accounts.length} accounts` : undefined,
                tone: 'warn',
              },
              {
                label: 'Overdue',
                value: money(summary?.overdue ?? owes(late)),
                sub: late.flatMap(({ name }) => name || []).join(', ') || 'None overdue',
                tone: 'warn',
              },
            ]}
          />
        );
      }}
      section={() => 'The accounts'}
      row={account => ({
        title: account.name ?? account.plate ?? '',
        lines: [account.description],
        right: money(account.amount_owed ?? account.amount),
        rightTone: isLate(account) ? 'warn' : undefined,
        pill: isLate(account)
          ? { text: `${account.days_overdue} days late`, ink: 'warn' }
          : { text: 'Current', ink: 'good' },
      })}
    />
  );
}

/**
 * The list may stand at the top of the answer or inside retention. An empty list at the top still
 * counts as an answer, because ?? passes over null and undefined but not over [].
 */
const lapsedOf = ({ lapsed, retention }: Partial<Retained>) => lapsed ?? retention?.lapsed ?? [];

/** The cars that stopped coming, and what they were worth. */
export function RetentionScreen() {
  const answer = useLoad(carwashStandaloneRetention);
  return (
    <RecordList
      title="Lapsed customers"
      load={answer}
      rows={lapsedOf}
      empty="No lapsed customers to show yet."
      head={answer => {
        // Taken through the same helper as the rows, so the count and the money worth chasing
        // cover exactly the cars handed to the list.
        const lapsed = lapsedOf(answer);
        return (
          <StatGrid
            stats={[
              {
                label: 'Came back this month',
                value: answer.retention?.returned ?? 0,
                tone: 'good',
              },
              { label: 'Stopped coming', value: lapsed.length, tone: 'warn' },
              { label: 'Worth chasing', value: money(sum(lapsed, car => car.lifetime_value)) },
            ]}
          />
        );
      }}
      section={() => 'Stopped coming'}
      row={({ plate, days_since = 0, visits = 0, lifetime_value }) => ({
        key: plate,
        title: plate,
        lines: [`Last here ${days_since} days ago · ${visits} visits`],
        right: `${money(lifetime_value)} lifetime`,
        rightTone: 'dim',
      })}
    />
  );
}
