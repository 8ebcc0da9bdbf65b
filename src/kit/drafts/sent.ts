import {
  type Draft,
  dropSent,
  EMPTY,
  isFilled,
  newVisit,
  setDrafts,
  type Visit,
  visits,
} from './visits';

/** The forms that stand here while something is sent, as they are now. */
export function formsOf(visit = newVisit(), path = '') {
  // The form under a sheet is not sent with the one in it.
  const sent = new Map([...visit.drafts].filter(([key]) => key.startsWith(path)));
  const mark = (what: Pick<Draft, 'isSent' | 'isUnsure'>) => {
    for (const draft of sent.values()) Object.assign(draft, what);
  };
  /** It was left there before, and typed again now. */
  const isAgain = (left: Visit) =>
    left.name === visit.name &&
    [...left.drafts].every(([key, draft]) => textOf(draft) === textOf(sent.get(key) ?? EMPTY));
  return {
    /** The server has them, and nobody finds them again. */
    arrived: () => {
      mark({ isSent: true, isUnsure: false });
      if (visit.isLeft) dropSent(visit);
      for (const left of visits) if (left.isLeft && isAgain(left)) setDrafts(left, new Map());
    },
    /** It was something else that arrived. */
    stay: () => mark({ isSent: false }),
    /** Nobody knows whether the server has them. */
    unsure: () => mark({ isUnsure: true }),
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
