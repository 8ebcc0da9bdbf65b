/*
 * Plays through the trips of a tour operator as a user would: each test opens a screen, presses
 * and types by label, then checks what is on view. The line that a screen is opened with keeps the
 * entries sent to a path, and passing the same line on to the next screen carries that record
 * along. Results are also read straight from the calls, so a figure on one screen can be held
 * against the reports. Where a test looks at totals, it reads them before acting and compares the
 * difference, because other trips count in them too.
 */
import { screen } from '@testing-library/react-native';
import { addDays, formatDay, today } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  toursCosting,
  toursDashboard,
  toursDepositAging,
  toursDeposits,
  toursMoney,
  toursMonthlyProfit,
  toursOverdue,
  toursOwed,
  toursTripProfit,
  toursTripStatus,
  toursTrips,
} from './calls';
import { screens } from './screens';

walk('tours', screens);

/**
 * Hands back the line in use. Leaving the argument out starts a test off, while passing a line
 * opens another screen on it, with its earlier requests still listed.
 */
const open = async (key: string, params = {}, line?: TestLine) =>
  (await openScreen('tours', screens, key, { line, params })).line;

/** The latest trip of this name. */
const idOf = async (name: string) =>
  Math.max(
    ...((await toursTrips({})).trips ?? []).filter(one => one.name === name).map(({ id }) => id),
  );

/** A trip as the list has it now. */
const tripNow = async (id: number) => (await toursTrips({})).trips?.find(trip => trip.id === id);

/** Books a trip through the form and leaves its page open. */
async function book(line: TestLine, from: number, to: number) {
  // Name, client and departure are the three things the form insists on, so nothing else but the
  // return day is filled in. Both days are counted from today, which keeps the trips in the future
  // whenever the tests run.
  await open('CreateTrip', {}, line);
  await press(line, 'Mara Safari');
  await press(line, 'Peter Njoroge');
  await type(line, 'Departure Date *', addDays(today(), from));
  await type(line, 'Return Date', addDays(today(), to));
  await press(line, 'Create Trip');
  // Booking the same name twice gives two trips. The highest id is the one just made, so this has
  // to be read before the next booking.
  return idOf('Mara Safari');
}

