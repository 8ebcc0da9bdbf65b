/*
 * Takes contributions and shows who has paid, who is behind and how much of what was due came in.
 * Recording and the cycle view load the same list of contributions, and both arrears screens load
 * the same list of members behind, which they sort and group themselves. What a person may see is
 * decided while drawing: totals are left out of the stats for those without the right, while the
 * rows stay. Saving goes through a draft that is turned into a request body only when it is
 * complete.
 */
import {
  Bars,
  Button,
  Choices,
  choicesOf,
  Field,
  FormCard,
  formatAmount,
  isValid,
  join,
  Loaded,
  may,
  money,
  Page,
  plural,
  RecordList,
  type RowItem,
  readAmount,
  type ScreenProps,
  StatGrid,
  said,
  sum,
  useDraft,
  useLoad,
  usePeriod,
  useSave,
  visible,
  waysToPay,
} from '../../kit';
import {
  type Behind,
  type Contribution,
  chamaArrears,
  chamaCollectionRate,
  chamaContributionRecord,
  chamaContributions,
  chamaMembers,
  chamaReminder,
  type Member,
  type Method,
} from './calls';
import { openTone } from './looks';

const contributionRow = ({ member, date, payment_method, amount }: Contribution): RowItem => ({
  title: member,
  lines: [`${date} · ${payment_method || 'mpesa'}`],
  right: money(amount),
});

/** Takes a member's contribution: what the treasurer does all through a meeting. */
export function RecordContributionScreen() {
  // Loaded apart from the contributions below, since the form needs all members to choose from,
  // including those who have not paid.
  const members = useLoad(chamaMembers);
  return (
    <RecordList
      title="Record contribution"
      above={<Loaded load={members}>{list => <ContributionForm members={list} />}</Loaded>}
      load={useLoad(chamaContributions)}
      rows={answer => answer.contributions}
      section={() => 'This cycle'}
      row={contributionRow}
    />
  );
}

function ContributionForm({ members }: { members: Member[] }) {
  // The amount is kept per member, so switching names shows that member's own draft. Member and
  // method stay after a save, which lets a second part payment follow without choosing again.
  // Member starts at 0, which counts as no choice until an id in the list matches it.
  const { entry, bind, form } = useDraft(
    { member: 0, amount: '', method: 'mpesa' as Method },
    { about: 'member', stays: ['member', 'method'] },
  );
  const record = useSave(chamaContributionRecord, {
    form,
    // Works from what was sent, not from the entry, because the form may already hold something
    // else when the answer arrives.
    done: (_, sent) => {
      const from = members.find(({ id }) => id === sent.member_id);
      said('Recorded', join(from?.name, money(sent.amount)));
    },
  });
  const amount = readAmount(entry.amount, 0);
  // Becomes false as long as the member is not in the list or the amount is unreadable, zero or
  // below; the button then has nothing to send. Daniel with 2,500.50 gives member_id 12 and amount
  // 2500.5.
  const contribution = members.some(({ id }) => id === entry.member) &&
    isValid(amount) &&
    amount > 0 && { member_id: entry.member, amount, payment_method: entry.method };
  return (
    <FormCard>
      <Choices label="Who is contributing" options={choicesOf(members)} {...bind('member')} />
      <Field big label="Amount" kind="amount" hint="Amount (KSh)" {...bind('amount')} />
      <Choices label="Method" options={waysToPay('mpesa', 'cash')} {...bind('method')} />
      <Button
        icon="plus"
        label="Record contribution"
        busyLabel="Recording..."
        {...record.button(contribution)}
      />
    </FormCard>
  );
}

/** Who has paid in this cycle, and who is to be reminded. */
export function ContributionsThisCycleScreen({ me }: ScreenProps) {
  const cycle = useLoad(chamaContributions);
  const reminder = useSave(chamaReminder, { done: () => said('Reminders sent') });
  // Empty until the cycle has loaded, so the reminder button does not appear before it is known
  // that somebody is unpaid.
  const unpaid = cycle.data?.unpaid ?? [];
  // An entry of 0 is no payment: it is left out of the count, the sum and the rows alike.
  const paid = (cycle.data?.contributions ?? []).filter(({ amount }) => amount > 0);
  // Decides how the collected sum is named. With this right it is the total of the cycle, next to
  // the target; with the day right alone it is what visible leaves over, labelled as today's. The
  // count of paid members is the same for both.
  const seesCycle = may('business', me);
  // Paid and unpaid entries go into one list, paid first. Each carries the name of its section,
  // which is taken off again before the rest is used as a row.
  return (
    <RecordList
      title="This cycle"
      load={cycle}
      head={({ target }) => (
        <StatGrid
          stats={[
            { label: 'Paid', value: paid.length, tone: 'good' },
            may('day', me) && {
              label: seesCycle ? 'Total collected' : 'Collected today',
              value: money(sum(visible(paid, me), ({ amount }) => amount)),
              tone: 'good',
            },
            seesCycle && { label: 'Target', value: money(target) },
          ]}
        />
      )}
      rows={() => [
        ...paid.map(entry => ({
          section: 'Paid members',
          ...contributionRow(entry),
          pill: { text: 'Paid', ink: 'good' },
        })),
        ...unpaid.map(({ name, phone }) => ({
          section: 'Unpaid members',
          title: name,
          lines: [phone],
          pill: { text: 'Unpaid', ink: 'warn' },
        })),
      ]}
      section={({ section }) => section}
      row={({ section, ...row }) => row}
      empty="No contributions this cycle."
      footer={
        unpaid.length ? (
          <Button
            label="Send reminder to unpaid"
            busyLabel="Sending..."
            busy={reminder.sending()}
            onPress={() => void reminder.send()}
          />
        ) : null
      }
    />
  );
}

