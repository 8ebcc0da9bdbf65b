/*
 * Sets up the bnb vertical twice over the same screens: the full app with staff, a check-in button
 * and a search, and a reduced one that takes its start screen and tabs from the first.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles' },
  start: 'bnb',
  cta: { label: 'Check in', target: 'bnb-checkin' },
  search: { label: 'Search a guest or room', target: 'bnb-board' },
  tabs: [
    { key: 'bnb', label: 'Today' },
    { key: 'bnb-board', label: 'Rooms' },
    { key: 'bnb-checkin', label: 'Check in' },
    { key: 'bnb-revpar', label: 'RevPAR' },
  ],
  roleNote: 'Desk staff check guests in and out. Only the owner sees revenue per room.',
};

/** What a demo link opens. */
export const standalone: VerticalApp = {
  screens,
  staff: false,
  start: app.start,
  tabs: app.tabs,
};
