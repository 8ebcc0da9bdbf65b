/*
 * Registers the screens of the door and of the teacher's room, under two headings. Both sections
 * are spread into one table, so a key must not occur in both.
 */
import { type ScreenTable, section } from '../../../kit';
import { AbsenceScreen } from './absence';
import { CheckinScreen } from './checkin';
import { CheckoutScreen, OverrideScreen } from './checkout';
import { MyRoomScreen } from './myRoom';
import { OnsiteScreen } from './onsite';
import { AttendanceRateScreen } from './rates';

/**
 * Other screens navigate by these keys: the dashboard goes to daycare-onsite, and enrolment may
 * end at daycare-checkin. A key that is renamed here must be renamed there.
 */
export const doorScreens: ScreenTable = {
  ...section('Door', 'work', {
    'daycare-checkin': { title: 'Check in', screen: CheckinScreen },
    'daycare-checkout': { title: 'Check out', screen: CheckoutScreen },
    'daycare-onsite': { title: 'On site', screen: OnsiteScreen },
    'daycare-absence': { title: 'Absences', screen: AbsenceScreen },
    'daycare-overrides': {
      title: 'Pickup overrides',
      for: 'business',
      screen: OverrideScreen,
    },
    'daycare-rates': {
      title: 'Attendance rates',
      for: 'business',
      screen: AttendanceRateScreen,
    },
  }),
  ...section('Care', 'work', {
    'daycare-my-room': { title: 'My room', screen: MyRoomScreen },
  }),
};
