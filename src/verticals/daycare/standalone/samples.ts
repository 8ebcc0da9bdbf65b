/*
 * Holds fixed example pages for the daycare app, each found by a short key. Nothing is loaded or
 * worked out here: every page is built once, when the module is first imported, by a helper from
 * the kit that gets the section, the title, a line below it and the blocks to show. The sections
 * run from attendance and children through collections, staff, kitchen and parents to money and
 * set-up. All figures are written out by hand, so pages that tell of the same thing agree just as
 * long as they are changed together.
 */
import { samplePage as page, type Sample } from '../../../kit/samples';

/**
 * Each entry is one string with its fields parted by " | ", and an empty field keeps the later
 * ones in place, as in "Monday | 15 |  | 94". The last field of a bar is a percentage: 15 of 16
 * children gives 94, and 7 of 6 is held at 100. In the aging page 13,000 of 52,500 gives 25. An
 * object keeps one value for each key, so a second "lines" would replace the first; that is why
 * the blank in "lines " must stay wherever a page has two such blocks.
 */
export const SAMPLES: Record<string, Sample> = {
  register: page('Attendance', 'Register', 'Who came today', {
    rows: [
      'Amani Otieno | 07:37 | Butterfly | Here',
      'Imani Barasa | 07:50 | Ladybird | Here',
      'Sifa Nyambura | 12:30 | Sunflower | Collected',
      'Wema Naliaka | – | Sunflower | Expected',
    ],
  }),
  absences: page('Attendance', 'Absences', 'This week, with the reason', {
    lines: [
      'Kito Omondi | 2 days | Family trip',
      'Malaika Abdi | 1 day | Unwell',
      'Zawadi Mwende | 1 day | No word',
    ],
  }),
  latepickup: page('Attendance', 'Late pick-ups', 'Fetched after 17:30', {
    rows: [
      'Jabari Mutua | 25 min | Tuesday · father | KSh 250',
      'Pendo Kiptoo | 10 min | Thursday · mother | Warned',
    ],
  }),
  rate: page('Attendance', 'Attendance rate', 'Last four weeks', {
    bars: ['Butterfly | 89% |  | 89', 'Ladybird | 84% |  | 84', 'Sunflower | 91% |  | 91'],
  }),
  ratios: page('Attendance', 'Staff ratios', 'Children to one carer', {
    stats: ['Rooms | 3', 'Over ratio | 1'],
    bars: [
      'Butterfly | 3 of 4 | One carer | 75',
      'Ladybird | 7 of 6 | One carer: one more is needed | 100',
      'Sunflower | 2 of 10 | Two carers | 20',
    ],
  }),
  history: page('Attendance', 'History', 'Children a day', {
    bars: [
      'Monday | 15 |  | 94',
      'Tuesday | 14 |  | 88',
      'Wednesday | 16 |  | 100',
      'Thursday | 13 |  | 81',
      'Friday | 12 |  | 75',
    ],
  }),

  children: page('Children', 'Children', 'Everybody on the roll', {
    lines: [
      'Amani Otieno | Butterfly | 16 months',
      'Joy Wanjiku (Mary) | Ladybird | Daughter of Mary Njeri',
      'Joy Wanjiku (Esther) | Ladybird | Ward of Esther Wangari',
      'Kito Omondi | Sunflower | 4 years',
    ],
  }),
  medical: page('Children', 'Medical notes', 'What every carer has to know', {
    rows: [
      'Joy Wanjiku |  | Peanuts, bee stings | Allergy',
      'Zawadi Mwende |  | Milk | Allergy',
      'Tumaini Juma |  | Inhaler in the office | Asthma',
    ],
  }),
  classes: page('Children', 'Classes', 'Rooms and who is in them', {
    lines: ['Butterfly | 4 children', 'Ladybird | 7 children', 'Sunflower | 5 children'],
    // The blank tells it from the first block of its kind.
    'lines ': ['Amani Otieno | 16 months', 'Neema Chebet | 13 months'],
  }),
  siblings: page('Children', 'Siblings', 'Families with more than one child here', {
    lines: ['Otieno | 2 children | Amani and Baraka · 10% off the second fee'],
  }),
  withdrawals: page('Children', 'Withdrawals', 'Who left, and why', {
    lines: [
      'Liam Kamau | 30 June | The family moved to Thika',
      'Zuri Achieng | 12 June | Started school',
    ],
  }),
  meals: page('Children', 'How they ate', 'Lunch today', {
    lines: ['Amani Otieno | Ate well', 'Imani Barasa | Some', 'Pendo Kiptoo | Little'],
  }),

  aging: page('Collections', 'Aging', 'Open fees by their age', {
    bars: [
      'Current | KSh 13,000 | 1 child | 25',
      '30-60 days | KSh 5,000 | 1 child | 10',
      '60-90 days | KSh 12,000 | 1 child | 23',
      '90+ days | KSh 22,500 | 3 children | 43',
    ],
  }),
  invoices: page('Collections', 'Invoices', 'Billed for this term', {
    stats: ['Billed | KSh 333,000', 'Paid | KSh 280,500'],
    lines: [
      'Amani Otieno | KSh 24,000 | Paid',
      'Neema Chebet | KSh 24,000 | Half paid',
      'Upendo Kariuki | KSh 18,000 | KSh 5,000 paid',
    ],
  }),
  feestruct: page('Collections', 'Fee structure', 'For one term', {
    lines: [
      'Butterfly | KSh 24,000 | Up to 2 years',
      'Ladybird | KSh 21,000 | 2 to 3 years',
      'Sunflower | KSh 18,000 | 3 to 5 years',
    ],
  }),
  discounts: page('Collections', 'Discounts', 'Who pays less', {
    lines: ['Second child | 10%', 'Staff children | 50%', 'Paid by the first day | 5%'],
  }),
  adjustments: page('Collections', 'Adjustments', 'Fees that were put right', {
    lines: ['Malaika Abdi | KSh -1,500 | Two weeks in hospital'],
  }),
  promises: page('Collections', 'Promises', 'When parents said they would pay', {
    lines: ['Faith Chebet | KSh 12,000 | On the 5th', 'Daniel Mutua | KSh 6,000 | On Friday'],
  }),
  receipts: page('Collections', 'Receipts', 'The last payments', {
    lines: [
      'R-0141 | KSh 9,000 | Kito Omondi · M-Pesa',
      'R-0140 | KSh 5,000 | Upendo Kariuki · cash',
    ],
  }),
  credits: page('Collections', 'Credits', 'Paid ahead', {
    lines: ['Ayana Wairimu | KSh 2,000 | For next term'],
  }),
  feereminders: page('Collections', 'Fee reminders', 'What goes out, and when', {
    lines: ['A week before | Text message', 'On the day | Text message', 'Two weeks late | A call'],
  }),

  staff: page('Staff', 'Staff', 'Who looks after the children', {
    lines: [
      'Brian Otieno | Butterfly | Supervisor',
      'Amina Hassan | Ladybird | Carer',
      'Kevin Mutua | Sunflower | Carer',
    ],
  }),
  staffatt: page('Staff', 'Staff attendance', 'This week', {
    lines: ['Brian Otieno | 5 of 5', 'Amina Hassan | 5 of 5', 'Kevin Mutua | 4 of 5 | Unwell'],
  }),
  certs: page('Staff', 'Certificates', 'Papers that run out', {
    stats: ['Valid | 2', 'Running out | 1', 'Expired | 1'],
    lines: ['Amina Hassan | 19 days left | First aid', 'Kevin Mutua | Expired | Food handling'],
  }),
  advances: page('Staff', 'Advances', 'Paid before payday', {
    lines: ['Amina Hassan | KSh 2,000 | School fees'],
  }),
  payroll: page('Staff', 'Payroll', 'This month', {
    stats: ['To be paid | KSh 43,000 | After advances'],
    lines: [
      'Brian Otieno | KSh 19,000',
      'Amina Hassan | KSh 11,000 | KSh 13,000 less KSh 2,000',
      'Kevin Mutua | KSh 13,000',
    ],
  }),
  commission: page('Staff', 'Commission', 'For children brought in', {
    lines: ['A child that stays a term | KSh 500'],
    'lines ': ['Amina Hassan | KSh 1,000 | 2 children'],
  }),

  mealsserved: page('Kitchen and bus', 'Meals served', 'This week', {
    lines: ['Breakfast | 62', 'Lunch | 70', 'Snack | 68'],
  }),
  stock: page('Kitchen and bus', 'Kitchen stock', 'What is left', {
    lines: ['Rice | 18 kg', 'Beans | 6 kg | Buy soon', 'Milk | 9 litres'],
  }),
  purchases: page('Kitchen and bus', 'Purchases', 'This month', {
    lines: ['Market | KSh 5,200 | Vegetables and fruit', 'Dairy | KSh 4,900 | Milk and eggs'],
  }),
  suppliers: page('Kitchen and bus', 'Suppliers', 'Who brings what', {
    lines: ['Mama Njeri | Vegetables | Tuesdays', 'Kilimo Dairy | Milk | Every morning'],
  }),
  board: page('Kitchen and bus', 'Boarding', 'This morning', {
    lines: ['Imani Barasa | 06:52 | Hazina gate', 'Jabari Mutua | 07:06 | Plainsview shops'],
  }),
  onbus: page('Kitchen and bus', 'On the bus', 'Children on their way', {
    lines: ['South B and Hazina | 2 children', 'Imara Daima | Nobody'],
  }),
  transportfees: page('Kitchen and bus', 'Transport fees', 'For one term', {
    lines: ['South B | KSh 6,000', 'Imara Daima | KSh 9,000'],
  }),
  vehicledocs: page('Kitchen and bus', 'Vehicle papers', 'Papers of the buses', {
    lines: ['KDA 214T | 140 days left | Insurance', 'KCX 680B | 12 days left | Inspection'],
  }),

  urgent: page('Parents', 'Urgent message', 'What it will hold', {
    lines: ['To | All parents', 'By | Text message', 'Text | We close at noon today'],
  }),
  templates: page('Parents', 'Message templates', 'Texts that are ready', {
    lines: ['Early closing | 1 line', 'Fees reminder | 1 line', 'Visit day | 1 line'],
  }),
  msghistory: page('Parents', 'Sent messages', 'The last ones', {
    lines: ['Visit day | 16 parents | Monday', 'Early closing | 16 parents | Last Friday'],
  }),
  reports: page('Parents', 'Reports', 'What can be looked up', {
    rows: [
      'Attendance | Weekly | By child and class',
      'Fees | Monthly | Billed, paid and open',
      'Incidents | Monthly | By kind',
    ],
  }),

  expenses: page('Money', 'Expenses', 'This month', {
    stats: ['Spent | KSh 83,350'],
    lines: ['Wages | KSh 45,000', 'Rent | KSh 20,000', 'Food | KSh 10,100', 'Other | KSh 8,250'],
  }),
  recurring: page('Money', 'Recurring expenses', 'What comes back every month', {
    lines: ['Wages | KSh 45,000 | On the 28th', 'Rent | KSh 20,000 | On the 1st'],
  }),
  accounting: page('Money', 'Accounts', 'For the bookkeeper', {
    lines: ['Fees | KSh 280,500', 'Expenses | KSh 258,700', 'Left | KSh 21,800'],
  }),
  empty: page('Money', 'Empty places', 'What they would bring in', {
    stats: ['Empty places | 4', 'Lost in a term | KSh 78,000'],
    lines: ['Butterfly | 1 place | KSh 24,000', 'Sunflower | 3 places | KSh 54,000'],
  }),
  ownerpayroll: page('Money', 'Wages and fees', 'How much of the fees goes to staff', {
    stats: ['Wages of fees billed | 41%'],
    bars: ['April | 44% |  | 44', 'May | 41% |  | 41', 'June | 39% |  | 39'],
  }),
  recovery: page('Money', 'Recovery', 'Old debts that came in', {
    bars: ['Term 1 | 92% |  | 92', 'Term 2 | 84% |  | 84'],
  }),
  arrearsaging: page('Money', 'Arrears by age', 'What is still out', {
    bars: ['Up to 60 days | KSh 18,000 |  | 34', 'Older | KSh 34,500 |  | 66'],
  }),
  tax: page('Money', 'Tax', 'To be filed', {
    lines: ['Turnover tax | KSh 2,805 | By the 20th', 'PAYE | KSh 0 | By the 9th'],
  }),
  auditlog: page('Money', 'Owner’s log', 'Changes to money', {
    lines: [
      'Fee of Malaika Abdi | KSh -1,500 | Wanjiku Kamau',
      'Expense | KSh 4,800 | Wanjiku Kamau',
    ],
  }),

  profile: page('Set-up', 'Profile', 'What parents see', {
    lines: ['Name | Jua Kali Kids', 'Place | South B, Nairobi', 'Open | 7:00 – 17:30'],
  }),
  capacity: page('Set-up', 'Capacity', 'Places by room', {
    lines: ['Butterfly | 5', 'Ladybird | 7', 'Sunflower | 8'],
  }),
  roomsratios: page('Set-up', 'Rooms and ratios', 'Children for one carer', {
    lines: ['Butterfly | 4', 'Ladybird | 6', 'Sunflower | 10'],
  }),
  term: page('Set-up', 'Terms', 'The school year', {
    lines: ['Term 1 | January – April', 'Term 2 | May – August', 'Term 3 | September – November'],
  }),
  laterules: page('Set-up', 'Late rules', 'After closing time', {
    lines: ['First 10 minutes | Free', 'Every 10 minutes after | KSh 100'],
  }),
  services: page('Set-up', 'Services', 'What parents can book', {
    lines: [
      'Full day | KSh 21,000 | A term',
      'Half day | KSh 13,000 | A term',
      'Holiday care | KSh 900 | A day',
    ],
  }),
  expensesetup: page('Set-up', 'Expense plan', 'For one month', {
    stats: ['Planned | KSh 85,000'],
    lines: ['Wages | KSh 45,000', 'Rent | KSh 20,000', 'Food | KSh 10,000', 'Other | KSh 10,000'],
  }),
  roles: page('Set-up', 'Roles', 'Who may do what', {
    lines: ['Owner | Everything', 'Supervisor | Approves pick-ups', 'Carer | Sees the own room'],
  }),
  staffroles: page('Set-up', 'Staff and roles', 'Who has which role', {
    lines: ['Brian Otieno | Supervisor', 'Amina Hassan | Carer'],
    'lines ': ['Supervisor | 1 person', 'Carer | 2 people'],
  }),
  paybill: page('Set-up', 'Paybill', 'Where parents pay', {
    lines: ['Number | 000000', 'Account | The child’s name'],
  }),
  receipt: page('Set-up', 'Receipt', 'What it will say', {
    lines: [
      'Head | Jua Kali Kids',
      'Child | Amani Otieno',
      'Paid | KSh 24,000',
      'Foot | Thank you',
    ],
  }),
  audit: page('Set-up', 'Audit', 'Who did what', {
    lines: ['Consent changed | 10:12 | Brian Otieno', 'Child enrolled | 09:40 | Wanjiku Kamau'],
  }),
  settings: page('Set-up', 'Settings', 'How the app behaves', {
    lines: ['Language | English', 'Messages | Text message', 'Week begins | Monday'],
  }),
};
