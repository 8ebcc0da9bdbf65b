/*
 * Tests the butchery screens from end to end: they are opened, pressed and typed into, and then
 * the checks look at what is shown, what was sent or what the calls now answer. The line that open
 * returns records the requests and is handed on from screen to screen, so that a sale made on one
 * can be seen on the next. Where earlier records count towards a figure, it is read before the
 * action and compared by difference.
 */
import { screen } from '@testing-library/react-native';
import { brandTheme } from '../../kit/theme';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  butcheryAnimals,
  butcheryCarcasses,
  butcheryCustomerSave,
  butcheryCustomers,
  butcheryCutSave,
  butcheryCuts,
  butcherySaleRecord,
  butcheryYield,
} from './calls';
import { screens } from './screens';

walk('butchery', screens);

/**
 * Gives back only the line. Passing an earlier line in carries on with it, so its recorded
 * requests add up over several screens.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('butchery', screens, key, { line, params })).line;

/**
 * Reads the first amount that follows the name in the shown text: "Revenue KSh 1,004" gives 1004.
 * A name that is not found gives 0, because Number('') is 0, so a result of 0 does not prove that
 * the figure is there.
 */
const figure = (name: string) => {
  const [, amount = ''] = new RegExp(`${name} KSh (-?[\\d,.]+)`).exec(shown()) ?? [];
  return Number(amount.replace(/,/g, ''));
};

const carcasses = async () => (await butcheryCarcasses()).carcasses;
/**
 * Adds up what is left of all carcasses of one animal, in kg; 0 when there are none.
 */
const inStock = async (animal: string) =>
  (await carcasses())
    .filter(one => one.animal_type === animal)
    .reduce((kg, one) => kg + one.remaining_kg, 0);

