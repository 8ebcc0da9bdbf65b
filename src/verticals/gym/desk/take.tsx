/*
 * Builds the payment form for one member and joins it to the M-Pesa requests that are still open.
 * The draft holds what the desk has changed; beneath it lie the defaults, the values the screen
 * was opened with and the member's earlier request. workOut turns the merged entry into the
 * payment, which goes out by takePayment or, as a request to the phone, by askPayer. Until a
 * member is chosen, the open requests are listed above the picker.
 */
import { useEffect } from 'react';
import {
  Button,
  Choices,
  Field,
  Loaded,
  money,
  Page,
  Picker,
  type PillLook,
  Rows,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, gymPlans } from '../calls';
import { METHODS, memberChoices, planChoices, WAYS } from '../looks';
import type { Payment } from './calls';
import { ENTRY, entryOf, workOut } from './payment';
import { askPayer, follow, forget, takePayment, usePrompts, whenPaid } from './prompts';

/**
 * The position is the value that is stored: In full is 0, 1st part is 1, up to 3.
 */
const INSTALMENTS = ['In full', '1st part', '2nd part', '3rd part'].map((label, value) => ({
  value,
  label,
}));

/**
 * Keyed by the state of a request. A request marked isUnsure gets its own pill before this table
 * is asked.
 */
const PILLS: Record<string, PillLook> = {
  waiting: { text: 'Waiting', ink: 'warn' },
  unanswered: { text: 'No answer', ink: 'warn' },
  unpaid: { text: 'Did not pay', ink: 'bad' },
  paid: { text: 'Paid, not recorded', ink: 'bad' },
};

interface TakeProps extends ScreenProps {
  /**
   * The member the form is opened for. The amount and method passed along count only while this
   * one stays chosen.
   */
  member?: number;
  /** What that one was about to pay, and how. */
  amount?: number;
  method?: Payment['payment_method'];
}