describe('a trip', () => {
  it('is booked, paid for in steps, and owes the same on every screen', async () => {
    const line = await open('CreateTrip');
    // The form is sent empty on purpose. It reports one gap at a time, in the order name, client,
    // departure, and each message has to be closed with OK before the next press.
    await press(line, 'Create Trip');
    screen.getByText('Trip name is required');
    await press(line, 'OK');
    await press(line, 'Mara Safari');
    await press(line, 'Create Trip');
    screen.getByText('Please select a client');
    await press(line, 'OK');
    await press(line, 'Peter Njoroge');
    await press(line, 'Create Trip');
    screen.getByText('Departure date is required');
    await press(line, 'OK');
    await type(line, 'Departure Date *', addDays(today(), 60));
    // Zero travellers make no trip: the entry below goes out with pax 1.
    await type(line, 'Passengers', '0');
    await type(line, 'Quoted Amount', '1,500.50');
    await type(line, 'Notes', 'Nut allergy');
    await press(line, 'Create Trip');
    screen.getByText('Nut allergy');
    // A single entry shows that the three refused presses sent nothing. The service and the
    // currency were never typed; they come with the choice of Mara Safari, while the comma in
    // 1,500.50 is gone and the amount is a number.
    expect(line.to('/tours/trip')).toEqual([
      {
        name: 'Mara Safari',
        client_id: 1,
        service_id: 1,
        pax: 1,
        departure: addDays(today(), 60),
        quoted: 1500.5,
        currency: 'KSh',
        notes: 'Nut allergy',
      },
    ]);

    const trip_id = await idOf('Mara Safari');
    // Taken after the booking but before the payment, so that the differences below come from the
    // payment alone.
    const [owed, held, taken] = [await toursOwed(), await toursDeposits(), await toursMoney()];
    // The first press is on the trip page and opens the form, the second is on the form itself and
    // sends it without an amount.
    await press(line, 'Record Payment');
    await press(line, 'Record Payment');
    screen.getByText('Amount required');
    await press(line, 'OK');
    // The first deposit comes while it is still an inquiry.
    await type(line, 'Amount *', '10,000');
    // 10,000 against a quote of 1,500.50 is 8,499.50 too much. The hint shows while typing, before
    // anything is sent.
    expect(shown()).toMatch(/KSh 8,499.50 more than is owed/);
    await type(line, 'Amount *', '1,000');
    await type(line, 'M-Pesa Code', 'TL5QK7');
    // Switching to cash drops the code typed for M-Pesa: mpesa_code goes out empty below.
    await press(line, 'Cash');
    await press(line, 'Record Payment');
    expect(line.to('/tours/payment')).toEqual([
      {
        trip_id,
        amount: 1000,
        method: 'cash',
        payment_type: 'deposit',
        reference: '',
        mpesa_code: '',
      },
    ]);
    screen.getByText('Balance: KSh 500.50');
    // The total goes up by 500.50 instead of down by 1,000. An inquiry without a payment is not
    // counted as owed; its first deposit brings it in with what is left, 1,500.50 less 1,000.
    expect((await toursOwed()).total).toBeCloseTo((owed.total ?? 0) + 500.5);
    expect((await toursDeposits()).total).toBeCloseTo((held.total ?? 0) + 1000);
    // Held against the same earlier figure as the line above, so the two reports on deposits have
    // to agree with each other as well.
    expect((await toursDepositAging()).total).toBeCloseTo((held.total ?? 0) + 1000);
    expect((await toursMoney()).collected).toBeCloseTo((taken.collected ?? 0) + 1000);

    await open('Owed', {}, line);
    await press(line, 'Collect');
    await type(line, 'Amount *', '99999999');
    expect(shown()).toMatch(/more than is owed/);
    // A refund is not measured against what is owed, so the hint goes away although the amount
    // stays. Its limit is what was paid, and that is checked on sending.
    await press(line, 'Refund');
    expect(shown()).not.toMatch(/more than is owed/);
    await press(line, 'Record Payment');
    expect(shown()).toMatch(/Only KSh [\d,.]+ was paid for this trip/);
  });

  it('is not paid twice where a payment without an answer is typed again from the menu', async () => {
    const line = await open('Owed');
    await press(line, 'Collect');
    await type(line, 'Amount *', '5000');
    // The answer to the next press gets lost, so the user sees a message and cannot tell whether
    // the payment went through. Hearing is restored before the second try, which then has every
    // chance to be sent as a new payment.
    line.deaf = true;
    await press(line, 'Record Payment');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Menu');
    await press(line, 'Record Payment');
    await press(line, /^Fjord Travel: Big Five/);
    await type(line, 'Amount *', '5000');
    await press(line, 'Record Payment');
    // Two presses with the same amount leave one payment, even though the form was left and
    // reached again another way.
    expect(line.to('/tours/payment')).toHaveLength(1);
  });

  it('forgets a refund that was not sent', async () => {
    const line = await open('Owed');
    await press(line, 'Collect');
    // Refund is chosen but never sent. Leaving through the menu has to drop that choice, or the
    // 20,000 collected below would be booked as money going out.
    await press(line, 'Refund');
    await press(line, 'Menu');
    await press(line, 'Owed');
    await press(line, 'Collect');
    await type(line, 'Amount *', '20000');
    await press(line, 'Record Payment');
    expect(line.to('/tours/payment')).toMatchObject([
      { amount: 20000, payment_type: expect.not.stringContaining('refund') },
    ]);
  });

  it('costs less after money went back, and gives its deposit back once it was cancelled', async () => {
    const line = await open('Dashboard');
    const id = await idOf('Giraffes and Elephants');
    await open('RecordPayment', { tripId: id }, line);
    await press(line, 'Refund');
    await type(line, 'Amount *', '4500');
    await press(line, 'Record Payment');
    // The refund lowers the price of the trip itself. Were the quote left alone, the 4,500 given
    // back would turn up again as a balance to collect.
    expect(await tripNow(id)).toMatchObject({ quoted: 20000, balance: 0 });

    const cancelled = await idOf('Diani with Friends');
    // Cancelling leaves the quote in the costing as it was. What the customer paid is still held
    // until it is refunded below.
    expect((await toursCosting({ id: cancelled })).quoted).toBe(115000);
    await open('RecordPayment', { tripId: cancelled }, line);
    await press(line, 'Refund');
    await type(line, 'Amount *', '20000');
    await press(line, 'Record Payment');
    const held = (await toursDeposits()).deposits?.map(({ trip_id }) => trip_id);
    // Once the 20,000 has gone back, the trip has to leave the list of deposits held.
    expect(held).not.toContain(cancelled);
  });

  it('takes price and currency from the service that was chosen last, and keeps a price that was typed', async () => {
    const line = await open('CreateTrip');
    await press(line, 'Mara Safari');
    // A second choice replaces the first one whole: name, price and currency all come from
    // Amboseli Safari.
    await press(line, 'Amboseli Safari');
    await press(line, 'Peter Njoroge');
    await type(line, 'Departure Date *', addDays(today(), 70));
    await press(line, 'Create Trip');
    expect(line.to('/tours/trip')).toMatchObject([
      { name: 'Amboseli Safari', quoted: 2400, currency: 'USD' },
    ]);

    await open('CreateTrip', {}, line);
    await press(line, 'Mara Safari');
    // Typed between the two choices. The second choice may then change the name and the currency
    // but not the price, so 150,000 stays and goes out in USD.
    await type(line, 'Quoted Amount', '150,000');
    await press(line, 'Amboseli Safari');
    await press(line, 'Peter Njoroge');
    await type(line, 'Departure Date *', addDays(today(), 75));
    await press(line, 'Create Trip');
    // The line still holds the entry from the first half of the test, so the last one is looked
    // at.
    expect(line.to('/tours/trip').at(-1)).toMatchObject({ quoted: 150000, currency: 'USD' });
  });

  it('is told by its day from another of the same client and name', async () => {
    const line = await open('Dashboard');
    await book(line, 40, 42);
    await book(line, 50, 52);
    await open('RecordPayment', {}, line);
    await type(line, 'Select a trip', 'Mara Safari');
    // Client, name and balance are alike for both, which leaves the departure day to tell them
    // apart. The balance is 0 since neither has had a payment yet.
    for (const days of [40, 50])
      screen.getByText(`Peter Njoroge | ${formatDay(addDays(today(), days))} | Balance: 0`);
  });

  it('is paid for while the list of trips does not load', async () => {
    const line = await open('Dashboard');
    // Trouble is limited to the path of the trip list, so the payment itself still gets through.
    // The id given to the screen has to be enough, and the type falls back to a deposit.
    Object.assign(line, { trouble: 'offline', troubled: toursTrips.path });
    await open('RecordPayment', { tripId: 1 }, line);
    await type(line, 'Amount *', '500');
    await press(line, 'Record Payment');
    expect(line.to('/tours/payment')).toMatchObject([{ trip_id: 1, payment_type: 'deposit' }]);
  });

  it('keeps all but the client when the client is put right', async () => {
    const line = await open('CreateTrip');
    await press(line, 'Mara Safari');
    await press(line, 'Peter Njoroge');
    await type(line, 'Departure Date *', addDays(today(), 80));
    await type(line, 'Passengers', '6');
    // Reopens the choice of client after the rest was filled in. The entry below has the new
    // client with the service, the six travellers and the day untouched.
    await press(line, 'Change');
    await press(line, 'Lucy Achieng');
    await press(line, 'Create Trip');
    expect(line.to('/tours/trip')).toMatchObject([
      { client_id: 2, service_id: 1, pax: 6, departure: addDays(today(), 80), quoted: 165000 },
    ]);
  });

  it('names what is still owed before it is closed', async () => {
    const line = await open('Dashboard');
    const id = await idOf('Amboseli with the Webers');
    await open('TripDetail', { tripId: id }, line);
    await press(line, 'Close Trip');
    // The question is left unanswered: what matters is that the sum stands in it before the user
    // can agree.
    expect(shown()).toContain('KSh 38,700 is still owed');
  });

  it('stays cancelled, whatever a page says that was opened before', async () => {
    const line = await open('Dashboard');
    const id = await idOf('Mara Honeymoon');
    await open('TripDetail', { tripId: id }, line);
    // Changes the status behind the open page, as a colleague on another phone would. The page
    // still offers the step for a confirmed trip, and the refusal has to come when that step is
    // sent.
    await toursTripStatus({ id, status: 'cancelled' });
    await press(line, 'Mark as Departed');
    await press(line, 'Yes');
    screen.getByText('This trip is cancelled');
    expect(await tripNow(id)).toMatchObject({ status: 'cancelled', balance: 0 });
  });

  it('counts each expense once, in its own margin and in the profit', async () => {
    const line = await open('Dashboard');
    const id = await idOf('New Year at Amboseli');
    // All three reports are read before the expense is entered. Each must then move by 2,500.50;
    // an expense counted twice would move one of them by 5,001.
    const [costing, trips, month] = [
      await toursCosting({ id }),
      await toursTripProfit(),
      await toursMonthlyProfit(),
    ];
    await open('TripExpenses', { tripId: id }, line);
    await press(line, 'Park Fee');
    await type(line, 'Amount (KSh) *', '2,500.50');
    await press(line, 'Submit Expense');
    expect(line.to('/tours/expense')).toEqual([
      { trip_id: id, cost_type: 'park_fee', description: '', amount: 2500.5 },
    ]);
    const margin = costing.margin - 2500.5;
    expect((await toursCosting({ id })).margin).toBeCloseTo(margin);
    const after = await toursTripProfit();
    expect(after.trips?.find(trip => trip.id === id)?.margin).toBeCloseTo(margin);
    expect(after.totals?.costs).toBeCloseTo((trips.totals?.costs ?? 0) + 2500.5);
    expect((await toursMonthlyProfit()).net).toBeCloseTo((month.net ?? 0) - 2500.5);
    // The next receipt is often of the same kind.
    expect(screen.getByLabelText('Park Fee')).toBeChecked();
  });

  it('gets one receipt after the other, and none of what was typed for another trip', async () => {
    const line = await open('TripExpenses');
    const [first, second] = [await idOf('Mara Honeymoon'), await idOf('Tsavo Weekend')];
    await type(line, 'Amount (KSh) *', '700');
    await press(line, 'Submit Expense');
    screen.getByText('Select a trip');
    await press(line, 'OK');
    // The 700 was typed before a trip was chosen, so it belongs to none yet and stays for the
    // first one picked. It is sent without being typed again.
    await press(line, /^Mara Honeymoon/);
    await press(line, 'Submit Expense');
    await type(line, 'Amount (KSh) *', '300');
    await press(line, 'Submit Expense');
    await type(line, 'Amount (KSh) *', '900');
    // This time the 900 was typed with Mara Honeymoon chosen. Changing the trip empties the
    // amount, hence the message below, and no entry of 900 is ever sent.
    await press(line, 'Change');
    await press(line, /^Tsavo Weekend/);
    await press(line, 'Submit Expense');
    screen.getByText('Amount required');
    await press(line, 'OK');
    await type(line, 'Amount (KSh) *', '50');
    await press(line, 'Submit Expense');
    expect(line.to('/tours/expense')).toMatchObject([
      { trip_id: first, amount: 700 },
      { trip_id: first, amount: 300 },
      { trip_id: second, amount: 50 },
    ]);
  });

  it('stays in view when it is late, until it is back', async () => {
    const line = await open('OverdueReturns');
    await press(line, 'Christmas in the Mara');
    await press(line, 'Mark as Returned');
    await press(line, 'Yes');
    // Close Trip is the step that follows returned, so seeing it proves that the page has caught
    // up with the new status.
    screen.getByText('Close Trip');
    expect((await toursOverdue()).trips).toEqual([]);
    expect((await toursDashboard()).stats?.overdue).toBe(0);
  });

  it('says what is free on its days, and keeps what is not chosen again', async () => {
    const line = await open('Dashboard');
    const first = await book(line, 40, 42);
    await press(line, 'Assign Vehicle and Driver');
    await press(line, 'Land Cruiser');
    await press(line, 'Assign');
    // The second round chooses a guide and no vehicle. The Land Cruiser from the first round must
    // survive it.
    await press(line, 'Assign Vehicle and Driver');
    await press(line, 'Amina Hassan');
    await press(line, 'Assign');
    expect(await tripNow(first)).toMatchObject({
      vehicle: 'Land Cruiser KDA 412G',
      driver: 'Amina Hassan',
    });

    // Starts on the day the first trip ends. Day 42 belongs to both, so vehicle and guide count as
    // taken, while the Tour Van carries no such remark.
    await book(line, 42, 44);
    await press(line, 'Assign Vehicle and Driver');
    screen.getByLabelText('Land Cruiser, KDA 412G · 7 seats · Booked');
    screen.getByLabelText('Tour Van, KCY 208M · 8 seats');
    screen.getByLabelText('Amina Hassan, On "Mara Safari"');
  });
});

it('shows a guide what they earned themselves, and not what colleagues did', async () => {
  // Opened as person 3, whose own entry is Amina Hassan. The same list and the same page are then
  // used for a colleague, so the difference lies in whose page it is.
  const { line } = await openScreen('tours', screens, 'DriverList', { person: 3 });
  await press(line, 'Amina Hassan');
  expect(shown()).toMatch(/Earnings KSh/);
  await press(line, '← Back');
  await press(line, 'Brian Otieno');
  expect(shown()).not.toMatch(/Earnings/);
});
