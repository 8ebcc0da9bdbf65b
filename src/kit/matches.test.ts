/*
 * Tries `matches` on typed and stored texts: spacing and signs, the ways to write a Kenyan phone
 * number, and names in part or out of order.
 */
import { matches } from './matches';

// '+254 700-400-111' is also compared as 0700400111, with the country code turned into 0. Only a
// search with a letter in it is split into words, so '0700 111' does not fit a number that holds
// both parts.
it.each([
  ['#1161', '1161', true],
  ['1161', 'LD-#1161', true],
  ['KDA512B', 'KDA 512B', true],
  ['kda 512b', 'KDA512B', true],
  ['0700400111', '0700 400 111', true],
  ['0700400111', '+254700400111', true],
  ['0700 400', '254 700 400 111', true],
  ['+254 700-400-111', '0700400111', true],
  ['+254 7', '0700 400 111', true],
  ['254700400111', '0700 400 111', true],
  ['700400', '+254700400111', true],
  ['254', '1254', true],
  ['2541', '2541', true],
  ['2541', '0111 222 333', false],
  ['254', '0700 400 111', false],
  ['ann w', 'Joan Wairimu', false],
  ['ann w', 'Ann Wairimu', true],
  [' ', 'Ann Wairimu', true],
  ['ann', undefined, false],
  ['Mary Kamau', 'Mary Wanjiru Kamau', true],
  ['kamau mary', 'Mary Wanjiru Kamau', true],
  ['mary otieno', 'Mary Wanjiru Kamau', false],
  ['ndungu', "James Ndung'u", true],
  ['Ndung’u', 'James Ndungu', true],
  ['0700 111', '0700 400 111', false],
])('"%s" in "%s": %s', (typed, text, found) => expect(matches(typed, text)).toBe(found));

it('finds a person by name and number at once', () => {
  const found = (typed: string) => matches(typed, 'Mary Wanjiru Kamau', '+254 700 400 111');
  // Each word may be found in a different text, but none may be missing: 0711 is in neither.
  expect(['kamau 0700', '0700 400 mary', 'kamau 0711'].map(found)).toEqual([true, true, false]);
});
