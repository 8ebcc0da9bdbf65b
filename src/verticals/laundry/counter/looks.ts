import { titled, tw } from '../../../kit';
import type { Ticket } from './calls';

/** What people call a ticket: the number on its paper. */
export const numberOf = ({ ticket_number, id }: Pick<Ticket, 'ticket_number' | 'id'>) =>
  `#${ticket_number || id}`;

export const ticketSearch = {
  hint: 'Search a ticket or customer',
  texts: ({ ticket_number, customer_name, customer_phone }: Ticket) => [
    ticket_number,
    customer_name,
    customer_phone,
  ],
};

/** Tickets, and the runs that bring them home. */
const INKS: Record<string, string> = {
  processing: 'warn',
  ready: 'good',
  collected: tw.blue600,
  in_progress: 'warn',
  completed: 'good',
};

export const statusPill = (status: string) => ({ text: titled(status), ink: INKS[status] });
