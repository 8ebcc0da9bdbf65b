/*
 * Goes through the payroll as an owner and as an employee would, pressing and typing on screens
 * and then asking the calls directly. The sums are checked twice: against figures worked out by
 * hand, and by comparing preview, payslips, filings, reports and certificates with each other.
 * Other tests cover what is refused, what a form keeps and what is said after sharing. Tests lean
 * on the sample data, such as its order and who the second person is.
 */
import { screen } from '@testing-library/react-native';
import { Refusal } from '../../api/call';
import { money, sum } from '../../kit';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  payslipAll,
  payslipCostSummary,
  payslipDetail,
  payslipEmployeeCost,
  payslipEmployees,
  payslipFilings,
  payslipMine,
  payslipP9a,
  payslipPreview,
  payslipRunFinalise,
  payslipRuns,
  payslipYtd,
} from './calls';
import { sharePdf } from './files';
import { thisMonth, thisYear } from './looks';

// Neither a share sheet nor a browser exists here. A bare mock gives undefined, which is also what
// the phone's version returns.
jest.mock('./files', () => ({ sharePdf: jest.fn() }));

walk('payslip', app.screens);

/**
 * Opens a screen of this app by its key; the options choose the person or the parameters.
 */
const open = (key: string, options = {}) => openScreen('payslip', app.screens, key, options);

/** What people earn, and what is left of it, worked out by hand. */
const PAY = [
  { gross: '200', nssf: 12, shif: 185, paye: 0, levy: 3, net: 0, cost: 215 },
  { gross: '16200', nssf: 972, shif: 446, paye: 0, levy: 243, net: 14539, cost: 17415 },
  { gross: '45,000', nssf: 2700, shif: 1238, paye: 4702, levy: 675, net: 35685, cost: 48375 },
  {
    gross: 'KSh 850,000',
    nssf: 6480,
    shif: 23375,
    paye: 246934,
    levy: 12750,
    net: 560461,
    cost: 869230,
  },
];

// Amounts are typed in different ways, plain, with a comma and with "KSh", and must be read alike.
// The lowest case leaves exactly nothing: 200 - 12 - 185 - 3 = 0.
it.each(PAY)('shows what $gross comes to', async ({ gross, nssf, shif, paye, levy, net, cost }) => {
  const { line } = await open('gross-to-net');
  await type(line, 'Gross salary (KSh)', gross);
  expect(shown()).toContain(`Total NSSF (employee) ${money(nssf)}`);
  expect(shown()).toContain(`SHIF ${money(shif)}`);
  expect(shown()).toContain(`Net PAYE ${money(paye)}`);
  expect(shown()).toContain(`Employee ${money(levy)}`);
  expect(shown()).toContain(`NET PAY ${money(net)}`);
  expect(shown()).toContain(`TOTAL COST ${money(cost)}`);
  // A gross of 0 has to clear the breakdown, so no result of the earlier amount stays behind.
  await type(line, 'Gross salary (KSh)', '0');
  expect(shown()).not.toContain('NET PAY');
});

