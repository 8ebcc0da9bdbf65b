import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { onSessionExpired, session } from '../api/client';
import { adoptTenant, dropSession, logout, ownBusiness, restoreSession } from '../api/device';
import { communityKey, writeKey } from '../api/keyStore';
import { leaveOtherTabs, onLeftElsewhere, tellOtherTabs } from '../api/otherTabs';
import { isWeb, settings } from '../api/settings';
import { type BusinessChoice, checkSession, login } from '../api/signIn';
import {
  forgetDeleted,
  forgetLeftOpen,
  forgetTyped,
  isLeftOpen,
  leaveOpen,
  reopen,
  takeUpTyped,
} from '../core/offline/leftOpen';
import { flushQueue } from '../core/offline/queue';
import type { SignInLink } from '../core/signIn/loginScreen';
import { readOpen } from '../kit';
import { closeDialogs } from '../kit/dialogs';
import { failureText, isLost, within } from '../kit/failure';
import { forgetPerson } from '../kit/forgetPerson';
import { leaveYesterday } from '../kit/frame/day';
import { leaveTill } from './lastKind';
import { leave } from './leave';
import { clearAddress, isRedirecting, type Link, takeLink, wantsCommunity } from './link';
import { checkWorker, type Worker } from './worker';

/** What fills the window. */
type Stage =
  | { shows: 'loading' }
  | { shows: 'failure'; why: string }
  | { shows: 'sign-in'; link?: SignInLink; business?: BusinessChoice }
  | { shows: 'agent' }
  | Opened;

export type Opened =
  /** Without a person it is the community's. */
  { shows: 'app'; me?: Worker; business?: string } | { shows: 'demo'; link: Link };

const START_SECONDS = 20;
/** A counter that can go on without the server does not wait so long. */
const REOPEN_SECONDS = 3;

/** Who is signed in, from the start of the app on, and what fills the window for them. */
export function useStage() {
  const [stage, show] = useState<Stage>({ shows: 'loading' });
  /** A session that ended while somebody worked: the app waits behind the sign-in, as it was left. */
  const [expired, setExpired] = useState<{ business: BusinessChoice; why: string }>();
  const me = 'me' in stage ? stage.me : undefined;

  const openApp = (person: Worker) => show({ shows: 'app', me: person, business: session.tenant });

  const goOn = (person: Worker) => {
    takeUpTyped(person);
    openApp(person);
  };

  const askWho = () => {
    forgetLeftOpen();
    show({ shows: 'sign-in', business: ownBusiness() });
  };

  const start = async () => {
    show({ shows: 'loading' });
    if (isRedirecting()) return;
    const link = takeLink();
    if (link) adoptTenant();
    if (link && !link.demo) return show({ shows: 'sign-in', link });
    try {
      if (link) {
        await signInDemo();
        return show({ shows: 'demo', link });
      }
      await forgetDeleted();
      await restoreSession();
      const seconds = isLeftOpen() ? REOPEN_SECONDS : START_SECONDS;
      const person = await within(seconds, checkWorker);
      if (person) return goOn(person);
      if (wantsCommunity()) return show({ shows: 'app' });
    } catch (error) {
      const left = isLost(error) && reopen();
      if (left) return goOn(left);
      if (isLost(error)) return show({ shows: 'failure', why: failureText(error) });
    }
    dropSession();
    askWho();
  };

  /** Nothing of the person who leaves is there for the next. */
  const clear = () => {
    closeDialogs();
    clearAddress();
    forgetPerson();
    writeKey(communityKey());
    setExpired(undefined);
    askWho();
  };

  const signOut = () => {
    if (logout()) leaveOtherTabs();
    clear();
  };

  const leaveBusiness = () => {
    signOut();
    adoptTenant();
    show({ shows: 'sign-in' });
  };

  const expire = () => {
    const business = ownBusiness();
    if (expired || !me || !business) return;
    if (session.guestApp) return signOut();
    closeDialogs();
    forgetLeftOpen();
    const isOurs = dropSession();
    const why = isOurs
      ? 'Your session has expired. Sign in again.'
      : 'Another business was opened in this browser. Sign in again to go on here.';
    setExpired({ business, why });
  };

  const signedIn = async (signal: AbortSignal) => {
    const person = await checkWorker(signal).catch(error => {
      // They read that it failed, and may leave. Only a code counts once: its session waits for another try.
      if (!session.byPhone) logout();
      throw error;
    });
    if (signal.aborted) return;
    if (!person) throw new Error('The server did not sign you in. Try again.');
    clearAddress();
    tellOtherTabs(person.user_id);
    const goesOn = expired?.business.db === session.tenant && me?.user_id === person.user_id;
    if (!goesOn) await leaveTill(person);
    setExpired(undefined);
    openApp(person);
    if (!goesOn) return forgetPerson();
    readOpen();
    // A wash that met the end of the session need not wait any longer.
    flushQueue().then(({ synced }) => (synced ? readOpen() : undefined));
  };

  useEffect(() => {
    onSessionExpired(expire);
    onLeftElsewhere(() => {
      if (!session.sessionId) return;
      dropSession();
      clear();
    });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the app opens
  useEffect(() => {
    start();
  }, []);

  // What the owner changed at somebody's name counts when they next look at the app.
  useEffect(() => {
    const look = async () => {
      const { epoch } = session;
      const person = await checkWorker();
      if (epoch !== session.epoch) return;
      if (person?.user_id !== me?.user_id) return expire();
      // For another `me` a till asks for its PIN again, also where it says the same.
      if (!person || JSON.stringify(person) === JSON.stringify(me)) return;
      closeDialogs();
      openApp(person);
    };
    const waking = AppState.addEventListener('change', now => {
      if (now === 'active') leaveYesterday();
      if (!me || expired) return;
      if (now !== 'active') return leaveOpen(me);
      forgetTyped();
      look().catch(() => {});
    });
    return () => waking.remove();
  });

  // A window in the shop may stand open all night.
  useEffect(() => {
    const clock = setInterval(leaveYesterday, 60_000);
    return () => clearInterval(clock);
  }, []);

  // A start that met no network is made again once there is one.
  useEffect(() => {
    if (stage.shows !== 'failure' || !isWeb) return;
    window.addEventListener('online', start);
    return () => window.removeEventListener('online', start);
  });

  const hasOthers = (me?.businesses?.length ?? 0) > 1;
  return {
    stage,
    show,
    expired,
    start,
    signedIn,
    // Whoever tried a demo has a business of their own, or none.
    signOut: () => leave(stage.shows === 'demo' ? leaveBusiness : signOut),
    onSwitch: hasOthers && !session.guestApp ? () => leave(leaveBusiness) : undefined,
  };
}

/** Signs the demo account in. The demo shows its samples also when that is refused. */
async function signInDemo() {
  const { business, login: name, password } = settings.demo;
  try {
    await within(START_SECONDS, signal => login(business, name, password, signal));
    await within(START_SECONDS, checkSession);
  } catch (error) {
    if (isLost(error)) throw error;
  }
}
