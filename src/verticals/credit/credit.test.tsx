/*
 * Drives the credit screens as a user would and checks both what they show and what they send. The
 * helpers open a screen, type and press, and pass on one `line`, which carries the book from step
 * to step; a later screen sees earlier sales only if it is given that line. `line.to` lists the
 * requests sent to a path, so an empty list proves that a refusal came before sending. The
 * expected sums build on the customers and debts that the test book starts with.
 */
import { act, screen } from '@testing-library/react-native';
import { readOpen } from '../../kit';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { creditConfig, creditRecordSale, creditSaveConfig } from './calls';
import { screens } from './screens';

// The statement needs to know whose it is; customer 1 is Grace Wambui in the test book.
walk('credit', screens, { 'customer-statement': { customerId: 1 } });

const open = (key: string, options = {}) => openScreen('credit', screens, key, options);

/**
 * Doesn't check that the sale went through, so tests of refused sales use it too. It returns the
 * line for the steps that follow.
 */
async function sell(name: string, amount: string, before?: TestLine) {
  const { line } = await open('record-sale', { line: before });
  await type(line, 'Customer name', name);
  await type(line, 'Amount (KSh)', amount);
  await press(line, 'Record credit sale');
  return line;
}

/**
 * The customer must already be listed on the payment screen. The typed amount replaces the
 * proposed full balance.
 */
async function pay(line: TestLine, name: string, amount: string) {
  await open('record-payment', { line });
  await press(line, name);
  await type(line, 'Amount (KSh)', amount);
  await press(line, 'Record payment');
}

/**
 * The search narrows the list first, because `getByText` throws unless exactly one text matches,
 * and another customer might show the same sum.
 */
async function expectBalance(line: TestLine, name: string, balance: string) {
  await open('customers', { line });
  await type(line, 'Search by name or phone...', name);
  screen.getByText(balance);
}

it('shows the same balance on every screen', async () => {
  // The spaces around the name are dropped and "2,500" is read as 2500. Below, "1 000/=" is read
  // as 1000, which leaves 1500.
  const line = await sell(' Jane Achieng ', '2,500');
  screen.getByText('Recorded KSh 2,500 for Jane Achieng\nBalance now: KSh 2,500');
  await pay(line, 'Jane Achieng', '1 000/=');
  screen.getByText('Payment of KSh 1,000 recorded\nRemaining balance: KSh 1,500');
  screen.getByText('Full balance: KSh 1,500');
  // The field stays empty after a payment although 1,500 is still owed, so the rest isn't proposed
  // straight away.
  expect(screen.getByLabelText('Amount (KSh)').props.value).toBe('');

  await expectBalance(line, 'Jane Achieng', 'KSh 1,500');
  await press(line, 'Jane Achieng');
  expect(shown()).toContain('Balance KSh 1,500 Credit limit KSh 5,000');
  await press(line, 'Statement');
  expect(shown()).toMatch(/Credits \+KSh 2,500 Payments -KSh 1,000 Closing KSh 1,500/);
  for (const key of ['exposure', 'aging', 'reminders']) {
    await open(key, { line });
    // At most 20 characters may stand between name and sum, so another customer's 1,500 doesn't
    // match. The key is compared as well, so that a failure names the screen.
    expect([key, shown()]).toEqual([key, expect.stringMatching(/Jane Achieng .{0,20}KSh 1,500/)]);
  }
});

it('finds a customer by their number, and opens no account under it', async () => {
  // The phone number goes into the name field on purpose. It is refused as a name but still finds
  // its owner, and the amount typed before stays.
  const line = await sell('0712 000 305', '500');
  screen.getByText('Customer name is required');
  expect(line.to('/credit/sale')).toEqual([]);
  await press(line, 'OK');
  await press(line, 'Samuel Kiptoo');
  expect(screen.getByLabelText('Amount (KSh)')).toHaveDisplayValue('500');
});

// The third one has the letter o in place of zeros; it must not pass as 15.
it.each(['', '0', '15oo', '-200'])('never records a sale of "%s"', async amount => {
  const line = await sell('Grace Wambui', amount);
  screen.getByText('Amount must be positive');
  expect(line.to('/credit/sale')).toEqual([]);
});

