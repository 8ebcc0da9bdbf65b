import { makeListeners } from '../listeners';
import { uuid } from '../reference';
import { stateOf } from '../writes';
import { isSecret } from './secrets';

/**
 * What people have typed and not sent. It belongs to one visit, as in a browser: "Back" goes on with the
 * visit before, the menu begins a new one. What was left then is offered there, and never put in by itself.
 *
 * Milk in `useDraft({ farmer: 0, litres: '', shift: 'am' }, { about: 'farmer', stays: ['shift'] })`:
 *
 *     "Evening", Ann (1), 12   { about: { farmer: 1 }, stays: { shift: 'pm' }, typed: { litres: '12' } }
 *     Ben (2) is tapped        { about: { farmer: 2 }, stays: { shift: 'pm' }, typed: {} }
 *
 * Ann's is laid aside. It is there again once she is tapped, and offered once the screen is left.
 *
 * What was sent is never changed. Whoever touches it while it is on its way begins the next one, and whoever puts it
 * right after a lost answer does so in a copy: it is laid aside as it went out, and offered unless it arrived.
 */

export type Changes = Record<string, unknown>;

/** What one form holds: an entry about one person. */
export interface Draft {
  /** Whom it is about. */
  about: Changes;
  /** What stays whoever that is. */
  stays: Changes;
  /** What was typed about them. */
  typed: Changes;
  /** Who they are, in one word. Empty as long as it is nobody. */
  subject: string;
  /** Somebody known who was tapped under a name that is typed. */
  known?: string | number;
  /** The form says whom it is about, or that it is about nobody: for the tests, which serve two in turn. */
  isSaid?: boolean;
  /** What was chosen is called so, by field; under '', the row that it stands under. */
  called?: Record<string, string | undefined>;
  /** The row of a list that it stands under. */
  row?: string | number;
  /** What it went out as. `stateOf` tells what became of that: nothing, once it was refused. */
  sentAs?: string;
  /** What may have arrived, and is put right here. */
  corrects?: string;
}

/** A form's `key` is its place in the visit. With the visit's id before it, it is the `form` for `useSave`. */
export type Held = readonly (readonly [key: string, draft: Draft])[];

/** One visit to a screen, also while the person looks at another one. */
export interface Visit {
  id: string;
  /** The screen with its record. */
  name?: string;
  /** By form. */
  drafts: ReadonlyMap<string, Draft>;
  /** What stays for the next entry, by the fields of its form. */
  days: Record<string, Changes>;
  /** The forms that stand there. */
  forms: Set<string>;
  /** What is open in the list there: the form of a row, or that for a new record. */
  open?: string | number;
  /** There is something to send, and not only to look up or work out. */
  canSend?: boolean;
  /** Nobody is there any more: what it holds is offered. */
  isOffered?: boolean;
  /** It was laid aside in that visit. */
  beside?: Visit;
}

export const newVisit = (more: Partial<Visit> = {}): Visit => ({
  id: uuid(),
  drafts: new Map(),
  days: {},
  forms: new Set(),
  ...more,
});

/** The newest last. */
export let visits: Visit[] = [];

export const { listen, tellAll } = makeListeners();

export function setDrafts(visit: Visit, drafts: Visit['drafts']) {
  visit.drafts = drafts;
  tellAll();
}

/** Puts some in place of what these forms hold. */
export const putDrafts = (visit: Visit, held: Held) =>
  setDrafts(visit, new Map([...visit.drafts, ...held]));

export const EMPTY: Draft = { about: {}, stays: {}, typed: {}, subject: '' };

export const isOnItsWay = ({ sentAs }: Draft) => stateOf(sentAs) === 'sent';
export const mayBeThere = (draft: Draft) => Boolean(stateOf(draft.sentAs)) && !isOnItsWay(draft);

/** The form is about one who is chosen above it: its key ends with that record. */
export const isOf = (key: string, subject: string) => subject && key.endsWith(`,${subject},`);

/** A form is ready for the next entry: the page goes back to its top. */
export const atFresh = makeListeners();

export function enter(visit: Visit, name: string) {
  Object.assign(visit, { name, isOffered: false });
  putLast(visit);
  return () => {
    for (const one of visits) if (one === visit || one.beside === visit) one.isOffered = true;
    if (!isEntering(visit)) visits = visits.filter(one => one !== visit);
  };
}

