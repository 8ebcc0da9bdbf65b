/*
 * Plays through the work of a tailor's shop: the tests open screens, type and press as a person
 * would, and then look at what is shown, what was sent, or what the calls answer afterwards. Sent
 * entries stay on the `line`, where `line.to(path)` lists them by path. Handing the same `line` to
 * a second `open` lets the next screen see what the first one did. The sample data starts afresh
 * for a test: two separate tests each take in an order, and both get the number T-124.
 */
import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../kit';
import { connect, hold } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import { tailorCollect, tailorFittings } from './counter/calls';
import { costsOf } from './counter/quote';
import { tailorDay } from './money/calls';
import { tailorOrders } from './orders';

/**
 * Both sets in one table, so that the tests can open the short screens `tailor` and `tailor-order`
 * beside those of a full tailor's shop. On an equal key the one from `together` would win, since
 * it is spread last.
 */
const screens = { ...app.screens, ...app.together };

walk('tailor', screens);

/**
 * Takes `params` for what a screen is opened with, and `line` to go on with an earlier connection.
 */
const open = (key: string, options = {}) => openScreen('tailor', screens, key, options);

/**
 * Reads the order back through the call and not from a screen, so a test sees what was stored.
 * Gives undefined for an unknown number, and `toMatchObject` then fails.
 */
const orderOf = async (number: string) =>
  (await tailorOrders({})).find(({ order_number }) => order_number === number);

describe('a new job', () => {
  it('goes from the counter to the workshop, the drawer and the balances, to the cent', async () => {
    const { line } = await open('record');
    // Taken before the order exists: the sample day has its own revenue, so the test can only
    // check by how much it grows.
    const drawer = (await tailorDay()).revenue;
    await type(line, 'Customer name', 'Naomi Wekesa');
    await type(line, 'Phone', '0733 000 900');
    await press(line, 'Shirt');
    await press(line, '+ Shop cloth');
    await press(line, 'Cotton poplin · KSh 280/metre');
    screen.getByText('How much cloth?');
    await type(line, 'Quantity', '2.5');
    // 3 hours at 350, 700 of cloth, at a margin of 35 percent.
    screen.getByDisplayValue('2700');
    // The cost is 3 × 350 + 2.5 × 280 = 1,750, so a price of 1,500 lies 250 below it. The comma
    // counts as a thousands mark, and the warning does not stop anybody from typing on.
    await type(line, 'Price (KSh)', '1,500');
    screen.getByText('Below cost by KSh 250');
    await type(line, 'Price (KSh)', '2,650.50');
    await type(line, 'Deposit (KSh)', '1,000.25');
    await press(line, /^Save order/);
    // Amounts go out as numbers with their cents and without commas, and the cloth as an id with
    // its quantity.
    expect(line.to('/tailor/order/new')).toMatchObject([
      {
        customer_name: 'Naomi Wekesa',
        description: 'Shirt —',
        quoted_price: 2650.5,
        deposit_amount: 1000.25,
        payment_status: 'deposit',
        materials: [{ material_id: 2, quantity: 2.5 }],
      },
    ]);
    screen.getByText('T-124 · Shirt for Naomi Wekesa');
    // The form has to be empty after saving, or the next customer's order would start with Naomi's
    // name.
    expect(screen.queryByDisplayValue('Naomi Wekesa')).toBeNull();
    expect((await tailorDay()).revenue).toBe(drawer + 1000.25);

    await open('jobs', { line });
    screen.getByText('T-124 · Naomi Wekesa');
    await open('balances', { line });
    screen.getByText('Naomi Wekesa');
    // 2,650.50 less the deposit of 1,000.25 leaves 1,650.25, which the list shows as a whole
    // amount.
    screen.getByText('KSh 1,650');
  });

  // The second deposit has a letter o among its digits. It must count neither as 1 nor as no
  // deposit, so it gets a question of its own.
  it.each([
    ['neither deposit nor waiver', '', 'Take a deposit, or waive it'],
    ['a deposit nobody can read', '1o00', 'How much is the deposit?'],
  ])('is not sent with %s', async (_, deposit, missing) => {
    const { line } = await open('record');
    await type(line, 'Customer name', 'Naomi');
    await type(line, 'Deposit (KSh)', deposit);
    screen.getByText(missing);
    await press(line, /^Save order/);
    // An empty list shows that the press on Save sent nothing, not merely that a message appeared.
    expect(line.to('/tailor/order/new')).toEqual([]);
  });
});

