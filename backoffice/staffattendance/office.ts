/*
 * Reads and saves the rota, pay rates, business profile and settings in the shared records. A save
 * changes those objects in place, so the pay and report answers work with the new values at their
 * next call.
 */
import {
  attendancePayRateSave,
  attendancePayRates,
  attendanceProfile,
  attendanceProfileSave,
  attendanceSchedule,
  attendanceScheduleSave,
  attendanceSettings,
  attendanceSettingsSave,
} from '../../src/verticals/staffattendance/calls';
import { byId, on, refuse } from '../practice';
import { NO_RATE, type Records } from './records';

/** What the owner settles: the rota, the pay rates and the rules of the business. */
export function office(records: Records) {
  const { workers, business, settings, profile, rotas, rates, rotaOf } = records;

  return [
    on(attendanceSchedule, () => ({
      day_start: settings.day_start,
      day_end: settings.day_end,
      staff: workers().map(person => ({ ...person, days: rotaOf(person.id) })),
    })),
    on(attendanceScheduleSave, ({ staff_id, days }) => {
      // Recorded shifts keep the plan they began with, but missed days are worked out again from
      // this rota.
      rotas[byId(workers(), staff_id, 'person').id] = days;
      return {};
    }),
    on(attendancePayRates, () => ({
      staff: workers().map(person => ({ ...person, ...(rates[person.id] ?? NO_RATE) })),
    })),
    on(attendancePayRateSave, ({ staff_id, ...rate }) => {
      // Put as a negation so that NaN or a missing amount is refused too; a test for 0 or less
      // would let both pass.
      if (!(rate.rate_amount > 0)) refuse('Rate must be greater than 0');
      rates[byId(workers(), staff_id, 'person').id] = rate;
      return {};
    }),
    on(attendanceProfile, () => ({ ...business, ...profile })),
    on(attendanceProfileSave, ({ business_name, owner_phone, city, ...rest }) => {
      Object.assign(business, { business_name, owner_phone, city });
      Object.assign(profile, rest);
      return {};
    }),
    on(attendanceSettings, () => settings),
    on(attendanceSettingsSave, entry => {
      if (entry.day_start >= entry.day_end) refuse('Day start must be before day end');
      if (!(entry.overtime_after > 0)) refuse('Enter after how many hours overtime begins');
      // Copied into the same object because other answers hold a reference to it; recorded shifts
      // carry their own copy of the rules.
      Object.assign(settings, entry);
      return {};
    }),
  ];
}
