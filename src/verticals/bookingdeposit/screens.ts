/*
 * Maps each screen key to its title and component, grouped into sections that are spread into one
 * flat table. The keys are what the screens pass to go, so renaming one means changing its callers
 * as well. The ids of an entry carry the names of props that its component takes. Entries may
 * share a component, as the settings ones do: six keys open the same page and differ in title
 * alone.
 */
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

/** All of these open the one page of settings. */
const settings = (title: string) => ({ title, screen: SettingsScreen });

/**
 * Since the sections are spread into one object, a key must be unique across all of them; a later
 * one would silently replace an earlier one. parent names another key of this table, such as
 * 'customers' for 'customer'. ids lists what the opener has to give: go('customer', { customerId:
 * 5 }) fits ids: ['customerId'] and the prop of CustomerScreen. bookingId is optional for the two
 * payment screens, which offer a choice of booking without it. takings and variance carry a for of
 * their own inside a 'work' section.
 */
export const screens: ScreenTable = {
  ...section('Overview', 'work', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
  }),
  ...section('Bookings', 'work', {
    calendar: { title: 'Calendar', screen: CalendarScreen },
    'calendar-day': { title: 'Day', parent: 'calendar', ids: ['date'], screen: DayBookingsScreen },
    'new-booking': { title: 'New Booking', parent: 'dashboard', screen: NewBookingScreen },
    'today-bookings': { title: "Today's Bookings", screen: TodayBookingsScreen },
    upcoming: { title: 'Upcoming', screen: UpcomingScreen },
    past: { title: 'Past Bookings', screen: PastBookingsScreen },
    cancelled: { title: 'Cancelled', screen: CancelledScreen },
    booking: { title: 'Booking', parent: 'upcoming', ids: ['bookingId'], screen: BookingScreen },
  }),
  ...section('Money', 'work', {
    'deposits-held': { title: 'Deposits Held', screen: DepositsHeldScreen },
    'record-deposit': {
      title: 'Record Deposit',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordDepositScreen,
    },
    'record-payment': {
      title: 'Record Payment',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordPaymentScreen,
    },
    takings: { title: 'Daily Takings', for: 'day', screen: DailyTakingsScreen },
    outstanding: { title: 'Outstanding', screen: OutstandingScreen },
    variance: { title: 'Variance', for: 'business', screen: VarianceScreen },
    'cancellation-log': { title: 'Cancellations', screen: CancellationLogScreen },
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
  }),
  ...section('Reports', 'business', {
    'booking-report': { title: 'Booking Report', screen: BookingReportScreen },
    'deposit-report': { title: 'Deposit Report', screen: DepositReportScreen },
    'money-report': { title: 'Money Report', screen: MoneyReportScreen },
    'customer-report': { title: 'Customer Report', screen: CustomerReportScreen },
  }),
  ...section('Settings', 'work', {
    'services-prices': { title: 'Services & Prices', screen: ServicesListScreen },
    'mode-setup': settings('Mode Setup'),
    'deposit-rules': settings('Deposit Rules'),
    'cancellation-policy': settings('Cancellation Policy'),
    'payment-methods': settings('Payment Methods'),
    reminders: settings('Reminders'),
    'business-profile': settings('Business Profile'),
  }),
};
