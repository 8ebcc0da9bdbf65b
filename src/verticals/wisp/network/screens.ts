import { type ScreenTable, section } from '../../../kit';
import { Deployed, Deposits, Faulty, Inventory, Stock } from './equipment';
import { Faults, InstallationRequests, Installations, MyJobs } from './jobs';
import { Downtime, Maintenance, Nodes, SubscribersPerNode } from './nodes';

export const screens: ScreenTable = {
  ...section('Jobs and network', 'work', {
    'my-jobs': { title: 'My Jobs', screen: MyJobs },
    'installation-requests': { title: 'Installation requests', screen: InstallationRequests },
    faults: { title: 'Fault tickets', screen: Faults },
    installations: { title: 'Installations', screen: Installations },
    nodes: { title: 'Network nodes', screen: Nodes },
    downtime: { title: 'Downtime log', screen: Downtime },
    maintenance: { title: 'Planned maintenance', screen: Maintenance },
    node: {
      title: 'Subscribers on this node',
      parent: 'nodes',
      ids: ['node_id'],
      screen: SubscribersPerNode,
    },
  }),
  ...section('Equipment', 'work', {
    inventory: { title: 'CPE inventory', screen: Inventory },
    deployed: { title: 'Deployed CPE', screen: Deployed },
    stock: { title: 'Available stock', screen: Stock },
    faulty: { title: 'Faulty and written off', screen: Faulty },
    deposits: { title: 'CPE deposits', for: 'business', screen: Deposits },
  }),
};
