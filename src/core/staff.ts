import { call, listCall } from '../api/call';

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

export const getStaff = listCall<void, Person>('/staff', 'staff');
export const getConfig = call<void, BusinessConfig>('/config');

export const isOwner = (person: Person) => Boolean(person.owner || person.is_owner);

/** Two letters for the circle beside a name. */
export const initialsOf = ({ initials, name = '' }: Partial<Person>) =>
  initials ||
  name
    .split(' ')
    .map(part => part.charAt(0))
    .join('')
    .slice(0, 2)
    .toUpperCase();

/** True for a person who has this role anywhere in the business. */
export const hasRole = ({ role, roles }: Person, ...wanted: string[]) =>
  (role ? [role] : Object.values(roles ?? {})).some(held => wanted.includes(held));
