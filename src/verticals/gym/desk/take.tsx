import { useState } from 'react';
import {
  Button,
  Choices,
  cents,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  LoadFailure,
  money,
  Page,
  Picker,
  readAmount,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, gymPlans, type Method } from '../calls';
import { METHODS, owes, planChoices, shortDay, termPill } from '../looks';
import { gymMpesaToday, gymPay, type Payment, type Receipt } from './calls';
import { askPayer, useFollowed } from './prompts';
import { Requests } from './requests';

const INSTALMENTS = ['In full', '1st part', '2nd part', '3rd part'].map((label, value) => ({
  value,
  label,
}));

const labelOf = (method: string) =>
  METHODS.find(({ value }) => value === method)?.label ?? 'Two ways';

/** Takes a member's money: at the desk, or by an M-Pesa request on their own phone. */
export function Take({ member: asked }: ScreenProps & { member?: number }) {
  const members = useLoad(gymMembers, undefined, { keep: true });
  const plans = useLoad(gymPlans, undefined, { keep: true });
  const today = useLoad(gymMpesaToday);
  const followed = useFollowed();
  const [receipt, setReceipt] = useState<Receipt & Pick<Payment, 'member_id'>>();
  const { entry, bind, edit, clear } = useDraft(
    {
      member: asked,
      plan: undefined as number | undefined,
      amount: undefined as string | undefined,
      method: 'mpesa' as Payment['payment_method'],
      first: 'cash' as Method,
      firstAmount: '',
      second: 'mpesa' as Method,
      secondAmount: '',
      instalment: 0,
      notes: '',
    },
    { about: 'member' },
  );

  /** Begins afresh, with nobody yet. */
  const serveNext = () => {
    clear();
    edit({ member: undefined });
  };

  const { prompts = [] } = today.data ?? {};
  const byId = (wanted?: number) => members.data?.members?.find(({ id }) => id === wanted);
  const member = byId(entry.member);
  const { balance: owed = 0 } = byId(receipt?.member_id) ?? {};
  const plan =
    plans.data?.plans?.find(({ id }) => id === entry.plan) ??
    plans.data?.plans?.find(({ name }) => name === member?.plan);
  const { balance = 0 } = member ?? {};
  const due = balance > 0 ? balance : plan && Math.max(0, cents(plan.price + balance));
  const typed = entry.amount ?? String(due ?? '');
  const amount = readAmount(typed);
  const gap = due !== undefined && isValid(amount) ? cents(amount - due) : 0;
  /** What was paid ahead pays for it, or the plan is free. */
  const isCovered = due === 0 && amount === 0;
  const isByPhone = entry.method === 'mpesa' && !isCovered;
  const isSplit = entry.method === 'split';
  const parts = [readAmount(entry.firstAmount, 0), readAmount(entry.secondAmount, 0)] as const;
  const left =
    isValid(amount) && isValid(parts[0]) && isValid(parts[1])
      ? cents(amount - parts[0] - parts[1])
      : undefined;

  const payment: Payment | false | undefined = member &&
    plan &&
    isValid(amount) &&
    (amount > 0 || isCovered) &&
    (!isSplit || left === 0) && {
      member_id: member.id,
      balance,
      expiry_date: member.expiry_date,
      plan_id: plan.id,
      amount,
      payment_method: entry.method,
      notes: entry.notes.trim(),
      ...(isSplit && {
        split_method_1: entry.first,
        split_amount_1: Number(parts[0]),
        split_method_2: entry.second,
        split_amount_2: Number(parts[1]),
      }),
      ...(entry.instalment > 0 && { instalment: entry.instalment }),
    };

  const reload = async () => (await Promise.all([members.reload(), today.reload()])).every(Boolean);
  const pay = useSave(gymPay, {
    refused: 'Payment failed',
    reload,
    done: (answer, { member_id }) => {
      setReceipt({ ...answer, member_id });
      serveNext();
    },
  });

  const earlier = prompts.find(
    one => !one.receipt && one.payment.member_id === member?.id && one.status !== 'failed',
  );
  const isAsked = Boolean(earlier && followed.includes(earlier.checkout_request_id));
  const prompt = useSave(askPayer(member?.name ?? '', earlier), {
    refused: 'M-Pesa did not take the request',
    reload: today.reload,
    done: serveNext,
  });

  return (
    <Page
      // Each step begins at its top: the next member, or the receipt.
      key={member?.id ?? receipt?.receipt_number}
      title="Payment"
      footer={
        member ? (
          <>
            {isByPhone ? (
              <Button
                label={`Ask for ${money(isValid(amount) ? amount : 0)} on the phone`}
                {...prompt.button(
                  payment && { member_id: member.id, amount: payment.amount, payment },
                )}
                {...(isAsked && { busy: true, busyLabel: `Waiting for ${member.name}` })}
              />
            ) : null}
            <Button
              secondary={isByPhone}
              label={
                isByPhone
                  ? 'Already paid: record it'
                  : isCovered
                    ? 'Renew without a payment'
                    : `Record ${money(isValid(amount) ? amount : 0)}`
              }
              {...pay.button(
                payment && {
                  ...payment,
                  ...(isByPhone && earlier && { mpesa_checkout_id: earlier.checkout_request_id }),
                },
              )}
            />
          </>
        ) : null
      }
    >
      {receipt && !member ? (
        <Lines
          label="Payment recorded"
          lines={[
            { label: receipt.member_name, value: money(receipt.amount), strong: true },
            { label: receipt.plan_name, value: labelOf(receipt.payment_method) },
            { label: 'Runs to', value: shortDay(receipt.new_expiry_date), tone: 'good' },
            ...(owed > 0 ? [{ label: 'Still owed', value: money(owed), tone: 'bad' }] : []),
            ...(owed < 0 ? [{ label: 'Paid ahead', value: money(-owed) }] : []),
            { label: 'Receipt', value: receipt.receipt_number },
          ]}
        />
      ) : null}
      {member ? null : (
        <>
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
            options={list.map(one => ({
              value: one.id,
              label: one.name,
              sub: join(one.member_number, one.plan, owes(one)),
              pill: termPill(one),
            }))}
            value={member?.id}
            onChange={(id, name) => {
              setReceipt(undefined);
              bind('member').onChange(id, name);
            }}
          />
        )}
      </Loaded>
      {member ? null : (
        <Requests label="Paid by M-Pesa today" prompts={prompts.filter(one => one.receipt)} />
      )}
      {member ? (
        <>
          <Loaded load={plans}>
            {({ plans: list = [] }) => (
              <Choices
                label="Plan"
                options={planChoices(list)}
                value={plan?.id}
                onChange={id => edit({ plan: id, amount: undefined })}
              />
            )}
          </Loaded>
          <Field
            big
            label="Amount (KSh)"
            kind="amount"
            value={typed}
            onChange={text => edit({ amount: text })}
            note={
              balance < 0
                ? `${money(-balance)} was paid ahead`
                : gap
                  ? `${money(due)} ${balance ? 'is still owed' : `is the price of ${plan?.name}`}`
                  : undefined
            }
          />
          {gap > 0 || (gap < 0 && balance <= 0 && !entry.instalment) ? (
            <Tip
              tone="warn"
              title={`${money(Math.abs(gap))} ${gap > 0 ? 'too much' : 'too little'}?`}
              body={
                gap < 0
                  ? 'The rest will not be owed. For a first part, choose "1st part".'
                  : 'It stays as credit for the next payment.'
              }
            />
          ) : null}
          <Choices
            label="Paid by"
            options={[...METHODS, { value: 'split' as const, label: 'Two ways' }]}
            {...bind('method')}
          />
          {isSplit ? (
            <>
              <Choices label="First part" options={METHODS} {...bind('first')} />
              <Field label="First amount" kind="amount" {...bind('firstAmount')} />
              <Choices label="Second part" options={METHODS} {...bind('second')} />
              <Field
                label="Second amount"
                kind="amount"
                note={
                  left
                    ? left > 0
                      ? `${money(left)} still to divide`
                      : `${money(-left)} too much`
                    : undefined
                }
                {...bind('secondAmount')}
              />
            </>
          ) : null}
          <Choices label="Instalment" options={INSTALMENTS} {...bind('instalment')} />
          <Field label="Notes" hint="Optional" {...bind('notes')} />
        </>
      ) : null}
    </Page>
  );
}
