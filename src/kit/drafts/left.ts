import { useSyncExternalStore } from 'react';
import { humanize } from '../format';
import { useHere } from './place';
import { isSecret } from './secrets';
import {
  forget,
  isEntering,
  isOf,
  layAside,
  listen,
  mayHaveArrived,
  newVisit,
  putLast,
  setDrafts,
  type Visit,
  visits,
} from './visits';

/** What is typed and not sent. It is written down when the app goes out of sight, where a phone may close it. */
export const typedSoFar = () =>
  JSON.stringify(
    visits
      .filter(isEntering)
      .map(({ id, name, open, days, drafts }) => ({ id, name, open, days, drafts: [...drafts] })),
    (field, value) => (isSecret(field) ? undefined : value),
  );

/** Offers it once more, each on its screen. */
export function offerTyped(text: string) {
  for (const { drafts, ...left } of JSON.parse(text))
    putLast(newVisit({ ...left, drafts: new Map(drafts), canSend: true, isOffered: true }));
}

/** All that was typed, and how much was ticked. A number alone says little, so it has its field beside it. */
const wordsIn = (field: string, entered: unknown): string[] => {
  if (isSecret(field) || !entered) return [];
  if (typeof entered === 'string') {
    if (!/^[\d.,\s]+$/.test(entered)) return [entered];
    // The id of a record tells nobody anything.
    return /\d$/.test(field) ? [entered] : [`${humanize(field).toLowerCase()} ${entered}`.trim()];
  }
  if (typeof entered !== 'object') return [];
  const all = Object.values(entered);
  if (all.length && all.every(one => typeof one === 'number')) return [`${all.length} chosen`];
  return Object.entries(entered).flatMap(([name, value]) =>
    wordsIn(Array.isArray(entered) ? field : name, value),
  );
};

/** Says what it was, and whose. The reference of a sale, such as "sale-17-d8", tells nobody anything. */
export function wordsOf(visit: Visit, path = '') {
  const words = [...visit.drafts]
    // Of one form also who is chosen above it.
    .filter(([key, { subject }]) => key.startsWith(path) || isOf(path, subject))
    .flatMap(([, { about, typed, called = {} }]) =>
      // Whom it is about comes first.
      Object.keys({ '': '', ...about, ...typed }).flatMap(field =>
        wordsIn(field, called[field] ?? typed[field]),
      ),
    );
  return [...new Set(words)].filter(word => !/^[a-z]+(-[\da-f]+)+$/.test(word)).join(', ');
}

/** What was left on this screen before, in a few words, and what can be done with it. */
export function useUnsent() {
  const { visit } = useHere();
  const lastLeft = () =>
    visits.findLast(
      one => one.isOffered && one.name === visit.name && isEntering(one) && wordsOf(one),
    );
  const words = useSyncExternalStore(listen, () => {
    const other = lastLeft();
    const how = other && mayHaveArrived(other) ? 'May have arrived' : 'Not finished';
    return other && `${how}: ${wordsOf(other)}`;
  });
  const goOn = () => {
    const other = lastLeft();
    if (!other) return;
    layAside(visit, [...visit.drafts], true);
    // Another row may have been opened since.
    const row = [...other.drafts.values()].findLast(one => one.row !== undefined)?.row;
    Object.assign(visit, { open: row ?? other.open, days: other.days, canSend: true });
    setDrafts(visit, other.drafts);
    setDrafts(other, new Map());
  };
  const drop = () => {
    const other = lastLeft();
    if (other) setDrafts(other, new Map());
  };
  return { words, goOn, drop };
}

/** "Cancel": what stands in these forms, or else in all that stand right here, is gone and not offered again. */
export function useForget(forms?: readonly string[]) {
  const { visit, path } = useHere();
  const places = forms?.map(form => form.slice(visit.id.length)) ?? [`${path},`];
  return () => places.map(place => forget(visit, place));
}