it('pays what the preview shows, and files, reports and certifies the same', async () => {
  const { line } = await open('run-payroll');
  await press(line, 'Run payroll');
  await press(line, 'Review and finalise');
  await press(line, 'Finalise payroll');
  await press(line, 'Finalise');
  // One filing for each type: PAYE, NSSF, SHIF and Housing Levy.
  screen.getByText('Payroll finalised. 4 filing obligations created.');
  screen.getByText('FINALISED');
  // Once finalised, the run must not offer the step again.
  expect(screen.queryByText('Finalise payroll')).toBeNull();

  const month = thisMonth();
  // Earlier months are in the answer too, so only this month's payslips are kept.
  const ids = (await payslipAll()).payslips.filter(one => one.month === month).map(({ id }) => id);
  const payslips = await Promise.all(
    ids.map(async payslip_id => (await payslipDetail({ payslip_id })).payslip),
  );
  const highest = payslips[0];
  const lowest = payslips.at(-1);
  // Makes sure that the first is the highest and the last the lowest, as the comparisons below
  // need exactly these two.
  expect([highest?.gross, lowest?.gross]).toEqual([850000, 16200]);
  const entry = { mortgage_interest: 0, disability_exempt: false };
  // Each field of the preview must be found in the payslip with the same value. `success` is part
  // of an answer and not of a payslip, so it is added here to let the two match.
  expect({ ...highest, success: true }).toMatchObject(
    await payslipPreview({ ...entry, gross: 850000, insurance_premium: 40000 }),
  );
  expect({ ...lowest, success: true }).toMatchObject(
    await payslipPreview({ ...entry, gross: 16200, insurance_premium: 0 }),
  );

  for (const one of payslips) {
    const { nssf_employee, shif, paye_net, housing_levy_employee, gross } = one;
    const taken = nssf_employee + shif + paye_net + housing_levy_employee;
    // Holds for each payslip, also for those with voluntary deductions, which the previews don't
    // know.
    expect(one.net_pay).toBe(gross - taken - one.voluntary_deductions_total);
  }
  const paye = sum(payslips, one => one.paye_net);
  // Both shares count, as employer and employee pay NSSF; the levy below is the same, while PAYE
  // and SHIF are the employee's alone.
  const nssf = sum(payslips, one => one.nssf_employee + one.nssf_employer);
  const shif = sum(payslips, one => one.shif);
  const housing = sum(payslips, one => one.housing_levy_employee + one.housing_levy_employer);
  const net = sum(payslips, one => one.net_pay);
  const gross = sum(payslips, one => one.gross);
  const employer_cost = sum(payslips, one => one.employer_cost);
  expect(shown()).toContain(`Total NSSF (EE+ER) ${money(nssf)}`);

  const due = (await payslipFilings()).filings.filter(one => one.month === month);
  // Turned into an object by type, so the order doesn't matter, but a missing or an additional
  // type fails.
  expect(Object.fromEntries(due.map(one => [one.type, one.amount]))).toEqual({
    paye,
    nssf,
    shif,
    housing,
  });
  const { periods, totals } = await payslipCostSummary({ year: thisYear() });
  // The month just finalised has to be the last period of the report.
  expect(periods.at(-1)).toMatchObject({ month, gross, net, employer_cost });
  expect((await payslipEmployeeCost()).totals).toMatchObject({ gross, net, employer_cost });
  // Two reports add up the same year, so their totals must not differ.
  expect((await payslipYtd({ year: thisYear() })).ytd_totals).toEqual(totals);

  const { employees } = await payslipEmployees();
  const certificates = await Promise.all(
    employees.map(({ id }) => payslipP9a({ employee_id: id, year: thisYear() })),
  );
  // The certificates together must give the company's tax for the year. NSSF and levy aren't
  // compared, because a certificate holds only the employee's share of them.
  expect(sum(certificates, one => one.p9a_data?.totals.paye)).toBe(totals?.paye);
  expect(sum(certificates, one => one.p9a_data?.totals.net)).toBe(totals?.net);
  // Relies on the first employee in the register being the one with the highest pay.
  expect(certificates[0]?.p9a_data?.monthly.at(-1)).toMatchObject({
    month,
    gross: highest?.gross,
    paye_net: highest?.paye_net,
  });
});

it('runs a month that is written as one, until it is finalised', async () => {
  const { line } = await open('run-payroll');
  // Taken from the list before anything is run, so it is an existing run that was finalised.
  const last = (await payslipRuns()).runs[0];
  // The month lacks its leading zero, "2026-03" would pass.
  await type(line, 'Month (YYYY-MM)', '2026-3');
  await press(line, 'Run payroll');
  screen.getByText('Month must be in YYYY-MM format');
  await press(line, 'OK');
  // The form itself stops the wrong month, so no request may have gone out.
  expect(line.to('/payslip/run')).toEqual([]);
  await type(line, 'Month (YYYY-MM)', last?.month ?? '');
  await press(line, 'Run payroll');
  screen.getByText(`The payroll for ${last?.month} is finalised already`);
  await press(line, 'OK');
  // The same rule has to hold without the screen, for a call that names the run directly.
  await expect(payslipRunFinalise({ run_id: last?.id ?? 0 })).rejects.toThrow('finalised already');
});

it('shows an employee their own pay and nobody else’s', async () => {
  const { line } = await open('dashboard', { person: 2 });
  // Not a single amount may show, as the dashboard's totals are for the owner.
  expect(shown()).not.toContain('KSh');
  await press(line, 'Payslip preview');
  screen.getByText('Type a gross salary to see the full breakdown');
  const { payslips } = await payslipMine();
  expect((await payslipEmployees()).employees.map(({ name }) => name)).toEqual(['Brian Otieno']);
  const own = payslips.map(({ id }) => id);
  // Tries each id from 1 to 30 and skips the employee's own, so a payslip that opens for the wrong
  // person fails the test.
  for (let payslip_id = 1; payslip_id <= 30; payslip_id++)
    if (!own.includes(payslip_id))
      await expect(payslipDetail({ payslip_id })).rejects.toThrow(Refusal);
  await expect(payslipP9a({ employee_id: 1, year: 2026 })).rejects.toThrow(Refusal);
  await expect(payslipAll()).rejects.toThrow(Refusal);
  // The screens must refuse as well, for somebody who gets there without a button.
  for (const key of ['employees', 'run-payroll', 'all-payslips', 'filing-dashboard']) {
    await open(key, { person: 2, line });
    screen.getByText('This screen is not yours');
  }
});

