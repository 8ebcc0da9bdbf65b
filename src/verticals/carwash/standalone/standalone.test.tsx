/*
 * Runs the standalone carwash screens against a pretend office and checks that the money agrees
 * from one screen to the next. A test opens a screen, gets back a `line`, and passes that line to
 * later `open` calls so that they work on the same books. `figure` reads amounts off the rendered
 * text, and `line.to` gives what was sent to a path. Most checks compare a figure before and after
 * an action, so they don't depend on the opening totals. Two tables of cases cover the shift count
 * and the various shapes of answers.
 */
import { screen } from '@testing-library/react-native';
import { sum } from '../../../kit';
import { connect } from '../../../testing/line';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { carwashSettle } from '../calls';
import { app } from './app';
import { carwashStandaloneOwed, carwashStandaloneVariance } from './calls';

walk('carwash', app.screens);

/**
 * Leaving out `line` in the options starts afresh; passing the one from an earlier `open` keeps
 * what that test has done so far.
 */
const open = (key: string, options = {}) => openScreen('carwash', app.screens, key, options);

/** The first shillings that the screen shows after a label. */
function figure(label: string) {
  // No digit may stand between the label and "KSh", so an amount that belongs to a later label
  // isn't picked up across another number. "KSh 1,250.50" gives 1250.5 once the commas are gone.
  // The label goes into the pattern as it is, so signs such as brackets in it would act as pattern
  // signs. A missing amount throws with the whole screen text, which tells more than a failed
  // comparison with NaN.
  const [, digits] = new RegExp(`${label}\\D*? KSh ([\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No amount after "${label}" in: ${shown()}`);
  return Number(digits.replace(/,/g, ''));
}

// The report is read first, because the books already hold washes: a full wash costs 500, so the
// figure must rise by exactly that. The same wash must then stand in the queue under its plate.
it('records a wash, which the reports count and the queue holds', async () => {
  const { line } = await open('reports');
  const sold = figure('Full wash');
  await open('record', { line });
  await type(line, 'Number plate', 'KDZ 900X');
  for (const choice of [/^Full wash/, 'Paid', 'Kevin Mutua', 'Record it'])
    await press(line, choice);
  screen.getByText('Today’s jobs');
  await open('reports', { line });
  expect(figure('Full wash')).toBe(sold + 500);
  await open('queue', { line });
  screen.getByText('KDZ 900X');
});

// A recorded wash keeps the price it was sold at. Were the board worked out from the current price
// list, raising the full wash to 1,500 would lift "On the board" too. The check on the request
// also shows that the typed "1,500" goes out as the number 1500.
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

// The text before "Cars on the ground" is cut off, since stage names may also occur above it.
// "Start" takes the waiting car to being washed and no further, and the request carries the id
// alone, without naming a stage. "Collected" takes the ready car off the list.
it('moves one car by one stage at a press', async () => {
  const { line } = await open('queue');
  const cars = () => shown().replace(/.*Cars on the ground/, '');
  expect(cars()).toMatch(/Ready to collect.*Being washed.*Waiting/);
  await press(line, 'Start');
  expect(cars()).toMatch(/Ready to collect.*Being washed.*Being washed/);
  expect(line.to('/carwash/queue/advance')).toEqual([{ id: 1 }]);
  await press(line, 'Collected');
  expect(cars()).not.toContain('Ready to collect');
});

// The gap is the drawer less the cash that the app expects: 200 over reads "+KSh 200", 300 short
// reads "−KSh 300". An even count has no "More" or "Less", so its word is empty and that check is
// skipped. The request holds the count and not the difference. Closing brings the expected cash to
// 0 for the next shift.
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
  expect(line.to('/carwash/shift/close')).toEqual([{ counted: cash + gap }]);

  await open('shift', { line });
  expect(figure('Cash the app says')).toBe(0);
});

// Cash taken between the evening count and midnight must not fall between two shifts. The clock is
// set a second ahead so that the payment surely comes after the close, then moved on by 86,400,000
// ms, which is one day. The 500 must be there in the morning.
it('counts in the morning what was paid after the evening count', async () => {
  const { line } = await open('shift');
  await type(line, 'Count the drawer', String(figure('Cash the app says')));
  await press(line, 'Close the shift');
  // These stay real because the screens and the test library wait on them; with them faked, the
  // awaited steps could hang. The date is what the test needs to move.
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  jest.useFakeTimers({ now: Date.now() + 1000, doNotFake: [...doNotFake] });
  await carwashSettle({ id: 1, method: 'cash' });
  jest.setSystemTime(Date.now() + 86_400_000);
  await open('shift', { line });
  // Real time comes back before the check, so a failed check can't leave the later tests with a
  // faked clock.
  jest.useRealTimers();
  expect(figure('Cash the app says')).toBe(500);
});

