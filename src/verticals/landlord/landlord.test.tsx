/*
 * Works the landlord screens by typing and pressing, then checks what was sent, what is shown and
 * what the server answers afterwards. `open` gives the `line` that carries the requests, and a
 * test opens a screen before it asks a call directly. Money tests take the debts from
 * `expectAgreement` before and after a step, so they also catch a change to the wrong tenant. The
 * amounts and ids expected here belong to the test data and change with it.
 */
import { screen } from '@testing-library/react-native';
import { formatAmount, sum, today } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  landlordArrears,
  landlordDashboard,
  landlordDeposits,
  landlordInvoiceGenerate,
  landlordInvoices,
  landlordLateFeeConfig,
  landlordOwnerStatement,
  landlordPayment,
  landlordProfit,
  landlordStatement,
  landlordSummary,
  landlordTenants,
} from './calls';

// Both tables are merged so that the walk covers them all; a key found in both would be walked
// only as `together` has it.
walk('landlord', { ...app.screens, ...app.together });

/**
 * Reaches the keys of `app.screens` only. A test that needs 'landlord' itself merges the tables
 * and calls `openScreen`.
 */
const open = (key: string, options = {}) => openScreen('landlord', app.screens, key, options);

type Amounts = (readonly [unknown, number | undefined])[];

/**
 * Keeps only real debts, so lists that include paid-up tenants can be compared with the list of
 * debtors. [[1, 500], [2, -200], [3, undefined]] becomes { 1: 500 }.
 */
const owing = (list: Amounts): Record<string, number> =>
  Object.fromEntries(list.filter(([, amount = 0]) => amount > 0));

/** What every tenant owes, and that each screen tells the same. */
async function expectAgreement() {
  const tenants = await landlordTenants();
  // The statements are all requested at once; this holds promises until `Promise.all` below awaits
  // them.
  const statements = tenants.map(async ({ id }) => {
    const { closing_balance } = await landlordStatement({ tenant_id: id });
    return [id, closing_balance] as const;
  });
  const owed = owing(tenants.map(({ id, arrears }) => [id, arrears]));
  expect(owing(await Promise.all(statements))).toEqual(owed);
  expect(owing((await landlordArrears()).map(({ id, arrears }) => [id, arrears]))).toEqual(owed);
  const total = sum(Object.values(owed), one => one);
  // Compared to two decimals, since adding cents as floating-point numbers can leave a tiny
  // difference.
  expect((await landlordSummary()).outstanding).toBeCloseTo(total, 2);
  expect((await landlordDashboard()).outstanding).toBeCloseTo(total, 2);
  // Returned so that a test can compare the debts before and after a step.
  return owed;
}

it('takes rent off what a tenant owes, the same on every screen', async () => {
  const { line } = await open('collect');
  const before = await expectAgreement();
  await type(line, 'Search by name or unit...', 'a3');
  await press(line, 'Collect payment');
  await press(line, 'M-Pesa');
  await type(line, 'Amount collected', '1,500.50');
  await press(line, 'Confirm');
  screen.getByText('Mary Wambui · 1,500.50 collected');
  expect(screen.getByLabelText('Search by name or unit...').props.value).toBe('');
  expect(line.to('/landlord/payment')).toEqual([{ tenant_id: 3, amount: 1500.5, method: 'mpesa' }]);
  // This must stay above 0: `owing` drops a settled debt, and the comparison below expects key 3
  // to be there.
  const left = Number(before[3]) - 1500.5;
  // Spreading `before` and replacing one key also proves that nobody else's debt moved.
  expect(await expectAgreement()).toEqual({ ...before, 3: left });
  expect(shown()).toContain(`${formatAmount(left)} Arrears`);
});

it('leaves the search for the next tenant alone when the answer for the last one comes', async () => {
  const { line } = await open('collect');
  const search = 'Search by name or unit...';
  await type(line, search, 'kariuki');
  await press(line, 'Collect payment');
  await type(line, 'Amount collected', '500');
  const answer = hold(line);
  await press(line, 'Confirm');
  // The payment is already waiting for its answer. Clearing `held` keeps later requests from being
  // held too, and `answer()` then releases the payment.
  line.held = undefined;
  await type(line, search, 'mary');
  answer();
  await settle(line);
  screen.getByText(/^Joseph Kariuki · 500 collected/);
  expect(screen.getByLabelText(search)).toHaveDisplayValue('mary');
  // The search for another tenant would hide the form anyway. Emptying it brings the paid tenant
  // back into the list, so a missing field means the form has closed.
  await type(line, search, '');
  expect(screen.queryByLabelText('Amount collected')).toBeNull();
});

