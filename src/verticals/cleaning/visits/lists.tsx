/*
 * Draws the visit lists and the two crew views, each as a RecordList fed by one load and told how
 * to turn a record into a row. The figures for today are counted from the loaded visits, while
 * those for a person's month and for attendance come ready from the server. Both crew views load
 * the same attendance call. The performance one sorts a copy by rate, leaving the loaded answer in
 * its own order, and counts a missing rate as 0: rates of 70, none and 95 come out as 95, 70, 0.
 */
import {
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  tw,
  useChoice,
  useLoad,
} from '../../../kit';
import { mood, useMonth, visitChip } from '../looks';
import {
  cleaningAttendance,
  cleaningLog,
  cleaningMissed,
  cleaningMyVisits,
  cleaningToday,
} from './calls';

/**
 * A duration of 0 is treated like a missing one: both give "-", while 45 gives "45 min".
 */
const minutes = (duration?: number) => (duration ? `${duration} min` : '-');

/** Every visit of the day, and how many are done. */
export const TodayVisitsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Today's Visits"
    load={useLoad(cleaningToday)}
    rows={answer => answer.visits}
    empty="No visits scheduled for today"
    head={({ visits = [] }) => {
      // Compares the status word exactly as the server sent it. With no visits it gives 0, so the
      // grid still draws.
      const count = (status: string) => visits.filter(one => one.status === status).length;
      // Just these two are counted, and the last tile takes what remains, so the three tiles add
      // up to the total. Of 10 visits with 6 done and 3 scheduled, 1 is left.
      const [done, pending] = [count('done'), count('scheduled')];
      return (
        <StatGrid
          stats={[
            { label: 'Total', value: visits.length },
            { label: 'Completed', value: done, tone: 'good' },
            { label: 'Pending', value: pending, tone: tw.blue600 },
            { label: 'Missed', value: visits.length - done - pending, tone: 'bad' },
          ]}
        />
      );
    }}
    row={one => ({
      key: one.id,
      lead: one.scheduled_time ?? '-',
      title: one.client_name,
      lines: [one.crew_name ?? 'Unassigned', one.duration ? minutes(one.duration) : undefined],
      pill: visitChip(one.status ?? 'scheduled'),
      // The opened screen gets the id as visitId, whereas the server calls name the same number
      // visit_id.
      onPress: () => go('visit', { visitId: one.id }),
    })}
  />
);

/** What the person who is signed in did in a month. */
export function MyVisitsScreen() {
  // The period is the load's argument and the steps are the controls above the list, so moving to
  // another month asks for that month's visits. A missing average reads "0m" in the grid, while a
  // row without a duration shows "-".
  const [period, steps] = useMonth();
  return (
    <RecordList
      title="My Visits"
      above={steps}
      load={useLoad(cleaningMyVisits, period)}
      rows={answer => answer.visits}
      empty="No visits this month"
      head={({ total = 0, completed = 0, missed = 0, avg_duration = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Total Visits', value: total },
            { label: 'Completed', value: completed },
            { label: 'Missed', value: missed },
            { label: 'Avg Duration', value: `${avg_duration}m` },
          ]}
        />
      )}
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [`${one.date} | ${minutes(one.duration)}`],
        pill: visitChip(one.status),
      })}
    />
  );
}

/**
 * The keys are compared and sent, and the labels are only shown. The word 'all' belongs to this
 * screen alone and is not sent to the server.
 */
const STATUSES = { all: 'All', done: 'Done', missed: 'Missed', scheduled: 'Scheduled' };

export function VisitLogScreen() {
  const [period, steps] = useMonth();
  const [status, chips] = useChoice('all', STATUSES);
  // Choosing 'all' becomes undefined, so no status narrows the log, while 'missed' passes through
  // unchanged.
  const filter = status === 'all' ? undefined : status;
  // Month, year and status are merged into one argument, so a change to either control makes a
  // different request. The line under the title counts the visits in the answer, and so follows
  // the chosen filter.
  return (
    <RecordList
      title="Visit Log"
      line={({ visits = [] }) => plural(visits.length, 'visit')}
      above={
        <>
          {steps}
          {chips}
        </>
      }
      load={useLoad(cleaningLog, { ...period, status: filter })}
      rows={answer => answer.visits}
      empty="No visits found"
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [`${one.date} | ${one.crew_name ?? 'Unassigned'} | ${minutes(one.duration)}`],
        pill: visitChip(one.status),
      })}
    />
  );
}

/**
 * An empty list is good news here, hence its good tone. The reason gets a line only when there is
 * one, and a visit without a crew reads "Unassigned".
 */
export const MissedVisitsScreen = () => (
  <RecordList
    title="Missed Visits"
    line={({ visits = [] }) => plural(visits.length, 'missed visit')}
    load={useLoad(cleaningMissed)}
    rows={answer => answer.visits}
    empty="No missed visits!"
    emptyTone="good"
    row={one => ({
      key: one.id,
      title: one.client_name,
      lines: [
        `${one.service_name ?? '-'} | ${one.crew_name ?? 'Unassigned'}`,
        one.reason && `Reason: ${one.reason}`,
      ],
      right: one.date,
      rightTone: 'bad',
    })}
  />
);

/** How many of the visits that were due took place, crew by crew. */
export const AttendanceScreen = () => (
  <RecordList
    title="Attendance"
    load={useLoad(cleaningAttendance)}
    rows={answer => answer.crews}
    empty="No crew data"
    section={() => 'By Crew'}
    head={({ stats: { total_scheduled, total_completed, total_missed, overall_rate } = {} }) => (
      <StatGrid
        stats={[
          { label: 'Scheduled', value: total_scheduled ?? 0 },
          { label: 'Completed', value: total_completed ?? 0, tone: 'good' },
          { label: 'Missed', value: total_missed ?? 0, tone: 'bad' },
          { label: 'Rate', value: `${overall_rate ?? 0}%`, tone: mood(overall_rate) },
        ]}
      />
    )}
    row={({ scheduled = 0, completed = 0, missed = 0, avg_duration = 0, ...one }) => ({
      key: one.crew_id,
      title: one.crew_name,
      lines: [
        `Scheduled ${scheduled} · Done ${completed} · Missed ${missed}`,
        `Avg Min ${avg_duration}`,
      ],
      right: `${one.rate ?? 0}%`,
      rightTone: mood(one.rate),
    })}
  />
);

/** The crews, best first. */
export const CrewPerformanceScreen = () => (
  <RecordList
    title="Crew Performance"
    line="Completion rates and average visit duration by crew"
    load={useLoad(cleaningAttendance)}
    rows={({ crews = [] }) => [...crews].sort((a, b) => (b.rate ?? 0) - (a.rate ?? 0))}
    empty="No crew performance data"
    row={({ rate = 0, scheduled = 0, completed = 0, missed = 0, avg_duration = 0, ...one }, i) => ({
      key: one.crew_id,
      lead: `#${i + 1}`,
      title: one.crew_name,
      lines: [
        `Scheduled ${scheduled} · Completed ${completed} · Missed ${missed}`,
        `Avg Duration ${avg_duration}m`,
      ],
      share: rate,
      shareTone: mood(rate),
      right: `${rate}%`,
      rightTone: mood(rate),
    })}
  />
);
