import {
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import type { Call } from '../api/call';
import { session } from '../api/client';
import { may, without } from '../api/rights';
import { failureText, within } from './failure';
import { today } from './format';
import { makeListeners } from './listeners';
import { pressLasts } from './press';
import { Who } from './who';

const LOAD_SECONDS = 20;

/** A server may leave out any field of a record, so a screen reads each as one that can be missing. */
export type Answer<A> = A extends readonly unknown[] ? A : Partial<A>;

export interface Load<A> {
  /** The newest answer for the current params. */
  data?: Answer<A>;
  /** On its way, with nothing to show yet for the current params. */
  waiting: boolean;
  /** Why the newest try failed, in words. What was loaded before stays in `data`. */
  failure?: string;
  /** Asks again; never throws. False when an older answer stays in view. */
  reload: () => Promise<boolean>;
}

interface LoadOptions {
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** Stays in memory until sign-out, or for today, so that the counter works on without a network. */
  keep?: boolean | 'today';
}

/** What became of a load, and for which params. */
interface State {
  of: string;
  asking: boolean;
  data?: unknown;
  error?: unknown;
}

/** How to ask again for everything that the open screens have loaded. */
const open = new Set<() => Promise<boolean>>();

/** Those of them that have no answer yet. */
const unread = new Set<() => Promise<boolean>>();

const atRead = makeListeners();
const markRead = (ask: () => Promise<boolean>, isRead: boolean) => {
  if (isRead) unread.delete(ask);
  else unread.add(ask);
  atRead.tellAll();
};

/** Whether everything has come, so that an empty list is one. */
export const useAllRead = () => useSyncExternalStore(atRead.listen, () => unread.size === 0);

/** Answers that outlive their screen. */
export const kept = new Map<string, unknown>();

/** Reads everything on the screen again. False when something older stays in view. */
export async function readOpen(): Promise<boolean> {
  const came = await Promise.all([...open].map(ask => ask()));
  return came.every(Boolean);
}

const keyOf = <P, A>({ path }: Call<P, A>, params?: P) => JSON.stringify([path, params]);

/** Loads what a screen with `keep` will ask for, unless it is there. */
export async function keepAhead<P, A>(call: Call<P, A>, params?: P): Promise<A> {
  const of = keyOf(call, params);
  if (kept.has(of)) return kept.get(of) as A;
  const { epoch } = session;
  const data = await within(LOAD_SECONDS, signal => call(params as P, signal));
  if (epoch === session.epoch) kept.set(of, data);
  return data;
}

/** Nothing that one person has read is there for the next. */
export const forgetLoads = () => kept.clear();

/**
 * Loads what a screen shows. New params drop the old figures, and the newest answer wins.
 * `null` params mean "not yet". What is not for this person is not asked: the page has a hole there.
 */
export function useLoad<A>(
  call: Call<void, A>,
  params?: undefined | null,
  options?: LoadOptions,
): Load<A>;
export function useLoad<P, A>(call: Call<P, A>, params: P | null, options?: LoadOptions): Load<A>;
export function useLoad<P, A>(
  call: Call<P, A>,
  params?: P | null,
  { refused = 'Could not load', keep }: LoadOptions = {},
): Load<A> {
  const who = useContext(Who);
  const asks = may(call.for, who) && params !== null;
  const of = asks ? keyOf(call, params) + (keep === 'today' ? today() : '') : '';
  const fresh: State = { of, asking: Boolean(of), data: keep ? kept.get(of) : undefined };
  const [state, setState] = useState(fresh);
  const now = state.of === of ? state : fresh;

  const latest = useRef({ call, params, keep, of, waiting: true });
  const control = useRef<AbortController>(undefined);
  const newest = useRef<Promise<boolean>>(undefined);
  useEffect(() => {
    latest.current = { call, params, keep, of, waiting: now.data === undefined };
  });

  const ask = useCallback(() => {
    const { call, params, keep, of } = latest.current;
    if (!of) return Promise.resolve(true);
    // An answer that is on its way may be older than what was just written.
    control.current?.abort();
    const mine = new AbortController();
    control.current = mine;
    const { epoch } = session;
    const settle = (result: Partial<State>) => {
      // Where nothing is asked for any more, nothing is out of date.
      if (control.current !== mine) return newest.current ?? !latest.current.of;
      // What a press opened comes into view, and may put a button under the finger.
      if (latest.current.waiting) pressLasts();
      setState(old => ({
        ...(old.of === of ? old : { of }),
        error: undefined,
        ...result,
        asking: false,
      }));
      return !('error' in result) || latest.current.waiting;
    };
    const run = async () => {
      try {
        const data = await within(LOAD_SECONDS, late =>
          call(params as P, anySignal(mine.signal, late)),
        );
        if (keep && epoch === session.epoch) kept.set(of, data);
        markRead(ask, true);
        return settle({ data });
      } catch (error) {
        return settle({ error });
      }
    };
    if (latest.current.waiting) markRead(ask, false);
    setState(old => ({
      ...(old.of === of ? old : { of, data: keep && kept.get(of) }),
      asking: true,
    }));
    newest.current = run();
    return newest.current;
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other params are another load
  useEffect(() => {
    open.add(ask);
    ask();
    return () => {
      open.delete(ask);
      markRead(ask, true);
      newest.current = undefined;
      control.current?.abort();
      control.current = undefined;
    };
  }, [of, ask]);

  const data = useMemo(() => without(now.data, call.only, who), [now.data, call, who]);
  return {
    data: data as Answer<A> | undefined,
    waiting: now.data === undefined && now.asking,
    failure: now.error && !now.asking ? failureText(now.error, refused) : undefined,
    reload: ask,
  };
}

/** `AbortSignal.any` is missing on older phones. */
function anySignal(...signals: AbortSignal[]): AbortSignal {
  const control = new AbortController();
  for (const signal of signals) {
    if (signal.aborted) control.abort();
    else signal.addEventListener('abort', () => control.abort());
  }
  return control.signal;
}

/** Pull-to-refresh: asks again for everything that the open screen has loaded. */
export function useRefresh() {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    await readOpen();
    setRefreshing(false);
  };
  return { refresh, refreshing };
}
