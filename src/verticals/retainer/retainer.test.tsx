/*
 * Plays through the retainer screens as a person would, typing into fields and pressing buttons,
 * then compares three things: the text on the screen, the requests that were sent and the answers
 * of the calls. The first opening in a test returns a line, and later openings that continue the
 * story are given the same line. `line.to(path)` lists the bodies sent to a path, so a refusal
 * that stays in the form shows up as an empty list.
 */
import { screen } from '@testing-library/react-native';
import { cents, money, sum } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  retainerAging,
  retainerArrears,
  retainerByClient,
  retainerClients,
  retainerDashboard,
  retainerInvoices,
  retainerPnl,
  retainerStatement,
  retainerTimeByClient,
} from './calls';
import { screens } from './screens';

walk('retainer', screens);

/**
 * Without a line this starts a new one; with one it goes on from there. `person` picks who is
 * looking, and 3 is used below for an attendant.
 */
const open = async (key: string, line?: TestLine, clientId?: number, person?: number) =>
  (await openScreen('retainer', screens, key, { line, person, params: { clientId } })).line;

/**
 * The expected bills below rest on this client's terms: a fee of 6000 and 1000 for each hour over.
 */
const BARAKA = 5;

/**
 * It does not check that the entry was accepted, so the refusals can be tested with it too. The
 * spaces around the description are there to be trimmed before sending.
 */
async function logTime(line: TestLine, hours: string, clientId = BARAKA) {
  await open('rt-log-time', line, clientId);
  await type(line, 'Custom', hours);
  await type(line, 'Description *', ' Letter to the landlord ');
  await press(line, 'Log Time');
}

/**
 * Takes the first invoice of the list, which must therefore be the newest. When nothing is left to
 * bill it still returns an invoice, an older one, so that case is checked by the text on the
 * screen.
 */
async function billBaraka(line: TestLine) {
  await open('rt-generate-invoice', line, BARAKA);
  await press(line, 'Generate Invoice');
  return (await retainerInvoices()).invoices[0];
}

it('bills the hours of the timesheet beyond the included ones, each of them once', async () => {
  const line = await open('rt-log-time');
  await press(line, 'Log Time');
  screen.getByText('Select a client');
  await press(line, 'OK');
  await logTime(line, '0.2');
  screen.getByText('Hours must be at least 0.25');
  await press(line, 'OK');
  // Both refusals so far came from the form itself, so nothing has gone out.
  expect(line.to('/retainer/time/log')).toEqual([]);

  // The form knows only the minimum, so 62.5 is sent and refused by the answer. It is the request
  // that `slice(1)` skips further down.
  await logTime(line, '62.5');
  screen.getByText('That makes more than 24 hours today');
  await press(line, 'OK');

  await logTime(line, '6.25');
  const { clients } = await retainerTimeByClient();
  const { hours = 0, retainer_hours = 0 } = clients.find(({ id }) => id === BARAKA) ?? {};
  const over = cents(hours - retainer_hours);
  // At least 6.25 means that the included hours were used up before this entry; otherwise part of
  // it would be covered and the sums below would not hold.
  expect(over).toBeGreaterThanOrEqual(6.25);
  expect(shown()).toContain(
    `Time logged! -${over.toFixed(1)} hrs remaining this month · Baraka Hardware`,
  );
  expect(line.to('/retainer/time/log').slice(1)).toEqual([
    { client_id: BARAKA, hours: 6.25, category: 'advisory', description: 'Letter to the landlord' },
  ]);

  const bill = () => billBaraka(line);
  // With exactly 6.25 hours over, the total would be 6000 + 6250 = 12,250.
  expect(await bill()).toMatchObject({ overage_hours: over, total: 6000 + over * 1000 });
  expect(shown()).toContain(`Total ${money(6000 + over * 1000)}`);
  // The next form starts without a client, which is why pressing at once is refused.
  await press(line, 'Generate Another');
  await press(line, 'Generate Invoice');
  screen.getByText('Select a client');
  await press(line, 'OK');
  await logTime(line, '0.5');
  // The fee and the earlier hours are already on the first invoice, so only 0.5 × 1000 = 500 is
  // left. A third attempt finds nothing to bill.
  expect(await bill()).toMatchObject({ overage_hours: 0.5, total: 500 });
  await bill();
  expect(shown()).toMatch(/KO-\d+ bills all of .* for Baraka Hardware/);
});

