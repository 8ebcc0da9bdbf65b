/*
 * Assembles the landlord app from its own screen table and a second, smaller table, `together`,
 * and sets where it starts and which tabs it has.
 */
import { section, type VerticalApp } from '../../kit';
import { screens } from './screens';
import { DashboardScreen, LandlordUnitsScreen } from './together';

/**
 * `start`, `cta.target` and the tab keys are plain strings that refer to screens by key, so a
 * renamed screen must be changed here too.
 */
export const app: VerticalApp = {
  screens,
  together: section('Landlord', 'work', {
    landlord: { title: 'Rent', screen: DashboardScreen },
    'landlord-units': {
      title: 'Units',
      menu: false,
      parent: 'landlord',
      screen: LandlordUnitsScreen,
    },
  }),
  darkMode: true,
  start: 'rentroll',
  cta: { label: 'Collect rent', target: 'collect' },
  open: ['Properties', 'Collections'],
  tabs: [
    { key: 'collect', label: 'Collect' },
    { key: 'rentroll', label: 'Rent roll' },
    { key: 'arrears', label: 'Arrears' },
    { key: 'record', label: 'Record' },
    { key: 'tenants', label: 'Tenants' },
    { key: 'issues', label: 'Repairs' },
    { key: 'deposits', label: 'Deposits' },
  ],
};
