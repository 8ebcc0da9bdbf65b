import { type PillLook, tw } from '../../kit';

const STATES: Record<string, string> = {
  new: tw.blue600,
  dispatched: tw.violet600,
  in_progress: tw.amber600,
  done: tw.emerald800,
  invoiced: '#0D9488',
  paid: tw.green600,
  voided: tw.red600,
};

/** Some lists keep a few of the states grey. */
export const stateBadge = (state = '', ...grey: string[]): PillLook => ({
  text: state.replace('_', ' ').toUpperCase(),
  ink: grey.includes(state) ? undefined : STATES[state],
});

/** On a job that can't wait. */
export const urgentBadge = ({ priority }: { priority: string }): PillLook | false =>
  priority === 'urgent' && { text: 'URGENT', ink: tw.red600 };
