import { join, money, plural, RecordList, StatGrid, sum, useLoad } from '../../../kit';
import { type Account, carwashCustomers, carwashOwed, carwashRetention } from './calls';

/** Every car that was ever washed here, and how often it came back. */
export function Customers() {
  const customers = useLoad(carwashCustomers);
  return (
    <RecordList
      title="Customers"
      load={customers}
      rows={answer => answer.customers}
      empty="No customer data yet."
      head={({ customers: cars = [], customer_summary: all }) => (
        <StatGrid
          stats={[
            { label: 'Cars on record', value: all?.total ?? cars.length, sub: 'Since you started' },
            {
              label: 'Come back',
              value: `${all?.repeat_pct ?? 0}%`,
              sub: 'Washed more than once',
              tone: 'good',
            },
            {
              label: 'Best customer',
              value: all?.best_plate ?? cars[0]?.plate ?? '—',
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

const isLate = ({ days_overdue = 0 }: Account) => days_overdue > 0;

/** The companies that wash on account, and which of them are late. */
export function Accounts() {
  const owed = useLoad(carwashOwed);
  return (
    <RecordList
      title="Corporate accounts"
      load={owed}
      rows={({ accounts }) => accounts}
      empty="No corporate accounts on record."
      head={({ accounts = [], summary }) => {
        const late = accounts.filter(isLate);
        const owes = (list: Account[]) => sum(list, account => account.amount_owed);
        return (
          <StatGrid
            stats={[
              {
                label: 'On account',
                value: money(summary?.total_owed ?? owes(accounts)),
                sub: `Across ${plural(accounts.length, 'account')}`,
                tone: 'warn',
              },
              {
                label: 'Overdue',
                value: money(summary?.overdue ?? owes(late)),
                sub: late.map(({ name }) => name).join(', ') || 'None overdue',
                tone: 'warn',
              },
            ]}
          />
        );
      }}
      section={() => 'The accounts'}
      row={account => ({
        key: account.id,
        title: account.name,
        lines: [account.description],
        right: money(account.amount_owed),
        rightTone: isLate(account) ? 'warn' : undefined,
        pill: isLate(account)
          ? { text: `${plural(account.days_overdue, 'day')} late`, ink: 'warn' }
          : { text: 'Current', ink: 'good' },
      })}
    />
  );
}

/** The cars that stopped coming, and what they were worth. */
export function Retention() {
  const answer = useLoad(carwashRetention);
  return (
    <RecordList
      title="Lapsed customers"
      load={answer}
      rows={({ lapsed }) => lapsed}
      empty="No lapsed customers to show yet."
      head={({ retention, lapsed = [] }) => (
        <StatGrid
          stats={[
            { label: 'Came back this month', value: retention?.returned ?? 0, tone: 'good' },
            { label: 'Stopped coming', value: lapsed.length, tone: 'warn' },
            { label: 'Worth chasing', value: money(sum(lapsed, car => car.lifetime_value)) },
          ]}
        />
      )}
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
