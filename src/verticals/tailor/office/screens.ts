/*
 * Groups the office screens into two menu sections, tying each key to a title, a component and,
 * for some, a limit on who it is `for`.
 */
import { type ScreenTable, section } from '../../../kit';
import { AuditScreen } from './audit';
import { AccountsScreen, HistoryScreen } from './customers';
import { MachinesScreen } from './machines';
import { MessagesScreen } from './messages';
import { JobTypesScreen, StaffScreen } from './people';
import { SettingsScreen } from './settings';

/**
 * `order_id` is optional because the messages can be opened with or without an order already
 * chosen.
 */
export const customerScreens: ScreenTable = section('Customers', 'work', {
  history: { title: 'Job history', screen: HistoryScreen },
  messages: { title: 'Messages', optional: ['order_id'], screen: MessagesScreen },
  accounts: { title: 'Corporate accounts', screen: AccountsScreen },
});

/**
 * Job types carry no limit here, since that screen itself decides who may change them.
 */
export const officeScreens: ScreenTable = section('Workshop', 'work', {
  staff: { title: 'Staff', for: 'owner', screen: StaffScreen },
  'job-types': { title: 'Job types', screen: JobTypesScreen },
  machines: { title: 'Machines', screen: MachinesScreen },
  audit: { title: 'Audit log', for: 'business', screen: AuditScreen },
  'tailor-settings': { title: 'Settings', screen: SettingsScreen },
});
