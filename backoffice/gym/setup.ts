/*
 * Answers the setup screens for the profile, plans, rules, receipt template and audit list. Saves
 * change the shared objects in place, because the other parts hold references to the same ones;
 * the template alone belongs to this closure.
 */
import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/gym/setup/calls';
import { day, during, nextId, on, refuse } from '../practice';
import type { Records } from './records';

export function setup(records: Records) {
  const { profile, hours, plans, rules, audit } = records;
  const template = { show_logo: true, footer_text: 'Thank you for training with us' };

  return [
    on(calls.gymProfile, () => ({ profile: { ...profile, ...hours } })),
    on(
      calls.gymProfileSave,
      ({ opening_time = '', closing_time = '', ...rest }) => {
        Object.assign(profile, rest);
        // Hours left out of the request become empty text; they do not keep their old value.
        Object.assign(hours, { opening_time, closing_time });
        return {};
      },
      'business_name',
      'owner_phone',
    ),
    on(
      calls.gymPlanSave,
      ({ id, ...plan }, who) => {
        // A price of 0 is allowed, a missing one is not.
        if (!(plan.price >= 0)) refuse('Enter the price');
        const known = plans.find(one => one.id === id);
        if (!known) plans.push({ id: nextId(plans), ...plan });
        else {
          // Must be put together before the assignment below overwrites the old price. Members
          // keep their agreed price until they renew.
          const change = `${known.name}: ${money(known.price)} to ${money(plan.price)}`;
          records.write('price_change', change, '', who.name);
          Object.assign(known, plan);
        }
        return {};
      },
      'name',
    ),
    on(calls.gymRules, () => ({ rules })),
    on(calls.gymRulesSave, next => Object.assign(rules, next)),
    on(calls.gymTemplate, () => ({
      template: { ...template, ...hours, business_name: profile.business_name },
    })),
    on(calls.gymTemplateSave, next => Object.assign(template, next)),
    on(calls.gymAudit, ({ days }) => ({ entries: during(audit, day(days - 1)) })),
  ];
}
