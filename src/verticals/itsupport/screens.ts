/*
 * Maps the key of each IT support screen to its title and component, grouped under headings by
 * section. The screens name these keys as plain strings when they navigate, such as
 * go('ticket-detail', { id }) or link('owed'), so a renamed key must be changed there too. The
 * groups are spread into one object, which means that a key has to be unique across all of them: a
 * later duplicate would silently replace the earlier entry.
 */
import { type ScreenTable, section } from '../../kit';
import { ClientScreen, ClientsScreen, DeviceScreen, DevicesScreen } from './clients';
import { ContractsScreen, UtilizationScreen } from './contracts';
import { LogTicketScreen } from './log';
import {
  ArrearsAgingScreen,
  ArrearsScreen,
  CollectionRateScreen,
  OwedInvoicesScreen,
  TodayBillingScreen,
} from './money';
import {
  AllInvoicesScreen,
  BusinessProfileScreen,
  ContractTemplatesScreen,
  PaymentsScreen,
  PnlScreen,
  RevenueByClientScreen,
  RevenueByServiceScreen,
  ServiceCatalogueScreen,
  SlaComplianceScreen,
  SlaTemplatesScreen,
  StaffRolesScreen,
} from './office';
import { MyTimeScreen, TechnicianScreen, TechniciansScreen, TimeLogScreen } from './people';
import { TicketScreen } from './ticket';
import {
  MyTicketsScreen,
  OverdueTicketsScreen,
  ReadyForCollectionScreen,
  TicketBoardScreen,
  TodayTicketsScreen,
} from './tickets';

/**
 * The second argument of section gives a level for the group, and an entry with its own "for"
 * names a different one: 'owed' sits under Money, which is 'business', but names 'work'. The
 * heading 'Business' is only a title, and its group is at the level 'work'. A detail screen names
 * its parent by a key of this same table, and its ids must match the props that the component
 * takes: 'tech-detail' needs user_id where the other detail screens need id.
 */
export const screens: ScreenTable = {
  ...section('Tickets', 'work', {
    'log-ticket': { title: 'Log a ticket', screen: LogTicketScreen },
    board: { title: 'Ticket board', screen: TicketBoardScreen },
    today: { title: "Today's tickets", screen: TodayTicketsScreen },
    ready: { title: 'Ready for collection', screen: ReadyForCollectionScreen },
    overdue: { title: 'Overdue tickets', screen: OverdueTicketsScreen },
    'ticket-detail': { title: 'Ticket', parent: 'today', ids: ['id'], screen: TicketScreen },
  }),
  ...section('Money', 'business', {
    owed: { title: 'Owed invoices', for: 'work', screen: OwedInvoicesScreen },
    billing: { title: "Today's billing", for: 'day', screen: TodayBillingScreen },
    arrears: { title: 'Arrears', for: 'day', screen: ArrearsScreen },
    'arrears-aging': { title: 'Arrears aging', for: 'day', screen: ArrearsAgingScreen },
    invoices: { title: 'All invoices', screen: AllInvoicesScreen },
    payments: { title: 'Payments received', screen: PaymentsScreen },
  }),
  ...section('Clients', 'work', {
    clients: { title: 'Clients', screen: ClientsScreen },
    'client-detail': { title: 'Client', parent: 'clients', ids: ['id'], screen: ClientScreen },
    devices: { title: 'Devices', screen: DevicesScreen },
    'device-detail': { title: 'Device', parent: 'devices', ids: ['id'], screen: DeviceScreen },
    contracts: { title: 'Contracts', screen: ContractsScreen },
    utilization: { title: 'Contract utilization', screen: UtilizationScreen },
  }),
  ...section('Time', 'work', {
    'my-tickets': { title: 'My tickets', screen: MyTicketsScreen },
    'my-time': { title: 'My time', screen: MyTimeScreen },
    'time-log': { title: 'Time log', screen: TimeLogScreen },
    technicians: { title: 'Technicians', screen: TechniciansScreen },
    'tech-detail': {
      title: 'Technician',
      parent: 'technicians',
      ids: ['user_id'],
      screen: TechnicianScreen,
    },
  }),
  ...section('Reports', 'business', {
    pnl: { title: 'Profit & loss', screen: PnlScreen },
    'rev-client': { title: 'Revenue by client', screen: RevenueByClientScreen },
    'rev-service': { title: 'Revenue by service', screen: RevenueByServiceScreen },
    collection: { title: 'Collection rate', screen: CollectionRateScreen },
    sla: { title: 'SLA compliance', for: 'work', screen: SlaComplianceScreen },
  }),
  ...section('Business', 'work', {
    'services-manage': { title: 'Services', screen: ServiceCatalogueScreen },
    'sla-templates': { title: 'SLA templates', screen: SlaTemplatesScreen },
    'contract-templates': { title: 'Contract templates', screen: ContractTemplatesScreen },
    'staff-roles': { title: 'Staff & roles', screen: StaffRolesScreen },
    profile: { title: 'Business profile', screen: BusinessProfileScreen },
  }),
};
