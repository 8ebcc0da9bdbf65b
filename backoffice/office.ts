/*
 * Answers the requests of the app from tables in memory, with no database behind it. A request
 * enters through answer, which lets reply route it by path and turns whatever is thrown into a
 * response. Sign-in calls run without a session and may open one; the others need a session that
 * still fits its business and person. Sessions, sign-in codes and the results of calls with a
 * reference live in maps that last as long as the one opened office.
 */
import { Refusal } from '../src/api/call';
import { may } from '../src/api/rights';
import {
  listBusinesses,
  logoutCall,
  type Me,
  pinPeople,
  sendOtp,
  sessionCall,
  verifyOtpCall,
  verifyPinCall,
} from '../src/api/signInCalls';
import { type BatchEntry, type BatchResult, syncBatch } from '../src/core/offline/washBatch';
import { type Person, roleIn } from '../src/core/staff';
import { carwashRecord } from '../src/verticals/carwash/calls';
import { openAgents } from './agents';
import { type Business, openBusinesses } from './businesses';
import { openCommunity } from './community';
import { type Answered, digits, type Handler, on, Refused, refuse } from './practice';

/** The practice back office: what the app's server does, from a few tables in memory. */

interface Session {
  id: string;
  business: Business;
  /**
   * This must be the very object in the staff list of the business, because reply tests with
   * includes whether the person still belongs there.
   */
  person: Person;
}

export interface Asked {
  path: string;
  params: Record<string, unknown>;
  /**
   * The slug of a business. Sign-in needs it to know whose staff to search; afterwards it may be
   * left out, but if given it must match the session.
   */
  tenant?: string;
  sessionId?: string;
  /** What a call to the community directory proves itself with. */
  token?: string;
}

const OWNER = { login: 'owner', password: 'practice' };
/** These two open one business each. */
const GUEST = { login: 'guest', password: 'guest', business: 'merchant' };
const DEMO = { login: 'demo', password: 'demo', business: 'demo' };

