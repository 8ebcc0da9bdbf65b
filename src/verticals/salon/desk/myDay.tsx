/*
 * Shows the signed-in stylist her own day from a single request: totals on top, then appointments,
 * then finished sessions, each of which can be booked again. Lists or totals that the answer
 * leaves out are taken as empty, so the page still draws. A section with no rows is dropped
 * together with its label, and the note appears only where both lists are empty. An appointment
 * without a duration reads as 30m, the same length endOf reckons with.
 */
import {
  join,
  Loaded,
  Note,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeAmount,
} from '../../../kit';
import { formatHours } from '../hours';
import { statusPill } from '../looks';
import { salonMyDiary } from './calls';

/** A stylist's own appointments, and what she has done and earned today. */
export function MyDiaryScreen({ go, me }: ScreenProps) {
  // The request names no stylist; `me` serves only to fill in the rebooking.
  const day = useLoad(salonMyDiary);
  return (
    <Page title="My Day">
      <Loaded load={day}>
        {({ appointments = [], sessions = [], totals = {} }) => (
          <>
            <StatGrid
              stats={[
                { label: 'sessions', value: totals.sessions ?? 0 },
                { label: 'collected', value: wholeAmount(totals.collected) },
                { label: 'my commission', value: wholeAmount(totals.commission), tone: 'good' },
              ]}
            />
            {appointments.length ? (
              <Rows
                label="Appointments"
                rows={appointments.map(one => ({
                  key: one.id,
                  over: formatHours(one.time_start),
                  title: one.client_name,
                  lines: [join(one.service_name, `${one.duration || 30}m`)],
                  pill: statusPill(one.status),
                }))}
              />
            ) : null}
            {sessions.length ? (
              <Rows
                label="Sessions done"
                rows={sessions.map(({ id, customer, service, commission }) => ({
                  key: id,
                  title: customer || 'Walk-in',
                  lines: [service],
                  right: wholeAmount(commission),
                  actions: [
                    {
                      label: 'Rebook',
                      onPress: () =>
                        go('salon-rebook', {
                          sessionId: id,
                          client: customer,
                          service,
                          stylist: me?.name,
                        }),
                    },
                  ],
                }))}
              />
            ) : null}
            {appointments.length || sessions.length ? null : (
              <Note>No appointments or sessions today</Note>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}
