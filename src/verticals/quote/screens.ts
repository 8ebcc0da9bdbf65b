/*
 * Joins the sections of the quote part into one table that leads from a screen key to its title
 * and component. The keys are what go and the tests use to open a screen, so renaming one here
 * means changing those callers too. The components come from their own modules; nothing is
 * computed here.
 */
import { type ScreenTable, section } from '../../kit';
import { CreateQuoteScreen } from './build';
import { CustomerDetailScreen, CustomersScreen } from './customers';
import {
  InvoiceDetailScreen,
  InvoicesScreen,
  OverdueScreen,
  OwedScreen,
  PaymentsTodayScreen,
  RecordPaymentScreen,
} from './invoices';
import { ConversionScreen, DashboardScreen, ProfitScreen, SettingsScreen } from './office';
import { ItemsScreen, MarginsScreen, TemplatesScreen } from './prices';
import { DetailScreen, QuotesScreen } from './quotes';

/**
 * The names in ids are those a caller passes and the component takes: a row in the quote list
 * passes quoteId, which DetailScreen receives. A parent is a key of this same table. An entry has
 * its own "for" where it departs from its section, as with the margins in Prices and the
 * conversion in Reports. Spreading merges the sections, so a key used twice would keep just the
 * later entry.
 */
export const screens: ScreenTable = {
  ...section('Quotes', 'work', {
    'qi-dashboard': { title: 'Dashboard', screen: DashboardScreen },
    'qi-create-quote': { title: 'New Quote', parent: 'qi-quotes', screen: CreateQuoteScreen },
    'qi-quotes': { title: 'All Quotes', screen: QuotesScreen },
    'qi-quote-detail': {
      title: 'Quote',
      parent: 'qi-quotes',
      ids: ['quoteId'],
      screen: DetailScreen,
    },
    'qi-customers': { title: 'Customers', screen: CustomersScreen },
    'qi-customer-detail': {
      title: 'Customer',
      parent: 'qi-customers',
      ids: ['customerId'],
      screen: CustomerDetailScreen,
    },
  }),
  ...section('Invoices', 'work', {
    'qi-invoices': { title: 'All Invoices', screen: InvoicesScreen },
    'qi-overdue': { title: 'Overdue Invoices', screen: OverdueScreen },
    'qi-owed': { title: 'Owed', screen: OwedScreen },
    'qi-payments': { title: 'Payments Today', screen: PaymentsTodayScreen },
    'qi-invoice-detail': {
      title: 'Invoice',
      parent: 'qi-invoices',
      ids: ['invoiceId'],
      screen: InvoiceDetailScreen,
    },
    'qi-record-payment': {
      title: 'Record Payment',
      parent: 'qi-invoices',
      ids: ['invoiceId'],
      screen: RecordPaymentScreen,
    },
  }),
  ...section('Prices', 'work', {
    'qi-items': { title: 'Items & Prices', screen: ItemsScreen },
    'qi-templates': { title: 'Templates', screen: TemplatesScreen },
    'qi-margins': { title: 'Margin View', for: 'business', screen: MarginsScreen },
  }),
  ...section('Reports', 'business', {
    'qi-profit': { title: 'Profit & Loss', screen: ProfitScreen },
    'qi-conversion': { title: 'Quote Conversion', for: 'work', screen: ConversionScreen },
  }),
  ...section('Business', 'work', {
    'qi-settings': { title: 'Settings', screen: SettingsScreen },
  }),
};
