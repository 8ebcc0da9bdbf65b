import { useSyncExternalStore } from 'react';
import { holdsSecret } from './drafts/secrets';
import { today } from './format';
import { makeListeners } from './listeners';
import { pressLasts } from './press';
import { uuid } from './reference';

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

/**
 * - "sent": it is on its way.
 * - "unsure": it may have arrived, and the screen may be older than that.
 * - "reread": it may have arrived, and the screen was read again since. Or it did, and nobody was told.
 * - "passed": the same, and what was sent after it is another one: the person has said so.
 */
type State = 'sent' | 'unsure' | 'reread' | 'passed';

interface Doubt extends Pick<Write, 'name' | 'entry'> {
  state: State;
  /** Under this one it can go again, and counts once. */
  ref?: string;
  day: string;
}

/**
 * Each under an id of its own, which the forms keep as `sentAs`: what was sent may hold a PIN. The server knows nothing
 * of it, only of `ref`.
 */
let doubts = new Map<string, Doubt>();

export const stateOf = (sentAs = '') => doubts.get(sentAs)?.state;

/** What one person has sent says nothing about the entries of the next. */
export const forgetWrites = () => {
  doubts = new Map();
  setRunning([]);
};

/** What a phone keeps of it when it closes the app, but no PIN: a repeat still counts once, or is asked about. */
export const doubtsSoFar = () =>
  JSON.stringify(
    [...doubts]
      .filter(([, { entry }]) => !holdsSecret(entry))
      .map(([sentAs, doubt]) => [sentAs, { ...doubt, state: 'reread' }]),
  );
export function restoreDoubts(text: string) {
  doubts = new Map(JSON.parse(text));
}

/** Follows a write from the press until the person knows its result. `sentFrom`: what its forms were sent as before. */
export function follow({ name, entry, row }: Write, sentFrom: readonly string[], once?: boolean) {
  // Those of the person who sends it, whoever is here when the answer comes.
  const mine = doubts;
  // What is typed again on another day is another entry.
  const isSame = ([id, one]: [string, Doubt]) =>
    one.name === name && one.entry === entry && (one.day === today() || sentFrom.includes(id));
  const [sentAs, before] = [...mine].find(isSame) ?? [uuid()];
  const ref = before?.ref;
  /** Others about this record, or a new one that is put right here. */
  const isOther = ([id, one]: [string, Doubt]) =>
    id !== sentAs && (row === undefined ? sentFrom.includes(id) : one.name === name);
  const others = [...mine].filter(isOther).map(([, one]) => one);
  /** Where there can be just one, the fresh screen tells whether it arrived. */
  const isTold = once && before?.state === 'reread';
  const isIn = (state: State) => [before, ...others].some(one => one?.state === state);
  const set = (state: State, ref?: string) =>
    mine.set(sentAs, { state, name, entry, ref, day: today() });
  return {
    sentAs,
    ref,
    /** Whoever sent it has not made way for somebody else. */
    isOurs: () => mine === doubts,
    /** The screen may be older than what was sent before. */
    isOlder: !ref && isIn('unsure'),
    /** What the person is asked before it goes. "other": it differs from the one in doubt, put right or the next. */
    question: before
      ? !ref && !isTold && 'again'
      : (row === undefined ? others.length > 0 : isIn('unsure') || isIn('reread')) && 'other',
    /** It was typed again, into another form: it may be another one. */
    isTypedAgain: ref !== undefined && !sentFrom.includes(sentAs),
    sent: (ref?: string) => {
      for (const one of others) one.state = 'passed';
      set('sent', ref);
    },
    set,
    /** The person knows what became of it. */
    settled: () => mine.delete(sentAs),
    /** That says nothing about the same one before. */
    refused: () => (before ? mine.set(sentAs, before) : mine.delete(sentAs)),
  } as const;
}

export type Followed = ReturnType<typeof follow>;
