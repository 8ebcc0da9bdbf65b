/*
 * Plays through the gym screens as the desk would, by pressing and typing, and then checks both
 * what is shown and what was sent. The line returned by open carries the requests of a test;
 * handing it to a second open continues with the same state. Through it a test can hold answers
 * back or make a path fail. The M-Pesa tests replace the three-second timer, so that looks happen
 * when a test asks for them. The last test resets the modules and therefore has to stay last.
 */
import { act, screen } from '@testing-library/react-native';
import { session } from '../../api/client';
import { addDays, today } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import { gymMembers } from './calls';
import {
  gymCheckin,
  gymDashboard,
  gymInNow,
  gymMemberSave,
  gymMpesaStatus,
  gymMpesaStk,
  gymPay,
} from './desk/calls';
import { gymDue, gymMemberRenew } from './members/calls';
import { gymMrr, gymProfit, gymShiftClose } from './money/calls';
import { gymPlanSave, gymRulesSave } from './setup/calls';

walk('gym', app.screens);

/**
 * Options such as line and person pass through: the first continues an earlier line, the second
 * opens the screen as somebody else.
 */
const open = (key: string, options = {}) => openScreen('gym', app.screens, key, options);

type Line = Awaited<ReturnType<typeof open>>['line'];

/**
 * Asks anew at each call, so it shows what was recorded up to now. An unknown name throws here and
 * does not surface later as a puzzling undefined.
 */
const member = async (name: string) => {
  const { members } = await gymMembers();
  const found = members.find(one => one.name === name);
  if (!found) throw new Error(`No member called ${name}`);
  return found;
};