/**
 * Largest debt first: 3,000 comes before 500.
 */
const byAmount = (a: Behind, b: Behind) => b.amount - a.amount;
const behindRow = ({ name, amount, months_behind }: Behind): RowItem => ({
  title: name,
  lines: [`${plural(months_behind, 'month')} behind`],
  right: money(amount),
  rightTone: 'warn',
});

/** What members still owe from earlier. */
export const ArrearsScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Arrears"
    load={useLoad(chamaArrears)}
    head={members => {
      // Only the stat is held back from those without the day right; the single amounts stay
      // visible in the rows.
      const total = sum(members, ({ amount }) => amount);
      return (
        <StatGrid
          stats={[
            { label: 'Members behind', value: members.length, tone: openTone(members.length) },
            may('day', me) && {
              label: 'Total arrears',
              value: money(total),
              tone: openTone(total),
            },
          ]}
        />
      );
    }}
    rows={members => [...members].sort(byAmount)}
    section={() => 'Members in arrears'}
    row={behindRow}
    empty="Everyone is up to date."
  />
);

/** The oldest come first in the list. */
const BANDS = [
  { label: '90+ days', from: 3, tone: 'bad' },
  { label: '31-60 days', from: 2, tone: 'warn' },
  { label: '0-30 days', from: 0, tone: 'primary' },
];
/**
 * Takes the first band whose start is reached, which works because the bands run from the highest
 * start down. With 5 months it stops at the first, with 2 at the second, and with 1 it falls
 * through to the last. Missing months count as 0.
 */
const bandOf = ({ months_behind = 0 }: Behind) =>
  BANDS.find(({ from }) => months_behind >= from)?.label ?? '';

/** How long the arrears have stood. */
export const ArrearsAgingScreen = () => (
  <RecordList
    title="Arrears aging"
    load={useLoad(chamaArrears)}
    head={members => {
      const total = sum(members, ({ amount }) => amount);
      // The bars run from youngest to oldest, the list the other way. The copy is needed because
      // reverse changes an array in place, and flipped bands would put everyone into the one that
      // starts at 0.
      const bars = [...BANDS].reverse().map(({ label, tone }) => {
        // Uses the same banding as the rows, so each member counts in one bar and the bars add up
        // to the total above. A band without members still gets its bar, at zero.
        const inBand = members.filter(member => bandOf(member) === label);
        const amount = sum(inBand, member => member.amount);
        return { label, tone, amount, value: money(amount), note: plural(inBand.length, 'member') };
      });
      return (
        <>
          <StatGrid
            stats={[
              { label: 'Total arrears', value: money(total), tone: openTone(total) },
              { label: 'Members behind', value: members.length },
            ]}
          />
          {members.length ? <Bars label="Aging breakdown" bars={bars} /> : null}
        </>
      );
    }}
    rows={members =>
      BANDS.flatMap(({ label }) =>
        members.filter(member => bandOf(member) === label).sort(byAmount),
      )
    }
    section={bandOf}
    row={behindRow}
    empty="Everyone is up to date."
  />
);

/**
 * 80 is already good, 79.9 is not, and a missing rate counts as 0.
 */
const rateTone = (rate = 0) => (rate >= 80 ? 'good' : 'warn');

/** How much of what was due came in. */
export function CollectionRateScreen() {
  // The chosen period goes into the load below. The picker stands outside Loaded, so it can still
  // be used while an answer is on its way.
  const [period, periods] = usePeriod('month', 'quarter', 'year');
  return (
    <Page title="Collection rate">
      {periods}
      <Loaded load={useLoad(chamaCollectionRate, { period })}>
        {({ current_rate = 0, cycles = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Collection rate',
                  value: `${current_rate}%`,
                  tone: rateTone(current_rate),
                },
              ]}
            />
            <Bars
              label="Collection by cycle"
              empty="No completed cycles yet."
              bars={cycles.map(({ label, rate = 0, collected = 0, target }) => ({
                label,
                value: `${rate}%`,
                amount: collected,
                tone: rateTone(rate),
                note: `${money(collected)} of ${formatAmount(target)}`,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
