/*
 * Checks this vertical from the outside: the tests open screens, press and type as a person would,
 * then compare what is on the screen with what went out and what the server side holds. `line`
 * joins the two. It keeps the calls by path and can be told to fail, to lose an answer or to hold
 * one back. Most tests open a screen first, and then call the server directly to prepare or check
 * data. Passing the same line to `open` again goes on with what was saved before, so the order of
 * steps within a test matters.
 */
import { screen } from '@testing-library/react-native';
import { adoptTenant } from '../../api/device';
import { connect, hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, startApp, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  type MarkEntry,
  transportChild,
  transportChildSave,
  transportCollectionRate,
  transportDashboard,
  transportGenerate,
  transportMark,
  transportMyRoute,
  transportOwing,
  transportParents,
  transportPayment,
  transportPayments,
  transportProfit,
  transportRoute,
  transportStatement,
  transportStops,
} from './calls';
import { screens } from './screens';

// Goes through the screens in general; the statement needs to be told whose it is, so it gets a
// parent's phone.
walk('schooltransport', screens, { parentStatement: { phone: '+254722000701' } });

/**
 * Opens a screen of this vertical and gives back its line. A test that hands that line in again
 * visits another screen with the same data behind it.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('schooltransport', screens, key, { line, params })).line;

/** Amina drives the first route, and starts there. */
const drive = async (line: TestLine) => {
  // The tenant has to be set before the app starts, as this goes through the sign-in instead of
  // opening a screen directly.
  adoptTenant('schooltransport');
  await startApp(line);
  // A phone that somebody used with a PIN asks for one at once.
  const shared = 'Shared phone: sign in with a PIN';
  // `queryByText` gives null where the button is missing, so the step is skipped when the PIN is
  // asked for at once.
  if (screen.queryByText(shared)) await press(line, shared);
  // The digits are spread into single presses, since the PIN is entered key by key.
  for (const name of ['Amina Hassan', ...'1234']) await press(line, name);
  // A driver who has signed in gets no Payment on the screen.
  expect(screen.queryByText('Payment')).toBeNull();
};

/** The marks that went out last: who boarded, and who was dropped off. */
const sentLast = (line: TestLine) => {
  // When nothing was sent there is no last call, and the result is an empty list. Tests use that
  // to show that a press sent nothing.
  const { children = [] } = (line.to('/transport/attendance/mark').at(-1) ??
    {}) as Partial<MarkEntry>;
  return children.map(one => [one.child_id, one.am_boarded, one.pm_alighted]);
};

