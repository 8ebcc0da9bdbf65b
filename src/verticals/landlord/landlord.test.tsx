import { screen } from '@testing-library/react-native';
import { openRecords } from '../../../backoffice/landlord/records';
import { formatAmount, spanFrom, sum, today } from '../../kit';
import { openScreen, press, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  landlordArrears,
  landlordDashboard,
  landlordDeposits,
  landlordInvoiceGenerate,
  landlordInvoices,
  landlordIssueMended,
  landlordLateFees,
  landlordMoveOut,
  landlordOwnerStatement,
  landlordPayment,
  landlordPaymentBack,
  landlordProfit,
  landlordProperties,
  landlordStatement,
  landlordSummary,
  landlordTenantSave,
  landlordTenants,
  landlordUnitSave,
} from './calls';

walk('landlord', { ...app.screens, ...app.together });

const NEXT_MONTH = spanFrom(today(), 'month', 1).slice(0, 7);

const open = (key: string, options = {}) => openScreen('landlord', app.screens, key, options);

type Amounts = (readonly [unknown, number | undefined])[];

const owing = (list: Amounts): Record<string, number> =>
  Object.fromEntries(list.filter(([, amount = 0]) => amount > 0));
const totalOf = (amounts: Record<string, number>) => sum(Object.values(amounts), one => one);

/** What every tenant owes, and that each screen tells the same. */
async function expectAgreement() {
  const tenants = await landlordTenants();
  const statements = tenants.map(async ({ id }) => {
    const { closing_balance } = await landlordStatement({ tenant_id: id });
    return [id, closing_balance] as const;
  });
  const { units, outstanding } = await landlordSummary();
  const owed = owing(tenants.map(({ id, balance }) => [id, balance]));
  expect(owing(await Promise.all(statements))).toEqual(owed);
  expect(owing(units.map(one => [one.tenant_id, one.outstanding]))).toEqual(owed);
  expect(outstanding).toBeCloseTo(totalOf(owed), 2);
  expect((await landlordDashboard()).outstanding).toBeCloseTo(totalOf(owed), 2);

  const late = owing(tenants.map(({ id, arrears }) => [id, arrears]));
  expect(owing((await landlordArrears()).map(({ id, arrears }) => [id, arrears]))).toEqual(late);
  const homes = await landlordProperties();
  expect(sum(homes, home => home.total_arrears)).toBeCloseTo(totalOf(late), 2);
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
  expect(line.to('/landlord/payment')).toMatchObject([
    { tenant_id: 3, amount: 1500.5, method: 'mpesa' },
  ]);
  const after = await expectAgreement();
  expect(after).toEqual({ ...before, 3: Number(before[3]) - 1500.5 });
});

it('takes a wrong payment back once, and the books show both', async () => {
  const { line } = await open('statements', { params: { tenant_id: 2 } });
  const before = await expectAgreement();
  const { income } = await landlordProfit({ period: 'month' });
  await press(line, 'Take back the last payment: 13,250');
  await press(line, 'Take back');
  screen.getByText('M-Pesa, taken back');
  screen.getByRole('button', { name: 'Take back the last payment: 26,500' });
  expect(await expectAgreement()).toEqual({ ...before, 2: Number(before[2]) + 13250 });
  expect((await landlordProfit({ period: 'month' })).income).toBe(income - 13250);
  const [sent] = line.to('/landlord/payment/back') as { payment_id: number }[];
  await expect(landlordPaymentBack({ payment_id: Number(sent?.payment_id) })).rejects.toThrow(
    'taken back already',
  );
});

it('shows what is more than owed before it is sent', async () => {
  const { line } = await open('record');
  await press(line, 'Record payment');
  await type(line, 'Amount', '2650');
  screen.getByText('KSh 2,650 more than is owed');
  await type(line, 'Month (e.g. Aug 2026)', 'Aug 2026');
  await press(line, 'Confirm payment');
  expect(line.to('/landlord/payment')).toMatchObject([
    { tenant_id: 10, amount: 2650, method: 'cash', month: 'Aug 2026' },
  ]);
});

