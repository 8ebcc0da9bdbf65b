/*
 * Gathers the job costing screens, theme, start, menu groups and tabs into the one object that
 * describes this vertical.
 */
import type { VerticalApp } from '../../kit';
import { homeOf, theme } from './looks';
import { screens } from './screens';

/**
 * Tabs and cta refer to their targets by key.
 */
export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Set up' },
  theme,
  open: ['Jobs', 'Money', 'Reports', 'My work', 'Set up'],
  start: homeOf,
  cta: { label: 'Quote a Job', target: 'jc-quote' },
  tabs: [
    { key: 'jc-dashboard', label: 'Home' },
    { key: 'jc-my-jobs', label: 'My Jobs' },
    { key: 'jc-today', label: 'Today' },
    { key: 'jc-money', label: 'Money' },
    { key: 'jc-customers', label: 'Customers' },
  ],
};
