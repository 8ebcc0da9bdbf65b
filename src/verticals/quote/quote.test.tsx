/*
 * Plays a user on the quote screens and checks both what is then shown and what was sent. Opening
 * a screen gives a line; presses and typing go through it, and line.to(path) lists the bodies sent
 * to that path, so an empty list means nothing went out. Direct calls such as quoteDetail prepare
 * data or read it back. The steps of a test build on each other, since a press needs the screen
 * that the step before it left open.
 */
import { screen } from '@testing-library/react-native';
import { cents, money, sum } from '../../kit';
import { brandTheme } from '../../kit/theme';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  type Item,
  quoteConversion,
  quoteCustomers,
  quoteDashboard,
  quoteDetail,
  quoteInvoice,
  quoteInvoices,
  quoteItemSave,
  quoteItems,
  quoteList,
  quoteOwed,
  quoteProfit,
  quoteState,
  quoteTemplate,
  quoteToInvoice,
} from './calls';
import { screens } from './screens';
import { percent, subtotal } from './sums';

walk('quote', screens);

/**
 * Hands back the line alone. Give it the line of an earlier screen to go on with the same one, as
 * the settings test does.
 */
const open = async (key: string, params = {}, line?: TestLine) =>
  (await openScreen('quote', screens, key, { params, line })).line;

/** What is owed, after all screens agreed on it. */
async function owed() {
  const { invoices } = await quoteInvoices();
  // The list and the detail of an invoice must agree: the line subtotals add up to the total, and
  // the total less the payments is the balance. Sums go through cents first, since toBe is exact
  // and adding fractions like 0.1 + 0.2 is not.
  for (const { id, total, balance } of invoices) {
    const { invoice } = await quoteInvoice({ invoice_id: id });
    expect(cents(sum(invoice.lines, one => one.subtotal))).toBe(total);
    expect(cents(total - sum(invoice.payments, one => one.amount))).toBe(balance);
  }
  const { total_owed } = await quoteOwed();
  const [dashboard, profit] = [await quoteDashboard(), await quoteProfit({ period: 'month' })];
  expect(total_owed).toBe(cents(sum(invoices, one => one.balance)));
  expect(cents(sum((await quoteCustomers()).customers, one => one.total_owed))).toBe(total_owed);
  expect(dashboard).toMatchObject({
    total_owed,
    mtd_revenue: profit.revenue,
    mtd_profit: profit.gross_profit,
    conversion_rate: (await quoteConversion()).conversion_rate,
  });
  return total_owed;
}

it('carries one total from the builder to the last payment', async () => {
  const line = await open('qi-create-quote');
  // Taken before anything is saved, so that later checks test the change and need not know what
  // the data starts with.
  const before = await owed();
  await press(line, 'Save Quote');
  screen.getByText('Select a customer');
  await press(line, 'OK');
  await press(line, '+ New customer');
  await type(line, 'Name', 'grace');
  await type(line, 'Phone', '0712 000 699');
  await press(line, 'Save customer');
  screen.getByText('Who is grace?');
  await press(line, 'Back');
  await type(line, 'Name', ' Ruth Njeri ');
  await press(line, 'Save customer');
  await press(line, 'Save Quote');
  screen.getByText('Add at least one line item');
  await press(line, 'OK');

  await press(line, '+ Add Item');
  await press(line, 'PPR pipe 20mm');
  // 0.5 × 33.33 is 16.665, which the button shows as 16.67. The emptied cost is no error: it goes
  // out as cost_price 0.
  await type(line, 'Qty (m)', '0.5');
  await type(line, 'Price each', '33.33');
  await type(line, 'Cost each', '');
  screen.getByText('Save Quote · KSh 16.67');
  await press(line, '+ Add Item');
  await press(line, 'Toilet set');
  // The comma in "1,5" is not taken as a decimal sign, and the message names the item whose line
  // has to be put right.
  await type(line, 'Qty (pc)', '1,5');
  await press(line, 'Save Quote');
  screen.getByText('Toilet set: check the quantity and the prices');
  await press(line, 'OK');
  screen.getByText('Check this');
  // A quantity of 0 counts as 1, as the body below shows: 16.67 + 1 × 10,500 = 10,516.67.
  await type(line, 'Qty (pc)', '0');
  await press(line, 'Save Quote · KSh 10,516.67');
  // One body, although Save Quote was pressed four times: the three presses that met a message
  // sent nothing. Customer 9 is the one just added.
  expect(line.to('/quote/create')).toEqual([
    {
      customer_id: 9,
      notes: '',
      lines: [
        {
          item_id: 2,
          description: 'PPR pipe 20mm',
          unit: 'm',
          quantity: 0.5,
          unit_price: 33.33,
          cost_price: 0,
        },
        {
          item_id: 6,
          description: 'Toilet set',
          unit: 'pc',
          quantity: 1,
          unit_price: 10500,
          cost_price: 7900,
        },
      ],
    },
  ]);
  screen.getByText('Quote Created');
  screen.getByText('Ruth Njeri');
  expect(shown()).toContain('KSh 10,516.67');

  await press(line, 'Accepted');
  await press(line, 'Convert to Invoice');
  await press(line, 'Cancel');
  expect(line.to('/quote/to-invoice')).toEqual([]);
  await press(line, 'Convert to Invoice');
  await press(line, 'Convert');
  screen.getByText('Invoice Created');
  expect(await owed()).toBe(cents(before + 10516.67));

  await press(line, 'Record Payment');
  await press(line, 'Record Payment');
  screen.getByText('Enter a valid amount');
  await press(line, 'OK');
  // 100,000.17 − 10,516.67 = 89,483.50 too much. The s flag lets the dot run over line breaks
  // between the name and the warning.
  await type(line, 'Amount (KSh) *', '100,000.17');
  expect(shown()).toMatch(/Ruth Njeri.*KSh 89,483.50 more than is owed/s);
  await type(line, 'Amount (KSh) *', '10,000.17');
  // The first try ends in a dialog while the line is deaf, and the same payment is then sent
  // again. It must count once: 10,516.67 − 10,000.17 = 516.50.
  line.deaf = true;
  await press(line, 'Record Payment');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Record Payment');
  screen.getByText('Balance: KSh 516.50');
  expect(await owed()).toBe(cents(before + 516.5));
  await press(line, 'Record Payment');
  await type(line, 'Amount (KSh) *', '516.50');
  await press(line, 'Record Payment');
  screen.getAllByText('Paid');
  expect(screen.queryByText('Record Payment')).toBeNull();
  expect(await owed()).toBe(before);
});

