import { type ScreenTable, section } from '../../kit';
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
  ...section('Car wash', undefined, {
    record: { title: 'Record', screen: RecordScreen },
    today: { title: 'Today', screen: TodayScreen },
    money: { title: 'Money', roles: SUPERVISORS, screen: MoneyScreen },
    owed: { title: 'Owed', roles: SUPERVISORS, screen: OwedScreen },
    'close-day': { title: 'Close the day', roles: SUPERVISORS, screen: CloseDayScreen },
    correction: { title: 'Correct an entry', roles: MANAGERS, screen: CorrectionScreen },
    services: { title: 'Services and prices', screen: ServicesScreen },
  }),
  attendant: {
    title: 'Attendant',
    parent: 'money',
    roles: SUPERVISORS,
    ids: ['staffId', 'staffName'],
    screen: AttendantDetailScreen,
  },
  'correct-wash': {
    title: 'Correct an entry',
    parent: 'correction',
    roles: MANAGERS,
    ids: ['washId'],
    screen: CorrectWashScreen,
  },
};