/** Takes a member's money: at the desk, or by an M-Pesa request on their own phone. */
export function TakeScreen(props: TakeProps) {
  const { member: asked, amount: due, method = ENTRY.method, goInstead } = props;
  const members = useLoad(gymMembers, undefined, { keep: true });
  const plans = useLoad(gymPlans, undefined, { keep: true });
  const prompts = usePrompts();
  // Partial on purpose: a field that nobody has touched is absent, so the values beneath it can
  // show through.
  const draft = useDraft<Partial<typeof ENTRY> & { member?: number }>(
    { member: asked },
    { about: 'member' },
  );
  const { edit, form } = draft;
  // Looked up by the member in the draft, so choosing another member also swaps the request that
  // the form builds on.
  const earlier = prompts.find(one => one.payment.member_id === draft.entry.member);
  // Later spreads win: defaults, then what the screen was opened with, then the earlier request,
  // then the desk's own changes. After a request for 1,200 the form shows 1200, and a typed 1,000
  // replaces it. A key that is present with undefined wins too, which is how choosing a plan drops
  // the old amount.
  const entry = {
    ...ENTRY,
    ...(draft.entry.member === asked && { amount: due?.toString(), method }),
    ...(earlier && entryOf(earlier.payment)),
    ...draft.entry,
  };
  // Changes go to the draft, but the value shown is the merged one; the draft alone would show
  // untouched fields as empty.
  const bind: Bind = field => ({ ...draft.bind(field), value: entry[field] });

  const member = members.data?.members?.find(({ id }) => id === entry.member);
  const { plans: all = [] } = plans.data ?? {};
  // The plan chosen here comes first, then the one whose name equals the member's present plan.
  // Until the plans are loaded there is none, and then no request can be built.
  const plan =
    all.find(({ id }) => id === entry.plan) ?? all.find(({ name }) => name === member?.plan);
  // The 0 only fills the gap while nobody is chosen; no button is drawn then.
  const sums = workOut(entry, member?.id ?? 0, plan);
  const { payment, amount } = sums;

  /** The next one finds nothing of who it was opened for. */
  const next = () => asked && goInstead('take');
  // Both say themselves what came of it.
  const missed = () => {};
  const pay = useSave(takePayment, { form, refused: 'Payment failed', done: next, missed });
  const prompt = useSave(askPayer(member?.name ?? '', payment, earlier), {
    form,
    refused: 'M-Pesa did not take the request',
    done: next,
    missed,
  });
  // It was opened once more while their payment was on its way.
  useEffect(() =>
    whenPaid(id => {
      // The effect has no dependency list, so this callback is renewed after every render and
      // compares with the member shown now. A form that has moved on to somebody else stays as it
      // is, and a payment this form is sending itself is left to its own done.
      if (id !== entry.member || pay.sending()) return;
      // Needed besides next, which does nothing on a form that was opened without a member.
      draft.clear();
      next();
    }),
  );

  const isByPhone = entry.method === 'mpesa';
  const isWaiting = earlier?.state === 'waiting';
  // By phone, the request button shows unless the money is known to be paid, and recording is
  // hidden while the wait lasts. With another method only recording shows, even during a wait; the
  // request's id is then left out, so that the cash and the request stay two payments.
  const buttons = member ? (
    <>
      {isByPhone && earlier?.state !== 'paid' ? (
        <Button
          label={`Ask for ${money(amount)} on the phone`}
          {...prompt.button(
            payment && plan && { member_id: member.id, amount, payment: plan.name },
            member.id,
          )}
          {...(pay.sending(member.id) && { busy: true })}
          {...(isWaiting && { busy: true, busyLabel: `Waiting for ${member.name}` })}
        />
      ) : null}
      {isByPhone && isWaiting ? null : (
        <Button
          secondary={isByPhone}
          label={`${isByPhone ? 'Already paid: record' : 'Record'} ${money(amount)}`}
          {...pay.button(
            payment && { ...payment, ...(!isWaiting && { mpesa_checkout_id: earlier?.id }) },
            member.id,
            earlier?.isUnsure && [
              'Record it again?',
              `What ${member.name} paid by M-Pesa may be recorded. Look under Members how long the membership runs.`,
              'Record it',
              'Not yet',
            ],
          )}
        />
      )}
    </>
  ) : null;

  return (
    // Each step begins at its top.
    <Page key={member?.id} title="Payment" footer={buttons}>
      {member || !prompts.length ? null : (
        <Rows
          rows={prompts.map(one => ({
            key: one.id,
            title: one.name,
            right: money(one.payment.amount),
            pill: one.isUnsure ? { text: 'Paid, may be recorded', ink: 'warn' } : PILLS[one.state],
            actions: [
              one.state === 'unanswered' && { label: 'Check again', onPress: () => follow(one) },
              (one.state === 'paid' || one.state === 'unpaid') && {
                label: one.state === 'paid' ? 'It is recorded' : 'Drop it',
                // Goes by the member's id, unlike the row key, which is the request's id.
                onPress: () => forget(one.payment.member_id),
              },
            ],
          }))}
        />
      )}
      <Loaded load={members}>
        {({ members: list = [] }) => (
          <Picker
            label="Member"
            hint="Name or phone"
            empty="No members yet"
            options={memberChoices(list)}
            {...draft.bind('member')}
            value={member?.id}
          />
        )}
      </Loaded>
      {member ? (
        <>
          <Loaded load={plans}>
            {() => (
              <Choices
                label="Plan"
                options={planChoices(all)}
                value={plan?.id}
                onChange={id => edit({ plan: id, amount: undefined })}
              />
            )}
          </Loaded>
          <Field
            big
            label="Amount (KSh)"
            kind="amount"
            {...bind('amount')}
            value={sums.typed}
            note={sums.note}
          />
          <Choices label="Paid by" options={WAYS} {...bind('method')} />
          {entry.method === 'split' ? <TwoWays bind={bind} left={sums.left} /> : null}
          <Choices label="Instalment" options={INSTALMENTS} {...bind('instalment')} />
          <Field label="Notes" hint="Optional" {...bind('notes')} />
        </>
      ) : null}
    </Page>
  );
}

/**
 * Taken from the full entry and not from the partial draft, because the fields below are given
 * merged values.
 */
type Bind = ReturnType<typeof useDraft<typeof ENTRY>>['bind'];

interface TwoWaysProps {
  bind: Bind;
  /**
   * What the two parts leave of the amount: above zero is undivided, below zero is too much.
   */
  left?: number;
}

function TwoWays({ bind, left = 0 }: TwoWaysProps) {
  // With 3,000 to pay and 1,000 as first part, left is 2,000 and reads as still to divide; -500
  // reads as KSh 500 too much. At 0 this text is made but not shown.
  const rest = left > 0 ? `${money(left)} still to divide` : `${money(-left)} too much`;
  return (
    <>
      <Choices label="First part" options={METHODS} {...bind('first')} />
      <Field label="First amount" kind="amount" {...bind('firstAmount')} />
      <Choices label="Second part" options={METHODS} {...bind('second')} />
      <Field
        label="Second amount"
        kind="amount"
        note={left ? rest : undefined}
        {...bind('secondAmount')}
      />
    </>
  );
}
