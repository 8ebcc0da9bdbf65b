import { type ScreenTable, section } from '../../../kit';
import {
  Attendance,
  CrewPerformance,
  MissedVisits,
  MyVisits,
  TodayVisits,
  VisitLog,
} from './lists';
import { AssignCrew, Crews, WeekSchedule } from './plan';
import { MySites, ReportIssue, VisitScreen } from './visit';

export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    'my-sites': { title: 'My Sites Today', screen: MySites },
    'today-visits': { title: "Today's Visits", for: 'day', screen: TodayVisits },
    'week-schedule': { title: 'Week Schedule', for: 'day', screen: WeekSchedule },
    visit: { title: 'Visit Details', parent: 'my-sites', ids: ['visitId'], screen: VisitScreen },
    'assign-crew': { title: 'Assign Crew', for: 'day', screen: AssignCrew },
    'missed-visits': { title: 'Missed Visits', for: 'day', screen: MissedVisits },
    'report-issue': { title: 'Report Issue', optional: ['visitId'], screen: ReportIssue },
    'my-visits': { title: 'My Visits', screen: MyVisits },
  }),
  ...section('Crews', 'day', {
    crews: { title: 'Crew & Roles', screen: Crews },
    attendance: { title: 'Attendance', screen: Attendance },
    'crew-performance': { title: 'Crew Performance', screen: CrewPerformance },
    'visit-log': { title: 'Visit Log', screen: VisitLog },
  }),
};
