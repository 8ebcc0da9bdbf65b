/*
 * Describes the container app to the kit, and a demo of one page beside it. The full app takes its
 * pages from `screens`, whereas the demo builds its own table around DashboardScreen.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';
import { DashboardScreen } from './today';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in' },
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

/** What a demo link opens: the first page alone, which leads nowhere. */
export const standalone: VerticalApp = {
  start: 'ct',
  staff: false,
  screens: {
    ct: {
      title: 'Today',
      menu: 'Today',
      for: 'work',
      // The page gets a `go` that does nothing, since the demo's table has no other page to open.
      screen: () => <DashboardScreen go={() => {}} />,
    },
  },
};
