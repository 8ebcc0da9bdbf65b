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
import { dated, type Records } from './records';

/** What the owner settles: the rota, the pay rates and the rules of the business. */
export function office(records: Records) {
  const { workers, business, settings, profile, rotas, rates, rotaOf, rateOf } = records;

  return [
    on(attendanceSchedule, () => ({
      day_start: settings.on().day_start,
      day_end: settings.on().day_end,
      staff: workers().map(({ id, name }) => ({ id, name, days: rotaOf(id) })),
    })),
    on(attendanceScheduleSave, ({ staff_id, days }) => {
      const { id } = byId(workers(), staff_id, 'person');
      rotas[id] ??= dated(rotaOf(id));
      rotas[id].change(days);
      return { done: true };
    }),
    on(attendancePayRates, () => ({
      staff: workers().map(({ id, name, role }) => ({ id, name, role, ...rateOf(id) })),
    })),
    on(attendancePayRateSave, ({ staff_id, ...rate }) => {
      if (!(rate.rate_amount > 0)) refuse('Rate must be greater than 0');
      const { id } = byId(workers(), staff_id, 'person');
      // The first rate also pays for the days before it was known.
      if (rates[id]) rates[id].change(rate);
      else rates[id] = dated(rate);
      return { done: true };
    }),
    on(attendanceProfile, () => ({ ...business, ...profile })),
    on(attendanceProfileSave, ({ business_name, owner_phone, city, ...rest }) => {
      Object.assign(business, { business_name, owner_phone, city });
      Object.assign(profile, rest);
      return { done: true };
    }),
    on(attendanceSettings, () => settings.on()),
    on(attendanceSettingsSave, entry => {
      if (entry.day_start >= entry.day_end) refuse('Day start must be before day end');
      if (!(entry.overtime_after > 0)) refuse('Enter after how many hours overtime begins');
      settings.change(entry);
      return { done: true };
    }),
  ];
}
