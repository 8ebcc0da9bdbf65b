import { useContext, useLayoutEffect } from 'react';
import { type Call, makeCall, Refusal } from '../../api/call';
import { session, throwOffline } from '../../api/client';
import { ask, join, readOpen, said, useSave } from '../../kit';
import { useHere } from '../../kit/drafts/place';
import { heldIn } from '../../kit/drafts/sent';
import { isOnItsWay } from '../../kit/drafts/visits';
import { failureText, isLost, within } from '../../kit/failure';
import { KindHere } from '../../kit/kindHere';
import { uuid } from '../../kit/reference';
import { tellLate } from '../../kit/still';
import { QUESTIONS, SAVE_SECONDS, useOnScreen } from '../../kit/useSave';
import {
  deliver,
  discard,
  findEntry,
  formOpens,
  isFull,
  isUnderway,
  keep,
  mayBeThere,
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
  const { form, done, refused = 'Could not save', reopensAt: screen } = options;
  const kind = useContext(KindHere);
  const { path, reference: field } = call;
  const { visit } = useHere();
  const keys = [form ?? []].flat().map(one => one.slice(visit.id.length));
  /** Also while it stands behind the sign-in, after an expired session. */
  const isOpen = useOnScreen();
  useLayoutEffect(() => formOpens(screen), [screen]);
  /** What is kept here is free to go from the form, as after a yes. It is answered with nothing. */
  const send = makeCall(call, async (params: P): Promise<A | undefined> => {
    const { tenant: business = '', epoch, userId: id, name } = session;
    const client_uuid = field ? String(params[field as keyof P]) : uuid();
    const title = join(kind, options.title(params));
    // What is put right happened when it was recorded first.
    const queued_at = findEntry(client_uuid)?.queued_at ?? new Date().toISOString();
    const what = { client_uuid, path, title, params, field, screen };
    const entry: Queued = { ...what, queued_at, business, by: { id, name } };
    const run = async () => {
      const answer = await deliver(entry, signal => call(params, signal));
      if (!withForm.has(client_uuid)) readOpen();
      return answer;
    };
    withForm.add(client_uuid);
    try {
      // Where there is no room for it, the form keeps it until there is an answer.
      if (!business || !keep(entry)) return await within(SAVE_SECONDS, own => call(params, own));
      if (!mayGo(entry)) return throwOffline();
      return await within(FREE_SECONDS, run);
    } catch (error) {
      // Another tab has met the refusal, and has it on the list.
      if (screen && findEntry(refusedAs(client_uuid), business)) return undefined;
      const kept = findEntry(client_uuid, business);
      const isInForm = isOpen.current && !screen && epoch === session.epoch;
      // The form still has it, to be changed there.
      if (!kept || (isInForm && !isLost(error))) {
        discard(client_uuid, business);
        throw error;
      }
      if (error instanceof Refusal) refuse(kept, failureText(error, refused));
      else if (isOpen.current) {
        saidToWait.add(client_uuid);
        said(`${title} waits on this phone until it can be sent`);
        // Nobody is led away who has begun the next one.
        if (heldIn(visit, keys).every(([, draft]) => isOnItsWay(draft))) done(undefined, params);
        else tellLate('', () => done(undefined, params));
        const why = whyLook(kept);
        if (why && !isUnderway(client_uuid)) said(title, why, 'warn');
      }
      return undefined;
    } finally {
      withForm.delete(client_uuid);
      queueChanged();
    }
  });
  const save = useSave(send, {
    form,
    refused,
    // The waits above end first, also on a phone that slept meanwhile.
    seconds: 2 * SAVE_SECONDS,
    done: (answer, params) => answer && done(answer, params),
    // The next customer waits, and the network may be poor: a counter reads its lists again where it says so.
    reload: async () => true,
    failed: ({ message, lost, left }) =>
      lost && !left && isFull() ? `${message} ${NO_ROOM}` : message,
  });
  return {
    ...save,
    button: (...[entry, row, question]: Parameters<typeof save.button>) => {
      const button = save.button(entry, row, question);
      const onPress = async () => {
        if (!mayBeThere(path, entry) || (await ask(...QUESTIONS.other, 'Send it', 'Not yet')))
          button.onPress();
      };
      return { ...button, onPress };
    },
  };
}
