import { readdirSync } from 'node:fs';
import { registry } from '../src/app/registry';
import { type Person, roleIn } from '../src/core/staff';
import {
  type Handler,
  type Hire,
  type Pins,
  type Practice,
  type Profile,
  titleOf,
} from './practice';
import { staffAnswers } from './staff';

const fileOf = (kind: string) => kind.replaceAll('_', '');
const files = readdirSync(__dirname).map(file => file.replace('.ts', ''));

/** The kinds with a practice file or folder here, by module name without "pelivox_". */
export const KINDS: Record<string, Practice> = Object.fromEntries(
  registry
    .map(({ module }) => module.replace('pelivox_', ''))
    .filter(kind => files.includes(fileOf(kind)))
    .map(kind => [kind, require(`./${fileOf(kind)}`).practice]),
);

interface Plan {
  /** Its name at sign-in, and the name of its database. */
  slug: string;
  name: string;
  location: string;
  kinds: string[];
  ownerName?: string;
  ownerPhone?: string;
  /** What else a person needs to get in. */
  hint?: string;
}

/** One practice business for each kind, and one that runs several. */
const PLANS: Plan[] = [
  ...Object.entries(KINDS).map(([kind, own]) => ({ ...own, slug: fileOf(kind), kinds: [kind] })),
  {
    slug: 'mall',
    name: 'Baraka Holdings',
    location: 'Nakuru',
    kinds: 'dairy laundry bnb boda equipment salon water bakery gym landlord credit carwash'.split(
      ' ',
    ),
  },
  /** The account behind the demo links. */
  { slug: 'demo', name: 'Demo', location: 'Nairobi', kinds: Object.keys(KINDS) },
];

export type Business = ReturnType<typeof openBusiness>;

export function openBusiness(plan: Plan, i = 0) {
  const { slug, kinds, ownerName, ownerPhone, hint } = plan;
  const staff = newStaff(i);
  if (ownerPhone)
    staff.splice(0, staff.length, { ...owner, name: ownerName ?? '', phone: ownerPhone });
  const profile: Profile = {
    business_name: plan.name,
    owner_phone: staff[0]?.phone,
    city: plan.location,
  };
  const pins: Pins = { 3: '1234' };
  /** What people who left recorded stays theirs: nobody else gets their id. */
  let last = staff.length;
  const hire: Hire = (entry, pin) => {
    const person = { ...entry, id: ++last, has_pin: Boolean(pin) };
    if (pin) pins[last] = pin;
    staff.push(person);
    return person;
  };
  let answers: Handler[] | undefined;
  return {
    slug,
    get name() {
      return profile.business_name ?? '';
    },
    get location() {
      return profile.city ?? '';
    },
    kinds,
    hint,
    trade: titleOf(kinds[0] ?? slug),
    staff,
    pins,
    /** Its books are opened by the first call, which keeps the tests fast. */
    get answers() {
      if (answers) return answers;
      answers = [
        ...kinds.flatMap(kind => answersOf(kind, staff, profile, hire)),
        ...staffAnswers(staff, kinds, profile, hire),
      ];
      // Some kinds give their people a role of their own. Then they have one by name in each of the others, too.
      for (const person of staff)
        if (person.roles)
          person.roles = Object.fromEntries(
            kinds.map(kind => [kind, person.roles?.[kind] ?? person.role ?? 'none']),
          );
      return answers;
    },
  };
}

/** What one kind answers. Its lists offer those who have a role in it; its books tell of everybody. */
function answersOf(kind: string, staff: Person[], profile: Profile, hire: Hire): Handler[] {
  const people = [...staff];
  const join: Hire = (...entry) => {
    const person = hire(...entry);
    people.push(person);
    return person;
  };
  const answers = KINDS[kind]?.answers(people, profile, join) ?? [];
  return answers.map(answer => ({
    ...answer,
    kind,
    run: (...asked) => {
      people.splice(0, people.length, ...staff.filter(one => roleIn(one, kind) !== 'none'));
      return answer.run(...asked);
    },
  }));
}

export const openBusinesses = (): Business[] => PLANS.map(openBusiness);

const owner: Person = {
  id: 1,
  name: 'Wanjiku Kamau',
  phone: '0700 000 001',
  role: 'owner',
  owner: true,
  sign_in: 'phone',
};

/** The owner is the same person everywhere; each business has a supervisor and two attendants. */
const newStaff = (i: number): Person[] => [
  { ...owner },
  {
    id: 2,
    name: 'Brian Otieno',
    phone: `0700 000 ${100 + i}`,
    role: 'supervisor',
    sign_in: 'phone',
  },
  { id: 3, name: 'Amina Hassan', role: 'attendant', sign_in: 'pin', has_pin: true },
  { id: 4, name: 'Kevin Mutua', role: 'attendant', sign_in: 'pin', has_pin: false },
];
