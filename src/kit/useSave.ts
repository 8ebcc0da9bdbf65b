import { useContext, useId, useLayoutEffect, useRef } from 'react';
import { type Call, Refusal } from '../api/call';
import { session } from '../api/client';
import { without } from '../api/rights';
import { ask, notice, type Question, said } from './dialogs';
import { wordsOf } from './drafts/left';
import { useHere } from './drafts/place';
import { arrived, cameBack, dropStored, goOut, heldIn } from './drafts/sent';
import { atFresh, isOnItsWay } from './drafts/visits';
import { failureText, isLost, within } from './failure';
import { pressedRow } from './press';
import { clientRef } from './reference';
import { tellLate } from './still';
import { readOpen } from './useLoad';
import { Who } from './who';
import { type Followed, follow, hold, type RecordId, underWay, useRunning } from './writes';

export const SAVE_SECONDS = 30;
/** So long it takes at most until the page shows what was read. */
const DRAWN_MS = 100;
const MAY_BE_THERE = 'What you sent before may have arrived.';

/** What `name && isValid(amount) && { name, amount }` gives while something is missing. */
type NotReady = undefined | null | false | '' | 0;

/** Says what is missing: "Enter the amount", or with a title of its own. */
type Lack = string | readonly [title: string, text: string];

interface Failure {
  message: string;
  /** All that the server said, when it refused. */
  refusal?: Record<string, unknown>;
  /** Nobody knows whether the server got it: it may go again. */
  lost: boolean;
  /** Nobody looks at the screen any more: say nothing there. */
  left: boolean;
}

interface SaveOptions<P, A> {
  /** What is sent with it, from `useDraft`. The yes empties it. A button that sends nothing typed has none. */
  form?: string | readonly string[];
  /** So long it waits for an answer. */
  seconds?: number;
  /** For what is stored, and always stands on its page: it shows what was saved until that has been read again. */
  untilRead?: boolean;
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** After the server's yes: say so, move on. Whoever does something else by then hears it, too, and stays there. */
  done?: (answer: A, params: P) => unknown;
  /** Says it to them where `done` only shows it on the page. */
  missed?: (answer: A, params: P) => unknown;
  /** Reads again what the write changes, where that is not simply all that the screen has loaded. */
  reload?: () => Promise<boolean>;
  /** Gives the words for a dialog, or shows the failure in the page and gives none. */
  // biome-ignore lint/suspicious/noConfusingVoidType: setting a state is enough
  failed?: (failure: Failure, params: P) => string | void;
}

/** Whether it still stands there, when an answer comes. */
export function useOnScreen() {
  const onScreen = useRef(true);
  useLayoutEffect(() => {
    onScreen.current = true;
    return () => {
      onScreen.current = false;
    };
  }, []);
  return onScreen;
}

/** Asked where the one before may have arrived. */
export const QUESTIONS: Record<'other' | 'again', [title: string, text: string]> = {
  other: ['Is this another one?', `${MAY_BE_THERE} Send this if it is not the same.`],
  again: ['Send it again?', `${MAY_BE_THERE} Look for it in the records first.`],
};

/** What went wrong, in words. */
function wordsFor(error: unknown, refused: string, countsOnce: boolean) {
  const words = failureText(error, refused);
  if (!isLost(error)) return words;
  return countsOnce
    ? `${words} It may have arrived. Sending the same again is safe: it counts once.`
    : `${words} It may have arrived all the same: look before you send it again.`;
}

/**
 * Sends what a person entered: one press, one write. `sending(row)` tells whether that record's write is on its way,
 * `sending()` whether any of this form is.
 *
 *     const { entry, bind, form } = useDraft({ amount: '' });
 *     const save = useSave(pay, { form, done: back });
 *
 * From the press to the answer the form is locked, also when it was closed and opened again. It shows what is on its
 * way. What is touched meanwhile is the next entry, and leaves the one that was sent as it is, beside the page. Then
 * there is
 * - a yes: what was sent is gone, wherever it stands;
 * - a no: the person reads why, and has it there for another press, or is offered it above the next entry;
 * - no answer: nobody knows whether it counted. It stands there or is offered, as after a no. The same goes out again
 *   under the same client reference, and the server counts it once. Where it knows none, the person sees a fresh screen,
 *   and is asked before it goes again. So they are before the same form sends it put right: that may be another one.
 */
