import { type Sample, samplePage } from '../../../kit/samples';

/** A made-up fleet of twelve bikes and eleven riders, whose figures agree with each other. */
export const SAMPLES: Record<string, Sample> = {
  corrections: samplePage('Collections', 'Corrections', 'Remittances that were put right', {
    rows: [
      'George Maina | KSh 450 | Was KSh 4,500 · a nought too many | Corrected',
      'Felix Wafula | KSh 400 | Was KSh 450 · counted again | Corrected',
    ],
  }),
  absences: samplePage('Collections', 'Absences', 'Who did not ride this month', {
    stats: ['Days missed | 4', 'Without a word | 1'],
    rows: [
      'Victor Kirui | 2 days | Sick | Excused',
      'George Maina | 1 day | Bike in the garage | Excused',
      'Ali Juma | 1 day | Did not come | Not excused',
    ],
  }),
  rate: samplePage('Collections', 'Collection rate', 'What came in of what was due', {
    stats: ['This month | 92%', 'Last month | 94%'],
    bars: [
      '3 weeks ago | 96% |  | 96',
      '2 weeks ago | 94% |  | 94',
      'Last week | 91% |  | 91',
      'This week | 88% |  | 88',
    ],
  }),
  mybike: samplePage('Collections', 'My bike', 'What a rider sees who is buying his bike', {
    bars: [
      'Monday | KSh 450 |  | 100',
      'Tuesday | KSh 450 |  | 100',
      'Wednesday | KSh 300 | KSh 150 short | 67',
    ],
    lines: [
      'Due each day | KSh 450',
      'Of it for the bike | KSh 250',
      'Fuel to pay back | KSh 750',
      'Of it each day | KSh 250',
    ],
  }),

  behind: samplePage('Arrears', 'Furthest behind', 'Days without the full amount', {
    rows: [
      'Victor Kirui | KSh 4,950 | 11 days | Guarantor notified',
      'Ali Juma | KSh 3,150 | 7 days | Owner to call',
      'Stephen Mwenda | KSh 1,350 | 3 days | Reminder sent',
      'George Maina | KSh 400 | 1 day',
    ],
  }),
  shortfall: samplePage('Arrears', 'Shortfall by age', 'KSh 9,850 in all', {
    bars: [
      '1-3 days | KSh 1,750 | 2 riders | 18',
      '4-7 days | KSh 3,150 | 1 rider | 32',
      '8-14 days | KSh 4,950 | 1 rider | 50',
    ],
  }),
  recovery: samplePage('Arrears', 'Recovery', 'What brought late money in this year', {
    bars: [
      'A reminder | 64% |  | 64',
      'A call from the owner | 21% |  | 21',
      'The guarantor | 9% |  | 9',
      'Nothing did | 6% |  | 6',
    ],
  }),
  absconded: samplePage('Arrears', 'Absconded', 'Riders who went without a word', {
    stats: ['This year | 1 rider', 'Owed | KSh 13,050'],
    rows: ['Moses Lokwang | KSh 13,050 | 29 days · his guarantor pays | Bike is back'],
  }),

  deductions: samplePage('Riders', 'Deductions', 'Taken off what riders pay', {
    rows: [
      'Felix Wafula | KSh 250 a day | Fuel · KSh 750 left',
      'Stephen Mwenda | KSh 100 a day | Fine · KSh 600 left',
    ],
  }),
  classes: samplePage('Riders', 'Rider classes', 'By how they have paid since January', {
    lines: [
      'A · never behind | 6 riders',
      'B · behind now and then | 4 riders',
      'C · often behind | 1 rider',
    ],
  }),
  commission: samplePage('Riders', 'Commission', 'What riders earn on top', {
    lines: [
      'A new rider brought in | KSh 1,000',
      'A full week without a gap | KSh 300',
      'Nicholas Odhiambo | KSh 1,900 | 1 new rider, 3 full weeks',
      'Felix Wafula | KSh 1,200 | 4 full weeks',
    ],
  }),
  targets: samplePage('Riders', 'Daily targets', 'Six days a week', {
    rows: [
      'The usual | KSh 450 | 8 riders',
      'On hire purchase | KSh 450 | 3 riders · KSh 250 of it for the bike',
    ],
  }),
  routes: samplePage('Riders', 'Stages', 'Where the riders wait', {
    rows: [
      'Githurai | KSh 2,250 a day | 5 riders',
      'Roysambu | KSh 1,800 a day | 4 riders',
      'Mirema | KSh 900 a day | 2 riders',
    ],
  }),

  models: samplePage('Bikes', 'Models', 'What the fleet rides', {
    rows: [
      'Boxer BM 150 | 6 bikes | KSh 178,000 each',
      'TVS HLX 125 | 4 bikes | KSh 152,000 each',
      'Captain 125 | 2 bikes | KSh 139,000 each',
    ],
  }),
  handover: samplePage('Bikes', 'Handovers', 'How bikes went out and came back', {
    rows: [
      'KMGC 674Q |  | Nicholas Odhiambo · full tank, helmet, tools | Out',
      'KMGD 785V |  | Moses Lokwang · left mirror broken | Back',
    ],
  }),
  idle: samplePage('Bikes', 'Idle bikes', 'What they would have brought in', {
    stats: ['Idle | 1 bike', 'Lost | KSh 5,400'],
    rows: ['KMGD 785V | KSh 5,400 | 12 days without a rider | Idle'],
  }),
  hpterms: samplePage('Bikes', 'Hire purchase terms', 'What a rider agrees to', {
    stats: [
      'Price | KSh 150,000',
      'Deposit | KSh 20,000',
      'Each day | KSh 250',
      'Takes | 520 days',
    ],
  }),
  hpbook: samplePage('Bikes', 'Hire purchase book', 'Who is buying, and what is left', {
    stats: ['Agreements | 3', 'Still to come | KSh 124,500'],
    bars: [
      'Felix Wafula | 96% | KSh 6,000 left | 96',
      'George Maina | 82% | KSh 27,000 left | 82',
      'Nicholas Odhiambo | 39% | KSh 91,500 left | 39',
    ],
  }),
  completions: samplePage('Bikes', 'Nearly theirs', 'Bikes that are almost paid', {
    stats: ['Still to pay | KSh 33,000'],
    bars: ['Felix Wafula | 96% | 24 more days | 96', 'George Maina | 82% | 108 more days | 82'],
  }),
  repossessions: samplePage('Bikes', 'Repossessions', 'Bikes fetched back this year', {
    rows: [
      'KMGD 785V | KSh 13,050 | Moses Lokwang · 29 days behind | Fetched',
      'KMGB 347M | KSh 8,100 | Victor Kirui · 18 days behind | Paid in time',
    ],
  }),

  repairs: samplePage('Repairs', 'Repairs', 'What is in the garage, and what came out', {
    rows: [
      'KMGB 347M | KSh 5,200 | Front fork · Jirani Garage | In the garage',
      'KMGA 118K | KSh 2,200 | Mirror and crash bar · Jirani Garage | Done',
      'KMGC 674Q | KSh 650 | Brake shoes · Wekesa Moto | Done',
    ],
  }),
  services: samplePage('Repairs', 'Services', 'What each bike needs next', {
    stats: ['Overdue | 1', 'This week | 2'],
    rows: [
      'KMGB 452N | 3 days ago | Oil change | Overdue',
      'KMGA 236L | Tomorrow | Chain | Soon',
      'KMGC 561P | In 4 days | Full service | Soon',
    ],
  }),
  spares: samplePage('Repairs', 'Spare parts', 'On the shelf in the yard', {
    rows: [
      'Brake shoes | 6 pairs | KSh 350 a pair',
      'Clutch cables | 4 | KSh 250 each',
      'Chain sets | 1 | KSh 1,900 each | Low',
    ],
  }),
  mechanics: samplePage('Repairs', 'Mechanics', 'KSh 18,400 this month', {
    rows: ['Jirani Garage | KSh 11,200 | 6 repairs', 'Wekesa Moto | KSh 7,200 | 5 repairs'],
  }),
  accidents: samplePage('Repairs', 'Accidents', 'This month', {
    stats: ['Accidents | 2', 'Cost | KSh 7,400'],
    rows: [
      'Victor Kirui | KSh 5,200 | KMGB 347M · hit by a van | Claimed',
      'Felix Wafula | KSh 2,200 | KMGA 118K · slipped in the rain | Repaired',
    ],
  }),
  fines: samplePage('Repairs', 'Fines', 'This month', {
    stats: ['Fines | KSh 3,000', 'Paid by the fleet | KSh 1,000'],
    rows: [
      'Stephen Mwenda | KSh 1,000 | No reflective jacket | Rider pays',
      'Ali Juma | KSh 1,000 | Two passengers | Rider paid',
      'George Maina | KSh 1,000 | Licence sticker missing | Fleet paid',
    ],
  }),
  impounding: samplePage('Repairs', 'Impounded', 'Bikes at the police station', {
    rows: [
      'KMGB 452N | KSh 3,000 | Ali Juma · since yesterday | Held',
      'KMGC 561P | KSh 4,500 | Stephen Mwenda · 2 days | Released',
    ],
  }),
  theft: samplePage('Repairs', 'Thefts', 'Bikes that were stolen', {
    rows: [
      'KMGA 290R | KSh 148,000 | From Githurai, 5 weeks ago | With the police',
      'KMGC 674Q | KSh 152,000 | Found by its tracker the same day | Back',
    ],
  }),
  claims: samplePage('Repairs', 'Insurance claims', 'What the insurer has paid', {
    stats: ['Claimed | KSh 153,200', 'Paid out | KSh 5,200'],
    bars: [
      'KMGB 347M, accident | KSh 5,200 | Paid out | 100',
      'KMGA 290R, theft | KSh 148,000 | Police report handed in | 50',
    ],
  }),

  accounting: samplePage('Money', 'Accounts', 'This month so far', {
    stats: [
      'Collected | KSh 118,850',
      'Spent | KSh 55,400',
      'Left | KSh 63,450',
      'Owed by riders | KSh 9,850',
    ],
  }),
  runningcost: samplePage('Money', 'Running costs', 'This month', {
    stats: ['Spent | KSh 55,400', 'A bike | KSh 4,617'],
    rows: [
      'Every month | KSh 26,400 | Rent, guard, trackers, stage fees',
      'Repairs | KSh 18,400 | 11 repairs',
      'Insurance | KSh 9,600 | 3 bikes',
      'Fines | KSh 1,000 | 1 fine',
    ],
  }),
  recurring: samplePage('Money', 'Recurring costs', 'What comes back every month', {
    stats: ['Each month | KSh 26,400'],
    rows: [
      'Yard guard | KSh 12,000 | On the 30th',
      'Yard rent | KSh 8,000 | On the 1st',
      'Trackers | KSh 3,600 | 12 bikes at KSh 300',
      'Stage fees | KSh 2,800 | 3 stages',
    ],
  }),
  perbike: samplePage('Money', 'Profit by bike', 'This month', {
    stats: ['Best | KSh 10,400 | KMGA 236L', 'Worst | KSh 550 | KMGB 347M'],
    rows: [
      'KMGA 236L | KSh 10,400 | KSh 11,300 in, KSh 900 out',
      'KMGA 118K | KSh 9,200 | KSh 11,700 in, KSh 2,500 out',
      'KMGB 347M | KSh 550 | KSh 6,750 in, KSh 6,200 out',
    ],
  }),
  paybill: samplePage('Money', 'Paybill', 'How the money came in this month', {
    stats: ['By M-Pesa | KSh 71,300', 'In cash | KSh 47,550', 'No rider found | KSh 450'],
  }),
  tax: samplePage('Money', 'Tax', 'On what came in, not on the targets', {
    lines: ['Collected this month | KSh 118,850', 'Turnover tax, 3% | KSh 3,566'],
  }),
  statement: samplePage('Money', 'Statement layout', 'What stands on a rider’s statement', {
    stats: ['Expected | KSh 11,700', 'Paid | KSh 11,300', 'Balance | KSh 400'],
  }),

  profile: samplePage('Office', 'Business profile', 'Umoja Riders, Githurai', {
    stats: ['Bikes | 12', 'Riders | 11', 'Stages | 3', 'Since | 2021'],
  }),
  staff: samplePage('Office', 'Staff', 'Who works for the fleet', {
    rows: [
      'Joyce Njeri | Owner | Everything',
      'Peter Gitau | Supervisor | The yard in Githurai',
      'Caroline Atieno | Attendant | Takes the money at the stage',
      'Owner | 1 person | Sees who is behind',
      'Supervisor | 1 person | Hands out bikes',
      'Attendant | 1 person | Records what comes in',
    ],
  }),
  roles: samplePage('Office', 'Roles', 'Who sees what', {
    rows: [
      'Owner |  | Everything, also who is behind',
      'Supervisor |  | The day, riders and bikes',
      'Rider |  | His own day',
    ],
  }),
  owneraudit: samplePage('Office', 'Owner’s log', 'What only the owner may change', {
    rows: [
      'Target of George Maina | KSh 450 | Was KSh 400 | Changed',
      'Debt of Moses Lokwang | KSh 2,000 | Helped in the yard | Written off',
    ],
  }),
  settings: samplePage('Office', 'Settings', 'How the fleet works', {
    lines: [
      'Rest day | Sunday',
      'First reminder | After 1 day',
      'Notice to the guarantor | After 8 days',
      'Fuel advance | Up to KSh 1,000',
    ],
  }),
};
