/*
 * Drives the shop's screens the way a person at the counter would, by pressing, typing and reading
 * what shows. Most tests open a screen, keep the `line` that comes back, and then check both the
 * words on the screen and the requests that `line.to(path)` has recorded. The line is also where a
 * test makes trouble: `held`, `deaf` and `trouble` stay set until the test changes them, so the
 * order of those assignments is part of each case. Amounts that the shop already has are read
 * first and compared as differences.
 */
import { act, screen } from '@testing-library/react-native';
import Storage from 'expo-sqlite/kv-store';
import { Linking } from 'react-native';
import { flushQueue } from '../../core/offline/queue';
import { hold, NO_NETWORK } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { merchantAddProduct, merchantDebts } from './calls';
import { screens } from './screens';

walk('merchant', screens, { 'job-detail': { status: 'open' } });

/**
 * With `{ line }` in the options a screen is opened afresh on the line of an earlier call, so that
 * it shows what has changed there since. `params` and `person` pass through here too.
 */
const open = (key: string, options = {}) => openScreen('merchant', screens, key, options);

/** The shillings that the screen shows at this place. */
const amount = (place: RegExp) => Number(place.exec(shown())?.[1]?.replace(/,/g, ''));
/**
 * Commas are dropped before the conversion, so "KSh 1,590 today" gives 1590. The pattern takes
 * whole shillings only: with cents it finds nothing and the result is NaN.
 */
const takings = () => amount(/KSh ([\d,]+) today/);

/**
 * Anchored at the start, so that `/^Bread/` finds the tile but not the button "One Bread less",
 * which shows once bread is in the sale.
 */
const SUGAR = /^Sugar/;
const BREAD = /^Bread/;

