/*
 * Runs the equipment app's screens as a user would, by label and button, and checks both the text
 * shown and the entries sent. Opening a screen gives a `line`, whose `to(path)` lists what was
 * sent to that path, refused entries included. A test that goes on to another screen passes the
 * same `line` along, so that the later screen works on what the earlier one did. The amounts
 * expected follow from the sample items and hires, and change with them.
 */
import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../../kit';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { equipmentBook, equipmentItems, equipmentReady } from '../hire/calls';
import { equipmentTakings, equipmentUnpaid } from '../money/calls';
import { app } from './app';

walk('equipment', app.screens);

/**
 * Fixes the app and its table, so that a test names only the key of a screen and, to go on with
 * earlier records, the `line`.
 */
const open = (key: string, options = {}) => openScreen('equipment', app.screens, key, options);

/**
 * A day thirty days ahead, whichever weekday that is. The tests rely only on its distance from
 * today and on the days counted from it.
 */
const SATURDAY = addDays(today(), 30);

it('books item by item, and never one of them twice', async () => {
  const { line } = await open('newbooking');
  await type(line, 'Customer name', ' Jane ');
  await type(line, 'Plastic chairs', '50');
  await type(line, 'Goes out', SATURDAY);
  // The return is one day before the start, so no price may show and the booking must be refused.
  await type(line, 'Comes back', addDays(SATURDAY, -1));
  // Nobody is told a price for no days.
  expect(shown()).not.toMatch(/Hire total/);
  await press(line, 'Book it');
  screen.getByText('Enter the day it goes out, and then the day it comes back');
  await press(line, 'OK');
  await type(line, 'Comes back', addDays(SATURDAY, 2));
  await type(line, 'Tent 10 by 20', '9');
  await type(line, 'Generator 10 kVA', '1');
  // Two days: 1,500, 108,000 and 10,000, of which 30 percent are asked as a deposit.
  expect(shown()).toMatch(/Hire total .*KSh 119,500 .*KSh 35,850/);
  await press(line, 'Book it');
  // The chairs went through before the tents were refused, and the generator, which comes after
  // the tents, has not been tried yet.
  screen.getByText('Tent 10 by 20: 6 free on these days');
  await press(line, 'OK');
  // A look at another screen loses nothing of it.
  for (const name of ['Menu', 'Home', 'Check', 'Menu', 'Bookings', 'New booking', 'Go on with it'])
    await press(line, name);
  // What is already booked has to outlive the move to other screens, or the next press would book
  // the chairs a second time.
  screen.getByText('Booked already: Plastic chairs x 50');
  // What to take now is for all of it.
  expect(shown()).toMatch(/Hire total .*KSh 119,500 .*KSh 35,850/);
  await type(line, 'Tent 10 by 20', '2');
  await press(line, 'Book it');
  // The order tells the story: chairs booked, 9 tents refused, then 2 tents and the generator. The
  // chairs appear once although the button was pressed again.
  const sent = line.to('/equipment/book').map(({ item_id, quantity }) => [item_id, quantity]);
  expect(sent).toEqual([
    [1, 50],
    [2, 9],
    [2, 2],
    [6, 1],
  ]);
  // Each item is a booking of its own with its own share of the deposit: 30 percent of the chairs'
  // 1,500 is 450. The name arrives without the spaces typed around it.
  expect(line.to('/equipment/book')[0]).toEqual({
    customer_name: 'Jane',
    customer_phone: '',
    item_id: 1,
    quantity: 50,
    out_date: SATURDAY,
    return_date: addDays(SATURDAY, 2),
    deposit_amount: 450,
    payment_status: 'unpaid',
    notes: '',
  });
  // With 2 tents in place of 9 the sum is 1,500 + 24,000 + 10,000 = 35,500, and 30 percent of that
  // is 10,650.
  screen.getByText(
    'Jane · Plastic chairs x 50, Tent 10 by 20 x 2, Generator 10 kVA x 1 · KSh 35,500 · deposit KSh 10,650 to take now.',
  );
});

