import { screen } from '@testing-library/react-native';
import { sum } from '../../../kit';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { app } from './app';
import {
  carwashOwed,
  carwashServiceSave,
  carwashSettle,
  carwashVariance,
  plateOf,
  priceOf,
} from './calls';

walk('carwash', app.screens);

const open = (key: string, options = {}) => openScreen('carwash', app.screens, key, options);

/** The first shillings that the screen shows after a label. */
function figure(label: string) {
  const [, digits] = new RegExp(`${label}\\D*? KSh ([\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No amount after "${label}" in: ${shown()}`);
  return Number(digits.replace(/,/g, ''));
}

it.each([
  [400, 1, 400],
  [1200, 1.4, 1680],
  [400, 2.2, 880],
  [600, 2.2, 1320],
  [30, 1.15, 35],
  [400, undefined, 400],
])('prices a service of %s for a class of ×%s at %s', (price, multiplier, charged) => {
  expect(priceOf({ price }, { id: 1, name: '', multiplier })).toBe(charged);
});

it('charges a wash by service and vehicle, and puts the car into the queue', async () => {
  const { line } = await open('reports');
  const sold = figure('Full wash');
  await open('record', { line });
  await type(line, 'Number plate', ' kdz 900x ');
  await press(line, 'SUV / 4×4');
  await press(line, /^Full wash/);
  await press(line, 'Kevin Mutua');
  await press(line, 'Cash');
  await press(line, 'Record it');
  screen.getByText('KDZ 900X recorded');
  screen.getByText('KSh 700. It is in the queue.');
  expect(line.to('/carwash/standalone/record')).toMatchObject([
    { plate: 'KDZ 900X', service_id: 1, class_id: 3, attendant_id: 4, payment_status: 'cash' },
  ]);
  await open('reports', { line });
  expect(figure('Full wash')).toBe(sold + 700);
  await open('queue', { line });
  screen.getByText('KDZ 900X');
});

it('sells at the new price once it has been changed, without being opened again', async () => {
  const { line } = await open('record');
  const wash = async (price: string) => {
    await type(line, 'Number plate', 'KDZ 900X');
    for (const choice of ['SUV / 4×4', `Full wash, ${price}`, 'Kevin Mutua', 'Cash'])
      await press(line, choice);
  };
  await wash('KSh 700');
  await carwashServiceSave({ id: 1, name: 'Full wash', base_price: 1000 });
  await press(line, 'Record it');
  await wash('KSh 1,400');
});

it('knows a car however its plate is typed', async () => {
  const { line } = await open('accounts');
  const owed = figure('On account');
  await open('record', { line });
  await type(line, 'Number plate', 'kdk318q');
  await press(line, 'SUV / 4×4');
  await press(line, /^Exterior/);
  await press(line, 'Kevin Mutua');
  await press(line, 'Not paid');
  await press(line, 'Record it');
  await open('accounts', { line });
  expect(figure('On account')).toBe(owed + 420);
});

it.each([
  ['kmfb 221k', 'KMFB 221K'],
  [' KDA-558-T ', 'KDA 558T'],
  ['zc1234', 'ZC 1234'],
  ['12 cd 34 k', '12 CD 34 K'],
])('writes the plate "%s" as %s', (typed, plate) => {
  expect(plateOf(typed)).toBe(plate);
});

it('keeps what a wash cost when the price list changes', async () => {
  const { line } = await open('money');
  const board = figure('On the board');
  await open('services', { line });
  await press(line, 'Full wash');
  await type(line, 'Base price (KSh)', '1,500');
  await press(line, 'Save');
  expect(line.to('/carwash/service/save')).toEqual([
    { id: 1, name: 'Full wash', base_price: 1500 },
  ]);
  screen.getByText('KSh 1,500');
  await open('money', { line });
  expect(figure('On the board')).toBe(board);
});

it('moves one car by one stage at a press, and never one that somebody else moved', async () => {
  const { line } = await open('queue');
  const cars = () => shown().replace(/.*Cars on the ground/, '');
  expect(cars()).toMatch(/Ready to collect.*Being washed.*Waiting/);
  await press(line, 'Start');
  expect(cars()).toMatch(/Ready to collect.*Being washed.*Being washed/);
  expect(line.to('/carwash/queue/advance')).toEqual([{ id: 1, status: 'waiting' }]);

  // Another phone was quicker.
  const other = line.office.businesses.find(({ slug }) => slug === 'carwash');
  const advance = other?.answers.find(({ path }) => path === '/carwash/queue/advance');
  advance?.run({ id: 1, status: 'in_progress' } as never, other?.staff[0] as never);
  await press(line, 'Mark done');
  screen.getByText('KCA 123A was moved on already');
  await press(line, 'OK');
  expect(cars()).toMatch(/Ready to collect.*Being washed.*Ready to collect/);
});

it.each([
  [0, '', 'Level', 'Level — nothing to explain.'],
  [200, 'More', '+KSh 200', 'Difference recorded.'],
  [-300, 'Less', '−KSh 300', 'Difference recorded.'],
])('closes a shift with %s in the drawer beside the cash', async (gap, word, value, outcome) => {
  const { line } = await open('shift');
  const cash = figure('Cash the app says');
  await type(line, 'Count the drawer', (cash + gap).toLocaleString('en-KE'));
  screen.getByText(value);
  if (word) screen.getByText(`${word} in the drawer than the app says`);
  await press(line, 'Close the shift');
  screen.getByText(`Shift closed. ${outcome}`);
  screen.getByText(value);
  expect(line.to('/carwash/shift/close')).toEqual([{ counted: cash + gap, expected: cash }]);

  await open('shift', { line });
  expect(figure('Cash the app says')).toBe(0);
  await type(line, 'Count the drawer', String(cash));
  await press(line, 'Close the shift');
  screen.getByText('This shift is closed already');
});

