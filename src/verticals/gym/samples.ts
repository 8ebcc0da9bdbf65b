/*
 * Holds fixed example pages, looked up by a short key, for reports of the gym. Each entry goes
 * through one helper when the module loads, and nothing is fetched or calculated. The figures are
 * written by hand but agree across pages, so change them together: the upgrades of 6,000 and
 * 24,500 are the gaps between the prices 3,500, 9,500 and 34,000, the instalment of 17,000 is half
 * the yearly price, the payroll of 16,000 and 8,000 gives the 24,000 under recurring wages, and
 * the tax of 4,120 is 1% of the 412,000 in sales.
 */
import { type Sample, samplePage } from '../../kit/samples';

/**
 * Puts every page under the same 'Examples' heading. Each block maps a kind, such as rows, lines,
 * bars or stats, to strings whose parts are split by upright bars. The order of the parts counts,
 * so an unused one stays blank: 'Monday | 64 |  | 100' skips the third to reach the fourth. For
 * attendance that last number is the percentage of the busiest day, 58 of 64 giving 91, and for
 * capacity it is the share of places taken, 14 of 16 giving 88. The type accepts any block name
 * and any string, so a slip in either still compiles.
 */
const page = (title: string, line: string, blocks: Record<string, string[]>) =>
  samplePage('Examples', title, line, blocks);

