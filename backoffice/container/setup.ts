/*
 * Answers the calls for container types, house rules, the setup checklist and the business
 * profile. It has no tables of its own: it edits the arrays and objects of the books and the
 * shared profile in place, so the next movement already works with the new values. The checklist
 * is derived from those same tables at each call.
 */
import { may } from '../../src/api/rights';
import * as calls from '../../src/verticals/container/calls';
import { isSame, nextId, on, type Profile, percent, refuse } from '../practice';
import type { Records } from './records';

/** The types of container, the rules and the business itself. */
export function setup(records: Records, profile: Profile) {
  const { staff, rules, types, customers, log, typeOf, placesOf } = records;
  return [
    on(calls.containerTypes, () => types),
    on(
      calls.containerSaveType,
      ({ type_id, ...entry }) => {
        // A type may keep its own name when it is saved again. A new one has no type_id and is
        // compared with all of them.
        if (types.some(one => one.id !== type_id && isSame(one.name, entry.name)))
          refuse(`There is a ${entry.name} already`);
        if (!type_id) {
          types.push({ id: nextId(types), ...entry });
          return {};
        }
        const type = typeOf(type_id);
        const { out, lost } = placesOf(type);
        // With 10 out and 2 lost, 12 is the least that can be owned; anything lower would make the
        // depot's remainder negative in placesOf.
        if (entry.owned_total < out + lost)
          refuse(`${out} are out and ${lost} are lost: you own at least ${out + lost}`);
        // Changes the object in the list rather than replacing it, so code that already has this
        // type sees the new values.
        Object.assign(type, entry);
        return {};
      },
      'name',
    ),
    on(calls.containerRules, ({ save, owner_name, owner_phone, ...entry }, who) => {
      if (save && !may(calls.containerSettings.for, who)) refuse('This is not yours to change');
      const owner = staff.find(person => person.owner);
      if (owner && owner_name !== undefined) owner.name = owner_name;
      // The phone is kept in two places, on the staff list and in the profile, and is written to
      // both at once.
      if (owner && owner_phone !== undefined) owner.phone = profile.owner_phone = owner_phone;
      for (const [field, value] of Object.entries(entry))
        Object.assign(field in rules ? rules : profile, { [field]: value });
      return rules;
    }),
    on(calls.containerSetup, () => {
      // Staff needs more than one person, as a list with a single name does not count as done.
      // With 3 of the 5 steps done, progress is 60.
      const steps = [
        {
          key: 'profile',
          label: 'Fill in the business profile',
          done: Boolean(profile.business_name),
        },
        { key: 'types', label: 'Add a container type', done: types.length > 0 },
        { key: 'staff', label: 'Add your staff', done: staff.length > 1 },
        { key: 'customer', label: 'Add a customer', done: customers.length > 0 },
        { key: 'issue', label: 'Issue the first containers', done: log.length > 0 },
      ];
      const done = steps.filter(step => step.done).length;
      return { progress_pct: percent(done, steps.length, 0), steps };
    }),
    on(calls.containerMe, (_, who) => ({
      name: who.name,
      business: { name: profile.business_name, city: profile.city },
    })),
  ];
}
