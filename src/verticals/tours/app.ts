/*
 * Describes the tours vertical to the kit as plain data: its screens, where it starts, its tabs,
 * and a main button that targets the same 'CreateTrip' as the trip board.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Set-up' },
  start: 'Dashboard',
  open: ['Trips', 'Money', 'Clients', 'Vehicles & Guides', 'Reports', 'Set-up'],
  cta: { label: 'New Trip', target: 'CreateTrip' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'TripBoard', label: 'Trips' },
    { key: 'RecordPayment', label: 'Payment' },
    { key: 'TripExpenses', label: 'Expense' },
    { key: 'Owed', label: 'Owed' },
  ],
};
