/*
 * Plays whole stories of the field service screens: a job from the call to the payment, what a
 * technician may see, and the owner's sums and settings. Each test opens a screen first and keeps
 * the line it gets, then opens further screens on that same line, so that what one screen saved
 * shows on the next. Results are checked in three ways: by the text on the screen, by the bodies
 * the line recorded for a path, and by calling the typed calls directly. The money helper ties
 * these together by comparing the same sums from several calls.
 */
import { screen } from '@testing-library/react-native';
import type { TestLine } from '../../testing/line';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { fieldCustomers, type JobState } from './calls';
import { fieldJob, fieldJobs, fieldJobsToday, fieldOwed } from './jobs/calls';
import {
  fieldArrears,
  fieldDashboard,
  fieldInvoices,
  fieldMoney,
  fieldPartsStock,
  fieldProfit,
  fieldReconciliation,
  fieldRevenue,
} from './money/calls';
import { fieldConfig, fieldConfigSave, fieldPerformance } from './office/calls';
import { screens } from './screens';

walk('fieldservice', screens);

/**
 * Gives back the line, to be passed in again for the next screen of the same story. The person is
 * the id of whoever is signed in; technician 4 is used below for the views with fewer rights.
 */
const open = async (key: string, line?: TestLine, params = {}, person?: number) =>
  (await openScreen('fieldservice', screens, key, { line, params, person })).line;

/**
 * Takes the first job of the answer, so it counts on the list being sorted with the latest first.
 * It throws when there is none, which stops a test at once instead of letting it go on with an
 * undefined id.
 */
const newest = async (state?: JobState) => {
  const job = (await fieldJobs(state ? { state } : {})).jobs[0];
  if (!job) throw new Error(`No job is ${state}`);
  return job;
};
/**
 * A name that is not in stock reads as 0 and not as a failure, so the tests compare a count before
 * with a count after.
 */
const left = async (name: string) =>
  (await fieldPartsStock()).items.find(item => item.name === name)?.quantity ?? 0;
/**
 * The comma in <T,> is needed in a .tsx file, where a bare <T> would be read as a JSX tag.
 */
const total = <T,>(list: readonly T[], of: (one: T) => number) =>
  list.reduce((sum, one) => sum + of(one), 0);

/** What came in today and what is owed, once every screen agrees on it. */
const money = async () => {
  // The same two sums are fetched from the day's jobs, the owed list, the money screen's call and
  // the dashboard. A test can call this before and after a step, and any call that disagrees with
  // the others fails it there.
  const [today, owed, collected] = [await fieldJobsToday(), await fieldOwed(), await fieldMoney()];
  const { today: home } = await fieldDashboard();
  expect([home.collected, today.collected]).toEqual([collected.collected, collected.collected]);
  // Sums of fractions are compared with toBeCloseTo, as adding floating point amounts can leave a
  // tiny remainder. By default it accepts a difference below 0.005.
  expect(collected.cash + collected.mpesa).toBeCloseTo(collected.collected);
  expect(total(collected.by_tech, one => one.collected)).toBeCloseTo(collected.collected);
  expect([home.owed, collected.owed]).toEqual([owed.total, owed.total]);
  expect(total(owed.jobs, job => job.actual_amount)).toBeCloseTo(owed.total);
  const { customers } = await fieldCustomers({});
  // Debt is counted a second way here, by customer instead of by job, so a job missing from its
  // customer's total_owed would show.
  expect(total(customers, one => one.total_owed)).toBeCloseTo(owed.total);
  // Only these two sums are returned, so a test can spread the earlier result and change the one
  // that should have moved.
  return { collected: collected.collected, owed: owed.total };
};

