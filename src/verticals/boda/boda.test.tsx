/*
 * Runs the boda screens against a test line and checks both what they show and what they send.
 * Most tests open a screen with `open`, press and type as a user would, then read the requests
 * from `line.to` or ask the calls directly for the new state. A line passed on to a later `open`
 * keeps its records and its log of requests, so one test can move through several screens. A few
 * tests skip the screens and work on the records themselves. Amounts are compared with values read
 * earlier in the test where possible, and otherwise with fixed sums that rest on the sample
 * records.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openRecords } from '../../../backoffice/boda/records';
import { addDays, formatAmount, sum, today } from '../../kit';
import type { TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { bodaAging, bodaArrears, bodaEscalate } from './arrears/calls';
import { bodaAgreements } from './bikes/calls';
import { bodaCorrect, bodaDay, bodaRemit, bodaRemittances } from './collection/calls';
import { bodaBikeProfits, bodaExpenses, bodaProfit, bodaSaveExpense } from './money/calls';
import { bodaExit, bodaRiders, bodaSaveRider, bodaSettlement } from './riders/calls';
import { screens } from './screens';
import { bodaStandaloneGuarantors } from './standalone/calls';

walk('boda', screens);

/**
 * The key is the rest of the screen's name: "-remit" opens "boda-remit", and an empty key opens
 * "boda".
 */
const open = (key: string, options = {}) => openScreen('boda', screens, `boda${key}`, options);

