/*
 * Runs the wisp screens against a test line that records requests and can be made to fail. A
 * typical test opens a screen, types and presses as a user would, then checks three things: the
 * requests sent, the text shown and the state read back through the same calls the app uses.
 * Opening a screen or calling connect comes before any direct call, and passing the same line to a
 * later screen keeps the state built up so far.
 */
import { act, screen } from '@testing-library/react-native';
import { money, readOpen, today } from '../../kit';
import { connect, type TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  type PastGrace,
  wispAging,
  wispArrears,
  wispCollectionRate,
  wispPayment,
  wispReceipts,
  wispSuspendList,
} from './billing/calls';
import { wispConfigSave, wispPnl, wispUpstream } from './office/calls';
import { screens } from './screens';
import { wispDashboard, wispSubscriber, wispSubscribers } from './subscribers/calls';

walk('wisp', screens);

/**
 * Gives back the line, so a test can inspect its requests or hand it to the next screen.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('wisp', screens, key, { line, params })).line;

/**
 * The default id lets callers pass an optional one, such as paid?.id, without a check of their
 * own.
 */
const statusOf = async (id = 0) => (await wispSubscriber({ id })).service_status;
/**
 * Yields undefined when nobody is suspended, which the caller has to handle.
 */
const suspended = async () => (await wispSubscribers({ status: 'suspended_payment' }))[0];

describe('a payment', () => {
  // No amount or method is typed here, so the request also proves what the form fills in by
  // itself: the full balance and 'mpesa'.
  it('clears the debt and switches the subscriber on again', async () => {
    const line = await open('record-payment');
    const off = await suspended();
    // Stops with a clear message if the sample data holds no suspended subscriber, and narrows the
    // type for the lines below.
    if (!off) throw new Error('Nobody is suspended');
    await type(line, 'Search by name or phone...', off.name);
    await press(line, off.name);
    await press(line, 'Record Payment');
    expect(line.to('/wisp/payment')).toMatchObject([
      { subscriber_id: off.id, amount: off.balance_owed, method: 'mpesa' },
    ]);
    expect(shown()).toContain(`recorded for ${off.name}`);
    expect(await wispSubscriber({ id: off.id })).toMatchObject({
      balance_owed: 0,
      service_status: 'active',
    });
  });

  // The first press reaches the books but its answer is dropped, so the user sees a failure and
  // presses again. The balance must fall by 1,000 and not by 2,000.
  it('counts once when its answer was lost', async () => {
    const line = await open('record-payment');
    const [debtor] = await wispArrears();
    await type(line, 'Search by name or phone...', debtor?.phone ?? '');
    await press(line, debtor?.name ?? '');
    // Typed with a comma on purpose: the final balance shows that it is read as 1000.
    await type(line, 'Amount (KSh) *', '1,000');
    // Deaf for exactly one press; it must be switched off before the retry, or that answer would
    // be lost too.
    line.deaf = true;
    await press(line, 'Record Payment');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Record Payment');
    const { balance_owed } = await wispSubscriber({ id: debtor?.id ?? 0 });
    expect(balance_owed).toBe((debtor?.amount_owed ?? 0) - 1000);
  });

  // Picks somebody who owes and then somebody who does not. The second must find the amount blank,
  // which fails if the first one's balance lingers in the field.
  it("never takes one subscriber's amount for another", async () => {
    const line = await open('record-payment');
    const all = await wispSubscribers({});
    const [owing] = all.filter(one => one.balance_owed > 0);
    const [clear] = all.filter(one => one.balance_owed === 0);
    for (const one of [owing, clear]) {
      await type(line, 'Search by name or phone...', one?.phone ?? '');
      await press(line, one?.name ?? '');
      const amount = screen.getByLabelText('Amount (KSh) *').props.value;
      expect(amount).toBe(one?.balance_owed ? String(one.balance_owed) : '');
      // Lets go of the chosen subscriber so that the search is there for the next round.
      await press(line, 'Change');
    }
    expect(line.to('/wisp/payment')).toEqual([]);
  });

  // A half shilling is paid first to leave cents in the balance. A debt of 1500 becomes 1499.5,
  // the form offers 1499, which is the old debt less 1, and 0.5 stays owing.
  it('takes whole shillings of a balance with cents', async () => {
    const line = await open('arrears');
    const [{ id = 0, amount_owed = 0 } = {}] = await wispArrears();
    await wispPayment({ subscriber_id: id, amount: 0.5, method: 'cash' });
    const { name } = await wispSubscriber({ id });
    await open('record-payment', line);
    await type(line, 'Search by name or phone...', name);
    await press(line, name);
    await press(line, 'Record Payment');
    // The empty object stands for the cash payment made above and matches whatever it holds; the
    // second entry is the one from the form.
    expect(line.to('/wisp/payment')).toMatchObject([{}, { amount: amount_owed - 1 }]);
    expect((await wispSubscriber({ id })).balance_owed).toBe(0.5);
  });
});

