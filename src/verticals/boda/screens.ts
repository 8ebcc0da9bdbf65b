import { type ScreenTable, section } from '../../kit';
import { BodaArrearsAgingScreen } from './arrears/aging';
import { BodaArrearsScreen } from './arrears/arrears';
import { BodaCollectionRateScreen } from './arrears/collectionRate';
import { BodaRiderStatementScreen } from './arrears/statement';
import { BodaBikesScreen } from './bikes/bikes';
import { BodaHandoverScreen } from './bikes/handover';
import { BodaHPProgressScreen, BodaHPTermsScreen } from './bikes/hirePurchase';
import { BodaMaintenanceScreen } from './bikes/maintenance';
import { BodaRepairScreen } from './bikes/repair';
import { BodaCorrectionScreen } from './collection/correction';
import { BodaOwnerDashboardScreen } from './collection/owner';
import { BodaRemitScreen } from './collection/remit';
import { BodaDashboardScreen } from './collection/today';
import { BodaExpenseScreen } from './money/expenses';
import { BodaFuelScreen } from './money/fuel';
import { BodaIncidentScreen } from './money/incident';
import { BodaMessageScreen } from './money/message';
import { BodaPerBikeProfitScreen, BodaProfitScreen } from './money/profit';
import { BodaAbsenceScreen } from './riders/absence';
import { BodaExitSettlementScreen } from './riders/exit';
import { BodaGuarantorsScreen } from './riders/guarantors';
import { BodaRiderMyDayScreen } from './riders/myDay';
import { BodaRidersScreen } from './riders/riders';

export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    boda: { title: 'Today', for: 'day', screen: BodaDashboardScreen },
    'boda-remit': { title: 'Record remittance', screen: BodaRemitScreen },
    'boda-absence': { title: 'Record absence', screen: BodaAbsenceScreen },
    'boda-fuel': { title: 'Record fuel', for: 'day', screen: BodaFuelScreen },
    'boda-correction': {
      title: 'Correct a remittance',
      for: 'business',
      screen: BodaCorrectionScreen,
    },
  }),
  ...section('Who is behind', 'business', {
    'boda-arrears': { title: 'Arrears', screen: BodaArrearsScreen },
    'boda-aging': { title: 'Arrears aging', screen: BodaArrearsAgingScreen },
    'boda-rider-statement': {
      title: 'Rider statement',
      optional: ['riderId'],
      screen: BodaRiderStatementScreen,
    },
    'boda-collection-rate': { title: 'Collection rate', screen: BodaCollectionRateScreen },
  }),
  ...section('Riders', 'work', {
    'boda-riders': { title: 'Riders', screen: BodaRidersScreen },
    'boda-guarantors': { title: 'Guarantors', for: 'business', screen: BodaGuarantorsScreen },
    'boda-message': { title: 'Message riders', for: 'day', screen: BodaMessageScreen },
    'boda-exit': { title: 'Exit settlement', for: 'business', screen: BodaExitSettlementScreen },
    'boda-my-day': { title: 'My balance', screen: BodaRiderMyDayScreen },
  }),
  ...section('Bikes', 'work', {
    'boda-bikes': { title: 'Bikes', for: 'day', screen: BodaBikesScreen },
    'boda-handover': { title: 'Bike handover', screen: BodaHandoverScreen },
    'boda-maintenance': { title: 'Maintenance schedule', screen: BodaMaintenanceScreen },
    'boda-repair': {
      title: 'Log a repair',
      optional: ['bike_plate', 'service_type'],
      screen: BodaRepairScreen,
    },
    'boda-incident': { title: 'Record an incident', screen: BodaIncidentScreen },
    'boda-hp': { title: 'Ownership progress', for: 'business', screen: BodaHPProgressScreen },
    'boda-hp-terms': { title: 'Hire-purchase terms', for: 'business', screen: BodaHPTermsScreen },
  }),
  ...section('Money', 'business', {
    'boda-owner': { title: 'Fleet overview', screen: BodaOwnerDashboardScreen },
    'boda-expense': { title: 'Record expense', for: 'day', screen: BodaExpenseScreen },
    'boda-profit': { title: 'Profit & Loss', screen: BodaProfitScreen },
    'boda-per-bike': { title: 'Per-bike profit', screen: BodaPerBikeProfitScreen },
  }),
};
