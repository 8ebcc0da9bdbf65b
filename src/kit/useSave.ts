import { useRef, useState } from 'react';
import { type Call, Refusal } from '../api/call';
import { notice } from './dialogs';
import { failureText, isLost, within } from './failure';
import { clientRef } from './reference';

const SAVE_SECONDS = 30;

type Row = string | number;

export interface Failure {
  message: string;
  /** All that the server said, when it refused. */
  refusal?: Record<string, unknown>;
  /** Nobody knows whether the server got it. */
  lost: boolean;
}

interface SaveOptions<P, A> {
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** After the server's yes: clear what was sent, say so, move on. */
  done?: (answer: A, params: P) => unknown;
  /** Reads again what the next press depends on. The buttons stay locked until then. */
  reload?: () => Promise<boolean>;
  /** Shows the failure in the page; without it a dialog titled "Error" does. */
  failed?: (failure: Failure, params: P) => void;
}

/**
 * Sends what a person entered: one press, one write. `sending(row)` tells whether that row's write
 * is on its way, `sending()` whether any is. A repeat after a lost answer is safe: with a client
 * reference the server recognises it, without one the list is read again first.
 */
export function useSave<P, A>(call: Call<P, A>, options: SaveOptions<P, A> = {}) {
  const { refused = 'Could not save', done, reload, failed } = options;
  const [busy, setBusy] = useState<readonly Row[]>([]);
  const locks = useRef(new Set<Row>());
  const refs = useRef(new Map<Row, { entry: string; ref: string }>());
  const unsure = useRef(false);

  /** The reference of this entry: the old one while the entry is unchanged and has no result. */
  const marked = (params: P, row: Row): P => {
    if (!call.ref || (params as Record<string, unknown>)[call.ref]) return params;
    const entry = JSON.stringify(params);
    const kept = refs.current.get(row);
    const ref = kept?.entry === entry ? kept.ref : clientRef(call.prefix);
    refs.current.set(row, { entry, ref });
    return { ...params, [call.ref]: ref };
  };

  const fail = (error: unknown, params: P) => {
    const failure: Failure = {
      message: failureText(error, refused),
      refusal: error instanceof Refusal ? error.answer : undefined,
      lost: isLost(error),
    };
    if (failed) failed(failure, params);
    else notice('Error', failure.message);
  };

  const attempt = async (params: P, row: Row): Promise<A | undefined> => {
    if (unsure.current && reload) {
      if (!(await reload())) return;
      unsure.current = false;
      notice(
        'Check first',
        'The last answer got lost, so the list was read again. Press once more if it is not there.',
      );
      return;
    }
    const sent = marked(params, row);
    let answer: A;
    try {
      answer = await within(SAVE_SECONDS, signal => call(sent, signal));
      if (!isYes(answer)) throw new Refusal({});
    } catch (error) {
      fail(error, sent);
      if (isLost(error) && !call.ref && reload) unsure.current = !(await reload());
      if (!isLost(error)) refs.current.delete(row);
      return;
    }
    refs.current.delete(row);
    await done?.(answer, sent);
    await reload?.();
    return answer;
  };

  return {
    /** Sends it unless the same row is on its way. Gives the answer, or nothing when it failed. */
    send: async (params: P, row: Row = ''): Promise<A | undefined> => {
      if (locks.current.has(row)) return;
      locks.current.add(row);
      setBusy([...locks.current]);
      try {
        return await attempt(params, row);
      } finally {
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
