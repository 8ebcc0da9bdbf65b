/*
 * Tests the buyers' side of the dairy by opening its screens, pressing and typing as a person
 * would, and reading the text that appears. `openScreen` gives back a `line`, which the tests use
 * to hold back an answer, cause a refusal or count requests. `getByText` throws unless exactly one
 * element matches, so those calls are checks even without `expect`.
 */
import { screen } from '@testing-library/react-native';
import { hold } from '../../../testing/line';
import { openScreen, press, settle, type } from '../../../testing/screen';
import { screens } from '../screens';
import { dairyAging, dairyBuyers } from './calls';

// At KSh 65 a litre, 12.5 litres make 812.50, so the half litre shows whether cents survive.
it('brings a delivery to the buyer’s account, and his payments off it, to the cent', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-deliver');
  await press(line, 'Bidii Milk Bar');
  await type(line, 'Litres delivered', '12.5');
  await press(line, 'Record Delivery · KSh 812.50');
  screen.getByText('Bidii Milk Bar · 12.5L · Invoice KSh 812.50');

  // Handing on the same `line` lets the payment screen see the delivery made above. The payments
  // then take 812.50 down to 312.50 and to 0.
  await openScreen('dairy', screens, 'dairy-payment', { line });
  for (const [amount, left] of [
    ['500', 'Balance: KSh 312.50'],
    ['312.50', 'Balance: KSh 0'],
  ] as const) {
    await press(line, 'Bidii Milk Bar');
    await type(line, 'Amount (KSh)', amount);
    await press(line, 'Record Payment');
    screen.getByText(new RegExp(`Payment Recorded · Bidii Milk Bar · KSh ${amount} · MPESA`));
    screen.getByText(left);
  }
});

it('leaves the next buyer alone when the answer for the one before comes late', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-payment');
  const pay = async (buyer: string, amount: string) => {
    await press(line, buyer);
    await type(line, 'Amount (KSh)', amount);
  };
  await pay('Bidii Milk Bar', '500');
  // The first payment's answer is held until `answer()` is called, and by then the second buyer's
  // amount has been typed. The receipt for the first buyer must appear and the typed 36,000 must
  // still be there.
  const answer = hold(line);
  await press(line, 'Record Payment');
  await press(line, 'Change');
  await pay('Green Valley School', '36,000');
  answer();
  await settle(line);
  screen.getByText(/Bidii Milk Bar · KSh 500/);
  screen.getByDisplayValue('36,000');
});

it('takes nothing from a refused payment to the next buyer, nor how it was paid', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-payment');
  await press(line, 'Bidii Milk Bar');
  await type(line, 'Amount (KSh)', '500');
  await press(line, 'Bank');
  // Set for this one press only and cleared right after, so the second buyer's payment goes
  // through. "Bank" was chosen for the refused one, and MPESA in the last receipt shows that the
  // choice did not carry over.
  line.trouble = 'refusal';
  await press(line, 'Record Payment');
  line.trouble = undefined;
  await press(line, 'OK');
  await press(line, 'Change');
  await press(line, 'Green Valley School');
  await type(line, 'Amount (KSh)', '700');
  await press(line, 'Record Payment');
  screen.getByText(/Green Valley School · KSh 700 · MPESA/);
});

it('lets a supervisor correct a buyer, and leaves the price as it is', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-buyers', { person: 2 });
  await press(line, 'Bidii Milk Bar');
  // The price field is missing for this person, so the save has to send the stored price by
  // itself. The KSh 65/L at the end would fail if it sent 0.
  expect(screen.queryByLabelText(/^Price per Litre/)).toBeNull();
  await type(line, 'Phone', '0712345678');
  await press(line, 'Update Buyer');
  screen.getByText('cash | cans | 0712345678');
  screen.getByText('KSh 65/L');
});

it('says the same of all debts on the buyers and the aging page', async () => {
  await openScreen('dairy', screens, 'dairy-aging');
  const buyers = await dairyBuyers();
  const { buyers: aged, grand_total } = await dairyAging();
  // A missing balance counts as 0. `toBe` compares exactly, so the two totals must agree without
  // rounding.
  const owed = buyers.reduce((sum, one) => sum + (one.outstanding_balance ?? 0), 0);
  expect(grand_total).toBe(owed);
  // The spans of lateness must add up to the buyer's total, so no debt may be left out or counted
  // twice. Names that begin with a digit can't be destructured by shorthand and are read from
  // `late`.
  for (const { total_outstanding, current = 0, over_30_days = 0, ...late } of aged)
    expect(
      current +
        over_30_days +
        (late['1_7_days'] ?? 0) +
        (late['8_14_days'] ?? 0) +
        (late['15_30_days'] ?? 0),
    ).toBe(total_outstanding);
});

it('reads the losses of the same days again', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-reconciliation');
  await press(line, 'Go');
  await press(line, 'Go');
  // One request from opening the screen and one for each press of "Go", although the days stay the
  // same in between.
  expect(line.to('/dairy/reconciliation')).toHaveLength(3);
});
