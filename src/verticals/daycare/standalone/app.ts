import { type ScreenTable, section, type VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { Checkin, Consents, Myday, MydayReport, Myroom, Newenrol, Perchild } from './children';
import { Incidents, Medication, Photos, Supplies } from './childTask';
import { Onsite, Pickup } from './door';
import { Arrears, Generate, Instalments, Profit, RecordExpense, RecordPayment } from './money';
import { Dashboard, Menu, Message, Rota, Routes } from './running';
import { SAMPLES } from './samples';

const screens: ScreenTable = {
  ...section('Attendance', 'work', {
    checkin: { title: 'Check in', screen: Checkin },
    pickup: { title: 'Pick up', screen: Pickup },
    onsite: { title: 'On site', screen: Onsite },
    perchild: { title: 'Per child', for: 'business', screen: Perchild },
  }),
  ...section('Children', 'work', {
    myroom: { title: 'My room', screen: Myroom },
    myday: { title: 'My day', screen: Myday },
    'myday-report': {
      title: 'Daily report',
      parent: 'myday',
      ids: ['child'],
      screen: MydayReport,
    },
    medication: { title: 'Medication', screen: Medication },
    incidents: { title: 'Incidents', screen: Incidents },
    photos: { title: 'Photos', screen: Photos },
    supplies: { title: 'Supplies', screen: Supplies },
    newenrol: { title: 'New enrolment', screen: Newenrol },
    consents: { title: 'Consents', screen: Consents },
  }),
  ...section('Collections', 'business', {
    record: { title: 'Record payment', screen: RecordPayment },
    arrears: { title: 'Arrears', screen: Arrears },
    generate: { title: 'Generate invoices', screen: Generate },
    instalments: { title: 'Instalments', screen: Instalments },
  }),
  ...section('Staff', 'work', { rota: { title: 'Rota', screen: Rota } }),
  ...section('Kitchen and bus', 'work', {
    menu: { title: 'Menu', screen: Menu },
    routes: { title: 'Routes', screen: Routes },
  }),
  ...section('Parents', 'work', { message: { title: 'Message parents', screen: Message } }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    profit: { title: 'Profit', screen: Profit },
    recordexp: { title: 'Record expense', screen: RecordExpense },
  }),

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
