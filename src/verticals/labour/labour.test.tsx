/*
 * Drives the labour screens by their visible labels, then checks the outcome in the requests kept
 * on `line` or by asking the labour calls again. A test that opens a second screen hands over the
 * same `line`, so that this screen meets what the first one sent. Direct labour calls come after
 * the first `open`, even where a test has no other use for that screen. Names, ids and counts,
 * such as worker 9 or 5 invoices, rest on the sample data.
 */
import { act, screen } from '@testing-library/react-native';
import { sum, today } from '../../kit';
import { leaveYesterday } from '../../kit/frame/day';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { labourHistory } from './attendance/calls';
import {
  labourArrears,
  labourInvoice,
  labourPayroll,
  labourPayslip,
  labourStatutory,
} from './money/calls';
import { labourSaveConfig } from './office/calls';
import { labourEditSite, labourSite, labourWorker } from './people/calls';
import { screens } from './screens';

walk('labour', screens);

/**
 * Pass the `line` of an earlier `open` to go on with the same data; `person` picks whose view is
 * shown, `params` the record.
 */
const open = (key: string, options = {}) => openScreen('labour', screens, key, options);
const period = today().slice(0, 7);

/** This morning the apartments, with three guards and a cleaner, have not sent their list yet. */
const marksOf = async (date: string) => {
  // Start and end are the same date, so this asks for one day. Sorting the finished texts keeps
  // the result independent of the order in which the records come back.
  const { records } = await labourHistory({ period_start: date, period_end: date });
  return records
    .filter(({ site_name }) => site_name === 'Kijani Apartments')
    .map(({ worker_name, status }) => `${worker_name} ${status}`)
    .sort();
};

// Each press moves a mark one step: present, absent, late, half_day. Simon is pressed once and
// stays absent, though the second round never touches him; Grace is pressed three times and ends
// at half_day. Exactly four marks at the end show that the second list did not add to the first.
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
  expect(await marksOf(today())).toEqual([
    'Grace Nduta half_day',
    'Joseph Lokwang present',
    'Patrick Omondi present',
    'Simon Ekai absent',
  ]);
});

// Both workers have the label 'Simon Ekai', so only `worker_id` tells them apart: 9 was there
// before and 23 is added here. Worker 9 has to stay present in both lists.
it('keeps the marks of two workers of one name apart', async () => {
  const { line } = await open('labour-add-guard');
  await type(line, 'Full Name *', 'Simon Ekai');
  await type(line, 'Monthly Gross (KSh) *', '24000');
  await press(line, 'Save Worker');
  await open('labour-deploy-guard', { line });
  await press(line, /^Simon Ekai/);
  await press(line, /^Kijani Apartments/);
  await press(line, 'Deploy');
  // `own` is the mark that the new worker has when the list opens, and so part of the label to
  // press. Round one moves 23 from present to absent; round two starts from that list and moves it
  // to late.
  for (const own of ['Present', 'Absent']) {
    await open('labour-mark-attendance', { line });
    await press(line, 'Kijani Apartments');
    // From the second list on, nobody can tell for sure whose mark is whose.
    expect(screen.queryAllByText('Two of them are called Simon Ekai')).toHaveLength(
      own === 'Absent' ? 1 : 0,
    );
    // The newer one is the last.
    await press(line, `Simon Ekai, ${own}`);
    await press(line, 'Submit Attendance');
  }
  const [first, second] = line.to('/labour/attendance/mark').map(({ entries }) => entries);
  expect(first).toContainEqual({ worker_id: 9, status: 'present' });
  expect(first).toContainEqual({ worker_id: 23, status: 'absent' });
  expect(second).toContainEqual({ worker_id: 9, status: 'present' });
  expect(second).toContainEqual({ worker_id: 23, status: 'late' });
});

