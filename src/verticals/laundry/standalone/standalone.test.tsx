/*
 * Works the laundry screens as a person would, by typing and pressing, then checks the words on
 * the screen, the bodies sent to each path, or what the list calls return afterwards. The line
 * that an opened screen gives back keeps what was sent. Handing that line to the next opening
 * carries the saved records along, so a test can enter something on one screen and see its effect
 * on another.
 */
import { screen } from '@testing-library/react-native';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { laundryListPrepaid } from '../office/calls';
import { app } from './app';
import { laundryStandaloneMyWork, laundryStandaloneTicketsToday } from './calls';

walk('laundry', app.screens);

const open = (key: string, options = {}) => openScreen('laundry', app.screens, key, options);

/** The shillings that the screen shows after a label. */
function figure(label: string) {
  // The label goes into the pattern as it is, so one with special characters would need escaping.
  // Only the first match counts, and a minus is kept: "Variance KSh -250" gives -250.
  const [, digits] = new RegExp(`${label} KSh (-?[\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No amount after "${label}"`);
  // Number() makes NaN of "1,500", so the commas go first.
  return Number(digits.replace(/,/g, ''));
}

describe('a new ticket', () => {
  // Stops short of creating the ticket, so that each test can look at things before it presses the
  // button.
  const fill = async (quantity: string) => {
    const { line } = await open('intake');
    // The spaces around the name matter: the test below expects the stored name without them.
    await type(line, 'Customer name', ' Mary Achieng ');
    await press(line, 'Dry cleaning');
    await type(line, 'Quantity (pieces/bags)', quantity);
    return line;
  };

  // An empty quantity and 0 both become one piece. A fraction or a word sends nothing, hence the
  // empty list.
  it.each([
    ['3', [3]],
    ['', [1]],
    ['0', [1]],
    ['2.5', []],
    ['three', []],
  ])('with the quantity "%s" sends %j', async (quantity, sent) => {
    const line = await fill(quantity);
    await press(line, 'Create ticket');
    expect(line.to('/laundry/ticket').map(ticket => ticket.quantity)).toEqual(sent);
  });

  it('is taken in once', async () => {
    const line = await fill('2');
    // Counted first, because the day may already hold tickets; only the difference of one matters.
    const before = (await laundryStandaloneTicketsToday()).length;
    await press(line, 'Create ticket');
    const today = await laundryStandaloneTicketsToday();
    expect(today).toHaveLength(before + 1);
    expect(today.at(-1)).toMatchObject({ customer_name: 'Mary Achieng', amount: 1200 });
    screen.getByText(`Ticket #${today.at(-1)?.ticket_number} created`);
    // The disabled button is what keeps a second press from taking the same bag in twice.
    expect(screen.getByLabelText('Create ticket')).toBeDisabled();
  });
});

it('finds the ticket that comes back by the number on its paper', async () => {
  const { line } = await open('my-jobs');
  // Asks again at every use, so each check sees the state after the step before it.
  const isWashing = async () =>
    (await laundryStandaloneMyWork()).filter(job => job.status === 'washing');
  const [job] = await isWashing();
  await press(line, 'Mark as pressing');
  // An empty list also shows that the job picked above was the only one in washing.
  expect(await isWashing()).toEqual([]);

  await open('rewash', { line });
  // An unknown number is refused, and the form keeps the chosen reason: after OK only the number
  // is typed again.
  await type(line, 'Ticket number', '9999');
  await press(line, 'Still dirty');
  await press(line, 'Flag for rewash');
  screen.getByText('There is no ticket #9999');
  await press(line, 'OK');
  // The added zero must not hide the ticket, although the message repeats the number just as it
  // was typed.
  await type(line, 'Ticket number', `0${job?.ticket_number}`);
  await press(line, 'Flag for rewash');
  screen.getByText(`Ticket #0${job?.ticket_number} flagged for rewash`);
  // The whole job has to match the one read at the start, so flagging puts it back to washing and
  // leaves its other fields as they were.
  expect(await isWashing()).toEqual([job]);
});

// Letters, a hash, a space or leading zeros before the digits are dropped, so "ld 0042" is 42. A
// comma inside the number is refused rather than read as 1 or 42, and then nothing is sent.
it.each([
  ['#1042', [1042]],
  ['LD-1042', [1042]],
  ['ld 0042', [42]],
  ['1,042', []],
  ['twelve', []],
])('reads the ticket number "%s" as %j', async (number, sent) => {
  const { line } = await open('damage');
  await type(line, 'Ticket number', number);
  await press(line, 'Torn');
  await press(line, 'Record damage');
  expect(line.to('/laundry/ticket/damage').map(damage => damage.ticket_id)).toEqual(sent);
});

