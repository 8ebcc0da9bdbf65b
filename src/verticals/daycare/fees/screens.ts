/*
 * Registers the fee screens under one heading for the business. The enrolment screen asks for the
 * key daycare when it has finished, so that key must not be renamed here alone.
 */
import { type ScreenTable, section } from '../../../kit';
import { ArrearsScreen } from './arrears';
import { InstalmentScreen } from './instalments';
import { InvoiceScreen } from './invoices';
import { FeesScreen } from './list';
import { PaymentScreen } from './payment';

export const feeScreens: ScreenTable = section('Fees', 'business', {
  daycare: { title: 'Fees', screen: FeesScreen },
  'daycare-payment': {
    title: 'Record payment',
    screen: PaymentScreen,
  },
  'daycare-arrears': {
    title: 'Arrears',
    screen: ArrearsScreen,
  },
  'daycare-instalments': {
    title: 'Instalment plans',
    screen: InstalmentScreen,
  },
  'daycare-invoices': {
    title: 'Invoices',
    screen: InvoiceScreen,
  },
});
