import { useSyncExternalStore } from 'react';
import { useForm } from './drafts/place';
import {
  type Draft,
  draftFor,
  EMPTY,
  forget,
  isOnItsWay,
  listen,
  setDrafts,
} from './drafts/visits';
import { isKeptStill } from './still';
import { stateOf } from './writes';

/** Whose entry it is. */
interface Whose<T> {
  /** The record that the changes are for, where it is known before the form opens. */
  of?: string | number;
  /**
   * The field that says whom it is about: what was typed for one is never there for another. Several, where
   * one of them is chosen: a farmer or a route. False says that the record which is chosen first is not whom
   * it is about: a sale begins with the product.
   */
  about?: keyof T | readonly (keyof T)[] | false;
  /** Fields that belong to the day and not to the person. They stay for the next entry, in whichever row. */
  stays?: readonly (keyof T)[];
}

/**
 * What a form holds: `start` with the person's changes on top, so that a reload replaces only what
 * nobody touched.
 *
 *     const { entry, bind, form } = useDraft({ rider: 0, amount: '' }, { about: 'rider' });
 *     const save = useSave(bodaRemit, { form });
 *     <Field label="Amount" kind="amount" {...bind('amount')} />
 *
 * A look at another screen costs nothing: after "Back" the changes are there again, until they were sent,
 * the form was closed or the person signed out. Fields called `pin`, `password` or `secret` are never kept.
 * Forms on one page are told apart by the names of their fields, and by `of`. `drafts/visits.ts` has an example.
 */
export function useDraft<T extends object>(start: T, whose: string | number | Whose<T> = '') {
  const said: Whose<T> = typeof whose === 'object' ? whose : { of: whose };
  const { of = '', about, stays = [] } = said;
  const { visit, key, names, called, row } = useForm(Object.keys(start), of);
  // Forms with the same fields hand on what stays, from one record to the next.
  const alike = [names, stays].join();
  const getHeld = () => visit.drafts.get(key) ?? EMPTY;
  const day = useSyncExternalStore(listen, () => visit.days[alike]);
  const draft = useSyncExternalStore(listen, getHeld);
  const begins: T = { ...start, ...day };
  const entry: T = { ...begins, ...draft.shared, ...draft.typed };

  const whom = [about || []].flat() as (keyof T)[];
  const subjectOf = (all: object, known?: string | number) => {
    const them = [known ?? [], ...whom.map(field => idOf({ ...begins, ...all }[field]))].flat();
    return them.some(Boolean) ? them.join() : '';
  };
  const only = (fields: readonly (keyof T)[], all: object) =>
    Object.fromEntries(Object.entries(all).filter(([field]) => fields.includes(field as keyof T)));

  const put = (more: Partial<T>, name?: string, who?: string | number) => {
    // A late word about an earlier record leaves the present one alone.
    if (!visit.forms.has(key) || isKeptStill()) return;
    const held = getHeld();
    // Whoever presses the same again puts nothing right.
    const isUnsure = stateOf(held.sentAs) && !isOnItsWay(held);
    if (
      isUnsure &&
      Object.entries(more).every(([field, value]) => entry[field as keyof T] === value)
    )
      return;
    const last = visit.days[alike];
    const known = who ?? held.known;
    // Somebody may be chosen from the beginning.
    const before = subjectOf(held.shared, held.known);
    const subject = subjectOf({ ...held.shared, ...only(whom, more) }, known);
    const whole = { ...held, subject: before, shared: { ...only(stays, begins), ...held.shared } };
    const isSame = subject === before && !stateOf(held.sentAs);
    const mine = isSame ? held : draftFor(visit, key, whole, subject);
    const typed = { ...mine.typed };
    const chosen = { '': called, ...mine.called } as Record<string, string>;
    for (const [field, value] of Object.entries(more)) {
      const isWhom = whom.includes(field as keyof T);
      const isDay = !isWhom && stays.includes(field as keyof T);
      if (!isWhom && !isDay)
        typed[field] = isOnItsWay(held) ? onlyNew(value, entry[field as keyof T]) : value;
      if (name && !isDay) chosen[field] = name;
      else delete chosen[field];
    }
    const now: Draft = {
      ...mine,
      // What was laid aside has a way of paying of its own. Anybody else begins with the one that was tapped last.
      shared: {
        ...last,
        ...only(whom, held.shared),
        ...mine.shared,
        ...only([...whom, ...stays], more),
      },
      typed,
      subject,
      isSaid: of !== '' || about !== undefined,
      known,
      called: chosen,
      row,
    };
    visit.days = { ...visit.days, [alike]: only(stays, { ...last, ...more }) };
    setDrafts(visit, new Map([...visit.drafts, [key, now]]));
  };

  /** Changes some fields. Where somebody known was tapped, `known` tells who: the rest is about them. */
  const edit = (more: Partial<T>, known?: string | number) => put(more, undefined, known);

  /** Ties a field, a choice or a toggle to one field of the draft. */
  const bind = <K extends keyof T>(field: K) => ({
    value: entry[field],
    /** With what the chosen one is called. */
    onChange: (value: T[K], name?: string) =>
      put({ [field]: value } as unknown as Partial<T>, name),
  });

  /** Forgets what was typed, all but what stays. What was sent goes by itself. */
  const clear = () => isKeptStill() || forget(visit, key);

  return { entry, bind, clear, edit, form: visit.id + key };
}

/** A whole record may be chosen, with its name and number. */
const idOf = (chosen: unknown) => (chosen as { id?: number } | undefined)?.id ?? chosen;

/** Of a list that is on its way, the next entry has only what is added. */
function onlyNew(list: unknown, sent: unknown) {
  if (!list || typeof list !== 'object') return list;
  const before = Object(sent);
  if (Array.isArray(list)) return list.filter(one => !Object.values(before).includes(one));
  return Object.fromEntries(Object.entries(list).filter(([key, one]) => before[key] !== one));
}

/** The record that is chosen above a form about it, and the form that says so. "Back" and "Go on with it" find both as they were left. */
export function useChosen<T extends string | number>(start?: T) {
  const { entry, bind, form } = useDraft({ chosen: start }, { about: 'chosen' });
  return [entry.chosen, bind('chosen').onChange, form] as const;
}
