/*
 * A fixed table of example pages, each built by samplePage from plain text when the module loads.
 * Every call gives a section name, a title, a line beneath it and an object of content blocks, and
 * the finished page is stored under a lower-case key by which other code can look it up. Nothing
 * is loaded or worked out here: totals, percentages and remaining hours are typed in as text and
 * do not change with the clock or with real bookings.
 */
import { type Sample, samplePage } from '../../../kit/samples';

/**
 * In a block key the first word gives the kind (stats, bars, rows, lines or alerts) and the rest
 * its heading. Within an entry, | separates the parts by position, so an unused middle part stays
 * blank: "Plastic chairs | 340 of 400 |  | 85" keeps 85, the percentage, in fourth place. Some
 * figures agree across pages and must be changed together: accounting has 148,200 + 5,200 − 57,000
 * = 96,400, and ownerdashboard repeats it as 153,400 earned, 57,000 spent, 96,400 left. Keys are
 * typed as plain strings, so the compiler will not catch a misspelt lookup.
 */
export const SAMPLES: Record<string, Sample> = {
  availabilitybookings: samplePage('Home', 'Availability and bookings', 'The weekend ahead', {
    'bars Booked for Saturday': [
      'Plastic chairs | 340 of 400 |  | 85',
      'Tents | 5 of 6 |  | 83',
      'Round tables | 22 of 40 |  | 55',
      'Sound systems | 1 of 2 |  | 50',
    ],
    'rows Still asking': ['Ann Wairimu | 200 chairs | Saturday · quote sent | Waiting'],
  }),
  dispatchreturns: samplePage('Home', 'Dispatch and returns', 'Today', {
    stats: ['Goes out | 3', 'Comes back | 2', 'Late | 1'],
    'rows Next': [
      'Grace Njeri | 60 chairs | Ruiru, 8 am | Loading',
      'Uzuri Events | 2 tents | Garden Estate, 4 pm | To fetch',
    ],
  }),
  moneydeposits: samplePage('Home', 'Money and deposits', 'This month', {
    'lines Sums': [
      'Hires paid | KSh 148,200',
      'Deposits held | KSh 31,500 | Not earned: they go back',
      'Still owed | KSh 22,400',
    ],
  }),

  calendar: samplePage('Bookings', 'Booking calendar', 'The next seven days', {
    'rows Days': [
      'Friday | 2 bookings | 60 chairs, 10 tables',
      'Saturday | 5 bookings | 340 chairs, 5 tents | Full',
      'Sunday | 4 bookings | 220 chairs, 3 tents',
      'Monday to Thursday | 1 booking | Generator',
    ],
  }),
  capacitypressure: samplePage('Bookings', 'Capacity pressure', 'Days on which stock runs short', {
    'bars Saturday': [
      'Tents | 5 of 6 | One more wedding fits | 83',
      'Plastic chairs | 340 of 400 |  | 85',
    ],
    'alerts Decide before Thursday': ['Saturday the 20th: 7 tents asked for, 6 owned'],
  }),
  provisionalholds: samplePage('Bookings', 'Provisional holds', 'Kept aside for 48 hours', {
    'rows Holds': [
      'Ann Wairimu | 200 chairs | Saturday · lapses tomorrow at 10 am | 26 h left',
      'Daniel Muli | 1 sound system | Sunday · lapses today at 4 pm | 6 h left',
    ],
  }),
  waitlist: samplePage('Bookings', 'Waitlist', 'Who gets what is given back', {
    'rows Saturday': [
      'Halima Yusuf | 1 tent | First in line',
      'Samuel Njoroge | 80 chairs | Second in line',
    ],
  }),
  confirmedbookings: samplePage('Bookings', 'Confirmed bookings', 'With their deposit taken', {
    stats: ['This week | 8', 'Worth | KSh 64,500'],
    'rows Next': [
      'Grace Njeri | KSh 6,900 | Tent and 60 chairs · Friday | Ready',
      'Peter Ochieng | KSh 1,500 | 10 tables · Saturday | Ready',
      'Neema Church | KSh 16,000 | Sound system · Sunday | Ready',
    ],
  }),
  amendments: samplePage('Bookings', 'Amendments', 'What customers changed this week', {
    'rows Changes': [
      'Grace Njeri | + KSh 450 | 30 chairs more · Tuesday',
      'Fatuma Ali | − KSh 6,000 | One tent less · Monday',
      'Neema Church | KSh 0 | A day later · Monday',
    ],
  }),
  cancellations: samplePage('Bookings', 'Cancellations', 'This month', {
    stats: ['Cancelled | 3', 'Lost | KSh 14,200'],
    'rows Bookings': [
      'Daniel Muli | KSh 11,500 | Event moved · deposit given back',
      'Lucy Nekesa | KSh 1,200 | Found it nearer',
      'Joseph Kiprop | KSh 1,500 | Rain',
    ],
  }),

  todaysdispatches: samplePage('Out and back', "Today's dispatches", 'What leaves the yard', {
    'rows Loads': [
      'Grace Njeri | 8 am | 60 chairs · Ruiru Sports Club | Loading',
      'Peter Ochieng | 10 am | 10 tables · Kahawa West | Picked',
      'Neema Church | 2 pm | Sound system · Kasarani | Waiting',
    ],
  }),
  todaysreturns: samplePage('Out and back', "Today's returns", 'What should be back by tonight', {
    stats: ['Due back | 2', 'Counted | 1'],
    'rows Hires': [
      'Uzuri Events | 2 tents | Garden Estate · 4 pm | On the way',
      'Fatuma Ali | 150 chairs | Counted at 9 am · 4 cracked | Back',
    ],
  }),
  pickinglist: samplePage('Out and back', 'Picking list', 'For the 8 o’clock lorry', {
    'lines Grace Njeri': [
      'Plastic chairs | 60 | Stacks of ten',
      'Tent 10 by 20 | 1 | With 12 pegs and 4 ropes',
      'Round tables | 6',
    ],
  }),
  shortfalls: samplePage('Out and back', 'Shortfalls', 'What did not come back', {
    stats: ['Pieces | 14', 'Worth | KSh 5,300'],
    'rows Hires': [
      'Joseph Kiprop | 6 plates | 3 days ago | Not charged',
      'Joseph Kiprop | 8 plates | 10 days ago | Charged',
    ],
  }),
  cleaningcharges: samplePage('Out and back', 'Cleaning charges', 'This month', {
    stats: ['Charged | KSh 1,500'],
    'rows Hires': [
      'Lucy Nekesa | KSh 500 | Tent, mud on the walls',
      'Peter Ochieng | KSh 500 | Tent, candle wax',
      'Grace Njeri | KSh 500 | Carpet',
    ],
  }),

  stockonhand: samplePage('Stock', 'Stock on hand', 'In the yard right now', {
    'bars Items': [
      'Plastic chairs | 197 of 397 |  | 50',
      'Tents | 4 of 6 |  | 67',
      'Round tables | 40 of 40 |  | 100',
      'Generators | 1 of 2 |  | 50',
    ],
  }),
  inrepair: samplePage('Stock', 'In repair', 'Not for hire today', {
    'rows Items': [
      'Stage lights | 1 | Two lamps flicker · since Monday | In repair',
      'Plastic chairs | 4 | Cracked legs | To weld',
    ],
  }),
  neverhired: samplePage('Stock', 'Never hired', 'Bought, and not earned a shilling', {
    'rows Items': ['Red carpet 20 m | KSh 18,000 | Bought 4 months ago'],
    'alerts Worth a thought': ['Offer the carpet with every wedding package, or sell it'],
  }),
  kitspackages: samplePage('Stock', 'Kits and packages', 'Hired together, for less', {
    'rows Packages': [
      'Wedding package | KSh 8,100 | Tent, 100 chairs, 10 tables | −10%',
      'Sound and light | KSh 11,500 | Sound system, stage lights',
    ],
  }),
  inventoryutilisation: samplePage('Stock', 'Inventory and utilisation', 'This month', {
    'bars Days on hire': [
      'Sound systems | 61% |  | 61',
      'Tents | 54% |  | 54',
      'Plastic chairs | 38% |  | 38',
      'Red carpet | 0% |  | 0',
    ],
  }),
  logarepair: samplePage('Stock', 'Log a repair', 'What a good entry looks like', {
    'lines Generator 10 kVA': [
      'What was wrong | No spark',
      'What was done | New carburettor',
      'Cost | KSh 3,500',
      'Who | Musa Barasa',
    ],
  }),
  yardinrepair: samplePage('Stock', 'Yard kit in repair', 'The yard’s own tools', {
    'rows Tools': [
      'Hand trolley | 1 | Flat wheel | Waiting',
      'Pressure washer | 1 | At the workshop | Friday',
    ],
  }),
  refurbishmentdue: samplePage('Stock', 'Refurbishment due', 'Before the next season', {
    'rows Items': [
      'Tent walls | 4 | New seams · KSh 6,000 | March',
      'Round tables | 12 | Varnish · KSh 4,800 | April',
    ],
  }),
  cleaning: samplePage('Stock', 'Cleaning', 'Between two hires', {
    'rows Today': [
      'Tent 10 by 20 | 1 | Back from Kahawa West | Drying',
      'Dinner plates | 94 | Back from Juja | Washed',
    ],
  }),

  hirehistory: samplePage('Customers', 'Hire history', 'Grace Njeri', {
    stats: ['Hires | 5', 'Spent | KSh 31,900'],
    'rows Hires': [
      '60 chairs | KSh 900 | This week',
      'Generator | KSh 10,000 | Last week',
      '200 chairs, 2 tents | KSh 15,000 | Last month',
    ],
  }),
  problemcustomers: samplePage('Customers', 'Problem customers', 'Late or short, more than once', {
    'rows Customers': [
      'Joseph Kiprop | 17 pieces | Short three times | Higher deposit',
      'Baraka Gardens | 2 days | Late right now | Call',
    ],
  }),
  blacklist: samplePage('Customers', 'Blacklist', 'Nobody hires to them again', {
    'rows Customers': ['0700 400 912 | KSh 21,000 | Sound system never came back | Police'],
  }),
  corporateaccounts: samplePage('Customers', 'Corporate accounts', 'Companies that pay later', {
    'bars Credit used': [
      'Uzuri Events | KSh 16,700 | Of KSh 60,000 · 30 days | 28',
      'Baraka Gardens | KSh 3,500 | Of KSh 50,000 · 14 days | 7',
    ],
  }),
  yardcustomers: samplePage('Customers', 'The yard’s customers', 'This month', {
    stats: ['Customers | 21', 'New | 6', 'Came again | 15'],
    'rows Best': ['Uzuri Events | KSh 60,200 | 5 hires', 'Fatuma Ali | KSh 38,700 | 4 hires'],
  }),

  dailytakings: samplePage('Money', 'Daily takings', 'Paid for hires today', {
    stats: ['Cash | KSh 4,200', 'M-Pesa | KSh 16,000', 'Bank | KSh 0'],
    'rows Payments': [
      'Neema Church | KSh 16,000 | M-Pesa · sound system',
      'Peter Ochieng | KSh 4,200 | Cash · tables and chairs',
    ],
  }),
  depositsheld: samplePage('Money', 'Deposits held', 'Money that is not yours', {
    stats: ['Held | KSh 31,500 | 9 hires'],
    'rows Largest': [
      'Uzuri Events | KSh 6,000 | 2 tents | Out',
      'Neema Church | KSh 5,000 | Sound system | Out',
      'Lucy Nekesa | KSh 5,000 | Generator | Out',
    ],
  }),
  depositrefunds: samplePage('Money', 'Deposit refunds', 'Given back this week', {
    stats: ['Given back | KSh 9,400', 'Kept | KSh 2,600'],
    'rows Refunds': [
      'Grace Njeri | KSh 5,000 | All of it',
      'Uzuri Events | KSh 2,000 | All of it',
      'Joseph Kiprop | KSh 2,400 | Less KSh 2,600 for plates',
    ],
  }),
  outstandingbalances: samplePage('Money', 'Outstanding balances', 'Hires not fully paid', {
    stats: ['Owed | KSh 22,400'],
    'rows Customers': [
      'Uzuri Events | KSh 16,700 | Pays by the month',
      'Baraka Gardens | KSh 3,500 | 14 days',
      'Joseph Kiprop | KSh 2,200 | Late',
    ],
  }),
  arrears: samplePage('Money', 'Arrears', 'Owed for longer than agreed', {
    'bars How old': [
      'Up to 30 days | KSh 18,900 |  | 84',
      '31 to 60 days | KSh 2,300 |  | 10',
      'Older | KSh 1,200 |  | 6',
    ],
  }),
  corporateinvoices: samplePage('Money', 'Corporate invoices', 'Last month', {
    'rows Invoices': [
      'Uzuri Events | KSh 28,750 | Due in 9 days | Sent',
      'Baraka Gardens | KSh 15,000 | Paid on the 12th | Paid',
    ],
  }),
  variance: samplePage('Money', 'Variance', 'Money counted against money recorded', {
    'rows This week': [
      'Monday | KSh 0 | Counted KSh 6,400 | Right',
      'Tuesday | KSh -200 | Counted KSh 3,100 | Short',
      'Wednesday | KSh 0 | Counted KSh 4,200 | Right',
    ],
  }),
  yardexpenses: samplePage('Money', 'The yard’s expenses', 'This month', {
    stats: ['Spent | KSh 57,000'],
    'bars Categories': [
      'Crew wages | KSh 24,000 |  | 42',
      'Store rent | KSh 15,000 |  | 26',
      'Transport and fuel | KSh 8,500 |  | 15',
      'All else | KSh 9,500 |  | 17',
    ],
  }),
  capitalpurchases: samplePage('Money', 'Capital purchases', 'Kit bought to be hired out', {
    'rows This year': [
      'Plastic chairs, 100 | KSh 90,000 | Paid back after 60 hires',
      'Stage lights | KSh 60,000 | Paid back after 17 hires',
    ],
  }),
  recurringexpenses: samplePage('Money', 'Recurring expenses', 'Every month', {
    'lines Sums': [
      'Store rent | KSh 15,000 | The 1st',
      'Insurance | KSh 4,200 | The 5th',
      'Night guard | KSh 9,000 | The 30th',
    ],
  }),
  accounting: samplePage('Money', 'Accounting', 'This month', {
    'lines Sums': [
      'Hire revenue | KSh 148,200',
      'Kept from deposits | KSh 5,200',
      'Costs | KSh -57,000',
      'Left | KSh 96,400',
    ],
  }),

  crew: samplePage('Crew', 'Crew', 'Who loads today', {
    'rows On shift': [
      'Brian Otieno | 7 am | Leads the lorry | Here',
      'Amina Hassan | 7 am | Picks and counts | Here',
      'Kevin Mutua | 9 am | Tents | Late',
    ],
  }),
  jobassignments: samplePage('Crew', 'Job assignments', 'Today', {
    'rows Jobs': [
      'Grace Njeri | 8 am | Brian Otieno, Amina Hassan',
      'Neema Church | 2 pm | Kevin Mutua',
    ],
  }),
  crewpayments: samplePage('Crew', 'Crew payments', 'This week', {
    stats: ['To be paid | KSh 6,000'],
    'rows Crew': [
      'Brian Otieno | KSh 2,500 | 5 days',
      'Amina Hassan | KSh 2,000 | 5 days',
      'Kevin Mutua | KSh 1,500 | 4 days',
    ],
  }),
  crewtransport: samplePage('Crew', 'Crew and transport', 'This week', {
    stats: ['Trips | 14', 'Crew days | 14', 'Cost | KSh 9,200'],
  }),
  vehicles: samplePage('Crew', 'Vehicles', 'What carries the kit', {
    'rows Vehicles': [
      'KDA 417M | Lorry | 3 tonnes | On the road',
      'KCX 902T | Pickup | 1 tonne | In the yard',
    ],
  }),
  vehicledocuments: samplePage('Crew', 'Vehicle documents', 'What runs out next', {
    'rows Papers': [
      'KDA 417M | Insurance | Runs out in 12 days | Renew',
      'KDA 417M | Inspection | Good for 5 months | Valid',
      'KCX 902T | Insurance | Good for 8 months | Valid',
    ],
  }),
  transportcosts: samplePage('Crew', 'Transport costs', 'This month', {
    'bars By vehicle': [
      'KDA 417M | KSh 6,300 | 9 trips | 74',
      'KCX 902T | KSh 2,200 | 5 trips | 26',
    ],
  }),
  mydaysandpay: samplePage('Crew', 'My days and pay', 'Amina Hassan', {
    stats: ['Days this week | 5', 'To be paid | KSh 2,000'],
    'rows Days': [
      'Friday | KSh 400 | Ruiru and Kahawa West',
      'Thursday | KSh 400 | Garden Estate',
      'Wednesday | KSh 400 | In the yard',
    ],
  }),

  templates: samplePage('Messages', 'Message templates', 'Written once, sent often', {
    'rows Templates': [
      'Booking confirmed | 18 sent | With the day and what to pay',
      'Due back tomorrow | 11 sent | The day before',
      'Overdue | 2 sent | Every morning',
    ],
  }),
  returnreminders: samplePage('Messages', 'Return reminders', 'For what is due tomorrow', {
    'rows Tomorrow': [
      'Grace Njeri | 60 chairs | 0700 200 301 | Not sent',
      'Peter Ochieng | 10 tables | 0700 200 306 | Sent',
    ],
  }),
  messagehistory: samplePage('Messages', 'Message history', 'This week', {
    'rows Sent': [
      'Baraka Gardens | 9:10 | Overdue · Wanjiku Kamau | Read',
      'Peter Ochieng | Thursday | Due back tomorrow | Read',
      'Everyone out now | Tuesday | Rain is coming | 4 phones',
    ],
  }),

  businessprofile: samplePage('Set-up', 'Business profile', 'What customers see on papers', {
    'lines Yard': [
      'Name | Tamasha Hire',
      'Where | Thika Road',
      'Phone | 0700 000 001',
      'Open | 7 am – 6 pm',
    ],
  }),
  itemsquantities: samplePage('Set-up', 'Items and quantities', 'What the yard owns', {
    'lines Items': [
      'Plastic chairs | 397',
      'Tents 10 by 20 | 6',
      'Round tables | 40',
      'Sound systems | 2',
      'Generators | 2',
    ],
  }),
  ratecardseasonalrates: samplePage('Set-up', 'Rate card and seasonal rates', 'For one day', {
    'lines Rates': ['Plastic chair | KSh 15', 'Tent 10 by 20 | KSh 6,000', 'Round table | KSh 150'],
    'rows Seasons': ['December | x 1.5 | 10 December to 2 January', 'April | x 0.8 | All month'],
  }),
  yardkitspackages: samplePage('Set-up', 'The yard’s kits and packages', 'What is in them', {
    'lines Wedding package': ['Tent 10 by 20 | 1', 'Plastic chairs | 100', 'Round tables | 10'],
  }),
  depositdamagerules: samplePage('Set-up', 'Deposit and damage rules', 'As customers sign them', {
    'lines Rules': [
      'Deposit | 30% of the hire',
      'Late | The daily rate, for each day',
      'Broken or lost | Replacement value',
      'Cleaning | KSh 500',
    ],
  }),
  replacementvalues: samplePage('Set-up', 'Replacement values', 'What a lost piece costs', {
    'lines For one': [
      'Plastic chair | KSh 900',
      'Dinner plate | KSh 250',
      'Round table | KSh 4,500',
      'Tent 10 by 20 | KSh 85,000',
    ],
  }),
  deliveryzonescharges: samplePage('Set-up', 'Delivery zones and charges', 'There and back', {
    'lines Zones': [
      'Thika Road | KSh 1,500 | 0-10 km',
      'Nairobi CBD | KSh 3,000 | 10-25 km',
      'Machakos | KSh 9,000 | 60-80 km',
    ],
  }),
  whoseeswhat: samplePage('Set-up', 'Who sees what', 'By role', {
    'rows Roles': [
      'Owner | Everything',
      'Yard lead | Bookings, stock | No profit, no deposits',
      'Crew | Their loads | No money',
    ],
  }),
  paymentspaybill: samplePage('Set-up', 'Payments and paybill', 'Where the money lands', {
    'lines Accounts': [
      'M-Pesa paybill | 000 123',
      'Bank | Mlimani Bank',
      'Cash | Banked on Mondays',
    ],
  }),
  agreementreceipttempla: samplePage(
    'Set-up',
    'Agreement and receipt templates',
    'What gets printed',
    {
      'rows Papers': [
        'Hire agreement | 1 page | Signed when the kit leaves',
        'Deposit receipt | Half a page | Says when it goes back',
        'Return note | Half a page | What was counted',
      ],
    },
  ),
  auditlog: samplePage('Set-up', 'Audit log', 'Who changed what', {
    'rows This week': [
      'Chairs counted again | 397 | Amina Hassan · was 400',
      'Neema Church moved | Sunday | Brian Otieno · was Saturday',
    ],
  }),
  staffroles: samplePage('Set-up', 'Staff and roles', 'Who can sign in', {
    'rows Staff': [
      'Wanjiku Kamau | Owner | Own phone',
      'Brian Otieno | Yard lead | Own phone',
      'Amina Hassan | Crew | PIN on the yard phone',
    ],
  }),
  kithirerates: samplePage('Set-up', 'Kit hire rates', 'Packages, for one day', {
    'lines Packages': [
      'Wedding package | KSh 8,100 | KSh 9,000 less 10%',
      'Sound and light | KSh 11,500',
    ],
  }),
  deliverycollection: samplePage('Set-up', 'Delivery and collection', 'How it is done', {
    'lines Hours': ['Delivery | 7 – 11 am', 'Collection | 2 – 6 pm', 'Sundays | + KSh 1,000'],
  }),
  depositsdamage: samplePage('Set-up', 'Deposits and damage', 'What happens by itself', {
    'lines Settings': [
      'No deposit, no dispatch | On',
      'Refund by M-Pesa | On',
      'Photo of damage | Off',
    ],
  }),
  manageexpenses: samplePage('Set-up', 'Managing expenses', 'Categories and their limits', {
    'lines A month': [
      'Transport and fuel | KSh 10,000',
      'Repairs | KSh 8,000',
      'Cleaning | KSh 3,000',
    ],
  }),
  businesssettings: samplePage('Set-up', 'Business settings', 'How the yard works', {
    'lines Yard': [
      'A hold lasts | 48 hours',
      'Reminder | The day before, 4 pm',
      'Low stock from | 20% free',
    ],
  }),

  ownerdashboard: samplePage('Owner', 'The owner’s dashboard', 'This month', {
    stats: ['Earned | KSh 153,400', 'Spent | KSh 57,000', 'Left | KSh 96,400'],
    alerts: ['Baraka Gardens: 120 chairs two days late', 'Lorry insurance runs out in 12 days'],
  }),
  quotedagainstcollected: samplePage('Owner', 'Quoted against collected', 'This month', {
    stats: ['Quoted | KSh 196,000', 'Collected | KSh 148,200 | 76%'],
    'rows Where it went': [
      'Declined | KSh 25,400 | 4 quotes',
      'Still owed | KSh 22,400 | 3 customers',
    ],
  }),
  ownercustomers: samplePage('Owner', 'Customers by worth', 'This year', {
    'bars Paid': [
      'Uzuri Events | KSh 214,000 |  | 100',
      'Neema Church | KSh 138,500 |  | 65',
      'Grace Njeri | KSh 96,200 |  | 45',
    ],
  }),
  accountbalances: samplePage('Owner', 'Account balances', 'This morning', {
    'lines Accounts': [
      'M-Pesa | KSh 42,300',
      'Bank | KSh 118,700',
      'Cash box | KSh 4,200',
      'Of that, deposits | KSh 31,500 | To be given back',
    ],
  }),
  kitstillout: samplePage('Owner', 'Kit still out', 'At its replacement value', {
    stats: ['Out | KSh 770,000'],
    'rows Hires': [
      'Lucy Nekesa | KSh 240,000 | Generator | In time',
      'Neema Church | KSh 180,000 | Sound system | In time',
      'Uzuri Events | KSh 242,000 | 2 tents, 80 chairs | Today',
      'Baraka Gardens | KSh 108,000 | 120 chairs | Late',
    ],
  }),
  utilisationidlekit: samplePage(
    'Owner',
    'Utilisation and idle kit',
    'Money that stands in the yard',
    {
      'rows Idle for a month': [
        'Red carpet 20 m | KSh 18,000 | Never hired',
        'Dinner plates, 380 | KSh 95,000 | Hired by the hundred',
      ],
    },
  ),
  crewpay: samplePage('Owner', 'Crew pay', 'This month', {
    stats: ['Paid | KSh 24,000', 'For each hire | KSh 920'],
    'bars Crew': [
      'Brian Otieno | KSh 10,000 |  | 42',
      'Amina Hassan | KSh 8,000 |  | 33',
      'Kevin Mutua | KSh 6,000 |  | 25',
    ],
  }),
  reports: samplePage('Owner', 'Reports', 'What can be looked up', {
    'rows Reports': [
      'Hires and what they earned | Monthly',
      'Deposits held and given back | Weekly',
      'Losses and damage | Monthly',
    ],
  }),
  auditlogmoneychanges: samplePage('Owner', 'Audit log of money changes', 'This month', {
    'rows Changes': [
      'Charge on #5 | KSh 2,700 | Wanjiku Kamau · was KSh 1,800',
      'Price of tents | KSh 6,000 | Wanjiku Kamau · was KSh 5,500',
    ],
  }),
};
