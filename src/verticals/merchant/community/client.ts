import { makeCall, Refusal } from '../../../api/call';
import { NoAnswer, session, throwOffline } from '../../../api/client';
import type { Purpose } from '../../../api/rights';
import { settings } from '../../../api/settings';

/**
 * The community directory is a server of its own. A business proves itself there with its community
 * code, which has nothing to do with who is signed in to the back office.
 */

const ROOT = '/api/v1/community/m/';

/** The business has no community code, or the directory does not know it. */
export const NOT_CONNECTED = 'no_community_token';

/** The directory has no path for it yet. */
const NOT_READY = 'not_available_yet';

/** The directory says no in short codes. */
const SENTENCES: Record<string, string> = {
  item_not_found: 'That item no longer exists. Refresh and try again.',
  discount_invalid: 'Enter a discount greater than zero.',
  discount_exceeds_price: 'The discount cannot be as large as the item price.',
  diamond_cost_invalid: 'Enter how many diamonds this offer costs.',
  amount_invalid: 'Enter an amount to withdraw.',
  insufficient_balance: 'That is more than your wallet balance.',
  merchant_not_found: 'We could not load your business profile.',
  request_failed: 'Something went wrong. Please try again.',
  [NOT_CONNECTED]:
    'This business is not connected to the Pelivox Community directory yet. Open Connect listing to add your community code.',
  [NOT_READY]: 'This part is not ready yet. Everything else on your community listing still works.',
};

export const isNotReady = (failure?: string) => failure === SENTENCES[NOT_READY];

export const refusal = (code: unknown) =>
  new Refusal({ code, error: SENTENCES[String(code)] ?? SENTENCES.request_failed });

/**
 * The community code of each business, so that an owner of two can switch between them. An empty one
 * is none; a missing one has not been looked up yet.
 */
export const codes = new Map<string, string>();

let refused: (business: string) => void = () => {};

/** Says what to do when the directory no longer knows a code. */
export function onCodeRefused(then: typeof refused) {
  refused = then;
}

/** Whose code counts now. */
export const business = () => (session.userId && session.tenant) || '';

interface Envelope {
  result?: Record<string, unknown>;
  error?: { message?: string; data?: { name?: string; message?: string } };
}

async function ask(
  code: string,
  path: string,
  params?: object,
  signal?: AbortSignal,
  action?: string,
) {
  const owner = business();
  const response = await fetch(settings.communityUrl + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${code}` },
    credentials: 'omit',
    signal,
    body: JSON.stringify({ jsonrpc: '2.0', method: 'call', params: { action, ...params } }),
  }).catch(throwOffline);
  const { result, error } = await readAnswer(response);
  if (error?.data?.name?.includes('AccessDenied')) {
    // Another code may have taken its place while this call was on its way.
    if (codes.get(owner) === code) refused(owner);
    throw refusal(NOT_CONNECTED);
  }
  if (error) throw refusal(error.data?.message || error.message);
  // A write is done all the same; a question has no answer then.
  if (!result && !params) throw new NoAnswer(SENTENCES.request_failed);
  if (result?.error) throw refusal(result.error);
  return result ?? {};
}

async function readAnswer(response: Response): Promise<Envelope> {
  try {
    // Every reader finds missing what is null, as in the answers of the back office.
    return JSON.parse(await response.text(), (_, value) => value ?? undefined) ?? {};
  } catch {
    throw new NoAnswer(SENTENCES.request_failed);
  }
}

/** `/?v1=1&demo=1` shows the community on sample records. */
export const isDemo = () => /[?&]demo=1\b/.test(window.location?.search ?? '');

/** An answer for each call, by its path. */
export type Answers = Map<string, (params: never) => unknown>;

let openSamples = (): Answers => new Map();
let samples: Answers | undefined;

/** Says what answers in place of the directory in the demo. */
export function onDemo(open: typeof openSamples) {
  openSamples = open;
}

interface CommunityOptions {
  /** Where one path does several things, this says which. */
  action?: string;
  /** False for what the directory has no path for yet: only the demo can do it. */
  live?: boolean;
  once?: boolean;
  for?: Purpose;
}

/** An operation of the directory. */
export const communityCall = <P = void, A = object>(
  name: string,
  { action, live = true, ...described }: CommunityOptions = {},
) => {
  const path = [ROOT + name, action].filter(Boolean).join(' ');
  return makeCall<P, A>({ path, ...described }, async (params, signal) => {
    if (isDemo()) {
      samples ??= openSamples();
      return JSON.parse(JSON.stringify(samples.get(path)?.(params as never)));
    }
    const code = codes.get(business());
    if (!code) throw refusal(NOT_CONNECTED);
    if (!live) throw refusal(NOT_READY);
    return (await ask(code, ROOT + name, params as object, signal, action)) as A;
  });
};

/** Asks the directory whether it knows a community code. */
export const checkCode = makeCall<{ code: string }, object>(
  { path: `${ROOT}profile`, once: true },
  ({ code }, signal) => ask(code, `${ROOT}profile`, undefined, signal),
);