describe('the counter', () => {
  it('sells by weight, and every figure follows', async () => {
    const line = await open('today');
    // Read before the sale, because the day may already have takings; the checks below look at the
    // difference.
    const [revenue, cash] = [figure('Revenue'), figure('Cash')];
    const beef = await inStock('Beef');
    await open('record-sale', line);
    await press(line, 'Steak, KSh 800/kg · Beef');
    await type(line, 'Weight', '1.255');
    // The button carries the total: 1.255 kg at 800 is 1,004.
    await press(line, 'Record sale · KSh 1,004');
    screen.getByText('1.255kg Steak · KSh 1,004 · Cash');

    await open('today', line);
    expect(figure('Revenue')).toBeCloseTo(revenue + 1004);
    expect(figure('Cash')).toBeCloseTo(cash + 1004);
    expect(await inStock('Beef')).toBeCloseTo(beef - 1.255);
    // The close expects the same cash that today's screen showed, with the new sale on top.
    await open('day-close', line);
    expect(figure('Expected Cash')).toBeCloseTo(cash + 1004);
  });

  it('says what a sale came to at a new price, and asks for it from the next one on', async () => {
    const line = await open('record-sale');
    const steak = (await butcheryCuts()).cuts.find(({ name }) => name === 'Steak');
    // The price changes behind the open form, which still offers 800. Its button therefore says 2
    // x 800 = 1,600, while the sale is recorded at 2 x 900 = 1,800, and the message has to name
    // both.
    if (steak) await butcheryCutSave({ ...steak, price_per_kg: 900 });
    await press(line, 'Steak, KSh 800/kg · Beef');
    await type(line, 'Weight', '2');
    await press(line, 'Record sale · KSh 1,600');
    screen.getByText('2kg Steak · KSh 1,800 · not KSh 1,600 · Cash');
    // After the sale the cut is offered at 900 without the screen being opened again.
    screen.getByLabelText('Steak, KSh 900/kg · Beef');
  });

  it('has the ninth cut at hand, though another animal has one of that name and price', async () => {
    const line = await open('record-sale');
    const liver = { name: 'Liver', price_per_kg: 700, active: true };
    await butcheryCutSave({ ...liver, animal_type_id: 2 });
    // Opened again so that the cut saved just now is loaded.
    await open('record-sale', line);
    await press(line, 'Liver, KSh 700/kg · Goat');
    await type(line, 'Weight', '1');
    await press(line, 'Record sale · KSh 700');
    // The id tells the new goat liver from its namesake, which the name and the price could not.
    expect(line.to('/butchery/sale/record')).toMatchObject([{ cut_id: 9, weight_kg: 1 }]);
  });

  it('counts a sale once whose answer was lost', async () => {
    const line = await open('today');
    const revenue = figure('Revenue');
    await open('record-sale', line);
    await press(line, 'Mince, KSh 750/kg · Beef');
    await type(line, 'Weight', '2');
    // Deaf only during the press: the sale arrives and its answer is lost. Revenue must then be up
    // by 2 x 750 = 1,500, neither 0 nor 3,000.
    line.deaf = true;
    await press(line, 'Record sale · KSh 1,500');
    line.deaf = false;
    await open('today', line);
    expect(figure('Revenue')).toBeCloseTo(revenue + 1500);
  });

  it.each(['', '0', '-2', '2k', 'two'])('never weighs "%s"', async weight => {
    const line = await open('record-sale');
    await press(line, 'Steak, KSh 800/kg · Beef');
    await type(line, 'Weight', weight);
    // With no valid weight the button has no total in its label. The press must send nothing, not
    // even a request for the server to refuse.
    await press(line, 'Record sale');
    expect(line.to('/butchery/sale/record')).toEqual([]);
  });

  it('sells on credit only to somebody, who pays it off', async () => {
    const line = await open('record-sale');
    await press(line, 'Goat ribs, KSh 950/kg · Goat');
    await type(line, 'Weight', '1');
    await press(line, 'Credit');
    // Still without a total, since credit needs a customer first. Once one is chosen the label
    // reads KSh 950.
    await press(line, 'Record sale');
    expect(line.to('/butchery/sale/record')).toEqual([]);
    await press(line, /^Samuel Kiprop/);
    await press(line, 'Record sale · KSh 950');

    await open('owed', line);
    // Read after the credit sale, so the 950 is already in it and only the payment makes the
    // difference.
    const total = figure('Total Owed');
    await press(line, 'Samuel Kiprop');
    await type(line, 'Amount', '1,500.50');
    await press(line, 'Settle');
    // The typed "1,500.50" goes out as the number 1500.5, without its comma.
    expect(line.to('/butchery/settle')).toMatchObject([
      { customer_id: 1, amount: 1500.5, payment_method: 'cash' },
    ]);
    expect(figure('Total Owed')).toBeCloseTo(total - 1500.5);
    // An old debt that is paid is money in the drawer, and takes nothing off what was sold on credit.
    await open('today', line);
    // Exactly the 950 of the goat ribs: the 1,500.50 paid off is not taken from it.
    expect(figure('Credit')).toBe(950);
    await open('owed', line);
    await press(line, 'Samuel Kiprop');
    await type(line, 'Amount', '1500000');
    screen.getByText(/more than is owed$/);
  });

  it('keeps one account of a customer to whom an attendant gives a new number', async () => {
    const { line } = await openScreen('butchery', screens, 'customers', { person: 3 });
    await press(line, /^Halima Abdi/);
    // The edit has to change the account that is there; a second one would show the name twice.
    await type(line, 'Phone', '0799 111 222');
    await press(line, 'Save');
    expect(screen.getAllByText('Halima Abdi')).toHaveLength(1);
  });

  it('shows an attendant what was sold today, and no total', async () => {
    // Opened through openScreen and not open, because only the former takes a person. Each later
    // screen has to name the person again.
    const { line } = await openScreen('butchery', screens, 'today', { person: 3 });
    expect(shown()).toMatch(/Weight .* Sales .* KSh/);
    expect(shown()).not.toMatch(/Revenue|Cash KSh|Credit KSh/);
    await openScreen('butchery', screens, 'expenses', { line, person: 3 });
    await press(line, 'Record Expense');
    await type(line, 'Description', 'Ice');
    await type(line, 'Amount', '300');
    await press(line, 'Save');
    screen.getByText('Expense recorded');
    // The expense is accepted, but the monthly total stays hidden from the attendant.
    expect(shown()).not.toContain('This Month');
    await openScreen('butchery', screens, 'owed', { line, person: 3 });
    expect(shown()).toMatch(/Samuel Kiprop .* KSh/);
    expect(shown()).not.toContain('Total');
  });

  it('tells two of one name apart who owe the same', async () => {
    const line = await open('owed');
    const save = (phone: string) =>
      butcheryCustomerSave({
        name: 'Mary Atieno',
        phone,
        business_name: '',
        customer_type: 'walk_in',
      });
    for (const phone of ['0722 111 111', '0733 222 222']) {
      await save(phone);
      // Takes the customer saved last to be the last in the list. Each then buys 1 kg of the same
      // cut on credit, so name and debt are alike and only the phone differs.
      const customer_id = (await butcheryCustomers()).customers.at(-1)?.id;
      await butcherySaleRecord({ cut_id: 2, weight_kg: 1, payment: 'credit', customer_id });
    }
    await open('owed', line);
    screen.getByText(/0722 111 111/);
    screen.getByText(/0733 222 222/);
  });
});

