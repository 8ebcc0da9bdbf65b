import {
  bnbChannels,
  bnbCleaningRules,
  bnbDeactivateStaff,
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
  const { staff, properties, settings, types, seasons, channels, roleOf } = records;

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
    on(bnbStaff, () =>
      staff
        .filter(person => roleOf(person) !== 'none')
        .map(person => ({
          id: person.id,
          name: person.name,
          phone: person.phone ?? '',
          role: person.owner ? 'owner' : roleOf(person),
        })),
    ),
    on(bnbSaveStaff, ({ id, name, phone, role }) => {
      if (!name.trim()) refuse('Name is required');
      const person = id ? byId(staff, id, 'person') : { id: nextId(staff), name, role: 'none' };
      if (!id) staff.push(person);
      Object.assign(person, { name, phone });
      if (role !== 'owner') person.roles = { ...person.roles, bnb: role };
      return { id: person.id };
    }),
    // They keep what they may do in the other kinds of the business.
    on(bnbDeactivateStaff, ({ id }) => {
      const person = byId(staff, id, 'person');
      if (person.owner) refuse('The owner cannot be removed');
      person.roles = { ...person.roles, bnb: 'none' };
      return { id };
    }),
  ];
}
