/*
 * Runs the job costing screens against a test line and checks them together with the calls behind
 * them. A test opens a screen, presses and types as a user would, then asks the calls directly
 * whether the records agree with what was shown. The helper owed ties the money screens to each
 * other, and tests that move money run it again after the change. Several tests pass one line on
 * to a second screen, so that it sees what the first one changed.
 */
import { screen } from '@testing-library/react-native';
import { cents, sum, wholeAmount, wholeMoney } from '../../kit';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  jobCloseDay,
  jobCustomer,
  jobCustomers,
  jobDashboard,
  jobDetail,
  jobList,
  jobMoney,
  jobMyHours,
  jobOwed,
  jobProfit,
  jobProfitability,
  jobSettings,
  jobUpdate,
} from './calls';
import { screens } from './screens';
import { LABOUR_RATE, OVERHEAD_RATE } from './sums';

walk('jobcosting', screens);

/**
 * Returns the line, so that a test can press on it or hand it to the next open. Leaving out line
 * starts without an earlier one; person picks who is using the app.
 */
const open = async (key: string, params = {}, line?: TestLine, person?: number) =>
  (await openScreen('jobcosting', screens, key, { params, line, person })).line;

/** What is owed, after all screens agreed on it and on the profit. */
async function owed() {
  const { jobs, total } = await jobOwed();
  expect(cents(sum(jobs, one => one.balance_due))).toBe(total);
  // The balances per customer must add up to the same total, so a job that owes money has to
  // belong to a customer in this list.
  const { customers } = await jobCustomers({ search: '' });
  const each = await Promise.all(customers.map(({ id }) => jobCustomer({ id })));
  expect(cents(sum(each, one => one.outstanding))).toBe(total);
  expect((await jobMoney({ period: 'today' })).owed).toBe(total);

  // Profit is checked over the month because the dashboard figure compared at the end is month to
  // date.
  const profit = await jobProfit({ period: 'month' });
  const done = (await jobProfitability({ period: 'month' })).jobs;
  expect(cents(sum(done, one => one.quoted))).toBe(profit.sales);
  expect(cents(sum(done, one => one.actual_cost))).toBe(profit.cost_of_sales);
  // Net profit is gross profit less the expenses by category. cents is applied to the computed
  // side, so that float remainders from adding do not fail an exact toBe.
  const spent = sum(profit.expenses_breakdown, one => one.amount);
  expect(cents(profit.gross_profit - spent)).toBe(profit.net_profit);
  expect((await jobDashboard()).mtd.profit).toBe(profit.net_profit);
  return total;
}

// Goes from a template through two refused attempts to a stored job, then compares that job with
// what the quote screen had shown.
it('makes the quote the job, line by line, with half hours and 30 materials', async () => {
  const line = await open('jc-quote');
  await press(line, 'Kitchen fit-out');
  await press(line, 'Create Job');
  screen.getByText('Customer name is required');
  await press(line, 'OK');
  await type(line, 'Customer Name *', ' Ruth Wanjiru ');
  await type(line, 'Estimated Hours', '40.5');
  await type(line, 'Mahogany board', '12,5');
  await press(line, 'Create Job');
  screen.getByText('Check "Mahogany board"');
  await press(line, 'OK');
  await type(line, 'Mahogany board', '12.5');
  // Types a half-finished "145," first, because the field has to live through a trailing comma on
  // the way to the full amount.
  for (const text of ['145,', '145,000.50']) await type(line, 'Quoted Price', text);
  await press(line, 'Brian Otieno');
  // Taken before the press, since creating the job leads away from the quote and its estimate
  // could not be read afterwards.
  const quoted = shown();
  await press(line, 'Create Job');

  const [{ id = 0 } = {}] = (await jobList({ state: 'quoted' })).jobs;
  const job = await jobDetail({ id });
  // Half of 145,000.50 is 72,500.25, and the deposit expected is 72,500: it is asked for in whole
  // shillings.
  expect(job).toMatchObject({
    customer: 'Ruth Wanjiru',
    quoted_price: 145000.5,
    deposit_amount: 72500,
    estimated_hours: 40.5,
    assigned_to: [{ name: 'Brian Otieno' }],
  });
  expect(job.materials).toHaveLength(30);
  expect(job.materials.find(one => one.material === 'Mahogany board')?.est_qty).toBe(12.5);
  const materials = sum(job.materials, one => one.total ?? 0);
  // Labour and overhead are both charged per hour, so half an hour counts in each. The table of
  // margins below puts the two together at 330 an hour, which makes 13,365 for 40.5 hours.
  const cost = cents(materials + 40.5 * (LABOUR_RATE + OVERHEAD_RATE));
  expect(job.estimated_cost).toBe(cost);
  expect(quoted).toContain(wholeMoney(cost));
  expect(shown()).toContain(`Margin: ${job.margin_pct}%`);
});