describe('a job', () => {
  it('goes from the call to the payment, at the price that was shown', async () => {
    const line = await open('RecordJob');
    // The sums and the stock are read before anything is saved, since all later checks are
    // differences from them.
    const before = await money();
    const breakers = await left('Circuit breaker');
    // What is missing is asked for one thing at a time: first the customer, then the service. Each
    // message has to be closed with OK before the form can be used again.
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
    // The address was never typed; it came with the choice of Grace Njeri. The client_ref is not
    // entered by anybody either, and its fs- start is the prefix given to fieldJobRecord.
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

    // The price goes up to 4,000 after the job was recorded at 3,000. The job must keep the price
    // that was shown, which the sum of 4,200 further down proves.
    await open('ServicesAndPrices', line);
    await press(line, 'Electrical fault');
    await type(line, 'Price (KSh)', '4,000');
    await press(line, 'Save Service');

    await open('Dispatch', line);
    await type(line, 'Search a job', reference);
    await press(line, 'Kevin Mutua');
    screen.getByText('Dispatched to Kevin Mutua');
    // The job's id went into the path, so the body holds the technician alone.
    expect(line.to(`/fieldservice/job/${id}/dispatch`)).toEqual([{ technician_id: 4 }]);

    // The job is now worked on by technician 4, the one it was just dispatched to.
    await open('JobCard', line, { jobId: id }, 4);
    await press(line, 'Start');
    await type(line, 'Part name', 'Circuit breaker');
    await type(line, 'Cost', '450.50');
    await type(line, 'Sell', '1,200');
    await press(line, '+');
    // The margin is the selling price less the cost: 1,200 - 450.50 = 749.50.
    expect(shown()).toContain('Parts margin: KSh 749.50');
    await press(line, 'Complete');
    screen.getByText(`Complete ${reference} for Grace Njeri?`);
    // The first press only asks and this one answers, as the button in the question is called
    // Complete too.
    await press(line, 'Complete');
    await open('JobCard', line, { jobId: id });
    expect(await left('Circuit breaker')).toBe(breakers - 1);
    // Completing the job makes it owed: 3,000 for the service and 1,200 for the part give 4,200.
    // Collected must not move yet.
    expect(await money()).toEqual({ ...before, owed: before.owed + 4200 });

    await press(line, 'Paid M-Pesa');
    expect(line.to(`/fieldservice/job/${id}/pay`)).toEqual([
      { method: 'mpesa', client_ref: expect.stringMatching(/^pay-/) },
    ]);
    // Payment moves the 4,200 from owed to collected, so owed is back at what it was before the
    // job.
    expect(await money()).toEqual({ ...before, collected: before.collected + 4200 });
    // A paid job is closed: its card offers neither Void nor the form for parts.
    expect(screen.queryByText('Void')).toBeNull();
    expect(screen.queryByText('Part name')).toBeNull();
  });

  it('takes its parts out of the store once, and a void puts them back', async () => {
    const line = await open('Dashboard');
    const { id } = await newest('in_progress');
    const valves = await left('Ball valve');
    await open('JobCard', line, { jobId: id });
    await type(line, 'Part name', 'Ball valve');
    await type(line, 'Sell', '600');
    // While the line is deaf the request still arrives but its answer is not heard. The screen
    // reports trouble, closed with OK, and yet the valve has left the store exactly once.
    line.deaf = true;
    await press(line, '+');
    line.deaf = false;
    await press(line, 'OK');
    expect(await left('Ball valve')).toBe(valves - 1);
    await press(line, 'Void');
    // Cancelling the question must leave the stock as it is; only the confirmed void below puts
    // the valve back.
    await press(line, 'Cancel');
    expect(await left('Ball valve')).toBe(valves - 1);
    await press(line, 'Void');
    await press(line, 'Void');
    expect(await left('Ball valve')).toBe(valves);
    // The reason, "Voided by owner", is written by the card, and "by Wanjiku Kamau" after it is
    // the corrected_by of the same correction.
    expect(shown()).toMatch(/VOIDED.*Voided by owner by Wanjiku Kamau/);
    await money();
  });

  it('asks before it is paid without a part that is still typed', async () => {
    const line = await open('Dashboard');
    const { id: jobId } = await newest('done');
    await open('JobCard', line, { jobId });
    // Only the name is typed. That is enough to add the part later, because an empty cost or
    // selling price counts as 0.
    await type(line, 'Part name', 'Hose');
    await press(line, 'Paid Cash');
    screen.getByText(/"Hose" is still typed/);
    await press(line, 'Cancel');
    // Cancelling the question sends no payment at all.
    expect(line.to(`/fieldservice/job/${jobId}/pay`)).toEqual([]);
    await press(line, '+');
    // Once the part is added its name is no longer typed, so this press pays at once, without a
    // question.
    await press(line, 'Paid Cash');
    const { state, parts } = await fieldJob({ id: jobId });
    expect([state, parts.at(-1)?.name]).toEqual(['paid', 'Hose']);
  });

  it('for a customer who is known makes no second one', async () => {
    const line = await open('RecordJob');
    await press(line, '+ New Customer');
    // The phone is enough to bring up Kwetu Hotel as a known customer. Picking it sends
    // customer_id 2 in place of a new name.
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
    // What counts is the customer list afterwards: a search for Grace must still find one
    // customer, although her name and phone were typed as if she were new.
    expect((await fieldCustomers({ search: 'Grace' })).customers).toHaveLength(1);
  });

  it('goes to the address of the customer who was chosen last, unless another is typed', async () => {
    const line = await open('RecordJob');
    await press(line, 'Grace Njeri');
    await type(line, 'Site Address', 'Her shop, Kenyatta Avenue');
    // Opening the choice again does not yet touch the typed address. It is replaced only when
    // Peter Kiptoo is picked, whose own address then fills the field, and text typed after that
    // wins over it.
    await press(line, 'Change');
    screen.getByDisplayValue('Her shop, Kenyatta Avenue');
    await press(line, 'Peter Kiptoo');
    screen.getByDisplayValue('Milimani, plot 7');
    await type(line, 'Site Address', 'Plot 9');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toMatchObject([
      { customer_id: 3, site_address: 'Plot 9' },
    ]);
  });

  it('asks who is meant by the first name of somebody known', async () => {
    const line = await open('RecordJob');
    await press(line, '+ New Customer');
    await type(line, 'Name', 'Grace');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    // Going back from the question sends nothing, so the next press on Save Job has to ask again.
    // Only the answer "Somebody new" lets the bare name through as a new customer.
    await press(line, 'Back');
    expect(line.to('/fieldservice/job')).toEqual([]);
    await press(line, 'Save Job');
    await press(line, 'Somebody new');
    expect(line.to('/fieldservice/job')).toMatchObject([{ customer_name: 'Grace' }]);
  });

  it('says for whom it was, when nobody knows whether it arrived', async () => {
    const line = await open('Today');
    await press(line, 'Menu');
    await press(line, 'Record a Job');
    await press(line, 'Mary Achieng');
    await press(line, 'Pipe repair, KSh 2,500');
    // The job is sent but its answer is lost, so the app can not tell whether it was recorded.
    // After leaving the form and coming back, the note still has to name the customer.
    line.deaf = true;
    await press(line, 'Save Job');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Menu');
    await press(line, 'Job Board');
    await press(line, 'Menu');
    await press(line, 'Record a Job');
    screen.getByText(/^May have arrived: Mary Achieng/);
  });

  it('for a new customer never goes to the house of one who can not be shown again', async () => {
    const line = await open('Today');
    await press(line, 'Menu');
    await press(line, 'Record a Job');
    await press(line, 'Grace Njeri');
    await type(line, 'Site Address', 'Her shop, Kenyatta Avenue');
    await press(line, 'Menu');
    await press(line, 'Job Board');
    // From here the customer list can not be loaded, so on the way back the form knows that
    // somebody was chosen but can not show who. The address typed for Grace must not travel along
    // to Asha Omar.
    line.troubled = fieldCustomers.path;
    line.trouble = 'offline';
    await press(line, '← Back');
    await press(line, '+ New Customer');
    expect(screen.queryByDisplayValue('Grace Njeri')).toBeNull();
    await type(line, 'Name', 'Asha Omar');
    await press(line, 'Pipe repair, KSh 2,500');
    await press(line, 'Save Job');
    expect(line.to('/fieldservice/job')).toMatchObject([
      { customer_name: 'Asha Omar', site_address: '' },
    ]);
  });

  it('stays the same job for another customer, at another house', async () => {
    const line = await open('RecordJob');
    await press(line, 'Kwetu Hotel');
    await type(line, 'Site Address', 'Back door, key under the pot');
    await type(line, 'Description', 'The kitchen tap drips');
    await press(line, 'Urgent');
    await press(line, 'Change');
    // Switching to a new customer drops the address typed for the hotel, while the description and
    // the priority belong to the job and stay.
    await press(line, '+ New Customer');
    // The spaces around the name are typed on purpose: the recorded job below must have it without
    // them.
    await type(line, 'Name', ' Asha Omar ');
    await press(line, 'Pipe repair, KSh 2,500');
    line.deaf = true;
    await press(line, 'Save Job');
    line.deaf = false;
    await press(line, 'OK');
    // This is the second try after a lost answer. The first one did arrive, so total_jobs of 1 at
    // the end shows that both presses made one job.
    await press(line, 'Save Job');
    const { id } = await newest();
    expect(await fieldJob({ id })).toMatchObject({
      customer_name: 'Asha Omar',
      site_address: '',
      description: 'The kitchen tap drips',
      priority: 'urgent',
    });
    expect((await fieldCustomers({ search: 'Asha' })).customers).toMatchObject([{ total_jobs: 1 }]);
  });
});