describe('a carcass', () => {
  it('is sold, left and wasted to the gram', async () => {
    const line = await open('receive-carcass');
    await press(line, 'Goat');
    await type(line, 'Weight (kg)', '20.4');
    await type(line, 'Cost per kg', '1,050');
    // 20.4 kg at 1,050 is 21,420, shown before anything is sent.
    screen.getByText('Total Cost: KSh 21,420');
    await press(line, 'Receive Carcass');
    screen.getByText('Carcass received: KSh 21,420');
    // The chosen animal stays chosen after the receipt, ready for the next carcass.
    expect(screen.getByRole('radio', { name: 'Goat' })).toBeChecked();

    // More than the older one has left.
    const weight_kg = Math.round(((await inStock('Goat')) - 2.5) * 1000) / 1000;
    // Sells all goat but 2.5 kg in one sale, which runs through the older carcass and into the new
    // one. Of the new 20.4 kg, 17.9 are then sold and 2.5 left.
    await butcherySaleRecord({ cut_id: 6, weight_kg, payment: 'cash' });
    await open('carcass-status', line);
    expect(shown()).toContain('Sold: 17.9kg · Left: 2.5kg');
    // Three digits mean a difference below 0.0005 kg, so not even one gram may go missing between
    // sold, wasted and received.
    for (const one of (await butcheryYield()).carcasses)
      expect(one.sold_kg + one.waste_kg).toBeCloseTo(one.weight_kg, 3);
  });
});

