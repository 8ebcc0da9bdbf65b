/*
 * Describes the container app to the kit: its screens, first page, tabs and shortcuts. The demo
 * takes its screens, start and tabs from the same values, but leaves out `cta`, `search` and
 * `roleNote`.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'ct',
  cta: { label: 'Issue containers', target: 'ct-issue' },
  search: { label: 'Search a customer or container', target: 'ct-customers' },
  tabs: [
    { key: 'ct', label: 'Today' },
    { key: 'ct-issue', label: 'Issue' },
    { key: 'ct-return', label: 'Return' },
    { key: 'ct-out', label: 'Out' },
  ],
  roleNote: 'Staff issue and take back. Only the owner sees what is still out there.',
};

/** What a demo link opens. */
export const standalone: VerticalApp = { screens, start: app.start, tabs: app.tabs };
