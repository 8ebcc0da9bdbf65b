import type { PillLook } from '../../kit';
import { waysToPay } from '../../kit/pay';
import { tw } from '../../kit/tokens';
import type { Invoice, Priority, TicketDetail, TicketState } from './calls';

const BLUE = tw.blue700;
const ORANGE = tw.orange700;

interface Stage {
  label: string;
  ink?: string;
  next: readonly TicketState[];
}

/** The states of a ticket in the order of the work, and where each may lead. */
export const STATES: Record<TicketState, Stage> = {
  new: { label: 'New', next: ['assigned', 'in_progress'] },
  assigned: { label: 'Assigned', ink: BLUE, next: ['in_progress', 'waiting_parts'] },
  in_progress: { label: 'In Progress', ink: 'warn', next: ['waiting_parts', 'resolved'] },
  waiting_parts: { label: 'Waiting Parts', ink: ORANGE, next: ['in_progress', 'resolved'] },
  resolved: { label: 'Resolved', ink: 'good', next: ['closed'] },
  closed: { label: 'Closed', next: [] },
};

/** The server may know more states than this app. */
export const statePill = (state: TicketState): PillLook => ({
  text: STATES[state]?.label ?? state,
  ink: STATES[state]?.ink,
});

const PRIORITIES: Record<Priority, string> = {
  low: 'dim',
  medium: BLUE,
  high: ORANGE,
  urgent: 'bad',
};
export const priorityPill = (priority: Priority): PillLook => ({
  text: priority,
  ink: PRIORITIES[priority] ?? BLUE,
});

const BILLING: Record<string, string> = { sent: BLUE, paid: 'good', overdue: 'bad' };
export const invoicePill = (state: Invoice['payment_state']): PillLook => ({
  text: state,
  ink: BILLING[state],
});

export const BILLED: Partial<Record<TicketDetail['payment_state'], PillLook>> = {
  invoiced: { text: 'Invoiced', ink: BLUE },
  paid: { text: 'Paid', ink: 'good' },
};

export const clientPill = (type: string): PillLook => ({
  text: type,
  ink: type === 'contract' ? BLUE : undefined,
});

export const billablePill = (billable?: boolean): PillLook =>
  billable ? { text: 'Billable', ink: 'good' } : { text: 'Non-billable' };

/** How much of a contract's hours is used: amber when little is left, red when there is more work than that. */
export const usedTone = (percent = 0) => (percent > 100 ? 'bad' : percent > 80 ? 'warn' : 'good');

export const METHODS = waysToPay('cash', 'mpesa', 'bank');

/** "laptop — HP ProBook 450" */
export const dash = (...parts: unknown[]) => parts.filter(Boolean).join(' — ');

/** Finds the rows of one client. */
export const CLIENT_SEARCH = {
  hint: 'Search a client...',
  texts: ({ client_name }: { client_name: string }) => [client_name],
};
