import { humanize, money, titled, tw } from '../../../kit';
import type { Ticket } from './calls';

/** What people call a ticket: the number on its paper. */
export const numberOf = ({ ticket_number, id }: Pick<Ticket, 'ticket_number' | 'id'>) =>
  `#${ticket_number || id}`;

const PAYMENT: Record<string, string> = { deposit: '#a16207', paid: 'good' };

/** What a ticket costs, and whether that is paid. */
export const priceOf = ({ total_amount, payment_status }: Ticket) => ({
  right: money(total_amount),
  under: humanize(payment_status),
  underTone: PAYMENT[payment_status] ?? 'bad',
});

/** Tickets, and the runs that bring them home. */
const INKS: Record<string, string> = {
  processing: 'warn',
  ready: 'good',
  collected: tw.blue600,
  in_progress: 'warn',
  completed: 'good',
};

export const statusPill = (status: string) => ({ text: titled(status), ink: INKS[status] });
