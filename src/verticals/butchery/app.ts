/*
 * Describes the butchery app to the kit: its screens, the one it starts on, the tabs, the main
 * button and a theme made for the given mode.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';

/**
 * start, the cta target and the tab keys all name screens by key.
 */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  open: ['Sales', 'Carcass', 'Money', 'Customers', 'Reports', 'Staff', 'Settings', 'Compliance'],
  cta: { label: 'Record Sale', target: 'record-sale' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record-sale', label: 'Sell' },
    { key: 'today', label: 'Today' },
    { key: 'carcass-status', label: 'Carcasses' },
    { key: 'owed', label: 'Owed' },
  ],
  theme: mode => makeTheme(mode, '#B91C1C'),
};
