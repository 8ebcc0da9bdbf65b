import { shell, tw } from '../../../kit';
import type { Ticket } from './calls';

/** Whose ticket it is, as the lists of tickets begin; `lines` follow. */
export const ticketRow = (ticket: Ticket, ...lines: (string | undefined)[]) => ({
  key: ticket.id,
  over: numberOf(ticket),
  title: ticket.customer_name || 'Walk-in',
  lines: [ticket.customer_phone, ...lines],
});

export const numberOf = ({ id, ticket_number }: Ticket) => `#${ticket_number || id}`;

/** Money owed, stock low, work that waits too long. */
export const WARNING = { ink: 'warn', fill: 'warnBg', line: 'warnLine' };

const STATUS: Record<string, { ink: string; fill: string }> = {
  pending: { ink: shell.warnInk, fill: shell.warnFill },
  washing: { ink: tw.blue800, fill: tw.blue100 },
  pressing: { ink: tw.violet800, fill: tw.violet100 },
  ready: { ink: tw.emerald800, fill: tw.emerald100 },
  overdue: { ink: tw.red800, fill: tw.red100 },
};

export const statusPill = (status = '') => ({ text: status || 'pending', ...STATUS[status] });
