import {
  addStaff,
  getConfig,
  getStaff,
  type Person,
  removeStaff,
  resetPin,
  roleIn,
  saveStaff,
} from '../src/core/staff';
import { byId, nextId, on, type Profile, refuse, titleOf } from './practice';

/** The staff paths that every business shares. */
export function staffAnswers(staff: Person[], kinds: string[], business: Profile) {
  const apps = kinds.map(slug => ({ slug, name: titleOf(slug) }));
  /** What people who left recorded stays theirs: nobody else gets their id. */
  let last = 0;
  const add = (entry: Partial<Person>) => {
    const person = { ...entry, id: Math.max(last + 1, nextId(staff)), name: entry.name ?? '' };
    staff.push(person);
    return person;
  };
  /** A role by app counts in place of the one for all. */
  const giveRoles = (person: Person, roles: Record<string, string>) => {
    const before = Object.fromEntries(apps.map(({ slug }) => [slug, roleIn(person, slug)]));
    const given = { ...before, ...roles };
    const [only = '', ...others] = kinds;
    Object.assign(
      person,
      others.length ? { role: undefined, roles: given } : { role: given[only], roles: undefined },
    );
  };

  return [
    on(getStaff, () => staff),
    on(
      saveStaff,
      ({ staff_id, roles, ...entry }) => {
        const person = staff_id ? byId(staff, staff_id, 'person') : add({ role: 'none' });
        Object.assign(person, entry);
        if (entry.role) person.roles = undefined;
        else if (Object.keys(roles ?? {}).length) giveRoles(person, roles ?? {});
        return {};
      },
      'name',
    ),
    on(
      addStaff,
      entry => {
        add(entry);
        return {};
      },
      'name',
    ),
    on(resetPin, ({ staff_id }) => {
      byId(staff, staff_id, 'person').has_pin = false;
      return {};
    }),
    on(removeStaff, ({ staff_id }) => {
      const person = byId(staff, staff_id, 'person');
      if (person.owner) refuse('The owner cannot be removed');
      staff.splice(staff.indexOf(person), 1);
      last = Math.max(last, staff_id);
      return {};
    }),
    on(getConfig, () => ({ ...business, apps, business, staff })),
  ];
}