it('shows an attendant what a quote leaves, and no price to change', async () => {
  const { line } = await openScreen('quote', screens, 'qi-create-quote', { person: 3 });
  await press(line, 'Grace Wanjiku');
  await press(line, 'Drain cleaning');
  await press(line, '+ Add Item');
  await press(line, 'Toilet set');
  // Person 3 sees cost and margin but gets no fields to change a cost or a price. The costs from
  // the list still go out with the quote.
  expect(shown()).toMatch(/Cost.*Margin/s);
  expect(shown()).not.toMatch(/(Cost|Price) each/);
  await press(line, /^Save Quote/);
  expect(line.to('/quote/create')).toMatchObject([
    { lines: [{ cost_price: 900 }, { cost_price: 1500 }, { cost_price: 7900 }] },
  ]);
});

it('asks an attendant for the prices that the list leaves open, and for no other', async () => {
  const line = await open('qi-dashboard');
  // Saved with no price, so the attendant's screen, opened on the same line, has one price to ask
  // for. The two template lines go out at 3,500 and 2,200 untouched.
  await quoteItemSave({ name: 'Call-out', item_type: 'service', cost_price: 0, sell_price: 0 });
  await openScreen('quote', screens, 'qi-create-quote', { person: 3, line });
  await press(line, 'Grace Wanjiku');
  await press(line, 'Drain cleaning');
  await press(line, '+ Add Item');
  await press(line, 'Call-out');
  await type(line, 'Price each', '1,500');
  await press(line, /^Save Quote/);
  expect(line.to('/quote/create')).toMatchObject([
    { lines: [{ unit_price: 3500 }, { unit_price: 2200 }, { unit_price: 1500 }] },
  ]);
});

it('keeps the lines when the customer is put right, and the notes with whom they are about', async () => {
  const line = await open('qi-create-quote');
  await press(line, 'Peter Kamau');
  await press(line, 'Drain cleaning');
  await type(line, 'Notes', 'The gate is blue');
  await press(line, 'Change');
  await press(line, 'Grace Wanjiku');
  // Notes belong to the chosen customer: Grace gets an empty field, and choosing Peter again
  // brings his back. The two template lines stay through both changes.
  expect(screen.getByLabelText('Notes')).toHaveDisplayValue('');
  await press(line, 'Change');
  await press(line, 'Peter Kamau');
  await press(line, /^Save Quote/);
  expect(line.to('/quote/create')).toMatchObject([
    { customer_id: 2, notes: 'The gate is blue', lines: [{ item_id: 12 }, { item_id: 13 }] },
  ]);
});

