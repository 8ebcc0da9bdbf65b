/*
 * Plays through the bakery as a user would: opens a screen, types, presses, and reads the text
 * shown. A `TestLine` stands between the screens and their data; `line.to(path)` gives the bodies
 * sent to a path, and `trouble` or `deaf` disturb the traffic. Passing the same line to the next
 * `open` lets a later screen see what an earlier one saved, which most of the longer stories
 * depend on. Some tests call the data functions directly, to change something behind the back of
 * the open screen.
 */
import { screen } from '@testing-library/react-native';
import { today } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import { bakeryOrderDeposit, bakeryOrderStatus } from './production/calls';
import {
  bakeryIngredientSave,
  bakeryIngredients,
  bakeryRecipeSave,
  bakeryRecipes,
} from './recipes/calls';
import { costsOf, measure, priceFloor } from './recipes/costs';
import { bakeryDay } from './sales/calls';

// The cost screens live in `together`, not in `screens`, so they are merged in here to be walked
// as well.
walk('bakery', { ...app.screens, ...app.together });

/**
 * Gives back only the line. Tests that need a certain person call `openScreen` themselves.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('bakery', app.screens, key, { line, params })).line;

/**
 * Reads the first amount that follows the name on the page. Commas are taken out because `Number`
 * would give NaN for them: "1,255.25" becomes 1255.25.
 */
const figure = (name: string) => {
  const [, amount = ''] = new RegExp(`${name} KSh ([\\d,.]+)`).exec(shown()) ?? [];
  return Number(amount.replace(/,/g, ''));
};

it('tells an attendant what things cost, but no total, and lets nobody change a price', async () => {
  const { line } = await openScreen('bakery', app.screens, 'record-batch', { person: 3 });
  await type(line, 'How many came out', '60');
  await press(line, 'Record the batch');
  expect(shown()).toMatch(/60 × white bread · KSh [\d,.]+ of ingredients/);
  // The three pages are collected and joined, so that one pattern can check their amounts in this
  // order and another can show that nothing reserved for others appears on any of them.
  const texts = [];
  for (const key of ['owed', 'recipes', 'ingredients']) {
    await openScreen('bakery', app.screens, key, { line, person: 3 });
    texts.push(shown());
  }
  expect(texts.join()).toMatch(/Kwetu Hotel.*KSh 1,300.*KSh 2,601 batch.*KSh 1,900 \/ 24,000g/s);
  expect(texts.join()).not.toMatch(/Total owed|New recipe|Add ingredient/);
  // Pressing the ingredient must not lead to a form that can be saved.
  await press(line, 'Wheat flour');
  expect(screen.queryByText('Save')).toBeNull();
});

