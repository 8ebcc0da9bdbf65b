/*
 * Drives `EntryForm`, `Choices` and `useLoad` through whole screens, and checks what is shown and
 * what goes out to the server. The small screens below are opened by `open`, which sets up a line
 * with ready answers and hands it back. The tests type and press through that line, and
 * `line.to(path)` gives what was sent to a call. The lists behind `Paying` are shared by all tests
 * here, so the order of the tests counts for whoever uses them.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { call, listCall } from '../api/call';
import { connect } from '../testing/line';
import { openScreen, press, type, wait } from '../testing/screen';
import { Link } from './button';
import { Choices, choicesOf } from './choices';
import { EntryForm } from './entryForm';
import { type ScreenProps, section } from './frame/screens';
import { Page } from './page';
import { readOpen, useLoad } from './useLoad';

const spend = call<object>('/test/spend');
const getStaffNames = listCall<void, { id: number; name: string }>('/test/names');
/**
 * `cost` is for the business alone: staff get nothing for it, even where the answer holds it.
 */
const priced = call<void, { price: number; cost: number }>('/test/priced', {
  only: { business: ['cost'] },
});

/**
 * The fields mix the rules of `FieldSpec`, so a change to one shifts several expectations below.
 * Without `onClose` the form stays on its page and begins afresh after a save, which the first
 * test needs for its second entry.
 */
const Spending = ({ record }: { record?: object }) => (
  <Page title="Spending">
    <EntryForm
      record={record}
      fields={{
        what: { label: 'For what', options: ['fuel', 'other'], start: 'fuel' },
        which: { label: 'Which', need: 'Say for what', when: { what: 'other' } },
        amount: { label: 'Amount', kind: 'amount', need: 'Enter the amount' },
        left: { label: 'Left in the drawer', kind: 'amount', need: 'Count it', zero: true },
        by: { label: 'By', options: ['cash', 'bank'], start: 'cash', stays: true },
        tip: { label: 'Tip', kind: 'amount', ifEmpty: 20, start: 20, emptyIsUnset: true },
        cans: { label: 'Cans', kind: 'count', start: 39, ifEmpty: 0 },
        days: { label: 'Days', kind: 'whole', usual: 7 },
        day: { label: 'Day', kind: 'day' },
        note: { label: 'Note' },
      }}
      call={spend}
      button="Save"
      done={() => ['Spent']}
    />
  </Page>
);

/**
 * `Paying` reads both at each drawing. One test empties them, and nothing fills them again.
 */
let [people, sites] = [[{ id: 1, name: 'Ann' }], [{ id: 2, name: 'Karen' }]];

const Paying = ({ go }: ScreenProps) => (
  <Page title="Paying">
    <EntryForm
      fields={{
        who: { label: 'Who', options: choicesOf(people), need: 'Say who' },
        amount: { label: 'Amount', kind: 'amount' },
        site: {
          label: 'Site',
          options: [{ value: 0, label: 'None' }, ...choicesOf(sites)],
          start: 0,
        },
      }}
      call={spend}
      button="Save"
    />
    <Link label="Look" onPress={() => go('spend')} />
  </Page>
);

const Choosing = () => {
  const staff = useLoad(getStaffNames);
  return (
    <Page title="Who">
      <Choices label="Who" options={choicesOf(staff.data)} value={0} onChange={() => {}} />
    </Page>
  );
};

const Pricing = () => {
  const { data } = useLoad(priced);
  return (
    <Page title="Price">
      <Text>{`Sold at ${data?.price}, bought at ${data?.cost ?? '…'}`}</Text>
    </Page>
  );
};

/**
 * `record` reaches only `Spending`. `getStaffNames` gets no answer here: the last test needs a
 * list that has not come.
 */
async function open(record?: object, start = 'spend', person?: number) {
  const line = connect();
  line
    .business('carwash')
    .answers.push(
      { path: spend.path, run: () => ({ id: 1 }) },
      { path: priced.path, run: () => ({ price: 90, cost: 60 }) },
    );
  await openScreen(
    'carwash',
    section('Money', 'work', {
      spend: { title: 'Spending', screen: () => <Spending record={record} /> },
      paying: { title: 'Paying', screen: Paying },
      pricing: { title: 'Price', screen: Pricing },
      choosing: { title: 'Who', screen: Choosing },
    }),
    start,
    { line, person },
  );
  return line;
}

