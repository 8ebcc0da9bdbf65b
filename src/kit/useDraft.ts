import { useSyncExternalStore } from 'react';
import { useForm } from './drafts/place';
import {
  type Draft,
  draftFor,
  EMPTY,
  forget,
  isOnItsWay,
  listen,
  mayBeThere,
  putDrafts,
} from './drafts/visits';
import { isKeptStill } from './still';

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
  const entry: T = { ...begins, ...draft.stays, ...draft.about, ...draft.typed };

  const whom = [about || []].flat() as (keyof T)[];
  const subjectOf = (all: object, known?: string | number) => {
    const them = [known ?? [], ...whom.map(field => idOf({ ...begins, ...all }[field]))].flat();
    return them.some(Boolean) ? them.join() : '';
  };

  const put = (more: Partial<T>, name?: string, who?: string | number) => {
    // A late word about an earlier record leaves the present one alone.
    if (!visit.forms.has(key) || isKeptStill()) return;
    const held = getHeld();
    const fields = Object.keys(more) as (keyof T)[];
    // Whoever presses the same again puts nothing right.
    if (mayBeThere(held) && fields.every(field => more[field] === entry[field])) return;
    // Typed over "Mary", who went out, "Mery" puts her right, and "John" is the next one.
    const initial = (all: T) => /^[a-z]/i.exec(`${all[names[0] as keyof T]}`)?.[0].toLowerCase();
    const wasSent = of === '' && !name && (held.sentAs ?? held.corrects);
    const isAnother =
      entry[names[0] as keyof T] && initial(entry) !== initial({ ...entry, ...more });
    // What is about nobody stays when the person is put right, and goes with them once it went out.
    const isNew = wasSent && (who === undefined ? isAnother : about === false);
    const isFree = about === false || isNew || isOnItsWay(held);
    const known = (about === false ? undefined : who) ?? (isFree ? undefined : held.known);
    const them = { ...held.about, ...only(whom, more) };
    // Somebody may be chosen from the beginning.
    const old = { ...held, subject: subjectOf(held.about, held.known) };
    const subject = subjectOf(them, known);
    const mine = draftFor(visit, key, old, only(stays, begins), isNew ? undefined : subject);
    const typed = only([...whom, ...stays], more, false);
    if (isOnItsWay(held))
      for (const field of Object.keys(typed))
        typed[field] = onlyNew(typed[field], entry[field as keyof T]);
    const now: Draft = {
      about: { ...mine.about, ...them },
      // What was laid aside has a way of paying of its own. Anybody else begins with the one that was tapped last.
      stays: { ...only(stays, begins), ...mine.stays, ...only(stays, more) },
      typed: { ...mine.typed, ...typed },
      subject,
      known,
      called: { ...mine.called, '': called, ...Object.fromEntries(fields.map(one => [one, name])) },
      row,
      corrects: mine.corrects ?? mine.sentAs,
      isSaid: said.of !== undefined || about !== undefined,
    };
    visit.days = { ...visit.days, [alike]: { ...visit.days[alike], ...only(stays, more) } };
    putDrafts(visit, [[key, now]]);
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

/** Only these fields, or all but these. */
const only = (fields: readonly unknown[], all: object, isIn = true) =>
  Object.fromEntries(Object.entries(all).filter(([field]) => fields.includes(field) === isIn));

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