describe('a sale', () => {
  it('of three items in exact cash takes four taps, and can be undone', async () => {
    const { line } = await open('sell');
    const before = takings();
    await press(line, SUGAR);
    // A second tap on the same tile raises the quantity of its line instead of adding another
    // line.
    await press(line, SUGAR);
    await press(line, BREAD);
    // With no amount typed, the method takes the whole sum: 2 × 160 + 70 = 390.
    await press(line, 'Cash');
    expect(line.to('/merchant/sale')).toEqual([
      {
        client_ref: expect.stringMatching(/^sale-\d+-/),
        lines: [
          { product_id: 1, name: 'Sugar (1kg)', quantity: 2, unit_price: 160 },
          { product_id: 4, name: 'Bread', quantity: 1, unit_price: 70 },
        ],
        payments: [{ method: 'cash', amount: 390 }],
      },
    ]);
    // The count is of pieces, not of lines: two of sugar and one bread make three.
    screen.getByText('KSh 390 — 3 items');
    screen.getByText('KSh 0');
    expect(takings()).toBe(before + 390);
    await press(line, 'Undo');
    expect(takings()).toBe(before);
    // The button goes once it is used, so one sale can't be taken back twice.
    expect(screen.queryByText('Undo')).toBeNull();
  });

  it('is saved by the payment that completes it, and not before', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    // Sugar is 160 and the oil 320, which makes the 480 that the payments below have to add up to.
    await press(line, /^Cooking oil/);
    await press(line, 'Change or split ›');
    // The comma is read as part of the number. 1500 is above 480, so the payment is not taken and
    // the whole sum is still owed afterwards.
    await type(line, 'Amount of this payment', '1,500');
    await press(line, 'Cash');
    screen.getByText('That is more than the KSh 480 still owed.');
    await type(line, 'Amount of this payment', '200');
    await press(line, 'Cash');
    screen.getByText('KSh 280 still to pay.');
    await type(line, 'Amount of this payment', '80');
    // The code travels with the M-Pesa payment as its `reference`; the cash and credit payments
    // carry none.
    await type(line, 'Payment code', 'qgh7x');
    await press(line, 'M-Pesa');
    // Credit would take the remaining 480 − 200 − 80 = 200, but it needs a name first. Two
    // payments are in by now and still no request has gone out.
    await press(line, 'Credit');
    screen.getByText('Who is taking it on credit?');
    expect(line.to('/merchant/sale')).toEqual([]);
    // The spaces must not reach the server. A name that is only part of a known one leads to a
    // question, and "Somebody new" keeps it as "Grace".
    await type(line, 'Customer', ' Grace ');
    await press(line, 'Credit');
    screen.getByText('Who is Grace?');
    await press(line, 'Somebody new');
    expect(line.to('/merchant/sale')).toMatchObject([
      {
        payments: [
          { method: 'cash', amount: 200 },
          { method: 'mpesa', amount: 80, reference: 'qgh7x' },
          { method: 'credit', amount: 200 },
        ],
        customer_name: 'Grace',
      },
    ]);
  });

  it('is not complete while a cent is missing', async () => {
    const { line } = await open('sell');
    // Added past the screen, which is why the till is opened again on the same line before the
    // product is pressed.
    await merchantAddProduct({ name: 'Nails', sell_price: 100.01 });
    await open('sell', { line });
    await press(line, /^Nails/);
    await press(line, 'Change or split ›');
    await type(line, 'Amount of this payment', '100');
    await press(line, 'Cash');
    // In floating point 100.01 − 100 is not exactly 0.01, so what is left has to be rounded to
    // cents, without rounding the last cent away.
    screen.getByText('KSh 0.01 still to pay.');
    await press(line, 'M-Pesa');
    screen.getByText('KSh 100.01 — 1 item');
  });

  it("goes on the customer whose name shows, with that customer's own number", async () => {
    const { line } = await open('sell');
    await press(line, BREAD);
    await press(line, 'Credit');
    await type(line, 'Customer', 'New Nancy');
    // This number belongs to Nancy. Once the name becomes another customer's, it must not go along
    // with the sale.
    await type(line, 'Phone', '0733 000 111');
    await type(line, 'Customer', 'Jos');
    await press(line, 'Joseph Kiprop');
    // Going back to the products keeps the chosen customer, so the next press on "Credit"
    // completes the sale without asking again.
    await press(line, '‹ Back to the products');
    screen.getByText('For Joseph Kiprop');
    await press(line, 'Credit');
    screen.getByText('KSh 70 — 1 item');
    await press(line, BREAD);
    await press(line, 'Credit');
    await type(line, 'Customer', 'Grace Wambui');
    await type(line, 'Phone', '0700000301');
    // A full name typed in small letters finds the same account. The sale is sent with the
    // account's spelling and number, not with the number typed for Grace.
    await type(line, 'Customer', 'joseph kiprop');
    await press(line, 'Credit');
    const joseph = { customer_name: 'Joseph Kiprop', customer_phone: '0700 000 304' };
    expect(line.to('/merchant/sale')).toMatchObject([joseph, joseph]);
  });

  it('goes on the account that the one before has opened', async () => {
    const { line } = await open('sell');
    await press(line, BREAD);
    await press(line, 'Credit');
    await type(line, 'Customer', 'Zawadi Kim');
    await press(line, 'Credit');
    await press(line, BREAD);
    await press(line, 'Credit');
    await type(line, 'Customer', 'Zawadi');
    // There is such a choice only if the till has learned of the account from the first sale,
    // since nothing is reopened in between.
    await press(line, 'Zawadi Kim');
    await press(line, 'Credit');
    const zawadi = { customer_name: 'Zawadi Kim' };
    expect(line.to('/merchant/sale')).toMatchObject([zawadi, zawadi]);
  });

  it('keeps a new number that was typed before the name', async () => {
    const { line } = await open('sell');
    await press(line, BREAD);
    await press(line, 'Credit');
    // No name stands here yet, so the number belongs to the one typed next and has to survive it.
    // In the sale to Joseph above, the number was typed for a name that was then replaced.
    await type(line, 'Phone', '0722 111 222');
    await type(line, 'Customer', 'Mary Muthoni');
    await press(line, 'Credit');
    expect(line.to('/merchant/sale')).toMatchObject([{ customer_phone: '0722 111 222' }]);
  });

  it('reminds of every debt at the number that was given last', async () => {
    const { line } = await open('sell');
    await press(line, BREAD);
    await press(line, 'Credit');
    await type(line, 'Customer', 'Joseph Kiprop');
    // Typed after the name, so it replaces the number that the account had.
    await type(line, 'Phone', '0733 000 999');
    await press(line, 'Credit');
    const { debts } = await merchantDebts();
    const own = debts.filter(debt => debt.customer_name === 'Joseph Kiprop');
    // With a single debt the next check would prove nothing about the older ones.
    expect(own.length).toBeGreaterThan(1);
    // A set drops duplicates, so it equals a set of one number only when each of his debts carries
    // that number.
    expect(new Set(own.map(debt => debt.customer_phone))).toEqual(new Set(['0733 000 999']));
  });

  it('counts in the day also when the till is left before its answer', async () => {
    const { line } = await open('sell');
    const before = takings();
    await press(line, BREAD);
    // From here on answers are kept back until `answer` is called.
    const answer = hold(line);
    await press(line, 'Cash');
    await press(line, 'Menu');
    await press(line, 'Debts');
    // This ends the holding for later requests only; the sale's answer still waits for the call
    // below. It arrives while Debts is showing and the till is gone.
    line.held = undefined;
    answer();
    await settle(line);
    await press(line, 'Menu');
    await press(line, 'Today');
    expect(takings()).toBe(before + 70);
  });

  it('is the one that "Undo" takes back, also when the answer for the one before comes after it', async () => {
    const { line } = await open('sell');
    const answer = hold(line);
    await press(line, SUGAR);
    await press(line, 'Cash');
    // The bread sale is answered at once, while the answer for the sugar is still out.
    line.held = undefined;
    await press(line, BREAD);
    await press(line, 'Cash');
    answer();
    await settle(line);
    // The sugar's answer came last, yet the receipt, and with it "Undo", stays with the bread for
    // 70.
    screen.getByText('KSh 70 — 1 item');
  });

  it('can be undone, also when the answer takes longer than the till waits', async () => {
    const { line } = await open('sell');
    const answer = hold(line);
    await press(line, SUGAR);
    await press(line, 'Cash');
    // After 3.1 seconds without an answer the till has stopped waiting and treats the sale as one
    // to be sent later.
    await wait(line, 3_100);
    screen.getByText('KSh 160 — 1 item waits on this phone until it can be sent');
    line.held = undefined;
    answer();
    await settle(line);
    // The late answer brings the button back, and pressing it sends one request to void the sale.
    await press(line, 'Undo');
    expect(line.to('/merchant/sale/void')).toHaveLength(1);
  });

  it('is still half paid after a look at another screen', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    await press(line, 'Change or split ›');
    await type(line, 'Amount of this payment', '100');
    await press(line, 'Cash');
    await press(line, 'Menu');
    await press(line, 'Debts');
    await press(line, '← Back');
    // The payment of 100 outlives the visit to Debts: 160 − 100 = 60.
    screen.getByText('KSh 60 still to pay.');
    await press(line, 'M-Pesa');
    expect(line.to('/merchant/sale')).toMatchObject([
      {
        payments: [
          { method: 'cash', amount: 100 },
          { method: 'mpesa', amount: 60 },
        ],
      },
    ]);
    // The same detour after the sale is complete must find an empty till, not the sale that was
    // just paid.
    await press(line, 'Menu');
    await press(line, 'Debts');
    await press(line, '← Back');
    screen.getByText('New sale');
  });

  it('never takes a typed amount that nobody sees', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    await press(line, 'Change or split ›');
    // Typed but not yet taken, as no method has been pressed.
    await type(line, 'Amount of this payment', '100');
    await press(line, 'Menu');
    await press(line, 'Debts');
    await press(line, '← Back');
    screen.getByDisplayValue('100');
    // This hides the field with the 100 in it, so cash now takes the full 160.
    await press(line, '‹ Back to the products');
    await press(line, 'Cash');
    screen.getByText('KSh 160 — 1 item');
  });

  it('never takes more than it costs when a quantity is lowered after paying', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    await press(line, BREAD);
    await press(line, 'Change or split ›');
    await type(line, 'Amount of this payment', '200');
    await press(line, 'Cash');
    // The sale drops from 230 to 160 while 200 has been paid, which leaves 40 too much.
    await press(line, 'One Bread less');
    screen.getByText('They paid KSh 40 too much. Take a payment back.');
    // Pressing it sends nothing for as long as the payments exceed the total.
    await press(line, 'Complete sale');
    expect(line.to('/merchant/sale')).toEqual([]);
    await press(line, 'Take back');
    // Clearing the sale must clear this typed amount too, or the next sale would take 100 instead
    // of 160.
    await type(line, 'Amount of this payment', '100');
    await press(line, 'Clear this sale');
    await press(line, SUGAR);
    await press(line, 'M-Pesa');
    expect(line.to('/merchant/sale')).toMatchObject([
      { payments: [{ method: 'mpesa', amount: 160 }] },
    ]);
  });

  it('waits after a lost answer while the next one is sold, and is counted once', async () => {
    const { line } = await open('sell');
    const before = takings();
    await press(line, SUGAR);
    // The answer to the sale gets lost, so the till can't know whether it was saved and keeps it
    // to be sent again.
    line.deaf = true;
    await press(line, 'Cash');
    screen.getByText('KSh 160 — 1 item waits on this phone until it can be sent');
    expect(screen.queryByText('Undo')).toBeNull();
    line.deaf = false;
    await press(line, BREAD);
    await press(line, 'Cash');
    screen.getByText('KSh 70 — 1 item');
    // Sends what waits on the phone. Inside `act`, so that React has handled the updates before
    // the screen is read.
    await act(flushQueue);
    await open('sell', { line });
    // 160 + 70 = 230. Counting the repeated sugar sale twice would give 390.
    expect(takings()).toBe(before + 230);
  });

  it('stays in the till when a full phone has no network', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    // Each write to the phone's storage fails until `mockRestore`, so a sale can't be put aside
    // for later.
    const write = jest.spyOn(Storage, 'setItemSync').mockImplementation(() => {
      throw new Error('database or disk is full');
    });
    line.trouble = 'offline';
    await press(line, 'Cash');
    screen.getByText(/no room left to keep it/);
    await press(line, 'OK');
    // Only the network is back; the storage still fails during the next press. Reaching the server
    // is enough to complete the sale.
    line.trouble = undefined;
    await press(line, 'Cash');
    write.mockRestore();
    screen.getByText('KSh 160 — 1 item');
    screen.getByText('New sale');
  });

  it('comes back to be put right when the server turns it down', async () => {
    const { line } = await open('sell');
    await press(line, SUGAR);
    line.trouble = 'refusal';
    await press(line, 'Cash');
    line.trouble = undefined;
    screen.getByText('Not today');
    await press(line, 'Change');
    // Looking up the price on another screen doesn't lose it.
    await open('sell', { line });
    await press(line, 'Change');
    await press(line, 'Complete sale');
    const [first, second] = line.to('/merchant/sale');
    // The corrected sale goes out under a reference of its own, not that of the refused one.
    expect(second?.client_ref).not.toBe(first?.client_ref);
    screen.getByText('KSh 160 — 1 item');
    expect(shown()).not.toContain('Not saved yet');
  });

  it('takes a new product that is added at the counter', async () => {
    const { line } = await open('sell');
    await press(line, '+ New product');
    await type(line, 'What is it?', 'Candle');
    // Sent as the number 12.5 but shown with two decimals, as "KSh 12.50".
    await type(line, 'What you charge', '12.50');
    await press(line, 'Save');
    await press(line, /^Candle/);
    await press(line, 'M-Pesa');
    expect(line.to('/merchant/product/add')).toEqual([{ name: 'Candle', sell_price: 12.5 }]);
    screen.getByText('KSh 12.50 — 1 item');
  });
});

