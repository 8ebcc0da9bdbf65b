/*
 * Plays through the cleaning app as its users would, from sign-in to billing. Screens are opened
 * on a test line, then pressed and typed into; the checks look at the text shown, at the requests
 * the line has recorded, and at what the calls answer afterwards. Those direct calls see the same
 * books as the screens, so a test can compare both. Handing one line on to the next screen keeps
 * what was done before.
 */
import { screen } from '@testing-library/react-native';
import { KindFrame } from '../../app/kindFrame';
import { addDays, money, spanFrom, today } from '../../kit';
import { connect, signIn, type TestLine } from '../../testing/line';
import { draw, openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  cleaningAging,
  cleaningArrears,
  cleaningCollectionRate,
  cleaningInvoicePreview,
  cleaningInvoices,
} from './money/calls';
import {
  cleaningClientSave,
  cleaningClients,
  cleaningContractSave,
  cleaningContracts,
  cleaningDashboard,
} from './office/calls';
import { screens } from './screens';
import { cleaningMyVisits, cleaningToday, cleaningUnassigned, cleaningVisit } from './visits/calls';

/**
 * Just enough of a vertical for the frame to draw; `load` hands over the app that is already
 * imported.
 */
const cleaning = { module: 'pelivox_cleaning', title: '', load: async () => ({ app }) };

walk('cleaning', screens);

/**
 * Gives back the line, so that a test can read its requests or open a second screen on the same
 * books.
 */
const open = async (key: string, line?: TestLine, params = {}) =>
  (await openScreen('cleaning', screens, key, { line, params })).line;

/**
 * Asks for the visit afresh at each call, so it shows what was really saved. The default lets a
 * test pass the id of a visit that the types say may be missing.
 */
const detail = async (visit_id = 0) => (await cleaningVisit({ visit_id })).visit;

it.each([
  ['supervisor', 2, 'Week Schedule'],
  ['crew leader', 3, 'My Sites Today'],
  ['accountant', 4, 'Arrears'],
])('the %s starts on a screen of their own menu', async (_, person, first) => {
  const line = connect();
  // The first call opens the books.
  signIn(line, 'cleaning');
  await cleaningToday();
  // The same line now speaks for another person, while the books opened above stay as they are.
  const me = signIn(line, 'cleaning', person);
  await draw(line, <KindFrame vertical={cleaning} me={me} onSignOut={() => {}} />);
  screen.getByRole('heading', { name: first });
  // The name is already on the screen as its heading, so the menu has to add exactly one more to
  // prove that it lists the screen.
  const places = screen.getAllByText(first).length;
  await press(line, 'Menu');
  expect(screen.getAllByText(first)).toHaveLength(places + 1);
  expect(screen.queryByText('Dashboard')).toBeNull();
});

it('the manager gets the menu of the owner, but for the staff', async () => {
  const line = connect();
  // Only the role is replaced here; the rest is the sign-in of the default person.
  const me = { ...signIn(line, 'cleaning'), role: 'manager' };
  await draw(line, <KindFrame vertical={cleaning} me={me} onSignOut={() => {}} />);
  screen.getByRole('heading', { name: 'Dashboard' });
  await press(line, 'Clients');
  screen.getByText('8 clients');
  await press(line, 'Menu');
  await press(line, 'Business');
  screen.getByText('Contract Rules');
  expect(screen.queryByText('Staff')).toBeNull();
});

it.each(['clients', 'services'])('a crew leader reads the %s without their prices', async key => {
  await openScreen('cleaning', screens, key, { line: connect(), person: 3 });
  // Shows that the list was really drawn; on an empty screen the check for prices would pass for
  // nothing.
  expect(shown()).toContain('Office Cleaning');
  expect(shown()).not.toContain('KSh');
});

it('what was written to one client goes to nobody else', async () => {
  const line = await open('messages');
  await press(line, '+ New');
  await type(line, 'Message *', 'You owe us KSh 28,500');
  await press(line, 'Tamu Bakers, 0722 000 406');
  // The text belongs to the client it was written for. After the switch to all clients the body is
  // empty and sending is refused. Back at the single client the message goes out without being
  // typed again.
  await press(line, 'All Active');
  await press(line, 'Send Message');
  screen.getByText('Required');
  screen.getByText('Message body is required.');
  await press(line, 'OK');
  await press(line, 'Single Client');
  await press(line, 'Tamu Bakers, 0722 000 406');
  await press(line, 'Send Message');
  screen.getByText('1 message(s) sent.');
  await press(line, '+ New');
  // This choice brings its own text, so the message to all is not refused for an empty body.
  await press(line, 'Schedule Change');
  await press(line, 'All Active');
  await press(line, 'Send Message');
  screen.getByText('8 message(s) sent.');
});

