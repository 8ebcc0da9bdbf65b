/*
 * Builds the table that ties each screen id of this vertical to a title and a component. The
 * entries are grouped by `section`, which takes the group's name and who it is for, and the groups
 * are spread into one object. Examples from `samples` are spread in last. Because everything ends
 * up in one object, an id has to be unique across all groups: a later entry with the same id would
 * silently replace the earlier one.
 */
import { type ScreenTable, section } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { GenerateScreen, InvoicesScreen } from './invoices';
import { InspectionsScreen, MoveinScreen, MoveoutScreen } from './moves';
import { DashboardScreen, OccupancyScreen, VacantScreen } from './overview';
import { CollectScreen, RecordScreen } from './payments';
import {
  LeasesScreen,
  ManageUnitsScreen,
  PropertiesScreen,
  TenantsScreen,
  UnitsScreen,
} from './portfolio';
import { TemplateScreen } from './receipt';
import { ArrearsScreen, RentrollScreen } from './roll';
import { SAMPLES } from './samples';
import { ProfitScreen, ReportScreen, StatementsScreen } from './statements';
import {
  ChargesScreen,
  DepositsScreen,
  LatefeesScreen,
  MetersScreen,
  RatesScreen,
  ReviewsScreen,
} from './terms';
import { CaretakerReportScreen, IssuesScreen, MessageScreen, RecordexpScreen } from './upkeep';

/**
 * The ids are also used to move between screens: `TenantsScreen` goes to `statements`, and
 * `tenant_id` is optional there because the statement can be opened without a tenant too. An
 * entry's own `for` names an audience other than its section's: `manage-units` is for "business"
 * within a "work" section, while `recordexp`, `occupancy` and `template` are for "work" within
 * "Money". Moving an entry to another group therefore means checking who it is for. `units` and
 * `manage-units` lead to the same list under different titles.
 */
export const screens: ScreenTable = {
  ...section('Collections', 'work', {
    rentroll: { title: 'Rent roll', screen: RentrollScreen },
    collect: { title: 'Collect rent', screen: CollectScreen },
    record: { title: 'Record a payment', screen: RecordScreen },
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    statements: { title: 'Tenant statement', optional: ['tenant_id'], screen: StatementsScreen },
    generate: { title: 'Generate invoices', screen: GenerateScreen },
    invoices: { title: 'Invoices', screen: InvoicesScreen },
    latefees: { title: 'Late fees', screen: LatefeesScreen },
  }),
  ...section('Tenants', 'work', {
    tenants: { title: 'Tenants', screen: TenantsScreen },
    movein: { title: 'Move in', screen: MoveinScreen },
    moveout: { title: 'Move out', screen: MoveoutScreen },
    deposits: { title: 'Deposits', screen: DepositsScreen },
    leases: { title: 'Leases', screen: LeasesScreen },
    reviews: { title: 'Rent reviews', screen: ReviewsScreen },
    message: { title: 'Message', screen: MessageScreen },
  }),
  ...section('Properties', 'work', {
    units: { title: 'Units', screen: UnitsScreen },
    vacant: { title: 'Vacant units', screen: VacantScreen },
    meters: { title: 'Meter readings', screen: MetersScreen },
    properties: { title: 'Properties', screen: PropertiesScreen },
    'manage-units': { title: 'Manage units', for: 'business', screen: ManageUnitsScreen },
    rates: { title: 'Unit rates', screen: RatesScreen },
    charges: { title: 'Service charges', screen: ChargesScreen },
  }),
  ...section('Repairs', 'work', {
    issues: { title: 'Repairs', screen: IssuesScreen },
    'caretaker-report': { title: 'Report a fault', screen: CaretakerReportScreen },
    inspections: { title: 'Inspections', screen: InspectionsScreen },
  }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    recordexp: { title: 'Record an expense', for: 'work', screen: RecordexpScreen },
    profit: { title: 'Profit & loss', screen: ProfitScreen },
    report: { title: 'Owner statement', screen: ReportScreen },
    occupancy: { title: 'Occupancy', for: 'work', screen: OccupancyScreen },
    template: { title: 'Receipt', for: 'work', screen: TemplateScreen },
  }),
  ...sampleScreens(SAMPLES),
};
