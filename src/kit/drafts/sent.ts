import {
  atFresh,
  type Draft,
  EMPTY,
  forgetSecrets,
  holdsAny,
  newLeft,
  putLast,
  setDrafts,
  tellAll,
  typedIn,
  type Visit,
  visits,
} from './visits';

/** Changes what forms hold that are sent, wherever they stand by now. */
function change(forms: readonly string[], how: (draft: Draft, visit: Visit, key: string) => Draft) {
  for (const form of forms) {
    const visit = visits.find(({ id }) => form.startsWith(id));
    if (!visit) continue;
    const key = form.slice(visit.id.length);
    const draft = how(visit.drafts.get(key) ?? EMPTY, visit, key);
    setDrafts(visit, new Map(visit.drafts).set(key, draft));
  }
}

/** They are on their way. What was typed about others is not. */
export const leaves = (forms: readonly string[], called?: string) =>
  change(forms, draft => {
    const { '': _, [draft.subject]: mine, ...own } = draft.own;
    return { ...EMPTY, own, sent: { called, ...draft } };
  });

/** They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered beside. */
export function comesBack(forms: readonly string[]) {
  const drafts = new Map<string, Draft>();
  const left = newLeft({ drafts });
  change(forms, ({ sent, ...next }, { name, open }, key) => {
    if (!sent) return next;
    Object.assign(left, { name, open });
    drafts.set(key, next);
    return sent;
  });
  forgetSecrets(left);
  if (holdsAny(left)) putLast(left);
}

/** The server has them. The forms hold what was touched since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, ({ sent = EMPTY, ...next }, { name }) => {
    texts.add(name + textOf(sent));
    return next;
  });
  // They were left there before, and typed again now.
  for (const left of visits.filter(({ isLeft }) => isLeft)) {
    const all = [...left.drafts.values()].map(one => textOf(one.sent ?? one)).filter(Boolean);
    if (all.length && all.every(text => texts.has(left.name + text))) left.drafts = new Map();
  }
  tellAll();
  atFresh.tellAll();
}

/** They had arrived before, and nobody knew. */
export function haveArrived(forms: readonly string[]) {
  leaves(forms);
  arrived(forms);
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = (draft: Draft) =>
  JSON.stringify([draft.subject, ...typedIn(draft).sort()]).replace(/[\s,"[\]]/g, '');