it('a reminder names to each client what they owe', async () => {
  const line = await open('messages');
  // Read from the books before sending, so the number of messages and the amounts are not fixed in
  // the test.
  const { arrears } = await cleaningArrears();
  await press(line, '+ New');
  await press(line, 'Arrears Only');
  await press(line, 'Payment Reminder');
  await press(line, 'Send Message');
  screen.getByText(`${arrears.length} message(s) sent.`);
  for (const { client_name, amount } of arrears)
    expect(shown()).toMatch(new RegExp(`Dear ${client_name}, .* ${money(amount)} for`));
});

describe('a visit', () => {
  it('is checked in, and only then out, with its notes', async () => {
    const line = await open('today-visits');
    const [first] = (await cleaningToday()).visits;
    await press(line, first?.client_name ?? '');
    expect(screen.queryByText('Check Out')).toBeNull();
    await type(line, 'Notes', 'Key at the gate');
    await press(line, 'Check In');
    // The notes travel with the check-in; no other button was pressed to save them.
    expect(await detail(first?.id)).toMatchObject({ notes: 'Key at the gate' });
    expect(screen.queryByText('Check In')).toBeNull();
    // One press more, as nothing seemed to happen, is no checking out.
    await press(line, 'Check Out');
    screen.getByText('Check out?');
    // The first press only asks. The request must not go out before the second one.
    expect(line.to('/cleaning/visit/checkout')).toEqual([]);
    await press(line, 'Check Out');
    screen.getByText('Visit completed.');
    screen.getByText('My Sites Today');
    expect((await detail(first?.id)).checkout_time).toBeTruthy();
    expect((await cleaningToday()).visits[0]?.status).toBe('done');
  });

  it('that was left open yesterday is closed from the week schedule', async () => {
    const line = await open('week-schedule');
    // Yesterday lies in the week before when today is the first day of a week. The dates are texts
    // with the year first, so comparing them as texts puts them in order.
    if (addDays(today(), -1) < spanFrom(today(), 'week')) await press(line, 'Previous week');
    await press(line, 'Little Stars Nursery');
    await press(line, 'Check Out');
    await press(line, 'Check Out');
    screen.getByText('Visit completed.');
    // Two presses, one to ask and one to confirm, make a single request.
    expect(line.to('/cleaning/visit/checkout')).toHaveLength(1);
    // The alert about the open visit has to go from the dashboard as well.
    expect((await cleaningDashboard()).alerts).not.toContainEqual({
      message: expect.stringContaining('nobody checked out'),
    });
  });

  it('that began before midnight is still on the list of its crew', async () => {
    const line = connect();
    await openScreen('cleaning', screens, 'my-sites', { line, person: 3 });
    await press(line, 'Little Stars Nursery');
    // The button to check out appears only on a visit that is checked in, so finding it shows that
    // the visit is still under way.
    screen.getByText('Check Out');
  });

  it('is given to one crew', async () => {
    const line = await open('assign-crew');
    // The client may stand on the screen more than once. Giving away one visit takes away one of
    // these places, not all.
    const before = screen.getAllByText('Grace Njeri').length;
    await press(line, 'Grace Njeri');
    await press(line, 'Team Beta (3 members)');
    screen.getByText('Crew assigned successfully.');
    expect(screen.queryAllByText('Grace Njeri')).toHaveLength(before - 1);
  });

  it('is seen by its leader, who has another crew, too', async () => {
    const line = await open('crews');
    await press(line, '+ Add Crew');
    await type(line, 'Crew Name *', 'Team Gamma');
    await type(line, 'Leader Name', 'Amina Hassan');
    await press(line, 'Save Crew');
    await open('assign-crew', line);
    // Read before the crew is given, as the visit then leaves the list of those that wait.
    const [waiting] = (await cleaningUnassigned()).visits;
    await press(line, 'Grace Njeri');
    await press(line, /^Team Gamma/);
    await openScreen('cleaning', screens, 'my-visits', { line, person: 3 });
    const day = new Date(waiting?.date ?? '');
    // The visit may fall into another month than today, so its own month is asked for. `getMonth`
    // counts from 0, hence the 1: January is 0 + 1.
    const month = { month: day.getMonth() + 1, year: day.getFullYear() };
    const clients = (await cleaningMyVisits(month)).visits.map(one => one.client_name);
    // One client comes from the new crew and the other from the crew the leader had before; both
    // have to be in the one list.
    expect(clients).toEqual(expect.arrayContaining(['Grace Njeri', 'Acacia Medical Centre']));
  });
});

