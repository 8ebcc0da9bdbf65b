/*
 * Shows how today stands and, in the diary, the appointments of a chosen day. Both screens load
 * their data with `useLoad` and lead on through `go`, to one appointment by its id or to the
 * booking screen. The diary is split in two: the outer component only holds a counter, and `Day`
 * holds the date, so that the outer one can start `Day` afresh.
 */
import { useState } from 'react';
import {
  Button,
  ButtonRow,
  formatDay,
  join,
  Link,
  Loaded,
  Note,
  Page,
  plural,
  Rows,
  type ScreenProps,
  StatGrid,
  titled,
  today,
  tw,
  useLoad,
  useStep,
} from '../../kit';
import { appointmentDashboard, appointmentDiary } from './calls';
import { clock24, longDay, span, statusPill } from './looks';

/** How the day stands, and who comes next. */
export function DashboardScreen({ go }: ScreenProps) {
  const dashboard = useLoad(appointmentDashboard);
  // The heading is drawn outside `Loaded`, also while there is no data yet. The empty object keeps
  // the destructuring from throwing, and the line reads 'Today' until a date is there.
  const { date } = dashboard.data ?? {};
  return (
    <Page
      title="Dashboard"
      line={date ? formatDay(date, { weekday: 'long', day: 'numeric', month: 'long' }) : 'Today'}
    >
      <Loaded load={dashboard}>
        {({
          today_count = 0,
          completed = 0,
          upcoming = 0,
          no_shows = 0,
          next_appointment: next,
        }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Today', value: today_count },
                { label: 'Done', value: completed, tone: 'good' },
                { label: 'Upcoming', value: upcoming, tone: tw.blue500 },
                { label: 'No-shows', value: no_shows, tone: 'bad' },
              ]}
            />
            {next ? (
              <Rows
                label="Next appointment"
                rows={[
                  {
                    over: clock24(next.time_start),
                    title: next.client_name || 'No client',
                    lines: [next.service_name],
                    onPress: () => go('appointment', { appointmentId: next.id }),
                  },
                ]}
              />
            ) : null}
            {today_count ? null : (
              <Note>No appointments today. Book your first appointment to get started.</Note>
            )}
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button label="Book now" onPress={() => go('book')} />
        <Button secondary label="View diary" onPress={() => go('diary')} />
      </ButtonRow>
    </Page>
  );
}

/** One day, provider by provider. */
export function DiaryScreen(props: ScreenProps) {
  // The counter is the `key` of `Day`. Going from 0 to 1 makes React drop the old `Day` with its
  // stepped date and mount a new one, which is how the "Today" link returns to the start. The
  // number itself means nothing.
  const [returns, setReturns] = useState(0);
  return <Day {...props} key={returns} onToday={() => setReturns(returns + 1)} />;
}

function Day({ go, onToday }: ScreenProps & { onToday: () => void }) {
  const [date, steps] = useStep('day');
  // The date is part of what is asked for, so a step to another day needs another load.
  const diary = useLoad(appointmentDiary, { date });
  // `count` is undefined until the diary is there. The heading tests for exactly that, so a day
  // with 0 appointments still gets its count, while the body below treats 0 as empty and shows the
  // note in place of the providers.
  const { appointment_count: count } = diary.data ?? {};
  // "+ Book" hands the shown date on only when it is not today. "Walk-in" passes no date at all,
  // whichever day is on show, since that client is there now.
  return (
    <Page
      title="Diary"
      line={join(longDay(date), count !== undefined && plural(count, 'appointment'))}
    >
      {steps}
      {date === today() ? null : <Link label="Today" onPress={onToday} />}
      <ButtonRow>
        <Button small label="+ Book" onPress={() => go('book', date === today() ? {} : { date })} />
        <Button small secondary label="Walk-in" onPress={() => go('book')} />
      </ButtonRow>
      <Loaded load={diary}>
        {({ providers = [] }) =>
          count ? (
            providers.map(({ id, name, appointments = [] }) => (
              <Rows
                key={id}
                label={`${name || '?'} · ${appointments.length}`}
                rows={appointments.map(one => ({
                  key: one.id,
                  over: span(one.time_start, one.time_end),
                  title: one.client_name || 'No client',
                  lines: [`${one.service_name} · ${one.duration}m`],
                  pill: { ...statusPill(one.status), text: titled(one.status) },
                  onPress: () => go('appointment', { appointmentId: one.id }),
                }))}
              />
            ))
          ) : (
            <Note>No appointments. Tap "Book" to schedule one.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
