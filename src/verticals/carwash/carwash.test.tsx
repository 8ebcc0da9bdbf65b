/*
 * Runs the car wash screens against a practice server and checks both what is shown and what was
 * sent. A test opens a screen for a person, presses and types through the line, then reads the
 * requests back with line.to. Passing the same line to a second openScreen keeps the server's
 * state, which is how a wash recorded on one screen is looked for on another. Setting line.trouble
 * makes requests fail until it is cleared. The later tests replace single answers to check sums,
 * and the last group checks who may see which screen.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import Storage from 'expo-sqlite/kv-store';
import { on } from '../../../backoffice/practice';
import type { Call } from '../../api/call';
import { rejected } from '../../core/businessScreens';
import { flushQueue, getQueue, getRejected } from '../../core/offline/queue';
import { staffScreens } from '../../core/staffScreens';
import { connect, hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { carwashDay, carwashWeek } from './calls';
import { screens } from './screens';
import { app } from './standalone/app';
import { carwashStandaloneDashboard, carwashStandaloneVariance } from './standalone/calls';

walk('carwash', screens);

/** A server with this answer in place of its own. */
function answering<P, A>(call: Call<P, A>, answer: Partial<A>) {
  // The given answer goes in front of the server's own, so it is found first. It may hold just the
  // fields a test is about, hence the cast.
  const line = connect();
  line.business('carwash').answers.unshift(on(call, () => answer as A));
  return line;
}

it('never settles the next wash with the second half of a double press', async () => {
  const { line } = await openScreen('carwash', screens, 'owed');
  // Both presses land on the same spot. Once the first wash is settled the next one moves up under
  // the finger, and the second press must not settle that one too.
  const place = { pageX: 300, pageY: 400 };
  await press(line, 'Paid', place);
  await press(line, 'Paid', place);
  expect(line.to('/carwash/settle')).toEqual([{ id: expect.any(Number) }]);
});

// Person 3 records for Kevin Mutua, who has id 4, so the request must carry the chosen attendant
// and not the one signed in. The plate is typed with spaces and small letters and has to be sent
// as KDZ 900X.
it('records the wash of a colleague and finds it under Today', async () => {
  const { line } = await openScreen('carwash', screens, 'record', { person: 3 });
  await type(line, 'Number plate', ' kdz 900x ');
  await press(line, 'Exterior');
  await press(line, 'Not paid');
  await press(line, 'Kevin Mutua');
  await press(line, 'Record it');
  expect(line.to('/carwash/record')).toEqual([
    {
      plate: 'KDZ 900X',
      service_id: 2,
      attendant_id: 4,
      payment_status: 'unpaid',
      client_uuid: expect.stringMatching(/^[0-9a-f-]{36}$/),
    },
  ]);
  // Of the day an attendant sees what they recorded.
  screen.getByText('3 cars');
  screen.getByText('KDZ 900X');
});

/** Fills the counter's form, up to the last press. */
async function washed(line: TestLine, plate: string) {
  // Leaves out the final press, because the tests differ in what happens to the line just before
  // it.
  await type(line, 'Number plate', plate);
  await press(line, 'Exterior');
  await press(line, 'Paid');
  await press(line, 'Kevin Mutua');
}

// The same wash reaches the server twice here: once by the request whose answer is held back, and
// once from the queue. It must still be one wash.
it('frees the counter after three seconds of silence, and counts the late answer once', async () => {
  const { line } = await openScreen('carwash', screens, 'record');
  await washed(line, 'KDL 1L');
  const answer = hold(line);
  await press(line, 'Record it');
  screen.getByText('Saving...');
  // After three seconds the wash moves to the queue and the form is emptied, so the next car can
  // be entered without waiting for the network.
  await wait(line, 3000);
  screen.getByText(/^KDL 1L · .* waits on this phone/);
  expect(screen.getByLabelText('Number plate').props.value).toBe('');
  expect(getQueue()).toHaveLength(1);
  // New requests get through again while the first answer is still held. The queue is sent first
  // and the old answer let go afterwards, so that it arrives for a wash that is already dealt
  // with.
  line.held = undefined;
  await act(flushQueue);
  answer();
  await settle(line);
  expect(getQueue()).toEqual([]);
  await openScreen('carwash', screens, 'today', { line });
  expect(screen.getAllByText('KDL 1L')).toHaveLength(1);
  // The day starts with 5 cars, so 6 means that the wash was added once.
  screen.getByText('6 cars');
});

