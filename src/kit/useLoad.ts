import { QueryClient, useIsFetching, useQuery, useQueryClient } from '@tanstack/react-query';
import { useId, useState } from 'react';
import type { Call } from '../api/call';
import { failureText, within } from './failure';

const LOAD_SECONDS = 20;

/** Nothing is asked again without a person's wish. */
export const newQueryClient = () =>
  new QueryClient({
    defaultOptions: {
      queries: {
        staleTime: Number.POSITIVE_INFINITY,
        retry: false,
        networkMode: 'always',
        refetchOnMount: 'always',
        refetchOnWindowFocus: false,
        refetchOnReconnect: false,
      },
    },
  });

/** A server may leave out any field of a record, so a screen reads each as one that can be missing. */
export type Answer<A> = A extends readonly unknown[] ? A : Partial<A>;

export interface Load<A> {
  /** The newest answer for the current params. */
  data?: Answer<A>;
  /** On its way, with nothing to show yet for the current params. */
  waiting: boolean;
  /** Why the newest try failed, in words. What was loaded before stays in `data`. */
  failure?: string;
  /** Asks again; never throws. True when a fresh answer came. */
  reload: () => Promise<boolean>;
}

interface LoadOptions {
  /** The screen's words for a refusal without words. */
  refused?: string;
  /** Stays in memory until sign-out, so that the counter works on without a network. */
  keep?: boolean;
}

/**
 * Loads what a screen shows. New params drop the old figures, and the newest answer wins.
 * `null` params mean "not yet".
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
  const client = useQueryClient();
  const owner = useId();
  const queryKey = [keep ? 'kept' : owner, call.path, params];
  const query = useQuery({
    queryKey,
    gcTime: keep ? Number.POSITIVE_INFINITY : 0,
    queryFn: ({ signal }) =>
      within(LOAD_SECONDS, late => call(params as P, anySignal(signal, late))),
    enabled: params !== null,
  });
  return {
    data: query.data as Answer<A> | undefined,
    waiting: query.data === undefined && query.isFetching,
    failure: query.error && !query.isFetching ? failureText(query.error, refused) : undefined,
    reload: async () => {
      if (params === null) return true;
      // An answer that is on its way may be older than what was just written.
      await client.cancelQueries({ queryKey, exact: true });
      return (await query.refetch()).isSuccess;
    },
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
  const client = useQueryClient();
  const loads = useIsFetching();
  const [pulled, setPulled] = useState(false);
  const refresh = async () => {
    setPulled(true);
    await client.refetchQueries({ type: 'active' });
    setPulled(false);
  };
  return { refresh, refreshing: pulled && loads > 0 };
}
