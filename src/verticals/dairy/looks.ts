import { useSyncExternalStore } from 'react';
import { formatNumber, formatTime, type Load, money, type PillLook, toNumber } from '../../kit';
import type { Band, Rate, Shift } from './milk/calls';

/** What all screens of the dairy call things, and the colours that go with it. */

export const SHIFTS: Record<Shift, string> = { morning: 'Morning', evening: 'Evening' };
export const SHIFT_OPTIONS = (['morning', 'evening'] as const).map(value => ({
  value,
  label: SHIFTS[value],
}));
const shiftNow = (): Shift => (new Date().getHours() < 12 ? 'morning' : 'evening');
const noNews = () => () => {};
/** By the clock, each time it is drawn: a phone lies open on one screen from the morning's milk to the evening's. */
export const useShift = () => useSyncExternalStore(noNews, shiftNow);

export const BANDS = { a: 'good', b: 'warn', c: 'bad' } as const;
export const bandKeys: readonly Band[] = ['a', 'b', 'c'];
export const bandName = (band?: string) => `Band ${(band ?? '').toUpperCase()}`;
export const BAND_OPTIONS = bandKeys.map(value => ({ value, label: bandName(value) }));
export const bandPill = (band = ''): PillLook => ({
  text: bandName(band),
  ink: BANDS[band.toLowerCase() as Band] ?? 'good',
});

const USUAL: Record<Band, number> = { a: 52, b: 48, c: 44 };
/** What a litre of this band pays, once the rates have come. Where the centre has set none, it is the usual one. */
export const rateIn = ({ data }: Load<{ rates: Rate[] }>, band: Band) =>
  data && (data.rates?.find(one => one.band === band)?.rate || USUAL[band]);

export const litres = (amount: unknown) => `${formatNumber(toNumber(amount))}L`;

/** What is left of a farmer's money, or of a buyer's: below 0 it is "-KSh 350". */
export const netMoney = (amount = 0) => `${amount < 0 ? '-' : ''}${money(Math.abs(amount))}`;

/** The days of a report, as far as the answer names them. */
export const daysOf = (...days: (string | undefined)[]) => days.filter(Boolean).join(' to ');

/** "7:05am"; nothing when there is none, and what is no time as it came. */
export const timeOf = (moment?: string) =>
  formatTime(moment).replace(
    /^(\d\d)(:\d\d)$/,
    (_, hour, minutes) => `${hour % 12 || 12}${minutes}${hour < 12 ? 'am' : 'pm'}`,
  );
