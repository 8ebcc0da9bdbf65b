import { useState } from 'react';
import {
  clearRejected,
  getSentLast,
  type Rejected,
  requeueRejected,
} from '../../core/offline/queue';
import { useSyncStatus } from '../../core/offline/useSync';
import { getStaff, hasRole, initialsOf, type Person } from '../../core/staff';
import {
  Button,
  Card,
  Choices,
  failureText,
  Link,
  Loaded,
  Note,
  notice,
  Page,
  Rows,
  type ScreenProps,
  SectionLabel,
  SPACE,
  useLoad,
} from '../../kit';

/** The washes that the server refused: put right, or dropped. */
export function RejectedEntryScreen({ go }: ScreenProps) {
  const { rejected } = useSyncStatus();
  const staff = useLoad(getStaff, rejected.length ? undefined : null, { keep: true });
  if (!rejected.length)
    return (
      <Page title="Nothing rejected" line="Everything sent successfully.">
        <Link label="← Back to Today" onPress={() => go('today')} />
      </Page>
    );
  return (
    <Page
      title={`${getSentLast()} sent, ${rejected.length} need${rejected.length === 1 ? 's' : ''} you`}
      line="Everything else is safely on the server."
    >
      <Loaded load={staff}>{() => null}</Loaded>
      {rejected.map(entry => (
        <RejectedCard
          key={entry.client_uuid}
          entry={entry}
          people={(staff.data ?? []).filter(person =>
            hasRole(person, 'supervisor', 'attendant', 'manager'),
          )}
        />
      ))}
      <Note>
        A rejection a supervisor cannot fix is a lost sale and a lost customer. If the schema forces
        one, the schema is wrong.
      </Note>
    </Page>
  );
}

function RejectedCard({ entry, people }: { entry: Rejected; people: Person[] }) {
  const [chosen, setChosen] = useState(0);
  const sendAgain = () => {
    try {
      requeueRejected(entry.client_uuid, chosen);
      notice('Requeued', 'The entry will sync on the next attempt.');
    } catch (error) {
      notice('Error', failureText(error));
    }
  };
  return (
    <Card style={{ padding: SPACE[4], gap: SPACE[3] }}>
      <Rows
        label="Could not be saved"
        rows={[{ title: `${entry.plate} · service ${entry.service_id}`, lines: [entry.reason] }]}
      />
      {people.length ? (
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
      ) : (
        <SectionLabel>Pick who actually did it</SectionLabel>
      )}
      <Button label="Send it again" disabled={!chosen} onPress={sendAgain} />
      <Link label="Dismiss this entry" onPress={() => clearRejected(entry.client_uuid)} />
    </Card>
  );
}
