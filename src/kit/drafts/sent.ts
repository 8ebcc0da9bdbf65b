import {
  atFresh,
  type Draft,
  EMPTY,
  isFilled,
  setDrafts,
  tellAll,
  type Visit,
  visits,
} from './visits';

/** Changes what forms hold that are sent, wherever they stand by now. Without a draft they are empty. */
function change(forms: readonly string[], how: (draft: Draft, visit: Visit) => Draft | undefined) {
  for (const form of forms) {
    const visit = visits.find(({ id }) => form.startsWith(id));
    if (!visit) continue;
    const key = form.slice(visit.id.length);
    const drafts = new Map(visit.drafts);
    const draft = how(drafts.get(key) ?? EMPTY, visit);
    if (draft) drafts.set(key, draft);
    else drafts.delete(key);
    setDrafts(visit, drafts);
  }
}

/** They are on their way. */
export const leaves = (forms: readonly string[]) =>
  change(forms, draft => ({ ...draft, next: EMPTY }));

/** They did not arrive, or nobody knows: they hold all that was typed, for another press. */
export const comesBack = (forms: readonly string[]) => change(forms, ({ next, ...draft }) => draft);

/** The server has them. The forms hold what was touched since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, (draft, visit) => {
    texts.add(visit.name + textOf(draft));
    return draft.next === EMPTY ? undefined : (draft.next ?? draft);
  });
  // They were left there before, and typed again now.
  for (const left of visits)
    if (left.isLeft && [...left.drafts.values()].every(one => texts.has(left.name + textOf(one))))
      left.drafts = new Map();
  tellAll();
  atFresh.tellAll();
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = ({ own, subject }: Draft) =>
  JSON.stringify([
    subject,
    ...Object.entries(own[subject] ?? {})
      .filter(([, value]) => isFilled(value))
      .sort(),
  ]).replace(/[\s,]/g, '');
