/*
 * Builds the table that ties a screen's key to its title and component. The keys are what other
 * screens pass to go and goInstead, as with today or correct-wash, so a renamed key has to change
 * there too.
 */
import { type ScreenTable, section } from '../../kit';
import { AttendantDetailScreen } from './attendant';
import { CloseDayScreen } from './closeDay';
import { CorrectionScreen, CorrectWashScreen } from './correction';
import { MoneyScreen } from './money';
import { OwedScreen } from './owed';
import { RecordScreen } from './record';
import { ServicesScreen } from './services';
import { TodayScreen } from './today';

/**
 * The two entries with a parent list under ids the values their screens need, by the names the
 * callers pass: washId for a correction, staffId and staffName for an attendant.
 */
export const screens: ScreenTable = section('Car wash', 'day', {
  record: { title: 'Record', for: 'work', screen: RecordScreen },
  today: { title: 'Today', for: 'work', screen: TodayScreen },
  money: { title: 'Money', screen: MoneyScreen },
  owed: { title: 'Owed', screen: OwedScreen },
  'close-day': { title: 'Close the day', screen: CloseDayScreen },
  correction: { title: 'Correct an entry', for: 'business', screen: CorrectionScreen },
  services: { title: 'Services and prices', for: 'work', screen: ServicesScreen },
  attendant: {
    title: 'Attendant',
    parent: 'money',
    ids: ['staffId', 'staffName'],
    screen: AttendantDetailScreen,
  },
  'correct-wash': {
    title: 'Correct an entry',
    parent: 'correction',
    for: 'business',
    ids: ['washId'],
    screen: CorrectWashScreen,
  },
});
