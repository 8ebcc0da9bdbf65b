/*
 * Reports on missed appointments, on how full the diary is, and on past appointments, each for a
 * period chosen with chips at the top. The chosen period goes into the request, so the server does
 * the counting and these screens lay out its answer. Rows of the two lists open the appointment
 * they stand for.
 */
import {
  join,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useChoice,
  useLoad,
  usePeriod,
} from '../../kit';
import { appointmentHistory, appointmentNoShows, appointmentUtilisation } from './calls';
import { clock, statusPill } from './looks';

/**
 * The periods offered for no-shows and utilisation, with their labels. The keys are sent as they
 * are and also appear in the texts, as in "this week", so they have to be valid periods.
 */
const RECENT = { week: 'This week', month: 'This month' };

/** Who was booked and did not come. */
export function NoShowsScreen({ go }: ScreenProps) {
  const [period, chips] = useChoice('week', RECENT);
  const missed = useLoad(appointmentNoShows, { period });
  // With a count of 0 the figure is left out and the friendly empty text stands alone.
  return (
    <RecordList
      title="No-Shows"
      above={chips}
      load={missed}
      head={({ count = 0 }) =>
        count ? (
          <StatGrid
            stats={[
              {
                label: `${count === 1 ? 'no-show' : 'no-shows'} this ${period}`,
                value: count,
                tone: 'bad',
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.no_shows}
      empty={['No no-shows', `Everyone showed up this ${period}!`]}
      row={({ id, client_name, date, time_start, service_name }) => ({
        key: id,
        title: client_name || 'Unknown',
        lines: [`${date} at ${clock(time_start)} · ${service_name}`],
        pill: { text: 'No-show', ink: 'bad' },
        // Opens the appointment itself, not the client, as a row carries no client id.
        onPress: () => go('appointment', { appointmentId: id }),
      })}
    />
  );
}

/** How much of the providers' time is booked. */
export function UtilisationScreen() {
  const [period, chips] = useChoice('week', RECENT);
  const use = useLoad(appointmentUtilisation, { period });
  // Each limit belongs to the better side: 70% is good, 69% and 40% are a warning, and 39% is bad.
  return (
    <Page title="Utilisation" line="How full is your diary?">
      {chips}
      <Loaded load={use}>
        {({ utilisation_rate: rate = 0, booked_slots = 0, total_slots = 0, staff_count = 0 }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'utilisation rate',
                  value: `${rate}%`,
                  tone: rate >= 70 ? 'good' : rate >= 40 ? 'warn' : 'bad',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Booked', value: booked_slots },
                { label: 'Total slots', value: total_slots },
                { label: 'Staff', value: staff_count },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was booked until today, whatever became of it. */
export function HistoryScreen({ go }: ScreenProps) {
  const [period, chips] = usePeriod('week', 'month', 'year');
  // At most 100 are asked for, while `total` counts all in the period.
  const history = useLoad(appointmentHistory, { period, limit: 100 });
  const { appointments: shown = [], total = 0 } = history.data ?? {};
  // With 100 of 130 loaded the search is switched off and a note gives both numbers. When
  // everything is there, `undefined` leaves the list to its own default.
  const isPart = shown.length < total;
  // The pill keeps the colour of its status but takes its text from the raw value, so
  // `in_progress` reads "in progress".
  return (
    <RecordList
      title="History"
      line={({ total }) => plural(total, 'appointment')}
      // Nobody is looked for in vain among a part of them.
      search={isPart ? false : undefined}
      below={isPart ? <Note>{`These are ${shown.length} of ${total}.`}</Note> : null}
      above={chips}
      load={history}
      rows={answer => answer.appointments}
      empty={['No appointments', `No appointment history for this ${period}.`]}
      row={({ id, client_name, date, time_start, service_name, status = 'booked' }) => ({
        key: id,
        title: client_name || 'No client',
        lines: [join(date, clock(time_start), service_name)],
        pill: { ...statusPill(status), text: status.replace('_', ' ') },
        onPress: () => go('appointment', { appointmentId: id }),
      })}
    />
  );
}