it('finds a product among many, also when its name is typed in one word', async () => {
  const { line } = await open('sell');
  // Nine more products, so that the search has something to leave out.
  for (let i = 1; i < 10; i++) await merchantAddProduct({ name: `Candle ${i}`, sell_price: 10 });
  await open('sell', { line });
  // The product is called "Maize flour"; the search has to match across the space.
  await type(line, 'Find a product', 'maizeflour');
  expect(screen.queryByText('Candle 1')).toBeNull();
  await press(line, /^Maize flour/);
  screen.getByText('1 item');
});

it('takes payments on a debt until nothing is owed', async () => {
  const { line } = await open('debts');
  await press(line, /^Peter Njoroge/);
  const balance = amount(/Balance KSh ([\d,]+)/);
  // One shilling over the balance is refused while typing, before any button is pressed.
  await type(line, 'Amount paid', String(balance + 1));
  screen.getByText(`That is more than the KSh ${balance} still owed.`);
  await type(line, 'Amount paid', '50');
  await press(line, 'Record payment');
  screen.getByText(`KSh 50 recorded. KSh ${balance - 50} still owed.`);
  await type(line, 'Amount paid', String(balance - 50));
  await press(line, 'Record payment');
  expect(line.to('/merchant/debt/pay')).toMatchObject([
    { debt_id: expect.any(Number), amount: 50 },
    { amount: balance - 50 },
  ]);
  // With the last payment the screen returns to the list, where a debt that is paid off no longer
  // stands.
  screen.getByText('Total owed');
  expect(screen.queryByText('Peter Njoroge')).toBeNull();
});

