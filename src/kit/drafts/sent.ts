import {
  atFresh,
  type Draft,
  EMPTY,
  forgetSecrets,
  isBegun,
  setAside,
  setDrafts,
  typedIn,
  type Visit,
  visits,
} from './visits';

type Held = readonly (readonly [form: string, draft: Draft])[];

/** Changes what the forms of one entry hold, wherever they stand by now. */
function change(forms: readonly string[], how: (held: Held, visit: Visit) => Held) {
  const visit = visits.find(({ id }) => forms[0]?.startsWith(id));
  if (!visit) return;
  const keys = forms.map(form => form.slice(visit.id.length));
  const held = keys.map(key => [key, visit.drafts.get(key) ?? EMPTY] as const);
  setDrafts(visit, new Map([...visit.drafts, ...how(held, visit)]));
}

/** The next entry, as far as it has begun. It is about the same one, where another of the forms says who that is. */
function nextOf(held: Held): Held {
  const isNext = held.some(([, draft]) => isBegun(draft));
  return held.map(([key, { next, isSent, ...sent }]) => [
    key,
    isNext ? (next ?? { ...sent, typed: {} }) : EMPTY,
  ]);
}

/** They are on their way. */
export const goOut = (forms: readonly string[]) =>
  change(forms, (held, visit) => {
    const before = held.map(([key, { unsure = EMPTY }]) => [key, unsure] as const);
    const isOther = ([, { unsure, ...draft }]: Held[number]) =>
      unsure && textOf(unsure) !== textOf(draft);
    // Another entry has taken the place of one that may have arrived.
    if (held.some(isOther)) setAside(visit, new Map(before), true);
    return held.map(([key, { unsure, ...draft }]) => [key, { ...draft, isSent: true }]);
  });

/**
 * They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered beside.
 * A new record that is `unsure` will be, too, once another one goes out in its place.
 */
export const comesBack = (forms: readonly string[], unsure?: boolean) =>
  change(forms, (held, visit) => {
    forgetSecrets(visit);
    setAside(visit, new Map(nextOf(held)));
    return held.map(([key, { next, isSent, ...draft }]) => [
      key,
      isSent && unsure ? { ...draft, unsure: draft } : draft,
    ]);
  });

/** The server has them. The forms hold what was begun since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, (held, { name }) => {
    for (const [, draft] of held) texts.add(name + textOf(draft));
    return nextOf(held);
  });
  // They were left there before, and typed again now.
  for (const left of visits.filter(({ isLeft }) => isLeft)) {
    const all = [...left.drafts.values()].map(textOf).filter(Boolean);
    if (all.length && all.every(text => texts.has(left.name + text))) setDrafts(left, new Map());
  }
  atFresh.tellAll();
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = (draft: Draft) =>
  JSON.stringify([draft.subject, ...typedIn(draft).sort()]).replace(/[\s,"[\]]/g, '');