describe('recipes', () => {
  it('costs by the gram what is bought by the kilo', async () => {
    const line = await open('ingredients');
    await press(line, 'Add ingredient');
    await type(line, 'Name', 'Rye flour');
    await type(line, 'Buy price (KSh)', '1,200');
    await type(line, 'Pack size', '10');
    await press(line, 'kg');
    // 1,200 for 10 kg is 120 a kg. What is sent is in grams, 10000 for the pack, because recipes
    // count in grams.
    screen.getByText('KSh 120 a kg');
    await press(line, 'Save');
    screen.getByText('Rye flour added');
    expect(line.to('/bakery/ingredient/save')).toMatchObject([
      { buy_price: 1200, pack_size: 10000, pack_unit: 'g' },
    ]);

    // Flour costs 1200 / 10000 = 0.12 a gram, so 2500 g are 300. With 100 for fuel a batch is 400,
    // and a tenth of it 40. At the suggested 60 the margin is 20 / 60, or 33%.
    await open('recipe', line);
    await type(line, 'Name', 'Rye bread');
    await type(line, 'One batch makes', '10');
    await type(line, 'Search an ingredient', 'rye');
    await press(line, 'Rye flour');
    await type(line, 'Rye flour', '2500');
    await type(line, 'Fuel and oven, KSh a batch', '100');
    await type(line, 'Wholesale price (KSh)', '52.50');
    expect(shown()).toMatch(/One batch KSh 400 Per unit KSh 40 Suggested price KSh 60 Margin 33%/);
    await press(line, 'Save recipe');
    screen.getByText('Rye bread saved · KSh 40 per unit · 33% margin');
    expect(shown()).toMatch(/Rye bread makes 10 · KSh 400 batch · KSh 40 each · 1 ingredient/);

    // Dearer flour, also in what is there already.
    await open('ingredients', line);
    // Twice the price makes the flour 600 and the batch 700, so 70 a unit. The recipe is not
    // touched in between: it has to follow its ingredient.
    await type(line, 'Search an ingredient', 'rye');
    await press(line, 'Rye flour');
    await type(line, 'Buy price (KSh)', '2400');
    await press(line, 'Save');
    screen.getByText('Rye flour updated · KSh 0.24 a g · 1 recipe re-costed');
    await open('recipe', line, { id: 12 });
    expect(shown()).toContain('Per unit KSh 70');
    await press(line, 'Save recipe');
    // The second save comes from a form filled from the stored recipe, so this shows that the
    // cents of 52.50 survived being saved and read back.
    expect(line.to('/bakery/recipe/save')[1]).toMatchObject({ wholesale_price: 52.5 });
  });

  // A unit costs 69.54 and sells at 60: the loss of 9.54 is shown as -10, and 9.54 / 60 gives the
  // -16%. The costing page and the saved recipe must agree on it.
  it('tells of a product that sells at a loss', async () => {
    const line = await open('costing');
    await press(line, 'Butter croissants');
    expect(shown()).toMatch(
      /You charge KSh 60 You keep KSh -10 -16% margin .* You are below that now/,
    );
    await open('recipe', line, { id: 7 });
    await press(line, 'Save recipe');
    screen.getByText('Butter croissants saved · KSh 69.54 per unit · -16% margin');
  });

  it('is not saved without an amount for each ingredient', async () => {
    const line = await open('recipe');
    await type(line, 'Name', 'Rolls');
    await press(line, 'Wheat flour');
    // Missing, zero and unreadable amounts are treated alike: the button itself says what is
    // needed, and pressing it sends nothing.
    for (const grams of ['', '0', 'some']) {
      await type(line, 'Wheat flour', grams);
      await press(line, 'Enter each amount first');
    }
    expect(line.to('/bakery/recipe/save')).toEqual([]);
  });

  // The loop runs over two recipes. Ganache first goes into recipe 10; putting Buttercream into
  // recipe 11 would then close the circle, and that second save is the one to be refused.
  it('never goes into itself', async () => {
    const line = await open('recipe', undefined, { id: 10 });
    await type(line, 'Search an ingredient', 'choc');
    await press(line, 'Chocolate ganache');
    await type(line, 'Chocolate ganache', '100');
    await press(line, 'Save recipe');
    await open('recipe', line, { id: 11 });
    await type(line, 'Search an ingredient', 'butterc');
    await press(line, 'Buttercream');
    await type(line, 'Buttercream', '100');
    await press(line, 'Save recipe');
    screen.getByText('A recipe cannot go into itself');
  });

  it('scales up and comes back to the same', async () => {
    const line = await open('recipe-scale', undefined, { id: 1 });
    const base = shown();
    // 90 is 1.5 times the base yield of 60, and the ingredients grow by the same factor.
    await type(line, 'Make how many?', '90');
    expect(shown()).toMatch(/1\.5× the base recipe.*Wheat flour.*22\.5kg.*Yeast.*450g/);
    expect(shown()).toMatch(/Scaled cost KSh 3,90\d/);
    // A 0 can't be scaled to, so the page falls back to the base recipe.
    await type(line, 'Make how many?', '0');
    expect(shown()).toBe(base);
  });

  it('never divides by a yield of 0', () => {
    // With a yield of 0 the whole batch cost of 30 stands as the cost of one unit, instead of
    // Infinity. The suggested price is then half as much again, 45, although the markup is 0.
    const recipe = { batch_yield: 0, labour_cost: 0, fuel_cost: 30, markup: 0, selling_price: 0 };
    expect(costsOf({ ...recipe, ingredients: [] })).toMatchObject({
      cost_per_unit: 30,
      suggested_price: 45,
    });
  });

  // 999.96 g is the edge: rounded it is a full kilo, so it must read "1.0kg" and not "1000g".
  // Pieces have no larger unit.
  it.each([
    [250, 'g', '250g'],
    [999.96, 'g', '1.0kg'],
    [1200, 'g', '1.2kg'],
    [1500, 'ml', '1.5l'],
    [12, 'piece', '12 piece'],
  ])('weighs %d %s as %s', (quantity, unit, text) => expect(measure(quantity, unit)).toBe(text));

  // The pairs fit a price of which the cost is 70%: 35 / 0.7 is 50, and 100 / 0.7 is 142.86, which
  // becomes 143 whole shillings.
  it.each([
    [35, 50],
    [100, 143],
    [0.7, 1],
  ])('knows the lowest price for a cost of %d', (cost, price) =>
    expect(priceFloor(cost)).toBe(price),
  );
});

