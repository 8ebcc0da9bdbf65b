/*
 * Drives the chama screens as a person would and checks that what they show, what they send and
 * what the calls answer agree with each other. A test opens a screen by its key, presses and
 * types, then looks at the request bodies the line took for a path, or reads the figures back
 * through the calls. Handing the same line to a later open carries on from what was recorded
 * before, so the order of steps inside such a test matters. The person number decides who is
 * signed in, and with that which totals and buttons appear.
 */
import { screen } from '@testing-library/react-native';
import { cents, money, sum } from '../../kit';
import { AppFrame } from '../../kit/frame/appFrame';
import { connect, signIn, type TestLine } from '../../testing/line';
import { draw, openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  chamaAnnualReport,
  chamaBalance,
  chamaCollectionRate,
  chamaContributionRecord,
  chamaContributions,
  chamaDashboard,
  chamaLoanDetail,
  chamaLoanReport,
  chamaLoans,
  chamaMemberStatement,
  chamaMembers,
  chamaRotationRecord,
  chamaRotationSchedule,
  chamaSettingsSave,
  chamaTransactions,
  chamaWelfare,
} from './calls';
import { SetupGate } from './setup';

walk('chama', app.screens);

/**
 * Fixes the vertical and its screens, so a test names just the key. Options carry the line to go
 * on with, the person to sign in, or the params of the screen.
 */
const open = (key: string, options = {}) => openScreen('chama', app.screens, key, options);

/** Reads the same money on every screen that shows it, and gives what the group has. */
async function expectAgreement(line: TestLine) {
  // The calls below answer for whoever is signed in, so the default person has to be back in place
  // first: the test may have just acted as somebody else.
  signIn(line, 'chama');
  const balance = await chamaBalance();
  const members = await chamaMembers();
  // The const assertion keeps the two directions as literal types, which the call needs. Both
  // lists cover the year, so their difference can be compared before and after a step.
  const [came, went] = await Promise.all(
    (['in', 'out'] as const).map(direction => chamaTransactions({ direction, period: 'year' })),
  );
  const dashboard = await chamaDashboard();
  const loans = await chamaLoans({ status: 'active' });
  const turns = await chamaRotationSchedule();
  const { fund_balance } = await chamaWelfare();

  expect(dashboard.balance).toBe(balance.balance);
  // Totals are added up again from single records instead of being trusted as answered. The sum
  // goes through cents because adding fractions in floating point can leave a tiny tail, and toBe
  // wants the exact number.
  expect(cents(sum(members, one => one.total_contributed))).toBe(balance.total_contributions);
  expect(cents(sum(loans, one => one.balance))).toBe(balance.loans_out);
  expect(dashboard.loans_out).toBe(balance.loans_out);
  // The loan report is a third source for the same figure, after the balance and the dashboard.
  expect((await chamaLoanReport({ period: 'year' })).outstanding).toBe(balance.loans_out);
  expect(cents(sum(turns, one => one.amount))).toBe(balance.payouts);
  expect(cents(sum(came?.transactions, one => one.amount))).toBe(came?.total);

  // The people who sign in read their own statements.
  for (const person of [1, 2, 3]) {
    signIn(line, 'chama', person);
    const { member_name, total, contributions } = await chamaMemberStatement();
    expect(cents(sum(contributions, one => one.amount))).toBe(total);
    // A name that is not among the members gives undefined here, which fails against the total
    // instead of passing unnoticed.
    expect(members.find(({ name }) => name === member_name)?.total_contributed).toBe(total);
  }
  // The loop above ends signed in as person 3, so the default person is put back for the steps
  // that follow.
  signIn(line, 'chama');
  return {
    has: cents(balance.balance + fund_balance),
    flow: cents((came?.total ?? 0) - (went?.total ?? 0)),
    ...balance,
  };
}

