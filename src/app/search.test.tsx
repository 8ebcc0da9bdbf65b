/*
 * Types a search into the menu of the frame and expects the list behind it to be filtered, then
 * empties the list's own field and expects the full list back. Each case names one entry that
 * matches and one that does not.
 */
import { screen } from '@testing-library/react-native';
import { connect, signIn } from '../testing/line';
import { draw, press, type } from '../testing/screen';
import { Kinds } from './kinds';

it.each([
  {
    business: 'dairy',
    label: 'Search a farmer',
    ownLabel: 'Search by name, number, or phone',
    text: 'wambui',
    found: 'Grace Wambui',
    other: 'Peter Njoroge',
  },
  {
    business: 'laundry',
    label: 'Search a ticket or customer',
    text: 'wairimu',
    found: 'Ann Wairimu',
    other: 'Joseph Kiprop',
  },
  {
    business: 'carwash',
    label: 'Search a number plate',
    text: 'kmfb',
    found: 'KMFB 221K',
    other: 'KDA 558T',
  },
])('$label: typed in the frame, it is found in the list', async test => {
  // Only the dairy list words its field differently; for the others both fields share one label.
  const { business, label, ownLabel = label, text, found, other } = test;
  const line = connect();
  await draw(line, <Kinds me={signIn(line, business)} onSignOut={() => {}} />);
  await press(line, 'Menu');
  await type(line, label, text);
  expect(screen.getAllByText(found).length).toBeGreaterThan(0);
  expect(screen.queryByText(other)).toBeNull();
  await press(line, 'Close menu');
  // The list has a field of its own for the same search.
  await type(line, ownLabel, '');
  // This is a check in itself: getAllByText throws when nothing matches, so the test fails if the
  // other entry stays hidden.
  screen.getAllByText(other);
});
