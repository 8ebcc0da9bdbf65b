import { act, fireEvent, screen } from '@testing-library/react-native';
import { flushQueue } from '../../core/offline/queue';
import { money, readOpen, today } from '../../kit';
import { brandTheme } from '../../kit/theme';
import { connect, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './app';
import {
  wasteAging,
  wasteArrears,
  wasteCollect,
  wasteCollectBack,
  wasteCrewPay,
  wasteDashboard,
  wasteHousehold,
  wasteHouseholds,
  wasteProfit,
  wasteRoute,
  wasteToday,
  wasteZones,
} from './calls';

walk('waste', screens);

const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('waste', screens, key, { line, params })).line;

const balanceOf = async (household_id: number) =>
  (await wasteHousehold({ household_id })).household.balance;

describe('the run', () => {
  it('keeps a missed household in view until it was served', async () => {
    const line = await open('dashboard');
    const missed = /Missed on .*: Mary Wanjiku, Kahawa West, Plot 31/;
    screen.getByText(missed);
    await open('missed', line);
    expect(shown()).toContain('Plot 31');

    await open('run', line);
    screen.getByText('Select a zone to start the collection run');
    await press(line, 'Kahawa West');
    const before = (await wasteRoute({ zone_id: 1, date: today() })).households;
    const done = before.filter(one => one.collected_today).length;
    screen.getByText(`${done} / 5 collected`);
    // The third of the five: another Mary Wanjiku comes first.
    const buttons = screen.getAllByLabelText(/^Mark,/).length;
    expect(buttons).toBe(5 - done);
    for (let i = 0; i < buttons; i++) await press(line, 'Mark');
    screen.getByText('5 / 5 collected');
    await press(line, 'Take back');
    await press(line, 'Take back');
    screen.getByText('4 / 5 collected');
    await press(line, 'Mark');
    screen.getByText('5 / 5 collected');
    expect(line.to('/waste/collect').map(({ household_id }) => household_id)).toContain(3);

    await open('dashboard', line);
    expect(screen.queryByText(missed)).toBeNull();
    expect((await wasteToday()).missed.map(one => one.gate_ref)).not.toContain('Plot 31');

    const { total } = (await wasteToday()).stats;
    await open('today', line);
    await press(line, 'Take back');
    await press(line, 'Take back');
    screen.getByText(`${total - 1} pickups today`);
  });

  it('takes back no other mark than the one that it shows', async () => {
    const line = await open('run');
    await press(line, 'Zimmerman');
    await press(line, 'Mark');
    const marked = Number(line.to('/waste/collect')[0]?.household_id);
    const { id = 0 } = await wasteCollect({ household_id: marked, zone_id: 3 });
    await wasteCollectBack({ id });
    const other = await wasteCollect({ household_id: marked + 1, zone_id: 3 });
    await press(line, 'Take back');
    await press(line, 'Take back');
    screen.getByText('No such pickup');
    expect((await wasteToday()).collections.map(one => one.id)).toContain(other.id);
  });

  it('offers a household again whose mark the office took back', async () => {
    const line = await open('run');
    await press(line, 'Zimmerman');
    const marks = screen.getAllByLabelText(/^Mark,/).length;
    await press(line, 'Mark');
    expect(screen.queryAllByLabelText(/^Mark,/)).toHaveLength(marks - 1);
    line.trouble = 'offline';
    await press(line, 'Githurai 44');
    await press(line, 'Zimmerman');
    expect(screen.queryAllByLabelText(/^Mark,/)).toHaveLength(marks - 1);
    line.trouble = undefined;
    const [{ id = 0 } = {}] = (await wasteToday()).collections;
    await wasteCollectBack({ id });
    await act(readOpen);
    await settle(line);
    expect(screen.queryAllByLabelText(/^Mark,/)).toHaveLength(marks);
  });

  it('marks without a network, and says that the mark waits', async () => {
    const line = await open('run');
    await press(line, 'Githurai 44');
    const marks = screen.getAllByLabelText(/^Mark,/).length;
    line.trouble = 'offline';
    await press(line, 'Mark');
    screen.getByText('Marked, waits to be sent');
    expect(screen.queryAllByLabelText(/^Mark,/)).toHaveLength(marks - 1);
    screen.getByText(`${4 - marks} / 4 collected`);
    line.trouble = undefined;
    await act(async () => void (await flushQueue()));
    const { households } = await wasteRoute({ zone_id: 2, date: today() });
    expect(households.filter(one => one.collected_today)).toHaveLength(5 - marks);
  });
});

