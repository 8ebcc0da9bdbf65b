/*
 * Registers five workshop screens under the "Jobs" section, each by the key it is opened with.
 * Only rework names an optional parameter, order_id; the others declare none.
 */
import { type ScreenTable, section } from '../../../kit';
import { DueScreen } from './due';
import { JobsScreen, MyJobsScreen, OverdueScreen } from './jobs';
import { ReworkScreen } from './rework';

export const workshopScreens: ScreenTable = section('Jobs', 'work', {
  due: { title: 'Due today', screen: DueScreen },
  jobs: { title: 'Jobs', screen: JobsScreen },
  'my-jobs': { title: 'My jobs', screen: MyJobsScreen },
  overdue: { title: 'Overdue jobs', screen: OverdueScreen },
  rework: { title: 'Rework', optional: ['order_id'], screen: ReworkScreen },
});
