import { screen } from '@testing-library/react-native';
import { money, sum, today } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './app';
import {
  poultryCost,
  poultryDashboard,
  poultryEconomics,
  poultryEggs,
  poultryFlock,
  poultryFlockClose,
  poultryFlockCreate,
  poultryFlocks,
  poultryLog,
  poultryMoney,
  poultryOwed,
  poultrySaleBack,
} from './calls';

walk('poultry', screens);

const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('poultry', screens, key, { line, params })).line;

const collected = async () => {
  const { entries } = await poultryLog({});
  return sum(entries, ({ good_eggs = 0, broken_eggs = 0 }) => good_eggs + broken_eggs);
};
const birds = async (id: number) =>
  (await poultryFlocks({})).flocks.find(flock => flock.id === id)?.current_count ?? 0;

it('counts collected eggs as good and broken ones, on every screen', async () => {
  const line = await open('RecordEggs');
  const before = (await poultryDashboard()).eggs_today;
  expect(await collected()).toBe(before);
  await press(line, 'Flock B');
  await type(line, 'Total Eggs', '2540');
  await press(line, 'Save');
  screen.getByText('Flock B has only 290 birds.');
  await press(line, 'Cancel');
  await type(line, 'Total Eggs', '254');
  await type(line, 'Broken Eggs', '255');
  await press(line, 'Save');
  screen.getByText('More eggs are broken than were collected');
  await press(line, 'OK');
  await type(line, 'Broken Eggs', '4');
  line.deaf = true;
  await press(line, 'Save');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Save');
  screen.getByText('250 good eggs = 8 trays + 10 loose');
  expect((await poultryDashboard()).eggs_today).toBe(before + 254);
  expect(await collected()).toBe(before + 254);
  const week = (await poultryCost({ period: 'week' })).per_flock;
  const { entries } = await poultryLog({ period: 'week' });
  expect(sum(week, one => one.total_eggs)).toBe(
    sum(entries, ({ good_eggs = 0, broken_eggs = 0 }) => good_eggs + broken_eggs),
  );

  // The next eggs are of the same flock.
  await type(line, 'Total Eggs', '1');
  await press(line, 'Menu');
  await press(line, "Today's Log");
  await press(line, 'Menu');
  await press(line, 'Record Eggs');
  await press(line, 'Go on with it');
  await press(line, 'Save');
  expect(line.to('/poultry/eggs').at(-1)).toMatchObject({ flock_id: 2, broken_eggs: 0 });
});

it('reckons what a hen lays by the hens that were there', async () => {
  const line = await open('FlockDetail', undefined, { flockId: 1 });
  const rate = () => /Hen-Day [\d.]+%/.exec(shown())?.[0];
  const before = rate();
  await open('RecordSale', line);
  await press(line, 'spent hen');
  await type(line, 'Quantity (birds)', '250');
  await type(line, 'Price per bird', '300');
  await press(line, 'Flock A');
  await press(line, 'Save');
  await open('FlockDetail', line, { flockId: 1 });
  expect(rate()).toBe(before);

  // A closed flock keeps its result.
  await poultryFlockClose({ flock_id: 1, reason: 'sold', notes: '', close_date: today() });
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  jest.useFakeTimers({ now: Date.now() + 3 * 86_400_000, doNotFake: [...doNotFake] });
  await open('FlockDetail', line, { flockId: 1 });
  jest.useRealTimers();
  expect(rate()).toBe(before);
});

it('never lets more birds die than there are', async () => {
  const line = await open('RecordMortality');
  const alive = await birds(1);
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
    { flock_id: 4, cause: 'unknown' },
    { flock_id: 1, cause: 'unknown' },
  ]);
});

