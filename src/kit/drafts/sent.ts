import {
  type Draft,
  EMPTY,
  forgetSecrets,
  type Held,
  putDrafts,
  setDrafts,
  tellAll,
  type Visit,
  visits,
} from './visits';

/** What the forms with these keys hold now. */
export const heldIn = (visit: Visit, keys: readonly string[]): Held =>
  keys.map(key => [key, visit.drafts.get(key) ?? EMPTY]);

/** They are on their way. */
export const goOut = (visit: Visit, held: Held, sentAs: string) =>
  putDrafts(
    visit,
    held.map(([key, { corrects, ...draft }]) => [key, { ...draft, sentAs }]),
  );

/** Where it stands by now: on its page, or aside. */
const placesOf = (sentAs: string) =>
  visits.filter(({ drafts }) => [...drafts.values()].some(draft => draft.sentAs === sentAs));

/** What stands there about whom, in whatever order it was typed. */
const textOf = ({ about, typed }: Draft) => JSON.stringify([about, Object.entries(typed).sort()]);
const inOrder = ({ name, drafts }: Visit) => name + [...drafts.values()].map(textOf).sort().join();

/** What was left there before, and typed again now. */
function dropLeft(visit: Visit) {
  const all = inOrder(visit);
  for (const one of visits)
    if (one.isOffered && one !== visit && inOrder(one) === all) setDrafts(one, new Map());
}

/** The server has it: nobody finds it again, nor what was left aside of putting it right. */
export function arrived(sentAs: string) {
  for (const visit of placesOf(sentAs)) dropLeft(visit);
  const isOther = ([, one]: Held[number]) => ![one.sentAs, one.corrects].includes(sentAs);
  for (const visit of visits) setDrafts(visit, new Map([...visit.drafts].filter(isOther)));
}

/** The record holds what was sent by now: only what was changed since is left. */
export function dropStored(visit: Visit, sent: Held) {
  dropLeft(visit);
  for (const [key, { typed }] of sent) {
    const draft = visit.drafts.get(key) ?? EMPTY;
    const since = Object.entries(draft.typed).filter(([field, value]) => value !== typed[field]);
    putDrafts(visit, [[key, { ...draft, typed: Object.fromEntries(since) }]]);
  }
}

/** It did not arrive, or nobody knows: it is there for another press, or offered where the next one has begun. */
export function cameBack(sentAs: string) {
  for (const visit of placesOf(sentAs)) {
    forgetSecrets(visit);
    if (visit.beside) visit.isOffered = true;
  }
  tellAll();
}
