/*
 * Checks what becomes of choices, lists and charts when there are many entries or two people share
 * a name. Each case draws a component on a line from `connect`, presses or types where needed, and
 * looks at what is on the screen.
 */
import { screen } from '@testing-library/react-native';
import { useState } from 'react';
import { connect } from '../testing/line';
import { draw, press, shown, type } from '../testing/screen';
import { Bars } from './blocks';
import { Choices, choicesOf, Picker, Ticks } from './choices';
import { RecordList } from './recordList';

/** What the screens of a business show once it has grown. */

const CREW = Array.from({ length: 60 }, (_, i) => ({ id: i + 1, name: `Stylist ${i + 1}` }));
/**
 * Two share a name and the third does not, so one list shows both when a phone is added and when
 * it is left out.
 */
const MARYS = [
  { id: 1, name: 'Mary Wanjiru', phone: '0722000001' },
  { id: 2, name: 'Mary Wanjiru', phone: '0722000002' },
  { id: 3, name: 'John Otieno', phone: '0722000003' },
];

/**
 * Keeps the choice in state, so that a press comes back as `value`.
 */
function Form() {
  const [who, choose] = useState<number>();
  return <Choices label="Stylist" options={choicesOf(CREW)} value={who} onChange={choose} />;
}

it('finds one of 60 by typing, and offers them from then on', async () => {
  const line = connect();
  await draw(line, <Form />);
  expect(screen.getAllByRole('radio')).toHaveLength(12);
  await type(line, 'Search: Stylist', '47');
  await press(line, 'Stylist 47');
  // This one can be pressed again although the search was for 47: the choice before it ended the
  // search.
  await press(line, 'Stylist 3');
  // No longer chosen and far down the list, it is still on offer.
  screen.getByText('Stylist 47');
  // It takes one of the twelve places, so 60 less 12 are left to find.
  screen.getByText('48 more: type to find them');
});

it.each([
  ['Picker', () => <Picker label="Who" options={choicesOf(MARYS)} value={2} onChange={() => {}} />],
  ['Ticks', () => <Ticks label="Who" options={choicesOf(MARYS)} value={[]} onChange={() => {}} />],
  [
    'Choices',
    () => <Choices label="Who" options={choicesOf(MARYS)} value={1} onChange={() => {}} />,
  ],
  [
    'RecordList',
    () => (
      <RecordList
        title="Who owes"
        load={{ data: MARYS, waiting: false, reload: async () => true }}
        row={({ id, name }) => ({ key: id, title: `${name} owes KSh 500` })}
      />
    ),
  ],
])('tells namesakes apart by phone, and only them: %s', async (_, Form) => {
  await draw(connect(), <Form />);
  // This phone belongs to the second Mary; nobody shares the name of the third person, so his
  // stays away.
  expect(shown()).toContain('0722000002');
  expect(shown()).not.toContain('0722000003');
});

it('draws the longest of many bars, and the others when asked', async () => {
  const line = connect();
  const bars = CREW.map(({ id, name }) => ({ label: name, value: id, amount: id }));
  await draw(line, <Bars bars={bars} />);
  // Amounts equal the ids, so the twelve longest are 49 to 60, and the first stylist appears only
  // after the press.
  expect(screen.getAllByText(/^Stylist/)).toHaveLength(12);
  screen.getByText('Stylist 60');
  await press(line, 'Show all 60');
  screen.getByText('Stylist 1');
});
