import type { CATEGORIES, Material, State } from '../../src/verticals/jobcosting/calls';
import { table } from '../practice';

/** What the workshop's books begin with. */

/** What a workshop buys, in packs. */
export const MATERIALS = table<Omit<Material, 'id' | 'unit_price'> & { category: string }>()(`
  category | name             | pack_size | unit   | pack_price
  Steel    | Square tube 25mm | 6         | m      | 950
  Steel    | Square tube 40mm | 6         | m      | 1650
  Steel    | Angle line 40mm  | 6         | m      | 1400
  Steel    | Flat bar 25mm    | 6         | m      | 620
  Steel    | Steel sheet 18g  | 1         | sheet  | 4200
  Steel    | Round bar 12mm   | 6         | m      | 780
  Steel    | Welding rods     | 5         | kg     | 1100
  Steel    | Cutting discs    | 10        | pcs    | 1500
  Steel    | Grinding discs   | 10        | pcs    | 1300
  Paint    | Red oxide primer | 4         | litres | 1900
  Paint    | Gloss paint      | 4         | litres | 2800
  Paint    | Thinner          | 5         | litres | 1250
  Paint    | Varnish          | 4         | litres | 2600
  Timber   | Cypress 2x4      | 100       | ft     | 4500
  Timber   | Mahogany board   | 10        | ft     | 3800
  Timber   | MDF board 18mm   | 1         | sheet  | 3400
  Timber   | Plywood 12mm     | 1         | sheet  | 2600
  Timber   | Edge banding     | 50        | m      | 900
  Timber   | Wood glue        | 5         | kg     | 1600
  Timber   | Sandpaper        | 10        | sheets | 500
  Timber   | Worktop          | 3         | m      | 9600
  Fittings | Gate hinges      | 2         | pcs    | 450
  Fittings | Gate lock        | 1         | pc     | 1450
  Fittings | Gate wheels      | 2         | pcs    | 1900
  Fittings | Screws           | 200       | pcs    | 350
  Fittings | Nails            | 5         | kg     | 900
  Fittings | Cabinet hinges   | 2         | pcs    | 180
  Fittings | Drawer runners   | 1         | pair   | 450
  Fittings | Cabinet handles  | 10        | pcs    | 1200
  Fittings | Silicone         | 1         | tube   | 450
`);

/** A kitchen takes some of everything, in the order above. */
const KITCHEN = [
  6, 3, 6, 3, 0.5, 3, 0.5, 2, 2, 0.5, 1, 1.5, 2, 40, 12, 9, 4, 60, 2.5, 12, 4.5, 2, 1, 2, 350, 0.5,
  24, 8, 18, 3,
];

export const TEMPLATES = [
  {
    name: 'Sliding gate',
    category: 'Metalwork',
    estimated_hours: 24,
    default_price: 58000,
    target_margin: 30,
    needs: {
      'Square tube 40mm': 36,
      'Square tube 25mm': 30,
      'Steel sheet 18g': 3,
      'Welding rods': 2.5,
      'Cutting discs': 3,
      'Red oxide primer': 2,
      'Gloss paint': 2,
      'Gate lock': 1,
      'Gate wheels': 2,
    },
  },
  {
    name: 'Window grill',
    category: 'Metalwork',
    estimated_hours: 3.5,
    default_price: 5200,
    target_margin: 20,
    needs: {
      'Flat bar 25mm': 18,
      'Round bar 12mm': 6,
      'Welding rods': 0.5,
      'Red oxide primer': 0.5,
    },
  },
  {
    name: 'Steel door',
    category: 'Metalwork',
    estimated_hours: 9,
    default_price: 21500,
    target_margin: 30,
    needs: {
      'Steel sheet 18g': 1.5,
      'Square tube 25mm': 12,
      'Gate hinges': 4,
      'Gate lock': 1,
      'Welding rods': 1,
      'Gloss paint': 1,
    },
  },
  {
    name: 'Dining table',
    category: 'Joinery',
    estimated_hours: 16,
    default_price: 24000,
    target_margin: 30,
    needs: { 'Mahogany board': 24, 'Cypress 2x4': 20, 'Wood glue': 0.5, Varnish: 1, Sandpaper: 5 },
  },
  {
    name: 'School desk',
    category: 'Joinery',
    estimated_hours: 2.5,
    default_price: 4200,
    target_margin: 15,
    needs: { 'Square tube 25mm': 7.5, 'MDF board 18mm': 0.5, 'Welding rods': 0.3, Screws: 12 },
  },
  {
    name: 'Kitchen fit-out',
    category: 'Joinery',
    estimated_hours: 46.5,
    default_price: 145000,
    target_margin: 30,
    needs: Object.fromEntries(MATERIALS.map(({ name }, i) => [name, KITCHEN[i]])),
  },
];