/** Keeps entries as they are, beside the page. They are offered when it is left, or at once where they may have arrived. */
export function layAside(visit: Visit, held: Held, atOnce = false) {
  const isOffered = atOnce || held.some(([, draft]) => mayBeThere(draft));
  const { name, open, canSend, days } = visit;
  const drafts = new Map(held);
  const aside = newVisit({ name, open, canSend, days, drafts, beside: visit, isOffered });
  forgetSecrets(aside);
  if (isEntering(aside)) putLast(aside);
}

/** After what was sent: the next entry for the same person, or a copy to put right. */
const nextOf = ({ sentAs, ...draft }: Draft, isNew: boolean): Draft =>
  isNew ? { ...draft, typed: {} } : { ...draft, corrects: sentAs };

/**
 * Gives the draft that a change of this form goes into, once it is about `subject`, or else somebody new. Where that is
 * not the `old` one, it is laid aside with all that `stays`, and with the other forms of its entry.
 */
export function draftFor(visit: Visit, key: string, old: Draft, stays: Changes, subject?: string) {
  const isSame = subject === old.subject;
  const isNew = subject === undefined;
  const isSent = isNew || stateOf(old.sentAs) !== undefined;
  if (isSame && !isSent) return old;
  const wentOutOf = ({ sentAs, corrects }: Draft) => sentAs ?? corrects;
  if (isSent || old.subject) {
    const whole = { ...old, stays: { ...stays, ...old.stays } };
    const all = [...new Map([...visit.drafts, [key, whole]])];
    const entry = all.filter(
      ([place, one]) =>
        place === key ||
        (isSent && wentOutOf(one) && wentOutOf(one) === wentOutOf(old)) ||
        (!isSame && isOf(place, old.subject)),
    );
    const above = all.filter(([, one]) => entry.some(([place]) => isOf(place, one.subject)));
    // Of what may have arrived, the original is there already.
    if (!isNew || !stateOf(old.corrects)) layAside(visit, [...above, ...entry], isNew);
    for (const [place, draft] of entry)
      putDrafts(visit, [[place, isSame ? nextOf(draft, isOnItsWay(old)) : EMPTY]]);
  }
  if (isSame || isNew) return visit.drafts.get(key) ?? EMPTY;
  // What was typed before anybody was chosen goes along to the first one.
  const along = isSent || old.subject ? EMPTY : old;
  const isTheirs = (held = EMPTY) => held.subject === subject && !isOnItsWay(held);
  const laid = visits.find(
    one => one.beside === visit && !one.isOffered && isTheirs(one.drafts.get(key)),
  );
  if (!laid) return along;
  visits = visits.filter(one => one !== laid);
  putDrafts(visit, [...laid.drafts]);
  const theirs = laid.drafts.get(key) ?? EMPTY;
  return { ...theirs, typed: { ...theirs.typed, ...along.typed } };
}

/** It is the newest now: what was left last is offered first. */
export function putLast(visit: Visit) {
  visits = [...visits.filter(one => one !== visit), visit];
  tellAll();
}

/** Forgets what the forms hold whose place begins so, but what is on its way. */
export const forget = (visit: Visit, place: string) =>
  setDrafts(
    visit,
    new Map([...visit.drafts].filter(([key, one]) => isOnItsWay(one) || !key.startsWith(place))),
  );

/** Nothing that one person has typed is there for the next. */
export function forgetDrafts() {
  for (const visit of visits) Object.assign(visit, { days: {}, drafts: new Map() });
  visits = visits.filter(({ isOffered }) => !isOffered);
  tellAll();
}

export function forgetSecrets({ drafts }: Visit) {
  for (const { typed } of drafts.values())
    for (const field of Object.keys(typed)) if (isSecret(field)) delete typed[field];
}

/** Something was sent there, and nobody knows whether it arrived. */
export const mayHaveArrived = ({ drafts }: Visit) =>
  [...drafts.values()].some(({ sentAs }) => stateOf(sentAs));

const isFilled = (value: unknown) => Boolean(Array.isArray(value) ? value.length : value);

/** Whether somebody is in the middle of an entry there. What went out as proposed has nothing typed, and may be lost. */
export const isEntering = (visit: Visit) =>
  Boolean(visit.canSend) &&
  (mayHaveArrived(visit) ||
    [...visit.drafts.values()].some(({ typed }) => Object.values(typed).some(isFilled)));
/** The screens where somebody is now, in the middle of an entry. */
export const entering = () => visits.filter(one => !one.isOffered && isEntering(one));
