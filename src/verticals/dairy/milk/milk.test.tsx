/*
 * These tests drive the dairy milk screens as a user would, by pressing labels and typing into
 * fields, and then check the texts on screen or the requests that the test line has noted for a
 * path. The line answers in place of the server. Passing one line to several `openScreen` calls
 * lets a later screen show what an earlier one recorded. Faults are set on the line before the
 * step they should hit: `trouble` makes calls fail, `troubled` narrows that to one path, `deaf`
 * loses answers and `hold` delays one.
 */
import { act, screen } from '@testing-library/react-native';
import { flushQueue } from '../../../core/offline/queue';
import { connect, hold, signIn, type TestLine } from '../../../testing/line';
import { openScreen, press, settle, shown, type } from '../../../testing/screen';
import { screens } from '../screens';
import { dairyCollect, dairyDashboard, dairyRates } from './calls';

/** The clerk who was asked to stand at the scale. */
const AMINA = 3;

// The lower-case "f-002" has to match, and the second `type` replaces the first text: the message
// names "zebra" alone.
it('finds a farmer by number, in any case', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await type(line, 'Search by name, number, or phone', 'f-002');
  screen.getByText('Peter Njoroge');
  expect(screen.queryByText('Grace Wambui')).toBeNull();
  await type(line, 'Search by name, number, or phone', 'zebra');
  screen.getByText('No results for "zebra"');
});

// A `farmer_id` of 0 marks a new farmer, and "mpesa" goes out although the test never picks a
// payment method. F-011 is not in anything typed, so it can only come from the answer.
it('adds a farmer and shows the number that the server gave', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await press(line, '+ Add farmer');
  await type(line, 'Name *', 'Joseph Kariuki');
  await press(line, 'Save farmer');
  expect(line.to('/dairy/farmer/save')).toMatchObject([{ farmer_id: 0, payment_method: 'mpesa' }]);
  screen.getByText('Joseph Kariuki added · F-011');
  screen.getByText('Joseph Kariuki');
});

// The typed 0700 must still be in the field after the refusal, so that the clerk can correct it
// and save again.
it('keeps what was typed when the save is refused', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await press(line, /Grace Wambui/);
  await type(line, 'Phone *', '0700');
  line.trouble = 'refusal';
  await press(line, 'Save farmer');
  screen.getAllByText('Not today');
  screen.getByDisplayValue('0700');
});

// After a lost answer nobody on the phone knows whether the first save was stored. The phone
// number is then changed from 0700 to 0700 000 999, so the second save is no plain repeat of the
// first, and the screen has to ask before it goes on.
it('never takes a corrected farmer for a second one when an answer is lost', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await press(line, /Grace Wambui/);
  await type(line, 'Phone *', '0700');
  line.deaf = true;
  await press(line, 'Save farmer');
  await press(line, 'OK');
  line.deaf = false;
  await type(line, 'Phone *', '0700 000 999');
  await press(line, 'Save farmer');
  screen.getByText('Is this another one?');
});

/** Takes in 12.5 litres of the farmer who brought nothing so far. */
async function takeIn(person = AMINA, own?: TestLine) {
  // Stops just before the record button, so that each test decides what happens to the milk.
  // Without `own` the line that `openScreen` returns is used, and callers need it for their next
  // steps. The search text "f003" has no hyphen and must find the farmer too.
  const { line } = await openScreen('dairy', screens, 'dairy-collect', { person, line: own });
  await type(line, 'Search by name, number, or phone', 'f003');
  await press(line, 'Mary Muthoni');
  await type(line, 'Litres', '12.5');
  await press(line, 'Morning');
  return line;
}

it('shows the milk in the shift, the clerk’s day, the statement and the dashboard', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy');
  // Read before any milk is taken in, because the last check compares the difference: whatever the
  // day held, it must have grown by exactly 12.5.
  const { litres } = await dairyDashboard();
  await takeIn(AMINA, line);
  // The button already names the price: 12.5 litres at KSh 52 make KSh 650.
  await press(line, 'Record collection · KSh 650');
  screen.getByText('Mary Muthoni · 12.5L · Morning · Band A · KSh 650');
  screen.getByText('Select a farmer first');

  await openScreen('dairy', screens, 'dairy-my-shift', { line, person: AMINA });
  // The shift screens open on the shift that `useShift` gives, so the test picks Morning itself.
  await press(line, 'Morning');
  screen.getByText('12.5L · Band A');

  await openScreen('dairy', screens, 'dairy-shift', { line });
  await press(line, 'Morning');
  screen.getByText(/^12.5L · KSh 52\/L/);
  // This 3 is the farmer Mary Muthoni. AMINA is also 3, but as the person signed in, so the two
  // must not be swapped.
  const params = { farmer_id: 3 };
  await openScreen('dairy', screens, 'dairy-statement', { line, params });
  screen.getByText('Morning · 12.5L · KSh 52/L');
  expect((await dairyDashboard()).litres).toBe(litres + 12.5);
});

