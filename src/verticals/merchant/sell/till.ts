import { useState } from 'react';
import { isRead, money, notice, readAmount, useDraft, useSave, useTimedNote } from '../../../kit';
import { type Method, merchantSale, merchantVoidSale, type Sale } from '../calls';
import { cents, EMPTY, isBegun, nameOf, owedOn } from './sale';

const UNDO_MS = 15_000;
/** Amounts this near to each other are the same. */
const NEAR = 0.01;

interface Sales {
  sale: Sale;
  /** Was begun before the one in the till came back. */
  next: Sale;
  /** Counts the sales in the till: what was typed for one is not for another. */
  turn: number;
}

const following = ({ next, turn }: Sales): Sales => ({ sale: next, next: EMPTY, turn: turn + 1 });

export type Till = ReturnType<typeof useTill>;

/**
 * One sale after the other. The payment that settles a sale also saves it, and the next one can
 * begin while it is on its way. A sale that could not be saved comes back; the next one waits.
 */
export function useTill(reload: () => unknown) {
  const [{ sale, next, turn }, setTill] = useState<Sales>({ sale: EMPTY, next: EMPTY, turn: 1 });
  const [problem, setProblem] = useState<string>();
  const [saved, showSaved] = useTimedNote(UNDO_MS);
  const [savedId, setSavedId] = useState<number>();
  const owed = owedOn(sale);
  const [entry, bind, clearEntry] = useDraft({ amount: String(Math.max(owed, 0)), code: '' }, turn);

  const save = useSave(merchantSale, {
    refused: 'That did not save. Nothing was recorded.',
    done: ({ id }, sent) => {
      setSavedId(id);
      showSaved(nameOf(sent));
      reload();
    },
    failed: ({ message, lost }, sent) => {
      setTill(now => ({ sale: sent, next: now.sale, turn: now.turn + 1 }));
      if (lost)
        notice(
          `No answer: ${nameOf(sent)}`,
          `${message} Complete it again as it is: it counts once.`,
        );
      else notice(`Not saved: ${nameOf(sent)}`, message);
    },
  });
  const undo = useSave(merchantVoidSale, {
    refused: 'Could not undo that sale.',
    done: () => {
      showSaved();
      reload();
    },
  });

  /** A sale that was emptied makes room for the one that waits. */
  const change = (how: (sale: Sale) => Sale) => {
    setProblem(undefined);
    setTill(now => {
      const changed = how(now.sale);
      return isBegun(changed) ? { ...now, sale: changed } : following(now);
    });
  };

  /** Saves the sale unless a name is missing. */
  const complete = (whole = sale) => {
    const name = whole.customer_name?.trim();
    const phone = whole.customer_phone?.trim();
    if (!name && whole.payments.some(payment => payment.method === 'credit')) {
      setProblem('Who is taking it on credit?');
      return false;
    }
    setProblem(undefined);
    setTill(following);
    save.send({
      lines: whole.lines,
      payments: whole.payments,
      customer_name: name || (phone ? '' : undefined),
      customer_phone: phone || undefined,
    });
    return true;
  };

  /** Takes the amount that was entered, which is all of it unless changed. True when it was the last. */
  const pay = (method: Method) => {
    const typed = readAmount(entry.amount);
    const amount = isRead(typed) ? cents(typed) : 0;
    const reference = entry.code.trim() || undefined;
    const wrong = !amount
      ? 'Enter how much they paid with that.'
      : amount > owed + NEAR
        ? `That is more than the ${money(owed)} still owed.`
        : method === 'diamonds' && !reference
          ? "Enter the redemption code from the member's confirmation."
          : undefined;
    if (wrong) {
      setProblem(wrong);
      return false;
    }
    const paid = { ...sale, payments: [...sale.payments, { method, amount, reference }] };
    if (owedOn(paid) <= NEAR) return complete(paid);
    change(() => paid);
    clearEntry();
    return false;
  };

  return {
    sale,
    next,
    begun: isBegun(sale),
    owed: Math.abs(owed) <= NEAR ? 0 : owed,
    problem,
    bind,
    clearEntry,
    change,
    pay,
    complete,
    saving: save.sending(),
    saved,
    undoing: undo.sending(),
    undo:
      savedId === undefined
        ? undefined
        : () => undo.send({ sale_id: savedId, reason: 'Undone at the till' }),
  };
}
