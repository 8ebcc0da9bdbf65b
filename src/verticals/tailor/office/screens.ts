import type { ScreenTable } from '../../../kit';
import { AuditScreen } from './audit';
import { AccountsScreen, HistoryScreen } from './customers';
import { MachinesScreen } from './machines';
import { MessagesScreen } from './messages';
import { JobTypesScreen, StaffScreen } from './people';
import { SettingsScreen } from './settings';

export const customerScreens: ScreenTable = {
  history: { title: 'Job history', menu: 'Customers', screen: HistoryScreen },
  messages: {
    title: 'Messages',
    menu: 'Customers',
    optional: ['order_id'],
    screen: MessagesScreen,
  },
  accounts: { title: 'Corporate accounts', menu: 'Customers', screen: AccountsScreen },
};

export const officeScreens: ScreenTable = {
  staff: { title: 'Staff', menu: 'Workshop', screen: StaffScreen },
  'job-types': { title: 'Job types', menu: 'Workshop', screen: JobTypesScreen },
  machines: { title: 'Machines', menu: 'Workshop', screen: MachinesScreen },
  audit: { title: 'Audit log', menu: 'Workshop', screen: AuditScreen },
  settings: { title: 'Settings', menu: 'Workshop', screen: SettingsScreen },
};
