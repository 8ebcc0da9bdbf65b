import { act, screen } from '@testing-library/react-native';
import { readOpen } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './app';
import {
  type PastGrace,
  wispAging,
  wispArrears,
  wispCollectionRate,
  wispInvoicesGenerate,
  wispPayment,
  wispPaymentBack,
  wispReceipts,
  wispSuspendList,
} from './billing/calls';
import { wispInstallations, wispInstalled } from './network/calls';
import { wispPackageSave, wispPnl, wispUpstream } from './office/calls';
import { wispDashboard, wispPackages, wispSubscriber, wispSubscribers } from './subscribers/calls';

walk('wisp', screens);

const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('wisp', screens, key, { line, params })).line;

const statusOf = async (id = 0) => (await wispSubscriber({ id })).service_status;
const suspended = async () => (await wispSubscribers({ status: 'suspended_payment' }))[0];

describe('a payment', () => {
  it('clears the debt and switches the subscriber on again', async () => {
    const line = await open('record-payment');
    const off = await suspended();
    if (!off) throw new Error('Nobody is suspended');
    await type(line, 'Search by name or phone...', off.name);
    await press(line, off.name);
    await press(line, 'Record Payment');
    expect(line.to('/wisp/payment')).toMatchObject([
      { subscriber_id: off.id, amount: off.balance_owed, method: 'mpesa' },
    ]);
    expect(shown()).toContain(`recorded for ${off.name}`);
    expect(await wispSubscriber({ id: off.id })).toMatchObject({
      balance_owed: 0,
      service_status: 'active',
    });
  });

  it('counts once when its answer was lost', async () => {
    const line = await open('record-payment');
    const [debtor] = await wispArrears();
    await type(line, 'Search by name or phone...', debtor?.phone ?? '');
    await press(line, debtor?.name ?? '');
    await type(line, 'Amount (KSh) *', '1,000');
    line.deaf = true;
    await press(line, 'Record Payment');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Record Payment');
    const { balance_owed } = await wispSubscriber({ id: debtor?.id ?? 0 });
    expect(balance_owed).toBe((debtor?.amount_owed ?? 0) - 1000);
  });

  it('typed wrong is taken back once, and owed again', async () => {
    const line = await open('arrears');
    const [{ id = 0, amount_owed = 0 } = {}] = await wispArrears();
    const received = async () => (await wispReceipts({ period: 'all' })).total;
    const before = await received();
    await open('subscriber', line, { id });
    await press(line, 'Record Payment');
    await type(line, 'Amount (KSh) *', String(amount_owed * 10));
    await press(line, 'Record Payment');
    expect(await received()).toBe(before + amount_owed * 10);
    await press(line, 'Take back');
    await press(line, 'Take back');
    screen.getByText('The payment was taken back');
    expect((await wispSubscriber({ id })).balance_owed).toBe(amount_owed);
    expect(await received()).toBe(before);
    const [sent] = line.to('/wisp/payment/back') as { payment_id: number }[];
    await expect(wispPaymentBack({ payment_id: Number(sent?.payment_id) })).rejects.toThrow(
      'taken back already',
    );
  });

  it('taken back takes back the connection that it resumed', async () => {
    const line = await open('arrears');
    const { id = 0, balance_owed: amount = 0 } = (await suspended()) ?? {};
    await wispPayment({ subscriber_id: id, amount, method: 'cash' });
    expect(await statusOf(id)).toBe('active');
    await open('subscriber', line, { id });
    await press(line, 'Take back');
    await press(line, 'Take back');
    expect(await statusOf(id)).toBe('suspended_payment');
    await wispInvoicesGenerate({});
    expect((await wispSubscriber({ id })).balance_owed).toBe(amount);
  });

  it("never takes one subscriber's amount for another", async () => {
    const line = await open('record-payment');
    const all = await wispSubscribers({});
    const [owing] = all.filter(one => one.balance_owed > 0);
    const [clear] = all.filter(one => one.balance_owed === 0);
    for (const one of [owing, clear]) {
      await type(line, 'Search by name or phone...', one?.phone ?? '');
      await press(line, one?.name ?? '');
      const amount = screen.getByLabelText('Amount (KSh) *').props.value;
      expect(amount).toBe(one?.balance_owed ? String(one.balance_owed) : '');
      await press(line, 'Change');
    }
    expect(line.to('/wisp/payment')).toEqual([]);
  });

  it('leaves the switch to the owner where the rules say so', async () => {
    const line = await open('billing-rules');
    await press(line, 'Auto-resume on payment');
    await press(line, 'Save Rules');
    const off = await suspended();
    const id = off?.id ?? 0;
    await wispPayment({ subscriber_id: id, amount: off?.balance_owed ?? 0, method: 'cash' });
    expect(await statusOf(id)).toBe('suspended_payment');
    await open('subscriber', line, { id });
    await press(line, 'Resume service');
    expect(await statusOf(id)).toBe('active');
  });
});

