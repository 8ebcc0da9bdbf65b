/*
 * Shows one of three screens by two pieces of state. Sign-in hands up the agent code, which opens
 * the setup of a business; setup leads on to the list of clients, and the list leads back. Leaving
 * removes this component, and the cleanup of its effect then logs the agent out.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { logout } from '../../api/device';
import { useBackStep } from '../../kit';
import { FormPlace } from '../../kit/drafts/place';
import { Unsent } from '../../kit/unsent';
import { AgentBookScreen } from './book';
import { AgentSetupScreen } from './setup';
import { AgentSignIn } from './signIn';

/** The sales agent's side of the app, behind the sign-in screen. */
export function AgentDoor({ onLeave }: { onLeave: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  const [agent, setAgent] = useState<string>();
  // False at first, so an agent who has just signed in lands on the setup.
  const [inBook, setInBook] = useState(false);
  // Their session is nobody else's.
  useEffect(() => (agent ? () => void logout() : undefined), [agent]);
  useBackStep(true, onLeave);
  return (
    <View style={{ flex: 1, paddingTop: top, paddingBottom: bottom, backgroundColor: '#FFFFFF' }}>
      {!agent ? (
        <AgentSignIn onAgent={setAgent} onBack={onLeave} />
      ) : inBook ? (
        <AgentBookScreen agent_code={agent} onSwitch={onLeave} onSetup={() => setInBook(false)} />
      ) : (
        <FormPlace name={agent}>
          <Unsent />
          <AgentSetupScreen agent_code={agent} onDone={() => setInBook(true)} />
        </FormPlace>
      )}
    </View>
  );
}
