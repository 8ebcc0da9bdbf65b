import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { humanize } from './format';
import { makeListeners } from './listeners';

/**
 * What people have typed and not sent. It belongs to one visit, as in a browser: "Back" goes on with the
 * visit before, the menu begins a new one. What was left then is offered there, and never put in by itself.
 */

export type Changes = Record<string, unknown>;

/** What one form holds. */
export interface Draft {
  /** Whom it is about, and what stays whoever that is. */
  shared: Changes;
  /** What was typed about each of them. */
  own: Record<string, Changes>;
  /** The one it is about now, as `own` has it. */
  subject: string;
  /** Somebody known who was tapped under a name that is typed. */
  known?: string | number;
  /** The form says whom it is about, or that it is about nobody: for the tests, which serve two in turn. */
  isSaid?: boolean;
  /** What that one is called. */
  called?: string;
  /** The server has it, as it stands here. */
  isSent?: boolean;
  /** It was sent so, and no answer came. */
  isUnsure?: boolean;
}

/** One visit to a screen, also while the person looks at another one. */
export interface Visit {
  /** The screen with its record. */
  name?: string;
  drafts: ReadonlyMap<string, Draft>;
  /** What the next form with the same fields begins with, for whomever: what stays. */
  begins: Map<string, Draft>;
  /** The forms that stand there. */
  forms: Set<string>;
  /** What is open in the list there: the form of a row, or that for a new record. */
  open?: string | number;
  /** There is something to send, and not only to look up or work out. */
  canSend?: boolean;
  isLeft?: boolean;
}

export const newVisit = (): Visit => ({ drafts: new Map(), begins: new Map(), forms: new Set() });

/** The newest last. */
let visits: Visit[] = [];

const { listen, tellAll } = makeListeners();

function hold(visit: Visit, drafts: Visit['drafts']) {
  visit.drafts = drafts;
  tellAll();
}

/** What happens when a form is empty for the next entry. */
export const atFresh = makeListeners();

/** Nothing that one person has typed is there for the next. */
export function forgetDrafts() {
  for (const visit of visits) {
    visit.begins.clear();
    hold(visit, new Map());
  }
  visits = visits.filter(({ isLeft }) => !isLeft);
}

/** What is typed and not sent, for a phone that closes the app. */
export const typedSoFar = () =>
  JSON.stringify(
    visits.filter(isEntering).map(({ name, open, drafts }) => ({
      name,
      open,
      drafts: [...drafts].filter(([, { isSent }]) => !isSent),
    })),
    (field, value) => (isSecret(field) ? undefined : value),
  );

/** Offers it once more, each on its screen. */
export function offerTyped(text: string) {
  const left: (Pick<Visit, 'name' | 'open'> & { drafts: [string, Draft][] })[] = JSON.parse(text);
  visits = left.map(({ drafts, ...visit }) => ({
    ...newVisit(),
    ...visit,
    drafts: new Map(drafts),
    canSend: true,
    isLeft: true,
  }));
}

const Here = createContext<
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

function enter(visit: Visit, name: string) {
  Object.assign(visit, { name, isLeft: false });
  visits = [...visits.filter(one => one !== visit), visit];
  return () => {
    visit.isLeft = true;
    dropSent(visit);
    if (!visit.drafts.size) visits = visits.filter(one => one !== visit);
  };
}

const dropSent = (visit: Visit) =>
  hold(visit, new Map([...visit.drafts].filter(([, draft]) => !draft.isSent)));

const useVisit = () => useContext(Here)?.visit;

/** The same for what sends the forms there, and where it stands. */
export function useSender() {
  const { visit, path } = useContext(Here) ?? {};
  useLayoutEffect(() => {
    if (visit) visit.canSend = true;
  }, [visit]);
  return [visit, path] as const;
}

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

const EMPTY: Draft = { shared: {}, own: {}, subject: '' };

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
    visit.forms.add(key);
    tellAll();
    return () => {
      visit.forms.delete(key);
      const draft = visit.drafts.get(key);
      if (!draft || !unseen.has(draft)) close(visit, key, inList);
    };
  }, [visit, key, inList]);
  const alike = [names, stays].join();
  const fresh = () => visit.begins.get(alike) ?? EMPTY;
  const draft = useSyncExternalStore(listen, () => visit.drafts.get(key) ?? fresh());
  useLayoutEffect(() => void unseen.delete(draft), [draft]);
  const change = (next: (old: Draft) => Draft) => {
    // A late word about an earlier record leaves the present one alone.
    if (!visit.forms.has(key)) return;
    const draft = next(visit.drafts.get(key) ?? { ...fresh(), called: here?.called });
    const shared = Object.entries(draft.shared).filter(([field]) => stays.includes(field));
    visit.begins.set(alike, { ...EMPTY, shared: Object.fromEntries(shared) });
    hold(visit, new Map(visit.drafts).set(key, draft));
  };
  return [draft, change] as const;
}

const SECRET = /(^|_)(pin|password|secret)$|(Pin|Password)$/;
/** It is the number that people pay tax under. */
const isSecret = (field: string) => SECRET.test(field) && field !== 'kra_pin';

/** The same for an entry that is written as JSON. */
export const holdsSecret = (entry: string) =>
  [...entry.matchAll(/"(\w+)":/g)].some(([, field = '']) => isSecret(field));

function forgetSecrets({ drafts }: Visit) {
  for (const { shared, own } of drafts.values())
    for (const changes of [shared, ...Object.values(own)])
      for (const field of Object.keys(changes)) if (isSecret(field)) delete changes[field];
}

