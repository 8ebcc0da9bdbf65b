/*
 * Tests the payout from calculation to release, together with what feeds it: advances,
 * corrections, statements and stock. Screens are driven by their visible labels against a test
 * line that records the requests, can hold an answer back, lose it or refuse. Several tests also
 * call the API directly, to act as a second person or to read what was really stored. The main
 * rule under test is that milk is paid for once, whatever happens between press and answer.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { sum } from '../../../kit';
import { connect, hold, signIn, type TestLine } from '../../../testing/line';
import { openScreen, press, settle, shown, type } from '../../../testing/screen';
import { dairyCollect } from '../milk/calls';
import { lastCycle, thisCycle } from '../periods';
import { screens } from '../screens';
import {
  dairyAdvances,
  dairyPayoutApprove,
  dairyPayoutCalculate,
  dairyPayroll,
  dairyStatement,
} from './calls';

const APPROVE = 'Approve & Release';

/** Mary Muthoni, who owes nothing, has brought 12.5 litres at KSh 52. */
async function withMilk() {
  // Connecting and signing in come first, since the collection and the direct calls in the tests
  // go over this line.
  const line = connect();
  signIn(line, 'dairy');
  await dairyCollect({ farmer_id: 3, litres: 12.5, shift: 'morning', quality_band: 'a' });
  return line;
}

/**
 * Stops at the calculated payout, with nothing released. `person` chooses who is at the screen.
 */
async function calculate(line: TestLine, person?: number) {
  await openScreen('dairy', screens, 'dairy-payout', { line, person });
  await press(line, 'Calculate payout');
}

/**
 * Released runs of the current cycle only; runs of earlier cycles would spoil the count.
 */
const runs = async () =>
  (await dairyPayroll()).runs.filter(run => run.period.startsWith(thisCycle().date_from));

it('is found again as it was after a look elsewhere, and is no entry that somebody forgot', async () => {
  const line = await withMilk();
  await calculate(line);
  await press(line, 'Menu');
  await press(line, 'Payroll report');
  await press(line, '← Back');
  screen.getByLabelText(APPROVE);
  // A calculated payout is a result, not typed input, so leaving it mustn't raise the warning for
  // unfinished entries.
  expect(shown()).not.toContain('Not finished');
});

describe('a payout pays once', () => {
  it('and is offered no more after a look elsewhere', async () => {
    const line = connect();
    signIn(line, 'dairy');
    await openScreen('dairy', screens, 'dairy-payout', { line });
    for (const name of ['Last cycle', 'Calculate payout', APPROVE, 'Menu', 'Payroll report'])
      await press(line, name);
    // Going back finds the released payout as it was left, whereas opening it afresh from the menu
    // below must start clean.
    await press(line, '← Back');
    screen.getByText(/^Payout released/);
    for (const name of ['Menu', 'Payroll report', 'Menu', 'Run payout']) await press(line, name);
    expect(shown()).not.toMatch(/Not finished|Payout released/);
  });

  it('when it is pressed twice', async () => {
    const line = await withMilk();
    await calculate(line);
    const button = screen.getByLabelText(APPROVE);
    // Pressed twice with no wait between, so the second press comes before any answer. One request
    // must go out all the same.
    fireEvent.press(button);
    fireEvent.press(button);
    await settle(line);
    screen.getByText(/^Payout released/);
    expect(line.to(dairyPayoutApprove.path)).toHaveLength(1);
    await press(line, 'New payout');
    await press(line, 'Calculate payout');
    // The first release covered all the milk of the cycle, so calculating again finds none.
    screen.getByText('No milk to pay for in this period');
  });

  it('when somebody looks elsewhere until the answer comes', async () => {
    const line = await withMilk();
    await calculate(line);
    // Holds the answer back, so that the release is still under way while the user walks through
    // other screens.
    const answer = hold(line);
    await press(line, APPROVE);
    for (const name of ['Menu', 'Payroll report', '← Back']) await press(line, name);
    // Back on the payout, the button must still show the release as under way, and pressing it
    // must not send another.
    await press(line, 'Approving and releasing...');
    line.held = undefined;
    answer();
    await settle(line);
    screen.getByText(/^Payout .* · KSh 13,498.20$/);
    expect(screen.queryByLabelText(APPROVE)).toBeNull();
    expect(line.to(dairyPayoutApprove.path)).toHaveLength(1);
  });

  it('when the answer got lost', async () => {
    const line = await withMilk();
    await calculate(line);
    // The request arrives but its answer doesn't: the payout is made, and the screen can't know
    // it.
    line.deaf = true;
    await press(line, APPROVE);
    await press(line, 'OK');
    line.deaf = false;
    for (const name of ['Menu', 'Payroll report', '← Back', APPROVE, 'Send it'])
      await press(line, name);
    // The repeat must equal the first request, so that it names the same payout and not a new one.
    // That nothing is left to pay afterwards shows that the milk was settled.
    const [first, second] = line.to(dairyPayoutApprove.path);
    expect(second).toEqual(first);
    await press(line, 'OK');
    screen.getByText('No milk to pay for in this period');
  });

  it('when somebody else was faster', async () => {
    const line = await withMilk();
    await calculate(line);
    // A second person calculates and releases the same cycle directly, after the screen has made
    // its own calculation. The screen's approval must then pay nothing and say so.
    const { payout_id } = await dairyPayoutCalculate(thisCycle());
    await dairyPayoutApprove({ payout_id });
    await press(line, APPROVE);
    screen.getByText(/Nothing was paid/);
    expect(await runs()).toHaveLength(1);
  });
});

