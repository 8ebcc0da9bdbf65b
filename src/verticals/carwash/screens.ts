import type { ScreenTable } from '../../kit';
import { RecordScreen } from './record';
import { TodayScreen } from './today';

export const screens: ScreenTable = {
  record: { title: 'Record', menu: 'Car wash', screen: RecordScreen },
  today: { title: 'Today', menu: 'Car wash', screen: TodayScreen },
};
