/*
 * Gathers laundry screens into one table under the Counter section, each with a title and the
 * component to show. The dashboard comes from the office folder.
 */
import { type ScreenTable, section } from '../../../kit';
import { DashboardScreen } from '../office/dashboard';
import { DeliveryScreen } from './delivery';
import { IntakeScreen } from './intake';
import { MyWorkScreen } from './myWork';
import { OverdueScreen } from './overdue';
import { RackScreen } from './rack';
import { TodayScreen } from './today';
import { UncollectedScreen } from './uncollected';

/**
 * The keys are what go is called with: RackScreen opens 'laundry-intake' and 'laundry-overdue' by
 * name, so a renamed key has to change there too.
 */
export const counterScreens: ScreenTable = section('Counter', 'work', {
  'laundry-dashboard': { title: 'Dashboard', for: 'day', screen: DashboardScreen },
  'laundry-intake': { title: 'New ticket', screen: IntakeScreen },
  'laundry-rack': { title: 'The rack', screen: RackScreen },
  'laundry-overdue': { title: 'Overdue', parent: 'laundry-rack', screen: OverdueScreen },
  'laundry-today': { title: 'Today', screen: TodayScreen },
  'laundry-my-work': { title: 'My work', screen: MyWorkScreen },
  'laundry-uncollected': {
    title: 'Uncollected',
    for: 'business',
    screen: UncollectedScreen,
  },
  'laundry-delivery': { title: 'Delivery', screen: DeliveryScreen },
});