describe('money', () => {
  it('follows an order from the deposit to the last shilling', async () => {
    const line = await open('close-day');
    const before = figure('Cash the app expects');
    await open('orders', line);
    await press(line, 'New order');
    await type(line, 'Customer', 'Jane Achieng');
    await type(line, 'What is ordered', '12 × Scones');
    await type(line, 'Total price (KSh)', '12,550');
    await press(line, 'Save order');
    // No date was typed, so the order is due today. That is also why it shows up in today's
    // production list further on.
    expect(line.to('/bakery/order/save')).toMatchObject([{ due_date: today() }]);
    await type(line, 'Search a customer or product', 'achieng');
    // Put right, it is still one order.
    await press(line, 'Jane Achieng');
    await type(line, 'Total price (KSh)', '1,255.25');
    await press(line, 'Save order');
    await press(line, 'Record deposit');
    // Half of 1,255.25 is 627.625, rounded to the cent. It follows the corrected price, not the
    // 12,550 typed at first.
    screen.getByText('Deposit of KSh 627.63 recorded');
    expect(line.to('/bakery/order/deposit')).toMatchObject([{ amount: 627.63 }]);
    expect(screen.queryByText(/Record deposit/)).toBeNull();
    await open('production-list', line);
    expect(shown()).toContain('Scones 1 order · Jane Achieng');

    await open('orders', line);
    await type(line, 'Search a customer or product', 'achieng');
    for (const step of ['Start baking', 'Mark ready', 'Mark delivered']) await press(line, step);
    // Three presses but two calls: "Mark delivered" first asks, naming the order, and only the
    // second press sends it.
    expect(line.to('/bakery/order/status')).toHaveLength(2);
    screen.getByText('12 × Scones for Jane Achieng');
    await press(line, 'Mark delivered');
    screen.getByText('Jane Achieng · Delivered');
    await open('close-day', line);
    // Deposit and remainder together add the full 1,255.25 to the drawer, once, and the expected
    // cash shows it as 1,255.
    expect(figure('Cash the app expects')).toBe(before + 1255);
  });

  it('leaves a recorded deposit, and the price it was for, to managers', async () => {
    const { line } = await openScreen('bakery', app.screens, 'orders', { person: 2 });
    await press(line, 'Joseph Kariuki');
    expect(screen.queryByLabelText(/^(Total price|Deposit) /)).toBeNull();
    await type(line, 'What is ordered', 'Lemon cake');
    await press(line, 'Save order');
    // The fields are hidden from this person, yet both amounts have to be in the saved order
    // unchanged, or editing the description would wipe them.
    const paid = { total_price: 1500, deposit_amount: 750 };
    expect(line.to('/bakery/order/save')).toMatchObject([{ description: 'Lemon cake', ...paid }]);
    // This order has no deposit recorded, so the same person may still fill one in.
    await press(line, "St. Mary's Church");
    screen.getByLabelText('Deposit (KSh)');
    await open('orders', line);
    await press(line, 'Joseph Kariuki');
    screen.getByLabelText('Deposit (KSh)');
  });

  it('records a batch of the recipe that was tapped, or none', async () => {
    const line = await open('my-recipes');
    await press(line, 'White bread');
    // This recipe is saved past the screen, while the page for White bread is open, so it is new
    // to the list on the way back.
    const rye = { name: 'Rye bread', category: 'Bread', batch_yield: 10, markup: 0, fuel_cost: 0 };
    const prices = { labour_minutes: 0, labour_cost: 0, selling_price: 90, wholesale_price: 0 };
    const ingredients = [{ ingredient_id: 1, quantity_grams: 5000 }];
    await bakeryRecipeSave({ ...rye, ...prices, is_sub_recipe: false, ingredients });
    await press(line, '← Back');
    // With the recipes out of reach, the batch screen can't find the one that was tapped. It must
    // then record nothing rather than a batch of another recipe. After the retry the 9 typed
    // before still stands.
    line.troubled = bakeryRecipes.path;
    line.trouble = 'offline';
    await press(line, 'Rye bread');
    await type(line, 'How many came out', '9');
    await press(line, 'Record the batch');
    expect(line.to('/bakery/batch')).toEqual([]);
    line.trouble = undefined;
    await press(line, 'Retry');
    await press(line, 'Record the batch');
    expect(line.to('/bakery/batch')).toMatchObject([{ recipe_id: 12, units: 9 }]);
  });

  it('reckons wasted grams the same before and after they are recorded', async () => {
    const line = await open('waste');
    await press(line, 'Buttercream');
    await type(line, 'How many wasted', '1500');
    // If no estimate is on the page, `lost` becomes a word that the saved line won't contain, so
    // the test fails instead of comparing nothing.
    const [lost = 'nothing'] = /KSh [\d,]+ lost/.exec(shown()) ?? [];
    await press(line, 'Record waste');
    expect(shown()).toContain(`wasted · ${lost}`);
  });

  it('takes a few loaves more than planned for a good batch', async () => {
    const line = await open('deposits');
    const [, expected] = /White bread Expected (\d+)/.exec(shown()) ?? [];
    await open('record-batch', line);
    await press(line, /^White bread/);
    await type(line, 'How many came out', '62');
    await press(line, 'Record the batch');
    await open('deposits', line);
    // 62 came out, but the expected number rises by the 60 of the recipe only. The space at the
    // end keeps a longer number with the same first digits from matching.
    expect(shown()).toContain(`White bread Expected ${Number(expected) + 60} `);
  });

  it('has one debt for one name, also from before they were a customer', async () => {
    const line = await open('record-sale');
    // The names differ only in capitals, so they are one debtor with two sales of 65. Adding the
    // customer afterwards takes over both, 130 in all.
    for (const name of ['mama ali', 'Mama Ali']) {
      await press(line, 'White bread, KSh 65');
      await press(line, 'Not paid');
      await type(line, 'Customer', name);
      await press(line, 'Record the sale · KSh 65');
    }
    await open('owed', line);
    expect(shown()).toContain('mama ali 2 sales');
    await open('customers', line);
    await press(line, 'Add customer');
    await type(line, 'Customer name', 'Mama Ali');
    await press(line, 'Save');
    expect(shown()).toContain('Mama Ali No phone · 0 orders · 2 sales KSh 130');
  });

  it('says when a price has changed, and asks for the new one from then on', async () => {
    const line = await open('record-sale');
    const { ingredients } = await bakeryIngredients();
    const [flour] = ingredients;
    // The price of flour rises while the sale screen still offers the old one. The sale goes
    // through at the new price, and the message names both.
    if (flour) await bakeryIngredientSave({ ...flour, buy_price: 2500 });
    await press(line, 'Banana bread, KSh 120.39');
    await press(line, 'Record the sale · KSh 120.39');
    screen.getByText('Banana bread x 1 · KSh 126.01 · not KSh 120.39 · Cash · Shop counter');
    await press(line, 'Banana bread, KSh 126.01');
  });

  it('takes an order one step when two people press', async () => {
    const line = await open('orders');
    await type(line, 'Search a customer or product', 'church');
    // A colleague moves the order on first. The press here must not push it a step further, so it
    // is refused, and the button then offers the step after "production".
    await bakeryOrderStatus({ id: 3, status: 'production' });
    await press(line, 'Start baking');
    screen.getByText('Somebody has moved this order on already');
    await press(line, 'OK');
    screen.getByText('Mark ready');
  });

  it('asks who is meant by a first name before somebody owes under it', async () => {
    const line = await open('record-sale');
    await press(line, 'White bread, KSh 65');
    await press(line, 'Not paid');
    await type(line, 'Customer', 'Faith');
    await press(line, 'Record the sale · KSh 65');
    // Going back from the question must leave nothing sold. The sale goes out only once the full
    // name is chosen, and under that name.
    await press(line, 'Back');
    expect(line.to('/bakery/sell')).toEqual([]);
    await press(line, 'Faith Chebet');
    await press(line, 'Record the sale · KSh 65');
    expect(line.to('/bakery/sell')).toMatchObject([{ customer: 'Faith Chebet' }]);
  });

  it('sells for cash and on credit, and counts a repeat once', async () => {
    const line = await open('takings');
    const [cash, owed] = [figure('Cash'), figure('Still owed')];
    await open('record-sale', line);
    await press(line, 'White bread, KSh 65');
    await type(line, 'Quantity', '3');
    await press(line, 'Record the sale · KSh 195');
    screen.getByText('White bread x 3 · KSh 195 · Cash · Shop counter');
    await press(line, 'Banana bread, KSh 120.39');
    await press(line, 'Not paid');
    await type(line, 'Customer', 'kwetu hotel');
    // The line is deaf for this one press. However often the sale is sent, the debt may grow by
    // 120.39 just once, and the hotel stands at two sales, its earlier one included.
    line.deaf = true;
    await press(line, 'Record the sale · KSh 120.39');
    line.deaf = false;
    await open('takings', line);
    expect(figure('Cash')).toBe(cash + 195);
    expect(figure('Still owed')).toBe(owed + 120.39);
    await open('owed', line);
    expect(shown()).toContain('Kwetu Hotel 2 sales');
  });

  // Only whole numbers above 0 can be sold; for anything else the button asks for a quantity and
  // nothing is sent.
  it.each(['', '0', '-2', '1.5', 'two'])('never sells "%s" pieces', async quantity => {
    const line = await open('record-sale');
    await press(line, 'White bread, KSh 65');
    await type(line, 'Quantity', quantity);
    await press(line, 'Enter how many first');
    expect(line.to('/bakery/sell')).toEqual([]);
  });
});

