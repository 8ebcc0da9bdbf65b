/*
 * Describes the daycare to the app: its screens, the one it starts on, and the shortcut, search
 * and tabs that lead to other screens by their key.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'daycare',
  cta: { label: 'Check in', target: 'daycare-checkin' },
  search: { label: 'Search a child or parent', target: 'daycare-checkin' },
  tabs: [
    { key: 'daycare-checkin', label: 'Check in' },
    { key: 'daycare-onsite', label: 'On site' },
    { key: 'daycare', label: 'Fees' },
    { key: 'daycare-arrears', label: 'Arrears' },
  ],
  roleNote: 'A teacher sees her own room. Only the owner sees fees and arrears.',
};
