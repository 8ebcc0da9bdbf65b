import { formatNumber, money, type PillLook, toNumber } from '../../kit';
import type { Band, Shift } from './milk/calls';

/** What all screens of the dairy call things, and the colours that go with it. */

export const SHIFTS: Record<Shift, string> = { morning: 'Morning', evening: 'Evening' };
export const SHIFT_OPTIONS = (['morning', 'evening'] as const).map(value => ({
  value,
  label: SHIFTS[value],
}));
export const defaultShift = (): Shift => (new Date().getHours() < 12 ? 'morning' : 'evening');

export const BANDS = {
  a: { rate: 52, tone: 'good' },
  b: { rate: 48, tone: 'warn' },
  c: { rate: 44, tone: 'bad' },
} as const;
export const bandKeys: readonly Band[] = ['a', 'b', 'c'];
export const bandName = (band?: string) => `Band ${(band ?? '').toUpperCase()}`;
export const BAND_OPTIONS = bandKeys.map(value => ({ value, label: bandName(value) }));
export const bandPill = (band?: Band): PillLook => ({
  text: bandName(band),
  ink: (BANDS[band ?? 'a'] ?? BANDS.a).tone,
});

export const litres = (amount: unknown) => `${formatNumber(toNumber(amount))}L`;

/** With the minus in front: "-KSh 350". */
export const signedMoney = (amount = 0) => `${amount < 0 ? '-' : ''}${money(Math.abs(amount))}`;

const clock = new Intl.DateTimeFormat('en-US', { hour: 'numeric', minute: '2-digit' });
/** "7:05am"; nothing when there is none. */
export const timeOf = (moment?: string) =>
  moment ? clock.format(new Date(moment)).replace(/\s/g, '').toLowerCase() : '';
