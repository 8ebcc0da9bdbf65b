/*
 * Drives the rent screens by their visible labels against a test line, then checks both the
 * requests that went out and the debts that remain. Most tests open a screen with open, act on it,
 * and compare owed before and after, so that a change to the wrong debt shows up. owed also makes
 * the arrears, units, aging and dashboard answers agree with each other, so calling it is a check
 * in itself. Setting deaf or trouble on the line stands for a lost answer or a refusal.
 */
import { act, screen } from '@testing-library/react-native';
import { formatAmount, money, readOpen, spanFrom, sum, today } from '../../kit';
import { connect, type TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  rentAging,
  rentArrears,
  rentDashboard,
  rentPayment,
  rentStaffSave,
  rentTenantSave,
  rentUnits,
  rentVacate,
} from './calls';
import { screens } from './screens';

// Passes the whole table, so a screen added to it is handed to the shared walk without a change
// here.
walk('rent', screens);

/**
 * Giving an existing line opens another screen on the same books, which is how a test follows a
 * payment from one screen to the next.
 */
const open = async (key: string, line?: TestLine, person?: number) =>
  (await openScreen('rent', screens, key, { line, person })).line;

/** What every tenant owes, after all screens agreed on it. */
async function owed(): Promise<Record<string, number>> {
  // Debts are keyed by name, so two debtors with the same name would collapse into one entry. Test
  // data needs distinct names.
  const { arrears, totals } = await rentArrears({ sort: 'amount' });
  const debts = Object.fromEntries(arrears.map(one => [one.name, one.total_owed]));
  // Only positive balances are looked up, because a tenant who owes nothing or has credit need not
  // be among the arrears.
  for (const { tenant_name = '', balance } of (await rentUnits()).units)
    if (balance && balance > 0) expect(debts[tenant_name]).toBe(balance);
  const total = sum(arrears, one => one.total_owed);
  const { total: aged, ...ages } = await rentAging();
  // The ages are added in another order than the arrears, and fractions such as 1500.5 can leave
  // rounding noise, hence the loose comparison. The three stated totals below must match exactly.
  expect(sum(Object.values(ages), ({ amount }) => amount)).toBeCloseTo(total);
  expect([aged.amount, totals.total_owed, (await rentDashboard()).outstanding]).toEqual([
    total,
    total,
    total,
  ]);
  return debts;
}

it('takes a payment off the right debt once, on every screen, also when its answer was lost', async () => {
  const line = await open('rent-record');
  const before = await owed();
  await press(line, 'Peter Otieno');
  await press(line, 'MPESA');
  await type(line, 'Amount (KSh)', '1,500.50');
  await type(line, 'Reference (optional)', 'qgh7x');
  // From here the payment reaches the books but its answer does not come back. The second press
  // must therefore repeat the same payment without lowering the debt twice.
  line.deaf = true;
  await press(line, 'Record Payment');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Record Payment');
  expect(line.to('/rent/payment/record').at(-1)).toMatchObject({ reference: 'qgh7x' });
  // Exactly one payment of 1500.50 is taken off. Had the repeat counted as well, the debt would be
  // 3001 lower.
  const left = Number(before['Peter Otieno']) - 1500.5;
  screen.getByText(`Payment recorded! New balance: ${money(left)}`);
  screen.getByText(`Owes ${formatAmount(left)}`);
  expect(await owed()).toEqual({ ...before, 'Peter Otieno': left });

  // The next one is asked for what they owe, or for a month's rent, and pays the same way.
  await press(line, 'Grace Njeri');
  expect(screen.getByLabelText('Amount (KSh)').props.value).toBe('16000');
  await press(line, 'Record Payment');
  // MPESA was chosen in the previous tenant's form, not in this one. The method field is marked as
  // staying, so the choice carries over where a first form would start at cash.
  expect(line.to('/rent/payment/record').at(-1)).toMatchObject({ amount: 16000, method: 'mpesa' });
  await open('rent-my-collections', line);
  expect(shown()).toContain(money(1500.5));
});

// The form proposed the whole debt, and the lost first attempt already cleared it. Reading the
// list again between the attempts would now propose another amount, so the form has to hold on to
// the one it sent. A new balance of 0 shows that the repeat was not booked again.
it('sends a whole debt again as it was, though a fresh list shows it paid', async () => {
  const line = await open('rent-record');
  await press(line, 'Mary Wambui');
  line.deaf = true;
  await press(line, 'Record Payment');
  line.deaf = false;
  await press(line, 'OK');
  await act(readOpen);
  await press(line, 'Record Payment');
  screen.getByText('Payment recorded! New balance: KSh 0');
});

