/*
 * Drives the screens of this app through rendered labels and then checks the result through the
 * same calls that the screens use. Walk first goes over the whole screen table, and the tests
 * after it each follow one job from typing to the stored figures. The `line` that open returns
 * stands for the connection: a test can make it lose answers, or read from it what was sent to a
 * path. Passing the same line to a second open keeps both screens on one connection.
 */
import { act, screen } from '@testing-library/react-native';
import { flushQueue } from '../../../core/offline/queue';
import { money } from '../../../kit';
import { openScreen, press, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { bodaArrears } from '../arrears/calls';
import { app } from './app';
import {
  bodaStandaloneBalances,
  bodaStandaloneBikeSave,
  bodaStandaloneBikes,
  bodaStandaloneDay,
  bodaStandaloneProfit,
} from './calls';

walk('boda', app.screens);

const open = (key: string, options = {}) => openScreen('boda', app.screens, key, options);

// The first amount shows what is due: 5,000 is 4,500 too much, so 500 pays in full. With the line
// deaf the answer is lost and the entry waits in the queue. Flushing the queue sends it again, yet
// total and count may grow by one remittance of 500, not two.
it('books a remittance once, also when its answer got lost', async () => {
  const { line } = await open('record');
  const before = await bodaStandaloneDay();
  await press(line, /Peter Otieno/);
  await type(line, 'Amount (KSh)', '5,000');
  screen.getByText('KSh 4,500 more than is due today');
  await type(line, 'Amount (KSh)', '500');
  screen.getByText('Paid in full');
  line.deaf = true;
  await press(line, 'Record it');
  screen.getByText(/^It may have arrived/);
  // What he still owes is read anew: people look there whether it did.
  screen.getByText('This may be out of date');
  line.deaf = false;
  await act(flushQueue);
  const after = await bodaStandaloneDay();
  expect(after.total_collected).toBe(before.total_collected + 500);
  expect(after.remittance_count).toBe(before.remittance_count + 1);
});

it('tells the same debt in the arrears, the balances and the statement', async () => {
  const { line } = await open('today');
  const { riders } = await bodaArrears();
  const owing = (await bodaStandaloneBalances()).filter(({ balance }) => balance > 0);
  // Both lists are turned into pairs of id and amount and sorted the same way, so the order in
  // which the calls answer does not matter. Riders with a balance of zero or less are filtered out
  // beforehand, as the arrears hold debts alone.
  expect(owing.map(({ id, balance }) => [id, balance]).sort()).toEqual(
    riders.map(({ id, total_owed }) => [id, total_owed]).sort(),
  );
  for (const { id, total_owed } of riders) {
    await open('rider-statement', { line, params: { id } });
    screen.getByText(money(total_owed));
  }
});

// Rider 11 gets bike 1 behind the screen's back after its list was drawn, so choosing him there
// must be refused. Rider 1, who gave that bike back, then takes another. The expected holders show
// both: 11 stands first and 1 last.
it('hands a bike to one rider, and a rider one bike', async () => {
  const { line } = await open('assignments');
  await press(line, 'Kevin Mutua ×');
  screen.getByText('KMFA 101B taken back from Kevin Mutua');
  await press(line, 'Assign rider');
  // Somebody else is faster.
  await bodaStandaloneBikeSave({ bike_id: 1, plate: 'KMFA 101B', rider_id: 11 });
  await press(line, 'Brian Kimani');
  screen.getByText('Brian Kimani still has KMFA 101B');
  await press(line, 'OK');
  await press(line, 'Kevin Mutua');
  screen.getByText('KMFE 980L is with Kevin Mutua');
  const holders = (await bodaStandaloneBikes()).map(({ rider_id }) => rider_id);
  expect(holders).toEqual([11, 2, 3, 4, 5, 6, 7, 8, 9, 1]);
});

it('takes a repair off the profit, and keeps the bike for the next one', async () => {
  const { line } = await open('logrepair');
  const before = await bodaStandaloneProfit();
  await press(line, /KMFB 330D/);
  await type(line, 'What broke', 'Clutch cable');
  await type(line, 'Cost (KSh)', '1,250.50');
  await press(line, 'Log repair');
  screen.getByText('Repair logged for KMFB 330D');
  screen.getByText('KMFB 330D');
  // The bike stays chosen after saving but the description is emptied, so the button is disabled
  // again and its label says what is needed.
  expect(screen.getByLabelText('Bike and description first')).toBeDisabled();
  expect((await bodaStandaloneProfit()).profit).toBe(before.profit - 1250.5);
});

it('sends a message to one rider, and the next one to nobody until he is chosen', async () => {
  const { line } = await open('message');
  await press(line, 'Peter Otieno');
  await type(line, 'Message', ' Kindly remit today ');
  await press(line, 'Send message');
  screen.getByText('Sent to Peter Otieno');
  await type(line, 'Message', 'Bring the bike in');
  expect(screen.getByLabelText('Rider and message first')).toBeDisabled();
  // The body arrives without the spaces typed around it, and just one message was sent.
  expect(line.to('/boda/standalone/message/send')).toEqual([
    { rider_id: 3, body: 'Kindly remit today' },
  ]);
});

it('reports an incident once, however often the button is pressed', async () => {
  const { line } = await open('incident');
  await press(line, 'KMFB 330D, Peter Otieno');
  await press(line, 'Peter Otieno');
  await type(line, 'Description', 'Hit a kerb');
  await press(line, 'Report incident');
  screen.getByText('Incident reported for KMFB 330D');
  await press(line, 'Report incident');
  screen.getByText('Description or cost first');
  // Type and cost were never typed: they come from the field's starting value and from `ifEmpty`.
  expect(line.to('/boda/standalone/incident/save')).toEqual([
    { bike_id: 3, rider_id: 3, incident_type: 'accident', description: 'Hit a kerb', cost: 0 },
  ]);
});