// These tests share one variable, look: it holds the polling step while a request is waited for
// and is undefined once the wait has ended.
describe('an M-Pesa request', () => {
  /** What is done every three seconds, while somebody is waited for. */
  let look: (() => void) | undefined;
  beforeEach(() => {
    // The real functions must be taken before the spies are set, or the spies would call
    // themselves.
    const { setInterval: later, clearInterval: stop } = global;
    jest.spyOn(global, 'setInterval').mockImplementation(((run: () => void, ms: number) => {
      // Other intervals, such as the half-minute reload of the floor list, run as usual.
      if (ms !== 3000) return later(run, ms);
      look = run;
      // A handle that no real timer has, by which clearInterval below knows this one.
      return 'looks';
    }) as never);
    jest.spyOn(global, 'clearInterval').mockImplementation(timer => {
      // Stopping the polling empties look, so a test can check that the wait has really ended.
      if ((timer as unknown) === 'looks') look = undefined;
      else stop(timer);
    });
  });
  // Puts the real timers back for the tests after this group.
  afterEach(() => jest.restoreAllMocks());

  const looks = async (line: Line, times: number) => {
    // Does at most so many looks and stops early when the wait ends, so a count above what is
    // needed does no harm.
    for (let i = 0; i < times && look; i++) {
      await act(async () => look?.());
      await settle(line);
    }
  };
  // The button is found by its beginning only, because the amount in it differs from member to
  // member.
  const askFor = async (line: Line, name: string, amount?: string) => {
    await press(line, name);
    if (amount) await type(line, 'Amount (KSh)', amount);
    await press(line, /^Ask for KSh/);
  };
  const ask = async (name: string, amount?: string) => {
    const { line } = await open('take');
    // Read before the request goes out; more measures the days against it.
    const before = await member(name);
    await askFor(line, name, amount);
    /** How many days the membership runs longer than before. */
    const more = async () => {
      const { days_until_expiry = 0 } = await member(name);
      // Missing days count as 0 on both sides, so a member without an end date does not give NaN.
      return days_until_expiry - (before.days_until_expiry ?? 0);
    };
    return { line, more };
  };
  // The bodies sent to record a payment, failed attempts included.
  const paid = (line: Line) => line.to(gymPay.path);

  it('that is paid is recorded once, and runs on from the last day', async () => {
    const { line, more } = await ask('Ann Wairimu');
    screen.getByText('Waiting');
    expect(await more()).toBe(0);
    // More looks than needed, to show that the rest do not record it a second time.
    await looks(line, 9);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    expect(screen.queryByText('Waiting')).toBeNull();
    // A month adds 28 to 31 days, so the lower bound holds whatever the date of the run.
    expect(await more()).toBeGreaterThanOrEqual(28);
    // An array of one also demands that exactly one payment was sent.
    expect(paid(line)).toMatchObject([{ amount: 3500, mpesa_checkout_id: 'ws_CO_1001' }]);
  });

  it('that is paid while the desk looks on leaves nothing to record once more', async () => {
    const { line } = await ask('Ann Wairimu');
    await press(line, 'Ann Wairimu');
    // While the wait lasts, the form offers to record only after a method other than M-Pesa is
    // chosen.
    await press(line, 'Cash');
    await looks(line, 2);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    // The payment that came in has cleared the form, so the same money can not be taken once more.
    expect(screen.queryByText('Record KSh 3,500')).toBeNull();
  });

  it.each([
    ['Mercy Atieno', 2, 'Mercy Atieno did not pay', 'Did not pay'],
    ['Joseph Kiprop', 20, 'No answer from Joseph Kiprop yet', 'No answer'],
  ])('to %s ends after %i looks without a payment', async (name, times, said, stays) => {
    const { line, more } = await ask(name);
    // One look short of the end it must still be waiting; the next look then has to bring the
    // result.
    await looks(line, times - 1);
    screen.getByText('Waiting');
    await looks(line, 1);
    screen.getByText(said);
    screen.getByText(stays);
    expect(look).toBeUndefined();
    expect(await more()).toBe(0);
    // Whoever shows the message of M-Pesa after all has paid this very request.
    await press(line, name);
    await press(line, /^Already paid/);
    // The first payment recorded by hand names the request it belongs to.
    expect(paid(line)).toMatchObject([{ mpesa_checkout_id: 'ws_CO_1001' }]);
    await press(line, name);
    await press(line, /^Already paid/);
    // The request is used up by the first payment, so a second one must not carry its id.
    expect(paid(line)[1]).not.toHaveProperty('mpesa_checkout_id');
  });

  it('that is paid after the wait is recorded at the next look', async () => {
    const { line, more } = await ask('Fatuma Ali');
    // Twenty looks use up the whole wait, after which the row offers to check again.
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
    // The second press finds that the first request was paid and records it, and no second request
    // goes out.
    expect(line.to(gymMpesaStk.path)).toHaveLength(1);
    expect(paid(line)).toHaveLength(1);
    // One month adds at most 31 days; a payment counted twice would go beyond that.
    expect(await more()).toBeLessThanOrEqual(31);
  });

  it.each(['Fatuma Ali', 'Mercy Atieno'])(
    'that %s did not pay stands in the form, and what the desk types instead is recorded',
    async name => {
      const { line } = await ask(name, '1,200');
      // Enough for both outcomes: one member is still without an answer after twenty looks, the
      // other has refused after two.
      await looks(line, 20);
      await press(line, name);
      screen.getByText('Already paid: record KSh 1,200');
      // The amount comes back from the earlier request, without the comma it was typed with.
      screen.getByDisplayValue('1200');
      await type(line, 'Amount (KSh)', '1,000');
      await press(line, 'Already paid: record KSh 1,000');
      // What is typed replaces the amount but leaves the link to the request in place.
      expect(paid(line)).toMatchObject([{ amount: 1000, mpesa_checkout_id: 'ws_CO_1001' }]);
    },
  );

  it('of a month ago does not pay for this month', async () => {
    const { line } = await ask('Fatuma Ali');
    await looks(line, 20);
    // These stay as they are, so that waiting still works and the spies on the intervals are not
    // replaced; the date is what has to move.
    const real = ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] as const;
    // 31 days of 86,400,000 ms each, so the first request is older than a month.
    jest.useFakeTimers({
      now: Date.now() + 31 * 86_400_000,
      doNotFake: [...real, 'setImmediate', 'performance'],
    });
    try {
      await open('take', { line });
      await askFor(line, 'Fatuma Ali');
      // The old request is not taken for this month's: a new one goes out, and nothing has been
      // recorded so far.
      expect(line.to(gymMpesaStk.path)).toHaveLength(2);
      expect(paid(line)).toEqual([]);
      await looks(line, 20);
      await press(line, 'Fatuma Ali');
      await press(line, /^Already paid/);
    } finally {
      // In finally, so that a failed check does not leave the later tests a month ahead.
      jest.useRealTimers();
    }
    // The payment names the second request and not the one from a month ago.
    expect(paid(line)).toMatchObject([{ mpesa_checkout_id: 'ws_CO_1002' }]);
  });

  it('that is sent again leaves the first one behind, also where they pay at the desk after all', async () => {
    const { line } = await ask('Joseph Kiprop');
    await looks(line, 20);
    await askFor(line, 'Joseph Kiprop');
    expect(line.to(gymMpesaStk.path)).toHaveLength(2);
    await looks(line, 20);
    await press(line, 'Joseph Kiprop');
    await press(line, 'Cash');
    await press(line, 'Record KSh 3,500');
    // Cash taken after the wait still carries an id, and it is that of the latest request.
    expect(paid(line)).toMatchObject([{ mpesa_checkout_id: 'ws_CO_1002' }]);
  });

  it('leaves the money to itself while it waits, and is forgotten once there is cash', async () => {
    const { line, more } = await ask('Joseph Kiprop');
    await press(line, 'Joseph Kiprop');
    // While the phone is being waited for, the form can neither ask again nor record by M-Pesa.
    expect(screen.getByLabelText('Waiting for Joseph Kiprop')).toBeDisabled();
    expect(screen.queryByText(/^Already paid/)).toBeNull();
    await press(line, 'Cash');
    await press(line, 'Record KSh 3,500');
    await looks(line, 20);
    expect(screen.queryByText(/not recorded/)).toBeNull();
    // Only the cash counts: one month and not two.
    expect(await more()).toBeLessThanOrEqual(31);
  });

  it('that is paid beside the cash is recorded, too', async () => {
    const { line } = await ask('Ann Wairimu');
    await press(line, 'Ann Wairimu');
    await press(line, 'Cash');
    await press(line, 'Record KSh 3,500');
    await looks(line, 2);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    // Cash recorded during a wait does not end the wait, so money that then arrives by phone is a
    // second payment.
    expect(paid(line)).toHaveLength(2);
  });

  it('whose answer got lost is recorded without a question once they have paid', async () => {
    const { line } = await open('take');
    // The request goes out, but its answer does not come back, so the desk can not know whether it
    // arrived.
    line.deaf = true;
    await askFor(line, 'Ann Wairimu');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, /^Already paid/);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    // The request had arrived and was paid, so recording needs no second press and happens once.
    expect(paid(line)).toHaveLength(1);
  });

  it('whose payment may have reached the records says so, and asks before it goes there again', async () => {
    const { line } = await ask('Ann Wairimu');
    // Set after the request has gone out, so that only the recording of the payment fails.
    line.troubled = gymPay.path;
    line.trouble = 'offline';
    await looks(line, 2);
    screen.getByText('Ann Wairimu has paid, and it may be recorded');
    await press(line, 'OK');
    screen.getByText('Paid, may be recorded');
    await press(line, 'Ann Wairimu');
    await press(line, /^Already paid/);
    await press(line, 'Not yet');
    // Declining the question sends nothing, so the one attempt from before remains the only one.
    expect(paid(line)).toHaveLength(1);
    await press(line, 'Change');
    // The desk settles it by hand, which takes the request off the list without another payment.
    await press(line, 'It is recorded');
    expect(screen.queryByText('Paid, may be recorded')).toBeNull();
  });

  it('goes on while the desk looks at another screen', async () => {
    const { line, more } = await ask('Ann Wairimu');
    // Leaves the payment screen altogether, to show that the polling does not depend on it.
    await press(line, 'Menu');
    await press(line, 'Lockers');
    await looks(line, 2);
    screen.getByText('Ann Wairimu has paid KSh 3,500');
    expect(await more()).toBeGreaterThanOrEqual(28);
  });

  it('is left alone once somebody else may be signed in', async () => {
    const { line } = await ask('Ann Wairimu');
    // A changed epoch tells that the session may belong to somebody else.
    session.epoch += 1;
    await looks(line, 3);
    expect(look).toBeUndefined();
    // The polling stops before it asks even once for the status.
    expect(line.to(gymMpesaStatus.path)).toEqual([]);
  });

  it('whose money can not be recorded is left to the desk', async () => {
    const { line, more } = await ask('Ann Wairimu', '1,200');
    // The first look still finds them undecided. The trouble is set after it, so the second look
    // finds the money but can not record it.
    await looks(line, 1);
    line.troubled = gymPay.path;
    line.trouble = 'refusal';
    await looks(line, 1);
    screen.getByText('Ann Wairimu has paid, but it is not recorded');
    await press(line, 'OK');
    screen.getByText('Paid, not recorded');
    expect(await more()).toBe(0);
    line.trouble = undefined;
    await press(line, 'Ann Wairimu');
    // They have paid, so asking them again is not offered.
    expect(screen.queryByText(/^Ask for/)).toBeNull();
    await press(line, 'Already paid: record KSh 1,200');
    // The refused attempt is in the list too, so the last one is checked.
    expect(paid(line).at(-1)).toMatchObject({ amount: 1200, mpesa_checkout_id: 'ws_CO_1001' });
    expect(screen.queryByText('Paid, not recorded')).toBeNull();
  });
});

