/** Hours as a time of day: 7.5 is "7:30". */
export function hm(hours = 0) {
  const minutes = Math.round(hours * 60);
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;
}

/** A time of day that a form has read, as hours. */
export function toHours(time: string) {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return hour + minute / 60;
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
