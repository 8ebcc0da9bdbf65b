import type { ScreenTable } from '../../kit';
import { AttendantDetailScreen } from './attendant';
import { CloseDayScreen } from './closeDay';
import { CorrectionScreen, CorrectWashScreen } from './correction';
import { MoneyScreen } from './money';
import { OwedScreen } from './owed';
import { RecordScreen } from './record';
import { MANAGERS, SUPERVISORS } from './roles';
import { ServicesScreen } from './services';
import { TodayScreen } from './today';

export const screens: ScreenTable = {
  record: { title: 'Record', menu: 'Car wash', screen: RecordScreen },
  today: { title: 'Today', menu: 'Car wash', screen: TodayScreen },
  money: { title: 'Money', menu: 'Car wash', roles: SUPERVISORS, screen: MoneyScreen },
  owed: { title: 'Owed', menu: 'Car wash', roles: SUPERVISORS, screen: OwedScreen },
  attendant: {
    title: 'Attendant',
    parent: 'money',
    roles: SUPERVISORS,
    ids: ['staffId', 'staffName'],
    screen: AttendantDetailScreen,
  },
  'close-day': {
    title: 'Close the day',
    menu: 'Car wash',
    roles: SUPERVISORS,
    screen: CloseDayScreen,
  },
  correction: {
    title: 'Correct an entry',
    menu: 'Car wash',
    roles: MANAGERS,
    screen: CorrectionScreen,
  },
  'correct-wash': {
    title: 'Correct an entry',
    parent: 'correction',
    roles: MANAGERS,
    ids: ['washId'],
    screen: CorrectWashScreen,
  },
  services: { title: 'Services and prices', menu: 'Car wash', screen: ServicesScreen },
};
