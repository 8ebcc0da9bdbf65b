import { useState } from 'react';
import { atFresh, recallDraft, useDraftKey, useKeptDraft, useVisit } from './drafts';

/**
 * What a form holds: `start` with the person's changes on top, so that a reload replaces only what
 * nobody touched. `of` names the record that the changes are for; another one drops them.
 *
 * A look at another screen costs nothing: the changes are there again until they were sent, the form was
 * closed or the person signed out. Fields called `pin`, `password` or `code` are never kept.
 *
 *     const { entry, bind, clear, edit } = useDraft({ plate: '', payment: 'cash' as Method });
 *     <Field label="Number plate" {...bind('plate')} />
 */
export function useDraft<T extends object>(start: T, of: string | number = '') {
  const key = useDraftKey(start, of);
  const visit = useVisit();
  const [draft, setDraft] = useState(() => ({
    of,
    changes: recallDraft(key, visit) as Partial<T>,
  }));
  if (draft.of !== of) setDraft({ of, changes: {} });
  const changes: Partial<T> = draft.of === of ? draft.changes : {};
  useKeptDraft(key, changes);
  const entry: T = { ...start, ...changes };

  /** A late word about an earlier record leaves the present one alone. */
  const change = (next: (old: Partial<T>) => Partial<T>) =>
    setDraft(old => (old.of === of ? { of, changes: next(old.changes) } : old));

  /** Changes some fields. */
  const edit = (more: Partial<T>) => change(old => ({ ...old, ...more }));

  /** Ties a field, a choice or a toggle to one field of the draft. */
  const bind = <K extends keyof T>(field: K) => ({
    value: entry[field],
    onChange: (value: T[K]) => edit({ [field]: value } as unknown as Partial<T>),
  });

  /**
   * Forgets the changes: all of them, or those of the fields named. A field that was changed while a
   * save was on its way belongs to the next entry and stays; a list goes all the same, because it still
   * holds what was saved.
   */
  const clear = (...fields: (keyof T)[]) => {
    // One field is put right; more, and the next entry begins.
    if (fields.length !== 1) for (const act of atFresh) act();
    change(old => {
      const stays = ([field, value]: [string, unknown]) =>
        (value !== changes[field as keyof T] && !Array.isArray(value)) ||
        (fields.length > 0 && !fields.includes(field as keyof T));
      return Object.fromEntries(Object.entries(old).filter(stays)) as Partial<T>;
    });
  };

  return { entry, bind, clear, edit };
}
