import type { ScreenTable } from '../kit';
import { ExportScreen } from './exportScreen';
import { staffScreens } from './staffScreens';

export { staffScreens };

/** What the owner finds in the host shell whatever the business does. */
export const screens: ScreenTable = {
  ...staffScreens,
  export: { title: 'Export', menu: 'Business', roles: ['owner'], screen: ExportScreen },
};