// The number belongs to the person who was picked. If it stayed after the name was changed, the
// order would go to Faith Atieno's number under another name.
it('knows the number of a customer who was here before, and forgets it with the name', async () => {
  const { line } = await open('record');
  await type(line, 'Customer name', 'Faith');
  await press(line, /^Faith Atieno/);
  screen.getByDisplayValue('0722 000 416');
  await type(line, 'Customer name', 'Faith Atieno Otieno');
  expect(screen.queryByDisplayValue('0722 000 416')).toBeNull();
});

// A bare first name may be a customer who is already known. The first press on Save therefore asks
// and sends nothing; the answer "Somebody new" sends the order without another press on Save.
it('opens no second account for a first name without a number, unless it is somebody new', async () => {
  const { line } = await open('record');
  await type(line, 'Customer name', 'Faith');
  await press(line, 'No deposit: waive it');
  await press(line, /^Save order/);
  screen.getByText('Who is Faith?');
  expect(line.to('/tailor/order/new')).toEqual([]);
  await press(line, 'Somebody new');
  expect(line.to('/tailor/order/new')).toMatchObject([{ customer_name: 'Faith' }]);
});

describe('measurements', () => {
  const GRACE = '+254722000411';

  // Grace and Zawadi are both offered for the one number that was searched, so a measurement needs
  // the name as well as the phone to find its owner.
  it('are emptied for another person, and saved under the number that was searched', async () => {
    const { line } = await open('measure', { params: { phone: GRACE, name: 'Grace Wambui' } });
    screen.getByDisplayValue('96');
    await press(line, 'Zawadi Wambui');
    screen.getByDisplayValue('64');
    await type(line, 'Customer name', 'Amani');
    expect(screen.queryByDisplayValue('64')).toBeNull();
    // A comma before a single digit is not taken as a decimal point: 58,5 counts as nothing
    // entered, where reading it as 585 would be ten times too much.
    await type(line, 'Chest (cm)', '58,5');
    screen.getByText('Enter measurements first');
    await type(line, 'Chest (cm)', '585');
    screen.getByText('Chest 585 cm? That is too much');
    await type(line, 'Chest (cm)', '58.5');
    // Typed but not searched. The heading and the saved entry must keep Grace's number until
    // Search is pressed.
    await type(line, 'Find customer', '0700 000 999');
    screen.getByText(`New customer measurements · ${GRACE}`);
    await press(line, 'Save measurements');
    // A measure that was left empty goes out as 0, as the waist does here.
    expect(line.to('/tailor/measurement/save')).toMatchObject([
      { customer_name: 'Amani', customer_phone: GRACE, chest: 58.5, waist: 0 },
    ]);
    // What is put right now is still Amani's, and never Grace's.
    screen.getByDisplayValue('Amani');
    await type(line, 'Chest (cm)', '59');
    await press(line, 'Grace Wambui');
    screen.getByDisplayValue('96');
  });

  // What was typed for one person has to survive a look at another. Grace keeps her 101 beside the
  // stored waist of 78, and Zawadi keeps 66 even after a search for a different number and the way
  // back.
  it('are never yesterday’s after a look at somebody else', async () => {
    const { line } = await open('measure', { params: { phone: GRACE } });
    // The newest save, because this test saves twice on the same line.
    const saved = () => line.to('/tailor/measurement/save').at(-1);
    await type(line, 'Chest (cm)', '101');
    await press(line, 'Zawadi Wambui');
    await type(line, 'Chest (cm)', '66');
    await press(line, 'Grace Wambui');
    await press(line, 'Save measurements');
    expect(saved()).toMatchObject({ customer_name: 'Grace Wambui', chest: 101, waist: 78 });
    await press(line, 'Zawadi Wambui');
    await type(line, 'Find customer', '0722 000 412');
    await press(line, 'Search');
    screen.getByDisplayValue('108');
    await press(line, '← Back');
    await press(line, 'Save measurements');
    expect(saved()).toMatchObject({ customer_name: 'Zawadi Wambui', chest: 66 });
  });
});

