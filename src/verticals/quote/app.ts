import { type ScreenTable, section, type VerticalApp } from '../../kit';
import { CreateQuote } from './build';
import { CustomerDetail, Customers } from './customers';
import { InvoiceDetail, Invoices, Overdue, Owed, PaymentsToday, RecordPayment } from './invoices';
import { theme } from './looks';
import { Conversion, Dashboard, Profit, Settings } from './office';
import { Items, Margins, Templates } from './prices';
import { QuoteDetail, Quotes } from './quotes';

export const screens: ScreenTable = {
  ...section('Quotes', 'work', {
    'qi-dashboard': { title: 'Dashboard', for: 'business', screen: Dashboard },
    'qi-create-quote': { title: 'New Quote', parent: 'qi-quotes', screen: CreateQuote },
    'qi-quotes': { title: 'All Quotes', screen: Quotes },
    'qi-quote-detail': {
      title: 'Quote',
      parent: 'qi-quotes',
      ids: ['quoteId'],
      screen: QuoteDetail,
    },
    'qi-customers': { title: 'Customers', screen: Customers },
    'qi-customer-detail': {
      title: 'Customer',
      parent: 'qi-customers',
      ids: ['customerId'],
      screen: CustomerDetail,
    },
  }),
  ...section('Invoices', 'work', {
    'qi-invoices': { title: 'All Invoices', screen: Invoices },
    'qi-overdue': { title: 'Overdue Invoices', for: 'day', screen: Overdue },
    'qi-owed': { title: 'Owed', for: 'day', screen: Owed },
    'qi-payments': { title: 'Payments Today', for: 'day', screen: PaymentsToday },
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
  }),
  ...section('Prices', 'business', {
    'qi-items': { title: 'Items & Prices', screen: Items },
    'qi-templates': { title: 'Templates', screen: Templates },
    'qi-margins': { title: 'Margin View', screen: Margins },
  }),
  ...section('Reports', 'business', {
    'qi-profit': { title: 'Profit & Loss', screen: Profit },
    'qi-conversion': { title: 'Quote Conversion', screen: Conversion },
  }),
  ...section('Business', 'business', { 'qi-settings': { title: 'Settings', screen: Settings } }),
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