it('shows a technician his own jobs until they are paid, and no totals', async () => {
  const line = await open('Money');
  const { collected } = await money();
  // These screens are refused to the technician as a whole, while the ones in the next list do
  // open for him but without sums.
  for (const key of ['Money', 'Profit', 'CommissionRules', 'Dispatch']) {
    await open(key, line, {}, 4);
    screen.getByText('This screen is not yours');
  }
  for (const key of [
    'Dashboard',
    'Today',
    'Owed',
    'Invoices',
    'Arrears',
    'PartsUsed',
    'PartsStock',
  ]) {
    await open(key, line, {}, 4);
    // The words "Could not" are in the pattern so that a screen that failed to load does not pass
    // just because it shows no totals.
    expect(shown()).not.toMatch(/Could not|Total|Collected|Paid KSh|Charged|days/);
  }
  await open('ServicesAndPrices', line, {}, 4);
  expect(shown()).toMatch(/Pipe repair.*KSh 2,500/);
  expect(screen.queryByText('+ Add')).toBeNull();
  await open('MyJobs', line, {}, 4);
  await press(line, 'Grace Njeri');
  // The technician may take the payment for his own job. It is worth 3,100, which then has to
  // appear in the day's collected sum.
  await press(line, 'Paid Cash');
  await open('Money', line);
  expect((await money()).collected).toBe(collected + 3100);
});