// Each step changes the group's money in one way and then runs the whole agreement again, so a
// figure that one screen forgets to move shows up at that step. The steps share one line and build
// on each other.
it('agrees to the cent after a late loan, a late contribution, a claim and a payout', async () => {
  const { line } = await open('loan-repay');
  // Holds the reading of the step before. It is replaced after each change, so a step is measured
  // against its predecessor and not against the start.
  let before = await expectAgreement(line);
  /** What the group has changes by what its lists of money in and out say, and by nothing else. */
  const expectChange = async (change: number) => {
    const after = await expectAgreement(line);
    // Covers the group balance and the welfare fund together, while the flow below comes from the
    // transaction lists. Both must move by the same signed amount: 1500.5 for a repayment, -4000
    // for a claim.
    expect(cents(after.has - before.has)).toBe(change);
    expect(cents(after.flow - before.flow)).toBe(change);
    // The old reading is kept before it is overwritten, so the caller can compare single fields
    // across this one step.
    const last = before;
    before = after;
    return { after, last };
  };

  await press(line, 'Peter Odhiambo');
  await type(line, 'Repayment amount (KSh)', '1,500.50');
  await press(line, 'Record repayment');
  // The comma typed in 1,500.50 must be gone by now: the request carries a plain number.
  expect(line.to('/chama/loan/repay')).toEqual([{ loan_id: 2, amount: 1500.5 }]);
  const { after, last } = await expectChange(1500.5);
  // A repayment moves money from loans to balance, so loans out falls by exactly what came in. The
  // loan itself goes from 12,000 to 10,499.50.
  expect(cents(last.loans_out - after.loans_out)).toBe(1500.5);
  expect((await chamaLoanDetail({ loan_id: 2 })).balance).toBe(10499.5);

  await open('record', { line });
  await press(line, 'Daniel Mwangi');
  await type(line, 'Amount', '2,500.50');
  await press(line, 'Cash');
  await press(line, 'Record contribution');
  const paid = await expectChange(2500.5);
  expect(cents(paid.after.total_contributions - paid.last.total_contributions)).toBe(2500.5);

  // The chair has approved this claim: it is paid once the treasurer does, and out of the fund.
  await open('welfare-claims', { line, person: 2 });
  await press(line, 'Approve');
  // The claim leaves through the fund, so the group as a whole has 4,000 less while the balance
  // checked next stays put.
  const claim = await expectChange(-4000);
  expect(claim.after.balance).toBe(claim.last.balance);

  await open('rotation', { line });
  await press(line, 'Pay out, Mary Wambui');
  // The label holds the amount, so this press finds its button only if the screen offers the
  // balance that the last reading gave.
  await press(line, `Pay out ${money(claim.after.balance)}`);
  // The whole balance goes out and the fund stays, so the change is minus the balance, not minus
  // all the group has.
  const payout = await expectChange(-claim.after.balance);
  expect(payout.after.balance).toBe(0);
});

it('pays out whoever still waits, once, and never nothing', async () => {
  const { line } = await open('rotation');
  // Eight members still wait; the count falls to seven once one of them has been paid.
  expect(screen.getAllByText('Pay out')).toHaveLength(8);
  await press(line, 'Pay out, Grace Njeri');
  // Opening a turn must send nothing yet: it first shows how much would go out.
  expect(line.to('/chama/rotation/record')).toEqual([]);
  const { balance } = await chamaBalance();

  // Somebody else pays this turn, while the screen still offers it.
  await chamaRotationRecord({ member_id: 7, amount: balance });
  // The open form still holds the old amount, so the request does go out and it is the answer that
  // refuses it.
  await press(line, `Pay out ${money(balance)}`);
  // getByText throws when the text is missing, so such a bare call is a check in itself.
  screen.getByText('Grace Njeri has had this turn already');
  await press(line, 'OK');
  expect(screen.getAllByText('Pay out')).toHaveLength(7);
  // The payout made in between emptied the balance, so the next member gets a note instead of a
  // button.
  await press(line, 'Pay out, Mary Wambui');
  screen.getByText('The group balance is KSh 0: there is nothing to pay out yet.');
});

it('pays the group balance to nobody else while it is on its way to one', async () => {
  const { line } = await open('rotation');
  const { balance } = await chamaBalance();
  const { fetch } = global;
  // A placeholder until the promise below is made. Its executor runs at once, so arrive is the
  // real resolve long before it is called.
  let arrive = () => {};
  const way = new Promise<void>(resolve => {
    arrive = resolve;
  });
  global.fetch = async (...request) => {
    // Holds back just the payout. Other requests pass straight through, so the second turn can
    // still load the balance and draw its form.
    if (String(request[0]).endsWith('/chama/rotation/record')) await way;
    return fetch(...request);
  };
  await press(line, 'Pay out, Mary Wambui');
  await press(line, `Pay out ${money(balance)}`);
  await press(line, 'Pay out, Grace Njeri');
  // Grace's form shows the busy label although the payout is Mary's, because both forms send under
  // the same key. Pressing it must not add a request.
  await press(line, 'Paying out...');
  arrive();
  await settle(line);
  // An array in toMatchObject must match in length too, so this also proves that a single payout
  // was sent.
  expect(line.to('/chama/rotation/record')).toMatchObject([{ amount: balance }]);
});

