import type { Person } from '../src/core/staff';
import { bnb } from './bnb';
import { carwash } from './carwash';
import { credit } from './credit';
import { dailytakings } from './dailytakings';
import { dairy } from './dairy';
import { driving } from './driving';
import { equipment } from './equipment';
import { laundry } from './laundry';
import { merchant } from './merchant';
import { type Handler, type Profile, titleOf } from './practice';
import { staffAnswers } from './staff';

/** What a kind of business answers, from tables of its own. */
type Kind = (staff: Person[], profile: Profile) => Handler[];

/** The kinds that the practice back office knows, by module name without "pelivox_". */
export const KINDS: Record<string, Kind> = {
  dairy: dairy,
  laundry: laundry,
  bnb: bnb,
  equipment: equipment,
  carwash: carwash,
  credit: credit,
  daily_takings: dailytakings,
  driving: driving,
  merchant: merchant,
};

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
  {
    slug: 'carwash',
    name: 'Sparkle Car Wash',
    location: 'Ngong Road, Nairobi',
    kinds: ['carwash'],
  },
  {
    slug: 'laundry',
    name: 'Usafi Laundry',
    location: 'Kilimani, Nairobi',
    kinds: ['laundry'],
  },
  { slug: 'dairy', name: 'Gatundu Dairy', location: 'Gatundu, Kiambu', kinds: ['dairy'] },
  { slug: 'equipment', name: 'Tamasha Hire', location: 'Thika Road', kinds: ['equipment'] },
  { slug: 'bnb', name: 'Mvuli House', location: 'Diani Beach', kinds: ['bnb'] },
  { slug: 'credit', name: 'Mzee Hardware', location: 'Karatina', kinds: ['credit'] },
  {
    slug: 'dailytakings',
    name: 'Corner Duka',
    location: 'Umoja, Nairobi',
    kinds: ['daily_takings'],
    hint: 'then PIN 1111 (staff: 2222)',
  },
  { slug: 'driving', name: 'Safari Driving School', location: 'Eldoret', kinds: ['driving'] },
  { slug: 'merchant', name: 'Mama Njeri Shop', location: 'Kawangware', kinds: ['merchant'] },
  {
    slug: 'mall',
    name: 'Baraka Holdings',
    location: 'Nakuru',
    kinds: ['dairy', 'laundry', 'equipment', 'bnb', 'credit', 'carwash'],
  },
  /** The account behind the demo links. */
  { slug: 'demo', name: 'Demo', location: 'Nairobi', kinds: Object.keys(KINDS) },
];

/**
 * The modules of a business, or of a person who may see some of its kinds. A car wash brings one
 * more, of which the app has never heard: by itself it does not count as a kind, and its screens would be
 * out of reach.
 */
export const modulesFor = (kinds: readonly string[]) => [
  ...kinds.map(kind => `pelivox_${kind}`),
  ...(kinds.includes('carwash') ? ['pelivox_practice'] : []),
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
    pins: { 3: '1234' } as Record<number, string>,
    /** Its books are opened by the first call, which keeps the tests fast. */
    get answers() {
      answers ??= [
        ...kinds.flatMap(kind => {
          const open = KINDS[kind];
          if (!open) throw new Error(`KINDS has no answers for "${kind}"`);
          return open(staff, profile);
        }),
        ...staffAnswers(staff, kinds, profile),
      ];
      return answers;
    },
  };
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