it('leaves a wash in its form when a full phone has no network', async () => {
  const { line } = await openScreen('carwash', screens, 'record');
  await washed(line, 'KDF 1F');
  // Storage fails for both presses below, until mockRestore. Offline, the wash can then be neither
  // sent nor queued, so it has to stay in the form; once the network is back, the second press
  // goes through without being able to write.
  const write = jest.spyOn(Storage, 'setItemSync').mockImplementation(() => {
    throw new Error('database or disk is full');
  });
  line.trouble = 'offline';
  await press(line, 'Record it');
  screen.getByText(/^No connection.*no room left to keep it/);
  await press(line, 'OK');
  line.trouble = undefined;
  await press(line, 'Record it');
  write.mockRestore();
  expect(screen.getAllByText('KDF 1F')).toHaveLength(1);
});

// The person is still looking at the form, so the refusal is shown at once and nothing goes to the
// rejected list.
it('says why a wash is turned down, and leaves it in the form', async () => {
  const { line } = await openScreen('carwash', screens, 'record');
  await washed(line, 'KDR 2R');
  line.trouble = 'refusal';
  await press(line, 'Record it');
  line.trouble = undefined;
  screen.getByText('Not today');
  await press(line, 'OK');
  expect(getRejected()).toEqual([]);
  // Only the plate is typed again. That the next press records the wash shows that service,
  // payment and attendant were still filled in.
  await type(line, 'Number plate', 'KDR 3R');
  await press(line, 'Record it');
  screen.getByText('KDR 3R');
  expect(getQueue()).toEqual([]);
});

it('lists a wash that is turned down once nobody looks, to be put right', async () => {
  const { line } = await openScreen('carwash', screens, 'record');
  await washed(line, 'KDR 1R');
  line.trouble = 'refusal';
  // These two presses are fired without waiting in between, so the screen is left while the answer
  // is still on its way. With nobody there to read the refusal, it goes to the rejected list.
  fireEvent.press(screen.getByLabelText('Record it'));
  fireEvent.press(screen.getByLabelText('Menu'));
  await press(line, 'Owed');
  line.trouble = undefined;
  await openScreen('carwash', { rejected }, 'rejected', { line });
  screen.getByText('KDR 1R · Exterior');
  screen.getByText('Not today');
  // Sending the same wash again unchanged is not offered; choosing another attendant enables the
  // button.
  expect(screen.getByLabelText('Send it again')).toBeDisabled();
  await press(line, 'Amina Hassan');
  await press(line, 'Send it again');
  await press(line, 'OK');
  screen.getByText('Nothing rejected');
  await act(flushQueue);
  // The corrected wash goes out through the queue's batch and not through the record request, now
  // with attendant 3 in place of 4.
  expect(line.to('/sync/batch')).toMatchObject([{ entries: [{ attendant_id: 3 }] }]);
  await openScreen('carwash', screens, 'today', { line });
  screen.getByText('KDR 1R');
});

// The line is shared, so the person added under Staff must turn up among the attendants on the
// record screen and be selectable there.
it('offers a person who was given the car wash under Staff', async () => {
  const { line } = await openScreen('carwash', staffScreens, 'staff');
  await press(line, 'Add someone');
  await type(line, 'Name', 'Joseph Kariuki');
  await press(line, 'Attendant');
  await press(line, 'Save');
  await press(line, 'OK');
  await openScreen('carwash', screens, 'record', { line });
  await press(line, 'Joseph Kariuki');
  expect(screen.getByRole('radio', { name: /Joseph Kariuki/ })).toBeChecked();
});

it("corrects a wash from the attendant's day", async () => {
  const { line } = await openScreen('carwash', screens, 'money');
  screen.getByText('1,150');
  await press(line, /Kevin Mutua/);
  await press(line, /KMFB 221K/);
  await press(line, 'Full wash');
  // A reason of spaces counts as empty, so the press sends nothing. The real reason below is sent
  // without the spaces around it.
  await type(line, 'Why', '  ');
  await press(line, 'Append the correction');
  expect(line.to('/carwash/correct')).toEqual([]);
  await type(line, 'Why', ' Only washed it ');
  await press(line, 'Append the correction');
  expect(line.to('/carwash/correct')).toEqual([{ id: 4, service_id: 1, reason: 'Only washed it' }]);
  screen.getByText('The correction has been appended. The original stays in the log.');
  await press(line, 'OK');
  // Still 5 cars: the correction changes the service shown for the wash and does not add another
  // one.
  screen.getByText('5 cars');
  expect(shown()).toMatch(/KMFB 221K Full wash/);
});

// A refused payment must leave the sum and the count as they were, and an accepted one takes
// exactly one car off. When no connection is reported, the message begins with the plate, so it is
// clear which wash it is about.
it('takes a settled wash off what is owed', async () => {
  const { line } = await openScreen('carwash', screens, 'owed');
  screen.getByText('6,980 across 11 cars');
  screen.getByText('KCA 123A');
  line.trouble = 'refusal';
  await press(line, 'Paid');
  await press(line, 'OK');
  screen.getByText('6,980 across 11 cars');
  line.trouble = undefined;
  await press(line, 'Paid');
  screen.getByText(/across 10 cars/);
  screen.getByText('KDK 318Q paid');
  line.deaf = true;
  await press(line, 'Paid');
  screen.getByText(/^K\w+ \w+: No connection/);
});