it('sends what the form shows, as what it means, and begins afresh', async () => {
  const line = await open();
  await type(line, 'Amount', '1,500');
  await type(line, 'Left in the drawer', '0');
  await type(line, 'Day', '5/1/2027');
  await type(line, 'Note', ' empty ');
  await press(line, 'bank');
  await press(line, 'Cans: one more');
  await press(line, 'Save');
  // `which` is absent, as it is asked only under "other". One press takes the cans from 39 to 40,
  // and the untouched `tip` and `days` go out as 20 and 7.
  const first = {
    what: 'fuel',
    amount: 1500,
    left: 0,
    by: 'bank',
    tip: 20,
    cans: 40,
    days: 7,
    day: '2027-01-05',
    note: 'empty',
  };
  expect(line.to(spend.path)).toEqual([first]);
  expect(screen.getByLabelText('Amount').props.value).toBe('');
  await press(line, 'other');
  await type(line, 'Which', 'Soap');
  await type(line, 'Amount', '80');
  await type(line, 'Left in the drawer', '20');
  await type(line, 'Tip', '0');
  await type(line, 'Days', '0');
  await press(line, 'Save');
  // `by` is still "bank" because it `stays`, while `cans` is back at 39. A typed 0 counts for
  // `tip`, but `usual` makes it mean "not set" for `days`, so 7 goes out. The empty `day` is
  // undefined, which `toEqual` takes as absent.
  expect(line.to(spend.path)[1]).toEqual({
    ...{
      what: 'other',
      which: 'Soap',
      amount: 80,
      left: 20,
      by: 'bank',
      tip: 0,
      cans: 39,
      days: 7,
      note: '',
    },
  });
});

// A needed amount takes 0 for nothing entered, unless it has `zero` as the drawer does. The last
// row holds a letter "o", and only has to stay unsent.
it.each([
  ['', '5', 'Enter the amount'],
  ['0', '5', 'Enter the amount'],
  ['80', '', 'Count it'],
  ['8o', '5', undefined],
])('does not send %j with %j in the drawer', async (amount, left, why) => {
  const line = await open();
  await type(line, 'Amount', amount);
  await type(line, 'Left in the drawer', left);
  await press(line, 'Save');
  if (why) screen.getByText(why);
  expect(line.to(spend.path)).toEqual([]);
});

it('sends what nobody touched as it came, but no "false" for an empty text', async () => {
  const line = await open({ note: false, day: '1 Feb 2020' });
  expect(screen.getByLabelText('Note').props.value).toBe('');
  await type(line, 'Amount', '80');
  await type(line, 'Left in the drawer', '0');
  await press(line, 'Save');
  // The day equals what the form began with, so `readSpec` hands it on without reading it.
  expect(line.to(spend.path)).toMatchObject([{ note: '', day: '1 Feb 2020' }]);
});

it('sends who was chosen and what was typed, also where the list of them does not come again', async () => {
  const line = await open({}, 'paying');
  await press(line, 'Ann');
  await press(line, 'Karen');
  await type(line, 'Amount', '500');
  await press(line, 'Look');
  // With no record left to choose from, `readSpec` takes the lists as not yet there and keeps 1
  // and 2. "None" has the value 0 and does not count as a record.
  people = sites = [];
  await press(line, '← Back');
  await press(line, 'Save');
  expect(line.to(spend.path)).toEqual([{ who: 1, amount: 500, site: 2 }]);
});

it('shows the usual value where the server stores a 0 for "not set", or a field is left at 0', async () => {
  // Only `tip` has `emptyIsUnset`, so its stored 0 gives way to 20 while that of `cans` stays.
  const line = await open({ tip: 0, cans: 0 });
  await type(line, 'Days', '0');
  fireEvent(screen.getByLabelText('Days'), 'blur');
  expect(['Tip', 'Cans', 'Days'].map(label => screen.getByLabelText(label).props.value)).toEqual([
    '20',
    '0',
    '7',
  ]);
});

it('keeps from staff what is not theirs, though the server sends it', async () => {
  await open({}, 'pricing', 3);
  screen.getByText('Sold at 90, bought at …');
  await open({}, 'pricing');
  screen.getByText('Sold at 90, bought at 60');
});

it('says what to do first where there is nothing to choose from, and nothing of a list that did not come', async () => {
  const line = await open({}, 'choosing');
  expect(screen.queryByText('None yet.')).toBeNull();
  // An empty list that did come is what brings up "None yet."; until then the data is missing, and
  // nothing is said.
  line.business('carwash').answers.push({ path: getStaffNames.path, run: () => [] });
  await act(readOpen);
  await wait(line, 0);
  screen.getByText('None yet.');
});
