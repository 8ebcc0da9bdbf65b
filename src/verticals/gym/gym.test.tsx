import { act, screen } from '@testing-library/react-native';
import { session } from '../../api/client';
import { addDays, money, sum, today } from '../../kit';
import { openScreen, press, settle, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import { gymMembers } from './calls';
import {
  gymCheckin,
  gymDashboard,
  gymInNow,
  gymMpesaStatus,
  gymMpesaStk,
  gymPay,
} from './desk/calls';
import { ENTRY, workOut } from './desk/payment';
import { gymMemberRenew } from './members/calls';
import { gymCollectionRate, gymMrr, gymProfit, gymShiftClose } from './money/calls';
import { gymPlanSave, gymRulesSave } from './setup/calls';

walk('gym', app.screens);

const open = (key: string, options = {}) => openScreen('gym', app.screens, key, options);

type Line = Awaited<ReturnType<typeof open>>['line'];

const member = async (name: string) => {
  const { members } = await gymMembers();
  const found = members.find(one => one.name === name);
  if (!found) throw new Error(`No member called ${name}`);
  return found;
};

describe('an M-Pesa request', () => {
  /** What is done every three seconds, while somebody is waited for. */
  let look: (() => void) | undefined;
  beforeEach(() => {
    const { setInterval: later, clearInterval: stop } = global;
    jest.spyOn(global, 'setInterval').mockImplementation(((run: () => void, ms: number) => {
      if (ms !== 3000) return later(run, ms);
      look = run;
      return 'looks';
    }) as never);
    jest.spyOn(global, 'clearInterval').mockImplementation(timer => {
      if ((timer as unknown) === 'looks') look = undefined;
      else stop(timer);
    });
  });
  afterEach(() => jest.restoreAllMocks());

  const looks = async (line: Line, times: number) => {
    for (let i = 0; i < times && look; i++) {
      await act(async () => look?.());
      await settle(line);
    }
  };
  const askFor = async (line: Line, name: string) => {
    await press(line, name);
    await press(line, /^Ask for KSh/);
  };
  const ask = async (name: string) => {
    const { line } = await open('take');
    const before = await member(name);
    await askFor(line, name);
    /** How many days the membership runs longer than before. */
    const more = async () => {
      const { days_until_expiry = 0 } = await member(name);
      return days_until_expiry - (before.days_until_expiry ?? 0);
    };
    return { line, more };
  };
  const paid = (line: Line) => line.to(gymPay.path);

  it('that is paid is recorded once, and runs on from the last day', async () => {
    const { line, more } = await ask('Ann Wairimu');
    screen.getByText('Waiting');
    expect(await more()).toBe(0);
    await looks(line, 9);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    screen.getByText('Paid');
    expect(await more()).toBeGreaterThanOrEqual(28);
    expect(paid(line)).toMatchObject([{ amount: 3500, mpesa_checkout_id: 'ws_CO_1001' }]);
  });

  it.each([
    ['Mercy Atieno', 2, 'Mercy Atieno did not pay', 'Did not pay'],
    ['Joseph Kiprop', 20, 'No answer from Joseph Kiprop yet', 'No answer'],
  ])('to %s ends after %i looks without a payment', async (name, times, said, state) => {
    const { line, more } = await ask(name);
    await looks(line, times - 1);
    screen.getByText('Waiting');
    await looks(line, 1);
    screen.getByText(said);
    screen.getByText(state);
    expect(look).toBeUndefined();
    expect(paid(line)).toEqual([]);
    expect(await more()).toBe(0);
  });

  it('that is paid after the wait is recorded at the next look', async () => {
    const { line, more } = await ask('Fatuma Ali');
    await looks(line, 20);
    await press(line, 'Check again');
    await looks(line, 5);
    screen.getByText('Fatuma Ali has paid KSh 2,500');
    expect(paid(line)).toHaveLength(1);
    expect(await more()).toBeGreaterThanOrEqual(28);
  });

  it('is not sent again to somebody who has paid the first one by now', async () => {
    const { line, more } = await ask('Fatuma Ali');
    await looks(line, 20);
    await askFor(line, 'Fatuma Ali');
    screen.getByText('Fatuma Ali has paid KSh 2,500');
    expect(line.to(gymMpesaStk.path)).toHaveLength(1);
    expect(paid(line)).toHaveLength(1);
    expect(await more()).toBeLessThanOrEqual(31);
  });

  it('that is sent again leaves the first one behind', async () => {
    const { line } = await ask('Joseph Kiprop');
    await looks(line, 20);
    await askFor(line, 'Joseph Kiprop');
    expect(line.to(gymMpesaStk.path)).toHaveLength(2);
    await press(line, 'Joseph Kiprop');
    await press(line, 'Already paid: record it');
    expect(paid(line)).toMatchObject([{ mpesa_checkout_id: 'ws_CO_1002' }]);
  });

  it('ends when its payment is recorded by hand', async () => {
    const { line, more } = await ask('Joseph Kiprop');
    await press(line, 'Joseph Kiprop');
    await press(line, 'Cash');
    await press(line, 'Record KSh 3,500');
    await looks(line, 1);
    expect(look).toBeUndefined();
    expect(screen.queryByText(/not recorded/)).toBeNull();
    expect(await more()).toBeLessThanOrEqual(31);
  });

  it('that is paid late counts beside another amount that was paid at the desk', async () => {
    const { line } = await ask('Fatuma Ali');
    await looks(line, 20);
    await press(line, 'Fatuma Ali');
    await type(line, 'Amount (KSh)', '1000');
    await press(line, '1st part');
    await press(line, 'Already paid: record it');
    expect(await member('Fatuma Ali')).toMatchObject({ balance: 1500 });
    await gymMpesaStatus({ checkout_request_id: 'ws_CO_1001' });
    await open('take', { line });
    await press(line, 'Record payment');
    expect(await member('Fatuma Ali')).toMatchObject({ balance: -1000 });
  });

  it('that is paid beside the cash stays as credit', async () => {
    const { line, more } = await ask('Ann Wairimu');
    await looks(line, 1);
    await press(line, 'Ann Wairimu');
    await press(line, 'Cash');
    await press(line, 'Record KSh 3,500');
    await looks(line, 1);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    expect(await more()).toBeLessThanOrEqual(31);
    expect(await member('Ann Wairimu')).toMatchObject({ balance: -3500 });
  });

  it('goes on while the desk looks at another screen', async () => {
    const { line, more } = await ask('Ann Wairimu');
    await press(line, 'Menu');
    await press(line, 'Lockers');
    await looks(line, 2);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    expect(await more()).toBeGreaterThanOrEqual(28);
  });

  it('is left alone once somebody else may be signed in', async () => {
    const { line } = await ask('Ann Wairimu');
    session.epoch += 1;
    await looks(line, 3);
    expect(look).toBeUndefined();
    expect(line.to(gymMpesaStatus.path)).toEqual([]);
  });

  it('counts once when nobody heard that it was recorded', async () => {
    const { line, more } = await ask('Ann Wairimu');
    await looks(line, 1);
    line.troubled = gymPay.path;
    line.trouble = 'offline';
    await looks(line, 1);
    screen.getByText('Ann Wairimu has paid, but it is not recorded');
    await press(line, 'OK');
    screen.getByText('Paid, not recorded');
    expect(await more()).toBe(0);
    line.trouble = undefined;
    await press(line, 'Record payment');
    await gymPay(paid(line)[0] as never);
    expect(await more()).toBeLessThanOrEqual(31);
    expect(await more()).toBeGreaterThanOrEqual(28);
  });
});

it('lets a member in at a tap, and an expired one only by the word of the desk', async () => {
  const { line } = await open('checkin');
  const { count } = await gymInNow();
  await type(line, 'Name, phone or member number', 'lucy');
  await press(line, 'Lucy Nekesa');
  screen.getByText(/^Lucy Nekesa is in · \d\d:\d\d$/);
  await gymMemberRenew({ member_id: (await member('Abdul Hassan')).id });
  await open('checkin', { line });
  await type(line, 'Name, phone or member number', 'Abdul');
  await press(line, 'Abdul Hassan');
  screen.getByText('KSh 3,500 is still owed.');
  await type(line, 'Name, phone or member number', 'GM-008');
  await press(line, 'Grace Akinyi');
  screen.getByText(/^The membership ended \d+ days ago$/);
  expect((await gymInNow()).count).toBe(count + 2);
  await press(line, 'Let in anyway');
  screen.getByText('Grace Akinyi is in · Override');
  expect((await gymInNow()).count).toBe(count + 3);
});

it('flags somebody whose days ran out since the list was read', async () => {
  const { line } = await open('lockers');
  await gymRulesSave({ grace_days: 60 });
  await open('checkin', { line });
  await gymRulesSave({ grace_days: 0 });
  await type(line, 'Name, phone or member number', 'Grace');
  let answer = () => {};
  line.held = new Promise<void>(resolve => {
    answer = resolve;
  });
  await press(line, 'Grace Akinyi');
  await press(line, 'Peter Ochieng');
  line.held = undefined;
  answer();
  await settle(line);
  // One after the other: nobody walks in because the next one was quick.
  const ended = () => screen.getByText(/^The membership ended \d+ days ago$/).props.children;
  const first = ended();
  await press(line, 'Let in anyway');
  expect(ended()).not.toBe(first);
  await press(line, 'Let in anyway');
  expect(line.to(gymCheckin.path).filter(({ override }) => override)).toEqual([
    { member_id: 8, override: true },
    { member_id: 5, override: true },
  ]);
});

it('counts every shilling of the desk the same on all screens', async () => {
  const { line } = await open('take');
  const sums = async () => {
    const [shift, now, profit] = await Promise.all([
      gymShiftClose(),
      gymDashboard(),
      gymProfit({ period: 'month' }),
    ]);
    return [shift.grand_total, now.mtd_revenue, profit.total_sales, shift.cash_total];
  };
  const before = await sums();
  await press(line, 'Ann Wairimu');
  await press(line, 'Two ways');
  await type(line, 'Amount (KSh)', '3,000');
  screen.getByText('KSh 3,500 is the price of Monthly');
  screen.getByText('KSh 500 too little?');
  await type(line, 'First amount', '1,000');
  screen.getByText('KSh 2,000 still to divide');
  expect(screen.getByLabelText('Record KSh 3,000')).toBeDisabled();
  await type(line, 'Second amount', '2000');
  await press(line, 'Record KSh 3,000');
  screen.getByText('Payment recorded');

  await open('daypass', { line });
  await type(line, 'Guest name', 'Moses');
  await press(line, 'Issue pass · KSh 300');
  await open('retail', { line });
  await press(line, 'Sell');
  await type(line, 'Quantity', '2');
  await press(line, 'Confirm sale');
  const more = (await sums()).map((amount, i) => amount - (before[i] ?? 0));
  const sold = 3000 + 300 + 2 * 650;
  expect(more).toEqual([sold, sold, sold, sold - 2000]);

  await open('refunds', { line });
  await press(line, 'Ann Wairimu');
  await type(line, 'Amount (KSh)', '800');
  await press(line, 'Record refund');
  await press(line, 'Record refund');
  const left = (await sums()).map((amount, i) => amount - (before[i] ?? 0));
  expect(left).toEqual(more.map(amount => amount - 800));
});

it('takes a renewal given ahead once: the payment settles it and adds nothing', async () => {
  const { line } = await open('renewals');
  const [due] = (await gymMembers()).members.filter(({ status }) => status === 'due');
  if (!due) throw new Error('Nobody is due');
  await press(line, 'Renew');
  const renewed = (await gymMembers()).members.filter(({ balance }) => balance);
  expect(renewed).toHaveLength(1);
  const { id, name = '', balance = 0, expiry_date } = renewed[0] ?? {};
  expect(expiry_date && expiry_date > addDays(today(), 20)).toBe(true);
  await open('take', { line, params: { member: id } });
  await press(line, 'Cash');
  await press(line, `Record ${money(balance)}`);
  expect(await member(name)).toMatchObject({ balance: 0, expiry_date });
});

it.each([
  ['all that is due', 0, {}, undefined],
  ['less than the price', 0, { amount: '3,000' }, 'KSh 500 too little?'],
  ['a first part', 0, { amount: '3,000', instalment: 1 }, undefined],
  ['a part of a debt', 2000, { amount: '500' }, undefined],
  ['more than a debt', 2000, { amount: '3,500' }, 'KSh 1,500 too much?'],
])('%s: is it a slip?', (_, balance, typed, question) => {
  const plan = { id: 1, name: 'Monthly', duration_months: 1, price: 3500 };
  const { doubt } = workOut({ ...ENTRY, ...typed }, { id: 1, name: 'Ann', balance }, plan);
  expect(doubt?.title).toBe(question);
});

describe('a payment', () => {
  const choose = async (line: Line, name: string) => {
    await type(line, 'Name, phone or member number', name);
    await press(line, name);
  };

  it('above what is owed buys no month, and pays for the next one that is chosen', async () => {
    const { line } = await open('take');
    const { id } = await member('Abdul Hassan');
    const { new_expiry_date: expiry_date = '' } = await gymMemberRenew({ member_id: id });
    await open('take', { line });
    await choose(line, 'Abdul Hassan');
    await press(line, 'Cash');
    await type(line, 'Amount (KSh)', '7,000');
    screen.getByText('KSh 3,500 too much?');
    await press(line, 'Record KSh 7,000');
    screen.getByText('Paid ahead');
    expect(await member('Abdul Hassan')).toMatchObject({ expiry_date, balance: -3500 });
    const { grand_total } = await gymShiftClose();
    await choose(line, 'Abdul Hassan');
    await press(line, 'Renew without a payment');
    const renewed = await member('Abdul Hassan');
    expect(renewed.balance).toBe(0);
    expect(String(renewed.expiry_date) > addDays(expiry_date, 27)).toBe(true);
    expect((await gymShiftClose()).grand_total).toBe(grand_total);
  });

  it('that is slow leaves the next member chosen', async () => {
    const { line } = await open('take');
    await press(line, 'Ann Wairimu');
    await press(line, 'Cash');
    let answer = () => {};
    line.held = new Promise<void>(resolve => {
      answer = resolve;
    });
    await press(line, 'Record KSh 3,500');
    await press(line, 'Change');
    await press(line, 'Fatuma Ali');
    answer();
    await settle(line);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    screen.getByText('Ask for KSh 2,500 on the phone');
  });

  it('that settles a debt says so, also when the list can not be read again', async () => {
    const { line } = await open('take');
    const { id } = await member('Ann Wairimu');
    await gymMemberRenew({ member_id: id });
    await open('take', { line, params: { member: id } });
    await press(line, 'Cash');
    line.troubled = gymMembers.path;
    line.trouble = 'offline';
    await press(line, 'Record KSh 3,500');
    screen.getByText('Payment recorded');
    expect(screen.queryByText('Still owed')).toBeNull();
  });

  it('that another desk has taken since is turned down', async () => {
    const { line } = await open('take');
    await type(line, 'Name, phone or member number', '0700 200 119');
    await press(line, 'Tom Mutiso');
    await press(line, 'Cash');
    const { id: member_id, expiry_date } = await member('Tom Mutiso');
    const other = {
      member_id,
      expiry_date,
      plan_id: 1,
      amount: 3500,
      payment_method: 'cash',
    } as const;
    await gymPay(other);
    const { grand_total } = await gymShiftClose();
    await press(line, 'Record KSh 3,500');
    screen.getByText('Tom Mutiso has paid or was renewed since. Look at it again.');
    expect((await gymShiftClose()).grand_total).toBe(grand_total);
  });

  it('that is refunded takes its month back, and no more than it can go back', async () => {
    const { line } = await open('refunds');
    const { id: member_id, expiry_date, balance } = await member('Kevin Barasa');
    const plan_id = 1;
    await gymPay({
      member_id,
      expiry_date,
      balance,
      plan_id,
      amount: 3500,
      payment_method: 'cash',
    });
    const rate = async () => (await gymCollectionRate({ months: 6 })).bars;
    const refund = async (amount: string) => {
      await type(line, 'Amount (KSh)', amount);
      await press(line, 'Record refund');
      await press(line, 'Record refund');
    };
    await type(line, 'Search', 'Kevin');
    await press(line, 'Kevin Barasa');
    await refund('35000');
    screen.getByText('Only KSh 7,000 can go back to Kevin Barasa');
    await press(line, 'OK');
    const before = await rate();
    await refund('3500');
    expect(await member('Kevin Barasa')).toMatchObject({ expiry_date, balance: 0 });
    const [was, is] = [before, await rate()].map(bars => sum(bars, one => one.collected));
    expect(Number(was) - Number(is)).toBe(3500);
  });
});

it('counts a first payment once when its answer was lost', async () => {
  const { line } = await open('enroll');
  await type(line, 'Name', 'Wema Naliaka');
  await type(line, 'Phone', '0700 555 111');
  await press(line, 'Monthly, KSh 3,500');
  const { grand_total } = await gymShiftClose();
  let lost = 0;
  Object.defineProperty(line, 'deaf', {
    get: () => line.sent.at(-1)?.path === gymPay.path && !lost++,
  });
  await press(line, 'Enrol and take the payment');
  screen.getByText(/the payment may have arrived/);
  await press(line, 'OK');
  expect((await gymShiftClose()).grand_total).toBe(grand_total + 3500);
});

it('takes the payment for a renewal in a business with several kinds, too', async () => {
  const { line } = await openScreen('mall', app.screens, 'members');
  await press(line, 'Renew');
  const [{ name = '', balance = 0 } = {}] = (await gymMembers()).members.filter(one => one.balance);
  await press(line, 'Take the payment');
  await press(line, 'Cash');
  await press(line, `Record ${money(balance)}`);
  expect(await member(name)).toMatchObject({ balance: 0 });
});

it('counts a new price for renewals only', async () => {
  await open('manage-plans');
  const { total_mrr } = await gymMrr();
  await gymPlanSave({ id: 1, name: 'Monthly', duration_months: 1, price: 4000 });
  expect((await gymMrr()).total_mrr).toBe(total_mrr);
  await gymMemberRenew({ member_id: (await member('Tom Mutiso')).id });
  expect((await gymMrr()).total_mrr).toBe(total_mrr + 4000);
});

it('enrols a member once, also when the first payment fails', async () => {
  const { line } = await open('enroll');
  await type(line, 'Name', 'Wema Naliaka');
  await type(line, 'Phone', '0700 555 111');
  await press(line, 'Monthly, KSh 3,500');
  line.troubled = gymPay.path;
  line.trouble = 'refusal';
  await press(line, 'Enrol and take the payment');
  line.trouble = undefined;
  await press(line, 'OK');
  // The payment form stands ready for her.
  await press(line, 'Cash');
  await press(line, 'Record KSh 3,500');
  expect(await member('Wema Naliaka')).toMatchObject({ status: 'active', balance: 0 });
});

it('names the year that a long membership runs to', async () => {
  const { line } = await open('take');
  await press(line, 'Daniel Muli');
  await press(line, 'Cash');
  await press(line, 'Record KSh 34,000');
  const { expiry_date = '' } = await member('Daniel Muli');
  expect(expiry_date > addDays(today(), 366)).toBe(true);
  expect(screen.getAllByText(new RegExp(expiry_date.slice(0, 4)))).not.toHaveLength(0);
});

it('keeps the rest of a first payment owed', async () => {
  const { line } = await open('enroll');
  await type(line, 'Name', 'Wema Naliaka');
  await type(line, 'Phone', '0700 555 111');
  await press(line, 'Monthly, KSh 3,500');
  await type(line, 'First payment (KSh)', '1,500');
  screen.getByText(/KSh 2,000 stays owed/);
  await press(line, 'Enrol and take the payment');
  expect(await member('Wema Naliaka')).toMatchObject({ status: 'active', balance: 2000 });
});