it('shows what is more than owed before it is sent', async () => {
  const { line } = await open('record');
  await press(line, 'Record payment');
  await type(line, 'Amount', '50,000');
  // 50,000 paid on a debt of 48,800. It is a notice and does not block: the full amount is sent
  // below.
  screen.getByText('KSh 1,200 more than is owed');
  await type(line, 'Month (e.g. Aug 2026)', 'Aug 2026');
  await press(line, 'Confirm payment');
  expect(line.to('/landlord/payment')).toEqual([
    { tenant_id: 10, amount: 50000, method: 'cash', month: 'Aug 2026' },
  ]);
});

it('asks before rent is taken again whose answer was lost', async () => {
  const { line } = await open('collect');
  const { collected } = await landlordSummary();
  await type(line, 'Search by name or unit...', 'a2');
  await press(line, 'Collect payment');
  await type(line, 'Amount collected', '5000.50');
  let lost = 0;
  Object.defineProperty(line, 'deaf', {
    // True just once, for the first payment: `lost++` gives 0 then and more afterwards. The path
    // is checked first, so other requests do not use up the one loss.
    get: () => line.sent.at(-1)?.path === landlordPayment.path && !lost++,
  });
  await press(line, 'Confirm');
  await press(line, 'OK');
  await press(line, 'Confirm');
  // The second Confirm brings up a question instead of a request, and this declines it.
  await press(line, 'Not yet');
  // The first payment did arrive although its answer was lost, so the sum rises by 5,000.50 once,
  // not by 10,001.
  expect((await landlordSummary()).collected).toBe(collected + 5000.5);
});

it('bills a month once, and claims no more than the server says', async () => {
  const { line } = await open('generate');
  const before = (await landlordInvoices()).length;
  await press(line, 'Generate invoices');
  screen.getByText(/^1 invoices · Total: 9,600 · Period: /);
  await press(line, 'Generate invoices');
  // Billing the same month again adds nothing, which the length of the list confirms.
  screen.getByText(/^0 invoices · Total: 0/);
  expect(await landlordInvoices()).toHaveLength(before + 1);
  // From here the billing call answers with nothing in it, so the message must not show a total.
  Object.assign(line, { trouble: 'empty', troubled: landlordInvoiceGenerate.path });
  await press(line, 'Generate invoices');
  screen.getByText('Generated');
  expect(shown()).not.toContain('Total:');
});

it('counts as collected what is paid in full', async () => {
  const { line } = await open('invoices');
  await press(line, 'Paid');
  // `\1` demands the same figure twice, and the leading [1-9] keeps two zeros from passing.
  expect(shown()).toMatch(/Total billed ([1-9][\d,.]*) Collected \1 /);
});

it('asks before a month is billed again whose answer was lost', async () => {
  const { line } = await open('generate');
  let lost = 0;
  Object.defineProperty(line, 'deaf', {
    get: () => line.sent.at(-1)?.path === landlordInvoiceGenerate.path && !lost++,
  });
  await press(line, 'Generate invoices');
  await press(line, 'OK');
  await press(line, 'Generate invoices');
  await press(line, 'Not yet');
  // One request in all: the second press was stopped by the question before anything was sent.
  expect(line.to(landlordInvoiceGenerate.path)).toHaveLength(1);
});

it('sets a new rent for the tenant and the unit of the review', async () => {
  const { line } = await open('reviews');
  await press(line, 'Set new rent');
  await type(line, 'New rent amount', '17,500');
  await press(line, 'Apply new rent');
  expect(line.to('/landlord/review/save')).toEqual([{ tenant_id: 5, unit_id: 6, new_rent: 17500 }]);
  screen.getByText('Current rent: 17,500');
});

it('leaves a late fee out that was cleared', async () => {
  const { line } = await open('latefees');
  await type(line, 'How much', '');
  await press(line, 'Save');
  // The cleared amount is missing from the entry altogether, neither 0 nor empty text.
  expect(line.to(landlordLateFeeConfig.path)).toEqual([{ grace_days: 5, fee_type: 'fixed' }]);
});

