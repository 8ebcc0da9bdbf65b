import type { ScreenTable, VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { OWNERS } from '../roles';
import { Checkin, Consents, Myday, MydayReport, Myroom, Newenrol, Perchild } from './children';
import { Incidents, Medication, Photos, Supplies } from './childTask';
import { Onsite, Pickup } from './door';
import { Arrears, Generate, Instalments, Profit, RecordExpense, RecordPayment } from './money';
import { Dashboard, Menu, Message, Rota, Routes } from './running';
import { SAMPLES } from './samples';

const screens: ScreenTable = {
  checkin: { title: 'Check in', menu: 'Attendance', screen: Checkin },
  pickup: { title: 'Pick up', menu: 'Attendance', screen: Pickup },
  onsite: { title: 'On site', menu: 'Attendance', screen: Onsite },
  perchild: { title: 'Per child', menu: 'Attendance', roles: OWNERS, screen: Perchild },

  myroom: { title: 'My room', menu: 'Children', screen: Myroom },
  myday: { title: 'My day', menu: 'Children', screen: Myday },
  'myday-report': {
    title: 'Daily report',
    parent: 'myday',
    ids: ['child'],
    screen: MydayReport,
  },
  medication: { title: 'Medication', menu: 'Children', screen: Medication },
  incidents: { title: 'Incidents', menu: 'Children', screen: Incidents },
  photos: { title: 'Photos', menu: 'Children', screen: Photos },
  supplies: { title: 'Supplies', menu: 'Children', screen: Supplies },
  newenrol: { title: 'New enrolment', menu: 'Children', screen: Newenrol },
  consents: { title: 'Consents', menu: 'Children', screen: Consents },

  record: { title: 'Record payment', menu: 'Collections', screen: RecordPayment },
  arrears: { title: 'Arrears', menu: 'Collections', screen: Arrears },
  generate: { title: 'Generate invoices', menu: 'Collections', screen: Generate },
  instalments: { title: 'Instalments', menu: 'Collections', screen: Instalments },

  rota: { title: 'Rota', menu: 'Staff', screen: Rota },
  menu: { title: 'Menu', menu: 'Kitchen and bus', screen: Menu },
  routes: { title: 'Routes', menu: 'Kitchen and bus', screen: Routes },
  message: { title: 'Message parents', menu: 'Parents', screen: Message },

  dashboard: { title: 'Dashboard', menu: 'Money', screen: Dashboard },
  profit: { title: 'Profit', menu: 'Money', roles: OWNERS, screen: Profit },
  recordexp: { title: 'Record expense', menu: 'Money', screen: RecordExpense },

  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the daycare in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: { menu: 'Staff' },
  start: 'checkin',
  darkMode: true,
  tabs: [
    { key: 'checkin', label: 'Check in' },
    { key: 'onsite', label: 'On site' },
    { key: 'register', label: 'Register' },
    { key: 'arrears', label: 'Fees' },
    { key: 'ratios', label: 'Rooms' },
    { key: 'reports', label: 'Reports' },
  ],
};
