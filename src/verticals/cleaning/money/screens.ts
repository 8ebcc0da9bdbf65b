/*
 * Registers the money screens in one table, made of a Money and a Reports section that are both
 * under 'books'. The keys are the names that screens pass to `go` and `goInstead`, such as
 * 'receipts' after a payment, so a renamed key must be changed there too.
 */
import { type ScreenTable, section } from '../../../kit';
import { GenerateInvoicesScreen, InvoicesScreen } from './invoices';
import { ArrearsAgingScreen, ArrearsScreen, CollectionRateScreen } from './owed';
import { CreditsScreen, ExpensesScreen, ReceiptsScreen, RecordPaymentScreen } from './pay';
import { ProfitLossScreen, TaxScreen } from './reports';

/**
 * Both sections are spread into one object, so a key used in both would keep only the later
 * screen.
 */
export const screens: ScreenTable = {
  ...section('Money', 'books', {
    arrears: { title: 'Arrears', screen: ArrearsScreen },
    'record-payment': {
      title: 'Record Payment',
      optional: ['clientId'],
      screen: RecordPaymentScreen,
    },
    receipts: { title: 'Payment Receipts', screen: ReceiptsScreen },
    invoices: { title: 'Invoices', screen: InvoicesScreen },
    'generate-invoices': {
      title: 'Generate Invoices',
      menu: false,
      parent: 'invoices',
      screen: GenerateInvoicesScreen,
    },
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    credits: { title: 'Client Credits', screen: CreditsScreen },
  }),
  ...section('Reports', 'books', {
    'profit-loss': { title: 'Profit & Loss', screen: ProfitLossScreen },
    'collection-rate': { title: 'Collection Rate', screen: CollectionRateScreen },
    'arrears-aging': { title: 'Arrears Aging', screen: ArrearsAgingScreen },
    tax: { title: 'Tax Computation', screen: TaxScreen },
  }),
};