// Ten hours cost 3,300 and the margin is a share of the price, not of the cost: 5,000 leaves
// 1,700, which is 34.0%, and 3,000 falls short by 300, which is -10.0%. Breaking even at 3,300 is
// not yet below cost.
it.each([
  ['3000', '-10.0% BELOW COST'],
  ['3300', '0.0%'],
  ['5,000', '34.0%'],
])('shows what is left of KSh %s for ten hours', async (price, margin) => {
  const line = await open('jc-quote');
  await type(line, 'Estimated Hours', '10');
  await type(line, 'Quoted Price', price);
  screen.getByText(margin);
});

it('settles a balance once, also when the answer was lost', async () => {
  const line = await open('jc-owed');
  const before = await owed();
  // Takes the last job, because that is the row whose Settle button the press hits; the check of
  // its balance at the end depends on this.
  const [{ balance_due = 0, id = 0 } = {}] = (await jobOwed()).jobs.slice(-1);
  // While deaf, the line loses the answer though the payment may have been recorded. Pressing
  // Settle again must not take the money twice, so the total may fall by one balance and no more.
  line.deaf = true;
  await press(line, 'Settle');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Settle');
  expect(line.to('/jobcosting/settle').at(-1)).toMatchObject({ method: 'cash' });
  expect(await owed()).toBe(cents(before - balance_due));
  expect((await jobDetail({ id })).balance_due).toBe(0);
});

it('says which balance was refused to whoever looks at another screen by then', async () => {
  const line = await open('jc-owed');
  const [{ name = '' } = {}] = (await jobOwed()).jobs.slice(-1);
  Object.assign(line, { trouble: 'refusal', troubled: '/jobcosting/settle' });
  // Holds back the answer while the user walks on to Customers, so the refusal arrives when the
  // owed list is no longer on screen. The message must then carry the job's name to make sense.
  const free = hold(line);
  for (const one of ['Settle', 'Menu', 'Customers']) await press(line, one);
  free();
  await settle(line);
  screen.getByText(`${name}: Not today`);
});

it('takes what was spent off the cash that the drawer should hold', async () => {
  const line = await open('jc-close-day');
  await type(line, 'Counted cash (KSh)', '0');
  await press(line, 'Close Day');
  screen.getByText('Day Summary');
  await open('jc-expenses', {}, line);
  // Closing the day is how the test reads the expected cash, so the count of 1 has no bearing on
  // the result.
  const { expected } = await jobCloseDay({ counted_cash: 1 });
  await press(line, '+ Record Expense');
  await type(line, 'Description', 'Gas');
  await type(line, 'Amount', '1,250.50');
  await press(line, 'Save');
  const day = await jobCloseDay({ counted_cash: expected });
  // Counting the old expected amount after spending 1,250.50 leaves that much too much in the
  // drawer, hence a positive variance. The day's expenses come to 2,250.50, so 1,000 was there
  // before.
  expect(day).toMatchObject({ variance: 1250.5, day_summary: { expenses: 2250.5 } });
});

it('takes a job to its end once, and counts it in the profit', async () => {
  const line = await open('jc-dashboard');
  const [{ id = 0 } = {}] = (await jobList({ state: 'accepted' })).jobs;
  await open('jc-job-detail', { jobId: id }, line);
  const before = (await jobDashboard()).mtd.revenue;
  const { quoted_price = 0 } = await jobDetail({ id });
  await press(line, 'Completed');
  await press(line, 'Yes');
  // A completed job offers no further moves, and the call itself also refuses to take it back, so
  // the rule does not rest on hidden buttons.
  expect(screen.queryByText('Update Status')).toBeNull();
  await expect(jobUpdate({ id, state: 'quoted' })).rejects.toThrow('completed already');
  expect((await jobDashboard()).mtd.revenue).toBe(before + quoted_price);
  await owed();
});

