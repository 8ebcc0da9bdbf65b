/*
 * Describes the dairy app to the kit: its screens, where it starts, its main button, its search
 * and its tabs. Targets and tab keys are screen keys, so each needs its entry in `screens`.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';

export const app: VerticalApp = {
  screens,
  start: 'dairy',
  cta: { label: 'Record collection', target: 'dairy-collect' },
  search: { label: 'Search a farmer', target: 'dairy-farmers' },
  tabs: [
    { key: 'dairy-collect', label: 'Record' },
    { key: 'dairy', label: 'Today' },
    { key: 'dairy-farmers', label: 'Farmers' },
    { key: 'dairy-statement', label: 'Statement' },
  ],
  roleNote: 'A clerk records collections and sees his own shift. Only the owner sees the payout.',
};
