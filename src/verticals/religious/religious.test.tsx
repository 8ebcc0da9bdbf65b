/*
 * Drives the screens as a user would and then asks the server's calls whether the figures agree.
 * The tests press and type through a line, a test connection that can be made deaf, have its
 * answer held back, and be asked what was sent to a path. The helper given ties the reports
 * together: it is called before and after a gift, so each comparison also checks that the reports
 * match one another. Ids and names such as member 17 or "Building" belong to the test data.
 */
import { screen } from '@testing-library/react-native';
import { adoptTenant } from '../../api/device';
import { addDays, cents, sum, today } from '../../kit';
import { connect, hold, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, startApp, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  religiousBoard,
  religiousDashboard,
  religiousFundReport,
  religiousFundSummary,
  religiousFunds,
  religiousGift,
  religiousGifts,
  religiousIncome,
  religiousMatch,
  religiousMember,
  religiousMembers,
  religiousMyBatches,
  religiousPledge,
  religiousPledges,
  religiousRate,
  religiousSettings,
} from './calls';
import { screens } from './screens';

walk('religious', screens);

/**
 * Hands back the line, so that a later call can open another screen on the same connection, or as
 * another person.
 */
const open = async (key: string, line?: TestLine, person?: number) =>
  (await openScreen('religious', screens, key, { line, person })).line;

/** What was given this year, after every report agreed on it. */
async function given() {
  const period = 'year' as const;
  const { contributions } = await religiousGifts({ period });
  // Voided gifts stay in the history but count as 0. The sums go through cents so that they can be
  // compared exactly, without the residue of adding fractions.
  const total = cents(sum(contributions, ({ amount, state }) => (state === 'voided' ? 0 : amount)));
  const { funds } = await religiousFunds();
  const reports = await Promise.all(funds.map(({ id }) => religiousFundReport({ id, period })));
  const { current } = await religiousIncome({ period });
  const totals = [
    (await religiousDashboard({ period })).period.total,
    (await religiousFundSummary({ period })).grand_total,
    (await religiousBoard({ period })).summary.total_contributions,
    current.total,
    cents(sum(current.by_fund, one => one.total)),
    cents(sum(current.by_method, one => one.total)),
    cents(sum(reports, ({ fund }) => fund.total)),
  ];
  // Compares with a list holding the same total in each place, so a failure shows by position
  // which report differs.
  expect(totals).toEqual(totals.map(() => total));
  return total;
}

it("gives a member's gift to one fund, once, and every report counts it", async () => {
  const line = await open('record-contribution');
  const before = await given();
  // An empty form complains about the member first and then the amount. It does not ask for a
  // fund, because the default one is already chosen.
  await press(line, 'Record contribution');
  screen.getByText('Select a member');
  await press(line, 'OK');
  await type(line, 'Search member...', '0712000717');
  await press(line, 'Faith Moraa');
  await press(line, 'Record contribution');
  screen.getByText('Enter a valid amount');
  await press(line, 'OK');
  await type(line, 'Amount (KSh) *', '1,250.50');
  await press(line, 'Building');
  // The first attempt is made while the line is deaf and ends in a notice to dismiss. The second
  // press repeats the same gift, and the total below may rise by 1,250.50 only once.
  line.deaf = true;
  await press(line, 'Record contribution');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Record contribution');
  screen.getByText('KSh 1,250.50 recorded for Faith Moraa');
  expect(await given()).toBe(cents(before + 1250.5));
  const { contributions } = await religiousMember({ id: 17 });
  // The gift just made is expected at the head of the member's list.
  expect(contributions[0]).toMatchObject({ fund_name: 'Building', amount: 1250.5 });
  // The next envelope is often of the same person, and never of the same amount.
  await press(line, 'Record contribution');
  // The complaint is about the amount and not the member, which proves that the member stayed and
  // the amount was cleared.
  screen.getByText('Enter a valid amount');
  await press(line, 'OK');
});

