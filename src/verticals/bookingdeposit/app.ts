import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { NewBooking } from './book';
import { BookingScreen } from './booking';
import { CustomerList, CustomerScreen, RepeatCustomers } from './customers';
import { ItemsList, ServicesList, StockOnHand } from './items';
import { Calendar, Cancelled, DayBookings, PastBookings, TodayBookings, Upcoming } from './lists';
import { theme } from './looks';
import { RecordDeposit, RecordPayment } from './money';
import {
  BookingReport,
  CancellationLog,
  CustomerReport,
  DepositReport,
  MoneyReport,
  Settings,
} from './office';
import { DailyTakings, Dashboard, DepositsHeld, Outstanding, Variance } from './overview';

const screens: ScreenTable = {
  ...section('Bookings', 'work', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    'new-booking': { title: 'New Booking', parent: 'dashboard', screen: NewBooking },
    calendar: { title: 'Calendar', screen: Calendar },
    'calendar-day': { title: 'Day', parent: 'calendar', ids: ['date'], screen: DayBookings },
    'today-bookings': { title: "Today's Bookings", screen: TodayBookings },
    upcoming: { title: 'Upcoming', screen: Upcoming },
    past: { title: 'Past Bookings', for: 'day', screen: PastBookings },
    cancelled: { title: 'Cancelled', for: 'day', screen: Cancelled },
    booking: { title: 'Booking', parent: 'upcoming', ids: ['bookingId'], screen: BookingScreen },
  }),
  ...section('Money', 'day', {
    'record-deposit': {
      title: 'Record Deposit',
      for: 'work',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordDeposit,
    },
    'record-payment': {
      title: 'Record Payment',
      for: 'work',
      parent: 'dashboard',
      optional: ['bookingId'],
      screen: RecordPayment,
    },
    takings: { title: 'Daily Takings', screen: DailyTakings },
    'deposits-held': { title: 'Deposits Held', screen: DepositsHeld },
    outstanding: { title: 'Outstanding', screen: Outstanding },
    variance: { title: 'Variance', for: 'business', screen: Variance },
    'cancellation-log': { title: 'Cancellations', for: 'business', screen: CancellationLog },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: CustomerList },
    'repeat-customers': { title: 'Repeat Customers', for: 'business', screen: RepeatCustomers },
    customer: {
      title: 'Customer',
      parent: 'customers',
      ids: ['customerId'],
      screen: CustomerScreen,
    },
  }),
  ...section('Items', 'business', {
    items: { title: 'Items', screen: ItemsList },
    stock: { title: 'Stock on Hand', for: 'work', screen: StockOnHand },
    'services-prices': { title: 'Services & Prices', screen: ServicesList },
  }),
  ...section('Reports', 'business', {
    'booking-report': { title: 'Booking Report', screen: BookingReport },
    'deposit-report': { title: 'Deposit Report', screen: DepositReport },
    'money-report': { title: 'Money Report', screen: MoneyReport },
    'customer-report': { title: 'Customer Report', screen: CustomerReport },
  }),
  ...section('Business', 'business', {
    settings: { title: 'Settings', screen: Settings },
  }),
};

export const app: VerticalApp = {
  screens,
  theme,
  start: 'dashboard',
  cta: { label: 'New Booking', target: 'new-booking' },
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'new-booking', label: 'Book' },
    { key: 'record-payment', label: 'Payment' },
    { key: 'calendar', label: 'Calendar' },
  ],
};
