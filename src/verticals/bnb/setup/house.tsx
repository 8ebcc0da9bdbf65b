/*
 * Five set-up screens for the house, in two shapes. The profile and the settings are single
 * records, so each screen loads its record and fills one `EntryForm` on a page. Room types,
 * seasons and cleaning rules are lists, so they hand their calls, fields and row layout to
 * `KeepList`, which supplies both the list and the form. The field tables carry the rules for
 * input: what a new record starts with, what stands in for an empty field and where 0 is ruled
 * out. Cleaning rules are `fixed`, so they can be changed but not added.
 */
import { useState } from 'react';
import { EntryForm, Loaded, may, money, Page, type ScreenProps, useLoad } from '../../../kit';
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
} from './calls';
import { KeepList } from './keep';

/** What the house is called, and where it stands. */
export function BusinessProfileScreen() {
  // A house with no stored profile may answer without `property`. The default `{ id: 0 }` then
  // gives the form an empty record, and the 0 marks it as new when it is saved.
  const profile = useLoad(bnbProperty);
  // Holds the id that saving a new property returned, and 0 until then. A stored property with id
  // 7 sends 7 each time, because `property.id || made` stops at the first value that isn't 0. A
  // new one sends 0; if the reply says 12, the next save from this screen sends 12, so that it
  // changes that property and doesn't create a second one. The state sits outside `Loaded` because
  // hooks have to run in the same order on each render.
  const [made, setMade] = useState(0);
  return (
    <Page title="Business Profile" line="Your property details">
      <Loaded load={profile}>
        {({ property = { id: 0 } }) => (
          <EntryForm
            record={property}
            fields={{
              name: {
                label: 'Property Name *',
                need: 'Property name is required',
                hint: 'e.g. Mvuli House',
              },
              address: { label: 'Address', hint: 'e.g. 12 Beach Road' },
            }}
            call={bnbSaveProperty}
            entry={typed => ({ id: property.id || made, ...typed })}
            button="Save Profile"
            lacks="Error"
            done={({ id = made }) => {
              // A reply without an id falls back to the current `made` through the parameter's
              // default, so an id kept from an earlier save isn't lost.
              setMade(id);
              return ['Saved', 'Business profile updated'];
            }}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** The rules of the house. */
export function SettingsScreen() {
  // With no stored settings the form gets an empty record, and the `start` values below are what
  // it begins with. `entry` turns a time left undefined into an empty string, so both times are
  // present in what is sent. The two numbers treat 0 differently: an empty deposit counts as 0,
  // which is a valid amount, while the no-show hours fall back to 24 when empty and are marked
  // `zero: false`.
  const rules = useLoad(bnbSettings);
  return (
    <Page title="Business Settings">
      <Loaded load={rules}>
        {({ settings = {} }) => (
          <EntryForm
            record={settings}
            fields={{
              checkin_time: { label: 'Check-in Time', kind: 'time', start: '14:00' },
              checkout_time: { label: 'Check-out Time', kind: 'time', start: '11:00' },
              currency: { label: 'Currency', start: 'KES' },
              deposit_default: {
                label: 'Default Deposit (KSh)',
                kind: 'amount',
                ifEmpty: 0,
                start: '0',
              },
              auto_noshow_hours: {
                label: 'Auto No-show After (hours)',
                kind: 'whole',
                start: '24',
                ifEmpty: 24,
                zero: false,
              },
            }}
            call={bnbSaveSettings}
            entry={({ checkin_time = '', checkout_time = '', ...typed }) => ({
              checkin_time,
              checkout_time,
              ...typed,
            })}
            button="Save Settings"
            done={() => ['Saved', 'Settings updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** The sorts of rooms, with what a night in them costs. */
export const RoomTypesScreen = ({ me }: ScreenProps) => (
  <KeepList
    me={me}
    title="Room Types & Rates"
    one="Room Type"
    load={bnbRoomTypes}
    save={bnbSaveRoomType}
    empty="No room types configured yet."
    fields={{
      name: { label: 'Name *', need: 'Name is required', hint: 'e.g. Double' },
      base_rate: { label: 'Base Rate (KSh/night)', kind: 'amount', ifEmpty: 0 },
      max_guests: { label: 'Max Guests', kind: 'whole', start: '1', ifEmpty: 1, zero: false },
      beds: { label: 'Beds', kind: 'whole', start: '1', ifEmpty: 1, zero: false },
      cleaning_cost: { label: 'Cleaning Cost (KSh)', kind: 'amount', ifEmpty: 0, start: '500' },
      cleaning_time_minutes: {
        label: 'Cleaning Time (min)',
        kind: 'whole',
        start: '60',
        ifEmpty: 60,
        zero: false,
      },
    }}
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
export const SeasonsScreen = ({ me }: ScreenProps) => (
  <KeepList
    me={me}
    title="Seasonal Pricing"
    one="Season"
    load={bnbSeasons}
    save={bnbSaveSeason}
    empty="No seasons configured."
    fields={{
      name: { label: 'Name *', need: 'Name is required', hint: 'e.g. Peak Season' },
      start_date: { label: 'Start Date (YYYY-MM-DD)', kind: 'day', hint: '2026-12-15' },
      end_date: { label: 'End Date (YYYY-MM-DD)', kind: 'day', hint: '2027-01-15' },
      rate_multiplier: {
        label: 'Rate Multiplier',
        kind: 'quantity',
        hint: '1.5',
        start: '1.0',
        ifEmpty: 1,
        zero: false,
      },
    }}
    row={season => ({
      title: season.name,
      lines: [`${season.start_date} to ${season.end_date}`],
      right: `${season.rate_multiplier}x`,
    })}
  />
);

/** What one clean costs and takes, by room type. */
export const CleaningRulesScreen = ({ me }: ScreenProps) => (
  <KeepList<CleaningRule>
    me={me}
    fixed
    title="Cleaning Cost Rules"
    line={`Per room type${may(bnbSaveCleaningRule.for, me) ? ' — tap to edit' : ''}`}
    one="Cleaning Rule"
    heading={rule => `Cleaning Rules: ${rule.room_type}`}
    load={bnbCleaningRules}
    save={bnbSaveCleaningRule}
    empty="No room types. Add room types first."
    fields={{
      cleaning_cost: { label: 'Supply Cost per Clean (KSh)', kind: 'amount', ifEmpty: 0 },
      cleaning_time_minutes: {
        label: 'Expected Turnaround (minutes)',
        kind: 'whole',
        ifEmpty: 60,
        zero: false,
      },
    }}
    row={rule => ({
      title: rule.room_type,
      lines: [`${rule.cleaning_time_minutes} minutes turnaround`],
      right: money(rule.cleaning_cost),
    })}
  />
);
