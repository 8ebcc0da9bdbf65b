import { StyleSheet, Text, View } from 'react-native';
import { guestApp } from '../api/device';
import { hasNoAccess, type Me, modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { LoginScreen } from '../core/signIn/loginScreen';
import { Button, Plain, readOpen, shell, useLoad } from '../kit';
import { Behind } from '../kit/behind';
import { Dialogs } from '../kit/dialogs';
import { codeCall, Fetched } from './fetched';
import { HostShell } from './hostShell';
import type { Link } from './link';
import { OwnFrame } from './ownFrame';
import { community, demoApp, ownApp } from './registry';
import { useStage } from './useStage';

/** The whole app: gives the window to the sign-in, or to what the signed-in person works with. */
export function AppInner() {
  const { stage, show, expired, start, signedIn, signOut, onSwitch } = useStage();
  const leaving = { onSignOut: signOut, onSwitch };

  const shown = () => {
    switch (stage.shows) {
      case 'loading':
        return (
          <View style={styles.loading}>
            <Text style={styles.loadingText}>Loading...</Text>
          </View>
        );
      case 'failure':
        return (
          <Plain title="The server can't be reached" text={stage.why}>
            <Button label="Retry" onPress={start} />
            <Button label="Sign in afresh" secondary onPress={signOut} />
          </Plain>
        );
      case 'sign-in':
        return (
          <LoginScreen
            link={stage.link}
            business={stage.business}
            onLogin={signedIn}
            onAgentMode={() => show({ shows: 'agent' })}
          />
        );
      case 'agent':
        return <AgentWindow onLeave={() => show({ shows: 'sign-in' })} />;
      case 'community':
        return <OwnFrame vertical={community} me={stage.me} onSignOut={signOut} />;
      case 'demo':
        return <DemoWindow link={stage.link} me={stage.me} {...leaving} />;
      case 'app':
        return hasNoAccess(stage.me) ? (
          <NoAccess me={stage.me} onRetry={start} {...leaving} />
        ) : (
          <AppWindow key={`${stage.business} ${stage.me.user_id}`} me={stage.me} {...leaving} />
        );
    }
  };

  return (
    <>
      <Behind hidden={Boolean(expired)}>{shown()}</Behind>
      {expired ? (
        <LoginScreen business={expired.business} message={expired.why} onLogin={signedIn} />
      ) : null}
      <Dialogs />
    </>
  );
}

interface WindowProps {
  me: Me;
  onSignOut: () => void;
  onSwitch?: () => void;
}

function AppWindow(props: WindowProps) {
  useAutoSync(readOpen);
  const own = ownApp(modulesOf(props.me), guestApp());
  return own ? <OwnFrame vertical={own} {...props} /> : <HostShell {...props} />;
}

/** Said to somebody who is on the staff list, but was given no app yet. */
const NoAccess = ({ me, onRetry, onSignOut }: WindowProps & { onRetry: () => void }) => (
  <Plain
    title="Nothing is open to you yet"
    text={`Ask the owner of ${me.business?.name || 'the business'} to give you an app: under Staff, at your name.`}
  >
    <Button label="Look again" onPress={onRetry} />
    <Button label="Log out" secondary onPress={onSignOut} />
  </Plain>
);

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
function DemoWindow({ link, me, ...leaving }: Omit<WindowProps, 'me'> & { link: Link; me?: Me }) {
  useAutoSync(readOpen);
  return me && link.screen?.startsWith('bnb') ? (
    <HostShell me={me} open={{ key: link.screen, params: link.params }} {...leaving} />
  ) : (
    <OwnFrame vertical={demoApp(link.business ?? '')} onSignOut={leaving.onSignOut} />
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#FFFFFF' },
  loadingText: { fontSize: 16, color: shell.textFaint },
});
