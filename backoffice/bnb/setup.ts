import {
  bnbChannels,
  bnbCleaningRules,
  bnbProperty,
  bnbRoomTypes,
  bnbSaveChannel,
  bnbSaveCleaningRule,
  bnbSaveProperty,
  bnbSaveRoomType,
  bnbSaveSeason,
  bnbSaveSettings,
  bnbSeasons,
  bnbSettings,
} from '../../src/verticals/bnb/setup/calls';
import { byId, nextId, on, refuse } from '../practice';
import type { Records } from './records';

/** What the owner keeps about the house. */
export function setup(records: Records) {
  const { properties, settings, types, seasons, channels } = records;

  /** Without an id it is a new one. */
  const keep = <T extends { id: number; name: string }>(list: T[], entry: T) => {
    if (!entry.name.trim()) refuse('Name is required');
    if (entry.id) return Object.assign(byId(list, entry.id), entry);
    const made = { ...entry, id: nextId(list) };
    list.push(made);
    return made;
  };

  return [
    on(bnbProperty, () => ({ property: properties[0] })),
    on(bnbSaveProperty, entry => ({ id: keep(properties, entry).id })),
    on(bnbSettings, () => ({ settings })),
    on(bnbSaveSettings, entry => Object.assign(settings, entry)),

    on(bnbRoomTypes, () => types),
    on(bnbSaveRoomType, entry => ({ id: keep(types, entry).id })),
    on(bnbSeasons, () => seasons),
    on(bnbSaveSeason, entry => {
      if (!entry.start_date || !entry.end_date) refuse('From which day to which?');
      if (entry.end_date < entry.start_date) refuse('The end date is before the start date');
      return { id: keep(seasons, entry).id };
    }),
    on(bnbCleaningRules, () =>
      types.map(({ id, name, cleaning_cost, cleaning_time_minutes }) => ({
        id,
        room_type: name,
        cleaning_cost,
        cleaning_time_minutes,
      })),
    ),
    on(bnbSaveCleaningRule, ({ id, cleaning_cost, cleaning_time_minutes }) => {
      Object.assign(byId(types, id, 'room type'), { cleaning_cost, cleaning_time_minutes });
      return { id };
    }),

    on(bnbChannels, () => channels),
    on(bnbSaveChannel, entry => {
      if (entry.commission_rate > 100) refuse('A channel takes 100% at most');
      return { id: keep(channels, entry).id };
    }),
  ];
}
