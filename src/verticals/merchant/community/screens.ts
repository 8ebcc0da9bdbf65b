/*
 * Builds the screen table of the community app for a shop owner, keyed by the route names that
 * `go` uses. The sections are spread into one object: the listing's own screens, then the
 * community screens from `shopScreens`, then the account. A detail screen such as an item or an
 * offer stays out of the menu and names its list as parent.
 */
import { type ScreenTable, section } from '../../../kit';
import { onListing } from './connect';
import { HomeScreen } from './home';
import { ItemsScreen, NewItemScreen } from './items';
import { MoreScreen } from './more';
import { NotificationsScreen } from './notifications';
import { OfferScreen } from './offer';
import { OffersScreen } from './offers';
import { ProfileScreen } from './profile';
import { communityScreens } from './shopScreens';
import { VerificationScreen } from './verification';

/**
 * A key that appears twice would silently keep the later entry, so keys must differ across the
 * three spreads. `v1m-offer` takes an optional `id` because the verification screen opens it
 * without one to create an offer.
 */
export const screens: ScreenTable = {
  ...section('Your listing', 'owner', {
    'v1m-home': { title: 'Home', screen: onListing(HomeScreen) },
    'v1m-profile': { title: 'Business profile', screen: onListing(ProfileScreen) },
    'v1m-catalogue': { title: 'Products and services', screen: onListing(ItemsScreen) },
    'v1m-item': {
      title: 'Add an item',
      menu: false,
      parent: 'v1m-catalogue',
      screen: onListing(NewItemScreen),
    },
    'v1m-offers': { title: 'Offers', screen: onListing(OffersScreen) },
    'v1m-offer': {
      title: 'Offer',
      menu: false,
      parent: 'v1m-offers',
      optional: ['id'],
      screen: onListing(OfferScreen),
    },
    'v1m-verification': { title: 'Verification', screen: onListing(VerificationScreen) },
  }),
  ...communityScreens,
  ...section('Account', 'owner', {
    'v1m-notifications': { title: 'Notifications', screen: onListing(NotificationsScreen) },
    'v1m-more': { title: 'More', screen: onListing(MoreScreen) },
  }),
};
