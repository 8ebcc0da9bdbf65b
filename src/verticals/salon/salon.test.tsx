/*
 * Runs the salon's screens against a practice server and checks both sides: what a person reads
 * after tapping and typing, and what was sent or changed behind it. Tests open a screen by its
 * key, act through the returned line, then read the shown text, the requests kept by `line.to`, or
 * the server's own sums through the same calls the screens use. Passing that line to a later
 * `open` stays in the same practice salon, so one screen's effect can be seen on another. Tests
 * that compare money read the sums before they act, since only the difference counts.
 */
import { act, screen, within } from '@testing-library/react-native';
import { flushQueue, MAY_BE_THERE } from '../../core/offline/queue';
import { addDays, formatDay, readOpen, today } from '../../kit';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { salonDay, salonDiary, salonMyDiary } from './desk/calls';
import { formatHours, readHours } from './hours';
import {
  salonCommission,
  salonCrewPay,
  salonProfit,
  salonShift,
  salonShiftClose,
  salonTips,
  salonVariance,
  salonVouchers,
} from './money/calls';
import { salonServiceSave } from './office/calls';
import { screens } from './screens';

walk('salon', screens);

const open = (key: string, options = {}) => openScreen('salon', screens, key, options);

/** Practice staff: the owner is 1, Brian runs the day, Amina and Kevin are stylists. */
const AMINA = 3;

