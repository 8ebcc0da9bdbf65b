/*
 * Drives the equipment screens as a user would, by pressing labels and typing into fields, and
 * checks both what is shown and what was sent. `open` starts a screen and gives a `line`; passing
 * that `line` on keeps bookings and stock from one screen to the next. `bookFor` calls the
 * requests directly to act beside the screen. `line.to(path)` gives the requests sent to a path,
 * and `figure` reads an amount from the screen. The expected sums depend on the stock, rates and
 * ids that the test data starts with.
 */
import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { equipmentBook, equipmentItems, equipmentReady } from './hire/calls';
import { equipmentOutstanding, equipmentUnpaid } from './money/calls';
import { screens } from './screens';

walk('equipment', screens);

type Options = Parameters<typeof openScreen>[3];
const open = (key: string, options?: Options) => openScreen('equipment', screens, key, options);
type Line = Awaited<ReturnType<typeof open>>['line'];

/**
 * Thirty and 31 days from today, whatever weekdays those are. Counting from today keeps them in
 * the future on each run.
 */
const [SATURDAY, SUNDAY] = [addDays(today(), 30), addDays(today(), 31)];

/** Everything but "Book out" itself. */
async function fillBooking(line: Line, name: string, quantity: string, item = 'Plastic chairs') {
  // Reuses the caller's `line`, so bookings and holds made before count for this form.
  await open('equipment-book', { line });
  await type(line, 'Customer name', name);
  await press(line, item);
  await type(line, 'Quantity', quantity);
  await type(line, 'Out date', SATURDAY);
  await type(line, 'Return date', SUNDAY);
}

/** The shillings that the screen shows after a label. */
function figure(label: string) {
  // Takes the first amount after the label, in KSh or KES, with an optional minus. The label goes
  // into the pattern as it stands, so characters with a meaning in regular expressions keep it.
  // With no match, `?? []` leaves `digits` undefined.
  const [, digits] = new RegExp(`${label} K(?:Sh|ES) (-?[\\d,.]+)`).exec(shown()) ?? [];
  // Names the label in the failure; without this the next line would break on undefined.
  if (!digits) throw new Error(`No amount after "${label}"`);
  // The commas have to go first because `Number('1,500')` is NaN.
  return Number(digits.replace(/,/g, ''));
}

/** Books beside the screen, as a colleague would, and gives the booking's number. */
async function bookFor(customer_name: string, item_id: number, quantity: number, out: string) {
  // A hire made here is due back two days after it leaves, which decides both the days it overlaps
  // and the sum expected further down.
  const return_date = addDays(out, 2);
  await equipmentBook({ customer_name, item_id, quantity, out_date: out, return_date });
  // Looks the number up by name among the unpaid bookings and takes the first, so the name should
  // have no other unpaid booking. Gives 0 if there is none.
  return (await equipmentUnpaid()).find(one => one.customer_name === customer_name)?.id ?? 0;
}

