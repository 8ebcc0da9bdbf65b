/*
 * Runs the salon screens as a user would, by label and button, and checks both what is shown and
 * what was sent. Each test opens a screen and gets a `line`, whose `to(path)` lists the bodies
 * sent to that path. Passing the same `line` to a later `open` carries the work of one screen over
 * to the next. Figures are mostly compared with a reading taken before the action, so the tests
 * hold whatever amounts the demo data starts with.
 */
import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../../kit';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { salonDay, salonDiary } from '../desk/calls';
import { salonVouchers } from '../money/calls';
import { app } from './app';
import { salonStandaloneDrawer, salonStandaloneMyEarnings } from './calls';

walk('salon', app.screens);

/**
 * `options` takes the `line` of an earlier screen; without it a test starts on its own.
 */
const open = (key: string, options = {}) => openScreen('salon', app.screens, key, options);

/** The figure that the screen shows after a label. */
function figure(label: string) {
  // Reads the first number after the label, with or without "KES": "Variance KES -50" gives "-50",
  // and "Expected cash KES 1,500" gives "1,500". The label becomes part of the pattern, so
  // characters such as "(" or "?" in it would need escaping.
  const [, digits] = new RegExp(`${label} (?:KES )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  // Failing here names the label, where `Number(undefined)` would only give NaN in a later
  // comparison.
  if (!digits) throw new Error(`No figure after "${label}"`);
  // `Number` does not read thousands separators, so "1,500" has to become "1500" first.
  return Number(digits.replace(/,/g, ''));
}

/**
 * A function, so the date is worked out at the time of each use.
 */
const tomorrow = () => addDays(today(), 1);

// The tip goes to the stylist and stays out of what the salon collected: the day rises by 750 and
// not by 850. Net earnings rise by the tip of 100 plus 281.25, which is 37.5% of 750.
it('records a visit for who is signed in', async () => {
  const { line } = await open('checkout');
  // Both readings must be taken before the visit is recorded, as the expectations below are
  // differences from them.
  const [day, mine] = [await salonDay(), await salonStandaloneMyEarnings()];
  await press(line, 'Manicure, 45 min · KES 750');
  await type(line, 'Tip (KES)', '100');
  await press(line, 'Mpesa');
  await press(line, 'Record Visit');
  screen.getByText('Visit recorded successfully');
  expect(line.to('/salon/app/record')[0]).toMatchObject({
    client_name: '',
    stylist_id: null,
    payment_method: 'mpesa',
    tip: 100,
  });
  const [later, earned] = [await salonDay(), await salonStandaloneMyEarnings()];
  expect(later.total_collected).toBe(day.total_collected + 750);
  expect([earned.tips, earned.net]).toEqual([mine.tips + 100, mine.net + 100 + 281.25]);
});

// Four bookings for the same time succeed because each goes to another stylist.
it('books what was said with somebody who is free, until nobody is', async () => {
  const { line } = await open('book');
  const book = async (time: string) => {
    await type(line, 'Client name', 'Achieng Odera');
    await press(line, /^Cornrows/);
    await type(line, 'Date', tomorrow());
    await type(line, 'Time', time);
    await press(line, 'Book');
  };
  for (let chair = 0; chair < 4; chair++) await book('2:30 pm');
  // The typed "2:30 pm" must be sent as 14:30 in the 24-hour clock, together with the date.
  expect(line.to('/salon/app/book').map(({ date }) => date)).toEqual(
    Array(4).fill(`${tomorrow()} 14:30`),
  );
  // Half an hour later all are still busy with the bookings from 14:30, so this one is turned
  // down.
  await book('15:00');
  screen.getByText('Nobody is free at 3:00 PM');
  const { stylists } = await salonDiary({ target_date: tomorrow() });
  // An array in `toMatchObject` must match in length too, so each stylist has to have exactly one
  // booking for this client. The start is in hours: 14.5 is 14:30.
  for (const { appointments = [] } of stylists)
    expect(appointments.filter(one => one.client_name === 'Achieng Odera')).toMatchObject([
      { time_start: 14.5 },
    ]);
});

it('sells a voucher, and takes it for a visit that leaves no money in the drawer', async () => {
  const { line } = await open('settings');
  await type(line, 'Amount (KES)', '2,000');
  await type(line, 'Buyer name', 'Halima Yusuf');
  await press(line, 'Sell voucher');
  // The new voucher is the last in the list, and its code is known only from there.
  const code = (await salonVouchers()).at(-1)?.code ?? '';
  screen.getByText(code);
  // Read after the voucher was sold, so the sale is not part of the comparison with the drawer
  // after the visit.
  const before = await salonStandaloneDrawer();
  await type(line, 'Voucher code', code);
  await press(line, 'Redeem');
  expect(line.to('/salon/app/voucher/redeem')).toEqual([{ code, redeemer_name: '' }]);
  expect(screen.queryByText(code)).toBeNull();
  await open('checkout', { line });
  await press(line, /^Cornrows/);
  await press(line, 'Voucher');
  await press(line, 'Record Visit');
  // The visit is counted as one more service, while every other figure of the drawer has to stay
  // the same.
  expect(await salonStandaloneDrawer()).toEqual({ ...before, services: before.services + 1 });
});

it('shows a short drawer as below 0, and closes it once', async () => {
  const { line } = await open('shift');
  // Counting 50 less than expected gives a variance of counted minus expected: with 5,000
  // expected, 4,950 is counted and -50 shown.
  const short = figure('Expected cash') - 50;
  await type(line, 'Counted cash (KES)', String(short));
  expect(figure('Variance')).toBe(-50);
  await press(line, 'Close Shift');
  screen.getByText('Shift closed');
  // `toEqual` on the whole list also proves that one close was sent, not two. The float was left
  // untouched and goes as 0.
  expect(line.to('/salon/app/drawer/close')).toEqual([{ counted_cash: short, float_amount: 0 }]);
});

it('takes what was spent off the profit', async () => {
  const { line } = await open('profit');
  const before = figure('Gross profit');
  await open('expenses', { line });
  await press(line, 'Rent');
  await type(line, 'Amount (KES)', '1,500');
  await press(line, 'Record Expense');
  screen.getByText('Saved');
  await open('profit', { line });
  expect(figure('Gross profit')).toBe(before - 1500);
});

// Clocking out takes two presses, "Out" on the row and then "Clock Out". The person moves from one
// figure to the other, so the sum stays 4.
it('counts who has left as absent', async () => {
  const { line } = await open('accounts');
  expect([figure('Present'), figure('Absent')]).toEqual([4, 0]);
  await press(line, 'Out');
  await press(line, 'Clock Out');
  screen.getByText('Clocked out');
  expect([figure('Present'), figure('Absent')]).toEqual([3, 1]);
});

it('never keeps the formula of one client for the next', async () => {
  const { line } = await open('audit');
  await press(line, /^Grace Njeri/);
  await type(line, 'Formula / mix recipe', 'Regrowth only');
  await press(line, 'Change');
  await press(line, /^Fatuma Ali/);
  await press(line, 'Save Formula');
  // Changing the client has emptied the form, so saving sends nothing. Had the first recipe
  // stayed, it would have been saved for the second client.
  expect(line.to('/salon/app/formula/save')).toEqual([]);
  await type(line, 'Formula / mix recipe', '6.35, 20 vol');
  await press(line, 'Save Formula');
  expect(line.to('/salon/app/formula/save')).toEqual([
    { client_id: 3, formula: '6.35, 20 vol', notes: '' },
  ]);
});

// Answers some calls with differently named or missing fields, such as `stylist` for the name or a
// null `mpesa`, and expects the screens to read them all the same.
it('reads the same from a server that has other names for it', async () => {
  const { line } = await open('appointments');
  const answers: Record<string, unknown> = {
    today: {
      visits: [{ id: 1, client: 'Ann', service: 'Perm', start_time: '9:00', status: 'Done' }],
    },
    attendance: [{ id: 1, staff_name: 'Brian', clocked_in: true, clock_out: null }],
    variance: {
      summary: { expected: 900, actual: 800, variance: -100 },
      variance: [{ day: '1 Jan', expected: 900, actual: 800, gap: -100 }],
    },
    commission: { stylists: [{ stylist_id: 7, stylist: 'Kevin', commission_rate: 40 }] },
    drawer: { expected: 500, mpesa: null, expected_total: 500 },
  };
  // The original must be taken before it is replaced below; calling `line.office.answer` from
  // inside the new function would call itself without end.
  const { answer } = line.office;
  // The part after "/app/" picks the prepared answer: "/salon/app/today" gives `today`. Any path
  // without one goes to the original.
  line.office.answer = asked => {
    const result = answers[asked.path.split('/app/')[1] ?? ''];
    return result ? { status: 200, body: { result } } : answer(asked);
  };
  for (const [key, text] of [
    ['appointments', 'Total 1 Revenue — Ann Perm · 9:00 Done'],
    ['accounts', 'Present 1 Absent 0 Total 1'],
    ['variance', 'Variance KES -100 Daily breakdown 1 Jan'],
    ['commission', 'Kevin 40%'],
    ['shift', 'Expected cash KES 500 Total expected KES 500'],
  ] as const) {
    // The same `line` is passed each time, since the replaced answers belong to it.
    await open(key, { line });
    expect(shown()).toContain(text);
  }
});
