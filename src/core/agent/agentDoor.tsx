import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AgentBookScreen } from './book';
import type { Agent } from './calls';
import { AgentSetupScreen } from './setup';

/** The sales agent's side of the app, behind the sign-in screen. */
export function AgentDoor({ onLeave }: { onLeave: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  const [agent, setAgent] = useState<Agent>();
  const [inBook, setInBook] = useState(false);
  return (
    <View style={{ flex: 1, paddingTop: top, paddingBottom: bottom, backgroundColor: '#FFFFFF' }}>
      {agent && inBook ? (
        <AgentBookScreen agent={agent} onSwitch={onLeave} onSetup={() => setInBook(false)} />
      ) : (
        <AgentSetupScreen
          agent={agent}
          onAgent={setAgent}
          onDone={() => setInBook(true)}
          onBack={onLeave}
        />
      )}
    </View>
  );
}
