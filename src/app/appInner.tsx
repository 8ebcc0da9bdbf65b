/*
 * Turns the `stage` held by `useStage` into one screen: loading, failure, sign-in, the agents'
 * part, or the window for whatever stage is left. The last two arrive as separately fetched code,
 * and `Fetched` fills the screen until they are there. When a session has expired, a sign-in form
 * comes up beside the stage instead of replacing it, and both forms report to the same `signedIn`.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LoginScreen } from '../core/signIn/loginScreen';
import { Button, Note, Plain, shell } from '../kit';
import { Behind } from '../kit/behind';
import { Dialogs } from '../kit/dialogs';
import { codeCall, Fetched } from './fetched';
import { whatWaits } from './leave';
import { useStage } from './useStage';

/** The whole app: gives the window to the sign-in, or to what the signed-in person works with. */
export function AppInner() {
  const { stage, show, expired, start, signedIn, signOut, onSwitch } = useStage();
  // Runs once, at the start. A failure is dropped here because `Fetched` gets the same call below
  // and shows it when the window is really needed.
  useEffect(() => {
    windowCode().catch(() => {});
  }, []);

  const leaveAgents = () => show({ shows: 'sign-in' });
  const shown = () => {
    switch (stage.shows) {
      case 'loading':
        return (
          <View style={styles.loading}>
            <Text style={styles.loadingText}>Loading...</Text>
          </View>
        );
      case 'failure':
        // The note is worked out at each render from the queue, so whoever chooses between the two
        // buttons reads first what is still unsent on this device.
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
        return (
          <Fetched code={agentCode} onSignOut={leaveAgents}>
            {({ AgentDoor }) => <AgentDoor onLeave={leaveAgents} />}
          </Fetched>
        );
      default:
        return (
          <Fetched code={windowCode} onSignOut={signOut}>
            {({ Window }) => (
              <Window stage={stage} onRetry={start} onSignOut={signOut} onSwitch={onSwitch} />
            )}
          </Fetched>
        );
    }
  };

  // The stage is still handed to `Behind` while the form asks for a new sign-in. `Dialogs` stands
  // outside, so hiding the stage does not hide a question.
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

/** Fetched from the start on, while people still sign in. */
const windowCode = codeCall('window', () => import('./window'));

/** Few people are agents, so their screens are fetched when one comes. */
const agentCode = codeCall('agent', () => import('../core/agent/agentDoor'));

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#FFFFFF' },
  loadingText: { fontSize: 16, color: shell.textFaint },
});
