/*
 * Holds the figures the books start from, as text tables that `table` reads and one plain list
 * each of customers and payments. records.ts turns them into live records, so nothing here is a
 * finished figure: unit prices, costs and balances are worked out there. Rows refer to each other
 * in two ways. Jobs name their template and customer by exact text, while payments give a job's
 * place in the list, so moving a job row means renumbering the payments. Days are counted back
 * from today, which keeps the history recent whenever it is opened.
 */
import type { CATEGORIES, Material, State, Template } from '../../src/verticals/jobcosting/calls';
import { table } from '../practice';

/** What the workshop's books begin with. */

type Plan = 'gate' | 'grill' | 'door' | 'table' | 'desk' | 'kitchen';

/**
 * A material row without its `id`, which comes from the row's place, and without `unit_price`,
 * which is worked out from the pack. The plan columns give quantities in `unit`, not in packs: 30
 * m of tube for a gate is five packs of 6 m. An empty cell means the plan doesn't use that
 * material. openPrices refers to some materials by number, so new rows belong at the end.
 */
interface Bought extends Omit<Material, 'id' | 'unit_price'>, Partial<Record<Plan, number>> {
  category: string;
}

/** What a workshop buys, in packs, and how much of it goes into what is made again and again. */
export const MATERIALS = table<Bought>()(`
  category | name             | pack_size | unit   | pack_price | gate | grill | door | table | desk | kitchen
  Steel    | Square tube 25mm | 6         | m      | 950        | 30   |       | 12   |       | 7.5  | 6
  Steel    | Square tube 40mm | 6         | m      | 1650       | 36   |       |      |       |      | 3
  Steel    | Angle line 40mm  | 6         | m      | 1400       |      |       |      |       |      | 6
  Steel    | Flat bar 25mm    | 6         | m      | 620        |      | 18    |      |       |      | 3
  Steel    | Steel sheet 18g  | 1         | sheet  | 4200       | 3    |       | 1.5  |       |      | 0.5
  Steel    | Round bar 12mm   | 6         | m      | 780        |      | 6     |      |       |      | 3
  Steel    | Welding rods     | 5         | kg     | 1100       | 2.5  | 0.5   | 1    |       | 0.3  | 0.5
  Steel    | Cutting discs    | 10        | pcs    | 1500       | 3    |       |      |       |      | 2
  Steel    | Grinding discs   | 10        | pcs    | 1300       |      |       |      |       |      | 2
  Paint    | Red oxide primer | 4         | litres | 1900       | 2    | 0.5   |      |       |      | 0.5
  Paint    | Gloss paint      | 4         | litres | 2800       | 2    |       | 1    |       |      | 1
  Paint    | Thinner          | 5         | litres | 1250       |      |       |      |       |      | 1.5
  Paint    | Varnish          | 4         | litres | 2600       |      |       |      | 1     |      | 2
  Timber   | Cypress 2x4      | 100       | ft     | 4500       |      |       |      | 20    |      | 40
  Timber   | Mahogany board   | 10        | ft     | 3800       |      |       |      | 24    |      | 12
  Timber   | MDF board 18mm   | 1         | sheet  | 3400       |      |       |      |       | 0.5  | 9
  Timber   | Plywood 12mm     | 1         | sheet  | 2600       |      |       |      |       |      | 4
  Timber   | Edge banding     | 50        | m      | 900        |      |       |      |       |      | 60
  Timber   | Wood glue        | 5         | kg     | 1600       |      |       |      | 0.5   |      | 2.5
  Timber   | Sandpaper        | 10        | sheets | 500        |      |       |      | 5     |      | 12
  Timber   | Worktop          | 3         | m      | 9600       |      |       |      |       |      | 4.5
  Fittings | Gate hinges      | 2         | pcs    | 450        |      |       | 4    |       |      | 2
  Fittings | Gate lock        | 1         | pc     | 1450       | 1    |       | 1    |       |      | 1
  Fittings | Gate wheels      | 2         | pcs    | 1900       | 2    |       |      |       |      | 2
  Fittings | Screws           | 200       | pcs    | 350        |      |       |      |       | 12   | 350
  Fittings | Nails            | 5         | kg     | 900        |      |       |      |       |      | 0.5
  Fittings | Cabinet hinges   | 2         | pcs    | 180        |      |       |      |       |      | 24
  Fittings | Drawer runners   | 1         | pair   | 450        |      |       |      |       |      | 8
  Fittings | Cabinet handles  | 10        | pcs    | 1200       |      |       |      |       |      | 18
  Fittings | Silicone         | 1         | tube   | 450        |      |       |      |       |      | 3
`);

