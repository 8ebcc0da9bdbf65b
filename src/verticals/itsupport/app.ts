import type { ScreenTable, VerticalApp } from '../../kit';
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

const screens: ScreenTable = {
  'log-ticket': { title: 'Log a ticket', menu: 'Tickets', screen: LogTicketScreen },
  board: { title: 'Ticket board', menu: 'Tickets', screen: TicketBoardScreen },
  today: { title: "Today's tickets", menu: 'Tickets', screen: TodayTicketsScreen },
  ready: { title: 'Ready for collection', menu: 'Tickets', screen: ReadyForCollectionScreen },
  overdue: { title: 'Overdue tickets', menu: 'Tickets', screen: OverdueTicketsScreen },
  'ticket-detail': { title: 'Ticket', parent: 'today', ids: ['id'], screen: TicketScreen },

  owed: { title: 'Owed invoices', menu: 'Money', screen: OwedInvoicesScreen },
  billing: { title: "Today's billing", menu: 'Money', screen: TodayBillingScreen },
  arrears: { title: 'Arrears', menu: 'Money', screen: ArrearsScreen },
  'arrears-aging': { title: 'Arrears aging', menu: 'Money', screen: ArrearsAgingScreen },
  invoices: { title: 'All invoices', menu: 'Money', screen: AllInvoicesScreen },
  payments: { title: 'Payments received', menu: 'Money', screen: PaymentsScreen },

  clients: { title: 'Clients', menu: 'Clients', screen: ClientsScreen },
  'client-detail': { title: 'Client', parent: 'clients', ids: ['id'], screen: ClientScreen },
  devices: { title: 'Devices', menu: 'Clients', screen: DevicesScreen },
  'device-detail': { title: 'Device', parent: 'devices', ids: ['id'], screen: DeviceScreen },
  contracts: { title: 'Contracts', menu: 'Clients', screen: ContractsScreen },
  utilization: { title: 'Contract utilization', menu: 'Clients', screen: UtilizationScreen },

  'my-tickets': { title: 'My tickets', menu: 'Time', screen: MyTicketsScreen },
  'my-time': { title: 'My time', menu: 'Time', screen: MyTimeScreen },
  'time-log': { title: 'Time log', menu: 'Time', screen: TimeLogScreen },
  technicians: { title: 'Technicians', menu: 'Time', screen: TechniciansScreen },
  'tech-detail': {
    title: 'Technician',
    parent: 'technicians',
    ids: ['user_id'],
    screen: TechnicianScreen,
  },

  pnl: { title: 'Profit & loss', menu: 'Reports', screen: PnlScreen },
  'rev-client': { title: 'Revenue by client', menu: 'Reports', screen: RevenueByClientScreen },
  'rev-service': { title: 'Revenue by service', menu: 'Reports', screen: RevenueByServiceScreen },
  collection: { title: 'Collection rate', menu: 'Reports', screen: CollectionRateScreen },
  sla: { title: 'SLA compliance', menu: 'Reports', screen: SlaComplianceScreen },

  'services-manage': { title: 'Services', menu: 'Business', screen: ServiceCatalogueScreen },
  'sla-templates': { title: 'SLA templates', menu: 'Business', screen: SlaTemplatesScreen },
  'contract-templates': {
    title: 'Contract templates',
    menu: 'Business',
    screen: ContractTemplatesScreen,
  },
  profile: { title: 'Business profile', menu: 'Business', screen: BusinessProfileScreen },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & roles' },
  start: 'log-ticket',
  cta: { label: 'Log a ticket', target: 'log-ticket' },
  tabs: [
    { key: 'log-ticket', label: 'Log' },
    { key: 'board', label: 'Board' },
    { key: 'ready', label: 'Ready' },
    { key: 'owed', label: 'Owed' },
  ],
};
