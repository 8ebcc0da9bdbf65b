import type { CATEGORIES, State } from '../../src/verticals/jobcosting/calls';

/** What the workshop's books begin with. */

/** What a workshop buys, in packs. */
export const MATERIALS = {
  Steel: [
    { name: 'Square tube 25mm', pack_size: 6, unit: 'm', pack_price: 950 },
    { name: 'Square tube 40mm', pack_size: 6, unit: 'm', pack_price: 1650 },
    { name: 'Angle line 40mm', pack_size: 6, unit: 'm', pack_price: 1400 },
    { name: 'Flat bar 25mm', pack_size: 6, unit: 'm', pack_price: 620 },
    { name: 'Steel sheet 18g', pack_size: 1, unit: 'sheet', pack_price: 4200 },
    { name: 'Round bar 12mm', pack_size: 6, unit: 'm', pack_price: 780 },
    { name: 'Welding rods', pack_size: 5, unit: 'kg', pack_price: 1100 },
    { name: 'Cutting discs', pack_size: 10, unit: 'pcs', pack_price: 1500 },
    { name: 'Grinding discs', pack_size: 10, unit: 'pcs', pack_price: 1300 },
  ],
  Paint: [
    { name: 'Red oxide primer', pack_size: 4, unit: 'litres', pack_price: 1900 },
    { name: 'Gloss paint', pack_size: 4, unit: 'litres', pack_price: 2800 },
    { name: 'Thinner', pack_size: 5, unit: 'litres', pack_price: 1250 },
    { name: 'Varnish', pack_size: 4, unit: 'litres', pack_price: 2600 },
  ],
  Timber: [
    { name: 'Cypress 2x4', pack_size: 100, unit: 'ft', pack_price: 4500 },
    { name: 'Mahogany board', pack_size: 10, unit: 'ft', pack_price: 3800 },
    { name: 'MDF board 18mm', pack_size: 1, unit: 'sheet', pack_price: 3400 },
    { name: 'Plywood 12mm', pack_size: 1, unit: 'sheet', pack_price: 2600 },
    { name: 'Edge banding', pack_size: 50, unit: 'm', pack_price: 900 },
    { name: 'Wood glue', pack_size: 5, unit: 'kg', pack_price: 1600 },
    { name: 'Sandpaper', pack_size: 10, unit: 'sheets', pack_price: 500 },
    { name: 'Worktop', pack_size: 3, unit: 'm', pack_price: 9600 },
  ],
  Fittings: [
    { name: 'Gate hinges', pack_size: 2, unit: 'pcs', pack_price: 450 },
    { name: 'Gate lock', pack_size: 1, unit: 'pc', pack_price: 1450 },
    { name: 'Gate wheels', pack_size: 2, unit: 'pcs', pack_price: 1900 },
    { name: 'Screws', pack_size: 200, unit: 'pcs', pack_price: 350 },
    { name: 'Nails', pack_size: 5, unit: 'kg', pack_price: 900 },
    { name: 'Cabinet hinges', pack_size: 2, unit: 'pcs', pack_price: 180 },
    { name: 'Drawer runners', pack_size: 1, unit: 'pair', pack_price: 450 },
    { name: 'Cabinet handles', pack_size: 10, unit: 'pcs', pack_price: 1200 },
    { name: 'Silicone', pack_size: 1, unit: 'tube', pack_price: 450 },
  ],
};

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
    needs: Object.fromEntries(
      Object.values(MATERIALS)
        .flat()
        .map(({ name }, i) => [name, KITCHEN[i]]),
    ),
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
  /** Completed, where nothing else is said. */
  state?: State;
  /** When it was ordered, was due and was done: days ago, or ahead when below 0. */
  ago: number;
  due: number;
  done?: number;
  /** How much of the planned hours and materials went into it: all, once it is done. */
  used?: number;
}

export const JOBS: Past[] = [
  { job: 'Steel door', customer: 'Grace Njeri', ago: 48, due: 38, done: 39 },
  { job: 'Dining table', customer: 'Samuel Kimani', ago: 44, due: 33, done: 34, used: 15 / 16 },
  { job: 'Window grill', customer: 'Peter Otieno', ago: 30, due: 26, done: 27 },
  { job: 'School desk', customer: 'Tumaini Academy', ago: 28, due: 22, done: 21, used: 1.3 },
  { job: 'Sliding gate', customer: 'Lucy Chebet', ago: 25, due: 10, done: 11, used: 25 / 24 },
  { job: 'Dining table', customer: 'Joseph Kariuki', ago: 18, due: 4, done: 5 },
  { job: 'Steel door', customer: 'Peter Otieno', ago: 12, due: 2, done: 2, used: 10 / 9 },
  { job: 'Window grill', customer: 'Grace Njeri', ago: 5, due: 0, done: 0, used: 6 / 7 },
  { job: 'Steel door', customer: 'Samuel Kimani', ago: 8, due: 0, done: 0 },
  {
    job: 'Kitchen fit-out',
    customer: 'Lucy Chebet',
    state: 'in_progress',
    ago: 14,
    due: -6,
    used: 2 / 3,
  },
  {
    job: 'Sliding gate',
    customer: 'Tumaini Academy',
    state: 'in_progress',
    ago: 15,
    due: 3,
    used: 3 / 4,
  },
  { job: 'Dining table', customer: 'Peter Otieno', state: 'accepted', ago: 4, due: -9 },
  { job: 'Steel door', customer: 'Joseph Kariuki', state: 'accepted', ago: 2, due: -12 },
  { job: 'School desk', customer: 'Tumaini Academy', state: 'quoted', ago: 1, due: -14 },
  { job: 'Sliding gate', customer: 'Grace Njeri', state: 'quoted', ago: 0, due: -21 },
  { job: 'Window grill', customer: 'Samuel Kimani', state: 'cancelled', ago: 20, due: 12 },
];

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

export const EXPENSES: {
  ago: number;
  name: string;
  amount: number;
  category: (typeof CATEGORIES)[number];
  note?: string;
}[] = [
  { ago: 40, name: 'Workshop rent', amount: 15000, category: 'rent' },
  { ago: 26, name: 'Electricity tokens', amount: 4500, category: 'utilities' },
  { ago: 9, name: 'Workshop rent', amount: 15000, category: 'rent' },
  { ago: 6, name: 'Welding gloves', amount: 1200, category: 'consumables', note: '4 pairs' },
  { ago: 3, name: 'Pickup to Njoro', amount: 2500, category: 'transport', note: 'Steel door' },
  { ago: 0, name: 'Electricity tokens', amount: 1000, category: 'utilities' },
];