it('lets a counter count, and see no more than that', async () => {
  signIn(connect(), 'religious');
  // The starting total is read under the first sign-in, before the app is started afresh for the
  // counter.
  const before = await given();
  const line = connect();
  adoptTenant('religious');
  await startApp(line);
  // Spreading '1234' gives four single key presses, one for each digit of the PIN.
  for (const name of ['Shared phone: sign in with a PIN', 'Amina Hassan', ...'1234'])
    await press(line, name);
  const { batches } = await religiousMyBatches();
  expect(batches).toHaveLength(3);
  // queryAllByText returns an empty list when nothing matches, where getByText would throw.
  for (const name of ['Dashboard', 'Members', "Today's Contributions", 'Income Summary'])
    expect(screen.queryAllByText(name)).toEqual([]);

  await press(line, 'Count an offering');
  await type(line, 'KSh 50', '3');
  // A look at the earlier ones loses no count.
  await press(line, 'My Batches');
  await press(line, 'Count an offering');
  // The count survives leaving the screen and is offered again, rather than silently filled in.
  screen.getByText('Not finished: 50 × 3');
  await press(line, 'Go on with it');
  await type(line, 'Envelopes counted', '12');
  await press(line, 'Confirm batch');
  screen.getByText('Select a service');
  await press(line, 'OK');
  // Nor does a slip of the finger.
  await press(line, 'First service');
  // The later choice replaces the earlier one, which is why service 2 is expected in the request.
  await press(line, 'Second service');
  // Clearing the only count leaves nothing to record, so the batch is refused even though service
  // and envelopes are filled in.
  await type(line, 'KSh 50', '');
  await press(line, 'Confirm batch');
  screen.getByText('Count at least one denomination');
  await press(line, 'OK');
  await type(line, 'KSh 50', '3');
  await type(line, 'KSh 1000', '2');
  // As with the gift, the batch is sent once into a deaf line and then again. It must end up as
  // one batch: three before, four after.
  line.deaf = true;
  await press(line, 'Confirm batch');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Confirm batch');
  // 2 × 1,000 + 3 × 50 = 2,150. The 12 envelopes are a count and add no money.
  screen.getByText('Batch recorded: KSh 2,150');
  // The last request is the one looked at, since the failed attempt may have left one too. The
  // notes go out from the highest down, although the fifties were typed first.
  expect(line.to('/religious/batch').at(-1)).toMatchObject({
    service_id: 2,
    envelope_count: 12,
    lines: [
      { denomination: '1000', count: 2 },
      { denomination: '50', count: 3 },
    ],
  });
  const after = (await religiousMyBatches()).batches;
  expect(after).toHaveLength(4);
  expect(after[0]).toMatchObject({ cash_total: 2150, envelope_count: 12 });
  // Another person's own batches must not include the counter's.
  await open('my-batches', line, 1);
  expect(shown()).not.toContain('KSh 2,150');
  // The batch counts as giving in every report, with its cash total.
  expect(await given()).toBe(before + 2150);
});

it('counts nothing of one offering in the next, also when that was begun before the answer came', async () => {
  const line = await open('offering-batch');
  await press(line, 'First service');
  await type(line, 'KSh 500', '3');
  // Holds the answer back until answer() is called, so that the next offering can be started while
  // the first is still being saved.
  const answer = hold(line);
  await press(line, 'Confirm batch');
  await type(line, 'KSh 1000', '5');
  answer();
  await settle(line);
  // 5 × 1,000 = 5,000. Had the three 500 notes stayed in the form, it would read KSh 6,500; had
  // the late answer cleared it, the new count would be gone.
  screen.getByText('KSh 5,000');
});

it('matches an M-Pesa payment to whoever is searched for, once', async () => {
  const line = await open('mpesa-reconciliation');
  const { total_given } = await religiousMember({ id: 18 });
  await press(line, 'Match to member');
  await type(line, 'Search member...', 'mwangi');
  await press(line, 'James Mwangi');
  const [sent] = line.to('/religious/mpesa/match') as [Parameters<typeof religiousMatch>[0]];
  // Nobody picked a fund: the matcher filled in fund 2 by itself.
  expect(sent).toMatchObject({ member_id: 18, fund_id: 2 });
  screen.getByText('2 unmatched transactions');
  // The same payment is sent again for another member and must be refused. The check below then
  // shows that member 18 gained the 5,000 exactly once.
  await expect(religiousMatch({ ...sent, member_id: 1 })).rejects.toThrow('Already matched');
  expect((await religiousMember({ id: 18 })).total_given).toBe(cents(total_given + 5000));
});

