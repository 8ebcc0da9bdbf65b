import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../kit';
import { connect } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  tailorCallOff,
  tailorCollect,
  tailorFittingBook,
  tailorFittings,
  tailorPay,
} from './counter/calls';
import { costsOf } from './counter/quote';
import { tailorDay, tailorProfit } from './money/calls';
import { tailorOrders } from './orders';
import { tailorDashboard, tailorOverdue } from './workshop/calls';

const screens = { ...app.screens, ...app.together };

walk('tailor', screens);

const open = (key: string, options = {}) => openScreen('tailor', screens, key, options);

const orderOf = async (number: string) =>
  (await tailorOrders({})).find(({ order_number }) => order_number === number);

describe('a new job', () => {
  it('goes from the counter to the workshop, the drawer and the balances, to the cent', async () => {
    const { line } = await open('record');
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
    await type(line, 'Price (KSh)', '1,500');
    screen.getByText('Below cost by KSh 250');
    await type(line, 'Price (KSh)', '2,650.50');
    await type(line, 'Deposit (KSh)', '1,000.25');
    await press(line, /^Save order/);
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
    expect(screen.queryByDisplayValue('Naomi Wekesa')).toBeNull();
    expect((await tailorDay()).revenue).toBe(drawer + 1000.25);

    await open('jobs', { line });
    screen.getByText('T-124 · Naomi Wekesa');
    await open('balances', { line });
    screen.getByText('Naomi Wekesa');
    screen.getByText('KSh 1,650');
  });

  it.each([
    ['neither deposit nor waiver', '', 'Take a deposit, or waive it'],
    ['a deposit above the price', '65000', 'The deposit is more than the price'],
    ['a deposit nobody can read', '1o00', 'How much is the deposit?'],
  ])('is not sent with %s', async (_, deposit, missing) => {
    const { line } = await open('record');
    await type(line, 'Customer name', 'Naomi');
    await type(line, 'Deposit (KSh)', deposit);
    screen.getByText(missing);
    await press(line, /^Save order/);
    expect(line.to('/tailor/order/new')).toEqual([]);
  });
});

it('knows the number of a customer who was here before, and forgets it with the name', async () => {
  const { line } = await open('record');
  await type(line, 'Customer name', 'Faith');
  await press(line, /^Faith Atieno/);
  screen.getByDisplayValue('0722 000 416');
  await type(line, 'Customer name', 'Faith Atieno Otieno');
  expect(screen.queryByDisplayValue('0722 000 416')).toBeNull();
});

describe('measurements', () => {
  const GRACE = '+254722000411';

  it('of a child on the same number never stand in the order of the mother', async () => {
    const { line } = await open('record');
    await type(line, 'Phone', GRACE);
    await type(line, 'Customer name', 'Zawadi Wambui');
    await wait(line, 400);
    screen.getByText(/^Zawadi Wambui, .*Chest: 64cm/);
    await type(line, 'Customer name', 'Grace Wambui');
    screen.getByText(/^Grace Wambui, .*Chest: 96cm/);
    await type(line, 'Customer name', 'Amani');
    screen.getByText('No measurements of Amani yet');
  });

  it('are emptied for another person, and saved under the number that was searched', async () => {
    const { line } = await open('measure', { params: { phone: GRACE } });
    screen.getByDisplayValue('96');
    await press(line, 'Zawadi Wambui');
    screen.getByDisplayValue('64');
    await type(line, 'Customer name', 'Amani');
    expect(screen.queryByDisplayValue('64')).toBeNull();
    await type(line, 'Chest (cm)', '585');
    screen.getByText('Chest 585 cm? That is too much');
    await type(line, 'Chest (cm)', '58.5');
    await type(line, 'Find customer', '0700 000 999');
    screen.getByText(`New customer measurements · ${GRACE}`);
    await press(line, 'Save measurements');
    expect(line.to('/tailor/measurement/save')).toMatchObject([
      { customer_name: 'Amani', customer_phone: GRACE, chest: 58.5, waist: 0 },
    ]);
  });
});