/** What the gym's reports will look like. */
export const SAMPLES: Record<string, Sample> = {
  attendance: page('Attendance', 'Check-ins a day, last week', {
    bars: [
      'Monday | 64 |  | 100',
      'Wednesday | 58 |  | 91',
      'Friday | 41 |  | 64',
      'Sunday | 12 |  | 19',
    ],
  }),
  register: page('Register', 'Who came today', {
    rows: [
      'Ann Wairimu | 06:12 | GM-001 · Monthly | In',
      'Joseph Kiprop | 06:40 | GM-003 · Monthly | Left',
    ],
  }),
  today: page('The day so far', 'Since the door opened', {
    stats: ['Check-ins | 38', 'Day passes | 4', 'New members | 1'],
    alerts: ['Two memberships end today'],
  }),
  'desk-innow': page('On the floor', 'As the desk sees it', {
    rows: ['Halima Yusuf | 35 min | GM-010 | In', 'Daniel Muli | 1h 10m | GM-007 | In'],
  }),

  health: page('Health notes', 'What a trainer has to know', {
    rows: [
      'Lucy Nekesa |  | Left knee, no jumps | Injury',
      'Peter Ochieng |  | Carries an inhaler | Asthma',
    ],
  }),
  corporate: page('Corporate members', 'Companies that pay for their people', {
    rows: [
      'Jacaranda Clinic | KSh 42,000 | 14 members | Paid',
      'Mwezi Guest House | KSh 18,000 | 6 members | Due',
    ],
  }),
  expired: page('Expired', 'This month', {
    rows: [
      'Grace Akinyi | 19 days | Monthly | Called',
      'Peter Ochieng | 4 days | Monthly | Not called',
    ],
  }),
  upgrades: page('Upgrades', 'Who moved to a longer plan', {
    rows: [
      'Sarah Moraa | + KSh 6,000 | Monthly to quarterly',
      'Daniel Muli | + KSh 24,500 | Quarterly to yearly',
    ],
  }),
  cancellations: page('Cancellations', 'And what they said', {
    lines: [
      'Moved away | 3 | This quarter',
      'Too expensive | 2 | This quarter',
      'Too crowded | 1 | Evenings',
    ],
  }),
  feedback: page('Feedback', 'From the box at the door', {
    rows: [
      'Showers | 4 notes | Cold water in the morning | Open',
      'Music | 2 notes | Too loud at noon | Done',
    ],
  }),
  churn: page('Churn', 'Members who left, of a hundred', {
    bars: ['August | 6% |  | 60', 'September | 5% |  | 50', 'October | 8% |  | 80'],
  }),
  segments: page('Segments', 'Groups to write to', {
    'chips Group': ['Morning people', 'Students', 'Class regulars'],
    stats: ['In this group | 31', 'Come twice a week | 22'],
  }),
  templates: page('Message templates', 'Written once, sent often', {
    rows: [
      'Renewal due |  | Your membership ends on Friday',
      'Birthday |  | A free day for a friend',
    ],
  }),
  msghistory: page('Message history', 'What went out', {
    rows: [
      'Renewal due | 12 sent | Monday | Delivered',
      'We miss you! | 7 sent | Last Friday | Delivered',
    ],
  }),

  waitlists: page('Waiting lists', 'Who hopes for a place', {
    rows: [
      'Spinning 06:30 | 3 waiting | 16 places | Full',
      'Boxing 18:00 | 1 waiting | 12 places | Full',
    ],
  }),
  capacity: page('Capacity', 'Places in each room', {
    bars: ['Studio | 14 of 16 |  | 88', 'Weights | 11 of 30 |  | 37'],
  }),
  ptpack: page('PT packages', 'What is on offer', {
    lines: ['5 sessions | KSh 8,000 | Runs 2 months', '10 sessions | KSh 15,000 | Runs 4 months'],
  }),
  trainers: page('Trainers', 'Who teaches what', {
    rows: ['Amina Hassan | 11 sessions | Spinning | In', 'Kevin Mutua | 4 sessions | Boxing | Off'],
  }),
  'manage-classes': page('Timetable', 'The classes of the week', {
    lines: ['Spinning | Mon to Fri 06:30 | Amina Hassan', 'Yoga | Tue, Fri 09:00 | Wanjiku Kamau'],
  }),
  'manage-trainers': page('Trainer terms', 'What each keeps of a session', {
    lines: ['Amina Hassan | 60% | Since March', 'Kevin Mutua | 60% | Since June'],
  }),

  takings: page('Takings', 'By method, today', {
    lines: ['M-Pesa | KSh 14,300', 'Cash | KSh 6,420', 'Card | KSh 3,500'],
  }),
  variance: page('Variance', 'Counted against recorded', {
    rows: [
      'Tuesday evening | - KSh 50 | Brian Otieno | Short',
      'Wednesday morning | KSh 0 | Amina Hassan | Agrees',
    ],
  }),
  instalments: page('Instalments', 'Memberships paid in parts', {
    rows: ['Caroline Jepkosgei | KSh 17,000 | 1 of 2 paid · next on the 5th | Due'],
  }),
  invoices: page('Invoices', 'To companies', {
    rows: [
      'Jacaranda Clinic | KSh 42,000 | No. 118 | Paid',
      'Mwezi Guest House | KSh 18,000 | No. 119 | Sent',
    ],
  }),
  expenses: page('Expenses by month', 'What the gym costs', {
    bars: [
      'August | KSh 68,200 |  | 92',
      'September | KSh 71,900 |  | 97',
      'October | KSh 66,400 |  | 90',
    ],
  }),
  recurring: page('Recurring costs', 'Every month', {
    lines: ['Rent | KSh 32,000 | On the 5th', 'Wages | KSh 24,000 | On the 30th'],
  }),
  accounting: page('For the accountant', 'Ready to hand on', {
    lines: ['Sales | KSh 412,000 | This quarter', 'Costs | KSh 206,500 | This quarter'],
  }),
  tax: page('Tax', 'What falls due', {
    rows: ['Turnover tax | KSh 4,120 | By the 20th | Due'],
  }),

  equipment: page('Equipment list', 'What stands on the floor', {
    lines: ['Treadmills | 2 | Bought 2024', 'Rowing machine | 1 | Bought 2025'],
  }),
  unit: page('One machine', 'Treadmill 2', {
    lines: ['Serviced | September | New belt', 'Spent on it | KSh 5,200 | Since it was bought'],
  }),
  oos: page('Out of service', 'And since when', {
    rows: ['Cable tower | 9 days | Waiting for a pulley | Ordered'],
  }),
  maint: page('Maintenance', 'What comes next', {
    rows: ['Treadmill 1 | In 12 days | Belt and oil | Planned'],
  }),
  techs: page('Technicians', 'Who repairs what', {
    rows: ['Musa Barasa | 0700 100 301 | Treadmills and bikes'],
  }),
  purchases: page('Purchases', 'Bought for the shop', {
    rows: ['Water, 4 crates | KSh 3,360 | Monday | Paid'],
  }),
  onhand: page('On hand', 'What the shelf holds', {
    lines: ['Water 500 ml | 48', 'Protein bar | 4 | Order soon'],
  }),
  suppliers: page('Suppliers', 'Who brings it', {
    rows: ['Kilele Drinks | 0700 100 302 | Water, every Monday'],
  }),

  staffatt: page('Staff attendance', 'This week', {
    lines: ['Brian Otieno | 5 of 5 days', 'Kevin Mutua | 4 of 5 days | One late start'],
  }),
  commission: page('Commission', 'For new members brought in', {
    lines: ['Brian Otieno | KSh 1,050 | 3 members', 'Amina Hassan | KSh 350 | 1 member'],
  }),
  advances: page('Advances', 'Given before pay day', {
    rows: ['Kevin Mutua | KSh 2,000 | On the 12th | Open'],
  }),
  payroll: page('Payroll', 'This month', {
    lines: ['Brian Otieno | KSh 16,000', 'Cleaning | KSh 8,000', 'In all | KSh 24,000'],
  }),
  'manage-staff': page('Staff terms', 'Pay and hours', {
    lines: ['Brian Otieno | KSh 16,000 a month | 05:30 to 13:30'],
  }),

  profile: page('Gym profile', 'As members see it', {
    lines: ['Name | Simba Fitness', 'Open | 05:30 to 21:00'],
  }),
  plans: page('Price list', 'For the wall', {
    lines: ['Monthly | KSh 3,500', 'Quarterly | KSh 9,500', 'Yearly | KSh 34,000'],
  }),
  rules: page('House rules', 'For the wall', {
    rows: ['Bring a towel', 'Put the weights back', 'A freeze lasts 30 days at most'],
  }),
  roles: page('Roles', 'Who sees what', {
    lines: [
      'Owner | Everything',
      'Front desk | Check-in and payments',
      'Trainer | Their own clients',
    ],
  }),
  branches: page('Branches', 'Side by side', {
    stats: ['Thika Road | 24 members', 'Ruiru | Opens in March'],
  }),
  paybill: page('M-Pesa number', 'Where members pay', {
    lines: ['Till | 000 000 | Simba Fitness'],
  }),
  'manage-paybill': page('M-Pesa settings', 'What a request says', {
    lines: ['Shown to the payer | Simba Fitness', 'Account | The member number'],
  }),
  audit: page('Audit summary', 'This quarter', {
    stats: ['Refunds | 2', 'Price changes | 1', 'Freezes | 4'],
  }),
};
