import { endForm } from '../writes';
import {
  atFresh,
  type Draft,
  EMPTY,
  holdsAny,
  newLeft,
  putLast,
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

/** They are on their way. What was typed about others is not. */
export function leaves(forms: readonly string[], where?: Pick<Draft, 'called' | 'row'>) {
  const before = new Map<string, Draft>();
  let isOther = false;
  const visit = change(forms, ({ unsure, ...draft }, key) => {
    if (unsure) before.set(key, unsure);
    isOther ||= textOf(unsure ?? draft) !== textOf(draft);
    const { '': _, [draft.subject]: mine, ...own } = draft.own;
    return {
      ...EMPTY,
      own,
      others: draft.others,
      sent: { called: where?.called, row: where?.row, ...draft },
    };
  });
  // Another entry has taken the place of one that may not have arrived.
  if (!visit || !isOther) return;
  const left = offerBeside(visit, before);
  for (const key of before.keys()) endForm(visit.id + key, left.id + key);
}

/**
 * They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered beside.
 * A new record that is `unsure` will be, too, once another one goes out in its place.
 */
export function comesBack(forms: readonly string[], unsure?: boolean) {
  const next = new Map<string, Draft>();
  const visit = change(forms, ({ sent, ...draft }, key) => {
    if (!sent) return draft;
    next.set(key, draft);
    return unsure ? { ...sent, unsure: sent } : sent;
  });
  if (visit) offerBeside(visit, next);
}

/** Offers it where it was entered. */
function offerBeside({ name, open }: Visit, drafts: Visit['drafts']) {
  const left = newLeft({ name, open, drafts });
  if (holdsAny(left)) putLast(left);
  return left;
}

/** The server has them. The forms hold what was touched since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, ({ sent = EMPTY, ...next }, _, { name }) => {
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

/** Somebody has begun the next entry there, if only by a tap. */
export const hasNext = (forms: readonly string[]) =>
  visits.some(({ id, drafts }) =>
    [...drafts].some(
      ([key, { shared, own, subject }]) =>
        forms.includes(id + key) && Object.keys({ ...shared, ...own[subject] }).length > 0,
    ),
  );

/** They had arrived before, and nobody knew. */
export function hadArrived(forms: readonly string[]) {
  leaves(forms);
  arrived(forms);
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = (draft: Draft) =>
  JSON.stringify([draft.subject, ...typedIn(draft).sort()]).replace(/[\s,"[\]]/g, '');
