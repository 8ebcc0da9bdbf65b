import { useState } from 'react';
import {
  Button,
  Choices,
  ErrorLine,
  Field,
  Lines,
  Link,
  Loaded,
  Note,
  Page,
  StepBar,
  Tip,
  Toggle,
  useDraft,
  useLoad,
  useSave,
  Waiting,
} from '../../kit';
import { type Agent, agentApps, agentAuth, agentProvision } from './calls';

const STEPS = ['Business', 'Apps', 'Ready'];
const LANGUAGES = [
  { value: 'en', label: 'English' },
  { value: 'sw', label: 'Kiswahili' },
];

interface AgentSetupProps {
  agent?: Agent;
  onAgent: (agent: Agent) => void;
  onDone: () => void;
  onBack: () => void;
}

/** Sets a client's business up: who the agent is, whose business it is, which apps it runs. */
export function AgentSetupScreen({ agent, onAgent, onDone, onBack }: AgentSetupProps) {
  return agent ? (
    <NewBusiness agent={agent} onDone={onDone} onBack={onBack} />
  ) : (
    <AgentSignIn onAgent={onAgent} onBack={onBack} />
  );
}

function AgentSignIn({ onAgent, onBack }: Pick<AgentSetupProps, 'onAgent' | 'onBack'>) {
  const [entry, bind, clear] = useDraft({ code: '', phone: '', pin: '' });
  const [error, setError] = useState<string>();
  const agent_code = entry.code.trim();
  const auth = useSave(agentAuth, {
    refused: 'Authentication failed',
    done: answer => onAgent({ agent_code, ...answer }),
    failed: ({ message }) => {
      setError(message);
      clear('pin');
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

function NewBusiness({
  agent,
  onDone,
  onBack,
}: { agent: Agent } & Pick<AgentSetupProps, 'onDone' | 'onBack'>) {
  const [step, setStep] = useState<'business' | 'apps'>('business');
  const [error, setError] = useState<string>();
  const [created, setCreated] = useState<{ slug: string; business_name: string }>();
  const [entry, bind, , edit] = useDraft({
    business_name: '',
    owner_name: '',
    owner_phone: '',
    city: '',
    language: 'en',
    app_ids: [] as number[],
  });
  const apps = useLoad(agentApps, step === 'apps' ? undefined : null);
  const provision = useSave(agentProvision, {
    refused: 'Provisioning failed',
    done: setCreated,
    failed: ({ message }) => setError(message),
  });
  const trimmed = {
    business_name: entry.business_name.trim(),
    owner_name: entry.owner_name.trim(),
    owner_phone: entry.owner_phone.trim(),
    city: entry.city.trim(),
  };

  const next = () => {
    const missing = !trimmed.business_name || !trimmed.owner_name || !trimmed.owner_phone;
    setError(missing ? 'Fill in all required fields' : undefined);
    if (!missing) setStep('apps');
  };
  const create = () => {
    setError(entry.app_ids.length ? undefined : 'Pick at least one app');
    if (!entry.app_ids.length) return;
    const { agent_code, token } = agent;
    provision.send({ ...entry, ...trimmed, agent_code, token });
  };
  const toggle = (id: number, on: boolean) =>
    edit({ app_ids: on ? [...entry.app_ids, id] : entry.app_ids.filter(one => one !== id) });

  if (created)
    return (
      <Page
        title="The business is ready"
        footer={<Button label="To my clients" onPress={onDone} />}
      >
        <StepBar steps={STEPS} at={2} />
        <Tip
          title={created.business_name}
          body="The owner finds it by its name and signs in with a code to the phone."
        />
        <Lines
          lines={[
            { label: 'Name at sign-in', value: created.slug },
            { label: 'Owner', value: trimmed.owner_name },
            { label: 'Phone', value: trimmed.owner_phone },
          ]}
        />
        <Note>
          The owner can list the business on the Lusiva community network later, from its own app.
        </Note>
      </Page>
    );
  if (provision.sending())
    return (
      <Page title="Building the business" line="This takes a moment. Keep the app open.">
        <Waiting label="Building the business" />
      </Page>
    );
  return (
    <Page
      title={step === 'business' ? 'Whose business is it?' : 'Which apps does it run?'}
      line={`Agent ${agent.agent_name}`}
      action={
        <Link
          label="← Back"
          onPress={() => (step === 'business' ? onBack() : setStep('business'))}
        />
      }
      footer={
        step === 'business' ? (
          <Button label="Next" onPress={next} />
        ) : (
          <Button label="Create the business" onPress={create} />
        )
      }
    >
      <StepBar steps={STEPS} at={step === 'business' ? 0 : 1} />
      <ErrorLine>{error}</ErrorLine>
      {step === 'business' ? (
        <>
          <Field label="Business name *" kind="name" {...bind('business_name')} />
          <Field label="Owner's name *" kind="name" {...bind('owner_name')} />
          <Field
            label="Owner's phone *"
            kind="phone"
            hint="0700 000 000"
            {...bind('owner_phone')}
          />
          <Field label="City" kind="name" {...bind('city')} />
          <Choices label="Language" options={LANGUAGES} {...bind('language')} />
        </>
      ) : (
        <Loaded load={apps}>
          {list =>
            list.map(({ id, name }) => (
              <Toggle
                key={id}
                label={name}
                value={entry.app_ids.includes(id)}
                onChange={on => toggle(id, on)}
              />
            ))
          }
        </Loaded>
      )}
    </Page>
  );
}