it('sells to a known customer by a part of the name', async () => {
  const { line } = await open('record-sale');
  await type(line, 'Customer name', 'kari');
  await press(line, 'Joseph Kariuki');
  expect(screen.queryByText('Owes KSh 24,500')).toBeNull();
  await type(line, 'Amount (KSh)', '250.50');
  await press(line, 'Record credit sale');
  // `toMatchObject` also compares the length of the array, so exactly one sale was sent. The phone
  // number was never typed: it came with the picked customer.
  expect(line.to('/credit/sale')).toMatchObject([
    { customer_name: 'Joseph Kariuki', customer_phone: '0712 000 304', amount: 250.5 },
  ]);

  // Another name over a picked one doesn't inherit the phone number.
  await type(line, 'Customer name', 'kari');
  await press(line, 'Joseph Kariuki');
  await type(line, 'Customer name', 'Daniel Ouma');
  expect(screen.getByLabelText('Phone (optional)')).toHaveDisplayValue('');
});

it('counts money once when the answer was lost and it is sent again', async () => {
  const line = await sell('Jane Achieng', '2000');
  await open('record-payment', { line });
  await press(line, 'Jane Achieng');
  await type(line, 'Amount (KSh)', '500');
  // While the line is deaf the payment reaches the book but its answer is lost. The second press
  // must count as the same payment: 2000 - 500 = 1500, not 1000.
  line.deaf = true;
  await press(line, 'Record payment');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Record payment');
  screen.getByText('Payment of KSh 500 recorded\nRemaining balance: KSh 1,500');

  await open('void', { line });
  await press(line, 'Write off');
  await press(line, 'Jane Achieng');
  // Part of the debt is written off: 1500 - 400 = 1100.
  await type(line, 'Amount to write off (KSh)', '400');
  await type(line, 'Reason', 'Broken bag');
  await press(line, 'Write off');
  screen.getByText('New balance: KSh 1,100');
  await expectBalance(line, 'Jane Achieng', 'KSh 1,100');
});

it('sends a whole debt again as it was, though a fresh list shows it paid', async () => {
  const { line } = await open('record-payment');
  await press(line, 'Halima Abdi');
  line.deaf = true;
  await press(line, 'Record payment');
  line.deaf = false;
  await press(line, 'OK');
  // Reads the open loads again, so the list now shows the 15,000 as paid. The form must still send
  // 15,000, or the repeat would differ from the payment it repeats.
  await act(readOpen);
  await press(line, 'Record payment');
  screen.getByText('Payment of KSh 15,000 recorded\nRemaining balance: KSh 0');
});

it('points out an amount that is far too high before it is saved', async () => {
  const { line } = await open('record-payment');
  await press(line, 'Halima Abdi');
  expect(shown()).not.toContain('more than is owed');
  // One zero too many: 150,000 - 15,000 = 135,000. It is only pointed out, since paying ahead is
  // allowed.
  await type(line, 'Amount (KSh)', '150000');
  screen.getByText('KSh 135,000 more than is owed');
});

it('keeps nothing of one customer for the next', async () => {
  const { line } = await open('record-sale');
  await type(line, 'Customer name', 'kari');
  await press(line, 'Joseph Kariuki');
  await type(line, 'Amount (KSh)', '500');
  await type(line, 'Customer name', 'muth');
  await press(line, 'Mary Muthoni');
  // The 500 was meant for the first customer and must not be charged to the second.
  expect(screen.getByLabelText('Amount (KSh)')).toHaveDisplayValue('');
});

it('keeps the next customer, who was typed over one that was tapped before the answer came', async () => {
  const { line } = await open('record-sale');
  await type(line, 'Customer name', 'kari');
  await press(line, 'Joseph Kariuki');
  await type(line, 'Amount (KSh)', '100');
  // Holds back the answer to the sale, so that the next customer is typed in while it is still on
  // its way.
  const free = hold(line);
  await press(line, 'Record credit sale');
  await type(line, 'Customer name', 'Ruth Njeri');
  await type(line, 'Amount (KSh)', '250');
  // The late answer arrives now. Clearing the form for the finished sale must not wipe what was
  // typed since.
  free();
  line.held = undefined;
  await settle(line);
  expect(screen.getByLabelText('Customer name')).toHaveDisplayValue('Ruth Njeri');
  expect(screen.getByLabelText('Amount (KSh)')).toHaveDisplayValue('250');
});