describe('billing', () => {
  it('bills each client once a month, at the rate of the contract', async () => {
    const line = await open('generate-invoices');
    await press(line, 'Preview Invoices');
    // Only one client is still without an invoice for this month; the others have theirs already.
    screen.getByText('1 invoices to generate');
    screen.getByText('Upendo Fitness');
    await press(line, 'Generate 1 Invoices');
    const { invoices } = await cleaningInvoices({});
    const { clients } = await cleaningClients();
    // The period of the first invoice stands for the month just billed. Both lists below are
    // sorted, so only the pairs of name and amount matter, and a client billed twice would make
    // them differ.
    const month = invoices.filter(one => one.period === invoices[0]?.period);
    expect(month.map(one => [one.client_name, one.amount]).sort()).toEqual(
      clients.map(one => [one.name, one.monthly_rate]).sort(),
    );
    await open('generate-invoices', line);
    await press(line, 'Preview Invoices');
    // A second run for the same month finds nobody left to bill.
    screen.getByText('0 invoices to generate');
    await press(line, 'Next month');
    await press(line, 'Previous month');
    // Going to another month and back drops the old preview, so nothing can be generated from
    // figures that were not asked for again.
    expect(shown()).not.toContain('to generate');
  });

  it('takes a payment off what is owed, on every screen', async () => {
    const line = await open('arrears');
    const { arrears, total } = await cleaningArrears();
    const [most] = arrears;
    await press(line, most?.client_name ?? '');
    const owed = most?.amount ?? 0;
    screen.getByText(`Owes: ${money(owed)}`);
    // Ten times the debt leaves nine times too much: for 28,500 owed, 285,000 is typed and 256,500
    // is over.
    await type(line, 'Amount (KSh) *', String(owed * 10));
    screen.getByText(`${money(owed * 9)} more than is owed`);
    await type(line, 'Amount (KSh) *', '');
    await press(line, 'Record Payment');
    screen.getByText('Enter a valid amount.');
    await press(line, 'OK');
    // The comma is dropped and the cents are kept: the request below carries the number 1500.5.
    await type(line, 'Amount (KSh) *', '1,500.50');
    await press(line, 'Record Payment');
    const [year, month] = today().split('-').map(Number);
    // Exactly one request: the empty amount before it was stopped on the screen. Method, month and
    // year were not touched, so they show what the form starts with.
    expect(line.to('/cleaning/payment')).toEqual([
      {
        client_id: most?.client_id,
        amount: 1500.5,
        method: 'cash',
        reference: '',
        month,
        year,
      },
    ]);
    screen.getByText('Payment Receipts');
    expect(shown()).toContain(money(1500.5));

    // One payment has to lower the debt by the same sum in the arrears, the dashboard, the
    // collection rate and the ages of the debts.
    const outstanding = total - 1500.5;
    expect((await cleaningArrears()).total).toBe(outstanding);
    expect((await cleaningDashboard()).stats.outstanding).toBe(outstanding);
    expect(await cleaningCollectionRate()).toMatchObject({ outstanding });
    const ages = Object.values((await cleaningAging()).aging);
    // The debts are split by age, so the groups are added up before they are compared with the
    // whole.
    expect(ages.reduce((sum, age) => sum + (age.total ?? 0), 0)).toBe(outstanding);
  });
});

it('bills a contract of twelve months for twelve months', async () => {
  // The screen itself is not used; opening it signs in and gives the calls below a line.
  await open('clients');
  const entry = { name: 'Acacia Traders', contact_person: '', email: '', address: '' };
  const { client_id } = await cleaningClientSave({ ...entry, phone: '0733 111 222' });
  const start_date = spanFrom(today(), 'month');
  await cleaningContractSave({ client_id, service_id: 1, frequency: 'weekly', start_date });
  // Tells whether the client would be billed so many months from now; 0 would be the current
  // month. A preview is enough, so no invoices are made.
  const billed = async (steps: number) => {
    const [year = 0, month = 0] = spanFrom(today(), 'month', steps).split('-').map(Number);
    const { items = [] } = await cleaningInvoicePreview({ year, month });
    return items.some(one => one.client_id === client_id);
  };
  // The contract starts this month, which is step 0. Step 11 is therefore its twelfth month and
  // step 12 the first one after it.
  expect([await billed(11), await billed(12)]).toEqual([true, false]);
});

it('misses no visit from before the contract was written down', async () => {
  const line = await open('missed-visits');
  const entry = { name: 'Acacia Traders', contact_person: '', email: '', address: '' };
  const { client_id } = await cleaningClientSave({ ...entry, phone: '0733 111 222' });
  // A daily contract that began ten days ago would leave a row of missed visits if the days before
  // its entry counted.
  const start_date = addDays(today(), -10);
  await cleaningContractSave({ client_id, service_id: 1, frequency: 'daily', start_date });
  await open('missed-visits', line);
  expect(screen.queryByText('Acacia Traders')).toBeNull();
  // Today's visit is there, so the contract does make visits and the empty list above means
  // something.
  expect((await cleaningToday()).visits.map(one => one.client_name)).toContain('Acacia Traders');
});