it('asks for no more than the target margin needs', () => {
  const rates = { labour_rate: 290, overhead_rate: 60, target_margin: 30 };
  expect(costsOf(350, 1, rates)).toMatchObject({ cost: 700, target: 1000 });
  expect(costsOf(351, 1, rates)).toMatchObject({ cost: 701, target: 1010 });
});

it('makes an order of all that was quoted, and the next one of nothing', async () => {
  const { line } = await open('quote');
  await press(line, 'School uniform');
  await press(line, '+ Shop cloth');
  await press(line, 'Cotton poplin · KSh 280/metre');
  await type(line, 'Quantity', '2');
  await type(line, 'Hours of work', '3.5');
  await type(line, 'Price (KSh)', '4,321');
  await press(line, 'Take in an order');
  await type(line, 'Customer name', 'Naomi Wekesa');
  await type(line, 'Deposit (KSh)', '2000');
  await press(line, /^Save order/);
  expect(line.to('/tailor/order/new')).toMatchObject([
    {
      description: 'School uniform —',
      labour_cost: 1015,
      quoted_price: 4321,
      materials: [{ material_id: 2, quantity: 2 }],
    },
  ]);
  await press(line, 'Menu');
  await press(line, 'Jobs');
  await press(line, 'Overdue jobs');
  await press(line, '← Back');
  expect(screen.getByLabelText('Dress')).toBeChecked();
  expect(screen.queryByDisplayValue('4,321')).toBeNull();
});

it('has a price of its own for more work, and for another garment, than was quoted', async () => {
  const { line } = await open('quote');
  screen.getByDisplayValue('3770');
  await press(line, 'Take in an order');
  await type(line, 'Hours of work', '14');
  screen.getByDisplayValue('7540');
  await press(line, 'School uniform');
  screen.getByDisplayValue('1620');
});

it('sells no work for nothing where the usual hours did not load', async () => {
  const line = connect();
  Object.assign(line, { trouble: 'offline', troubled: '/tailor/job-types' });
  await open('record', { line });
  await type(line, 'Customer name', 'Naomi Wekesa');
  await press(line, '+ Shop cloth');
  await press(line, 'Cotton poplin · KSh 280/metre');
  await type(line, 'Quantity', '2');
  await press(line, 'No deposit: waive it');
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
  await write(/^T-118/, 'Hello Faith');
  let answer = () => {};
  line.held = new Promise<void>(resolve => {
    answer = resolve;
  });
  await press(line, 'Send');
  await press(line, 'Change');
  await write(/^T-114/, 'Hello Peter');
  answer();
  await settle(line);
  screen.getByText('Message sent to Faith Atieno');
  screen.getByDisplayValue('Hello Peter');
});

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
  expect(
    ['Ready', 'Fitting', 'Balance', 'Delay', 'Own words'].filter(name =>
      screen.queryByLabelText(name),
    ),
  ).toEqual(templates);
  await press(line, 'Own words');
  expect(screen.getByLabelText('Send')).toBeDisabled();
});

it('moves an order one stage when two people press at once', async () => {
  const { line } = await open('jobs');
  // Somebody else sends it to the fitting; this screen still shows it in sewing.
  const office = line.office.answer;
  let isFirst = true;
  line.office.answer = asked => {
    if (asked.path.endsWith('/tailor/order/update') && isFirst) {
      isFirst = false;
      office({ ...asked, params: { ...asked.params, status: 'fitting' } });
    }
    return office(asked);
  };
  await type(line, 'Search by number, name or phone', 'T-111');
  await press(line, 'Mark as Ready');
  screen.getByText('Somebody has moved T-111 already: it is in Fitting');
  expect(await orderOf('T-111')).toMatchObject({ status: 'fitting' });
});

