import {
  atFresh,
  type Draft,
  EMPTY,
  forgetSecrets,
  formsOf,
  type Held,
  inDoubt,
  isBegun,
  nextOf,
  setAside,
  setDrafts,
  typedIn,
  type Visit,
  visits,
} from './visits';

/** Where the forms of one entry stand by now. */
const visitOf = (forms: readonly string[]) => visits.find(({ id }) => forms[0]?.startsWith(id));

/** What the forms hold now. */
export function heldIn(forms: readonly string[]): Held {
  const visit = visitOf(forms);
  if (!visit) return [];
  const keys = forms.map(form => form.slice(visit.id.length));
  return keys.map(key => [key, visit.drafts.get(key) ?? EMPTY]);
}

function change(forms: readonly string[], how: (held: Held, visit: Visit) => Held) {
  const visit = visitOf(forms);
  if (visit) setDrafts(visit, new Map([...visit.drafts, ...how(heldIn(forms), visit)]));
}

/** What was begun since the press. Where one of the forms was, the others may say whom it is about. */
const begunIn = (held: Held): Held =>
  held.some(([, draft]) => isBegun(draft)) ? held.map(([key, draft]) => [key, nextOf(draft)]) : [];

/** They are on their way. `isOther`: not the same as the one that may have arrived out of these forms. */
export const goOut = (forms: readonly string[], isOther: boolean) =>
  change(forms, (held, visit) => {
    const before = inDoubt(held);
    if (isOther && before.length) setAside(visit, new Map(before), 'unsure');
    return held.map(([key, { unsure, ...draft }]) => [key, { ...draft, isSent: true }]);
  });

/**
 * They did not arrive, or nobody knows: they hold what was sent, for another press. What came since is offered.
 * A new record that is `unsure` will be, too, once another one goes out in its place.
 */
export const comesBack = (forms: readonly string[], unsure?: boolean) =>
  change(forms, (held, visit) => {
    forgetSecrets(visit);
    const next = begunIn(held);
    const theirs = next.flatMap(([, { subject }]) => formsOf(visit, subject));
    setAside(visit, new Map([...next, ...theirs]));
    return held.map(([key, { next, isSent, ...sent }]) => [
      key,
      isSent && unsure ? { ...sent, unsure: sent } : sent,
    ]);
  });

/** The server has them. The forms hold what was begun since, and nobody finds them again. */
export function arrived(forms: readonly string[]) {
  const texts = new Set<string>();
  change(forms, (held, { name }) => {
    for (const [, draft] of held) texts.add(name + textOf(draft));
    const days = held.flatMap(([, { day, next }]) => (day && !next ? [day] : []));
    const next = begunIn(held);
    return [...(next.length ? next : held.map(([key]) => [key, EMPTY] as const)), ...days];
  });
  dropLeft(texts);
  atFresh.tellAll();
}

/** They were left there before, and typed again now. */
function dropLeft(texts: Set<string>) {
  for (const left of visits.filter(({ isLeft }) => isLeft)) {
    const all = [...left.drafts.values()].map(textOf).filter(Boolean);
    if (all.length && all.every(text => texts.has(left.name + text))) setDrafts(left, new Map());
  }
}

/** The record holds what was `sent` by now: only what was changed since is left. */
export function dropStored(forms: readonly string[], sent: Held) {
  const texts = new Set<string>();
  change(forms, (held, { name }) =>
    held.map(([key, draft], i) => {
      const before = sent[i]?.[1] ?? EMPTY;
      texts.add(name + textOf(before));
      const isNew = ([field, value]: [string, unknown]) => value !== before.typed[field];
      const typed = Object.fromEntries(Object.entries(draft.typed).filter(isNew));
      return [key, { ...draft, typed }];
    }),
  );
  dropLeft(texts);
}

/** Somebody has begun the next entry there, if only by a tap. */
export const hasNext = (forms: readonly string[]) => heldIn(forms).some(([, { next }]) => next);

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = (draft: Draft) =>
  JSON.stringify([draft.subject, ...typedIn(draft).sort()]).replace(/[\s,"[\]]/g, '');
