import {
  atFresh,
  type Draft,
  EMPTY,
  forgetSecrets,
  isBegun,
  leave,
  setDrafts,
  tellAll,
  typedIn,
  type Visit,
  visits,
} from './visits';

/** Changes what forms hold that are sent, wherever they stand by now. Gives the visit that they belong to. */
function change(forms: readonly string[], how: (draft: Draft, key: string, visit: Visit) => Draft) {
  const visit = visits.find(({ id }) => forms[0]?.startsWith(id));
  if (!visit) return;
  for (const form of forms) {
    const key = form.slice(visit.id.length);
    const draft = how(visit.drafts.get(key) ?? EMPTY, key, visit);
    setDrafts(visit, new Map(visit.drafts).set(key, draft));
  }
  return visit;
}

/** They are on their way. */
export function leaves(forms: readonly string[]) {
  const before = new Map<string, Draft>();
  let isOther = false;
  const visit = change(forms, ({ unsure, ...draft }, key) => {
    if (unsure) before.set(key, unsure);
    isOther ||= textOf(unsure ?? draft) !== textOf(draft);
    return { ...draft, isSent: true };
  });
  // Another entry has taken the place of one that may not have arrived.
  if (visit && isOther) leave(visit, before, true);
}

/**
 * They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered beside.
 * A new record that is `unsure` will be, too, once another one goes out in its place.
 */
export function comesBack(forms: readonly string[], unsure?: boolean) {
  const since = new Map<string, Draft>();
  const visit = change(forms, ({ next, isSent, ...draft }, key) => {
    if (next) since.set(key, next);
    return isSent && unsure ? { ...draft, unsure: draft } : draft;
  });
  if (!visit) return;
  forgetSecrets(visit);
  leave(visit, since);
}

/** The server has them. The forms hold what was begun since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, (draft, _, { name }) => {
    texts.add(name + textOf(draft));
    return (isBegun(draft) && draft.next) || EMPTY;
  });
  // They were left there before, and typed again now.
  for (const left of visits.filter(({ isLeft }) => isLeft)) {
    const all = [...left.drafts.values()].map(textOf).filter(Boolean);
    if (all.length && all.every(text => texts.has(left.name + text))) left.drafts = new Map();
  }
  tellAll();
  atFresh.tellAll();
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = (draft: Draft) =>
  JSON.stringify([draft.subject ?? '', ...typedIn(draft).sort()]).replace(/[\s,"[\]]/g, '');
