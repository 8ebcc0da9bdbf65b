/*
 * Runs the queue of clients without an appointment: a form adds them, and each row can be seated
 * or cancelled. Seating takes two steps, as the row only marks an entry and SeatSheet then asks
 * for the stylist and sends. The form and the sheet each load the list they choose from, and the
 * screen keeps just the marked id.
 */
import { useState } from 'react';
import { getTeam } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  FormCard,
  type FormProps,
  join,
  Loaded,
  RecordList,
  Rows,
  SectionLabel,
  Sheet,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  salonServices,
  salonWalkinAdd,
  salonWalkinCancel,
  salonWalkinSeat,
  salonWalkins,
  type WalkIn,
} from './calls';

/** Who came in without an appointment, and waits. */
export function WalkInScreen() {
  const queue = useLoad(salonWalkins);
  // Holds the id and not the entry, so the sheet shows the entry as the queue has it now, and
  // closes by itself once a reload no longer brings it.
  const [chosen, seat] = useState<number>();
  // Whoever has left the queue meanwhile is seated already, or gone.
  const seated = queue.data?.find(({ id }) => id === chosen);
  // One save serves all rows, so each row's button passes its entry's id as well, to tell them
  // apart.
  const cancel = useSave(salonWalkinCancel);
  return (
    <>
      <RecordList
        title="Walk-in queue"
        line="Manage walk-ins and wait times"
        above={<AddForm />}
        load={queue}
        head={list => <SectionLabel>{`Current queue (${list.length})`}</SectionLabel>}
        empty="No walk-ins waiting"
        row={entry => ({
          key: entry.id,
          over: `#${entry.position}`,
          title: entry.client_name,
          lines: [
            join(entry.service || 'No service', `~${entry.estimated_wait} min wait`),
            `Added ${entry.added_time}`,
          ],
          actions: [
            { label: 'Seat', onPress: () => seat(entry.id) },
            {
              label: 'Cancel',
              ...cancel.button({ walkin_id: entry.id }, entry.id, [
                'Cancel',
                'Remove from queue?',
                'Yes',
                'No',
              ]),
            },
          ],
        })}
      />
      {seated ? <SeatSheet entry={seated} onClose={() => seat(undefined)} /> : null}
    </>
  );
}

function AddForm() {
  const services = useLoad(salonServices);
  // A `service` of 0 means none. Tapping the chosen service again sets it back to 0, as a walk-in
  // needn't name one.
  const { entry, bind, edit, form } = useDraft({ name: '', service: 0 });
  const save = useSave(salonWalkinAdd, { form });
  // Trimmed before the check, so a name of spaces alone counts as missing.
  const client_name = entry.name.trim();
  // Either the entry to send or the two texts that say why it can't be sent; the button takes both
  // forms.
  const client = client_name
    ? { client_name, service_id: entry.service || null }
    : (['Required', 'Client name is required'] as const);
  return (
    <FormCard>
      <SectionLabel>Add walk-in</SectionLabel>
      <Field label="Client name *" kind="name" {...bind('name')} />
      <Loaded load={services}>
        {list => (
          <Choices
            optional
            label="Service"
            value={entry.service}
            onChange={id => edit({ service: id === entry.service ? 0 : id })}
            options={choicesOf(list)}
          />
        )}
      </Loaded>
      <Button label="Add to Queue" busyLabel="Adding..." {...save.button(client)} />
    </FormCard>
  );
}

/**
 * A tap on a name seats the client at once, with no further question. Cancel is disabled while
 * that is being sent, so the sheet isn't dismissed halfway through.
 */
function SeatSheet({ entry, onClose }: FormProps & { entry: WalkIn }) {
  const stylists = useLoad(getTeam, { kind: 'salon' });
  // Closing hangs on `done` and not on the tap, so the sheet stays up while the request runs.
  const save = useSave(salonWalkinSeat, { done: onClose });
  return (
    <Sheet title="Select stylist" onClose={onClose}>
      <Loaded load={stylists}>
        {list => (
          <Rows
            label={`For ${entry.client_name}`}
            rows={list.map(({ id, name }) => ({
              key: id,
              title: name,
              onPress: () => save.send({ walkin_id: entry.id, stylist_id: id }, entry.id),
            }))}
          />
        )}
      </Loaded>
      <Button label="Cancel" secondary disabled={save.sending()} onPress={onClose} />
    </Sheet>
  );
}
