import type { ScreenTable, VerticalApp } from '../../kit';
import { CreateQuote } from './build';
import { CustomerDetail, Customers } from './customers';
import { InvoiceDetail, Invoices, Overdue, Owed, PaymentsToday, RecordPayment } from './invoices';
import { theme } from './looks';
import { Conversion, Dashboard, Profit, Settings } from './office';
import { Items, Margins, Templates } from './prices';
import { QuoteDetail, Quotes } from './quotes';

export const screens: ScreenTable = {
  'qi-dashboard': { title: 'Dashboard', menu: 'Quotes', screen: Dashboard },
  'qi-create-quote': {
    title: 'New Quote',
    menu: 'Quotes',
    parent: 'qi-quotes',
    screen: CreateQuote,
  },
  'qi-quotes': { title: 'All Quotes', menu: 'Quotes', screen: Quotes },
  'qi-quote-detail': {
    title: 'Quote',
    parent: 'qi-quotes',
    ids: ['quoteId'],
    screen: QuoteDetail,
  },
  'qi-customers': { title: 'Customers', menu: 'Quotes', screen: Customers },
  'qi-customer-detail': {
    title: 'Customer',
    parent: 'qi-customers',
    ids: ['customerId'],
    screen: CustomerDetail,
  },

  'qi-invoices': { title: 'All Invoices', menu: 'Invoices', screen: Invoices },
  'qi-overdue': { title: 'Overdue Invoices', menu: 'Invoices', screen: Overdue },
  'qi-owed': { title: 'Owed', menu: 'Invoices', screen: Owed },
  'qi-payments': { title: 'Payments Today', menu: 'Invoices', screen: PaymentsToday },
  'qi-invoice-detail': {
    title: 'Invoice',
    parent: 'qi-invoices',
    ids: ['invoiceId'],
    screen: InvoiceDetail,
  },
  'qi-record-payment': {
    title: 'Record Payment',
    parent: 'qi-invoices',
    ids: ['invoiceId'],
    screen: RecordPayment,
  },

  'qi-items': { title: 'Items & Prices', menu: 'Prices', screen: Items },
  'qi-templates': { title: 'Templates', menu: 'Prices', screen: Templates },
  'qi-margins': { title: 'Margin View', menu: 'Prices', screen: Margins },

  'qi-profit': { title: 'Profit & Loss', menu: 'Reports', screen: Profit },
  'qi-conversion': { title: 'Quote Conversion', menu: 'Reports', screen: Conversion },

  'qi-settings': { title: 'Settings', menu: 'Business', screen: Settings },
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Staff & Roles' },
  theme,
  start: 'qi-dashboard',
  cta: { label: 'New Quote', target: 'qi-create-quote' },
  tabs: [
    { key: 'qi-dashboard', label: 'Home' },
    { key: 'qi-quotes', label: 'Quotes' },
    { key: 'qi-invoices', label: 'Invoices' },
    { key: 'qi-customers', label: 'Customers' },
  ],
};
