import { screen } from '@testing-library/react-native';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './app';
import { fieldCustomers, fieldPartsStock, type JobState } from './calls';
import { fieldContractState, fieldVisitJob, fieldVisitsDue } from './customers/calls';
import {
  fieldDispatch,
  fieldJob,
  fieldJobPart,
  fieldJobPayment,
  fieldJobRecord,
  fieldJobState,
  fieldJobs,
  fieldJobsToday,
  fieldMyJobs,
  fieldOwed,
} from './jobs/calls';
import {
  fieldArrears,
  fieldDashboard,
  fieldInvoices,
  fieldMoney,
  fieldProfit,
  fieldReconciliation,
  fieldRevenue,
} from './money/calls';
import { fieldConfig, fieldConfigSave, fieldPerformance } from './office/calls';

walk('fieldservice', screens);

const open = async (key: string, line?: TestLine, params = {}, person?: number) =>
  (await openScreen('fieldservice', screens, key, { line, params, person })).line;

const newest = async (state?: JobState) => {
  const job = (await fieldJobs(state ? { state } : {})).jobs[0];
  if (!job) throw new Error(`No job is ${state}`);
  return job;
};
const left = async (name: string) =>
  (await fieldPartsStock()).items.find(item => item.name === name)?.quantity ?? 0;
const total = <T,>(list: readonly T[], of: (one: T) => number) =>
  list.reduce((sum, one) => sum + of(one), 0);

/** What came in today and what is owed, once every screen agrees on it. */
const money = async () => {
  const [today, owed, collected] = [await fieldJobsToday(), await fieldOwed(), await fieldMoney()];
  const { today: home } = await fieldDashboard();
  expect([home.collected, today.collected]).toEqual([collected.collected, collected.collected]);
  expect(collected.cash + collected.mpesa).toBeCloseTo(collected.collected);
  expect(total(collected.by_tech, one => one.collected)).toBeCloseTo(collected.collected);
  expect([home.owed, collected.owed]).toEqual([owed.total, owed.total]);
  expect(total(owed.jobs, job => job.actual_amount)).toBeCloseTo(owed.total);
  const { customers } = await fieldCustomers({});
  expect(total(customers, one => one.total_owed)).toBeCloseTo(owed.total);
  return { collected: collected.collected, owed: owed.total };
};