it('lets a member in at a tap, and an expired one only by the word of the desk', async () => {
  const { line } = await open('checkin');
  const { count } = await gymInNow();
  await type(line, 'Name or phone', 'lucy');
  await press(line, 'Lucy Nekesa');
  screen.getByText(/^Lucy Nekesa is in · \d\d:\d\d$/);
  await type(line, 'Name or phone', 'Grace');
  await press(line, 'Grace Akinyi');
  screen.getByText(/^The membership ended \d+ days ago$/);
  // Only the first member counts so far: the expired one is held at the question.
  expect((await gymInNow()).count).toBe(count + 1);
  await press(line, 'Let in anyway');
  screen.getByText('Grace Akinyi is in · Override');
  expect((await gymInNow()).count).toBe(count + 2);
});

it('flags somebody whose days ran out since the list was read', async () => {
  const { line } = await open('lockers');
  // With 60 days of grace the list is read while the two still count as members; the rule changes
  // only after that, so the screen holds an outdated list.
  await gymRulesSave({ grace_days: 60 });
  await open('checkin', { line });
  await gymRulesSave({ grace_days: 0 });
  await type(line, 'Name or phone', 'Grace');
  // Holds both answers back, so that two check-ins are on their way together.
  const answer = hold(line);
  await press(line, 'Grace Akinyi');
  await press(line, 'Peter Ochieng');
  screen.getByText('Checking in Peter Ochieng, Grace Akinyi...');
  line.held = undefined;
  answer();
  await settle(line);
  // One after the other: nobody walks in because the next one was quick.
  const ended = () => screen.getByText(/^The membership ended \d+ days ago$/).props.children;
  const first = ended();
  await press(line, 'Let in anyway');
  // The number of days in the text tells the two questions apart; a different text means that the
  // second has taken its place.
  expect(ended()).not.toBe(first);
  await press(line, 'Let in anyway');
  // Keeps only what was sent with an override: exactly one for each of the two.
  expect(line.to(gymCheckin.path).filter(({ override }) => override)).toEqual([
    { member_id: 8, override: true },
    { member_id: 5, override: true },
  ]);
});