describe('a customer who thinks again', () => {
  afterEach(() => {
    jest.useRealTimers();
  });
  const find = async (number: string, label: string) => {
    const { line } = await open('jobs');
    await type(line, 'Search by number, name or phone', number);
    await press(line, new RegExp(`^${number}`));
    await press(line, label);
    return line;
  };

  it('gets another day, and the job is no longer late', async () => {
    const line = await find('T-112', 'Change the day');
    await type(line, 'Promised for', addDays(today(), 2));
    await type(line, 'Why?', 'The lining came late');
    await press(line, 'Change the day');
    expect(shown()).not.toContain('4 days late');
    expect((await tailorOverdue()).orders.map(({ id }) => id)).toEqual([11, 15]);
    await open('audit', { line });
    screen.getByText('The lining came late');
  });

  it('gets back what is agreed, out of the drawer, and owes nothing', async () => {
    const line = await find('T-111', 'Call off');
    const [drawer, month] = [await tailorDay(), await tailorDashboard()];
    await type(line, 'Why?', 'The wedding is off');
    await type(line, 'Given back (KSh)', '50,000');
    await press(line, 'Call off');
    screen.getByText('KSh 50,000 is more than the KSh 6,600 that was paid');
    await press(line, 'OK');
    await type(line, 'Given back (KSh)', '5,000');
    await press(line, 'Call off');
    screen.getByText('Faith Atieno gets KSh 5,000 back, and KSh 1,600 stays with the shop.');
    await press(line, 'Call off');
    expect(await orderOf('T-111')).toBeUndefined();
    expect((await tailorDay()).revenue).toBe(drawer.revenue - 5000);
    const after = await tailorDashboard();
    expect(after.deposits_held).toBe(month.deposits_held - 6600);
    expect(after.revenue_mtd).toBe(month.revenue_mtd + 1600);
    expect((await tailorProfit({ period: 'month' })).revenue).toBe(after.revenue_mtd);
    await expect(tailorPay({ order_id: 11, amount: 100, payment_method: 'cash' })).rejects.toThrow(
      'T-111 has been called off',
    );
  });

  it('leaves money that the profit shows, also in a month without a finished job', async () => {
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    jest.useFakeTimers({ now: new Date(2027, 0, 20, 10), doNotFake: [...doNotFake] });
    const { line } = await open('jobs');
    jest.setSystemTime(new Date(2027, 1, 2, 10));
    const terms = { reason: 'The wedding is off', payment_method: 'cash' } as const;
    await tailorCallOff({ order_id: 11, paid: 6600, refund: 5000, ...terms });
    await open('profit', { line });
    expect(shown()).toContain('Total sales KSh 1,600');
  });
});

describe('handing an order over', () => {
  const find = async (number: string) => {
    const opened = await open('ready');
    await type(opened.line, 'Search by number, name or phone', number);
    await press(opened.line, new RegExp(`^${number}`));
    return opened;
  };

  it('asks for what is left after all payments, and says what stays owed', async () => {
    const { line } = await find('T-101');
    await tailorPay({ order_id: 1, amount: 499.5, payment_method: 'cash' });
    screen.getByDisplayValue('7000');
    await press(line, 'Hand over');
    await press(line, 'OK');
    expect(shown()).toContain('Balance KSh 6,501');
    screen.getByDisplayValue('6500.5');
    await type(line, 'Paid now (KSh)', '65,000');
    await press(line, 'Hand over');
    screen.getByText('KSh 65,000 is KSh 58,499.50 more than is owed');
    await press(line, 'OK');
    await type(line, 'Paid now (KSh)', '6,000');
    await press(line, 'Hand over');
    screen.getByText('KSh 500.50 is not paid');
    expect(await orderOf('T-101')).toMatchObject({ status: 'ready' });
    await press(line, 'Hand over');
    expect(await orderOf('T-101')).toMatchObject({ status: 'collected', balance_paid: 6499.5 });
    await open('balances', { line });
    expect(shown()).toContain('Hassan Omar');
  });

  it('happens once, also when the first answer got lost', async () => {
    const { line } = await find('T-116');
    screen.getByDisplayValue('0');
    const { collected_today } = await tailorDay();
    line.deaf = true;
    await press(line, 'Hand over');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Hand over');
    screen.getByText('No results for "T-116"');
    expect((await tailorDay()).collected_today).toBe(collected_today + 1);
    const again = { order_id: 16, amount: 0, payment_method: 'cash', balance_left: 0 } as const;
    await expect(tailorCollect(again)).rejects.toThrow('T-116 has been collected already');
  });
});

