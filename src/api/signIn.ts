import { makeCall } from './call';
import { parseJson, post, session, sessionIn } from './client';
import {
  adoptTenant,
  keepSession,
  logout,
  owesLogout,
  payLogout,
  recognise,
  type SignedInBy,
} from './device';
import { settings } from './settings';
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

/** Who is signed in, or nobody. A person without a role is the owner, but staff after a PIN. */
export async function checkSession(signal?: AbortSignal): Promise<Me | undefined> {
  // Whoever logged out stays out, whatever the server remembers.
  if (await owesLogout()) {
    payLogout();
    return undefined;
  }
  // Nobody knows whose books a session without a business would write in.
  if (!session.tenant) {
    logout();
    return undefined;
  }
  const { epoch } = session;
  const me = await sessionCall(undefined, signal);
  if (!me.user_id || epoch !== session.epoch) return undefined;
  recognise(me);
  return { ...me, role: me.role || (session.byPin ? 'staff' : 'owner') };
}

/** The modules that this person may open; an empty list counts as a list. */
export const modulesOf = (me?: Me) => me?.modules ?? me?.business?.modules ?? [];

/*
 * Each way ends with a session on one business's database, or throws why not. Its signal gives it up:
 * what answers after that changes nothing.
 */

export const verifyOtp = (phone: string, code: string, signal?: AbortSignal) =>
  enter(() => verifyOtpCall({ phone, code }, signal), signal, { byPhone: phone });

/** Checks a PIN. For a person who has none yet, this one becomes theirs. */
export const verifyPin = (staffId: number, pin: string, signal?: AbortSignal) =>
  enter(() => verifyPinCall({ staff_id: staffId, pin }, signal), signal, { byPin: staffId });

/** Takes up the session that a call makes. A log-out on its way would end the new one, so it goes first. */
async function enter(ask: () => Promise<object>, signal?: AbortSignal, how?: SignedInBy) {
  await payLogout();
  // `rpc` has put it there, out of the cookie.
  const { session_id }: { session_id?: string } = await ask();
  if (!signal?.aborted) keepSession(session_id, how);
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
  const guestApp = answer.app_slug || 'merchant';
  await authenticateOnTenant(answer.db, answer.login, answer.password, signal, guestApp);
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
  guestApp?: string,
) {
  if (signal?.aborted) return;
  adoptTenant(tenant);
  const where = '/web/session/authenticate';
  const headers: Record<string, string> = tenant ? { 'X-Pelivox-DB': tenant } : {};
  const params = { db: tenant, login: name, password };
  const authenticate = async () => {
    const response = await post(where, params, { id: 1, headers, signal });
    const body = await parseJson(response, where);
    if (body?.error)
      throw new Error(body.error.data?.message || body.error.message || 'Sign-in failed');
    return { session_id: sessionIn(response) ?? body?.result?.session_id };
  };
  await enter(authenticate, signal, { guestApp });
}
