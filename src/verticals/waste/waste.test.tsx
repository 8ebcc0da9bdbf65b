/*
 * Drives the screens against a test line that plays the server, and checks both what is shown and
 * what was sent. `line.to(path)` lists what went to one path, and `line.trouble` makes requests
 * fail until it is cleared. The calls are also used directly, to compare a screen with what the
 * server holds. Handing one line to a second `open` keeps what was done on the first screen.
 * Names, ids and sums belong to the sample data.
 */
import { act, screen } from '@testing-library/react-native';
import { flushQueue } from '../../core/offline/queue';
import { money } from '../../kit';
import { brandTheme } from '../../kit/theme';
import { connect, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  wasteArrears,
  wasteCrewPay,
  wasteDashboard,
  wasteHousehold,
  wasteHouseholds,
  wasteProfit,
  wasteRoute,
  wasteToday,
  wasteZones,
} from './calls';
import { screens } from './screens';

walk('waste', screens);

/**
 * Gives back the line, whether handed in or made by `openScreen`. `person` chooses who is signed
 * in: below, 2 is a supervisor and 3 one of a crew.
 */
const open = async (key: string, line?: TestLine, params = {}, person?: number) =>
  (await openScreen('waste', screens, key, { line, params, person })).line;

/**
 * Asks the server, not the screen, so a payment is checked where it counts.
 */
const balanceOf = async (household_id: number) =>
  (await wasteHousehold({ household_id })).household.balance;

describe('the run', () => {
  it('marks every household of a zone', async () => {
    const line = await open('run');
    screen.getByText('Select a zone to start the collection run');
    // Taken first, because the sample day may already have pickups.
    const before = (await wasteToday()).stats.total;
    await press(line, 'Kahawa West');
    screen.getByText('0 / 5 collected');
    // A marked row loses its button, so the next press meets another household.
    for (let i = 0; i < 5; i++) await press(line, 'Mark');
    screen.getByText('5 / 5 collected');
    // A Set, because five requests could still repeat an id; only five different ones give a size
    // of 5.
    expect(new Set(line.to('/waste/collect').map(one => one.household_id)).size).toBe(5);
    await open('today', line);
    screen.getByText(`${before + 5} pickups today`);
  });

  it('marks without a network, and says that the mark waits', async () => {
    const line = await open('run');
    await press(line, 'Githurai 44');
    // The zone has 4 households, so 4 - marks are collected beforehand. With 3 buttons the head
    // says "1 / 4", and must go on saying so while the new mark waits.
    const marks = screen.getAllByLabelText(/^Mark,/).length;
    line.trouble = 'offline';
    await press(line, 'Mark');
    screen.getByText('Marked, waits to be sent');
    expect(screen.queryAllByLabelText(/^Mark,/)).toHaveLength(marks - 1);
    screen.getByText(`${4 - marks} / 4 collected`);
    await wait(line, 400);
    // Leaving the run and coming back shows that the note is read from the queue and not from the
    // state of the screen.
    await press(line, 'Menu');
    await press(line, "Today's Collections");
    await press(line, '← Back');
    screen.getByText('Marked, waits to be sent');
    line.trouble = undefined;
    await act(async () => void (await flushQueue()));
    const { households } = await wasteRoute({ zone_id: 2 });
    // One more than before: with 3 buttons at the start, 2 are now collected.
    expect(households.filter(one => one.collected_today)).toHaveLength(5 - marks);
  });
});

describe('a payment', () => {
  it('goes to the right one of two who share a name', async () => {
    const line = await open('payment');
    // Households 1 and 3 share a name. Both balances are kept, to show at the end that one fell by
    // 1000 and the other did not move.
    const [first, second] = [await balanceOf(1), await balanceOf(3)];
    await type(line, 'Search household...', 'wanjiku');
    await press(line, /^Kahawa West · Plot 31/);
    // Nothing was typed yet; this is the household's fee.
    expect(screen.getByLabelText('Amount (KSh) *').props.value).toBe('500');
    await type(line, 'Amount (KSh) *', '15,000');
    screen.getByText(`${money(15_000 - second)} more than is owed`);
    await type(line, 'Amount (KSh) *', '1,000');
    await type(line, 'M-Pesa code', 'ua1rx9');
    // The code belongs to M-Pesa alone, so changing to cash hides its field, and the request below
    // carries an empty reference despite what was typed.
    await press(line, 'Cash');
    await press(line, 'Record Payment');
    expect(line.to('/waste/payment')).toEqual([
      {
        household_id: 3,
        amount: 1000,
        method: 'cash',
        reference: '',
        period_covered: '',
        client_ref: expect.stringMatching(/^pay-/),
      },
    ]);
    screen.getByText(`Payment recorded! Balance: ${money(second - 1000)}`);
    screen.getByText('KSh 1,000 · Mary Wanjiku · Kahawa West · Plot 31');
    expect([await balanceOf(1), await balanceOf(3)]).toEqual([first, second - 1000]);
  });

  it('that did not arrive stays as typed while the next household pays', async () => {
    const line = await open('payment');
    await press(line, /House 9/);
    await type(line, 'M-Pesa code', 'UA1RX9');
    // Set just before the press, so that the list has loaded and only the payment fails to get
    // through.
    line.trouble = 'offline';
    await press(line, 'Record Payment');
    await press(line, 'OK');
    line.trouble = undefined;
    await press(line, /^Change/);
    screen.getByText(/^May have arrived: .*UA1RX9/);
    await press(line, /Plot 8/);
    await press(line, 'Record Payment');
    await press(line, 'Go on with it');
    // The first household's code is back, although the form was open for another in between.
    expect(screen.getByLabelText('M-Pesa code').props.value).toBe('UA1RX9');
  });

  it('is taken from whoever it was opened for, also without the list', async () => {
    const line = connect();
    // Only the path of the list fails, so the payment can still get through. It is set before the
    // screen opens, because that is when the list is asked for.
    Object.assign(line, { trouble: 'error', troubled: '/waste/households' });
    await open('payment', line, { household_id: 3 });
    // Without the list there is no fee to start from, so the amount has to be typed.
    await type(line, 'Amount (KSh) *', '500');
    await press(line, 'Record Payment');
    expect(line.to('/waste/payment')).toMatchObject([{ household_id: 3, amount: 500 }]);
  });

  // Nothing, a negative, a fraction and a word: each is held back by the form, so no request goes
  // out.
  it.each(['', '-500', '450.50', 'five'])('is never "%s"', async amount => {
    const line = await open('payment', undefined, { household_id: 3 });
    await type(line, 'Amount (KSh) *', amount);
    await press(line, 'Record Payment');
    expect(line.to('/waste/payment')).toEqual([]);
  });
});