it('takes the deposit and then the rest, each in the way it was paid', async () => {
  const { line } = await open('takepayment');
  // The booking is made by a direct call after the first opening, so the screen has to be opened
  // again below to list it.
  await equipmentBook({
    customer_name: 'Jane',
    item_id: 6,
    quantity: 1,
    out_date: SATURDAY,
    return_date: addDays(SATURDAY, 2),
    deposit_amount: 3000,
    payment_status: 'unpaid',
  });
  // Asks afresh each time, because the same question must find the booking now and nothing once it
  // is paid.
  const jane = async () => (await equipmentUnpaid()).find(one => one.customer_name === 'Jane');
  const { id: booking_id } = (await jane()) ?? {};

  await open('takepayment', { line });
  await press(line, /^Jane · /);
  screen.getByText('KSh 7,000 would still be owing');
  await press(line, 'Record the payment');
  screen.getByText('KSh 3,000 · deposit · m-pesa · Jane. KSh 7,000 still owing.');
  // Paying the deposit is what puts the booking among those ready for dispatch.
  expect((await equipmentReady()).some(one => one.id === booking_id)).toBe(true);

  // A second press takes nothing from anybody.
  expect(screen.getByLabelText('Enter an amount')).toBeDisabled();
  await press(line, 'Balance');
  await press(line, 'Bank');
  await type(line, 'How much', '12,000');
  // The generator costs 10,000 for two days and 3,000 is paid, so 12,000 is 5,000 over the 7,000
  // left. The screen only warns; the refusal comes after the entry is sent.
  screen.getByText(/^KSh 5,000 more than is owed/);
  await press(line, 'Record the payment');
  screen.getByText('Only KSh 7,000 is still to pay');
  await press(line, 'OK');
  // An empty amount stands for all that is still owed, here 7,000.
  await type(line, 'How much', '');
  screen.getByText('Settles this booking in full');
  await press(line, 'Record the payment');
  screen.getByText('KSh 7,000 · balance · bank · Jane. Settled in full.');
  // Jane is off the list, and nobody stands in her place.
  expect(screen.getByLabelText('Enter an amount')).toBeDisabled();
  // The refused 12,000 is in the list as well, since it did reach the call. Only the 7,000 counts
  // in the bank takings checked below.
  expect(line.to('/equipment/deposit')).toEqual([
    { booking_id, amount: 3000, payment_method: 'mpesa' },
    { booking_id, amount: 12000, payment_method: 'bank' },
    { booking_id, amount: 7000, payment_method: 'bank' },
  ]);
  expect(await jane()).toBeUndefined();
  expect(await equipmentTakings({ target_date: today() })).toMatchObject({ bank: 7000 });
});

it('counts a hire in, and settles its deposit by what that found', async () => {
  const { line } = await open('checkinreturncount');
  // 120 chairs, two days late.
  await type(line, 'Search a customer or item', 'baraka');
  await press(line, 'Count in');
  await type(line, 'How many came back', '1118');
  await press(line, 'Complete return');
  // The form itself stops a count above what went out, before it asks for confirmation.
  screen.getByText('Only 120 went out');
  await press(line, 'OK');
  await type(line, 'How many came back', '118');
  screen.getByText('2 short');
  // This press only brings up the question; the one after it, on the button of the same name,
  // confirms the return.
  await press(line, 'Complete return');
  screen.getByText('Count in 118 of 120 Plastic chairs from Baraka Gardens?');
  await press(line, 'Complete return');
  screen.getByText('Returned: Baraka Gardens — 118 of 120 Plastic chairs — 2 short');

  await open('damage', { line });
  await type(line, 'Search a customer or item', 'baraka');
  await press(line, 'Charge');
  await type(line, 'Charge amount (KES)', '1,000');
  await press(line, 'Apply charge');
  screen.getByText('KSh 1,000 charged');
  // A second charge takes the place of the first: the settlement below deducts 1,800, not 2,800.
  await press(line, 'Charge');
  await type(line, 'Charge amount (KES)', '1,800');
  await press(line, 'Apply charge');
  screen.getByText('KSh 1,800 charged — KSh 0 deposit remaining');

  await open('depositsettlement', { line });
  await type(line, 'Search a customer or item', 'baraka');
  await press(line, 'Settle');
  // The damage of 1,800 and a late charge of 3,600 (120 chairs at 15 a day for two days) make
  // 5,400, less the deposit of 1,200.
  screen.getByText('Customer owes KSh 4,200');
  // Emptying the late charge waives it, which leaves 1,800 - 1,200 = 600 to pay.
  await type(line, 'Late return charge', '');
  await press(line, 'Settle deposit');
  screen.getByText('Settled: KSh 1,200 deposit — KSh 1,800 deductions. Customer owes KSh 600');
});

it('writes off what is there, for a reason', async () => {
  const { line } = await open('writeoffs');
  await press(line, 'Round tables');
  await type(line, 'How many to write off (max 40)', '41');
  await type(line, 'Reason (required)', ' Burnt ');
  // With 41 of 40 the button still shows its hint instead of 'Write off', and pressing it must
  // send nothing.
  await press(line, 'Select item, quantity and reason');
  expect(line.to('/equipment/writeoff')).toEqual([]);
  await type(line, 'How many to write off (max 40)', '3');
  await press(line, 'Write off');
  screen.getByText('Written off 3 Round tables — 37 remaining. Reason: Burnt');
  // The units leave the total as well, not just the free count: 40 - 3 = 37.
  expect((await equipmentItems({}))[2]).toMatchObject({ quantity_total: 37 });
});