// A lost answer leaves it unknown whether the close went through. The typed count must survive the
// error, and a second press must ask first: the log still holds one request after both presses, so
// the second has not gone out.
it('keeps the count when the answer got lost, and says so before it goes again', async () => {
  const { line } = await open('shift');
  await type(line, 'Count the drawer', '3000');
  line.deaf = true;
  await press(line, 'Close the shift');
  screen.getByText(/^No connection/);
  await press(line, 'OK');
  line.deaf = false;
  expect(screen.getByLabelText('Count the drawer').props.value).toBe('3000');
  await press(line, 'Close the shift');
  screen.getByText('Send it again?');
  expect(line.to('/carwash/shift/close')).toHaveLength(1);
});

// Follows one payment of 500 through four screens. What is owed falls by 500 on `owed` and
// `profit`, the drawer rises by 500, and on `money` collected plus still owed equals the board
// both before and after. A refused payment must change nothing, so it is tried first. The search
// finds "KCA 123A" from "kca123a", whatever the case and spaces.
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
  await press(line, 'OK');
  expect(figure('Owed to you')).toBe(owed);
  line.trouble = undefined;
  await press(line, 'Mark paid');
  screen.getByText('KCA 123A paid');
  screen.getByText('KSh 500 in cash');
  expect(line.to('/carwash/settle').at(-1)).toEqual({ id: 1, method: 'cash' });
  expect(figure('Owed to you')).toBe(owed - 500);
  await open('profit', { line });
  expect(figure('Owed to you — credit customers')).toBe(owed - 500);
  await open('money', { line });
  expect(figure('Collected today') + figure('Still owed')).toBe(figure('On the board'));
  expect(figure('Still owed')).toBe(300);
  await open('shift', { line });
  expect(figure('Cash the app says')).toBe(drawer + 500);
});

// Money counts on the day it comes in, not on the day of the wash. The last row of `by_day` is
// read as today, and the last wash on the owed list serves as the old debt. The final check holds
// that figure against the one on the `money` screen.
it('counts an old debt as money of the day on which it is paid', async () => {
  const { line } = await open('owed');
  const today = async () => (await carwashStandaloneVariance({ days: 7 })).by_day.at(-1)?.collected;
  const before = await today();
  const { washes } = await carwashStandaloneOwed();
  const old = washes.at(-1);
  await carwashSettle({ id: old?.id ?? 0, method: 'cash' });
  expect(await today()).toBe((before ?? 0) + (old?.amount ?? 0));
  await open('money', { line });
  expect(figure('Collected today')).toBe(await today());
});

// Both breakdowns have to meet the same total, or the screen would show a sum that its own rows
// contradict. The summary and the person carry opposite signs: a `diff` of 200 shows as "−KSh 200"
// beside the name.
it('adds the people and the days of the variance up to its sums', async () => {
  await open('variance');
  const { per_person, by_day, summary } = await carwashStandaloneVariance({ days: 7 });
  expect(sum(per_person, person => person.handed)).toBe(summary?.collected);
  expect(sum(by_day, ({ collected }) => collected)).toBe(summary?.collected);
  expect(sum(per_person, person => person.board)).toBe(summary?.board);
  // The board is above what was handed over, and so the person is below it.
  expect(summary?.diff).toBe(200);
  screen.getByText('Worth a conversation');
  screen.getByText('−KSh 200');
  screen.getByText('Clear');
});

/**
 * The two rows use different names for the same things: `service_name` and `price` in one,
 * `service` and `amount` in the other. Read properly they come to 900 + 100 = 1,000, the sum
 * expected on `owed` and `accounts`.
 */
const WASHES = [
  { id: 7, plate: 'KAA 1A', service_name: 'Wax', attendant_name: 'Amina', price: 900 },
  { id: 8, plate: 'KBB 2B', service: 'Wax', amount: 100, payment_status: 'mpesa' },
];

