import { useSyncExternalStore } from 'react';
import { today } from './format';
import { makeListeners } from './listeners';
import { pressLasts } from './press';

/**
 * What is known of writes until their result is. It belongs to the call and its record, and for a new
 * record to what is sent: so it outlives the form, and no other entry waits for it.
 */

export type Row = string | number;

export interface Write {
  /** The call with its record, or with what makes a new one. */
  name: string;
  /** What is sent, as text. */
  entry: string;
  /** Where it was pressed. */
  form: symbol;
  row?: Row;
}

export const nameOf = (path: string, record: Row) => `${path} ${record}`;

interface Running extends Write {
  job: Promise<unknown>;
}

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

/** The same write, on its way from a form that was closed since. */
export const twinOf = ({ name }: Write) => running.find(one => one.name === name);

/** This form, or this row of it, still waits for its last write. */
export const isHeld = ({ form, row }: Write) =>
  running.some(one => one.form === form && one.row === row);

export const isSaving = () => running.length > 0;

/** Waits until every write that is on its way has its answer, or has failed. */
export const savesDone = () => Promise.allSettled(running.map(({ job }) => job));

/** A write that may have arrived. */
interface Unsure {
  entry: string;
  /** Where it was pressed. */
  form: symbol;
  /** Under this one it can go again, and counts once. */
  ref?: string;
  /** What is typed again on another day is another entry. */
  day: string;
  /** The screen was read again since. */
  isSeen?: boolean;
  /** It did arrive, when its form was gone: only who sends the very same again is asked. */
  isDone?: boolean;
}

let unsure = new Map<string, Unsure>();

/** What one person has sent says nothing about the entries of the next. */
export const forgetWrites = () => {
  unsure = new Map();
  setRunning([]);
};

/** What is noted of one write, among the notes of the person who sends it. */
export function notesOn({ name, entry, form }: Write) {
  const mine = unsure;
  const note = mine.get(name);
  const counts = note?.day === today() && (!note.isDone || note.entry === entry);
  const known = counts ? note : undefined;
  const drop = () => mine.delete(name);
  return {
    /** It may have arrived, or another one for the same record. */
    isUnsure: Boolean(known),
    isSeen: known?.isSeen,
    isDone: known?.isDone,
    ref: known?.entry === entry ? known.ref : undefined,
    /** It was typed again, into another form: it may be another one. */
    isTypedAgain: known?.entry === entry && Boolean(known.ref) && known.form !== form,
    keep: (ref?: string) => mine.set(name, { entry, form, ref, day: today() }),
    drop,
    /** The fresh screen is in view. Where there can be just one, it tells whether that arrived. */
    see: (once?: boolean) =>
      once ? drop() : mine.set(name, { entry, form, day: today(), isSeen: true }),
    /** It arrived, and nobody was told. */
    untold: () => mine.set(name, { entry, form, day: today(), isSeen: true, isDone: true }),
  };
}

export type Notes = ReturnType<typeof notesOn>;