it('never puts an old rule back where the new one could not be read again', async () => {
  const line = await open('billing-rules');
  await type(line, 'Grace Period (days)', '7');
  Object.assign(line, { trouble: 'offline', troubled: '/wisp/config' });
  await press(line, 'Save Rules');
  screen.getByText('Billing rules updated');
  expect(screen.getByLabelText('Grace Period (days)').props.value).toBe('7');
});

describe('suspension', () => {
  const pay = ({ id = 0, amount_owed = 0 }: Partial<PastGrace> = {}) =>
    wispPayment({ subscriber_id: id, amount: amount_owed, method: 'mpesa' });

  it('never cuts off who has just paid, and does not claim it', async () => {
    const line = await open('suspend-list');
    const paid = (await wispSuspendList()).at(-1);
    await pay(paid);
    await press(line, 'Suspend');
    expect(line.to('/wisp/subscriber/suspend')).toHaveLength(1);
    expect(shown()).not.toContain('has been suspended');
    expect(await statusOf(paid?.id)).toBe('active');
    await press(line, 'OK');
    expect(shown()).not.toContain(paid?.name);

    const late = (await wispSuspendList()).at(-1);
    await press(line, 'Suspend');
    screen.getByText(`${late?.name} has been suspended`);
    expect(await statusOf(late?.id)).toBe('suspended_payment');
  });

  it('says how many before it runs, and drops ticks that are no longer listed', async () => {
    const line = await open('bulk-suspend');
    const [paid, ...late] = await wispSuspendList();
    for (const { name } of [paid, ...late].filter(one => one !== undefined))
      await press(line, new RegExp(`^${name}`));
    screen.getByText(`Suspend selected (${late.length + 1})`);
    await pay(paid);
    await act(readOpen);
    await press(line, `Suspend selected (${late.length})`);
    screen.getByText(`Suspend ${late.length} subscriber(s)?`);
    await press(line, 'Cancel');
    expect(line.to('/wisp/suspend/bulk')).toEqual([]);
    await press(line, `Suspend selected (${late.length})`);
    await press(line, 'Suspend');
    expect(line.to('/wisp/suspend/bulk')).toEqual([{ subscriber_ids: late.map(one => one.id) }]);
    expect(await wispSuspendList()).toEqual([]);
    screen.getByText(`${late.length} suspended`);
  });
});

