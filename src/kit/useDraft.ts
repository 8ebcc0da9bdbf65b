import { useEffect, useRef, useState } from 'react';

/**
 * What a form holds: `start` with the person's changes on top, so that a reload replaces only what
 * nobody touched. `of` names the record that the changes are for; another one drops them.
 *
 *     const [entry, bind, clear, edit] = useDraft({ plate: '', payment: 'cash' as Method });
 *     <Field label="Number plate" {...bind('plate')} />
 */
export function useDraft<T extends object>(start: T, of: string | number = '') {
  const [draft, setDraft] = useState<{ of: string | number; changes: Partial<T> }>({
    of,
    changes: {},
  });
  const changes = draft.of === of ? draft.changes : {};
  const current = useRef(of);
  useEffect(() => {
    current.current = of;
  });
  const entry: T = { ...start, ...changes };

  /** A late word about an earlier record leaves the present one alone. */
  const change = (next: (old: Partial<T>) => Partial<T>) => {
    if (current.current === of)
      setDraft(old => ({ of, changes: next(old.of === of ? old.changes : {}) }));
  };

  /** Changes some fields. */
  const edit = (more: Partial<T>) => change(old => ({ ...old, ...more }));

  /** Ties a field, a choice or a toggle to one field of the draft. */
  const bind = <K extends keyof T>(field: K) => ({
    value: entry[field],
    onChange: (value: T[K]) => edit({ [field]: value } as unknown as Partial<T>),
  });

  /** Forgets the changes: all of them, or those of the fields named. */
  const clear = (...fields: (keyof T)[]) =>
    change(old => {
      const kept = Object.entries(old).filter(([field]) => !fields.includes(field as keyof T));
      return fields.length ? (Object.fromEntries(kept) as Partial<T>) : {};
    });

  return [entry, bind, clear, edit] as const;
}
