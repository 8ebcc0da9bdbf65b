import { session } from '../../api/client';
import { isWeb } from '../../api/settings';
import { within } from '../../kit/failure';
import { uuid } from '../../kit/reference';
import { type Recorded, syncBatch } from '../calls';

/**
 * Entries that wait on the device until the server takes them. They live in the browser's store; a
 * phone keeps none. Each remembers its business and waits until that one is signed in.
 */

export interface Queued extends Recorded {
  client_uuid: string;
  queued_at: string;
  /** The business that it belongs to; never sent. */
  business?: string;
}

export interface Rejected extends Queued {
  reason: string;
  reject_code?: unknown;
}

const QUEUE = 'pelivox_offline_queue';
const REJECTED = 'pelivox_rejected';
const LAST_SYNC = 'pelivox_last_sync';
const OLD_HOURS = 48;
const SYNC_SECONDS = 30;

/** True where entries can wait. */
export const canWait = () => isWeb && typeof localStorage !== 'undefined';

function read<T>(key: string, otherwise: T): T {
  try {
    return JSON.parse(localStorage.getItem(key) ?? '') ?? otherwise;
  } catch {
    return otherwise;
  }
}

const listeners = new Set<() => void>();

/** Tells when anything here has changed. */
export function onQueueChange(tell: () => void) {
  listeners.add(tell);
  return () => {
    listeners.delete(tell);
  };
}

/** Throws when the store refuses, so that nobody believes an entry to be safe that is not. */
function write(key: string, value: unknown) {
  try {
    localStorage.setItem(key, JSON.stringify(value));
  } catch {
    throw new Error('This device has no room left, so nothing could be kept on it.');
  }
  for (const tell of listeners) tell();
}

const isOurs = ({ business }: Queued) => !business || business === session.tenant;

const all = () => read<Queued[]>(QUEUE, []);
const allRejected = () => read<Rejected[]>(REJECTED, []);

/** What waits for the signed-in business, oldest first. */
export const getQueue = () => (canWait() ? all().filter(isOurs) : []);
export const getRejected = () => (canWait() ? allRejected().filter(isOurs) : []);
export const getLastSync = () =>
  canWait() ? read<string | undefined>(LAST_SYNC, undefined) : undefined;

export const isOnline = () => !isWeb || navigator.onLine !== false;

/** How long the oldest entry has waited. */
export function queueAgeHours(queue = getQueue()): number {
  const [oldest] = queue;
  return oldest ? (Date.now() - Date.parse(oldest.queued_at)) / 3_600_000 : 0;
}

export const shouldNag = (queue = getQueue()) => queueAgeHours(queue) >= OLD_HOURS;

/** Lets an entry wait. It keeps the reference that it was sent with, if it has one. */
export function enqueue(entry: Recorded, business = session.tenant): string {
  const client_uuid = entry.client_uuid ?? uuid();
  const queued_at = new Date().toISOString();
  write(QUEUE, [...without(client_uuid), { ...entry, client_uuid, queued_at, business }]);
  return client_uuid;
}

const without = (reference?: string) => all().filter(entry => entry.client_uuid !== reference);

/** Takes an entry back, also when a batch has brought it to the server's refusal meanwhile. */
export function dequeue(reference = '') {
  if (all().some(entry => entry.client_uuid === reference)) write(QUEUE, without(reference));
  if (allRejected().some(entry => entry.client_uuid === reference)) clearRejected(reference);
}

/**
 * Sends an entry that waits here until the server has taken it, so that a closed page loses nothing.
 * After a failure it waits on: `dequeue` it where the person still has it before them.
 */
export async function sendKept<A>(entry: Recorded, send: () => Promise<A>): Promise<A> {
  if (!canWait()) return send();
  try {
    enqueue(entry);
  } catch {
    // No room. It is sent all the same, and the form keeps it until there is an answer.
    return send();
  }
  const answer = await send();
  dequeue(entry.client_uuid);
  return answer;
}

/** Drops a refused entry for good. */
export function clearRejected(reference: string) {
  write(
    REJECTED,
    allRejected().filter(entry => entry.client_uuid !== reference),
  );
}

/** Sends a refused entry again, as the work of somebody else. */
export function requeueRejected(reference: string, attendantId: number) {
  const entry = allRejected().find(rejected => rejected.client_uuid === reference);
  if (!entry) throw new Error('This entry was dealt with in another window.');
  const { plate, service_id, payment_status, business } = entry;
  enqueue({ plate, service_id, attendant_id: attendantId, payment_status }, business);
  clearRejected(reference);
}

let sentLast = 0;

/** How many entries the last batch brought to the server. */
export const getSentLast = () => sentLast;

/** Sends all that waits in one call and sorts the answers. Never fails: what got no answer waits on. */
export async function flushQueue() {
  const waiting = getQueue();
  if (!waiting.length) return { synced: 0, rejected: 0, remaining: 0 };
  const done = new Set<string>();
  const refused: Rejected[] = [];
  try {
    const entries = waiting.map(({ business, ...entry }) => entry);
    const { success, results } = await within(SYNC_SECONDS, signal =>
      syncBatch({ entries }, signal),
    );
    if (results)
      for (const { client_uuid, status, reason, code } of results) {
        if (!['accepted', 'duplicate', 'rejected'].includes(status)) continue;
        const entry = waiting.find(one => one.client_uuid === client_uuid);
        if (status === 'rejected' && entry)
          refused.push({ ...entry, reason: reason || 'Unknown error', reject_code: code });
        done.add(client_uuid);
      }
    else if (success) for (const { client_uuid } of waiting) done.add(client_uuid);
    // What no longer waits was sorted by a quicker answer, and may have been put right since.
    const left = all().map(entry => entry.client_uuid);
    const fresh = refused.filter(one => left.includes(one.client_uuid));
    if (fresh.length) write(REJECTED, [...allRejected(), ...fresh]);
    write(
      QUEUE,
      all().filter(entry => !done.has(entry.client_uuid)),
    );
    write(LAST_SYNC, new Date().toISOString());
  } catch {
    return { synced: 0, rejected: 0, remaining: waiting.length };
  }
  sentLast = done.size - refused.length;
  return { synced: sentLast, rejected: refused.length, remaining: getQueue().length };
}
