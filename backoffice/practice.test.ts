/*
 * Checks that openOf spreads money over bills in order and that dayInMonth stays within a short
 * month.
 */
import { dayInMonth, openOf } from './practice';

test('money pays the oldest bill first, and what is paid leaves nothing open', () => {
  const bills = Array.from({ length: 4 }, (_, i) => ({ id: i + 1, amount: 2500.1 }));
  const openAfter = (money: number) => openOf(bills, money).map(({ open }) => open);

  expect(openAfter(10_000.4)).toEqual([0, 0, 0, 0]);
  // After the first bill 100 is left, so the second keeps 2400.1 open.
  expect(openAfter(2600.1)).toEqual([0, 2400.1, 2500.1, 2500.1]);
});

test.each([
  ['2027-02-01', 31, '2027-02-28'],
  ['2028-02-10', 30, '2028-02-29'],
  ['2027-01-31', 5, '2027-01-05'],
])('in the month of %s, day %i is %s', (month, date, day) => {
  expect(dayInMonth(month, date)).toBe(day);
});
