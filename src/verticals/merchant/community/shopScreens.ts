import { type ScreenTable, section } from '../../../kit';
import { ConnectScreen, onListing } from './connect';
import { CounterQrScreen } from './counterQr';
import { CustomersScreen } from './customers';
import { RedemptionsScreen } from './redemptions';
import { WalletScreen } from './wallet';

/**
 * What the shop app and the community app both show of the directory. The community code knows no roles, so
 * what money there is stays with the owner; who stands at the counter sees which discount to give.
 */
export const communityScreens: ScreenTable = section('Community', 'owner', {
  'community-wallet': { title: 'Campaign wallet', screen: onListing(WalletScreen) },
  'community-redemptions': {
    title: 'Redemptions',
    for: 'work',
    screen: onListing(RedemptionsScreen),
  },
  'community-qr': { title: 'Counter QR code', for: 'work', screen: onListing(CounterQrScreen) },
  'community-customers': {
    title: 'Customer activity',
    for: 'business',
    screen: onListing(CustomersScreen),
  },
  'community-connect': { title: 'Connect listing', screen: ConnectScreen },
});
