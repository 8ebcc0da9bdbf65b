/*
 * Declares the records behind the set-up screens and the typed calls that read and save them.
 * Lists are read with `listCall`, which also takes the name of a field, and the two single records
 * with `call`. The `for` of a save is more than a note: screens pass it to `may` with the current
 * user to decide what they offer.
 */
import { call, listCall } from '../../../api/call';

/** What the owner keeps about the house. A record with id 0 is a new one. */

interface Property {
  id: number;
  name: string;
  address: string;
}

interface Settings {
  checkin_time: string;
  checkout_time: string;
  currency: string;
  deposit_default: number;
  auto_noshow_hours: number;
}

interface RoomType {
  id: number;
  name: string;
  /** For one night. */
  base_rate: number;
  max_guests: number;
  beds: number;
  cleaning_cost: number;
  cleaning_time_minutes: number;
}

interface Season {
  id: number;
  name: string;
  start_date: string;
  end_date: string;
  /**
   * A factor, not a percentage: the list shows 1.5 as '1.5x', and the form starts at 1.0.
   */
  rate_multiplier: number;
}

export interface CleaningRule {
  id: number;
  room_type: string;
  cleaning_cost: number;
  cleaning_time_minutes: number;
}

interface Channel {
  id: number;
  name: string;
  /** In percent. */
  commission_rate: number;
  /**
   * The list shows 'mpesa' as M-Pesa and any other value as Bank, so a third method needs a change
   * there too.
   */
  payout_method: string;
}

interface Worker {
  id: number;
  name: string;
  phone?: string;
  role: string;
}

export const bnbProperty = call<void, { property?: Property }>('/bnb/property');
/**
 * The profile screen keeps the id from the reply, so that a property first sent with id 0 isn't
 * sent as a new one again.
 */
export const bnbSaveProperty = call<Property, { id?: number }>('/bnb/property/save', {
  for: 'business',
  once: true,
});
export const bnbSettings = call<void, { settings?: Settings }>('/bnb/settings');
export const bnbSaveSettings = call<Settings>('/bnb/settings/save', {
  for: 'business',
  once: true,
});

export const bnbRoomTypes = listCall<void, RoomType>('/bnb/room-types', 'types');
export const bnbSaveRoomType = call<RoomType>('/bnb/room-type/save', { for: 'business' });
export const bnbSeasons = listCall<void, Season>('/bnb/seasons', 'seasons');
export const bnbSaveSeason = call<Season>('/bnb/season/save', { for: 'business' });
export const bnbCleaningRules = listCall<void, CleaningRule>('/bnb/cleaning-rules', 'rules');
/**
 * The room type is shown but not edited, so the type of this call leaves it out and the id alone
 * tells which rule is meant.
 */
export const bnbSaveCleaningRule = call<Omit<CleaningRule, 'room_type'>>(
  '/bnb/cleaning-rule/save',
  { for: 'business', once: true },
);

export const bnbChannels = listCall<void, Channel>('/bnb/ota-channels', 'channels');
export const bnbSaveChannel = call<Channel>('/bnb/ota-channel/save', { for: 'business' });

/** Who works at the desk and in the rooms. How they sign in is no part of it. */
export const bnbStaff = listCall<void, Worker>('/bnb/staff', 'staff', { for: 'owner' });
export const bnbSaveStaff = call<Worker>('/bnb/staff/save', { for: 'owner' });
export const bnbDeactivate = call<{ id: number }>('/bnb/staff/deactivate', {
  once: true,
  for: 'owner',
});
