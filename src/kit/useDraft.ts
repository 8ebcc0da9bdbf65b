import { useState } from 'react';

/**
 * What a form holds: `start` with the person's changes on top, so that a reload replaces only what
 * nobody touched. `of` names the record that the changes are for; another one drops them.
 *
 *     const [entry, bind, clear, edit] = useDraft({ plate: '', service: 0 });
 *     <Field label="Number plate" {...bind('plate')} />
 */
export function useDraft<T extends object>(start: T, of: string | number = '') {
  const [draft, setDraft] = useState<{ of: string | number; changes: Partial<T> }>({
    of,
    changes: {},
  });
  const changes = draft.of === of ? draft.changes : {};
  const entry: T = { ...start, ...changes };

  /** Changes some fields. */
  const edit = (more: Partial<T>) =>
    setDraft(old => ({ of, changes: { ...(old.of === of ? old.changes : {}), ...more } }));

  /** Ties a field, a choice or a toggle to one field of the draft. */
  const bind = <K extends keyof T>(field: K) => ({
    value: entry[field],
    onChange: (value: T[K]) => edit({ [field]: value } as unknown as Partial<T>),
  });

  /** Forgets the changes: all of them, or those of the fields named. */
  const clear = (...fields: (keyof T)[]) =>
    setDraft(old => ({
      of,
      changes: fields.length
        ? (Object.fromEntries(
            Object.entries(old.changes).filter(([field]) => !fields.includes(field as keyof T)),
          ) as Partial<T>)
        : {},
    }));

  return [entry, bind, clear, edit] as const;
}