it.each([
  ['caretaker', false],
  ['attendant', true],
])('lets a %s choose how it was paid: %s', async (role, chooses) => {
  const line = connect();
  // The role has to change before the screen opens, because the form decides from me.role whether
  // to show the method.
  Object.assign(line.business('rent').staff[2] ?? {}, { role });
  await open('rent-record', line, 3);
  await press(line, 'Peter Otieno');
  expect(screen.queryAllByText('MPESA')).toHaveLength(chooses ? 1 : 0);
  await press(line, 'Record Payment');
  // Cash goes out for both roles: the attendant leaves the starting choice alone, and for the
  // caretaker the hidden field has cash to fall back on.
  expect(line.to('/rent/payment/record')).toMatchObject([{ method: 'cash' }]);
});

it('bills a month once', async () => {
  const line = await open('rent-invoices');
  const before = await owed();
  await press(line, 'Generate Invoices');
  expect(shown()).toContain(`Result · ${today().slice(0, 7)} Generated 1`);
  screen.getByText('No rent agreed');
  const after = await owed();
  // Only one tenant was still to be billed, so a single debt may change and the others must stay
  // as they were.
  expect(after).toEqual({ ...before, 'Daniel Mwangi': 11500 });
  await press(line, 'Generate Invoices');
  expect(shown()).toContain('Generated 0 Skipped (already invoiced) 9');
  expect(await owed()).toEqual(after);
  // Two months ahead is the first period that must be refused, since the next month may still be
  // invoiced.
  const later = spanFrom(today(), 'month', 2).slice(0, 7);
  await type(line, 'Period', later);
  await press(line, 'Generate Invoices');
  screen.getByText('Only the next month can be invoiced ahead');
});

it('bills a month once, also where somebody moves out and in again', async () => {
  const line = await open('rent-invoices');
  const entry = { name: 'Zawadi Ouma', unit_id: 11 };
  await rentTenantSave({ ...entry, phone: '0712 000 999', agreed_rent: 5500 });
  await press(line, 'Generate Invoices');
  // The tenant's id is looked up through the unit, because vacating asks for the tenant and not
  // for the unit.
  const { tenant_id } = (await rentUnits()).units.find(({ id }) => id === 11) ?? {};
  await rentVacate({ tenant_id: Number(tenant_id) });
  // The same phone number in its international spelling. It has to lead back to the same person,
  // or the month would be billed a second time under a new tenant.
  await rentTenantSave({ ...entry, phone: '+254712000999', agreed_rent: 6000 });
  await press(line, 'Generate Invoices');
  // The first bill of 5500 stands. A second one at the new rent would have brought the debt to
  // 11500.
  expect((await owed())['Zawadi Ouma']).toBe(5500);
  expect(
    (await rentArrears({ sort: 'amount' })).arrears.filter(one => one.name === entry.name),
  ).toHaveLength(1);
});

it('leaves a debt with whoever made it, also when somebody else has the number', async () => {
  const line = await open('rent-units');
  const before = await owed();
  // Narrows the list first, since a row with a tenant in it has its own Vacate button. The first
  // press then asks and the second confirms.
  await type(line, 'Search by unit, name or phone', 'B2');
  await press(line, 'Vacate');
  await press(line, 'Vacate');
  await press(line, '+ Assign Tenant');
  await type(line, 'Tenant name', 'Ruth Otieno');
  await type(line, 'Phone (e.g. 0712000000)', '0712 000 504');
  await press(line, 'Save');
  screen.getByText('Ruth Otieno');
  // The debts are compared by name, so this fails both if the newcomer inherits one and if the
  // former tenant loses theirs.
  expect(await owed()).toEqual(before);
});

