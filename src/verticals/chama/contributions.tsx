import { useState } from 'react';
import {
  Bars,
  Button,
  Choices,
  cents,
  choicesOf,
  Field,
  FormCard,
  formatAmount,
  isValid,
  join,
  Loaded,
  may,
  money,
  Note,
  Page,
  plural,
  RecordList,
  type RowItem,
  readAmount,
  type ScreenProps,
  StatGrid,
  said,
  sum,
  takeBack,
  useDraft,
  useLoad,
  usePeriod,
  useSave,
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
  chamaPaymentBack,
  chamaReminder,
  type Member,
  type Method,
  type Payment,
} from './calls';
import { openTone } from './looks';

const contributionRow = ({ member, date, payment_method, amount }: Contribution): RowItem => ({
  title: member,
  lines: [join(date, payment_method || 'mpesa')],
  right: money(amount),
});

/** Takes back what a member paid, when it was entered wrong. */
export function useTakeBack() {
  const back = useSave(chamaPaymentBack, { done: () => said('Taken back') });
  return ({ id, amount }: Payment, member = '') =>
    takeBack(back, { payment_id: id }, id, 'payment', `${money(amount)} from ${member}`);
}

/** Takes a member's contribution: what the treasurer does all through a meeting. */
export function RecordContribution({ me }: ScreenProps) {
  const members = useLoad(chamaMembers);
  const backOf = useTakeBack();
  return (
    <RecordList
      title="Record contribution"
      above={
        <Loaded load={members}>{list => <ContributionForm members={list as Member[]} />}</Loaded>
      }
      load={useLoad(chamaContributions)}
      rows={answer => answer.contributions}
      section={() => 'This cycle'}
      row={(one, i) => ({
        ...contributionRow(one),
        // The newest is where a slip is noticed. Older ones stand under "Money in".
        actions: one.payment && i === 0 && may('day', me) ? [backOf(one.payment, one.member)] : [],
      })}
    />
  );
}

/** Most pay what they owe, so that stands in the form already. */
function ContributionForm({ members }: { members: Member[] }) {
  const { entry, bind, clear } = useDraft(
    { member: 0, method: 'mpesa' as Method, amount: undefined as string | undefined },
    { about: 'member', stays: ['method'] },
  );
  const member = members.find(({ id }) => id === entry.member);
  const { owes } = member ?? {};
  const [paid, setPaid] = useState<number>();
  // Who has just paid a part isn't asked for the rest by a second press.
  const typed = entry.amount ?? (member?.id !== paid && owes ? String(owes) : '');
  const record = useSave(chamaContributionRecord, {
    done: ({ penalty }, sent) => {
      clear('amount');
      setPaid(sent.member_id);
      const late = penalty && `${money(penalty)} of it is a late penalty`;
      said('Recorded', join(`${money(sent.amount)} from ${member?.name}`, late));
    },
  });
  const amount = readAmount(typed, 0);
  const contribution = member &&
    isValid(amount) &&
    amount > 0 && { member_id: member.id, amount, payment_method: entry.method };
  const ahead = contribution && owes !== undefined ? cents(contribution.amount - owes) : 0;
  return (
    <FormCard>
      <Choices label="Who is contributing" options={choicesOf(members)} {...bind('member')} />
      {member ? (
        <Field
          big
          label="Amount"
          kind="amount"
          hint="Amount (KSh)"
          {...bind('amount')}
          value={typed}
        />
      ) : null}
      <Choices label="Method" options={waysToPay('mpesa', 'cash')} {...bind('method')} />
      {owes === undefined ? null : (
        <Note>
          {join(
            `${member?.name} owes ${money(owes)}`,
            ahead > 0 && `${money(ahead)} is paid ahead`,
          )}
        </Note>
      )}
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
export function ContributionsThisCycle() {
  const cycle = useLoad(chamaContributions);
  const reminder = useSave(chamaReminder, { done: () => said('Reminders sent') });
  const unpaid = cycle.data?.unpaid ?? [];
  const isShort = (id?: number) => id !== undefined && unpaid.some(member => member.id === id);
  const paid = (cycle.data?.contributions ?? []).filter(({ amount }) => amount > 0);
  const inFull = paid.filter(({ member_id }) => !isShort(member_id));
  return (
    <RecordList
      title="This cycle"
      load={cycle}
      head={({ target }) => (
        <StatGrid
          stats={[
            {
              label: 'Paid',
              value: new Set(inFull.map(({ member_id, member }) => member_id ?? member)).size,
              tone: 'good',
            },
            {
              label: 'Total collected',
              value: money(sum(paid, ({ amount }) => amount)),
              tone: 'good',
            },
            { label: 'Target', value: money(target) },
          ]}
        />
      )}
      rows={() => [
        ...unpaid.map(({ id, name, member, phone, owes }) => ({
          section: 'Unpaid members',
          key: `unpaid ${id}`,
          title: name ?? member ?? '',
          lines: [phone],
          right: owes ? money(owes) : undefined,
          pill: { text: 'Unpaid', ink: 'warn' },
        })),
        ...paid.map((entry, i) => ({
          section: 'Paid members',
          key: `paid ${i}`,
          ...contributionRow(entry),
          pill: isShort(entry.member_id)
            ? { text: 'Part paid', ink: 'warn' }
            : { text: 'Paid', ink: 'good' },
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

const byAmount = (a: Behind, b: Behind) => b.amount - a.amount;
const behindRow = ({ id, name, amount, months_behind }: Behind): RowItem => ({
  key: id,
  title: name,
  lines: [`${plural(months_behind, 'month')} behind`],
  right: money(amount),
  rightTone: 'warn',
});

/** What members still owe from earlier. */
export const Arrears = () => (
  <RecordList
    title="Arrears"
    load={useLoad(chamaArrears)}
    head={members => {
      const total = sum(members, ({ amount }) => amount);
      return (
        <StatGrid
          stats={[
            { label: 'Members behind', value: members.length, tone: openTone(members.length) },
            { label: 'Total arrears', value: money(total), tone: openTone(total) },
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
const bandOf = ({ months_behind = 0 }: Behind) =>
  BANDS.find(({ from }) => months_behind >= from)?.label ?? '';

/** How long the arrears have stood. */
export const ArrearsAging = () => (
  <RecordList
    title="Arrears aging"
    load={useLoad(chamaArrears)}
    head={members => {
      const total = sum(members, ({ amount }) => amount);
      const bars = [...BANDS].reverse().map(({ label, tone }) => {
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

const rateTone = (rate = 0) => (rate >= 80 ? 'good' : 'warn');

/** How much of what was due came in. */
export function CollectionRate() {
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
              bars={cycles.map(({ label, cycle, rate = 0, collected = 0, target }) => ({
                label: label ?? cycle ?? '',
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
