/*
 * Puts the screens of the dairy app into one table, keyed by the short name that opens them. Each
 * `section` call gives a heading and a `for` word to a group of entries, and its result is spread
 * into the table. Screens imported from `./sampleForms` sit among the others and look no different
 * here, though they save nothing. The sample pages come in last, through `sampleScreens`.
 */
import { type ScreenTable, section } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { CorrectionsScreen } from './corrections';
import { ExpensesScreen } from './expenses';
import { FarmersScreen, StatementScreen } from './farmers';
import { DashboardScreen, MarginScreen, ProfitScreen } from './figures';
import { InputsScreen } from './inputs';
import { MessageScreen } from './message';
import { BuyersScreen, RoutesScreen } from './partners';
import { AdvancesScreen, PayoutScreen } from './payout';
import { QualityScreen, RatesScreen } from './quality';
import { RecordScreen } from './record';
import {
  IssueInputScreen,
  NewFarmerScreen,
  PaybillScreen,
  ProfileScreen,
  RecordExpenseScreen,
} from './sampleForms';
import { SAMPLES } from './samples';

/**
 * Keys must be unique across all sections, because in an object spread a later key silently
 * replaces an equal earlier one; a sample page named like a screen above would take its place. The
 * tests open screens by these keys, so renaming one means changing them too. Statement and Rates
 * bring a `for` that differs from the word given to their section.
 */
export const screens: ScreenTable = {
  ...section('Home', 'business', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
  }),
  ...section('Collection', 'work', {
    record: { title: 'Record milk', screen: RecordScreen },
    corrections: { title: 'Corrections', screen: CorrectionsScreen },
    routes: { title: 'Routes', screen: RoutesScreen },
  }),
  ...section('Farmers', 'work', {
    farmers: { title: 'Farmers', screen: FarmersScreen },
    statement: { title: 'Statement', for: 'day', screen: StatementScreen },
    inputs: { title: 'Farm inputs', screen: InputsScreen },
    message: { title: 'Message', screen: MessageScreen },
    newfarmer: { title: 'New farmer', screen: NewFarmerScreen },
    issueinput: { title: 'Issue an input', screen: IssueInputScreen },
  }),
  ...section('Quality', 'work', {
    quality: { title: 'Quality', screen: QualityScreen },
    rates: { title: 'Rates', for: 'business', screen: RatesScreen },
  }),
  ...section('Payouts', 'business', {
    payout: { title: 'Payout', screen: PayoutScreen },
    advances: { title: 'Advances', screen: AdvancesScreen },
  }),
  ...section('Buyers', 'day', {
    buyers: { title: 'Buyers', screen: BuyersScreen },
  }),
  ...section('Money', 'business', {
    expenses: { title: 'Expenses', screen: ExpensesScreen },
    profit: { title: 'Profit', screen: ProfitScreen },
    margin: { title: 'Margin', screen: MarginScreen },
    recordexp: { title: 'Record an expense', screen: RecordExpenseScreen },
  }),
  ...section('Set-up', 'business', {
    profile: { title: 'Business profile', screen: ProfileScreen },
    paybill: { title: 'Paybill', screen: PaybillScreen },
  }),
  ...sampleScreens(SAMPLES),
};