it('starts from its own list where it can not be read what was sent before', async () => {
  const { line } = await open('labour-mark-attendance');
  await press(line, 'Kijani Apartments');
  await press(line, 'Simon Ekai, Present');
  await press(line, 'Submit Attendance');
  // Only the history request fails, so attendance can still be sent. The reopened site offers
  // 'Retry' but falls back on the list sent from here, in which Simon is absent.
  Object.assign(line, { trouble: 'error', troubled: '/labour/attendance/history' });
  await open('labour-mark-attendance', { line });
  await press(line, 'Kijani Apartments');
  screen.getByText('Retry');
  await press(line, 'Submit Attendance');
  line.trouble = undefined;
  expect(await marksOf(today())).toContain('Simon Ekai absent');
});

// The first list is submitted offline and has not arrived when the site is opened again. The
// second round touches only Grace, yet Simon has to stay absent: a start with everybody present
// would undo his mark.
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
  expect(await marksOf(today())).toContain('Simon Ekai absent');
});

describe('a site that is open at midnight', () => {
  // Makes the marks under today's clock, then moves it on by 86,400,000 ms, which is 24 hours, and
  // calls `leaveYesterday` for the change of day. The timers in `doNotFake` stay real, because a
  // faked `setTimeout` stands still until a test advances it. A caller that needs the old date
  // must read `today()` before calling this.
  const openOvernight = async (...pressed: string[]) => {
    const { line } = await open('labour-mark-attendance', { person: 3 });
    for (const label of ['Kijani Apartments', ...pressed]) await press(line, label);
    const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
    jest.useFakeTimers({ now: Date.now() + 86_400_000, doNotFake: [...doNotFake] });
    await act(async () => leaveYesterday());
    return line;
  };
  // Without this, the tests further down would go on a day ahead.
  afterEach(() => jest.useRealTimers());

  it('keeps a list that was begun, and sends it for its day', async () => {
    const date = today();
    const line = await openOvernight('Simon Ekai, Present');
    await press(line, 'Grace Nduta, Present');
    await press(line, 'Submit Attendance');
    screen.getByText('Attendance saved');
    expect(await marksOf(date)).toContain('Grace Nduta absent');
    expect(await marksOf(today())).toEqual([]);
  });

  it('begins the new day where nobody was marked yet', async () => {
    const date = today();
    const line = await openOvernight();
    // With no mark made, the site does not stay open over midnight and has to be chosen again; all
    // four workers then count for the new day.
    await press(line, 'Kijani Apartments');
    await press(line, 'Submit Attendance');
    expect(await marksOf(date)).toEqual([]);
    expect(await marksOf(today())).toHaveLength(4);
  });
});

it('bills a month once', async () => {
  const { line } = await open('labour-generate-invoices');
  await press(line, 'Generate Invoices');
  screen.getByText('5 invoice(s) generated');
  await open('labour-generate-invoices', { line });
  await press(line, 'Generate Invoices');
  screen.getByText('All invoices already generated for this period');
});

