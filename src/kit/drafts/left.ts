import { useContext, useSyncExternalStore } from 'react';
import { humanize } from '../format';
import { mayHaveArrived } from '../writes';
import { Here } from './place';
import { isSecret } from './secrets';
import { comesBack } from './sent';
import {
  type Draft,
  forget,
  isEntering,
  isOf,
  listen,
  newVisit,
  putLast,
  setDrafts,
  typedIn,
  type Visit,
  visits,
} from './visits';

/** What is typed and not sent. It is written down when the app goes out of sight, where a phone may close it. */
export const typedSoFar = () =>
  JSON.stringify(
    visits
      .filter(isEntering)
      .map(({ id, name, open, drafts }) => ({ id, name, open, drafts: [...drafts] })),
    (field, value) => (isSecret(field) ? undefined : value),
  );

/** Offers it once more, each on its screen. */
export function offerTyped(text: string) {
  for (const { id, name, open, drafts } of JSON.parse(text)) {
    putLast(newVisit({ id, name, open, drafts: new Map(drafts), canSend: true, isLeft: true }));
    comesBack(
      drafts.map(([key]: [string]) => id + key),
      true,
    );
  }
}

/** All that was typed, and how much was ticked. A number alone says little, so it has its field beside it. */
const wordsIn = (field: string, entered: unknown): string[] => {
  if (typeof entered === 'string') {
    if (!/^[\d.,\s]+$/.test(entered)) return entered ? [entered] : [];
    // The id of a record tells nobody anything.
    return /\d$/.test(field) ? [entered] : [`${humanize(field).toLowerCase()} ${entered}`.trim()];
  }
  if (!entered || typeof entered !== 'object') return [];
  const all = Object.values(entered);
  const isTicked = all.length && all.every(one => typeof one === 'number');
  if (isTicked) return [`${all.length} chosen`];
  return Object.entries(entered).flatMap(([name, value]) =>
    wordsIn(Array.isArray(entered) ? field : name, value),
  );
};

/** Says what it was, and whose. The reference of a sale, such as "sale-17-d8", tells nobody anything. */
export function wordsOf(visit: Visit, path = '') {
  // Of one form also who is chosen above it.
  const held = [...visit.drafts].filter(
    ([key, { subject }]) => key.startsWith(path) || isOf(path, subject),
  );
  // As it was sent, and not as it was changed since. What went out just as proposed says nothing.
  const sentOf = (draft: Draft) =>
    draft.unsure && typedIn(draft.unsure).length ? draft.unsure : draft;
  const all = held.flatMap(([, { next = [], ...draft }]) => [sentOf(draft), next].flat());
  const words = all.flatMap(({ shared, typed, called = {} }) =>
    // Whom it is about comes first.
    Object.keys({ '': '', ...shared, ...typed }).flatMap(field =>
      wordsIn(field, called[field] ?? typed[field]),
    ),
  );
  return [...new Set(words)].filter(word => !/^[a-z]+(-[\da-f]+)+$/.test(word)).join(', ');
}

/** What was left on this screen before, in a few words, and what can be done with it. */
export function useUnsent() {
  const here = useContext(Here);
  const lastLeft = () =>
    visits.findLast(
      one => one.isLeft && one.name === here?.visit.name && isEntering(one) && wordsOf(one),
    );
  const words = useSyncExternalStore(listen, () => {
    const other = lastLeft();
    if (!other) return;
    return `${mayHaveArrived(other.id) ? 'May have arrived' : 'Not finished'}: ${wordsOf(other)}`;
  });
  const goOn = () => {
    const other = lastLeft();
    if (!here || !other) return;
    // Another row may have been opened since.
    const row = [...other.drafts.values()].findLast(one => one.row !== undefined)?.row;
    here.visit.isLeft = true;
    here.first.goesOn = Object.assign(other, { open: row ?? other.open });
    putLast(here.visit);
  };
  const drop = () => {
    const other = lastLeft();
    if (other) setDrafts(other, new Map());
  };
  return { words, goOn, drop };
}

/** "Cancel": what stands in these forms, or else in all that stand right here, is gone and not offered again. */
export function useForget(forms?: readonly string[]) {
  const here = useContext(Here);
  return () => {
    const places = forms?.map(form => form.slice(here?.visit.id.length)) ?? [`${here?.path},`];
    for (const place of places) if (here) forget(here.visit, place);
  };
}