// The save goes through but reading the rules again fails, so the screen must keep the 7 just
// typed and not fall back to the value it loaded earlier.
it('never puts an old rule back where the new one could not be read again', async () => {
  const line = await open('billing-rules');
  await type(line, 'Grace Period (days)', '7');
  // Only the path for reading is troubled; saving uses '/wisp/config/save', and the success
  // message shows that it still works.
  Object.assign(line, { trouble: 'offline', troubled: '/wisp/config' });
  await press(line, 'Save Rules');
  screen.getByText('Billing rules updated');
  expect(screen.getByLabelText('Grace Period (days)').props.value).toBe('7');
});

it('shows a supervisor what came in and went out today, and no other day', async () => {
  const person = 2;
  const { line } = await openScreen('wisp', screens, 'receipts', { person });
  const { receipts } = await wispReceipts({ period: 'all' });
  const came = receipts.filter(one => one.date === today());
  // Makes sure there are receipts from other days, since otherwise a screen that showed everything
  // would pass as well.
  expect(came.length).toBeLessThan(receipts.length);
  await wispPayment({ subscriber_id: 1, amount: 700, method: 'cash' });
  // The payment was made behind the open screen's back, so its data has to be read again before
  // the new total can appear.
  await act(readOpen);
  // Starts from 700 to include the payment just made, which came was filtered too early to
  // contain; the count gets its + 1 for the same reason.
  const total = came.reduce((sum, one) => sum + one.amount, 700);
  expect(shown()).toContain(`Received ${money(total)} Receipts ${came.length + 1}`);

  await openScreen('wisp', screens, 'record-expense', { person, line });
  await type(line, 'Amount (KSh)', '300');
  await press(line, 'transport');
  await type(line, 'What was it for', 'Boda to Regen');
  await press(line, 'Save expense');
  screen.getByText('Boda to Regen');
  expect(shown()).not.toContain('Office rent');
});

// Each screen is opened twice, first by the default person to prove that the label is really
// there, then by person 3. Without the first check a misspelt label would pass.
it.each([
  ['dashboard', 'Outstanding'],
  ['receipts', 'Received'],
  ['arrears', 'Total Owed'],
  ['promises', 'Promised'],
  ['deposits', 'Held'],
  ['nodes', 'Upstream/mo'],
])('shows a technician the screen "%s" without the sum "%s"', async (key, sum) => {
  const { line } = await openScreen('wisp', screens, key);
  expect(shown()).toContain(sum);
  await openScreen('wisp', screens, key, { line, person: 3 });
  expect(shown()).not.toContain(sum);
});

describe('suspension', () => {
  // Pays off the whole debt of a suspend list entry. The defaults are there because at(-1) and
  // destructuring may give undefined.
  const pay = ({ id = 0, amount_owed = 0 }: Partial<PastGrace> = {}) =>
    wispPayment({ subscriber_id: id, amount: amount_owed, method: 'mpesa' });

  // The payment comes after the list was drawn, so the screen still offers the subscriber. The
  // request is sent, yet the status must stay active and no success may be shown. The second half
  // repeats the press on somebody still late, to show that suspending does work.
  it('never cuts off who has just paid, and does not claim it', async () => {
    const line = await open('suspend-list');
    // The last entry is taken because that is the one the press on 'Suspend' is expected to act
    // on.
    const paid = (await wispSuspendList()).at(-1);
    await pay(paid);
    await press(line, 'Suspend');
    expect(line.to('/wisp/subscriber/suspend')).toHaveLength(1);
    expect(shown()).not.toContain('has been suspended');
    expect(await statusOf(paid?.id)).toBe('active');
    await press(line, 'OK');
    expect(shown()).not.toContain(paid?.name);

    const late = (await wispSuspendList()).at(-1);
    await press(line, 'Suspend');
    screen.getByText(`${late?.name} has been suspended`);
    expect(await statusOf(late?.id)).toBe('suspended_payment');
  });

  // Cancelling must leave no request behind, so the question has to come before anything is sent.
  it('asks how many before all are cut off', async () => {
    const line = await open('suspend-list');
    const { length } = await wispSuspendList();
    await press(line, `Suspend All (${length})`);
    screen.getByText(`Suspend ${length} subscriber(s)?`);
    await press(line, 'Cancel');
    expect(line.to('/wisp/suspend/bulk')).toEqual([]);
  });

  it('cuts off those who are ticked and still listed', async () => {
    const line = await open('bulk-suspend');
    const [paid, ...late] = await wispSuspendList();
    // Ticks everybody, including the one about to pay. The filter drops a possible undefined from
    // the destructuring.
    for (const { name } of [paid, ...late].filter(one => one !== undefined))
      await press(line, new RegExp(`^${name}`));
    screen.getByText(`Suspend selected (${late.length + 1})`);
    // Pays after the ticks are set and then rereads the list. The ticked count must drop by one,
    // and the paid id must be missing from the request although its tick was never removed.
    await pay(paid);
    await act(readOpen);
    await press(line, `Suspend selected (${late.length})`);
    expect(line.to('/wisp/suspend/bulk')).toEqual([{ subscriber_ids: late.map(one => one.id) }]);
    expect(await wispSuspendList()).toEqual([]);
    screen.getByText('Done.');
  });
});

