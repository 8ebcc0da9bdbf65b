import { makeListeners } from '../listeners';
import { uuid } from '../reference';
import { askAgain, endForm, mayHaveArrived } from '../writes';
import { isSecret } from './secrets';

/**
 * What people have typed and not sent. It belongs to one visit, as in a browser: "Back" goes on with the
 * visit before, the menu begins a new one. What was left then is offered there, and never put in by itself.
 *
 * Milk in `useDraft({ farmer: 0, litres: '', shift: 'am' }, { about: 'farmer', stays: ['shift'] })`:
 *
 *     "Evening", Ann (1), 12   { shared: { shift: 'pm', farmer: 1 }, typed: { litres: '12' }, subject: '1' }
 *     Ben (2) is tapped        { shared: { shift: 'pm', farmer: 2 }, typed: {}, subject: '2' }
 *
 * Ann's is laid aside meanwhile. It is there again once she is tapped, and offered once the screen is left; at once, and
 * not put in by a tap, where hers was sent and may have arrived.
 * After Ben's is saved, "Evening" is what the next one begins with.
 */

export type Changes = Record<string, unknown>;

/** What one form holds: an entry about one person, with the next one and the one in doubt. */
export interface Draft {
  /** Whom it is about, and what stays whoever that is. */
  shared: Changes;
  /** What was typed about them. */
  typed: Changes;
  /** Who they are, in one word. Empty as long as it is nobody. */
  subject: string;
  /** Somebody known who was tapped under a name that is typed. */
  known?: string | number;
  /** The form says whom it is about, or that it is about nobody: for the tests, which serve two in turn. */
  isSaid?: boolean;
  /** What was chosen is called so, by field; under '', the row that it stands under. */
  called?: Record<string, string>;
  /** The row of a list that it stands under. */
  row?: string | number;
  /** What stays for the next one, with its place among the drafts. */
  day?: Held[number];
  /** It is on its way. */
  isSent?: boolean;
  /**
   * The next entry: what was touched since the press. A yes leaves only this, a no or a lost answer leaves the one
   * that was sent, and offers this.
   */
  next?: Draft;
  /** What was sent before and may have arrived, as it was then. */
  unsure?: Draft;
}

/** A form's `key` is its place in the visit. With the visit's id before it, it is the `form` for `useSave`. */
export type Held = readonly (readonly [key: string, draft: Draft])[];

/** One visit to a screen, also while the person looks at another one. */
export interface Visit {
  id: string;
  /** The screen with its record. */
  name?: string;
  /** By form; beside them what stays, for the next form with the same fields. */
  drafts: ReadonlyMap<string, Draft>;
  /** The forms that stand there. */
  forms: Set<string>;
  /** What is open in the list there: the form of a row, or that for a new record. */
  open?: string | number;
  /** There is something to send, and not only to look up or work out. */
  canSend?: boolean;
  /** Nobody is there any more: what it holds is offered. */
  isLeft?: boolean;
  /** Somebody else is served in that visit. This is taken up again once its own one is chosen there. */
  beside?: Visit;
  /** The one that somebody went on with in its place. */
  goesOn?: Visit;
}

