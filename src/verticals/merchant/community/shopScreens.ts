import type { ScreenTable } from '../../../kit';
import { ConnectScreen, onListing } from './connect';
import { CounterQrScreen } from './counterQr';
import { CustomersScreen } from './customers';
import { RedemptionsScreen } from './redemptions';
import { WalletScreen } from './wallet';

/** The community code knows no roles, so these are for the owner alone. */
const community = { menu: 'Community', roles: ['owner'] };

/** What the shop app and the community app both show of the directory. */
export const communityScreens: ScreenTable = {
  'community-wallet': { ...community, title: 'Campaign wallet', screen: onListing(WalletScreen) },
  'community-redemptions': {
    ...community,
    title: 'Redemptions',
    screen: onListing(RedemptionsScreen),
  },
  'community-qr': { ...community, title: 'Counter QR code', screen: onListing(CounterQrScreen) },
  'community-customers': {
    ...community,
    title: 'Customer activity',
    screen: onListing(CustomersScreen),
  },
  'community-connect': { ...community, title: 'Connect listing', screen: ConnectScreen },
};
