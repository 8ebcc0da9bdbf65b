import { type ScreenTable, section } from '../../../kit';
import { DaycareArrearsScreen } from './arrears';
import { DaycareInstalmentScreen } from './instalments';
import { DaycareInvoiceScreen } from './invoices';
import { DaycareFeesScreen } from './list';
import { DaycarePaymentScreen } from './payment';

export const feeScreens: ScreenTable = section('Fees', 'business', {
  daycare: { title: 'Fees', screen: DaycareFeesScreen },
  'daycare-payment': {
    title: 'Record payment',
    screen: DaycarePaymentScreen,
  },
  'daycare-arrears': {
    title: 'Arrears',
    screen: DaycareArrearsScreen,
  },
  'daycare-instalments': {
    title: 'Instalment plans',
    screen: DaycareInstalmentScreen,
  },
  'daycare-invoices': {
    title: 'Invoices',
    screen: DaycareInvoiceScreen,
  },
});