export const CUSTOMERS = [
  'Grace Njeri',
  'Peter Otieno',
  'Tumaini Academy',
  'Samuel Kimani',
  'Lucy Chebet',
  'Joseph Kariuki',
];

interface Past {
  job: string;
  customer: string;
  state: State;
  /** When it was ordered, was due and was done: days ago, or ahead when below 0. */
  ago: number;
  due: number;
  done?: number;
  /** What went into it, where that is not what was planned. The materials took the same share. */
  hours?: number;
}

export const JOBS = table<Past>()(`
  job             | customer        | state       | ago | due | done | hours
  Steel door      | Grace Njeri     | completed   | 48  | 38  | 39   |
  Dining table    | Samuel Kimani   | completed   | 44  | 33  | 34   | 15
  Window grill    | Peter Otieno    | completed   | 30  | 26  | 27   |
  School desk     | Tumaini Academy | completed   | 28  | 22  | 21   | 3.25
  Sliding gate    | Lucy Chebet     | completed   | 25  | 10  | 11   | 25
  Dining table    | Joseph Kariuki  | completed   | 18  | 4   | 5    |
  Steel door      | Peter Otieno    | completed   | 12  | 2   | 2    | 10
  Window grill    | Grace Njeri     | completed   | 5   | 0   | 0    | 3
  Steel door      | Samuel Kimani   | completed   | 8   | 0   | 0    |
  Kitchen fit-out | Lucy Chebet     | in_progress | 14  | -6  |      | 31
  Sliding gate    | Tumaini Academy | in_progress | 15  | 3   |      | 18
  Dining table    | Peter Otieno    | accepted    | 4   | -9  |      |
  Steel door      | Joseph Kariuki  | accepted    | 2   | -12 |      |
  School desk     | Tumaini Academy | quoted      | 1   | -14 |      |
  Sliding gate    | Grace Njeri     | quoted      | 0   | -21 |      |
  Window grill    | Samuel Kimani   | cancelled   | 20  | 12  |      |
`);

/** The job by its place in the list, and which share of its price was paid. */
export const PAYMENTS = [
  { job: 1, ago: 48, share: 1, method: 'mpesa' },
  { job: 2, ago: 44, share: 1, method: 'cash' },
  { job: 3, ago: 27, share: 1, method: 'cash' },
  { job: 4, ago: 28, share: 0.5, method: 'mpesa' },
  { job: 4, ago: 20, share: 0.5, method: 'mpesa' },
  { job: 5, ago: 25, share: 0.5, method: 'mpesa' },
  { job: 6, ago: 18, share: 1, method: 'cash' },
  { job: 7, ago: 12, share: 0.5, method: 'cash' },
  { job: 8, ago: 0, share: 1, method: 'cash' },
  { job: 9, ago: 8, share: 0.5, method: 'mpesa' },
  { job: 9, ago: 0, share: 0.3, method: 'mpesa' },
  { job: 10, ago: 13, share: 0.5, method: 'mpesa' },
  { job: 11, ago: 14, share: 0.5, method: 'mpesa' },
  { job: 12, ago: 3, share: 0.5, method: 'cash' },
];

interface Spent {
  ago: number;
  name: string;
  amount: number;
  category: (typeof CATEGORIES)[number];
  note?: string;
}

export const EXPENSES = table<Spent>()(`
  ago | name               | amount | category    | note
  40  | Workshop rent      | 15000  | rent        |
  26  | Electricity tokens | 4500   | utilities   |
  9   | Workshop rent      | 15000  | rent        |
  6   | Welding gloves     | 1200   | consumables | 4 pairs
  3   | Pickup to Njoro    | 2500   | transport   | Steel door
  0   | Electricity tokens | 1000   | utilities   |
`);
