import { titled, tw } from '../../../kit';

/** Tickets, and the runs that bring them home. */
const INKS: Record<string, string> = {
  processing: 'warn',
  ready: 'good',
  collected: tw.blue600,
  in_progress: 'warn',
  completed: 'good',
};

export const statusPill = (status: string) => ({ text: titled(status), ink: INKS[status] });
