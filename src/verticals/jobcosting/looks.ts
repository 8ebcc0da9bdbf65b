import { makeTheme, type PillLook, tw } from '../../kit';
import type { State } from './calls';

export const theme = (mode?: string) => makeTheme(mode, tw.indigo500);

export const STATE_NAMES: Record<State, string> = {
  quoted: 'Quoted',
  accepted: 'Accepted',
  in_progress: 'In Progress',
  completed: 'Completed',
  cancelled: 'Cancelled',
};
const INKS: Record<State, string> = {
  quoted: tw.indigo500,
  accepted: tw.blue600,
  in_progress: tw.amber600,
  completed: tw.green600,
  cancelled: tw.gray500,
};

export function statePill(state: State): PillLook {
  return { text: STATE_NAMES[state] ?? state, ink: INKS[state] ?? tw.gray500 };
}

export const WALK_IN = 'Walk-in';
export const marginTone = (margin = 0) => (margin >= 20 ? 'good' : margin >= 0 ? 'warn' : 'bad');
export const lossTone = (amount = 0) => (amount < 0 ? 'bad' : 'good');
export const debtTone = (amount = 0) => (amount > 0 ? 'bad' : 'good');
