/*
 * Turns statuses, hours after midnight, dates and minutes into the words that the appointment
 * screens show.
 */
import { formatDay, formatTime, type PillLook, today, tw } from '../../kit';
import type { Status } from './calls';

/**
 * Typed by `Status`, so a new one does not compile without a look.
 */
const LOOKS: Record<Status, PillLook> = {
  booked: { text: 'Booked', ink: tw.blue800 },
  confirmed: { text: 'Confirmed', ink: 'good' },
  arrived: { text: 'Arrived', ink: 'warn' },
  in_progress: { text: 'In Progress', ink: tw.violet800 },
  done: { text: 'Done', ink: 'good' },
  cancelled: { text: 'Cancelled', ink: 'bad' },
  no_show: { text: 'No-Show' },
};

/**
 * A missing status, or one that is not in the table, looks like a booked one.
 */
export const statusPill = (status?: Status) => LOOKS[status ?? 'booked'] ?? LOOKS.booked;

/** 14.5 as "2:30 PM". */
export function clock(hours = 0): string {
  // Rounded to whole minutes before splitting, so 9.999 becomes 10:00 and not 9:60.
  const minutes = Math.round(hours * 60);
  const hour = Math.floor(minutes / 60);
  const minute = String(minutes % 60).padStart(2, '0');
  // Hour 0 is written as 12: 0.25 gives "12:15 AM", and 24 gives "12:00 AM".
  return `${hour % 12 || 12}:${minute} ${hour % 24 < 12 ? 'AM' : 'PM'}`;
}

/** 14.5 as "14:30". */
export const clock24 = (hours = 0) => formatTime(new Date(2000, 0, 1, 0, Math.round(hours * 60)));

export const span = (from = 0, to = 0) => `${clock(from)} – ${clock(to)}`;

/** "Friday, 1 Jan" */
export function longDay(date: string) {
  // The year is added only when it is not the current one.
  const year = date.slice(0, 4) === today().slice(0, 4) ? undefined : 'numeric';
  return `${formatDay(date, { weekday: 'long' })}, ${formatDay(date, { day: 'numeric', month: 'short', year })}`;
}

/** 75 minutes as "1h 15m". */
export function lengthOf(minutes = 0): string {
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  // Parts that are zero are left out, so 60 is "1h", but 0 still gives "0m".
  return [hours && `${hours}h`, (rest || !hours) && `${rest}m`].filter(Boolean).join(' ');
}
