import { screen } from '@testing-library/react-native';
import { addDays, spanFrom, sum, today } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { labourHistory, labourMark } from './attendance/calls';
import {
  labourArrears,
  labourInvoice,
  labourPayroll,
  labourPayslip,
  labourRunPayroll,
  labourStatutory,
} from './money/calls';
import { labourDeploy, labourWorkers } from './people/calls';
import { screens } from './screens';

walk('labour', screens);

const open = (key: string, options = {}) => openScreen('labour', screens, key, options);
const period = today().slice(0, 7);
const nextPeriod = spanFrom(today(), 'month', 1).slice(0, 7);

/** This morning the apartments, with three guards and a cleaner, have not sent their list yet. */
const APARTMENTS = 2;
const marksToday = async () => {
  const day = { period_start: today(), period_end: today() };
  const { records } = await labourHistory(day);
  return records
    .filter(({ site_id }) => site_id === APARTMENTS)
    .map(({ worker_name, status }) => `${worker_name} ${status}`)
    .sort();
};

it('tells two workers of one name apart where they are marked', async () => {
  const { line } = await open('labour-add-guard');
  await type(line, 'Full Name *', 'Simon Ekai');
  await type(line, 'Phone', '0799 111 222');
  await type(line, 'Monthly Gross (KSh) *', '24000');
  await press(line, 'Save Worker');
  await open('labour-deploy-guard', { line });
  await press(line, /^Simon Ekai/);
  await press(line, /^Kijani Apartments/);
  await press(line, 'Deploy');
  await open('labour-mark-attendance', { line });
  await press(line, 'Kijani Apartments');
  screen.getByText('security · full · 0799 111 222');
});

it("replaces a day's list that is sent again, and starts from what was sent", async () => {
  const { line } = await open('labour-mark-attendance');
  await press(line, 'Kijani Apartments');
  await press(line, 'Simon Ekai, Present');
  await press(line, '← Change site');
  await press(line, 'Kijani Apartments');
  await press(line, 'Submit Attendance');
  screen.getByText('Attendance saved');

  await open('labour-mark-attendance', { line });
  await press(line, 'Kijani Apartments');
  await press(line, 'Grace Nduta, Present');
  await press(line, 'Grace Nduta, Absent');
  await press(line, 'Grace Nduta, Late');
  await press(line, 'Submit Attendance');
  expect(await marksToday()).toEqual([
    'Grace Nduta half_day',
    'Joseph Lokwang present',
    'Patrick Omondi present',
    'Simon Ekai absent',
  ]);
});

it('never says that a list was saved where a newer one counts', async () => {
  const { line } = await open('labour-mark-attendance');
  await press(line, 'Kijani Apartments');
  await press(line, 'Simon Ekai, Present');
  const GRACE = 10;
  await labourMark({
    site_id: APARTMENTS,
    date: today(),
    shift: 'full',
    entries: [{ worker_id: GRACE, status: 'late' }],
    sync_ref: `${APARTMENTS}-${today()}-${Date.now() + 1}`,
  });
  await press(line, 'Submit Attendance');
  screen.getByText('Not saved');
  await press(line, 'Submit Attendance');
  screen.getByText('Attendance saved');
  expect(await marksToday()).toEqual(
    expect.arrayContaining(['Grace Nduta late', 'Simon Ekai absent']),
  );
});

it('keeps to a list that still waits on the phone', async () => {
  const { line } = await open('labour-mark-attendance');
  await press(line, 'Kijani Apartments');
  await press(line, 'Simon Ekai, Present');
  line.trouble = 'offline';
  await press(line, 'Submit Attendance');
  await press(line, 'Menu');
  await press(line, 'Mark attendance');
  await press(line, 'Kijani Apartments');
  await press(line, 'Grace Nduta, Present');
  line.trouble = undefined;
  await press(line, 'Submit Attendance');
  expect(await marksToday()).toContain('Simon Ekai absent');
});

it('never pays a worker who moves for two sites on one day, or for days before the move', async () => {
  const { line } = await open('labour-guard-detail', { params: { id: 1 } });
  await press(line, 'End deployment');
  await press(line, 'End deployment');
  await labourDeploy({ worker_id: 1, site_id: 4, shift: 'day', start_date: today() });

  await open('labour-mark-attendance', { line });
  await press(line, 'Mwangaza School');
  screen.getByText('Marked at Baobab Mall');
  await press(line, 'Peter Wafula, Absent');
  await press(line, 'Submit Attendance');
  expect(shown()).toContain('Peter Wafula worked at Baobab Mall');
  await press(line, 'OK');

  await press(line, 'Previous day');
  await press(line, 'Mwangaza School');
  screen.getByText('Elijah Koech');
  expect(screen.queryByText('Peter Wafula')).toBeNull();
  await press(line, 'Submit Attendance');
  screen.getByText('Attendance saved');
});

