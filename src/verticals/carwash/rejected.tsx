/*
 * Shows a card for each entry that the server refused, where a person can be picked and the entry
 * sent again, or the entry dismissed. The entries come from the sync status and go back through
 * the offline queue's functions, while the people come from a separate load of staff. With nothing
 * refused, a short page reports success or how many entries still wait.
 */
import { useState } from 'react';
import {
  clearRejected,
  getSentLast,
  type Rejected,
  requeueRejected,
} from '../../core/offline/queue';
import { useSyncStatus } from '../../core/offline/useSync';
import { hasRole, initialsOf, type Person } from '../../core/staff';
import {
  Button,
  Choices,
  FormCard,
  failureText,
  Link,
  Loaded,
  Note,
  notice,
  Page,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../kit';
import { getChoices } from './calls';

/** The washes that the server refused: put right, or dropped. */
export function RejectedEntryScreen({ go }: ScreenProps) {
  const { rejected, queueLength } = useSyncStatus();
  const choices = useLoad(getChoices, rejected.length ? undefined : null, { keep: true });
  // Undefined at a queue length of 0, which lets both pages fall back to their own line.
  const waiting = queueLength ? `Still waiting to be sent: ${queueLength}.` : undefined;
  // Comes after the hooks, which have to run in the same order on every render, also when the last
  // rejection goes away.
  if (!rejected.length)
    return (
      <Page title="Nothing rejected" line={waiting ?? 'Everything sent successfully.'}>
        <Link label="← Back to Today" onPress={() => go('today')} />
      </Page>
    );
  // Managers can be picked here too, unlike on the screen that records a wash.
  const people = (choices.data?.staff ?? []).filter(person =>
    hasRole(person, 'supervisor', 'attendant', 'manager'),
  );
  return (
    <Page
      title={`${getSentLast()} sent, ${rejected.length} need${rejected.length === 1 ? 's' : ''} you`}
      line={waiting ?? 'Everything else is safely on the server.'}
    >
      <Loaded load={choices}>{() => null}</Loaded>
      {rejected.map(entry => (
        <RejectedCard key={entry.client_uuid} entry={entry} people={people} />
      ))}
      <Note>
        A rejection a supervisor cannot fix is a lost sale and a lost customer. If the schema forces
        one, the schema is wrong.
      </Note>
    </Page>
  );
}

/**
 * Keeps its own choice of person, and the uuid as key keeps that choice with its entry when
 * another card goes. The button stays disabled until the choice matches someone in people.
 */
function RejectedCard({ entry, people }: { entry: Rejected; people: Person[] }) {
  const [chosen, setChosen] = useState(0);
  const sendAgain = () => {
    // The success notice follows the call, so a throw skips it and the failure text is shown
    // instead.
    try {
      requeueRejected(entry.client_uuid, chosen);
      notice('Requeued', 'The entry will sync on the next attempt.');
    } catch (error) {
      notice('Error', failureText(error));
    }
  };
  return (
    <FormCard>
      <Rows
        label="Could not be saved"
        rows={[{ title: `${entry.plate} · service ${entry.service_id}`, lines: [entry.reason] }]}
      />
      <Choices
        label="Pick who actually did it"
        value={chosen}
        onChange={setChosen}
        options={people.map(person => ({
          value: person.id,
          label: person.name,
          initials: initialsOf(person),
        }))}
      />
      <Button
        label="Send it again"
        disabled={!people.some(({ id }) => id === chosen)}
        onPress={sendAgain}
      />
      <Link label="Dismiss this entry" onPress={() => clearRejected(entry.client_uuid)} />
    </FormCard>
  );
}