it('turns down rent that somebody else has taken since, also when it is paid ahead', async () => {
  const { line } = await open('collect');
  await type(line, 'Search by name or unit...', 'a1');
  await press(line, 'Collect payment');
  await type(line, 'Amount collected', '26500');
  await landlordPayment({ tenant_id: 1, amount: 26500, method: 'cash', balance: 0 });
  const { income } = await landlordProfit({ period: 'month' });
  await press(line, 'Confirm');
  screen.getByText('Grace Njeri owes 0 now. Look at it again.');
  expect((await landlordProfit({ period: 'month' })).income).toBe(income);
});

it('asks before rent is taken again whose answer was lost', async () => {
  const { line } = await open('collect');
  const { collected } = await landlordSummary();
  await type(line, 'Search by name or unit...', 'a2');
  await press(line, 'Collect payment');
  await type(line, 'Amount collected', '5000.50');
  let lost = 0;
  Object.defineProperty(line, 'deaf', {
    get: () => line.sent.at(-1)?.path === landlordPayment.path && !lost++,
  });
  await press(line, 'Confirm');
  await press(line, 'OK');
  await press(line, 'Confirm');
  await press(line, 'Not yet');
  expect((await landlordSummary()).collected).toBe(collected + 5000.5);
});

it('bills a month once', async () => {
  const { line } = await open('generate');
  const before = (await landlordInvoices()).length;
  await press(line, 'Generate invoices');
  screen.getByText(/^1 invoices · Total: 9,600 · Period: /);
  await press(line, 'Generate invoices');
  screen.getByText(/^0 invoices · Total: 0/);
  expect(await landlordInvoices()).toHaveLength(before + 1);
  await type(line, 'Period (e.g. 2026-08) — blank for current', '2031-08');
  await press(line, 'Generate invoices');
  screen.getByText('Only the last month, this one and the next can be invoiced');
  await expectAgreement();
});

it('bills a new rent from its day on, and a fee to whoever is late', async () => {
  const { line } = await open('reviews');
  const next = spanFrom(today(), 'month', 1);
  await press(line, 'Set new rent');
  await type(line, 'New rent amount', '35,000');
  await type(line, 'Effective date', next);
  await press(line, 'Apply new rent');
  const rentOfShop = async () => (await landlordTenants()).find(({ unit }) => unit === 'S1')?.rent;
  expect(await rentOfShop()).toBe(33500);
  await landlordInvoiceGenerate({ period: next.slice(0, 7) });
  const billed = async (name: string) =>
    (await landlordInvoices()).find(({ tenant_name }) => tenant_name === name)?.amount;
  expect(await billed('Samuel Kimani')).toBe(35000 + 2500);
  expect(await billed('Mary Wambui')).toBe(18000 + 1200 + 500);
});

it('bills a new tenant the rent that was agreed, from the first month on', async () => {
  const { line } = await open('movein', { params: { unit_id: 4 } });
  await type(line, 'Full name', 'Ann Wairimu');
  await type(line, 'Phone (07xx...)', '0712 000 555');
  await type(line, 'Monthly rent (blank = as listed)', '20000');
  await press(line, 'Move in');
  await open('generate', { line });
  await press(line, 'Generate invoices');
  screen.getByText('21,200');
});

it('never raises the rent of a new tenant as it was planned for the one before', async () => {
  const { line } = await open('reviews');
  const next = spanFrom(today(), 'month', 1);
  await press(line, 'Set new rent');
  await type(line, 'New rent amount', '35,000');
  await type(line, 'Effective date', next);
  await press(line, 'Apply new rent');
  await landlordMoveOut({ tenant_id: 8, move_out_date: today() });
  await open('movein', { line });
  await press(line, /^S1/);
  await type(line, 'Full name', 'Ann Wairimu');
  await type(line, 'Phone (07xx...)', '0712 000 555');
  await press(line, 'Move in');
  await landlordInvoiceGenerate({ period: NEXT_MONTH });
  const bill = (await landlordInvoices()).find(one => one.tenant_name === 'Ann Wairimu');
  expect(bill?.amount).toBe(33500 + 2500);
});

