import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { endForm } from '../writes';
import {
  type Draft,
  EMPTY,
  enter,
  forgetSecrets,
  justFound,
  listen,
  newVisit,
  setDrafts,
  tellAll,
  type Visit,
} from './visits';

/** The visit that a form belongs to, and its place in there. */
export const Here = createContext<
  { visit: Visit; path: string; called?: string; inList?: boolean } | undefined
>(undefined);

interface FormPlaceProps {
  name: string | number;
  /** What the record of this row is called. */
  called?: string;
  /** It opens in a list, where it may make way for the form of another row. */
  inList?: boolean;
  /** The visit that it shows, where somebody may come back to it. */
  visit?: Visit;
  children: ReactNode;
}

/** Tells the forms in it where they stand: on a screen with its record, and there in a row. */
export function FormPlace({ name, called, inList, visit: given, children }: FormPlaceProps) {
  const outer = useContext(Here);
  const [own] = useState(newVisit);
  const visit = given ?? outer?.visit ?? own;
  useLayoutEffect(() => (outer ? undefined : enter(visit, String(name))), [outer, visit, name]);
  return (
    <Here value={{ visit, path: outer ? `${outer.path} ${name}` : '', called, inList }}>
      {children}
    </Here>
  );
}

/** The visit to the screen that it stands on. */
export const useVisit = () => useContext(Here)?.visit;

/** What is open in the list there. "Back" finds it so, and "Go on with it" opens it again. */
export function useOpenHere() {
  const [own] = useState(newVisit);
  const visit = useVisit() ?? own;
  const open = useSyncExternalStore(listen, () => visit.open);
  const setOpen = (next: Visit['open'] | ((now: Visit['open']) => Visit['open'])) => {
    visit.open = typeof next === 'function' ? next(visit.open) : next;
    tellAll();
  };
  return [open, setOpen] as const;
}

/** What the form with these fields holds, and how to change it while the form stands. */
export function useHeld(fields: object, of: string | number, stays: readonly unknown[]) {
  const here = useContext(Here);
  const [own] = useState(newVisit);
  const visit = here?.visit ?? own;
  // The next answer of the server may bring more fields: it is the same form.
  const [names] = useState(() => Object.keys(fields));
  const key = [here?.path, names, of].join();
  const inList = Boolean(here?.inList);
  useLayoutEffect(() => {
    if (__DEV__ && visit.forms.has(key))
      throw new Error(`Two forms would hold the same: "${key}". Name a field another way`);
    visit.forms.add(key);
    tellAll();
    return () => {
      visit.forms.delete(key);
      const draft = visit.drafts.get(key);
      if (!draft || !justFound.has(draft)) close(visit, key, inList);
    };
  }, [visit, key, inList]);
  // Forms with the same fields hand on what stays, from one record to the next.
  const alike = [names, stays].join();
  const begins = useSyncExternalStore(listen, () => visit.begins.get(alike));
  const draft = useSyncExternalStore(listen, () => visit.drafts.get(key) ?? EMPTY);
  useLayoutEffect(() => void justFound.delete(draft), [draft]);
  const change = (how: (old: Draft) => Draft) => {
    // A late word about an earlier record leaves the present one alone.
    if (!visit.forms.has(key)) return;
    const draft = visit.drafts.get(key) ?? { ...EMPTY, called: here?.called };
    const { next: old = draft } = draft;
    const changed = how({ ...old, shared: { ...visit.begins.get(alike), ...old.shared } });
    const kept = Object.entries(changed.shared).filter(([field]) => stays.includes(field));
    visit.begins.set(alike, { ...begins, ...Object.fromEntries(kept) });
    const now = draft.next ? { ...draft, next: changed } : changed;
    setDrafts(visit, new Map(visit.drafts).set(key, now));
  };
  // "Go on with it" makes it the form that was left.
  const id = useSyncExternalStore(listen, () => visit.id);
  return [{ ...draft, shared: { ...begins, ...draft.shared } }, change, id + key] as const;
}

/**
 * A form that is closed forgets what was typed. One in a list keeps all but the secrets, and so does every form on a
 * screen that is left, or that is on its way: it may come back.
 */
function close(visit: Visit, key: string, inList: boolean) {
  if (visit.isLeft || inList || visit.drafts.get(key)?.next) return forgetSecrets(visit);
  endForm(visit.id + key);
  const drafts = new Map(visit.drafts);
  if (drafts.delete(key)) setDrafts(visit, drafts);
}
