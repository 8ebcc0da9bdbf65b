/*
 * Runs the whole app, or one screen of it, against a pretended server line whose faults are
 * switched on and off between steps. Lost networks, missing answers, refusals and ended sessions
 * are each followed until the queue, the screen and the count of requests agree. Several tests
 * also close the app and start it again, so that only what the device kept can carry the work on.
 * The order of steps matters throughout: a fault has to be set before the press that should meet
 * it.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { session } from '../api/client';
import { keepSession } from '../api/device';
import { findEntry, flushQueue, getQueue, type Queued, refuse } from '../core/offline/queue';
import { forgetPerson } from '../kit/forgetPerson';
import { connect, hold, signIn, type TestLine } from '../testing/line';
import { openScreen, press, settle, startApp, type, wait } from '../testing/screen';
import { screens as bakery } from '../verticals/bakery/screens';
import { screens } from '../verticals/dairy/screens';
import { screens as merchant } from '../verticals/merchant/screens';

/**
 * Expects the car wash counter to be on the screen already, and leaves it to the caller to check
 * where the wash went.
 */
async function recordWash(line: TestLine, plate: string) {
  await type(line, 'Number plate', plate);
  await press(line, 'Exterior');
  await press(line, 'Paid');
  await press(line, 'Kevin Mutua');
  await press(line, 'Record it');
}

it('who signs in at the centre records beside the road, on a screen that was not open before', async () => {
  const line = connect();
  signIn(line, 'dairy');
  keepSession(session.sessionId);
  // Only the rates fail at first. The farmers get through, which is what the count below relies
  // on.
  line.troubled = '/dairy/rates';
  line.trouble = 'offline';
  await startApp(line);
  // A list that the network lost comes later, and each comes once.
  await wait(line, 4500);
  line.trouble = undefined;
  await wait(line, 4500);
  // Two rounds of waiting have passed, and the retry for the rates must not have asked for the
  // farmers again.
  expect(line.to('/dairy/farmers')).toHaveLength(1);

  // The phone closes the app in the pocket, and nothing stays in memory.
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('background');
  screen.unmount();
  forgetPerson();
  // With `troubled` cleared the whole line is offline, so this start has nothing but what the
  // device kept.
  Object.assign(line, { trouble: 'offline', troubled: undefined });
  await startApp(line);
  await press(line, 'Record');
  await type(line, 'Search by name, number, or phone', 'f003');
  await press(line, 'Mary Muthoni');
  await type(line, 'Litres', '12.5');
  // 12.5 litres at 52 a litre make 650. The next test has the same rate: 8 litres make 416.
  await press(line, 'Record collection · KSh 650');
  screen.getByText(/Mary Muthoni · 12.5L waits on this phone/);
  expect(getQueue()).toHaveLength(1);

  await press(line, 'Log out');
  // `leave` joins two reasons with a space, the waiting entry and the missing network, so one
  // pattern has to span both.
  screen.getByText(/^1 entry waits on this device.* Nobody can sign in here until/);
  await press(line, 'Leave now');
  screen.unmount();
  await startApp(line);
  // Leaving ended the session on the device too: a fresh start no longer opens the records.
  expect(screen.queryByText('Record')).toBeNull();
}, 30_000);

it('says what became of the newest entry, also when an earlier one gets through after it', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-collect');
  const collect = async (number: string, name: string) => {
    await type(line, 'Search by name, number, or phone', number);
    await press(line, name);
    await type(line, 'Litres', '8');
    await press(line, /^Record collection/);
  };
  // `void` drops the result of the flush, and `act` lets the screen catch up before the next
  // check.
  const send = () => act(async () => void (await flushQueue()));
  line.trouble = 'offline';
  await collect('f003', 'Mary Muthoni');
  line.trouble = undefined;
  await collect('f001', 'Grace Wambui');
  // Mary's entry, made first, goes out only now, after Grace's. The message must stay with Grace,
  // whose entry is the newest.
  await send();
  screen.getByText(/^Grace Wambui · 8L .* KSh 416$/);

  // Now the newest entry is itself the one that waits, so its message has to change once it is
  // sent.
  line.trouble = 'offline';
  await collect('f003', 'Mary Muthoni');
  screen.getByText(/waits on this phone/);
  line.trouble = undefined;
  await send();
  expect(screen.queryByText(/waits on this phone/)).toBeNull();
});

/**
 * Each holds what to choose, a field with its text, and the button that sends, in the order in
 * which `enter` uses them.
 */
