import { isValid, readTime } from '../../kit/read';

/** The salon's server writes a time of day as a number of hours: 14.5 is 2:30 PM. */

/** When the first and the last appointment of a day may start. */
export const OPENS = 7;
export const LAST_START = 20;

/** When an appointment ends. */
export const endOf = ({ time_start = 0, duration }: { time_start?: number; duration?: number }) =>
  time_start + (duration || 30) / 60;

export function formatHours(hours = 0): string {
  const minutes = Math.round(hours * 60);
  const hour = Math.floor(minutes / 60);
  const minute = String(minutes % 60).padStart(2, '0');
  return `${hour % 12 || 12}:${minute} ${hour < 12 ? 'AM' : 'PM'}`;
}

/** "2:30 PM", "2.30pm" and "14:30" are all 14.5. */
export function readHours(text: string): number | 'empty' | 'unreadable' {
  const time = readTime(text);
  if (!isValid(time)) return time as 'empty' | 'unreadable';
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return hour + minute / 60;
}
