import type { ScreenTable, VerticalApp } from '../../kit';
import {
  OverdueReturnsScreen,
  TodayDeparturesScreen,
  TodayReturnsScreen,
  TripBoardScreen,
  VehicleAllocationScreen,
} from './board';
import { ClientDetailScreen, ClientRegisterScreen, ClientTripHistoryScreen } from './clients';
import { CreateTripScreen } from './create';
import { DashboardScreen, NotificationsScreen } from './dashboard';
import { VehicleAvailabilityScreen, VehicleDetailScreen, VehiclesScreen } from './fleet';
import { DriverListScreen, DriverStatementScreen, MyTripsScreen } from './guides';
import { DepositsHeldScreen, MoneyTodayScreen, OwedScreen, PaymentHistoryScreen } from './money';
import {
  DepositAgingScreen,
  DriverUtilisationScreen,
  MonthlyPnLScreen,
  TripPnLScreen,
  VehicleUtilisationScreen,
} from './reports';
import {
  BusinessProfileScreen,
  BusinessSettingsScreen,
  ServicesAndPricesScreen,
  SetupProgressScreen,
  TripRulesScreen,
} from './setup';
import { RecordPaymentScreen, TripExpensesScreen } from './take';
import { TripCostingScreen, TripDetailScreen, TripItineraryScreen } from './trip';

const ofTrip = { parent: 'TripBoard', ids: ['tripId'] };
const ofClient = { parent: 'ClientRegister', ids: ['clientId'] };

export const screens: ScreenTable = {
  Dashboard: { title: 'Dashboard', menu: 'Trips', screen: DashboardScreen },
  TripBoard: { title: 'Trip Board', menu: 'Trips', screen: TripBoardScreen },
  CreateTrip: { title: 'New Trip', parent: 'TripBoard', screen: CreateTripScreen },
  TripDetail: { title: 'Trip', ...ofTrip, screen: TripDetailScreen },
  TripCosting: { title: 'Trip Costing', ...ofTrip, screen: TripCostingScreen },
  TripItinerary: { title: 'Itinerary', ...ofTrip, screen: TripItineraryScreen },
  TodayDepartures: { title: "Today's Departures", menu: 'Trips', screen: TodayDeparturesScreen },
  TodayReturns: { title: "Today's Returns", menu: 'Trips', screen: TodayReturnsScreen },
  OverdueReturns: { title: 'Overdue Returns', menu: 'Trips', screen: OverdueReturnsScreen },
  VehicleAllocation: {
    title: 'Vehicle Allocation',
    menu: 'Trips',
    screen: VehicleAllocationScreen,
  },
  MyTrips: { title: 'My Trips', menu: 'Trips', screen: MyTripsScreen },
  Notifications: { title: 'Notifications', menu: 'Trips', screen: NotificationsScreen },

  RecordPayment: {
    title: 'Record Payment',
    menu: 'Money',
    optional: ['tripId'],
    screen: RecordPaymentScreen,
  },
  TripExpenses: {
    title: 'Trip Expense',
    menu: 'Money',
    optional: ['tripId'],
    screen: TripExpensesScreen,
  },
  Owed: { title: 'Owed', menu: 'Money', screen: OwedScreen },
  DepositsHeld: { title: 'Deposits Held', menu: 'Money', screen: DepositsHeldScreen },
  MoneyToday: { title: 'Money Today', menu: 'Money', screen: MoneyTodayScreen },
  PaymentHistory: { title: 'Payment History', menu: 'Money', screen: PaymentHistoryScreen },

  ClientRegister: { title: 'Clients', menu: 'Clients', screen: ClientRegisterScreen },
  ClientDetail: { title: 'Client', ...ofClient, screen: ClientDetailScreen },
  ClientTripHistory: { title: 'Trip History', ...ofClient, screen: ClientTripHistoryScreen },

  Vehicles: { title: 'Vehicles', menu: 'Vehicles & Guides', screen: VehiclesScreen },
  VehicleDetail: {
    title: 'Vehicle',
    parent: 'Vehicles',
    ids: ['vehicleId'],
    screen: VehicleDetailScreen,
  },
  VehicleAvailability: {
    title: 'Vehicle Availability',
    menu: 'Vehicles & Guides',
    screen: VehicleAvailabilityScreen,
  },
  DriverList: { title: 'Driver-Guides', menu: 'Vehicles & Guides', screen: DriverListScreen },
  DriverStatement: {
    title: 'Statement',
    parent: 'DriverList',
    ids: ['driverId'],
    screen: DriverStatementScreen,
  },

  TripPnL: { title: 'Trip P&L', menu: 'Reports', screen: TripPnLScreen },
  MonthlyPnL: { title: 'Monthly P&L', menu: 'Reports', screen: MonthlyPnLScreen },
  VehicleUtilisation: {
    title: 'Vehicle Utilisation',
    menu: 'Reports',
    screen: VehicleUtilisationScreen,
  },
  DriverUtilisation: {
    title: 'Driver-Guide Utilisation',
    menu: 'Reports',
    screen: DriverUtilisationScreen,
  },
  DepositAging: { title: 'Deposit Aging', menu: 'Reports', screen: DepositAgingScreen },

  BusinessProfile: { title: 'Business Profile', menu: 'Set-up', screen: BusinessProfileScreen },
  ServicesAndPrices: {
    title: 'Services & Prices',
    menu: 'Set-up',
    screen: ServicesAndPricesScreen,
  },
  TripRules: { title: 'Trip Rules', menu: 'Set-up', screen: TripRulesScreen },
  BusinessSettings: { title: 'Business Settings', menu: 'Set-up', screen: BusinessSettingsScreen },
  SetupProgress: { title: 'Setup Progress', menu: 'Set-up', screen: SetupProgressScreen },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Set-up' },
  start: 'Dashboard',
  cta: { label: 'New Trip', target: 'CreateTrip' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'TripBoard', label: 'Trips' },
    { key: 'RecordPayment', label: 'Payment' },
    { key: 'TripExpenses', label: 'Expense' },
    { key: 'Owed', label: 'Owed' },
  ],
};
