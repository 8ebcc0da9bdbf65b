/*
 * Maps the screen keys of the appointment business to their titles and components, group by group,
 * in a single table. Screens reach each other by these keys: the dashboard and the diary call
 * `go('appointment', { appointmentId })`, which matches the `ids` declared for that entry.
 */
import { type ScreenTable, section } from '../../kit';
import { AppointmentScreen } from './appointment';
import { BookScreen } from './book';
import { ClientScreen, ClientsScreen } from './clients';
import { HistoryScreen, NoShowsScreen, UtilisationScreen } from './reports';
import { HoursScreen, ProfileScreen, ServicesScreen } from './setup';
import { DashboardScreen, DiaryScreen } from './today';

/**
 * The sections are spread into one flat object, so a key has to be unique across all of them: a
 * later section would silently replace an earlier screen with the same key.
 */
export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    diary: { title: 'Diary', screen: DiaryScreen },
    book: { title: 'Book', parent: 'dashboard', optional: ['date'], screen: BookScreen },
    appointment: {
      title: 'Appointment',
      parent: 'diary',
      ids: ['appointmentId'],
      screen: AppointmentScreen,
    },
  }),
  ...section('Clients', 'work', {
    clients: { title: 'Clients', screen: ClientsScreen },
    client: {
      title: 'Client',
      parent: 'clients',
      ids: ['clientId'],
      screen: ClientScreen,
    },
    'no-shows': { title: 'No-Shows', screen: NoShowsScreen },
  }),
  ...section('Reports', 'work', {
    utilisation: { title: 'Utilisation', screen: UtilisationScreen },
    history: { title: 'History', screen: HistoryScreen },
  }),
  ...section('Business', 'work', {
    services: { title: 'Services', screen: ServicesScreen },
    hours: { title: 'Hours', screen: HoursScreen },
    profile: { title: 'Business', screen: ProfileScreen },
  }),
};
