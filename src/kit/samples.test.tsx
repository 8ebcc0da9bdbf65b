/*
 * Checks how loose records turn into rows, bars and lines, first as plain values and then drawn.
 * The early tests call the converters directly and compare the named fields alone, because
 * toMatchObject passes over the others. The last two draw a whole record through Blocks on a test
 * line, where each spec entry gives the kind, the key and at times a caption.
 */
import { screen } from '@testing-library/react-native';
import { connect } from '../testing/line';
import { draw, shown } from '../testing/screen';
import { Blocks, demoBar, demoLine, demoRow } from './samples';

describe('a loose record as a row', () => {
  it.each([
    ['an amount of 0 shows', { name: 'A', amount: 0 }, { right: '0' }],
    ['an empty amount gives way', { name: 'A', amount: '', amt: 5 }, { right: '5' }],
    ['a time leads', { k: 'Tea', t: '10:00' }, { title: 'Tea', lead: '10:00' }],
    ['a time alone is the title', { t: '10:00' }, { title: '10:00', lead: undefined }],
    [
      'who did what joins',
      { name: 'A', svc: 'Cut', who: 'Ann', meta: 'x', when: 'now' },
      { lines: ['Cut · Ann · now'] },
    ],
    ['who is not said twice', { who: 'Ann', svc: 'Cut', meta: 'x' }, { lines: ['x'] }],
    ['a rate needs a person', { name: 'A', rate: '10%' }, { lines: [''] }],
    ['low is a warning before it is good', { low: 1, strong: 1, v: 2 }, { rightTone: 'warn' }],
    [
      'an alarm colour of its own wins',
      { low: 1, gapInk: '#111111', v: 2 },
      { rightTone: '#111111' },
    ],
  ])('%s', (_, row, expected) => expect(demoRow(row)).toMatchObject(expected));

  // A list inside toMatchObject must match in length, so the single line also proves that until
  // adds nothing.
  it('in the short form has no leading column and joins who to the service', () => {
    const row = demoRow({ who: 'Ann', svc: 'Cut', t: '10:00', until: 'noon' }, { short: true });
    expect(row).toMatchObject({ title: 'Ann', lead: undefined, lines: ['Cut · Ann'] });
  });
});

// A plain value of 5 leaves the share at 0, while a w of '40%' becomes the number 40.
it('fills a bar only when told how far, and makes strong lines heavy', () => {
  expect(demoBar({ k: 'Soap', v: 5 })).toMatchObject({ share: 0 });
  expect(demoBar({ k: 'Soap', w: '40%' })).toMatchObject({ share: 40 });
  expect([demoLine({ weight: '800' }).strong, demoLine({ weight: '700' }).strong]).toEqual([
    true,
    false,
  ]);
});

// The key none is in the spec but its list is empty, so its caption must stay away too. A number
// under countNote is not drawn, yet seats shows its 40 because notes names it.
it('draws the blocks of a record that hold something, and its notes', async () => {
  const data = {
    figures: [{ k: 'Cars', v: 12 }],
    none: [],
    decisions: ['Order soap', { t: 'Pay rent' }],
    closingNote: 'Counted by hand',
    countNote: 7,
    asOf: 'As of noon',
    seats: 40,
  };
  await draw(
    connect(),
    <Blocks
      data={data}
      notes={['seats', 'closingNote']}
      spec={[
        ['stats', 'figures'],
        ['rows', 'none', 'Nothing'],
        ['alerts', 'decisions'],
      ]}
    />,
  );
  for (const text of [
    'Cars',
    'Needs a decision',
    'Pay rent',
    'Counted by hand',
    'As of noon',
    '40',
  ])
    screen.getByText(text);
  expect(screen.queryByText('Nothing')).toBeNull();
  expect(screen.queryByText('7')).toBeNull();
});

// The exact text also proves that no caption is drawn above the two rows.
it('draws alerts as rows in the apps that have no alert box', async () => {
  const data = { decisions: ['Order soap', { t: 'Pay rent' }] };
  await draw(connect(), <Blocks dialect="laundry" data={data} spec={[['alerts', 'decisions']]} />);
  expect(shown()).toBe('Order soap Pay rent');
});
