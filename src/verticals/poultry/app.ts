import { makeTheme, tw, type VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles', menu: 'Staff' },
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
