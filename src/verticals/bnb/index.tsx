import type { VerticalApp } from '../../kit';
import { BnbDashboardScreen } from './desk/today';

export { screens } from './screens';

/** What a demo link opens: tonight's figures alone. */
export const app: VerticalApp = {
  start: 'today',
  screens: {
    today: { title: 'Today', menu: 'Front desk', screen: () => <BnbDashboardScreen /> },
  },
};