it('keeps what a deposit is refused for, and takes rent out of it', async () => {
  const { line } = await open('deposits');
  const before = await expectAgreement();
  await type(line, 'Search by name or unit...', 'Mary');
  await press(line, 'Record');
  await press(line, 'Given back');
  await type(line, 'Amount', '200000');
  await press(line, 'Save');
  screen.getByText('Only 18,000 is held for Mary Wambui');
  await press(line, 'OK');
  // The refusal left the form open, so another move can be chosen without pressing Record again.
  await press(line, 'Kept for rent');
  await type(line, 'Amount', '5000');
  await press(line, 'Save');
  expect((await landlordDeposits()).find(({ id }) => id === 3)?.held).toBe(13000);
  // The 5,000 leaves the deposit and the debt together, and only for tenant 3.
  expect(await expectAgreement()).toEqual({ ...before, 3: Number(before[3]) - 5000 });
});

it('keeps a meter reading that is refused in its form, with the reason', async () => {
  const { line } = await open('meters');
  await type(line, 'Search a unit', 'A1');
  await press(line, 'Record reading');
  await type(line, 'New reading', '12');
  await press(line, 'Save reading');
  screen.getByText('The meter of A1 stood at 1204.5 already');
  await press(line, 'OK');
  // The refused figure is still in the field, to be corrected rather than typed anew.
  expect(screen.getByLabelText('New reading').props.value).toBe('12');
  await type(line, 'New reading', '1210.5');
  await press(line, 'Save reading');
  // What was used: 1210.5 - 1204.5.
  screen.getByText('6');
});

it('gives a vacant unit to one tenant, and not to the next one', async () => {
  const { line } = await open('movein');
  await press(line, /^B4/);
  // The unit is picked once, before the loop. The first move-in uses it up, so the second finds
  // none chosen and sends nothing.
  for (const [name, phone] of Object.entries({ Ann: '0711000998', Ben: '0711000999' })) {
    await type(line, 'Full name', name);
    await type(line, 'Phone (07xx...)', phone);
    await press(line, 'Move in');
  }
  screen.getByText('Choose the unit');
  expect(line.to('/landlord/tenant/save')).toEqual([
    { name: 'Ann', phone: '0711000998', unit: 'B4' },
  ]);
});

it('frees the unit of who moves out, and keeps the debt', async () => {
  const { line } = await open('moveout');
  const before = await expectAgreement();
  await press(line, /Mary Wambui/);
  await press(line, 'Move out');
  screen.getByText('Mary Wambui leaves A3.');
  // The first press only asks; this one, on the question, sends the move.
  await press(line, 'Move out');
  expect(line.to('/landlord/move-out')).toEqual([{ tenant_id: 3, move_out_date: today() }]);
  expect(await expectAgreement()).toEqual(before);
  // Passing the same `line` lets the second screen see what the first one changed.
  await open('vacant', { line });
  screen.getByText('A3');
});

const ATTENDANT = { person: 3 };

it.each([
  ['rentroll', 'Owed 57,600', 'Billed'],
  ['arrears', '57,600', 'Total outstanding'],
  ['invoices', '30,500', 'Total billed'],
  ['properties', 'Baraka Court', 'Monthly rent'],
  ['landlord', '57,600', 'Outstanding'],
])('shows an attendant each row of "%s", and no total', async (key, row, total) => {
  const all = { ...app.screens, ...app.together };
  await openScreen('landlord', all, key, ATTENDANT);
  expect(shown()).toContain(row);
  expect(shown()).not.toContain(total);
  // Opened again without the attendant to prove that the label exists; a misspelt one would pass
  // the check above.
  await openScreen('landlord', all, key);
  expect(shown()).toContain(total);
});

it('adds up the same money in the profit and in the owner’s statement', async () => {
  const { line } = await open('report');
  await press(line, 'Generate');
  const profit = await landlordProfit({ period: 'month' });
  screen.getByText(formatAmount(profit.net));
  // One statement for each property in the test data; a further property would have to be added
  // for the sums to match.
  const parts = await Promise.all(
    [1, 2, 3].map(property_id => landlordOwnerStatement({ property_id })),
  );
  expect(parts.reduce((sum, { total_income }) => sum + total_income, 0)).toBeCloseTo(profit.income);
});

it('has no figures of one house under the name of another', async () => {
  const { line } = await open('report');
  await press(line, 'Baraka Court');
  await press(line, 'Generate');
  screen.getByText('Net income');
  await press(line, 'Soko Shops');
  // Choosing another property must clear the old result at once, before Generate is pressed again.
  expect(screen.queryByText('Net income')).toBeNull();
});
