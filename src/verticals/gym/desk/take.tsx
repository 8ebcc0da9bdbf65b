import { useEffect, useRef, useState } from 'react';
import {
  Button,
  Choices,
  Field,
  Lines,
  Loaded,
  LoadFailure,
  money,
  Page,
  Picker,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, gymPlans } from '../calls';
import { METHODS, memberChoices, planChoices, shortDay } from '../looks';
import { gymMpesaToday, gymPay, type Receipt } from './calls';
import { ENTRY, workOut } from './payment';
import { askPayer, sayPaid, useFollowed } from './prompts';
import { Requests } from './requests';

const WAYS = [...METHODS, { value: 'split' as const, label: 'Two ways' }];
const INSTALMENTS = ['In full', '1st part', '2nd part', '3rd part'].map((label, value) => ({
  value,
  label,
}));

/** Takes a member's money: at the desk, or by an M-Pesa request on their own phone. */
export function Take({ member: asked }: ScreenProps & { member?: number }) {
  const members = useLoad(gymMembers, undefined, { keep: true });
  const plans = useLoad(gymPlans, undefined, { keep: true });
  const today = useLoad(gymMpesaToday);
  const followed = useFollowed();
  const [receipt, setReceipt] = useState<Receipt>();
  const form = useDraft(
    { member: asked, plan: undefined as number | undefined, ...ENTRY },
    { about: 'member' },
  );
  const { entry, bind } = form;

  const { prompts = [] } = today.data ?? {};
  const member = members.data?.members?.find(({ id }) => id === entry.member);
  const { plans: all = [] } = plans.data ?? {};
  const plan =
    all.find(({ id }) => id === entry.plan) ?? all.find(({ name }) => name === member?.plan);
  const sums = member && workOut(entry, member, plan);
  const payment = sums?.payment;

  const atDesk = useRef(entry.member);
  useEffect(() => {
    atDesk.current = entry.member;
  });
  /** Empties the form, and tells whether it was still theirs: the next one may be there before the answer. */
  const served = (id: number) => {
    const isTheirs = atDesk.current === id;
    form.clear();
    if (isTheirs) form.edit({ member: undefined });
    return isTheirs;
  };
  const pay = useSave(gymPay, {
    refused: 'Payment failed',
    done: (answer, { member_id }) => (served(member_id) ? setReceipt(answer) : sayPaid(answer)),
  });
  const earlier = prompts.find(
    one => !one.receipt && one.payment.member_id === member?.id && one.status !== 'failed',
  );
  const isAsked = Boolean(earlier && followed.includes(earlier.checkout_request_id));
  const prompt = useSave(askPayer(member?.name ?? '', earlier), {
    refused: 'M-Pesa did not take the request',
    done: (_, { member_id }) => served(member_id),
  });

  const isByPhone = entry.method === 'mpesa' && !sums?.isCovered;
  const buttons = sums ? (
    <>
      {isByPhone ? (
        <Button
          label={`Ask for ${money(sums.amount)} on the phone`}
          {...prompt.button(payment && { member_id: member.id, amount: sums.amount, payment })}
          {...(isAsked && { busy: true, busyLabel: `Waiting for ${member.name}` })}
        />
      ) : null}
      <Button
        secondary={isByPhone}
        label={
          isByPhone
            ? 'Already paid: record it'
            : sums.isCovered
              ? 'Renew without a payment'
              : `Record ${money(sums.amount)}`
        }
        {...pay.button(
          payment && {
            ...payment,
            // Another amount is other money, and that of the request may still come.
            ...(isByPhone &&
              earlier?.payment.amount === payment.amount && {
                mpesa_checkout_id: earlier.checkout_request_id,
              }),
          },
        )}
      />
    </>
  ) : null;

  return (
    // Each step begins at its top: the next member, or the receipt.
    <Page key={member?.id ?? receipt?.receipt_number} title="Payment" footer={buttons}>
      {member ? null : (
        <>
          {receipt ? <Recorded {...receipt} /> : null}
          <LoadFailure load={today} />
          <Requests label="M-Pesa requests" prompts={prompts.filter(one => !one.receipt)} />
        </>
      )}
      <Loaded load={members}>
        {({ members: list = [] }) => (
          <Picker
            label="Member"
            hint="Name, phone or member number"
            empty="No members yet"
            options={memberChoices(list)}
            value={member?.id}
            onChange={(id, name) => {
              setReceipt(undefined);
              bind('member').onChange(id, name);
            }}
          />
        )}
      </Loaded>
      {sums ? (
        <>
          <Loaded load={plans}>
            {() => (
              <Choices
                label="Plan"
                options={planChoices(all)}
                value={plan?.id}
                onChange={id => form.edit({ plan: id, amount: undefined })}
              />
            )}
          </Loaded>
          <Amount {...form} sums={sums} />
        </>
      ) : (
        <Requests label="Paid by M-Pesa today" prompts={prompts.filter(one => one.receipt)} />
      )}
    </Page>
  );
}

/** What was taken last, until the next member is chosen. */
function Recorded({ balance = 0, ...receipt }: Receipt) {
  const way = WAYS.find(({ value }) => value === receipt.payment_method);
  return (
    <Lines
      label="Payment recorded"
      lines={[
        { label: receipt.member_name, value: money(receipt.amount), strong: true },
        { label: receipt.plan_name, value: way?.label ?? '' },
        { label: 'Runs to', value: shortDay(receipt.new_expiry_date), tone: 'good' },
        ...(balance > 0 ? [{ label: 'Still owed', value: money(balance), tone: 'bad' }] : []),
        ...(balance < 0 ? [{ label: 'Paid ahead', value: money(-balance) }] : []),
        { label: 'Receipt', value: receipt.receipt_number },
      ]}
    />
  );
}

type Form = ReturnType<typeof useDraft<typeof ENTRY>>;

/** How much it is, and how it is paid. */
function Amount({ bind, sums }: Pick<Form, 'bind'> & { sums: ReturnType<typeof workOut> }) {
  return (
    <>
      <Field
        big
        label="Amount (KSh)"
        kind="amount"
        {...bind('amount')}
        value={sums.typed}
        note={sums.note}
      />
      <Tip tone="warn" {...sums.doubt} />
      <Choices label="Paid by" options={WAYS} {...bind('method')} />
      {bind('method').value === 'split' ? <TwoWays bind={bind} left={sums.left} /> : null}
      <Choices label="Instalment" options={INSTALMENTS} {...bind('instalment')} />
      <Field label="Notes" hint="Optional" {...bind('notes')} />
    </>
  );
}

function TwoWays({ bind, left = 0 }: Pick<Form, 'bind'> & { left?: number }) {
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
