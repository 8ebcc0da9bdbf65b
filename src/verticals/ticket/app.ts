import { makeTheme, type ScreenTable, section, type VerticalApp } from '../../kit';
import { CreateEvent, EventDetail, Events, TicketTypes } from './events';
import { CompList, GateClose, GateFeed, MyGate } from './gate';
import { ofEvent } from './ofEvent';
import {
  AdvanceSales,
  Attendance,
  EventHistory,
  EventMoney,
  EventPnL,
  GateVariance,
  LiveDashboard,
  MySales,
  Revenue,
  StaffEarnings,
} from './reports';
import { GateScanner } from './scanner';
import { SellAdvance, SellWalkin } from './sell';
import { DefaultTypes, Profile, Rules, StaffPins, Templates } from './setup';

const optional = ['eventId'] as const;

export const screens: ScreenTable = {
  ...section('At the gate', 'work', {
    GateScanner: { title: 'Scan tickets', screen: GateScanner },
    SellWalkin: {
      title: 'Sell at the gate',
      optional,
      screen: ofEvent('SellWalkin', SellWalkin, 'live'),
    },
    MyGate: { title: 'My gate', optional, screen: ofEvent('MyGate', MyGate, 'live') },
    MySales: { title: 'My sales', screen: MySales },
    GateClose: {
      title: 'Close gates',
      for: 'day',
      optional,
      screen: ofEvent('GateClose', GateClose, 'live'),
    },
  }),
  ...section('Events', 'work', {
    Dashboard: { title: 'Events', screen: Events },
    CreateEvent: { title: 'Create event', for: 'business', screen: CreateEvent },
    EventDetail: { title: 'Event', parent: 'Dashboard', ids: ['eventId'], screen: EventDetail },
    LiveDashboard: {
      title: 'Live dashboard',
      for: 'day',
      optional,
      screen: ofEvent('LiveDashboard', LiveDashboard, 'live'),
    },
    GateFeed: {
      title: 'Gate feed',
      for: 'day',
      parent: 'LiveDashboard',
      ids: ['gateId'],
      screen: GateFeed,
    },
    SellAdvance: {
      title: 'Sell in advance',
      optional,
      screen: ofEvent('SellAdvance', SellAdvance, 'open', 'live'),
    },
    AdvanceSales: {
      title: 'Advance sales',
      for: 'day',
      optional,
      screen: ofEvent('AdvanceSales', AdvanceSales),
    },
    CompList: { title: 'Guest list', optional, screen: ofEvent('CompList', CompList) },
  }),
  ...section('Money', 'business', {
    EventMoney: { title: 'Event money', optional, screen: ofEvent('EventMoney', EventMoney) },
    EventPnL: { title: 'Event P&L', optional, screen: ofEvent('EventPnL', EventPnL) },
    GateVariance: { title: 'Gate variance', screen: GateVariance },
    StaffEarnings: { title: 'Staff earnings', screen: StaffEarnings },
  }),
  ...section('Reports', 'business', {
    Revenue: { title: 'Revenue', screen: Revenue },
    Attendance: { title: 'Attendance', screen: Attendance },
    EventHistory: { title: 'Event history', screen: EventHistory },
  }),
  ...section('Set-up', 'business', {
    TicketTypes: { title: 'Ticket types', screen: TicketTypes },
    DefaultTypes: { title: 'Default types', screen: DefaultTypes },
    Templates: { title: 'Templates', screen: Templates },
    Rules: { title: 'Rules', screen: Rules },
    Profile: { title: 'Business profile', screen: Profile },
    StaffPins: { title: 'Staff & PINs', for: 'owner', screen: StaffPins },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: 'StaffPins',
  start: 'Dashboard',
  cta: { label: 'Scan tickets', target: 'GateScanner' },
  tabs: [
    { key: 'Dashboard', label: 'Events' },
    { key: 'GateScanner', label: 'Scan' },
    { key: 'SellWalkin', label: 'Sell' },
    { key: 'MyGate', label: 'My gate' },
  ],
  theme: mode => makeTheme(mode, '#3B82F6'),
};
