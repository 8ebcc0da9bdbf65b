import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { isKeptStill } from '../still';
import type { RecordId } from '../writes';
import { enter, forget, forgetSecrets, listen, newVisit, tellAll, type Visit } from './visits';

const Here = createContext<
  { visit: Visit; path?: string; called?: string; row?: RecordId } | undefined
>(undefined);

/** The visit that a form belongs to, and its place in there. */
export function useHere() {
  const [visit] = useState(newVisit);
  return useContext(Here) ?? { visit, path: undefined, called: undefined, row: undefined };
}

interface FormPlaceProps {
  name: string | number;
  /** What the record is called that it is about. */
  called?: string;
  /** It opens in a list, where it may make way for the form of another row. */
  inList?: boolean;
  /** The visit that it shows, where somebody may come back to it. */
  visit?: Visit;
  children: ReactNode;
}

/** Tells the forms in it where they stand: on a screen with its record, and there in a row. */
export function FormPlace({ name, called, inList, visit: given, children }: FormPlaceProps) {
  const outer = useHere();
  const visit = given ?? outer.visit;
  const isFirst = outer.path === undefined;
  useLayoutEffect(() => (isFirst ? enter(visit, String(name)) : undefined), [isFirst, visit, name]);
  const path = isFirst ? '' : `${outer.path} ${name}`;
  const here = { visit, path, called: called ?? outer.called, row: inList ? name : undefined };
  return <Here value={here}>{children}</Here>;
}

/** What is open in the list there. "Back" finds it so, and "Go on with it" opens it again. */
export function useOpenHere() {
  const { visit } = useHere();
  const open = useSyncExternalStore(listen, () => visit.open);
  const setOpen = (next: Visit['open'] | ((now: Visit['open']) => Visit['open'])) => {
    if (isKeptStill()) return;
    visit.open = typeof next === 'function' ? next(visit.open) : next;
    tellAll();
  };
  return [open, setOpen] as const;
}

/** The place of a form with these fields, while it stands. */
export function useForm(fields: string[], of: RecordId) {
  const { visit, path, called = '', row } = useHere();
  // The next answer of the server may bring more fields: it is the same form.
  const [names] = useState(fields);
  const key = [path, names, of, ''].join();
  const inList = row !== undefined;
  useLayoutEffect(() => {
    if (__DEV__ && visit.forms.has(key))
      throw new Error(`Two forms would hold the same: "${key}". Name a field another way`);
    visit.forms.add(key);
    tellAll();
    return () => {
      visit.forms.delete(key);
      // In a list, or on a screen that is left, it may come back. The clean-up of `enter` ran before.
      if (inList || visit.isOffered) forgetSecrets(visit);
      else forget(visit, key);
    };
  }, [visit, key, inList]);
  return { visit, key, names, called, row };
}
