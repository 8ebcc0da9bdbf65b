import type { ScreenTable } from '../../../kit';
import { Deployed, Deposits, Faulty, Inventory, Stock } from './equipment';
import { Faults, InstallationRequests, Installations, MyJobs } from './jobs';
import { Downtime, Maintenance, Nodes, SubscribersPerNode } from './nodes';

export const screens: ScreenTable = {
  'my-jobs': { title: 'My Jobs', menu: 'Jobs and network', screen: MyJobs },
  'installation-requests': {
    title: 'Installation requests',
    menu: 'Jobs and network',
    screen: InstallationRequests,
  },
  faults: { title: 'Fault tickets', menu: 'Jobs and network', screen: Faults },
  installations: { title: 'Installations', menu: 'Jobs and network', screen: Installations },
  nodes: { title: 'Network nodes', menu: 'Jobs and network', screen: Nodes },
  node: {
    title: 'Subscribers on this node',
    parent: 'nodes',
    ids: ['node_id'],
    screen: SubscribersPerNode,
  },
  downtime: { title: 'Downtime log', menu: 'Jobs and network', screen: Downtime },
  maintenance: { title: 'Planned maintenance', menu: 'Jobs and network', screen: Maintenance },

  inventory: { title: 'CPE inventory', menu: 'Equipment', screen: Inventory },
  deployed: { title: 'Deployed CPE', menu: 'Equipment', screen: Deployed },
  stock: { title: 'Available stock', menu: 'Equipment', screen: Stock },
  faulty: { title: 'Faulty and written off', menu: 'Equipment', screen: Faulty },
  deposits: { title: 'CPE deposits', menu: 'Equipment', screen: Deposits },
};
