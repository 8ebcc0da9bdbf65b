import { makeCall } from './call';
import { parseJson, post, session } from './client';
import { K_BY_PIN, K_DB, K_GUEST_APP, K_SESSION, readKey, writeKey } from './keyStore';
import { isWeb, settings } from './settings';
import {
  type BusinessChoice,
  type Me,
  sessionCall,
  verifyOtpCall,
  verifyPinCall,
} from './signInCalls';

export {
  type BusinessChoice,
  listBusinesses,
  type Me,
  type PinPerson,
  pinPeople,
  sendOtp,
} from './signInCalls';

const CHECK = '/start/check-subdomain';

interface StartAnswer {
  success?: boolean;
  error?: string;
  db?: string;
  multiple?: boolean;
  businesses?: BusinessChoice[];
  login?: string;
  password?: string;
  app_slug?: string;
}

/** Who is signed in, or nobody. A person without a role is the owner, or staff after a PIN. */
export async function checkSession(signal?: AbortSignal): Promise<Me | undefined> {
  const me = await sessionCall(undefined, signal);
  session.userId = me.user_id;
  return me.user_id ? { ...me, role: me.role || (session.byPin ? 'staff' : 'owner') } : undefined;
}

/** The modules of the signed-in business; an empty list counts as a list. */
export const modulesOf = (me?: Me) => me?.modules ?? me?.business?.modules ?? [];

/*
 * Each way ends with a session on one business's database, or throws why not. Its signal gives it up:
 * what answers after that changes nothing.
 */

export async function verifyOtp(phone: string, code: string, signal?: AbortSignal) {
  keepSession((await verifyOtpCall({ phone, code }, signal)).session_id, signal);
}

/** Checks a PIN. For a person who has none yet, this one becomes theirs. */
export async function verifyPin(staffId: number, pin: string, signal?: AbortSignal) {
  keepSession((await verifyPinCall({ staff_id: staffId, pin }, signal)).session_id, signal);
  session.byPin = true;
  persist();
}

export async function login(
  business: string,
  name: string,
  password: string,
  signal?: AbortSignal,
) {
  const params = { db: business, login: name, password };
  const words = { failed: 'Login failed', refused: 'Invalid credentials' };
  const answer = await start('/start/login', params, words, signal);
  await authenticateOnTenant(answer.db, name, password, signal);
  return answer;
}

/** Signs in by user name alone, or gives the businesses to choose from (`multiple`). */
export async function loginByCredentials(name: string, password: string, signal?: AbortSignal) {
  const words = { failed: 'Sign-in failed', refused: 'Wrong username or password' };
  const answer = await start('/start/login-lookup', { login: name, password }, words, signal);
  if (!answer.multiple) await authenticateOnTenant(answer.db, name, password, signal);
  return answer;
}

export async function loginAsGuest(signal?: AbortSignal) {
  const closed = 'Guest access is not available right now.';
  const words = { failed: 'Guest sign-in failed', refused: closed };
  const answer = await start('/start/guest', {}, words, signal);
  if (!answer.db || !answer.login || !answer.password) throw new Error(closed);
  await authenticateOnTenant(answer.db, answer.login, answer.password, signal);
  session.guestApp = answer.app_slug || 'merchant';
  persist();
  return answer;
}

/** Looks up a business by its sub-domain name. It becomes ours only when `adoptTenant` says so. */
export const checkBusiness = makeCall<{ subdomain: string }, { exists: boolean; db?: string }>(
  CHECK,
  async ({ subdomain }, signal) => {
    const url = settings.serverUrl + CHECK;
    const body = await parseJson(await post(CHECK, { subdomain }, { id: 1, signal }), url);
    const { exists = false, db } = (body?.result ?? {}) as { exists?: boolean; db?: string };
    return { exists, db };
  },
);

/** Makes a business the one that calls go to. Whoever was signed in before no longer is. */
export function adoptTenant(tenant?: string) {
  forget();
  session.tenant = tenant || undefined;
  dropCookie('session_id');
  claimCookie();
  persist();
}