it('marks the last days of somebody who has left', async () => {
  const ELIJAH = 15;
  const { line } = await open('labour-edit-guard', { params: { id: ELIJAH } });
  await press(line, 'Exited');
  await press(line, 'Save');
  await open('labour-mark-attendance', { line });
  await press(line, 'Mwangaza School');
  await press(line, 'Elijah Koech, Present');
  await press(line, 'Submit Attendance');
  expect(shown()).toMatch(/Mwangaza School 1 present · 1 absent 2\/2 marked/);

  await open('labour-mark-attendance', { line });
  await press(line, 'Previous day');
  await press(line, 'Mwangaza School');
  screen.getByText('Elijah Koech');
});

it('leaves earlier days to a manager', async () => {
  const { line } = await open('labour-mark-attendance', { person: 3 });
  expect(screen.queryByLabelText('Previous day')).toBeNull();
  const yesterday = addDays(today(), -1);
  const list = { site_id: APARTMENTS, date: yesterday, shift: 'full' as const, entries: [] };
  const sentAt = (moment: number) =>
    labourMark({ ...list, sync_ref: `${APARTMENTS}-${yesterday}-${moment}` });
  await expect(sentAt(Date.now())).rejects.toThrow('put right by a manager');
  // A list that waited on the phone over night was made on its day.
  await sentAt(Date.now() - 86_400_000);
  expect(line.to('/labour/attendance/mark')).toHaveLength(2);
});

it('bills each day once', async () => {
  const { line } = await open('labour-generate-invoices');
  await press(line, 'Generate Invoices');
  await open('labour-generate-invoices', { line });
  await press(line, 'Generate Invoices');
  screen.getByText('All invoices already generated for this period');

  await open('labour-mark-attendance', { line });
  await press(line, 'Kijani Apartments');
  await press(line, 'Submit Attendance');
  await open('labour-generate-invoices', { line });
  await press(line, 'Generate Invoices');
  screen.getByText('1 invoice(s) generated');
  screen.getByText('3 guard days, 1 cleaner days');
});

describe('payroll', () => {
  it('pays each day once, however often it is run', async () => {
    const { line } = await open('labour-run-payroll');
    await press(line, 'Compute Payroll');
    await press(line, 'Confirm Payroll');
    await press(line, 'Confirm');
    screen.getByText(`${period} · confirmed`);

    await open('labour-run-payroll', { line });
    await press(line, 'Compute Payroll');
    screen.getByText('confirmed');
    expect(screen.queryByText('Confirm Payroll')).toBeNull();
    expect((await labourRunPayroll({ period: nextPeriod })).payslips).toEqual([]);
  });

  describe('as the days go by', () => {
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    const itIs = (month: number, day: number) =>
      jest.setSystemTime(new Date(2027, month - 1, day, 12));
    beforeEach(() => jest.useFakeTimers({ doNotFake: [...doNotFake] }));
    afterEach(() => jest.useRealTimers());

    const mark = async (line: TestLine, site: string, ...taps: string[]) => {
      jest.setSystemTime(Date.now() + 60_000);
      await open('labour-mark-attendance', { line });
      await press(line, site);
      for (const tap of taps) await press(line, tap);
      await press(line, 'Submit Attendance');
    };
    const pay = async (line: TestLine) => {
      await open('labour-run-payroll', { line });
      await press(line, 'Compute Payroll');
      const worked = shown();
      await press(line, 'Confirm Payroll');
      await press(line, 'Confirm');
      return worked;
    };

    it('pays a month that is over under its own name, and then what is open', async () => {
      itIs(1, 21);
      const { line } = await open('labour');
      itIs(2, 1);
      await mark(line, 'Kijani Apartments');
      expect(await pay(line)).toMatch(/Period: 2027-01 .* 18 Payslips/);
      expect(await pay(line)).toMatch(/Period: 2027-02 .* 4 Payslips/);
      await mark(line, 'Tumaini Offices');
      expect(await pay(line)).toMatch(/Period: 2027-02 .* 2 Payslips/);

      // Paid too early: what is still open of that month is not called the next one's.
      itIs(2, 27);
      await mark(line, 'Tumaini Offices');
      itIs(2, 28);
      await mark(line, 'Tumaini Offices');
      itIs(3, 1);
      await mark(line, 'Tumaini Offices');
      expect(await pay(line)).toMatch(/Period: 2027-02 .* 2 Payslips Beatrice Wanza 2 days/);
    });

    it('never takes more off than somebody earned, nor twice in a month', async () => {
      itIs(1, 1);
      const { line } = await open('labour');
      const taps = ['Present', 'Absent', 'Late'].map(now => `Beatrice Wanza, ${now}`);
      await mark(line, 'Tumaini Offices', ...taps);
      expect(await pay(line)).toMatch(/Beatrice Wanza 0\.5 days · Gross KSh 274 KSh 0/);
      await mark(line, 'Tumaini Offices', 'Beatrice Wanza, Half Day');
      // NSSF 33, SHIF 300 and housing 8 of 548.
      expect(await pay(line)).toMatch(/Beatrice Wanza 0\.5 days · Gross KSh 274 KSh 207/);
    });
  });

  it('pays only what the person who confirms has seen', async () => {
    const { line } = await open('labour-run-payroll');
    await press(line, 'Compute Payroll');
    await labourRunPayroll({ period });
    await press(line, 'Confirm Payroll');
    await press(line, 'Confirm');
    expect(shown()).toContain('worked out again');
    await press(line, 'OK');
    await press(line, 'Compute Payroll');
    await press(line, 'Confirm Payroll');
    await press(line, 'Confirm');
    screen.getByText(`${period} · confirmed`);
  });

  it('agrees to the shilling on payslips, summary and statutory lines', async () => {
    await open('labour');
    const { run, payslips = [] } = await labourPayroll();
    const funds = await labourStatutory();
    const slips = await Promise.all(payslips.map(({ id }) => labourPayslip({ id })));
    const total = (...fields: string[]) =>
      sum(fields, field => sum(slips, ({ payslip }) => Number(payslip[field as 'shif'])));
    expect(run).toMatchObject({
      total_gross: total('gross_pay'),
      total_net: total('gross_pay') - total('nssf_employee', 'shif', 'paye', 'housing_employee'),
      total_employer_cost: total('gross_pay', 'nssf_employer', 'housing_employer'),
    });
    expect(funds).toMatchObject({
      nssf_total: total('nssf_employee', 'nssf_employer'),
      shif_total: total('shif'),
      paye_total: total('paye'),
      housing_total: total('housing_employee', 'housing_employer'),
    });
    expect(run?.total_statutory).toBe((run?.total_employer_cost ?? 0) - (run?.total_net ?? 0));
  });
});