it('finds a price at the latest when an order taken in short leaves', async () => {
  const { line } = await open('tailor-order');
  await type(line, 'Customer name', 'Otieno Oloo');
  await type(line, 'Description', 'Curtains');
  await press(line, /^Chiffon/);
  await type(line, 'Labour cost', '1,500.50');
  screen.getByText('1,851');
  await press(line, 'Create order');
  expect(line.to('/tailor/order')).toMatchObject([{ material_ids: [5], labour_cost: 1500.5 }]);
  await open('tailor', { line });
  await type(line, 'Search by number, name or phone', 'Otieno');
  for (const stage of ['Cutting', 'Sewing', 'Fitting', 'Ready'])
    await press(line, `Move to ${stage}`);
  await open('ready', { line });
  await press(line, /Otieno Oloo/);
  await press(line, 'Hand over');
  screen.getByText('Nothing is paid');
  await press(line, 'Cancel');
  await type(line, 'Paid now (KSh)', '2,400');
  await press(line, 'Hand over');
  expect(await orderOf('T-124')).toMatchObject({ status: 'collected', quoted_price: 2400 });
});

it('takes a part of a debt, and never more than all of it', async () => {
  const { line } = await open('balances');
  await type(line, 'Search by number, name or phone', 'Baraka');
  await press(line, 'Record payment');
  await press(line, /^T-103/);
  await type(line, 'Amount (KSh)', '80,000');
  await press(line, 'Record payment');
  screen.getByText(/is more than the KSh 8,000 owed/);
  await press(line, 'OK');
  await type(line, 'Amount (KSh)', '7,999.50');
  await press(line, 'Record payment');
  screen.getByText('KSh 0.50 still owed on this order');
  expect(await orderOf('T-103')).toMatchObject({ balance_paid: 22999.5 });
});

it('has room for a fitting once whoever had that time took the order home', async () => {
  const days = [addDays(today(), 1), addDays(today(), 2)];
  const date = days.find(day => new Date(day).getUTCDay()) ?? '';
  const { line } = await open('fittings');
  const fitting = { order_id: 16, date, time: '11:00' };
  await tailorFittingBook(fitting);
  await tailorCollect({ order_id: 16, amount: 0, payment_method: 'cash', balance_left: 0 });
  await expect(tailorFittingBook(fitting)).rejects.toThrow('T-116 has been collected');
  await open('fittings', { line, params: { order_id: 17 } });
  await type(line, 'Day', date);
  await type(line, 'Time', '11:00');
  await press(line, 'Book');
  expect(await tailorFittings()).toContainEqual(
    expect.objectContaining({ order_number: 'T-117', date, time: '11:00' }),
  );
});

it('counts the drawer to the cent, and again when money came in meanwhile', async () => {
  const { line } = await open('shift');
  const { revenue } = await tailorDay();
  await type(line, 'What you counted', String(revenue));
  screen.getByText('It matches');
  await tailorPay({ order_id: 2, amount: 300.5, payment_method: 'cash' });
  await press(line, 'Close the day');
  await press(line, 'OK');
  screen.getByText('Short by KSh 301');
  await type(line, 'What you counted', String(revenue + 300.5));
  await press(line, 'Close the day');
  screen.getByText(/^Day closed\. Signed for/);
  screen.getByText(/^Closed at .* by Wanjiku Kamau/);
});

it('counts a repair among the expenses and in the profit', async () => {
  const { line } = await open('machines');
  const before = await tailorProfit({ period: 'month' });
  await press(line, 'Log repair');
  await type(line, 'What did it cost? (KSh)', '1,250.50');
  await press(line, 'Save repair');
  const after = await tailorProfit({ period: 'month' });
  expect(after.expenses).toBe(before.expenses + 1250.5);
  expect(after.net_profit).toBe(before.net_profit - 1250.5);
});
