import { useSyncExternalStore } from 'react';
import { makeCall } from '../../../api/call';
import { session } from '../../../api/client';
import { store } from '../../../core/offline/store';
import {
  daysBetween,
  failureText,
  join,
  labelOf,
  money,
  notice,
  readOpen,
  said,
  today,
} from '../../../kit';
import { isLost, within } from '../../../kit/failure';
import { makeListeners } from '../../../kit/listeners';
import { shortDay, WAYS } from '../looks';
import { gymMpesaStatus, gymMpesaStk, gymPay, type Payment, type Receipt } from './calls';

/**
 * The M-Pesa requests whose money is not recorded. They belong to no screen: the desk serves the next person
 * meanwhile, and whoever pays is recorded wherever the desk is looking.
 */

const EVERY_MS = 3000;
const LOOKS = 20;
/** Shorter than a membership: until the next payment, somebody has found out what became of this one. */
const MAX_DAYS = 7;

/** Where a request stands. It is "paid" for as long as the payment is not recorded. */
type State = 'waiting' | 'unanswered' | 'unpaid' | 'paid';

interface Prompt {
  /** The checkout id. */
  id: string;
  name: string;
  payment: Payment;
  /** The business that asked. */
  tenant?: string;
  day: string;
  state: State;
  /** Its payment is on the way to the records. */
  isSent?: boolean;
  /** No answer came from there: it may be recorded. */
  isUnsure?: boolean;
}

const PLACE = 'pelivox_gym_requests';
/** A phone that closed the app, or a page that was loaded again, has them still. */
let prompts: readonly Prompt[] = JSON.parse(store[PLACE] || '[]');
const { listen, tellAll } = makeListeners();

function setPrompts(next: typeof prompts) {
  prompts = next;
  keep(next);
  tellAll();
}

/**
 * Nobody waits for them when the app opens again: then Payment has a "Check again". What is on its way to the records
 * may have arrived by then.
 */
function keep(all: typeof prompts) {
  const left = all.map(one =>
    one.isSent
      ? { ...one, state: 'paid', isSent: false, isUnsure: true }
      : one.state === 'waiting'
        ? { ...one, state: 'unanswered' }
        : one,
  );
  try {
    store[PLACE] = JSON.stringify(left);
  } catch {
    // A full phone: they live as long as the app.
  }
}

const mark = (id: string, now: Partial<Prompt>) =>
  setPrompts(prompts.map(one => (one.id === id ? { ...one, ...now } : one)));

/** The last request to each member of this business. */
export const usePrompts = () =>
  useSyncExternalStore(listen, () => prompts).filter(
    ({ tenant, state, day }) =>
      tenant === session.tenant && (state === 'paid' || daysBetween(day, today()) < MAX_DAYS),
  );

/** Who has paid, or is asked again, needs no word on how the request before ended. */
export const forget = (member_id: number) =>
  setPrompts(
    prompts.filter(
      ({ payment, tenant }) => payment.member_id !== member_id || tenant !== session.tenant,
    ),
  );

/** Waits for the payer's answer and records the payment at their yes. */
export function follow(prompt: Prompt) {
  const { id, name, payment } = prompt;
  const { epoch } = session;
  forget(payment.member_id);
  setPrompts([...prompts, { ...prompt, state: 'waiting' }]);
  let looks = 0;
  let isOver = false;

  const end = (state: State = 'unanswered') => {
    isOver = true;
    clearInterval(timer);
    // Whoever signs in next did not ask. The request is still there for them to look at.
    const isHere = session.epoch === epoch;
    if (isHere && state === 'paid') return record(prompt);
    const isOpen = prompts.some(one => one.id === id);
    mark(id, { state });
    if (isHere && isOpen)
      said(
        state === 'unpaid' ? `${name} did not pay` : `No answer from ${name} yet`,
        `${money(payment.amount)} is not recorded.${state === 'unpaid' ? '' : ' Payment has a "Check again" for it.'}`,
        'warn',
      );
  };

  const timer = setInterval(async () => {
    const mine = ++looks;
    if (session.epoch !== epoch || mine > LOOKS) return end();
    const state = await outcome(id);
    if (!isOver && (state || mine === LOOKS)) end(state);
  }, EVERY_MS);
}

const OUTCOMES: Record<string, State> = { confirmed: 'paid', failed: 'unpaid', timeout: 'unpaid' };

/** What became of a request, once that is known. After a look that failed, the next one may get through. */
const outcome = (checkout_request_id: string) =>
  gymMpesaStatus({ checkout_request_id }).then(
    ({ status }) => OUTCOMES[status],
    () => undefined,
  );

let payer: number;
const atPaid = makeListeners();
/** Tells who has paid, once that is recorded. */
export const whenPaid = (tell: (member_id: number) => void) => atPaid.listen(() => tell(payer));

/** Records a payment and says so, wherever the desk is looking by then. */
export const takePayment = makeCall(gymPay, async (payment, signal) => {
  const { epoch } = session;
  const receipt = await gymPay(payment, signal);
  forget(payment.member_id);
  if (session.epoch === epoch) {
    payer = payment.member_id;
    atPaid.tellAll();
    sayPaid(receipt);
  }
  return receipt;
});

const sayPaid = (receipt: Receipt) =>
  said(
    `${receipt.member_name} has paid ${money(receipt.amount)}`,
    join(
      receipt.plan_name,
      labelOf(WAYS, receipt.payment_method) ?? receipt.payment_method,
      `Runs to ${shortDay(receipt.new_expiry_date)}`,
      `Receipt ${receipt.receipt_number}`,
    ),
  );

/** Records what has come by M-Pesa. What that does not work for is left to the desk. */
async function record({ id, name, payment }: Prompt) {
  const { epoch } = session;
  mark(id, { isSent: true });
  try {
    const paid = { ...payment, mpesa_checkout_id: id };
    await within(30, signal => takePayment(paid, signal));
    readOpen();
  } catch (error) {
    const isUnsure = isLost(error);
    mark(id, { state: 'paid', isSent: false, isUnsure });
    if (session.epoch !== epoch) return;
    const [what, first] = isUnsure
      ? ['and it may be recorded', 'Look under Members how long the membership runs. ']
      : ['but it is not recorded', ''];
    notice(
      `${name} has paid, ${what}`,
      `${failureText(error)} ${first}To record it, choose ${name} under Payment and press "Already paid".`,
    );
  }
}

/**
 * Asks on the payer's phone, and follows the request. Who did not answer the one before may have said yes
 * since: then that payment is recorded, and nobody pays twice.
 */
export const askPayer = (name: string, payment?: Payment | false, earlier?: Prompt) =>
  makeCall(gymMpesaStk, async (params, signal) => {
    if (earlier?.state === 'unanswered' && (await outcome(earlier.id)) === 'paid') {
      await record(earlier);
      return { checkout_request_id: earlier.id };
    }
    const answer = await gymMpesaStk(params, signal);
    const { checkout_request_id: id } = answer;
    if (payment)
      follow({ id, name, payment, tenant: session.tenant, day: today(), state: 'waiting' });
    said(`${name} is asked for ${money(params.amount)}`, 'You can serve the next person.');
    return answer;
  });
