import type { ScreenTable } from '../../../kit';
import { DueScreen } from './due';
import { JobsScreen, MyJobsScreen, OverdueScreen } from './jobs';
import { ReworkScreen } from './rework';

export const workshopScreens: ScreenTable = {
  due: { title: 'Due today', menu: 'Jobs', screen: DueScreen },
  jobs: { title: 'Jobs', menu: 'Jobs', screen: JobsScreen },
  'my-jobs': { title: 'My jobs', menu: 'Jobs', screen: MyJobsScreen },
  overdue: { title: 'Overdue jobs', menu: 'Jobs', screen: OverdueScreen },
  rework: { title: 'Rework', menu: 'Jobs', optional: ['order_id'], screen: ReworkScreen },
};
