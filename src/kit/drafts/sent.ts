import {
  atFresh,
  type Draft,
  EMPTY,
  forgetSecrets,
  isFilled,
  LEFT,
  newVisit,
  offer,
  setDrafts,
  tellAll,
  type Visit,
  visits,
} from './visits';

/** Changes what forms hold that are sent, wherever they stand by now. Without a draft they are empty. */
function change(
  forms: readonly string[],
  how: (draft: Draft, visit: Visit, key: string) => Draft | undefined,
) {
  for (const form of forms) {
    const visit = visits.find(({ id }) => form.startsWith(id));
    if (!visit) continue;
    const key = form.slice(visit.id.length);
    const drafts = new Map(visit.drafts);
    const draft = how(drafts.get(key) ?? EMPTY, visit, key);
    if (draft) drafts.set(key, draft);
    else drafts.delete(key);
    setDrafts(visit, drafts);
  }
}

/** They are on their way. What was typed about others is not. */
export const leaves = (forms: readonly string[]) =>
  change(forms, draft => {
    const { '': _, [draft.subject]: sent, ...own } = draft.own;
    const isAny = Object.values(own).some(typed => Object.keys(typed).length);
    return { ...draft, next: isAny ? { ...EMPTY, own } : EMPTY };
  });

/** They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered beside. */
export function comesBack(forms: readonly string[]) {
  const drafts = new Map<string, Draft>();
  change(forms, ({ next = EMPTY, ...draft }, { name, open }, key) => {
    if (next === EMPTY) return draft;
    if (!drafts.size) offer(newVisit({ ...LEFT, name, open, drafts }));
    drafts.set(key, next);
    forgetSecrets({ drafts });
    return draft;
  });
}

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