describe('a chair on one day', () => {
  it('is promised once, to whoever comes first', async () => {
    const { line } = await open('equipment-book');
    // Has spaces around the name and asks for more chairs than are free: the first must be trimmed
    // in the request, the second refused.
    await fillBooking(line, ' Jane Achieng ', '300');
    await press(line, 'Book out');
    screen.getByText('Plastic chairs: 277 free on these days');
    await press(line, 'OK');
    await type(line, 'Quantity', '277');
    // Somebody else is faster.
    await bookFor('Musa', 1, 100, addDays(SATURDAY, -2));
    // Musa's hire leaves two days before SATURDAY and is due back on it. The return day counts as
    // taken, so 277 - 100 leaves 177, although 277 were free when the quantity was typed.
    await press(line, 'Book out');
    screen.getByText('Plastic chairs: 177 free on these days');
    await press(line, 'OK');
    await type(line, 'Quantity', '177');
    await press(line, 'Book out');
    // Reads the last request only, since earlier attempts may have been sent and turned down.
    expect(line.to('/equipment/book').at(-1)).toEqual({
      customer_name: 'Jane Achieng',
      item_id: 1,
      quantity: 177,
      out_date: SATURDAY,
      return_date: SUNDAY,
      deposit: false,
    });
    screen.getByText('Booked for Jane Achieng');
    screen.getByText(/^Plastic chairs x177 · Out .* · Due back /);

    await open('equipment-availability', { line });
    await type(line, 'Start Date', SATURDAY);
    await type(line, 'End Date', SATURDAY);
    await press(line, 'Check');
    // 277 free less Musa's 100 and Jane's 177 leaves 0, while the total stays at 397 because a
    // booking does not change the stock.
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
    // Going back must bring the earlier result along without a new 'Check'.
    await press(line, '← Back');
    expect(shown()).toContain('Total: 397 Available: 277');
  });

  it('is kept for two days for who asked, and becomes their booking', async () => {
    const { line } = await open('equipment-holds');
    await press(line, '+ New Hold');
    await type(line, 'Customer Name', 'Jane');
    await press(line, 'Sound system, KSh 8,000/day');
    await type(line, 'Quantity', '2');
    await type(line, 'Start Date', SATURDAY);
    await type(line, 'End Date', SUNDAY);
    await press(line, 'Place Hold');
    screen.getByText('Hold Created');
    // Musa wants one unit after Jane's hold of two, and the refusal shows that a hold counts
    // against others as a booking does.
    await fillBooking(line, 'Musa', '1', 'Sound system');
    await press(line, 'Book out');
    screen.getByText('Sound system: none free on these days');
    await press(line, 'OK');
    // The lower-case 'jane' has to match the hold for 'Jane', or her own hold would stand in her
    // way.
    await fillBooking(line, 'jane', '2', 'Sound system');
    await press(line, 'Book out');
    screen.getByText('Booked for jane');
  });
});

it('asks who is meant by a known name, so that a late hire has a number to call', async () => {
  const { line } = await open('equipment-book');
  // 'Grace' is only part of the known 'Grace Njeri', which sets off the question.
  await fillBooking(line, 'Grace', '10');
  await press(line, 'Book out');
  screen.getByText('Who is Grace?');
  await press(line, 'Back');
  // Going back from the question sends nothing. The booking goes out after the full name is
  // picked, and then carries the known phone number.
  expect(line.to('/equipment/book')).toEqual([]);
  await press(line, 'Grace Njeri');
  await press(line, 'Book out');
  expect(line.to('/equipment/book')).toMatchObject([
    { customer_name: 'Grace Njeri', customer_phone: '0700 200 301', item_id: 1, quantity: 10 },
  ]);
});

it('books no deposit of the one before for whoever is typed over them', async () => {
  const { line } = await open('equipment-book');
  await fillBooking(line, 'Mary Wanjiku', '10');
  await press(line, 'Deposit collected');
  // The refused booking leaves the form filled, which is the state the rest of the test needs: a
  // ticked deposit and a name to type over.
  line.trouble = 'refusal';
  await press(line, 'Book out');
  line.trouble = undefined;
  await press(line, 'OK');
  await type(line, 'Customer name', 'Mary Wanjiru');
  // One letter differs, as in a corrected spelling, so the tick stays. 'John Otieno' is somebody
  // else, and the tick must go, or a deposit would be booked for him that was taken from another.
  expect(screen.getByLabelText('Deposit collected')).toBeChecked();
  await type(line, 'Customer name', 'John Otieno');
  expect(screen.getByLabelText('Deposit collected')).not.toBeChecked();
  screen.getByLabelText('Customer name');
});

