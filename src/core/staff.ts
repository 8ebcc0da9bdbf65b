import { call, listCall, makeCall } from '../api/call';
import { session } from '../api/client';
import type { Me } from '../api/signInCalls';
import { digits } from '../kit/matches';

/** A person who works for the business. */
export interface Person {
  id: number;
  name: string;
  phone?: string;
  /** One role for the whole business. */
  role?: string;
  /** A role in each app of the business, by app key. */
  roles?: Record<string, string>;
  owner?: boolean;
  is_owner?: boolean;
  sign_in?: 'phone' | 'pin';
  how?: 'phone' | 'pin';
  initials?: string;
  has_pin?: boolean;
}

/** One of the kinds that the business runs. */
export interface BusinessApp {
  id?: number | string;
  slug?: string;
  name: string;
}

export interface BusinessConfig {
  apps?: BusinessApp[];
  business?: { business_name?: string; owner_phone?: string; city?: string };
}

/** What a staff screen saves. Some give one role for the whole business, some a role by app. */
interface PersonEntry {
  /** Left out, or 0, for a new person. */
  staff_id?: number;
  name: string;
  phone?: string;
  sign_in?: 'phone' | 'pin';
  role?: string;
  roles?: Record<string, string>;
}

export const getStaff = listCall<void, Person>('/staff', 'staff');
export const getConfig = call<void, BusinessConfig>('/config');
export const saveStaff = call<PersonEntry>('/staff/save', { for: 'owner' });
export const addStaff = call<{ name: string; phone: string; role: string }>('/staff/add', {
  for: 'owner',
});
export const removeStaff = call<{ staff_id: number }>('/staff/remove', {
  once: true,
  for: 'owner',
});
/** Clears the PIN: the person chooses a new one at the next sign-in. */
export const resetPin = call<{ staff_id: number }>('/staff/reset-pin', {
  once: true,
  for: 'owner',
});

/** One role for the whole business. Whoever has one in each app is given them on the staff screens that the apps share. */
export const roleField = (
  options: readonly { value: string; label: string }[],
  person?: Person,
) => ({
  label: 'Role',
  options,
  start: 'attendant',
  when: !person?.roles,
});

export const isOwner = (person: Partial<Person>) =>
  Boolean(person.owner || person.is_owner || person.role === 'owner');

export const signsInByPin = (person: Partial<Person>) =>
  person.how === 'pin' || person.sign_in === 'pin';

/** What an app is called in a person's `roles`. */
export const appKey = (app: BusinessApp) => String(app.id || app.slug);

/** The role in one app. Who was given none by app has the same one in all of them. */
export function roleIn(person: Partial<Person>, app: string) {
  const { roles = {}, role = 'none' } = person;
  if (roles[app]) return roles[app];
  if (isOwner(person)) return 'manager';
  return Object.keys(roles).length ? 'none' : role;
}

/** Two letters that stand for an app. */
export const markOf = ({ name = '' }: Partial<BusinessApp>) => name.slice(0, 2).toUpperCase();

/** Two letters for the circle beside a name. */
export const initialsOf = ({ initials, name = '' }: Partial<Person>) =>
  initials ||
  name
    .split(' ')
    .map(part => part.charAt(0))
    .join('')
    .slice(0, 2)
    .toUpperCase();

/** Those who work in one kind of business, each with the role that they have there. */
export const getTeam = makeCall<{ kind: string }, Person[]>('team', async ({ kind }, signal) => {
  const staff = await getStaff(undefined, signal);
  if (!staff.some(person => person.roles)) return staff;
  // Everybody is better than nobody to choose from.
  const { apps = [] }: BusinessConfig = await getConfig(undefined, signal).catch(() => ({}));
  const here = apps.find(({ slug }) => slug === kind);
  if (!here) return staff;
  const key = appKey(here);
  return staff
    .filter(person => roleIn(person, key) !== 'none')
    .map(person => ({ ...person, role: person.roles?.[key] || person.role }));
});

/** Whether it is who works here now: by their PIN, or else by name, and the number that they signed in with. */
export const isMe = ({ id, name, phone }: Person, me?: Me) => {
  const { byPin, byPhone } = session;
  if (byPin) return id === byPin;
  return name === me?.name && (!phone || !byPhone || digits(phone) === digits(byPhone));
};

/** True for a person who has this role anywhere in the business. */
export const hasRole = ({ role, roles }: Person, ...wanted: string[]) =>
  (role ? [role] : Object.values(roles ?? {})).some(held => wanted.includes(held));