describe('the office', () => {
  it('sends reminders and invoices only at a press, and once', async () => {
    const line = await open('reminders');
    await open('invoices', line);
    // Opening either screen must not set its action off; that takes a press and a yes.
    expect(line.sent.filter(({ path }) => /generate|send/.test(path))).toEqual([]);
    const owed = (await wasteArrears()).total;
    await press(line, 'Generate Invoices');
    await press(line, 'Cancel');
    expect(line.to('/waste/invoices/generate')).toEqual([]);
    // The first yes makes 1 invoice, the second finds nothing left to bill and makes 0.
    for (const count of [1, 0]) {
      await press(line, 'Generate Invoices');
      await press(line, 'Yes');
      expect(shown()).toContain(`"invoices": ${count}`);
    }
    // 450 was added once, although generating was confirmed twice.
    expect((await wasteArrears()).total).toBe(owed + 450);
  });

  it('adds a household on its zone’s fee', async () => {
    const line = await open('households');
    await press(line, '+ Add Household');
    await type(line, 'Household name *', ' Ann Achieng ');
    await press(line, 'Select a zone');
    await press(line, 'Soko Stalls (KSh 1500)');
    await press(line, 'Save');
    // The name is sent without the spaces around it, and the untouched override as 0.
    expect(line.to('/waste/household/create')).toEqual([
      { name: 'Ann Achieng', phone: '', zone_id: 4, gate_ref: '', fee_amount: 0 },
    ]);
    screen.getByText('Ann Achieng added');
    // The new household is in the count without the screen being opened again.
    screen.getByText('All (16)');
    await press(line, 'Githurai 44');
    // It joined zone 4, so the chip of another zone must hide it.
    expect(screen.queryByText('Ann Achieng')).toBeNull();
  });

  it('counts the same everywhere', async () => {
    signIn(connect(), 'waste');
    const [dashboard, arrears, profit, pay, today] = await Promise.all([
      wasteDashboard(),
      wasteArrears(),
      wasteProfit(),
      wasteCrewPay() as Promise<{ crew?: { total: number }[] }>,
      wasteToday(),
    ]);
    const { households } = await wasteHouseholds();
    // Only debts are summed, so that paying ahead does not lower what others owe: 500 and -200
    // give 500.
    const owed = households.reduce((sum, one) => sum + Math.max(0, one.balance ?? 0), 0);
    expect([arrears.total, dashboard.arrears_total]).toEqual([owed, owed]);
    expect(dashboard.stats.today_collections).toBe(today.collections.length);
    expect(dashboard.stats.zones).toBe((await wasteZones()).zones.length);
    expect(profit.expenses_by_category.wages).toBe(
      pay.crew?.reduce((sum, one) => sum + one.total, 0),
    );
    // Close is enough, as sums with fractions can differ in the last digits.
    expect(profit.net).toBeCloseTo(profit.revenue - profit.total_expenses);
  });

  it('shows a supervisor today, and not how the fees of a month came in', async () => {
    await open('dashboard', undefined, {}, 2);
    screen.getByText('Money Today');
    // `queryByText` gives null for what is not there, where `getByText` would throw.
    expect(screen.queryByText('Collection Rate by Zone')).toBeNull();
  });

  it('shows a crew who owes, and no sum of it', async () => {
    const line = await open('dashboard', undefined, {}, 3);
    screen.getByText("Today's Pickups");
    // Looks for the currency anywhere on the page, so it catches a sum in whichever tile or row.
    expect(shown()).not.toContain('KSh');
    await open('arrears', line, {}, 3);
    screen.getByText('David Mwangi');
    expect(shown()).not.toContain('Total Outstanding');
  });

  it('shows a loss in red', async () => {
    const line = connect();
    // Kept before it is replaced, so that other paths are still answered as usual; calling
    // `line.office.answer` from the new function would call itself.
    const { answer } = line.office;
    const result = {
      success: true,
      revenue: 500,
      expenses_by_category: { fuel: 2000 },
      net: -1500,
    };
    line.office.answer = asked =>
      asked.path.endsWith('/waste/pnl') ? { status: 200, body: { result } } : answer(asked);
    await open('profit', line);
    screen.getByText('Fuel');
    // Compares the colour itself, since the text alone would not show that the tone was 'bad'.
    expect(screen.getByText(money(-1500))).toHaveStyle({ color: brandTheme.bad });
  });
});
