import { type ScreenTable, section } from '../../kit';
import { BnbCalendarScreen } from './bookings/calendar';
import { BnbCreateBookingScreen } from './bookings/create';
import {
  BnbCurrentGuestsScreen,
  BnbGuestDetailScreen,
  BnbGuestHistoryScreen,
} from './bookings/guests';
import {
  BnbAllBookingsScreen,
  BnbArrivalsScreen,
  BnbDeparturesScreen,
  BnbDepositsScreen,
  BnbNoShowsScreen,
} from './bookings/lists';
import { BnbRoomBoardScreen } from './desk/board';
import { BnbCheckinScreen, BnbCheckoutScreen } from './desk/moves';
import { BnbDashboardScreen } from './desk/today';
import { BnbCloseDayScreen, BnbDailyTakingsScreen, BnbSettleOwedScreen } from './money/day';
import {
  BnbOccupancyScreen,
  BnbOtaCommissionsScreen,
  BnbRevenueByChannelScreen,
  BnbRevenueByRoomScreen,
  BnbStaffPayScreen,
} from './money/earnings';
import {
  BnbOwnerStatementScreen,
  BnbProfitLossScreen,
  BnbRecordExpenseScreen,
} from './money/profit';
import { BnbRevparScreen } from './revpar';
import { BnbRoomDetailScreen } from './rooms/detail';
import { BnbCleaningCostScreen, BnbMaintenanceScreen, BnbMarkCleanScreen } from './rooms/upkeep';
import { BnbOtaChannelsScreen } from './setup/channels';
import {
  BnbBusinessProfileScreen,
  BnbCleaningRulesScreen,
  BnbRoomTypesScreen,
  BnbSeasonsScreen,
  BnbSettingsScreen,
} from './setup/house';
import { BnbStaffScreen } from './setup/staff';

export const screens: ScreenTable = {
  ...section('Front desk', 'work', {
    bnb: { title: 'Today', screen: BnbDashboardScreen },
    'bnb-checkin': { title: 'Check in', screen: BnbCheckinScreen },
    'bnb-checkout': { title: 'Check out', screen: BnbCheckoutScreen },
    'bnb-book': { title: 'New booking', screen: BnbCreateBookingScreen },
    'bnb-board': { title: 'Rooms', screen: BnbRoomBoardScreen },
    'bnb-room-detail': {
      title: 'Room',
      parent: 'bnb-board',
      ids: ['roomId'],
      screen: BnbRoomDetailScreen,
    },
    'bnb-clean': { title: 'Housekeeping', screen: BnbMarkCleanScreen },
    'bnb-maintenance': { title: 'Maintenance', screen: BnbMaintenanceScreen },
  }),
  ...section('Bookings', 'work', {
    'bnb-bookings': { title: 'All bookings', screen: BnbAllBookingsScreen },
    'bnb-calendar': { title: 'Calendar', screen: BnbCalendarScreen },
    'bnb-arrivals': { title: "Today's arrivals", screen: BnbArrivalsScreen },
    'bnb-departures': { title: "Today's departures", screen: BnbDeparturesScreen },
    'bnb-noshows': { title: 'No-shows', for: 'business', screen: BnbNoShowsScreen },
  }),
  ...section('Guests', 'work', {
    'bnb-guests': { title: 'Current guests', screen: BnbCurrentGuestsScreen },
    'bnb-guest-detail': {
      title: 'Guest',
      parent: 'bnb-guests',
      ids: ['guestId'],
      screen: BnbGuestDetailScreen,
    },
    'bnb-guest-history': { title: 'Guest history', screen: BnbGuestHistoryScreen },
  }),
  ...section('Money', 'day', {
    'bnb-money': { title: 'Daily takings', screen: BnbDailyTakingsScreen },
    'bnb-owed': { title: 'Unpaid guests', screen: BnbSettleOwedScreen },
    'bnb-deposits': { title: 'Deposits held', screen: BnbDepositsScreen },
    'bnb-expense': { title: 'Record expense', for: 'work', screen: BnbRecordExpenseScreen },
    'bnb-close': { title: 'Close the day', screen: BnbCloseDayScreen },
  }),
  ...section('Reports', 'business', {
    'bnb-revpar': { title: 'RevPAR', screen: BnbRevparScreen },
    'bnb-occupancy': { title: 'Occupancy', screen: BnbOccupancyScreen },
    'bnb-room-revenue': { title: 'Revenue by room', screen: BnbRevenueByRoomScreen },
    'bnb-channel-revenue': { title: 'Revenue by channel', screen: BnbRevenueByChannelScreen },
    'bnb-commissions': { title: 'OTA commissions', screen: BnbOtaCommissionsScreen },
    'bnb-cleaning-cost': { title: 'Cleaning cost', screen: BnbCleaningCostScreen },
    'bnb-staff-pay': { title: 'Staff pay', screen: BnbStaffPayScreen },
    'bnb-profit': { title: 'Profit & loss', screen: BnbProfitLossScreen },
    'bnb-statement': { title: 'Owner statement', screen: BnbOwnerStatementScreen },
  }),
  ...section('Set-up', 'business', {
    'bnb-room-types': { title: 'Room types & rates', screen: BnbRoomTypesScreen },
    'bnb-seasons': { title: 'Seasons', screen: BnbSeasonsScreen },
    'bnb-cleaning-rules': { title: 'Cleaning rules', screen: BnbCleaningRulesScreen },
    'bnb-channels': { title: 'OTA channels', screen: BnbOtaChannelsScreen },
    'bnb-staff': { title: 'Staff', for: 'owner', screen: BnbStaffScreen },
    'bnb-profile': { title: 'Business profile', screen: BnbBusinessProfileScreen },
    'bnb-settings': { title: 'Business settings', screen: BnbSettingsScreen },
  }),
};
