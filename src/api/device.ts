import { IN_COOKIE, onSessionRenewed, rpc, SessionExpired, session } from './client';
import {
  K_BY_PHONE,
  K_BY_PIN,
  K_DB,
  K_GUEST_APP,
  K_OWED,
  K_PLACE,
  K_SESSION,
  readKey,
  writeKey,
} from './keyStore';
import { isWeb } from './settings';
import { type BusinessChoice, logoutCall, type Me } from './signInCalls';
import { within } from './within';

/** What this device remembers: the business that it is for, who is signed in, and a log-out it owes. */

/** The longest that a browser keeps a cookie, so that the business never ends before the session. */
const COOKIE_SECONDS = 400 * 24 * 3600;
const LOGOUT_SECONDS = 10;

/** Takes up the session of an earlier run. */
export async function restoreSession() {
  const [tenant, place, sessionId, guest, byPin, byPhone] = await Promise.all(
    [K_DB, K_PLACE, K_SESSION, K_GUEST_APP, K_BY_PIN, K_BY_PHONE].map(readKey),
  );
  session.tenant = tenant ?? tenantCookie();
  session.place = place;
  session.sessionId = isWeb ? IN_COOKIE : sessionId;
  session.guestApp = guest;
  // An older version kept only that it was so.
  session.byPin = byPin ? Number(byPin) || -1 : undefined;
  session.byPhone = byPhone;
  claimCookie();
}

export interface SignedInBy {
  byPin?: number;
  byPhone?: string;
  guestApp?: string;
}

/** Takes up a new session. A phone keeps it itself; in a browser the cookies do that. */
export function keepSession(
  sessionId?: string,
  { byPin, byPhone, guestApp = '' }: SignedInBy = {},
) {
  session.sessionId = isWeb ? IN_COOKIE : sessionId;
  session.byPin = byPin;
  session.byPhone = byPhone;
  session.guestApp = guestApp || undefined;
  session.epoch += 1;
  // The session before is out of reach now, and a late log-out would end this one.
  writeKey(K_OWED);
  persist();
}

onSessionRenewed(sessionId => {
  session.sessionId = sessionId;
  persist();
});

/** Takes down whom the server knows by this session, and where. */
export function recognise({ user_id, name, business }: Me) {
  session.userId = user_id;
  session.name = name;
  session.place = business?.name;
  persist();
}

/**
 * Forgets who was signed in, but not where: the phone still belongs to its business, unless a guest
 * looked around. False when another tab has signed in to another business since: that session is not
 * ours to end.
 */
export function dropSession(): boolean {
  const ours = ownsCookies();
  if (session.guestApp) session.tenant = undefined;
  session.guestApp = undefined;
  session.byPhone = undefined;
  session.sessionId = undefined;
  session.userId = undefined;
  session.epoch += 1;
  if (ours) persist();
  return ours;
}

/** Ends the session, here and on the server. */
export function logout(): boolean {
  // A link ends a session that nobody has taken up yet: the cookie says where.
  const { tenant = tenantCookie(), sessionId } = session;
  const ours = dropSession();
  if (ours && sessionId) {
    writeKey(K_OWED, JSON.stringify({ tenant, sessionId }));
    payLogout();
  }
  return ours;
}

/** Makes a business the one that calls go to, or none. Whoever was signed in before no longer is. */
export function adoptTenant(tenant?: string) {
  logout();
  session.tenant = tenant || undefined;
  session.place = undefined;
  session.byPin = undefined;
  persist();
}

/** The business that this device is for, if it has one. */
export function ownBusiness(): BusinessChoice | undefined {
  const { tenant: db, place: name = db } = session;
  return db ? { db, name } : undefined;
}

/** True while the server has not heard of the last log-out: it would still let that person in. */
export const owesLogout = async () => Boolean(await readKey(K_OWED));

let paying: Promise<void> | undefined;

/** Sends the log-out that is owed, if one is. Without an answer it stays owed; never fails. */
export function payLogout(): Promise<void> {
  paying ??= pay().finally(() => {
    paying = undefined;
  });
  return paying;
}

async function pay() {
  const owed = await readKey(K_OWED);
  if (!owed) return;
  try {
    await within(LOGOUT_SECONDS, signal => rpc(logoutCall.path, {}, signal, JSON.parse(owed)));
  } catch (error) {
    // Turned away means that the session is over.
    if (!(error instanceof SessionExpired)) return;
  }
  if ((await readKey(K_OWED)) === owed) writeKey(K_OWED);
}

function persist() {
  writeKey(K_DB, session.tenant);
  writeKey(K_PLACE, session.place);
  writeKey(K_SESSION, session.sessionId);
  writeKey(K_GUEST_APP, session.guestApp);
  // While nobody is in here, somebody may be in another tab, and without it they would pass for the owner.
  if (session.sessionId) writeKey(K_BY_PIN, session.byPin?.toString());
  writeKey(K_BY_PHONE, session.byPhone);
  claimCookie();
  if (!session.sessionId) setCookie('session_id');
}

const ownsCookies = () => !session.tenant || !tenantCookie() || tenantCookie() === session.tenant;

/** The business that the browser's cookie names. */
export function tenantCookie(): string | undefined {
  const text = isWeb ? /(?:^|; )pelivox_db=([^;]+)/.exec(document.cookie)?.[1] : undefined;
  return text && decodeURIComponent(text);
}

/** Says to the server, and to the next start, which business this browser is in. */
const claimCookie = () => setCookie('pelivox_db', session.tenant);

function setCookie(name: string, value?: string) {
  const age = value ? COOKIE_SECONDS : 0;
  if (isWeb)
    // biome-ignore lint/suspicious/noDocumentCookie: the server reads it, and cookieStore is not everywhere
    document.cookie = `${name}=${encodeURIComponent(value ?? '')}; path=/; max-age=${age}; SameSite=Lax`;
}
