import { makeTheme, type VerticalApp } from '../../../kit';
import { screens } from './screens';
import { withWallet } from './walletInView';

/** The listing on the community directory, as an app of its own in the browser. */
export const app: VerticalApp = {
  screens: withWallet(screens),
  staff: false,
  start: 'v1m-home',
  theme: () => makeTheme('light', '#118A3B'),
  tabs: [
    { key: 'v1m-home', label: 'Home' },
    { key: 'v1m-catalogue', label: 'Products' },
    { key: 'v1m-offers', label: 'Offers' },
    { key: 'community-wallet', label: 'Wallet' },
    { key: 'v1m-more', label: 'More' },
  ],
};
