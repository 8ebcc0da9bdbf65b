import { useHeld } from './drafts/place';
import { type Changes, type Draft, EMPTY } from './drafts/visits';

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
  const [begins, draft, change, form] = useHeld(start, of, stays);
  const whom = [about || []].flat() as (keyof T)[];
  const subjectIn = (shared: Changes, known: Draft['known']) => {
    const all = { ...begins, ...(shared as Partial<T>) };
    const them = [known ?? [], ...whom.map(field => all[field])].flat();
    return them.some(Boolean) ? them.join() : '';
  };
  // What is on its way shows through, where nothing was touched since.
  const { sent = EMPTY } = draft;
  const shared = { ...sent.shared, ...draft.shared };
  const subject = subjectIn(shared, draft.known ?? sent.known);
  // What was typed before anybody was chosen goes along to the first one.
  const heldBy = ({ own }: Draft) => ({ ...own[''], ...own[subject] });
  const next = heldBy(draft);
  const through = Object.keys(next).length ? {} : heldBy(sent);
  const entry: T = { ...begins, ...shared, ...through, ...next };

  const put = (more: Partial<T>, name?: string, picked?: string | number) =>
    change(old => {
      const [shared, own] = [{ ...old.shared }, {} as Changes];
      const touched = { ...old.shared, ...old.own[old.subject] };
      for (const [field, value] of Object.entries(more)) {
        const isShared = [...whom, ...stays].includes(field as keyof T);
        // Touched for the first time since the press, it still shows what is on its way.
        const isFirst = old.sent && !(field in touched);
        (isShared ? shared : own)[field] = isFirst
          ? onlyNew(value, entry[field as keyof T])
          : value;
      }
      // Under the name of somebody who is being saved, it is typed about them.
      const isTheirs =
        !old.subject && Object.keys(own).length > 0 && !whom.some(field => field in shared);
      const before = (isTheirs && old.sent) || old;
      const known = picked ?? before.known;
      const all = { ...before.shared, ...shared };
      const subject = subjectIn(all, known);
      const typed = { ...old.own[subject], ...old.own[''], ...own };
      const who = {
        shared: all,
        known,
        called: whom.some(field => field in more) ? name : before.called,
      };
      return {
        ...who,
        own: { ...old.own, '': {}, [subject]: typed },
        others: subject ? { ...old.others, [subject]: who } : old.others,
        subject,
        isSaid: of !== '' || about !== undefined,
      };
    });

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
  const clear = () =>
    change(({ own, others }) => ({ ...EMPTY, others, own: { ...own, '': {}, [subject]: {} } }));

  return { entry, bind, clear, edit, form };
}

/** Of a list that is on its way, the next entry has only what is added. */
function onlyNew(list: unknown, sent: unknown) {
  if (!list || typeof list !== 'object') return list;
  const before = Object(sent);
  if (Array.isArray(list)) return list.filter(one => !Object.values(before).includes(one));
  return Object.fromEntries(Object.entries(list).filter(([key, one]) => before[key] !== one));
}

/** The record that is chosen above a form about it. "Back" and "Go on with it" find both as they were left. */
export function useChosen<T extends string | number>(start?: T) {
  const { entry, bind } = useDraft({ chosen: start }, { about: 'chosen' });
  return [entry.chosen, bind('chosen').onChange] as const;
}
