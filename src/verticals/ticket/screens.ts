/*
 * Builds the table that gives the ticket screens their titles, components and opening rules. Each
 * `section` call returns a group of entries, and the groups are spread into one object, so keys
 * share one namespace and a repeated key would replace the earlier entry. Screens that work on one
 * event are mostly wrapped by `ofEvent`, while EventDetail and GateFeed name the id they need in
 * `ids`.
 */
import { type ScreenTable, section } from '../../kit';
import { CreateEventScreen, EventDetailScreen, EventsScreen, TypesScreen } from './events';
import { CompListScreen, GateCloseScreen, GateFeedScreen, MyGateScreen } from './gate';
import { ofEvent } from './ofEvent';
import {
  AdvanceSalesScreen,
  AttendanceScreen,
  EventHistoryScreen,
  EventMoneyScreen,
  EventPnLScreen,
  GateVarianceScreen,
  LiveDashboardScreen,
  MySalesScreen,
  RevenueScreen,
  StaffEarningsScreen,
} from './reports';
import { GateScannerScreen } from './scanner';
import { SellAdvanceScreen, SellWalkinScreen } from './sell';
import {
  DefaultTypesScreen,
  ProfileScreen,
  RulesScreen,
  StaffPinsScreen,
  TemplatesScreen,
} from './setup';

/**
 * Shared by the entries that `ofEvent` wraps: they can be opened with or without an event. They
 * take it by property shorthand, so renaming this constant would rename the property too. `as
 * const` keeps the literal 'eventId' where a plain array would widen to string[].
 */
const optional = ['eventId'] as const;

/**
 * Some keys are written twice. The first argument of `ofEvent` repeats the key of its entry, and
 * `parent` names another entry, so a renamed screen has to be changed in each place. An entry may
 * carry a `for` that differs from its section: CreateEvent says 'business' among 'work' screens.
 * SellAdvance passes both 'open' and 'live' where SellWalkin passes 'live' alone.
 */
export const screens: ScreenTable = {
  ...section('At the gate', 'work', {
    GateScanner: { title: 'Scan tickets', screen: GateScannerScreen },
    SellWalkin: {
      title: 'Sell at the gate',
      optional,
      screen: ofEvent('SellWalkin', SellWalkinScreen, 'live'),
    },
    MyGate: { title: 'My gate', optional, screen: ofEvent('MyGate', MyGateScreen, 'live') },
    MySales: { title: 'My sales', screen: MySalesScreen },
    GateClose: {
      title: 'Close gates',
      optional,
      screen: ofEvent('GateClose', GateCloseScreen, 'live'),
    },
  }),
  ...section('Events', 'work', {
    Dashboard: { title: 'Events', screen: EventsScreen },
    CreateEvent: { title: 'Create event', for: 'business', screen: CreateEventScreen },
    EventDetail: {
      title: 'Event',
      parent: 'Dashboard',
      ids: ['eventId'],
      screen: EventDetailScreen,
    },
    LiveDashboard: {
      title: 'Live dashboard',
      optional,
      screen: ofEvent('LiveDashboard', LiveDashboardScreen, 'live'),
    },
    GateFeed: {
      title: 'Gate feed',
      parent: 'LiveDashboard',
      ids: ['gateId'],
      screen: GateFeedScreen,
    },
    SellAdvance: {
      title: 'Sell in advance',
      optional,
      screen: ofEvent('SellAdvance', SellAdvanceScreen, 'open', 'live'),
    },
    AdvanceSales: {
      title: 'Advance sales',
      optional,
      screen: ofEvent('AdvanceSales', AdvanceSalesScreen),
    },
    CompList: { title: 'Guest list', optional, screen: ofEvent('CompList', CompListScreen) },
  }),
  ...section('Money', 'business', {
    EventMoney: { title: 'Event money', optional, screen: ofEvent('EventMoney', EventMoneyScreen) },
    EventPnL: { title: 'Event P&L', optional, screen: ofEvent('EventPnL', EventPnLScreen) },
    GateVariance: { title: 'Gate variance', screen: GateVarianceScreen },
    StaffEarnings: { title: 'Staff earnings', screen: StaffEarningsScreen },
  }),
  ...section('Reports', 'business', {
    Revenue: { title: 'Revenue', screen: RevenueScreen },
    Attendance: { title: 'Attendance', for: 'work', screen: AttendanceScreen },
    EventHistory: { title: 'Event history', screen: EventHistoryScreen },
  }),
  ...section('Set-up', 'work', {
    TicketTypes: { title: 'Ticket types', screen: TypesScreen },
    DefaultTypes: { title: 'Default types', screen: DefaultTypesScreen },
    Templates: { title: 'Templates', screen: TemplatesScreen },
    Rules: { title: 'Rules', screen: RulesScreen },
    Profile: { title: 'Business profile', screen: ProfileScreen },
    StaffPins: { title: 'Staff & PINs', screen: StaffPinsScreen },
  }),
};
