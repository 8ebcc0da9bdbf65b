import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { GenerateInvoices, RulesAndRates } from './office';
import { MyCollections, RecordPayment } from './payments';
import { Aging, Arrears, CollectionRate, Dashboard } from './reports';
import { Units } from './units';

export const screens: ScreenTable = {
  ...section('Collecting', 'work', {
    'rent-dashboard': { title: 'Dashboard', for: 'business', screen: Dashboard },
    'rent-record': { title: 'Record Payment', screen: RecordPayment },
    'rent-my-collections': { title: 'My Collections', screen: MyCollections },
  }),
  ...section('Arrears', 'day', {
    'rent-arrears': { title: 'Arrears', screen: Arrears },
    'rent-aging': { title: 'Arrears Aging', screen: Aging },
    'rent-rate': { title: 'Collection Rate', for: 'business', screen: CollectionRate },
  }),
  ...section('Letting', 'business', {
    'rent-units': { title: 'Units & Tenants', screen: Units },
    'rent-invoices': { title: 'Generate Invoices', screen: GenerateInvoices },
  }),
  ...section('Settings', 'business', {
    'rent-rules': { title: 'Rules & Rates', screen: RulesAndRates },
  }),
};

export const app: VerticalApp = {
  screens,
  staff: { menu: 'Settings' },
  start: 'rent-dashboard',
  cta: { label: 'Record Payment', target: 'rent-record' },
  tabs: [
    { key: 'rent-dashboard', label: 'Home' },
    { key: 'rent-record', label: 'Record' },
    { key: 'rent-arrears', label: 'Arrears' },
    { key: 'rent-units', label: 'Units' },
  ],
};
