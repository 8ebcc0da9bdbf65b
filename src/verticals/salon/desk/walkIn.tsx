import { useState } from 'react';
import { getTeam } from '../../../core/staff';
import {
  Button,
  choicesOf,
  EntryForm,
  type FormProps,
  join,
  Loaded,
  RecordList,
  Rows,
  SectionLabel,
  Sheet,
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
export function SalonWalkInScreen() {
  const queue = useLoad(salonWalkins);
  const { reload } = queue;
  const [seated, seat] = useState<WalkIn>();
  const cancel = useSave(salonWalkinCancel, { reload });
  return (
    <>
      <RecordList
        title="Walk-in queue"
        line="Manage walk-ins and wait times"
        add={{
          label: '+ Add walk-in',
          form: close => <AddForm reload={reload} onClose={close} />,
        }}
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
            { label: 'Seat', onPress: () => seat(entry) },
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
      {seated ? <SeatSheet entry={seated} reload={reload} onClose={() => seat(undefined)} /> : null}
    </>
  );
}

function AddForm(form: FormProps) {
  const services = useLoad(salonServices);
  return (
    <Loaded load={services}>
      {list => (
        <EntryForm
          {...form}
          title="Add walk-in"
          fields={{
            client_name: { label: 'Client name *', kind: 'name', need: 'Client name is required' },
            service_id: {
              label: 'Service',
              options: [{ value: 0, label: 'No service' }, ...choicesOf(list)],
              start: 0,
            },
          }}
          call={salonWalkinAdd}
          entry={({ client_name, service_id }) => ({
            client_name,
            service_id: service_id || null,
          })}
          button="Add to Queue"
        />
      )}
    </Loaded>
  );
}

function SeatSheet({ entry, reload, onClose }: FormProps & { entry: WalkIn }) {
  const stylists = useLoad(getTeam, { kind: 'salon' });
  const save = useSave(salonWalkinSeat, { reload, done: onClose });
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
