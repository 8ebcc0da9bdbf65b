/*
 * Holds ready-made pages filled with example text for parts of the shop such as pickups, payroll
 * and suppliers. Nothing here loads or calculates: totals, percentages and bar lengths are literal
 * text inside strings. Each entry passes a group, a title, a line and a set of blocks to
 * `samplePage`, and the screen table hands the whole record to `sampleScreens`. Since figures
 * repeat between rows, totals and even pages, a change to one of them has to be carried through by
 * hand.
 */
import { type Sample, samplePage } from '../../../kit/samples';

/**
 * A block's key starts with its kind (`rows`, `bars` or `lines`) followed by its heading; `stats`
 * stands alone. Cells are split by "|" and count by position, so an empty cell must stay: "Wages |
 * KSh 36,000 |  | 46" keeps 46 in fourth place. That last cell of a bar is a share of the total
 * for expenses (36,000 of 79,000 is 46) but is measured against the largest bar in the weekly
 * report (9,800 of 14,600 is 67). Totals match their rows: 9,600 + 4,800 + 900 makes the 15,300 of
 * the recurring orders.
 */
export const SAMPLES: Record<string, Sample> = {
  due: samplePage('Tickets', 'Due', 'What was promised for today and tomorrow', {
    'rows Today': [
      'Ann Wairimu | 4 pm | #1178 · 5 shirts | Ready',
      'Fatuma Ali | 5 pm | #1175 · 1 suit, 3 trousers | Pressing',
      'Daniel Muli | 6 pm | #1181 · 1 duvet | Washing',
    ],
    'rows Tomorrow': [
      'Mwezi Guest House | 10 am | #1180 · 24 sheets | Washing',
      'Lucy Nekesa | 2 pm | #1183 · 2 dresses | Pending',
    ],
  }),
  pickups: samplePage('Tickets', 'Pickups', 'Bags to fetch from the door', {
    'rows Today': [
      'Joseph Kiprop | 9 am | Kilimani · 1 bag | Fetched',
      'Jacaranda Clinic | 11 am | Hurlingham · 4 bags | On the way',
      'Peter Ochieng | 3 pm | Lavington · 2 bags | Planned',
    ],
  }),
  bulk: samplePage('Tickets', 'Bulk linen', 'Counted in and counted out', {
    stats: ['Pieces in | 148', 'Pieces out | 141', 'Still here | 7'],
    'rows This week': [
      'Mwezi Guest House | 96 in · 92 out | Sheets and towels | 4 here',
      'Jacaranda Clinic | 52 in · 49 out | Gowns and sheets | 3 here',
    ],
  }),
  recurring: samplePage('Tickets', 'Recurring orders', 'Customers who come every week', {
    stats: ['Each week | KSh 15,300'],
    'rows Orders': [
      'Mwezi Guest House | KSh 9,600 | Mondays · sheets and towels | Active',
      'Jacaranda Clinic | KSh 4,800 | Thursdays · gowns | Active',
      'Joseph Kiprop | KSh 900 | Fridays · 6 shirts | Active',
    ],
  }),
  history: samplePage('Tickets', 'History', 'Tickets taken in', {
    'bars Last four weeks': [
      'This week | 34 tickets | 142 pieces | 81',
      'Last week | 42 tickets | 171 pieces | 100',
      '2 weeks ago | 38 tickets | 155 pieces | 90',
      '3 weeks ago | 31 tickets | 120 pieces | 74',
    ],
  }),

  owed: samplePage('Money', 'Owed', 'Collected, not yet paid', {
    stats: ['Owed in all | KSh 5,250 | 3 customers'],
    'rows Customers': [
      'Jacaranda Clinic | KSh 3,200 | #1140 · 12 days',
      'Peter Ochieng | KSh 1,450 | #1152 · 8 days',
      'Lucy Nekesa | KSh 600 | #1171 · 2 days',
    ],
  }),
  expenses: samplePage('Money', 'Expenses by category', 'This month', {
    stats: ['Spent in all | KSh 79,000'],
    'bars Categories': [
      'Wages | KSh 36,000 |  | 46',
      'Rent | KSh 25,000 |  | 32',
      'Electricity | KSh 8,100 |  | 10',
      'Water | KSh 5,200 |  | 7',
      'Detergent | KSh 4,700 |  | 6',
    ],
  }),
  paybill: samplePage('Money', 'Paybill', 'Payments by phone, matched with their tickets', {
    stats: ['Received today | KSh 4,350', 'Not matched | KSh 600'],
    'rows Payments': [
      'Ann Wairimu | KSh 1,200 | 10:42 · #1178 | Matched',
      'Fatuma Ali | KSh 2,550 | 9:15 · #1169 | Matched',
      '0700 100 311 | KSh 600 | 8:03 | No ticket',
    ],
  }),
  invoices: samplePage('Money', 'Invoices', 'What firms pay by the month', {
    stats: ['To be paid | KSh 60,000', 'Late | KSh 21,600'],
    'rows Last month': [
      'Mwezi Guest House | KSh 38,400 | Due in 12 days | Sent',
      'Jacaranda Clinic | KSh 21,600 | Due 4 days ago | Late',
    ],
  }),
  refunds: samplePage('Money', 'Refunds', 'Money given back, and why', {
    stats: ['This month | KSh 1,000'],
    'rows Refunds': [
      'Fatuma Ali | KSh 600 | #1128 · three days late',
      'Peter Ochieng | KSh 400 | #1119 · missing button',
    ],
  }),
  credit: samplePage('Money', 'Store credit', 'What customers may still use up', {
    stats: ['In all | KSh 850'],
    'rows Customers': [
      'Daniel Muli | KSh 550 | Paid too much on #1133',
      'Ann Wairimu | KSh 300 | Discount for a late ticket',
    ],
  }),
  remittance: samplePage('Money', 'Remittance', 'Cash on its way to the bank', {
    stats: ['Today | KSh 8,250', 'Not handed in | KSh 1,850'],
    'rows Who holds it': [
      'Kilimani counter | KSh 6,400 | Brian Otieno | Banked',
      'Delivery | KSh 1,850 | Musa Barasa | In hand',
    ],
  }),

  loyalty: samplePage('Customers', 'Loyalty', 'Every tenth shirt is free', {
    'rows Nearly there': [
      'Joseph Kiprop | 9 of 10 | Shirts | Next is free',
      'Ann Wairimu | 7 of 10 | Shirts',
      'Daniel Muli | 4 of 10 | Shirts',
    ],
  }),
  campaigns: samplePage('Customers', 'Campaigns', 'Messages and what they brought', {
    'rows Sent': [
      'Duvet week | 31 tickets | To 214 customers | Done',
      'We miss you | 6 tickets | To 48 customers | Running',
    ],
  }),
  retention: samplePage('Customers', 'Retention', 'Who comes back', {
    'bars After the first visit': [
      'Within 30 days | 62% |  | 62',
      'Within 60 days | 21% |  | 21',
      'Not again | 17% |  | 17',
    ],
  }),

  crew: samplePage('Staff', 'Crew', 'Who works today', {
    'rows On shift': [
      'Brian Otieno | 7:30 – 17:00 | Counter | Here',
      'Amina Hassan | 7:30 – 17:00 | Washing | Here',
      'Kevin Mutua | 9:30 – 19:00 | Pressing | Late',
    ],
  }),
  attendance: samplePage('Staff', 'Attendance', 'This week', {
    'rows Days worked': [
      'Brian Otieno | 5 of 5 | Always on time',
      'Amina Hassan | 5 of 5 | Late once',
      'Kevin Mutua | 4 of 5 | Sick on Tuesday',
    ],
  }),
  piece: samplePage('Staff', 'Piece rates', 'What a pressed piece earns', {
    'lines Rates': ['Shirt | KSh 10', 'Trouser | KSh 12', 'Suit | KSh 40', 'Duvet | KSh 50'],
  }),
  commission: samplePage('Staff', 'Commission', 'For customers brought in', {
    stats: ['This month | KSh 1,050'],
    'rows Staff': [
      'Amina Hassan | KSh 640 | 8 new customers',
      'Kevin Mutua | KSh 410 | 5 new customers',
    ],
  }),
  advances: samplePage('Staff', 'Advances', 'Paid before payday', {
    stats: ['To take off the next pay | KSh 4,000'],
    'rows This month': ['Amina Hassan | KSh 2,500 | School fees', 'Kevin Mutua | KSh 1,500 | Rent'],
  }),
  payroll: samplePage('Staff', 'Payroll', 'This month, after advances', {
    stats: ['To be paid | KSh 56,000 | 3 people'],
    'rows Staff': [
      'Brian Otieno | KSh 24,000 | No advance',
      'Kevin Mutua | KSh 16,500 | KSh 18,000 less KSh 1,500',
      'Amina Hassan | KSh 15,500 | KSh 18,000 less KSh 2,500',
    ],
  }),
  'my-pay': samplePage('Staff', 'My pay', 'This month', {
    'lines Amina Hassan': [
      'Basic pay | KSh 14,000',
      'Piece work | KSh 4,000 | 400 shirts',
      'Advance | KSh -2,500',
      'To be paid | KSh 15,500',
    ],
  }),
  riders: samplePage('Staff', 'Riders', 'Who brings clean laundry home', {
    'rows Today': [
      'Musa Barasa | 7 drops | Kilimani, Hurlingham | On the road',
      'Grace Atieno | 4 drops | Lavington | Back',
    ],
  }),

  'item-types': samplePage('Shop', 'Item types', 'What people bring, and its price', {
    'rows Items': [
      'Shirt | KSh 150 | Wash and iron',
      'Suit | KSh 600 | Dry cleaning',
      'Duvet | KSh 500 | Duvets and blankets',
      'Dress | KSh 70 | Ironing only',
    ],
  }),
  classes: samplePage('Shop', 'Classes', 'How fast, and at which price', {
    'rows Classes': [
      'Standard | List price | Ready in 2 to 3 days',
      'Express | + 50% | Ready tomorrow',
      'Same day | + 100% | In before 9 am, ready by 6 pm',
    ],
  }),
  suppliers: samplePage('Shop', 'Suppliers', 'Who brings soap and gas', {
    stats: ['We owe | KSh 9,500'],
    'rows Suppliers': [
      'Kito Soaps | KSh 6,400 | Detergent, softener',
      'Jua Gas | KSh 3,100 | Boiler gas',
    ],
  }),
  purchases: samplePage('Shop', 'Purchases', 'What was bought this month', {
    stats: ['Bought | KSh 8,900'],
    'rows Purchases': [
      'Detergent, 20 kg | KSh 4,200 | Kito Soaps | Paid',
      'Boiler gas, 50 kg | KSh 3,100 | Jua Gas | Owed',
      'Hangers, 200 | KSh 1,600 | Market | Paid',
    ],
  }),
  usage: samplePage('Shop', 'Usage', 'Against the plan for the month', {
    'bars Used up': [
      'Water | 18,400 litres | 41 litres a load | 92',
      'Electricity | 620 units | 1.4 units a load | 78',
      'Detergent | 26 kg | 58 g a load | 65',
    ],
  }),
  branches: samplePage('Shop', 'Branches', 'Every counter today', {
    stats: ['Takings | KSh 27,800', 'Tickets | 22'],
    'rows Branches': [
      'Kilimani | KSh 18,600 | 14 tickets | Open',
      'Lavington | KSh 9,200 | 8 tickets | Open',
    ],
  }),
  settings: samplePage('Shop', 'Settings', 'How the shop works', {
    'lines Shop': [
      'Open | 7:30 – 18:30 | Monday to Saturday',
      'Express charge | 50%',
      'Message when ready | On',
      'Uncollected after | 30 days',
    ],
  }),

  reports: samplePage('Reports', 'Weekly report', 'Takings by day', {
    stats: ['This week | KSh 58,000'],
    'bars Days': [
      'Monday | KSh 9,800 |  | 67',
      'Tuesday | KSh 7,400 |  | 51',
      'Wednesday | KSh 8,100 |  | 55',
      'Thursday | KSh 6,900 |  | 47',
      'Friday | KSh 11,200 |  | 77',
      'Saturday | KSh 14,600 |  | 100',
    ],
  }),
  'all-reports': samplePage('Reports', 'All reports', 'What can be looked up', {
    'rows Reports': [
      'Takings by day | Weekly',
      'Work by service | Monthly',
      'Staff and piece work | Monthly',
      'Late tickets | Daily',
    ],
  }),
  audit: samplePage('Reports', 'Audit', 'Who changed what', {
    'rows This week': [
      'Price of duvets | 500 | Wanjiku Kamau · was 450 | Changed',
      'Ticket #1166 | KSh 300 | Brian Otieno · entered twice | Removed',
      'Discount on #1158 | KSh 200 | Brian Otieno · late | Given',
    ],
  }),
};
