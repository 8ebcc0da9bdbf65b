/*
 * Drives the money screens as a user would and checks both what is shown and what was sent.
 * Opening a second screen with the same line keeps the bookings made on the first, which is how a
 * payment is followed from one screen to the next. Setting line.deaf loses the answer but not the
 * request, and line.to lists what reached a path. The sums depend on the seeded students, so a
 * change to their fees changes the expected texts.
 */
import { screen } from '@testing-library/react-native';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { screens } from '../screens';
import { drivingCloseShift, drivingPay } from './calls';

const open = (key: string, options = {}) => openScreen('driving', screens, key, options);

/** Ann has a full course of KSh 16,000 and paid half of it; Paul has finished, and owes KSh 1,500. */
const [ANN, PAUL] = [1, 12];
/** The supervisor, and an instructor. */
const [BRIAN, AMINA] = [2, 3];

describe('taking a payment', () => {
  // One payment of 1,500 has to show in three places: Ann's debt goes from 8,000 to 6,500, her
  // paid fees from 8,000 to 9,500, and the school's arrears from 35,750 to 34,250.
  it('lowers the balance everywhere, once, though the first answer got lost', async () => {
    const { line } = await open('Arrears');
    screen.getByText('KSh 35,750 outstanding');

    await open('StudentProfile', { params: { id: ANN }, line });
    screen.getByText('KSh 8,000');
    await press(line, 'Take Payment');
    await type(line, 'Amount (KSh) *', '1,500');
    await press(line, 'M-Pesa');
    // The first press is booked although its answer is lost. Were the second press booked as well,
    // the balance would read 5,000 and M-Pesa 6,750.
    line.deaf = true;
    await press(line, 'Record Payment');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 6,500/);
    expect(shown()).toContain('Total KSh 11,750 Cash KSh 6,500 M-Pesa KSh 5,250');
    // The takings list one row for each payment, so a second booking would show her name twice.
    expect(screen.getAllByText('Ann Wairimu')).toHaveLength(1);

    await open('StudentProfile', { params: { id: ANN }, line });
    screen.getByText('KSh 9,500 of 16,000');
    await open('Arrears', { line });
    screen.getByText('KSh 34,250 outstanding');
  });

  // The last value has a letter o between its digits. It must be refused as a whole and not read
  // as 12 or 120.
  it.each(['', '0', '-500', '12o0'])('never sends "%s"', async amount => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    await type(line, 'Amount (KSh) *', amount);
    await press(line, 'Record Payment');
    expect(line.to('/driving/payments/create')).toEqual([]);
  });

  it('points out what is far above the debt', async () => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    // 8,000 is exactly what Ann owes, so no warning may appear. With 80,000 the excess is 80,000 -
    // 8,000 = 72,000.
    await type(line, 'Amount (KSh) *', '8,000');
    expect(shown()).not.toContain('more than');
    await type(line, 'Amount (KSh) *', '80,000');
    screen.getByText('KSh 72,000 more than is owed');
  });

  // The amount was typed while Ann was chosen. After the change to Hassan it must not be carried
  // over, so pressing the button sends nothing.
  it('never books on one student what was typed for another', async () => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    await type(line, 'Amount (KSh) *', '1500');
    await press(line, 'Change');
    await press(line, 'Hassan Omar');
    await press(line, 'Record Payment');
    expect(line.to('/driving/payments/create')).toEqual([]);
  });

  it('leaves nothing owed after it came in parts', async () => {
    const { line } = await open('Arrears');
    screen.getByText('Paul Wekesa');
    // 186.11 + 383.03 = 569.14, which leaves 930.86 of the 1,500. Fractions like these are inexact
    // in binary, and a tiny remainder would keep Paul among the debtors.
    for (const amount of [186.11, 383.03])
      await drivingPay({ student_id: PAUL, amount, method: 'cash', ref: '' });
    await open('TakePayment', { params: { student_id: PAUL }, line });
    await type(line, 'Amount (KSh) *', '930.86');
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 0/);
    await open('Arrears', { line });
    expect(shown()).not.toContain('Paul Wekesa');
  });

  it('is not asked for before its day', async () => {
    await open('Arrears');
    screen.getByText('Ann Wairimu');
    expect(shown()).not.toContain('Hassan Omar');
  });

  it('is as old as the instalment, and not as the student', async () => {
    // Counted from his arrival, Joseph's debt would be about 21 days old and fall under 15-30
    // days. Counted from the due date it belongs to the youngest group.
    await open('ArrearsAging');
    // Joseph came three weeks ago, and his second part falls due today.
    expect(shown()).toContain('0-7 days KSh 9,250');
  });

  // Paul has finished but must still be found in the loaded students, because without a match the
  // screen has no payment to send.
  it('takes the last fee of somebody who has finished', async () => {
    const { line } = await open('TakePayment', { params: { student_id: PAUL } });
    screen.getByText('Owes KSh 1,500');
    await type(line, 'Amount (KSh) *', '1500');
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 0/);
  });
});

// The single debts stay visible to an instructor. The word "outstanding" stands only in the line
// with the total, so its absence shows that the sum is withheld.
it('tells an instructor who owes what, and no sum of it', async () => {
  await open('Arrears', { person: AMINA });
  screen.getByText('KSh 8,000');
  expect(shown()).not.toContain('outstanding');
});

// The expected 6,500 may not appear before the count. The second press asks first instead of
// sending, so one request is all that reached the path. Brian then sees 6,250 - 6,500 = -250 and
// no choice of period.
it('counts the drawer blind, and shows a supervisor whose answer got lost that it is closed', async () => {
  const { line } = await open('ShiftClose', { person: BRIAN });
  expect(shown()).not.toContain('6,500');
  await type(line, 'Counted Cash (KSh)', '6,250');
  line.deaf = true;
  await press(line, 'Close Shift');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Close Shift');
  screen.getByText('Send it again?');
  expect(line.to('/driving/shift/close')).toHaveLength(1);
  await open('Variance', { line, person: BRIAN });
  screen.getByText('Total variance: KSh -250');
  screen.getByText('Closed by Brian Otieno');
  expect(shown()).not.toContain('Month');
});

it('finds a drawer right that holds to the cent what came in', async () => {
  const { line } = await open('ShiftClose');
  // Closing first empties the drawer of the 6,500 already taken, so that the next count is
  // compared with the two new payments alone: 1,100.10 + 2,200.20 = 3,300.30.
  await drivingCloseShift({ counted_cash: 6500, notes: '' });
  for (const amount of [1100.1, 2200.2])
    await drivingPay({ student_id: 10, amount, method: 'cash', ref: '' });
  await type(line, 'Counted Cash (KSh)', '3,300.30');
  await press(line, 'Close Shift');
  screen.getByText('Counted matches exactly');
});
