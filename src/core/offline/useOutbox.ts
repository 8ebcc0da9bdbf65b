import { useContext, useLayoutEffect, useRef } from 'react';
import { type Call, makeCall } from '../../api/call';
import { session, throwOffline } from '../../api/client';
import { join, readOpen, said, useSave } from '../../kit';
import { within } from '../../kit/failure';
import { KindHere } from '../../kit/kindHere';
import { uuid } from '../../kit/reference';
import {
  deliver,
  discard,
  findEntry,
  formOpens,
  isFull,
  isUnderway,
  keep,
  mayGo,
  type Queued,
  queueChanged,
  refuse,
  refusedAs,
  saidToWait,
  whyLook,
  withForm,
} from './queue';

/** So long a form waits for the answer. */
const FREE_SECONDS = 3;
const NO_ROOM = 'This device has no room left to keep it: it is only in this form.';

interface OutboxOptions<P, A> {
  /** What is sent with it, from `useDraft`: emptied once the form is free. */
  form?: string | readonly string[];
  /** What people know an entry by, on the list of those that the server turned down. */
  title: (entry: P) => string;
  /**
   * The form is free: the server has the entry and answers, or there is no answer yet and it is kept here. That is
   * said already, unless the screen has words of its own.
   */
  done: (answer: A | undefined, entry: P) => unknown;
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** For a form that takes the next entry at once: the screen where it can open a refused one again. */
  reopensAt?: string;
}

/**
 * `useSave` for what may wait: what meets no network goes out by itself later. Without a `reference` it does so
 * once: where no answer comes, somebody has to look whether it arrived.
 */
export function useOutbox<P extends object, A>(call: Call<P, A>, options: OutboxOptions<P, A>) {
  const { form, done, refused, reopensAt: screen } = options;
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
  /** The newest entry, where the call takes no reference. */
  const newest = useRef('');
  const referenceOf = (params: P) => (field ? String(params[field as keyof P]) : newest.current);
  const send = makeCall(call, (params: P, signal) => {
    newest.current = uuid();
    const client_uuid = referenceOf(params);
    const title = join(kind, options.title(params));
    return sendKept(
      { client_uuid, path, title, params, field, screen },
      signal => call(params, signal),
      signal,
    );
  });
  return useSave(send, {
    form,
    refused,
    done,
    // The next customer waits, and the network may be poor: a counter reads its lists again where it says so.
    reload: async () => true,
    isSafe: ({ message, refusal, lost, business }, params) => {
      const kept = findEntry(referenceOf(params), business);
      // Another tab has met the refusal, and has it on the list.
      if (screen && findEntry(refusedAs(referenceOf(params)), business)) return true;
      // The form still has it, to be changed there.
      if (!kept || (!lost && isOpen.current && !screen)) {
        discard(referenceOf(params), business);
        return false;
      }
      if (refusal) refuse(kept, message);
      else if (isOpen.current) {
        saidToWait.add(kept.client_uuid);
        said(`${kept.title} waits on this phone until it can be sent`);
        done(undefined, params);
        const why = whyLook(kept);
        if (why && !isUnderway(kept.client_uuid)) said(kept.title, why, 'warn');
      }
      return true;
    },
    failed: ({ message, lost, left }) =>
      lost && !left && isFull() ? `${message} ${NO_ROOM}` : message,
  });
}

/** Sends an entry that waits here until the server has it, also once the form has moved on. */
async function sendKept<A>(
  what: Omit<Queued, 'queued_at' | 'business'>,
  ask: (signal?: AbortSignal) => Promise<A>,
  signal?: AbortSignal,
): Promise<A> {
  const { client_uuid } = what;
  const { tenant: business = '' } = session;
  // What is put right happened when it was recorded first.
  const queued_at = findEntry(client_uuid)?.queued_at ?? new Date().toISOString();
  const by = { id: session.userId, name: session.name };
  const entry = { ...what, queued_at, business, by };
  const run = async () => {
    const answer = await deliver(entry, ask);
    if (!withForm.has(client_uuid)) readOpen();
    return answer;
  };
  withForm.add(client_uuid);
  try {
    // Where there is no room for it, the form keeps it until there is an answer.
    if (!business || !keep(entry)) return await ask(signal);
    if (!mayGo(entry)) return throwOffline();
    return await within(FREE_SECONDS, run);
  } finally {
    withForm.delete(client_uuid);
    queueChanged();
  }
}
