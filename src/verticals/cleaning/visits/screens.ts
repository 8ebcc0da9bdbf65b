import type { ScreenTable } from '../../../kit';
import { CREWS, PLANNERS } from '../roles';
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

const menu = 'Every day';

export const screens: ScreenTable = {
  'my-sites': { ...CREWS, title: 'My Sites Today', menu, screen: MySites },
  'today-visits': { ...PLANNERS, title: "Today's Visits", menu, screen: TodayVisits },
  'week-schedule': { ...PLANNERS, title: 'Week Schedule', menu, screen: WeekSchedule },
  visit: {
    ...CREWS,
    title: 'Visit Details',
    parent: 'my-sites',
    ids: ['visitId'],
    screen: VisitScreen,
  },
  'assign-crew': { ...PLANNERS, title: 'Assign Crew', menu, screen: AssignCrew },
  'missed-visits': { ...PLANNERS, title: 'Missed Visits', menu, screen: MissedVisits },
  'report-issue': {
    ...CREWS,
    title: 'Report Issue',
    menu,
    optional: ['visitId'],
    screen: ReportIssue,
  },
  'my-visits': { ...CREWS, title: 'My Visits', menu, screen: MyVisits },

  crews: { ...PLANNERS, title: 'Crews', menu: 'Crews', screen: Crews },
  attendance: { ...PLANNERS, title: 'Attendance', menu: 'Crews', screen: Attendance },
  'crew-performance': {
    ...PLANNERS,
    title: 'Crew Performance',
    menu: 'Crews',
    screen: CrewPerformance,
  },
  'visit-log': { ...PLANNERS, title: 'Visit Log', menu: 'Crews', screen: VisitLog },
};
