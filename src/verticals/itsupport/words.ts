import type { PillLook } from '../../kit';
import { waysToPay } from '../../kit/pay';
import type { Invoice, Priority, TicketState } from './calls';

const GREY = { ink: '#6B7280', fill: '#F3F4F6' };
const BLUE = { ink: '#1D4ED8', fill: '#DBEAFE' };
const ORANGE = { ink: '#C2410C', fill: '#FFEDD5' };
const GREEN = { ink: '#15803D', fill: '#DCFCE7' };
const RED = { ink: '#DC2626', fill: '#FEE2E2' };

interface Stage {
  label: string;
  look: Omit<PillLook, 'text'>;
  next: readonly TicketState[];
}

/** The states of a ticket in the order of the work, and where each may lead. */
export const STATES: Record<TicketState, Stage> = {
  new: { label: 'New', look: GREY, next: ['assigned', 'in_progress'] },
  assigned: { label: 'Assigned', look: BLUE, next: ['in_progress', 'waiting_parts'] },
  in_progress: {
    label: 'In Progress',
    look: { ink: '#B45309', fill: '#FEF3C7' },
    next: ['waiting_parts', 'resolved'],
  },
  waiting_parts: { label: 'Waiting Parts', look: ORANGE, next: ['in_progress', 'resolved'] },
  resolved: { label: 'Resolved', look: GREEN, next: ['closed'] },
  closed: { label: 'Closed', look: { ink: '#374151', fill: '#E5E7EB' }, next: [] },
};

/** The server may know more states than this app. */
export const statePill = (state: TicketState): PillLook => ({
  text: STATES[state]?.label ?? state,
  ...(STATES[state]?.look ?? GREY),
});

const PRIORITIES: Record<Priority, Omit<PillLook, 'text'>> = {
  low: GREY,
  medium: BLUE,
  high: ORANGE,
  urgent: RED,
};
export const priorityPill = (priority: Priority): PillLook => ({
  text: priority,
  ...(PRIORITIES[priority] ?? BLUE),
});

const BILLING: Partial<Record<string, Omit<PillLook, 'text'>>> = {
  sent: BLUE,
  paid: GREEN,
  overdue: RED,
};
export const invoicePill = (state: Invoice['payment_state']): PillLook => ({
  text: state,
  ...(BILLING[state] ?? GREY),
});

export const BILLED = { invoiced: { text: 'Invoiced', ...BLUE }, paid: { text: 'Paid', ...GREEN } };

export const clientPill = (type: string): PillLook => ({
  text: type,
  ...(type === 'contract' ? BLUE : GREY),
});

export const billablePill = (billable?: boolean): PillLook =>
  billable ? { text: 'Billable', ...GREEN } : { text: 'Non-billable', ...GREY };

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
