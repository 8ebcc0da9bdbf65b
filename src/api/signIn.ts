import type { Call } from './call';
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

/** The ways to sign in. Each ends with a session on one business's database, or throws why not. */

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
  return me.user_id ? { ...me, role: me.role || (session.byPin ? 'staff' : 'owner') } : undefined;
}

/** The modules of the signed-in business; an empty list counts as a list. */
export const modulesOf = (me?: Me) => me?.modules ?? me?.business?.modules ?? [];

export async function verifyOtp(phone: string, code: string) {
  keepSession((await verifyOtpCall({ phone, code })).session_id);
}

/** Checks a PIN. For a person who has none yet, this one becomes theirs. */
export async function verifyPin(staffId: number, pin: string) {
  const { session_id } = await verifyPinCall({ staff_id: staffId, pin });
  session.byPin = true;
  keepSession(session_id);
}

export async function login(business: string, name: string, password: string) {
  session.guestApp = undefined;
  const answer = await start('/start/login', { db: business, login: name, password }, [
    'Login failed',
    'Invalid credentials',
  ]);
  await authenticateOnTenant(answer.db, name, password);
  return answer;
}

/** Signs in by user name alone, or gives the businesses to choose from (`multiple`). */
export async function loginByCredentials(name: string, password: string) {
  session.guestApp = undefined;
  const answer = await start('/start/login-lookup', { login: name, password }, [
    'Sign-in failed',
    'Wrong username or password',
  ]);
  if (!answer.multiple) await authenticateOnTenant(answer.db, name, password);
  return answer;
}

export async function loginAsGuest() {
  const closed = 'Guest access is not available right now.';
  const answer = await start('/start/guest', {}, ['Guest sign-in failed', closed]);
  if (!answer.db || !answer.login || !answer.password) throw new Error(closed);
  await authenticateOnTenant(answer.db, answer.login, answer.password);
  session.guestApp = answer.app_slug || 'merchant';
  persist();
  return answer;
}

/** Looks up a business by its sub-domain name. It becomes ours only when `adoptTenant` says so. */
export const checkBusiness: Call<{ subdomain: string }, { exists: boolean; db?: string }> =
  Object.assign(
    async ({ subdomain }: { subdomain: string }, signal?: AbortSignal) => {
      const url = settings.serverUrl + CHECK;
      const body = await parseJson(await post(CHECK, { subdomain }, { id: 1, signal }), url);
      const { exists = false, db } = (body?.result ?? {}) as { exists?: boolean; db?: string };
      return { exists, db };
    },
    { path: CHECK },
  );

/** Makes a business the one that calls go to. Whoever was signed in before no longer is. */
export function adoptTenant(tenant?: string) {
  session.tenant = tenant || undefined;
  session.sessionId = undefined;
  session.byPin = false;
  dropCookie('session_id');
  if (isWeb && tenant)
    // biome-ignore lint/suspicious/noDocumentCookie: the server reads it, and cookieStore is not everywhere
    document.cookie = `pelivox_db=${encodeURIComponent(tenant)}; path=/; max-age=604800; SameSite=Lax`;
  persist();
}

export function logout() {
  session.tenant = undefined;
  session.sessionId = undefined;
  session.guestApp = undefined;
  session.byPin = false;
  persist();
  dropCookie('pelivox_db');
  dropCookie('session_id');
}

/** Which app a guest looks at; none for everybody else. */
export const guestApp = () => session.guestApp;

/** Takes up the session of an earlier run. */
export async function restoreSession() {
  const [tenant, sessionId, guest, byPin] = await Promise.all(
    [K_DB, K_SESSION, K_GUEST_APP, K_BY_PIN].map(readKey),
  );
  const cookie = isWeb ? /(?:^|; )pelivox_db=([^;]+)/.exec(document.cookie)?.[1] : undefined;
  session.tenant = tenant ?? (cookie && decodeURIComponent(cookie));
  session.sessionId = sessionId;
  session.guestApp = guest;
  session.byPin = byPin === 'yes';
}

async function start(path: string, params: object, [failed, refused]: [string, string]) {
  const where = settings.serverUrl + path;
  const body = await parseJson(await post(path, params, { id: 1 }), where);
  if (body?.error) throw new Error(body.error.data?.message || failed);
  const answer = (body?.result ?? {}) as StartAnswer;
  if (!answer.success && !answer.multiple) throw new Error(answer.error || refused);
  return answer;
}

async function authenticateOnTenant(tenant: string | undefined, name: string, password: string) {
  adoptTenant(tenant);
  const where = '/web/session/authenticate';
  const headers: Record<string, string> = tenant ? { 'X-Pelivox-DB': tenant } : {};
  const response = await post(where, { db: tenant, login: name, password }, { id: 1, headers });
  const cookie = /session_id=([^;]+)/.exec(response.headers.get('Set-Cookie') ?? '')?.[1];
  const body = await parseJson(response, where);
  if (body?.error)
    throw new Error(body.error.data?.message || body.error.message || 'Sign-in failed');
  keepSession(cookie ?? body?.result?.session_id);
}

/** A phone keeps the session itself; in a browser the cookie does that. */
function keepSession(sessionId?: string) {
  if (!isWeb) session.sessionId = sessionId;
  persist();
}

function persist() {
  writeKey(K_DB, session.tenant);
  writeKey(K_SESSION, session.sessionId);
  writeKey(K_GUEST_APP, session.guestApp);
  writeKey(K_BY_PIN, session.byPin ? 'yes' : undefined);
}

function dropCookie(name: string) {
  // biome-ignore lint/suspicious/noDocumentCookie: see adoptTenant
  if (isWeb) document.cookie = `${name}=; path=/; max-age=0`;
}
