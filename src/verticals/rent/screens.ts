/*
 * Gathers the rent screens into one table, grouped under headings. The keys are what go(...) and
 * the tests use to open a screen, so renaming one means changing those callers too.
 */
import { type ScreenTable, section } from '../../kit';
import { GenerateInvoicesScreen, RulesAndRatesScreen } from './office';
import { MyCollectionsScreen, RecordPaymentScreen } from './payments';
import { AgingScreen, ArrearsScreen, CollectionRateScreen, DashboardScreen } from './reports';
import { UnitsScreen } from './units';

/**
 * The sections are spread into a single object, so a key used twice would keep only its later
 * entry. Where for is given, it names the right the screen asks for.
 */
export const screens: ScreenTable = {
  ...section('Collecting', 'work', {
    'rent-dashboard': { title: 'Dashboard', screen: DashboardScreen },
    'rent-record': { title: 'Record Payment', screen: RecordPaymentScreen },
    'rent-my-collections': { title: 'My Collections', screen: MyCollectionsScreen },
  }),
  ...section('Arrears', 'work', {
    'rent-arrears': { title: 'Arrears', screen: ArrearsScreen },
    'rent-aging': { title: 'Arrears Aging', for: 'day', screen: AgingScreen },
    'rent-rate': { title: 'Collection Rate', for: 'business', screen: CollectionRateScreen },
  }),
  ...section('Letting', 'work', {
    'rent-units': { title: 'Units & Tenants', screen: UnitsScreen },
    'rent-invoices': { title: 'Generate Invoices', screen: GenerateInvoicesScreen },
  }),
  ...section('Settings', 'work', {
    'rent-rules': { title: 'Rules & Rates', screen: RulesAndRatesScreen },
  }),
};