// Without details the reason stands alone; otherwise the trimmed details follow it after a colon.
it.each([
  ['', 'Torn'],
  [' at the sleeve ', 'Torn: at the sleeve'],
])('describes a damage with the details "%s" as "%s"', async (details, description) => {
  const { line } = await open('damage');
  await type(line, 'Ticket number', '1042');
  await type(line, 'Details', details);
  await press(line, 'Torn');
  await press(line, 'Record damage');
  expect(line.to('/laundry/ticket/damage')).toMatchObject([{ ticket_id: 1042, description }]);
  screen.getByText('Damage recorded for ticket #1042');
});

it('closes a shift once, and shows that the drawer was short', async () => {
  const { line } = await open('shift');
  const close = async (counted: number) => {
    await type(line, 'Counted cash in drawer', String(counted));
    await press(line, 'Close shift');
  };
  // Read before closing, while the screen still shows the expected sum. The variance is counted
  // minus expected: with 5,000 expected, 4,750 is counted and the variance is -250.
  const short = figure('Expected in drawer') - 250;
  await close(short);
  screen.getByText('Shift closed successfully');
  expect([figure('Counted cash in drawer'), figure('Variance')]).toEqual([short, -250]);

  await open('shift', { line });
  await close(short);
  screen.getByText('This shift is closed already');
  // Looks at the first closing only, since the second attempt was refused. A float that nobody
  // typed is sent as 0.
  expect(line.to('/laundry/shift/close')[0]).toEqual({ counted_cash: short, float_amount: 0 });
});

it('takes a recorded expense off the profit', async () => {
  const { line } = await open('profit');
  const before = figure('Net profit');
  await open('record-expense', { line });
  await press(line, 'Water');
  // An amount may have a comma for thousands, unlike a ticket number.
  await type(line, 'Amount (KSh)', '1,500');
  await press(line, 'Record it');
  screen.getByText('Recorded: Water — KSh 1,500');
  await open('profit', { line });
  expect(figure('Net profit')).toBe(before - 1500);
});

it('calls an item low at its reorder point, until it is restocked', async () => {
  const { line } = await open('stock');
  screen.getByText('2 items running low — restock soon');
  await press(line, 'Restock');
  // Half a roll is enough to lift the item above its reorder point, and the fraction is sent
  // unrounded.
  await type(line, 'Quantity (rolls)', '0.5');
  await press(line, 'Confirm restock');
  expect(line.to('/laundry/consumable/restock')).toEqual([{ consumable_id: 4, quantity: 0.5 }]);
  screen.getByText('1 item running low — restock soon');
});

// The package names no service, yet ironing draws on it: 2 of its 10 pieces leave 8. The customer
// name, typed alike on both screens, is what links the two.
it('takes any work off a package, whose price is in the drawer', async () => {
  const { line } = await open('shift');
  const drawer = figure('Expected in drawer');
  await open('prepaid', { line });
  await press(line, '+ Add');
  await type(line, 'Customer name', 'Mary Achieng');
  await type(line, 'Amount paid (KSh)', '1000');
  await type(line, 'Pieces included (optional)', '10');
  await press(line, 'Save package');
  await open('intake', { line });
  await type(line, 'Customer name', 'Mary Achieng');
  await press(line, 'Ironing only');
  await type(line, 'Quantity (pieces/bags)', '2');
  await press(line, 'Create ticket');
  expect((await laundryListPrepaid({})).at(-1)?.remaining_qty).toBe(8);
  await open('shift', { line });
  // Only the 1,000 paid for the package is added; the ticket it covers brings no more cash.
  expect(figure('Expected in drawer')).toBe(drawer + 1000);
});

it('sells a prepaid package without a number of pieces', async () => {
  const { line } = await open('prepaid');
  await press(line, '+ Add');
  await type(line, 'Customer name', 'Mary Achieng');
  await type(line, 'Package name (optional)', 'A month of shirts');
  await type(line, 'Amount paid (KSh)', '2500.50');
  await press(line, 'Save package');
  // toEqual passes over undefined fields, so a piece count may be absent or undefined, but not 0.
  // The phone left blank is sent as an empty string.
  expect(line.to('/laundry/prepaid/save')).toEqual([
    {
      customer_name: 'Mary Achieng',
      customer_phone: '',
      package_name: 'A month of shirts',
      amount_paid: 2500.5,
    },
  ]);
  screen.getByText('KSh 2,500.50');
});
