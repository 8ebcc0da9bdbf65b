/*
 * Drives the water screens the way a user does and checks two sides of each step: the texts on the
 * screen, and the requests that went out, read back with `line.to(path)`. Figures such as cash,
 * stock and balances are read through the calls themselves before and after, so most tests compare
 * a change and not a fixed sum. The line is the state that the steps of one test share: a screen
 * opened with `again` sees what the earlier ones wrote. Faults are set on that line, as a held
 * answer, a lost one, an empty one or a refusal, and have to be lifted before the steps that
 * should go normally.
 */
import { screen } from '@testing-library/react-native';
import { money } from '../../kit';
import { connect, hold, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { waterAccounts, waterPrepaid, waterPrepaidSave } from './counter/calls';
import { waterContainers, waterDay, waterProfit } from './office/calls';
import { waterReconcile, waterRounds } from './rounds/calls';
import { screens } from './screens';

walk('water', screens);

/**
 * The person to sign in as for the rider's screens. The same 3 is the `rider_id` that goes out
 * when stock is issued to Amina Hassan.
 */
const AMINA = 3;
const open = (key: string, options = {}) => openScreen('water', screens, key, options);
/**
 * Opens a further screen on the line already in use. With a line of its own, the second screen
 * could not show what the first one recorded, nor would `line.to` hold the requests of both.
 */
const again = (line: TestLine, key: string, options = {}) => open(key, { line, ...options });

/**
 * A container is at the station, out with a customer or lost, so the three must add up to those
 * owned, in the totals and for each type. It fails the test by itself when they don't, and returns
 * the totals so that a caller can compare them before and after a step.
 */
async function containersAddUp() {
  const { totals, per_type } = await waterContainers();
  for (const { owned, at_station, out_customers, lost } of [totals, ...per_type])
    expect(at_station + out_customers + lost).toBe(owned);
  return totals;
}

describe('a sale', () => {
  it('on account puts a customer over the limit, and on the list', async () => {
    const { line } = await open('water-limits');
    screen.getByText('Over limit (1)');
    await again(line, 'water-sell');
    await press(line, '20L refill, 100');
    // 1,000 refills at 100 come to KSh 100,000, enough to take this customer over the limit. The
    // comma has to be read as part of the number: the request below carries 1000.
    await type(line, 'Quantity', '1,000');
    await press(line, 'On account');
    await press(line, 'Record sale');
    screen.getByText('Choose the customer who will pay for it.');
    await press(line, 'OK');
    // The missing customer is caught on the screen, before anything is sent. Without this check a
    // sale on account that nobody owes could go out and the test would still pass.
    expect(line.to('/water/sell')).toEqual([]);

    await press(line, 'Mwezi Guest House');
    await press(line, 'Record sale');
    const sale = { customer_id: 3, product_id: 1, quantity: 1000, on_account: true };
    expect(line.to('/water/sell')).toEqual([sale]);
    // The list is opened afresh, as the count has to come from what the sale changed: one customer
    // over the limit before it, two after.
    await again(line, 'water-limits');
    screen.getByText('Over limit (2)');
  });

  it('is paid by the prepaid packages first, and says what the server took', async () => {
    const { line } = await open('water-sell');
    // Read before the new package is saved, so that `remaining` is what was left in the older one.
    // The defaults make it 0 if there is no package at all.
    const [{ remaining = 0 } = {}] = await waterPrepaid();
    await waterPrepaidSave({ customer_id: 5, product_id: 4, total_quantity: 5, price_paid: 800 });
    const { cash_total } = await waterDay();
    await press(line, 'Peter Ochieng');
    await press(line, '20L delivered, 180');
    // Seven more than the old package holds. With 3 left in it, 10 are sold: 3 come from the old
    // package, 5 from the new one, and 2 are paid for at 180, which is the KSh 360 below.
    await type(line, 'Quantity', String(remaining + 7));
    await press(line, 'Record sale');
    screen.getByText(`Peter Ochieng · 20L delivered x ${remaining + 7} · KSh 360 · Paid`);
    // Both packages have to be used up before any cash is taken, so the first two entries stand at
    // 0 and the day's cash grows by 360, not by the full price.
    expect((await waterPrepaid()).slice(0, 2).map(one => one.remaining)).toEqual([0, 0]);
    expect((await waterDay()).cash_total).toBe(cash_total + 360);
  });

  it('leaves the next customer, who is served before its answer comes, on the screen', async () => {
    const { line } = await open('water');
    await press(line, '+ Sell');
    // From here the answer to the first sale waits until `answer()` is called, which leaves time
    // to start on the second customer in between.
    const answer = hold(line);
    await press(line, '20L refill, 100');
    await press(line, 'Record sale');
    await press(line, 'Joseph Kiprop');
    await press(line, '10L refill, 60');
    // The late answer arrives while Joseph Kiprop and his 10L refill are already chosen. If it
    // cleared the form or left the screen, the next press could not record the second sale as
    // expected below.
    answer();
    await settle(line);
    await press(line, 'Record sale');
    expect(line.to('/water/sell')).toMatchObject([
      { product_id: 1, quantity: 1 },
      { product_id: 2, quantity: 1, customer_id: 2 },
    ]);
    // Only after the second sale, whose answer was not overtaken by anything, is the user back on
    // the dashboard where '+ Sell' was pressed.
    screen.getByText('Owner dashboard · Today');
  });

  it('names no sum that the server did not', async () => {
    const { line } = await open('water-sell');
    await press(line, '20L refill, 100');
    // The sale now gets an empty answer, so the screen has no sum from the server. The text below
    // has none either, although 1 x 100 could have been worked out on the spot.
    Object.assign(line, { trouble: 'empty', troubled: '/water/sell' });
    await press(line, 'Record sale');
    screen.getByText('20L refill x 1 · Paid');
  });

  it('needs a product first', async () => {
    // The trouble is set before the screen is opened, because products are needed from its first
    // load on. Set afterwards, it would come too late for that load.
    const line = Object.assign(connect(), { trouble: 'empty', troubled: '/water/products' });
    await open('water-refill', { line });
    screen.getByText('No products yet. Add a product first.');
  });

  it('to a walk-in names no customer, and a station container is out with them', async () => {
    const { line } = await open('water-refill');
    const { out_customers } = await containersAddUp();
    await press(line, '20L refill, KSh 100');
    await type(line, 'Quantity', '11');
    await press(line, 'Station container');
    // The button itself carries the sum, 11 x 100 = 1,100, so this press also checks the price
    // that is shown before the refill is recorded.
    await press(line, 'Record refill · KSh 1,100');
    screen.getByText('20L refill x 11 · KSh 1,100 · Cash');
    // Looks at the keys and not at the value: for a walk-in the field has to be left out of the
    // request, not sent empty.
    expect(Object.keys(line.to('/water/sell')[0] ?? {})).not.toContain('customer_id');
    expect((await containersAddUp()).out_customers).toBe(out_customers + 11);
  });
});

describe('a round', () => {
  it('takes the cash and the empties of each stop, once', async () => {
    const { line } = await open('water-rounds');
    // The totals of the round before the delivery, read before the rider signs in. The first round
    // in the list is the one compared again at the end.
    const [before] = await waterRounds();
    await again(line, 'water-my-round', { person: AMINA });
    await press(line, 'Joseph Kiprop, Promised: 3pm');
    await press(line, 'Record delivery');
    screen.getByText('Count the empties');
    await press(line, 'OK');
    // A typed 0 is a real count, while a blank field is not: blank brought up the question above,
    // and 0 lets the form go on to ask how it was paid.
    await type(line, 'Empties collected', '0');
    await press(line, 'Record delivery');
    screen.getByText('How was it paid?');
    await press(line, 'OK');
    await press(line, 'Cash');
    await type(line, 'Quantity delivered', '2');
    screen.getByText('KSh 360');
    await press(line, 'Record delivery');
    screen.getByText('Joseph Kiprop · 20L delivered x 2 · Paid');
    // Ends the rider's turn by signing in without a person, so that the rounds are read a second
    // time as they were the first time and not as Amina.
    signIn(line, 'water');
    const [after] = await waterRounds();
    // Two at 180 bring the round's cash up by 360. The empties stay as they were, as 0 were
    // collected.
    expect(after?.total_cash).toBe((before?.total_cash ?? 0) + 360);
    expect(after?.total_empties).toBe(before?.total_empties);
    await containersAddUp();

    // The stop's id is set apart because it is needed to open the same stop again. What is left is
    // compared in full, so an extra field in the request would fail the test.
    const [{ stop_id, ...sent } = {}] = line.to('/water/stop/deliver');
    expect(sent).toEqual({
      quantity_delivered: 2,
      empties_collected: 0,
      payment_status: 'paid',
      payment_method: 'cash',
    });
    // A recorded stop opened again by its id must say so instead of offering the form, or the cash
    // and the empties could be counted twice.
    await again(line, 'water-deliver', { person: AMINA, params: { id: stop_id } });
    screen.getByText('This stop is recorded already.');
  });

  it('tells the rider what is prepaid, and leaves to the account what is not paid', async () => {
    const { line } = await open('water-rounds');
    // Saved before the rider signs in, for customer 2, who is Joseph Kiprop. The stop must then
    // show all 20, since nothing has been taken from the package yet.
    await waterPrepaidSave({ customer_id: 2, product_id: 4, total_quantity: 20, price_paid: 3200 });
    await again(line, 'water-my-round', { person: AMINA });
    await press(line, 'Joseph Kiprop, Promised: 3pm');
    screen.getByText('20 prepaid in the name of Joseph Kiprop');
    await type(line, 'Empties collected', '0');
    await press(line, 'On account');
    await press(line, 'Record delivery');
    expect(line.to('/water/stop/deliver')).toMatchObject([{ payment_status: 'account' }]);
  });

  it('names no price for a stop whose product is not on the list', async () => {
    const line = Object.assign(connect(), { trouble: 'empty', troubled: '/water/products' });
    await open('water-my-round', { line, person: AMINA });
    await press(line, 'Joseph Kiprop, Promised: 3pm');
    // Searches the whole screen for the currency: with no product to take a price from, not even a
    // KSh 0 may appear.
    expect(shown()).not.toContain('KSh');
  });

  it('closes with what was really counted', async () => {
    const { line } = await open('water-reconcile');
    const [round] = await waterRounds();
    const { total_cash = 0, total_empties = 0 } = round ?? {};
    // Taken before the reconciliation, because empties that don't come back are added to the lost
    // ones. The check at the end expects exactly 2 more.
    const { lost } = await containersAddUp();
    await press(line, 'Confirm reconciliation');
    screen.getByText('Count the cash. Type 0 if there is none.');
    await press(line, 'OK');
    // Fifty less than the round took. The sentence further down fixes the numbers: 540 - 50 = 490
    // in cash and 6 - 2 = 4 empties.
    await type(line, 'Cash remitted (KSh)', String(total_cash - 50));
    await press(line, 'Confirm reconciliation');
    screen.getByText('Count the empties. Type 0 if there are none.');
    await press(line, 'OK');
    await type(line, 'Empties returned', String(total_empties - 2));
    screen.getByText('Shortfall: -50');
    await press(line, 'Confirm reconciliation');
    screen.getByText('KSh 490 and 4 empties came back.');
    // 'Confirm reconciliation' only puts the counted figures up for a last look. The request goes
    // out with 'Reconcile', once, and holds what was counted and not what was expected.
    expect(line.to('/water/round/reconcile')).toEqual([]);
    await press(line, 'Reconcile');
    expect(line.to('/water/round/reconcile')).toEqual([
      {
        round_id: round?.round_id,
        cash_remitted: total_cash - 50,
        stock_returned: [],
        empties_returned: total_empties - 2,
      },
    ]);
    screen.getByText('No unreconciled rounds today');
    expect((await containersAddUp()).lost).toBe(lost + 2);
    // The shortage must outlive the reconciliation: the round has left the open list, and the 50
    // still shows on the variance screen.
    await again(line, 'water-variance');
    screen.getByText('-KSh 50');
  });

  it('tells the next day what was missing, where it was reconciled only then', async () => {
    const { line } = await open('water-variance');
    // These stay real because faked timers stand still until a test moves them, and the steps
    // below that wait on one would never end. What the test needs faked is the date.
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    // 86,400,000 milliseconds are one day, so the round of today is reconciled tomorrow. The names
    // are spread into a new array because `as const` makes the list read-only.
    jest.useFakeTimers({ now: Date.now() + 86_400_000, doNotFake: [...doNotFake] });
    try {
      const [{ round_id = 0, total_cash = 0 } = {}] = await waterRounds();
      const counted = { cash_remitted: total_cash - 50, empties_returned: 0 };
      await waterReconcile({ round_id, stock_returned: [], ...counted });
      await again(line, 'water-variance');
      screen.getByText('-KSh 50');
    } finally {
      // Runs also when a check above fails. Otherwise the moved clock would stay in place for the
      // tests that follow.
      jest.useRealTimers();
    }
  });

  it('leaves its open stops to the rider after it was reconciled', async () => {
    const { line } = await open('water-reconcile');
    // 540 and 6 are what this round has taken, so nothing is missing and the test is about the
    // open stop alone.
    await type(line, 'Cash remitted (KSh)', '540');
    await type(line, 'Empties returned', '6');
    await press(line, 'Confirm reconciliation');
    await press(line, 'Reconcile');
    // Reconciling settles the cash and the empties, not the stops. The rider must still find the
    // undelivered one and be able to record why it failed.
    await again(line, 'water-my-round', { person: AMINA });
    await press(line, 'Joseph Kiprop, Promised: 3pm');
    await press(line, 'Not delivered');
    await press(line, 'Nobody home');
    await press(line, 'Reschedule');
    await press(line, 'Record failed delivery');
    expect(line.to('/water/stop/fail')).toMatchObject([
      { failure_reason: 'nobody_home', reschedule: true },
    ]);
    screen.getByText('Failed — Nobody home · Rescheduled');
  });

  it('takes the order of somebody new, also while the list of customers fails', async () => {
    // The list of customers fails from the first load on. A new customer is given by name and
    // needs nothing from that list, so the order must go through all the same.
    const line = Object.assign(connect(), { trouble: 'error', troubled: '/water/customers' });
    await open('water-adhoc', { line });
    await press(line, 'New customer');
    await type(line, 'Customer name', 'Jane Wanjiru');
    await press(line, '20L delivered');
    await press(line, 'Amina Hassan, In Progress');
    await press(line, 'Add to round');
    screen.getByText('Jane Wanjiru · 1 x 20L delivered · Amina Hassan');
    // Fields that were left blank go out as empty strings, here the promised time and the phone.
    // The round, 125, is the one picked as 'Amina Hassan, In Progress'.
    const order = { product_id: 4, quantity: 1, round_id: 125, promised_time: '' };
    expect(line.to('/water/order/adhoc')).toEqual([
      { ...order, customer_name: 'Jane Wanjiru', customer_phone: '' },
    ]);
  });

  it('goes out only once the last one is reconciled', async () => {
    const { line } = await open('water-issue');
    await press(line, 'Issue stock');
    screen.getByText('Select a rider first.');
    await press(line, 'OK');
    await press(line, 'Amina Hassan');
    await press(line, 'Issue stock');
    screen.getByText('Enter quantity for at least one product.');
    await press(line, 'OK');
    await type(line, '20L delivered', '12');
    // Rider and quantity are both given now, so this refusal is about Amina's round that is still
    // open. The two before it were about the form.
    await press(line, 'Issue stock');
    screen.getByText('Cannot issue — unreconciled round');
    await press(line, 'Kevin Mutua');
    // Changing the rider keeps the quantities. The 12 typed for Amina stands for Kevin, who has no
    // open round, and is issued without being typed again.
    expect(screen.getByLabelText('20L delivered').props.value).toBe('12');
    await press(line, 'Issue stock');
    screen.getByText('Kevin Mutua · 0 stops from standing orders');
    expect((await waterRounds()).map(({ status }) => status)).toEqual([
      'in_progress',
      'reconciled',
      'issued',
    ]);
  });

  it('that went out is seen to be out, also where the answer is lost', async () => {
    const { line } = await open('water-issue');
    await press(line, 'Kevin Mutua');
    await type(line, '20L delivered', '12');
    // While the line is deaf the request goes out but its answer is lost, so the screen can't know
    // whether the stock was issued.
    line.deaf = true;
    await press(line, 'Issue stock');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Issue stock');
    await press(line, 'Not yet');
    screen.getByText('Issued');
    // Two presses and one request: the second press must not issue the 12 again, and the screen
    // has come to show the round as issued.
    expect(line.to('/water/round/issue')).toHaveLength(1);
  });

  it('leaves the next rider, who is served before its answer comes, on the screen', async () => {
    const { line } = await open('water-issue');
    // Closes Amina's round first. As long as it is open, the issue to her at the end of this test
    // would be refused.
    await waterReconcile({
      round_id: 125,
      cash_remitted: 360,
      stock_returned: [],
      empties_returned: 5,
    });
    await press(line, 'Kevin Mutua');
    await type(line, '20L delivered', '12');
    const answer = hold(line);
    await press(line, 'Issue stock');
    await press(line, 'Amina Hassan');
    await type(line, '20L delivered', '8');
    // Kevin's answer comes when Amina and her 8 are on the screen. The next press has to send
    // rider 3 with 8, not rider 4 again and not an emptied form.
    answer();
    await settle(line);
    await press(line, 'Issue stock');
    const issued = line.to('/water/round/issue');
    expect(issued.map(one => [one.rider_id, one.items])).toEqual([
      [4, [{ product_id: 4, quantity: 12 }]],
      [3, [{ product_id: 4, quantity: 8 }]],
    ]);
    screen.getByText("Today's rounds");
  });

  it('says which one comes first also to who has left the screen', async () => {
    const { line } = await open('water-issue');
    await press(line, 'Amina Hassan');
    await type(line, '20L delivered', '12');
    const answer = hold(line);
    await press(line, 'Issue stock');
    // Stops the holding for later requests, so that the menu and the next screen load normally.
    // The first request still waits for `answer()`.
    line.held = undefined;
    await press(line, 'Menu');
    await press(line, 'Standing orders');
    answer();
    await settle(line);
    // The refusal reaches the user on another screen, so it opens with the rider's name to say
    // whom it is about. The pattern stops after 'from' and leaves the rest open.
    screen.getByText(/^Amina Hassan: Reconcile Amina Hassan's round from/);
  });

  it('is all that a rider sees of the money', async () => {
    await open('water-rounds', { person: AMINA });
    screen.getByText('My round');
    expect(shown()).not.toContain('Kevin Mutua');
    // Opening a money screen by its key, past any menu, must be turned down for a rider as well.
    for (const key of ['water-money', 'water-payment']) {
      await open(key, { person: AMINA });
      screen.getByText('This screen is not yours');
    }
  });
});

it('takes a payment off the balance, and never more than is owed', async () => {
  const { line } = await open('water-accounts');
  const owing = async () => (await waterAccounts()).total_owing;
  const before = await owing();
  await press(line, 'Baraka Hardware');
  await press(line, 'Record payment');
  await type(line, 'Amount (KSh)', '15,000');
  await press(line, 'Record payment · KSh 15,000');
  screen.getByText(/^Baraka Hardware owes only KSh/);
  await press(line, 'OK');
  await type(line, 'Amount (KSh)', '1,500.50');
  await press(line, 'Record payment · KSh 1,500.50');
  // '1,500.50' goes out as the number 1500.5. Only the last request is looked at here; the balance
  // below shows that the 15,000 was not taken off.
  expect(line.to('/water/payment').at(-1)).toEqual({
    customer_id: 8,
    amount: 1500.5,
    method: 'cash',
    reference: '',
  });
  expect(await owing()).toBe(before - 1500.5);
});

it('names no new balance that the server did not', async () => {
  const { line } = await open('water-payment', { params: { customer_id: 8 } });
  await type(line, 'Amount (KSh)', '100');
  // An empty answer brings no balance, so the receipt ends after the amount and the method and
  // doesn't work one out.
  Object.assign(line, { trouble: 'empty', troubled: '/water/payment' });
  await press(line, 'Record payment · KSh 100');
  screen.getByText('Baraka Hardware · KSh 100 · Cash');
});

it('writes once to the customer whom it was opened for', async () => {
  const { line } = await open('water-messages', { params: { customer_id: 8 } });
  await press(line, 'Payment due');
  await press(line, 'Send message');
  // The second press stands for an impatient user. It must not send a second message, as the
  // single entry below shows.
  await press(line, 'Send message');
  const message = { recipient_type: 'customer', customer_id: 8, template: 'payment_due' };
  expect(line.to('/water/message/send')).toEqual([message]);
});

it("leaves the next payment alone when the last one's answer comes late", async () => {
  const { line } = await open('water-payment', { params: { customer_id: 8 } });
  await type(line, 'Amount (KSh)', '100');
  const answer = hold(line);
  await press(line, 'Record payment · KSh 100');
  await press(line, 'Change');
  await press(line, /^Daniel Muli/);
  // The same amount as before on purpose: two payments of 100 differ only in the customer, so the
  // second must not be taken for a repeat of the first.
  await type(line, 'Amount (KSh)', '100');
  answer();
  await settle(line);
  await press(line, 'Record payment · KSh 100');
  expect(line.to('/water/payment').map(one => one.customer_id)).toEqual([8, 12]);
});

it('keeps the second part of a payment that is typed while the first is on its way', async () => {
  const { line } = await open('water-payment');
  await press(line, /^Baraka Hardware/);
  await type(line, 'Amount (KSh)', '100');
  const answer = hold(line);
  await press(line, 'Record payment · KSh 100');
  // Only the payment of 100 stays held. The 50 is typed while that one is on its way, and the late
  // answer must not wipe it.
  line.held = undefined;
  await type(line, 'Amount (KSh)', '50');
  answer();
  await settle(line);
  await press(line, 'Record payment · KSh 50');
  expect(line.to('/water/payment')).toMatchObject([{ amount: 100 }, { amount: 50 }]);
});

it('leaves alone what is typed for the next customer when the payment before is refused', async () => {
  const { line } = await open('water-payment', { params: { customer_id: 8 } });
  await type(line, 'Amount (KSh)', '300');
  // Goes to another customer and back, one press after the other. The 300 typed for Baraka
  // Hardware has to be there again, as the button pressed next carries it in its label.
  for (const name of ['Change', /^Daniel Muli/, 'Change', /^Baraka Hardware/])
    await press(line, name);
  const answer = hold(line);
  line.trouble = 'refusal';
  await press(line, 'Record payment · KSh 300');
  // Lifts both faults for what follows, while the payment of 300 already on its way is still going
  // to be refused.
  Object.assign(line, { held: undefined, trouble: undefined });
  await press(line, 'Change');
  await press(line, /^Daniel Muli/);
  await type(line, 'Amount (KSh)', '50');
  answer();
  await settle(line);
  await press(line, 'OK');
  // The refusal belongs to Baraka Hardware, so Daniel Muli's 50 stays in the form, and the 300 is
  // kept as a note and not put back over it.
  screen.getByLabelText('Record payment · KSh 50');
  screen.getByText('Not finished: Baraka Hardware, amount 300');
});

it('writes a fall in the profit with its minus behind the currency', async () => {
  const { line } = await open('water-expenses');
  await type(line, 'Amount (KSh)', '900,000');
  await press(line, 'Record expense');
  await again(line, 'water-profit');
  const { prev_period_delta } = await waterProfit({ period: 'month' });
  // Makes sure that the figure really is a large fall, as a rise would not test the minus. The
  // text is then expected in exactly the form that `money` gives it.
  expect(prev_period_delta).toBeLessThan(-800_000);
  screen.getByText(money(prev_period_delta));
});

it('saves a customer without what the server kept to itself', async () => {
  const { line } = await open('water-customers');
  // Keeps the `fetch` that is in place once the screen is open. The replacement below answers only
  // for the list of customers and passes every other address on to it, the save included.
  const { fetch } = global;
  const customer = { id: 1, name: 'Ann Wairimu', phone: '0700 300 401', customer_type: 'office' };
  const answer = { customers: [{ ...customer, status: 'active', route: '', account_balance: 0 }] };
  global.fetch = async (url, ...init) =>
    String(url).endsWith('/water/customers')
      ? new Response(JSON.stringify({ result: answer }))
      : fetch(url, ...init);
  await again(line, 'water-customers');
  await press(line, 'Ann Wairimu');
  await type(line, 'Phone', '0711 222 333');
  await type(line, 'Landmark', 'Blue gate');
  await press(line, 'Save customer');
  const { id: customer_id, ...same } = customer;
  // The order matters: the typed phone comes after the spread, so it replaces the old one.
  // `account_balance` was in the answer but is not expected in the request, nor are fields the
  // answer lacked.
  const sent = { ...same, customer_id, phone: '0711 222 333', landmark: 'Blue gate' };
  expect(line.to('/water/customer/save')).toEqual([{ ...sent, status: 'active', route: '' }]);
});

it('asks before it believes that more water came out than went in', async () => {
  const { line } = await open('water-production');
  await type(line, 'Source water in (litres, metered)', '400');
  await type(line, 'Treated output (litres)', '450');
  screen.getByText('-50.0 L');
  await press(line, 'Record production');
  await press(line, 'Cancel');
  // 'Cancel' must leave nothing sent. 400 in and 450 out may be a slip, so only 'Proceed' records
  // it.
  expect(line.to('/water/production/record')).toEqual([]);
  await press(line, 'Record production');
  await press(line, 'Proceed');
  // The loss showed as -50.0 L while typing, but the recorded wastage is 0 and not below it.
  screen.getByText('400L in · 450L treated · 0L wastage');
});

it('records no water test without its readings', async () => {
  const { line } = await open('water-quality');
  await press(line, '+ Record test');
  await press(line, 'Record test');
  screen.getByText('Enter the TDS reading');
  expect(line.to('/water/quality/record')).toEqual([]);
});
