import type { Person } from '../src/core/staff';
import { bnb } from './bnb';
import { carwash } from './carwash';
import { dairy } from './dairy';
import { equipment } from './equipment';
import { laundry } from './laundry';
import type { Handler } from './practice';
import { staffAnswers } from './staff';

export interface Business {
  /** Its name at sign-in, and the name of its database. */
  slug: string;
  name: string;
  trade: string;
  location: string;
  modules: string[];
  staff: Person[];
  pins: Record<number, string>;
  answers: Handler[];
}

/** What a kind of business answers, from tables of its own. */
type Kind = (staff: Person[]) => Handler[];

interface Plan {
  slug: string;
  name: string;
  location: string;
  /** The kinds that it runs, by module name without "pelivox_". */
  kinds: Record<string, Kind>;
}

const none: Kind = () => [];

/** One practice business for each kind, and one that runs several. */
const PLANS: Plan[] = [
  {
    slug: 'carwash',
    name: 'Sparkle Car Wash',
    location: 'Ngong Road, Nairobi',
    kinds: { carwash, practice: none },
  },
  { slug: 'laundry', name: 'Usafi Laundry', location: 'Kilimani, Nairobi', kinds: { laundry } },
  { slug: 'dairy', name: 'Gatundu Dairy', location: 'Gatundu, Kiambu', kinds: { dairy } },
  { slug: 'equipment', name: 'Tamasha Hire', location: 'Thika Road', kinds: { equipment } },
  { slug: 'bnb', name: 'Mvuli House', location: 'Diani Beach', kinds: { bnb } },
  { slug: 'merchant', name: 'Mama Njeri Shop', location: 'Kawangware', kinds: { merchant: none } },
  {
    slug: 'mall',
    name: 'Baraka Holdings',
    location: 'Nakuru',
    kinds: { dairy, laundry, equipment, bnb, carwash },
  },
];

export const openBusinesses = (): Business[] =>
  PLANS.map(({ slug, name, location, kinds }, i) => {
    const staff = newStaff(i);
    return {
      slug,
      name,
      location,
      trade: Object.keys(kinds)[0] ?? slug,
      modules: Object.keys(kinds).map(kind => `pelivox_${kind}`),
      staff,
      pins: { 3: '1234' },
      answers: [
        ...Object.values(kinds).flatMap(kind => kind(staff)),
        ...staffAnswers(staff, Object.keys(kinds)),
      ],
    };
  });

/** The owner is the same person everywhere and signs in by phone; each business has two attendants. */
const newStaff = (i: number): Person[] => [
  {
    id: 1,
    name: 'Wanjiku Kamau',
    phone: '0700 000 001',
    role: 'owner',
    owner: true,
    sign_in: 'phone',
  },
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