/**
 * Forgets who was signed in, but not where. False when another tab has signed in to another business
 * since: that session is not ours to end.
 */
export function dropSession(): boolean {
  session.sessionId = undefined;
  session.byPin = false;
  session.epoch += 1;
  const ours = ownsCookies();
  if (ours) {
    dropCookie('session_id');
    persist();
  }
  return ours;
}

export function logout() {
  const ours = ownsCookies();
  forget();
  if (!ours) return;
  persist();
  dropCookie('pelivox_db');
  dropCookie('session_id');
}

function forget() {
  session.tenant = undefined;
  session.sessionId = undefined;
  session.guestApp = undefined;
  session.byPin = false;
  session.epoch += 1;
}

/** Which app a guest looks at; none for everybody else. */
export const guestApp = () => session.guestApp;

/** Takes up the session of an earlier run. */
export async function restoreSession() {
  const [tenant, sessionId, guest, byPin] = await Promise.all(
    [K_DB, K_SESSION, K_GUEST_APP, K_BY_PIN].map(readKey),
  );
  session.tenant = tenant ?? tenantCookie();
  session.sessionId = sessionId;
  session.guestApp = guest;
  session.byPin = byPin === 'yes';
}

const ownsCookies = () => !session.tenant || !tenantCookie() || tenantCookie() === session.tenant;

/** The business that the browser's cookie names. */
function tenantCookie(): string | undefined {
  const text = isWeb ? /(?:^|; )pelivox_db=([^;]+)/.exec(document.cookie)?.[1] : undefined;
  return text && decodeURIComponent(text);
}

async function start(
  path: string,
  params: object,
  words: { failed: string; refused: string },
  signal?: AbortSignal,
) {
  const where = settings.serverUrl + path;
  const body = await parseJson(await post(path, params, { id: 1, signal }), where);
  if (body?.error) throw new Error(body.error.data?.message || words.failed);
  const answer = (body?.result ?? {}) as StartAnswer;
  if (!answer.success && !answer.multiple) throw new Error(answer.error || words.refused);
  return answer;
}

/** Signs in to a business whose database is known. */
export async function authenticateOnTenant(
  tenant: string | undefined,
  name: string,
  password: string,
  signal?: AbortSignal,
) {
  if (signal?.aborted) return;
  adoptTenant(tenant);
  const where = '/web/session/authenticate';
  const headers: Record<string, string> = tenant ? { 'X-Pelivox-DB': tenant } : {};
  const params = { db: tenant, login: name, password };
  const response = await post(where, params, { id: 1, headers, signal });
  const cookie = /session_id=([^;]+)/.exec(response.headers.get('Set-Cookie') ?? '')?.[1];
  const body = await parseJson(response, where);
  if (body?.error)
    throw new Error(body.error.data?.message || body.error.message || 'Sign-in failed');
  keepSession(cookie ?? body?.result?.session_id, signal);
}

/** A phone keeps the session itself; in a browser the cookies do that. */
function keepSession(sessionId?: string, signal?: AbortSignal) {
  if (signal?.aborted) return;
  session.byPin = false;
  if (isWeb) claimCookie();
  else session.sessionId = sessionId;
  persist();
}

/** Says to the server, and to the next start, which business this browser is in. */
function claimCookie() {
  if (isWeb && session.tenant)
    // biome-ignore lint/suspicious/noDocumentCookie: the server reads it, and cookieStore is not everywhere
    document.cookie = `pelivox_db=${encodeURIComponent(session.tenant)}; path=/; max-age=604800; SameSite=Lax`;
}

function persist() {
  writeKey(K_DB, session.tenant);
  writeKey(K_SESSION, session.sessionId);
  writeKey(K_GUEST_APP, session.guestApp);
  writeKey(K_BY_PIN, session.byPin ? 'yes' : undefined);
}

function dropCookie(name: string) {
  // biome-ignore lint/suspicious/noDocumentCookie: see claimCookie
  if (isWeb) document.cookie = `${name}=; path=/; max-age=0`;
}