describe('the owner', () => {
  it('sees whether the drawer is short, and never a count that was not made', async () => {
    const line = await open('day-close');
    const [cash, mpesa] = [figure('Expected Cash'), figure('Expected M-Pesa')];
    // Only the M-Pesa field is filled. An empty cash count must stop the close with a message and
    // must not pass for a count of 0.
    await type(line, 'M-Pesa confirmed', String(mpesa));
    await press(line, 'Close Day');
    screen.getByText('Count the cash first');
    await press(line, 'OK');
    expect(line.to('/butchery/close/day')).toEqual([]);

    // 50 less than expected gives a variance of -50, in the colour for bad.
    await type(line, 'Cash counted', String(cash - 50));
    await press(line, 'Close Day');
    expect(screen.getByText('Variance: KSh -50')).toHaveStyle({ color: brandTheme.bad });
    await type(line, 'M-Pesa confirmed', String(mpesa));
    await type(line, 'Cash counted', String(cash));
    // The counts now match, but the close is refused. No variance may be shown then, not even the
    // -50 from before.
    line.trouble = 'refusal';
    await press(line, 'Close Day');
    expect(screen.queryByText(/^Variance/)).toBeNull();
    line.trouble = undefined;
    await press(line, 'OK');
    // Nothing is typed again here, so the counts must have outlived the refusal for the variance
    // to come to 0.
    await press(line, 'Close Day');
    expect(screen.getByText('Variance: KSh 0')).toHaveStyle({ color: brandTheme.good });
  });

  it("sees the takings of the server's own day first, whatever the phone's date is", async () => {
    const line = await open('money');
    await press(line, 'Previous day');
    await press(line, 'Next day');
    // The first request names no day and leaves it to the server. Going back names one, and going
    // forward again returns to the request without a day.
    expect(line.to('/butchery/day')).toEqual([{}, { day: '2027-01-01' }, {}]);
  });

  it('sees a loss in red and a profit in green', async () => {
    const line = await open('profit');
    await press(line, 'day');
    const profit = figure('Net Profit');
    expect(profit).toBeGreaterThan(0);
    expect(profit).toBeCloseTo(figure('Gross Margin') - figure('Expenses'));
    // Takes the last amount on the screen, which is where the net profit stands. It is a function
    // because the screen is opened anew in between.
    const shownAs = () => screen.getAllByText(/^KSh/).at(-1);
    expect(shownAs()).toHaveStyle({ color: brandTheme.good });
    await open('expenses', line);
    await press(line, 'Record Expense');
    await type(line, 'Description', ' New cold room ');
    await type(line, 'Amount', '250,000');
    await press(line, 'Save');
    // The description is trimmed, "250,000" becomes a number, and the untouched category goes out
    // as 'transport'.
    expect(line.to('/butchery/expense/save')).toEqual([
      { category: 'transport', description: 'New cold room', amount: 250000 },
    ]);
    await open('profit', line);
    await press(line, 'day');
    // The expense is larger than the day's profit, so the figure turns negative and the colour
    // changes with it.
    expect(figure('Net Profit')).toBeCloseTo(profit - 250000);
    expect(shownAs()).toHaveStyle({ color: brandTheme.bad });
  });

  it('pays the crew by the nearest rule', async () => {
    const line = await open('my-earnings');
    const before = figure('Commission');
    const sell = (cut_id: number) => butcherySaleRecord({ cut_id, weight_kg: 1, payment: 'mpesa' });
    // 4% on steak, 20 shillings on a kilo of goat, 2.5% on the rest.
    for (const cut of [2, 6, 3]) await sell(cut);
    await open('my-earnings', line);
    // One kilo each: 4% of 800 is 32, the goat gives a flat 20, and 2.5% of 750 is 18.75, together
    // 70.75. The rule for a cut goes before the one for an animal, and that before the one for
    // all.
    const earned = before + 32 + 20 + 18.75;
    expect(figure('Commission')).toBeCloseTo(earned);

    // Another rate for all cuts, but not for what is sold already.
    await open('commission', line);
    await press(line, 'All cuts · All animals');
    await type(line, 'Rate', '5');
    await press(line, 'Save');
    await open('my-earnings', line);
    // Commission already earned keeps its old rate; only the next sale uses the new one.
    expect(figure('Commission')).toBeCloseTo(earned);
    await sell(3);
    await open('my-earnings', line);
    // The same cut now earns 5% of 750, which is 37.5 instead of 18.75.
    expect(figure('Commission')).toBeCloseTo(earned + 37.5);
  });

  it('changes a rate and never whom it is for', async () => {
    const line = await open('commission');
    for (const rule of ['Steak · Beef', 'All cuts · Goat']) {
      await press(line, rule);
      await type(line, 'Rate', '6');
      await press(line, 'Save');
    }
    // Each save keeps the rule's id, cut and animal and changes the rate alone. A cut_id of 0
    // stands for all cuts.
    expect(line.to('/butchery/commission/save')).toMatchObject([
      { id: 3, rate: 6, cut_id: 2, animal_type_id: 1 },
      { id: 2, rate: 6, cut_id: 0, animal_type_id: 2 },
    ]);
  });

  it('no longer offers an animal type that is off, until it is added again', async () => {
    const line = await open('animals');
    await press(line, 'Add animal type');
    await type(line, 'Name', 'Camel');
    await press(line, 'Save');
    await press(line, 'Camel');
    await press(line, 'Active');
    await press(line, 'Save');
    // The first save has only a name, as there is no id yet; the second turns off the type that
    // became number 4.
    expect(line.to('/butchery/animal/save')).toEqual([
      { name: 'Camel' },
      { id: 4, name: 'Camel', active: false },
    ]);
    await open('receive-carcass', line);
    screen.getByText('Goat');
    expect(screen.queryByText('Camel')).toBeNull();
    await open('animals', line);
    await press(line, 'Add animal type');
    await type(line, 'Name', 'Camel');
    await press(line, 'Save');
    // Adding the same name again brings number 4 back as active, so what refers to that id stays
    // with one animal type.
    expect((await butcheryAnimals()).animals).toContainEqual({
      id: 4,
      name: 'Camel',
      active: true,
    });
  });
});