/** The figure that the screen shows after a label. */
function figure(label: string) {
  // The label goes into the pattern unescaped, so signs such as "(" or "+" in it would act as
  // pattern signs. A minus counts only directly before the digits. "Expected cash KSh 12,500"
  // yields "12,500". Without a match the empty array leaves `digits` undefined, and the next line
  // throws instead of handing on a NaN.
  const [, digits] = new RegExp(`${label} (?:KSh )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  if (!digits) throw new Error(`No figure after "${label}"`);
  // Every comma has to go first, because `Number('12,500')` is NaN.
  return Number(digits.replace(/,/g, ''));
}

/**
 * Sets the time to the given hour of 2 January 2027, local time. An hour past 23 rolls over, so 25
 * is 1 AM on 3 January. The listed timers stay real, so that code waiting on them still moves on
 * without a test advancing the clock. Whoever calls this goes back to real timers at the end, or
 * the next test would inherit the date.
 */
const clock = (hour: number) =>
  jest.useFakeTimers({
    now: new Date(2027, 0, 2, hour),
    doNotFake: ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'],
  });

/**
 * Worked out at each call, so it follows a clock that a test has set.
 */
const tomorrow = () => addDays(today(), 1);

/** Presses it, and types something else before the answer comes. */
async function pressAndType(line: TestLine, button: string, field: string, text: string) {
  // The answer must be held before the press, or it could arrive before the typing and the test
  // would prove nothing. Calling `answer()` lets it through, and `settle` waits until the screen
  // has taken it in.
  const answer = hold(line);
  await press(line, button);
  await type(line, field, text);
  answer();
  await settle(line);
}
/**
 * Asks the server itself, so a booking counts only if it was really stored. A name that is not in
 * the diary gives an empty list, not an error.
 */
const diaryOf = async (date: string, name: string) => {
  const { stylists } = await salonDiary({ target_date: date });
  return stylists.find(stylist => stylist.name === name)?.appointments ?? [];
};

describe('a recorded session', () => {
  it('is three taps, and counts once in every sum of the day', async () => {
    const { line } = await open('salon-record');
    const sums = async () => {
      // Five separate reports of the same day and month. A session that one of them missed or
      // counted twice would show up as a difference between them.
      const [day, gap, month, crew, tips] = await Promise.all([
        salonDay(),
        salonVariance(),
        salonProfit({ period: 'month' }),
        salonCrewPay({ period: 'month' }),
        salonTips(),
      ]);
      // Before her first session she may be missing from the crew list, which is why her sums fall
      // back to 0 below.
      const amina = crew.crew.find(({ name }) => name === 'Amina Hassan');
      return {
        sessions: day.total_sessions,
        cash: day.by_method?.cash ?? 0,
        collected: day.total_collected,
        actual: gap.total_actual,
        gap: gap.total_gap,
        revenue: month.service_revenue,
        paidOut: month.commission_cost,
        commission: amina?.commission ?? 0,
        tips: amina?.tips ?? 0,
        payable: crew.total_payable,
        allTips: tips.total_tips,
      };
    };
    // The practice salon already has sessions, so the test compares against this reading and not
    // against fixed totals.
    const before = await sums();
    await press(line, 'Amina Hassan');
    await press(line, 'Manicure, 750');
    await type(line, 'Tip (optional)', '100.50');
    // The button names the price of the service alone; the tip of 100.50 is not part of it.
    await press(line, 'Record · KSh 750');
    // The line on the screen rounds the tip to whole shillings, 100.50 to 101, while the sums
    // further down must keep the 50 cents.
    screen.getByText('Manicure · KSh 750 · Amina Hassan · Cash · Tip KSh 101');
    screen.getByText('Select service & stylist');

    const after = await sums();
    // Takes each sum after less the same sum before, rounded to cents, because subtracting
    // fractions can leave a tiny remainder that `toEqual` would not forgive.
    const more = Object.fromEntries(
      Object.entries(after).map(([name, value]) => [
        name,
        Math.round((value - before[name as keyof typeof before]) * 100) / 100,
      ]),
    );
    // The commission of 281.25 is 37.5% of 750. The crew is owed that plus the tip, 281.25 +
    // 100.50 = 381.75, but the tip stays out of what was collected and out of the revenue. The gap
    // stays 0 because expected and actual rise by the same 750.
    expect(more).toEqual({
      sessions: 1,
      cash: 750,
      collected: 750,
      actual: 750,
      gap: 0,
      revenue: 750,
      paidOut: 281.25,
      commission: 281.25,
      tips: 100.5,
      payable: 381.75,
      allTips: 100.5,
    });
  });

  it('is sent as typed and shown', async () => {
    const { line } = await open('salon-record');
    await press(line, 'Kevin Mutua');
    await press(line, 'Haircut, 500');
    await press(line, 'Wedding trial');
    screen.getByText('Record · KSh 500');
    await type(line, 'Amount', '1,500');
    await type(line, 'Customer name (optional)', ' Mary Atieno ');
    // A slip while choosing how it was paid doesn't settle a debt.
    for (const tap of ['Unpaid', 'Credit', 'M-Pesa']) await press(line, tap);
    await press(line, 'Record · KSh 1,500');
    // Matching against an array also checks its length, so exactly one request went out. The
    // spaces around the name are gone, "1,500" became a number, and the tip left blank went as 0.
    expect(line.to('/salon/record')).toMatchObject([
      {
        customer_name: 'Mary Atieno',
        amount: 1500,
        tip_amount: 0,
        payment_method: 'mpesa',
        payment_status: 'unpaid',
      },
    ]);
  });

  it('costs what the list says by now, or what was agreed', async () => {
    const { line } = await open('salon-record');
    await press(line, 'Kevin Mutua');
    await press(line, 'Haircut, 500');
    const haircut = { id: 1, name: 'Haircut', duration: 30, commission_percent: 40, active: true };
    // Saved past the screen, as if the price were changed on another device while this form is
    // open.
    await salonServiceSave({ ...haircut, price: 600 });
    // Reads the open screens' data anew, so the chosen service takes its new price without another
    // tap.
    await act(async () => void (await readOpen()));
    screen.getByText('Record · KSh 600');
    await type(line, 'Amount', '450');
    // Tapping the service again must not replace the typed 450 with the list price of 600.
    await press(line, 'Haircut, 600');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('450');
  });

  it('does not go again by itself when its answer got lost', async () => {
    const { line } = await open('salon-record');
    const before = await salonDay();
    await press(line, 'Kevin Mutua');
    await press(line, 'Haircut, 500');
    await type(line, 'Customer name (optional)', 'Zuhura');
    // The request still reaches the server, only its answer is lost. The app can't tell this from
    // a request that never arrived.
    line.deaf = true;
    await press(line, 'Record · KSh 500');
    line.deaf = false;
    screen.getByText('Zuhura · Haircut · KSh 500 · Kevin Mutua · Cash · Paid');
    screen.getByText(MAY_BE_THERE);
    // Flushing the queue must leave this session alone, since sending it again could count it
    // twice.
    await act(async () => void (await flushQueue()));
    await open('salon-overview', { line });
    // Exactly one more: the first request did arrive, and the flush added no second.
    expect((await salonDay()).total_sessions).toBe(before.total_sessions + 1);
  });
});

describe('an appointment', () => {
  // Fills in and sends a whole booking for Kevin tomorrow. With a `line` in the options it books
  // into the same salon as before, which the clash tests need.
  const fill = async (time: string, options = {}) => {
    const { line } = await open('salon-book', { params: { date: tomorrow() }, ...options });
    await type(line, 'Client name', 'Achieng Odera');
    await press(line, /^Cornrows/);
    await press(line, 'Kevin Mutua');
    await press(line, time);
    await press(line, 'Book appointment');
    return line;
  };

  it('stands at the time that was said', async () => {
    const line = await fill('2:30 PM');
    expect(line.to('/salon/book')).toMatchObject([{ appt_date: tomorrow(), time_start: 14.5 }]);
    screen.getByText('Achieng Odera is booked');
    // Whoever comes next comes today.
    expect(screen.getByLabelText('Date')).toHaveDisplayValue(today());
    // Cornrows take 90 minutes, so this visit fills 2:30 PM to 4:00 PM. The clash test below
    // relies on the same span.
    expect(await diaryOf(tomorrow(), 'Kevin Mutua')).toMatchObject([
      { client_name: 'Achieng Odera', time_start: 14.5, duration: 90 },
    ]);
  });

  it('leaves the next client as typed when the answer is slow', async () => {
    const { line } = await open('salon-book', { params: { date: tomorrow() } });
    await type(line, 'Client name', 'Achieng Odera');
    for (const choice of [/^Cornrows/, 'Kevin Mutua', '2:30 PM']) await press(line, choice);
    await pressAndType(line, 'Book appointment', 'Client name', 'Zawadi');
    screen.getByText('Achieng Odera is booked');
    expect(screen.getByLabelText('Client name')).toHaveDisplayValue('Zawadi');
  });

  it('never takes a stylist who has somebody then, without a word', async () => {
    const line = await fill('2:30 PM');
    // The first visit runs from 14.5 to 16. One at 1:30 PM would last until 3:00 PM and run into
    // it, and 3:30 PM lies inside it. 4:00 PM begins just as it ends, which is no clash.
    for (const [time, free] of [
      ['1:30 PM', false],
      ['3:30 PM, taken', false],
      ['4:00 PM', true],
    ] as const) {
      await fill(time, { line });
      const clash = screen.queryByText('Kevin Mutua has Achieng Odera from 2:30 PM to 4:00 PM');
      // The time stands in both pairs so that a failure names the time that went wrong.
      expect([time, !clash]).toEqual([time, free]);
    }
    // Two visits: the one at 2:30 PM and the one at 4:00 PM. The refused ones left nothing behind.
    expect(await diaryOf(tomorrow(), 'Kevin Mutua')).toHaveLength(2);
    // What was typed is still there, and another time will do.
    await fill('3:00 PM, taken', { line });
    await press(line, 'Amina Hassan');
    // The message is about Kevin, so it has to go as soon as somebody else is chosen.
    expect(screen.queryByText(/has Achieng Odera/)).toBeNull();
    await press(line, 'Book appointment');
    screen.getByText('Achieng Odera is booked');
  });

  it('says so where the server only hints at the clash', async () => {
    const { line } = await open('salon-walkins');
    // The usual answer is kept, so that every path other than the booking is still served by it.
    const { answer } = line.office;
    line.office.answer = asked =>
      asked.path.endsWith('/salon/book')
        ? { status: 200, body: { result: { conflict: { id: 7 } } } }
        : answer(asked);
    // The status is 200, so success can't be read from it alone. The bare conflict has no name or
    // hours either, which is why the message below is more general than the usual one.
    await fill('2:30 PM', { line });
    screen.getByText('Kevin Mutua is taken then. Choose another time.');
    expect(screen.getByLabelText('Client name')).toHaveDisplayValue('Achieng Odera');
  });
});

it('shows the day of the diary again after a look at the booking', async () => {
  const { line } = await open('salon-diary');
  await press(line, formatDay(tomorrow(), { weekday: 'short' }));
  await press(line, '+ Book');
  // Going back must return to the day that was chosen, not to today. The day after the 2nd is
  // Sunday the 3rd.
  await press(line, '← Back');
  expect(shown()).toContain('Diary Sunday 3 January');
});

it('books the next visit from a session of the day, at the time that was said', async () => {
  const { line } = await open('salon-overview', { person: AMINA });
  await press(line, 'Rebook');
  expect(shown()).toMatch(/Client Mary Atieno Service Cornrows Stylist Amina Hassan/);
  // Nothing has been filled in yet, so this second press of the same label has to be refused with
  // a message.
  await press(line, 'Rebook');
  screen.getByText('Please select a date and time');
  await press(line, 'OK');
  await type(line, 'Date (YYYY-MM-DD)', tomorrow());
  const rebook = async (time: string) => {
    await type(line, 'Time (HH:MM)', time);
    await press(line, 'Rebook');
  };
  // A time that can't be read is stopped on the screen, so no request goes out.
  await rebook('half two');
  expect(line.to('/salon/rebook')).toEqual([]);
  // Without AM or PM the time is read on the 24-hour clock, so 2:30 is in the night. The screen
  // says so instead of guessing the afternoon.
  await rebook('2:30');
  screen.getByText(/^2:30 AM is outside the salon's hours/);
  await press(line, 'OK');
  await rebook('9:30');
  screen.getByText(/^Amina Hassan has Beatrice Chebet from 9:00 AM/);
  await press(line, 'OK');
  await rebook('2:30 PM');
  screen.getByText('Appointment booked!');
  // Looks at the last request only, so it doesn't matter here whether the refused 9:30 was sent
  // too.
  expect(line.to('/salon/rebook').at(-1)).toMatchObject({ time_start: 14.5 });
  expect(await diaryOf(tomorrow(), 'Amina Hassan')).toContainEqual(
    expect.objectContaining({ client_name: 'Mary Atieno', time_start: 14.5 }),
  );
});

// Hours are decimal: 2:30 PM is 14 + 30/60 = 14.5. Twelve is the odd case, as 12:15 AM is 0.25 and
// 12:00 pm stays 12. Nothing typed and something unreadable come back as different words, so that
// a form can treat them differently.
it.each([
  ['2:30 PM', 14.5],
  ['2.30pm', 14.5],
  ['14:30', 14.5],
  ['12:00 pm', 12],
  ['12:15 AM', 0.25],
  ['10', 10],
  ['9:05', 9 + 5 / 60],
  ['', 'empty'],
  ['noon', 'unreadable'],
])('reads the time "%s" as %s', (text, hours) => {
  expect(readHours(text)).toBe(hours);
});

// The last case is 9 hours and 59.9 minutes. Rounding only the minutes would give "9:60 AM", so
// the rounding has to carry into the hour.
it.each([
  [9.25, '9:15 AM'],
  [12, '12:00 PM'],
  [0.75, '12:45 AM'],
  [9 + 59.9 / 60, '10:00 AM'],
])('writes %s hours as %s', (hours, text) => {
  expect(formatHours(hours)).toBe(text);
});

describe('a voucher', () => {
  // Opens the vouchers screen and redeems a code against a bill. The default gives `line` the type
  // `never`, hence the casts where a line is passed; without one the test starts in a fresh salon.
  const redeem = async (code: string, bill: string, line = undefined as never) => {
    const opened = await open('salon-vouchers', { line });
    await press(opened.line, 'Redeem');
    await type(opened.line, 'Voucher code', code);
    await type(opened.line, 'Bill amount', bill);
    await press(opened.line, 'Validate & Apply');
    return opened.line;
  };
  // The server's own remainder of a voucher. An unknown code gives 0 as well, so a mistyped code
  // here would look like one that is used up.
  const left = async (code: string) =>
    (await salonVouchers()).find(voucher => voucher.code === code)?.remaining ?? 0;

  it('pays what it can, and keeps the rest', async () => {
    // The code is found in small letters, and further down with a space for the dash. This voucher
    // holds 3,000: less 1,200.50 leaves 1,799.50.
    const line = await redeem('gv-7k2m', '1,200.50');
    expect(shown()).toContain('Applied 1,200.50 Remaining on voucher 1,799.50 Customer pays 0');
    expect(await left('GV-7K2M')).toBe(1799.5);
    // Pressed once more, it has nothing to send.
    await press(line, 'Validate & Apply');
    await press(line, 'OK');
    expect(await left('GV-7K2M')).toBe(1799.5);
    await redeem('GV 7K2M', '2000', line as never);
    // The bill of 2,000 is more than what is left, so the voucher gives its last 1,799.50 and the
    // client pays the other 200.50.
    expect(shown()).toContain('Applied 1,799.50 Remaining on voucher 0 Customer pays 200.50');
    await type(line, 'Voucher code', 'GV-7K2M');
    await type(line, 'Bill amount', '5000');
    await press(line, 'Validate & Apply');
    screen.getByText('This voucher is used up');
    // What the last client paid says nothing about this one.
    expect(shown()).not.toContain('Customer pays');
  });

  it('says whose bill it paid while the next code is typed', async () => {
    const { line } = await open('salon-vouchers');
    await press(line, 'Redeem');
    await type(line, 'Voucher code', 'GV-9TRW');
    await type(line, 'Bill amount', '1200');
    await pressAndType(line, 'Validate & Apply', 'Voucher code', 'GV-7K2M');
    // The voucher covers 450.50 of the 1,200. The result carries the code it belongs to, because
    // the field above already shows the next one.
    expect(shown()).toContain('Customer pays 749.50 GV-9TRW');
  });

  it('is taken once when the answer got lost', async () => {
    const { line } = await open('salon-vouchers');
    line.deaf = true;
    await redeem('GV-7K2M', '500', line as never);
    line.deaf = false;
    await press(line, 'OK');
    // After a lost answer, a second press asks first instead of sending at once; "Not yet"
    // declines.
    await press(line, 'Validate & Apply');
    await press(line, 'Not yet');
    // 3,000 less 500, taken once. Twice would leave 2,000.
    expect(await left('GV-7K2M')).toBe(2500);
  });

  it('is off the drawer once', async () => {
    const { line } = await open('salon-vouchers');
    const before = await salonShift();
    await redeem('GV-9TRW', '1200', line as never);
    await open('salon-record', { line });
    await press(line, 'Amina Hassan');
    await press(line, 'Cornrows, 1,200');
    await press(line, 'Record · KSh 1,200');
    // The session is worth 1,200, but the voucher covers 450.50 of it, so the drawer should gain
    // only 749.50.
    expect((await salonShift()).expected_cash).toBe(before.expected_cash + 749.5);
  });

  it('is sold for an amount or a service, never for both', async () => {
    const { line } = await open('salon-vouchers');
    // Tries to sell and expects to be refused for the given reason. The message must be closed, or
    // the next step would meet it still open.
    const lacks = async (text: string) => {
      await press(line, 'Generate Voucher');
      screen.getByText('Required');
      screen.getByText(text);
      await press(line, 'OK');
    };
    await lacks('Purchaser name is required');
    await type(line, 'Purchaser name', 'Halima Yusuf');
    // Somebody else wants to pay with one.
    await press(line, 'Redeem');
    // The purchaser's name has outlived the look at the other tab: the next complaint is about the
    // amount, not the name.
    await press(line, 'Sell');
    await lacks('Enter an amount');
    // The second sign is the letter o. Such an amount is called wrong, not missing, and isn't read
    // as 1.
    await type(line, 'Amount', '1o00');
    await lacks('Check "Amount"');
    await type(line, 'Amount', '900');
    await press(line, 'Service');
    await lacks('Select a service');
    await press(line, 'Cornrows');
    await press(line, 'Generate Voucher');
    // The 900 typed earlier must not go along once a service is chosen, so the amount is sent as
    // 0. The three refused tries sent nothing.
    expect(line.to('/salon/voucher/sell')).toEqual([
      { value_type: 'Service', amount: 0, service_id: 4, purchaser_name: 'Halima Yusuf' },
    ]);
    screen.getByText('Active vouchers (4)');
  });
});

describe('a stylist', () => {
  it('sees her own day, diary and money, and nobody else is named', async () => {
    const { line } = await open('salon-overview', { person: AMINA });
    screen.getByText('My Day');
    const own = await salonMyDiary();
    for (const key of ['salon-overview', 'salon-diary', 'salon-my-earnings']) {
      await open(key, { person: AMINA, line });
      expect(shown()).not.toMatch(/Kevin|Brian|Revenue/);
    }
    await open('salon-my-earnings', { person: AMINA, line });
    // With a commission of 0 the comparison below would pass for any net pay that isn't negative.
    expect(own.totals.commission).toBeGreaterThan(0);
    // The screen may show whole shillings, so the commission is rounded down before comparing.
    expect(figure('Net pay')).toBeGreaterThanOrEqual(Math.floor(own.totals.commission ?? 0));
  });

  it.each(['salon-crew-pay', 'salon-tips', 'salon-profit', 'salon-variance', 'salon-shift'])(
    'has no %s',
    async key => {
      const { line } = await open(key, { person: AMINA });
      screen.getByText('This screen is not yours');
      // Cutting off the 6 letters of "salon-" turns the key into the server's path,
      // "salon-crew-pay" into "/salon/crew-pay". The screen must be refused before it asks for
      // anything, not just hide what came.
      expect(line.to(`/salon/${key.slice(6)}`)).toEqual([]);
    },
  );

  it('changes no price, and learns of no client what they have spent', async () => {
    const { line } = await open('salon-services', { person: AMINA });
    expect(shown()).toContain('Haircut 30m KSh 500');
    expect(screen.queryByText('+ Add')).toBeNull();
    await open('salon-lapsed', { person: AMINA, line });
    // The days late follow directly after the visits, so there is no sum of money between them.
    expect(shown()).toMatch(/visits \d+d late/);
  });

  it("is told that her expense arrived, and sees nobody else's", async () => {
    const { line } = await open('salon-expenses', { person: AMINA });
    await type(line, 'Amount (KSh)', '150');
    await press(line, 'Record Expense');
    screen.getByText('Expense recorded');
    // She gets a confirmation in place of the list, which isn't even asked for.
    expect(line.to('/salon/expenses')).toEqual([]);
  });

  it('leaves the variance to the owner, also when she runs the day', async () => {
    await open('salon-variance', { person: 2 });
    screen.getByText('This screen is not yours');
  });
});

describe('the variance', () => {
  it('is expected less actual on its tab, so a shortfall is above 0 and reads as missing', async () => {
    await open('salon-variance');
    const { total_expected, total_actual, total_gap } = await salonVariance();
    // Here a shortfall is positive, and only the shown text turns the sign round. The shift screen
    // in the next test counts the other way.
    expect(total_gap).toBe(total_expected - total_actual);
    expect(total_gap).toBeGreaterThan(0);
    screen.getByText(`-KSh ${total_gap.toLocaleString('en-KE')}`);
  });

  it('is counted less expected when a shift is closed, once', async () => {
    const { line } = await open('salon-shift');
    const expected = figure('Expected cash');
    await press(line, 'Close Shift');
    screen.getByText('Enter counted cash amount');
    await press(line, 'OK');
    await type(line, 'Counted cash', String(expected - 250));
    // Counted less expected: 250 too little in the drawer gives -250.
    expect(figure('Variance')).toBe(-250);
    await type(line, 'Float for next shift', '2,000');
    await press(line, 'Close Shift');
    await press(line, 'Close Shift');
    // Two presses, one request: the second is answered with the message that the shift is closed.
    expect(line.to('/salon/shift/close')).toMatchObject([
      { counted_cash: expected - 250, float_next: 2000 },
    ]);
    screen.getByText('This shift is already closed.');
  });

  it('is closed after midnight without closing the next evening, too', async () => {
    clock(1);
    await open('salon');
    // At 1 AM the shift being closed is that of the evening before, though the date has already
    // changed.
    await salonShiftClose({ counted_cash: 0, float_next: 0 });
    expect(await salonShift()).toMatchObject({ already_closed: true });
    clock(20);
    // Same date, 19 hours later: the evening's own shift must still be open.
    expect(await salonShift()).toMatchObject({ already_closed: false });
    jest.useRealTimers();
  });
});

it('sells no more than there is', async () => {
  const { line } = await open('salon-retail');
  await press(line, 'Edge control');
  await type(line, 'Quantity', '3');
  await press(line, 'Sell');
  screen.getByText('Only 2 units available');
  await press(line, 'OK');
  await type(line, 'Quantity', '2');
  const before = await salonShift();
  await press(line, 'Sell');
  screen.getByText('Sold 2x Edge control — 900');
  screen.getAllByText('0 left');
  // Two units at 450 add 900 to the expected cash, and nothing else about the shift may change.
  expect(await salonShift()).toEqual({ ...before, expected_cash: before.expected_cash + 900 });
});

it('begins a sale anew for the next client', async () => {
  const { line } = await open('salon-retail');
  await press(line, 'Argan oil 100 ml');
  await type(line, 'Quantity', '3');
  await press(line, 'Unpaid');
  await press(line, 'Close');
  await press(line, 'Argan oil 100 ml');
  const before = await salonShift();
  await press(line, 'Sell');
  // One unit at 850, paid. Had the quantity of 3 stayed from the closed sheet, it would be 2,550.
  expect(await salonShift()).toEqual({ ...before, expected_cash: before.expected_cash + 850 });
});

it('sells what nobody has counted', async () => {
  const { line } = await open('salon');
  const { answer } = line.office;
  line.office.answer = asked =>
    asked.path.endsWith('/retail/products')
      ? { status: 200, body: { result: [{ id: 1, name: 'Argan oil', price: 850 }] } }
      : answer(asked);
  await open('salon-retail', { line });
  await press(line, 'Argan oil');
  // The product comes without a stock count. That must not be read as 0 left, which would block
  // the sale.
  expect(shown()).not.toMatch(/left|in stock/);
  await press(line, 'Sell');
  screen.getByText('Sold 1x Argan oil — 850');
});

it('does not say that nothing was spent where the server says nothing', async () => {
  const { line } = await open('salon');
  line.trouble = 'empty';
  await open('salon-expenses', { line });
  // An answer without content is treated as a failed load that can be tried again, not as an empty
  // list.
  screen.getByText('Retry');
  expect(screen.queryByText('No expenses recorded yet')).toBeNull();
});

it('keeps a list of its people, and each as they were where nothing was changed', async () => {
  const { line } = await open('salon-staff');
  await press(line, '+ Add');
  await type(line, 'Full name', 'Wanjiru Kamau');
  await press(line, 'Save');
  screen.getByText('Wanjiru Kamau');
  await press(line, 'Brian Otieno');
  await type(line, 'Phone', '0722 000 111');
  await press(line, 'Save');
  // A new person goes out with id 0 and the role of attendant. For Brian the whole record is sent,
  // so his role has to come along unchanged although only the phone was edited.
  expect(line.to('/salon/staff/save')).toEqual([
    { id: 0, name: 'Wanjiru Kamau', phone: '', role: 'attendant', active: true },
    { id: 2, name: 'Brian Otieno', phone: '0722 000 111', role: 'supervisor', active: true },
  ]);
  await open('salon-record', { line });
  screen.getByText('Wanjiru Kamau');
});

it('clocks out who works past midnight', async () => {
  clock(20);
  const { line } = await open('salon-attendance');
  // 25 hours is 1 AM on the 3rd. Amina came in on the 2nd and must still be on the list to be
  // clocked out.
  clock(24 + 1);
  await open('salon-attendance', { line });
  await press(line, 'Clock Out, Amina Hassan');
  screen.getByText('Clock out Amina Hassan?');
  await press(line, 'Clock Out');
  expect(line.to('/salon/attendance/clock')).toEqual([{ staff_id: AMINA, action: 'out' }]);
  screen.getByText('Done');
  jest.useRealTimers();
});

it('seats who waits, and changes a rate without touching what was earned', async () => {
  const { line } = await open('salon-walkins');
  screen.getByText('Current queue (2)');
  await press(line, 'Seat');
  const sheet = within(screen.getByLabelText('Select stylist'));
  sheet.getByText('For Achieng');
  await press(line, 'Kevin Mutua');
  screen.getByText('Current queue (1)');

  await press(line, 'Cornrows');
  await press(line, 'Add to Queue');
  screen.getByText('Client name is required');
  await press(line, 'OK');
  await type(line, 'Client name *', 'Zawadi');
  // The service picked before the refusal is still chosen, so this tap takes it off again. That is
  // why the request below carries null.
  await press(line, 'Cornrows');
  await press(line, 'Add to Queue');
  expect(line.to('/salon/walkin/add')).toEqual([{ client_name: 'Zawadi', service_id: null }]);

  const before = await salonCrewPay({ period: 'month' });
  await open('salon-commission', { line });
  await type(line, 'Haircut', '55');
  await type(line, 'Manicure', '');
  // Only reading the rates fails from here on; saving them still works. The screen therefore can't
  // refresh after the save and has to keep what was typed.
  Object.assign(line, { trouble: 'error', troubled: salonCommission.path });
  await press(line, 'Save Rates');
  // The old rates would go out again with the next change.
  screen.getByDisplayValue('55');
  line.trouble = undefined;
  // A rate left blank is sent as 0. `arrayContaining` lets the other services' rates be in the
  // list too.
  expect(line.to('/salon/commission/save')).toMatchObject([
    {
      rates: expect.arrayContaining([
        { id: 1, commission_percent: 55 },
        { id: 8, commission_percent: 0 },
      ]),
    },
  ]);
  // Sessions already recorded keep the commission they were given, even with Haircut now at 55%.
  expect(await salonCrewPay({ period: 'month' })).toEqual(before);
});