it('takes a payment off what the client owes, and never more than that', async () => {
  const id = 13;
  const { line } = await open('labour-invoice-detail', { params: { id } });
  const { total_owed } = await labourArrears();
  const { balance } = (await labourInvoice({ id })).invoice;
  await press(line, 'Record Payment');
  await type(line, 'Amount (KSh) *', String(balance * 10));
  await press(line, 'Record Payment');
  expect(shown()).toContain('This invoice has a balance of');
  await press(line, 'OK');
  await type(line, 'Amount (KSh) *', '1,500.50');
  await press(line, 'Record Payment');
  expect((await labourInvoice({ id })).invoice.balance).toBe(balance - 1500.5);
  expect((await labourArrears()).total_owed).toBe(total_owed - 1500.5);
});

describe('a worker', () => {
  const [PETER, JOHN] = [1, 19];

  it('can be called by a supervisor, who does not learn what they are paid', async () => {
    const { line } = await open('labour-guard-detail', { params: { id: PETER }, person: 2 });
    expect(shown()).toMatch(/Phone 0711 300 101/);
    expect(shown()).not.toMatch(/Gross|KSh|Edit|End deployment/);
    expect((await labourWorkers({}))[0]).not.toHaveProperty('monthly_gross');
    await open('labour', { line, person: 2 });
    expect(shown()).not.toContain('KSh');
  });

  it('who is deployed is not offered for a second site', async () => {
    const { line } = await open('labour-deploy-guard');
    await press(line, 'John Simiyu (security)');
    await press(line, 'Mwangaza School — Mwangaza Trust');
    await press(line, 'Deploy');
    expect(shown()).not.toContain('Gap');
    await open('labour-deploy-guard', { line });
    screen.getByText('No undeployed workers available');
    const again = { worker_id: JOHN, site_id: 1, shift: 'day', start_date: today() } as const;
    await expect(labourDeploy(again)).rejects.toThrow('already deployed at Mwangaza School');
  });

  it('who leaves a site is free for another', async () => {
    const { line } = await open('labour-guard-detail', { params: { id: PETER } });
    await press(line, 'End deployment');
    await press(line, 'End deployment');
    await open('labour-deploy-guard', { line });
    screen.getByText('Peter Wafula (security)');
  });

  it('leaves the site with the status, and keeps the rest of the record', async () => {
    const { line } = await open('labour-edit-guard', { params: { id: PETER } });
    const before = (await labourWorkers({})).find(({ id }) => id === PETER);
    await press(line, 'Relief');
    await press(line, 'Save');
    const after = (await labourWorkers({})).find(({ id }) => id === PETER);
    expect(after).toEqual({ ...before, status: 'relief', current_site: undefined });
  });
});

it.each([
  [{ Guards: '', Cleaners: '' }, 'At least one guard or cleaner required'],
  [{ Guards: '2', Cleaners: '1' }, 'Cleaner rate required when cleaners are deployed'],
  [{ Guards: '2', 'Guard Rate (KSh)': '0' }, 'Guard rate is required'],
])('never saves a site with %j', async (typed, message) => {
  const { line } = await open('labour-add-site');
  const entry = {
    'Site Name': 'Depot',
    'Client Company': 'Tumaini Holdings',
    Address: 'Athi River',
    'Guard Rate (KSh)': '40,000',
    ...typed,
  };
  for (const [label, text] of Object.entries(entry)) await type(line, label, text);
  await press(line, 'Save Site');
  screen.getByText(message);
  expect(line.to('/labour/site/create')).toEqual([]);
});