it('bills a month whose rent was entered after the invoices were made', async () => {
  const { line } = await open('tenants');
  await landlordUnitSave({ number: 'C1' });
  await landlordTenantSave({ name: 'Ann Wairimu', phone: '0712 000 555', unit: 'C1' });
  await landlordInvoiceGenerate({});
  await open('manage-units', { line });
  await press(line, 'C1');
  await type(line, 'Rent', '12345');
  await press(line, 'Save unit');
  await open('generate', { line });
  await press(line, 'Generate invoices');
  screen.getByText(/^1 invoices · Total: 12,345/);
});

it('saves what was cleared', async () => {
  const { line } = await open('manage-units');
  await press(line, 'A1');
  await type(line, 'Type', '');
  await press(line, 'Save unit');
  expect(screen.queryAllByText('2 bedroom')).toHaveLength(1);
  await open('latefees', { line });
  await type(line, 'How much', '');
  await press(line, 'Save');
  expect(await landlordLateFees()).toMatchObject({ grace_days: 5, fee_amount: 0 });
});

it('counts the cost of a repair once, also when two people end it', async () => {
  const { line } = await open('issues');
  const before = await landlordProfit({ period: 'month' });
  await press(line, 'Mended');
  await type(line, 'What it cost', '1,200.50');
  await landlordIssueMended({ id: 1, cost: 800 });
  await press(line, 'It is mended');
  screen.getByText('This was mended already');
  expect((await landlordProfit({ period: 'month' })).net).toBe(before.net - 800);
});

it('counts a deposit as nobody’s income, until it pays rent that is owed', async () => {
  const { line } = await open('deposits');
  const before = await landlordProfit({ period: 'month' });
  const held = async () => (await landlordDeposits()).find(({ id }) => id === 3)?.held;
  await type(line, 'Search by name or unit...', 'Mary');
  await press(line, 'Record');
  await press(line, 'Received');
  await type(line, 'Amount', '2,000');
  await press(line, 'Save');
  expect(await held()).toBe(20000);
  expect(await landlordProfit({ period: 'month' })).toEqual(before);
  await press(line, 'Record');
  await press(line, 'Given back');
  await type(line, 'Amount', '200000');
  await press(line, 'Save');
  screen.getByText('Only 20,000 is held for Mary Wambui');
  await press(line, 'OK');
  await press(line, 'Kept for rent');
  await type(line, 'Amount', '5000');
  await press(line, 'Save');
  expect(await held()).toBe(15000);
  expect((await landlordProfit({ period: 'month' })).income).toBe(before.income + 5000);
  await expectAgreement();
});

it('keeps a meter reading that is refused in its form, with the reason', async () => {
  const { line } = await open('meters');
  await type(line, 'Search a unit', 'A1');
  await press(line, 'Record reading');
  await type(line, 'New reading', '12');
  await press(line, 'Save reading');
  screen.getByText('The meter of A1 stood at 1204 already');
  await press(line, 'OK');
  expect(screen.getByLabelText('New reading').props.value).toBe('12');
  await type(line, 'New reading', '1210.5');
  await press(line, 'Save reading');
  screen.getByText('6.5');
});