describe('a payment', () => {
  it('goes to the right one of two who share a name', async () => {
    const line = await open('payment');
    const [first, second] = [await balanceOf(1), await balanceOf(3)];
    await type(line, 'Search household...', 'wanjiku');
    await press(line, /^Kahawa West · Plot 31/);
    expect(screen.getByLabelText('Amount (KSh) *').props.value).toBe('500');
    await type(line, 'Amount (KSh) *', '15,000');
    screen.getByText(`${money(15_000 - second)} more than is owed`);
    await type(line, 'Amount (KSh) *', '1,000');
    await type(line, 'M-Pesa code', 'ua1rx9');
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

    await open('household', line, { household_id: 3 });
    fireEvent.press(screen.getAllByLabelText(/^Take back,/)[0]);
    await settle(line);
    await press(line, 'Take back');
    expect(await balanceOf(3)).toBe(second);
  });

  it.each(['', '0', '-500', '450.50', 'five'])('is never "%s"', async amount => {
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
    expect(line.sent.filter(({ path }) => /generate|send/.test(path))).toEqual([]);
    const owed = (await wasteArrears()).total;
    await press(line, 'Generate Invoices');
    await press(line, 'Cancel');
    expect(line.to('/waste/invoices/generate')).toEqual([]);
    for (const count of [1, 0]) {
      await press(line, 'Generate Invoices');
      await press(line, 'Yes');
      expect(shown()).toContain(`"invoices": ${count}`);
    }
    expect((await wasteArrears()).total).toBe(owed + 450);
  });

  it('bills the months in which nobody pressed, and calls nobody late for it', async () => {
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    jest.useFakeTimers({ now: new Date(2027, 0, 5, 12), doNotFake: [...doNotFake] });
    try {
      const line = await open('invoices');
      await open('payment', line, { household_id: 1 });
      await press(line, 'Record Payment');
      await open('invoices', line);
      const before = await balanceOf(1);
      jest.setSystemTime(new Date(2027, 2, 15, 12));
      for (const months of [2, 2]) {
        await press(line, 'Generate Invoices');
        await press(line, 'Yes');
        expect(await balanceOf(1)).toBe(before + months * 500);
      }
      expect((await wasteHouseholds()).households[0]?.status).toBe('active');
    } finally {
      jest.useRealTimers();
    }
  });

  it('adds a household on its zone’s fee', async () => {
    const line = await open('households');
    await press(line, '+ Add Household');
    await type(line, 'Household name *', ' Ann Achieng ');
    await press(line, 'Save');
    screen.getByText('Select a zone');
    await press(line, 'OK');
    await press(line, 'Soko Stalls (KSh 1500)');
    await press(line, 'Save');
    expect(line.to('/waste/household/create')).toEqual([
      { name: 'Ann Achieng', phone: '', zone_id: 4, gate_ref: '', fee_amount: 0 },
    ]);
    screen.getByText('Ann Achieng added');
    screen.getByText('All (16)');
    await type(line, 'Search households...', '+254 712 345 678');
    expect(screen.getAllByText('Mary Wanjiku')).toHaveLength(1);
    await type(line, 'Search households...', '');
    await press(line, 'Githurai 44');
    expect(screen.queryByText('Ann Achieng')).toBeNull();
  });

  it('counts the same everywhere', async () => {
    signIn(connect(), 'waste');
    const [dashboard, arrears, aging, profit, pay, today] = await Promise.all([
      wasteDashboard(),
      wasteArrears(),
      wasteAging() as Promise<{ total?: number }>,
      wasteProfit(),
      wasteCrewPay() as Promise<{ total?: number }>,
      wasteToday(),
    ]);
    const { households } = await wasteHouseholds();
    const owed = households.reduce((sum, one) => sum + Math.max(0, one.balance), 0);
    expect([arrears.total, aging.total, dashboard.arrears_total]).toEqual([owed, owed, owed]);
    expect(dashboard.stats.today_collections).toBe(today.collections.length);
    expect(dashboard.stats.zones).toBe((await wasteZones()).zones.length);
    expect(profit.expenses_by_category.wages).toBe(pay.total);
    expect(profit.net).toBeCloseTo(profit.revenue - profit.total_expenses);
  });

  it('shows a loss in red, also one that a disposal trip brings', async () => {
    const line = await open('disposal');
    const { net } = await wasteProfit();
    await type(line, 'Dump site', 'Dandora');
    await type(line, 'Fee paid (KSh)', '100,000');
    await press(line, 'Record trip');
    screen.getByText('Record KSh 100,000?');
    await press(line, 'Record it');
    await open('profit', line);
    expect(screen.getByText(money(net - 100_000))).toHaveStyle({ color: brandTheme.bad });
  });
});
