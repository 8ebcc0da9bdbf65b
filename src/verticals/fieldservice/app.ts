import type { VerticalApp } from '../../kit';
import { screens } from './screens';

/** What a business opens that sends technicians out and does nothing else. */
export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Team' },
  start: 'Dashboard',
  open: ['Jobs', 'Customers', 'Money', 'Parts', 'Team', 'Reports', 'Business'],
  cta: { label: 'Record a Job', target: 'RecordJob' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'Board', label: 'Jobs' },
    { key: 'Dispatch', label: 'Dispatch' },
    { key: 'MyJobs', label: 'My jobs' },
  ],
};
