/*
 * Holds the roles that can be given to a person in an app, with the texts that explain them. There
 * is one common list, and a table of special roles looked up by the app's slug. `rolesFor` joins
 * the two: special roles push out common ones of the same value, so that no value is offered
 * twice.
 */
import type { BusinessApp } from './staff';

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
  // Undefined for a slug without an entry, and for an app without a slug, which counts as ''.
  const own = OWN_ROLES[slug];
  // The attendant goes wherever special roles exist, even if none of them is called that.
  const isCommon = ({ value }: { value: string }) =>
    value !== 'attendant' && !own?.some(one => one.value === value);
  // For `cleaning`, "attendant" and the common "supervisor" drop out, which leaves none, manager,
  // supervisor, crew_leader and accountant. Without special roles the caller gets the shared array
  // itself, so it must not be changed in place.
  return own ? [...APP_ROLES.filter(isCommon), ...own] : APP_ROLES;
};
