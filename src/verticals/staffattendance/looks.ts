import { readTime } from '../../kit';

/** Hours as a time of day: 7.5 is "7:30". */
export function hm(hours?: number) {
  if (hours === undefined) return undefined;
  const minutes = Math.round(hours * 60);
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;
}

/** A typed time of day as hours, or NaN. A day may end after midnight, which is "24:00". */
export function toHours(text: string) {
  const [, late, rest = ''] = /^(2[4-9]|3\d|4[0-7])(\D.*)?$/.exec(text) ?? [];
  const time = readTime(late ? `${Number(late) - 24}${rest}` : text);
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return hour + minute / 60 + (late ? 24 : 0);
}

/** "08:02 - 17:05", with dashes for what is missing. */
export const times = ({ clock_in, clock_out }: { clock_in?: string; clock_out?: string }) =>
  `${clock_in || '--'} - ${clock_out || '--'}`;

export const RATES: Record<string, [label: string, per: string]> = {
  daily: ['Daily', '/day'],
  hourly: ['Hourly', '/hr'],
  monthly: ['Monthly', '/mo'],
};

/** A list of people in which one is found at once. */
export const byName = {
  hint: 'Search by name',
  texts: (one: { name?: string; staff_name?: string }) => [one.name ?? one.staff_name],
};