describe('a job', () => {
  it('goes from the call to the payment, at the price that was shown', async () => {
    const line = await open('RecordJob');
    const before = await money();
    const breakers = await left('Circuit breaker');
    await press(line, 'Save Job');
    screen.getByText('Select or create a customer');
    await press(line, 'OK');
    await press(line, 'Grace Njeri');
    await press(line, 'Save Job');
    screen.getByText('Select a service');
    await press(line, 'OK');
    await press(line, 'Electrical fault, KSh 3,000');
    await type(line, 'Description', 'No light in the kitchen');
    await press(line, 'Urgent');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toEqual([
      {
        customer_id: 1,
        service_id: 2,
        site_address: 'Section 58, house 14',
        description: 'No light in the kitchen',
        priority: 'urgent',
        client_ref: expect.stringMatching(/^fs-\d+-/),
      },
    ]);
    screen.getByText("Today's Jobs");
    const { id, reference } = await newest();

    await open('ServicesAndPrices', line);
    await press(line, 'Electrical fault');
    await type(line, 'Price (KSh)', '4,000');
    await press(line, 'Save Service');

    await open('Dispatch', line);
    await type(line, 'Search a job', reference);
    await press(line, 'Kevin Mutua');
    screen.getByText('Dispatched to Kevin Mutua');
    expect(line.to(`/fieldservice/job/${id}/dispatch`)).toEqual([{ technician_id: 4 }]);

    await open('JobCard', line, { jobId: id }, 4);
    await press(line, 'Start');
    await type(line, 'Part name', 'break');
    await press(line, 'Circuit breaker');
    await type(line, 'Cost', '450.50');
    await type(line, 'Sell', '1,200');
    await press(line, 'Add part');
    expect(shown()).toContain('Parts margin: KSh 749.50');
    expect(await left('Circuit breaker')).toBe(breakers - 1);
    await press(line, 'Complete');
    await open('JobCard', line, { jobId: id });
    expect(await money()).toEqual({ ...before, owed: before.owed + 4200 });

    // An invoice is no end: it is paid like everything else.
    await press(line, 'Invoice');
    expect((await fieldInvoices()).invoices[0]).toMatchObject({ amount: 4200, state: 'sent' });
    await press(line, 'Paid M-Pesa');
    expect(await money()).toEqual({ ...before, collected: before.collected + 4200 });
    expect(screen.queryByText('Void')).toBeNull();
    expect(screen.queryByText('Add part')).toBeNull();
  });

  it('takes its parts out of the store once, and a void puts them back', async () => {
    const line = await open('Dashboard');
    const { id } = await newest('in_progress');
    const valves = await left('Ball valve');
    await open('JobCard', line, { jobId: id });
    await type(line, 'Part name', 'Ball valve');
    await type(line, 'Sell', '60');
    await press(line, 'Add part');
    screen.getByText('Sold below cost');
    await press(line, 'Cancel');
    await type(line, 'Sell', '600');
    line.deaf = true;
    await press(line, 'Add part');
    line.deaf = false;
    await press(line, 'OK');
    expect(await left('Ball valve')).toBe(valves - 1);
    await press(line, 'Void');
    await press(line, 'Cancel');
    expect(await left('Ball valve')).toBe(valves - 1);
    await press(line, 'Void');
    await press(line, 'Void');
    expect(await left('Ball valve')).toBe(valves);
    expect(shown()).toMatch(/VOIDED.*Voided by owner by Wanjiku Kamau/);
    await money();
  });

  it('gives back a part that was typed wrongly, and takes one from the store at its price', async () => {
    const line = await open('Dashboard');
    const { id, actual_amount } = await newest('in_progress');
    const valves = await left('Ball valve');
    await open('JobCard', line, { jobId: id });
    await type(line, 'Part name', 'ball valve');
    await type(line, 'Sell', '8,000');
    screen.getByText('From the store: costs KSh 350, sold for KSh 8,000');
    await press(line, 'Add part');
    await press(line, 'Take off');
    await press(line, 'Take off');
    expect(await newest('in_progress')).toMatchObject({ id, actual_amount });
    expect(await left('Ball valve')).toBe(valves);
    expect(shown()).toContain('ball valve taken off, KSh 8,000 by Wanjiku Kamau');
    await type(line, 'Part name', 'Ball valve');
    await press(line, 'Add part');
    expect((await fieldJob({ id })).parts).toMatchObject([{ cost_price: 350, sell_price: 700 }]);
  });

  it('takes no part from a store that has not loaded at a price of nothing', async () => {
    const line = await open('Dashboard');
    await fieldConfigSave({ require_parts_cost: false });
    const { id } = await newest('in_progress');
    line.troubled = fieldPartsStock.path;
    line.trouble = 'offline';
    await open('JobCard', line, { jobId: id });
    await type(line, 'Part name', 'Circuit breaker');
    await type(line, 'Sell', '900');
    await press(line, 'Add part');
    screen.getByText('The parts in store have not loaded: type both prices');
    await press(line, 'OK');
    await type(line, 'Cost', '450');
    await press(line, 'Add part');
    expect(line.to(`/fieldservice/job/${id}/parts`)).toMatchObject([
      { cost_price: 450, sell_price: 900 },
    ]);
  });

  it('is given to somebody else, unless a third person has it by now', async () => {
    const line = await open('Dashboard');
    const { id } = await newest('dispatched');
    await open('JobCard', line, { jobId: id });
    await press(line, 'Send somebody else');
    await press(line, 'Kevin Mutua');
    expect(shown()).toContain('Technician Kevin Mutua');
    await press(line, 'Send somebody else');
    await fieldDispatch({ id, technician_id: 2, instead_of: 4 });
    await press(line, 'Amina Hassan');
    screen.getByText('Brian Otieno has this job already');
  });

  it('has a wrong payment put right', async () => {
    const line = await open('Dashboard');
    const { id, actual_amount } = await newest('done');
    const before = await money();
    const { cash, mpesa } = await fieldMoney();
    await open('JobCard', line, { jobId: id });
    await press(line, 'Paid Cash');
    await press(line, 'It was paid by M-Pesa');
    expect(await fieldMoney()).toMatchObject({ cash, mpesa: mpesa + actual_amount });
    await press(line, 'It was not paid');
    await press(line, 'Not paid');
    expect(await money()).toEqual(before);
    screen.getByText('Paid Cash');
  });

  it('is not paid at an amount that changed since it was read', async () => {
    const line = await open('Dashboard');
    const { id, actual_amount } = await newest('done');
    const before = await money();
    await open('JobCard', line, { jobId: id });
    const part = { name: 'Tap', quantity: 1, cost_price: 300, sell_price: 500 };
    await fieldJobPart({ id, ...part });
    await press(line, 'Paid Cash');
    screen.getByText(`The amount is KSh ${(actual_amount + 500).toLocaleString('en-KE')} now`);
    await press(line, 'OK');
    await press(line, 'Paid Cash');
    expect((await money()).collected).toBe(before.collected + actual_amount + 500);
  });

  it('for a customer who is known makes no second one', async () => {
    const line = await open('RecordJob');
    await press(line, '+ New Customer');
    await type(line, 'Phone', '+254722410102');
    await press(line, 'Kwetu Hotel');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toMatchObject([{ customer_id: 2 }]);
  });

  it('for a customer who is typed in full makes no second one', async () => {
    const line = await open('RecordJob');
    await press(line, '+ New Customer');
    await type(line, 'Name', 'Grace Njeri');
    await type(line, 'Phone', '0722410101');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect((await fieldCustomers({ search: 'Grace' })).customers).toHaveLength(1);
  });

  it('goes where the caller said, also when their own address is known', async () => {
    const line = await open('RecordJob');
    await type(line, 'Site Address', 'Her shop, Kenyatta Avenue');
    await press(line, 'Grace Njeri');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toMatchObject([
      { customer_id: 1, site_address: 'Her shop, Kenyatta Avenue' },
    ]);
  });

  it('for a new customer says nothing of one who can not be shown again', async () => {
    const line = await open('Today');
    await press(line, 'Menu');
    await press(line, 'Record a Job');
    await press(line, 'Grace Njeri');
    await type(line, 'Description', 'Alarm code 4471');
    await press(line, 'Menu');
    await press(line, 'Job Board');
    line.troubled = fieldCustomers.path;
    line.trouble = 'offline';
    await press(line, '← Back');
    await press(line, '+ New Customer');
    await type(line, 'Name', 'Asha Omar');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toMatchObject([
      { customer_name: 'Asha Omar', description: '' },
    ]);
  });

  it('for a new customer never goes to the house of another', async () => {
    const line = await open('RecordJob');
    await press(line, 'Kwetu Hotel');
    await type(line, 'Site Address', 'Back door, key under the pot');
    await type(line, 'Description', 'Alarm code 4471');
    await press(line, 'Urgent');
    await press(line, 'Change');
    await press(line, '+ New Customer');
    await type(line, 'Name', ' Asha Omar ');
    await press(line, 'Pipe repair, KSh 2,500');
    line.deaf = true;
    await press(line, 'Save Job');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Save Job');
    expect(await newest()).toMatchObject({
      customer_name: 'Asha Omar',
      site_address: '',
      description: '',
      priority: 'normal',
    });
    expect((await fieldCustomers({ search: 'Asha' })).customers).toMatchObject([{ total_jobs: 1 }]);
  });
});

