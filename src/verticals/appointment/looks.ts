import { colors, formatDay, formatTime, type PillLook, shell, tw } from '../../kit';
import type { Status } from './calls';

const LOOKS: Record<Status, Required<Pick<PillLook, 'text' | 'fill' | 'ink'>>> = {
  booked: { text: 'Booked', fill: tw.blue100, ink: tw.blue800 },
  confirmed: { text: 'Confirmed', fill: tw.green100, ink: colors.deep },
  arrived: { text: 'Arrived', fill: shell.warnFill, ink: shell.warnInk },
  in_progress: { text: 'In Progress', fill: tw.violet100, ink: tw.violet800 },
  done: { text: 'Done', fill: tw.emerald100, ink: tw.emerald800 },
  cancelled: { text: 'Cancelled', fill: tw.red100, ink: tw.red800 },
  no_show: { text: 'No-Show', fill: shell.groundAlt2, ink: tw.gray500 },
};

export const statusPill = (status?: Status) => LOOKS[status ?? 'booked'] ?? LOOKS.booked;

/** 14.5 as "2:30 PM". */
export function clock(hours = 0): string {
  const minutes = Math.round(hours * 60);
  const hour = Math.floor(minutes / 60);
  const minute = String(minutes % 60).padStart(2, '0');
  return `${hour % 12 || 12}:${minute} ${hour % 24 < 12 ? 'AM' : 'PM'}`;
}

/** 14.5 as "14:30". */
export const clock24 = (hours = 0) => formatTime(new Date(2000, 0, 1, 0, Math.round(hours * 60)));

export const span = (from = 0, to = 0) => `${clock(from)} – ${clock(to)}`;

/** "Friday, 1 Jan" */
export const longDay = (date: string) =>
  `${formatDay(date, { weekday: 'long' })}, ${formatDay(date, { day: 'numeric', month: 'short' })}`;

/** 75 minutes as "1h 15m". */
export function lengthOf(minutes = 0): string {
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  return [hours && `${hours}h`, (rest || !hours) && `${rest}m`].filter(Boolean).join(' ');
}
