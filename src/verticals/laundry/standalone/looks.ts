/*
 * Shapes a ticket into the row, number and status pill that the ticket lists share.
 */
import { tw } from '../../../kit';
import type { Ticket } from './calls';

/** Whose ticket it is, as the lists of tickets begin; `lines` follow. */
export const ticketRow = (ticket: Ticket, ...lines: (string | undefined)[]) => ({
  key: ticket.id,
  over: numberOf(ticket),
  title: ticket.customer_name || 'Walk-in',
  lines: [ticket.customer_phone, ...lines],
});

/**
 * Shows the id where a ticket has no number: id 7 alone gives "#7".
 */
export const numberOf = ({ id, ticket_number }: Ticket) => `#${ticket_number || id}`;

/**
 * A status without an entry here gets no ink, only its text.
 */
const INKS: Record<string, string> = {
  pending: 'warn',
  washing: tw.blue800,
  ready: 'good',
  overdue: 'bad',
};

export const statusPill = (status = '') => ({ text: status || 'pending', ink: INKS[status] });