it('keeps the cents of thirty lines', async () => {
  const { template } = await quoteTemplate({ template_id: 1 });
  const one = { ...template.lines[0], quantity: 0.5, unit_price: 0.33 } as const;
  expect(subtotal(one)).toBe(0.17);
  const line = await open('qi-create-quote');
  await press(line, 'Grace Wanjiku');
  for (let i = 0; i < 30; i++) {
    await press(line, '+ Add Item');
    await press(line, 'Pipe glue');
    // Adding the same item again makes a new line with its own price field; it does not raise the
    // quantity of the first.
    const fields = screen.getAllByLabelText('Price each');
    expect(fields.length).toBe(i + 1);
  }
  await type(line, 'Qty (tin)', '0.5');
  await type(line, 'Price each', '33.33');
  await press(line, /^Save Quote/);
  const { quotes } = await quoteList({});
  // Twenty-nine lines at 250 and one at 0.5 × 33.33, which is 16.67, make 7,266.67. The list has
  // the newest quote first, hence index 0.
  expect(quotes[0]?.total).toBe(29 * 250 + 16.67);
});

it('makes one invoice of a quote, once, and changes nothing that was accepted', async () => {
  const line = await open('qi-quote-detail', { quoteId: 12 });
  const { quote } = await quoteDetail({ quote_id: 12 });
  await quoteItemSave({
    item_id: 6,
    name: 'Toilet set',
    item_type: 'material',
    unit: 'pc',
    cost_price: 1,
    sell_price: 2,
  });
  await expect(quoteState({ quote_id: 12, state: 'draft' })).rejects.toThrow('is accepted');
  expect(await quoteDetail({ quote_id: 12 })).toMatchObject({ quote });
  // The next quote from a template has the new price.
  const { template } = await quoteTemplate({ template_id: 1 });
  expect(template.lines[0]).toMatchObject({ unit_price: 2, cost_price: 1 });

  const { invoices } = await quoteInvoices();
  // Converts behind the back of the screen, which still shows the quote as accepted. The press
  // below is then refused with a message; after it the button is gone, and the invoices have grown
  // by one, not two.
  const { invoice_id } = await quoteToInvoice({ quote_id: 12 });
  await press(line, 'Convert to Invoice');
  await press(line, 'Convert');
  screen.getByText(`${quote.number} is invoiced`);
  await press(line, 'OK');
  expect(screen.queryByText('Convert to Invoice')).toBeNull();
  expect((await quoteInvoices()).invoices.length).toBe(invoices.length + 1);
  expect((await quoteInvoice({ invoice_id })).invoice.total).toBe(quote.total);
});

it.each([
  ['draft', 18, ['Sent', 'Accepted']],
  ['sent', 14, ['Accepted', 'Rejected']],
  ['accepted', 12, ['Convert to Invoice']],
  ['rejected', 3, ['Draft']],
  ['expired', 6, ['Draft']],
  ['invoiced', 1, []],
])('offers a quote that is %s only its own moves', async (state, quoteId, moves) => {
  await open('qi-quote-detail', { quoteId });
  // Makes sure the stored quote is in the state its row claims, or the check on the buttons would
  // prove little. filter keeps the order of labels, so each row must list its moves in that order.
  expect((await quoteDetail({ quote_id: quoteId })).quote.state).toBe(state);
  const labels = ['Sent', 'Accepted', 'Rejected', 'Draft', 'Convert to Invoice'];
  expect(labels.filter(label => screen.queryByLabelText(label))).toEqual(moves);
});

it('fills a quote from a template, and asks before it replaces what was typed', async () => {
  const line = await open('qi-create-quote');
  const { template } = await quoteTemplate({ template_id: 5 });
  await press(line, '+ Add Item');
  await press(line, 'Pipe glue');
  await press(line, 'Drain cleaning');
  await press(line, 'Cancel');
  screen.getByText('Pipe glue');
  // Lines are replaced when the template has arrived, not when the user agrees: with the line
  // offline, Pipe glue is still there. Retry then carries on without asking again.
  line.trouble = 'offline';
  await press(line, 'Drain cleaning');
  await press(line, 'Use it');
  screen.getByText('Pipe glue');
  line.trouble = undefined;
  await press(line, 'Retry');
  expect(screen.queryByText('Pipe glue')).toBeNull();
  screen.getByText(`Save Quote · ${money(cents(sum(template.lines, subtotal)))}`);
  expect(screen.getAllByLabelText(/^Remove/).length).toBe(2);
  await press(line, '← Back');
  // The trouble now names the template's path. Going on with the kept draft must not bring Pipe
  // glue back, even when the template cannot be read.
  Object.assign(line, { trouble: 'offline', troubled: '/quote/template/detail' });
  await press(line, '+ New');
  await press(line, 'Go on with it');
  expect(screen.queryByText('Pipe glue')).toBeNull();
});