/**
 * A form that is closed forgets what was typed. One in a list keeps all but the secrets until it was sent, and so does
 * every form on a screen that is left.
 */
function close(visit: Visit, key: string, inList: boolean) {
  const stays = inList && !visit.drafts.get(key)?.isSent;
  if (visit.isLeft || stays) return forgetSecrets(visit);
  const drafts = new Map(visit.drafts);
  if (drafts.delete(key)) hold(visit, drafts);
}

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
      mark({ isSent: true });
      if (visit.isLeft) dropSent(visit);
      for (const left of visits) if (left.isLeft && isAgain(left)) hold(left, new Map());
    },
    /** It was something else that arrived. */
    stay: () => mark({ isSent: false }),
    /** Nobody knows whether the server has them. */
    unsure: () => mark({ isUnsure: true }),
  };
}

const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : Boolean(value));

/** What was entered about whom, in whatever order: "2,000" and "2000" are the same. */
const textOf = ({ own, subject }: Draft) =>
  JSON.stringify([
    subject,
    ...Object.entries(own[subject] ?? {})
      .filter(([, value]) => isFilled(value))
      .sort(),
  ]).replace(/[\s,]/g, '');

/** What somebody entered there and did not send, about the one that each form is about now. */
const enteredIn = ({ drafts, canSend }: Visit, path = '') => {
  const open = [...drafts].filter(
    ([key, { isSent }]) => canSend && !isSent && key.startsWith(path),
  );
  const entered = open.flatMap(([, { own, subject }]) =>
    Object.entries(own[subject] ?? {}).filter(([, value]) => isFilled(value)),
  );
  return entered.length ? [...open.map(([, { called }]) => ['', called] as const), ...entered] : [];
};

/** Whether somebody is in the middle of an entry there. */
export const isEntering = (visit: Visit) => enteredIn(visit).length > 0;
export const isSomebodyEntering = () => visits.some(one => !one.isLeft && isEntering(one));

/** All that was typed, and how much was ticked. A number alone says little, so it has its field beside it. */
const wordsIn = (field: string, entered: unknown): string[] => {
  if (typeof entered === 'string') {
    if (!/^[\d.,\s]+$/.test(entered)) return entered ? [entered] : [];
    // Typed for the record with this id, it tells nobody anything.
    return Number(field) ? [] : [`${humanize(field).toLowerCase()} ${entered}`.trim()];
  }
  if (!entered || typeof entered !== 'object') return [];
  const all = Object.values(entered);
  const isTicked = all.length && all.every(one => typeof one === 'number');
  if (isTicked) return [`${all.length} chosen`];
  return Object.entries(entered).flatMap(([name, value]) =>
    wordsIn(Array.isArray(entered) ? field : name, value),
  );
};

/** Says whose it was. A choice such as "mpesa" or "sale-17-d8" tells nobody anything, and is soon made again. */
const wordsOf = (visit: Visit) =>
  enteredIn(visit)
    .flatMap(([field, value]) => wordsIn(field, value))
    .filter(word => !/^[a-z_]+(-[\da-f]+)*$/.test(word))
    .join(', ');

/**
 * Found again, and not drawn yet. The form that stands there may make way for that of another product, which
 * goes on with it.
 */
const unseen = new WeakSet<Draft>();

/** What stands in the forms changes places with what another visit left. */
function swap(visit: Visit, other: Visit) {
  const { drafts } = visit;
  for (const draft of other.drafts.values()) unseen.add(draft);
  forgetSecrets(visit);
  [visit.open, other.open] = [other.open, visit.open];
  [visit.begins, other.begins] = [other.begins, visit.begins];
  visits = [...visits.filter(one => one !== other), other];
  hold(visit, other.drafts);
  hold(other, drafts);
}

/** What was left on this screen before, in a few words, and what can be done with it. */
export function useUnsent() {
  const visit = useVisit();
  const left = () => visits.filter(one => one.isLeft && one.name === visit?.name && wordsOf(one));
  const words = useSyncExternalStore(listen, () => {
    const other = left().at(-1);
    if (!other) return;
    const isUnsure = [...other.drafts.values()].some(draft => draft.isUnsure);
    return `${isUnsure ? 'May have arrived' : 'Not finished'}: ${wordsOf(other)}`;
  });
  const goOn = () => {
    const other = left().at(-1);
    if (visit && other) swap(visit, other);
  };
  const drop = () => {
    for (const other of left()) hold(other, new Map());
  };
  return { words, goOn, drop };
}

/** "Cancel": what stands in the forms right here is gone, and is not offered again. */
export function useForget() {
  const here = useContext(Here);
  return () => {
    if (!here) return;
    const { visit, path } = here;
    hold(visit, new Map([...visit.drafts].filter(([key]) => !key.startsWith(`${path},`))));
  };
}

/**
 * Empties the forms that stand right here, once something is typed; it can be had back. It is there from
 * the beginning, so that nothing moves at the first letter.
 */
export function useStartOver() {
  const here = useContext(Here);
  const state = useSyncExternalStore(listen, () => {
    if (!here?.visit.canSend) return;
    const path = `${here.path},`;
    if (enteredIn(here.visit, path).length) return 'typed';
    return [...here.visit.forms].some(key => key.startsWith(path)) ? 'empty' : undefined;
  });
  const startOver = () =>
    here && swap(here.visit, { ...newVisit(), name: here.visit.name, canSend: true, isLeft: true });
  return { state, startOver };
}
