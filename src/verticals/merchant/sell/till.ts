import { useEffect, useRef, useState } from 'react';
import { makeCall } from '../../../api/call';
import { discard, findEntry, paramsOf, type Queued } from '../../../core/offline/queue';
import { useOutbox } from '../../../core/offline/useOutbox';
import { useSyncStatus } from '../../../core/offline/useSync';
import { asksWho, cents, isValid, money, readAmount, useDraft, useSave } from '../../../kit';
import {
  type Customer,
  type Method,
  merchantSale,
  merchantVoidSale,
  type Sale,
  type Takings,
} from '../calls';
import { isBegun, nameOf, newSale, owedOn, summaryOf } from './sale';

const UNDO_MS = 15_000;

export const WHO = 'Who is taking it on credit?';

export type Till = ReturnType<typeof useTill>;

/**
 * One sale after the other. The payment that settles a sale also saves it, and leaves the till to the
 * next customer at once: what could not be saved waits beside it.
 */
export function useTill(onTakings: (answer: Takings, sold?: Sale) => unknown, known?: Customer[]) {
  const [first] = useState(newSale);
  // A look at another screen doesn't lose a sale that is half paid.
  const { entry: till, edit } = useDraft({ sale: first });
  const { sale } = till;
  const [problem, setProblem] = useState<string>();
  const { last, setLast, ...undoing } = useLastSale(onTakings);
  /** Sent last. A slow answer for a sale before it says nothing, or "Undo" would take back that one. */
  const newest = useRef<string>(undefined);
  // What is put right in the till at the moment stays listed until it is saved.
  const { rejected } = useSyncStatus();
  const refused = rejected.filter(
    entry => entry.path === merchantSale.path && entry.client_uuid !== sale.client_ref,
  );
  const owed = owedOn(sale);
  const payment = { amount: String(Math.max(owed, 0)), code: '' };
  const { entry, bind, clear: clearEntry } = useDraft(payment, sale.client_ref);

  // On a poor network the answer comes once the till is free again. The sale can be undone all the same.
  const sell = makeCall(merchantSale, async (sent: Sale, signal) => {
    const answer = await merchantSale(sent, signal);
    if (sent.client_ref === newest.current) setLast({ id: answer.id, said: summaryOf(sent) });
    return answer;
  });
  const save = useOutbox(sell, {
    title: nameOf,
    reopensAt: 'sell',
    refused: 'That did not save. Nothing was recorded.',
    done: (answer, sent) => {
      if (answer) onTakings(answer, sent);
      else if (sent.client_ref === newest.current) setLast(undefined);
    },
  });

  const change = (how: (sale: Sale) => Sale) => {
    setProblem(undefined);
    const changed = how(sale);
    edit({ sale: isBegun(changed) ? changed : newSale() });
  };

  /** Saves the sale. False when nobody says who takes it on credit. */
  const complete = async (whole = sale) => {
    const name = whole.customer_name?.trim();
    const phone = whole.customer_phone?.trim();
    if (whole.payments.some(payment => payment.method === 'credit')) {
      if (!name) setProblem(WHO);
      if (!name || (await asksWho({ name, phone: phone ?? '' }, known))) return false;
    }
    const named = {
      ...whole,
      customer_name: name || (phone ? '' : undefined),
      customer_phone: phone || undefined,
    };
    newest.current = whole.client_ref;
    const saved = save.send(named, whole.client_ref);
    const kept = findEntry(whole.client_ref);
    // What a full phone could not keep stays here until the server has it.
    if (kept && !kept.reason) change(newSale);
    else saved.then(answer => answer && change(newSale));
    return true;
  };

  /** Takes the amount that was entered, which is all of it unless changed. True when it was the last. */
  const pay = async (method: Method) => {
    const typed = readAmount(entry.amount);
    const amount = isValid(typed) ? cents(typed) : 0;
    const reference = entry.code.trim() || undefined;
    const wrong = !amount
      ? 'Enter how much they paid with that.'
      : amount > owed
        ? `That is more than the ${money(owed)} still owed.`
        : method === 'diamonds' && !reference
          ? "Enter the redemption code from the member's confirmation."
          : undefined;
    if (wrong) {
      setProblem(wrong);
      return false;
    }
    const paid = { ...sale, payments: [...sale.payments, { method, amount, reference }] };
    if (owedOn(paid) <= 0) return complete(paid);
    change(() => paid);
    clearEntry();
    return false;
  };

  /** Brings back what the server turned down, to be put right. */
  const mend = (entry: Queued) => {
    change(() => paramsOf<Sale>(entry));
    setProblem(entry.reason);
  };

  const clear = () => {
    discard(sale.client_ref);
    change(newSale);
  };

  return {
    sale,
    begun: isBegun(sale),
    owed,
    problem,
    bind,
    clearEntry,
    change,
    clear,
    pay,
    complete,
    refused,
    mend,
    saving: save.sending(),
    saved: last?.said,
    ...undoing,
  };
}

/** The sale before this one: for a while it can be undone. */
function useLastSale(onTakings: (answer: Takings) => unknown) {
  const [last, setLast] = useState<{ id?: number; said: string }>();
  useEffect(() => {
    if (!last) return;
    const timer = setTimeout(() => setLast(undefined), UNDO_MS);
    return () => clearTimeout(timer);
  }, [last]);
  const save = useSave(merchantVoidSale, {
    refused: 'Could not undo that sale.',
    done: (answer, { sale_id }) => {
      setLast(now => (now?.id === sale_id ? undefined : now));
      onTakings(answer);
    },
  });
  const id = last?.id;
  return {
    last,
    setLast,
    undo: id && save.button({ sale_id: id, reason: 'Undone at the till' }, id),
  };
}
