/*
 * Runs the office screens against a test server and checks both what they show and what they send.
 * Tests read a figure first and compare it after a change, so few of them depend on the sums in
 * the sample data. Some changes are typed on a screen, others made by calling the server directly,
 * as if from elsewhere. Passing the same `line` to `open` again shows the next screen after those
 * changes.
 */
import { screen } from '@testing-library/react-native';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { laundryCreateTicket, laundryRack, laundryTakePayment } from '../counter/calls';
import {
  laundryMachineService,
  laundryProfit,
  laundrySavePrepaid,
  laundrySaveService,
} from './calls';
import { officeScreens } from './screens';

walk('laundry', officeScreens);

const open = (key: string, options = {}) => openScreen('laundry', officeScreens, key, options);

/** The shillings that the screen shows after a label. */
function figure(label: string) {
  // Reads "Net profit KSh -1,250" as -1250. A plus sign does not match, and a label goes into the
  // pattern as it is, so brackets in it would need escaping.
  const [, digits] = new RegExp(`${label} KSh (-?[\\d,.]+)`).exec(shown()) ?? [];
  // Fails with the label's name, where a silent NaN would only confuse the comparison.
  if (!digits) throw new Error(`No amount after "${label}"`);
  return Number(digits.replace(/,/g, ''));
}

describe('closing a shift', () => {
  it('shows before and after that the drawer is short', async () => {
    const { line } = await open('laundry-shift');
    // Taken from the screen, so the test holds whatever the drawer starts with.
    const expected = figure('Expected cash in drawer');
    await type(line, 'Counted cash', String(expected));
    // `getByText` throws when nothing matches, so the line is a check in itself. `figure` cannot
    // read this one because of the plus.
    screen.getByText('KSh +0');
    await type(line, 'Counted cash', String(expected - 250));
    expect(figure('Variance')).toBe(-250);
    // Typed with a comma, it must arrive as the number 2000.
    await type(line, 'Float to leave in drawer', '2,000');
    await press(line, 'Close shift');
    expect(line.to('/laundry/office/shift/close')).toEqual([
      { counted_cash: expected - 250, float_amount: 2000 },
    ]);
    screen.getByText(/^Closed by Wanjiku Kamau at \d\d:\d\d$/);
    expect(figure('Counted cash')).toBe(expected - 250);
    expect(figure('Variance')).toBe(-250);
  });

  // The second value has a letter o among its digits. Neither may count as 0 or 120, so nothing is
  // sent and no variance is shown.
  it.each(['', '12o0'])('never takes "%s" for the counted cash', async counted => {
    const { line } = await open('laundry-shift');
    await type(line, 'Counted cash', counted);
    await press(line, 'Close shift');
    expect(line.to('/laundry/office/shift/close')).toEqual([]);
    expect(shown()).not.toContain('Variance');
  });
});

it('counts a payment into the money of today', async () => {
  const { line } = await open('laundry-money');
  const [collected, outstanding] = [figure('Total collected'), figure('Outstanding')];
  const { ready } = await laundryRack();
  // Needs a ticket still unpaid, so that the payment has a debt to lower.
  const ticket = ready?.tickets?.find(one => one.payment_status === 'unpaid');
  await laundryTakePayment({ ticket_id: ticket?.id ?? 0, amount: 100, method: 'mpesa' });
  await open('laundry-money', { line });
  // The same 100 must leave one figure and enter the other.
  expect([figure('Total collected'), figure('Outstanding')]).toEqual([
    collected + 100,
    outstanding - 100,
  ]);
});

it('takes every cost off the profit, wherever it was typed', async () => {
  const { line } = await open('laundry-profit');
  const month = figure('Net profit');
  await press(line, 'Day');
  const day = figure('Net profit');
  // Shows that the chip asked the server again and did not just change colour.
  expect(line.to(laundryProfit.path).at(-1)).toEqual({ period: 'day' });

  await open('laundry-expenses', { line });
  await press(line, '+ Record');
  await press(line, 'Repairs');
  await type(line, 'Amount (KSh)', '1,500');
  await press(line, 'Save');
  const service = { service_type: 'repair', description: '', technician: '' };
  // This cost is logged on a machine, not as an expense. With the 1,500 above it makes the 2,200
  // that both periods must lose.
  await laundryMachineService({ ...service, machine_id: 1, cost: 700 });

  await open('laundry-profit', { line });
  expect(figure('Net profit')).toBe(month - 2200);
  await press(line, 'Day');
  expect(figure('Net profit')).toBe(day - 2200);
});