it('says what is left of a debt, also when the answer to a payment is empty', async () => {
  const { line } = await open('debts');
  await press(line, /^Peter Njoroge/);
  const balance = amount(/Balance KSh ([\d,]+)/);
  await type(line, 'Amount paid', '50');
  // The trouble is limited to this path. The answer holds no new balance, so the screen has to
  // work it out from the one it had.
  Object.assign(line, { trouble: 'empty', troubled: '/merchant/debt/pay' });
  await press(line, 'Record payment');
  screen.getByText(`KSh 50 recorded. KSh ${balance - 50} still owed.`);
});

it('reminds by text message, or by a call where there are none', async () => {
  // Only the first link fails, as on a phone without an app for messages, which makes `openFirst`
  // go on to the call.
  const openURL = jest.spyOn(Linking, 'openURL').mockRejectedValueOnce(new Error('No such app'));
  const { line } = await open('debts');
  await press(line, 'Remind');
  // Both links were tried, in this order. They are decoded because the message is encoded to fit
  // in a link.
  expect(openURL.mock.calls.map(([link]) => decodeURIComponent(link))).toEqual([
    expect.stringMatching(
      /^sms:0700000304\?body=Hello Joseph Kiprop, this is a reminder from Mama Njeri Shop\. Your balance is KSh \d+\. Thank you\.$/,
    ),
    'tel:0700000304',
  ]);
});

