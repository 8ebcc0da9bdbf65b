/*
 * Gathers the courier's screens into one table, grouped under headings. Each group goes through
 * section with its heading and a default for whom it is meant, and the results are spread into a
 * single object. Screens reach one another by the keys of this table, not by importing each other.
 */
import { type ScreenTable, section } from '../../kit';
import { BoardScreen, DispatchScreen } from './board';
import { CodReconScreen, HandoverScreen, OwedScreen } from './cod';
import {
  MoneyTodayScreen,
  PerformanceScreen,
  PnlScreen,
  RevenueSenderScreen,
  RevenueZoneScreen,
} from './money';
import { FailedScreen, OverdueScreen, ParcelDetailScreen } from './parcel';
import { RecordScreen } from './record';
import { MyCodScreen, MyDeliveriesScreen, MyEarningsScreen } from './rider';
import { RidersScreen, SendersScreen, SettingsScreen } from './settings';
import { DashboardScreen, TodayScreen } from './today';

/**
 * The keys are also what go is called with, so renaming "courier-parcel-detail" means changing the
 * overdue, failed and rider lists as well. Its ids entry names the parcelId that those calls pass
 * and ParcelDetailScreen takes as a prop. Because the groups are spread into one object, a key
 * used twice would silently keep only the later screen. An entry such as "courier-cod-recon"
 * states its own "for" where it differs from its group.
 */
export const screens: ScreenTable = {
  ...section('Parcels', 'work', {
    courier: { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    'courier-record': { title: 'Record parcel', screen: RecordScreen },
    'courier-dispatch': { title: 'Dispatch', screen: DispatchScreen },
    'courier-board': { title: 'The board', screen: BoardScreen },
    'courier-today': { title: "Today's parcels", screen: TodayScreen },
    'courier-overdue': { title: 'Overdue parcels', screen: OverdueScreen },
    'courier-failed': { title: 'Failed deliveries', screen: FailedScreen },
    'courier-parcel-detail': {
      title: 'Parcel',
      parent: 'courier-board',
      ids: ['parcelId'],
      screen: ParcelDetailScreen,
    },
  }),
  ...section('Cash on delivery', 'day', {
    'courier-handover': { title: 'Rider handover', screen: HandoverScreen },
    'courier-cod-recon': {
      title: 'COD reconciliation',
      for: 'business',
      screen: CodReconScreen,
    },
    'courier-owed': { title: 'COD owed', screen: OwedScreen },
  }),
  ...section('For riders', 'work', {
    'courier-my-deliveries': { title: 'My deliveries', screen: MyDeliveriesScreen },
    'courier-my-cod': { title: 'My COD', screen: MyCodScreen },
    'courier-my-earnings': { title: 'My earnings', screen: MyEarningsScreen },
  }),
  ...section('Money', 'business', {
    'courier-money': { title: 'Money today', for: 'day', screen: MoneyTodayScreen },
    'courier-pnl': { title: 'Profit & Loss', screen: PnlScreen },
    'courier-revenue-sender': { title: 'Revenue by sender', screen: RevenueSenderScreen },
    'courier-revenue-zone': { title: 'Revenue by zone', screen: RevenueZoneScreen },
    'courier-performance': { title: 'Delivery performance', screen: PerformanceScreen },
  }),
  ...section('People and prices', 'work', {
    'courier-riders': { title: 'Riders', screen: RidersScreen },
    'courier-senders': { title: 'Senders', screen: SendersScreen },
    'courier-settings': { title: 'Settings', screen: SettingsScreen },
  }),
};
