import { isWeb, settings } from './settings';

/** Stands for a session that only the browser's cookie knows. There may be one before anybody looks. */
export const IN_COOKIE = 'cookie';

/** Who the app is signed in as. Every call reads it at the moment it starts. */
export const session = {
  tenant: undefined as string | undefined,
  /** What the business is called. */
  place: undefined as string | undefined,
  sessionId: (isWeb ? IN_COOKIE : undefined) as string | undefined,
  userId: undefined as number | string | undefined,
  /** What the person is called. */
  name: undefined as string | undefined,
  guestApp: undefined as string | undefined,
  /** Who of the staff signed in with a PIN on the shared phone: without a role they are staff. */
  byPin: undefined as number | undefined,
  /** The number that the person signed in with: it tells them from another of the same name. */
  byPhone: undefined as string | undefined,
  /** Counts sign-ins and sign-outs: an answer from before the last one is for somebody else. */
  epoch: 0,
};

/** The server no longer knows who is asking. */
export class SessionExpired extends Error {
  constructor() {
    super('Your session has expired. Sign in again.');
  }
}

/** There is no answer to the call. Whether a write arrived is not known. */
export class NoAnswer extends Error {}

let expired: () => void = () => {};
let renewed: (sessionId: string) => void = () => {};

/** Says what to do with a session that the server gives in place of the one before. */
export function onSessionRenewed(then: (sessionId: string) => void) {
  renewed = then;
}

/** Says what to do when the server turns the session away. */
export function onSessionExpired(then: () => void) {
  expired = then;
}

/** A server may say "null" for what a record does not have: every reader finds it missing. */
function dropNull(answer: unknown) {
  if (!answer || typeof answer !== 'object') return;
  if (Array.isArray(answer)) return answer.forEach(dropNull);
  const record = answer as Record<string, unknown>;
  for (const key in record)
    if (record[key] === null) delete record[key];
    else dropNull(record[key]);
}

/** One error for all that phones and browsers throw where there is no network. */
export const throwOffline = (): never => {
  throw new NoAnswer('No connection to the server. Check the network and try again.');
};

/** Reads an HTTP answer as JSON, or says in plain words what came instead. */
export async function parseJson(response: Response, where: string) {
  const text = await response.text().catch(throwOffline);
  try {
    const answer = JSON.parse(text);
    dropNull(answer);
    return answer;
  } catch {
    if (response.status === 401 || response.status === 403) throw new SessionExpired();
    throw new NoAnswer(
      response.ok
        ? `The server did not answer with data (${where}). It may be starting up.`
        : `The server returned ${response.status} for ${where}.`,
    );
  }
}

interface PostOptions {
  id?: number;
  headers?: Record<string, string>;
  signal?: AbortSignal;
}

/** One JSON-RPC call over HTTP. The browser keeps the cookies; a phone sends its own session. */
export function post(path: string, params: object = {}, options: PostOptions = {}) {
  return fetch(settings.serverUrl + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...options.headers },
    credentials: isWeb ? 'include' : 'omit',
    signal: options.signal,
    body: JSON.stringify({ jsonrpc: '2.0', method: 'call', id: options.id ?? Date.now(), params }),
  }).catch(throwOffline);
}

/** The session that an answer opens. A browser keeps its cookies to itself. */
export const sessionIn = ({ headers }: Response) =>
  /session_id=([^;]+)/.exec(headers.get('Set-Cookie') ?? '')?.[1];

interface Envelope {
  result?: unknown;
  error?: { message?: string; data?: { message?: string } };
}

/** The `result` of an answer; its `error` is thrown. */
function unwrap({ result, error }: Envelope): unknown {
  if (error) throw new Error(error.data?.message || error.message || 'API error');
  return result;
}

/** The call that tells who is signed in. */
export const SESSION = '/session';

/** Calls an operation of the signed-in business; `who` may be a session of before. */
export async function rpc(
  path: string,
  params: object = {},
  signal?: AbortSignal,
  who: Partial<typeof session> = session,
): Promise<unknown> {
  const { tenant, sessionId, epoch } = who;
  const headers: Record<string, string> = {};
  if (tenant) headers['X-Pelivox-DB'] = tenant;
  if (sessionId && !isWeb) headers.Cookie = `session_id=${sessionId}`;
  const response = await post(`/api/v1${path}`, params, { headers, signal });
  const isHere = () => epoch === session.epoch;
  try {
    const answer = unwrap((await parseJson(response, path)) ?? {});
    const session_id = sessionIn(response);
    // A sign-in reads there which session it has opened.
    if (session_id && !sessionId) return { ...Object(answer), session_id };
    // A phone keeps the cookie that the server gives it in place of the one before.
    if (session_id && isHere()) renewed(session_id);
    return answer;
  } catch (error) {
    const isOver = async () =>
      !(error instanceof NoAnswer) &&
      (response.status === 401 || path === SESSION || !(await isKnown({ tenant, sessionId })));
    // Before anybody is signed in, the error says what was wrong with the PIN.
    if (!(error instanceof SessionExpired) && !(sessionId && (await isOver()))) throw error;
    if (isHere()) expired();
    throw new SessionExpired();
  }
}

/** Some servers end a session with an error like any other. Then they no longer know who is there. */
const isKnown = (who: Partial<typeof session>) =>
  rpc(SESSION, {}, undefined, who).then(
    me => Boolean(Object(me).user_id),
    error => !(error instanceof SessionExpired),
  );
