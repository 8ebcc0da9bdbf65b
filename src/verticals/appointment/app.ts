import { type ScreenTable, section, type VerticalApp } from '../../kit';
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
  ...section('Every day', 'work', {
    dashboard: { title: 'Dashboard', screen: AppointmentDashboardScreen },
    diary: { title: 'Diary', screen: AppointmentDiaryScreen },
    book: {
      title: 'Book',
      parent: 'dashboard',
      optional: ['date'],
      screen: AppointmentBookScreen,
    },
    appointment: {
      title: 'Appointment',
      parent: 'diary',
      ids: ['appointmentId'],
      screen: AppointmentScreen,
    },
  }),
  ...section('Clients', 'work', {
    clients: { title: 'Clients', screen: AppointmentClientsScreen },
    client: {
      title: 'Client',
      parent: 'clients',
      ids: ['clientId'],
      screen: AppointmentClientScreen,
    },
    'no-shows': { title: 'No-Shows', for: 'business', screen: AppointmentNoShowsScreen },
  }),
  ...section('Reports', 'business', {
    utilisation: { title: 'Utilisation', screen: AppointmentUtilisationScreen },
    history: { title: 'History', screen: AppointmentHistoryScreen },
  }),
  ...section('Business', 'business', {
    services: { title: 'Services', screen: AppointmentServicesScreen },
    hours: { title: 'Hours', screen: AppointmentHoursScreen },
    profile: { title: 'Business', screen: AppointmentProfileScreen },
  }),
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
