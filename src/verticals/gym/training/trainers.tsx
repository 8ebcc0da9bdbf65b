/*
 * Shows training packages from two sides. A trainer sees their own packages and clients, both read
 * through the same call, and can record a session against a package; the business sees commission
 * for each trainer. Most figures arrive ready from the server, and the code here works out little
 * beyond sessions left, progress and the rounded rate.
 */
import { join, money, plural, RecordList, StatGrid, said, useLoad, useSave } from '../../../kit';
import { gymPtRecord, gymTrainerCommission, gymTrainerMyClients } from './calls';

/** The trainer's own packages: one press for each session given. */
export function MySessionsScreen() {
  const mine = useLoad(gymTrainerMyClients);
  // Keyed by package id, so that each row's button follows its own request.
  const record = useSave(gymPtRecord, {
    refused: 'Could not record the session',
    done: (_, { package_id }) => {
      // The name for the message is looked up in the loaded list, since the request carries only
      // the package id.
      const given = mine.data?.packages?.find(({ id }) => id === package_id);
      said(`Session recorded for ${given?.member_name}`);
    },
  });
  return (
    <RecordList
      title="My sessions"
      line={({ packages = [] }) => `${packages.length} active packages`}
      load={mine}
      rows={answer => answer.packages}
      empty="No active PT packages"
      row={({ id, member_name, package_name, ...one }) => {
        // Drives the whole row. With 10 sold and 8 used, 2 are left: the number is 'good', a low
        // balance pill appears and a session can be recorded. At 3 or more the pill goes away. At
        // 0 or below the number turns to 'warn' and a disabled button takes the place of
        // recording.
        const left = one.sessions_total - one.sessions_used;
        return {
          key: id,
          title: member_name,
          lines: [
            package_name,
            `${one.sessions_used}/${one.sessions_total} used`,
            `${money(one.total_commission, 'KES')} earned`,
          ],
          right: String(left),
          rightTone: left > 0 ? 'good' : 'warn',
          under: 'left',
          pill: left > 0 &&
            left < 3 && { text: `Low balance — ${plural(left, 'session')} left`, ink: 'warn' },
          actions: [
            left > 0
              ? {
                  label: 'Record session',
                  secondary: false,
                  ...record.button({ package_id: id }, id),
                }
              : { label: 'Package exhausted', disabled: true, onPress: () => {} },
          ],
        };
      }}
    />
  );
}

/** How far the trainer's clients have come, and what they bring. */
export function MyClientsScreen() {
  // Progress is used over total, not rounded: 3 of 8 gives 37.5. A client with no sessions sold
  // gets 0, which avoids dividing by zero. The remaining count is shown as the server sends it,
  // not worked out from the other two.
  const mine = useLoad(gymTrainerMyClients);
  return (
    <RecordList
      title="My clients"
      load={mine}
      failed="Could not load clients"
      head={({ clients = [], total_earned }) => (
        <StatGrid
          stats={[
            { label: 'Clients', value: clients.length },
            { label: 'Earned (60%)', value: money(total_earned), tone: 'good' },
          ]}
        />
      )}
      rows={answer => answer.clients}
      empty="No PT clients assigned yet"
      row={({ id, member_name, member_number, earnings, ...one }) => ({
        key: id,
        title: member_name,
        lines: [
          member_number,
          `${one.sessions_used} of ${one.sessions_total} sessions · ${one.sessions_remaining} remaining`,
        ],
        share: one.sessions_total > 0 ? (one.sessions_used / one.sessions_total) * 100 : 0,
        shareTone: 'good',
        right: money(earnings),
        rightTone: 'good',
      })}
    />
  );
}

/** What the trainers have earned, and what they still wait for. */
export function TrainerCommissionScreen() {
  // The rate arrives as a fraction, so 0.6 is multiplied by 100 and rounded to show 60%. The large
  // figure on the right is the unsettled part, not the full commission, and it is coloured only
  // while something is owed.
  const commission = useLoad(gymTrainerCommission);
  return (
    <RecordList
      title="Trainer commission"
      line={({ trainers = [] }) => `Trainers (${trainers.length})`}
      load={commission}
      rows={answer => answer.trainers}
      empty="No trainers with PT packages"
      row={({ id, name, unsettled, ...one }) => ({
        key: id,
        title: name,
        lines: [
          join(plural(one.sessions, 'session'), plural(one.active_packages, 'active package')),
          `Revenue ${money(one.revenue)}`,
          `Commission (${Math.round(one.commission_rate * 100)}%) ${money(one.commission)}`,
        ],
        right: money(unsettled),
        rightTone: unsettled > 0 ? 'warn' : undefined,
        under: 'Unsettled',
      })}
    />
  );
}