describe('payroll', () => {
  it('is confirmed once, by its month', async () => {
    const { line } = await open('labour-run-payroll');
    await press(line, 'Compute Payroll');
    await press(line, 'Confirm Payroll');
    screen.getByText(`Confirm the payroll of ${period}?`);
    await press(line, 'Confirm');
    screen.getByText(`${period} · confirmed`);

    // Computing a confirmed month again brings back the confirmed run, and the button to confirm
    // it has to be gone.
    await open('labour-run-payroll', { line });
    await press(line, 'Compute Payroll');
    screen.getByText('confirmed');
    expect(screen.queryByText('Confirm Payroll')).toBeNull();
  });

  it('agrees to the shilling on payslips, summary and statutory lines', async () => {
    await open('labour');
    const { run, payslips = [] } = await labourPayroll();
    const slips = await Promise.all(payslips.map(({ id }) => labourPayslip({ id })));
    const total = (...fields: string[]) =>
      sum(fields, field => sum(slips, ({ payslip }) => Number(payslip[field as 'shif'])));
    // Net is gross less the four employee deductions, while the employer's shares come on top of
    // gross. With a gross of 30,000, deductions of 3,000 and employer shares of 2,000, net is
    // 27,000 and employer cost 32,000.
    expect(run).toMatchObject({
      total_gross: total('gross_pay'),
      total_net: total('gross_pay') - total('nssf_employee', 'shif', 'paye', 'housing_employee'),
      total_employer_cost: total('gross_pay', 'nssf_employer', 'housing_employer'),
    });
    expect(await labourStatutory()).toMatchObject({
      nssf_total: total('nssf_employee', 'nssf_employer'),
      shif_total: total('shif'),
      paye_total: total('paye'),
      housing_total: total('housing_employee', 'housing_employer'),
    });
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
  // The comma only groups thousands and the cents count, so 1500.5 comes off both the invoice and
  // the total of all clients.
  await type(line, 'Amount (KSh) *', '1,500.50');
  await press(line, 'Record Payment');
  expect((await labourInvoice({ id })).invoice.balance).toBe(balance - 1500.5);
  expect((await labourArrears()).total_owed).toBe(total_owed - 1500.5);
});

it('tells an attendant what each client owes, and not what all of them do', async () => {
  await open('labour-arrears', { person: 3 });
  expect(shown()).toMatch(/Mwangaza Trust .*KSh/);
  expect(shown()).not.toMatch(/Total|90\+ days/);
});

describe('a worker', () => {
  const PETER = 1;

  it('can be called by a supervisor, who does not learn what they are paid', async () => {
    await open('labour-guard-detail', { params: { id: PETER }, person: 2 });
    expect(shown()).toMatch(/Phone 0711 300 101/);
    expect(shown()).not.toMatch(/Gross|KSh|Edit/);
  });

  it('who is deployed is not offered for a second site', async () => {
    const { line } = await open('labour-deploy-guard');
    await press(line, 'John Simiyu (security)');
    await press(line, 'Mwangaza School — Mwangaza Trust');
    await press(line, 'Deploy');
    await open('labour-deploy-guard', { line });
    screen.getByText('No undeployed workers available');
  });

  it('keeps the rest of the record when the status changes', async () => {
    const { line } = await open('labour-edit-guard', { params: { id: PETER } });
    // Read before the save, so that `toEqual` below fails if the form drops or alters any field
    // besides the status.
    const { worker } = await labourWorker({ id: PETER });
    await press(line, 'Relief');
    await press(line, 'Save');
    const [sent] = line.to('/labour/worker/update');
    expect(sent).toEqual({ ...worker, status: 'relief' });
  });
});

it('leaves a billing cycle that it does not know as it is', async () => {
  const { line } = await open('labour');
  const { site } = await labourSite({ id: 1 });
  const texts = Object.entries(site).map(([name, value]) => [name, String(value)]);
  await labourEditSite({ ...Object.fromEntries(texts), id: 1, billing_cycle: '' });
  await open('labour-edit-site', { line, params: { id: 1 } });
  await type(line, 'Guards', '5');
  await press(line, 'Save Changes');
  // `at(-1)` takes the form's own save, whatever went to that path before it.
  const sent = line.to('/labour/site/update').at(-1);
  expect(sent).toMatchObject({ billing_cycle: '', guard_count: '5' });
});

it('takes a rule of 0 as one that is not set', async () => {
  const { line } = await open('labour');
  // Each 0 has to come back as a default when the form is saved: 0 grace days, for instance, turn
  // into 14.
  await labourSaveConfig({ default_guard_rate: 0, payment_grace_days: 0, payroll_run_day: 0 });
  await open('labour-rules', { line });
  await press(line, 'Save Rules');
  expect(line.to('/config/save').at(-1)).toEqual({
    default_guard_rate: 40000,
    default_cleaner_rate: 30000,
    payment_grace_days: 14,
    payroll_run_day: 25,
  });
});

// `typed` is spread last into `entry`, so the third case replaces the rate of 40,000 by 0, which
// counts as no rate. The second case fails because no cleaner rate is typed.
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
