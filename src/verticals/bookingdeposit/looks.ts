import { makeTheme, type PillLook, type ScreenProps, tw } from '../../kit';
import type { BookingRow } from './calls';

export const theme = (mode?: string) => makeTheme(mode, tw.indigo500);
const { p600, p700, dim } = theme();

/** The colour of money that came in. */
export const PAID = p700;

const INKS: Record<string, string> = {
  confirmed: p600,
  deposit_paid: p600,
  completed: p700,
  settled: p700,
  cancelled: tw.red500,
  no_show: tw.red500,
};

export function statusPill(status = ''): PillLook {
  return { text: status.replace('_', ' ').toUpperCase(), ink: INKS[status] ?? dim };
}

type Named = Pick<BookingRow, 'id' | 'ref' | 'customer_name'>;

/** "BK-1004 - Mercy Atieno" */
export const nameOf = ({ ref, customer_name }: Named) => `${ref} - ${customer_name}`;

/** A booking in a list; a tap opens it. */
export const rowOf = (booking: Named, go: ScreenProps['go']) => ({
  key: booking.id,
  title: nameOf(booking),
  onPress: () => go('booking', { bookingId: booking.id }),
});
