/*
 * Checks that booking and payment screens send the right requests and that all screens agree on
 * the money afterwards. The central test books an event, takes its deposit and then the rest, and
 * calls expectAgreement between these steps to compare the figures of many calls. The tests after
 * it cover single rules: prices filled in by a service, cancelled events, lists that fail or come
 * late, and known customers. Booking ids and references run in parallel, so booking 21 is BK-1021.
 */
import { screen } from '@testing-library/react-native';
import { addDays, cents, sum, today } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  bdBooking,
  bdBookings,
  bdDashboard,
  bdDeposits,
  bdMoneyReport,
  bdOutstanding,
  bdPayment,
  bdTakings,
  bdVariance,
} from './calls';

// The day screen cannot open without a date, so the walk gets one for it.
walk('bookingdeposit', app.screens, { 'calendar-day': { date: today() } });

const open = (key: string, options = {}) => openScreen('bookingdeposit', app.screens, key, options);

/** Every screen tells the same money: a balance is the total less the deposit and all payments. */
async function expectAgreement() {
  // The rows of this list carry neither balance nor payments, so each booking is fetched singly.
  const bookings = await bdBookings({});
  const all = await Promise.all(
    bookings.map(async ({ id }) => (await bdBooking({ booking_id: id })).booking),
  );
  // Cancelled bookings have to go first, as the outstanding total and the variance count only the
  // live ones.
  const live = all.filter(({ status }) => status !== 'cancelled');
  // Payments include the deposit, so it is not subtracted a second time. Subtracting decimals can
  // leave a tiny remainder, hence the comparison to two places.
  for (const { total_amount, payments, balance_due } of live)
    expect(balance_due).toBeCloseTo(total_amount - sum(payments, one => one.amount), 2);
  const owed = cents(sum(live, one => one.balance_due));
  expect((await bdOutstanding()).total_outstanding).toBe(owed);
  // What is still owed shows up as a shortfall, so 500 owed is a variance of -500.
  expect((await bdVariance()).variance).toBe(-owed);
  const [dashboard, held, month] = await Promise.all([
    bdDashboard(),
    bdDeposits(),
    bdMoneyReport(),
  ]);
  expect(dashboard.deposits_held).toBe(held.total_held);
  expect(dashboard.revenue_month).toBe(month.net);
  // These three figures are returned so that a test can take them before and after a step and
  // compare the difference.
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
  expect(screen.getByLabelText('Total amount (KSh) *').props.value).toBe('12000');
  // Typing over the 12000 that the service filled in must win. Half of 12,500.50 is 6,250.25, the
  // deposit in the note.
  await type(line, 'Total amount (KSh) *', '12,500.50');
  screen.getByText('50% deposit = KSh 6,250.25');
  await press(line, 'Create Booking');
  screen.getByText('Booking BK-1021 created');
  expect(line.to('/bd/booking')).toEqual([
    {
      customer_name: 'Ruth Njeri',
      customer_phone: '',
      service_id: 2,
      event_date: addDays(today(), 40),
      total_amount: 12500.5,
    },
  ]);

  await open('booking', { line, params: { bookingId: 21 } });
  await press(line, 'Record Deposit');
  screen.getByText('BK-1021 - Ruth Njeri');
  screen.getByText('Deposit Expected: KSh 6,250.25');
  await type(line, 'Amount (KSh) *', '6,250.25');
  await type(line, 'M-Pesa ref (optional)', 'tjk4');
  await press(line, 'Cash');
  await press(line, 'Record Deposit');
  screen.getByText('Deposit recorded');
  expect(line.to('/bd/payment')).toEqual([
    { booking_id: 21, amount: 6250.25, method: 'cash', ptype: 'deposit' },
  ]);
  // The deposit is exactly half, so all three figures grow by the same amount: owed rises by
  // 12,500.50 and falls by 6,250.25, while held and today's takings gain 6,250.25.
  expect(await expectAgreement()).toEqual({
    owed: cents(before.owed + 6250.25),
    held: cents(before.held + 6250.25),
    today: cents(before.today + 6250.25),
  });

  await open('record-payment', { line });
  await type(line, 'Amount (KSh) *', '6250.25');
  await press(line, 'Record Payment');
  screen.getByText('Choose the booking that it is for');
  await press(line, 'OK');
  await type(line, 'Search a booking or customer', 'BK-1021');
  await press(line, 'BK-1021 - Ruth Njeri');
  // This payment goes past the open screen, which still believes that 6,250.25 is due. The next
  // press must therefore be refused with the new rest of 6,250.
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
  // Once the booking is settled it adds nothing to what is owed, so the sum is back where it
  // began.
  expect((await expectAgreement()).owed).toBe(before.owed);
});