// The target is the cost divided by what the margin leaves, rounded up to the next ten. Cloth of
// 350 and one hour at 290 + 60 cost 700, and 700 / 0.7 is exactly 1,000, which must not slip up to
// 1,010.
it('asks for no more than the target margin needs', () => {
  const rates = { labour_rate: 290, overhead_rate: 60, target_margin: 30 };
  expect(costsOf(350, 1, rates)).toMatchObject({ cost: 700, target: 1000 });
  // One shilling more gives 701 / 0.7 = 1,001.43, and that does go up to 1,010.
  expect(costsOf(351, 1, rates)).toMatchObject({ cost: 701, target: 1010 });
  // Without rates an hour costs 290; at a margin of 35 percent that is 446.15, so 450.
  expect(costsOf(0, 1, {})).toMatchObject({ cost: 290, target: 450 });
});

// 14 hours at 350 cost 4,900, and 4,900 / 0.65 = 7,538.46 becomes 7,540. Going to School uniform
// and back to Dress brings 7,540 again, so the hours typed for a garment are kept with it. Once a
// price is typed, a change of hours leaves it alone.
it('has a price that follows the work until somebody types one', async () => {
  const { line } = await open('quote');
  screen.getByDisplayValue('3770');
  await type(line, 'Hours of work', '14');
  screen.getByDisplayValue('7540');
  await press(line, 'School uniform');
  screen.getByDisplayValue('1620');
  await press(line, 'Dress');
  screen.getByDisplayValue('7540');
  await type(line, 'Price (KSh)', '2,000');
  await type(line, 'Hours of work', '4');
  screen.getByDisplayValue('2,000');
});

it('sells no work for nothing where the usual hours did not load', async () => {
  const line = connect();
  // Set before the screen opens, because the usual hours are loaded on opening. The trouble is
  // limited to one path, so the materials still arrive.
  Object.assign(line, { trouble: 'offline', troubled: '/tailor/job-types' });
  await open('record', { line });
  await type(line, 'Customer name', 'Naomi Wekesa');
  await press(line, '+ Shop cloth');
  await press(line, 'Cotton poplin · KSh 280/metre');
  await type(line, 'Quantity', '2');
  await press(line, 'No deposit: waive it');
  // Cloth alone would already give a price, 2 × 280 = 560 before the margin. The form must ask for
  // the hours instead of counting them as 0.
  screen.getByText('How many hours of work?');
  await press(line, /^Save order/);
  expect(line.to('/tailor/order/new')).toEqual([]);
});

it('leaves the next message alone when the answer to the last one comes late', async () => {
  const { line } = await open('messages');
  const write = async (to: RegExp, text: string) => {
    await press(line, to);
    await press(line, 'SMS');
    await press(line, 'Own words');
    await type(line, 'Message', text);
  };
  await write(/^T-111/, 'Hello Faith');
  // Holds the answer back until `answer()` is called, so that a second message can be begun while
  // the first is still on its way.
  const answer = hold(line);
  await press(line, 'Send');
  await press(line, 'Change');
  await write(/^T-112/, 'Hello Samuel');
  // A template and back again: the own words have to be there afterwards, or the last check would
  // find an empty field.
  await press(line, 'Delay');
  await press(line, 'Own words');
  answer();
  await settle(line);
  // The late answer names Faith, to whom it belongs, although the screen has moved on to Samuel.
  screen.getByText('Message sent to Faith Atieno');
  screen.getByDisplayValue('Hello Samuel');
});

