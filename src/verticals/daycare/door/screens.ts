import { type ScreenTable, section } from '../../../kit';
import { DaycareAbsenceScreen } from './absence';
import { DaycareCheckinScreen } from './checkin';
import { DaycareCheckoutScreen, DaycareOverrideScreen } from './checkout';
import { DaycareMyRoomScreen } from './myRoom';
import { DaycareOnsiteScreen } from './onsite';
import { DaycareAttendanceRateScreen } from './rates';

export const doorScreens: ScreenTable = {
  ...section('Door', 'work', {
    'daycare-checkin': { title: 'Check in', screen: DaycareCheckinScreen },
    'daycare-checkout': { title: 'Check out', screen: DaycareCheckoutScreen },
    'daycare-onsite': { title: 'On site', screen: DaycareOnsiteScreen },
    'daycare-absence': { title: 'Absences', screen: DaycareAbsenceScreen },
    'daycare-overrides': {
      title: 'Pickup overrides',
      for: 'business',
      screen: DaycareOverrideScreen,
    },
    'daycare-rates': {
      title: 'Attendance rates',
      for: 'business',
      screen: DaycareAttendanceRateScreen,
    },
  }),
  ...section('Care', 'work', {
    'daycare-my-room': { title: 'My room', screen: DaycareMyRoomScreen },
  }),
};
