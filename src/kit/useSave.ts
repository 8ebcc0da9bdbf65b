import { useEffect, useRef, useState } from 'react';
import { type Call, Refusal } from '../api/call';
import { NoAnswer, SessionExpired, session } from '../api/client';
import { notice } from './dialogs';
import { failureText, isLost, within } from './failure';
import { pressLasts } from './press';
import { clientRef } from './reference';
import { readOpen } from './useLoad';

const SAVE_SECONDS = 30;

type Row = string | number;

/** Writes whose answer is not there yet, on whatever screen they began. */
const onTheWay = new Set<Promise<unknown>>();

export const isSaving = () => onTheWay.size > 0;

/** Waits until every write that is on its way has its answer, or has failed. */
export const savesDone = () => Promise.allSettled(onTheWay);

export interface Failure {
  message: string;
  /** All that the server said, when it refused. */
  refusal?: Record<string, unknown>;
  /** Nobody knows whether the server got it, or nobody was signed in any more: it may go again. */
  lost: boolean;
  /** Nobody looks at the screen any more. */
  left: boolean;
  /** The business that it was for. */
  business?: string;
}

interface SaveOptions<P, A> {
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** After the server's yes: clear what was sent, say so, move on. */
  done?: (answer: A, params: P) => unknown;
  /**
   * Reads again what the next press depends on. The buttons stay locked until then. After a lost
   * answer, everything that the screen has loaded is read again where this is left out.
   */
  reload?: () => Promise<boolean>;
  /**
   * Shows the failure in the page; without it, or once the screen is left, a dialog titled "Error" does.
   * True says that the entry is safe elsewhere, such as in the offline queue: no dialog is needed, and
   * the next entry is a new one.
   */
  failed?: (failure: Failure, params: P) => unknown;
}

/**
 * Sends what a person entered: one press, one write. `sending(row)` tells whether that row's write
 * is on its way, `sending()` whether any is. After a lost answer the same entry goes out under the
 * same client reference, so that the server counts it once; before a changed one, or where the call
 * has no reference, what the screen shows is read again.
 */
export function useSave<P, A>(call: Call<P, A>, options: SaveOptions<P, A> = {}) {
  const { refused = 'Could not save', done, reload, failed } = options;
  const [busy, setBusy] = useState<readonly Row[]>([]);
  const locks = useRef(new Set<Row>());
  const refs = useRef(new Map<Row, { entry: string; ref: string }>());
  /** What the screen shows may be older than what the server holds. */
  const unsure = useRef(false);
  const onScreen = useRef(true);
  useEffect(() => {
    onScreen.current = true;
    return () => {
      onScreen.current = false;
    };
  }, []);

  /** The reference of this entry: the old one while the entry is unchanged and has no result. */
  const marked = (params: P, row: Row): P => {
    if (!call.reference || (params as Record<string, unknown>)[call.reference]) return params;
    const entry = JSON.stringify(params);
    const kept = refs.current.get(row);
    const ref = kept?.entry === entry ? kept.ref : clientRef(call.prefix);
    refs.current.set(row, { entry, ref });
    return { ...params, [call.reference]: ref };
  };

  const fail = (error: unknown, params: P, business?: string) => {
    const expired = error instanceof SessionExpired;
    const failure: Failure = {
      message: failureText(error, refused),
      refusal: error instanceof Refusal ? error.answer : undefined,
      lost: expired || isLost(error),
      left: !onScreen.current,
      business,
    };
    if (failure.lost)
      failure.message +=
        call.reference && !failure.left
          ? ' Pressing again here is safe: it counts once.'
          : ' It may have arrived all the same: look before you send it again.';
    const isSafe = failed?.(failure, params) === true;
    if (!isSafe && !expired && (!failed || failure.left)) notice('Error', failure.message);
    return isSafe;
  };

  const readAgain = reload ?? readOpen;

  const attempt = async (params: P, row: Row): Promise<A | undefined> => {
    const { epoch, tenant } = session;
    const signedOut = () => epoch !== session.epoch;
    // The entry before got no answer and was changed since: as a new one it could count twice.
    const before = refs.current.get(row);
    if (before && before.entry !== JSON.stringify(params)) {
      refs.current.delete(row);
      unsure.current = true;
    }
    if (unsure.current) {
      unsure.current = !(await readAgain());
      if (unsure.current) notice('Nothing was sent', 'First this screen has to be read again.');
      else
        notice(
          'Check first',
          `${reload ? 'This screen was read again.' : 'What you sent before may have arrived: look for it in the records.'} Press once more if this is still needed.`,
        );
      return;
    }
    const sent = marked(params, row);
    let answer: A;
    try {
      answer = await within(SAVE_SECONDS, signal => call(sent, signal));
      if (!isYes(answer)) throw new NoAnswer('The server did not say whether it was done.');
    } catch (error) {
      const lost = isLost(error);
      if (!lost) refs.current.delete(row);
      const heard = !signedOut() || (failed && (lost || error instanceof SessionExpired));
      if (heard && fail(error, sent, tenant)) refs.current.delete(row);
      // It was turned down for what the screen does not show yet.
      if (error instanceof Refusal) await reload?.();
      if (lost && !call.reference && !signedOut()) unsure.current = !(await readAgain());
      return;
    }
    refs.current.delete(row);
    if (signedOut()) return;
    if (onScreen.current) done?.(answer, sent);
    // The screen that stands there now may have loaded before this was written.
    else readOpen();
    if (reload) unsure.current = !(await reload());
    return answer;
  };

  return {
    /** Sends it unless the same row is on its way. Gives the answer, or nothing when it failed. */
    send: async (params: P, row: Row = ''): Promise<A | undefined> => {
      if (locks.current.has(row)) return;
      locks.current.add(row);
      setBusy([...locks.current]);
      const running = attempt(params, row);
      onTheWay.add(running);
      try {
        return await running;
      } finally {
        onTheWay.delete(running);
        pressLasts();
        locks.current.delete(row);
        setBusy([...locks.current]);
      }
    },
    sending: (row?: Row) => (row === undefined ? busy.length > 0 : busy.includes(row)),
  };
}

/** An empty answer is no yes. */
const isYes = (answer: unknown) =>
  Array.isArray(answer) || (typeof answer === 'object' && Object.keys(answer ?? {}).length > 0);
