import type { ScreenTable } from '../../../kit';
import {
  Arrears,
  ArrearsAging,
  CollectionRate,
  Credits,
  PaymentPromises,
  Receipts,
} from './arrears';
import { CreditNotes, GenerateInvoices, Invoices } from './invoices';
import { RecordPayment } from './pay';
import {
  BulkSuspend,
  CurrentlySuspended,
  DueForSuspension,
  SuspendList,
  SuspensionHistory,
  Terminated,
  Terminations,
} from './suspension';

export const screens: ScreenTable = {
  'record-payment': {
    title: 'Record Payment',
    menu: 'Billing',
    optional: ['id'],
    screen: RecordPayment,
  },
  receipts: { title: 'Receipts', menu: 'Billing', screen: Receipts },
  arrears: { title: 'Arrears', menu: 'Billing', screen: Arrears },
  promises: { title: 'Promises to pay', menu: 'Billing', screen: PaymentPromises },
  credits: { title: 'Credits and overpayments', menu: 'Billing', screen: Credits },
  'generate-invoices': { title: 'Generate invoices', menu: 'Billing', screen: GenerateInvoices },
  invoices: { title: 'Invoices', menu: 'Billing', screen: Invoices },
  'credit-notes': { title: 'Credit notes', menu: 'Billing', screen: CreditNotes },
  'arrears-aging': { title: 'Arrears aging', menu: 'Billing', screen: ArrearsAging },
  'collection-rate': { title: 'Collection rate', menu: 'Billing', screen: CollectionRate },

  'suspend-list': { title: 'Suspend list', menu: 'Suspension', screen: SuspendList },
  'bulk-suspend': { title: 'Bulk suspend', menu: 'Suspension', screen: BulkSuspend },
  'due-for-suspension': {
    title: 'Due for suspension',
    menu: 'Suspension',
    screen: DueForSuspension,
  },
  'currently-suspended': {
    title: 'Currently suspended',
    menu: 'Suspension',
    screen: CurrentlySuspended,
  },
  'suspension-history': {
    title: 'Suspension history',
    menu: 'Suspension',
    screen: SuspensionHistory,
  },
  terminated: { title: 'Terminated subscribers', menu: 'Suspension', screen: Terminated },
  terminations: { title: 'Terminations', menu: 'Suspension', screen: Terminations },
};
