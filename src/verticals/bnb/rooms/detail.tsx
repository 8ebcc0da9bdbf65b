/*
 * Shows one room on a page, built from a single load keyed by the room's id. The page title and
 * the status pill read the loaded data directly, so they are also drawn before it is there, while
 * the sections sit inside `Loaded` and receive the data as an argument. Revenue and open
 * maintenance appear only when the reply has something for them; the bookings list is drawn even
 * when empty, with a text of its own.
 */
import { Lines, Loaded, money, Page, Pill, Rows, useLoad } from '../../../kit';
import { badge, capitals, roomLook } from '../looks';
import { bnbRoomDetail } from './calls';

/** One room: its facts, what it earns, what is broken and who slept there. */
export function RoomDetailScreen({ roomId }: { roomId: number }) {
  const detail = useLoad(bnbRoomDetail, { id: roomId });
  // The optional chain and the `{}` keep this from throwing while there is no data or no room.
  // Both names are then undefined, so the title falls back to 'Room' and no pill is drawn; an
  // empty name gives 'Room' as well, because the title uses `||`.
  const { name, status } = detail.data?.room ?? {};
  return (
    <Page
      title={name || 'Room'}
      action={status ? <Pill {...badge(capitals(status), roomLook(status).badge)} /> : undefined}
    >
      <Loaded load={detail}>
        {({ room, revenue, maintenance = [], bookings = [] }) => (
          <>
            <Lines
              label="Room Info"
              lines={[
                { label: 'Type', value: room?.type ?? '' },
                { label: 'Floor', value: room?.floor ?? '' },
                { label: 'Rate', value: `${money(room?.rate)}/night` },
                { label: 'Notes', value: room?.notes || undefined },
              ]}
            />
            {revenue ? (
              <Lines
                label="Revenue (This Month)"
                lines={[
                  { label: 'Gross', value: money(revenue.gross) },
                  { label: 'Net', value: money(revenue.net), strong: true },
                ]}
              />
            ) : null}
            {maintenance.length ? (
              <Rows
                label="Open Maintenance"
                rows={maintenance.map(issue => ({
                  key: issue.id,
                  title: issue.description,
                  lines: [capitals(issue.status)],
                  right: issue.priority?.toUpperCase(),
                  rightTone: issue.priority === 'urgent' ? 'bad' : 'warn',
                }))}
              />
            ) : null}
            <Rows
              label="Recent Bookings"
              empty="No bookings yet"
              rows={bookings.map(booking => ({
                key: booking.id,
                title: booking.guest,
                lines: [`${booking.checkin} → ${booking.checkout} (${booking.nights || '-'}N)`],
                right: money(booking.total),
                under: capitals(booking.status),
                underTone: booking.status === 'checked-in' ? 'good' : undefined,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
