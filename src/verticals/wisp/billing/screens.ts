import { type ScreenTable, section } from '../../../kit';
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
  ...section('Billing', undefined, {
    'record-payment': { title: 'Record Payment', optional: ['id'], screen: RecordPayment },
    receipts: { title: 'Receipts', screen: Receipts },
    arrears: { title: 'Arrears', screen: Arrears },
    promises: { title: 'Promises to pay', screen: PaymentPromises },
    credits: { title: 'Credits and overpayments', screen: Credits },
    'generate-invoices': { title: 'Generate invoices', screen: GenerateInvoices },
    invoices: { title: 'Invoices', screen: Invoices },
    'credit-notes': { title: 'Credit notes', screen: CreditNotes },
    'arrears-aging': { title: 'Arrears aging', screen: ArrearsAging },
    'collection-rate': { title: 'Collection rate', screen: CollectionRate },
  }),
  ...section('Suspension', undefined, {
    'suspend-list': { title: 'Suspend list', screen: SuspendList },
    'bulk-suspend': { title: 'Bulk suspend', screen: BulkSuspend },
    'due-for-suspension': { title: 'Due for suspension', screen: DueForSuspension },
    'currently-suspended': { title: 'Currently suspended', screen: CurrentlySuspended },
    'suspension-history': { title: 'Suspension history', screen: SuspensionHistory },
    terminated: { title: 'Terminated subscribers', screen: Terminated },
    terminations: { title: 'Terminations', screen: Terminations },
  }),
};
