/*
 * Leads an agent through two steps, the owner's details and the choice of apps, and ends on a page
 * that confirms the new business. Step and fields live together in one draft, so taking up an
 * unfinished setup also returns to the right step. The page is chosen in order: the confirmation
 * once `created` is set, the waiting page while the request is out, otherwise the form.
 */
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
  Ticks,
  Tip,
  useBackStep,
  useDraft,
  useLoad,
  useSave,
  Waiting,
} from '../../kit';
import { agentApps, agentClients, agentProvision } from './calls';

/**
 * The step bar takes an index into these. "Ready" is no value of `step`; its page shows as soon as
 * `created` is set.
 */
const STEPS = ['Business', 'Apps', 'Ready'];
const LANGUAGES = [
  { value: 'en', label: 'English' },
  { value: 'sw', label: 'Kiswahili' },
];

/** "Daily takings" is "Dt". */
const markOf = (name: string) =>
  name
    .split(' ')
    .map(word => word.charAt(0))
    .join('')
    .slice(0, 2);

interface AgentSetupProps {
  /** Which agent is there. */
  agent_code: string;
  /** Leads to the agent's clients. */
  onDone: () => void;
}

/** Sets a client's business up: whose it is and which apps it runs. */
export function AgentSetupScreen({ agent_code, onDone }: AgentSetupProps) {
  const [error, setError] = useState<string>();
  // `step` is taken out of `entry` here, so that it is not sent with the business.
  const {
    entry: { step, ...entry },
    bind,
    edit,
    form,
  } = useDraft({
    step: 'business' as 'business' | 'apps',
    business_name: '',
    owner_name: '',
    owner_phone: '',
    city: '',
    language: 'en',
    app_ids: [] as number[],
  });
  // One trimmed copy serves the required check, the comparison with known clients and the request.
  // " Nyota Wash " counts as "Nyota Wash" in all three, and a name of spaces counts as missing.
  const trimmed = {
    business_name: entry.business_name.trim(),
    owner_name: entry.owner_name.trim(),
    owner_phone: entry.owner_phone.trim(),
    city: entry.city.trim(),
  };
  // Holds what was sent, so the last page does not depend on the draft.
  const [created, setCreated] = useState<typeof trimmed>();
  // The call takes no argument, so `undefined` asks for the list; `null` holds it back until the
  // second step.
  const apps = useLoad(agentApps, step === 'apps' ? undefined : null);
  const clients = useLoad(agentClients, { agent_code });
  // Compares exactly, capitals included. While the list is not there this is undefined and no note
  // shows. It only informs: the button stays usable.
  const isClient = clients.data?.some(one => one.business_name === trimmed.business_name);
  const provision = useSave(agentProvision, {
    form,
    refused: 'Provisioning failed',
    // The second argument is the business that was sent, which the last page shows.
    done: (_, business) => setCreated(business),
    failed: ({ message }) => setError(message),
  });

  // Serves the link on the page and the back step alike. While the request is out it does nothing,
  // so that the answer still finds this screen. From the apps it goes back one step, from anywhere
  // else to the clients.
  const back = () => {
    if (provision.sending()) return;
    setError(undefined);
    if (step === 'apps' && !created) edit({ step: 'business' });
    else onDone();
  };
  useBackStep(true, back);

  // City may stay empty. The step changes only when the other three are filled in, and a good try
  // also clears the old error.
  const next = () => {
    const missing = !trimmed.business_name || !trimmed.owner_name || !trimmed.owner_phone;
    setError(missing ? 'Fill in all required fields' : undefined);
    if (!missing) edit({ step: 'apps' });
  };
  const create = () => {
    setError(entry.app_ids.length ? undefined : 'Pick at least one app');
    // `trimmed` comes after `entry` and so replaces the raw texts, while language and apps pass
    // through from `entry`.
    if (entry.app_ids.length) provision.send({ ...entry, ...trimmed, agent_code });
  };

  // The early returns stand below all hooks, since React needs the same hooks in the same order at
  // each render.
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
            { label: 'Owner', value: created.owner_name },
            { label: 'Phone', value: created.owner_phone },
          ]}
        />
        <Note>
          The owner can list the business on the Lusiva community network later, from its own app.
        </Note>
      </Page>
    );
  // Takes the form off the page while the request is out, so the button cannot be tapped a second
  // time.
  if (provision.sending())
    return (
      <Page title="Building the business" line="This takes a moment. Keep the app open.">
        <Waiting label="Building the business" />
      </Page>
    );
  const atBusiness = step === 'business';
  return (
    <Page
      title={atBusiness ? 'Whose business is it?' : 'Which apps does it run?'}
      line={`Agent ${agent_code}`}
      action={<Link label={atBusiness ? 'My clients' : '← Back'} onPress={back} />}
      footer={
        <>
          <ErrorLine>{error}</ErrorLine>
          {atBusiness ? (
            <Button label="Next" onPress={next} />
          ) : (
            <Button label="Create the business" onPress={create} />
          )}
        </>
      }
    >
      <StepBar steps={STEPS} at={atBusiness ? 0 : 1} />
      {isClient ? <Note>{`${trimmed.business_name} is among your clients already.`}</Note> : null}
      {atBusiness ? (
        <>
          <Field label="Business name *" kind="name" {...bind('business_name')} />
          <Field label="Owner's name *" kind="name" {...bind('owner_name')} />
          <Field
            label="Owner's phone *"
            kind="phone"
            hint="0700 000 000"
            note="The owner signs in with this number."
            {...bind('owner_phone')}
          />
          <Field label="City" kind="name" {...bind('city')} />
          <Choices label="Language" options={LANGUAGES} {...bind('language')} />
        </>
      ) : (
        <Loaded load={apps}>
          {list => (
            <Ticks
              label="Apps"
              options={list.map(({ id, name }) => ({
                value: id,
                label: name,
                initials: markOf(name),
              }))}
              {...bind('app_ids')}
            />
          )}
        </Loaded>
      )}
    </Page>
  );
}
