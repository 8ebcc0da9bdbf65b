import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../kit';
import { openScreen, press, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { equipmentBook, equipmentItems, equipmentReady } from './hire/calls';
import { equipmentDamage, equipmentOutstanding, equipmentUnpaid } from './money/calls';
import { screens } from './screens';

walk('equipment', screens);

type Options = Parameters<typeof openScreen>[3];
const open = (key: string, options?: Options) => openScreen('equipment', screens, key, options);
type Line = Awaited<ReturnType<typeof open>>['line'];

const [SATURDAY, SUNDAY] = [addDays(today(), 30), addDays(today(), 31)];

/** Everything but "Book out" itself. */
async function fillBooking(line: Line, name: string, quantity: string, item = 'Plastic chairs') {
  await open('equipment-book', { line });
  await type(line, 'Customer name', name);
  await press(line, item);
  await type(line, 'Quantity', quantity);
  await type(line, 'Out date', SATURDAY);
  await type(line, 'Return date', SUNDAY);
}

/** The shillings that the screen shows after a label. */
function figure(label: string) {
  const [, digits] = new RegExp(`${label} K(?:Sh|ES) (-?[\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No amount after "${label}"`);
  return Number(digits.replace(/,/g, ''));
}

describe('a chair on one day', () => {
  it('is promised once, to whoever comes first', async () => {
    const { line } = await open('equipment-book');
    await fillBooking(line, ' Jane Achieng ', '1,000');
    screen.getByText('277 free on these days');
    await press(line, 'Book out');
    screen.getByText('Plastic chairs: 277 free on these days');
    await press(line, 'OK');
    await type(line, 'Quantity', '300');
    // Somebody else is faster.
    await equipmentBook({
      customer_name: 'Musa',
      item_id: 1,
      quantity: 100,
      out_date: addDays(SATURDAY, -2),
      return_date: SATURDAY,
    });
    await press(line, 'Book out');
    screen.getByText('Plastic chairs: 177 free on these days');
    await press(line, 'OK');
    await type(line, 'Quantity', '177');
    await press(line, 'Book out');
    expect(line.to('/equipment/book').at(-1)).toEqual({
      customer_name: 'Jane Achieng',
      item_id: 1,
      quantity: 177,
      out_date: SATURDAY,
      return_date: SUNDAY,
      deposit: false,
    });
    screen.getByText('Booked for Jane Achieng');

    await open('equipment-availability', { line });
    await type(line, 'Start Date', SATURDAY);
    await type(line, 'End Date', SATURDAY);
    await press(line, 'Check');
    expect(shown()).toMatch(/Plastic chairs Total: 397 Available: 0/);
  });

  it('is free on the days that are asked for, also after a look at another screen', async () => {
    const { line } = await open('equipment');
    await press(line, 'Menu');
    await press(line, 'Availability');
    await type(line, 'Start Date', SATURDAY);
    await type(line, 'End Date', SUNDAY);
    await press(line, 'Check');
    expect(shown()).toContain('Total: 397 Available: 277');
    await press(line, 'Menu');
    await press(line, 'Quotes');
    await press(line, '← Back');
    expect(shown()).toContain('Total: 397 Available: 277');
  });

  it('is kept for two days for who asked, and becomes their booking', async () => {
    const { line } = await open('equipment-holds');
    const hold = async (name: string) => {
      await open('equipment-holds', { line });
      await press(line, '+ New Hold');
      await type(line, 'Customer Name', name);
      await press(line, 'Sound system, KSh 8,000/day');
      await type(line, 'Quantity', '2');
      await type(line, 'Start Date', SATURDAY);
      await type(line, 'End Date', SUNDAY);
      await press(line, 'Place Hold');
    };
    await hold('Jane');
    screen.getByText('Hold Created');
    await fillBooking(line, 'Musa', '1', 'Sound system');
    await press(line, 'Book out');
    screen.getByText('Sound system: none free on these days, 2 on hold for Jane');
    await press(line, 'OK');
    await fillBooking(line, 'jane', '1', 'Sound system');
    await wait(line, 400);
    screen.getByText('2 free on these days');
    await press(line, 'Book out');
    // The other one is still hers.
    await hold('Musa');
    screen.getByText('Sound system: none free on these days, 1 on hold for Jane');
    await press(line, 'OK');

    await fillBooking(line, 'Grace', '1', 'Sound system');
    screen.getByText('0 free on these days');
    const later = Date.now() + 49 * 3_600_000;
    const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
    await press(line, 'Book out');
    clock.mockRestore();
    screen.getByText('Booked for Grace');
  });
});

it('books a kit at the price that it is quoted at, or nothing of it', async () => {
  const { line } = await open('equipment-book');
  const book = async (quantity: string) => {
    await fillBooking(line, 'Jane', quantity, 'Wedding package');
    await press(line, 'Deposit collected');
    await press(line, 'M-Pesa');
    await press(line, 'Book out');
  };
  const chairs = async () =>
    (await equipmentItems({ start_date: SATURDAY }))[0]?.quantity_available;
  await book('3');
  // There are tents and tables enough, and no chairs.
  screen.getByText('Plastic chairs: 277 free on these days');
  expect(await chairs()).toBe(277);
  await press(line, 'OK');
  await book('2');
  screen.getByText(/^Wedding package x2 .* KSh 16,200 · deposit of KSh 10,000 taken$/);
  expect(await chairs()).toBe(77);
  await open('equipment-takings', { line });
  expect(shown()).toMatch(/M-Pesa KSh [\d,]+ KSh [\d,]+ with deposits/);
  expect(shown()).toMatch(/Jane M-Pesa KSh 2,000 Jane M-Pesa KSh 6,000 Jane M-Pesa KSh 2,000/);
});

it.each([
  ['equipment-writeoff', 'Quantity to Write Off *', '25', 'Write Off'],
  ['equipment-items', 'Quantity', '15', 'Save Item'],
])('says in %s whose pieces are taken away', async (key, label, count, button) => {
  const { line } = await open(key);
  const booking = { item_id: 3, out_date: SATURDAY, return_date: SUNDAY };
  await equipmentBook({ ...booking, customer_name: 'Jane', quantity: 30 });
  await open(key, { line });
  await press(line, 'Round tables');
  await type(line, label, count);
  if (key === 'equipment-writeoff') await type(line, 'Reason *', 'Burnt');
  await press(line, button);
  screen.getByText(/Not enough would be left for Jane \(30 on /);
  expect(shown()).not.toMatch(/left for .*Peter/);
});

describe('a deposit', () => {
  /** Books ten tables for today, takes their deposit of KSh 1,000 in two parts and sends them out. */
  const sendOut = async () => {
    const { line } = await open('equipment-book');
    const { id } = await equipmentBook({
      customer_name: 'Jane',
      item_id: 3,
      quantity: 10,
      out_date: today(),
      return_date: addDays(today(), 2),
    });
    const isReady = async () => (await equipmentReady()).some(one => one.id === id);
    await open('equipment-deposits', { line });
    await press(line, 'Jane');
    await type(line, 'Deposit Amount (KSh)', '600');
    await press(line, 'Record Deposit');
    screen.getByText('KSh 600 deposit taken for Jane');
    expect(await isReady()).toBe(false);
    expect((await equipmentUnpaid()).find(one => one.id === id)).toMatchObject({
      deposit_amount: 600,
      deposit_required: 400,
      owing: 3000,
    });
    await press(line, 'Jane');
    await press(line, 'Record Deposit');
    expect(line.to('/equipment/deposit').at(-1)).toMatchObject({ booking_id: id, amount: 400 });
    expect(await isReady()).toBe(true);
    await open('equipment-dispatch', { line });
    await type(line, 'Search a customer or item', `#${id}`);
    await press(line, 'Dispatch');
    await press(line, 'Cancel');
    expect(line.to('/equipment/dispatch')).toEqual([]);
    await press(line, 'Dispatch');
    await press(line, 'Dispatch');
    return { line, id };
  };
  const countBack = async (line: Line, id: number, count: string, notes: string) => {
    await open('equipment-return', { line });
    await type(line, 'Search a customer or item', `#${id}`);
    await press(line, 'Jane');
    await type(line, 'Quantity Returned', count);
    await type(line, 'Damage Notes', notes);
    await press(line, 'Record Return');
  };

  it('goes back less what is missing and broken', async () => {
    const { line, id } = await sendOut();
    await countBack(line, id, '8', ' One leg bent ');
    screen.getByText('2 item(s) not returned. Continue?');
    await press(line, 'Continue');
    expect(line.to('/equipment/return')).toEqual([
      {
        booking_id: id,
        quantity_returned: 8,
        damage_notes: 'One leg bent',
        cleaning_needed: false,
      },
    ]);
    // The booking is closed, and two tables are nowhere.
    screen.getByText(`No results for "#${id}"`);
    const tables = async () => (await equipmentItems({}))[2];
    expect(await tables()).toMatchObject({ quantity_total: 40, quantity_available: 38 });

    // The deposit does not go back whole without a word about them.
    await open('equipment-settle', { line });
    await press(line, 'Jane');
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 1,000 to Jane? 2 not returned, and not charged for.');
    await press(line, 'Cancel');

    await open('equipment-damage', { line });
    await press(line, 'Jane');
    await type(line, 'Damage Charge (KSh)', '650.50');
    await press(line, 'Apply Charge');
    expect(await tables()).toMatchObject({ quantity_total: 38, quantity_available: 38 });

    await open('equipment-settle', { line });
    await press(line, 'Jane');
    await type(line, 'Cleaning Charge (KSh)', '100');
    expect(figure('Refund to customer')).toBe(249.5);
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 249.50 to Jane?');
    await press(line, 'Settle');
    screen.getByText('Deposit settled. Refund: KSh 249.50. Jane still owes KSh 3,000');
    expect(screen.queryByText('Jane')).toBeNull();
    await open('equipment-profit', { line });
    expect(figure('Damage Recovered')).toBe(650.5);
    expect(figure('Cleaning Charges')).toBe(100);
  });

  it('is settled by what others have charged meanwhile, and goes back in one way', async () => {
    const { line, id } = await sendOut();
    await countBack(line, id, '10', 'Two cracked');
    await open('equipment-settle', { line });
    await press(line, 'Jane');
    await equipmentDamage({ booking_id: id, damage_charge: 900 });
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 1,000 to Jane?');
    await press(line, 'Settle');
    screen.getByText('Somebody has changed the charges: Damage charge KSh 900');
    await press(line, 'OK');
    await press(line, 'M-Pesa');
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 100 to Jane?');
    await press(line, 'Settle');
    await open('equipment-takings', { line });
    expect(shown()).toMatch(/Jane M-Pesa KSh -100/);
  });

  it('is never less than nothing: the customer owes the rest', async () => {
    const { line, id } = await sendOut();
    await countBack(line, id, '10', '');
    await open('equipment-settle', { line });
    await press(line, 'Jane');
    await type(line, 'Late Charge (KSh)', '1,750');
    expect(figure('Refund to customer')).toBe(0);
    expect(figure('Not covered by the deposit')).toBe(750);
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 0 to Jane? Jane owes KSh 750 more.');
    await press(line, 'Settle');
    screen.getByText('Deposit settled. Refund: KSh 0. Jane still owes KSh 3,750');
    expect((await equipmentOutstanding()).find(one => one.id === id)).toMatchObject({
      total_amount: 3750,
      total_paid: 0,
      owing: 3750,
    });
  });
});

it('knows what is late by the calendar, and whom to call', async () => {
  const { line } = await open('equipment-out');
  expect(shown()).toMatch(/^.*Baraka Gardens Plastic chairs x120 .*? 2d overdue/);
  expect(screen.getAllByText(/overdue/)).toHaveLength(1);
  await open('equipment-overdue', { line });
  screen.getByText('Call 0700 200 307');
  await open('equipment', { line });
  expect(shown()).toMatch(/Out 5 Due back 2 Overdue 1/);
  await press(line, 'Mark returned');
  expect(shown()).toMatch(/Out 4 Due back/);
});

it.each([
  ['4', '10', 6000, 5400],
  ['', '0', 1500, undefined],
  ['1,000', '12.5', 1500000, 1312500],
])('prices a kit of %s units less %s percent', async (units, discount, rate, after) => {
  const { line } = await open('equipment-items');
  await press(line, '+ Add Item');
  await type(line, 'Name', 'Stage');
  await type(line, 'Quantity', '3');
  await type(line, 'Daily Rate (KSh)', '1,500');
  await press(line, 'Save Item');
  await open('equipment-kits', { line });
  await press(line, '+ Add Kit');
  await type(line, 'Kit Name', 'Concert');
  await press(line, 'Stage, KSh 1,500/day');
  await type(line, 'Quantity of Stage', units);
  await type(line, 'Discount %', discount);
  expect(figure('Daily Rate')).toBe(rate);
  if (after) expect(figure(`After ${discount}% discount`)).toBe(after);
  await press(line, 'Save Kit');
  expect(line.to('/equipment/kit/save')).toEqual([
    {
      name: 'Concert',
      discount_pct: Number(discount),
      items: [{ item_id: 9, quantity: rate / 1500 }],
    },
  ]);
});

it('quotes a kit with its discount, day by day in season', async () => {
  const { line } = await open('equipment-rates');
  await press(line, '+ Add Rate');
  await type(line, 'Rate Name', 'Peak');
  await type(line, 'Start Date', SUNDAY);
  await type(line, 'End Date', SUNDAY);
  await type(line, 'Multiplier', '2');
  await press(line, 'Save Rate');
  await open('equipment-quotes', { line });
  await press(line, '+ New Quote');
  await type(line, 'Customer Name', 'Jane');
  await type(line, 'Phone', '0700 200 399');
  await type(line, 'Event Date', SATURDAY);
  await press(line, '+ Sound and light');
  await press(line, 'Save Quote');
  // 8,000 and 3,500 for one day, before the season begins.
  screen.getByText('Quote created: KSh 11,500');
  await press(line, '+ New Quote');
  await type(line, 'Customer Name', 'Jane');
  await type(line, 'Phone', '0700 200 399');
  await type(line, 'Event Date', SUNDAY);
  await press(line, '+ Wedding package');
  await press(line, 'Save Quote');
  // Twice 9,000, less 10 percent.
  screen.getByText('Quote created: KSh 16,200');
  // Five tables more cost what they cost, wherever they stand in the list.
  await press(line, '+ New Quote');
  await type(line, 'Customer Name', 'Jane');
  await type(line, 'Phone', '0700 200 399');
  await type(line, 'Event Date', SATURDAY);
  await press(line, 'Round tables, KSh 150/day');
  await type(line, 'Quantity', '5');
  await press(line, '+ Wedding package');
  await press(line, 'Save Quote');
  screen.getByText('Quote created: KSh 8,850');
});

it('keeps deposits, damage and the money from the crew', async () => {
  const { line } = await open('equipment-customers', { person: 3 });
  screen.getByText('Grace Njeri');
  expect(shown()).not.toMatch(/KES|KSh/);
  for (const key of ['equipment-deposits', 'equipment-damage', 'equipment-settle']) {
    await open(key, { person: 3, line });
    screen.getByText('This screen is not yours');
  }
  await open('equipment-my-loads', { person: 3, line });
  screen.getAllByText('Collection');
});
