import type { ScreenTable, VerticalApp } from '../../kit';
import { GenerateInvoices, RulesAndRates } from './office';
import { MyCollections, RecordPayment } from './payments';
import { Aging, Arrears, CollectionRate, Dashboard } from './reports';
import { Units } from './units';

export const screens: ScreenTable = {
  'rent-dashboard': { title: 'Dashboard', menu: 'Collecting', screen: Dashboard },
  'rent-record': { title: 'Record Payment', menu: 'Collecting', screen: RecordPayment },
  'rent-my-collections': { title: 'My Collections', menu: 'Collecting', screen: MyCollections },

  'rent-arrears': { title: 'Arrears', menu: 'Arrears', screen: Arrears },
  'rent-aging': { title: 'Arrears Aging', menu: 'Arrears', screen: Aging },
  'rent-rate': { title: 'Collection Rate', menu: 'Arrears', screen: CollectionRate },

  'rent-units': { title: 'Units & Tenants', menu: 'Letting', screen: Units },
  'rent-invoices': { title: 'Generate Invoices', menu: 'Letting', screen: GenerateInvoices },

  'rent-rules': { title: 'Rules & Rates', menu: 'Settings', screen: RulesAndRates },
};

export const app: VerticalApp = {
  screens,
  staff: 'rent-rules',
  start: 'rent-dashboard',
  cta: { label: 'Record Payment', target: 'rent-record' },
  tabs: [
    { key: 'rent-dashboard', label: 'Home' },
    { key: 'rent-record', label: 'Record' },
    { key: 'rent-arrears', label: 'Arrears' },
    { key: 'rent-units', label: 'Units' },
  ],
};
