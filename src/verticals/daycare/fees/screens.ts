import type { ScreenTable } from '../../../kit';
import { OWNERS } from '../roles';
import { DaycareArrearsScreen } from './arrears';
import { DaycareInstalmentScreen } from './instalments';
import { DaycareInvoiceScreen } from './invoices';
import { DaycareFeesScreen } from './list';
import { DaycarePaymentScreen } from './payment';

export const feeScreens: ScreenTable = {
  daycare: { title: 'Fees', menu: 'Fees', roles: OWNERS, screen: DaycareFeesScreen },
  'daycare-payment': {
    title: 'Record payment',
    menu: 'Fees',
    roles: OWNERS,
    screen: DaycarePaymentScreen,
  },
  'daycare-arrears': {
    title: 'Arrears',
    menu: 'Fees',
    roles: OWNERS,
    screen: DaycareArrearsScreen,
  },
  'daycare-instalments': {
    title: 'Instalment plans',
    menu: 'Fees',
    roles: OWNERS,
    screen: DaycareInstalmentScreen,
  },
  'daycare-invoices': {
    title: 'Invoices',
    menu: 'Fees',
    roles: OWNERS,
    screen: DaycareInvoiceScreen,
  },
};
