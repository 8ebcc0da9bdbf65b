import { brand, colors, type PillLook, tw } from '../../kit';

/** "walk-in" as "Walk-In". */
export const capitals = (word: unknown) =>
  String(word ?? '').replace(/\b\w/g, letter => letter.toUpperCase());

interface RoomLook {
  fill: string;
  ink: string;
  badge: string;
}

const BLOCKED: RoomLook = { fill: tw.gray200, ink: tw.gray700, badge: tw.gray500 };

const ROOMS: Record<string, RoomLook> = {
  available: { fill: tw.green100, ink: colors.deep, badge: colors.primary },
  occupied: { fill: tw.blue100, ink: tw.blue800, badge: tw.blue500 },
  cleaning: { fill: brand.washYellow, ink: tw.yellow800, badge: tw.purple500 },
  reserved: { fill: tw.indigo100, ink: '#4338ca', badge: tw.amber500 },
  maintenance: { fill: tw.red200, ink: tw.red800, badge: tw.red500 },
};

export const roomLook = (status = '') => ROOMS[status] ?? BLOCKED;

const BOOKINGS: Record<string, string> = {
  confirmed: tw.amber500,
  'checked-in': colors.primary,
  cancelled: tw.red500,
  'no-show': tw.red600,
};

/** White on its colour. */
export const badge = (text: string, fill: string): PillLook => ({ text, fill, ink: '#FFFFFF' });

export const bookingBadge = (status = '') => badge(status, BOOKINGS[status] ?? tw.gray500);