describe('who boards', () => {
  it('is saved again with a child that comes late', async () => {
    // On this route 12 is Amani, 13 is Malaika and 14 is Jabali. The lists of marks below are in
    // that order.
    const line = await open('todayTrips');
    await press(line, 'Ngong Road');
    await press(line, 'Jabali Kariuki AM');
    await press(line, 'Save Attendance');
    screen.getByText('Saved: 1/3 boarded');
    await press(line, 'Amani Cherono AM');
    screen.getByText('Ngong Road — 2/3 boarded');
    await press(line, 'Amani Cherono PM');
    await press(line, 'Save Attendance');
    screen.getByText('Saved: 2/3 boarded');
    // The second save carries the whole route, not just the child who came late: Jabali's mark
    // from the first save goes out again, and Malaika goes out as not boarded.
    expect(sentLast(line)).toEqual([
      [12, true, true],
      [13, false, false],
      [14, true, false],
    ]);
    // Absent is who did not board in the morning. Jabali is not on the list although nobody marked
    // him for the way home.
    await open('absentChildren', line);
    expect(shown()).toContain('Malaika Wafula');
    expect(shown()).not.toContain('Jabali Kariuki');
  });

  it('stays as the driver marked it when the office marks the way home', async () => {
    // The screen is opened before the driver's marks are stored, so what it read at first is out
    // of date by the time somebody presses.
    const line = await open('markAttendance', undefined, { routeId: 3 });
    // The driver is faster than the screen that stands open in the office.
    const children = [12, 13, 14].map(child_id => ({
      child_id,
      am_boarded: child_id !== 13,
      pm_alighted: false,
    }));
    await transportMark({ route_id: 3, children });
    await press(line, 'Amani Cherono PM');
    // These two are the driver's, Amani and Jabali. Marking the way home boards nobody, so the
    // press itself adds nothing to the count.
    screen.getByText('Ngong Road — 2/3 boarded');
    await press(line, 'Malaika Wafula AM');
    // Just the list of absent children is out of reach. The marks themselves still get through.
    Object.assign(line, { trouble: 'offline', troubled: '/transport/absent' });
    await press(line, 'Save Attendance');
    // What the driver may have marked for the way home stands on no screen of the office.
    await press(line, 'Replace');
    // Who is absent could not be read again.
    screen.getByText('Ngong Road — 3/3 boarded');
    // Amani and Jabali keep the morning the driver gave them. The office added Amani's way home
    // and Malaika's morning.
    expect(sentLast(line)).toEqual([
      [12, true, true],
      [13, true, false],
      [14, true, false],
    ]);
    line.trouble = undefined;
    await press(line, 'Jabali Kariuki PM');
    await press(line, 'Save Attendance');
    await press(line, 'Send it');
    expect(sentLast(line)).toEqual([
      [12, true, true],
      [13, true, false],
      [14, true, true],
    ]);
  });

  it('is not replaced without a word where nobody could read who boarded', async () => {
    const line = connect();
    // With today's trips unreadable, the form cannot know whether marks exist already, and so it
    // has to ask before it sends.
    Object.assign(line, { trouble: 'offline', troubled: '/transport/today' });
    await open('markAttendance', line, { routeId: 1 });
    await press(line, 'Zawadi Achieng PM');
    await press(line, 'Save Attendance');
    screen.getByText('Replace the marks?');
    await press(line, 'Cancel');
    expect(sentLast(line)).toEqual([]);
  });

  it('tells two children of one name apart', async () => {
    const line = await open('dashboard');
    // A child_id of 0 enrols a new child. This one shares her name with a child who already rides
    // on route 1.
    await transportChildSave({
      child_id: 0,
      name: 'Imani Wanjiru',
      parent_name: 'Lucy Wanjiru',
      parent_phone: '+254 722 000 799',
      school: '',
      grade: 'PP1',
      fee_amount: 12000,
      route_id: 1,
      stop_id: 1,
    });
    await open('markAttendance', line, { routeId: 1 });
    // A name that occurs once stays bare. Where two are alike, grade and stop are added, and the
    // buttons carry the longer name too.
    screen.getByText('Liam Kiplagat');
    screen.getByText('Imani Wanjiru · Grade 5 · Adams');
    await press(line, 'Imani Wanjiru · PP1 · Yaya AM');
  });

  it('lets the driver mark the morning and keeps the afternoon', async () => {
    const line = await open('dashboard');
    // The office has marked Zawadi for both ways, so there is an afternoon mark that the driver's
    // save could wipe out.
    await transportMark({
      route_id: 1,
      children: [{ child_id: 1, am_boarded: true, pm_alighted: true }],
    });
    await drive(line);
    screen.getByText('Kilimani');
    // Read after the office's mark, so the count has Zawadi in it. The driver's press takes her
    // off again, which is why one less is expected further down.
    const { boarded = 0, total } = (await transportMyRoute()).attendance_status ?? {};
    await press(line, 'Zawadi Achieng ON');
    // The first try fails and the same marks are sent again without pressing the child once more.
    // A second press would have turned her back on.
    line.trouble = 'offline';
    await press(line, 'Save Attendance');
    line.trouble = undefined;
    await press(line, 'OK');
    await press(line, 'Save Attendance');
    screen.getByText(`Saved: ${boarded - 1}/${total} boarded`);
    const { stops = [] } = await transportMyRoute();
    // The morning has changed and the afternoon is still true, though the driver dealt with the
    // morning alone.
    expect(stops[0]?.children[0]).toMatchObject({ am_boarded: false, pm_alighted: true });
  });

  it('is marked at the next stop after the answer got lost at the first', async () => {
    const line = await open('dashboard');
    await drive(line);
    await press(line, 'Zawadi Achieng ON');
    // Unlike 'offline', this loses the answer and not the request: the marks may be stored while
    // the phone believes they are not. That is why the next save has to be confirmed with 'Send
    // it'.
    line.deaf = true;
    await press(line, 'Save Attendance');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Imani Wanjiru ON');
    await press(line, 'Save Attendance');
    await press(line, 'Send it');
    screen.getByText('Saved: 4/6 boarded');
  });

  it('is offered again where it was marked and never saved', async () => {
    const line = await open('todayTrips');
    await press(line, 'Ngong Road');
    await press(line, 'Jabali Kariuki AM');
    await press(line, '← Back');
    await press(line, 'Ngong Road');
    // The heading shows what is stored, which is nothing yet. The unsaved mark comes back after it
    // is asked for, and the count goes from 0 to 1.
    screen.getByText('Ngong Road — 0/3 boarded');
    await press(line, 'Go on with it');
    screen.getByText('Ngong Road — 1/3 boarded');
  });

  it('counts the days absent anew in a new term', async () => {
    const line = await open('absentChildren');
    expect(shown()).toMatch(/Pendo Mutiso.* \d\d days absent this term/);
    // The date is what should move. These timers stay real, because the steps that are awaited
    // below would otherwise wait for a clock that nobody moves on.
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    // 47 days of 86,400,000 milliseconds each, which is far enough to land in another term.
    jest.useFakeTimers({ now: Date.now() + 47 * 86_400_000, doNotFake: [...doNotFake] });
    try {
      await transportMark({
        route_id: 2,
        children: [{ child_id: 10, am_boarded: false, pm_alighted: false }],
      });
      await open('absentChildren', line);
      // The days of the old term had two digits. One absence in the new term makes 1, so the count
      // is not carried over.
      expect(shown()).toMatch(/Pendo Mutiso.* 1 days absent this term/);
    } finally {
      // Put back even when an expectation fails, or the tests that follow would run 47 days ahead.
      jest.useRealTimers();
    }
  });
});

