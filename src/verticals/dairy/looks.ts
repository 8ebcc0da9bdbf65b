import { formatNumber, type Load, money, type PillLook, toNumber } from '../../kit';
import type { Band, Rate, Shift } from './milk/calls';

/** What all screens of the dairy call things, and the colours that go with it. */

export const SHIFTS: Record<Shift, string> = { morning: 'Morning', evening: 'Evening' };
export const SHIFT_OPTIONS = (['morning', 'evening'] as const).map(value => ({
  value,
  label: SHIFTS[value],
}));
export const defaultShift = (): Shift => (new Date().getHours() < 12 ? 'morning' : 'evening');

export const BANDS = { a: 'good', b: 'warn', c: 'bad' } as const;
export const bandKeys: readonly Band[] = ['a', 'b', 'c'];
export const bandName = (band?: string) => `Band ${(band ?? '').toUpperCase()}`;
export const BAND_OPTIONS = bandKeys.map(value => ({ value, label: bandName(value) }));
export const bandPill = (band?: Band): PillLook => ({
  text: bandName(band),
  ink: BANDS[band ?? 'a'] ?? 'good',
});
/** What a litre of this band pays, once the rates are there. */
export const rateIn = (rates: Load<{ rates: Rate[] }>, band: Band) =>
  rates.data?.rates?.find(one => one.band === band)?.rate;

export const litres = (amount: unknown) => `${formatNumber(toNumber(amount))}L`;

/** What is left of a farmer's money, or of a buyer's: below 0 it is "-KSh 350". */
export const netMoney = (amount = 0) => `${amount < 0 ? '-' : ''}${money(Math.abs(amount))}`;

const clock = new Intl.DateTimeFormat('en-US', { hour: 'numeric', minute: '2-digit' });
/** "7:05am"; nothing when there is none. */
export const timeOf = (moment?: string) =>
  moment ? clock.format(new Date(moment)).replace(/\s/g, '').toLowerCase() : '';
