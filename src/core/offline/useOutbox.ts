import { useContext, useLayoutEffect, useRef } from 'react';
import { type Call, makeCall, Refusal } from '../../api/call';
import { session } from '../../api/client';
import { join, notice, readOpen, useSave } from '../../kit';
import { within } from '../../kit/failure';
import { KindHere } from '../../kit/kindHere';
import {
  findEntry,
  following,
  formOpens,
  isFull,
  keep,
  type Queued,
  queueChanged,
  refuse,
  SEND_SECONDS,
  saidToWait,
  takeBack,
  taken,
  withForm,
} from './queue';

/** So long a form waits for the answer. */
const FREE_SECONDS = 3;
const NO_ROOM = 'This device has no room left to keep it: it is only in this form.';

interface OutboxOptions<P, A> {
  /** What people know an entry by, on the list of those that the server turned down. */
  title: (entry: P) => string;
  /** The entry is safe: the server has it and answers, or it waits here and there is no answer yet. */
  done: (answer: A | undefined, entry: P) => unknown;
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** For a form that takes the next entry at once: the screen where it can open a refused one again. */
  reopensAt?: string;
}

/**
 * `useSave` for what may wait: what meets no network goes out by itself later, and counts once. The call
 * needs a `reference`.
 */
export function useOutbox<P extends object, A>(call: Call<P, A>, options: OutboxOptions<P, A>) {
  const { done, refused, reopensAt: screen } = options;
  const kind = useContext(KindHere);
  const { path, reference: field } = call;
  /** Also while it stands behind the sign-in, after an expired session. */
  const isOpen = useRef(false);
  useLayoutEffect(() => {
    isOpen.current = true;
    const closes = formOpens(screen);
    return () => {
      isOpen.current = false;
      closes();
    };
  }, [screen]);
  if (!field) throw new Error(`${path} has no reference, so it could count twice`);
  const referenceOf = (params: P) => String(params[field as keyof P]);
  const send = makeCall(call, (params: P, signal) =>
    sendKept(
      {
        client_uuid: referenceOf(params),
        path,
        title: join(kind, options.title(params)),
        params,
        field,
        screen,
      },
      late => call(params, late),
      signal,
    ),
  );
  return useSave(send, {
    refused,
    done,
    // The next customer waits, and the network may be poor: a counter reads its lists again where it says so.
    reload: async () => true,
    failed: ({ message, refusal, lost, left, business }, params) => {
      const kept = findEntry(referenceOf(params), business);
      // Another tab has met the refusal, and has it on the list.
      if (screen && findEntry(following(referenceOf(params)), business)) return true;
      if (!kept || (!lost && isOpen.current && !screen)) {
        // The form still has it, to be changed there.
        takeBack(referenceOf(params), business);
        const nowhereElse = lost && isFull() ? ` ${NO_ROOM}` : '';
        return left ? false : notice('Error', message + nowhereElse);
      }
      if (refusal) refuse(kept, message);
      else if (isOpen.current) {
        saidToWait.add(kept.client_uuid);
        done(undefined, params);
      }
      return true;
    },
  });
}

/** Sends an entry that waits here until the server has it, also once the form has moved on. */
async function sendKept<A>(
  what: Omit<Queued, 'queued_at' | 'recorded_by' | 'business'>,
  ask: (signal?: AbortSignal) => Promise<A>,
  signal?: AbortSignal,
): Promise<A> {
  const { client_uuid } = what;
  const { tenant: business = '', userId: recorded_by } = session;
  // What is put right happened when it was recorded first.
  const queued_at = findEntry(client_uuid)?.queued_at ?? new Date().toISOString();
  const entry = { ...what, queued_at, recorded_by, business };
  let late = false;
  const run = async () => {
    try {
      const answer = await within(SEND_SECONDS, ask);
      taken(entry);
      if (late) readOpen();
      return answer;
    } catch (error) {
      if (late && error instanceof Refusal) refuse(entry, error.message);
      throw error;
    }
  };
  withForm.add(client_uuid);
  try {
    // Where there is no room for it, the form keeps it until there is an answer.
    return await (business && keep(entry) ? within(FREE_SECONDS, run) : ask(signal));
  } finally {
    late = true;
    withForm.delete(client_uuid);
    queueChanged();
  }
}
