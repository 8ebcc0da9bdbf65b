import { type ScreenTable, section, type VerticalApp } from '../../../kit';
import { sampleScreens } from '../../../kit/samples';
import { Corrections } from './corrections';
import { Expenses } from './expenses';
import { Farmers, Statement } from './farmers';
import { Dashboard, Margin, Profit } from './figures';
import { Inputs } from './inputs';
import { Message } from './message';
import { Buyers, Routes } from './partners';
import { Advances, Payout } from './payout';
import { Quality, Rates } from './quality';
import { Record } from './record';
import { IssueInput, NewFarmer, Paybill, Profile, RecordExpense } from './sampleForms';
import { SAMPLES } from './samples';

const screens: ScreenTable = {
  ...section('Collection', 'work', {
    record: { title: 'Record milk', screen: Record },
    dashboard: { title: 'Dashboard', for: 'business', screen: Dashboard },
    corrections: { title: 'Corrections', screen: Corrections },
    routes: { title: 'Routes', for: 'business', screen: Routes },
  }),
  ...section('Farmers', 'work', {
    farmers: { title: 'Farmers', screen: Farmers },
    statement: { title: 'Statement', for: 'day', screen: Statement },
    inputs: { title: 'Farm inputs', screen: Inputs },
    message: { title: 'Message', for: 'day', screen: Message },
    newfarmer: { title: 'New farmer', screen: NewFarmer },
    issueinput: { title: 'Issue an input', screen: IssueInput },
  }),
  ...section('Quality', 'work', {
    quality: { title: 'Quality', screen: Quality },
    rates: { title: 'Rates', for: 'business', screen: Rates },
  }),
  ...section('Payouts', 'business', {
    payout: { title: 'Payout', screen: Payout },
    advances: { title: 'Advances', screen: Advances },
  }),
  ...section('Buyers', 'day', {
    buyers: { title: 'Buyers', screen: Buyers },
  }),
  ...section('Money', 'business', {
    expenses: { title: 'Expenses', screen: Expenses },
    profit: { title: 'Profit', screen: Profit },
    margin: { title: 'Margin', screen: Margin },
    recordexp: { title: 'Record an expense', screen: RecordExpense },
  }),
  ...section('Set-up', 'business', {
    profile: { title: 'Business profile', screen: Profile },
    paybill: { title: 'Paybill', screen: Paybill },
  }),
  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the dairy in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: false,
  start: 'record',
  darkMode: true,
  tabs: [
    { key: 'record', label: 'Record' },
    { key: 'shift', label: 'Shift' },
    { key: 'register', label: 'Register' },
    { key: 'payout', label: 'Payout' },
    { key: 'quality', label: 'Quality' },
    { key: 'loss', label: 'Loss' },
    { key: 'farmers', label: 'Farmers' },
  ],
};
