/*
 * Lists the screens for visits and crews under the keys by which they are opened. A key is also
 * the name that `go` and `goInstead` use, so renaming 'visit', 'my-sites' or 'report-issue' here
 * means changing those calls too.
 */
import { type ScreenTable, section } from '../../../kit';
import {
  AttendanceScreen,
  CrewPerformanceScreen,
  MissedVisitsScreen,
  MyVisitsScreen,
  TodayVisitsScreen,
  VisitLogScreen,
} from './lists';
import { AssignCrewScreen, CrewsScreen, WeekScheduleScreen } from './plan';
import { MySitesScreen, ReportIssueScreen, VisitScreen } from './visit';

/**
 * Both sections are spread into one table, so a key used in both would keep the later entry.
 * 'visit' requires the visitId that its callers pass, while 'report-issue' also opens without one.
 */
export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    'my-sites': { title: 'My Sites Today', screen: MySitesScreen },
    'today-visits': { title: "Today's Visits", for: 'day', screen: TodayVisitsScreen },
    'week-schedule': { title: 'Week Schedule', for: 'day', screen: WeekScheduleScreen },
    visit: { title: 'Visit Details', parent: 'my-sites', ids: ['visitId'], screen: VisitScreen },
    'assign-crew': { title: 'Assign Crew', for: 'day', screen: AssignCrewScreen },
    'missed-visits': { title: 'Missed Visits', for: 'day', screen: MissedVisitsScreen },
    'report-issue': { title: 'Report Issue', optional: ['visitId'], screen: ReportIssueScreen },
    'my-visits': { title: 'My Visits', screen: MyVisitsScreen },
  }),
  ...section('Crews', 'day', {
    crews: { title: 'Crew & Roles', screen: CrewsScreen },
    attendance: { title: 'Attendance', screen: AttendanceScreen },
    'crew-performance': { title: 'Crew Performance', screen: CrewPerformanceScreen },
    'visit-log': { title: 'Visit Log', screen: VisitLogScreen },
  }),
};