it('writes to each customer by their own name, also to the next while a message is on its way', async () => {
  const { line } = await open('equipment-message');
  // Picks the template before typing the name, so the text has to follow a name that comes
  // afterwards.
  const fill = async (template: string, name: string, phone: string) => {
    await press(line, template);
    await type(line, 'Customer Name', name);
    await type(line, 'Customer Phone', phone);
  };
  await fill('Overdue', 'Fatuma Ali', '0700 200 304');
  // Holds back the answer, so that the second message is typed while the first is still on its
  // way.
  const answer = hold(line);
  await press(line, 'Send Message');
  await fill('Dispatch', 'Grace Njeri', '0700 200 301');
  // The first answer arrives now and must not clear or alter the second message in the form.
  answer();
  await settle(line);
  await press(line, 'Send Message');
  expect(line.to('/equipment/message')).toMatchObject([
    { customer_phone: '0700 200 304', body: expect.stringMatching(/^Dear Fatuma Ali, .*overdue/) },
    { customer_phone: '0700 200 301', body: expect.stringMatching(/^Dear Grace Njeri, .*its way/) },
  ]);
});

it('says no price, sum or day that the server did not tell', async () => {
  const { line } = await open('equipment-quotes');
  await press(line, '+ New Quote');
  await type(line, 'Customer Name', 'Jane');
  await type(line, 'Phone', '0700 200 399');
  await type(line, 'Event Date', SATURDAY);
  // The required customer fields are filled, so the complaint is about the missing item line.
  await press(line, 'Save Quote');
  screen.getByText('Add at least one line item');
  await press(line, 'OK');
  await press(line, 'Round tables, KSh 150/day');
  await type(line, 'Quantity', '5');
  await press(line, 'Save Quote');
  screen.getByText('Quote created');
  // 150 a day for 5 tables and the preset 1 day gives 750, read from the list after saving.
  expect(shown()).toMatch(/Jane .*Total KSh 750/);
});

it('keeps what an item is worth when the list does not tell it', async () => {
  const { line } = await open('equipment-items');
  // Without `worth` the field stays untouched, while an empty string clears it. The two must lead
  // to different requests.
  const change = async (rate: string, worth?: string) => {
    await press(line, 'Round tables');
    await type(line, 'Daily Rate (KSh)', rate);
    if (worth !== undefined) await type(line, 'Replacement Value (KSh)', worth);
    await press(line, 'Save Item');
    return line.to('/equipment/item/save').at(-1);
  };
  // Only the rate was typed, and the known 4,500 goes along unchanged.
  expect(await change('160')).toMatchObject({ id: 3, replacement_value: 4500 });
  expect(await change('170', '')).toMatchObject({ replacement_value: 0 });
  // Kept so that the replacement below can pass other paths on.
  const { answer } = line.office;
  const items = [{ id: 3, name: 'Round tables', category: 'table', daily_rate: 170, total: 40 }];
  // Replaces the item list alone, with a record that has no `replacement_value`; other requests
  // still get the usual answer.
  line.office.answer = asked =>
    asked.path.endsWith('/items') ? { status: 200, body: { result: { items } } } : answer(asked);
  await open('equipment-items', { line });
  expect(shown()).not.toContain('Replacement');
  // The key has to be absent: a 0 would overwrite a worth that the screen was not told.
  expect(await change('180')).not.toHaveProperty('replacement_value');
});

