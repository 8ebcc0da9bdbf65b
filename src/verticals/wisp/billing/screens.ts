/*
 * Maps screen names to their titles and components for billing and suspension. Two section calls,
 * both given 'work', build the groups, and their results are spread into one exported table. The
 * components come from the neighbouring files; nothing is loaded or drawn here.
 */
import { type ScreenTable, section } from '../../../kit';
import {
  ArrearsAgingScreen,
  ArrearsScreen,
  CollectionRateScreen,
  CreditsScreen,
  PaymentPromisesScreen,
  ReceiptsScreen,
} from './arrears';
import { CreditNotesScreen, GenerateInvoicesScreen, InvoicesScreen } from './invoices';
import { RecordPaymentScreen } from './pay';
import {
  BulkSuspendScreen,
  CurrentlySuspendedScreen,
  DueForSuspensionScreen,
  SuspendListScreen,
  SuspensionHistoryScreen,
  TerminatedScreen,
  TerminationsScreen,
} from './suspension';

/**
 * The spreads share one object, so a name used in both sections would keep the later entry and
 * drop the earlier; names must differ across the two. The collection rate entry also carries its
 * own `for: 'business'` beside the section's 'work'. A new screen needs its component imported
 * above and an entry under the section where it belongs.
 */
export const screens: ScreenTable = {
  ...section('Billing', 'work', {
    'record-payment': { title: 'Record Payment', screen: RecordPaymentScreen },
    receipts: { title: 'Receipts', screen: ReceiptsScreen },
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    promises: { title: 'Promises to pay', screen: PaymentPromisesScreen },
    credits: { title: 'Credits and overpayments', screen: CreditsScreen },
    'generate-invoices': { title: 'Generate invoices', screen: GenerateInvoicesScreen },
    invoices: { title: 'Invoices', screen: InvoicesScreen },
    'credit-notes': { title: 'Credit notes', screen: CreditNotesScreen },
    'arrears-aging': { title: 'Arrears aging', screen: ArrearsAgingScreen },
    'collection-rate': { title: 'Collection rate', for: 'business', screen: CollectionRateScreen },
  }),
  ...section('Suspension', 'work', {
    'suspend-list': { title: 'Suspend list', screen: SuspendListScreen },
    'bulk-suspend': { title: 'Bulk suspend', screen: BulkSuspendScreen },
    'due-for-suspension': { title: 'Due for suspension', screen: DueForSuspensionScreen },
    'currently-suspended': { title: 'Currently suspended', screen: CurrentlySuspendedScreen },
    'suspension-history': { title: 'Suspension history', screen: SuspensionHistoryScreen },
    terminated: { title: 'Terminated subscribers', screen: TerminatedScreen },
    terminations: { title: 'Terminations', screen: TerminationsScreen },
  }),
};
