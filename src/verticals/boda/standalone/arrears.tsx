/*
 * Shows debts and accounts in the standalone app: who is behind, how old the debts are, every
 * rider's balance, and how far each debtor has been escalated. Four of the five screens load the
 * same arrears answer and only group or filter it differently, so a change in that call reaches
 * them all. Balances has a call of its own, since it also covers riders who owe nothing. The
 * grouping screens build their rows in section order, so that riders under one heading stand
 * together.
 */
import {
  callTo,
  join,
  money,
  type PillLook,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bodaArrears, type Debtor, STAGES, type Stage } from '../arrears/calls';
import { goodPill } from '../looks';
import { RIDER_SEARCH } from '../riders/picker';
import { bodaStandaloneBalances } from './calls';

/**
 * Being a Record over Stage, this stops compiling when a stage is added without its look. The text
 * goes on the pill in the arrears list, the step heads a section in the escalation list, and the
 * ink colours both.
 */
const LADDER: Record<Stage, PillLook & { step: string }> = {
  reminder: { text: 'Reminder sent', step: 'Step 1: Reminder', ink: 'warn' },
  call: { text: 'Owner to call', step: 'Step 2: Owner Call', ink: 'warn' },
  guarantor: { text: 'Guarantor notified', step: 'Step 3: Guarantor', ink: 'bad' },
  repossession: { text: 'Repossession', step: 'Step 4: Repossession', ink: 'bad' },
};

/**
 * Both ends count, so 7 days falls in the second bucket and 8 in the third. Keep the ranges
 * touching and in rising order: a rider whose days match no bucket is left out of the aging list,
 * and the order here is the order of its sections.
 */
const BUCKETS = [
  { label: '1-3 days', from: 1, to: 3 },
  { label: '4-7 days', from: 4, to: 7 },
  { label: '8-14 days', from: 8, to: 14 },
  { label: '15+ days', from: 15, to: 9999 },
];

/** Who is behind, and how far the ladder has been climbed. */
export function ArrearsScreen({ go }: ScreenProps) {
  // The amount turns red only above 5000, so a debt of exactly 5000 is still a warning. A stage
  // the ladder does not know is shown by its raw name instead of breaking the row.
  const arrears = useLoad(bodaArrears);
  return (
    <RecordList
      title="Arrears"
      load={arrears}
      rows={answer => answer.riders}
      empty="No arrears — all riders are current"
      head={({ total_arrears, rider_count, riders = [] }) =>
        riders.length ? (
          <StatGrid
            stats={[
              {
                label: 'Outstanding',
                value: wholeMoney(total_arrears),
                sub: plural(rider_count, 'rider'),
                tone: 'warn',
              },
            ]}
          />
        ) : null
      }
      search={RIDER_SEARCH}
      row={({ id, name, bike_plate, phone, escalation_stage: stage, ...debt }) => ({
        key: id,
        title: join(name, bike_plate),
        lines: [plural(debt.days_outstanding, 'day')],
        right: money(debt.total_owed),
        rightTone: debt.total_owed > 5000 ? 'bad' : 'warn',
        under: debt.last_payment_date ? `Last paid ${debt.last_payment_date}` : 'Never paid',
        underTone: debt.last_payment_date ? undefined : 'warn',
        pill: stage && (LADDER[stage] ?? { text: stage, ink: 'warn' }),
        onPress: () => go('rider-statement', { id }),
        actions: callTo(phone),
      })}
    />
  );
}

/** The same debts by their age. */
export function AgingScreen() {
  const arrears = useLoad(bodaArrears);
  // Gives back the very object out of BUCKETS, which is why buckets can be compared with ===
  // below.
  const bucketOf = ({ days_outstanding: days }: Debtor) =>
    BUCKETS.find(({ from, to }) => days >= from && days <= to);
  // Read out here because the section headings need the whole list, not just their own rider. The
  // defaults hold until the answer is there.
  const { riders = [], rider_count, total_arrears } = arrears.data ?? {};
  return (
    <RecordList
      title="Aging"
      load={arrears}
      rows={() => BUCKETS.flatMap(bucket => riders.filter(rider => bucketOf(rider) === bucket))}
      empty={riders.length ? undefined : 'No arrears — all riders current'}
      head={() =>
        riders.length ? (
          <Tip
            tone="warn"
            title={wholeMoney(total_arrears)}
            body={`Total arrears across ${plural(rider_count, 'rider')}`}
          />
        ) : null
      }
      section={rider => {
        // The heading totals everybody in the same bucket: riders 2 and 3 days behind who owe 900
        // and 450 share "1-3 days" with 1350.
        const own = riders.filter(other => bucketOf(other) === bucketOf(rider));
        return join(bucketOf(rider)?.label, wholeMoney(sum(own, one => one.total_owed)));
      }}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [`${rider.days_outstanding} days · Last paid ${rider.last_payment_date || 'Never'}`],
        right: money(rider.total_owed),
        rightTone: rider.days_outstanding > 3 ? 'bad' : 'warn',
      })}
    />
  );
}

/** Every rider's account since he joined. */
export function BalancesScreen({ go }: ScreenProps) {
  // Only a balance above 0 reads as owing. Both 0 and -200 get the "Ahead" pill.
  const balances = useLoad(bodaStandaloneBalances);
  return (
    <RecordList
      title="Balances"
      load={balances}
      empty="No riders yet"
      row={({ id, name, bike_plate, total_paid, total_expected, days, balance }) => ({
        key: id,
        title: join(name, bike_plate),
        lines: [
          `Paid ${money(total_paid)} of ${money(total_expected)} over ${plural(days, 'day')}`,
        ],
        pill: balance > 0 ? { text: `${money(balance)} owing`, ink: 'warn' } : goodPill('Ahead'),
        onPress: () => go('rider-statement', { id }),
      })}
    />
  );
}

/** Who has been reminded, and nothing more yet. */
export function RemindersScreen() {
  // A rider who has moved on to a later step, or has no step yet, is not listed.
  const arrears = useLoad(bodaArrears);
  return (
    <RecordList
      title="Reminders"
      load={arrears}
      rows={({ riders = [] }) => riders.filter(one => one.escalation_stage === 'reminder')}
      empty="No reminders due"
      row={({ id, name, phone, days_outstanding, total_owed }) => ({
        key: id,
        title: join(name, phone),
        lines: [`${plural(days_outstanding, 'day')} short`],
        right: money(total_owed),
        rightTone: 'warn',
      })}
    />
  );
}

/** Everybody on the ladder, step by step. */
export function EscalationScreen() {
  const arrears = useLoad(bodaArrears);
  // Feeds both the rows and the count in each heading, so the two agree. Since a listed rider was
  // picked by his stage, the 'reminder' defaults below serve the type, which allows a missing
  // stage.
  const onStep = (stage: Stage) =>
    arrears.data?.riders?.filter(one => one.escalation_stage === stage) ?? [];
  return (
    <RecordList
      title="Escalation"
      load={arrears}
      rows={() => STAGES.flatMap(onStep)}
      empty="No riders in escalation"
      section={({ escalation_stage: stage = 'reminder' }) =>
        `${LADDER[stage].step} (${onStep(stage).length})`
      }
      row={({ id, name, days_outstanding, total_owed, escalation_stage: stage = 'reminder' }) => ({
        key: id,
        title: name,
        lines: [`${days_outstanding} days`],
        right: money(total_owed),
        rightTone: LADDER[stage].ink,
      })}
    />
  );
}
