import { type ScreenTable, section } from '../../../kit';
import { GenerateInvoices, Invoices } from './invoices';
import { Arrears, ArrearsAging, CollectionRate } from './owed';
import { Credits, Expenses, Receipts, RecordPayment } from './pay';
import { ProfitLoss, Tax } from './reports';

export const screens: ScreenTable = {
  ...section('Money', 'books', {
    arrears: { title: 'Arrears', screen: Arrears },
    'record-payment': {
      title: 'Record Payment',
      optional: ['clientId'],
      screen: RecordPayment,
    },
    receipts: { title: 'Payment Receipts', screen: Receipts },
    invoices: { title: 'Invoices', screen: Invoices },
    'generate-invoices': {
      title: 'Generate Invoices',
      menu: false,
      parent: 'invoices',
      screen: GenerateInvoices,
    },
    expenses: { title: 'Expenses', screen: Expenses },
    credits: { title: 'Client Credits', screen: Credits },
  }),
  ...section('Reports', 'books', {
    'profit-loss': { title: 'Profit & Loss', screen: ProfitLoss },
    'collection-rate': { title: 'Collection Rate', screen: CollectionRate },
    'arrears-aging': { title: 'Arrears Aging', screen: ArrearsAging },
    tax: { title: 'Tax Computation', screen: Tax },
  }),
};
