/*
 * Lists the entries that somebody has to look at and lets each be sent again or dismissed. The
 * screen takes the entries and the count of waiting ones from `useSyncStatus`, loads the team when
 * a worker must be picked, and gives each entry a card. A card changes the stored entry through
 * the queue functions and then starts a flush; it keeps nothing but the chosen worker itself.
 */
import { useState } from 'react';
import {
  ask,
  Button,
  Choices,
  choicesOf,
  FormCard,
  formatMoment,
  Link,
  Loaded,
  Note,
  notice,
  Page,
  Rows,
  readOpen,
  useLoad,
} from '../../kit';
import { getTeam, hasRole, initialsOf, type Person } from '../staff';
import { discard, flushQueue, getSentLast, type Queued, requeueRejected, whyLook } from './queue';
import { useSyncStatus } from './useSync';

/** A wash alone names who did it, and that can be put right here. */
const namesWorker = ({ params }: Queued) => 'attendant_id' in params;

/** What the server turned down, or what it would take for something else: put right and sent, or dropped. */
export function RejectedEntryScreen() {
  const { rejected, queueLength } = useSyncStatus();
  const asksWho = rejected.some(namesWorker);
  // The arguments are null unless some entry names a worker, since the team is needed only for
  // that choice.
  const staff = useLoad(getTeam, asksWho ? { kind: 'carwash' } : null, { keep: true });
  const waiting = queueLength ? `Still waiting to be sent: ${queueLength}.` : undefined;
  if (!rejected.length)
    return (
      <Page title="Nothing rejected" line={waiting ?? 'Everything sent successfully.'}>
        {null}
      </Page>
    );
  // Until the team has loaded this is empty, which also keeps the send button of a wash disabled.
  const people = (staff.data ?? []).filter(person =>
    hasRole(person, 'supervisor', 'attendant', 'manager'),
  );
  return (
    <Page
      title={`${getSentLast()} sent, ${rejected.length} need${rejected.length === 1 ? 's' : ''} you`}
      line={waiting ?? 'Everything else is safely on the server.'}
    >
      <Loaded load={staff}>{() => null}</Loaded>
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

function RejectedCard({ entry, people }: { entry: Queued; people: Person[] }) {
  // Zero stands for nobody chosen. An entry that is refused again comes back under a new
  // reference, and so as a new card with nobody chosen.
  const [chosen, setChosen] = useState(0);
  const asksWho = namesWorker(entry);
  const sendAgain = () => {
    // False means that the write failed. The stored entry is then unchanged, reason included, so
    // nothing is sent and the card stays.
    if (!requeueRejected(entry, asksWho ? { attendant_id: chosen } : {}))
      return notice('Error', 'This device has no room left. It is still on this list.');
    notice('Requeued', 'The entry will sync on the next attempt.');
    flushQueue().then(({ synced }) => {
      if (synced) readOpen();
    });
  };
  const dismiss = async () => {
    const text = `${entry.title} will be gone from this device.`;
    // `discard` also drops the place that a further refusal would have given this entry, in case
    // another tab has met one.
    if (await ask('Dismiss this entry?', text, 'Dismiss', 'Keep')) discard(entry.client_uuid);
  };
  return (
    <FormCard>
      <Rows
        label={entry.reason ? 'Could not be saved' : 'Needs a look'}
        rows={[
          {
            title: entry.title,
            lines: [whyLook(entry), `Recorded ${formatMoment(entry.queued_at)}`],
          },
        ]}
      />
      {asksWho ? (
        <Choices
          label="Pick who actually did it"
          value={chosen}
          onChange={setChosen}
          options={choicesOf(people).map(one => ({ ...one, initials: initialsOf(one.of) }))}
        />
      ) : null}
      <Button
        label="Send it again"
        disabled={asksWho && !people.some(({ id }) => id === chosen)}
        onPress={sendAgain}
      />
      <Link label="Dismiss this entry" onPress={dismiss} />
    </FormCard>
  );
}