// An empty price is missing, while 0 and a number with words after it are invalid; none may reach
// the server.
it.each([
  ['', 'Missing fields'],
  ['0', 'Invalid price'],
  ['12 goats', 'Invalid price'],
])('refuses the price "%s"', async (price, title) => {
  const { line } = await open('laundry-services');
  await press(line, /^Wash and iron/);
  await type(line, 'Price (KSh)', price);
  await press(line, 'Save');
  screen.getByText(title);
  expect(line.to('/laundry/office/service/save')).toEqual([]);
});

it('changes the days of a service and nothing else', async () => {
  const { line } = await open('laundry-turnaround');
  await press(line, /^Wash and iron/);
  await type(line, 'Days', '4');
  await press(line, 'Save');
  // Compares the whole entry, so a changed name or price would fail as surely as wrong days.
  expect(line.to('/laundry/office/service/save')).toEqual([
    { service_id: 1, name: 'Wash and iron', price: 150, turnaround_days: 4 },
  ]);
  screen.getByText('4 days');
});

it('sells a prepaid package to a customer from the list, and the drawer agrees', async () => {
  const { line } = await open('laundry-shift');
  const drawer = figure('Expected cash in drawer');
  await open('laundry-prepaid', { line });
  await press(line, '+ Create');
  await press(line, 'Joseph Kiprop');
  await press(line, 'Duvet');
  await press(line, 'Duvets and blankets');
  await type(line, 'Total quantity', '10');
  await press(line, 'Save');
  // The price is still empty, so this first save is refused. The single entry expected below
  // proves that it sent nothing.
  screen.getByText('All fields are required');
  await press(line, 'OK');
  await type(line, 'Package price (KSh)', '4,500');
  await press(line, 'Save');
  expect(line.to('/laundry/office/prepaid/save')).toEqual([
    {
      customer_id: 2,
      item_type: 'duvet',
      service_id: 4,
      total_qty: 10,
      package_price: 4500,
    },
  ]);
  screen.getByText('10/10 left');
  await open('laundry-shift', { line });
  // The full price counts as cash at the sale, before any piece is used.
  expect(figure('Expected cash in drawer')).toBe(drawer + 4500);
});

it('misses no money for work that a package paid for', async () => {
  const { line } = await open('laundry-variance');
  // A function, because it has to read the screen afresh each time. It keeps the amount as text,
  // sign included.
  const week = () => /Variance (\S*KSh \S+)/.exec(shown())?.[1];
  const before = week();
  const shirt = { item_type: 'shirt', condition_notes: '', special_instructions: '' };
  await laundryCreateTicket({
    customer_name: 'Ann Wairimu',
    customer_phone: '',
    is_express: false,
    items: [{ ...shirt, service_id: 1, quantity: 5, price: 750 }],
  });
  await laundrySavePrepaid({
    customer_id: 2,
    item_type: 'shirt',
    service_id: 1,
    total_qty: 10,
    package_price: 1200,
  });
  await open('laundry-variance', { line });
  // Without this, two failed matches would both be undefined and pass as equal.
  expect(before).toBeTruthy();
  expect(week()).toBe(before);
});

it('calls a machine down until it is repaired', async () => {
  const { line } = await open('laundry-machines');
  const log = async (service: string) => {
    // The last of the list is the broken press.
    await press(line, 'Log service');
    await press(line, service);
    await press(line, 'Save');
  };
  // An inspection must leave the machine down; only the repair after it clears the state.
  await log('Inspection');
  screen.getByText('Down');
  await log('Repair');
  expect(screen.queryByText('Down')).toBeNull();
});

it('keeps the money from staff', async () => {
  await open('laundry-customers', { person: 3 });
  screen.getByText('Ann Wairimu');
  // Names are open to staff, but no amount may appear anywhere on the screen.
  expect(shown()).not.toMatch(/KSh/);
  await open('laundry-money', { person: 3 });
  screen.getByText('This screen is not yours');
});

it('shows the price list to staff, who change nothing in it', async () => {
  const { line } = await open('laundry-services', { person: 3 });
  expect(screen.queryByText('+ Add service')).toBeNull();
  await press(line, /^Wash and iron/);
  // Pressing the row must not bring up the form either, so hiding the add button is not enough.
  expect(screen.queryByLabelText('Price (KSh)')).toBeNull();
});

it('leaves the price as another phone has changed it', async () => {
  const { line } = await open('laundry-services');
  const duvets = { service_id: 4, name: 'Duvets and blankets', turnaround_days: 3 };
  // The screen was opened before this call and may still hold the old price. Saving only the days
  // must not write that price back.
  await laundrySaveService({ ...duvets, price: 650 });
  await press(line, 'Duvets and blankets');
  await type(line, 'Turnaround (days)', '2');
  await press(line, 'Save');
  screen.getByText('KSh 650');
});