// Each row gives the order's id, its state, the text that is filled in at the start, and the
// templates on offer. A paid order gets no Balance, one that is not ready gets no Ready, and a
// collected one leaves nothing but own words.
it.each([
  [19, 'is cut', '', ['Fitting', 'Balance', 'Delay', 'Own words']],
  [
    16,
    'is ready and paid',
    'Hello Mercy Chebet, your order T-116 is ready for collection.',
    ['Ready', 'Own words'],
  ],
  [18, 'was collected', '', ['Own words']],
])('writes only what is true of order %d, which %s', async (order_id, _, message, templates) => {
  const { line } = await open('messages', { params: { order_id } });
  expect(screen.getByLabelText('Message')).toHaveDisplayValue(message);
  // Compares the whole list, so a template too many fails just as one too few does.
  expect(
    ['Ready', 'Fitting', 'Balance', 'Delay', 'Own words'].filter(name =>
      screen.queryByLabelText(name),
    ),
  ).toEqual(templates);
  await press(line, 'Own words');
  // Own words begin empty, even where the Ready text stood a moment before, and an empty message
  // cannot be sent.
  expect(screen.getByLabelText('Send')).toBeDisabled();
});

it('says so where a message has no number to go to', async () => {
  const { line } = await open('messages', { params: { order_id: 17 } });
  await press(line, 'Fitting');
  await press(line, 'Send');
  screen.getByText('Joseph Maina has no phone number');
});

// Two orders match the name. The collected one has to read as paid, while the other keeps its
// deposit, so the handover must not settle more than its own order.
it('asks nobody twice: an order that was taken in unpaid is paid once it was handed over', async () => {
  const { line } = await open('history');
  await type(line, 'Search by phone or name', 'maina');
  await wait(line, 500);
  expect(shown()).toContain('KSh 500 · paid');
  expect(shown()).toContain('KSh 3,400 · deposit');
});

describe('handing an order over', () => {
  // Opens the list of ready orders and picks the one whose row begins with the number. The
  // connection comes back with it, so a test can go on from there.
  const find = async (number: string) => {
    const opened = await open('ready');
    await type(opened.line, 'Search by number, name or phone', number);
    await press(opened.line, new RegExp(`^${number}`));
    return opened;
  };

  it('asks for what is left after all payments, and says what stays owed', async () => {
    const { line } = await find('T-102');
    expect(shown()).toContain('Balance KSh 1,600');
    // The heading rounds to 1,600 but the field starts with the exact 1,599.50. Starting from the
    // rounded figure would take half a shilling too much.
    screen.getByDisplayValue('1599.5');
    await type(line, 'Paid now (KSh)', '2,600');
    screen.getByText('KSh 1,000.50 more than is owed');
    await type(line, 'Paid now (KSh)', '1,500');
    await press(line, 'Hand over');
    // The first press only warns, and the order stays ready. It takes a second press to hand over
    // with 99.50 still owed.
    screen.getByText('KSh 99.50 is not paid');
    expect(await orderOf('T-102')).toMatchObject({ status: 'ready' });
    await press(line, 'Hand over');
    // 1,000.50 had been paid on the balance before, and the 1,500 of today is added to it.
    expect(await orderOf('T-102')).toMatchObject({ status: 'collected', balance_paid: 2500.5 });
    await open('balances', { line });
    expect(shown()).toContain('Lucy Njeri');
  });

  it('happens once, also when the first answer got lost', async () => {
    const { line } = await find('T-116');
    screen.getByDisplayValue('0');
    const { collected_today } = await tailorDay();
    // The request arrives and is carried out, but its answer is lost. The screen cannot know that
    // and lets the person try again.
    line.deaf = true;
    await press(line, 'Hand over');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Hand over');
    screen.getByText('No results for "T-116"');
    // One more and not two: the repeated handover must not count a second time.
    expect((await tailorDay()).collected_today).toBe(collected_today + 1);
  });
});