export const newVisit = (more: Partial<Visit> = {}): Visit => ({
  id: uuid(),
  drafts: new Map(),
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

export const EMPTY: Draft = { shared: {}, typed: {}, subject: '' };

/** Something was typed since the press, or somebody else chosen. */
export const isBegun = ({ next, subject }: Draft) =>
  next !== undefined && (Object.keys(next.typed).length > 0 || next.subject !== subject);

/** The next entry, as far as it has begun: about the same one, until somebody else is chosen. */
export const nextOf = ({ next, isSent, ...sent }: Draft): Draft => next ?? { ...sent, typed: {} };

/** The form is about one who is chosen above it: its key ends with that record. */
export const isOf = (key: string, subject: string) =>
  Boolean(subject) && key.endsWith(`,${subject},`);
/** What such forms hold. */
export const formsOf = ({ drafts }: Visit, subject: string) =>
  [...drafts].filter(([key, { isSent }]) => !isSent && isOf(key, subject));

/** What was sent out of these forms together, and may have arrived. */
export const inDoubt = (held: Held): Held =>
  held.flatMap(([key, { unsure }]) => (unsure ? [[key, unsure] as const] : []));

/** A form is ready for the next entry: the page goes back to its top. */
export const atFresh = makeListeners();

export function enter(visit: Visit, name: string) {
  Object.assign(visit, { name, isLeft: false });
  putLast(visit);
  return () => {
    askAgain(visit.id);
    for (const one of visits) if (one === visit || one.beside === visit) one.isLeft = true;
    if (!isEntering(visit)) visits = visits.filter(one => one !== visit);
  };
}

/** Takes entries out of what stands there, to be offered. "unsure": may have arrived. "beside": once it is left. */
export function setAside(visit: Visit, drafts: Visit['drafts'], how?: 'unsure' | 'beside') {
  const { id, name, open, canSend } = visit;
  const where = how === 'beside' ? { beside: visit } : { isLeft: true };
  const left = newVisit({ name, open, canSend, drafts, ...where });
  forgetSecrets(left);
  for (const key of how === 'unsure' ? drafts.keys() : []) endForm(id + key, left.id + key);
  if (isEntering(left)) putLast(left);
}

/**
 * Somebody else is chosen in a form. What was typed for the one before is laid aside until they are chosen again, or
 * offered at once where it may have arrived. What had `stayed` is kept with it. Gives what there is of the one who is
 * chosen now.
 */
export function changeTo(
  visit: Visit,
  key: string,
  old: Draft,
  subject: string,
  stayed: Changes,
): Draft {
  // What was typed before anybody was chosen goes along to the first one.
  const goesAlong = !old.subject && !old.unsure;
  const along = goesAlong ? old : EMPTY;
  if (!goesAlong) {
    const sent = old.unsure ? inDoubt([...visit.drafts]) : [];
    // Over somebody new the name of the next one was typed, and not a correction.
    const was = old.subject ? old : (old.unsure ?? old);
    const kept = { ...was, shared: { ...stayed, ...was.shared } };
    const drafts = new Map([...sent, [key, kept], ...formsOf(visit, old.subject)]);
    const isUnsure = [...drafts.keys()].some(
      one => !visit.drafts.get(one)?.isSent && mayHaveArrived(visit.id + one),
    );
    setAside(visit, drafts, isUnsure ? 'unsure' : 'beside');
    for (const [one] of sent) delete visit.drafts.get(one)?.unsure;
  }
  const laid = visits.find(
    one => one.beside === visit && !one.isLeft && one.drafts.get(key)?.subject === subject,
  );
  if (!laid) return along;
  visits = visits.filter(one => one !== laid);
  setDrafts(visit, new Map([...visit.drafts, ...laid.drafts]));
  const { shared, typed, called } = laid.drafts.get(key) ?? EMPTY;
  return {
    ...along,
    shared: { ...along.shared, ...shared },
    typed: { ...typed, ...along.typed },
    called: { ...called, ...along.called },
  };
}

/** It is the newest now: what was left last is offered first. */
export function putLast(visit: Visit) {
  visits = [...visits.filter(one => one !== visit), visit];
  tellAll();
}

/** Forgets what the forms hold whose place begins so, but what is on its way. What comes next is another entry. */
export function forget(visit: Visit, place: string) {
  const drafts = new Map(visit.drafts);
  for (const [key, { isSent }] of visit.drafts) {
    if (isSent || !key.startsWith(place)) continue;
    endForm(visit.id + key);
    drafts.delete(key);
  }
  setDrafts(visit, drafts);
}

/** Nothing that one person has typed is there for the next. */
export function forgetDrafts() {
  for (const visit of visits) setDrafts(visit, new Map());
  visits = visits.filter(({ isLeft }) => !isLeft);
}

export function forgetSecrets({ drafts }: Visit) {
  for (const { typed, next = EMPTY, unsure = EMPTY } of drafts.values())
    for (const changes of [typed, next.typed, unsure.typed])
      for (const field of Object.keys(changes)) if (isSecret(field)) delete changes[field];
}

export const typedIn = ({ typed }: Draft) =>
  Object.entries(typed).filter(([, value]) =>
    Array.isArray(value) ? value.length > 0 : Boolean(value),
  );

/** Whether somebody is in the middle of an entry there. What went out as proposed has nothing typed, and may be lost. */
export const isEntering = ({ id, drafts, canSend }: Visit) =>
  Boolean(canSend) &&
  (mayHaveArrived(id) || [...drafts.values()].some(draft => typedIn(draft).length));
/** The screens where somebody is now, in the middle of an entry. */
export const entering = () => visits.filter(one => !one.isLeft && isEntering(one));
