import { money } from '../../../kit';
import {
  bnbCleaningRules,
  bnbProperty,
  bnbRoomTypes,
  bnbSaveCleaningRule,
  bnbSaveProperty,
  bnbSaveRoomType,
  bnbSaveSeason,
  bnbSaveSettings,
  bnbSeasons,
  bnbSettings,
  type CleaningRule,
  type Property,
  type Settings,
} from './calls';
import { FormPage, KeepList } from './keep';

/** What the house is called, and where it stands. */
export const BnbBusinessProfileScreen = () => (
  <FormPage<Property, { property?: Property }>
    title="Business Profile"
    line="Your property details"
    load={bnbProperty}
    record={({ property }) => property}
    fields={[
      { name: 'name', label: 'Property Name *', hint: 'e.g. Mvuli House' },
      { name: 'address', label: 'Address', hint: 'e.g. 12 Beach Road' },
    ]}
    save={bnbSaveProperty}
    button="Save Profile"
    nameless="Property name is required"
    done="Business profile updated"
  />
);

/** The rules of the house. */
export const BnbSettingsScreen = () => (
  <FormPage<Settings & { id?: number }, { settings?: Settings }>
    title="Business Settings"
    load={bnbSettings}
    record={({ settings }) => settings}
    fields={[
      { name: 'checkin_time', label: 'Check-in Time', kind: 'time', start: '14:00' },
      { name: 'checkout_time', label: 'Check-out Time', kind: 'time', start: '11:00' },
      { name: 'currency', label: 'Currency', start: 'KES' },
      { name: 'deposit_default', label: 'Default Deposit (KSh)', kind: 'amount', start: '0' },
      {
        name: 'auto_noshow_hours',
        label: 'Auto No-show After (hours)',
        kind: 'whole',
        start: '24',
        ifNone: 24,
      },
    ]}
    save={bnbSaveSettings}
    button="Save Settings"
    done="Settings updated"
  />
);

/** The sorts of rooms, with what a night in them costs. */
export const BnbRoomTypesScreen = () => (
  <KeepList
    title="Room Types & Rates"
    one="Room Type"
    load={bnbRoomTypes}
    save={bnbSaveRoomType}
    empty="No room types configured yet."
    fields={[
      { name: 'name', label: 'Name *', hint: 'e.g. Double' },
      { name: 'base_rate', label: 'Base Rate (KSh/night)', kind: 'amount' },
      { name: 'max_guests', label: 'Max Guests', kind: 'whole', start: '1', ifNone: 1 },
      { name: 'beds', label: 'Beds', kind: 'whole', start: '1', ifNone: 1 },
      { name: 'cleaning_cost', label: 'Cleaning Cost (KSh)', kind: 'amount', start: '500' },
      {
        name: 'cleaning_time_minutes',
        label: 'Cleaning Time (min)',
        kind: 'whole',
        start: '60',
        ifNone: 60,
      },
    ]}
    row={type => ({
      title: type.name,
      lines: [
        `${type.max_guests} guests, ${type.beds} beds, ${type.cleaning_time_minutes}min clean`,
      ],
      right: `${money(type.base_rate)}/night`,
    })}
  />
);

/** The weeks in which rooms cost more, or less. */
export const BnbSeasonsScreen = () => (
  <KeepList
    title="Seasonal Pricing"
    one="Season"
    load={bnbSeasons}
    save={bnbSaveSeason}
    empty="No seasons configured."
    fields={[
      { name: 'name', label: 'Name *', hint: 'e.g. Peak Season' },
      { name: 'start_date', label: 'Start Date', kind: 'day' },
      { name: 'end_date', label: 'End Date', kind: 'day' },
      {
        name: 'rate_multiplier',
        label: 'Rate Multiplier',
        kind: 'amount',
        hint: '1.5',
        start: '1.0',
        ifNone: 1,
      },
    ]}
    row={season => ({
      title: season.name,
      lines: [`${season.start_date} to ${season.end_date}`],
      right: `${season.rate_multiplier}x`,
    })}
  />
);

/** What one clean costs and takes, by room type. */
export const BnbCleaningRulesScreen = () => (
  <KeepList<CleaningRule>
    fixed
    title="Cleaning Cost Rules"
    line="Per room type — tap to edit"
    one="Cleaning Rule"
    load={bnbCleaningRules}
    save={bnbSaveCleaningRule}
    empty="No room types. Add room types first."
    fields={[
      { name: 'cleaning_cost', label: 'Supply Cost per Clean (KSh)', kind: 'amount' },
      {
        name: 'cleaning_time_minutes',
        label: 'Expected Turnaround (minutes)',
        kind: 'whole',
        ifNone: 60,
      },
    ]}
    row={rule => ({
      title: rule.room_type,
      lines: [`${rule.cleaning_time_minutes} minutes turnaround`],
      right: money(rule.cleaning_cost),
    })}
  />
);