it('lets milk wait until there is a network', async () => {
  const line = await takeIn();
  line.trouble = 'offline';
  await press(line, 'Record collection · KSh 650');
  screen.getByText(/waits on this phone/);
  // The network has to be back before the queue is flushed, or the milk would still be waiting and
  // `remaining` would not be 0.
  line.trouble = undefined;
  expect(await act(flushQueue)).toMatchObject({ synced: 1, remaining: 0 });
  await openScreen('dairy', screens, 'dairy-shift', { line });
  await press(line, 'Morning');
  // Exactly one entry is expected, which also catches milk that is recorded twice, once when
  // pressed and once from the queue.
  expect(screen.getAllByText('Mary Muthoni')).toHaveLength(1);
});

// The 12.5 litres belong to Mary Muthoni. If they stayed, they could be booked to Peter Njoroge by
// one press.
it('empties the litres when another farmer is chosen', async () => {
  const line = await takeIn();
  await press(line, 'Change');
  await press(line, 'Peter Njoroge');
  screen.getByText('Enter litres first');
});

it('pays the usual prices where the centre has set none', async () => {
  const line = connect();
  signIn(line, 'dairy');
  // `unshift` puts this answer ahead of those already there, and its empty object stands for a
  // centre without prices. The button must still reckon 12.5 × 52 = 650.
  line.office.businesses
    .find(({ slug }) => slug === 'dairy')
    ?.answers.unshift({ path: dairyRates.path, run: () => ({}) });
  await takeIn(AMINA, line);
  screen.getByLabelText('Record collection · KSh 650');
});

it('names no price that the server did not give, and records the milk all the same', async () => {
  const line = connect();
  // Only the call for the rates fails, so the farmers still load and the collection can still be
  // sent.
  Object.assign(line, { trouble: 'error', troubled: dairyRates.path });
  await openScreen('dairy', screens, 'dairy-collect', { line, person: AMINA });
  await press(line, 'Peter Njoroge');
  await type(line, 'Litres', '10');
  await press(line, 'Band B');
  // Until the milk is recorded no amount may appear anywhere on the screen. The KSh 480 at the end
  // comes with the answer, which makes KSh 48 for each of the 10 litres.
  expect(shown()).not.toContain('KSh');
  await press(line, 'Record collection');
  expect(line.to(dairyCollect.path)).toMatchObject([{ litres: 10, quality_band: 'b' }]);
  // The test picks no shift, so the pattern takes any word in its place.
  screen.getByText(/^Peter Njoroge · 10L · \w+ · Band B · KSh 480$/);
});

it('pays what is accepted of refused milk by the band of that milk, not of the one before', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-reject');
  // A band is pressed only when one is given, which leaves the other calls to show what band the
  // screen takes by itself.
  const turnAway = async (farmer: string, brought: string, accepted: string, band?: string) => {
    await press(line, farmer);
    await type(line, 'Total litres brought', brought);
    await press(line, 'Alcohol Test');
    await press(line, 'Sour');
    await type(line, 'Litres accepted (0 = full reject)', accepted);
    if (band) await press(line, band);
    await press(line, 'Record rejection');
  };
  await turnAway('Mary Muthoni', '20', '15', 'Band A');
  // Accepting 8 of 5 litres gives -3 rejected, and that press must send nothing. With 10 brought,
  // the same form gives 10 - 8 = 2 and goes through.
  await turnAway('Peter Njoroge', '5', '8');
  screen.getByText('-3L rejected · 8L accepted');
  await type(line, 'Total litres brought', '10');
  await press(line, 'Record rejection');
  await turnAway('Grace Wambui', '10', '');
  // The list must match in length, so the refused press would show up as a fourth request. Band A
  // of the first farmer does not pass to the next ones, and an empty accepted field counts as 0.
  expect(line.to('/dairy/reject')).toMatchObject([
    { litres_rejected: 5, quality_band: 'a' },
    { litres_rejected: 2, quality_band: 'c' },
    { litres_rejected: 10, litres_accepted: 0, quality_band: 'c' },
  ]);
});

// The phone number in the spoken name is the one thing that tells the two apart, also for a screen
// reader.
it('tells whose milk was tested where two farmers have one name', async () => {
  await openScreen('dairy', screens, 'dairy-trend');
  screen.getByRole('radio', { name: 'John Kariuki, +254700000208' });
  screen.getByRole('radio', { name: 'John Kariuki, +254700000210' });
});

it('keeps a message while somebody looks at the history, and says there whom it missed', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-messages');
  await press(line, 'All Farmers');
  await press(line, 'Price Change');
  await type(line, 'Rate', '55');
  await type(line, 'Date', 'Monday');
  await press(line, 'History');
  await press(line, 'Compose');
  screen.getByDisplayValue('Monday');
  // The answer is held back so that the history is already open when it arrives. The result must
  // be told there, although the form that sent it is no longer on screen.
  const answer = hold(line);
  await press(line, 'Send');
  await press(line, 'History');
  answer();
  await settle(line);
  screen.getByText('8 sent, 2 failed');
});
