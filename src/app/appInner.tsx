import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { onSessionExpired, SessionExpired, session } from '../api/client';
import { followOtherTabs, tellOtherTabs } from '../api/otherTabs';
import { settings } from '../api/settings';
import {
  type BusinessChoice,
  checkSession,
  dropSession,
  guestApp,
  login,
  logout,
  type Me,
  modulesOf,
  restoreSession,
} from '../api/signIn';
import { flushQueue } from '../core/offline/queue';
import { useAutoSync } from '../core/offline/useSync';
import { LoginScreen, type SignInLink } from '../core/signIn/loginScreen';
import { Button, Plain, readOpen, shell, useLoad } from '../kit';
import { Behind } from '../kit/behind';
import { closeDialogs, Dialogs } from '../kit/dialogs';
import { failureText, within } from '../kit/failure';
import { forgetPerson } from '../kit/forgetPerson';
import { codeCall, Fetched } from './fetched';
import { HostShell } from './hostShell';
import { clearAddress, type Link, takeLink, wantsCommunity } from './link';
import { OwnFrame } from './ownFrame';
import { community, demoApp, ownApp } from './registry';

/** What fills the window. */
type Window =
  | { shows: 'loading' }
  | { shows: 'failure'; why: string }
  | { shows: 'sign-in'; link?: SignInLink; business?: BusinessChoice }
  | { shows: 'app'; me: Me; business?: string }
  | { shows: 'agent' }
  | { shows: 'community'; me?: Me }
  | { shows: 'demo'; link: Link; me?: Me };

const START_SECONDS = 20;

/** The whole app: finds out who is signed in and gives the window to what they work with. */
export function AppInner() {
  const [window, setWindow] = useState<Window>({ shows: 'loading' });

  /** A session that ended while somebody worked: the app waits behind the sign-in, as it was left. */
  const [expired, setExpired] = useState<{ business: BusinessChoice; why: string }>();
  const isExpired = useRef(false);

  const openApp = (me: Me) => setWindow({ shows: 'app', me, business: session.tenant });

  const start = async () => {
    setWindow({ shows: 'loading' });
    const link = takeLink();
    if (link?.demo) return setWindow({ shows: 'demo', link, me: await demoSession() });
    if (link) {
      logout();
      return setWindow({ shows: 'sign-in', link });
    }
    try {
      await restoreSession();
      const me = await within(START_SECONDS, checkSession);
      if (wantsCommunity() && !(me && ownApp(modulesOf(me), guestApp())))
        setWindow({ shows: 'community', me });
      else if (me) openApp(me);
      else askAgain();
    } catch (error) {
      if (error instanceof SessionExpired) askAgain();
      else setWindow({ shows: 'failure', why: failureText(error) });
    }
  };

  /** Nobody is signed in any more, but the phone still belongs to its business. */
  const askAgain = () => {
    if (guestApp()) return signOut();
    const db = session.tenant;
    dropSession();
    setWindow({ shows: 'sign-in', business: db ? { db, name: db } : undefined });
  };

  /** Forgets everything of the person who leaves. */
  const signOut = () => {
    logout();
    closeDialogs();
    clearAddress();
    isExpired.current = false;
    setExpired(undefined);
    forgetPerson();
    setWindow({ shows: 'sign-in' });
  };

  const expire = () => {
    if (isExpired.current || !session.tenant) return;
    if (guestApp()) return signOut();
    isExpired.current = true;
    closeDialogs();
    const business = { db: session.tenant, name: session.tenant };
    const why = dropSession()
      ? 'Your session has expired. Sign in again.'
      : 'Another business was opened in this browser. Sign in again to go on here.';
    setExpired({ business, why });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the app opens
  useEffect(() => {
    onSessionExpired(expire);
    followOtherTabs();
    start();
  }, []);

  const signedIn = async (signal: AbortSignal) => {
    const me = await checkSession(signal);
    if (signal.aborted) return;
    if (!me) throw new Error('The server did not sign you in. Try again.');
    clearAddress();
    tellOtherTabs(me.user_id);
    const goesOn =
      expired?.business.db === session.tenant &&
      window.shows === 'app' &&
      window.me.user_id === me.user_id;
    isExpired.current = false;
    setExpired(undefined);
    openApp(me);
    // A wash that met the end of the session need not wait any longer.
    if (goesOn) flushQueue().then(() => readOpen());
    else forgetPerson();
  };

  const shown =
    window.shows === 'loading' ? (
      <View style={styles.loading}>
        <Text style={styles.loadingText}>Loading...</Text>
      </View>
    ) : window.shows === 'failure' ? (
      <Plain title="The server can't be reached" text={window.why}>
        <Button label="Retry" onPress={start} />
        <Button label="Sign in afresh" secondary onPress={signOut} />
      </Plain>
    ) : window.shows === 'sign-in' ? (
      <LoginScreen
        link={window.link}
        business={window.business}
        onLogin={signedIn}
        onAgentMode={() => setWindow({ shows: 'agent' })}
      />
    ) : window.shows === 'agent' ? (
      <AgentWindow onLeave={() => setWindow({ shows: 'sign-in' })} />
    ) : window.shows === 'community' ? (
      <OwnFrame vertical={community} me={window.me} onSignOut={signOut} />
    ) : window.shows === 'demo' ? (
      <DemoWindow link={window.link} me={window.me} onSignOut={signOut} />
    ) : (
      <AppWindow
        key={`${window.business} ${window.me.user_id}`}
        me={window.me}
        onSignOut={signOut}
      />
    );

  return (
    <>
      <Behind hidden={Boolean(expired)}>{shown}</Behind>
      {expired ? (
        <LoginScreen business={expired.business} message={expired.why} onLogin={signedIn} />
      ) : null}
      <Dialogs />
    </>
  );
}

function AppWindow({ me, onSignOut }: { me: Me; onSignOut: () => void }) {
  useAutoSync(readOpen);
  const own = ownApp(modulesOf(me), guestApp());
  const onSwitch = !guestApp() && (me.businesses?.length ?? 0) > 1 ? onSignOut : undefined;
  return own ? (
    <OwnFrame vertical={own} me={me} onSignOut={onSignOut} onSwitch={onSwitch} />
  ) : (
    <HostShell me={me} onSignOut={onSignOut} />
  );
}

/** Few people are agents, so their screens are fetched when one comes. */
function AgentWindow({ onLeave }: { onLeave: () => void }) {
  const code = useLoad(agentCode);
  return (
    <Fetched code={code} onSignOut={onLeave}>
      {({ AgentDoor }) => AgentDoor && <AgentDoor onLeave={onLeave} />}
    </Fetched>
  );
}

const agentCode = codeCall('agent', () => import('../core/agent/agentDoor'));

/** A demo link opens its app for nobody in particular; guest-house links open a screen of the host. */
function DemoWindow({ link, me, onSignOut }: { link: Link; me?: Me; onSignOut: () => void }) {
  return me && link.screen?.startsWith('bnb') ? (
    <HostShell me={me} open={{ key: link.screen, params: link.params }} onSignOut={onSignOut} />
  ) : (
    <OwnFrame vertical={demoApp(link.business ?? '')} onSignOut={onSignOut} />
  );
}

/** Signs the demo account in. The demo shows its samples also when that fails. */
async function demoSession(): Promise<Me | undefined> {
  const { business, login: name, password } = settings.demo;
  logout();
  try {
    await within(START_SECONDS, signal => login(business, name, password, signal));
    return await within(START_SECONDS, checkSession);
  } catch {
    return undefined;
  }
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#FFFFFF' },
  loadingText: { fontSize: 16, color: shell.textFaint },
});
