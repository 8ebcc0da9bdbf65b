import { type ScreenTable, section, type VerticalApp } from '../../../kit';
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
  ...section('Home', 'work', {
    dashboard: { title: 'Today', for: 'business', screen: Dashboard },
    checkadate: { title: 'Check', screen: CheckADate },
  }),
  ...section('Bookings', 'work', {
    newbooking: { title: 'New booking', screen: NewBooking },
  }),
  ...section('Out and back', 'work', {
    checkout: { title: 'Dispatch', screen: Checkout },
    checkinreturncount: { title: 'Count in', screen: CountIn },
    outrightnow: { title: 'Out right now', screen: OutRightNow },
    overdue: { title: 'Overdue', screen: Overdue },
    damage: { title: 'Damage', for: 'business', screen: Damage },
  }),
  ...section('Stock', 'business', {
    items: { title: 'Items', screen: Items },
    utilisation: { title: 'Utilisation', screen: Utilisation },
    writeoffs: { title: 'Write-offs', screen: WriteOffs },
    subhire: { title: 'Sub-hire', for: 'day', screen: SubHire },
  }),
  ...section('Customers', 'work', {
    customers: { title: 'Customers', screen: Customers },
  }),
  ...section('Money', 'business', {
    takepayment: { title: 'Take payment', screen: TakePayment },
    depositsettlement: { title: 'Deposit settlement', screen: DepositSettlement },
    expenses: { title: 'Expenses', screen: Expenses },
    recordexpense: { title: 'Record expense', screen: RecordExpense },
  }),
  ...section('Crew', 'work', {
    myloadstoday: { title: 'My loads today', screen: MyLoads },
  }),
  ...section('Messages', 'work', {
    sendmessage: { title: 'Send a message', screen: SendMessage },
  }),
  ...section('Owner', 'business', {
    profit: { title: 'Profit', screen: Profit },
  }),
  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the yard in a frame of its own. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  darkMode: true,
  // Who may do what is one of its samples.
  staff: false,
  tabs: [
    { key: 'dashboard', label: 'Today' },
    { key: 'checkadate', label: 'Check' },
    { key: 'newbooking', label: 'New' },
    { key: 'outrightnow', label: 'Out' },
    { key: 'todaysreturns', label: 'Back' },
    { key: 'takepayment', label: 'Pay' },
  ],
};
