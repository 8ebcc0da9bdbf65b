/*
 * Answers the shared calls about staff by changing the given staff array in place. A person
 * carries either one role for everything or a role by app, and saving one kind clears the other.
 * New people go through hire, which the caller supplies.
 */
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
import { byId, type Hire, on, type Profile, refuse, titleOf } from './practice';

/** The staff paths that every business shares. */
export function staffAnswers(staff: Person[], kinds: string[], business: Profile, hire: Hire) {
  const apps = kinds.map(slug => ({ slug, name: titleOf(slug) }));
  /** A role by app counts in place of the one for all. */
  const giveRoles = (person: Person, roles: Record<string, string>) => {
    // Starts from the roles that count now, so an entry for one app leaves the others alone.
    const before = Object.fromEntries(apps.map(({ slug }) => [slug, roleIn(person, slug)]));
    const given = { ...before, ...roles };
    const [only = '', ...others] = kinds;
    // With one app its role is kept as the single one; with several, they are kept by app.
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
        const person = staff_id
          ? Object.assign(byId(staff, staff_id, 'person'), entry)
          : hire({ role: 'none', ...entry });
        // One role for all wins when the entry has both.
        if (entry.role) person.roles = undefined;
        else if (Object.keys(roles ?? {}).length) giveRoles(person, roles ?? {});
        return {};
      },
      'name',
    ),
    on(
      addStaff,
      entry => {
        hire(entry);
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
      return {};
    }),
    on(getConfig, () => ({ ...business, apps, business, staff })),
  ];
}