/**
 * `needs` names a column of the materials table, and openPrices replaces it with the list of
 * materials found in that column. The row's place becomes the template id, and openJobs picks the
 * workers by whether that id is odd or even, so reordering rows also changes who did the past
 * jobs.
 */
export const TEMPLATES = table<
  Omit<Template, 'id' | 'computed_cost' | 'materials'> & { needs: Plan }
>()(`
  name            | category  | estimated_hours | default_price | target_margin | needs
  Sliding gate    | Metalwork | 24              | 58000         | 30            | gate
  Window grill    | Metalwork | 3.5             | 5200          | 20            | grill
  Steel door      | Metalwork | 9               | 21500         | 30            | door
  Dining table    | Joinery   | 16              | 24000         | 30            | table
  School desk     | Joinery   | 2.5             | 4200          | 15            | desk
  Kitchen fit-out | Joinery   | 46.5            | 145000        | 30            | kitchen
`);

/**
 * The place in this list gives each customer an id and a phone number. The names must match those
 * in the jobs table, which looks customers up by name.
 */
export const CUSTOMERS = [
  'Grace Njeri',
  'Peter Otieno',
  'Tumaini Academy',
  'Samuel Kimani',
  'Lucy Chebet',
  'Joseph Kariuki',
];

/**
 * One past or running job. Price and planned hours are left out because they are taken from the
 * template the job names.
 */
interface Past {
  /**
   * The template's name, exactly as written in the templates table.
   */
  job: string;
  customer: string;
  /**
   * Must agree with `done`: the completion date is taken from `done` alone, so a completed row
   * without it would be missing from the sales figures.
   */
  state: State;
  /** When it was ordered, was due and was done: days ago, or ahead when below 0. */
  ago: number;
  /**
   * Below 0 for a job that is still to come due: -6 is six days from now.
   */
  due: number;
  /**
   * Left empty for a job that is not finished. An empty cell has to come out as undefined, because
   * 0 means done today.
   */
  done?: number;
  /** What went into it, where that is not what was planned. The materials took the same share. */
  hours?: number;
}

/**
 * Row order gives the job ids that the payments count on. With `hours` empty, a finished job took
 * the template's hours and an unfinished one has none yet. The school desk done in 3.25 hours
 * against 2.5 planned took 1.3 times its materials as well, so it cost about 4843 against a price
 * of 4200 and shows up as below quote.
 */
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

/**
 * A cost of the workshop as a whole, not charged to a job even when the note mentions one.
 */
interface Spent {
  ago: number;
  name: string;
  amount: number;
  category: (typeof CATEGORIES)[number];
  /**
   * Becomes an empty text when left out, so a stored expense has a note either way.
   */
  note?: string;
}

/**
 * Oldest first, because new expenses are added at the end and the expense list is shown reversed.
 * Each one is booked as paid in cash, and the expense of day 0 therefore lowers the cash expected
 * at today's close.
 */
export const EXPENSES = table<Spent>()(`
  ago | name               | amount | category    | note
  40  | Workshop rent      | 15000  | rent        |
  26  | Electricity tokens | 4500   | utilities   |
  9   | Workshop rent      | 15000  | rent        |
  6   | Welding gloves     | 1200   | consumables | 4 pairs
  3   | Pickup to Njoro    | 2500   | transport   | Steel door
  0   | Electricity tokens | 1000   | utilities   |
`);
