import { makeTheme, type VerticalApp } from '../../../kit';
import { screens } from './screens';

/** What a demo link opens: the car wash in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  theme: mode => makeTheme(mode, '#22C55E', 'grey'),
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
    { key: 'queue', label: 'Queue' },
    { key: 'shift', label: 'Shift' },
    { key: 'book', label: 'Book' },
  ],
};