it('keeps an employee’s pay as it was typed, and the register shows it', async () => {
  const { line } = await open('employees');
  await press(line, '+ Add employee');
  await press(line, 'Save employee');
  screen.getByText('Name is required');
  await press(line, 'OK');
  // Typed with spaces around it, to see that they are gone in what is sent.
  await type(line, 'Full name *', ' Joy Atieno ');
  await press(line, 'Save employee');
  screen.getByText('Gross salary must be positive');
  await press(line, 'OK');
  await type(line, 'Gross salary (KSh) *', '38,500');
  await press(line, 'Save employee');
  // Matching a list also checks its length: the two attempts that were stopped sent nothing.
  // "38,500" arrives as the number 38500, and the empty premium as 0.
  expect(line.to('/payslip/employee/create')).toMatchObject([
    { name: 'Joy Atieno', gross_salary: 38500, insurance_premium: 0, start_date: '' },
  ]);
  // Saving led back to the register, so the new row can be pressed right away.
  await press(line, 'Joy Atieno');
  await press(line, 'Edit');
  await type(line, 'Phone', '0799 111 222');
  await press(line, 'Update employee');
  screen.getByText('Employee updated');
  screen.getByText('0799 111 222');
});

it('keeps a KRA PIN that was typed while somebody looks at another screen', async () => {
  const { line } = await open('add-employee');
  await type(line, 'Full name *', 'Ruth Njeri');
  await type(line, 'KRA PIN', 'A012345678Z');
  await press(line, '← Back');
  await press(line, '+ Add employee');
  await press(line, 'Go on with it');
  // What was typed before leaving must come back when the form is taken up again.
  expect(screen.getByLabelText('KRA PIN').props.value).toBe('A012345678Z');
});

it('hands a payslip on as a file, and says so only when it was', async () => {
  const { line } = await open('payslip-detail', { params: { payslipId: 1 } });
  await press(line, 'Share');
  const [name, file] = jest.mocked(sharePdf).mock.calls[0] ?? [];
  expect(name).toMatch(/^Payslip .+\.pdf$/);
  // Decodes the text to see that it is a PDF, which starts with "%PDF".
  expect(atob(file ?? '')).toMatch(/^%PDF/);
  // The mock gave undefined, meaning nobody knows what was chosen, so nothing may be claimed.
  expect(shown()).not.toContain('Payslip generated');
  jest.mocked(sharePdf).mockResolvedValue('Shared');
  await press(line, 'Share');
  screen.getByText('Payslip generated');
  // A failure in sharing has to reach the person as a message.
  jest.mocked(sharePdf).mockRejectedValue(new Error('Not correctly encoded'));
  await press(line, 'Share');
  screen.getByText('Failed to generate payslip');
});

it('certifies the year that was typed, for one employee after the other', async () => {
  const { line } = await open('p9a');
  await type(line, 'Year', '2025');
  for (const name of ['Grace Njeri', 'Peter Kiptoo']) {
    await press(line, name);
    await press(line, 'Generate P9A');
  }
  // Two requests, both for 2025: choosing another employee keeps the typed year, and changing the
  // fields sends nothing by itself.
  expect(line.to('/payslip/p9a').map(({ year }) => year)).toEqual([2025, 2025]);
});

it('hands in a return that was generated, once', async () => {
  const { line } = await open('filing-dashboard');
  const filing = (await payslipFilings()).filings.find(({ type }) => type === 'nssf');
  await press(line, `NSSF, ${filing?.month}`);
  // Nothing can be marked as submitted before the file was generated.
  expect(screen.queryByText('Mark as submitted')).toBeNull();
  expect(shown()).toContain(`${filing?.month}`);
  expect(shown()).toContain(money(filing?.amount));
  await press(line, 'Generate NSSF CSV');
  screen.getByText('NSSF CSV file generated');
  await press(line, 'Mark as submitted');
  screen.getByText(/^NSSF filing marked as submitted. Ref: NSSF-/);
  // The button is still there after the first time, and the second press must bring a refusal
  // instead of another submission.
  await press(line, 'Mark as submitted');
  screen.getByText(/^This was submitted already/);
});