describe('the close of the day', () => {
  it('begins at nothing after midnight', async () => {
    const line = await open('close-day');
    expect(figure('Cash the app expects')).toBeGreaterThan(0);
    // These stay real because faked timers stand still until they are moved by hand, and the
    // screens could then wait for ever. The test needs only the date to change, by 86,400,000 ms
    // or one day.
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    jest.useFakeTimers({ now: Date.now() + 86_400_000, doNotFake: [...doNotFake] });
    try {
      await open('close-day', line);
      expect(figure('Cash the app expects')).toBe(0);
      // The new day starts at 0 although the line still holds yesterday's sales. A deposit of
      // 1,000 then matches a count of 3,000, so the float makes up the other 2,000.
      await bakeryOrderDeposit({ id: 3, amount: 1000 });
      await open('close-day', line);
      await type(line, 'What you counted', '3000');
      screen.getByText('It matches the board. Hand over and close the day.');
    } finally {
      // Also runs when an expectation fails; otherwise the tests after this one would live a day
      // ahead.
      jest.useRealTimers();
    }
  });

  it('says which way the drawer is off, and is closed once', async () => {
    const line = await open('close-day');
    // The counted drawer includes the float, so both figures have to be added before comparing.
    const expected = figure('Cash the app expects') + figure('Float at open');
    const count = (amount: number | string) => type(line, 'What you counted', String(amount));
    await count(expected + 50);
    screen.getByText('Over by KSh 50.');
    // 0 is a proper count, that of an empty drawer, and is short by the whole amount.
    await count(0);
    screen.getByText(`Short by KSh ${expected.toLocaleString('en-KE')}.`);
    await count(expected.toLocaleString('en-KE'));
    screen.getByText('It matches the board. Hand over and close the day.');
    // Letters among the digits and cents are both refused: the day stays open, and nothing is
    // sent.
    for (const odd of ['45oo', '4500.50']) {
      await count(odd);
      await press(line, 'Close the day');
    }
    expect(line.to('/bakery/day/close')).toEqual([]);

    await count(expected - 200);
    // Also where the day can't be read again.
    Object.assign(line, { troubled: bakeryDay.path, trouble: 'offline' });
    await press(line, 'Close the day');
    screen.getByText('Day closed. The count has been recorded.');
    line.trouble = undefined;
    // The list has a single entry, which also shows that the day was closed once, despite the
    // earlier presses and the failed reading afterwards.
    expect(line.to('/bakery/day/close')).toMatchObject([{ counted: expected - 200 }]);
    await open('audit', line);
    expect(shown()).toMatch(/Day closed was: KSh [\d,]+ expected → now: KSh [\d,]+ counted/);
  });
});
