import type { ScreenTable } from '../../kit';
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
import { DESK, OWNERS } from './roles';

export const screens: ScreenTable = {
  boda: { title: 'Today', menu: 'Every day', roles: DESK, screen: BodaDashboardScreen },
  'boda-remit': {
    title: 'Record remittance',
    menu: 'Every day',
    roles: DESK,
    screen: BodaRemitScreen,
  },
  'boda-absence': {
    title: 'Record absence',
    menu: 'Every day',
    roles: DESK,
    screen: BodaAbsenceScreen,
  },
  'boda-fuel': { title: 'Record fuel', menu: 'Every day', roles: DESK, screen: BodaFuelScreen },
  'boda-correction': {
    title: 'Correct a remittance',
    menu: 'Every day',
    roles: DESK,
    screen: BodaCorrectionScreen,
  },

  'boda-arrears': {
    title: 'Arrears',
    menu: 'Who is behind',
    roles: OWNERS,
    screen: BodaArrearsScreen,
  },
  'boda-aging': {
    title: 'Arrears aging',
    menu: 'Who is behind',
    roles: OWNERS,
    screen: BodaArrearsAgingScreen,
  },
  'boda-rider-statement': {
    title: 'Rider statement',
    menu: 'Who is behind',
    roles: OWNERS,
    optional: ['riderId'],
    screen: BodaRiderStatementScreen,
  },
  'boda-collection-rate': {
    title: 'Collection rate',
    menu: 'Who is behind',
    roles: OWNERS,
    screen: BodaCollectionRateScreen,
  },

  'boda-riders': { title: 'Riders', menu: 'Riders', roles: DESK, screen: BodaRidersScreen },
  'boda-guarantors': {
    title: 'Guarantors',
    menu: 'Riders',
    roles: DESK,
    screen: BodaGuarantorsScreen,
  },
  'boda-message': {
    title: 'Message riders',
    menu: 'Riders',
    roles: DESK,
    screen: BodaMessageScreen,
  },
  'boda-exit': {
    title: 'Exit settlement',
    menu: 'Riders',
    roles: OWNERS,
    screen: BodaExitSettlementScreen,
  },
  'boda-my-day': { title: 'My balance', menu: 'Riders', screen: BodaRiderMyDayScreen },

  'boda-bikes': { title: 'Bikes', menu: 'Bikes', roles: DESK, screen: BodaBikesScreen },
  'boda-handover': {
    title: 'Bike handover',
    menu: 'Bikes',
    roles: DESK,
    screen: BodaHandoverScreen,
  },
  'boda-maintenance': {
    title: 'Maintenance schedule',
    menu: 'Bikes',
    roles: DESK,
    screen: BodaMaintenanceScreen,
  },
  'boda-repair': {
    title: 'Log a repair',
    menu: 'Bikes',
    roles: DESK,
    optional: ['bike_plate', 'service_type'],
    screen: BodaRepairScreen,
  },
  'boda-incident': {
    title: 'Record an incident',
    menu: 'Bikes',
    roles: DESK,
    screen: BodaIncidentScreen,
  },
  'boda-hp': {
    title: 'Ownership progress',
    menu: 'Bikes',
    roles: OWNERS,
    screen: BodaHPProgressScreen,
  },
  'boda-hp-terms': {
    title: 'Hire-purchase terms',
    menu: 'Bikes',
    roles: OWNERS,
    screen: BodaHPTermsScreen,
  },

  'boda-owner': {
    title: 'Fleet overview',
    menu: 'Money',
    roles: OWNERS,
    screen: BodaOwnerDashboardScreen,
  },
  'boda-expense': {
    title: 'Record expense',
    menu: 'Money',
    roles: DESK,
    screen: BodaExpenseScreen,
  },
  'boda-profit': { title: 'Profit & Loss', menu: 'Money', roles: OWNERS, screen: BodaProfitScreen },
  'boda-per-bike': {
    title: 'Per-bike profit',
    menu: 'Money',
    roles: OWNERS,
    screen: BodaPerBikeProfitScreen,
  },
};
