/*
 * Answers the calls about a child's day: consents, daily reports, photos, incidents, medication,
 * supplies and meals. Handlers find the child through childOf, check what was entered and, for
 * photos and medication, the consent on the child record, then log the event with note under the
 * name of the person calling. A consent is changed in place on that record, so it counts from the
 * next photo or medication call on.
 */
import {
  daycareConsents,
  daycareConsentUpdate,
  daycareDailyReport,
  daycareIncident,
  daycareMealLog,
  daycareMedication,
  daycareMenu,
  daycarePhotoUpload,
  daycareSupplyRequest,
} from '../../src/verticals/daycare/care/calls';
import { day, on, refuse } from '../practice';
import { named } from './door';
import { filled, type Records } from './records';

export function care(records: Records) {
  const { children, childOf, statusOf, reports, menu, note } = records;

  return [
    on(daycareConsents, () => ({
      children: children.map(child => ({ ...named(child), consents: child.consents })),
    })),
    on(daycareConsentUpdate, ({ child_id, field, value }) => {
      childOf(child_id).consents[field] = value;
      return {};
    }),

    on(daycareDailyReport, ({ child_id, meals, mood }, who) => {
      const child = childOf(child_id);
      filled(meals, 'How the child ate');
      filled(mood, 'The mood');
      // hasReport in door.ts looks for an entry with this child and today's date, so a second
      // report on the same day leaves its answer as it was.
      reports.push({ child_id: child.id, date: day() });
      note('Daily report', who.name, child.id);
      return {};
    }),
    on(daycarePhotoUpload, ({ child_id, photo_base64 }, who) => {
      const child = childOf(child_id);
      // Consent comes before the picture is looked at and before note, so a refused photo leaves
      // no line in the log.
      if (!child.consents.photo) refuse(`No photo consent for ${child.name}`);
      filled(photo_base64, 'The picture');
      note('Photo', who.name, child.id);
      return {};
    }),
    on(daycareIncident, ({ child_id, type, description }, who) => {
      const child = childOf(child_id);
      filled(description, 'What happened');
      note(`Incident: ${filled(type, 'The type')}`, who.name, child.id);
      return {};
    }),
    on(daycareMedication, ({ child_id, medication_name }, who) => {
      const child = childOf(child_id);
      if (!child.consents.medication) refuse(`No medication consent for ${child.name}`);
      note(`Medication: ${filled(medication_name, 'The medication')}`, who.name, child.id);
      return {};
    }),
    on(daycareSupplyRequest, ({ child_id, items }, who) => {
      const child = childOf(child_id);
      if (!items.length) refuse('Select at least one item');
      note('Supply request', who.name, child.id);
      return {};
    }),

    on(daycareMenu, () => ({
      menu,
      children: children.filter(child => statusOf(child) === 'on_site').map(named),
    })),
    on(daycareMealLog, ({ child_id, meal_type }, who) => {
      note(`Meal: ${meal_type}`, who.name, childOf(child_id).id);
      return {};
    }),
  ];
}
