import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';

/**
 * What people have typed and not sent. A form that somebody left for another screen finds it again when
 * they come back; one that was closed, or whose entry was sent, begins afresh.
 */

/** One stay on a screen. */
interface Visit {
  left: boolean;
  /** The forms that stand on it, by their keys. */
  forms: string[];
}

interface Draft {
  visit: Visit;
  changes: object;
  /** On its way to the server, or there. */
  sent?: boolean;
}

let drafts = new Map<string, Draft>();

/** What happens when a form is empty for the next entry. */
export const atFresh = new Set<() => void>();

/** Nothing that one person has typed is there for the next. */
export const forgetDrafts = () => {
  drafts = new Map();
};

const Here = createContext<{ name: string; visit: Visit } | undefined>(undefined);

const leave = (visit: Visit) => {
  visit.left = true;
};

/** Tells the forms in it where they stand: on a screen with its record, and there in a row. */
export function FormPlace({ name, children }: { name: string | number; children: ReactNode }) {
  const outer = useContext(Here);
  const [visit] = useState<Visit>(() => outer?.visit ?? { left: false, forms: [] });
  const isScreen = !outer;
  useLayoutEffect(() => (isScreen ? () => leave(visit) : undefined), [isScreen, visit]);
  return <Here value={{ name: `${outer?.name ?? ''} ${name}`, visit }}>{children}</Here>;
}

export const useVisit = () => useContext(Here)?.visit;

/** Where the draft of a form with these fields is kept; nowhere outside of a screen. */
export function useDraftKey(fields: object, of: string | number) {
  const place = useContext(Here);
  return place && [place.name, Object.keys(fields), of].join();
}

/** What was typed into this form on an earlier visit. */
export function recallDraft(key = '', visit?: Visit): object {
  const draft = drafts.get(key);
  if (!draft || draft.sent || draft.visit === visit) return {};
  // Of several forms that look the same nobody knows which one this is.
  const isAlone = draft.visit.forms.filter(form => form === key).length === 1;
  return isAlone ? draft.changes : {};
}

/** Keeps what a form holds until somebody closes it. */
export function useKeptDraft(key: string | undefined, changes: object) {
  const visit = useVisit();
  useEffect(() => (key && visit ? enter(key, visit) : undefined), [key, visit]);
  useEffect(() => {
    const isTouched = Object.keys(changes).length > 0;
    if (key && visit && (isTouched || drafts.get(key)?.visit === visit))
      drafts.set(key, { visit, changes: withoutSecrets(changes) });
  }, [key, visit, changes]);
}

function enter(key: string, visit: Visit) {
  visit.forms.push(key);
  return () => {
    if (visit.left) return;
    visit.forms.splice(visit.forms.indexOf(key), 1);
    drafts.delete(key);
  };
}

const SECRET = /(^|_)(pin|password|code)$|(Pin|Password|Code)$/;

const withoutSecrets = (changes: object) =>
  Object.fromEntries(Object.entries(changes).filter(([field]) => !SECRET.test(field)));

/** The forms of this screen are being sent, so what they hold is not kept. Gives a way to take that back. */
export function sendDrafts(visit?: Visit) {
  const sent = [...drafts.values()].filter(draft => draft.visit === visit);
  const mark = (isSent: boolean) => {
    for (const draft of sent) draft.sent = isSent;
  };
  mark(true);
  return () => mark(false);
}
