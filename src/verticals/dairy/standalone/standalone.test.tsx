/*
 * Drives the dairy screens as a user would, by typing, pressing and reading the text shown, and
 * also checks what was sent. Opening a screen gives a `line`; handing it to the next `open` lets
 * that screen show what the earlier one changed, and `line.to(path)` lists what went to one path.
 * Totals are mostly read before and after an action and compared by their difference, so those
 * tests do not depend on the starting data.
 */
import { act, screen } from '@testing-library/react-native';
import { flushQueue } from '../../../core/offline/queue';
import { openScreen, press, settle, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { dairyCollect } from '../milk/calls';
import { dairyPayoutApprove, dairyPayroll } from '../payout/calls';
import { dairyReject } from '../quality/calls';
import { app } from './app';
import { dairyStandalonePayout } from './calls';

// Gets the whole table, so a screen added there is included without a change here.
walk('dairy', app.screens);

/**
 * Pass `{ line }` to carry on with the data of an earlier screen; the before and after comparisons
 * rely on it.
 */
const open = (key: string, options = {}) => openScreen('dairy', app.screens, key, options);

/** The figure that the screen shows after a label. */
function figure(label: string) {
  // The label goes into the pattern as it is, so special characters in it must be escaped by the
  // caller. Only the first match counts, with or without 'KES' before the number. The `?? []`
  // turns a failed match into undefined digits, which the next line reports.
  const [, digits] = new RegExp(`${label} (?:KES )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  // Stops with the label's name instead of letting NaN travel into a comparison. A figure of zero
  // passes, because '0' is a non-empty string.
  if (!digits) throw new Error(`No figure after "${label}"`);
  // Number() gives NaN for text with commas, so all of them go first: '-1,204.50' becomes -1204.5.
  return Number(digits.replace(/,/g, ''));
}

describe('milk at the churn', () => {
  // Each row holds the litres typed, the result pressed, the litres turned away and the pairs
  // expected as [accepted, turned away]. Of 20 litres with 4.5 turned away, 15.5 are accepted. A
  // comma is taken as a thousands mark in '1,200', while '18,5' sends nothing, and neither does
  // 'four' or a can turned away whole.
  it.each([
    ['12.5', 'Passed', '', [[12.5, 0]]],
    ['1,200', 'Passed', '', [[1200, 0]]],
    ['20', 'Souring', '4.5', [[15.5, 4.5]]],
    ['20', 'Souring', '', [[20, 0]]],
    ['4', 'Souring', '4', []],
    ['18,5', 'Passed', '', []],
    ['18', 'Souring', 'four', []],
  ])('of %s litres, %s, with "%s" turned away sends %j', async (litres, result, rejected, sent) => {
    const { line } = await open('record');
    await type(line, 'Litres in the can', litres);
    await press(line, result);
    if (rejected) await type(line, 'Litres turned away', rejected);
    // The button's label changes when the entry cannot be sent, so the pattern accepts both. That
    // lets one step serve the rows that send and the rows that must not.
    await press(line, /^Record it$|^Farmer and litres first$/);
    // Brings both kinds of call into one shape, so a can sent to both paths would show up as two
    // pairs and fail.
    expect([
      ...line.to(dairyCollect.path).map(one => [one.litres, 0]),
      ...line.to(dairyReject.path).map(one => [one.litres_accepted, one.litres_rejected]),
    ]).toEqual(sent);
  });

  it('is priced by the band that the farmer’s milk tested as', async () => {
    const { line } = await open('record');
    await type(line, 'Litres in the can', '20');
    // The price is shown before anything is sent: 20 × 44 = 880. `getByText` throws when nothing
    // matches, so it is a check in itself.
    screen.getByText('20 litres at KSh 44 = KSh 880');
    await press(line, 'Record it');
    expect(line.to(dairyCollect.path)).toMatchObject([{ quality_band: 'c' }]);
    expect(shown()).toContain('band C at KSh 44 a litre = KSh 880.');
  });

  // Follows one can through three screens: of 20 litres, 4 are turned away, so the day's
  // collection and the farmer's month rise by 16 and the day's loss by 4.
  it('shows on the dashboard and with the farmer', async () => {
    const { line } = await open('dashboard');
    const before = [figure('Today collected'), figure('Loss today')];
    await open('farmers', { line });
    // The label is the farmer's whole line up to the number. The plus of the phone number is
    // escaped because `figure` reads labels as patterns.
    const month = figure('Samuel Kimani Gatundu · \\+254700000204');
    await open('record', { line });
    await press(line, 'Change');
    await press(line, 'Samuel Kimani');
    await type(line, 'Litres in the can', '20');
    await press(line, 'Failed the lactometer');
    await type(line, 'Litres turned away', '4');
    await press(line, 'Record it');
    expect(shown()).toMatch(
      /16 litres accepted from Samuel Kimani · \w+ · band \w at KSh \d+ a litre = KSh [\d,]+\. 4 litres turned away/,
    );
    // Shows that the can went straight through and did not wait in the offline queue, which would
    // leave the dashboard unchanged.
    expect(shown()).not.toContain('Saved on the phone');
    await open('dashboard', { line });
    // The `?? 0` only satisfies the type of an indexed array; `figure` has already thrown if a
    // number was missing.
    expect([figure('Today collected'), figure('Loss today')]).toEqual([
      (before[0] ?? 0) + 16,
      (before[1] ?? 0) + 4,
    ]);
    await open('farmers', { line });
    expect(figure('Samuel Kimani Gatundu · \\+254700000204')).toBe(month + 16);
  });

  // Farmer, shift and result are pressed once and must still hold for the next can, while the
  // litres are typed anew each time.
  it('goes to the farmer, shift and result that were chosen, until another is', async () => {
    const { line } = await open('record');
    const take = async (litres: string) => {
      await type(line, 'Litres in the can', litres);
      await press(line, 'Record it');
    };
    await take('10');
    await press(line, 'Change');
    await press(line, 'Samuel Kimani');
    await press(line, 'Evening');
    await press(line, 'Souring');
    await type(line, 'Litres turned away', '2');
    await take('12');
    // The missing-entry label is back because the litres were cleared after recording; the farmer
    // is still chosen.
    screen.getByText('Farmer and litres first');
    await type(line, 'Litres turned away', '1');
    await take('8');
    // What both later cans share, though it was chosen only once. The screen's 'Souring' is sent
    // as 'sour'.
    const samuel = { farmer_id: 4, shift: 'evening', reason: 'sour' };
    // `toMatchObject` ignores extra properties but compares the length of arrays, so this also
    // proves that only the first can was sent as a plain collection.
    expect(line.to(dairyCollect.path)).toMatchObject([{ farmer_id: 1, litres: 10 }]);
    expect(line.to(dairyReject.path)).toMatchObject([
      { ...samuel, litres_accepted: 10, litres_rejected: 2 },
      { ...samuel, litres_accepted: 7, litres_rejected: 1 },
    ]);
  });

  it('waits on the phone without a network, and says so', async () => {
    const { line } = await open('dashboard');
    const before = figure('Today collected');
    await open('record', { line });
    await type(line, 'Litres in the can', '18');
    // Set after the screen has loaded and the litres are typed, so that only the sending meets the
    // lost network.
    line.trouble = 'offline';
    await press(line, 'Record it');
    expect(shown()).toContain('Saved on the phone — it will sync when there is signal.');
    line.trouble = undefined;
    // The network has to be back before the queue is flushed, and the dashboard is opened only
    // afterwards; otherwise the 18 litres would not be in its total yet. `act` lets React finish
    // the updates that the flush causes.
    await act(flushQueue);
    await settle(line);
    await open('dashboard', { line });
    expect(figure('Today collected')).toBe(before + 18);
  });
});

describe('a payout', () => {
  it('that somebody else has released is not paid again', async () => {
    const { line } = await open('payout');
    // Released by direct calls while the screen still shows the payout as open, as if someone else
    // had been quicker.
    const { id, total_payout } = await dairyStandalonePayout();
    const before = await dairyPayroll();
    await dairyPayoutApprove({ payout_id: id });
    await press(line, 'Approve & release');
    screen.getByText(/released already/);
    // Paid once, the payroll's net grows by one `total_payout`; a second release would add it
    // twice. Two decimals allow for floating-point rounding.
    expect((await dairyPayroll()).grand_net).toBeCloseTo(before.grand_net + total_payout, 2);
    await press(line, 'OK');
    screen.getByText('paid');
    // `queryByText` returns null where `getByText` would throw, so it is the one to use for
    // something that must be gone.
    expect(screen.queryByText('Approve & release')).toBeNull();
  });

  // An advance given after the payout was calculated makes that calculation stale. Approving it
  // must pay nothing until it is calculated again, and then the net is lower by the full 1,500.
  it('is released as it was looked at, or calculated again', async () => {
    const { line } = await open('advances');
    const total = figure('Total outstanding');
    // The same label opens the form here and sends it further down, so the order of the presses
    // matters.
    await press(line, 'Issue advance');
    await press(line, 'Peter Njoroge');
    await type(line, 'Amount (KES)', '1,500');
    await press(line, 'Issue advance');
    screen.getByText('KES 1,500 advance issued to farmer Peter Njoroge.');
    expect(figure('Total outstanding')).toBe(total + 1500);

    await open('payout', { line });
    // Still the net from before the advance, which makes it the base for the comparison after
    // recalculating.
    const net = figure('Net to pay');
    await press(line, 'Approve & release');
    screen.getByText(/Nothing was paid: calculate again/);
    await press(line, 'OK');
    await press(line, 'Recalculate');
    expect(figure('Net to pay')).toBe(net - 1500);
    await press(line, 'Approve & release');
    screen.getByText(/^Payout approved for/);
    await open('advances', { line });
    // The released payout has recovered the advance, so the farmer is no longer listed.
    expect(screen.queryByText('Peter Njoroge')).toBeNull();
  });
});

// The second tap lands on the same farmer at the same place, and still only one approval may be
// sent.
it('approves a correction at a tap, once', async () => {
  const { line } = await open('corrections');
  const place = { pageX: 100, pageY: 300 };
  await press(line, 'David Gitau', place);
  await press(line, 'David Gitau', place);
  expect(line.to('/dairy/correction/approve')).toHaveLength(1);
  expect(screen.getAllByText('Approved')).not.toEqual([]);
});

it('asks which of two farmers of one name a message is for', async () => {
  const { line } = await open('message');
  const send = async (to: string) => {
    await type(line, 'Who gets it', to);
    await type(line, 'Message', 'Come and see us');
    await press(line, 'Send message');
  };
  // Two farmers share this name, so the screen must ask instead of choosing one. The farmer's
  // number, used below, settles it.
  await send('John Kariuki');
  screen.getByText(/2 farmers are called John Kariuki/);
  await press(line, 'OK');
  await send('F-008');
  screen.getByText('Message sent to "F-008" via SMS.');
  // A plain string has to match a whole text, so this finds the name standing by itself: the
  // message sent to a number is listed under the farmer's name.
  screen.getByText('John Kariuki');
});

it('takes a recorded expense off the profit', async () => {
  const { line } = await open('profit');
  const before = figure('Net profit');
  await open('expenses', { line });
  await press(line, 'Record expense');
  await type(line, 'Category', 'Fuel');
  await type(line, 'Amount (KES)', '450.50');
  await press(line, 'Record expense');
  screen.getByText('KES 450.50 recorded under "Fuel".');
  await open('profit', { line });
  // The cents are kept: the profit falls by 450.50, compared to two decimals because subtracting
  // floats may leave a tiny remainder.
  expect(figure('Net profit')).toBeCloseTo(before - 450.5, 2);
});

it('says of a sample form that it saves nothing', async () => {
  const { line } = await open('newfarmer');
  // Clears the one optional text that the sentence uses, so the 'band B' below comes from the
  // fallback and not from the field. The name and route are left as the form opened with them.
  await type(line, 'Starting band', '');
  await press(line, 'Add him to the register');
  screen.getByText('Sample data: nothing was saved');
  screen.getByText(/^Joseph Maina added on the Ichaweri route, starting on band B\./);
  // A single space must count as empty, which swaps the button's label for the missing one and
  // disables it.
  await type(line, 'Route', ' ');
  expect(screen.getByLabelText('his name and route and paid to first')).toBeDisabled();
});