it('tells two customers of one name apart wherever one is chosen', async () => {
  const { line } = await open('record-sale');
  // Adds a second Grace Wambui by a direct call. It comes after `open`, so that it lands in the
  // book of this line, and the screen is opened again to list her.
  await creditRecordSale({
    customer_name: 'Grace Wambui',
    customer_phone: '0733 000 999',
    amount: 70,
    description: '',
  });
  await open('record-sale', { line });
  await type(line, 'Customer name', 'Grace');
  screen.getByText(/0733 000 999/);
  await open('void', { line });
  await press(line, 'Write off');
  screen.getByText('0733 000 999');
  await open('customer-statement', { line });
  screen.getByText('0733 000 999');
});

it.each([
  ['today-sales', /Credit given KSh/],
  ['customers', /Total owed KSh/],
  ['exposure', /Total exposure KSh/],
  ['aging', /Lapsed · 2 customers · KSh/],
])('keeps the totals of %s from an attendant, and nothing else', async (key, total) => {
  const { line } = await open(key);
  expect(shown()).toMatch(total);
  // Person 3 is the attendant. The first look, without a `person`, proves that the pattern does
  // match the total where it may be seen.
  await open(key, { line, person: 3 });
  expect(shown()).not.toMatch(total);
  // Names and their own sums must still be there, so an empty screen wouldn't pass.
  expect(shown()).toMatch(/[A-Z]\w+ [A-Z]\w+ .*KSh/);
});

it('reminds in the way that was chosen', async () => {
  const { line } = await open('reminders');
  await press(line, 'WhatsApp');
  await press(line, 'Send reminder');
  expect(line.to('/credit/remind')).toMatchObject([{ channel: 'whatsapp' }]);
});

it('asks who takes the goods where a known name was only typed', async () => {
  // The name matches a known customer but for its capitals, so the sale waits until it is clear
  // who is meant.
  const line = await sell('joseph kariuki', '100');
  screen.getByText('Who is joseph kariuki?');
  expect(line.to('/credit/sale')).toEqual([]);
  await press(line, 'OK');
  await type(line, 'Phone (optional)', '0733 000 998');
  await press(line, 'Record credit sale');
  // A balance of 100 shows that the other phone number opened a new account; on the known one,
  // which owes 24,500, it would be 24,600.
  expect(shown()).toContain('Balance now: KSh 100');

  await sell('Joseph', '50', line);
  await press(line, 'Somebody new');
  expect(shown()).toContain('Recorded KSh 50 for Joseph');
});

it('keeps the part that somebody pays when another one was tapped by a slip', async () => {
  const { line } = await open('record-payment');
  await press(line, 'Joseph Kariuki');
  await type(line, 'Amount (KSh)', '500');
  await press(line, 'Change');
  await press(line, 'Halima Abdi');
  // Choosing Halima proposes her whole debt and not the 500 typed for Joseph. Going back to him
  // brings his 500 back, unlike on the sale form, where a change of customer clears the amount.
  expect(screen.getByLabelText('Amount (KSh)')).toHaveDisplayValue('15000');
  await press(line, 'Change');
  await press(line, 'Joseph Kariuki');
  await press(line, 'Record payment');
  expect(line.to('/credit/payment')).toMatchObject([{ customer_id: 4, amount: 500 }]);
});

it('keeps what is paid too much for the next sale', async () => {
  const line = await sell('Jane Achieng', '2000');
  // 2000 - 2300 = -300, which the list shows as "Settled". The next sale uses it up: 1000 - 300 =
  // 700.
  await pay(line, 'Jane Achieng', '2300');
  await expectBalance(line, 'Jane Achieng', 'Settled');
  await sell('Jane Achieng', '1000', line);
  await expectBalance(line, 'Jane Achieng', 'KSh 700');
});