// Switches customer twice on one quote. The price typed must outlast the switch, while the phone
// of the customer picked before must not stick to a new name.
it('files a job under the name that was typed, and pays nobody for hours that nobody worked', async () => {
  const line = await open('jc-quote');
  await type(line, 'Customer Name *', 'Lucy');
  await press(line, 'Lucy Chebet');
  await type(line, 'Estimated Hours', '10');
  await type(line, 'Quoted Price', '5000');
  await type(line, 'Customer Name *', 'Joseph');
  await press(line, 'Joseph Kariuki');
  expect(screen.getByLabelText('Quoted Price').props.value).toBe('5000');
  await type(line, 'Customer Name *', 'Daniel Mwangi');
  expect(screen.getByLabelText('Customer Phone').props.value).toBe('');
  await type(line, 'Customer Phone', '0712 000 605');
  await press(line, 'Create Job');
  const [{ id = 0, customer } = {}] = (await jobList({ state: 'quoted' })).jobs;
  expect(customer).toBe('Daniel Mwangi');
  const before = await jobMyHours({ period: 'month' });
  // Completes the job without any hours logged. The ten estimated hours must not turn into labour
  // or into the worker's own hours.
  await jobUpdate({ id, state: 'completed' });
  expect(await jobDetail({ id })).toMatchObject({ actual_hours: 0, labour: [] });
  expect(await jobMyHours({ period: 'month' })).toEqual(before);
});

it('shows which templates a dearer material eats into', async () => {
  const line = await open('jc-materials');
  await press(line, 'Square tube 40mm');
  await type(line, 'New Pack Price (KSh)', '0');
  await press(line, 'Save');
  screen.getByText('Enter a valid price');
  await press(line, 'OK');
  // 1,980 shows as 330.0 a unit, so the pack holds 6. The preview has to appear before saving, the
  // list of affected templates after it.
  await type(line, 'New Pack Price (KSh)', '1,980');
  screen.getByText('Unit price: KSh 330.0');
  await press(line, 'Save');
  screen.getByText('Affects 2 template(s): Sliding gate, Kitchen fit-out');
  await open('jc-price-impact', {}, line);
  screen.getByText('+20%');
});

it('takes the usual settings where none are set', async () => {
  const line = await open('jc-settings');
  // Both fields get 0, with different outcomes: overhead falls back to 80, but hour 0 stays as
  // midnight.
  await type(line, 'Overhead Rate (KSh/hr)', '0');
  await type(line, 'Day Rollover Hour (0-23)', '0');
  await press(line, 'Save Settings');
  expect(await jobSettings()).toMatchObject({ overhead_rate: 80, day_rollover: 0 });
});

it('quotes with the price of now, also when it was put right on the way', async () => {
  const line = await open('jc-quote');
  await press(line, 'Steel door');
  await type(line, 'Steel sheet 18g', '2.5');
  // 2.5 sheets at 4,200 make 10,500. After the detour the same 2.5 at 5,000 make 12,500, so the
  // quantity has to be kept while the price is fetched anew.
  screen.getByText('sheet · KSh 10,500');
  await press(line, 'Menu');
  await press(line, 'Materials');
  await press(line, 'Steel sheet 18g');
  await type(line, 'New Pack Price (KSh)', '5000');
  await press(line, 'Save');
  await press(line, '← Back');
  screen.getByText('sheet · KSh 12,500');
});

it('shows a worker what a job costs and who owes, but no total and nobody else’s pay', async () => {
  const line = await open('jc-quote', {}, undefined, 3);
  await press(line, 'Steel door');
  await type(line, 'Customer Name *', 'Ruth Wanjiru');
  expect(shown()).toMatch(/Estimated Cost KSh/);
  await press(line, 'Create Job');
  screen.getByText('Jobs assigned to you');
  await press(line, 'JC-111 Sliding gate');
  screen.getByText('18 / 24');
  expect(shown()).toMatch(/Actual Cost KSh/);
  // The totals are formatted with wholeAmount as the job screen does it; another format would
  // never be found and the check would prove nothing.
  const { labour } = await jobDetail({ id: 11 });
  for (const { total } of labour) expect(screen.queryByText(wholeAmount(total))).toBeNull();
  // Guards the loop above, which would pass without checking anything if the job had no labour.
  expect(labour).not.toEqual([]);
  await open('jc-owed', {}, line, 3);
  expect(shown()).toMatch(/KSh/);
  expect(shown()).not.toMatch(/Total|Settle/);
  await open('jc-staff', {}, line, 3);
  expect(shown()).not.toMatch(/KSh/);
});