const COLLECT = ['Grace Wambui', ['Litres', '12'], /^Record collection/] as const;
const SELL = [/^White/, ['Quantity', '2'], /^Record the sale/] as const;
it.each([
  ['dairy', screens, 'dairy-collect', '/dairy/collect', COLLECT],
  ['bakery', bakery, 'record-sale', '/bakery/sell', SELL],
] as const)('asks before the same is sent again that got no answer: %s', async (...row) => {
  const [business, table, key, path, [choice, [label, text], button]] = row;
  const { line } = await openScreen(business, table, key);
  const enter = async () => {
    await press(line, choice);
    await type(line, label, text);
    await press(line, button);
  };
  // A deaf line takes the request but gives no answer. The first entry therefore counts as one
  // request, the second stops at the question, and only "Send it" makes it two.
  line.deaf = true;
  await enter();
  line.deaf = false;
  await enter();
  screen.getByText('Is this another one?');
  expect(line.to(path)).toHaveLength(1);
  await press(line, 'Send it');
  expect(line.to(path)).toHaveLength(2);
});

it('has a refused sale to be put right, also when another tab was the first to hear of it', async () => {
  const { line } = await openScreen('merchant', merchant, 'sell');
  // The answer is held back so that `refuse` can settle the entry first, as another tab would.
  // Released earlier, it would leave nothing to test.
  const answer = hold(line);
  line.trouble = 'refusal';
  await press(line, /^Bread/);
  await press(line, 'Cash');
  // The `client_ref` in the request is also the key under which the queue finds the entry.
  const [sale] = line.to('/merchant/sale');
  refuse(findEntry(String(sale?.client_ref)) as Queued, 'No more bread');
  answer();
  await settle(line);
  screen.getByText('No more bread');
});

it('counts a wash once that met the end of the session, also where the server says so in JSON', async () => {
  const line = connect();
  signIn(line, 'carwash', 3);
  keepSession(session.sessionId);
  await startApp(line);
  // Turns each 401 into a 200 whose body holds the error, and passes other answers on as they are.
  // The app then has to recognise the ended session by the text alone.
  const { fetch } = global;
  global.fetch = async (...request) => {
    const answer = await fetch(...request);
    const text = async () => '{"error":{"message":"Session expired"}}';
    return answer.status === 401 ? { ...answer, status: 200, text } : answer;
  };
  // From here on the server does not know the session, so the wash is the call that meets its end.
  session.sessionId = 'gone';
  await recordWash(line, 'KDA 1A');
  await press(line, 'Shared phone: sign in with a PIN');
  await press(line, 'Amina Hassan');
  for (const digit of '1234') await press(line, digit);
  expect(screen.getByLabelText('Number plate')).toHaveDisplayValue('');
  await press(line, 'Today');
  // The wash must be neither lost nor sent twice by the new sign-in: one row, not none or two.
  expect(screen.getAllByText('KDA 1A')).toHaveLength(1);
});

it('opens in the pocket with what a counter has put together from several answers', async () => {
  const line = connect();
  signIn(line, 'carwash');
  keepSession(session.sessionId);
  await startApp(line);
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('background');
  screen.unmount();
  forgetPerson();
  line.trouble = 'offline';
  await startApp(line);
  await recordWash(line, 'KDA 1A');
  // The counter had to work from kept answers alone, and the newest entry in the queue shows that
  // plate and service were both taken.
  expect(getQueue().at(-1)?.title).toBe('KDA 1A · Exterior');
});

it('offers what was typed when the phone closed the app, and asks before what got no answer goes again', async () => {
  const line = connect();
  signIn(line, 'dairy');
  keepSession(session.sessionId);
  await startApp(line);
  await press(line, 'Farmers');
  await press(line, '+ Add farmer');
  await type(line, 'Name *', 'Jane Achieng');
  // Deaf for this one save only: the farmer reaches the server, but the app never learns of it.
  line.deaf = true;
  await press(line, 'Save farmer');
  line.deaf = false;
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('background');
  await settle(line);
  screen.unmount();
  forgetPerson();
  await startApp(line);
  await press(line, 'Farmers');
  await press(line, 'Go on with it');
  await press(line, 'Save farmer');
  screen.getByText(/may have arrived/);
  // Still one request: the second press led to the question, not to a second farmer.
  expect(line.to('/dairy/farmer/save')).toHaveLength(1);
});
