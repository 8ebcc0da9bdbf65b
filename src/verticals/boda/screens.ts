/*
 * Maps each screen key of the boda vertical to its title, its component and the right it is shown
 * under. The screens come from the arrears, bikes, collection, money and riders folders, and
 * nothing is computed here beyond joining five sections into one table. A section carries a
 * heading and a right, and an entry may name a right of its own with "for". To add a screen,
 * import its component and give it a new key in the fitting section.
 */
import { type ScreenTable, section } from '../../kit';
import { ArrearsAgingScreen } from './arrears/aging';
import { ArrearsScreen } from './arrears/arrears';
import { CollectionRateScreen } from './arrears/collectionRate';
import { RiderStatementScreen } from './arrears/statement';
import { BikesScreen } from './bikes/bikes';
import { HandoverScreen } from './bikes/handover';
import { HPProgressScreen, HPTermsScreen } from './bikes/hirePurchase';
import { MaintenanceScreen } from './bikes/maintenance';
import { RepairScreen } from './bikes/repair';
import { CorrectionScreen } from './collection/correction';
import { OwnerDashboardScreen } from './collection/owner';
import { RemitScreen } from './collection/remit';
import { DashboardScreen } from './collection/today';
import { ExpenseScreen } from './money/expenses';
import { FuelScreen } from './money/fuel';
import { IncidentScreen } from './money/incident';
import { MessageScreen } from './money/message';
import { PerBikeProfitScreen, ProfitScreen } from './money/profit';
import { AbsenceScreen } from './riders/absence';
import { ExitSettlementScreen } from './riders/exit';
import { GuarantorsScreen } from './riders/guarantors';
import { RiderMyDayScreen } from './riders/myDay';
import { RidersScreen } from './riders/riders';

/**
 * The sections are spread into one object, so a key must be unique across all of them: a repeated
 * one would silently replace the earlier entry. An entry's own "for" can differ from its section's
 * right in either direction: under Riders, a 'work' section, the exit settlement names 'business',
 * while under Money, a 'business' section, recording an expense names 'day'. The names under
 * "optional" are plain strings in mixed spelling, riderId beside bike_plate and service_type, so
 * copy them exactly.
 */
export const screens: ScreenTable = {
  ...section('Every day', 'work', {
    boda: { title: 'Today', for: 'day', screen: DashboardScreen },
    'boda-remit': { title: 'Record remittance', screen: RemitScreen },
    'boda-absence': { title: 'Record absence', for: 'day', screen: AbsenceScreen },
    'boda-fuel': { title: 'Record fuel', for: 'day', screen: FuelScreen },
    'boda-correction': {
      title: 'Correct a remittance',
      for: 'business',
      screen: CorrectionScreen,
    },
  }),
  ...section('Who is behind', 'business', {
    'boda-arrears': { title: 'Arrears', screen: ArrearsScreen },
    'boda-aging': { title: 'Arrears aging', screen: ArrearsAgingScreen },
    'boda-rider-statement': {
      title: 'Rider statement',
      optional: ['riderId'],
      screen: RiderStatementScreen,
    },
    'boda-collection-rate': { title: 'Collection rate', screen: CollectionRateScreen },
  }),
  ...section('Riders', 'work', {
    'boda-riders': { title: 'Riders', screen: RidersScreen },
    'boda-guarantors': { title: 'Guarantors', for: 'day', screen: GuarantorsScreen },
    'boda-message': { title: 'Message riders', for: 'day', screen: MessageScreen },
    'boda-exit': { title: 'Exit settlement', for: 'business', screen: ExitSettlementScreen },
    'boda-my-day': { title: 'My balance', screen: RiderMyDayScreen },
  }),
  ...section('Bikes', 'work', {
    'boda-bikes': { title: 'Bikes', screen: BikesScreen },
    'boda-handover': { title: 'Bike handover', screen: HandoverScreen },
    'boda-maintenance': { title: 'Maintenance schedule', screen: MaintenanceScreen },
    'boda-repair': {
      title: 'Log a repair',
      optional: ['bike_plate', 'service_type'],
      screen: RepairScreen,
    },
    'boda-incident': { title: 'Record an incident', screen: IncidentScreen },
    'boda-hp': { title: 'Ownership progress', for: 'business', screen: HPProgressScreen },
    'boda-hp-terms': { title: 'Hire-purchase terms', for: 'business', screen: HPTermsScreen },
  }),
  ...section('Money', 'business', {
    'boda-owner': { title: 'Fleet overview', screen: OwnerDashboardScreen },
    'boda-expense': { title: 'Record expense', for: 'day', screen: ExpenseScreen },
    'boda-profit': { title: 'Profit & Loss', screen: ProfitScreen },
    'boda-per-bike': { title: 'Per-bike profit', screen: PerBikeProfitScreen },
  }),
};