describe('from one month to the next', () => {
  // Months count from 1 here and from 0 in `Date`. The listed timers stay real, so code that waits
  // on them still finishes while the date stands still.
  const at = (month: number, day: number, hour: number) => {
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    const now = new Date(2027, month - 1, day, hour);
    jest.useFakeTimers({ now, doNotFake: [...doNotFake] });
  };
  // Without this the tests after this block would still run in 2027.
  afterEach(() => {
    jest.useRealTimers();
  });

  it('bills with the next month what came after the last invoice of a month', async () => {
    at(1, 31, 20);
    const line = await open('rt-log-time');
    await billBaraka(line);
    // January is already invoiced by now, so these hours go on February's invoice beside its fee:
    // 6000 + 1.25 × 1000 = 7250.
    await logTime(line, '1.25');
    at(2, 1, 9);
    expect(await billBaraka(line)).toMatchObject({ overage_hours: 1.25, total: 6000 + 1250 });
    await billBaraka(line);
    expect(shown()).toMatch(/KO-\d+ bills all of Feb 2027 for Baraka Hardware/);
  });

  it('bills the fee of every month since the last invoice, once', async () => {
    at(1, 20, 9);
    const line = await open('rt-new-client');
    await type(line, 'Client Name *', 'Acacia Traders');
    await type(line, 'Monthly Retainer (KSh)', '50,000');
    await press(line, 'Create Client');
    at(2, 2, 9);
    // Relies on a new client being the last of the list.
    const { id } = (await retainerClients()).clients.at(-1) ?? {};
    await open('rt-generate-invoice', line, id);
    await press(line, 'Generate Invoice');
    // Created in January and first billed in February, the client owes two fees: 2 × 50,000.
    expect(shown()).toContain('Retainer KSh 100,000');
    expect(await retainerStatement({ client_id: Number(id) })).toMatchObject({
      total_owed: 100000,
      periods: [{ month: 'Jan 2027 to Feb 2027', billed: 100000 }],
    });
    await open('rt-generate-invoice', line, id);
    await press(line, 'Generate Invoice');
    screen.getByText(/bills all of Feb 2027 for Acacia Traders/);
  });

  it('leaves the days of grace for an invoice that is made late in its month', async () => {
    at(1, 20, 9);
    const line = await open('rt-arrears');
    const { total } = await retainerArrears();
    await billBaraka(line);
    // On its first day the invoice adds nothing to the arrears; eight days later the total has to
    // be higher.
    expect((await retainerArrears()).total).toBe(total);
    at(1, 28, 9);
    expect((await retainerArrears()).total).toBeGreaterThan(total);
  });

  it('bills the overage of a month at the rate of that month', async () => {
    at(1, 31, 20);
    const line = await open('rt-clients');
    at(2, 2, 9);
    await open('rt-edit-terms', line, BARAKA);
    await type(line, 'Overage Rate (KSh/hr)', '5000');
    await press(line, 'Save Terms');
    const { overage_hours = 0, overage_amount } = (await billBaraka(line)) ?? {};
    expect(overage_hours).toBeGreaterThan(0);
    // The hours are January's, so they cost 1000 each although the rate was raised to 5000 in
    // February before the invoice was made.
    expect(overage_amount).toBe(overage_hours * 1000);
  });
});

it('keeps what was typed for one client from another, and comes back to the one it opened from', async () => {
  const line = await open('rt-client-detail', undefined, 2);
  await press(line, 'Record Payment');
  await type(line, 'Amount (KSh) *', '50000');
  await type(line, 'Reference', 'TXY123ABC');
  // Choosing another client has to drop the amount typed for the first one, hence the refusal on
  // the next press.
  await press(line, 'Mwangaza Schools');
  await press(line, 'Record Payment');
  screen.getByText('Enter a valid amount');
  await press(line, 'OK');
  await press(line, '← Back');
  await press(line, 'Record Payment');
  await type(line, 'Amount (KSh) *', '30000');
  await press(line, 'Record Payment');
  screen.getByText('Highland Tea Growers · KSh 30,000');
  // The reference typed before the switch must not come back with client 2, so an empty one is
  // sent.
  expect(line.to('/retainer/payment/record')).toMatchObject([{ client_id: 2, reference: '' }]);
});

