import { type ScreenTable, section } from '../../kit';
import { CourierBoardScreen, CourierDispatchScreen } from './board';
import { CourierCodReconScreen, CourierHandoverScreen, CourierOwedScreen } from './cod';
import {
  CourierMoneyTodayScreen,
  CourierPerformanceScreen,
  CourierPnlScreen,
  CourierRevenueSenderScreen,
  CourierRevenueZoneScreen,
} from './money';
import { CourierFailedScreen, CourierOverdueScreen, CourierParcelDetailScreen } from './parcel';
import { CourierRecordScreen } from './record';
import { CourierMyCodScreen, CourierMyDeliveriesScreen, CourierMyEarningsScreen } from './rider';
import { CourierRidersScreen, CourierSendersScreen, CourierSettingsScreen } from './settings';
import { CourierDashboardScreen, CourierTodayScreen } from './today';

/** Only the owner sees the reconciliation, and what the business earns. */
const OWNERS = ['owner', 'manager'];
/** Who runs the day. A rider sees his own deliveries and his own COD. */
const DESK = [...OWNERS, 'supervisor'];

export const screens: ScreenTable = {
  ...section('Parcels', DESK, {
    courier: { title: 'Dashboard', screen: CourierDashboardScreen },
    'courier-record': { title: 'Record parcel', screen: CourierRecordScreen },
    'courier-dispatch': { title: 'Dispatch', screen: CourierDispatchScreen },
    'courier-board': { title: 'The board', screen: CourierBoardScreen },
    'courier-today': { title: "Today's parcels", screen: CourierTodayScreen },
    'courier-overdue': { title: 'Overdue parcels', screen: CourierOverdueScreen },
    'courier-failed': { title: 'Failed deliveries', screen: CourierFailedScreen },
  }),
  'courier-parcel-detail': {
    title: 'Parcel',
    parent: 'courier-board',
    roles: DESK,
    ids: ['parcelId'],
    screen: CourierParcelDetailScreen,
  },
  ...section('Cash on delivery', DESK, {
    'courier-handover': { title: 'Rider handover', screen: CourierHandoverScreen },
    'courier-cod-recon': {
      title: 'COD reconciliation',
      roles: OWNERS,
      screen: CourierCodReconScreen,
    },
    'courier-owed': { title: 'COD owed', roles: OWNERS, screen: CourierOwedScreen },
  }),
  ...section('For riders', undefined, {
    'courier-my-deliveries': { title: 'My deliveries', screen: CourierMyDeliveriesScreen },
    'courier-my-cod': { title: 'My COD', screen: CourierMyCodScreen },
    'courier-my-earnings': { title: 'My earnings', screen: CourierMyEarningsScreen },
  }),
  ...section('Money', OWNERS, {
    'courier-money': { title: 'Money today', roles: DESK, screen: CourierMoneyTodayScreen },
    'courier-pnl': { title: 'Profit & Loss', screen: CourierPnlScreen },
    'courier-revenue-sender': { title: 'Revenue by sender', screen: CourierRevenueSenderScreen },
    'courier-revenue-zone': { title: 'Revenue by zone', screen: CourierRevenueZoneScreen },
    'courier-performance': { title: 'Delivery performance', screen: CourierPerformanceScreen },
  }),
  ...section('People and prices', DESK, {
    'courier-riders': { title: 'Riders', screen: CourierRidersScreen },
    'courier-senders': { title: 'Senders', screen: CourierSendersScreen },
    'courier-settings': { title: 'Settings', roles: OWNERS, screen: CourierSettingsScreen },
  }),
};
