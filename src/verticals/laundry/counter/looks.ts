import { humanize, join, money, type Question, titled, tw } from '../../../kit';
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

/** What a bag that is not paid still costs; nothing for one that is. */
export const owedFor = ({ total_amount, payment_status }: Ticket) =>
  payment_status === 'paid'
    ? undefined
    : `${payment_status === 'unpaid' ? money(total_amount) : 'A part'} is still to pay`;

/** A bag that is gone is on no list that takes its payment. */
export const handsOutUnpaid = (ticket: Ticket, status: string): Question | undefined => {
  const owed = status === 'collected' && owedFor(ticket);
  return owed
    ? ['Hand it out unpaid?', join(numberOf(ticket), ticket.customer_name, owed), 'Hand out']
    : undefined;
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
