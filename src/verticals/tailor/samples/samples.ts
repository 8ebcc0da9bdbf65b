/*
 * Holds the made-up content of the sample pages as plain text, together with the small job floor
 * that the bulk demonstration starts from. Each page is a title, a line below it and a set of
 * named blocks, and all of them are built through one helper under the same heading. The figures
 * are typed in and not calculated, so a change to one has to be carried by hand to every other
 * that depends on it, at times on another page. The floor is separate data: its titles serve as
 * keys for the selection, and its flags say what is selected at first.
 */
import { type Sample, samplePage } from '../../../kit/samples';

/**
 * Fills in the shared first argument, so that an entry gives only its own title, line and blocks.
 * A block's key starts with its kind, which is stats, alerts, rows, bars or lines; for the last
 * three a heading follows, as in "rows Payments". Each text in a block is one item with its parts
 * divided by "|". The parts go by position, so one that is missing in the middle still needs its
 * bars, as in "Dresses | 37% |  | 37".
 */
const sample = (title: string, line: string, blocks: Record<string, string[]>) =>
  samplePage('Samples', title, line, blocks);

/**
 * Keep the sums in step when editing. Takings are 6,500 + 4,900 + 7,000 = 18,400, of which 11,900
 * is cash. In piece work, 34 pieces at 150 make the 5,100 that payroll and "My pay" repeat, and
 * payroll adds up to 5,100 + 4,050 + 3,920 = 13,070. The two branches together give the 212,000
 * and 46 orders of the monthly report. The last part of a bar is its share of the longest, so 27
 * of 34 pieces is 79; in the margins it repeats the percentage instead.
 */