it('does not take the month that one client paid for as that of another', async () => {
  const line = await open('record-payment', undefined, { clientId: 4 });
  await press(line, 'Previous month');
  // These checks need a `today()` in January 2027: one month back is December 2026, and the
  // payment at the end is for month 1 of 2027.
  screen.getByText('December 2026');
  await press(line, 'Change');
  // Choosing another client sets the month back to the current one, so the December picked for the
  // first client is not carried over.
  await press(line, /^Riverside Court/);
  await type(line, 'Amount (KSh) *', '500');
  await press(line, 'Record Payment');
  expect(line.to('/cleaning/payment')).toMatchObject([{ client_id: 2, month: 1, year: 2027 }]);
});

it('takes the payment of who owes, also without the list of clients', async () => {
  const line = connect();
  // Only the list of clients is refused. The name must then come from elsewhere, and the payment
  // must still carry the right client.
  Object.assign(line, { trouble: 'refusal', troubled: '/cleaning/clients' });
  await open('record-payment', line, { clientId: 4 });
  screen.getByText('Not today');
  screen.getByText('Grace Njeri');
  await type(line, 'Amount (KSh) *', '500');
  await press(line, 'Record Payment');
  expect(line.to('/cleaning/payment')).toEqual([expect.objectContaining({ client_id: 4 })]);
});

describe('a new client', () => {
  // Fills in one form that leads to two requests, first the client and then the contract. The
  // tests below let one or the other go wrong.
  const enter = async (line: TestLine) => {
    await press(line, '+ Add Client');
    await type(line, 'Name *', 'Neema Flats');
    await type(line, 'Phone *', '0733 000 200');
    await press(line, 'Window Cleaning (KSh 4500)');
    await press(line, 'Weekly');
    await press(line, 'Save Client');
  };

  it('gets a contract, and visits that wait for a crew', async () => {
    const line = await open('clients');
    await enter(line);
    screen.getByText('Client added successfully.');
    await open('assign-crew', line);
    expect(screen.getAllByText('Neema Flats')).toHaveLength(2);
  });

  it('is said to have no contract yet when the answer about the client was lost', async () => {
    const line = await open('clients');
    // The contract needs the id from the answer about the client. Without that answer it cannot be
    // sent, though the client may well be saved.
    Object.assign(line, { trouble: 'offline', troubled: '/cleaning/client/save' });
    await enter(line);
    screen.getByText(/The contract was not sent.* It may have arrived all the same/);
  });

  it('is not said to have no contract when only the answer was lost', async () => {
    const line = await open('clients');
    // Here the client is known to be saved and only the contract is in doubt, so the message must
    // not claim that it failed.
    Object.assign(line, { trouble: 'offline', troubled: '/cleaning/contract/save' });
    await enter(line);
    screen.getByText('The client was saved, the contract may have arrived');
  });

  it('gets a contract later, too, when the first one was refused', async () => {
    const line = await open('clients');
    Object.assign(line, { trouble: 'refusal', troubled: '/cleaning/contract/save' });
    await enter(line);
    // The trouble stays on the line until it is taken off; without this the second contract would
    // be refused too.
    line.trouble = undefined;
    await open('clients', line);
    await press(line, 'Add Contract');
    await press(line, 'Fumigation (KSh 6000)');
    await press(line, 'Save Contract');
    // The refused request is recorded as well, so there are two. Eight clients were there before,
    // which makes the new one number 9. No frequency is pressed the second time, so "daily" is
    // what the form starts with.
    expect(line.to('/cleaning/contract/save')).toMatchObject([
      { client_id: 9, service_id: 4 },
      { client_id: 9, service_id: 3, frequency: 'daily' },
    ]);
  });

  it('is saved once when only the contract fails', async () => {
    const line = await open('clients');
    Object.assign(line, { trouble: 'refusal', troubled: '/cleaning/contract/save' });
    await enter(line);
    screen.getByText('The client was saved, the contract was not');
    expect(shown()).toContain('Not today');
    line.trouble = undefined;
    await press(line, 'Add Contract');
    await press(line, 'Save Contract');
    // Trying the contract again must not save the client a second time.
    expect(line.to('/cleaning/client/save')).toHaveLength(1);
    const [failed, sent] = line.to('/cleaning/contract/save');
    // The form keeps the service and the frequency chosen before, so the second request equals the
    // refused one without anything being entered again.
    expect(sent).toEqual(failed);
    const { contracts } = await cleaningContracts({});
    expect(contracts.filter(one => one.client_name === 'Neema Flats')).toHaveLength(1);
  });
});