it('tells the invoices of two customers of one name apart', async () => {
  const line = await open('Today');
  const who = { customer_name: 'Fatuma Ali', customer_phone: '0799 888 777' };
  const job = { service_id: 1, site_address: '', description: '', priority: 'normal' } as const;
  await fieldJobRecord({ ...who, ...job });
  const [{ id = 0 } = {}] = (await fieldJobs({})).jobs;
  for (const state of ['in_progress', 'done', 'invoiced'] as const)
    await fieldJobState({ id, state });
  await open('Invoices', line);
  expect(shown()).toContain('0799 888 777');
});

describe('a contract', () => {
  it('that somebody has suspended sends nobody out', async () => {
    const line = await open('DueVisits');
    const { jobs } = await fieldJobs({});
    await fieldContractState({ id: 2, state: 'suspended' });
    await press(line, 'Make job');
    screen.getByText('School generator is suspended');
    expect((await fieldJobs({})).jobs).toHaveLength(jobs.length);
  });

  it('has each visit that fell due made into one job', async () => {
    const line = await open('DueVisits');
    const due = (await fieldVisitsDue()).visits;
    const { jobs } = await fieldJobs({});
    await press(line, 'Make job');
    expect((await fieldJobs({})).jobs).toHaveLength(jobs.length + 1);
    const after = (await fieldVisitsDue()).visits;
    expect(after).toHaveLength(due.length - 1);
    const made = due.find(({ id }) => !after.some(one => one.id === id));
    await expect(fieldVisitJob({ id: made?.id ?? 0 })).rejects.toThrow('was made for this visit');

    // Without its job it is due again.
    await press(line, 'Void');
    await press(line, 'Void');
    expect((await fieldVisitsDue()).visits).toHaveLength(due.length);
  });

  it('begins with a first visit', async () => {
    const line = await open('Contracts');
    const due = (await fieldVisitsDue()).visits.length;
    await press(line, 'New contract');
    await type(line, 'Name', 'Dairy boiler');
    await press(line, 'Rift Dairy');
    await press(line, 'Water heater service');
    await type(line, 'Amount for each visit (KSh)', '12,000');
    await press(line, 'quarterly');
    await type(line, 'First visit', '1/1/2026');
    await press(line, 'Save contract');
    expect(shown()).toContain('Dairy boiler Rift Dairy - quarterly KSh 12,000 Active');
    expect((await fieldVisitsDue()).visits).toHaveLength(due + 1);
    await press(line, 'Dairy boiler');
    await press(line, 'Suspend');
    expect((await fieldVisitsDue()).visits).toHaveLength(due);
    await press(line, 'Resume');
    expect((await fieldVisitsDue()).visits).toHaveLength(due + 1);
  });
});