describe('fees', () => {
  it('are made once, also for a child that joins in the middle of a term', async () => {
    const line = await open('children');
    await press(line, '+ Enrol Child');
    await type(line, 'Child Name *', 'Furaha Nduta');
    await type(line, 'Parent Name *', 'Mercy Achieng');
    await type(line, 'Parent Phone *', '0722 000 701');
    await type(line, 'Fee Amount (KSh/term)', '9,000');
    // A route and its stop are chosen first, and then another route. The stop that goes out must
    // belong to the second route: route 1 with stop 2.
    await press(line, "Lang'ata");
    await press(line, 'Otiende');
    await press(line, 'Kilimani');
    await press(line, 'Adams');
    await press(line, 'Save');
    expect(line.to('/transport/child/save')).toEqual([
      expect.objectContaining({ child_id: 0, fee_amount: 9000, route_id: 1, stop_id: 2 }),
    ]);
    screen.getByText('Furaha Nduta saved');
    screen.getByText('Adams');
    await press(line, '← Back');
    await press(line, '+ Enrol Child');
    // The form for the next child starts empty and does not bring back the one just saved.
    expect(screen.getByLabelText('Child Name *')).toHaveDisplayValue('');

    await open('generateFees', line);
    await press(line, 'Generate Fees');
    // With the one who joined last week.
    expect(shown()).toMatch(/Generated 2 fees Total billed: KSh 20,000\s+Skipped: 13/);
    await press(line, 'Generate Fees');
    // A second run bills nobody twice: the 2 children billed before join the 13 who were skipped,
    // which makes 15. Of the 20,000 billed in the first run, 9,000 were Furaha's fee.
    expect(shown()).toMatch(/Generated 0 fees Total billed: KSh 0\s+Skipped: 15/);

    // The parent is known by the phone, however it was typed.
    const statement = await transportStatement({ parent_phone: '+254722000701' });
    // Furaha was typed with 0722 000 701 and is found under +254722000701, together with the two
    // children already known by that number. The balance equals her new fee of 9,000.
    expect(statement.children).toHaveLength(3);
    expect(statement.total_balance).toBe(9000);
  });

  it('are paid once, and every figure follows', async () => {
    const line = await open('dashboard');
    // Reads the same money from several calls and expects them to agree: what parents owe adds up
    // to the outstanding figure, payments equal revenue, and billed less collected is what is
    // owed. The two figures it gives back are compared before and after a payment.
    const figures = async () => {
      const { stats } = await transportDashboard();
      const parents = (await transportParents({ status: '' })).parents ?? [];
      const owed = (await transportOwing()).total_owed;
      expect(parents.reduce((total, one) => total + one.total_owed, 0)).toBe(owed);
      expect(stats?.outstanding).toBe(owed);
      expect((await transportPayments()).total).toBe(stats?.collected);
      expect((await transportProfit()).revenue).toBe(stats?.collected);
      const { billed = 0, collected = 0 } = await transportCollectionRate();
      expect(billed - collected).toBe(owed);
      return { owed, collected: stats?.collected ?? 0 };
    };
    const before = await figures();
    await open('recordPayment', line, { childId: 4, childName: 'Liam Kiplagat' });
    screen.getByText('Liam Kiplagat (9,000)');
    // Amounts are whole shillings. This one is refused in the form, and no call goes out.
    await type(line, 'Amount (KSh)', '1500.75');
    await press(line, 'Record Payment');
    screen.getByText('Enter a valid amount');
    await press(line, 'OK');
    expect(line.to('/transport/payment')).toEqual([]);
    await type(line, 'Amount (KSh)', '1,500');
    await type(line, 'Reference', 'tjk1');
    // The payment arrives but its answer does not, so the cashier sees an error and presses again.
    line.deaf = true;
    await press(line, 'Record Payment');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Record Payment');
    // 9,000 less 1,500 is 7,500. Had the second press been booked as another payment, it would be
    // 6,000.
    screen.getByText('Payment recorded. Balance: KSh 7,500');
    screen.getByText('Liam Kiplagat (7,500)');
    expect(await figures()).toEqual({
      owed: before.owed - 1500,
      collected: before.collected + 1500,
    });
    // After a success the amount is empty again, so one press too many books nothing.
    await press(line, 'Record Payment');
    screen.getByText('Enter a valid amount');
    await press(line, 'OK');
  });

  it('are said to be those of the child they were sent for, whoever is served by then', async () => {
    const line = await open('recordPayment', undefined, { childId: 4 });
    await type(line, 'Amount (KSh)', '700');
    // Holds back the answer to the first payment, so that the cashier can turn to another child
    // while it is still on its way.
    const release = hold(line);
    await press(line, 'Record Payment');
    // Ends the holding for calls made from here on; the one already held waits for `release`.
    line.held = undefined;
    await press(line, 'Change');
    await press(line, /^Imani Wanjiru/);
    await type(line, 'Amount (KSh)', '300');
    release();
    await settle(line);
    // The message names the child and amount that were sent, not what is in the form by then. The
    // 300 typed for the next child is still there.
    screen.getByText('KSh 700 · Liam Kiplagat');
    screen.getByDisplayValue('300');
  });

  it('are counted by a supervisor on the day they came in', async () => {
    const line = await open('dashboard');
    // Two payments on the same day, 1,500 and 2,500, make the 4,000 that the supervisor reads.
    for (const amount of [1500, 2500])
      await transportPayment({ child_id: 4, amount, method: 'cash', reference: '' });
    await openScreen('schooltransport', screens, 'paymentHistory', { line, person: 2 });
    screen.getByText('Today: KSh 4,000');
    // Paid yesterday.
    expect(shown()).not.toContain('KSh 3,000');
    await openScreen('schooltransport', screens, 'expenses', { line, person: 2 });
    screen.getByText('Today: KSh 0');
    expect(shown()).not.toContain('Diesel');
  });

  it('show a slip of ten times too much, and give it back', async () => {
    const line = await open('recordPayment', undefined, { childId: 4 });
    await type(line, 'Amount (KSh)', '9,000');
    expect(shown()).not.toContain('more than is owed');
    // One zero too many: 90,000 against 9,000 owed. The form warns of the 81,000 but does not
    // refuse, as a parent may pay ahead.
    await type(line, 'Amount (KSh)', '90,000');
    screen.getByText('KSh 81,000 more than is owed');
    await press(line, 'Record Payment');
    await open('adjustments', line, { childId: 4 });
    await press(line, 'refund');
    // The child is now 81,000 ahead, so a refund of one shilling more is turned down and the exact
    // sum brings the balance to 0. The cap of 5,000 that stops a large discount does not stop this
    // refund.
    await type(line, 'Amount (KSh)', '81,001');
    await press(line, 'Apply Adjustment');
    await press(line, 'OK');
    await type(line, 'Amount (KSh)', '81,000');
    await press(line, 'Apply Adjustment');
    screen.getByText('Adjustment applied. New balance: KSh 0');
  });

  it('of the next term hide no instalment that is still due, and spoil no rate', async () => {
    const line = await open('instalments');
    // Takes the name with the three words of the due date, so both visits can be compared without
    // writing a date into the test.
    const due = /Imani Wanjiru Next due: \S+ \S+ \S+/;
    const [before] = shown().match(due) ?? [];
    await open('generateFees', line);
    await press(line, /^Term 2/);
    await press(line, 'Generate Fees');
    expect(shown()).toContain('Generated 14 fees');
    await open('instalments', line);
    // Without this, a pattern that matched nothing would leave `before` undefined, and the
    // comparison below would mean little.
    expect(before).toBeTruthy();
    expect(shown()).toContain(before);
    // The fees of the next term are billed but not yet due. Counted in now, they would pull the
    // rate down.
    expect((await transportDashboard()).stats?.collection_rate).toBe(87.2);
  });

  it('are owed from the day they are due, and by each child alone', async () => {
    const line = await open('dashboard');
    const owed = async () => {
      const { children = [] } = await transportOwing();
      return children.map(one => [one.name, one.amount, one.days_overdue]);
    };
    const before = await owed();
    // Yusuf is 10 days late with 3,000. Eli does not appear, as being billed is not enough to be
    // owing.
    expect(before).toContainEqual(['Yusuf Abdi', 3000, 10]);
    // His next instalment is still to come.
    expect(before.flat()).not.toContain('Eli Njoroge');
    await transportGenerate({ term_id: 2 });
    await transportPayment({ child_id: 8, amount: 17000, method: 'cash', reference: '' });
    // Neither step may change the list: the next term is not due yet, and the 17,000 paid for
    // child 8 does not pay off Yusuf's 3,000, though the parents' screen shows the two Abdi
    // children on one line.
    expect(await owed()).toEqual(before);
    await open('parents', line);
    expect(shown()).toMatch(/Hawa Abdi, Yusuf Abdi Paid: KSh 42,000 KSh 3,000/);
  });

  it('are paid in the way that was chosen last, with the reference that was typed', async () => {
    const line = await open('recordPayment', undefined, { childId: 3 });
    await type(line, 'Amount (KSh)', '4000');
    await type(line, 'Reference', 'TJABC123');
    // The method is changed after the reference was typed. Both methods take a reference, so it
    // has to survive the change.
    await press(line, 'Bank');
    await press(line, 'Record Payment');
    expect(line.to('/transport/payment')).toMatchObject([
      { child_id: 3, amount: 4000, method: 'bank', reference: 'TJABC123' },
    ]);
    await open('instalments', line);
    expect(shown()).not.toContain('Imani Wanjiru');
  });

  it('are paid for the child that the form was opened for, also while the list does not load', async () => {
    const line = connect();
    // The list of children fails while payments go through. The form then has to live on the id
    // and name it was opened with.
    Object.assign(line, { trouble: 'offline', troubled: '/transport/children' });
    await open('recordPayment', line, { childId: 3, childName: 'Imani Wanjiru' });
    await type(line, 'Amount (KSh)', '4000');
    await press(line, 'Record Payment');
    expect(line.to('/transport/payment')).toMatchObject([{ child_id: 3, amount: 4000 }]);
  });

  // Each row gives the screen, its free text field, its button and the path that must stay unused.
  // Changing the child drops the amount and the text, so the press finds no amount and sends
  // nothing.
  it.each([
    ['recordPayment', 'Reference', 'Record Payment', '/transport/payment'],
    ['adjustments', 'Reason', 'Apply Adjustment', '/transport/adjustment'],
  ])('typed for one child never go to another: %s', async (key, text, button, path) => {
    const line = await open(key, undefined, { childId: 3 });
    await type(line, 'Amount (KSh)', '500');
    await type(line, text, 'Imani');
    await press(line, 'Change');
    await press(line, /^Liam Kiplagat/);
    await press(line, button);
    expect(line.to(path)).toEqual([]);
  });

  it('move by an adjustment, up to its cap', async () => {
    const line = await open('adjustments', undefined, { childId: 4 });
    // Kind and amount are set anew for each adjustment, as the form is used several times in a
    // row.
    const adjust = async (kind: string, amount: string) => {
      await press(line, kind);
      await type(line, 'Amount (KSh)', amount);
      await press(line, 'Apply Adjustment');
    };
    // Liam starts with 9,000 owed. A late join of 2,000 takes it down to 7,000, and a refund of
    // 500 brings it up to 7,500.
    await adjust('late join', '2,000');
    screen.getByText('Adjustment applied. New balance: KSh 7,000');
    await adjust('refund', '500');
    screen.getByText('Adjustment applied. New balance: KSh 7,500');
    await adjust('discount', '50000');
    screen.getByText('An adjustment is KSh 5,000 at most');
    const { fees = [] } = await transportChild({ id: 4 });
    // 10,000 billed less 2,500 paid is still 7,500, so the refused discount has left no trace.
    expect(fees.map(({ amount, paid }) => [amount, paid])).toEqual([[10000, 2500]]);

    // The next term is billed already, and it is this one that is overdue.
    await transportGenerate({ term_id: 2 });
    await adjust('discount', '1,000');
    const { children } = await transportOwing();
    // 7,500 less the discount of 1,000. Had the discount gone to the term billed last, the overdue
    // sum would still be 7,500.
    expect(children.find(one => one.child_id === 4)?.amount).toBe(6500);
  });
});

