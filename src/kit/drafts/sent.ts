import {
  type Draft,
  dropSent,
  EMPTY,
  isFilled,
  newVisit,
  setDrafts,
  tellAll,
  type Visit,
  visits,
} from './visits';

/** The forms that stand here while `from` sends something, as they are now. */
export function formsOf(from: string, visit = newVisit(), path = '') {
  // The form under a sheet is not sent with the one in it.
  const sent = new Map([...visit.drafts].filter(([key]) => key.startsWith(`${path},`)));
  const mark = (what: Pick<Draft, 'isSent' | 'from'>) => {
    for (const draft of sent.values()) Object.assign(draft, what);
    tellAll();
  };
  mark({ from });
  /** It was left there before, and typed again now. */
  const isAgain = (left: Visit) =>
    left.name === visit.name &&
    [...left.drafts].every(([key, draft]) => textOf(draft) === textOf(sent.get(key) ?? EMPTY));
  return {
    /** They are about this record, and not beside a button in its row. */
    areAbout: (row: string | number) =>
      [...sent].some(
        ([key, { subject }]) =>
          key.endsWith(`,${row}`) || JSON.parse(subject || '[]').includes(row),
      ),
    /** The server has them, and nobody finds them again. One that `isGone` can't empty itself. */
    arrived: (isGone: boolean) => {
      mark({ isSent: true });
      if (visit.isLeft || isGone) dropSent(visit);
      for (const left of visits) if (left.isLeft && isAgain(left)) setDrafts(left, new Map());
    },
    /** It was something else that arrived. */
    stay: () => mark({ isSent: false }),
  };
}

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = ({ own, subject }: Draft) =>
  JSON.stringify([
    subject,
    ...Object.entries(own[subject] ?? {})
      .filter(([, value]) => isFilled(value))
      .sort(),
  ]).replace(/[\s,]/g, '');