it('counts in the morning what was paid after the evening count', async () => {
  const { line } = await open('shift');
  await type(line, 'Count the drawer', String(figure('Cash the app says')));
  await press(line, 'Close the shift');
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  jest.useFakeTimers({ now: Date.now() + 1000, doNotFake: [...doNotFake] });
  await carwashSettle({ id: 1, method: 'cash' });
  jest.setSystemTime(Date.now() + 86_400_000);
  await open('shift', { line });
  jest.useRealTimers();
  expect(figure('Cash the app says')).toBe(500);
});

it('leaves the shift open when cash came in while it was counted', async () => {
  const { line } = await open('shift');
  await type(line, 'Count the drawer', '700');
  await carwashSettle({ id: 1, method: 'cash' });
  await press(line, 'Close the shift');
  screen.getByText('The app says KSh 1,200 by now. Count again.');
  await press(line, 'OK');
  expect(shown()).not.toContain('Shift closed');
  screen.getByText('−KSh 500');
});

it("holds no count against the next shift's drawer when the answer got lost", async () => {
  const { line } = await open('shift');
  await type(line, 'Count the drawer', '3000');
  line.deaf = true;
  await press(line, 'Close the shift');
  screen.getByText(/^No connection/);
  expect(screen.getByLabelText('Count the drawer').props.value).toBe('');
});

it('takes a settled wash off what is owed, on every screen', async () => {
  const { line } = await open('owed');
  const owed = figure('Owed to you');
  await open('shift', { line });
  const drawer = figure('Cash the app says');
  await open('money', { line });
  expect(figure('Collected today') + figure('Still owed')).toBe(figure('On the board'));

  await open('owed', { line });
  await type(line, 'Search a number plate', 'kca123a');
  line.trouble = 'refusal';
  await press(line, 'Mark paid');
  await press(line, 'M-Pesa');
  await press(line, 'OK');
  expect(figure('Owed to you')).toBe(owed);
  line.trouble = undefined;
  await press(line, 'M-Pesa');
  screen.getByText('KCA 123A paid');
  screen.getByText('KSh 500 by M-Pesa');
  expect(figure('Owed to you')).toBe(owed - 500);
  await open('profit', { line });
  expect(figure('Owed to you — credit customers')).toBe(owed - 500);
  await open('money', { line });
  expect(figure('Collected today') + figure('Still owed')).toBe(figure('On the board'));
  expect(figure('Still owed')).toBe(300);
  await open('shift', { line });
  expect(figure('Cash the app says')).toBe(drawer);
});

it('counts an old debt as money of the day on which it is paid', async () => {
  const { line } = await open('owed');
  const today = async () => (await carwashVariance({ days: 7 })).by_day.at(-1)?.collected;
  const before = await today();
  const { washes } = await carwashOwed();
  const old = washes.at(-1);
  await carwashSettle({ id: old?.id ?? 0, method: 'cash' });
  expect(await today()).toBe((before ?? 0) + (old?.amount ?? 0));
  await open('money', { line });
  expect(figure('Collected today')).toBe(await today());
});

it('adds the people and the days of the variance up to its sums', async () => {
  await open('variance');
  const { per_person, by_day, summary } = await carwashVariance({ days: 7 });
  expect(sum(per_person, person => person.handed)).toBe(summary.collected);
  expect(sum(by_day, ({ collected }) => collected)).toBe(summary.collected);
  expect(sum(per_person, person => person.board)).toBe(summary.board);
  // The board is above what was handed over, and so the person is below it.
  expect(summary.diff).toBe(200);
  screen.getByText('Worth a conversation');
  screen.getByText('−KSh 200');
  screen.getByText('Clear');
});

it('takes a recorded expense off the profit of the day', async () => {
  const { line } = await open('profit');
  await press(line, 'Today');
  const before = figure('Other expenses');
  await open('expenses', { line });
  await press(line, 'Record expense');
  await press(line, 'OK');
  await press(line, 'Water');
  await type(line, 'Amount (KSh)', '1,250.50');
  await press(line, 'Record expense');
  expect(line.to('/carwash/expense/save')).toEqual([
    { category: 'Water', amount: 1250.5, note: '' },
  ]);
  await open('profit', { line });
  await press(line, 'Today');
  expect(figure('Other expenses')).toBe(before + 1250.5);
});

it('shows the money to nobody but those whose work it is', async () => {
  for (const [key, person, allowed] of [
    ['shift', 2, true],
    ['profit', 2, false],
    ['owed', 3, false],
    ['my-jobs', 3, true],
  ] as const) {
    await open(key, { person });
    expect([key, !screen.queryByText('This screen is not yours')]).toEqual([key, allowed]);
  }
});

it('remembers what the owner agreed to', async () => {
  const lender = () => screen.getByRole('checkbox', { name: /^Showing a lender/ });
  const { line } = await open('datause');
  expect(lender()).not.toBeChecked();
  await press(line, /^Showing a lender/);
  await open('datause', { line });
  expect(lender()).toBeChecked();
});
