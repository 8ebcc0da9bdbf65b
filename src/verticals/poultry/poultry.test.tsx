/*
 * Works the poultry screens as a user would, by pressing and typing, then compares what is on the
 * screen, what was sent and what the calls answer afterwards. `open` puts up one screen and gives
 * back its `line`, whose `to(path)` lists the requests made to that path. Handing the line to a
 * second `open` lets the next screen carry on from what the first one did. `deaf`, `trouble` and
 * `held` on the line make an answer go missing, fail or wait. Several expected figures are
 * relative to a reading taken beforehand, so the order of steps within a test matters.
 */
import { screen } from '@testing-library/react-native';
import { money, sum } from '../../kit';
import { connect, hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  poultryCost,
  poultryDashboard,
  poultryEconomics,
  poultryEggs,
  poultryFlock,
  poultryFlocks,
  poultryLog,
  poultryMoney,
  poultryOwed,
  poultrySetupSave,
} from './calls';
import { screens } from './screens';

walk('poultry', screens);

/**
 * Gives back the line alone; a test that needs another person calls `openScreen` itself.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('poultry', screens, key, { line, params })).line;

/**
 * Good and broken eggs are logged apart, so both are added: 250 and 4 make 254. An entry without
 * these fields adds 0.
 */
const collected = async () => {
  const { entries } = await poultryLog();
  return sum(entries, ({ good_eggs = 0, broken_eggs = 0 }) => good_eggs + broken_eggs);
};
/**
 * A flock that is not listed counts as 0 birds, so 0 alone does not tell an empty flock from an
 * absent one.
 */
const birds = async (id: number) =>
  (await poultryFlocks({})).flocks.find(flock => flock.id === id)?.current_count ?? 0;

it('counts collected eggs as good and broken ones, on every screen', async () => {
  const line = await open('RecordEggs');
  const before = (await poultryDashboard()).eggs_today;
  expect(await collected()).toBe(before);
  await press(line, 'Flock B');
  await type(line, 'Total Eggs', '254');
  // One more than the 254 collected is the smallest number that has to be refused.
  await type(line, 'Broken Eggs', '255');
  await press(line, 'Save');
  screen.getByText('More eggs are broken than were collected');
  await press(line, 'OK');
  await type(line, 'Broken Eggs', '4');
  // The answer to this Save is lost and the next Save repeats it, yet the total checked below may
  // rise by 254 only once.
  line.deaf = true;
  await press(line, 'Save');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Save');
  // 254 less 4 broken leaves 250, which is 8 trays of 30 (240) and 10 over.
  screen.getByText('250 good eggs = 8 trays + 10 loose');
  expect((await poultryDashboard()).eggs_today).toBe(before + 254);
  expect(await collected()).toBe(before + 254);
  // The next eggs are of the same flock, which may also have laid none.
  await type(line, 'Total Eggs', '0');
  // Leaving by the menu and coming back must keep the draft, even a typed 0. Broken Eggs is not
  // typed again and is expected to be sent as 0.
  await press(line, 'Menu');
  await press(line, "Today's Log");
  await press(line, 'Menu');
  await press(line, 'Record Eggs');
  await press(line, 'Go on with it');
  await press(line, 'Save');
  expect(line.to('/poultry/eggs').at(-1)).toMatchObject({
    flock_id: 2,
    total_eggs: 0,
    broken_eggs: 0,
  });
});

it('never lets more birds die than there are', async () => {
  const line = await open('RecordMortality');
  const alive = await birds(1);
  // One above the living is refused. The count is read first, so the test does not rest on a fixed
  // flock size.
  await type(line, 'Dead Birds', String(alive + 1));
  await press(line, 'Save');
  screen.getByText(`Flock A has only ${alive} birds`);
  await press(line, 'OK');
  await type(line, 'Dead Birds', '2');
  await press(line, 'heat stress');
  await press(line, 'Save');
  screen.getByText(new RegExp(`^${alive - 2} birds remaining`));
  expect(line.to('/poultry/mortality').at(-1)).toMatchObject({ count: 2, cause: 'heat_stress' });
  expect(await birds(1)).toBe(alive - 2);
  expect((await poultryFlock({ flock_id: 1 })).current_count).toBe(alive - 2);

  // What was typed for one flock is not recorded for another, and the next visit begins with the first.
  await type(line, 'Dead Birds', '3');
  await press(line, 'heat stress');
  // Changing the flock drops the typed 3, so Save asks for a number, while the chosen cause stays
  // and goes out with flock 4.
  await press(line, 'Broilers 7');
  await press(line, 'Save');
  screen.getByText('How many birds died?');
  await press(line, 'OK');
  await type(line, 'Dead Birds', '1');
  await press(line, 'Save');
  await press(line, 'Menu');
  await press(line, "Today's Log");
  await press(line, 'Menu');
  await press(line, 'Record Mortality');
  await type(line, 'Dead Birds', '1');
  await press(line, 'Save');
  expect(line.to('/poultry/mortality').slice(-2)).toMatchObject([
    { flock_id: 4, cause: 'heat_stress' },
    { flock_id: 1, cause: 'unknown' },
  ]);
});