it('takes a payment off the oldest debt, and all screens agree', async () => {
  const line = await open('rt-record-payment', undefined, 3);
  // Reads the same debt from four calls and checks that they agree: the clients and the age groups
  // each add up to the arrears total, the dashboard repeats it, and the periods of the statement
  // add up to what the client owes. It runs before and after the payment, so both states are
  // checked.
  const owed = async () => {
    const [{ total, clients }, { totals }, home, { total_owed, periods }] = await Promise.all([
      retainerArrears(),
      retainerAging(),
      retainerDashboard(),
      retainerStatement({ client_id: 3 }),
    ]);
    expect([sum(clients, one => one.amount_due), sum(Object.values(totals), one => one)]).toEqual([
      total,
      total,
    ]);
    expect(home.arrears_total).toBe(total);
    expect(sum(periods, ({ balance }) => balance)).toBe(total_owed);
    return { total, total_owed, collected: home.collected_this_month };
  };
  const before = await owed();
  expect(shown()).toContain(`Outstanding: ${money(before.total_owed)}`);
  // Payments are whole shillings: the comma is accepted, the 50 cents are not.
  await type(line, 'Amount (KSh) *', '10,000.50');
  await press(line, 'Cash');
  await press(line, 'Record Payment');
  screen.getByText('Enter a valid amount');
  await press(line, 'OK');
  await type(line, 'Amount (KSh) *', '10,000');
  await press(line, 'Record Payment');
  expect(line.to('/retainer/payment/record')).toMatchObject([
    { client_id: 3, amount: 10000, method: 'cash', reference: '' },
  ]);
  expect(shown()).toMatch(/Payments Today.*Mwangaza Schools.*No ref/);
  // The arrears fall by the full 10,000, so all of it went to debt that already counted as
  // arrears.
  expect(await owed()).toEqual({
    total: before.total - 10000,
    total_owed: before.total_owed - 10000,
    collected: before.collected + 10000,
  });
  const [{ revenue }, { clients }] = await Promise.all([retainerPnl(), retainerByClient()]);
  expect(sum(clients, ({ total }) => total)).toBe(revenue);
});

it('changes the terms of one client, and means what was typed', async () => {
  const line = await open('rt-edit-terms', undefined, 2);
  await type(line, 'Monthly Retainer (KSh)', '65,000');
  await type(line, 'Grace Days', '0');
  // 31 is outside the allowed 1 to 28, so the form stays open until 5 is typed.
  await type(line, 'Cycle Start Day (1-28)', '31');
  await press(line, 'Save Terms');
  screen.getByText('The cycle starts on a day from 1 to 28');
  await press(line, 'OK');
  await type(line, 'Cycle Start Day (1-28)', '5');
  await press(line, 'Save Terms');
  expect(line.to('/retainer/client/terms').at(-1)).toMatchObject({
    client_id: 2,
    retainer_amount: 65000,
    grace_days: 7,
    cycle_start_day: 5,
  });
  expect((await retainerClients()).clients.map(one => one.retainer_amount)).toContain(65000);
});

it.each([
  ['rt-payments-today', /Total/],
  ['rt-arrears', /Total/],
  ['rt-arrears-aging', /90\+ days KSh/],
  ['rt-expenses', /Total/],
])('shows an attendant %s without its totals', async (key, total) => {
  await open(key);
  expect(shown()).toMatch(total);
  await open(key, undefined, undefined, 3);
  expect(shown()).not.toMatch(total);
  // Guards against passing on a blank screen: the attendant must still see amounts or the note
  // that there are no payments.
  expect(shown()).toMatch(/KSh|No payments/);
});
