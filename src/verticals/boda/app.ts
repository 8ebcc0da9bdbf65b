/*
 * Describes the boda app as plain data: its screens, where it starts, and its shortcuts, whose
 * targets and tab keys are meant to match keys in `screens`.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'boda',
  cta: { label: 'Record remittance', target: 'boda-remit' },
  search: { label: 'Search a rider or plate', target: 'boda-riders' },
  tabs: [
    { key: 'boda-remit', label: 'Record' },
    { key: 'boda', label: 'Today' },
    { key: 'boda-riders', label: 'Riders' },
    { key: 'boda-arrears', label: 'Arrears' },
  ],
  roleNote: 'A rider sees his own day. Only the owner sees who is behind.',
};