// The answer comes back without its figures. The forms must then confirm what was done and leave
// out a balance or a count they were not told. The text is matched whole, so 'Saved: 1/3 boarded'
// would not pass for 'Saved'.
it.each([
  ['recordPayment', 'Record Payment', '/transport/payment', 'Payment recorded'],
  ['adjustments', 'Apply Adjustment', '/transport/adjustment', 'Adjustment applied'],
  ['generateFees', 'Generate Fees', '/transport/fees/generate', 'Fees generated'],
  ['markAttendance', 'Save Attendance', '/transport/attendance/mark', 'Saved'],
])('says no more than the server told: %s', async (key, button, troubled, text) => {
  const line = await open(key, undefined, { childId: 4, routeId: 3 });
  // Two of the four screens have an amount to fill in. The others go straight to the button.
  if (screen.queryByLabelText('Amount (KSh)')) await type(line, 'Amount (KSh)', '500');
  Object.assign(line, { trouble: 'empty', troubled });
  await press(line, button);
  screen.getByText(text);
});

it('asks before a child leaves for good', async () => {
  const line = await open('childDetail', undefined, { childId: 11 });
  await press(line, 'Withdraw');
  await press(line, 'Cancel');
  expect(line.to('/transport/child/withdraw')).toEqual([]);
  await press(line, 'Withdraw');
  // The first press opens the question, and the second answers it with the button of the same
  // name.
  await press(line, 'Withdraw');
  expect(line.to('/transport/child/withdraw')).toEqual([{ child_id: 11 }]);
  screen.getByText('WITHDRAWN');
});