describe('billing', () => {
  const at = (month: number, day: number) => {
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    jest.useFakeTimers({ now: new Date(2027, month - 1, day, 12), doNotFake: [...doNotFake] });
  };
  // The billing day is the 20th.
  beforeEach(() => at(1, 1));
  afterEach(() => void jest.useRealTimers());

  it('bills every day once, however late, also when the billing day moves', async () => {
    const line = await open('billing-rules');
    const bills = async () => {
      await wispInvoicesGenerate({});
      const { invoices } = await wispSubscriber({ id: 4 });
      return invoices.slice(0, -4).map(one => [one.period_start, one.period_end, one.total]);
    };
    expect(await bills()).toEqual([]);
    at(3, 27);
    await type(line, 'Billing Cycle Day (1-28)', '1');
    await press(line, 'Save Rules');
    const late = ['20 Jan 2027', '31 Mar 2027', Math.round(1500 * (12 / 31 + 2))];
    expect(await bills()).toEqual([late]);
    expect(await bills()).toEqual([late]);
    at(4, 1);
    expect(await bills()).toEqual([['1 Apr 2027', '30 Apr 2027', 1500], late]);
  });

  it('leaves out the days on which somebody was off', async () => {
    await open('subscribers');
    const { id = 0, balance_owed: amount = 0 } = (await suspended()) ?? {};
    at(3, 10);
    await wispPayment({ subscriber_id: id, amount, method: 'cash' });
    await wispInvoicesGenerate({});
    const { balance_owed, package_price } = await wispSubscriber({ id });
    expect(balance_owed).toBe(Math.round((package_price * 10) / 28));
  });

  it('ends with the last day of who leaves', async () => {
    const line = await open('installation-requests');
    const [job] = (await wispInstallations({ status: 'requested' })).installations;
    const id = job?.subscriber_id ?? 0;
    await press(line, 'Installed');
    await press(line, 'Yes');
    await open('subscriber', line, { id });
    await press(line, 'Terminate service');
    expect(await statusOf(id)).toBe('active');
    await press(line, 'Terminate');
    expect(await statusOf(id)).toBe('terminated');
    at(2, 20);
    await wispInvoicesGenerate({});
    const total = 3000 + Math.round(2500 / 31);
    const last = { period_start: '1 Jan 2027', period_end: '1 Jan 2027', total };
    expect((await wispSubscriber({ id })).invoices).toMatchObject([last]);
  });

  it('never charges later for what was free', async () => {
    const line = await open('generate-invoices');
    const before = (await wispSubscriber({ id: 4 })).total_billed ?? 0;
    const [home] = await wispPackages();
    if (!home) throw new Error('No package');
    await wispPackageSave({ ...home, monthly_price: 0 });
    at(2, 20);
    await wispInvoicesGenerate({});
    await press(line, "Generate this month's invoices");
    screen.getByText('0 new invoices');
    await wispPackageSave(home);
    at(3, 20);
    await press(line, "Generate this month's invoices");
    expect((await wispSubscriber({ id: 4 })).total_billed).toBe(before + home.monthly_price);
  });

  it('waits for the connection, also of who left before it and came back', async () => {
    const line = await open('subscribers');
    const { id = 0 } = (await wispSubscribers({})).find(one => !one.connection_date) ?? {};
    await open('subscriber', line, { id });
    await press(line, 'Terminate service');
    await press(line, 'Terminate');
    await press(line, 'Resume service');
    await wispInvoicesGenerate({});
    expect((await wispSubscriber({ id })).total_billed).toBe(0);
  });

  it('begins with the connection and its installation, and has a new package from the next invoice on', async () => {
    const line = await open('new-subscriber');
    await type(line, 'Name *', ' Ann Wairimu ');
    await type(line, 'Phone *', '0733 000 123');
    await press(line, 'Home 5, KSh 1,500/mo');
    await press(line, 'Save Subscriber');
    const [ann] = await wispSubscribers({ search: 'ann wairimu' });
    const id = ann?.id ?? 0;
    await open('generate-invoices', line);
    await press(line, "Generate this month's invoices");
    expect((await wispSubscriber({ id })).invoices).toEqual([]);
    const { installations } = await wispInstallations({ status: 'requested' });
    await wispInstalled({ id: installations.find(one => one.subscriber_id === id)?.id ?? 0 });
    for (const _ of 'ab') await press(line, "Generate this month's invoices");
    screen.getByText('0 new invoices');

    await open('package-change', line, { id });
    await press(line, 'Move to this package');
    await press(line, /^Confirm — move to/);
    const { invoices, balance_owed, package_price } = await wispSubscriber({ id });
    const total = 3000 + Math.round((1500 * 19) / 31);
    expect(invoices).toMatchObject([{ period_start: '1 Jan 2027', total }]);
    expect(balance_owed).toBe(total);
    expect(package_price).not.toBe(1500);
  });

  it('tells the same sums on every screen', async () => {
    const figures = await wispDashboard();
    const owed = (await wispArrears()).reduce((total, one) => total + one.amount_owed, 0);
    expect(owed).toBe(figures.outstanding);
    expect((await wispAging()).total).toBe(owed);
    expect(await wispCollectionRate()).toMatchObject({
      billed: figures.billed,
      collected: figures.collected,
    });
    expect((await wispPnl()).sales).toBe(figures.billed);
    expect((await wispSuspendList()).length).toBe(figures.past_grace_count);
    expect((await wispUpstream()).expected_monthly).toBe(figures.upstream_cost);
  });

  it.each(['0', '29', ''])('takes no cycle day "%s"', async day => {
    const line = await open('billing-rules');
    await type(line, 'Billing Cycle Day (1-28)', day);
    await press(line, 'Save Rules');
    screen.getByText('Billing cycle day must be 1-28');
    expect(line.to('/wisp/config/save')).toEqual([]);
  });
});
