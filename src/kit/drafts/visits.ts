import { makeListeners } from '../listeners';
import { uuid } from '../reference';
import { askAgain, mayHaveArrived } from '../writes';
import { isSecret } from './secrets';

/**
 * What people have typed and not sent. It belongs to one visit, as in a browser: "Back" goes on with the
 * visit before, the menu begins a new one. What was left then is offered there, and never put in by itself.
 *
 * A payment in `useDraft({ customer: 0, amount: '', method: 'cash' }, { about: 'customer', stays: ['method'] })`:
 *
 *     "M-Pesa", Ann (1), 450   { shared: { method: 'mpesa', customer: 1 }, own: { 1: { amount: '450' } }, subject: '1' }
 *     Ben (2) is tapped        { shared: { method: 'mpesa', customer: 2 }, own: { 1: { amount: '450' } }, subject: '2' }
 *
 * The form shows what is shared and what is the subject's own: no amount for Ben, and 450 once Ann is tapped again.
 * After Ben has paid, `{ own: { 1: { amount: '450' } } }` is left, and "M-Pesa" is what the next one begins with.
 */

export type Changes = Record<string, unknown>;

/** What one form holds. */
export interface Draft {
  /** Whom it is about, and what stays whoever that is. */
  shared: Changes;
  /** What was typed about each of them. */
  own: Record<string, Changes>;
  /** The one it is about now, as `own` has it. */
  subject: string;
  /** Somebody known who was tapped under a name that is typed. */
  known?: string | number;
  /** The form says whom it is about, or that it is about nobody: for the tests, which serve two in turn. */
  isSaid?: boolean;
  /** What that one is called. */
  called?: string;
  /** The others that it was about before, for as long as something typed for them is here. */
  others?: Record<string, Pick<Draft, 'shared' | 'known' | 'called'>>;
  /** The row of a list that it stands under. */
  row?: string | number;
  /**
   * What is on its way, while the draft is the next entry: what was touched since the press. The form shows both in
   * one. A yes leaves the next, a no brings this back and offers the next beside it.
   */
  sent?: Draft;
  /** What was sent before and may have arrived, as it was then. */
  unsure?: Draft;
}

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
  isLeft?: boolean;
  /** The one that somebody went on with in its place. */
  goesOn?: Visit;
}

export const newVisit = (more: Partial<Visit> = {}): Visit => ({
  id: uuid(),
  drafts: new Map(),
  forms: new Set(),
  ...more,
});
/** What somebody left, to be offered. */
export function newLeft(more: Partial<Visit>) {
  const left = newVisit({ ...more, canSend: true, isLeft: true });
  forgetSecrets(left);
  return left;
}

/** The newest last. */
export let visits: Visit[] = [];

export const { listen, tellAll } = makeListeners();

export function setDrafts(visit: Visit, drafts: Visit['drafts']) {
  visit.drafts = drafts;
  tellAll();
}

export const EMPTY: Draft = { shared: {}, own: {}, subject: '' };

/** What happens when a form is empty for the next entry. */
export const atFresh = makeListeners();

export function enter(visit: Visit, name: string) {
  Object.assign(visit, { name, isLeft: false });
  putLast(visit);
  return () => {
    visit.isLeft = true;
    askAgain(visit.id);
    partOthers(visit);
    if (!holdsAny(visit)) visits = visits.filter(one => one !== visit);
  };
}

/** What was typed for somebody who is not chosen any more is offered by itself. */
function partOthers({ name, open, canSend, drafts }: Visit) {
  for (const [key, draft] of canSend ? drafts : [])
    for (const [subject, who] of Object.entries(draft.others ?? {})) {
      const { [subject]: mine = {}, ...own } = draft.own;
      const other = { ...who, own: { [subject]: mine }, subject };
      if (subject === draft.subject || !typedIn(other).length) continue;
      draft.own = own;
      putLast(newLeft({ name, open, drafts: new Map([[key, other]]) }));
    }
}

/** It is the newest now: what was left last is offered first. */
export function putLast(visit: Visit) {
  visits = [...visits.filter(one => one !== visit), visit];
  tellAll();
}

/** Nothing that one person has typed is there for the next. */
export function forgetDrafts() {
  for (const visit of visits) setDrafts(visit, new Map());
  visits = visits.filter(({ isLeft }) => !isLeft);
}

export function forgetSecrets({ drafts }: Visit) {
  for (const { shared, own } of [...drafts.values()].flatMap(one => [
    one,
    one.sent ?? EMPTY,
    one.unsure ?? EMPTY,
  ]))
    for (const changes of [shared, ...Object.values(own)])
      for (const field of Object.keys(changes)) if (isSecret(field)) delete changes[field];
}

/** What was typed into a form about the one that it is about now. */
export const typedIn = ({ own, subject }: Draft) =>
  Object.entries(own[subject] ?? {}).filter(([, value]) =>
    Array.isArray(value) ? value.length > 0 : Boolean(value),
  );

/** What somebody entered there and did not send, and about whom. */
export const enteredIn = ({ id, drafts, canSend }: Visit, path = '') => {
  const open = [...drafts].filter(([key]) => canSend && key.startsWith(path));
  const held = open.map(([, draft]) => draft.sent ?? draft);
  const entered = held.flatMap(typedIn);
  // A payment of just what was proposed has nothing typed, and may be lost all the same.
  const isAny = entered.length > 0 || open.some(([key]) => mayHaveArrived(id + key));
  return isAny ? [...held.map(({ called }) => ['', called] as const), ...entered] : [];
};

/** Whether somebody is in the middle of an entry there. */
export const isEntering = (visit: Visit) => enteredIn(visit).length > 0;
/** The same, or for somebody who is not chosen at the moment. */
export const holdsAny = (visit: Visit) =>
  isEntering(visit) ||
  [...visit.drafts.values()].some(({ own }) =>
    Object.values(own).some(one => Object.keys(one).length),
  );
/** The screens where somebody is now, in the middle of an entry. */
export const entering = () => visits.filter(one => !one.isLeft && isEntering(one));
/** Something was sent from there, and nobody knows whether it arrived. */
export const isUnsure = ({ id }: Visit) => mayHaveArrived(id);