// Follows one new subscriber through sign-up, invoicing and a package change on a single line, so
// each step builds on the balance left by the one before.
it('signs somebody up without the list of nodes, and bills them once for this period', async () => {
  const line = connect();
  // Set before the screen opens, because the nodes are loaded as soon as it is drawn.
  Object.assign(line, { trouble: 'offline', troubled: '/wisp/nodes' });
  await open('new-subscriber', line);
  // The spaces around the name are deliberate; the request below must carry it trimmed.
  await type(line, 'Name *', ' Ann Wairimu ');
  await type(line, 'Phone *', '0733 000 123');
  await press(line, 'Home 5, KSh 1,500/mo');
  await press(line, 'Save Subscriber');
  expect(line.to('/wisp/subscriber/create')).toEqual([
    { name: 'Ann Wairimu', phone: '0733 000 123', package_id: 1, connection_type: 'wireless' },
  ]);
  const [{ id = 0 } = {}] = await wispSubscribers({ search: 'ann wairimu' });
  await open('generate-invoices', line);
  // Two rounds, one for each letter. The second must add nothing, so the balance is 1500 and not
  // 3000.
  for (const _ of 'ab') {
    await press(line, "Generate this month's invoices");
    screen.getByText('Done.');
  }
  expect((await wispSubscriber({ id })).balance_owed).toBe(1500);

  // Moving to another package changes its name but leaves the balance at 1500, so the switch
  // itself bills nothing.
  await open('package-change', line, { id });
  await press(line, 'Move to this package');
  await press(line, /^Confirm — move to/);
  const { balance_owed, package_name } = await wispSubscriber({ id });
  expect([balance_owed, package_name]).toEqual([1500, 'Starter 2']);
});

// Compares totals that come from separate calls, so a change to how one of them counts debts,
// billing or costs shows up as a mismatch with the dashboard.
it('tells the same sums on every screen', async () => {
  await open('dashboard');
  const figures = await wispDashboard();
  const owed = (await wispArrears()).reduce((total, one) => total + one.amount_owed, 0);
  expect(owed).toBe(figures.outstanding);
  expect((await wispAging()).total).toBe(owed);
  expect(await wispCollectionRate()).toMatchObject({
    billed: figures.billed,
    collected: figures.collected,
  });
  expect((await wispPnl()).sales).toBe(figures.billed);
  expect((await wispSuspendList()).length).toBe(figures.past_grace_count);
  expect((await wispUpstream()).expected_monthly).toBe(figures.upstream_cost);
});

describe('the billing rules', () => {
  // 0 and 29 lie just outside the range of 1 to 28, and the third case is a field left blank. All
  // must be stopped in the form, before a request goes out.
  it.each(['0', '29', ''])('take no cycle day "%s"', async day => {
    const line = await open('billing-rules');
    await type(line, 'Billing Cycle Day (1-28)', day);
    await press(line, 'Save Rules');
    screen.getByText('Billing cycle day must be 1-28');
    expect(line.to('/wisp/config/save')).toEqual([]);
  });

  // Zero counts as not set. Stored zeros come back as cycle day 1 and grace period 5, and a 0
  // typed for the reminder is sent as 2.
  it('have the usual number where none was set', async () => {
    // Opened for its line, which the direct save below needs; the rules screen comes after, so
    // that it loads the zeros.
    const line = await open('dashboard');
    await wispConfigSave({ wisp_billing_cycle_day: 0, wisp_grace_period_days: 0 });
    await open('billing-rules', line);
    expect(screen.getByLabelText('Grace Period (days)').props.value).toBe('5');
    await type(line, 'Reminder Days Before Due', '0');
    await press(line, 'Save Rules');
    expect(line.to('/wisp/config/save').at(-1)).toMatchObject({
      wisp_billing_cycle_day: 1,
      wisp_grace_period_days: 5,
      wisp_reminder_days_before: 2,
    });
  });
});
