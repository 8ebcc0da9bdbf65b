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
  ...section('Billing', 'day', {
    'record-payment': {
      title: 'Record Payment',
      for: 'work',
      optional: ['id'],
      screen: RecordPayment,
    },
    receipts: { title: 'Receipts', screen: Receipts },
    arrears: { title: 'Arrears', screen: Arrears },
    promises: { title: 'Promises to pay', screen: PaymentPromises },
    credits: { title: 'Credits and overpayments', for: 'business', screen: Credits },
    'generate-invoices': { title: 'Generate invoices', for: 'business', screen: GenerateInvoices },
    invoices: { title: 'Invoices', screen: Invoices },
    'credit-notes': { title: 'Credit notes', for: 'business', screen: CreditNotes },
    'arrears-aging': { title: 'Arrears aging', for: 'business', screen: ArrearsAging },
    'collection-rate': { title: 'Collection rate', for: 'business', screen: CollectionRate },
  }),
  ...section('Suspension', 'day', {
    'suspend-list': { title: 'Suspend list', screen: SuspendList },
    'bulk-suspend': { title: 'Bulk suspend', screen: BulkSuspend },
    'due-for-suspension': { title: 'Due for suspension', screen: DueForSuspension },
    'currently-suspended': { title: 'Currently suspended', screen: CurrentlySuspended },
    'suspension-history': { title: 'Suspension history', screen: SuspensionHistory },
    terminated: { title: 'Terminated subscribers', screen: Terminated },
    terminations: { title: 'Terminations', screen: Terminations },
  }),
};