it('lets in who has renewed at another phone since the list was read', async () => {
  const { line } = await open('checkin');
  // Renewed by a direct call, so the open screen still holds the old end date.
  await gymMemberRenew({ member_id: (await member('Grace Akinyi')).id });
  // The first tap stops her, until the list is read again.
  for (const name of ['Grace Akinyi', 'Grace Akinyi']) {
    await type(line, 'Name or phone', 'Grace');
    await press(line, name);
  }
  screen.getByText(/^Grace Akinyi is in · \d\d:\d\d$/);
});

it('counts every shilling of the desk the same on all screens', async () => {
  const { line } = await open('take');
  // The same money from three reports, and the cash by itself as fourth figure. The checks below
  // compare differences, so the sample data may hold other payments.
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
  await type(line, 'First amount', '1,000');
  // 3,000 less the first part of 1,000.
  screen.getByText('KSh 2,000 still to divide');
  await press(line, 'Record KSh 3,000');
  screen.getByText('The two parts must make up the amount');
  // The unfinished split was sent and refused, so the message comes from the answer, and the
  // refused amounts must not turn up in the sums.
  expect(line.to(gymPay.path)).toMatchObject([{ split_amount_1: 1000, split_amount_2: 0 }]);
  await press(line, 'OK');
  await type(line, 'Second amount', '2000');
  await press(line, 'Record KSh 3,000');
  screen.getByText('Ann Wairimu has paid KSh 3,000');

  await open('daypass', { line });
  await type(line, 'Guest name', 'Moses');
  await press(line, 'Issue pass · KSh 300');
  await open('retail', { line });
  await press(line, 'Sell');
  await type(line, 'Quantity', '2');
  await press(line, 'Confirm sale');
  const more = (await sums()).map((amount, i) => amount - (before[i] ?? 0));
  // The payment, the day pass and two products at 650 make 4,600.
  const sold = 3000 + 300 + 2 * 650;
  // The second part of 2,000 was not cash, so the drawer grows by 2,600 and the other three by
  // 4,600.
  expect(more).toEqual([sold, sold, sold, sold - 2000]);

  await open('refunds', { line });
  await press(line, 'Ann Wairimu');
  await type(line, 'Amount (KSh)', '800');
  await press(line, 'Record refund');
  const left = (await sums()).map((amount, i) => amount - (before[i] ?? 0));
  // The refund of 800 lowers all four, the cash included: 3,800 three times and 1,800.
  expect(left).toEqual(more.map(amount => amount - 800));
});

