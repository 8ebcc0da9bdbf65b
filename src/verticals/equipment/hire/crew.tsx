/*
 * Puts staff on bookings that are ready to go out, and shows signed-in workers their own
 * assignments and loads. CrewScreen loads bookings, staff and assignments as one value and hands
 * that load on to AssignCrew, so the counts in the list and the names in an opened booking come
 * from the same data. AssignCrew divides the staff into those on the booking and those still free,
 * with a button for each person. The other two screens only read.
 */
import {
  humanize,
  join,
  type Load,
  Note,
  RecordList,
  Rows,
  StatGrid,
  tw,
  useLoad,
  useSave,
} from '../../../kit';
import { bookingRow, bookingSearch, unitsOf } from '../looks';
import {
  type Booking,
  type Crew,
  equipmentAssign,
  equipmentCrew,
  equipmentMyLoads,
  equipmentMyPay,
  equipmentUnassign,
} from './calls';

/** Who goes along with each booking that is ready to leave. */
export function CrewScreen() {
  const crew = useLoad(equipmentCrew);
  // Assignments arrive as one flat list for all bookings, so each row picks out its own by booking
  // id. Until the data is there the result is an empty list, which reads as 0 assigned.
  const on = ({ id }: Booking) =>
    crew.data?.assignments?.filter(one => one.booking_id === id) ?? [];
  return (
    <RecordList
      title="Crew Assignments"
      load={crew}
      rows={({ ready }) => ready}
      search={bookingSearch}
      empty="No bookings to assign"
      row={booking => ({
        ...bookingRow(booking),
        lines: [[unitsOf(booking), booking.out_date].filter(Boolean).join(' - ')],
        right: `${on(booking).length} crew assigned`,
      })}
      open={booking => <AssignCrew booking={booking} crew={crew} />}
    />
  );
}

function AssignCrew({ booking, crew }: { booking: Booking; crew: Load<Crew> }) {
  // Defaults are needed at both levels: `data` is undefined before the load has finished, and each
  // list may be left out of it.
  const { data: { staff = [], assignments = [] } = {} } = crew;
  const add = useSave(equipmentAssign);
  const remove = useSave(equipmentUnassign);
  const booking_id = booking.id;
  const assigned = assignments.filter(one => one.booking_id === booking_id);
  // Free means not yet on this booking. With staff 1, 2 and 3 and only 2 assigned, 1 and 3 are
  // offered, even if they already go along with another booking.
  const free = staff.filter(({ id }) => !assigned.some(one => one.staff_id === id));
  return (
    <>
      {assigned.length ? (
        <Rows
          label={`Assigned (${assigned.length})`}
          rows={assigned.map(({ id, staff_name, role }) => ({
            key: id,
            title: staff_name,
            lines: [humanize(role)],
            actions: [{ label: 'Remove', ...remove.button({ assignment_id: id }, id) }],
          }))}
        />
      ) : null}
      {free.length ? (
        <Rows
          label="Available Staff"
          rows={free.map(({ id: staff_id, name }) => {
            const entry = { booking_id, staff_id };
            // The second argument names the pair, such as "7 3" for booking 7 and staff 3, so that
            // no two people or bookings share it.
            const { busy, onPress } = add.button(entry, `${booking_id} ${staff_id}`);
            const right = busy ? 'Adding...' : '+ Add';
            return { key: staff_id, title: name, right, rightTone: 'good', onPress };
          })}
        />
      ) : assigned.length ? (
        <Note>All staff assigned</Note>
      ) : null}
    </>
  );
}

/** How often the person who is signed in went along. */
export function MyPayScreen() {
  const work = useLoad(equipmentMyPay);
  return (
    <RecordList
      title="My Days & Pay"
      load={work}
      head={({ this_month = 0, count = 0 }) => (
        <StatGrid
          stats={[
            { label: 'This Month', value: this_month, sub: 'assignments' },
            { label: 'All Time', value: count, sub: 'total' },
          ]}
        />
      )}
      rows={({ assignments }) => assignments}
      empty="No assignments yet"
      row={one => ({
        key: one.id,
        title: one.customer_name,
        lines: [unitsOf(one)],
        right: one.out_date || one.assigned_at,
        pill: one.role ? { text: humanize(one.role).toUpperCase() } : undefined,
      })}
    />
  );
}

/**
 * A load counts as a dispatch only when its type is exactly "dispatch"; a missing or different
 * type is shown as a collection.
 */
const LOADS = {
  dispatch: { text: 'Dispatch', ink: tw.blue800 },
  collection: { text: 'Collection', ink: tw.amber700 },
};

/** What the person who is signed in takes out and fetches today. */
export function MyLoadsScreen() {
  const loads = useLoad(equipmentMyLoads);
  // The rows carry no key, because a CrewLoad has no id to make one from.
  return (
    <RecordList
      title="My Loads"
      load={loads}
      empty="No loads assigned today"
      row={load => ({
        title: load.customer_name,
        lines: [
          unitsOf(load),
          load.address,
          join(
            load.out_date && `Out: ${load.out_date}`,
            load.return_date && `Return: ${load.return_date}`,
          ),
        ],
        pill: [
          load.type === 'dispatch' ? LOADS.dispatch : LOADS.collection,
          { text: humanize(load.role) || 'Crew' },
        ],
      })}
    />
  );
}
