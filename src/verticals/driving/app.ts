/*
 * Describes the driving app to the kit: its screens, where it starts, its main button and its
 * tabs, which name screens by key.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Set-up' },
  start: 'Dashboard',
  cta: { label: 'Take Payment', target: 'TakePayment' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'TodayLessons', label: 'Lessons' },
    { key: 'StudentRegister', label: 'Students' },
    { key: 'TakePayment', label: 'Payment' },
    { key: 'DailyTakings', label: 'Takings' },
  ],
};