it('never quotes the old prices of a template that was used before they went up', async () => {
  const line = await open('qi-create-quote');
  await press(line, 'Grace Wanjiku');
  await press(line, 'Drain cleaning');
  await press(line, /^Save Quote/);
  const { items } = await quoteItems();
  const { id: item_id, ...item } = items.find(({ name }) => name === 'Drain unblocking') as Item;
  await quoteItemSave({ ...item, item_id, sell_price: 9000 });
  await press(line, '← Back');
  await press(line, '+ New');
  await press(line, 'Grace Wanjiku');
  // Holds the answer back to look at the screen in between: prices from the first use must not
  // appear while the new ones are awaited. After answer() the field has 9000.
  const answer = hold(line);
  await press(line, 'Drain cleaning');
  expect(screen.queryByLabelText('Qty (job)')).toBeNull();
  answer();
  await settle(line);
  expect(screen.getAllByLabelText('Price each')[0]).toHaveDisplayValue('9000');
});

it('edits a template whole', async () => {
  const line = await open('qi-templates');
  const { template } = await quoteTemplate({ template_id: 5 });
  await press(line, 'Drain cleaning');
  await type(line, 'Qty (job)', '2.5');
  await press(line, 'Save');
  const [first, second] = template.lines.map(({ item_name, ...line }) => line);
  expect(line.to('/quote/template/save')).toEqual([
    {
      template_id: 5,
      name: 'Drain cleaning',
      target_margin: 40,
      lines: [{ ...first, quantity: 2.5 }, second],
    },
  ]);
});

it('keeps an item with its margin, and the settings with what empty fields stand for', async () => {
  const line = await open('qi-items');
  await press(line, '+ Add Item');
  await press(line, 'Save');
  screen.getByText('Name is required');
  await press(line, 'OK');
  await type(line, 'Name *', 'Gate valve');
  await type(line, 'Unit', '');
  // (1000 − 1004) / 1000 is −0.4%, shown as 0% and in the good colour; one shilling more gives
  // −0.5%, which rounds to −1% and turns it bad.
  await type(line, 'Cost Price (KSh)', '1,004');
  await type(line, 'Sell Price (KSh)', '1000');
  expect(screen.getByText('Margin: 0%')).toHaveStyle({ color: brandTheme.good });
  await type(line, 'Cost Price (KSh)', '1,005');
  expect(screen.getByText('Margin: -1%')).toHaveStyle({ color: brandTheme.bad });
  await press(line, 'Save');
  screen.getByText('Gate valve');
  expect(line.to('/quote/item/save')).toEqual([
    { name: 'Gate valve', item_type: 'service', unit: 'pc', cost_price: 1005, sell_price: 1000 },
  ]);

  await open('qi-settings', {}, line);
  await type(line, 'Target Margin %', '32.5');
  await type(line, 'Quote Expiry Days', '');
  await type(line, 'Invoice Due Days', '0');
  await type(line, 'Invoice Prefix', '');
  await press(line, 'Save Settings');
  screen.getByText('Saved');
  expect(line.to('/quote/config/save')[0]).toMatchObject({
    target_margin: 32.5,
    quote_expiry_days: 14,
    invoice_due_days: 7,
    invoice_prefix: 'INV',
  });
  expect((await quoteDashboard()).below_cost_count).toBe(2);
});

// Math.round alone would take −12.5 to −12, so percent rounds the size and puts the sign back. For
// −0.4 that gives −0, which prints as 0.
it.each([
  [12.5, '13%'],
  [-12.5, '-13%'],
  [-0.4, '0%'],
])('rounds a margin of %d to %s', (margin, text) => expect(percent(margin)).toBe(text));

it.each(['qi-dashboard', 'qi-owed', 'qi-payments'])(
  'shows an attendant %s without its totals',
  async key => {
    await open(key);
    // Looked at first without naming a person, to prove that the totals exist and that their
    // absence below comes from the role. The last check shows that the attendant still gets
    // amounts.
    expect(shown()).toMatch(/Total/);
    await openScreen('quote', screens, key, { person: 3 });
    expect(shown()).not.toMatch(/Total|Revenue/);
    expect(shown()).toMatch(/KSh/);
  },
);
