/*
 * Shows a saved ticket for a moment, then calls onNext unless it was unmounted before.
 */
import { useEffect } from 'react';
import { formatDay, join, money, Plain, plural } from '../../../kit';
import type { TakenTicket } from './calls';

const SHOWN_MS = 3000;

export const titleOf = ({ ticket_number }: TakenTicket) =>
  ticket_number ? `✓ Ticket #${ticket_number}` : '✓ Ticket saved';

/** Says what was taken in, and makes room for the next customer by itself. */
export function Taken({ ticket, onNext }: { ticket: TakenTicket; onNext: () => void }) {
  // A new onNext starts the wait over. IntakeScreen passes a fresh function each time it renders,
  // so the three seconds count from its last render.
  useEffect(() => {
    const timer = setTimeout(onNext, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [onNext]);
  return (
    <Plain
      title={titleOf(ticket)}
      text={join(
        plural(ticket.total_items, 'item'),
        money(ticket.total_amount),
        `ready ${formatDay(ticket.ready_date)}`,
      )}
    />
  );
}
