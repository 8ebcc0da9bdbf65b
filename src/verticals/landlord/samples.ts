/*
 * Holds fixed example content for reports, written as plain text and turned into pages by
 * `samplePage`. Nothing here is loaded or computed: every total, share and percentage is typed by
 * hand, so a changed figure has to be carried through by hand as well. `SAMPLES` is keyed by
 * screen id, and `screens` passes the whole object to `sampleScreens` to add the examples to the
 * table. The same tenants, units and sums come back on several pages, which therefore have to
 * agree with each other.
 */
import { samplePage } from '../../kit/samples';

/**
 * Puts a page under "Examples". A block's key starts with its kind (stats, rows, bars or lines),
 * and a heading may follow, as in "rows This week"; two blocks with the same key on one page would
 * collapse into one. Parts of an entry are divided by upright bars and count by position, so the
 * message templates leave the second part blank to keep their text third. Names in braces there
 * are ordinary characters, since the quotes are plain. In aging, vacancy and perunit the last part
 * is the percentage of the largest amount: 31,500 of 54,000 gives 58.
 */
const page = (title: string, line: string, blocks: Record<string, string[]>) =>
  samplePage('Examples', title, line, blocks);

/** What these reports will look like. */
export const SAMPLES = {
  today: page('Today', 'What the day brings', {
    stats: ['Came in | 43,000 | 3 tenants', 'Promised | 18,000 | By this evening'],
    'rows To do': [
      'Call Mary Wambui | 54,000 | A3 · three months | Call',
      'Show B4 | 2 pm | Bedsitter | Visit',
    ],
  }),
  aging: page('Aging', 'Arrears by how old they are', {
    'bars 109,500 owed': [
      'One month | 31,500 | 3 tenants | 58',
      'Two months | 24,000 | 1 tenant | 44',
      'Three months or more | 54,000 | 1 tenant | 100',
    ],
  }),
  promises: page('Promises', 'Who said that they would pay', {
    'rows This week': [
      'Mary Wambui | 18,000 | A3 · on Friday | Open',
      'Esther Auma | 12,000 | S2 · yesterday | Broken',
      'Peter Otieno | 13,250 | A2 · on Monday | Kept',
    ],
  }),
  credits: page('Credits', 'What tenants have paid ahead', {
    rows: ['Halima Abdi | 3,500 | B1 · goes to the next invoice'],
  }),
  refunds: page('Refunds', 'What was given back', {
    rows: ['James Maina | 15,000 | Deposit of A4 · M-Pesa | Sent'],
  }),
  receipts: page('Receipts', 'What was handed out', {
    'rows This month': [
      'No. 214 | 26,500 | Grace Njeri · A1 · M-Pesa',
      'No. 213 | 10,150 | Kevin Mutua · A5 · Cash',
    ],
  }),
  paybill: page('Paybill', 'What came in by M-Pesa, and whose it is', {
    rows: [
      'QGH7 ••• 21 | 26,500 | Account A1 | Matched',
      'QGJ2 ••• 09 | 9,600 | Account "rent" | Whose?',
    ],
  }),
  recurring: page('Recurring invoices', 'What is billed every month by itself', {
    lines: ['Rent | 12 units', 'Garbage | 300 | Each unit', 'Security | 350 to 2,200 | By unit'],
  }),
  cycle: page('Billing cycle', 'When a month is billed and due', {
    lines: ['Invoices go out | The 1st', 'Rent is due | The 5th', 'First reminder | The 7th'],
  }),
  rate: page('Collection rate', 'How much of what was billed came in', {
    bars: ['August | 91% | 198,000 of 217,000 | 91', 'July | 96% | 208,000 of 217,000 | 96'],
  }),
  deductions: page('Deductions', 'What was kept of a deposit, and why', {
    'lines James Maina · A4': [
      'Deposit | 18,000',
      'Paint | -2,000',
      'Door lock | -1,000',
      'Given back | 15,000',
    ],
  }),
  depin: page('Deposits received', 'What new tenants paid in', {
    rows: ['Lucy Chebet | 9,000 | B3', 'Esther Auma | 28,000 | S2'],
  }),
  expiry: page('Lease expiry', 'Which leases end next', {
    rows: ['Peter Otieno | 24 days | A2 | Renew', 'Samuel Kimani | 11 months | S1'],
  }),
  notices: page('Notices', 'Who gave notice, and who was given one', {
    rows: ['Joseph Kariuki | Leaves on the 30th | B2 · his own notice | Open'],
  }),
  vacancy: page('Vacancy cost', 'What empty units cost this year', {
    bars: ['A4 | 28,200 | 47 days | 100', 'B4 | 5,400 | 18 days | 19'],
  }),
  perunit: page('Profit per unit', 'What each unit leaves after its costs', {
    bars: [
      'S1 | 31,200 | Shop | 100',
      'A1 | 24,100 | 2 bedroom | 77',
      'A5 | 8,300 | Bedsitter | 27',
    ],
  }),
  jobs: page('Jobs', 'Who mends what', {
    rows: ['Blocked drain | Today | B2 · Musa, plumber | On the way'],
  }),
  assign: page('Assign a job', 'Who is free', {
    rows: ['Musa | Plumber | Free from noon', 'Wafula | Electrician | Free tomorrow'],
  }),
  contractors: page('Contractors', 'Whom to call', {
    rows: ['Musa | Plumber | 9 jobs · 21,400 this year', 'Wafula | Electrician | 4 jobs · 8,900'],
  }),
  recurmaint: page('Regular maintenance', 'What comes round again', {
    rows: ['Water tank | In 12 days | Every 3 months', 'Septic tank | In 40 days | Every year'],
  }),
  msghistory: page('Message history', 'What was sent to whom', {
    rows: ['Water is off on Friday | 11 tenants | Tuesday | Sent'],
  }),
  templates: page('Message templates', 'What is written often', {
    rows: [
      'Rent is due |  | Dear {name}, the rent for {unit} is due on the 5th.',
      'Thank you |  | Dear {name}, we have received {amount}.',
    ],
  }),
  remittances: page('Remittances', 'What the agent handed on to the owner', {
    rows: ['August | 172,000 | Bank, on the 12th | Received'],
  }),
  commission: page('Commission', 'What the agent keeps', {
    lines: ['Collected | 198,000', 'Commission of 8% | 15,840', 'To the owner | 182,160'],
  }),
  tax: page('Rental income tax', 'What the month comes to', {
    lines: ['Rent received | 198,000', 'Tax at 7.5% | 14,850', 'Due | The 20th'],
  }),
  profile: page('Business profile', 'What stands on receipts', {
    lines: ['Name | Baraka Rentals', 'Place | Kasarani', 'Phone | 0700 000 001'],
  }),
  rules: page('House rules', 'What every tenant signs', {
    rows: ['Rent by the 5th', 'One month of notice', 'No subletting'],
  }),
  audit: page('Audit log', 'Who changed what', {
    rows: ['Rent of S1 | 33,500 | Was 32,000 · Wanjiku Kamau', 'Late fee | 500 | Was 300'],
  }),
};