it('says nothing of the cost of an egg while there is none', async () => {
  const line = await open('CostPerEgg');
  const cost = (await poultryCost()).per_flock.find(({ flock }) => flock === 'Flock C');
  expect(cost).toMatchObject({ total_eggs: 0, below_cost: false });
  expect(cost?.cost_per_egg).toBeUndefined();
  // The `$` ends the match at the sell price, so no cost can follow it for this flock.
  expect(shown()).toMatch(/Flock C 246 birds \| 0 eggs Sell Price: KSh 400$/);
  expect(shown()).not.toMatch(/NaN|Infinity/);
  await open('FlockEconomics', line);
  expect(shown()).toMatch(/Flock C Hen-Day|Flock C Feed/);
  const all = await poultryEconomics({});
  // Both calls must agree on each flock. `toBe` also holds when both sides are undefined, which
  // covers a flock without eggs.
  for (const { flock, cost_per_egg } of all)
    expect(cost_per_egg).toBe(
      (await poultryCost()).per_flock.find(one => one.flock_id === flock.id)?.cost_per_egg,
    );
});

it('sells on credit, and takes what is owed in cash', async () => {
  const line = await open('RecordSale');
  // Here `collected` is today's money and hides the helper of that name above. Both figures are
  // read before the sale because the test ends by comparing against them.
  const [before, { collected }] = [await poultryOwed(), await poultryMoney({ period: 'today' })];
  await type(line, 'Quantity (trays)', '2.5');
  // The thousands comma must not break the number: 2.5 × 1480.20 = 3700.50.
  await type(line, 'Price per tray', '1,480.20');
  await press(line, 'credit');
  // Only the product was wrong.
  await press(line, 'dressed bird');
  // The change of product keeps the quantity, the price and the credit, but the unit sent has to
  // be kg.
  await press(line, 'Save');
  screen.getByText('Total: KSh 3,700.50');
  expect(line.to('/poultry/sale')).toEqual([
    {
      product_type: 'dressed_bird',
      quantity: 2.5,
      unit: 'kg',
      unit_price: 1480.2,
      payment_method: 'credit',
      client_ref: expect.stringMatching(/^plt-/),
    },
  ]);

  await open('Owed', line);
  screen.getByText(money(before.total + 3700.5));
  // The sale named no customer and is found as a walk-in. Settling it brings the owed total back
  // to `before` and adds the same 3700.5 to today's money.
  await type(line, 'Search a customer', 'Walk-in');
  await press(line, 'Settle');
  screen.getByText('Remaining: KSh 0');
  expect(line.to('/poultry/owed/settle')).toMatchObject([{ amount: 3700.5, method: 'cash' }]);
  expect(await poultryOwed()).toEqual(before);
  expect((await poultryMoney({ period: 'today' })).collected).toBe(collected + 3700.5);
});

it('offers a refused sale as it was sent, whatever the next one begins with', async () => {
  const line = await open('RecordSale');
  await type(line, 'Quantity (trays)', '2');
  await type(line, 'Price per tray', '400');
  line.trouble = 'refusal';
  // The answer waits until `answer()` is called, which leaves time to change the form while the
  // sale is still on its way.
  const answer = hold(line);
  await press(line, 'Save');
  // Cleared before the answer is let go, so that the later Save is neither refused nor held.
  Object.assign(line, { trouble: undefined, held: undefined });
  await press(line, 'live bird');
  await press(line, 'credit');
  answer();
  await settle(line);
  for (const name of ['OK', 'Go on with it', 'Save']) await press(line, name);
  const [refused, again] = line.to('/poultry/sale');
  // Only `client_ref` may differ. The live bird and the credit pressed in the meantime must not
  // find their way into the repeated sale.
  expect(again).toEqual({ ...refused, client_ref: again?.client_ref });
  // The next one begins with what was sold last.
  for (const name of ['eggs', 'cash']) expect(screen.getByRole('radio', { name })).toBeChecked();
});

