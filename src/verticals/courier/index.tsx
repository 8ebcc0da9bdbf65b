import type { VerticalApp } from '../../kit';
import { CourierTodayScreen } from './today';

export { screens } from './screens';

/** What a demo link opens: today's parcels alone. */
export const app: VerticalApp = {
  start: 'today',
  screens: {
    today: {
      title: "Today's parcels",
      menu: 'Parcels',
      for: 'work',
      screen: () => <CourierTodayScreen />,
    },
  },
};
