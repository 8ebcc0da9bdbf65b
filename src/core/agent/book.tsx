/*
 * Lists an agent's clients and opens a handover form for the one that is picked. The list loads by
 * agent code, and the form sends that code with the client's id, so a request names both sides.
 */
import {
  Button,
  Choices,
  Field,
  FormButtons,
  Link,
  notice,
  RecordList,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { agentClients, agentReassign } from './calls';

/**
 * These texts are the values too: the chosen one is sent as it stands.
 */
const REASONS = ['I am moving away', 'Too far to visit', 'The client asked for it', 'Other'];

interface AgentBookProps {
  /** Which agent is there. */
  agent_code: string;
  /**
   * Called by the "Sign out" link.
   */
  onSwitch: () => void;
  onSetup: () => void;
}

/** The businesses that an agent has set up, and the way to hand one over. */
export function AgentBookScreen({ agent_code, onSwitch, onSetup }: AgentBookProps) {
  const clients = useLoad(agentClients, { agent_code });
  return (
    <RecordList
      title="My clients"
      line={`Agent ${agent_code}`}
      action={<Link label="Sign out" onPress={onSwitch} />}
      above={<Button label="+ Set up a client" onPress={onSetup} />}
      load={clients}
      empty={['No clients yet', 'Set up your first one']}
      row={client => ({
        key: client.id,
        title: client.business_name,
      })}
      openLabel="Hand over"
      open={({ id }, close) => (
        <HandoverForm agent_code={agent_code} client_id={id} onClose={close} />
      )}
    />
  );
}

interface HandoverFormProps {
  agent_code: string;
  client_id: number;
  onClose: () => void;
}

/**
 * A reason is required and the button stays disabled without one. The note may be left empty and
 * is then sent as an empty string.
 */
function HandoverForm({ agent_code, client_id, onClose }: HandoverFormProps) {
  const { entry, bind, form } = useDraft({ reason: '', note: '' });
  const reassign = useSave(agentReassign, {
    form,
    // Runs once the request is through: the form closes first, then the notice appears.
    done: () => {
      onClose();
      notice('Requested', 'Handover request submitted. Another agent will be assigned.');
    },
  });
  return (
    <>
      <Choices label="Why" options={REASONS} {...bind('reason')} />
      <Field label="Note" kind="note" {...bind('note')} />
      <FormButtons
        label="Ask for a handover"
        disabled={!entry.reason}
        busy={reassign.sending()}
        onCancel={onClose}
        onPress={() => reassign.send({ agent_code, client_id, ...entry }, client_id)}
      />
    </>
  );
}
