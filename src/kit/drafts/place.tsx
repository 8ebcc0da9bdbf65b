import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { endForm, mayHaveArrived, type RecordId } from '../writes';
import {
  type Draft,
  EMPTY,
  enter,
  forgetSecrets,
  listen,
  newLeft,
  newVisit,
  putLast,
  setDrafts,
  tellAll,
  type Visit,
} from './visits';

/** The visit that a form belongs to, and its place in there. The screen was opened for the `first` one. */
export const Here = createContext<
  { first: Visit; visit: Visit; path: string; called?: string; row?: RecordId } | undefined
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
  const first = given ?? outer?.first ?? own;
  const visit = useSyncExternalStore(listen, () => first.goesOn ?? first);
  const row = inList ? name : undefined;
  useLayoutEffect(() => (outer ? undefined : enter(visit, String(name))), [outer, visit, name]);
  return (
    <Here value={{ first, visit, path: outer ? `${outer.path} ${name}` : '', called, row }}>
      {children}
    </Here>
  );
}

/** What is open in the list there. "Back" finds it so, and "Go on with it" opens it again. */
export function useOpenHere() {
  const [own] = useState(newVisit);
  const visit = useContext(Here)?.visit ?? own;
  const open = useSyncExternalStore(listen, () => visit.open);
  const setOpen = (next: Visit['open'] | ((now: Visit['open']) => Visit['open'])) => {
    visit.open = typeof next === 'function' ? next(visit.open) : next;
    tellAll();
  };
  return [open, setOpen] as const;
}

/** What the form with these fields holds, and how to change it while the form stands. */
export function useHeld<T extends object>(start: T, of: RecordId, stays: readonly unknown[]) {
  const here = useContext(Here);
  const [own] = useState(newVisit);
  const visit = here?.visit ?? own;
  // The next answer of the server may bring more fields: it is the same form.
  const [names] = useState(() => Object.keys(start));
  const key = [here?.path, names, of, ''].join();
  const inList = here?.row !== undefined;
  useLayoutEffect(() => {
    if (__DEV__ && visit.forms.has(key))
      throw new Error(`Two forms would hold the same: "${key}". Name a field another way`);
    visit.forms.add(key);
    tellAll();
    return () => {
      visit.forms.delete(key);
      // In a list, on a screen that is left, or on its way, it may come back.
      if (inList || visit.isLeft || visit.drafts.get(key)?.sent) forgetSecrets(visit);
      else forget(visit, key);
    };
  }, [visit, key, inList]);
  // Forms with the same fields hand on what stays, from one record to the next.
  const alike = [names, stays].join();
  const held = (by: string) => visit.drafts.get(by) ?? EMPTY;
  const begins = useSyncExternalStore(listen, () => held(alike).shared);
  const draft = useSyncExternalStore(listen, () => held(key));
  const change = (how: (old: Draft) => Draft) => {
    // A late word about an earlier record leaves the present one alone.
    if (!visit.forms.has(key)) return;
    const { sent: leaving, unsure, shared, ...old } = held(key);
    // What stays is the next entry's from now on: what was sent keeps what it went out with.
    const stayed = Object.entries({ ...start, ...begins }).filter(([field]) =>
      stays.includes(field),
    );
    const sent = leaving && {
      ...leaving,
      shared: { ...Object.fromEntries(stayed), ...leaving.shared },
    };
    const { subject } = old;
    const from = {
      called: here?.called,
      ...old,
      sent,
      shared: { ...held(alike).shared, ...shared },
    };
    let changed: Draft = { unsure, ...how(from) };
    const isOther = (subject || unsure) && subject !== changed.subject;
    const isOnItsWay = [...visit.drafts.values()].some(one => one.sent);
    // Nobody knows whether what was sent arrived, and somebody else is chosen: it is offered beside, as it was.
    if (isOther && mayHaveArrived(visit.id) && !isOnItsWay) {
      const { [subject]: _, ...own } = old.own;
      changed = how({ ...from, own });
      const drafts = new Map(visit.drafts).set(key, unsure ?? held(key));
      const left = newLeft({ name: visit.name, open: visit.open, drafts });
      endForm(visit.id, left.id);
      putLast(left);
    }
    const kept = Object.entries(changed.shared).filter(([field]) => stays.includes(field));
    const drafts = new Map(visit.drafts).set(key, { sent, row: here?.row, ...changed });
    setDrafts(visit, drafts.set(alike, { ...EMPTY, shared: Object.fromEntries(kept) }));
  };
  return [{ ...start, ...begins } as T, draft, change, visit.id + key] as const;
}

/** Forgets what the forms hold whose place begins so. What is entered there next is another entry. */
export function forget(visit: Visit, place: string) {
  endForm(visit.id + place);
  setDrafts(visit, new Map([...visit.drafts].filter(([key]) => !key.startsWith(place))));
}
