/*
 * Keeps the colours, state names and small display rules that the job costing screens share, so
 * that a state looks the same wherever it appears.
 */
import { makeTheme, may, type PillLook, type ScreenProps, tw } from '../../kit';
import type { State } from './calls';

export const theme = (mode?: string) => makeTheme(mode, tw.indigo500);

export const STATE_NAMES: Record<State, string> = {
  quoted: 'Quoted',
  accepted: 'Accepted',
  in_progress: 'In Progress',
  completed: 'Completed',
  cancelled: 'Cancelled',
};
/**
 * Mixes fixed palette colours with the tone names "warn" and "good".
 */
const INKS: Record<State, string> = {
  quoted: tw.indigo500,
  accepted: tw.sky500,
  in_progress: 'warn',
  completed: 'good',
  cancelled: tw.gray500,
};

/**
 * A state without a name here shows its raw key instead of an empty pill.
 */
export const statePill = (state: State): PillLook => ({
  text: STATE_NAMES[state] ?? state,
  ink: INKS[state],
});

/** Where the day begins: with the figures, or at the bench with one's own jobs. */
export const homeOf = (me: ScreenProps['me']) => (may('day', me) ? 'jc-dashboard' : 'jc-my-jobs');

export const WALK_IN = 'Walk-in';
/**
 * 20 and up is good, 0 to below 20 a warning, below 0 bad; a missing margin counts as 0.
 */
export const marginTone = (margin = 0) => (margin >= 20 ? 'good' : margin >= 0 ? 'warn' : 'bad');