it('takes an advance off once, and never above its cap', async () => {
  const line = await withMilk();
  await openScreen('dairy', screens, 'dairy-advances', { line });
  await press(line, '+ Issue');
  await type(line, 'Search by name, number, or phone', 'Mary');
  await press(line, 'Mary Muthoni');
  await type(line, 'Amount (KSh)', '10,000');
  await press(line, 'Issue Advance');
  screen.getByText('Advance of KSh 10,000 issued to Mary Muthoni');

  await calculate(line);
  // 12.5 litres at 52 make 650. The cap was left untouched, so 30% of that, 195, is the most that
  // comes off, and 455 remains.
  screen.getByText('12.5L · Gross KSh 650 · Ded KSh 195');
  screen.getByText('KSh 455');
  await press(line, APPROVE);
  const { advances } = await dairyAdvances({ status: 'active' });
  // 10,000 less the 195 taken. The statement below must show the same 195 and not take it again.
  expect(advances[0]).toMatchObject({ farmer: 'Mary Muthoni', balance: 9805 });
  await openScreen('dairy', screens, 'dairy-statement', { line, params: { farmer_id: 3 } });
  screen.getByText('-KSh 195');
});

it('lends a refused advance as an advance, though the next one is a loan', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-advances');
  await press(line, '+ Issue');
  await press(line, 'Peter Njoroge');
  await type(line, 'Amount (KSh)', '2,500');
  // The refusal is held until the type has been switched to a loan. The entry that comes back must
  // still be the advance that was sent.
  const answer = hold(line);
  line.trouble = 'refusal';
  await press(line, 'Issue Advance');
  await press(line, 'Loan');
  Object.assign(line, { trouble: undefined, held: undefined });
  answer();
  await settle(line);
  for (const name of ['OK', 'Go on with it', 'Issue Advance']) await press(line, name);
  screen.getByText('Advance of KSh 2,500 issued to Peter Njoroge');
});

describe('a statement', () => {
  /** What a farmer is told of the cycle before, and of this one. */
  const cycles = (farmer_id: number) =>
    Promise.all([lastCycle(), thisCycle()].map(span => dairyStatement({ farmer_id, ...span })));

  it('of both cycles comes to what one payout has paid for both', async () => {
    await withMilk();
    // Gives Grace Wambui, farmer 1, milk in this cycle too, so that both statements have something
    // to count.
    await dairyCollect({ farmer_id: 1, litres: 40, shift: 'morning', quality_band: 'a' });
    const { date_from } = lastCycle();
    // Starts with the last cycle and ends with this one, making a single payout over both.
    const payout = await dairyPayoutCalculate({ ...thisCycle(), date_from });
    await dairyPayoutApprove(payout);
    const grace = payout.lines.find(line => line.farmer === 'Grace Wambui');
    const told = await cycles(1);
    // Two statements added up must match the one payout to the cent. If Grace were missing from
    // it, the sum would be compared with 0.
    expect(sum(told, one => one.net_paid)).toBeCloseTo(grace?.net ?? 0, 2);
    expect(sum(told, one => one.total_deductions)).toBeCloseTo(grace?.deductions ?? 0, 2);
  });

  it('takes a debt off once while two cycles are unpaid, and keeps to that', async () => {
    await withMilk();
    const before = await cycles(1);
    const { payout_id } = await dairyPayoutCalculate(lastCycle());
    await dairyPayoutApprove({ payout_id });
    const after = await cycles(1);
    // Paying the older cycle must not move the debt to the newer one: both nets stay as they were
    // told before.
    expect(after.map(one => one.net_paid)).toEqual(before.map(one => one.net_paid));
  });
});

