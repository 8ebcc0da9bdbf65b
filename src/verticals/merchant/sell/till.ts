import { useRef, useState } from 'react';
import {
  cents,
  isValid,
  money,
  notice,
  readAmount,
  useDraft,
  useSave,
  useTimedNote,
} from '../../../kit';
import { type Method, merchantSale, merchantVoidSale, type Sale } from '../calls';
import { isBegun, nameOf, newSale, owedOn } from './sale';
import { areSeen, forget, keep, type Unsaved, useUnsaved } from './unsaved';

const UNDO_MS = 15_000;
/** Amounts this near to each other are the same. */
const NEAR = 0.01;

export const WHO = 'Who is taking it on credit?';

export type Till = ReturnType<typeof useTill>;

/**
 * One sale after the other. The payment that settles a sale also saves it, and leaves the till to the
 * next customer at once: what could not be saved waits beside it.
 */
export function useTill(reload: () => unknown) {
  const [sale, setSale] = useState(newSale);
  const [problem, setProblem] = useState<string>();
  const [saved, showSaved] = useTimedNote(UNDO_MS);
  const [savedId, setSavedId] = useState<number>();
  const newest = useRef<number>(undefined);
  const unsaved = useUnsaved();
  const owed = owedOn(sale);
  const {
    entry,
    bind,
    clear: clearEntry,
  } = useDraft({ amount: String(Math.max(owed, 0)), code: '' }, sale.client_ref);

  const save = useSave(merchantSale, {
    refused: 'That did not save. Nothing was recorded.',
    done: ({ id }, sent) => {
      newest.current = id;
      setSavedId(id);
      showSaved(nameOf(sent));
      reload();
    },
    failed: ({ message, lost }, sent) => {
      if (!lost) {
        // Put right it is a new sale, and the same one in every tab that puts it right.
        forget(sent);
        keep({ ...sent, client_ref: newSale().client_ref }, message);
      }
      if (!areSeen()) notice(`Not saved yet: ${nameOf(sent)}`, 'It waits on the Sell screen.');
      return true;
    },
  });
  const undo = useSave(merchantVoidSale, {
    refused: 'Could not undo that sale.',
    done: (_, { sale_id }) => {
      if (newest.current === sale_id) showSaved();
      reload();
    },
  });

  const send = async (whole: Sale) => {
    keep(whole);
    if (await save.send(whole, whole.client_ref)) forget(whole);
  };

  const change = (how: (sale: Sale) => Sale) => {
    setProblem(undefined);
    setSale(now => {
      const changed = how(now);
      return isBegun(changed) ? changed : newSale();
    });
  };

  /** Saves the sale unless a name is missing. */
  const complete = (whole = sale) => {
    const name = whole.customer_name?.trim();
    const phone = whole.customer_phone?.trim();
    if (!name && whole.payments.some(payment => payment.method === 'credit')) {
      setProblem(WHO);
      return false;
    }
    change(newSale);
    send({
      ...whole,
      customer_name: name || (phone ? '' : undefined),
      customer_phone: phone || undefined,
    });
    return true;
  };

  /** Takes the amount that was entered, which is all of it unless changed. True when it was the last. */
  const pay = (method: Method) => {
    const typed = readAmount(entry.amount);
    const amount = isValid(typed) ? cents(typed) : 0;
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

  /** Sends it once more as it is, or brings back what the server turned down, to be put right. */
  const retry = ({ sale: old, refusal }: Unsaved) => {
    if (!refusal) return send(old);
    // It stays among the unsaved, where whoever leaves the screen finds it again.
    change(() => old);
    setProblem(refusal);
  };

  const clear = () => {
    forget(sale);
    change(newSale);
  };

  return {
    sale,
    begun: isBegun(sale),
    owed: Math.abs(owed) <= NEAR ? 0 : owed,
    problem,
    bind,
    clearEntry,
    change,
    clear,
    pay,
    complete,
    unsaved: unsaved.filter(
      one => !save.sending(one.sale.client_ref) && one.sale.client_ref !== sale.client_ref,
    ),
    retry,
    saving: save.sending(),
    saved,
    undoing: undo.sending(savedId),
    undo:
      savedId === undefined
        ? undefined
        : () => undo.send({ sale_id: savedId, reason: 'Undone at the till' }, savedId),
  };
}
