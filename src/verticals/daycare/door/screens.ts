import type { ScreenTable } from '../../../kit';
import { DaycareAbsenceScreen } from './absence';
import { DaycareCheckinScreen } from './checkin';
import { DaycareCheckoutScreen, DaycareOverrideScreen } from './checkout';
import { DaycareMyRoomScreen } from './myRoom';
import { DaycareOnsiteScreen } from './onsite';
import { DaycareAttendanceRateScreen } from './rates';

export const doorScreens: ScreenTable = {
  'daycare-checkin': { title: 'Check in', menu: 'Door', screen: DaycareCheckinScreen },
  'daycare-checkout': { title: 'Check out', menu: 'Door', screen: DaycareCheckoutScreen },
  'daycare-onsite': { title: 'On site', menu: 'Door', screen: DaycareOnsiteScreen },
  'daycare-absence': { title: 'Absences', menu: 'Door', screen: DaycareAbsenceScreen },
  'daycare-overrides': { title: 'Pickup overrides', menu: 'Door', screen: DaycareOverrideScreen },
  'daycare-rates': {
    title: 'Attendance rates',
    menu: 'Door',
    screen: DaycareAttendanceRateScreen,
  },
  'daycare-my-room': { title: 'My room', menu: 'Care', screen: DaycareMyRoomScreen },
};