it('shows an attendant the drawer that they counted, and nobody else’s', async () => {
  const { line } = await open('shifts', { person: 3 });
  await press(line, '+ Hand over');
  // An attendant gets no field for somebody else's name, and typing into it therefore has to fail.
  await expect(type(line, 'Who counted', 'Kevin')).rejects.toThrow('No field');
  await press(line, 'Morning');
  await type(line, 'Float at the start (KSh)', '0');
  await type(line, 'Cash counted (KSh)', '4,520');
  await press(line, 'Save shift');
  screen.getByText('KSh 4,520');
  await open('shifts', { line, person: 4 });
  screen.getByText('No handovers under your name today');
  // The handover is hidden from the other attendant only; this person sees it.
  await open('shifts', { line, person: 2 });
  screen.getByText('KSh 4,520');
});

it('renews a membership once: nothing is left to press', async () => {
  const { line } = await open('renewals');
  const names = (await gymDue()).members.map(one => one.name);
  // The second in the list, so that there is a neighbour on both sides to check the order by.
  const name = names[1] ?? '';
  await press(line, `Renew, ${name}`);
  // Nobody else stands under the finger.
  expect(shown()).toMatch(
    new RegExp(`${names.slice(0, 2).join('.*')}.*Renewed ✓.*${names[2]}`, 's'),
  );
  expect(screen.queryByLabelText(`Renew, ${name}`)).toBeNull();
  // Dates written year first compare correctly as text. Even the shortest month reaches beyond 27
  // days.
  expect(String((await member(name)).expiry_date) > addDays(today(), 27)).toBe(true);
});

it('leaves the next member chosen when a payment is slow', async () => {
  const { line } = await open('take');
  await press(line, 'Ann Wairimu');
  await press(line, 'Cash');
  // Keeps the payment on its way while the desk turns to the next member.
  const answer = hold(line);
  await press(line, 'Record KSh 3,500');
  await press(line, 'Change');
  await press(line, 'Fatuma Ali');
  answer();
  await settle(line);
  screen.getByText('Ann Wairimu has paid KSh 3,500');
  // The late answer gives its message but leaves the form of the member chosen meanwhile alone.
  screen.getByText('Ask for KSh 2,500 on the phone');
});

it('asks before a payment that may have arrived goes in again in another way', async () => {
  const { line } = await open('take');
  await press(line, 'Ann Wairimu');
  await press(line, 'Cash');
  line.troubled = gymPay.path;
  line.trouble = 'offline';
  await press(line, 'Record KSh 3,500');
  // The line works again, so only the question stands between the desk and a second payment.
  line.trouble = undefined;
  await press(line, 'OK');
  await press(line, 'Change');
  await press(line, 'Ann Wairimu');
  await press(line, 'Card');
  await press(line, 'Record KSh 3,500');
  await press(line, 'Not yet');
  // Another method does not get round the question: the payment by card is not sent.
  expect(line.to(gymPay.path)).toHaveLength(1);
});

it('offers nobody else for a class while the first one is being booked', async () => {
  const { line } = await open('classes');
  await press(line, 'Yoga');
  await press(line, 'Book member');
  await type(line, 'Search member...', 'Tom');
  await wait(line, 450);
  const answer = hold(line);
  await press(line, 'Tom Mutiso');
  // While the booking is on its way the search result is gone, so a second press can not book
  // somebody else.
  expect(screen.queryByText('Tom Mutiso')).toBeNull();
  line.held = undefined;
  answer();
  await settle(line);
  screen.getByLabelText('Cancel, Tom Mutiso');
});

