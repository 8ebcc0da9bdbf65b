import type { ScreenTable } from '../kit';
import { ExportScreen } from './exportScreen';
import { RejectedEntryScreen } from './offline/rejected';
import { TakingsScreen } from './takings';

export { staffIn } from './staffScreens';

/** Opens from the banner in every app. */
export const rejected = {
  title: 'Rejected entries',
  for: 'all',
  screen: RejectedEntryScreen,
} satisfies ScreenTable[string];

/** What only the owner of several kinds of business needs. */
export const together: ScreenTable = {
  'all-takings': {
    title: 'All takings',
    menu: 'Business',
    for: 'owner',
    screen: TakingsScreen,
  },
};

export const exporting = {
  title: 'Export',
  menu: 'Business',
  for: 'owner',
  screen: ExportScreen,
} satisfies ScreenTable[string];
