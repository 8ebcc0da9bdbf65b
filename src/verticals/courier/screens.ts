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

export const screens: ScreenTable = {
  ...section('Parcels', 'day', {
    courier: { title: 'Dashboard', screen: CourierDashboardScreen },
    'courier-record': { title: 'Record parcel', for: 'work', screen: CourierRecordScreen },
    'courier-dispatch': { title: 'Dispatch', screen: CourierDispatchScreen },
    'courier-board': { title: 'The board', screen: CourierBoardScreen },
    'courier-today': { title: "Today's parcels", for: 'work', screen: CourierTodayScreen },
    'courier-overdue': { title: 'Overdue parcels', screen: CourierOverdueScreen },
    'courier-failed': { title: 'Failed deliveries', screen: CourierFailedScreen },
    'courier-parcel-detail': {
      title: 'Parcel',
      for: 'work',
      parent: 'courier-board',
      ids: ['parcelId'],
      screen: CourierParcelDetailScreen,
    },
  }),
  ...section('Cash on delivery', 'day', {
    'courier-handover': { title: 'Rider handover', screen: CourierHandoverScreen },
    'courier-cod-recon': {
      title: 'COD reconciliation',
      screen: CourierCodReconScreen,
    },
    'courier-owed': { title: 'COD owed', for: 'business', screen: CourierOwedScreen },
  }),
  ...section('For riders', 'work', {
    'courier-my-deliveries': { title: 'My deliveries', screen: CourierMyDeliveriesScreen },
    'courier-my-cod': { title: 'My COD', screen: CourierMyCodScreen },
    'courier-my-earnings': { title: 'My earnings', screen: CourierMyEarningsScreen },
  }),
  ...section('Money', 'business', {
    'courier-money': { title: 'Money today', for: 'day', screen: CourierMoneyTodayScreen },
    'courier-pnl': { title: 'Profit & Loss', screen: CourierPnlScreen },
    'courier-revenue-sender': { title: 'Revenue by sender', screen: CourierRevenueSenderScreen },
    'courier-revenue-zone': { title: 'Revenue by zone', screen: CourierRevenueZoneScreen },
    'courier-performance': { title: 'Delivery performance', screen: CourierPerformanceScreen },
  }),
  ...section('People and prices', 'day', {
    'courier-riders': { title: 'Riders', screen: CourierRidersScreen },
    'courier-senders': { title: 'Senders', screen: CourierSendersScreen },
    'courier-settings': { title: 'Settings', for: 'business', screen: CourierSettingsScreen },
  }),
};
