/*
 * Checks that a step from any day lands on the first day of the span reached, also across New
 * Year.
 */
import { spanFrom } from './format';

// Weeks begin on Monday: 2027-01-03 is a Sunday, so its week began in December. A month after 31
// January must not spill into March.
it.each([
  ['2027-01-01', 'day', -1, '2026-12-31'],
  ['2027-01-03', 'week', 0, '2026-12-28'],
  ['2027-01-04', 'week', 0, '2027-01-04'],
  ['2027-01-04', 'week', -1, '2026-12-28'],
  ['2027-01-31', 'month', 1, '2027-02-01'],
  ['2027-01-31', 'month', -1, '2026-12-01'],
  ['2027-06-30', 'quarter', 0, '2027-04-01'],
  ['2027-01-31', 'quarter', -1, '2026-10-01'],
  ['2027-06-30', 'year', 0, '2027-01-01'],
] as const)('from %s by %s, %i further, is %s', (day, span, steps, first) =>
  expect(spanFrom(day, span, steps)).toBe(first),
);
