/*
 * Maps screen names to titles and components for jobs, the network and equipment. Two section
 * calls, both given 'work', are spread into one exported table, so a name may be used just once
 * across them.
 */
import { type ScreenTable, section } from '../../../kit';
import {
  DeployedScreen,
  DepositsScreen,
  FaultyScreen,
  InventoryScreen,
  StockScreen,
} from './equipment';
import {
  FaultsScreen,
  InstallationRequestsScreen,
  InstallationsScreen,
  MyJobsScreen,
} from './jobs';
import { DowntimeScreen, MaintenanceScreen, NodesScreen, SubscribersPerNodeScreen } from './nodes';

/**
 * The node entry differs from the rest: it names 'nodes' as its parent and lists node_id, the
 * parameter that NodesScreen passes when a row is pressed. Renaming the entry or its id means
 * changing that call and the screen's props too.
 */
export const screens: ScreenTable = {
  ...section('Jobs and network', 'work', {
    'my-jobs': { title: 'My Jobs', screen: MyJobsScreen },
    'installation-requests': { title: 'Installation requests', screen: InstallationRequestsScreen },
    faults: { title: 'Fault tickets', screen: FaultsScreen },
    installations: { title: 'Installations', screen: InstallationsScreen },
    nodes: { title: 'Network nodes', screen: NodesScreen },
    downtime: { title: 'Downtime log', screen: DowntimeScreen },
    maintenance: { title: 'Planned maintenance', screen: MaintenanceScreen },
    node: {
      title: 'Subscribers on this node',
      parent: 'nodes',
      ids: ['node_id'],
      screen: SubscribersPerNodeScreen,
    },
  }),
  ...section('Equipment', 'work', {
    inventory: { title: 'CPE inventory', screen: InventoryScreen },
    deployed: { title: 'Deployed CPE', screen: DeployedScreen },
    stock: { title: 'Available stock', screen: StockScreen },
    faulty: { title: 'Faulty and written off', screen: FaultyScreen },
    deposits: { title: 'CPE deposits', screen: DepositsScreen },
  }),
};