/** The shillings that the screen shows after a label. */
function figure(label: string) {
  // Takes the first match, with or without "KSh", so "KSh 4,850" gives 4850 and "KSh -850" gives
  // -850. The label goes into the pattern as it is, so brackets or dots in it would act as pattern
  // signs.
  const [, digits] = new RegExp(`${label} (?:KSh )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  // Throws rather than returning NaN, so that a label that has gone from the screen is reported
  // along with the text that was there.
  if (!digits) throw new Error(`No amount after "${label}" in: ${shown()}`);
  return Number(digits.replace(/,/g, ''));
}

/**
 * Gives undefined for a rider who is not among the arrears, which the tests below read as owing
 * nothing.
 */
const debtor = async (name: string) =>
  (await bodaArrears()).riders?.find(rider => rider.name === name);

/** Takes a rider out of the fleet, without a look at his bike. */
const leave = (rider_id: number, write_off_amount = 0) =>
  bodaExit({
    rider_id,
    exit_reason: 'voluntary',
    write_off_amount,
    write_off_reason: '',
    bike_checklist: {
      mirrors: '',
      helmet_jacket: '',
      tyre_condition: '',
      tool_kit: '',
      scratches_noted: '',
      fuel_level: '',
    },
  });

describe('a remittance', () => {
  it('is on the board of the day, and says what is short', async () => {
    const { line } = await open('-remit');
    const before = await bodaDay();
    await press(line, /Peter Otieno/);
    // More than the 500 due that day, so the screen must remark on it before anything is sent.
    await type(line, 'Amount (KSh)', '1,200');
    screen.getByText('More than is due today');
    await type(line, 'Amount (KSh)', 'KSh 350.50');
    // 500 due less 350.50 leaves 149.50; the "KSh" typed in front must not spoil the reading.
    expect(figure('Short after this')).toBe(149.5);
    await press(line, 'M-Pesa');
    await press(line, 'Record remittance');
    expect(line.to('/boda/remit')).toEqual([
      { rider_id: 3, amount: 350.5, method: 'mpesa', notes: '' },
    ]);
    screen.getByText('Peter Otieno · KSh 350.50 · M-Pesa');
    screen.getByText('KSh 350.50 in so far · KSh 149.50 short today');
    const after = await bodaDay();
    // The amount is less than what was due, so the day's takings rise and its shortfall drops by
    // the same 350.50.
    expect(after.total_collected).toBe(before.total_collected + 350.5);
    expect(after.total_shortfall).toBe(before.total_shortfall - 350.5);
  });

  it('is booked once when its answer is lost', async () => {
    const { line } = await open('-remit');
    await press(line, /Peter Otieno/);
    await type(line, 'Amount (KSh)', '500');
    // From here the request is carried out, but its answer does not arrive.
    line.deaf = true;
    await press(line, 'Record remittance');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Record remittance');
    await press(line, 'Not yet');
    // The first 500 has been counted, so the same 500 in the field is now more than is due, and
    // the log must still hold one request.
    screen.getByText('More than is due today');
    expect(line.to('/boda/remit')).toHaveLength(1);
  });

  it('is recorded, and nobody is said to be done, when the server says no more than yes', async () => {
    const { line } = await open('-remit');
    line.trouble = 'empty';
    // Limits the trouble to this one call; the lists that the screen needs are still answered in
    // full.
    line.troubled = bodaRemit.path;
    await press(line, /Peter Otieno/);
    await type(line, 'Amount (KSh)', '50');
    await press(line, 'Record remittance');
    screen.getByText('Peter Otieno · KSh 50 · Cash');
    // Without figures in the answer the screen can't know what is left, so it may confirm the 50
    // but not claim that the day is settled.
    expect(shown()).not.toContain('Nothing more due');
  });

  // The entry "4.500" has three digits after the point, and is refused rather than taken for 4.5
  // or for 4,500.
  it.each(['', '0', '-50', '4.500', 'a lot'])('of "%s" is never sent', async amount => {
    const { line } = await open('-remit');
    await press(line, /Peter Otieno/);
    await type(line, 'Amount (KSh)', amount);
    await press(line, 'Record remittance');
    expect(line.to('/boda/remit')).toEqual([]);
  });

  it('with a nought too many is put right, and what stood there is told', async () => {
    const { line } = await open('-remit');
    await press(line, /Peter Otieno/);
    await type(line, 'Amount (KSh)', '5000');
    await press(line, 'Record remittance');
    // The 5,000 covers the day's 500 and the old debt of 300 as well, so he drops out of the
    // arrears.
    expect(await debtor('Peter Otieno')).toBeUndefined();
    await open('-correction', { line });
    await press(line, 'Peter Otieno, KSh 5,000');
    await type(line, 'Right amount (KSh)', '500');
    screen.getByText('KSh 4,500 less');
    // The spaces at both ends must be gone when the reason is shown again.
    await type(line, 'Reason', ' One nought too many ');
    await press(line, 'Save correction');
    screen.getByText('KSh 5,000 before · KSh 4,500 less · One nought too many');
    screen.getByText('Corrected');
    // Once 500 stands, it covers only that day, and the debt of 300 comes back together with its
    // stage.
    expect(await debtor('Peter Otieno')).toMatchObject({
      total_owed: 300,
      escalation_stage: 'reminder',
    });
  });
});

it('books an expense on its bike, also when the bikes can not be read again', async () => {
  const { line } = await open('-owner');
  await press(line, 'Menu');
  await press(line, 'Record expense');
  await press(line, 'Change');
  await press(line, 'KMFA 101B');
  await press(line, 'Garage');
  await type(line, 'Amount', '900');
  await press(line, 'Menu');
  await press(line, 'Profit & Loss');
  // Set after the form has been filled in and left, so that only the return to it meets a failing
  // load.
  line.troubled = bodaExpenses.path;
  line.trouble = 'offline';
  await press(line, '← Back');
  await press(line, 'Record Expense · KSh 900');
  // The bike and the amount chosen before the failure must still be in the request.
  expect(line.to(bodaSaveExpense.path)).toMatchObject([{ bike_id: 1, amount: 900 }]);
});

it('leaves a rider the bike that he was given since the list was read', async () => {
  const { line } = await open('-riders');
  // Saved behind the screen's back: the list on show still holds the old plate when the form is
  // opened from it.
  await bodaSaveRider({ rider_id: 1, name: 'Kevin Mutua', phone: '1', bike_plate: 'KMFE 980L' });
  await press(line, 'Kevin Mutua');
  await type(line, 'Phone *', '0711 222 333');
  await press(line, 'Save');
  // Only the phone was edited, so the form must not put back the plate it had read. The check
  // relies on rider 1 coming first in the list.
  expect((await bodaRiders()).riders[0]).toMatchObject({
    phone: '0711 222 333',
    bike_plate: 'KMFE 980L',
  });
});

it('never gives a new guarantor the ID number of the one before', async () => {
  const { line } = await open('-guarantors');
  // Asks anew at each call, so each check sees what is stored and not what the form shows.
  const known = async () =>
    (await bodaStandaloneGuarantors()).find(one => one.rider_name === 'Kevin Mutua');
  const { id_number } = (await known()) ?? {};
  await press(line, 'Kevin Mutua');
  await type(line, 'Guarantor phone *', '0700 300 499');
  await press(line, 'Save guarantor');
  // With the name unchanged it is the same guarantor, and the ID number stays through a change of
  // phone.
  expect(await known()).toMatchObject({ phone: '0700 300 499', id_number });
  await press(line, 'Kevin Mutua');
  await type(line, 'Guarantor name *', 'John Mutua');
  await press(line, 'Save guarantor');
  // Another name means another person, so the ID number and the relationship are emptied rather
  // than carried over.
  expect(await known()).toMatchObject({ name: 'John Mutua', id_number: '', relationship: '' });
});

it('shows one balance in the arrears, the statement and at the exit', async () => {
  const { line } = await open('-arrears');
  const owed = (await debtor('Samuel Njoroge'))?.total_owed ?? 0;
  // Guards the sums below, which need a debt that is well above nothing.
  expect(owed).toBeGreaterThan(2000);
  await press(line, /^Samuel Njoroge/);
  expect(line.to('/boda/rider/statement')).toMatchObject([{ rider_id: 4 }]);
  // The statement counts from the rider's side, so a debt of 4,850 appears there as a balance of
  // -4,850.
  screen.getAllByText(`Balance ${formatAmount(-owed)}`);
  expect(figure('Total paid') - figure('Total expected')).toBe(figure('Net'));

  await open('-exit', { line });
  await press(line, /^Samuel Njoroge/);
  await press(line, 'Terminated');
  await press(line, 'Work out the settlement');
  expect(figure('Owed in remittances')).toBe(owed);
  // The deposit is set against the debt first: 4,850 owed and 3,000 held leave 1,850, and writing
  // off 850 leaves 1,000.
  const left = owed - figure('Deposit held');
  expect(figure('He still owes')).toBe(left);
  // One shilling above the whole debt must already be refused.
  await type(line, 'Write off (KSh)', String(owed + 1));
  screen.getByText(/no more can be written off/);
  await type(line, 'Write off (KSh)', '850');
  expect(figure('He still owes')).toBe(left - 850);
  await type(line, 'Reason for the write-off', 'Long illness');
  await press(line, 'Confirm the exit');
  expect(line.to('/boda/rider/exit')).toMatchObject([
    { rider_id: 4, write_off_amount: 850, bike_checklist: { mirrors: '', scratches_noted: '' } },
  ]);
  screen.getByText('Samuel Njoroge has left the fleet');
  // Leaving takes away his bike but not his debt, so he stays among the arrears with the rest.
  expect(await debtor('Samuel Njoroge')).toMatchObject({
    total_owed: left - 850,
    bike_plate: '',
  });
});

describe('who leaves', () => {
  it('is out of the fleet, and seen to be, also where the answer is lost', async () => {
    const { line } = await open('-exit');
    // Pressed one after another, because each tap depends on what the one before has opened.
    for (const tap of [/^Dennis Wekesa/, 'Voluntary', 'Work out the settlement'])
      await press(line, tap);
    line.deaf = true;
    await press(line, 'Confirm the exit');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Confirm the exit');
    await press(line, 'Not yet');
    // The form is back at its first question and the rider is marked as exited, although no answer
    // ever said so; the log below shows that the exit was not sent twice.
    screen.getByText('Who leaves, and why?');
    screen.getByText('Exited');
    expect(line.to('/boda/rider/exit')).toHaveLength(1);
  });

  it('is clear once he has paid what was asked of him, on the same day too', async () => {
    const { line } = await open('-remit');
    await bodaRemit({ rider_id: 4, amount: 100, method: 'cash', notes: '' });
    // For this rider the next step is the repossession, which takes him out of the fleet.
    await bodaEscalate({ rider_id: 4, confirm: true });
    const day = await bodaDay();
    // He paid 100 of his 450 for the day, yet no shortfall remains, because a rider who is out is
    // asked for no more.
    expect(day.riders?.find(({ name }) => name === 'Samuel Njoroge')).toMatchObject({
      collected: 100,
      shortfall: 0,
    });
    await open('-remit', { line });
    await press(line, /^Samuel Njoroge/);
    // Read after the 100 was booked, so this is exactly what is still asked of him.
    await type(line, 'Amount (KSh)', String((await debtor('Samuel Njoroge'))?.total_owed));
    await press(line, 'Record remittance');
    expect(await debtor('Samuel Njoroge')).toBeUndefined();
  });

  it('pays for his fuel once', async () => {
    const { line } = await open('-exit');
    // With no deposit to set against the debt, only the arrears and the fuel make up the sum.
    await bodaSaveRider({ rider_id: 5, name: 'Dennis Wekesa', phone: '1', deposit_held: 0 });
    const { balance, fuel_balance } = await bodaSettlement({ rider_id: 5 });
    expect(fuel_balance).toBeGreaterThan(0);
    // The balance is negative for a debt and the fuel is a positive amount: -1,350 with 400 of
    // fuel makes -1,750, so he owes 1,750.
    const total = balance - fuel_balance;
    for (const tap of [/^Dennis Wekesa/, 'Voluntary', 'Work out the settlement'])
      await press(line, tap);
    expect(figure('He still owes')).toBe(-total);
    await press(line, 'Confirm the exit');
    expect((await debtor('Dennis Wekesa'))?.total_owed).toBe(-total);
    // Paying that sum must clear him. Had the exit charged the fuel a second time, some debt would
    // be left.
    await bodaRemit({ rider_id: 5, amount: -total, method: 'cash', notes: '' });
    expect(await debtor('Dennis Wekesa')).toBeUndefined();
  });
});

it('ages every debt, also that of today', async () => {
  const { line } = await open('-exit');
  const { balance, fuel_balance, deposit_held } = await bodaSettlement({ rider_id: 8 });
  // The deposit counts in his favour, hence the plus.
  const total = balance - fuel_balance + deposit_held;
  // The test proves something only if he leaves with a debt.
  expect(total).toBeLessThan(0);
  await leave(8);
  await open('-aging', { line });
  screen.getByText('Collins Ouma');
  const { buckets, fleet_total } = await bodaAging();
  // A debt that fell into no bucket would make the buckets add up to less than the fleet total.
  expect(sum(buckets, one => one.total_amount)).toBe(fleet_total);
});

it('takes fuel back from who pays just his target, so much a day and once', () => {
  // Works on a fresh set of records, without a screen or a line, so the advance can be dated in
  // the past.
  const { advances, riderOf, standing } = openRecords();
  advances.push({ id: 9, rider_id: 1, amount: 600, date: addDays(today(), -5) });
  const { ledger, owed, fuel_balance } = standing(riderOf(1));
  // At most 250 is taken in a day: 250, 250 and 100 make up the 600, and after that nothing more
  // is taken.
  expect(ledger.slice(-6).map(one => one.deducted)).toEqual([0, 250, 250, 100, 0, 0]);
  // He paid no more than his target, so what went to the fuel is missing from his remittances: the
  // fuel is at 0 and he owes 600 instead.
  expect([owed, fuel_balance]).toEqual([600, 0]);
});

it('counts for the bike only what its rider has paid', async () => {
  const { line } = await open('-hp-terms');
  const before = (await bodaAgreements()).agreements ?? [];
  // Leaves with 500 written off, which is money that nobody paid.
  await leave(4, 500);
  await open('-bikes', { line });
  await press(line, /^KMFD 742H/);
  await press(line, 'Stolen');
  await press(line, 'Save bike');
  const after = (await bodaAgreements()).agreements ?? [];
  // Neither the exit with its write-off nor the stolen bike may add to what counts as paid, though
  // the second agreement is now in default.
  expect(after.map(one => one.total_paid)).toEqual(before.map(one => one.total_paid));
  expect(after.map(one => one.status)).toEqual(['active', 'defaulted', 'active']);
});

it('counts a day for one bike, also when its rider is buying a second one', async () => {
  const { line } = await open('-hp-terms');
  // Adds up over the agreements, so a day counted for both bikes would show as a higher sum.
  const paid = async () => sum((await bodaAgreements()).agreements ?? [], one => one.total_paid);
  const before = await paid();
  // Puts him on the second bike first; the agreement is then offered under his name with that
  // plate.
  await bodaSaveRider({ rider_id: 1, name: 'Kevin Mutua', phone: '1', bike_plate: 'KMFE 980L' });
  await press(line, '+ New agreement');
  await press(line, 'Kevin Mutua, KMFE 980L');
  await type(line, 'Total price (KSh)', '100,000');
  await type(line, 'Daily instalment (KSh)', '250');
  await press(line, 'Save agreement');
  screen.getByText('Kevin Mutua is buying KMFE 980L');
  // The new agreement must not claim days that already count for the first one.
  expect(await paid()).toBe(before);
  const { remittances = [] } = await bodaRemittances();
  // Skips his first remittance in the list and takes the second; the defaults give an id of 0 if
  // there is none.
  const [, { id = 0 } = {}] = remittances.filter(one => one.rider_name === 'Kevin Mutua');
  await bodaCorrect({ remittance_id: id, new_amount: 0, reason: 'Slip' });
  // Cancelling one remittance takes off one instalment of 250, not one for each agreement.
  expect(await paid()).toBe(before - 250);
});

it('tells a rider what he owns of the bike that he has', async () => {
  const { line } = await open('-riders');
  await open('-my-day', { line, person: 4 });
  screen.getByText(/^You own \d/);
  await open('-riders', { line });
  // He now rides a bike other than the one he had, so his share in the former bike must not be
  // shown as a share in this one.
  await bodaSaveRider({ rider_id: 1, name: 'Kevin Mutua', phone: '1', bike_plate: 'KMFE 980L' });
  await open('-my-day', { line, person: 4 });
  expect(shown()).toMatch(/Your bike KMFE 980L/);
  expect(shown()).not.toContain('You own');
});

it('tells two riders of one name apart', async () => {
  const { line } = await open('-riders');
  // The id 0 adds a new rider, where another number changes the one who has it. The name is
  // already in the fleet, so only the phone number tells the two apart.
  await bodaSaveRider({ rider_id: 0, name: 'Brian Kimani', phone: '0799 888 777' });
  await open('-exit', { line });
  await type(line, 'Search a rider or plate', 'Brian');
  expect(shown()).toContain('0799 888 777');
});

it('tells who pays just his target that his fuel is still due', async () => {
  const { line } = await open('-correction');
  const { remittances = [] } = await bodaRemittances();
  const { id = 0 } = remittances.find(one => one.rider_name === 'Collins Ouma') ?? {};
  // Brings the remittance down to the bare daily target, with nothing in it towards the fuel.
  await bodaCorrect({ remittance_id: id, new_amount: 450, reason: 'Slip' });
  await open('-remit', { line });
  await press(line, /^Collins Ouma/);
  // The day asks for 450 plus 250 of fuel, 700 together, so 250 is still to come.
  expect(figure('Short after this')).toBe(250);
  await type(line, 'Amount (KSh)', '250');
  await press(line, 'Record remittance');
  screen.getByText('KSh 700 in so far · Nothing more due today');
  const { riders = [] } = await bodaDay();
  const collins = riders.find(({ name }) => name === 'Collins Ouma');
  expect(collins).toMatchObject({ target: 700, collected: 700, shortfall: 0 });
});

// The second value is the number of days between giving up one bike and getting the next.
it.each([
  ['a rider changes bikes', 0],
  ['his bike was in the yard at night', 1],
])('asks for the whole day when %s', (_, nights) => {
  const { rides, riderOf, standing } = openRecords();
  const samuel = riderOf(4);
  // Taken before the rides are changed, and compared with a fresh reckoning at the end.
  const { owed } = standing(samuel);
  const ride = rides.find(({ rider_id }) => rider_id === 4);
  const changed = addDays(today(), -4);
  if (ride) ride.to = changed;
  // With 0 the two rides share a day, which must not be charged twice; with 1 the new ride begins
  // the day after, and no day may drop out.
  rides.push({ bike_id: 10, rider_id: 4, from: addDays(changed, nights) });
  expect(standing(samuel).owed).toBe(owed);
});

describe('the ladder', () => {
  /** Opens the sheet of one rider. */
  const escalate = async (name: string, options = {}) => {
    const { line } = await open('-arrears', options);
    // The buttons all read the same, so the rider's is found by his place in the answer. This
    // holds only while the screen keeps that order and has one button for each rider; an unknown
    // name gives -1 and no button to press.
    const place = (await bodaArrears()).riders?.findIndex(rider => rider.name === name) ?? -1;
    fireEvent.press(screen.getAllByText('Escalate')[place]);
    await settle(line);
    return line;
  };
  // The log runs on over later screens on the same line, so it holds the steps in the order they
  // were sent.
  const sent = (line: TestLine) => line.to('/boda/escalate');

  it('goes up step by step, and tells the right people the right sum', async () => {
    const line = await escalate('Joseph Kiprop');
    await press(line, 'Send reminder');
    screen.getByText('Sent to Joseph Kiprop: Joseph Kiprop is KSh 200 behind. Please pay today.');
    await escalate('Joseph Kiprop', { line });
    await type(line, 'Notes', ' Pays on Friday ');
    await press(line, 'Log call made');
    screen.getByText('Advanced to Owner Calls Rider');
    await escalate('Joseph Kiprop', { line });
    // From this step on the message goes to the guarantor, while its text still names the rider
    // and his debt.
    screen.getByText('To: Ruth Kiprop (0700 300 406)');
    await press(line, 'Send guarantor notice');
    screen.getByText('Sent to Ruth Kiprop: Joseph Kiprop is KSh 200 behind. Please pay today.');
    const step = { rider_id: 6, confirm: true };
    // Notes belong to the step they were written for: they are trimmed, and must not turn up again
    // in the next request.
    expect(sent(line)).toEqual([step, { ...step, notes: 'Pays on Friday' }, step]);
  });

  it('sends no notice for a rider without a guarantor, until one is added', async () => {
    const line = await escalate('Dennis Wekesa');
    screen.getByText('No guarantor on file. Add one first.');
    await press(line, 'Send guarantor notice');
    // The button may be pressed, but without a guarantor no request leaves.
    expect(sent(line)).toEqual([]);
    await open('-guarantors', { line });
    await press(line, /^Dennis Wekesa/);
    await type(line, 'Guarantor name *', 'Naomi Wekesa');
    await type(line, 'Guarantor phone *', '0700 300 405');
    await press(line, 'Save guarantor');
    // The sheet is opened anew, so it reads the guarantor who has just been saved.
    await escalate('Dennis Wekesa', { line });
    await press(line, 'Send guarantor notice');
    screen.getByText(/^Sent to Naomi Wekesa: Dennis Wekesa is KSh 1,350 behind/);
  });

  it('never skips a step when an answer is lost', async () => {
    const line = await escalate('Peter Otieno');
    // The call is logged, but the screen does not hear of it.
    line.deaf = true;
    await press(line, 'Log call made');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Log call made');
    await press(line, 'Not yet');
    // One step further and not two: the second press was answered with a question, and nothing was
    // sent again.
    screen.getByText('Next step: Guarantor Notice');
    expect(sent(line)).toHaveLength(1);
  });

  it('takes the bike away only when the word is typed, and the rider out of the fleet', async () => {
    const line = await escalate('Samuel Njoroge');
    // Near misses: nothing at all, small letters, the last letter missing, and a space too many.
    // The word must match exactly.
    for (const word of ['', 'repossess', 'REPOSSES', 'REPOSSESS ']) {
      await type(line, 'Type REPOSSESS', word);
      await press(line, 'Record repossession');
    }
    expect(sent(line)).toEqual([]);
    await type(line, 'Type REPOSSESS', 'REPOSSESS');
    await press(line, 'Record repossession');
    screen.getByText('Advanced to Repossession');
    await open('-riders', { line });
    // The repossession also ends his time in the fleet: the plate is gone and he is marked as
    // exited, while his daily rate stays on record.
    expect(shown()).toContain('Samuel Njoroge No plate · KSh 450/day Exited');
    // His debt keeps him among the arrears, so his sheet can still be opened.
    await escalate('Samuel Njoroge', { line });
    screen.getByText('Repossession in progress');
  });
});

describe('editing', () => {
  it('a bike leaves its year and price as they are', async () => {
    const { line } = await open('-bikes');
    await press(line, /^KMFA 101B/);
    await type(line, 'Model', 'BM 150 X');
    await press(line, 'Save bike');
    const [saved] = line.to('/boda/bike/save');
    expect(saved).toMatchObject({ bike_id: 1, model: 'BM 150 X', status: 'earning' });
    // Searches the request as text, so a year or a price would be noticed at any depth. Sending
    // one that the form does not know could overwrite it.
    expect(JSON.stringify(saved)).not.toMatch(/year|price/);
    await open('-per-bike', { line });
    screen.getByText('Purchase: KSh 128,000');
  });

  it('a guarantor leaves the ID and the relationship as they are', async () => {
    const { line } = await open('-guarantors');
    await press(line, /^Kevin Mutua/);
    await type(line, 'Guarantor phone *', '0711 000 000');
    await press(line, 'Save guarantor');
    // Compared with `toEqual`, so an ID number or a relationship sent along with a value would
    // fail here.
    expect(line.to('/boda/rider/save')).toEqual([
      {
        rider_id: 1,
        name: 'Kevin Mutua',
        phone: '0700 200 301',
        guarantor_name: 'Ruth Mutua',
        guarantor_phone: '0711 000 000',
      },
    ]);
    screen.getByText('Ruth Mutua · 0711 000 000');
  });

  it('a rider never changes what he owed before', async () => {
    const { line } = await open('-riders');
    await press(line, /^Samuel Njoroge/);
    // Raised from 450 a day.
    await type(line, 'Daily Target (KSh)', '1,000');
    await press(line, 'Save');
    expect(line.to('/boda/rider/save')).toMatchObject([
      { rider_id: 4, daily_target: 1000, deposit_held: 3000 },
    ]);
    // The new target must not be applied to days gone by, which would raise the 4,850.
    expect((await debtor('Samuel Njoroge'))?.total_owed).toBe(4850);
  });
});

it('moves a bike from one rider to another', async () => {
  const { line } = await open('-handover');
  // The bike has to come back before it can be handed to someone else.
  await press(line, 'Back from a rider');
  await press(line, /^KMFA 101B/);
  await type(line, 'Tyre wear', '40');
  await press(line, 'Take the bike back');
  screen.getByText('KMFA 101B returned from Kevin Mutua · Checklist recorded');
  await press(line, 'To a rider');
  await press(line, /^KMFA 101B/);
  await press(line, /^Brian Kimani/);
  await press(line, 'Hand the bike out');
  screen.getByText('KMFA 101B assigned to Brian Kimani · Checklist recorded');
  const { riders = [] } = await bodaRiders();
  // Exactly one rider may hold the plate, so it must also be gone from the rider who gave the bike
  // back.
  expect(riders.filter(rider => rider.bike_plate === 'KMFA 101B').map(({ id }) => id)).toEqual([
    11,
  ]);
});

it('takes a bike back, also where its plate is written in another way with its rider', async () => {
  const { line } = await open('-handover');
  const { fetch } = global;
  // Wraps the `fetch` that is in place and changes one plate in the answers to lower case without
  // its space, as if it had been written by another hand.
  global.fetch = (async (...asked) => {
    const answer = await fetch(...asked);
    const text = async () =>
      (await answer.text()).replace(/"bike_plate":"KMFB 330D"/g, '"bike_plate":"kmfb330d"');
    return { ...answer, text };
  }) as typeof fetch;
  // Opened a second time, so that its lists come through the wrapped `fetch`.
  await open('-handover', { line });
  await press(line, 'Back from a rider');
  await press(line, /^KMFB 330D/);
  // Here the rider is picked by hand, which the test before did not need, where the plates were
  // written alike.
  await press(line, /^Peter Otieno/);
  await press(line, 'Take the bike back');
  screen.getByText('KMFB 330D returned from Peter Otieno · Checklist recorded');
});

it('sends a template with the name of its rider, and never with a gap', async () => {
  const { line } = await open('-message');
  await press(line, /^Arrears reminder/);
  await press(line, /^Peter Otieno/);
  await press(line, 'Send to 1 rider');
  // The name is filled in from the rider, but the balance is not, so sending must stop and name
  // the gap.
  screen.getByText('Write what belongs in the place of [Balance]');
  await press(line, 'OK');
  const text = 'Hello Peter Otieno, you are KSh [Balance] behind. Please pay today.';
  screen.getByDisplayValue(text);
  await type(line, 'Message', text.replace('[Balance]', '300'));
  await press(line, 'Send to 1 rider');
  screen.getByText('Sent to 1 rider');
  // One request in all: the attempt with the gap never went out.
  expect(line.to('/boda/message/send')).toMatchObject([
    { recipient_ids: [3], template_id: 1, body: text.replace('[Balance]', '300') },
  ]);
});

it('takes a service off the schedule once its repair is logged', async () => {
  const { line } = await open('-maintenance');
  expect(shown()).toContain('1 overdue');
  // The overdue service is sorted to the top, so the first button is the one for it.
  fireEvent.press(screen.getAllByText('Log service')[0]);
  await settle(line);
  // Only the cost is typed; the bike and the description come from the schedule.
  await type(line, 'Cost (KSh)', '2,800');
  await press(line, 'Log repair');
  expect(line.to('/boda/repair/save')).toMatchObject([
    { bike_id: 4, description: 'Full service', cost: 2800, who_pays: 'owner' },
  ]);
  // The form goes back by itself, since it was opened for a service, and the schedule no longer
  // counts it.
  expect(shown()).toContain('Maintenance schedule');
  // Small letters only: this covers the pill and the text of a row, but not the heading "Overdue".
  expect(shown()).not.toContain('overdue');
});

it('asks nothing of a rider who is excused', async () => {
  const { line } = await open('-absence');
  const before = await bodaDay();
  await press(line, /^Peter Otieno/);
  await press(line, 'Sick, Excused');
  await press(line, 'Record absence');
  screen.getByText('Excused — no arrears accrued');
  // His 500 is taken out of the day's target, rather than left in it as unpaid.
  expect((await bodaDay()).total_target).toBe((before.total_target ?? 0) - 500);
  await open('-remit', { line });
  await press(line, /^Peter Otieno/);
  screen.getByText('Target today');
  // Nothing is due from him, but he has paid nothing either, so the screen must not call it paid.
  expect(shown()).not.toContain('Paid in full');
});

// The warning starts above 20 days: 4,600 on top of 400 is 5,000, just 20 days at 250. Adding
// 4,600.50 makes 5,000.50, shown as 5,001, which needs a 21st day.
it.each([
  ['400', ''],
  ['4600', ''],
  ['4,600.50', 'Fuel balance KSh 5,001 will take 21 days to recover at KSh 250/day cap'],
])('an advance of "%s" on KSh 400 warns: "%s"', async (amount, warning) => {
  const { line } = await open('-fuel');
  await press(line, /^Dennis Wekesa/);
  await type(line, 'Amount (KSh)', amount);
  // No warning on the screen counts as an empty text, so one check serves both outcomes.
  expect(/Fuel balance .* cap/.exec(shown())?.[0] ?? '').toBe(warning);
});

it('takes an expense off what is left, and not off what was banked', async () => {
  const { line } = await open('-expense');
  const before = await bodaProfit({ period: 'month' });
  await press(line, 'Wages');
  await type(line, 'Amount', '100.50');
  // The button rounds 100.50 to 101, but the request must carry the exact amount. No bike was
  // chosen, so it is booked on the fleet with a `bike_id` of null.
  await press(line, 'Record Expense · KSh 101');
  expect(line.to('/boda/expense/save')).toMatchObject([
    { category: 'wages', amount: 100.5, bike_id: null, notes: '' },
  ]);
  // An expense lowers what is left for the owner by 100.50 and leaves the banked sum alone.
  expect(await bodaProfit({ period: 'month' })).toMatchObject({
    actually_banked: before.actually_banked,
    what_is_yours: before.what_is_yours - 100.5,
  });
  const { fleet_total_net } = await bodaBikeProfits({ period: 'month' });
  // The profit by bike must come to the same total, so an expense without a bike has to be counted
  // there too.
  expect(fleet_total_net).toBe(before.what_is_yours - 100.5);
});

it('shows a supervisor the expenses of today, and none of the week', async () => {
  const { line } = await open('-expense', { person: 2 });
  await press(line, 'SACCO');
  await type(line, 'Amount', '200');
  await press(line, 'Record Expense · KSh 200');
  // The new expense must stand directly under the heading, with no older one before it.
  expect(shown()).toMatch(/Recent expenses Sacco Fleet · [\w ]+ KSh 200/);
  expect(shown()).not.toContain('Loans Fleet');
});

it('shows a rider his own balance, and not who is behind', async () => {
  const { line } = await open('-my-day', { person: 3 });
  // With the 150 still to go, this makes up his 450 for the day.
  expect(figure('Handed in')).toBe(300);
  screen.getByText('KSh 150 still to go · Paid', { exact: false });
  // The empty key is the main boda screen. Each of these is refused to a rider, even when opened
  // directly by its name.
  for (const key of ['', '-correction', '-arrears', '-rider-statement']) {
    await open(key, { line, person: 3 });
    screen.getByText('This screen is not yours');
  }
});