it('takes money for what was billed then, and bills a month that was forgotten', async () => {
  // These stay real so that code waiting on them can still finish while the date stands still.
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  // Months count from 0 in Date, so this is 20 January 2027, and the later jump with month 3 lands
  // on 12 April.
  jest.useFakeTimers({ now: new Date(2027, 0, 20, 12), doNotFake: [...doNotFake] });
  try {
    const line = await open('rent-invoices');
    await press(line, 'Generate Invoices');
    const { 'Esther Auma': amount = 0, 'Daniel Mwangi': cameToday } = await owed();
    expect(cameToday).toBe(11500);
    const note = { method: 'cash', reference: '', notes: '' } as const;
    await rentPayment({ tenant_id: 2, amount, ...note });
    jest.setSystemTime(new Date(2027, 3, 12, 12));
    // January is paid in full, so April alone makes one month and 18500. The forgotten February
    // makes two months and 37000, and asking for February again must change nothing.
    for (const [period, months] of [
      ['2027-04', 1],
      ['2027-02', 2],
      ['2027-02', 2],
    ] as const) {
      await type(line, 'Period', period);
      await press(line, 'Generate Invoices');
      const { arrears } = await rentArrears({ sort: 'amount' });
      expect(arrears.find(({ tenant_id }) => tenant_id === 2)).toMatchObject({
        months_behind: months,
        total_owed: months * 18500,
      });
    }
    await owed();
  } finally {
    // Runs even when an expectation fails, so that later tests do not inherit the date of 2027.
    jest.useRealTimers();
  }
});

it('lets nobody but the owner add staff', async () => {
  // The screen is opened only to sign in person 3. The call is then made directly, so the test
  // rests on the refusal itself and not on a hidden button.
  await open('rent-record', undefined, 3);
  const entry = { name: 'Amina Hassan', role: 'supervisor', pin: '7777' } as const;
  await expect(rentStaffSave(entry)).rejects.toThrow('not yours');
});

it('says "Sent" only of a reminder that was sent', async () => {
  const line = await open('rent-arrears');
  // The first reminder is refused, so its button must not turn to "Sent". Only the second attempt
  // gets through.
  line.trouble = 'refusal';
  await press(line, 'Remind');
  line.trouble = undefined;
  await press(line, 'OK');
  expect(screen.queryByText('Sent')).toBeNull();
  await press(line, 'Remind');
  expect(screen.getAllByText('Sent')).toHaveLength(1);
});

it('keeps a tenant who was refused in the form, and a debt in the books', async () => {
  const line = await open('rent-units');
  const before = await owed();
  await press(line, '+ Assign Tenant');
  await type(line, 'Tenant name', 'Faith Achieng');
  await type(line, 'Agreed rent', '');
  // Somebody else takes unit 11 while the form for it is still open, which is what makes the Save
  // below fail.
  await rentTenantSave({ name: 'Moses Ouma', unit_id: 11, agreed_rent: 6000 });
  await press(line, 'Save');
  screen.getByText('Moses Ouma lives in C5');
  await press(line, 'OK');
  // The agreed rent was emptied, yet 6000 goes out, because an empty field falls back to the
  // unit's own rent.
  expect(line.to('/rent/tenant/save').at(-1)).toMatchObject({ unit_id: 11, agreed_rent: 6000 });

  await type(line, 'Search by unit, name or phone', 'Peter');
  await press(line, 'Vacate');
  screen.getByText('Peter Otieno moves out.');
  // The first press only asks the question, so nothing may have been sent at this point.
  expect(line.to('/rent/tenant/vacate')).toEqual([]);
  await press(line, 'Vacate');
  expect(screen.queryByText('Peter Otieno')).toBeNull();
  expect(await owed()).toEqual(before);

  await open('rent-record', line);
  screen.getByText('Moved out');
  await press(line, 'Peter Otieno');
  await press(line, 'Record Payment');
  // The form proposed the whole debt. Once that is paid, the arrears no longer hold this tenant,
  // and the row of somebody without a unit goes with it.
  expect(screen.queryByText('Moved out')).toBeNull();
  expect(await owed()).not.toHaveProperty('Peter Otieno');
});

it('keeps a stored 0, and rules that nobody has saved yet', async () => {
  const line = await open('rent-rules');
  await type(line, 'Grace days', '0');
  await type(line, 'Fee amount', '');
  await press(line, '+ Add Staff');
  await type(line, 'Name', 'Faith Achieng');
  await press(line, 'Supervisor');
  await press(line, 'Save');
  await press(line, 'Save Rules');
  // A typed 0 must be sent as 0, while the emptied fee is sent as 500. Treating 0 as empty would
  // lose the first. Adding staff in between must not discard the rules already typed.
  expect(line.to('/rent/rules/save')).toMatchObject([{ grace_days: 0, late_fee_amount: 500 }]);
  expect(line.to('/rent/staff/save')).toMatchObject([{ role: 'supervisor' }]);
  expect(screen.getByLabelText('Grace days').props.value).toBe('0');
});