it('opens the cycle that the alert is about', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy');
  await press(line, /is not paid out/);
  // The whole list is compared, so the alert must ask for the last cycle straight away, with no
  // earlier request for the current one.
  expect(line.to(dairyPayoutCalculate.path)).toEqual([lastCycle()]);
  await press(line, APPROVE);
  await openScreen('dairy', screens, 'dairy', { line });
  expect(screen.queryByText(/is not paid out/)).toBeNull();
});

it('keeps the minus of a net below 0', async () => {
  const line = await withMilk();
  // Deductions above the gross: 50 less 400 is -350.
  const lines = [{ id: 1, farmer: 'Ann', litres: 1, gross: 50, deductions: 400, net: -350 }];
  // Put in front of the answers already there, so that this made-up payout is the one the screen
  // gets.
  line.office.businesses
    .find(({ slug }) => slug === 'dairy')
    ?.answers.unshift({ path: dairyPayoutCalculate.path, run: () => ({ payout_id: 1, lines }) });
  await calculate(line);
  screen.getByText('-KSh 350');
});

it('leaves the release to the owner', async () => {
  const line = await withMilk();
  Object.assign(line.business('dairy').staff[1] ?? {}, { role: 'manager' });
  await calculate(line, 2);
  // The manager sees the calculation, but this button takes the place of the release and sends
  // nothing.
  await press(line, 'Owner approval required');
  expect(line.to(dairyPayoutApprove.path)).toEqual([]);
  await openScreen('dairy', screens, 'dairy-payout', { line, person: 3 });
  screen.getByText('This screen is not yours');
});

it('says by how much a correction changes the payout, and only the owner decides', async () => {
  const line = await withMilk();
  await openScreen('dairy', screens, 'dairy-shift', { line, person: 2 });
  await press(line, 'Morning');
  await press(line, 'Mary Muthoni');
  await type(line, 'Litres', '2.5');
  await type(line, 'Why', 'The point was missing');
  await press(line, 'Submit request');
  const correction = 'Mary Muthoni - litres 12.5 -> 2.5';
  await press(line, correction);
  // Whoever asked for the correction can open it but isn't offered the decision.
  expect(screen.queryByText('Approve')).toBeNull();

  await openScreen('dairy', screens, 'dairy-corrections', { line });
  await press(line, correction);
  await press(line, 'Reject');
  // A rejection without a reason is stopped, which leaves the correction open for the approval
  // that follows.
  screen.getByText('Rejection reason is required');
  await press(line, 'OK');
  await press(line, 'Approve');
  // 10 litres fewer at 52 make -520. The next calculation pays 2.5 litres, 130.
  screen.getByText('Approved. Payout adjustment: KSh -520');
  await calculate(line);
  screen.getByText('2.5L · Gross KSh 130 · Ded KSh 0');
});

it('lets a clerk put goods into stock and record an expense, and shows him no totals', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-stock', { person: 3 });
  expect(shown()).not.toContain('Stock Value');
  await press(line, '+ Restock');
  await type(line, 'Qty', '5');
  await press(line, 'Add');
  // The 5 are added to the 12 in stock; they don't replace them.
  screen.getByText('Restocked AI service: 17 units');

  await openScreen('dairy', screens, 'dairy-expenses', { line, person: 3 });
  await press(line, '+ Add');
  await press(line, 'Reagents');
  await type(line, 'Amount (KSh)', '450.50');
  await press(line, 'Save Expense');
  // The typed "450.50" must go out as a number, in exactly one request.
  expect(line.to('/dairy/expense/save')).toMatchObject([{ category: 'reagents', amount: 450.5 }]);
  expect(shown()).not.toContain('This Month');
});
