import { call, Refusal } from '../../api/call';
import { SessionExpired, session } from '../../api/client';
import { isWeb } from '../../api/settings';
import { said, unsaid } from '../../kit/dialogs';
import { isLost, within } from '../../kit/failure';
import { dayOf, formatDay, today } from '../../kit/format';
import { makeListeners } from '../../kit/listeners';
import { atPress } from '../../kit/press';
import { isOnline } from './online';
import { store } from './store';
import { type BatchEntry, syncBatch, WASH } from './washBatch';

/**
 * The outbox: what was recorded waits on the device until the server has taken it. Each entry has a place
 * of its own in the store, so that two tabs never write over each other, and goes out only
 * while its business is signed in. Screens save with `useOutbox` and need to know no more.
 */

export interface Queued extends Pick<BatchEntry, 'client_uuid' | 'queued_at'> {
  path: string;
  business: string;
  /** Who recorded it. */
  by?: { id?: number | string; name?: string };
  /** What people know it by. */
  title: string;
  /** What its call takes, and the field in there for the reference. Without one, a repeat counts again. */
  params: object;
  field?: string;
  /** The screen that can open it again. */
  screen?: string;
  /** Why the server turned it down. */
  reason?: string;
  reject_code?: unknown;
  /** It went out, and no answer came. */
  isUnsure?: boolean;
  /** Somebody has looked at it, and it may go as it is. */
  isMeant?: boolean;
}

const PLACE = 'pelivox_waits';
const LAST_SYNC = 'pelivox_last_sync';
const OLD_HOURS = 48;
export const MAY_BE_THERE =
  'It may have arrived. Look in the records, or ask, before it goes again.';
const SEND_SECONDS = 30;
/** So many get through in a few seconds where the network is at its slowest. */
const BATCH = 25;

const { listen, tellAll } = makeListeners();

let telling = false;

/** Tells once, however many entries have changed in one go. */
export function queueChanged() {
  if (telling) return;
  telling = true;
  queueMicrotask(() => {
    telling = false;
    tellAll();
  });
}

/** Tells when anything here has changed, in whichever tab. */
export function onQueueChange(tell: () => void) {
  const stop = listen(tell);
  if (isWeb) window.addEventListener('storage', tell);
  return () => {
    stop();
    if (isWeb) window.removeEventListener('storage', tell);
  };
}

const placeOf = (reference: string, business = session.tenant) =>
  `${PLACE}:${business}:${reference}`;

function read(place: string): Queued | undefined {
  try {
    return JSON.parse(store[place] ?? '');
  } catch {
    return undefined;
  }
}

export const findEntry = (reference: string, business?: string) =>
  read(placeOf(reference, business));

let full = false;

/** True when the device had no room for what was written last. */
export const isFull = () => full;

function write(place: string, text: string) {
  try {
    store[place] = text;
    full = false;
  } catch {
    full = true;
  }
  queueChanged();
}

/** False when the device has no room for it. */
export function keep(entry: Queued): boolean {
  write(placeOf(entry.client_uuid, entry.business), JSON.stringify(entry));
  return !full;
}

function drop(business = '', ...references: string[]) {
  for (const reference of references) delete store[placeOf(reference, business)];
  queueChanged();
}

/** All that the signed-in business has here, oldest first. */
const entries = () =>
  Object.keys(store)
    .filter(place => place.startsWith(placeOf('')))
    .flatMap(place => read(place) ?? [])
    .sort((a, b) => a.queued_at.localeCompare(b.queued_at));

/** Those whose form still has them and waits for the answer. */
export const withForm = new Set<string>();

/** Those of which the page says that they wait, until the next press. */
export const saidToWait = new Set<string>();
atPress.listen(() => saidToWait.clear());

/** The screens, where a form names one, of the open forms that save through here. */
const forms: string[] = [];

export const openForms = () => (session.tenant ? [...forms] : []);

export function formOpens(screen = '') {
  forms.push(screen);
  tellAll();
  return () => {
    forms.splice(forms.indexOf(screen), 1);
    tellAll();
  };
}

/** Those that are being sent. */
const underway = new Set<string>();
export const isUnderway = (reference: string) => underway.has(reference);

/** Why somebody has to look at it before it goes. */
export function whyLook({ reason, isUnsure, isMeant, path, params, by, queued_at }: Queued) {
  if (reason) return reason;
  if (isUnsure) return MAY_BE_THERE;
  // A wash says itself who did it, and when.
  if (isMeant || path === WASH) return undefined;
  const day = dayOf(new Date(queued_at));
  if (by && by.id !== session.userId)
    return `${by.name ?? 'Somebody else'} recorded it. Sent now, it counts as yours.`;
  if (day !== today() && !JSON.stringify(params).includes(day))
    return `It was recorded on ${formatDay(day)}. Sent now, it counts for today.`;
  return undefined;
}

const needsLook = (entry: Queued) => !isUnderway(entry.client_uuid) && whyLook(entry);

/** What waits to be sent. */
export const getQueue = () =>
  entries().filter(entry => !needsLook(entry) && !withForm.has(entry.client_uuid));
/** What somebody has to look at. */
export const getRejected = () => entries().filter(needsLook);
/** The same went out of an earlier form, and no answer has come. */
export const mayBeThere = (path: string, params: unknown) =>
  entries().some(
    one =>
      one.isUnsure &&
      !withForm.has(one.client_uuid) &&
      one.path === path &&
      JSON.stringify(one.params) === JSON.stringify(params),
  );
export const getLastSync = (): string | undefined => store[`${LAST_SYNC}:${session.tenant}`];