it('leaves the cost of an egg blank while there is none', async () => {
  const line = await open('CostPerEgg');
  const cost = (await poultryCost({})).per_flock.find(({ flock }) => flock === 'Flock C');
  expect(cost).toMatchObject({ total_eggs: 0, below_cost: false });
  expect(cost?.cost_per_egg).toBeUndefined();
  expect(shown()).toMatch(/Flock C 246 birds \| 0 eggs Cost\/Tray: — \| Sell Price: KSh 400 —/);
  expect(shown()).not.toMatch(/NaN|Infinity/);
  await open('FlockEconomics', line);
  expect(shown()).toMatch(/Flock C Cost\/Egg: — \|/);
  const all = await poultryEconomics({});
  for (const { flock, cost_per_egg } of all)
    expect(cost_per_egg).toBe(
      (await poultryCost({})).per_flock.find(one => one.flock_id === flock.id)?.cost_per_egg,
    );
});

it('sells on credit to somebody, who pays in parts', async () => {
  const line = await open('RecordSale');
  const [before, { collected }] = [await poultryOwed(), await poultryMoney({ period: 'today' })];
  const broilers = await birds(4);
  await press(line, 'dressed bird');
  await type(line, 'Quantity (kgs)', '2.5');
  await type(line, 'Price per kg', '1,480');
  await press(line, 'Broilers 7');
  await type(line, 'Birds', '2');
  await press(line, 'credit');
  await press(line, 'Save');
  screen.getByText('Who owes it?');
  await press(line, 'OK');
  await type(line, 'Customer', 'Faith Achieng');
  await press(line, 'Save');
  screen.getByText('Total: KSh 3,700');
  expect(line.to('/poultry/sale')).toMatchObject([{ unit: 'kg', quantity: 2.5, unit_price: 1480 }]);
  expect(await birds(4)).toBe(broilers - 2);

  await open('Owed', line);
  screen.getByText(money(before.total + 3700));
  await type(line, 'Search a customer', 'Faith');
  await press(line, 'Settle');
  await type(line, 'Amount (KSh)', '1,700.50');
  await press(line, 'Settle');
  screen.getByText('Remaining: KSh 1999.5');
  await press(line, 'Settle');
  await press(line, 'mpesa');
  await press(line, 'Settle');
  expect(line.to('/poultry/owed/settle')).toMatchObject([
    { amount: 1700.5, method: 'cash' },
    { amount: 1999.5, method: 'mpesa' },
  ]);
  screen.getByText('Remaining: KSh 0');
  expect(await poultryOwed()).toEqual(before);
  expect((await poultryMoney({ period: 'today' })).collected).toBe(collected + 3700);
});

it('takes what was entered wrong out of every figure', async () => {
  const line = await open('TodayLog');
  const alive = await birds(1);
  await press(line, 'Take back');
  screen.getByText('Flock A · 1 dead (unknown)');
  await press(line, 'Take back');
  expect(await poultryDashboard()).toMatchObject({ mortality_today: 0 });
  expect(await birds(1)).toBe(alive + 1);

  // The price stands in the form, and belongs to its product.
  await open('RecordSale', line);
  await type(line, 'Quantity (trays)', '80');
  await press(line, 'live bird');
  await type(line, 'Quantity (birds)', '2.5');
  await press(line, 'Save');
  screen.getByText('How much was sold?');
  await press(line, 'OK');
  await type(line, 'Quantity (birds)', '3');
  await press(line, 'Save');
  screen.getByText('Which flock are they from?');
  await press(line, 'OK');
  const broilers = await birds(4);
  await press(line, 'Broilers 7');
  await press(line, 'Save');
  expect(line.to('/poultry/sale')).toMatchObject([{ quantity: 3, unit_price: 520, flock_id: 4 }]);
  expect(await birds(4)).toBe(broilers - 3);
  await open('TodaySales', line);
  await press(line, 'Take back');
  screen.getByText('eggs · KSh 3,600');
  await press(line, 'Take back');
  expect(await poultryDashboard()).toMatchObject({ sales_today: 1560 });
  const [sent] = line.to('/poultry/sale/back') as [{ id: number }];
  await expect(poultrySaleBack(sent)).rejects.toThrow('taken back already');
  await press(line, 'Take back');
  await press(line, 'Take back');
  expect(await birds(4)).toBe(broilers);
});

