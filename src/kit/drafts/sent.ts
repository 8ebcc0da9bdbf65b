import { wordsOf } from './left';
import {
  atFresh,
  EMPTY,
  forgetSecrets,
  type Held,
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
  setDrafts(
    visit,
    new Map([
      ...visit.drafts,
      ...held.map(([key, { corrects, ...draft }]) => [key, { ...draft, sentAs }] as const),
    ]),
  );

/** Where it stands by now: on its page, or aside. */
const placesOf = (sentAs: string) =>
  visits.filter(({ drafts }) => [...drafts.values()].some(draft => draft.sentAs === sentAs));

/** The server has it, and nobody finds it again. */
export function arrived(sentAs: string) {
  for (const visit of placesOf(sentAs)) {
    dropLeft(visit, wordsOf(visit));
    setDrafts(visit, new Map([...visit.drafts].filter(([, draft]) => draft.sentAs !== sentAs)));
  }
  atFresh.tellAll();
}

/** It did not arrive, or nobody knows: it is there for another press, or offered where the next one has begun. */
export function cameBack(sentAs: string) {
  for (const visit of placesOf(sentAs)) {
    forgetSecrets(visit);
    if (visit.beside) visit.isLeft = true;
  }
  tellAll();
}

/** It was left there before, and typed again now. */
function dropLeft({ name }: Visit, words: string) {
  const inOrder = (text: string) =>
    text
      .replace(/,(?=\d)/g, '')
      .split(', ')
      .sort()
      .join();
  for (const left of visits)
    if (left.isLeft && left.name === name && inOrder(wordsOf(left)) === inOrder(words))
      setDrafts(left, new Map());
}

/** The record holds what was sent by now: only what was changed since is left. */
export function dropStored(visit: Visit, sent: Held) {
  dropLeft(visit, wordsOf({ ...visit, drafts: new Map(sent) }));
  for (const [key, { typed }] of sent) {
    const draft = visit.drafts.get(key) ?? EMPTY;
    const since = Object.entries(draft.typed).filter(([field, value]) => value !== typed[field]);
    setDrafts(
      visit,
      new Map([...visit.drafts, [key, { ...draft, typed: Object.fromEntries(since) }]]),
    );
  }
}