// Daniel pays 500 and then 250. The draft belongs to the member chosen, so a slip to another name
// must neither carry his amount over nor lose it.
it('keeps the member chosen, and what was paid in parts stands with what is still unpaid', async () => {
  const { line } = await open('record');
  await press(line, 'Esther Akinyi');
  await type(line, 'Amount', '2,000');
  await press(line, 'Record contribution');
  await press(line, 'Daniel Mwangi');
  await type(line, 'Amount', '500');
  // Somebody else is tapped by a slip.
  await press(line, 'Grace Njeri');
  // Grace has no draft of her own, so the 500 typed for Daniel must not show under her name.
  expect(screen.getByLabelText('Amount')).toHaveDisplayValue('');
  await press(line, 'Daniel Mwangi');
  // Nothing is typed again after going back to Daniel: the 500 sent here is the draft that was
  // kept for him.
  await press(line, 'Record contribution');
  // No member is pressed before this amount, because the choice outlives a recorded contribution.
  await type(line, 'Amount', '250');
  await press(line, 'Record contribution');
  expect(line.to('/chama/contribution/record')).toEqual([
    { member_id: 11, amount: 2000, payment_method: 'mpesa' },
    { member_id: 12, amount: 500, payment_method: 'mpesa' },
    { member_id: 12, amount: 250, payment_method: 'mpesa' },
  ]);
  const { contributions, unpaid } = await chamaContributions();
  // The 750 paid in two parts does not settle his month, so he is listed both among those who paid
  // and among the unpaid.
  expect(unpaid.map(({ name }) => name)).toContain('Daniel Mwangi');
  await open('this-cycle', { line });
  expect(shown()).toContain(`Paid ${contributions.length} Total collected`);
});

it('shows a supervisor the money of today, not of the month', async () => {
  const { line } = await open('this-cycle');
  expect(shown()).toContain('Total collected KSh 10,000');
  // These two payments add 2,000 to today. The 6,000 expected below therefore includes 4,000 that
  // was there before.
  for (const amount of [1500, 500])
    await chamaContributionRecord({ member_id: 7, amount, payment_method: 'cash' });
  await open('this-cycle', { line, person: 2 });
  // The space at the end of the expected text makes sure the figure stops there.
  expect(shown()).toContain('Paid 7 Collected today KSh 6,000 ');
  expect(shown()).not.toMatch(/Total collected|Target/);
});

it('lets an attendant remind who has not paid, without a total in sight', async () => {
  const { line } = await open('this-cycle', { person: 3 });
  expect(shown()).toContain('Unpaid members');
  await press(line, 'Send reminder to unpaid');
  screen.getByText('Reminders sent');
  for (const key of ['this-cycle', 'arrears', 'active-loans', 'overdue', 'investments']) {
    await open(key, { line, person: 3 });
    // Amounts must be on the screen, or the next check would also pass on a page that drew
    // nothing.
    expect(shown()).toMatch(/KSh/);
    expect(shown()).not.toMatch(/Total|Collected|Target/);
  }
});

it('lets an attendant claim without seeing what the fund holds', async () => {
  const { line } = await open('welfare-claims', { person: 3 });
  expect(shown()).not.toContain('Fund');
  await open('submit-claim', { line, person: 3 });
  await press(line, 'Medical');
  await type(line, 'Amount (KSh)', '50,000');
  await type(line, 'Reason', 'Clinic');
  // Matches any case, so neither a label nor a hint may mention the fund while the claim is being
  // filled in.
  expect(shown()).not.toMatch(/fund/i);
  await press(line, 'Submit claim for KSh 50,000');
  // The refusal comes after sending, and says that the fund falls short without saying by how
  // much.
  screen.getByText('The welfare fund cannot pay this claim');
});

// A gain carries a plus before the currency, while a loss has its minus next to the digits.
it.each([
  [1, '+KSh 3,500'],
  [2, 'KSh -500'],
])('tells what investment %i has gained or lost: %s', async (investmentId, gain) => {
  await open('investment-detail', { params: { investmentId } });
  expect(shown()).toContain(`Gain/Loss ${gain}`);
});

