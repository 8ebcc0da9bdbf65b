import { useSyncExternalStore } from 'react';
import { makeCall } from '../../../api/call';
import { session } from '../../../api/client';
import { failureText, join, money, notice, readOpen, said } from '../../../kit';
import { within } from '../../../kit/failure';
import { makeListeners } from '../../../kit/listeners';
import { shortDay } from '../looks';
import {
  gymMpesaStatus,
  gymMpesaStk,
  gymPay,
  type Prompt,
  type PromptStatus,
  type Receipt,
} from './calls';

/**
 * The M-Pesa requests whose payer has not answered yet. They belong to no screen: the desk serves the next
 * person meanwhile, and whoever pays is recorded wherever the desk is looking.
 */

const EVERY_MS = 3000;
const LOOKS = 20;
const FINAL: PromptStatus[] = ['confirmed', 'failed', 'timeout', 'over'];

let followed: readonly string[] = [];
const { listen, tellAll } = makeListeners();

function setFollowed(next: typeof followed) {
  followed = next;
  tellAll();
}

/** The requests that are being looked at, by their checkout ids. */
export const useFollowed = () => useSyncExternalStore(listen, () => followed);

/** Waits for the payer's answer and records the payment at their yes: once, however often this is asked. */
export function follow(prompt: Prompt) {
  const { checkout_request_id: id, member_name: name, payment } = prompt;
  if (followed.includes(id)) return;
  setFollowed([...followed, id]);
  const { epoch } = session;
  let timer: ReturnType<typeof setInterval> | undefined;
  let looks = 0;
  let isOver = false;

  const end = async (status: PromptStatus) => {
    isOver = true;
    clearInterval(timer);
    // Whoever signs in next may belong to another business. The request stays on the list of this one.
    if (session.epoch === epoch) {
      if (status === 'confirmed') await record(prompt);
      // Whoever recorded the payment, or asked again, knows.
      else if (status !== 'over')
        said(
          status === 'failed' ? `${name} did not pay` : `No answer from ${name} yet`,
          `${money(payment.amount)} is not recorded. If it is paid later, press "Check again" under Payment.`,
          'warn',
        );
    }
    setFollowed(followed.filter(one => one !== id));
    if (session.epoch === epoch) readOpen();
  };

  const look = async () => {
    const mine = ++looks;
    if (session.epoch !== epoch || mine > LOOKS) return end('timeout');
    const status = await gymMpesaStatus({ checkout_request_id: id }).then(
      answer => answer.status,
      // The next look may get through.
      () => 'pending' as const,
    );
    if (!isOver && (FINAL.includes(status) || mine === LOOKS)) end(status);
  };

  if (prompt.status === 'confirmed') end('confirmed');
  else timer = setInterval(look, EVERY_MS);
}

export const sayPaid = ({ member_name, amount, new_expiry_date, receipt_number }: Receipt) =>
  said(
    `${member_name} has paid ${money(amount)}`,
    join(`Runs to ${shortDay(new_expiry_date)}`, `Receipt ${receipt_number}`),
  );

async function record({ checkout_request_id: id, member_name: name, payment }: Prompt) {
  const { epoch } = session;
  try {
    const paid = { ...payment, mpesa_checkout_id: id };
    const receipt = await within(30, signal => gymPay(paid, signal));
    if (session.epoch !== epoch) return;
    sayPaid(receipt);
  } catch (error) {
    if (session.epoch === epoch)
      notice(
        `${name} has paid, but it is not recorded`,
        `${failureText(error)} Look at what ${name} owes: if it is still missing there, press "Record payment" under Payment.`,
      );
  }
}

/**
 * Asks on the payer's phone, and follows the request. Who was asked before may have said yes since: then
 * that payment is recorded, and nobody pays twice.
 */
export const askPayer = (member_name: string, earlier?: Prompt) =>
  makeCall(gymMpesaStk, async (params, signal) => {
    if (earlier) {
      const { checkout_request_id } = earlier;
      const { status } = await gymMpesaStatus({ checkout_request_id }, signal);
      if (status === 'confirmed') {
        follow({ ...earlier, status });
        return { checkout_request_id };
      }
    }
    const { payment } = params;
    const answer = await gymMpesaStk(params, signal);
    follow({ ...answer, status: 'pending', member_name, payment });
    said(`${member_name} is asked for ${money(payment.amount)}`, 'You can serve the next person.');
    return answer;
  });
