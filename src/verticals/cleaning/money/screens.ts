import type { ScreenTable } from '../../../kit';
import { BOOKS } from '../roles';
import { GenerateInvoices, Invoices } from './invoices';
import { Arrears, ArrearsAging, CollectionRate } from './owed';
import { Credits, Expenses, Receipts, RecordPayment } from './pay';
import { ProfitLoss, Tax } from './reports';

const menu = 'Money';

export const screens: ScreenTable = {
  arrears: { ...BOOKS, title: 'Arrears', menu, screen: Arrears },
  'record-payment': {
    ...BOOKS,
    title: 'Record Payment',
    menu,
    optional: ['clientId'],
    screen: RecordPayment,
  },
  receipts: { ...BOOKS, title: 'Payment Receipts', menu, screen: Receipts },
  invoices: { ...BOOKS, title: 'Invoices', menu, screen: Invoices },
  'generate-invoices': {
    ...BOOKS,
    title: 'Generate Invoices',
    parent: 'invoices',
    screen: GenerateInvoices,
  },
  expenses: { ...BOOKS, title: 'Expenses', menu, screen: Expenses },
  credits: { ...BOOKS, title: 'Client Credits', menu, screen: Credits },

  'profit-loss': { ...BOOKS, title: 'Profit & Loss', menu: 'Reports', screen: ProfitLoss },
  'collection-rate': {
    ...BOOKS,
    title: 'Collection Rate',
    menu: 'Reports',
    screen: CollectionRate,
  },
  'arrears-aging': { ...BOOKS, title: 'Arrears Aging', menu: 'Reports', screen: ArrearsAging },
  tax: { ...BOOKS, title: 'Tax Computation', menu: 'Reports', screen: Tax },
};
