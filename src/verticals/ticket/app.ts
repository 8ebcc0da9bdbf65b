import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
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
import { DefaultTypes, Profile, Rules, Templates } from './setup';

const optional = ['eventId'];

export const screens: ScreenTable = {
  GateScanner: { title: 'Scan tickets', menu: 'At the gate', optional, screen: GateScanner },
  SellWalkin: {
    title: 'Sell at the gate',
    menu: 'At the gate',
    optional,
    screen: ofEvent('SellWalkin', SellWalkin, 'live'),
  },
  MyGate: {
    title: 'My gate',
    menu: 'At the gate',
    optional,
    screen: ofEvent('MyGate', MyGate, 'live'),
  },
  MySales: { title: 'My sales', menu: 'At the gate', screen: MySales },
  GateClose: {
    title: 'Close gates',
    menu: 'At the gate',
    optional,
    screen: ofEvent('GateClose', GateClose, 'live'),
  },

  Dashboard: { title: 'Events', menu: 'Events', screen: Events },
  CreateEvent: { title: 'Create event', menu: 'Events', screen: CreateEvent },
  EventDetail: { title: 'Event', parent: 'Dashboard', ids: ['eventId'], screen: EventDetail },
  LiveDashboard: {
    title: 'Live dashboard',
    menu: 'Events',
    optional,
    screen: ofEvent('LiveDashboard', LiveDashboard, 'live'),
  },
  GateFeed: { title: 'Gate feed', parent: 'LiveDashboard', ids: ['gateId'], screen: GateFeed },
  SellAdvance: {
    title: 'Sell in advance',
    menu: 'Events',
    optional,
    screen: ofEvent('SellAdvance', SellAdvance, 'open', 'live'),
  },
  AdvanceSales: {
    title: 'Advance sales',
    menu: 'Events',
    optional,
    screen: ofEvent('AdvanceSales', AdvanceSales),
  },
  CompList: {
    title: 'Guest list',
    menu: 'Events',
    optional,
    screen: ofEvent('CompList', CompList),
  },

  EventMoney: {
    title: 'Event money',
    menu: 'Money',
    optional,
    screen: ofEvent('EventMoney', EventMoney),
  },
  EventPnL: { title: 'Event P&L', menu: 'Money', optional, screen: ofEvent('EventPnL', EventPnL) },
  GateVariance: { title: 'Gate variance', menu: 'Money', screen: GateVariance },
  StaffEarnings: { title: 'Staff earnings', menu: 'Money', screen: StaffEarnings },

  Revenue: { title: 'Revenue', menu: 'Reports', screen: Revenue },
  Attendance: { title: 'Attendance', menu: 'Reports', screen: Attendance },
  EventHistory: { title: 'Event history', menu: 'Reports', screen: EventHistory },

  TicketTypes: { title: 'Ticket types', menu: 'Set-up', screen: TicketTypes },
  DefaultTypes: { title: 'Default types', menu: 'Set-up', screen: DefaultTypes },
  Templates: { title: 'Templates', menu: 'Set-up', screen: Templates },
  Rules: { title: 'Rules', menu: 'Set-up', screen: Rules },
  Profile: { title: 'Business profile', menu: 'Set-up', screen: Profile },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & PINs', menu: 'Set-up' },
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