it('asks for the reference of an M-Pesa payment, and sends it with no other', async () => {
  const { line } = await open('record-payment');
  await press(line, 'Grace Wambui');
  await press(line, 'M-Pesa');
  await press(line, 'Record payment');
  screen.getByText('M-Pesa reference is required');
  await press(line, 'OK');
  await type(line, 'M-Pesa reference', ' sbk1 ');
  await type(line, 'Amount (KSh)', '20');
  await press(line, 'Record payment');
  // This reference is typed while M-Pesa is still chosen. The switch to cash must drop it, so the
  // second payment is sent with an empty one.
  await type(line, 'M-Pesa reference', 'sbk2');
  await type(line, 'Amount (KSh)', '30');
  await press(line, 'Cash');
  await press(line, 'Record payment');
  // Two payments and no third: the press without a reference sent nothing. " sbk1 " was trimmed
  // and put in capitals.
  expect(line.to('/credit/payment')).toMatchObject([
    { customer_id: 1, amount: 20, method: 'mpesa', mpesa_ref: 'SBK1' },
    { customer_id: 1, amount: 30, method: 'cash', mpesa_ref: '' },
  ]);
});

it('voids a sale that was paid in part, and keeps the money for the customer', async () => {
  const line = await sell('Jane Achieng', '2000');
  await pay(line, 'Jane Achieng', '500');
  await open('void', { line });
  await press(line, 'KSh 2,000');
  await press(line, 'Void this entry');
  screen.getByText('Reason is required');
  await press(line, 'OK');
  await type(line, 'Reason for voiding', 'Wrong person');
  await press(line, 'Void this entry');
  // Without the sale of 2000 only the payment of 500 counts, so the balance is 0 - 500.
  screen.getByText('New balance: KSh -500');
  expect(screen.queryByText('KSh 2,000')).toBeNull();
  await expectBalance(line, 'Jane Achieng', 'Settled');
  await press(line, 'Jane Achieng');
  // The entry has left the list of what can be voided but stays in the statement with its reason.
  screen.getByText('VOIDED: Wrong person');
  await open('today-sales', { line });
  // The voided 2000 isn't in today's total; 1,700 is what the test book already held.
  expect(shown()).toContain('Credit given KSh 1,700 ');
});

// A part, then an empty field, which means the whole debt. The other three are refused and leave
// the 2000 as it was.
it.each([
  ['500', 'New balance: KSh 1,500', 'KSh 1,500'],
  ['', 'New balance: KSh 0', 'Settled'],
  ['2,001', 'Jane Achieng owes only KSh 2000', 'KSh 2,000'],
  ['0', 'Amount must be positive', 'KSh 2,000'],
  ['2ooo', 'Check "Amount to write off (KSh)"', 'KSh 2,000'],
])('writes off "%s" of 2000', async (amount, says, left) => {
  const line = await sell('Jane Achieng', '2000');
  await open('void', { line });
  await press(line, 'Write off');
  await press(line, 'Jane Achieng');
  await type(line, 'Amount to write off (KSh)', amount);
  await type(line, 'Reason', 'Moved away');
  await press(line, 'Write off');
  screen.getByText(says);
  await expectBalance(line, 'Jane Achieng', left);
});

it('proposes all that is owed, to the cent', async () => {
  // The cents matter: a proposal in whole shillings would leave a rest or pay too much instead of
  // ending at 0.
  const line = await sell('Jane Achieng', '850.60');
  await open('record-payment', { line });
  await press(line, 'Jane Achieng');
  screen.getByText('Full balance: KSh 850.60');
  await press(line, 'Record payment');
  screen.getByText('Payment of KSh 850.60 recorded\nRemaining balance: KSh 0');

  await sell('Jane Achieng', '99.60', line);
  await open('void', { line });
  await press(line, 'Write off');
  await press(line, 'Jane Achieng');
  await type(line, 'Reason', 'Moved away');
  await press(line, 'Write off');
  screen.getByText('New balance: KSh 0');
});

it('proposes what was owed when somebody was chosen, and the rest when they are chosen again', async () => {
  const line = await sell('Jane Achieng', '2000');
  await open('record-payment', { line });
  const proposed = () => screen.getByLabelText('Amount (KSh)').props.value;
  await press(line, 'Jane Achieng');
  // A sale recorded past the open form raises the debt to 2500. The balance line follows, but the
  // proposed 2000 stays, so an amount never changes under somebody's finger.
  await creditRecordSale({
    customer_name: 'Jane Achieng',
    customer_phone: '',
    amount: 500,
    description: '',
  });
  await act(readOpen);
  screen.getByText('Full balance: KSh 2,500');
  expect(proposed()).toBe('2000');
  await press(line, 'Record payment');
  expect(proposed()).toBe('');
  await press(line, 'Change');
  await press(line, 'Halima Abdi');
  await press(line, 'Change');
  await press(line, 'Jane Achieng');
  // 2500 - 2000 = 500. It is proposed only now, because she was chosen anew.
  expect(proposed()).toBe('500');
});