it('leaves no price of a service that was chosen by a slip', async () => {
  const { line } = await open('new-booking');
  const amount = () => screen.getByLabelText('Total amount (KSh) *').props.value;
  await press(line, /^Birthday set-up/);
  expect(amount()).toBe('12000');
  // This service has no price. The 12000 came from the service chosen before, so it must not stay
  // behind as if somebody had typed it.
  await press(line, /^Hire only/);
  expect(amount()).toBe('');
  await type(line, 'Total amount (KSh) *', '80000');
  // The typed 80000 is nobody's price, so choosing the service without a price leaves it alone.
  await press(line, /^Hire only/);
  expect(amount()).toBe('80000');
  await press(line, /^Birthday set-up/);
  expect(amount()).toBe('12000');
});

it('leaves cancelled events out of the days to come', async () => {
  const { line } = await open('upcoming');
  screen.getByText('BK-1013 - Kiprotich Langat');
  // Asking for the cancelled event alone would also pass on an empty screen, which is why the live
  // one is looked for first.
  expect(screen.queryByText('BK-1014 - Jane Nyambura')).toBeNull();
  await open('cancelled', { line });
  screen.getByText('BK-1014 - Jane Nyambura');
});

it('takes money on a booking that does not load', async () => {
  const { line } = await open('dashboard');
  // Only the call for the single booking fails. Its id came with the screen's parameters, and that
  // is enough to send the payment.
  Object.assign(line, { trouble: 'error', troubled: '/bd/booking/get' });
  await open('record-payment', { line, params: { bookingId: 13 } });
  await type(line, 'Amount (KSh) *', '500');
  await press(line, 'Record Payment');
  expect(line.to('/bd/payment')).toMatchObject([{ booking_id: 13, amount: 500 }]);
});

it('waits for the bookings before it takes money for one of them', async () => {
  const { line } = await open('dashboard');
  // The requests made on opening stay unanswered until answer() is called. Clearing line.held
  // afterwards lets later calls through while the first ones still wait.
  const answer = hold(line);
  await open('record-payment', { line });
  line.held = undefined;
  await type(line, 'Amount (KSh) *', '500');
  await press(line, 'Record Payment');
  screen.getByText('The bookings have not loaded yet');
  await press(line, 'OK');
  answer();
  await settle(line);
  // The amount is not typed again: it has to outlast the refusal and the late arrival of the list.
  await press(line, 'BK-1013 - Kiprotich Langat');
  await press(line, 'Record Payment');
  expect(line.to('/bd/payment')).toMatchObject([{ booking_id: 13, amount: 500 }]);
});

it('takes no money for nobody while the bookings do not load', async () => {
  const { line } = await open('dashboard');
  Object.assign(line, { trouble: 'error', troubled: '/bd/outstanding' });
  await open('record-payment', { line });
  await type(line, 'Amount (KSh) *', '500');
  await press(line, 'Record Payment');
  screen.getByText('The bookings have not loaded yet');
  // The message alone would not prove it; nothing may have reached the payment path.
  expect(line.to('/bd/payment')).toEqual([]);
});

it('keeps a deposit of 0 % that was set', async () => {
  const { line } = await open('deposit-rules');
  const percent = () => screen.getByLabelText('Default deposit %').props.value;
  // 0 is falsy in JavaScript, so a fallback written with || would put a default in its place.
  await type(line, 'Default deposit %', '0');
  await press(line, 'Save Settings');
  expect(percent()).toBe('0');
});

it('knows who was here before', async () => {
  const { line } = await open('new-booking');
  await type(line, 'Customer name *', 'mercy');
  await press(line, /^Mercy Atieno/);
  expect(screen.getByLabelText('Phone').props.value).toBe('0712 000 503');
  await type(line, 'Customer name *', 'Ruth Njeri');
  // The number belongs to the customer picked before. Were it kept, the booking under the new name
  // would go out with a stranger's phone.
  expect(screen.getByLabelText('Phone').props.value).toBe('');
});
