/*
 * Reads and saves what is set up for the house: the property, its settings, room types, seasons,
 * channels and staff. Most saving goes through one helper that either changes the stored object in
 * place or adds a new one, so whoever shares the records sees the change at once.
 */
import {
  bnbChannels,
  bnbCleaningRules,
  bnbDeactivate,
  bnbProperty,
  bnbRoomTypes,
  bnbSaveChannel,
  bnbSaveCleaningRule,
  bnbSaveProperty,
  bnbSaveRoomType,
  bnbSaveSeason,
  bnbSaveSettings,
  bnbSaveStaff,
  bnbSeasons,
  bnbSettings,
  bnbStaff,
} from '../../src/verticals/bnb/setup/calls';
import { byId, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** What the owner keeps about the house. */
export function setup(records: Records) {
  const { properties, settings, types, seasons, channels, team } = records;

  /** Without an id it is a new one. */
  const keep = <T extends { id: number }>(list: T[], entry: T) => {
    // An id of 0 counts as none. Fields that the entry leaves out keep their stored values.
    if (entry.id) return Object.assign(byId(list, entry.id), entry);
    // The id follows the spread, so that it replaces an empty one in the entry.
    const made = { ...entry, id: nextId(list) };
    list.push(made);
    return made;
  };

  // Cleaning rules have no list of their own: they are fields of the room types, read from there
  // and saved back by the type's id. Staff who leave stay in the team with a mark, and the staff
  // list passes them over.
  return [
    on(bnbProperty, () => ({ property: properties[0] })),
    on(bnbSaveProperty, entry => ({ id: keep(properties, entry).id })),
    on(bnbSettings, () => ({ settings })),
    on(bnbSaveSettings, entry => Object.assign(settings, entry)),

    on(bnbRoomTypes, () => types),
    on(bnbSaveRoomType, entry => keep(types, entry)),
    on(bnbSeasons, () => seasons),
    on(bnbSaveSeason, entry => {
      if (!entry.start_date || !entry.end_date) refuse('From which day to which?');
      if (entry.end_date < entry.start_date) refuse('The end date is before the start date');
      return keep(seasons, entry);
    }),
    on(bnbCleaningRules, () =>
      types.map(({ id, name, cleaning_cost, cleaning_time_minutes }) => ({
        id,
        room_type: name,
        cleaning_cost,
        cleaning_time_minutes,
      })),
    ),
    on(bnbSaveCleaningRule, ({ id, ...rule }) => Object.assign(byId(types, id), rule)),

    on(bnbChannels, () => channels),
    on(bnbSaveChannel, entry => {
      if (entry.commission_rate > 100) refuse('A channel takes 100% at most');
      return keep(channels, entry);
    }),

    on(bnbStaff, () => team.filter(one => !one.left)),
    on(bnbSaveStaff, entry => keep(team, entry)),
    on(bnbDeactivate, ({ id }) => Object.assign(byId(team, id), { left: true })),
  ];
}