describe('a deposit', () => {
  /** Books ten tables for today, takes their deposit of KSh 1,000 in two parts and sends them out. */
  const sendOut = async () => {
    const { line } = await open('equipment-book');
    // Item 3 is the round tables at 150 a day, so ten of them for two days make 3,000.
    const id = await bookFor('Jane', 3, 10, today());
    const isReady = async () => (await equipmentReady()).some(one => one.id === id);
    await open('equipment-deposits', { line });
    await press(line, 'Jane');
    await type(line, 'Deposit Amount (KSh)', '600');
    await press(line, 'Record Deposit');
    screen.getByText('KSh 600 deposit taken for Jane');
    // 600 of 1,000 leaves 400 open, so the booking is not ready to leave yet.
    expect(await isReady()).toBe(false);
    expect((await equipmentUnpaid()).find(one => one.id === id)).toMatchObject({
      deposit_amount: 600,
      deposit_required: 400,
    });
    await press(line, 'Jane');
    // No amount is typed this time, so the 400 in the request shows that the form offers what is
    // still open.
    await press(line, 'Record Deposit');
    expect(line.to('/equipment/deposit').at(-1)).toMatchObject({ booking_id: id, amount: 400 });
    expect(await isReady()).toBe(true);
    await open('equipment-takings', { line });
    // Both parts count as cash: 600 + 400.
    expect(figure('Cash')).toBe(1000);
    await open('equipment-dispatch', { line });
    await type(line, 'Search a customer or item', `#${id}`);
    await press(line, 'Dispatch');
    // The first press opened a question, and cancelling it must send nothing. After that, one
    // press asks again and the next confirms.
    await press(line, 'Cancel');
    expect(line.to('/equipment/dispatch')).toEqual([]);
    await press(line, 'Dispatch');
    await press(line, 'Dispatch');
    return { line, id };
  };
  const countBack = async (line: Line, id: number, count: string, notes: string) => {
    await open('equipment-return', { line });
    // Searching by booking number narrows the list to this hire before 'Jane' is tapped.
    await type(line, 'Search a customer or item', `#${id}`);
    await press(line, 'Jane');
    await type(line, 'Quantity Returned', count);
    await type(line, 'Damage Notes', notes);
    await press(line, 'Record Return');
  };

  it('goes back less what is missing and broken', async () => {
    const { line, id } = await sendOut();
    await countBack(line, id, '8', ' One leg bent ');
    // Ten went out and eight are counted, so two are missing and a question comes before the
    // request.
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
    // Index 2 is the third item of the full list, the round tables.
    const tables = async () => (await equipmentItems({}))[2];
    // The two missing tables leave the stock, 40 - 2, and as the booking is closed the other 38
    // are all available.
    expect(await tables()).toMatchObject({ quantity_total: 38, quantity_available: 38 });

    await open('equipment-damage', { line });
    await press(line, 'Jane');
    await type(line, 'Damage Charge (KSh)', '650.50');
    await press(line, 'Apply Charge');

    await open('equipment-settle', { line });
    await press(line, 'Jane');
    await type(line, 'Cleaning Charge (KSh)', '100');
    // The deposit of 1,000 less 650.50 for damage and 100 for cleaning.
    expect(figure('Refund to customer')).toBe(249.5);
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 249.50 to Jane?');
    await press(line, 'Settle');
    screen.getByText('Deposit settled. Refund: KSh 249.50');
    expect(screen.queryByText('Jane')).toBeNull();
    await open('equipment-profit', { line });
    // What was kept from the deposit reappears in the profit, with damage and cleaning apart.
    expect(figure('Damage Recovered')).toBe(650.5);
    expect(figure('Cleaning Charges')).toBe(100);
  });

  it('is never less than nothing, and the customer owes the rest', async () => {
    const { line, id } = await sendOut();
    await countBack(line, id, '10', '');
    await open('equipment-settle', { line });
    await press(line, 'Jane');
    // Exceeds the deposit of 1,000 by 750, so the refund stops at 0 instead of going negative.
    await type(line, 'Late Charge (KSh)', '1,750');
    expect(figure('Refund to customer')).toBe(0);
    await press(line, 'Settle Deposit');
    screen.getByText('Refund KSh 0 to Jane?');
    await press(line, 'Settle');
    screen.getByText('Deposit settled. Refund: KSh 0');
    // The hire of 3,000 plus the 750 beyond the deposit gives 3,750. `total_paid` is 0, so the
    // deposit is not counted as a payment.
    expect((await equipmentOutstanding()).find(one => one.id === id)).toMatchObject({
      total_amount: 3750,
      total_paid: 0,
      owing: 3750,
    });
  });
});

