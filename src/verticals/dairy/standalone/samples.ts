/*
 * Holds the made-up pages of the dairy app as plain text, keyed by screen. Each page names its
 * section, title and subtitle, followed by blocks whose key starts with the kind (`stats`, `rows`,
 * `lines` or `bars`) and, except for stats, goes on with a heading. An entry is one string with
 * its parts divided by ' | ', and the order of the parts carries the meaning. The screen table
 * passes the whole record to `sampleScreens`, so a page added here needs no entry of its own
 * there.
 */
import { type Sample, samplePage } from '../../../kit/samples';

/**
 * Totals and percentages are typed, not calculated, so changing one figure means changing its
 * partners by hand: the routes in `shift` are 148 + 112 + 96 = 356 litres. An unused middle part
 * stays as an empty slot, as in 'Ichaweri | 71L |  | 72', or the later parts would move forward.
 * Each bar ends in a number up to 100, but its base differs: the longest bar in `lossroute` (71 of
 * 98 is 72), the total in `aging`, and the 'of' amount in `recovery` (950 of 4,350 is 22).
 */
export const SAMPLES: Record<string, Sample> = {
  shift: samplePage('Home', 'Shift', 'The morning so far', {
    stats: ['Litres | 356', 'Farmers | 24', 'Turned away | 4L'],
    'rows By route': [
      'Gatundu | 148L | 10 farmers · Amina Hassan | Closed',
      'Ichaweri | 112L | 8 farmers · Kevin Mutua | Closed',
      'Kiganjo | 96L | 6 farmers · Kevin Mutua | Open',
    ],
  }),
  register: samplePage('Collection', 'Register', 'Every can, as it came in', {
    'rows This morning': [
      'Grace Wambui | 18L | 6:10 · Gatundu | A',
      'Joseph Maina | 16.5L | 6:14 · Ichaweri | A',
      'Samuel Kimani | 24L | 6:22 · Gatundu | B',
      'Peter Njoroge | 12.5L | 6:31 · Ichaweri | C',
    ],
  }),
  byroute: samplePage('Collection', 'By route', 'Today, both shifts', {
    'bars 520 litres': [
      'Gatundu | 214L | 10 farmers | 100',
      'Ichaweri | 168L | 8 farmers | 79',
      'Kiganjo | 138L | 6 farmers | 64',
    ],
  }),
  rejections: samplePage('Collection', 'Rejections', 'Turned away this week', {
    stats: ['Turned away | 15.5L | 3 cans'],
    'rows At the churn': [
      'Peter Njoroge | 4L | Tuesday · failed the lactometer',
      'Lucy Wanjiru | 6L | Monday · souring',
      'David Gitau | 5.5L | Sunday · dirty can',
    ],
  }),
  loss: samplePage('Home', 'Loss', 'Collected, but never sold: this month', {
    stats: ['Collected | 14,820L', 'Delivered | 14,605L', 'Lost | 215L | 1.5%'],
    'lines Where it went': ['Turned sour | 96L', 'Lost on the road | 74L', 'Not explained | 45L'],
  }),
  lossroute: samplePage('Collection', 'Loss by route', 'This month', {
    'bars 215 litres': [
      'Kiganjo | 98L | The longest road | 100',
      'Ichaweri | 71L |  | 72',
      'Gatundu | 46L |  | 47',
    ],
  }),
  spoilage: samplePage('Collection', 'Spoilage', 'Milk that turned sour at the centre', {
    stats: ['This month | 96L | KSh 4,992'],
    'rows When': [
      'The 4th | 42L | No power from 2 to 9 am',
      'The 11th | 31L | Came in warm',
      'The 19th | 23L | Two cans not washed',
    ],
  }),
  transloss: samplePage('Collection', 'Loss in transport', 'Loaded less than was collected', {
    stats: ['This month | 74L'],
    'rows Trips': [
      'Kiganjo | 38L | Hired pickup · a lid came off',
      'Ichaweri | 21L | KCX 902T',
      'Gatundu | 15L | KDA 417M',
    ],
  }),
  vehicles: samplePage('Collection', 'Vehicles', 'What brings the milk in', {
    'rows Vehicles': [
      'KDA 417M | 600L | James Mwangi · Gatundu | On the road',
      'KCX 902T | 400L | Daniel Karanja · Ichaweri | Back',
      'Hired pickup | 300L | Kiganjo | Back',
    ],
  }),
  pickups: samplePage('Collection', 'Pickups', 'Where the vehicles stop', {
    'rows Gatundu': [
      'Market gate | 5:30 am | 4 farmers | Done',
      'Chief’s camp | 5:50 am | 3 farmers | Done',
      'Mill road | 6:15 am | 3 farmers | Next',
    ],
  }),
  transpay: samplePage('Collection', 'Transport pay', 'What drivers earned this month', {
    stats: ['To be paid | KSh 33,300'],
    'rows Drivers': [
      'James Mwangi | KSh 11,700 | 26 trips at KSh 450',
      'Daniel Karanja | KSh 10,800 | 24 trips at KSh 450',
      'Hired pickup | KSh 10,800 | 12 trips at KSh 900',
    ],
  }),
  myshift: samplePage('Collection', 'My shift', 'What you took in this morning', {
    stats: ['Litres | 148', 'Farmers | 10', 'Turned away | 0L'],
    'rows Last cans': ['Samuel Kimani | 24L | 6:22 | B', 'Grace Wambui | 18L | 6:10 | A'],
  }),

  lookup: samplePage('Farmers', 'Look up a farmer', 'By number, name or phone', {
    'lines Joseph Maina': [
      'Number | F-014',
      'Route | Ichaweri',
      'Band | A | Since March',
      'This month | 412L',
      'Still owes | KSh 5,800 | 2 bags of dairy meal',
    ],
  }),
  groups: samplePage('Farmers', 'Groups', 'Farmers who deliver together', {
    'rows This month': [
      'Gatundu Women | 2,310L | 14 farmers',
      'Ichaweri Youth | 1,120L | 8 farmers',
      'Kiganjo Hill | 640L | 5 farmers',
    ],
  }),
  balances: samplePage('Farmers', 'Balances', 'Earned this cycle, less what is owed', {
    'rows To be paid': [
      'Samuel Kimani | KSh 16,968 | KSh 19,968 less KSh 3,000',
      'Grace Wambui | KSh 12,076 | KSh 14,976 less KSh 2,900',
      'Lucy Wanjiru | KSh 12,064 | Owes nothing',
    ],
  }),
  dormant: samplePage('Farmers', 'Dormant farmers', 'No milk for two weeks or more', {
    'rows Worth a call': [
      'Mary Muthoni | 34 days | Gatundu · used to bring 9L',
      'Jane Njeri | 21 days | Gatundu · cow is dry',
      'Paul Kibe | 16 days | Kiganjo · used to bring 22L',
    ],
  }),
  inputstock: samplePage('Farmers', 'Input stock', 'What is in the store', {
    'rows Store': [
      'Dairy meal, 70kg | 34 bags | KSh 2,900 each',
      'Maize germ, 50kg | 5 bags | KSh 1,450 each | Low',
      'Mineral lick, 2kg | 41 | KSh 380 each',
    ],
  }),
  credit: samplePage('Farmers', 'Input credit', 'Feed that is not paid for yet', {
    stats: ['Owed in all | KSh 13,050 | 3 farmers'],
    'rows Farmers': [
      'Joseph Maina | KSh 5,800 | 2 bags of dairy meal',
      'Peter Njoroge | KSh 4,350 | Dairy meal, maize germ',
      'Samuel Kimani | KSh 2,900 | 1 bag of dairy meal',
    ],
  }),
  recovery: samplePage('Farmers', 'Recovery', 'Taken back from this cycle’s milk', {
    'bars So far': [
      'Samuel Kimani | KSh 2,900 | of KSh 2,900 | 100',
      'Joseph Maina | KSh 2,900 | of KSh 5,800 | 50',
      'Peter Njoroge | KSh 950 | of KSh 4,350 | 22',
    ],
  }),
  templates: samplePage('Farmers', 'Message templates', 'Written once, sent often', {
    'rows Templates': [
      'Milk received |  | “Received 18L, band A, KSh 52 a litre.”',
      'Payout sent |  | “Your payout of KSh 12,076 is on its way.”',
      'Milk turned away |  | “4L were turned away: failed the lactometer.”',
    ],
  }),
  notices: samplePage('Farmers', 'Notices', 'What hangs at the centre', {
    'rows Now': [
      'Farmers’ meeting | Saturday | 10 am at the centre | Sent',
      'New price for band B | The 1st | KSh 48 a litre | Planned',
    ],
  }),
  msghistory: samplePage('Farmers', 'Message history', 'Sent this week', {
    'rows Messages': [
      'Peter Njoroge | SMS | Tuesday · milk turned away | Read',
      'Ichaweri route | SMS | Monday · pickup an hour later | Sent',
      'All farmers | WhatsApp | Sunday · meeting | Sent',
    ],
  }),

  tests: samplePage('Quality', 'Tests', 'What was measured this morning', {
    'rows Farmers': [
      'Grace Wambui | 3.8% fat | SNF 8.7% · lactometer 29 | A',
      'Samuel Kimani | 3.3% fat | SNF 8.3% · lactometer 28 | B',
      'Peter Njoroge | 2.8% fat | SNF 7.9% · lactometer 25 | C',
    ],
  }),
  bands: samplePage('Quality', 'Bands', 'What good milk is worth', {
    'lines A litre pays': [
      'Band A | KSh 52 | 3.5% fat and more',
      'Band B | KSh 48 | 3.0% to 3.5% fat',
      'Band C | KSh 44 | Below 3.0% fat',
    ],
  }),
  batchq: samplePage('Quality', 'Batch quality', 'The tank before it leaves', {
    stats: ['Fat | 3.6%', 'SNF | 8.5%', 'Temperature | 4°C'],
    'rows Tanks': [
      'Morning tank | 356L | Tested 8:40 | Passed',
      'Evening tank | 164L |  | Waiting',
    ],
  }),
  qalerts: samplePage('Quality', 'Quality alerts', 'Who needs a word', {
    'rows This week': [
      'Peter Njoroge | Band C | Three tests in a row | Visit him',
      'Kiganjo route | 11°C | The road takes two hours | Cool it',
    ],
  }),
  belowstd: samplePage('Quality', 'Below standard', 'Band C this month', {
    stats: ['Litres | 410 | 2.8% of all milk'],
    'rows Farmers': [
      'Peter Njoroge | 188L | Thin milk · visited on the 12th',
      'David Gitau | 140L | Dirty cans',
      'Lucy Wanjiru | 82L | Warm milk',
    ],
  }),
  rejectrules: samplePage('Quality', 'Rejection rules', 'When a can goes home again', {
    'lines A can is turned away': [
      'Lactometer | Below 26',
      'Alcohol test | Clots',
      'Temperature | Above 15°C | In the evening only',
      'Antibiotics | Any trace',
    ],
  }),

  schedule: samplePage('Payouts', 'Payout schedule', 'Twice a month', {
    'rows Next payouts': [
      'The 17th | KSh 214,600 | Milk of the 1st to the 15th | Next',
      'The 2nd |  | Milk of the 16th to the month’s end | Planned',
    ],
  }),
  approve: samplePage('Payouts', 'Payout approval', 'What the owner signs', {
    stats: ['To be paid | KSh 214,600 | 24 farmers'],
    'rows Steps': [
      'Litres checked | Done | Amina Hassan',
      'Deductions checked | Done | Brian Otieno',
      'Released | Waiting | The owner',
    ],
  }),
  confirmations: samplePage('Payouts', 'Confirmations', 'Money that has arrived', {
    stats: ['Confirmed | 22 of 24'],
    'rows Latest': [
      'Grace Wambui | KSh 12,076 | M-Pesa · 9:02 | Arrived',
      'Samuel Kimani | KSh 16,968 | M-Pesa · 9:02 | Arrived',
      'David Gitau | KSh 18,240 | Bank | On its way',
    ],
  }),
  failed: samplePage('Payouts', 'Failed payments', 'Sent, and came back', {
    'rows To send again': ['Jane Njeri | KSh 4,368 | The number is not on M-Pesa | Failed'],
  }),
  deductions: samplePage('Payouts', 'Deductions', 'Taken off this cycle’s milk', {
    stats: ['In all | KSh 19,250'],
    'lines By kind': ['Advances | KSh 9,500', 'Farm inputs | KSh 6,750', 'Levy | KSh 3,000'],
  }),
  cycle: samplePage('Payouts', 'Payment cycle', 'When milk turns into money', {
    'lines Cycle': [
      'Length | Half a month',
      'Corrections until | Two days after',
      'Paid on | The 2nd and the 17th',
    ],
  }),
  deducttypes: samplePage('Payouts', 'Deduction types', 'What may come off a payout', {
    'rows In this order': [
      'Advances | 30% at most | Of the milk’s value',
      'Farm inputs | What is left | 40% with the advances',
      'Levy | KSh 2 a litre | Where the county asks for it',
    ],
  }),
  statementtpl: samplePage('Payouts', 'Statement template', 'What a farmer takes home', {
    'lines Joseph Maina · F-014': [
      'Milk | KSh 10,712 | 206L at KSh 52',
      'Dairy meal | KSh -2,900',
      'Sent to you | KSh 7,812 | M-Pesa, the 17th',
    ],
  }),
  mycycle: samplePage('Payouts', 'My cycle', 'Your own pay this half month', {
    'lines Amina Hassan': [
      'Wages | KSh 4,750 | 15 mornings',
      'Evening shifts | KSh 600 | 4 evenings',
      'To be paid | KSh 5,350',
    ],
  }),

  tobuyer: samplePage('Buyers', 'Milk to buyers', 'What left the centre today', {
    stats: ['Delivered | 512L'],
    'rows Loads': [
      'Kilele Creamery | 440L | 10:30 · KDA 417M | Signed',
      'Bidii Milk Bar | 42L | 7:15 · 2 cans | Paid',
      'Green Valley School | 30L | 7:40 · 2 cans | Signed',
    ],
  }),
  invoices: samplePage('Buyers', 'Invoices', 'Last half month', {
    'rows Sent': [
      'Kilele Creamery | KSh 409,200 | 6,600L at KSh 62 | Due',
      'Green Valley School | KSh 27,000 | 450L at KSh 60 | Late',
    ],
  }),
  received: samplePage('Buyers', 'Payments received', 'This week', {
    stats: ['In all | KSh 412,730'],
    'rows Payments': [
      'Kilele Creamery | KSh 396,800 | Bank · Monday',
      'Bidii Milk Bar | KSh 15,930 | M-Pesa · each day',
    ],
  }),
  receivables: samplePage('Buyers', 'Receivables', 'What buyers owe', {
    stats: ['Owed in all | KSh 463,200'],
    'rows Buyers': [
      'Kilele Creamery | KSh 409,200 | Due in 6 days',
      'Green Valley School | KSh 54,000 | 12 days late',
    ],
  }),
  aging: samplePage('Buyers', 'Aging', 'How old the debts are', {
    'bars KSh 463,200': [
      'Not due yet | KSh 409,200 |  | 88',
      '1 to 14 days late | KSh 27,000 |  | 6',
      '15 days and more | KSh 27,000 |  | 6',
    ],
  }),

  recurring: samplePage('Money', 'Recurring expenses', 'Every month the same', {
    stats: ['Each month | KSh 29,400'],
    'rows Expenses': [
      'Wages | KSh 19,000 | The 14th and the 28th',
      'Rent | KSh 8,000 | The 1st',
      'Board levy | KSh 2,400 | The 5th',
    ],
  }),
  accounting: samplePage('Money', 'Accounting', 'This month on one page', {
    'lines Books': [
      'Milk sold | KSh 905,500',
      'Milk bought | KSh 741,000',
      'Expenses | KSh 71,300',
      'Left | KSh 93,200',
    ],
  }),
  manageexpenses: samplePage('Money', 'Manage expenses', 'Categories and their limits', {
    'bars Spent this month': [
      'Transport | KSh 33,300 | of KSh 40,000 | 83',
      'Wages | KSh 19,000 | of KSh 19,000 | 100',
      'Power | KSh 9,000 | of KSh 12,000 | 75',
    ],
  }),
  perlitre: samplePage('Money', 'Per litre', 'Where the price of a litre goes', {
    'lines Sold at KSh 62': [
      'Farmer | KSh 50',
      'Transport | KSh 2.30',
      'Other costs | KSh 2.60',
      'Lost milk | KSh 0.70',
      'Left | KSh 6.40',
    ],
  }),
  rejectedmilk: samplePage('Money', 'Rejected milk', 'What it would have brought', {
    stats: ['This month | 61L | KSh 3,782'],
    'bars Why': ['Watered | 28L |  | 46', 'Sour | 21L |  | 34', 'Dirty can | 12L |  | 20'],
  }),
  tax: samplePage('Money', 'Tax', 'To be paid this month', {
    'lines Due': ['Withheld by buyers | KSh 45,275', 'Board levy | KSh 2,400 | By the 5th'],
  }),
  payroll: samplePage('Money', 'Payroll', 'The people at the centre', {
    stats: ['This month | KSh 17,500'],
    'rows Staff': [
      'Amina Hassan | KSh 9,500 | Clerk',
      'Kevin Mutua | KSh 8,000 | KSh 9,500 less KSh 1,500',
    ],
  }),

  points: samplePage('Set-up', 'Collection points', 'Where milk is taken in', {
    'rows Points': [
      'Gatundu centre | 1,000L tank | Amina Hassan | Open',
      'Ichaweri shed | 400L tank | Kevin Mutua | Open',
    ],
  }),
  shifts: samplePage('Set-up', 'Shifts', 'When the churn is open', {
    'lines Hours': ['Morning | 5:00 – 9:00', 'Evening | 15:00 – 19:00'],
  }),
  staff: samplePage('Set-up', 'Staff', 'Who works at the centre', {
    'rows People': [
      'Amina Hassan | Clerk | Gatundu · mornings | Here',
      'Kevin Mutua | Clerk | Ichaweri and Kiganjo | On the road',
    ],
  }),
  roles: samplePage('Set-up', 'Roles', 'Who may do what', {
    'rows Roles': [
      'Owner | Everything | Releases payouts, decides on corrections',
      'Manager | No payouts | Sees the money',
      'Clerk | Own shift | Takes milk in, asks for corrections',
    ],
  }),
  services: samplePage('Set-up', 'Services', 'What farmers can ask for', {
    'rows Services': [
      'Insemination | KSh 1,500 | On credit',
      'Vet visit | KSh 800 | On credit',
      'Can washing | Free | Every morning',
    ],
  }),
  classes: samplePage('Set-up', 'Classes', 'Farmers by what they bring', {
    'rows A day': [
      'Large | 30L and more | 4 farmers',
      'Middle | 10L to 30L | 15 farmers',
      'Small | Below 10L | 5 farmers',
    ],
  }),
  commission: samplePage('Set-up', 'Commission', 'For farmers brought in', {
    stats: ['This month | KSh 900'],
    'rows Staff': ['Kevin Mutua | KSh 600 | 2 farmers', 'Amina Hassan | KSh 300 | 1 farmer'],
  }),
  settings: samplePage('Set-up', 'Settings', 'How the centre works', {
    'lines Centre': [
      'Message after each can | On',
      'Message at payout | On',
      'Deductions | 40% at most | Of the milk’s value',
    ],
  }),
  audit: samplePage('Set-up', 'Audit log', 'Who changed what', {
    'rows This week': [
      'Collection of Peter Njoroge | 15L | Amina Hassan · was 12L | Corrected',
      'Price of band B | KSh 48 | Brian Otieno · was KSh 47 | Changed',
    ],
  }),
  owneraudit: samplePage('Set-up', 'Owner’s audit', 'What only the owner does', {
    'rows This month': [
      'Payout of the 17th | KSh 214,600 | 24 farmers | Released',
      'Correction of 3L | KSh 132 | Peter Njoroge | Approved',
    ],
  }),
};
