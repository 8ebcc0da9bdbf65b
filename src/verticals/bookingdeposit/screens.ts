import { type ScreenTable, section } from '../../kit';
import { NewBookingScreen } from './book';
import { BookingScreen } from './booking';
import { CustomerListScreen, CustomerScreen, RepeatCustomersScreen } from './customers';
import { ItemsListScreen, ServicesListScreen, StockOnHandScreen } from './items';
import {
  CalendarScreen,
  CancelledScreen,
  DayBookingsScreen,
  PastBookingsScreen,
  TodayBookingsScreen,
  UpcomingScreen,
} from './lists';
import { RecordDepositScreen, RecordPaymentScreen } from './money';
import {
  BookingReportScreen,
  CancellationLogScreen,
  CustomerReportScreen,
  DepositReportScreen,
  MoneyReportScreen,
  SettingsScreen,
} from './office';
import {
  DailyTakingsScreen,
  DashboardScreen,
  DepositsHeldScreen,
  OutstandingScreen,
  VarianceScreen,
} from './overview';

export const screens: ScreenTable = {
  ...section('Bookings', 'work', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    'new-booking': { title: 'New Booking', parent: 'dashboard', screen: NewBookingScreen },
    calendar: { title: 'Calendar', screen: CalendarScreen },
    'calendar-day': { title: 'Day', parent: 'calendar', ids: ['date'], screen: DayBookingsScreen },
    'today-bookings': { title: "Today's Bookings", screen: TodayBookingsScreen },
    upcoming: { title: 'Upcoming', screen: UpcomingScreen },
    past: { title: 'Past Bookings', screen: PastBookingsScreen },
    cancelled: { title: 'Cancelled', screen: CancelledScreen },
    booking: { title: 'Booking', parent: 'upcoming', ids: ['bookingId'], screen: BookingScreen },
  }),
  ...section('Money', 'day', {
    'record-deposit': {
      title: 'Record Deposit',
      for: 'work',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordDepositScreen,
    },
    'record-payment': {
      title: 'Record Payment',
      for: 'work',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordPaymentScreen,
    },
    takings: { title: 'Daily Takings', screen: DailyTakingsScreen },
    'deposits-held': { title: 'Deposits Held', screen: DepositsHeldScreen },
    outstanding: { title: 'Outstanding', screen: OutstandingScreen },
    variance: { title: 'Variance', for: 'business', screen: VarianceScreen },
    'cancellation-log': { title: 'Cancellations', for: 'business', screen: CancellationLogScreen },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomerListScreen },
    'repeat-customers': { title: 'Repeat Customers', screen: RepeatCustomersScreen },
    customer: {
      title: 'Customer',
      parent: 'customers',
      ids: ['customerId'],
      screen: CustomerScreen,
    },
  }),
  ...section('Items', 'work', {
    items: { title: 'Items', screen: ItemsListScreen },
    stock: { title: 'Stock on Hand', screen: StockOnHandScreen },
    'services-prices': {
      title: 'Services & Prices',
      for: 'business',
      screen: ServicesListScreen,
    },
  }),
  ...section('Reports', 'business', {
    'booking-report': { title: 'Booking Report', screen: BookingReportScreen },
    'deposit-report': { title: 'Deposit Report', screen: DepositReportScreen },
    'money-report': { title: 'Money Report', screen: MoneyReportScreen },
    'customer-report': { title: 'Customer Report', screen: CustomerReportScreen },
  }),
  ...section('Business', 'business', {
    settings: { title: 'Settings', screen: SettingsScreen },
  }),
};
