import { StyleSheet, Text, View } from 'react-native';
import { hasNoAccess, type Me, modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { LoginScreen } from '../core/signIn/loginScreen';
import { Button, Note, Plain, readOpen, shell, useLoad } from '../kit';
import { Behind } from '../kit/behind';
import { Dialogs } from '../kit/dialogs';
import { codeCall, Fetched } from './fetched';
import { HostShell, NoAccess } from './hostShell';
import { whatWaits } from './leave';
import type { Link } from './link';
import { OwnFrame } from './ownFrame';
import { community, demoApp } from './registry';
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
            {whatWaits() ? <Note>{whatWaits()}</Note> : null}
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
        return <DemoWindow link={stage.link} onSignOut={signOut} />;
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
  return <HostShell key={modulesOf(props.me).join()} {...props} />;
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

/** A demo link opens its app for nobody in particular, and perhaps at a screen of it. */
function DemoWindow({ link, onSignOut }: { link: Link; onSignOut: () => void }) {
  useAutoSync(readOpen);
  return <OwnFrame vertical={demoApp(link.business ?? '')} open={link} onSignOut={onSignOut} />;
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#FFFFFF' },
  loadingText: { fontSize: 16, color: shell.textFaint },
});