it('knows what is late by the calendar, and whom to call', async () => {
  const { line } = await open('equipment-out');
  // The pattern is anchored at the start and wants the overdue hire #22 ahead of #25.
  expect(shown()).toMatch(/^.*? #22 Plastic chairs Baraka Gardens Qty 120 .*? 2d overdue #25/);
  expect(screen.getAllByText(/overdue/)).toHaveLength(1);
  await open('equipment-overdue', { line });
  screen.getByText('Call 0700 200 307');
  await open('equipment', { line });
  expect(shown()).toMatch(/Out 5 Due back 2 Overdue 1/);
  // The first press opens a question that names the hire, and the second one sends.
  await press(line, 'Mark returned');
  screen.getByText('Sound system x1 from Neema Church');
  await press(line, 'Mark returned');
  // The booking number goes out alone, unlike the counted return in the deposit tests.
  expect(line.to('/equipment/return')).toEqual([{ booking_id: 26 }]);
  expect(shown()).toMatch(/Out 4 Due back/);
});

// Units and discount as typed, then the daily rate and the rate after discount. Four at 1,500 make
// 6,000, less 10 percent 5,400; 1,000 make 1,500,000, less 12.5 percent 1,312,500. An empty
// quantity counts as one and gives 1,500.
it.each([
  ['4', '10', 6000, 5400],
  ['', '0', 1500, undefined],
  ['1,000', '12.5', 1500000, 1312500],
])('prices a kit of %s units less %s percent', async (units, discount, rate, after) => {
  const { line } = await open('equipment-items');
  await press(line, '+ Add Item');
  await type(line, 'Name', 'Stage');
  // Three in stock, yet the kits below ask for up to 1,000: the price follows the typed units, not
  // the stock.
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
  // The case with a discount of 0 has no expected second figure, so the check is skipped.
  if (after) expect(figure(`After ${discount}% discount`)).toBe(after);
  await press(line, 'Save Kit');
  // Dividing the rate by 1,500 gives back the units, so 4, 1 and 1,000 are expected. Id 9 is the
  // stage that was added above.
  expect(line.to('/equipment/kit/save')).toEqual([
    {
      name: 'Concert',
      discount_pct: Number(discount),
      items: [{ item_id: 9, quantity: rate / 1500 }],
    },
  ]);
});

it('keeps deposits, damage and the money from the crew', async () => {
  const { line } = await open('equipment-customers', { person: 3 });
  screen.getByText('Grace Njeri');
  // The customer list itself is open to the crew, but `may('business', me)` keeps the sum out of
  // each row.
  expect(shown()).not.toMatch(/KES|KSh/);
  for (const key of ['equipment-deposits', 'equipment-damage', 'equipment-settle']) {
    await open(key, { person: 3, line });
    screen.getByText('This screen is not yours');
  }
  await open('equipment-my-loads', { person: 3, line });
  screen.getAllByText('Collection');
});

it('lets the crew read prices and kits, take what is owed and record what they spend, and no more', async () => {
  const { line } = await open('equipment-items', { person: 3 });
  expect(shown()).toContain('KSh 15/day');
  // The crew reads the rates but gets no button to add an item; the same goes for the rates screen
  // below.
  expect(screen.queryByText('+ Add Item')).toBeNull();
  await open('equipment-kits', { person: 3, line });
  await press(line, 'Wedding package');
  expect(shown()).toMatch(/Plastic chairs 100 Tent 10 by 20 1 Round tables 10 Sound and light/);
  await open('equipment-rates', { person: 3, line });
  screen.getByText('Wedding season');
  expect(screen.queryByText('+ Add Rate')).toBeNull();
  await open('equipment-payments', { person: 3, line });
  await press(line, 'Uzuri Events');
  await type(line, 'Amount (KSh)', '1,100.50');
  await press(line, 'Record Payment');
  screen.getByText('KSh 1,100.50 payment recorded');
  await open('equipment-expenses', { person: 3, line });
  await press(line, '+ Record Expense');
  await type(line, 'Amount (KSh)', '1,500.50');
  await press(line, 'Record Expense');
  screen.getByText('Expense recorded');
  // The typed '1,500.50' goes out as a number, and the category is 'transport' without being
  // chosen.
  expect(line.to('/equipment/expense')).toEqual([{ category: 'transport', amount: 1500.5 }]);
  // Even the amount that was just recorded is not shown to the crew.
  expect(shown()).not.toContain('KSh');
});
