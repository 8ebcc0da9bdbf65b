import { type ScreenTable, section } from '../../kit';
import { GenerateInvoicesScreen, RulesAndRatesScreen } from './office';
import { MyCollectionsScreen, RecordPaymentScreen } from './payments';
import { AgingScreen, ArrearsScreen, CollectionRateScreen, DashboardScreen } from './reports';
import { UnitsScreen } from './units';

export const screens: ScreenTable = {
  ...section('Collecting', 'work', {
    'rent-dashboard': { title: 'Dashboard', for: 'business', screen: DashboardScreen },
    'rent-record': { title: 'Record Payment', screen: RecordPaymentScreen },
    'rent-my-collections': { title: 'My Collections', screen: MyCollectionsScreen },
  }),
  ...section('Arrears', 'day', {
    'rent-arrears': { title: 'Arrears', for: 'work', screen: ArrearsScreen },
    'rent-aging': { title: 'Arrears Aging', screen: AgingScreen },
    'rent-rate': { title: 'Collection Rate', for: 'business', screen: CollectionRateScreen },
  }),
  ...section('Letting', 'business', {
    'rent-units': { title: 'Units & Tenants', for: 'work', screen: UnitsScreen },
    'rent-invoices': { title: 'Generate Invoices', screen: GenerateInvoicesScreen },
  }),
  ...section('Settings', 'business', {
    'rent-rules': { title: 'Rules & Rates', screen: RulesAndRatesScreen },
  }),
};
