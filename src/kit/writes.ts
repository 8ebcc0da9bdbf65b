import { useSyncExternalStore } from 'react';
import { holdsSecret } from './drafts/secrets';
import { today } from './format';
import { makeListeners } from './listeners';
import { pressLasts } from './press';

/**
 * Writes of which the person has not seen the result. They are told apart by the call and its record, or by what
 * makes a new one, and not by the form: that may be gone before the answer comes.
 */

export type RecordId = string | number;

export interface Write {
  /** The call with its record, or with what makes a new one. */
  name: string;
  /** What is sent, as text. */
  entry: string;
  /** Where it was pressed. */
  form: string;
  row?: RecordId;
}

type Running = Write & { job: Promise<unknown> };

/** From the press until the screen shows the result. */
let running: readonly Running[] = [];
const { listen, tellAll } = makeListeners();

function setRunning(next: typeof running) {
  running = next;
  tellAll();
}

export const useRunning = () => useSyncExternalStore(listen, () => running);

/** Locks a write until the job is done. */
export async function hold<T>(write: Write, job: Promise<T>): Promise<T> {
  const mine = { ...write, job };
  setRunning([...running, mine]);
  try {
    return await job;
  } finally {
    pressLasts();
    setRunning(running.filter(one => one !== mine));
  }
}

/** What is on its way for the same record, or out of the same form. */
export const underWay = (name: string, form?: string, all: readonly Write[] = running) =>
  all.find(one => one.name === name || one.form === form);

export const isSaving = () => running.length > 0;

/** Waits until every write that is on its way has its answer, or has failed. */
export const savesDone = () => Promise.allSettled(running.map(({ job }) => job));

/** A write that may have arrived, or did and nobody was told. */
interface Doubt {
  /**
   * It may have arrived. "unsure": the screen may be older than that. "seen": it was read again since. "arrived": it did,
   * when its form was gone.
   */
  state: 'unsure' | 'seen' | 'arrived';
  name: string;
  entry: string;
  /** Under this one it can go again, and counts once. */
  ref?: string;
  /** The form that would send another one if it were changed a little. */
  form?: string;
  isNew: boolean;
  day: string;
  /** The person was shown how things stand: the next press counts, as long as they stay there. */
  isTold?: boolean;
  /** The person has said that what went out after it is another one. */
  isPassed?: boolean;
}

/** By the call, its record and the entry. */
let doubts = new Map<string, Doubt>();

/** What one person has sent says nothing about the entries of the next. */
export const forgetWrites = () => {
  doubts = new Map();
  setRunning([]);
};

/** Something was sent from this form, and nobody knows whether it arrived. */
export const mayHaveArrived = (from: string) =>
  [...doubts.values()].some(({ form }) => form?.startsWith(from));

/** What is entered there next is another entry. What was sent may stand in another place now. */
export function endForm(from: string, now?: string) {
  for (const one of doubts.values())
    if (one.form?.startsWith(from)) one.form = now && one.form.replace(from, now);
}

/** Whoever comes back there later is asked once more. */
export function askAgain(from: string) {
  for (const one of doubts.values()) if (one.form?.startsWith(from)) one.isTold = false;
}

/** What a phone keeps of it when it closes the app, but no PIN: a repeat still counts once, or is asked about. */
export const doubtsSoFar = () =>
  JSON.stringify([...doubts].filter(([, { entry }]) => !holdsSecret(entry)));
export function restoreDoubts(text: string) {
  doubts = new Map(JSON.parse(text));
}

/** Follows a write from the press until the person knows its result. */
export function follow({ name, entry, form, row }: Write) {
  // Those of the person who sends it, whoever is here when the answer comes.
  const mine = doubts;
  const key = `${name} ${entry}`;
  const isNew = row === undefined;
  // What is typed again on another day is another entry.
  const isOpen = (one: Doubt) => one.day === today() || one.form === form;
  const known = mine.get(key);
  /** The same, of which nobody knows the result. */
  const before = known && isOpen(known) ? known : undefined;
  const ref = before?.ref;
  /** Others for this record, or for a new one out of this form. This one may be the same, put right. */
  const others = [...mine.values()].filter(
    one =>
      one.entry !== entry &&
      one.state !== 'arrived' &&
      !one.isPassed &&
      isOpen(one) &&
      (isNew ? one.isNew && one.form === form : one.name === name),
  );
  /** The screen may be older than that. */
  const isOlder = !isNew && others.some(one => one.state === 'unsure');
  const another = isOlder ? ('unsure' as const) : ('other' as const);
  const passOthers = () => {
    for (const one of others) {
      // It stands beside this one by now, and may be put right there.
      if (isNew && one.form !== form) continue;
      one.isPassed = true;
      if (one.form === form) one.form = undefined;
    }
  };
  const remember = (state: Doubt['state'], more?: Pick<Doubt, 'form' | 'ref' | 'isTold'>) =>
    mine.set(key, { state, name, entry, isNew, day: today(), ...more });
  const settled = () => mine.delete(key);
  return {
    /** It makes a record, and changes none. */
    isNew,
    /** Whoever sent it has not made way for somebody else. */
    isOurs: () => mine === doubts,
    /** What the person clears up before it goes. "other": it differs from the one in doubt, put right or the next. */
    doubt: ref ? undefined : others.length ? another : before?.isTold ? undefined : before?.state,
    ref,
    /** Just this may have arrived before. */
    isRepeat: Boolean(before),
    /** It was typed again, into another form: it may be another one. */
    isTypedAgain: ref !== undefined && before?.form !== form,
    /** Where it was typed before. */
    elsewhere: [ref && before?.form].filter(one => one && one !== form) as string[],
    /** From now on it may have arrived. */
    sent: (ref?: string) => {
      passOthers();
      remember('unsure', { form, ref });
    },
    /** The person was told to check, on the fresh screen. */
    warned: (once?: boolean) => {
      passOthers();
      if (before) once ? settled() : remember('seen', { form, isTold: true });
    },
    /** The person knows what became of it. */
    settled,
    /** That says nothing about the one before. */
    refused: () => (before ? mine.set(key, before) : settled()),
    /** The fresh screen is in view. Where there can be just one, it tells whether that arrived. */
    seen: (once?: boolean) => (once ? settled() : remember('seen', { form })),
    /** It arrived, and the screen still asks for it: the next press reads it again first. */
    unread: () => remember('unsure'),
    /** It arrived, and nobody was told. */
    untold: () => remember('arrived'),
  };
}

export type Followed = ReturnType<typeof follow>;
