/*
 * Pins down how the kit reads what people type, writes values out again, rounds to cents and
 * builds its colours. The readers give back a value or a word such as 'unreadable', so that a
 * doubtful entry is not taken for a number. The cases are plain calls with expected results and
 * share no state.
 */
import {
  addDays,
  cents,
  daysBetween,
  formatAmount,
  formatDay,
  formatMoment,
  formatNumber,
  formatTime,
  money,
  plural,
} from './format';
import { readAmount, readDay, readQuantity, readTime, readWhole } from './read';
import { makeTheme, mix, tone } from './theme';

describe('what a person types', () => {
  // A comma counts only between thousands, so '1,50' and '0,500' are refused, and '1.000' is too,
  // since it could mean one or a thousand. Words for the currency are dropped, but 'KSh' alone is
  // no amount, and other words spoil it.
  it.each([
    ['1500', 1500],
    ['1,500', 1500],
    ['KSh 1 500', 1500],
    ['1500/=', 1500],
    ['1500 bob', 1500],
    ['0,500', 'unreadable'],
    ['12,500.50', 12500.5],
    ['450.50', 450.5],
    ['0', 0],
    ['', 'empty'],
    ['  ', 'empty'],
    ['1,50', 'unreadable'],
    ['1.000', 'unreadable'],
    ['50.555', 'unreadable'],
    ['KSh.500', 500],
    ['1,500.00', 1500],
    ['9999999999999.99', 9999999999999.99],
    ['99999999999999.99', 'unreadable'],
    ['-5', 'unreadable'],
    ['5 goats', 'unreadable'],
    ['KSh', 'unreadable'],
  ])('reads the amount "%s" as %s', (text, value) => expect(readAmount(text)).toBe(value));

  // Amounts stop at two decimals, quantities at three: '38.275' passes and '38.2755' does not.
  // Units are dropped, but '2k' is refused and not read as 2.
  it('keeps three decimals of what is measured', () =>
    expect(
      ['38.275', '12.5 %', '12.5 km', '1,200.5', '2k', '38.2755', '1234567890123456'].map(text =>
        readQuantity(text),
      ),
    ).toEqual([38.275, 12.5, 12.5, 1200.5, 'unreadable', 'unreadable', 'unreadable']));

  it('reads whole numbers, times and days, and nothing that is none', () => {
    // '1,500.00' counts as whole because its decimals are zero.
    expect(['12', '1,200', '1,500.00', '2.5', '1.000'].map(text => readWhole(text))).toEqual([
      12,
      1200,
      1500,
      'unreadable',
      'unreadable',
    ]);
    // The second argument stands in for an empty field.
    expect(readWhole('', 1)).toBe(1);
    // Times come back as 24 hours with two digits each, so '12 AM' is 00:00.
    expect(['7:05', '1930', '2.30 pm', '12 AM', '25:00', 'noon'].map(readTime)).toEqual([
      '07:05',
      '19:30',
      '14:30',
      '00:00',
      'unreadable',
      'unreadable',
    ]);
    // A day that the calendar lacks is refused and does not roll over into March.
    expect(['2027-1-5', '31/12/2026', '2027-02-30'].map(readDay)).toEqual([
      '2027-01-05',
      '2026-12-31',
      'unreadable',
    ]);
  });
});

it('writes money, counts, times and days, also missing ones', () => {
  // Cents are written only where there are some, and then with two digits.
  expect([money(1234567), money(undefined), money('450.5'), money(-250)]).toEqual([
    'KSh 1,234,567',
    'KSh 0',
    'KSh 450.50',
    'KSh -250',
  ]);
  // The sum is 0.30000000000000004 in floating point, and that tail must not be seen.
  expect([formatNumber(0.1 + 0.2), formatAmount(450.5), formatAmount('1500')]).toEqual([
    '0.3',
    '450.50',
    '1500',
  ]);
  expect([plural(1, 'car'), plural(undefined, 'car')]).toEqual(['1 car', '0 cars']);
  expect([formatTime(new Date(2027, 0, 1, 0, 5)), formatTime('')]).toEqual(['00:05', '']);
  expect([addDays('2026-12-31', 1), daysBetween('2026-12-31', '2027-01-02')]).toEqual([
    '2027-01-01',
    2,
  ]);
});

it('reads no day or time into a text that holds none', () => {
  // Text that is not in ISO form comes back untouched: 06/01/2027 could be a day in January or in
  // June.
  expect(
    ['06/01/2027', 'Sat, Jan 2', '2027-01-02', '2027-01-02T09:00:00'].map(day => formatDay(day)),
  ).toEqual(['06/01/2027', 'Sat, Jan 2', 'Sat 2 Jan', 'Sat 2 Jan']);
  expect(['31/12/2026 07:05', '2027-01-02', '2027-01-02T07:05:00', ''].map(formatMoment)).toEqual([
    '31/12/2026 07:05',
    'Sat 2 Jan',
    'Sat 2 Jan 07:05',
    '—',
  ]);
  expect(['9:05 AM', '2027-01-02', '2027-01-02T07:05:00'].map(formatTime)).toEqual([
    '9:05 AM',
    '2027-01-02',
    '07:05',
  ]);
});

it('loses no half cent', () => {
  // On paper the first two are 74.015 and 16.665. A binary fraction may hold such a value a hair
  // too low, and the half cent must still go up.
  expect([1.13 * 65.5, 0.5 * 33.33, 3 * 33.3, 123456789.115].map(cents)).toEqual([
    74.02, 16.67, 99.9, 123456789.12,
  ]);
});

it('makes a theme from one accent', () => {
  // Each channel is halved: C5 is 197, half of it is 98.5, and that rounds up to 99, which is 63
  // in hex.
  expect(mix('#22C55E', 50, '#000000')).toBe('#11632F');
  expect(makeTheme()).toMatchObject({ p50: '#F0FBF4', p500: '#3DCC71', p700: '#1CA24D' });
  expect(makeTheme('dark')).toMatchObject({ p50: '#143535', p700: '#8CE1AB', warnBg: '#32322D' });
  expect(makeTheme('dark', undefined, 'grey').p50).toBe('#0C2015');
  expect([tone(makeTheme(), '#b91c1c'), tone(makeTheme())]).toEqual(['#b91c1c', undefined]);
});

it('says good news in green, whatever the colour of the app', () => {
  // The accent is red here, while the expected greens are the `p700` of the default theme in each
  // mode.
  for (const [mode, green] of [
    ['light', '#1CA24D'],
    ['dark', '#8CE1AB'],
  ])
    expect(tone(makeTheme(mode, '#B91C1C'), 'good')).toBe(green);
});