/** True once the oldest entry has waited for two days. */
export const shouldNag = ([oldest] = getQueue()) =>
  Boolean(oldest) && Date.now() - Date.parse(oldest?.queued_at ?? '') >= OLD_HOURS * 3_600_000;

/**
 * The reference that an entry has once it is refused: put right it is a new one, and the same in every tab. The last
 * digit goes one up. A reference may end with a moment, so no letter comes in.
 */
export const refusedAs = (reference: string) =>
  reference.replace(/\d(?=\D*$)/, digit => String((Number(digit) + 1) % 10));

/** The server has it, and nothing may say any more that it waits. */
export function taken({ client_uuid, business }: Queued) {
  if (saidToWait.has(client_uuid)) unsaid();
  drop(business, client_uuid);
  write(`${LAST_SYNC}:${business}`, new Date().toISOString());
}

/** The server turned it down. False when another tab knew it first: somebody may have dealt with it since. */
export function refuse(entry: Queued, reason = '', reject_code?: unknown): boolean {
  const { client_uuid, business } = entry;
  const refused = { ...entry, client_uuid: refusedAs(client_uuid), reject_code };
  const isNew =
    Boolean(findEntry(client_uuid, business)) &&
    keep({ ...refused, reason: reason || 'Unknown error' });
  if (isNew) {
    if (saidToWait.has(client_uuid)) unsaid();
    drop(business, client_uuid);
  }
  return isNew;
}

/** Forgets an entry, also when another tab has met the server's refusal meanwhile. */
export const discard = (reference: string, business = session.tenant) =>
  drop(business, reference, refusedAs(reference));

/** Lets a refused entry go out again. */
export const requeueRejected = (entry: Queued, changes: object = {}) =>
  keep({
    ...entry,
    params: { ...entry.params, ...changes },
    reason: undefined,
    reject_code: undefined,
    isUnsure: undefined,
    isMeant: true,
  });

/** All that the call takes: for the server, and for a form that opens the entry again. */
export const paramsOf = <P extends object>({ params, field, client_uuid }: Queued) =>
  (field ? { ...params, [field]: client_uuid } : params) as P;

const forBatch = (entry: Queued): BatchEntry => {
  const { client_uuid, queued_at } = entry;
  return { ...paramsOf<BatchEntry>(entry), client_uuid, queued_at };
};

/** What could count twice is not tried where it can't arrive. */
export const mayGo = ({ field }: Queued) => Boolean(field) || isOnline();

/** Sends one entry by its own call, as its form would. What its form has to say of the answer is left to that. */
export async function deliver<A>(
  entry: Queued,
  ask: (signal?: AbortSignal) => Promise<A>,
): Promise<A> {
  const { client_uuid, field, title } = entry;
  underway.add(client_uuid);
  // So it stands there if no answer comes, also when the app is closed meanwhile.
  if (!field) keep({ ...entry, isUnsure: true });
  try {
    const answer = await within(SEND_SECONDS, ask);
    taken(entry);
    return answer;
  } catch (error) {
    if (error instanceof Refusal) {
      if (!withForm.has(client_uuid)) refuse(entry, error.message);
    } else if (!field) {
      if (!isLost(error)) keep(entry);
      else if (saidToWait.has(client_uuid)) said(title, MAY_BE_THERE, 'warn');
    }
    throw error;
  } finally {
    underway.delete(client_uuid);
    queueChanged();
  }
}

let last = { business: session.tenant, synced: 0 };

/** How many entries the last sync brought to the server of this business. */
export const getSentLast = () => (last.business === session.tenant ? last.synced : 0);

let running: ReturnType<typeof flush> | undefined;

/** All tabs hear of a new network in the same instant: one after the other, none sends what another has sent. */
const inTurn = (send: typeof flush) =>
  isWeb && navigator.locks ? navigator.locks.request(PLACE, send) : send();

/** Sends all that waits and sorts the answers. Never fails: what got no answer waits on. */
export function flushQueue() {
  running ??= inTurn(flush).finally(() => {
    running = undefined;
  });
  return running;
}

async function flush() {
  const business = session.tenant;
  const isHere = () => business === session.tenant;
  const waiting = getQueue().filter(({ client_uuid }) => !isUnderway(client_uuid));
  const washes = waiting.filter(({ path }) => path === WASH);
  let synced = 0;
  let rejected = 0;
  try {
    while (washes.length && isHere()) {
      const batch = washes.splice(0, BATCH);
      const { results } = await within(SEND_SECONDS, signal =>
        syncBatch({ entries: batch.map(forBatch) }, signal),
      );
      for (const entry of batch) {
        const answer = results?.find(one => one.client_uuid === entry.client_uuid);
        const status = results ? answer?.status : 'accepted';
        if (status === 'accepted' || status === 'duplicate') {
          taken(entry);
          synced += 1;
        }
        if (status === 'rejected' && refuse(entry, answer?.reason, answer?.code)) rejected += 1;
      }
    }
    for (const entry of waiting) {
      // Another tab may have sent it meanwhile.
      const now = isHere() && findEntry(entry.client_uuid);
      if (entry.path === WASH || !now || whyLook(now) || !mayGo(now)) continue;
      try {
        await deliver(entry, signal => call<object>(entry.path)(paramsOf(entry), signal));
        synced += 1;
      } catch (error) {
        if (isLost(error) || error instanceof SessionExpired) break;
        if (error instanceof Refusal) rejected += 1;
      }
    }
  } catch {
    // The next time.
  }
  if (synced || rejected) last = { business, synced };
  return { synced, rejected, remaining: getQueue().length };
}
