import {
  Button,
  Choices,
  Field,
  FormButtons,
  join,
  Link,
  notice,
  RecordList,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { type Agent, agentClients, agentReassign, type Client } from './calls';

const REASONS = ['I am moving away', 'Too far to visit', 'The client asked for it', 'Other'];

interface AgentBookProps {
  agent: Agent;
  onSwitch: () => void;
  onSetup: () => void;
}

/** The businesses that an agent has set up, and the way to hand one over. */
export function AgentBookScreen({ agent, onSwitch, onSetup }: AgentBookProps) {
  const { agent_code, token } = agent;
  const clients = useLoad(agentClients, { agent_code, token });
  return (
    <RecordList
      title="My clients"
      line={`${agent.agent_name} · ${agent_code}`}
      action={<Link label="Sign out" onPress={onSwitch} />}
      above={<Button label="+ Set up a client" onPress={onSetup} />}
      load={clients}
      empty={['No clients yet', 'Set up your first one']}
      row={client => ({
        key: client.id,
        title: client.business_name,
        lines: [join(client.owner_name, client.owner_phone), client.apps.join(', ')],
        pill: client.handover_requested ? { text: 'Handover asked for' } : undefined,
      })}
      openLabel={client => (client.handover_requested ? undefined : 'Hand over')}
      open={(client, close) => <HandoverForm agent={agent} client={client} onClose={close} />}
    />
  );
}

interface HandoverFormProps {
  agent: Agent;
  client: Client;
  onClose: () => void;
}

function HandoverForm({ agent, client, onClose }: HandoverFormProps) {
  const { entry: form, bind } = useDraft({ reason: '', note: '' });
  const reassign = useSave(agentReassign, {
    done: () => {
      onClose();
      notice('Requested', 'Handover request submitted. Another agent will be assigned.');
    },
  });
  const { agent_code, token } = agent;
  return (
    <>
      <Choices label="Why" options={REASONS} {...bind('reason')} />
      <Field label="Note" kind="note" {...bind('note')} />
      <FormButtons
        label="Ask for a handover"
        disabled={!form.reason}
        busy={reassign.sending()}
        onCancel={onClose}
        onPress={() =>
          reassign.send({ agent_code, token, client_id: client.id, ...form }, client.id)
        }
      />
    </>
  );
}