it('lays out the stops of a route and loses none', async () => {
  const line = await open('manageStops', undefined, { routeId: 1 });
  await press(line, '+ Add Stop');
  await press(line, 'Save Stops');
  screen.getByText('Stop name is required');
  await press(line, 'OK');
  expect(line.to('/transport/route/1/stops')).toEqual([]);
  // Three stored stops and the blank one. The refused save has thrown nothing away.
  const last = screen.getAllByLabelText('Stop name *').length;
  expect(last).toBe(4);
  await press(line, 'Remove');
  await press(line, 'Save Stops');
  const { stops = [], children = [] } = await transportRoute({ id: 1 });
  // The stored stops keep their sequence numbers, and each child still has a stop, although the
  // list is saved as a whole and without the stops' ids.
  expect(stops.map(({ sequence }) => sequence)).toEqual([10, 20, 30]);
  expect(children.every(({ stop }) => stop)).toBe(true);
});

it('puts no child at a stop that takes the place of another', async () => {
  const stops = [{ name: 'Yaya Centre', landmark: 'Opposite the market', sequence: 10 }];
  const other = { name: 'Elsewhere', landmark: '', sequence: 20 };
  await open('dashboard');
  await transportStops({
    id: 1,
    stops: [...stops, other].map(stop => ({ ...stop, pickup_time_am: '' })),
  });
  const { children = [] } = await transportRoute({ id: 1 });
  const at = (name: string) => children.filter(({ stop }) => stop === name).length;
  // Of the six children, two keep the stop that stayed. The other four are left without one and
  // are not moved to the newcomer at 20.
  expect([at('Yaya Centre'), at('Elsewhere'), at('')]).toEqual([2, 0, 4]);
});