export function useSave<P, A>(call: Call<P, A>, options: SaveOptions<P, A> = {}) {
  const { refused = 'Could not save', done, missed, reload = readOpen, untilRead } = options;
  const { failed = ({ message }) => message, seconds = SAVE_SECONDS } = options;
  const own = useId();
  const forms = [options.form ?? []].flat();
  const [form = own] = forms;
  const { visit, called = '' } = useHere();
  const keys = forms.map(one => one.slice(visit.id.length));
  const [key = ''] = keys;
  useLayoutEffect(() => {
    visit.canSend = true;
  }, [visit]);
  const who = useContext(Who);
  const onScreen = useOnScreen();

  const nameOf = (record: RecordId) => `${call.path} ${record}`;
  /** What is typed goes out one after the other, whomever it is for. A button in a row waits for no other row. */
  const lockOf = (row?: RecordId) => (forms.length || row === undefined ? form : undefined);

  /** "Go on with it" may bring what another visit has sent. */
  const isOut = () => heldIn(visit, keys).some(([, draft]) => isOnItsWay(draft));

  const attempt = async (params: P, followed: Followed, of = ''): Promise<A | undefined> => {
    const { epoch } = session;
    const isTheirs = () => epoch === session.epoch && followed.isOurs();
    const { sentAs } = followed;
    const { reference, prefix, once } = call;
    const given = reference && (params as Record<string, string | undefined>)[reference];
    const ref = reference && (given || followed.ref || clientRef(prefix));
    const sent = reference ? { ...params, [reference]: ref } : params;
    // What changes a stored record stays in the form, for more of it.
    const held = heldIn(visit, keys);
    if (!untilRead) goOut(visit, held, sentAs);
    /** Somebody looks at another screen, or has begun the next entry. */
    const isAway = () =>
      !onScreen.current ||
      (!untilRead && heldIn(visit, keys).some(([, draft]) => draft.sentAs !== sentAs));
    const [whose = ''] = /.*[a-z].*/i.exec((key && wordsOf(visit, key)) || of || called) ?? [];
    const { open } = visit;
    /** Its row has left the list, or a search hides it. */
    const isHidden = () => key && visit.open === open && !visit.isOffered && !visit.forms.has(key);
    followed.sent(ref);
    let answer: A;
    try {
      answer = without(await within(seconds, signal => call(sent, signal)), call.only, who);
    } catch (error) {
      const lost = isLost(error);
      const left = isAway();
      if (lost) followed.set('unsure', ref);
      else followed.refused();
      cameBack(sentAs);
      // Whoever is here now did not send it.
      if (!isTheirs()) return;
      const message = wordsFor(error, refused, Boolean(reference));
      const refusal = error instanceof Refusal ? error.answer : undefined;
      // Nobody sees any more what the page says, nor what was sent.
      const text = failed({ message, refusal, lost, left }, sent) ?? (left && message);
      // A row that got through may be gone by now, with another one in its place.
      const isNamed = whose && (left || (lost && !key));
      if (typeof text === 'string') notice('Error', isNamed ? `${whose}: ${text}` : text);
      // It was turned down for what the screen does not show yet, or may be there.
      if ((lost && ref) || !(await reload()) || !lost) return;
      followed.set('reread');
      // A record that leaves the list takes its form along, and tells that it arrived.
      setTimeout(() => open !== undefined && !left && isHidden() && arrived(sentAs), DRAWN_MS);
      return;
    }
    followed.settled();
    const left = isAway();
    if (!untilRead) arrived(sentAs);
    if (isHidden()) visit.open = undefined;
    if (!untilRead && !left) atFresh.tellAll();
    // Nobody was told. Whoever signs in again and enters the same does not mean a second one.
    if (!isTheirs()) return void followed.set('reread');
    if (followed.isTypedAgain && key && !once)
      notice(
        'It counts once',
        'The same was sent before, and no answer came. If this is another one, send it once more.',
      );
    // The screen that stands there by now may have loaded before this was written.
    const readAgain = onScreen.current ? reload : readOpen;
    if (!left) done?.(answer, sent);
    else if (!tellLate(whose, () => (missed ?? done)?.(answer, sent)) && !missed && answer) {
      if (whose) said(whose, 'Done');
      else if (!once) followed.set('reread');
    }
    // The buttons stay locked until the screen shows what the next press depends on. A form that is closed asks
    // for nothing.
    const isRead = await readAgain();
    if (!isRead && onScreen.current) followed.set('unsure');
    if (untilRead && (isRead || !onScreen.current)) dropStored(visit, held);
    return answer;
  };

  /**
   * Sends it unless it is on its way. Gives the answer, or nothing when it failed. For a write about a
   * record that there is already, `row` is the record's id.
   */
  const send = async (params: P, row?: RecordId, of = pressedRow()): Promise<A | undefined> => {
    const entry = JSON.stringify(params) ?? '';
    const write = { name: nameOf(row ?? entry), entry, form, row };
    const before = underWay(write.name, lockOf(row));
    if (before || isOut()) {
      // A second press of the same button says nothing.
      if (before?.entry !== entry || before.form !== form)
        notice('Still saving', 'Press again once that is done, if this is another one.');
      return;
    }
    // Just this may have gone out of here before, or what is put right.
    const sentFrom = heldIn(visit, keys).flatMap(([, one]) => one.sentAs ?? one.corrects ?? []);
    const followed = follow(write, sentFrom, call.once);
    const { question } = followed;
    if (followed.isOlder) await hold(write, reload());
    if (question && !(await ask(...QUESTIONS[question], 'Send it', 'Not yet'))) return;
    return hold(write, attempt(params, followed, of));
  };

  const running = useRunning();
  const sending = (row?: RecordId) =>
    isOut() || Boolean(underWay(nameOf(row ?? ''), lockOf(row), running));

  /**
   * What a button needs to send this: `<Button label="Save" {...save.button(entry)} />`. A text in place of the
   * entry is what a press says then. Where it can't be undone, the person is asked before.
   */
  const button = (entry: P | NotReady | Lack, row?: RecordId, question?: Question | NotReady) => ({
    disabled: !entry,
    busy: sending(row),
    onPress: async () => {
      if (!entry) return;
      const of = pressedRow();
      if (typeof entry === 'string') return notice('Error', entry);
      if (Array.isArray(entry)) return notice(...(entry as [string, string]));
      if (!question || (await ask(...question))) send(entry as P, row, of);
    },
  });

  return { send, sending, button };
}
