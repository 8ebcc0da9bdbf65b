/*
 * Describes two screens for the apps' screen tables.
 */
import type { ScreenTable } from '../kit';
import { ExportScreen } from './exportScreen';
import { RejectedEntryScreen } from './offline/rejected';

export { staffIn } from './staffScreens';

/** Opens from the banner in every app. */
export const rejected = {
  title: 'Rejected entries',
  for: 'all',
  screen: RejectedEntryScreen,
} satisfies ScreenTable[string];

/**
 * Has a place in the menu, unlike the rejected entries, and is for the owner only.
 */
export const exporting = {
  title: 'Export',
  menu: 'Business',
  for: 'owner',
  screen: ExportScreen,
} satisfies ScreenTable[string];
