import type { ScreenTable, VerticalApp } from '../../../kit';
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

const roles = ['owner'];

const screens: ScreenTable = {
  record: { title: 'Record milk', menu: 'Collection', screen: Record },
  dashboard: { title: 'Dashboard', menu: 'Collection', screen: Dashboard },
  corrections: { title: 'Corrections', menu: 'Collection', screen: Corrections },
  routes: { title: 'Routes', menu: 'Collection', screen: Routes },

  farmers: { title: 'Farmers', menu: 'Farmers', screen: Farmers },
  statement: { title: 'Statement', menu: 'Farmers', screen: Statement },
  inputs: { title: 'Farm inputs', menu: 'Farmers', screen: Inputs },
  message: { title: 'Message', menu: 'Farmers', screen: Message },
  newfarmer: { title: 'New farmer', menu: 'Farmers', screen: NewFarmer },
  issueinput: { title: 'Issue an input', menu: 'Farmers', screen: IssueInput },

  quality: { title: 'Quality', menu: 'Quality', screen: Quality },
  rates: { title: 'Rates', menu: 'Quality', screen: Rates },

  payout: { title: 'Payout', menu: 'Payouts', screen: Payout },
  advances: { title: 'Advances', menu: 'Payouts', screen: Advances },

  buyers: { title: 'Buyers', menu: 'Buyers', screen: Buyers },

  expenses: { title: 'Expenses', menu: 'Money', screen: Expenses },
  profit: { title: 'Profit', menu: 'Money', screen: Profit, roles },
  margin: { title: 'Margin', menu: 'Money', screen: Margin, roles },
  recordexp: { title: 'Record an expense', menu: 'Money', screen: RecordExpense },

  profile: { title: 'Business profile', menu: 'Set-up', screen: Profile },
  paybill: { title: 'Paybill', menu: 'Set-up', screen: Paybill },

  ...sampleScreens(SAMPLES),
};

/** What a demo link opens: the dairy in a frame of its own. */
export const app: VerticalApp = {
  screens,
  staff: { menu: 'Set-up' },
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