it('takes an order in short, and hands it over for what is paid', async () => {
  const { line } = await open('tailor-order');
  await type(line, 'Customer name', 'Otieno Oloo');
  await type(line, 'Description', 'Curtains');
  await press(line, /^Chiffon/);
  await type(line, 'Labour cost', '1,500.50');
  // The labour of 1,500.50 plus one Chiffon, shown as a whole amount. What is sent below keeps its
  // cents.
  screen.getByText('1,851');
  await press(line, 'Create order');
  expect(line.to('/tailor/order')).toMatchObject([{ material_ids: [5], labour_cost: 1500.5 }]);
  await open('tailor', { line });
  await type(line, 'Search by number, name or phone', 'Otieno');
  // The short board offers one step at a time, so each button exists only after the move before it
  // has been made.
  for (const stage of ['Cutting', 'Sewing', 'Fitting', 'Ready'])
    await press(line, `Move to ${stage}`);
  await open('ready', { line });
  await press(line, /Otieno Oloo/);
  screen.getByText('No price was agreed');
  await type(line, 'Paid now (KSh)', '2,400');
  await press(line, 'Hand over');
  expect(await orderOf('T-124')).toMatchObject({ status: 'collected', balance_paid: 2400 });
});

// The three refusals differ: a bare 2 counts as two at night, 6:30pm is after closing, and 2pm
// tomorrow fails because of the day. The last needs a today that is a Saturday.
it('books a fitting inside the open hours, and forgets it once the order has left', async () => {
  const { line } = await open('fittings', { params: { order_id: 16 } });
  for (const [day, time] of [
    [today(), '2'],
    [today(), '6:30pm'],
    [addDays(today(), 1), '2pm'],
  ] as const) {
    await type(line, 'Day', day);
    await type(line, 'Time', time);
    await press(line, 'Book');
    screen.getByText('Closed then: open Mondays to Saturdays · 7:00am - 6:00pm');
    await press(line, 'OK');
  }
  // The time is still 2pm from the last round, so changing the day is enough to make the booking
  // valid.
  await type(line, 'Day', today());
  await press(line, 'Book');
  const booked = expect.objectContaining({ order_number: 'T-116', date: today(), time: '14:00' });
  expect(await tailorFittings()).toContainEqual(booked);
  // Collects through the call and not the screen, because just the effect on the list of fittings
  // matters here.
  await tailorCollect({ order_id: 16, amount: 0, payment_method: 'cash' });
  expect(await tailorFittings()).not.toContainEqual(booked);
});

// 300.50 too little reads as 301, yet the match is tested against the exact revenue.
it('compares the drawer to the cent, and sends nothing', async () => {
  const { line } = await open('shift');
  const { revenue } = await tailorDay();
  await type(line, 'What you counted', String(revenue - 300.5));
  screen.getByText('Short by KSh 301');
  await type(line, 'What you counted', String(revenue));
  screen.getByText('It matches');
  await press(line, 'Close the day');
  screen.getByText('Day closed');
  // Closing the day must leave no other request behind than those that read the day.
  expect(line.sent.every(({ path }) => path.endsWith('/tailor/day'))).toBe(true);
});

// The cost is typed with cents, and the total of 1,250.50 is shown as 1,251.
it('adds a repair to what the machine has cost', async () => {
  const { line } = await open('machines');
  await press(line, 'Log repair');
  await type(line, 'What did it cost? (KSh)', '1,250.50');
  await press(line, 'Save repair');
  expect(shown()).toContain('Repairs: KSh 1,251');
});

// The year it opens on has no jobs, so the figures further down can come only from the press on
// 2026.
it('shows the orders of the year that is chosen', async () => {
  const { line } = await open('year');
  expect(shown()).toContain('Jobs 0');
  await press(line, '2026');
  expect(shown()).toContain('Jobs 10 Sales KSh 89,900');
});
