import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../../kit';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { salonDay, salonDiary } from '../desk/calls';
import { salonVouchers } from '../money/calls';
import { app } from './app';
import { readDrawer, readMyEarnings, redeemVoucher } from './calls';

walk('salon', app.screens);

const open = (key: string, options = {}) => openScreen('salon', app.screens, key, options);

/** The figure that the screen shows after a label. */
function figure(label: string) {
  const [, digits] = new RegExp(`${label} (?:KES )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No figure after "${label}"`);
  return Number(digits.replace(/,/g, ''));
}

const tomorrow = () => addDays(today(), 1);

it('records a visit for who is signed in', async () => {
  const { line } = await open('checkout');
  const [day, mine] = [await salonDay(), await readMyEarnings()];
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
  const [later, earned] = [await salonDay(), await readMyEarnings()];
  expect(later.total_collected).toBe(day.total_collected + 750);
  expect([earned.tips, earned.net]).toEqual([mine.tips + 100, mine.net + 100 + 281.25]);
});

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
  expect(line.to('/salon/app/book').map(({ date }) => date)).toEqual(
    Array(4).fill(`${tomorrow()} 14:30`),
  );
  await book('15:00');
  screen.getByText('Nobody is free at 3:00 PM');
  const { stylists } = await salonDiary({ target_date: tomorrow() });
  for (const { appointments = [] } of stylists)
    expect(appointments.filter(one => one.client_name === 'Achieng Odera')).toMatchObject([
      { time_start: 14.5 },
    ]);
});

it('leaves on a voucher what the bill did not take', async () => {
  const { line } = await open('settings');
  await type(line, 'Amount (KES)', '2,000');
  await type(line, 'Buyer name', 'Halima Yusuf');
  await press(line, 'Sell voucher');
  const sold = (await salonVouchers()).at(-1);
  await type(line, 'Voucher code', sold?.code ?? '');
  await type(line, 'Bill (KES)', '750.50');
  await press(line, 'Redeem');
  expect([figure('Paid by voucher'), figure('Left on the voucher'), figure('Client pays')]).toEqual(
    [750.5, 1249.5, 0],
  );
  expect((await salonVouchers()).at(-1)?.remaining).toBe(1249.5);
});

it.each(['Cash', 'Voucher'])('has the rest of a bill in the drawer, recorded as %s', async way => {
  const { line } = await open('settings');
  const before = await readDrawer();
  await type(line, 'Voucher code', 'GV-9TRW');
  await type(line, 'Bill (KES)', '1,200');
  await press(line, 'Redeem');
  await open('checkout', { line });
  await press(line, /^Cornrows/);
  await press(line, way);
  await press(line, 'Record Visit');
  expect((await readDrawer()).expected_cash).toBe(before.expected_cash + 749.5);
});

it('knows how each of two clients paid beside a voucher', async () => {
  const { line } = await open('settings');
  const before = await readDrawer();
  const redeemer_name = '';
  await redeemVoucher({
    code: 'GV-7K2M',
    redeemer_name,
    bill_amount: 3500,
    payment_method: 'mpesa',
  });
  await redeemVoucher({
    code: 'GV-9TRW',
    redeemer_name,
    bill_amount: 1200,
    payment_method: 'cash',
  });
  for (const service of [/^Box braids/, /^Cornrows/]) {
    await open('checkout', { line });
    await press(line, service);
    await press(line, 'Voucher');
    await press(line, 'Record Visit');
  }
  const { expected_cash, card } = await readDrawer();
  expect([expected_cash - before.expected_cash, card - before.card]).toEqual([749.5, 500]);
  // The next client has no voucher.
  await press(line, /^Haircut,/);
  await press(line, 'Record Visit');
  expect(line.to('/salon/app/record')[2]).toMatchObject({ payment_method: 'cash' });
});

it('asks what a service without a price has cost', async () => {
  const { line } = await open('checkout');
  await press(line, /^Wedding trial/);
  await press(line, 'Enter the amount');
  expect(line.to('/salon/app/record')).toEqual([]);
  await type(line, 'Amount (KES)', '1,500');
  await press(line, 'Record Visit');
  expect(line.to('/salon/app/record')).toMatchObject([{ amount: 1500 }]);
});

it('shows a short drawer as below 0, and closes it once', async () => {
  const { line } = await open('shift');
  const short = figure('Expected cash') - 50;
  await type(line, 'Counted cash (KES)', String(short));
  expect(figure('Variance')).toBe(-50);
  await press(line, 'Close Shift');
  await press(line, 'Close Shift');
  screen.getByText('Shift closed');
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

it('counts who has left as absent', async () => {
  const { line } = await open('accounts');
  expect([figure('Present'), figure('Absent')]).toEqual([4, 0]);
  await press(line, 'Out');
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
  expect(line.to('/salon/app/formula/save')).toEqual([]);
  await type(line, 'Formula / mix recipe', '6.35, 20 vol');
  await press(line, 'Save Formula');
  expect(line.to('/salon/app/formula/save')).toEqual([
    { client_id: 3, formula: '6.35, 20 vol', notes: '' },
  ]);
});