it('counts only money for the old debts in the rate, and all money as collected', async () => {
  const { line } = await open('collection-rate');
  const rate = () => Number(/([\d.]+)%/.exec(shown())?.[1]);
  const before = rate();
  // These goods were taken and paid within the period, so they weren't owed when it began and
  // leave the rate alone.
  await sell('Jane Achieng', '90000', line);
  await pay(line, 'Jane Achieng', '90000');
  await open('collection-rate', { line });
  expect(rate()).toBe(before);
  // Halima owed 15,000, so the rate rises, but the money beyond her debt doesn't settle what
  // others owe, and it stays under 100.
  await pay(line, 'Halima Abdi', '90000');
  await open('collection-rate', { line });
  expect(rate()).toBeGreaterThan(before);
  expect(rate()).toBeLessThan(100);
  // Both payments of 90,000 count as collected, on top of the 2,790 that the test book already
  // had.
  screen.getByText('KSh 182,790');
  await open('dashboard', { line });
  screen.getByText('KSh 182,790');
});

it('pays for the oldest goods first, so a new debt is not an old one', async () => {
  const { line } = await open('record-sale');
  await type(line, 'Customer name', 'njoroge');
  await press(line, 'Peter Njoroge');
  await type(line, 'Amount (KSh)', '400');
  await press(line, 'Record credit sale');
  await open('aging', { line });
  // Only the new sale is open, so he counts as 0 days quiet whatever the age of his earlier, paid
  // goods.
  expect(shown()).toContain('Peter Njoroge 0 days quiet KSh 400');
});

it('lists the whole book in pages, and no entry twice when a sale comes in between', async () => {
  const { line } = await open('all-sales');
  // Gives NaN once the button is gone, which the last check relies on.
  const remaining = () => Number(/Load more \((\d+) remaining/.exec(shown())?.[1]);
  const before = remaining();
  // Entries come newest first, so this one pushes all others a place down between two pages.
  await creditRecordSale({
    customer_name: 'Jane Achieng',
    customer_phone: '',
    amount: 10,
    description: '',
  });
  await press(line, /^Load more/);
  // One entry more in the book and a page of 50 less to load: +1 - 50 = -49.
  expect(remaining()).toBe(before - 49);
  await press(line, /^Load more/);
  expect(remaining()).toBeNaN();
});

it('saves no terms over those that somebody else has changed since', async () => {
  const { line } = await open('credit-terms');
  await type(line, 'Default credit limit (KSh)', '7000');
  await press(line, 'Save terms');
  const { config } = await creditConfig();
  expect(config.default_credit_limit).toBe(7000);
  // Stands for somebody else's change. The call takes the whole set of terms, so the others are
  // passed on as they were.
  await creditSaveConfig({ ...config, default_credit_limit: 9000 });
  await act(readOpen);
  await press(line, 'Save terms');
  // The second save must not bring back the 7000 that the form held before.
  expect((await creditConfig()).config).toEqual({ ...config, default_credit_limit: 9000 });
});

// 91 and 366 lie just above their limits, and 14.9 is refused and not rounded. In the first case
// two fields are wrong and the due threshold is named. The last two are within their own ranges
// and fail only by their order.
it.each([
  [{ due: '91', behind: '0' }, 'Due threshold must be 1-90 days'],
  [{ due: '14.9' }, 'Check "Due after (days)"'],
  [{ behind: '' }, 'Behind threshold must be 1-180 days'],
  [{ lapsed: '366' }, 'Lapsed threshold must be 1-365 days'],
  [{ due: '30' }, 'Due threshold must be less than behind threshold'],
  [{ behind: '60' }, 'Behind threshold must be less than lapsed threshold'],
])('refuses the thresholds %j', async (typed, problem) => {
  const { line } = await open('credit-terms');
  // Turns a key into its field label: `due` becomes "Due after (days)".
  for (const [name, days] of Object.entries(typed))
    await type(line, `${name[0]?.toUpperCase()}${name.slice(1)} after (days)`, days);
  await press(line, 'Save terms');
  screen.getByText(problem);
  expect(line.to('/credit/terms/save')).toEqual([]);
});