export function openOffice() {
  const businesses = openBusinesses();
  const sessions = new Map<string, Session>();
  const codes = new Map<string, string>();
  // Results of calls that carried a reference, under the key from markOf, so that a repeated call
  // gets the first result instead of running twice.
  const done = new Map<string, unknown>();
  const community = openCommunity();
  const agents = openAgents(businesses);
  // Counts up within every id, so two ids differ even if their random parts should be equal.
  let opened = 0;

  const find = (name: unknown) => businesses.find(business => business.slug === name);
  const choiceOf = ({ slug, name, trade }: Business) => ({ slug, name, db: slug, trade });
  const personByPhone = (business: Business, phone?: string) =>
    business.staff.find(person => person.phone && digits(person.phone) === digits(phone));

  // Only makes an id. It opens nothing until enter stores a session under it.
  const newSession = () => `s${++opened}-${Math.random().toString(36).slice(2)}`;
  const enter = (business: Business, person: Person) => {
    const id = newSession();
    sessions.set(id, { id, business, person });
    return id;
  };

  /** Who a user name and password belong to in one business. */
  const personFor = (business: Business | undefined, login: unknown, password: unknown) => {
    // The owner's pair names no business and so fits each of them; the other two fit only the
    // business whose slug they name.
    const known = [OWNER, GUEST, DEMO].some(
      one =>
        one.login === login &&
        one.password === password &&
        (!('business' in one) || one.business === business?.slug),
    );
    // Whoever signs in with a password becomes the first person on the staff list, so the order of
    // that list matters.
    return known ? business?.staff[0] : undefined;
  };

  /** The sign-in service: outside any session. */
  const start: Record<string, (params: Record<string, unknown>) => object> = {
    '/start/login': ({ db, login, password }) => {
      const business = find(db) ?? refuse('No business with that name');
      if (!personFor(business, login, password)) refuse('Wrong username or password');
      return { db: business.slug };
    },
    '/start/login-lookup': ({ login, password }) => {
      if (!personFor(businesses[0], login, password)) refuse('Wrong username or password');
      return { multiple: true, businesses: businesses.map(choiceOf) };
    },
    '/start/guest': () => ({ db: GUEST.business, ...GUEST, app_slug: 'merchant' }),
    '/start/check-subdomain': ({ subdomain }) => {
      // An unknown name is an ordinary answer here, with exists false, and not a refusal.
      const business = find(subdomain);
      return { exists: Boolean(business), db: business?.slug };
    },
  };

  /** What a phone may ask before anybody is signed in on it. */
  const doors = (letIn: (...who: [Business, Person]) => object, business?: Business): Handler[] => [
    on(listBusinesses, ({ phone }) =>
      businesses.filter(one => personByPhone(one, phone)).map(choiceOf),
    ),
    on(
      sendOtp,
      ({ phone }) => {
        if (!business || !personByPhone(business, phone))
          refuse('This number is not on the staff list of this business.');
        // Runs from 100000 to 999999, so it has six digits and no leading zero: a random 0.5 gives
        // 550000.
        const code = String(100000 + Math.floor(Math.random() * 900000));
        // A second request replaces the first code. The key holds the phone as it was typed, while
        // personByPhone compares digits, so the number must be written the same way when the code
        // is checked.
        codes.set(`${business.slug} ${phone}`, code);
        return { dev_code: code };
      },
      'phone',
    ),
    on(verifyOtpCall, ({ phone, code }) => {
      const person = business && personByPhone(business, phone);
      const key = `${business?.slug} ${phone}`;
      if (!person || codes.get(key) !== code) refuse('That code is not right.');
      // Removed once it has matched, so a code opens one session; a wrong try leaves it in place.
      codes.delete(key);
      return letIn(business, person);
    }),
    on(pinPeople, () =>
      (business?.staff ?? [])
        .filter(person => person.sign_in === 'pin')
        .map(({ id, name, has_pin }) => ({ id, name, has_pin })),
    ),
    on(verifyPinCall, ({ staff_id, pin }) => {
      const person = business?.staff.find(one => one.id === staff_id && one.sign_in === 'pin');
      if (!business || !person || !/^\d{4}$/.test(pin)) refuse('Wrong PIN');
      // Somebody without a PIN chooses it by signing in: the first four digits typed are stored
      // below, and from then on has_pin makes this comparison apply.
      if (person.has_pin && business.pins[person.id] !== pin) refuse('Wrong PIN');
      business.pins[person.id] = pin;
      person.has_pin = true;
      return letIn(business, person);
    }),
  ];

  /** What every business answers, whatever its kind. */
  const shared = (who: Session): Handler[] => [
    on(sessionCall, () => ({
      ...meOf(who.business, who.person),
      businesses: businesses.filter(one => personByPhone(one, who.person.phone)).map(choiceOf),
    })),
    on(logoutCall, () => {
      sessions.delete(who.id);
      return {};
    }),
    on(syncBatch, ({ entries }) => ({ results: entries.map(entry => takeEntry(who, entry)) })),
  ];

  /** One wash that waited on a device. */
  const takeEntry = (who: Session, { client_uuid, ...wash }: BatchEntry): BatchResult => {
    const { path } = carwashRecord;
    // Must be the key that run stores under: same business, path and reference. Without this test
    // run would hand back the earlier result and the entry would count as accepted, not as a
    // duplicate.
    if (done.has(markOf(who, path, client_uuid))) return { client_uuid, status: 'duplicate' };
    const asked = { path, params: { ...wash, client_uuid } };
    // Each entry has its own attempt, so one refused wash becomes a rejected result and the rest
    // of the batch still goes through.
    const { body } = attempt(
      () => run(who.business.answers, asked, who) ?? refuse(`Unknown path: ${path}`),
    );
    // An unexpected error has a body without a result, so that entry is rejected with no reason.
    const { result } = body as { result?: { success?: boolean; error?: string } };
    return result?.success
      ? { client_uuid, status: 'accepted' }
      : { client_uuid, status: 'rejected', reason: result?.error, code: 'refused' };
  };

  // The first handler whose path matches decides, so the order of the list counts. Undefined means
  // that none matched, and the caller chooses what follows.
  const run = (handlers: Handler[], asked: Asked, who?: Session): Answered | undefined => {
    for (const handler of handlers) {
      const params = match(handler.path, asked.path);
      if (!params) continue;
      // A copy with the role for this handler's kind of business: the same person may be allowed
      // one call and refused another, and the stored person stays unchanged.
      const me = who && { ...who.person, role: roleFor(who.person, handler.kind) };
      if (!may(handler.for, me)) refuse('This is not yours to see or to change. Ask the owner.');
      // Params from the path come last and win over those of the same name in the request.
      const given = { ...asked.params, ...params } as Record<string, unknown>;
      const ref = handler.reference && given[handler.reference];
      const mark = ref ? markOf(who, handler.path, ref) : undefined;
      // Comes after the rights check, so a stored result is not handed to somebody who may not
      // make the call.
      if (mark && done.has(mark)) return ok(done.get(mark));
      const result = handler.run(given as never, me as Person, who);
      // A refusal throws before this line, so a failed call leaves no mark and can be tried again
      // with the same reference.
      if (mark) done.set(mark, result);
      return ok(result);
    }
    return undefined;
  };

  const answer = (asked: Asked) => attempt(() => reply(asked));

  const reply = (asked: Asked): Answered => {
    const { path, params, tenant, sessionId } = asked;
    if (path === '/web/session/authenticate') {
      const business = find(params.db);
      const person = personFor(business, params.login, params.password);
      if (!business || !person) return fault('Wrong username or password');
      const id = enter(business, person);
      return { ...ok({ session_id: id }), sessionId: id };
    }
    // Looked up by the exact path. These functions return an object or throw, so an empty value
    // means that the path is not one of theirs.
    const started = start[path]?.(params);
    if (started) return ok(started);
    if (path.startsWith('/api/v1/community/')) return community.answer(path, params, asked.token);
    if (!path.startsWith('/api/v1/')) return fault(`Unknown path: ${path}`, 404);

    // Handlers have paths without the prefix: "/api/v1/job/7" becomes "/job/7".
    const inside = { ...asked, path: path.slice('/api/v1'.length) };
    // Set by letIn or letAgentIn while a handler runs, so it can be read only after run has
    // returned. It stays undefined when nobody was let in.
    let cookie: string | undefined;
    const letIn = (...who: [Business, Person]) => {
      cookie = enter(...who);
      return {};
    };
    // This id is not put in sessions, so it does not pass for a staff session further down.
    const letAgentIn = () => {
      cookie = newSession();
      return cookie;
    };
    // Run without a session and before it is checked, since these calls must work for a phone on
    // which nobody is signed in.
    const door = run([...agents(sessionId, letAgentIn), ...doors(letIn, find(tenant))], inside);
    if (door) return { ...door, sessionId: cookie };
    const who = sessions.get(sessionId ?? '');
    // Tested on every call: a person taken off the staff list, or a request for another business,
    // ends up signed out although the session is still in the map.
    const valid =
      who?.business.staff.includes(who.person) && (!tenant || tenant === who.business.slug);
    // Asking who is signed in, or signing out, without a valid session gets an empty result and
    // not a 401.
    if (!valid && [sessionCall.path, logoutCall.path].includes(inside.path)) return ok(null);
    if (!who || !valid) return { status: 401, body: 'Signed out' };
    // The business's own handlers come first, so one of them would win over a shared handler with
    // the same path.
    return (
      run([...who.business.answers, ...shared(who)], inside, who) ??
      fault(`Unknown path: ${inside.path}`, 404)
    );
  };

  return { answer, businesses, enter, login: OWNER };
}