it('opens the attendance of a meeting from its alert', async () => {
  const { line } = await open('alerts');
  await press(line, /Missed the last meeting/);
  expect(line.to('/chama/meeting/detail')).toEqual([{ meeting_id: 2 }]);
  screen.getByText('Group meeting');
});

it('counts for a month what was paid for it, not what is late or ahead', async () => {
  const { line } = await open('collection-rate');
  // Reads the first cycle of the month view, with 0 when there is none, so the test compares a
  // difference and not a fixed figure.
  const collected = async () =>
    (await chamaCollectionRate({ period: 'month' })).cycles[0]?.collected ?? 0;
  const before = await collected();
  // Joseph pays a year ahead, Daniel the oldest of his late months.
  await chamaContributionRecord({ member_id: 6, amount: 24000, payment_method: 'cash' });
  await chamaContributionRecord({ member_id: 12, amount: 2000, payment_method: 'cash' });
  // Of the 26,000 just paid, only Daniel's 2,000 belongs to the month shown. Joseph's 24,000 is
  // for months still to come.
  expect(await collected()).toBe(before + 2000);
  await open('collection-rate', { line });
  expect(shown()).toContain(`${money(before + 2000)} of 24,000`);
});

it("shares out a year's surplus to the cent, once", async () => {
  const { line } = await open('annual-report');
  const year = new Date().getFullYear() - 1;
  await press(line, String(year));
  const { net_surplus, dividends } = await chamaAnnualReport({ year });
  // Rounding each share must not lose or add a cent: the shares together make up the surplus
  // exactly.
  expect(cents(sum(dividends, one => one.dividend))).toBe(net_surplus);
  const { balance } = await chamaBalance();
  await press(line, 'Distribute dividends');
  screen.getByText(`Dividends distributed for ${year}`);
  expect((await chamaBalance()).balance).toBe(cents(balance - net_surplus));
  // queryByText gives null for a missing button where getByText would throw. With the button gone,
  // the same year cannot be shared out twice from here.
  expect(screen.queryByText('Distribute dividends')).toBeNull();
});

it('lets the chair change the rules, the secretary the constitution, and others nothing', async () => {
  // The chair has approved the only claim.
  const buttons = {
    'group-profile': 'Edit profile',
    constitution: 'Edit constitution',
    'welfare-claims': 'Approve',
  };
  // Each row of rights follows the order of the buttons above: profile, constitution, claim. Keep
  // both in step when adding a screen.
  for (const [person, rights] of [
    [1, [true, true, false]],
    [2, [false, false, true]],
    [3, [false, true, false]],
  ] as const)
    for (const [i, [key, label]] of Object.entries(buttons).entries()) {
      await open(key, { person });
      // Person and key stand in the compared object so that a failure tells which case broke.
      expect({ person, key, may: screen.queryByText(label) !== null }).toEqual({
        person,
        key,
        may: rights[i],
      });
    }
});

it('sets a new group up before anything else', async () => {
  const line = connect();
  const me = signIn(line, 'chama');
  // Saves the group without a name first, which is the state in which the gate asks for the setup.
  await chamaSettingsSave({ name: '' });
  await draw(
    line,
    <SetupGate me={me} onSignOut={() => {}}>
      {() => null}
    </SetupGate>,
  );
  await type(line, 'Group name', 'Tujenge');
  await type(line, 'Contribution amount (KSh)', '1,000');
  await press(line, 'Start');
  expect(screen.queryByText('Set up your group')).toBeNull();
  // Reads the answers back from the dashboard, so the test proves they were saved and not just
  // that the form closed.
  const { group_name, contribution_amount } = await chamaDashboard();
  expect({ group_name, contribution_amount }).toEqual({
    group_name: 'Tujenge',
    contribution_amount: 1000,
  });
});

it('finds the form open again, with what was typed', async () => {
  const line = connect();
  const me = signIn(line, 'chama');
  // Draws the whole frame, since the test has to leave the screen and come back through the menu.
  await draw(
    line,
    <AppFrame {...app} start="constitution" me={me} name="Chama" onSignOut={() => {}} />,
  );
  await press(line, 'Edit constitution');
  await type(line, 'Group constitution', 'Rule one');
  // Leaves with the text unsaved. The draft has to survive the screen being replaced by another.
  await press(line, 'Repay');
  await press(line, 'Menu');
  await press(line, 'Group rules');
  await press(line, 'Constitution');
  await press(line, 'Go on with it');
  expect(screen.getByLabelText('Group constitution').props.value).toBe('Rule one');
});