// The expected texts are patterns, with `.*` skipping what doesn't matter. The `customers` case
// sends both washes twice, four rows with two ids, and expects 2 customers with one wash each, so
// a repeated id must count once. In the variance case 4,300 handed over against 5,000 gives the
// person −700.
it.each([
  ['today', 'standalone/today', WASHES, 'Cars today 2 .*KAA 1A Wax · Amina KSh 900 Not paid'],
  ['money', 'standalone/day', { total_collected: 700, cars: 2 }, 'KSh 700 0 of 2 cars paid'],
  ['owed', 'owed', WASHES, 'Owed to you KSh 1,000 2 cars .*KAA 1A Wax · Amina KSh 900'],
  ['accounts', 'owed', WASHES, 'On account KSh 1,000 Overdue .*KAA 1A KSh 900 Current'],
  ['accounts', 'owed', { corporate: [{ company: 'Sacco', owed: 50 }] }, 'Sacco KSh 50'],
  ['customers', 'customers', { washes: [...WASHES, ...WASHES] }, 'record 2 .*KAA 1A 1 wash'],
  ['retention', 'retention', { retention: { repeat: 3, lapsed: WASHES } }, 'month 3 .*coming 2'],
  [
    'variance',
    'variance',
    {
      expected: 5000,
      collected: 4300,
      variance: 700,
      staff: [{ name: 'Kevin', collected: 4300, board: 5000 }],
      days: [{ k: 'Mon', v: 4300 }],
    },
    'KSh 5,000 .*KSh 4,300 .*KSh 700 Worth .*Kevin .*KSh 4,300 −KSh 700 .*Mon KSh 4,300',
  ],
  [
    'dashboard',
    'dashboard',
    { queue: [{ plate: 'KAA 1A', svc: 'Wax', who: 'Amina' }] },
    'Wax · Am',
  ],
  ['crew', 'crew', [{ name: 'Kevin', pay_owed: 80, brought_in: 400, rate: 20 }], '400 .*20% .*80'],
  ['commission', 'commission', [{ name: 'Kevin', rate: 0 }], 'Standard rate .*Kevin 0%'],
  ['my-jobs', 'my/jobs', [{ plate: 'KAA 1A', my_commission: 60, status: 'Later' }], '60 Later'],
  ['my-pay', 'my/pay', { summary: { rules: [{ k: 'Wax', v: 'Fixed' }] } }, 'Wax Fixed'],
  ['audit', 'audit', { corrections: [{ changed_by: 'Mary', time: '9:10' }] }, 'Mary · 9:10'],
  ['settings', 'settings', { settings: { location: 'Thika' } }, 'Thika'],
  ['classes', 'classes', [{ id: 1, name: 'Bus', mult: 3, note: 'Matatu' }], 'Bus Matatu ×3'],
])('reads "%s" from whatever names the office gives to %s', async (key, path, answer, text) => {
  // The fixed answer goes to the front so that it is met before the usual one for that path, and
  // it has to be in place before the screen opens and loads.
  const line = connect();
  line.business('carwash').answers.unshift({ path: `/carwash/${path}`, run: () => answer });
  await open(key, { line });
  expect(shown()).toMatch(new RegExp(text));
});

// The week's answer brings the average of 450 but no hours, so the "07:00 4 cars" has to come from
// the day's answer. Neither answer alone would fill the report.
it('fills the reports from the day where the week lacks something', async () => {
  const line = connect();
  line
    .business('carwash')
    .answers.unshift(
      { path: '/carwash/standalone/day', run: () => ({ by_hour: [{ k: '07:00', count: 4 }] }) },
      { path: '/carwash/standalone/week', run: () => ({ avg_ticket: 450 }) },
    );
  await open('reports', { line });
  expect(shown()).toMatch(/KSh 450 .*07:00 4 cars/);
});

// "Today" is pressed for both readings, so the two figures cover the same period. The typed
// "1,250.50" is sent as 1250.5, and an untouched note goes along as empty text.
it('takes a recorded expense off the profit of the day', async () => {
  const { line } = await open('profit');
  await press(line, 'Today');
  const before = figure('Other expenses');
  await open('expenses', { line });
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

// The key is compared together with the outcome, so a failure names the screen; a bare true
// against false would not say which round of the loop broke.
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

// The checkbox is looked up anew at each call, because the second `open` renders another screen.
// Finding it ticked there shows that the answer is kept with the business and not just in the
// first screen's own state.
it('remembers what the owner agreed to', async () => {
  const lender = () => screen.getByRole('checkbox', { name: /^Showing a lender/ });
  const { line } = await open('datause');
  expect(lender()).not.toBeChecked();
  await press(line, /^Showing a lender/);
  await open('datause', { line });
  expect(lender()).toBeChecked();
});
