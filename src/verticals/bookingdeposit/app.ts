import type { ScreenTable, VerticalApp } from '../../kit';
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
  dashboard: { title: 'Dashboard', menu: 'Bookings', screen: Dashboard },
  'new-booking': {
    title: 'New Booking',
    menu: 'Bookings',
    parent: 'dashboard',
    screen: NewBooking,
  },
  calendar: { title: 'Calendar', menu: 'Bookings', optional: ['month'], screen: Calendar },
  'calendar-day': { title: 'Day', parent: 'calendar', ids: ['date'], screen: DayBookings },
  'today-bookings': { title: "Today's Bookings", menu: 'Bookings', screen: TodayBookings },
  upcoming: { title: 'Upcoming', menu: 'Bookings', screen: Upcoming },
  past: { title: 'Past Bookings', menu: 'Bookings', screen: PastBookings },
  cancelled: { title: 'Cancelled', menu: 'Bookings', screen: Cancelled },
  booking: { title: 'Booking', parent: 'upcoming', ids: ['bookingId'], screen: BookingScreen },

  'record-deposit': {
    title: 'Record Deposit',
    menu: 'Money',
    parent: 'dashboard',
    optional: ['bookingId'],
    screen: RecordDeposit,
  },
  'record-payment': {
    title: 'Record Payment',
    menu: 'Money',
    parent: 'dashboard',
    optional: ['bookingId'],
    screen: RecordPayment,
  },
  takings: { title: 'Daily Takings', menu: 'Money', screen: DailyTakings },
  'deposits-held': { title: 'Deposits Held', menu: 'Money', screen: DepositsHeld },
  outstanding: { title: 'Outstanding', menu: 'Money', screen: Outstanding },
  variance: { title: 'Variance', menu: 'Money', screen: Variance },
  'cancellation-log': { title: 'Cancellations', menu: 'Money', screen: CancellationLog },

  customers: { title: 'Customers', menu: 'Customers', screen: CustomerList },
  'repeat-customers': { title: 'Repeat Customers', menu: 'Customers', screen: RepeatCustomers },
  customer: { title: 'Customer', parent: 'customers', ids: ['customerId'], screen: CustomerScreen },

  items: { title: 'Items', menu: 'Items', screen: ItemsList },
  stock: { title: 'Stock on Hand', menu: 'Items', screen: StockOnHand },
  'services-prices': { title: 'Services & Prices', menu: 'Items', screen: ServicesList },

  'booking-report': { title: 'Booking Report', menu: 'Reports', screen: BookingReport },
  'deposit-report': { title: 'Deposit Report', menu: 'Reports', screen: DepositReport },
  'money-report': { title: 'Money Report', menu: 'Reports', screen: MoneyReport },
  'customer-report': { title: 'Customer Report', menu: 'Reports', screen: CustomerReport },

  settings: { title: 'Settings', menu: 'Business', screen: Settings },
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