it('enrols a child while the routes do not load, and keeps families without a phone apart', async () => {
  const line = await open('dashboard');
  // The routes are refused each time the form opens, and the child is saved without one. Neither
  // family gives a phone.
  for (const name of ['Ali', 'Bea']) {
    line.troubled = '/transport/routes';
    line.trouble = 'refusal';
    await open('childForm', line);
    await type(line, 'Child Name *', name);
    await type(line, 'Parent Name *', `Parent of ${name}`);
    await press(line, 'Save');
    line.trouble = undefined;
  }
  const { parents = [] } = await transportParents({ status: '' });
  // Two families, not one: an empty phone must not serve as the thing that joins children under a
  // parent.
  expect(parents.slice(-2).map(({ children }) => children)).toEqual([['Ali'], ['Bea']]);
  // A country code with no number behind it names nobody, so the statement is refused rather than
  // given for some family without a phone.
  await expect(transportStatement({ parent_phone: '+254' })).rejects.toThrow('phone number');
});

it('sets a switch back that the server turned down', async () => {
  const line = await open('settings');
  line.troubled = '/transport/settings/save';
  line.trouble = 'refusal';
  await press(line, 'SMS Payment Receipt');
  await press(line, 'OK');
  // While the call was on its way the switch showed the pressed state. After the refusal it shows
  // the stored one again, without a second press.
  expect(screen.getByLabelText('SMS Payment Receipt')).not.toBeChecked();
  line.trouble = undefined;
  await press(line, 'SMS Payment Receipt');
  // Just the pressed switch is sent, so the other settings are not written again.
  expect(line.to('/transport/settings/save').at(-1)).toEqual({ sms_payment_receipt: true });
  expect(screen.getByLabelText('SMS Payment Receipt')).toBeChecked();
});