export const SAMPLES: Record<string, Sample> = {
  money: sample('Takings', 'What came in today. Your own figures stand under “Close the day”.', {
    stats: ['Taken today | KSh 18,400', 'Cash | KSh 11,900', 'M-Pesa | KSh 6,500'],
    'rows Payments': [
      'Beatrice Wairimu | KSh 6,500 | Deposit · wedding suit | M-Pesa',
      'Dennis Mwangi | KSh 4,900 | Balance · two dresses | Cash',
      'Uzuri Choir | KSh 7,000 | Deposit · 12 robes | Cash',
    ],
  }),
  pickups: sample('Pickups', 'Who comes for their clothes this week', {
    'rows Today': [
      'Beatrice Wairimu | 2 pm | Blouse and skirt | Ready',
      'Dennis Mwangi | 5 pm | Two dresses | Pressing',
    ],
    'rows Tomorrow': ['Uzuri Choir | 10 am | 12 robes | Sewing'],
  }),
  attendance: sample('Attendance', 'Who was at the machines this week', {
    stats: ['Here today | 4 of 5'],
    'rows Today': [
      'Rose Akinyi | 7:05 am | Machine 1 | Here',
      'Tom Barasa | 7:20 am | Cutting table | Here',
      'Jane Mumbi | — | Called in sick | Away',
    ],
  }),
  piece: sample('Piece work', 'Pieces finished, and what each is worth', {
    'bars Pieces this week': [
      'Rose Akinyi | 34 | KSh 150 each | 100',
      'Tom Barasa | 27 | KSh 150 each | 79',
      'Jane Mumbi | 19 | KSh 180 each | 56',
    ],
  }),
  advances: sample('Advances', 'Pay that was taken early', {
    stats: ['Out now | KSh 5,500'],
    'rows To be taken off': [
      'Tom Barasa | KSh 3,500 | School fees · the 8th',
      'Jane Mumbi | KSh 2,000 | Transport · the 12th',
    ],
  }),
  payroll: sample('Payroll', 'What everybody gets on Saturday', {
    stats: ['To be paid | KSh 13,070'],
    'lines This week': [
      'Rose Akinyi | KSh 5,100 | 34 pieces',
      'Tom Barasa | KSh 4,050 | 27 pieces',
      'Jane Mumbi | KSh 3,920 | 19 pieces and a bonus',
    ],
  }),
  pay: sample('My pay', 'What one tailor sees of her own week', {
    stats: ['Earned | KSh 5,100', 'Pieces | 34'],
    'lines How it adds up': ['Shirts | KSh 3,000 | 20', 'Skirts | KSh 2,100 | 14'],
  }),
  purchases: sample('Purchases', 'Cloth and thread bought this month', {
    stats: ['Spent | KSh 27,250'],
    'rows Receipts': [
      'Poplin, 50 metres | KSh 14,000 | Kirinyaga Road Textiles | Paid',
      'Lining, 60 metres | KSh 10,800 | Kirinyaga Road Textiles | Owed',
      'Thread and zips | KSh 2,450 | River Road Haberdashery | Paid',
    ],
  }),
  suppliers: sample('Suppliers', 'Who sells us cloth, and what we owe them', {
    'rows Suppliers': [
      'Kirinyaga Road Textiles | KSh 10,800 | Cloth and lining | Owed',
      'River Road Haberdashery | KSh 0 | Thread, zips, buttons | Settled',
    ],
  }),
  reorder: sample('Reorder', 'Cloth that runs out soon', {
    alerts: ['Black lining lasts until Thursday'],
    'rows Running low': [
      'Black lining | 4 metres | 3 metres a day | Order now',
      'White poplin | 11 metres | 2 metres a day | This week',
    ],
  }),
  damage: sample('Damage', 'Cloth that was spoilt, and what it cost', {
    stats: ['This month | KSh 2,150'],
    'rows What happened': [
      'Iron burn on a sleeve | KSh 1,400 | Cloth replaced',
      'Wrong cut | KSh 750 | Made into a smaller size',
    ],
  }),
  margin: sample('Margin by garment', 'What each kind of garment leaves', {
    'bars Share of the price': [
      'Alterations | 58% | Little cloth | 58',
      'Dresses | 37% |  | 37',
      'Suits | 29% | Dear cloth | 29',
      'Uniforms | 18% | Bulk price | 18',
    ],
  }),
  templates: sample('Message templates', 'Texts that are ready to send', {
    'rows Templates': [
      'Ready | | Your clothes are ready. Come any day before 6 pm.',
      'Fitting | | Please come in to try your dress on.',
      'Thank you | | Thank you. Tell a friend where it was made.',
    ],
  }),
  template: sample('Job card', 'What the customer takes home', {
    'lines Uzuri Choir': [
      'Order | 12 robes',
      'Promised | Friday the 15th',
      'Price | KSh 21,600',
      'Deposit | KSh 7,000',
      'Balance | KSh 14,600',
    ],
  }),
  occasions: sample('Occasions', 'Days that bring work', {
    'rows Coming up': [
      'School opening | 3 weeks | Uniforms: buy poplin now',
      'Easter | 9 weeks | Dresses and choir robes',
      'Graduation | 14 weeks | Suits',
    ],
  }),
  packages: sample('Packages', 'Several garments at one price', {
    'rows Packages': [
      'Bride and three maids | KSh 38,000 | Four dresses, two fittings each',
      'Back to school | KSh 6,600 | Three uniform sets',
    ],
  }),
  refunds: sample('Refunds', 'Money that went back', {
    stats: ['This month | KSh 1,500'],
    'rows Refunds': ['Dennis Mwangi | KSh 1,500 | Order cancelled before cutting | M-Pesa'],
  }),
  loyalty: sample('Loyalty', 'Customers who come back', {
    stats: ['Came back | 61%'],
    'rows Most orders': [
      'Beatrice Wairimu | 9 | Next alteration is free | Gold',
      'Dennis Mwangi | 5 | One more for a free hem | Silver',
    ],
  }),
  campaigns: sample('Campaigns', 'What a message to many brought', {
    'rows Campaigns': [
      'Uniforms before January | 14 orders | Sent to 120 | Over',
      'Free hem with a suit | 3 orders | Sent to 45 | Running',
    ],
  }),
  reports: sample('Monthly report', 'The month on one page', {
    stats: ['Orders | 46', 'Sales | KSh 212,000', 'Kept | KSh 61,500'],
    'lines Against the month before': ['Orders | +6', 'Sales | +KSh 18,400', 'Late jobs | −3'],
  }),
  branches: sample('Branches', 'Two shops side by side', {
    'bars Sales this month': [
      'Market street | KSh 134,000 | 29 orders | 100',
      'Bus park | KSh 78,000 | 17 orders | 58',
    ],
  }),
  paybill: sample('Paybill', 'What came in by M-Pesa, and for which order', {
    'rows Today': [
      'Beatrice Wairimu | KSh 6,500 | Wedding suit | Matched',
      '0700 000 555 | KSh 1,000 | Whose is it? | Open',
    ],
  }),
  turnaround: sample('Turnaround', 'Days from measuring to ready', {
    stats: ['On average | 8 days'],
    'bars By garment': [
      'Suits | 13 days |  | 100',
      'Dresses | 8 days |  | 62',
      'Hems | 1 day |  | 8',
    ],
  }),
};

/** The jobs of the sample floor, and which of them are picked out at first. */
export const FLOOR = [
  { title: 'Uniform set 12', line: 'Uzuri Choir', state: 'Sewing', isSelected: true },
  { title: 'Uniform set 13', line: 'Uzuri Choir', state: 'Sewing', isSelected: true },
  { title: 'Uniform set 14', line: 'Uzuri Choir', state: 'Sewing', isSelected: true },
  { title: 'Blouse and skirt', line: 'Beatrice Wairimu', state: 'Pressing', isSelected: false },
  { title: 'Two dresses', line: 'Dennis Mwangi', state: 'Fitting', isSelected: false },
];
