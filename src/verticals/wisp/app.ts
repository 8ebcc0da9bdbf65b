import { makeTheme, type ScreenTable, type VerticalApp } from '../../kit';
import { screens as billing } from './billing/screens';
import { screens as network } from './network/screens';
import { screens as office } from './office/screens';
import { screens as subscribers } from './subscribers/screens';

export const screens: ScreenTable = { ...subscribers, ...billing, ...network, ...office };

export const app: VerticalApp = {
  screens,
  staff: 'staff',
  start: 'dashboard',
  cta: { label: 'Record Payment', target: 'record-payment' },
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'my-jobs', label: 'My jobs' },
    { key: 'subscribers', label: 'Subscribers' },
    { key: 'record-payment', label: 'Pay' },
  ],
  theme: mode => makeTheme(mode, '#2563EB'),
};