it('moves a tenant in and out, and the debt stays in the books', async () => {
  const { line } = await open('movein', { params: { unit_id: 4 } });
  await type(line, 'Full name', 'Ann Wairimu');
  await type(line, 'Phone (07xx...)', '0712 000 555');
  await type(line, 'Deposit received today', '18000');
  await press(line, 'Move in');
  screen.getByText('Ann Wairimu moves into A4');
  const before = await expectAgreement();
  const late = await landlordArrears();
  await landlordInvoiceGenerate({ period: NEXT_MONTH });
  // Next month's rent is nobody's debt yet.
  expect(await landlordArrears()).toEqual(late);
  expect((await landlordSummary()).outstanding).toBeCloseTo(totalOf(before), 2);
  await open('moveout', { line });
  await press(line, /Mary Wambui/);
  await press(line, 'Move out');
  await press(line, 'Move out');
  // Next month is not theirs to pay.
  screen.getByText(
    `Owes ${formatAmount(before[3])} · Deposit held 18,000. Settle it under "Deposits".`,
  );
});

it('pays out with the deposit what was paid ahead', async () => {
  const { line } = await open('moveout');
  const { income } = await landlordProfit({ period: 'month' });
  await press(line, /Halima Abdi/);
  await press(line, 'Move out');
  await press(line, 'Move out');
  screen.getByText(/^Owes 0 · Deposit held 20,000, with 3,500 rent paid ahead/);
  expect((await landlordProfit({ period: 'month' })).income).toBe(income - 3500);
  await open('deposits', { line });
  await type(line, 'Search by name or unit...', 'Halima');
  await press(line, 'Record');
  await press(line, 'Given back');
  await type(line, 'Amount', '20000');
  await press(line, 'Save');
  expect(screen.queryByText('Halima Abdi')).toBeNull();
  await expectAgreement();
});

it('gives an old account only to the same name and the whole number', async () => {
  const { line } = await open('movein');
  await landlordMoveOut({ tenant_id: 1, move_out_date: today() });
  const moveIn = async (unit: RegExp, name: string, phone: string) => {
    await open('movein', { line });
    await press(line, unit);
    await type(line, 'Full name', name);
    await type(line, 'Phone (07xx...)', phone);
    await press(line, 'Move in');
  };
  const livesIn = async (number: string) =>
    (await landlordTenants()).find(({ unit }) => unit === number);
  await moveIn(/^B4/, 'Wanjiru Mbugua', '0712');
  expect(await livesIn('B4')).toMatchObject({ name: 'Wanjiru Mbugua' });
  await moveIn(/^A4/, 'Faith Mbugua', '+254 712 000401');
  screen.getByText('Is Faith Mbugua somebody else?');
  await press(line, 'Back');
  expect(await livesIn('A4')).toBeUndefined();
  await type(line, 'Full name', 'Grace Njeri');
  await press(line, 'Move in');
  expect(await livesIn('A4')).toMatchObject({ id: 1, name: 'Grace Njeri' });
});

it('fines a late month once', () => {
  const books = openRecords([]);
  for (const ahead of [1, 2]) books.bill(spanFrom(today(), 'month', ahead).slice(0, 7));
  const billed = books.invoices.filter(({ tenant_id }) => tenant_id === 3).slice(-2);
  expect(billed.map(({ amount }) => amount)).toEqual([18000 + 1200 + 500, 18000 + 1200]);
});

it('adds up the same money in the profit and in the owner’s statement', async () => {
  const { line } = await open('report');
  await press(line, 'Generate');
  const profit = await landlordProfit({ period: 'month' });
  screen.getByText(formatAmount(profit.net));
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
  expect(screen.queryByText('Net income')).toBeNull();
});

it('gives a vacant unit to one tenant, and not to the next one', async () => {
  const { line } = await open('vacant');
  await press(line, 'Move in');
  for (const [name, phone] of Object.entries({ Ann: '0711000998', Ben: '0711000999' })) {
    await type(line, 'Full name', name);
    await type(line, 'Phone (07xx...)', phone);
    await press(line, 'Move in');
  }
  screen.getByText('Choose the unit');
  expect(line.to('/landlord/move-in')).toMatchObject([{ name: 'Ann' }]);
});