it("shows a technician his own jobs and pay, and nobody else's", async () => {
  const line = await open('MyJobs', undefined, {}, 3);
  expect(line.to('/fieldservice/jobs/mine')).toHaveLength(1);
  for (const key of ['Profit', 'CommissionRules', 'Board']) {
    await open(key, line, {}, 3);
    screen.getByText('This screen is not yours');
  }
  const job = (await fieldMyJobs()).jobs.find(({ state }) => state === 'done');
  await open('JobCard', line, { jobId: job?.id }, 3);
  await press(line, 'Paid Cash');
  expect(shown()).toContain('Paid in cash');
  expect(screen.queryByText('It was not paid')).toBeNull();
  const going = (await fieldMyJobs()).jobs.find(({ state }) => state === 'dispatched');
  await open('JobCard', line, { jobId: going?.id }, 3);
  screen.getByText('Start');
  expect(screen.queryByText('Void')).toBeNull();
});

it('leaves the money of earlier days to whoever runs the business', async () => {
  const line = await open('Dashboard');
  const paid = (await fieldJobs({ state: 'paid' })).jobs;
  const invoiced = await newest('invoiced');
  await open('JobCard', line, { jobId: paid[0]?.id }, 2);
  screen.getByText('It was not paid');
  const old = paid.at(-1)?.id ?? 0;
  await open('JobCard', line, { jobId: old }, 2);
  expect(screen.queryByText('It was not paid')).toBeNull();
  await expect(fieldJobPayment({ id: old, method: 'none' })).rejects.toThrow('a manager');
  await open('JobCard', line, { jobId: invoiced.id }, 2);
  screen.getByText('Paid Cash');
  expect(screen.queryByText('Void')).toBeNull();
});

describe('the owner', () => {
  it('reads the same sums everywhere', async () => {
    await open('Dashboard');
    await money();
    const { revenue, by_service, by_tech, by_customer } = await fieldRevenue();
    for (const shares of [by_service, by_tech, by_customer])
      expect(total(shares, one => one.amount)).toBeCloseTo(revenue);
    const profit = await fieldProfit();
    const crew = (await fieldPerformance()).by_tech;
    expect(profit.sales).toBeCloseTo(revenue);
    expect(total(crew, one => one.commission)).toBeCloseTo(profit.commission);
    expect(profit.net).toBeCloseTo(revenue - profit.parts_cost - profit.commission);
    const invoices = await fieldInvoices();
    expect(invoices.total).toBeCloseTo(invoices.paid + invoices.outstanding);
    const { aged_30, aged_60, aged_90, ...arrears } = await fieldArrears();
    expect([aged_30, aged_60, aged_90].every(amount => amount > 0)).toBe(true);
    expect(aged_30 + aged_60 + aged_90).toBeCloseTo(arrears.total);
    for (const one of (await fieldReconciliation()).by_tech)
      expect(one.variance).toBeCloseTo(one.collected - one.expected);
  });

  it('may pay no commission, and changes one setting at a time', async () => {
    const line = await open('CommissionRules');
    await type(line, 'Commission Rate (%)', '0');
    screen.getByText('Technicians earn 0% of each completed job');
    await press(line, 'Save Commission Rules');
    expect((await fieldProfit()).commission).toBe(0);
    await open('BusinessProfile', line);
    await type(line, 'Default Payment Terms (days)', '14');
    await press(line, 'Save Profile');
    expect(await fieldConfig()).toMatchObject({
      commission_rate: 0,
      default_payment_terms: 14,
      arrears_grace_days: 7,
    });
  });

  it('receives more of a part that is low', async () => {
    const line = await open('PartsStock');
    const filters = await left('Oil filter');
    await press(line, 'Receive parts');
    await type(line, 'Part name', 'oil filter');
    await type(line, 'Pieces received', '12');
    await type(line, 'Unit cost (KSh)', '700');
    await press(line, 'Receive');
    expect((await fieldPartsStock()).items.filter(({ name }) => /oil/i.test(name))).toMatchObject([
      { quantity: filters + 12, unit_cost: 700, reorder_level: 5 },
    ]);
    const { id } = await newest();
    expect((await fieldJob({ id })).parts_cost).toBe(0);
  });
});