it('offers whoever opens an invoiced job to void it and to add parts, and no payment', async () => {
  const line = await open('Dashboard');
  const { id: jobId } = await newest('invoiced');
  // The question is cancelled each time, so the job is still invoiced when the second person opens
  // it.
  for (const person of [1, 4]) {
    await open('JobCard', line, { jobId }, person);
    expect(shown()).not.toContain('Paid');
    screen.getByText('Part name');
    await press(line, 'Void');
    await press(line, 'Cancel');
  }
});

describe('the owner', () => {
  it('reads the same sums everywhere', async () => {
    await open('Dashboard');
    await money();
    const { revenue, by_service, by_tech, by_customer } = await fieldRevenue();
    // Each of the three ways to split the revenue has to add up to the whole, so no sale may be
    // missing from one of them or counted twice.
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
    // All three age groups must hold some debt, otherwise the sum below could agree while a group
    // was never put to use.
    expect([aged_30, aged_60, aged_90].every(amount => amount > 0)).toBe(true);
    expect(aged_30 + aged_60 + aged_90).toBeCloseTo(arrears.total);
    for (const one of (await fieldReconciliation()).by_tech)
      expect(one.variance).toBeCloseTo(one.collected - one.expected);
  });

  it('changes one setting at a time, and reads what counts where none is set', async () => {
    const line = await open('Dashboard');
    // A rate of 12.5% is set directly, to have one that the screen can only show rounded, as 13%.
    await fieldConfigSave({ commission_rate: 0.125, default_payment_terms: 0, currency: '' });
    await open('CommissionRules', line);
    screen.getByText('Technicians earn 13% of each completed job');
    await press(line, 'Revenue (total job amount)');
    await press(line, 'Save Commission Rules');
    // Saving the basis alone must leave the rate at 0.125. Writing back the 13% on the screen
    // would turn it into 0.13.
    expect(await fieldConfig()).toMatchObject({ commission_rate: 0.125 });
    // A typed 0 counts as no rate at all, so the text falls back to 20% and 0.2 is what gets
    // saved.
    await type(line, 'Commission Rate (%)', '0');
    screen.getByText('Technicians earn 20% of each completed job');
    await press(line, 'Save Commission Rules');
    await open('BusinessProfile', line);
    screen.getByDisplayValue('KES');
    screen.getByDisplayValue('7');
    await type(line, 'Default Payment Terms (days)', '14');
    await press(line, 'Save Profile');
    // The terms were the only thing changed on this screen, so the rate and the basis saved before
    // must have survived.
    expect(await fieldConfig()).toMatchObject({
      commission_rate: 0.2,
      commission_basis: 'revenue',
      default_payment_terms: 14,
      arrears_grace_days: 7,
    });
  });
});
