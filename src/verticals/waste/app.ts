/*
 * Describes the waste vertical to the kit: it starts on the dashboard, offers the run as both main
 * action and tab, and builds its theme from one green.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Crew & Roles', menu: 'Crew' },
  start: 'dashboard',
  cta: { label: 'Collection Run', target: 'run' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'run', label: 'Run' },
    { key: 'payment', label: 'Payment' },
    { key: 'households', label: 'Households' },
  ],
  theme: mode => makeTheme(mode, '#15803D'),
};
