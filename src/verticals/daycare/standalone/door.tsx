/*
 * Shows who is in the building, once as a list for handing children over and once as a live view
 * by room. The pick-up screen loads today's attendance, keeps the children still on site and opens
 * a checkout form for the one that is collected. The room screen loads its own answer and asks for
 * it again on a timer for as long as it is mounted. The two screens share no state.
 */
import { useEffect } from 'react';
import {
  Loaded,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../../kit';
import { daycareAttendanceToday } from '../calls';
import { daycareOnsite } from '../door/calls';
import { CheckoutForm } from '../door/checkout';
import { useDoorSearch } from '../looks';

/** Who is fetched, and by whom. */
export function PickupScreen({ me }: ScreenProps) {
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  // Until the answer is there this is an empty list, so the count and the rows can be read at any
  // time. Both come from this one list and therefore agree: of three children with one already
  // collected, the line says 2 on site and two rows follow.
  const here = today.data?.children?.filter(({ status }) => status === 'on_site') ?? [];
  return (
    <RecordList
      title="Pick up"
      line={() => `${here.length} on site`}
      load={today}
      rows={() => here}
      empty="Nobody on site"
      search={search}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [
          `${child.room} · In at ${child.check_in_time}`,
          child.authorised_persons?.[0]?.name,
        ],
      })}
      openLabel="Collect"
      open={(child, close) => (
        <CheckoutForm alone label="Collect" me={me} child={child} onClose={close} />
      )}
    />
  );
}

const POLL_MS = 30_000;

/** Who is in which room now. It looks again by itself. */
export function OnsiteScreen() {
  const onSite = useLoad(daycareOnsite);
  const { reload } = onSite;
  // The effect hangs on the reload function alone, not on the whole load object, so new data does
  // not by itself restart the timer. The cleanup stops the old interval when the screen goes or
  // reload changes; without it, intervals would pile up and keep asking.
  useEffect(() => {
    const timer = setInterval(reload, POLL_MS);
    return () => clearInterval(timer);
  }, [reload]);
  // The first row of each block is the room itself and the children follow it. When ratio_ok is
  // false, that row gets a second line and its pill turns bad.
  return (
    <Page title="On site">
      <Loaded load={onSite}>
        {({ total_on_site = 0, rooms = [] }) => (
          <>
            <StatGrid stats={[{ label: 'On site', value: total_on_site }]} />
            {rooms.length ? null : <Note>Nobody on site</Note>}
            {rooms.map(({ room, children_count, staff_count, ratio, ratio_ok, children = [] }) => (
              <Rows
                key={room}
                rows={[
                  {
                    title: room,
                    lines: [
                      `${children_count} children · ${staff_count} staff`,
                      !ratio_ok && 'Staff ratio below requirement',
                    ],
                    pill: { text: ratio, ink: ratio_ok ? 'good' : 'bad' },
                  },
                  ...children.map(({ id, name, check_in_time }) => ({
                    key: id,
                    title: name,
                    right: check_in_time,
                  })),
                ]}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}
