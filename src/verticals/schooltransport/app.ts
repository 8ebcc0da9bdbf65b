/*
 * Describes the school transport app to the kit: it starts on the dashboard, has six tabs, and its
 * main button leads to recording a payment; keys here must match those in `screens`.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

/** What a business opens that drives children to school. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  open: ['Dashboard'],
  cta: { label: 'Record payment', target: 'recordPayment' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'myRoute', label: 'My route' },
    { key: 'myAttendance', label: 'Attendance' },
    { key: 'todayTrips', label: 'Trips' },
    { key: 'children', label: 'Children' },
    { key: 'recordPayment', label: 'Payment' },
  ],
  theme: mode => makeTheme(mode, '#1D4ED8'),
};
