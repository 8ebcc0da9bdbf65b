/*
 * Joins the savings group's screens with their theme, tabs and setup gate; the start, button and
 * tab keys refer to entries of `screens`.
 */
import { makeTheme, type VerticalApp } from '../../kit';
import { screens } from './screens';
import { SetupGate } from './setup';

/** What a savings group opens. */
export const app: VerticalApp = {
  screens,
  start: 'dashboard',
  cta: { label: 'Record contribution', target: 'record' },
  theme: mode => makeTheme(mode, '#8B5CF6'),
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record', label: 'Record' },
    { key: 'this-cycle', label: 'This cycle' },
    { key: 'loan-repay', label: 'Repay' },
  ],
  Gate: SetupGate,
};
