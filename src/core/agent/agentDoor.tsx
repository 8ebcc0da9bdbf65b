import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackStep } from '../../kit';
import { FormPlace } from '../../kit/drafts';
import { Unsent } from '../../kit/unsent';
import { AgentBookScreen } from './book';
import type { Agent } from './calls';
import { AgentSetupScreen } from './setup';
import { AgentSignIn } from './signIn';

/** The sales agent's side of the app, behind the sign-in screen. */
export function AgentDoor({ onLeave }: { onLeave: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  const [agent, setAgent] = useState<Agent>();
  const [inBook, setInBook] = useState(false);
  useBackStep(true, onLeave);
  return (
    <View style={{ flex: 1, paddingTop: top, paddingBottom: bottom, backgroundColor: '#FFFFFF' }}>
      {!agent ? (
        <AgentSignIn onAgent={setAgent} onBack={onLeave} />
      ) : inBook ? (
        <AgentBookScreen agent={agent} onSwitch={onLeave} onSetup={() => setInBook(false)} />
      ) : (
        <FormPlace name={agent.token}>
          <Unsent />
          <AgentSetupScreen agent={agent} onDone={() => setInBook(true)} />
        </FormPlace>
      )}
    </View>
  );
}