// A split is shown only when at least one share is known. With just the total, the text runs
// straight on to the cars; with cash 700 of 1,000 the rest is mobile, cash 0 leaves all 1,000 to
// mobile, and mobile 400 leaves 600 in cash.
it.each([
  [{ collected: 1000 }, 'Collected 1,000 Cars Still owed'],
  [{ collected: 1000, cash: 700 }, 'Cash 700 · Mobile 300'],
  [{ collected: 1000, cash: 0, mobile: null }, 'Cash 0 · Mobile 1,000'],
  [{ collected: 1000, cash: null, mobile: 400 }, 'Cash 600 · Mobile 400'],
])('makes no share up: %j', async (day, text) => {
  await openScreen('carwash', screens, 'money', { line: answering(carwashDay, day) });
  expect(shown()).toContain(text);
});

// The change is measured against the earlier week: 1,100 after 1,000 is +10%, and no change reads
// +0%. After a week of 0 or null there is nothing to divide by, so no percentage may appear.
it.each([
  [1100, 1000, '+10%'],
  [900, 1000, '-10%'],
  [1000, 1000, '+0%'],
  [5000, 0, undefined],
  [5000, null, undefined],
])('compares a week of %s with one of %s', async (total, previous_total, change) => {
  const line = answering(carwashWeek, { total, previous_total });
  await openScreen('carwash', screens, 'money', { line });
  await press(line, 'This week');
  // Takes the first percentage in the whole text of the screen; with none there, the result is
  // undefined, as the last two cases expect.
  expect(/[+-]?\d+%/.exec(shown())?.[0]).toBe(change);
});

// A month behind the last shows its amount without a minus, here 4,000 for 5,000 against 9,000.
// Zero counts as ahead and gets the plus.
it.each([
  [-4000, 'KSh 4,000'],
  [250, '+KSh 250'],
  [0, '+KSh 0'],
])('tells a month that is %s ahead of the last one', async (diff, text) => {
  const month = { this_month: 9000 + diff, last_month: 9000, diff };
  const line = answering(carwashStandaloneDashboard, { month });
  await openScreen('carwash', app.screens, 'dashboard', { line });
  screen.getByText(text);
});

it('finds nothing missing where more was handed over than the board says', async () => {
  // The difference is the board less what was collected: 5,000 − 5,300 = −300. Only a positive one
  // would mean missing money, so this is shown as 300 without a sign and reported as accounted
  // for.
  const summary = { board: 5000, collected: 5300, diff: -300, cars: 9 };
  const line = answering(carwashStandaloneVariance, { summary });
  await openScreen('carwash', app.screens, 'variance', { line });
  screen.getByText('KSh 300');
  screen.getByText('All accounted for');
});

// The mark lives in the open screen only. Opening it again on the same line offers Hand over once
// more, and nothing was locked in between.
it('marks the day as handed over for as long as the screen is open', async () => {
  const { line } = await openScreen('carwash', screens, 'close-day');
  expect(shown()).toContain('Collected 1,150 Still owed');
  await press(line, 'Hand over');
  screen.getByText('Nothing is locked — corrections can still be made.');
  await press(line, 'OK');
  expect(screen.getByLabelText('Handed over')).toBeDisabled();
  await openScreen('carwash', screens, 'close-day', { line });
  expect(screen.getByLabelText('Hand over')).toBeEnabled();
});

describe('who sees what', () => {
  // Ids of people on the practice server, in the order supervisor, attendant.
  const [supervisor, attendant] = [2, 3];

  it.each(['money', 'owed', 'close-day', 'correction'])('no %s for an attendant', async key => {
    const { line } = await openScreen('carwash', screens, key, { person: attendant });
    screen.getByText('This screen is not yours');
    // The screen is refused before it loads anything, so no figures travel to a phone that may not
    // show them.
    expect(line.sent).toEqual([]);
  });

  // The supervisor reaches the day's money, but the week is neither offered nor requested.
  // Pressing a wash leaves the attendant's day in place, since corrections are for the business
  // level.
  it('the day but not the week, and no corrections, for a supervisor', async () => {
    const { line } = await openScreen('carwash', screens, 'money', { person: supervisor });
    screen.getByText('1,150');
    expect(screen.queryByText('This week')).toBeNull();
    expect(line.to('/carwash/week')).toEqual([]);
    await press(line, /Kevin Mutua/);
    await press(line, 'KMFB 221K');
    screen.getByText('Cars today');
  });
});
