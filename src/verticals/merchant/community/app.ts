import { makeTheme, type ScreenTable, type VerticalApp } from '../../../kit';
import { ConnectScreen, onListing } from './connect';
import { withHead } from './head';
import { HomeScreen } from './home';
import { ItemsScreen } from './items';
import { MoreScreen } from './more';
import { NotificationsScreen } from './notifications';
import { OfferScreen } from './offer';
import { OffersScreen } from './offers';
import { ProfileScreen } from './profile';
import { communityScreens } from './shopScreens';
import { VerificationScreen } from './verification';

const table: ScreenTable = {
  'v1m-home': { title: 'Home', menu: 'Your listing', screen: onListing(HomeScreen) },
  'v1m-profile': {
    title: 'Business profile',
    menu: 'Your listing',
    screen: onListing(ProfileScreen),
  },
  'v1m-catalogue': {
    title: 'Products and services',
    menu: 'Your listing',
    screen: onListing(ItemsScreen),
  },
  'v1m-offers': { title: 'Offers', menu: 'Your listing', screen: onListing(OffersScreen) },
  'v1m-offer': {
    title: 'Offer',
    parent: 'v1m-offers',
    optional: ['id'],
    screen: onListing(OfferScreen),
  },
  'v1m-verification': {
    title: 'Verification',
    menu: 'Your listing',
    screen: onListing(VerificationScreen),
  },
  ...communityScreens,
  'v1m-notifications': {
    title: 'Notifications',
    menu: 'Account',
    screen: onListing(NotificationsScreen),
  },
  'v1m-more': { title: 'More', menu: 'Account', screen: onListing(MoreScreen) },
};

const screens: ScreenTable = Object.fromEntries(
  Object.entries(table).map(([key, entry]) => [
    key,
    entry.screen === ConnectScreen ? entry : { ...entry, screen: withHead(entry.screen) },
  ]),
);

/** The listing on the community directory, as an app of its own in the browser. */
export const app: VerticalApp = {
  screens,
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