/** A person as the server tells about them: of several roles, with the one that may most. */
export function meOf({ name, location, kinds }: Business, person: Person) {
  // A kind in which the person has no role counts neither for the role nor for the modules.
  const held = kinds.filter(kind => roleIn(person, kind) !== 'none');
  const roles = person.owner ? ['owner'] : held.map(kind => roleIn(person, kind));
  return {
    user_id: person.id,
    name: person.name,
    role: ['manager', 'supervisor', ...roles].find(role => roles.includes(role)) ?? 'none',
    modules: held.map(kind => `pelivox_${kind}`),
    business: { name, location },
  } satisfies Me;
}

export type Office = ReturnType<typeof openOffice>;

/** The role in one kind of business; what belongs to none only tells the owner from the others. */
const roleFor = (person: Person, kind?: string) => {
  if (person.owner) return 'owner';
  return kind ? roleIn(person, kind) : 'staff';
};

/**
 * The slug keeps businesses apart: the same reference sent to two of them makes two records.
 */
const markOf = (who: Session | undefined, path: string, ref: unknown) =>
  `${who?.business.slug} ${path} ${ref}`;

/** Turns what an answer throws into what the server says. */
function attempt(run: () => Answered): Answered {
  try {
    return run();
  } catch (error) {
    // Refusals are expected answers, so they go out with status 200 and success false; other
    // errors are logged and become a 500.
    if (error instanceof Refused || error instanceof Refusal) {
      const more = error instanceof Refused && error.more;
      return { status: 200, body: { result: { success: false, error: error.message, ...more } } };
    }
    console.error(error);
    return fault(`The practice back office failed: ${(error as Error).message}`, 500);
  }
}

/** A record gets the server's "success"; a bare list goes as it is. */
const ok = (result: unknown): Answered => ({
  status: 200,
  body: {
    result:
      result && typeof result === 'object' && !Array.isArray(result)
        ? { success: true, ...result }
        : result,
  },
});

/**
 * Unlike a refusal, this puts the message under error, with no result beside it.
 */
const fault = (message: string, status = 200): Answered => ({
  status,
  body: { error: { message } },
});

/** The params in a path such as "/job/:id", ids as numbers, or nothing when it is another path. */
function match(pattern: string, path: string): Record<string, string | number> | undefined {
  // "/job/:id" becomes "^/job/(?<id>[^/]+)$", so a param covers one segment. "/job/7" gives the
  // number 7, while "/job/07" keeps the text "07" because of its leading zero.
  const form = pattern.replace(/:(\w+)/g, '(?<$1>[^/]+)');
  const found = new RegExp(`^${form}$`).exec(path);
  const read = (text: string) =>
    /^[1-9]\d*$/.test(text) ? Number(text) : decodeURIComponent(text);
  // A path without params gives an empty object, which still counts as a match in run.
  return found
    ? Object.fromEntries(
        Object.entries(found.groups ?? {}).map(([name, text]) => [name, read(text)]),
      )
    : undefined;
}