it('follows a pledge until its gifts cover it', async () => {
  const line = await open('create-pledge');
  // Checks that the summary equals the sum of its pledges and that the rate report uses the same
  // figures, then returns what is outstanding. It is called after each step, so the reports have
  // to agree all the way.
  const agreed = async () => {
    const { pledges, summary } = await religiousPledges();
    const outstanding = cents(sum(pledges, one => one.outstanding));
    expect(summary.outstanding).toBe(outstanding);
    expect(await religiousRate()).toMatchObject({
      pledged: summary.total_pledged,
      collected: summary.total_collected,
    });
    return outstanding;
  };
  const before = await agreed();
  const lucy = { member_id: 5, fund_id: 4, amount: 10_000, frequency: 'monthly' as const };
  await religiousPledge({ ...lucy, start_date: today() });
  // Due today is not late.
  expect(await agreed()).toBe(before);
  await type(line, 'Search...', 'kariuki');
  await press(line, 'Simon Kariuki');
  await press(line, 'Missions');
  await type(line, 'Amount (KSh) *', '99000');
  // Starting a day earlier makes the first instalment overdue, in contrast to the pledge above
  // that starts today.
  await type(line, 'Start date', addDays(today(), -1));
  await press(line, 'Create pledge');
  const owed = (await agreed()) - before;
  expect(owed).toBeGreaterThan(90_000);
  // Paying all but half a shilling must leave exactly 0.50 outstanding, so nothing is rounded
  // away.
  await religiousGift({ member_id: 16, fund_id: 4, amount: owed - 0.5, method: 'cash' });
  expect(await agreed()).toBe(cents(before + 0.5));
  // This gift overshoots by 999.50. The total returns to where it began and no lower, so the
  // surplus of one pledge does not hide what others owe.
  await religiousGift({ member_id: 16, fund_id: 4, amount: 1000, method: 'cash' });
  expect(await agreed()).toBe(before);
});

it('asks for a monthly pledge twelve times a year', async () => {
  await open('active-pledges');
  const before = (await religiousPledges()).summary.total_pledged;
  const monthly = { member_id: 16, fund_id: 4, amount: 1000, frequency: 'monthly' as const };
  // Starting 362 days ago gives twelve monthly due dates, the first day included, with the
  // thirteenth still to come: 12 × 1,000 = 12,000. Steps of 30 days would already reach a
  // thirteenth on day 360.
  await religiousPledge({ ...monthly, start_date: addDays(today(), -362) });
  expect((await religiousPledges()).summary.total_pledged).toBe(before + 12_000);
});

it('sends back the rules with the profile, and the profile with the rules', async () => {
  const line = await open('org-profile');
  await type(line, 'Organisation name', 'Neema Chapel');
  await press(line, 'Save');
  await open('rules', line);
  await type(line, 'Hour (0-23)', '0');
  await press(line, 'Save');
  // Two screens save parts of the same settings, so the name must survive the saving of the rules.
  // Hour 0 must be kept as a real value and not be taken for an empty one, and the reminder days,
  // which were not touched, must come back unchanged.
  expect((await religiousSettings()).settings).toMatchObject({
    organisation_name: 'Neema Chapel',
    day_rollover_hour: 0,
    pledge_reminder_days: 3,
  });
});

it('changes the member who was opened, and adds no second one', async () => {
  const line = await open('member-register');
  const { total } = await religiousMembers({});
  await press(line, 'Peter Kamau');
  await press(line, 'Edit');
  await type(line, 'Phone', '0733 000 111');
  await press(line, 'Save');
  // Matching against a list of one also proves that a single save was sent. It carries id 2, which
  // is what makes it a change and not a new member.
  expect(line.to('/religious/member')).toMatchObject([{ id: 2, phone: '0733 000 111' }]);
  expect((await religiousMembers({})).total).toBe(total);
});
