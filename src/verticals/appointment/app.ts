import type { ScreenTable, VerticalApp } from '../../kit';
import { AppointmentScreen } from './appointment';
import { AppointmentBookScreen } from './book';
import { AppointmentClientScreen, AppointmentClientsScreen } from './clients';
import {
  AppointmentHistoryScreen,
  AppointmentNoShowsScreen,
  AppointmentUtilisationScreen,
} from './reports';
import {
  AppointmentHoursScreen,
  AppointmentProfileScreen,
  AppointmentServicesScreen,
} from './setup';
import { AppointmentDashboardScreen, AppointmentDiaryScreen } from './today';

const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Every day', screen: AppointmentDashboardScreen },
  diary: {
    title: 'Diary',
    menu: 'Every day',
    optional: ['date'],
    screen: AppointmentDiaryScreen,
  },
  book: {
    title: 'Book',
    menu: 'Every day',
    parent: 'dashboard',
    optional: ['date', 'clientId', 'clientName', 'clientPhone'],
    screen: AppointmentBookScreen,
  },
  appointment: {
    title: 'Appointment',
    parent: 'diary',
    ids: ['appointmentId'],
    screen: AppointmentScreen,
  },
  clients: { title: 'Clients', menu: 'Clients', screen: AppointmentClientsScreen },
  client: {
    title: 'Client',
    parent: 'clients',
    ids: ['clientId'],
    screen: AppointmentClientScreen,
  },
  'no-shows': { title: 'No-Shows', menu: 'Clients', screen: AppointmentNoShowsScreen },
  utilisation: { title: 'Utilisation', menu: 'Reports', screen: AppointmentUtilisationScreen },
  history: { title: 'History', menu: 'Reports', screen: AppointmentHistoryScreen },
  services: { title: 'Services', menu: 'Business', screen: AppointmentServicesScreen },
  hours: { title: 'Hours', menu: 'Business', screen: AppointmentHoursScreen },
  profile: { title: 'Business', menu: 'Business', screen: AppointmentProfileScreen },
};

export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Book', target: 'book' },
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'diary', label: 'Diary' },
    { key: 'book', label: 'Book' },
    { key: 'clients', label: 'Clients' },
  ],
};
