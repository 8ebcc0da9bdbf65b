import type { ScreenTable, VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { NewBooking } from './booking';
import { Damage, DepositSettlement, TakePayment } from './money';
import { Customers, Expenses, Profit } from './office';
import { RecordExpense, SendMessage } from './sampleForms';
import { SAMPLES } from './samples';
import { Items, SubHire, Utilisation, WriteOffs } from './stock';
import { CheckADate, Dashboard, MyLoads } from './today';
import { Checkout, CountIn, OutRightNow, Overdue } from './yard';

const screens: ScreenTable = {
  dashboard: { title: 'Today', menu: 'Home', screen: Dashboard },
  checkadate: { title: 'Check', menu: 'Home', screen: CheckADate },
  newbooking: { title: 'New booking', menu: 'Bookings', screen: NewBooking },

  checkout: { title: 'Dispatch', menu: 'Out and back', screen: Checkout },
  checkinreturncount: { title: 'Count in', menu: 'Out and back', screen: CountIn },
  outrightnow: { title: 'Out right now', menu: 'Out and back', screen: OutRightNow },
  overdue: { title: 'Overdue', menu: 'Out and back', screen: Overdue },
  damage: { title: 'Damage', menu: 'Out and back', screen: Damage },

  items: { title: 'Items', menu: 'Stock', screen: Items },
  utilisation: { title: 'Utilisation', menu: 'Stock', screen: Utilisation },
  writeoffs: { title: 'Write-offs', menu: 'Stock', screen: WriteOffs },
  subhire: { title: 'Sub-hire', menu: 'Stock', screen: SubHire },

  customers: { title: 'Customers', menu: 'Customers', screen: Customers },

  takepayment: { title: 'Take payment', menu: 'Money', screen: TakePayment },
  depositsettlement: { title: 'Deposit settlement', menu: 'Money', screen: DepositSettlement },
  expenses: { title: 'Expenses', menu: 'Money', screen: Expenses },
  recordexpense: { title: 'Record expense', menu: 'Money', screen: RecordExpense },

  myloadstoday: { title: 'My loads today', menu: 'Crew', screen: MyLoads },
  sendmessage: { title: 'Send a message', menu: 'Messages', screen: SendMessage },

  profit: { title: 'Profit', menu: 'Owner', roles: ['owner'], screen: Profit },

  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the yard in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  darkMode: true,
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'checkadate', label: 'Check' },
    { key: 'newbooking', label: 'New' },
    { key: 'outrightnow', label: 'Out' },
    { key: 'todaysreturns', label: 'Back' },
    { key: 'takepayment', label: 'Pay' },
  ],
};
