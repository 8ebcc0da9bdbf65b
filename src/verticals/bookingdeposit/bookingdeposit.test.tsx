import { screen } from '@testing-library/react-native';
import { addDays, cents, money, sum, today } from '../../kit';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  bdBooking,
  bdBookings,
  bdChange,
  bdDashboard,
  bdDeposits,
  bdItemSave,
  bdItems,
  bdMoneyReport,
  bdOutstanding,
  bdPayment,
  bdServiceSave,
  bdTakings,
  bdVariance,
} from './calls';

walk('bookingdeposit', app.screens, { 'calendar-day': { date: today() } });

const open = (key: string, options = {}) => openScreen('bookingdeposit', app.screens, key, options);

/** Every screen tells the same money: a balance is the total less the deposit and all payments. */
async function expectAgreement() {
  const { bookings } = await bdBookings({});
  const all = await Promise.all(
    bookings.map(async ({ id }) => (await bdBooking({ booking_id: id })).booking),
  );
  const live = all.filter(({ status }) => status !== 'cancelled');
  for (const { total_amount, payments, balance_due } of live)
    expect(balance_due).toBeCloseTo(total_amount - sum(payments, one => one.amount), 2);
  const owed = cents(sum(live, one => one.balance_due));
  expect((await bdOutstanding()).total_outstanding).toBe(owed);
  expect((await bdVariance()).variance).toBe(-owed);
  const [dashboard, held, month] = await Promise.all([
    bdDashboard(),
    bdDeposits(),
    bdMoneyReport(),
  ]);
  expect(dashboard.deposits_held).toBe(held.total_held);
  expect(dashboard.revenue_month).toBe(month.net);
  return { owed, held: held.total_held, today: (await bdTakings()).net };
}

it('takes a booking, its deposit and the rest, the same on every screen', async () => {
  const { line } = await open('new-booking');
  const before = await expectAgreement();
  await press(line, 'Create Booking');
  screen.getByText(
    'Customer name is required\nEvent date is required\nAmount must be greater than 0',
  );
  await press(line, 'OK');
  await type(line, 'Customer name *', 'Ruth Njeri');
  await type(line, 'Event date *', addDays(today(), 40));
  await press(line, /^Birthday set-up/);
  await type(line, 'Plastic chair', '50');
  expect(screen.getByLabelText('Total amount (KSh) *').props.value).toBe('13000');
  await type(line, 'Total amount (KSh) *', '12,500.50');
  screen.getByText('50% deposit = KSh 6,250.25');
  await press(line, 'Create Booking');
  screen.getByText('Booking BK-1021 created');
  expect(line.to('/bd/booking')).toEqual([
    {
      customer_name: 'Ruth Njeri',
      customer_phone: '',
      service_id: 2,
      lines: [{ item_id: 2, quantity: 50 }],
      event_date: addDays(today(), 40),
      total_amount: 12500.5,
    },
  ]);

  await open('booking', { line, params: { bookingId: 21 } });
  await press(line, 'Record Deposit');
  await press(line, 'Change');
  expect(shown()).not.toContain('Nothing is left to pay');
  await type(line, 'Search a booking or customer', 'BK-1021');
  await press(line, 'BK-1021 - Ruth Njeri');
  await type(line, 'Amount (KSh) *', '62,502.50');
  screen.getByText('KSh 50,002 more than is owed');
  await type(line, 'Amount (KSh) *', '6,250.25');
  await type(line, 'M-Pesa ref (optional)', 'tjk4');
  await press(line, 'Cash');
  await press(line, 'Record Deposit');
  screen.getByText('Deposit recorded');
  expect(line.to('/bd/payment')).toEqual([
    { booking_id: 21, amount: 6250.25, method: 'cash', ptype: 'deposit' },
  ]);
  expect(await expectAgreement()).toEqual({
    owed: cents(before.owed + 6250.25),
    held: cents(before.held + 6250.25),
    today: cents(before.today + 6250.25),
  });

  await open('record-payment', { line });
  await type(line, 'Search a booking or customer', 'BK-1021');
  await press(line, 'BK-1021 - Ruth Njeri');
  await type(line, 'Amount (KSh) *', '6250.25');
  await bdPayment({ booking_id: 21, amount: 0.25, method: 'cash', ptype: 'balance' });
  await press(line, 'Record Payment');
  screen.getByText('Only KSh 6,250 is still to be paid on BK-1021');
  await press(line, 'OK');
  await type(line, 'Amount (KSh) *', '6250');
  await press(line, 'Record Payment');
  expect((await bdBooking({ booking_id: 21 })).booking).toMatchObject({
    balance_due: 0,
    status: 'settled',
  });
  expect((await expectAgreement()).owed).toBe(before.owed);
});

it('keeps the charge of a cancelled booking and gives the rest back', async () => {
  const { line } = await open('booking', { params: { bookingId: 13 } });
  // Somebody else takes money, which the screen does not show yet.
  await bdPayment({ booking_id: 13, amount: 500, method: 'cash', ptype: 'deposit' });
  const before = await expectAgreement();
  const { booking } = await bdBooking({ booking_id: 13 });
  const free = async () =>
    (await bdItems({ date: booking.event_date })).items[0]?.quantity_available ?? 0;
  const tents = await free();
  await press(line, 'Cancel booking');
  await type(line, 'Cancellation charge (KSh)', '1,000');
  await press(line, 'Cash');
  await press(line, 'Call it off');
  await press(line, 'Call it off');
  screen.getByText(`${money(booking.deposit_paid)} is paid on BK-1013 now. Look at it again.`);
  await press(line, 'OK');
  await press(line, 'Call it off');
  const back = booking.deposit_paid - 1000;
  screen.getByText(`KSh 1,000 is kept · ${money(back)} goes back to the customer`);
  await press(line, 'Call it off');
  screen.getByText('CANCELLED');
  screen.getByText('refund - cash');
  expect(await free()).toBe(tents + 2);
  expect(await expectAgreement()).toEqual({
    owed: before.owed - booking.balance_due,
    held: before.held - booking.deposit_paid,
    today: before.today - back,
  });
  await open('cancellation-log', { line });
  screen.getByText('Charge: KSh 1,000');
});