it('takes "1,500" for an expense, and never what is no amount', async () => {
  const { line } = await open('expenses');
  const before = amount(/Spent today KSh ([\d,]+)/);
  await press(line, 'Rent');
  // Zero, letters typed for noughts, and a negative number. Inside the loop `amount` is the typed
  // text and hides the helper of that name.
  for (const amount of ['0', '15oo', '-5']) {
    await type(line, 'Amount', amount);
    await press(line, 'Record expense');
  }
  expect(line.to('/merchant/expense')).toEqual([]);
  await type(line, 'Amount', '1,500');
  await press(line, 'Record expense');
  screen.getByText('KSh 1,500 recorded.');
  expect(line.to('/merchant/expense')).toMatchObject([{ category: 'rent', amount: 1500 }]);
  expect(amount(/Spent today KSh ([\d,]+)/)).toBe(before + 1500);
});

it('opens the next round of a savings group when everybody has paid', async () => {
  const { line } = await open('savings-detail', { params: { id: 1 } });
  screen.getByText('3 of 4 paid');
  // A slip is taken back.
  await press(line, 'Paid ✓');
  screen.getByText('2 of 4 paid');
  // Taking one back left two unpaid. Each press marks one of them, and the second completes the
  // round.
  for (let unpaid = 0; unpaid < 2; unpaid++) await press(line, 'Mark paid');
  screen.getByText('Everyone has paid round 3. Round 4 is open.');
  screen.getByText('0 of 4 paid');
});

it('marks nobody paid in the next round after a lost answer', async () => {
  const { line } = await open('savings-detail', { params: { id: 1 } });
  const send = global.fetch;
  // The request is carried out before the error is thrown, so the payment counts at the server
  // while the phone believes that it failed.
  global.fetch = async (...request) => {
    const answer = await send(...request);
    if (String(request[0]).endsWith('/contribute')) throw new Error(NO_NETWORK);
    return answer;
  };
  await press(line, 'Mark paid');
  await press(line, 'OK');
  // The lost payment was the fourth of four and has opened round 4. Marking again would count
  // there, so the screen asks first, and "Not yet" leaves everybody unpaid.
  await press(line, 'Mark paid');
  await press(line, 'Not yet');
  screen.getByText('0 of 4 paid');
});

it('shares the record only after a yes, until that is withdrawn', async () => {
  const { line } = await open('consent');
  // Agreeing and withdrawing each take a second tap to confirm, so four taps make two requests.
  for (const tap of ['I agree', 'Yes, I agree', 'Agreed ✓ — withdraw', 'Yes, withdraw'])
    await press(line, tap);
  expect(line.to('/merchant/consent').map(({ granted }) => granted)).toEqual([true, false]);
});

it('lets an attendant sell and take payments, without the money of the shop', async () => {
  // Somebody who works at the till but doesn't run the shop.
  const staff = { person: 3 };
  const { line } = await open('debts', staff);
  expect(shown()).not.toMatch(/Total owed|Remind|today/);
  await press(line, 'Menu');
  expect(shown()).not.toMatch(/Today|History|Credit|Listing|Wallet/);
  await open('expenses', staff);
  expect(shown()).not.toContain('Spent today');
  await open('products', staff);
  await press(line, SUGAR);
  expect(shown()).not.toMatch(/Add product|Edit|Remove/);
  // The other screens only leave parts out for this person; this one is closed altogether.
  await open('settings', staff);
  screen.getByText('This screen is not yours');
});
