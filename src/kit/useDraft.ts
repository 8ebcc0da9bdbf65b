import { useHeld } from './drafts/place';
import { atFresh, type Changes, type Draft } from './drafts/visits';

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
 * A look at another screen costs nothing: after "Back" the changes are there again, until they were sent,
 * the form was closed or the person signed out. Fields called `pin`, `password` or `secret` are never kept.
 * Forms on one page are told apart by the names of their fields, and by `of`.
 *
 *     const { entry, bind, clear, edit } = useDraft({ rider: 0, amount: '' }, { about: 'rider' });
 *     <Field label="Amount" kind="amount" {...bind('amount')} />
 */
export function useDraft<T extends object>(start: T, whose: string | number | Whose<T> = '') {
  const {
    of = '',
    about,
    stays = [],
  }: Whose<T> = typeof whose === 'object' ? whose : { of: whose };
  const [draft, change] = useHeld(start, of, stays);
  const whom = [about || []].flat() as (keyof T)[];
  const subjectIn = ({ shared, known }: Pick<Draft, 'shared' | 'known'>) => {
    const all = { ...start, ...(shared as Partial<T>) };
    const them = [known, ...whom.map(field => all[field])];
    return them.some(Boolean) ? JSON.stringify(them) : '';
  };
  const subject = subjectIn(draft);
  // What was typed before anybody was chosen goes along to the first one.
  const changes = { ...draft.shared, ...draft.own[''], ...draft.own[subject] } as Partial<T>;
  const entry: T = { ...start, ...changes };

  const put = (more: Partial<T>, name?: string, picked?: string | number) =>
    change(old => {
      const [shared, own] = [{ ...old.shared }, {} as Changes];
      for (const [field, value] of Object.entries(more)) {
        const isShared = [...whom, ...stays].includes(field as keyof T);
        (isShared ? shared : own)[field] = value;
      }
      const known = picked ?? old.known;
      const next = subjectIn({ shared, known });
      const typed = { ...old.own[next], ...old.own[''], ...own };
      return {
        shared,
        own: { ...old.own, '': {}, [next]: typed },
        subject: next,
        known,
        isSaid: of !== '' || about !== undefined,
        called: whom.some(field => field in more) ? name : old.called,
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

  /**
   * The next entry begins: forgets the changes, all but those that stay, or those of the fields named. A
   * field that was changed while a save was on its way belongs to the next entry and stays; a list goes all
   * the same, because it still holds what was saved.
   */
  const clear = (...fields: (keyof T)[]) => {
    atFresh.tellAll();
    const goes = (field: keyof T) =>
      fields.length ? fields.includes(field) : !stays.includes(field);
    const left = (old: Changes = {}) =>
      Object.fromEntries(
        Object.entries(old).filter(
          ([field, value]) =>
            !goes(field as keyof T) ||
            (value !== changes[field as keyof T] && typeof value !== 'object'),
        ),
      );
    change(({ shared, own, known, ...rest }) => {
      const next = left(own[subject]);
      // The next one may have been tapped while the save was on its way, or typed over this one's name.
      const isBegun = known !== draft.known || Object.keys(next).length > 0;
      return {
        ...rest,
        known: fields.length || isBegun ? known : undefined,
        shared: left(shared),
        own: { ...own, '': left(own['']), [subject]: next },
      };
    });
  };

  return { entry, bind, clear, edit };
}

/** The record that is chosen above a form about it. "Back" and "Go on with it" find both as they were left. */
export function useChosen<T extends string | number>(start?: T) {
  const { entry, bind } = useDraft({ chosen: start }, { about: 'chosen' });
  return [entry.chosen, bind('chosen').onChange] as const;
}