it('leaves no price of what was chosen by a slip', async () => {
  const { line } = await open('new-booking');
  await bdServiceSave({ name: 'Wedding', price: 0 });
  await open('new-booking', { line });
  const amount = () => screen.getByLabelText('Total amount (KSh) *').props.value;
  await press(line, /^Birthday set-up/);
  expect(amount()).toBe('12000');
  await press(line, /^Wedding/);
  expect(amount()).toBe('');
  await type(line, 'Total amount (KSh) *', '80000');
  await press(line, /^Wedding/);
  expect(amount()).toBe('80000');
  await type(line, 'Plastic chair', '50');
  await press(line, /^Wedding/);
  expect(amount()).toBe('80000');
  await press(line, /^Birthday set-up/);
  expect(amount()).toBe('13000');
});

it('promises no more than is free on the day', async () => {
  const { line } = await open('new-booking');
  await type(line, 'Customer name *', 'Ruth Njeri');
  await type(line, 'Event date *', today());
  await type(line, '100-seater tent', '5');
  await press(line, 'Create Booking');
  screen.getByText('100-seater tent: only 4 are free then');
  await press(line, 'OK');
  expect(screen.getByLabelText('Customer name *').props.value).toBe('Ruth Njeri');
});

it('sends a booking that was left half done with its items, also where they do not load again', async () => {
  const { line } = await open('new-booking');
  await type(line, 'Customer name *', 'Ruth Njeri');
  await type(line, 'Event date *', addDays(today(), 40));
  await type(line, 'Plastic chair', '50');
  Object.assign(line, { trouble: 'offline', troubled: '/bd/items' });
  await press(line, '← Back');
  await press(line, 'New Booking');
  await press(line, 'Go on with it');
  await press(line, 'Create Booking');
  expect(line.to('/bd/booking')).toMatchObject([
    { total_amount: 1000, lines: [{ item_id: 2, quantity: 50 }] },
  ]);
});

it('finds one of 60 items, and keeps those on the booking in view', async () => {
  const { line } = await open('new-booking');
  for (let i = 1; i <= 60; i++)
    await bdItemSave({ name: `Lamp ${i}`, price: 100, quantity_owned: 9 });
  await open('new-booking', { line });
  expect(screen.queryByLabelText('Lamp 47')).toBeNull();
  await type(line, 'Search an item', 'lamp 47');
  await type(line, 'Lamp 47', '3');
  await type(line, 'Search an item', 'tent');
  expect(screen.getByLabelText('Lamp 47').props.value).toBe('3');
  expect(screen.getByLabelText('Total amount (KSh) *').props.value).toBe('300');
});

it('moves a booking to other days, with its items and its money', async () => {
  const { line } = await open('booking', { params: { bookingId: 13 } });
  const before = await expectAgreement();
  const { booking } = await bdBooking({ booking_id: 13 });
  const [from, to] = [addDays(today(), 60), addDays(today(), 62)];
  await press(line, 'Change booking');
  await type(line, 'Total amount (KSh) *', '9,000');
  await press(line, 'Save changes');
  screen.getByText(`${money(booking.deposit_paid)} is paid already on BK-1013`);
  await press(line, 'OK');
  await type(line, 'Total amount (KSh) *', '20,000');
  await type(line, 'Event date *', from);
  await type(line, 'End date (optional)', to);
  await press(line, 'Save changes');
  screen.getByText('Booking changed');
  expect((await bdBooking({ booking_id: 13 })).booking).toMatchObject({
    event_date: from,
    event_end_date: to,
    time_start: '10:00',
    balance_due: 20000 - booking.deposit_paid,
  });
  expect((await expectAgreement()).owed).toBe(before.owed + 20000 - booking.total_amount);

  const tents = async (date: string) => (await bdItems({ date })).items[0]?.quantity_available;
  expect(await tents(booking.event_date)).toBe(6);
  expect(await tents(to)).toBe(4);
  await open('calendar-day', { line, params: { date: to } });
  screen.getByText('BK-1013 - Kiprotich Langat');
});

it('leaves a booking on the day to which somebody else has moved it', async () => {
  const { line } = await open('booking', { params: { bookingId: 13 } });
  const { booking } = await bdBooking({ booking_id: 13 });
  const event_date = addDays(today(), 50);
  await bdChange({ booking_id: 13, event_date, total_amount: booking.total_amount });
  await press(line, 'Change booking');
  await type(line, 'Total amount (KSh) *', '20,000');
  await press(line, 'Save changes');
  expect((await bdBooking({ booking_id: 13 })).booking).toMatchObject({ event_date });
});

it('knows who was here before', async () => {
  const { line } = await open('new-booking');
  await type(line, 'Customer name *', 'mercy');
  await press(line, /^Mercy Atieno/);
  expect(screen.getByLabelText('Phone').props.value).toBe('0712 000 503');
  await type(line, 'Customer name *', 'Ruth Njeri');
  expect(screen.getByLabelText('Phone').props.value).toBe('');
});
