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

/** What a person may do in one app. */
export const APP_ROLES = [
  {
    value: 'none',
    label: 'No access',
    help: 'This app does not appear for them at all.',
  },
  {
    value: 'attendant',
    label: 'Attendant',
    help: 'Records work as it happens. Sees what they recorded, and no money totals.',
  },
  {
    value: 'supervisor',
    label: 'Supervisor',
    help: 'Records, settles what is unpaid and closes the day. Sees today, not the week.',
  },
  {
    value: 'manager',
    label: 'Manager',
    help: 'Runs this app — sees its takings, sets its prices, corrects mistakes in it.',
  },
];

/** Where a kind's own screens know other people, these stand in the place of the attendant and their namesakes. */
const OWN_ROLES: Record<string, typeof APP_ROLES> = {
  cleaning: [
    {
      value: 'supervisor',
      label: 'Supervisor',
      help: 'Plans the visits of all crews, and sees how they went. Sees no money.',
    },
    {
      value: 'crew_leader',
      label: 'Crew leader',
      help: 'Checks in and out at the sites of their crew, and reports issues.',
    },
    {
      value: 'accountant',
      label: 'Accountant',
      help: 'Sends invoices, records payments and sees who owes.',
    },
  ],
  payslip: ['Attendant', 'Supervisor', 'Manager'].map(label => ({
    value: label.toLowerCase(),
    label,
    help: 'Sees their own payslips and tax certificate. Only the owner runs the payroll.',
  })),
  religious: [
    {
      value: 'leader',
      label: 'Leader',
      help: 'Runs everything: members, money, reports and the people.',
    },
    {
      value: 'treasurer',
      label: 'Treasurer',
      help: 'Runs the office, and starts with the contributions of today.',
    },
    {
      value: 'admin',
      label: 'Admin',
      help: 'Runs the office, and starts with the members.',
    },
    {
      value: 'counter',
      label: 'Counter',
      help: 'Counts collections, and sees their own batches.',
    },
  ],
  school_transport: [
    {
      value: 'driver',
      label: 'Driver',
      help: 'Sees their own route, and marks who is on board.',
    },
  ],
};

/** The roles to choose from in one app. */
export const rolesFor = ({ slug = '' }: BusinessApp) => {
  const own = OWN_ROLES[slug];
  const isCommon = ({ value }: { value: string }) =>
    value !== 'attendant' && !own?.some(one => one.value === value);
  return own ? [...APP_ROLES.filter(isCommon), ...own] : APP_ROLES;
};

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
