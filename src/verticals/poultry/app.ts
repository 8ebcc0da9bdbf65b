/*
 * Describes the poultry app to the shared kit as one constant, joining its table of screens with
 * menu texts, a start screen, a main button, five tabs and a theme built around one blue.
 */
import { makeTheme, tw, type VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Staff' },
  open: [
    'Daily',
    'Flocks',
    'Sales & Money',
    'Economics',
    'Health',
    'Customers',
    'Staff',
    'Reports',
    'Settings',
  ],
  start: 'Dashboard',
  cta: { label: 'Record Eggs', target: 'RecordEggs' },
  tabs: [
    { key: 'Dashboard', label: 'Home' },
    { key: 'RecordEggs', label: 'Eggs' },
    { key: 'RecordFeed', label: 'Feed' },
    { key: 'RecordMortality', label: 'Deaths' },
    { key: 'RecordSale', label: 'Sell' },
  ],
  theme: mode => makeTheme(mode, tw.blue500),
};
