import { useStep } from '../../kit';

/** A status in capitals, in the colours of its list. */
export const chip = (status = '', inks: Record<string, string> = {}, other?: string) =>
  status && { text: status.toUpperCase(), ink: inks[status] ?? other };

export const visitChip = (status?: string) => chip(status, { done: 'good', missed: 'bad' });

/** Green from here, amber from there, and red below. */
export const mood = (rate = 0, good = 90, warn = 70) =>
  rate >= good ? 'good' : rate >= warn ? 'warn' : 'bad';

/** The month that begins on this day, as the server is told it. */
export function monthOf(first: string) {
  const [year = 0, month = 0] = first.split('-').map(Number);
  return { month, year };
}

/** The month above a page, and the steps to others. */
export function useMonth() {
  const [first, steps] = useStep('month');
  return [monthOf(first), steps] as const;
}
