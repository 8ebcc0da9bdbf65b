/*
 * Asks for an agent's code, phone number and PIN and sends them to open a session. On success it
 * stores the session and passes the code up; on a refusal it shows why and lets the agent try
 * again.
 */
import { useState } from 'react';
import { keepSession } from '../../api/device';
import { Button, ErrorLine, Field, Link, Page, useDraft, useSave } from '../../kit';
import { agentAuth } from './calls';

interface AgentSignInProps {
  onAgent: (agent_code: string) => void;
  onBack: () => void;
}

/** Asks which agent is there. */
export function AgentSignIn({ onAgent, onBack }: AgentSignInProps) {
  const { entry, bind, edit, form } = useDraft({ code: '', phone: '', pin: '' });
  const [error, setError] = useState<string>();
  // The trimmed code is both sent and handed to `onAgent`, so later calls use the same one.
  const agent_code = entry.code.trim();
  const auth = useSave(agentAuth, {
    form,
    refused: 'Authentication failed',
    done: ({ session_id }: { session_id?: string }) => {
      // The session has to be stored before `onAgent`, which brings up a screen that starts
      // loading at once.
      keepSession(session_id);
      onAgent(agent_code);
    },
    failed: ({ message }) => {
      setError(message);
      // Empties the PIN alone, so a wrong digit does not cost the other two fields.
      edit({ pin: '' });
    },
  });
  const signIn = () => {
    setError(undefined);
    auth.send({ agent_code, phone: entry.phone.trim(), pin: entry.pin.trim() });
  };
  return (
    <Page
      title="Agent sign-in"
      line="Set a business up for a client."
      action={<Link label="← Back" onPress={onBack} />}
    >
      <Field label="Agent code" kind="capitals" hint="PK-0000" {...bind('code')} />
      <Field label="Your phone number" kind="phone" {...bind('phone')} />
      <Field label="PIN" kind="pin" {...bind('pin')} />
      <ErrorLine>{error}</ErrorLine>
      <Button
        label="Sign in"
        disabled={!agent_code}
        busy={auth.sending()}
        busyLabel="Signing in..."
        onPress={signIn}
      />
    </Page>
  );
}