it('goes on with the sale of another product than the first one', async () => {
  const line = await open('RecordSale');
  await press(line, 'live bird');
  await type(line, 'Quantity (birds)', '3');
  for (const place of ['Menu', "Today's Sales", 'Menu', 'Record a Sale', 'Go on with it'])
    await press(line, place);
  expect(screen.getByLabelText('Quantity (birds)')).toHaveDisplayValue('3');
});

it('lets a vaccine be paid by the birds that got it, and keeps the result of a closed flock', async () => {
  const line = await open('RecordExpense');
  const costs = async () => {
    const all = await poultryEconomics({ include_closed: true });
    return Object.fromEntries(all.map(one => [one.flock.name, one.breakdown?.vaccine]));
  };
  const before = await costs();
  const [, flockB] = (await poultryCost({ period: 'month' })).per_flock;
  await press(line, 'vaccine');
  await press(line, 'Broilers 7');
  await type(line, 'Description', 'Gumboro');
  await type(line, 'Amount (KSh)', '800');
  await press(line, 'Save');
  await poultryFlockClose({ flock_id: 2, reason: 'cull', close_date: today(), notes: '' });
  const placed = { bird_type_id: 1, initial_count: 500, placement_date: today(), house: '' };
  await poultryFlockCreate({ name: 'Flock D', ...placed });
  const after = { ...before, 'Broilers 7': Number(before['Broilers 7']) + 800, 'Flock D': 0 };
  expect(await costs()).toEqual(after);
  expect((await poultryCost({ period: 'month' })).per_flock).toContainEqual(flockB);
  await open('FlockEconomics', line);
  expect(shown()).toMatch(/Flock B Cost\/Egg: KSh/);
});

it('warns of the same flocks on every screen', async () => {
  await open('RecordEggs');
  await poultryEggs({ flock_id: 4, total_eggs: 100, broken_eggs: 0 });
  const { alerts } = await poultryDashboard();
  const warned = alerts.flatMap(({ message }) => message.match(/(.*) lays below/)?.[1] ?? []);
  const below = (await poultryCost({})).per_flock.filter(flock => flock.below_cost);
  expect(warned).toEqual(below.map(({ flock }) => flock));
});

it('asks before the same sale counts twice, where another product was chosen before the answer', async () => {
  const line = await open('RecordSale');
  await type(line, 'Quantity (trays)', '8');
  let answer = () => {};
  line.held = new Promise<void>(resolve => {
    answer = resolve;
  });
  await press(line, 'Save');
  await press(line, 'live bird');
  answer();
  await settle(line);
  await press(line, 'eggs');
  await type(line, 'Quantity (trays)', '8');
  await press(line, 'Save');
  screen.getByText('Send it again?');
  expect(line.to('/poultry/sale')).toHaveLength(1);
});

it('closes the flock that was chosen, once', async () => {
  const line = await open('CloseFlock');
  await press(line, 'Flock B');
  await press(line, 'sold');
  await press(line, 'Close Flock');
  expect(line.to('/poultry/flock/close')).toEqual([]);
  await press(line, 'Close it');
  expect(line.to('/poultry/flock/close')).toMatchObject([{ flock_id: 2, reason: 'sold' }]);
  expect(await birds(2)).toBe(0);
  await open('FlockList', line);
  expect(screen.queryByText('Flock B')).toBeNull();
  await press(line, 'Show closed');
  screen.getByText('Flock B');
  await open('Vaccines', line);
  expect(screen.queryByText('Flock B')).toBeNull();
});

it('keeps a stored 0, and fills in what was emptied', async () => {
  const line = await open('Setup');
  await type(line, 'Day Rollover Hour (0-23)', '0');
  await type(line, 'Tray Size (eggs)', '');
  await press(line, 'Save Settings');
  expect(line.to('/poultry/setup/save')).toMatchObject([
    { day_rollover_hour: 0, default_tray_size: 30 },
  ]);
  expect(screen.getByLabelText('Day Rollover Hour (0-23)').props.value).toBe('0');
});
