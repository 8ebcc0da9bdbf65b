import { meOf, type Office, openOffice } from '../../backoffice/office';
import type { Answered } from '../../backoffice/practice';
import { SESSION, session } from '../api/client';
import { isWeb } from '../api/settings';
import { store } from '../core/offline/store';

/** What can go wrong between the app and its server. */
export type Trouble = 'offline' | 'page' | 'error' | 'refusal' | 'empty';

interface Sent {
  path: string;
  params: Record<string, unknown>;
}

/** The test's network: it leads to a practice back office in the same process. */
export interface TestLine {
  office: Office;
  /** What was asked, oldest first. */
  sent: Sent[];
  /** Lets every call fail in this way until it is cleared. */
  trouble?: Trouble;
  /** The only path that the trouble meets; all of them when left out. */
  troubled?: string;
  /** Loses only the answers: the server does what it is asked, and the app never hears of it. */
  deaf?: boolean;
  /** Holds every answer back, though the server has done what it was asked. */
  held?: Promise<unknown>;
  /** Calls on their way, without those held back. */
  open: number;
  /** What was sent to one path. */
  to: (path: string) => Record<string, unknown>[];
  /** A practice business, for what this test changes in it. */
  business: (slug: string) => Office['businesses'][number];
}

/** A phone's words. Only a browser's error would be a TypeError. */
export const NO_NETWORK = 'fetch failed: Unable to resolve host "localhost"';

const TROUBLE: Record<Exclude<Trouble, 'offline'>, Answered> = {
  page: { status: 502, body: '<html>Bad gateway</html>' },
  error: { status: 200, body: { error: { message: 'The database is locked' } } },
  refusal: { status: 200, body: { result: { success: false, error: 'Not today' } } },
  empty: { status: 200, body: { result: null } },
};

let newest: TestLine | undefined;

/** A device that reaches nothing at all knows it. */
export const isOnline = () => newest?.trouble !== 'offline' || newest.troubled !== undefined;

/** Holds the answers back from now on, until what it gives is called. */
export function hold(line: TestLine) {
  let answer = () => {};
  line.held = new Promise<void>(resolve => {
    answer = resolve;
  });
  return answer;
}

/** Connects the app to a fresh practice back office. Nothing of an earlier one waits on the device. */
export function connect(): TestLine {
  for (const place of Object.keys(store)) delete store[place];
  const line: TestLine = {
    office: openOffice(),
    sent: [],
    open: 0,
    to: path => line.sent.filter(sent => sent.path === path).map(sent => sent.params),
    business: slug => {
      const business = line.office.businesses.find(one => one.slug === slug);
      if (!business) throw new Error(`No practice business: ${slug}`);
      return business;
    },
  };
  newest = line;
  global.fetch = (async (url: string, init: RequestInit) => {
    const path = String(url).replace(/^https?:\/\/[^/]+/, '');
    const { params } = JSON.parse(String(init.body));
    const headers = init.headers as Record<string, string>;
    const call = path.replace('/api/v1', '');
    // A server in trouble still knows who is signed in.
    const isMet = line.troubled
      ? call === line.troubled
      : line.trouble !== 'error' || call !== SESSION;
    const trouble = isMet ? line.trouble : undefined;
    line.sent.push({ path: call, params });
    line.open += 1;
    try {
      await new Promise(resolve => setImmediate(resolve));
      if (trouble === 'offline') throw new Error(NO_NETWORK);
      const answered = trouble
        ? TROUBLE[trouble]
        : line.office.answer({
            path,
            params,
            tenant: headers['X-Pelivox-DB'],
            token: /^Bearer (.+)/.exec(headers.Authorization ?? '')?.[1],
            // A browser sends its cookie by itself.
            sessionId: isWeb
              ? session.sessionId
              : /session_id=(.+)/.exec(headers.Cookie ?? '')?.[1],
          });
      if (line.held) {
        line.open -= 1;
        await line.held;
        line.open += 1;
      }
      const { status, body, sessionId } = answered;
      return {
        status,
        ok: status < 300,
        headers: { get: () => (sessionId ? `session_id=${sessionId}; Path=/` : null) },
        text: async () => {
          if (line.deaf) throw new Error(NO_NETWORK);
          return typeof body === 'string' ? body : JSON.stringify(body);
        },
      };
    } finally {
      line.open -= 1;
    }
  }) as unknown as typeof fetch;
  return line;
}

/** Signs a person of a practice business in: the owner, unless another id is given. */
export function signIn(line: TestLine, slug: string, personId = 1) {
  const business = line.business(slug);
  const person = business.staff.find(one => one.id === personId);
  if (!person) throw new Error(`Nobody in ${slug} has the id ${personId}`);
  session.tenant = slug;
  session.userId = person.id;
  session.name = person.name;
  session.sessionId = line.office.enter(business, person);
  return meOf(business, person);
}