it('counts a new price for renewals only', async () => {
  await open('manage-plans');
  const { total_mrr } = await gymMrr();
  await gymPlanSave({ id: 1, name: 'Monthly', duration_months: 1, price: 4000 });
  // Members go on counting at the price they renewed at, so the new price alone changes nothing.
  expect((await gymMrr()).total_mrr).toBe(total_mrr);
  await gymMemberRenew({ member_id: (await member('Tom Mutiso')).id });
  // It grows by the full 4,000, so this member added nothing to the total before renewing.
  expect((await gymMrr()).total_mrr).toBe(total_mrr + 4000);
});

it('enrols a member once, also when the first payment fails', async () => {
  const { line } = await open('enroll');
  await type(line, 'Name', 'Wema Naliaka');
  await type(line, 'Phone', '0700 555 111');
  await press(line, 'Monthly, KSh 3,500');
  await type(line, 'First payment (KSh)', '1,500');
  line.troubled = gymPay.path;
  // A refusal is a clear no, so the form may hold the payment out again; compare the next test,
  // where the outcome is unknown.
  line.trouble = 'refusal';
  await press(line, 'Enrol and take the payment');
  screen.getByText(/^Member enrolled but payment failed/);
  line.trouble = undefined;
  await press(line, 'OK');
  // The payment form stands ready for her.
  await press(line, 'Record KSh 1,500');
  expect(await member('Wema Naliaka')).toMatchObject({ status: 'active' });
  // The next one pays as everybody does.
  await press(line, 'Ann Wairimu');
  // The amount and method kept from the enrolment do not carry over to another member.
  screen.getByText('Ask for KSh 3,500 on the phone');
  // Taking the payment afterwards did not enrol her a second time.
  expect(line.to(gymMemberSave.path)).toHaveLength(1);
});

it('does not hold out a first payment again that may have arrived', async () => {
  const { line } = await open('enroll');
  await type(line, 'Name', 'Wema Naliaka');
  await press(line, 'Monthly, KSh 3,500');
  line.troubled = gymPay.path;
  line.trouble = 'offline';
  await press(line, 'Enrol and take the payment');
  screen.getByText(/the payment may have arrived/);
  line.trouble = undefined;
  await press(line, 'OK');
  // It leads to the list of members and not to a payment form, as a second press might take the
  // money twice.
  expect(shown()).toMatch(/Members.*Wema Naliaka/s);
});

it('names the year that a long membership runs to', async () => {
  const { line } = await open('take');
  await press(line, 'Daniel Muli');
  await press(line, 'Cash');
  await press(line, 'Record KSh 34,000');
  const { expiry_date = '' } = await member('Daniel Muli');
  // More than 366 days ahead, so the end lies in a later year and a date without its year would
  // mislead.
  expect(expiry_date > addDays(today(), 366)).toBe(true);
  screen.getByText(new RegExp(`Runs to .*${expiry_date.slice(0, 4)}`));
});

// The last one here: it leaves nothing in memory.
it('still knows of an M-Pesa request after the phone has closed the app', async () => {
  const { line } = await open('take');
  // The polling step is dropped, so the request is still undecided when the app closes.
  jest.spyOn(global, 'setInterval').mockReturnValue(undefined as never);
  await press(line, 'Ann Wairimu');
  await press(line, 'Ask for KSh 3,500 on the phone');
  screen.unmount();
  // Forgets everything the modules held in memory; what shows up afterwards must have been kept
  // elsewhere.
  jest.resetModules();
  // Must be set before the testing library is loaded again, as it would otherwise register its
  // cleanup in the middle of a running test.
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  const again: typeof import('../../testing/screen') = require('../../testing/screen');
  const { app: reopened }: typeof import('./app') = require('./app');
  // The same line goes on, but the screens come from the newly loaded app.
  await again.openScreen('gym', reopened.screens, 'take', { line });
  expect(again.shown()).toMatch(/Ann Wairimu.*KSh 3,500.*Check again/s);
  // The automatic cleanup was switched off for this copy of the library, so it is done by hand.
  await require('@testing-library/react-native').cleanupAsync();
});
