import type { ScreenTable } from '../kit';
import { ExportScreen } from './exportScreen';
import { RejectedEntryScreen } from './offline/rejected';
import { staffScreens } from './staffScreens';

export { staffIn } from './staffScreens';

/** Opens from the banner in every app. */
export const rejected = {
  title: 'Rejected entries',
  for: 'all',
  screen: RejectedEntryScreen,
} satisfies ScreenTable[string];

/** What the owner finds in the host shell whatever the business does. */
export const screens: ScreenTable = {
  ...staffScreens,
  rejected,
  export: { title: 'Export', menu: 'Business', for: 'owner', screen: ExportScreen },
};
