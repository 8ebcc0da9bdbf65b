/*
 * Spreads seven groups of screens into one flat table, in which a key leads to a title and the
 * component to show. Each group carries a heading and the word "work" or "business", and an entry
 * can bring its own `for`, as `perchild` does within a "work" group. The groups share one set of
 * keys, so a key used in two of them would keep the later entry without any error. The sample
 * screens are spread last and would therefore win over a screen of the same key.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import {
  CheckinScreen,
  ConsentsScreen,
  MydayReportScreen,
  MydayScreen,
  MyroomScreen,
  NewenrolScreen,
  PerchildScreen,
} from './children';
import { IncidentsScreen, MedicationScreen, PhotosScreen, SuppliesScreen } from './childTask';
import { OnsiteScreen, PickupScreen } from './door';
import {
  ArrearsScreen,
  GenerateScreen,
  InstalmentsScreen,
  ProfitScreen,
  RecordExpenseScreen,
  RecordPaymentScreen,
} from './money';
import { DashboardScreen, MenuScreen, MessageScreen, RotaScreen, RoutesScreen } from './running';
import { SAMPLES } from './samples';

/**
 * The tests open screens by these keys, so renaming one breaks them. `myday-report` hangs under
 * `myday` by its `parent` and lists `child` in `ids`, so whoever opens it has to say which child
 * is meant.
 */
export const screens: ScreenTable = {
  ...section('Attendance', 'work', {
    checkin: { title: 'Check in', screen: CheckinScreen },
    pickup: { title: 'Pick up', screen: PickupScreen },
    onsite: { title: 'On site', screen: OnsiteScreen },
    perchild: { title: 'Per child', for: 'business', screen: PerchildScreen },
  }),
  ...section('Children', 'work', {
    myroom: { title: 'My room', screen: MyroomScreen },
    myday: { title: 'My day', screen: MydayScreen },
    'myday-report': {
      title: 'Daily report',
      parent: 'myday',
      ids: ['child'],
      screen: MydayReportScreen,
    },
    medication: { title: 'Medication', screen: MedicationScreen },
    incidents: { title: 'Incidents', screen: IncidentsScreen },
    photos: { title: 'Photos', screen: PhotosScreen },
    supplies: { title: 'Supplies', screen: SuppliesScreen },
    newenrol: { title: 'New enrolment', screen: NewenrolScreen },
    consents: { title: 'Consents', screen: ConsentsScreen },
  }),
  ...section('Collections', 'business', {
    record: { title: 'Record payment', screen: RecordPaymentScreen },
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    generate: { title: 'Generate invoices', screen: GenerateScreen },
    instalments: { title: 'Instalments', screen: InstalmentsScreen },
  }),
  ...section('Staff', 'work', { rota: { title: 'Rota', screen: RotaScreen } }),
  ...section('Kitchen and bus', 'work', {
    menu: { title: 'Menu', screen: MenuScreen },
    routes: { title: 'Routes', screen: RoutesScreen },
  }),
  ...section('Parents', 'work', { message: { title: 'Message parents', screen: MessageScreen } }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
    profit: { title: 'Profit', screen: ProfitScreen },
    recordexp: { title: 'Record expense', screen: RecordExpenseScreen },
  }),

  ...sampleScreens(SAMPLES),
};
