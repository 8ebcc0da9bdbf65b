/*
 * Builds the one table that ties the key of a screen to its title and component. Related screens
 * go through `section` together, with a heading and a second value such as 'work', 'day' or
 * 'business', and the results are spread into a single flat object. An entry can add its own
 * `for`, and a detail screen also names its parent and the ids it needs. The imports are static,
 * so loading this table loads the modules of the screens in it, and a new screen needs both an
 * import and an entry here.
 */
import { type ScreenTable, section } from '../../kit';
import { CalendarScreen } from './bookings/calendar';
import { CreateBookingScreen } from './bookings/create';
import { CurrentGuestsScreen, GuestDetailScreen, GuestHistoryScreen } from './bookings/guests';
import {
  AllBookingsScreen,
  ArrivalsScreen,
  DeparturesScreen,
  DepositsScreen,
  NoShowsScreen,
} from './bookings/lists';
import { RoomBoardScreen } from './desk/board';
import { CheckinScreen, CheckoutScreen } from './desk/moves';
import { DashboardScreen } from './desk/today';
import { CloseDayScreen, DailyTakingsScreen, SettleOwedScreen } from './money/day';
import {
  OccupancyScreen,
  OtaCommissionsScreen,
  RevenueByChannelScreen,
  RevenueByRoomScreen,
  StaffPayScreen,
} from './money/earnings';
import { OwnerStatementScreen, ProfitLossScreen, RecordExpenseScreen } from './money/profit';
import { RevparScreen } from './revpar';
import { RoomDetailScreen } from './rooms/detail';
import { CleaningCostScreen, MaintenanceScreen, MarkCleanScreen } from './rooms/upkeep';
import { OtaChannelsScreen } from './setup/channels';
import {
  BusinessProfileScreen,
  CleaningRulesScreen,
  RoomTypesScreen,
  SeasonsScreen,
  SettingsScreen,
} from './setup/house';
import { StaffScreen } from './setup/staff';

/**
 * The sections end up in one object, so a key that occurs in two of them survives once, with the
 * later entry winning and no error at run time. The names in `ids` have to match the props of the
 * screen: 'roomId' here is the `roomId` that `RoomDetailScreen` sends to its load, so renaming one
 * means renaming the other. An entry's `for` can differ from the value of its section: 'bnb-owed'
 * has 'work' inside a 'day' section, and 'bnb-staff' has 'owner' inside a 'work' section, the same
 * value that the staff calls carry in setup/calls.ts.
 */
export const screens: ScreenTable = {
  ...section('Front desk', 'work', {
    bnb: { title: 'Today', screen: DashboardScreen },
    'bnb-checkin': { title: 'Check in', screen: CheckinScreen },
    'bnb-checkout': { title: 'Check out', screen: CheckoutScreen },
    'bnb-book': { title: 'New booking', screen: CreateBookingScreen },
    'bnb-board': { title: 'Rooms', screen: RoomBoardScreen },
    'bnb-room-detail': {
      title: 'Room',
      parent: 'bnb-board',
      ids: ['roomId'],
      screen: RoomDetailScreen,
    },
    'bnb-clean': { title: 'Housekeeping', screen: MarkCleanScreen },
    'bnb-maintenance': { title: 'Maintenance', screen: MaintenanceScreen },
  }),
  ...section('Bookings', 'work', {
    'bnb-bookings': { title: 'All bookings', screen: AllBookingsScreen },
    'bnb-calendar': { title: 'Calendar', screen: CalendarScreen },
    'bnb-arrivals': { title: "Today's arrivals", screen: ArrivalsScreen },
    'bnb-departures': { title: "Today's departures", screen: DeparturesScreen },
    'bnb-noshows': { title: 'No-shows', screen: NoShowsScreen },
  }),
  ...section('Guests', 'work', {
    'bnb-guests': { title: 'Current guests', screen: CurrentGuestsScreen },
    'bnb-guest-detail': {
      title: 'Guest',
      parent: 'bnb-guests',
      ids: ['guestId'],
      screen: GuestDetailScreen,
    },
    'bnb-guest-history': { title: 'Guest history', screen: GuestHistoryScreen },
  }),
  ...section('Money', 'day', {
    'bnb-money': { title: 'Daily takings', screen: DailyTakingsScreen },
    'bnb-owed': { title: 'Unpaid guests', for: 'work', screen: SettleOwedScreen },
    'bnb-deposits': { title: 'Deposits held', for: 'work', screen: DepositsScreen },
    'bnb-expense': { title: 'Record expense', for: 'work', screen: RecordExpenseScreen },
    'bnb-close': { title: 'Close the day', screen: CloseDayScreen },
  }),
  ...section('Reports', 'business', {
    'bnb-revpar': { title: 'RevPAR', screen: RevparScreen },
    'bnb-occupancy': { title: 'Occupancy', for: 'work', screen: OccupancyScreen },
    'bnb-room-revenue': { title: 'Revenue by room', screen: RevenueByRoomScreen },
    'bnb-channel-revenue': { title: 'Revenue by channel', screen: RevenueByChannelScreen },
    'bnb-commissions': { title: 'OTA commissions', screen: OtaCommissionsScreen },
    'bnb-cleaning-cost': { title: 'Cleaning cost', screen: CleaningCostScreen },
    'bnb-staff-pay': { title: 'Staff pay', screen: StaffPayScreen },
    'bnb-profit': { title: 'Profit & loss', screen: ProfitLossScreen },
    'bnb-statement': { title: 'Owner statement', screen: OwnerStatementScreen },
  }),
  ...section('Set-up', 'work', {
    'bnb-room-types': { title: 'Room types & rates', screen: RoomTypesScreen },
    'bnb-seasons': { title: 'Seasons', screen: SeasonsScreen },
    'bnb-cleaning-rules': { title: 'Cleaning rules', screen: CleaningRulesScreen },
    'bnb-channels': { title: 'OTA channels', screen: OtaChannelsScreen },
    'bnb-staff': { title: 'Staff', for: 'owner', screen: StaffScreen },
    'bnb-profile': { title: 'Business profile', screen: BusinessProfileScreen },
    'bnb-settings': { title: 'Business settings', screen: SettingsScreen },
  }),
};