it('goes on with the sale of another product than the first one', async () => {
  const line = await open('RecordSale');
  await press(line, 'live bird');
  await type(line, 'Quantity (birds)', '3');
  for (const place of ['Menu', "Today's Sales", 'Menu', 'Record a Sale', 'Go on with it'])
    await press(line, place);
  // The label names the unit of the product, so finding it shows that the draft brought back the
  // product as well as the 3.
  expect(screen.getByLabelText('Quantity (birds)')).toHaveDisplayValue('3');
  await type(line, 'Price per bird', '500');
  await press(line, 'Save');
  expect(screen.getByRole('radio', { name: 'live bird' })).toBeChecked();
});

it('lists for a farm hand what they have recorded themselves', async () => {
  await openScreen('poultry', screens, 'WorkLog', { person: 3 });
  screen.getByText('22.5kg Growers mash (KSh 1046)');
  // The set folds repeats: any number of entries passes, provided one name stands on all of them.
  expect(new Set(shown().match(/by \w+/g))).toEqual(new Set(['by Amina']));
});

it('tells a farm hand who owes what, and a supervisor what today brought', async () => {
  const { line } = await openScreen('poultry', screens, 'Owed', { person: 3 });
  screen.getByText('Mama Njeri Kiosk: KSh 7,200');
  expect(shown()).not.toMatch(/21,600|Settle/);
  // The same line is reused for person 2. A single request for `today` and no `week` on the screen
  // show that no other period is offered.
  await openScreen('poultry', screens, 'Money', { person: 2, line });
  expect(line.to('/poultry/money')).toEqual([{ period: 'today' }]);
  expect(screen.queryByText('week')).toBeNull();
});

it('has no card for a flock without figures', async () => {
  const line = connect();
  Object.assign(line, { trouble: 'empty', troubled: '/poultry/flock/economics' });
  await open('FlockEconomics', line);
  screen.getByText('No flock data yet');
});

it('warns of the same flocks on every screen', async () => {
  const line = await open('RecordEggs');
  await poultryEggs({ flock_id: 4, total_eggs: 100, broken_eggs: 0 });
  const { alerts } = await poultryDashboard();
  // Takes the name out of each message of the form "X lays below"; other alerts give no match and
  // fall away through `?? []`.
  const warned = alerts.flatMap(({ message }) => message.match(/(.*) lays below/)?.[1] ?? []);
  const flocks = (await poultryCost()).per_flock.map(({ flock }) => flock);
  await open('BelowCost', line);
  // `toEqual` compares the order too, so the alerts must name the flocks in the order of
  // `per_flock`.
  expect(warned).toEqual(flocks.filter(flock => screen.queryByText(flock)));
  // Two empty lists would also be equal, hence this check.
  expect(warned).not.toEqual([]);
});

it('closes the flock that was chosen, once', async () => {
  const line = await open('CloseFlock');
  await press(line, 'Flock B');
  await press(line, 'sold');
  await press(line, 'Close Flock');
  screen.getByText('Close Flock B for good?');
  // The question alone may send nothing; the request belongs to "Close it".
  expect(line.to('/poultry/flock/close')).toEqual([]);
  await press(line, 'Close it');
  expect(line.to('/poultry/flock/close')).toMatchObject([{ flock_id: 2, reason: 'sold' }]);
  expect(await birds(2)).toBe(0);
  await open('FlockList', line);
  expect(screen.queryByText('Flock B')).toBeNull();
  await press(line, 'Show closed');
  screen.getByText('Flock B');
});

it('turns to no other flock when the answer about one was lost', async () => {
  const line = await open('CloseFlock');
  line.deaf = true;
  for (const one of ['Close Flock', 'Close it', 'OK']) await press(line, one);
  line.deaf = false;
  for (const one of ['Close Flock', 'Close it', 'Not yet', 'Close Flock']) await press(line, one);
  screen.getByText('Choose the flock');
  // One close, of flock 1, is listed although "Close it" was pressed twice.
  expect(line.to('/poultry/flock/close')).toMatchObject([{ flock_id: 1 }]);
});

it('takes a rule of 0 for one that was not set', async () => {
  const rules = { mortality_alert_pct: 2.5, low_feed_alert_days: 3, vaccine_reminder_days: 2 };
  const line = await open('Dashboard');
  // The hour of 0 counts as not set and is sent back as 18. The tray size is emptied by hand and
  // becomes 30, not the stored 24, while the other three rules return as they were.
  await poultrySetupSave({ day_rollover_hour: 0, default_tray_size: 24, ...rules });
  await open('Setup', line);
  await type(line, 'Tray Size (eggs)', '');
  await press(line, 'Save Settings');
  expect(line.to('/poultry/setup/save').at(-1)).toEqual({
    day_rollover_hour: 18,
    default_tray_size: 30,
    ...rules,
  });
});
