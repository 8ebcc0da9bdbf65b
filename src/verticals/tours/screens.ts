/*
 * Gathers the screens of the tours business into one table, grouped by section, that ties a name
 * to a title, a component and the conditions for opening it. The names are what go, goInstead and
 * link are given elsewhere, as in go('TripDetail', { tripId: id }), so they act as addresses and
 * not as labels. Titles can change freely; a changed name has to be changed at its callers too.
 * The parameter names under ids and optional have to equal the props the component reads.
 */
import { type ScreenTable, section } from '../../kit';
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
  StaffAndRolesScreen,
  TripRulesScreen,
} from './setup';
import { RecordPaymentScreen, TripExpensesScreen } from './take';
import { TripCostingScreen, TripDetailScreen, TripItineraryScreen } from './trip';

/**
 * Shared by the three screens that make sense for one trip only: detail, costing and itinerary.
 * Callers pass the id as tripId. as const keeps 'TripBoard' and 'tripId' as literal types instead
 * of widening them to string.
 */
const ofTrip = { parent: 'TripBoard', ids: ['tripId'] } as const;
/**
 * The same for the two screens about one client, with the register as parent. Spread into an
 * entry, it sets parent and ids; a field written after the spread would win over it.
 */
const ofClient = { parent: 'ClientRegister', ids: ['clientId'] } as const;

/**
 * Sections are spread into one object, so a screen name has to be unique across all of them: if it
 * came twice, the later entry would replace the earlier without an error. ids and optional differ
 * in what the component can do without. VehicleDetail loads by its vehicleId and has nothing to
 * show without one, while RecordPayment and TripExpenses take a tripId if there is one and
 * otherwise ask for the trip. for marks entries meant for a right, 'day' or 'business'; the latter
 * is the same word that may is asked about on the statement and in the payment history. Hiding
 * figures inside a screen is separate from this table: DriverStatement has no for here and checks
 * its sums itself.
 */
export const screens: ScreenTable = {
  ...section('Trips', 'work', {
    Dashboard: { title: 'Dashboard', screen: DashboardScreen },
    TripBoard: { title: 'Trip Board', screen: TripBoardScreen },
    CreateTrip: {
      title: 'New Trip',
      menu: false,
      parent: 'TripBoard',
      screen: CreateTripScreen,
    },
    TripDetail: { title: 'Trip', ...ofTrip, screen: TripDetailScreen },
    TripCosting: { title: 'Trip Costing', ...ofTrip, for: 'day', screen: TripCostingScreen },
    TripItinerary: { title: 'Itinerary', ...ofTrip, screen: TripItineraryScreen },
    TodayDepartures: { title: "Today's Departures", screen: TodayDeparturesScreen },
    TodayReturns: { title: "Today's Returns", screen: TodayReturnsScreen },
    OverdueReturns: { title: 'Overdue Returns', screen: OverdueReturnsScreen },
    VehicleAllocation: { title: 'Vehicle Allocation', screen: VehicleAllocationScreen },
    MyTrips: { title: 'My Trips', screen: MyTripsScreen },
    Notifications: { title: 'Notifications', screen: NotificationsScreen },
  }),
  ...section('Money', 'work', {
    RecordPayment: {
      title: 'Record Payment',
      optional: ['tripId'],
      screen: RecordPaymentScreen,
    },
    TripExpenses: { title: 'Trip Expense', optional: ['tripId'], screen: TripExpensesScreen },
    Owed: { title: 'Owed', screen: OwedScreen },
    DepositsHeld: { title: 'Deposits Held', screen: DepositsHeldScreen },
    MoneyToday: { title: 'Money Today', for: 'day', screen: MoneyTodayScreen },
    PaymentHistory: { title: 'Payment History', screen: PaymentHistoryScreen },
  }),
  ...section('Clients', 'work', {
    ClientRegister: { title: 'Clients', screen: ClientRegisterScreen },
    ClientDetail: { title: 'Client', ...ofClient, screen: ClientDetailScreen },
    ClientTripHistory: { title: 'Trip History', ...ofClient, screen: ClientTripHistoryScreen },
  }),
  ...section('Vehicles & Guides', 'work', {
    Vehicles: { title: 'Vehicles', screen: VehiclesScreen },
    VehicleDetail: {
      title: 'Vehicle',
      parent: 'Vehicles',
      ids: ['vehicleId'],
      screen: VehicleDetailScreen,
    },
    VehicleAvailability: { title: 'Vehicle Availability', screen: VehicleAvailabilityScreen },
    DriverList: { title: 'Driver-Guides', screen: DriverListScreen },
    DriverStatement: {
      title: 'Statement',
      parent: 'DriverList',
      ids: ['driverId'],
      screen: DriverStatementScreen,
    },
  }),
  ...section('Reports', 'work', {
    TripPnL: { title: 'Trip P&L', for: 'business', screen: TripPnLScreen },
    MonthlyPnL: { title: 'Monthly P&L', for: 'business', screen: MonthlyPnLScreen },
    VehicleUtilisation: { title: 'Vehicle Utilisation', screen: VehicleUtilisationScreen },
    DriverUtilisation: { title: 'Driver-Guide Utilisation', screen: DriverUtilisationScreen },
    DepositAging: { title: 'Deposit Aging', screen: DepositAgingScreen },
  }),
  ...section('Set-up', 'work', {
    BusinessProfile: { title: 'Business Profile', screen: BusinessProfileScreen },
    ServicesAndPrices: { title: 'Services & Prices', screen: ServicesAndPricesScreen },
    StaffAndRoles: { title: 'Staff & Roles', screen: StaffAndRolesScreen },
    TripRules: { title: 'Trip Rules', screen: TripRulesScreen },
    BusinessSettings: { title: 'Business Settings', screen: BusinessSettingsScreen },
    SetupProgress: { title: 'Setup Progress', screen: SetupProgressScreen },
  }),
};
