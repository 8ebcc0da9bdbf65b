/*
 * Drives the screens as a user would, by label and visible text, and then asks the same calls the
 * screens use whether the data really changed. `line` ties the two together: it is passed to each
 * press and each typing, and `line.to(path)` gives the requests sent to that path. Names, ids and
 * amounts are those of the sample data, so a change there breaks the expectations here. Figures
 * that several reports tell are compared with each other as well as with fixed numbers.
 */
import { screen } from '@testing-library/react-native';
import { sum, wholeMoney } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  itArrears,
  itArrearsAging,
  itClients,
  itCollection,
  itContracts,
  itInvoiceCreate,
  itInvoicePay,
  itInvoicesOwed,
  itPnl,
  itRevenueClient,
  itRevenueService,
  itTicketDetail,
  itTicketState,
  itTicketsBoard,
} from './calls';

walk('itsupport', app.screens);

const open = (key: string, options = {}) => openScreen('itsupport', app.screens, key, options);
const ticket = async (id: number) => (await itTicketDetail({ id })).ticket;

/** What was billed, as every report tells it. */
async function billed() {
  // The revenue of the profit report is the yardstick for five figures: contracts plus walk-ins,
  // the client report's own total, the sum over clients, the sum over services, and the billed
  // amount of the collection report. It is returned so that a test can call this before and after
  // a change and compare the two.
  const { revenue, contract_revenue, walkin_revenue } = await itPnl();
  const { total, clients } = await itRevenueClient();
  const { services } = await itRevenueService();
  const figures = [
    contract_revenue + walkin_revenue,
    total,
    sum(clients, one => one.revenue),
    sum(services, one => one.revenue),
    (await itCollection()).billed,
  ];
  // Two digits allow a difference below 0.005, since sums of fractions added in another order need
  // not be exactly equal.
  for (const figure of figures) expect(figure).toBeCloseTo(revenue, 2);
  return revenue;
}

it('fills in the number of a known client, and takes it out with the name', async () => {
  const { line } = await open('log-ticket');
  await type(line, 'Client Name *', 'lucy');
  await press(line, 'Lucy Chebet');
  expect(screen.getByLabelText('Client Phone')).toHaveDisplayValue('0712 300 109');
  // "Lucy" is no longer the name that was tapped, so the number that came with it must go too;
  // otherwise a ticket for another Lucy would carry it.
  await type(line, 'Client Name *', 'Lucy');
  expect(screen.getByLabelText('Client Phone')).toHaveDisplayValue('');
});

it('asks who is meant by a known name that was typed and not tapped', async () => {
  const { line } = await open('log-ticket');
  await type(line, 'Client Name *', 'Grace Njeri');
  await type(line, 'Description *', 'Cracked screen');
  await press(line, 'Log Ticket');
  await press(line, 'OK');
  // The first press only raised the question, so nothing may have been sent yet. Tapping the
  // suggestion answers it, and the second press goes through with the number from the register.
  expect(line.to('/it/ticket')).toEqual([]);
  await press(line, 'Grace Njeri');
  await press(line, 'Log Ticket');
  expect(line.to('/it/ticket')).toMatchObject([{ client_phone: '0712 300 104' }]);
});

it('keeps what was typed for the next client before the answer came', async () => {
  const { line } = await open('log-ticket');
  await type(line, 'Client Name *', 'lucy');
  await press(line, 'Lucy Chebet');
  await type(line, 'Description *', 'Cracked screen');
  // Holds back the answer to the first ticket until `answer()` is called. The second client has to
  // be filled in between the two, because the point is that the late success does not empty a form
  // already in use again.
  const answer = hold(line);
  await press(line, 'Log Ticket');
  await type(line, 'Client Name *', 'grace');
  await press(line, 'Grace Njeri');
  await type(line, 'Description *', 'No sound');
  answer();
  await settle(line);
  expect(screen.getByLabelText('Client Phone')).toHaveDisplayValue('0712 300 104');
  expect(screen.getByLabelText('Description *')).toHaveDisplayValue('No sound');
});

it('logs what comes over the counter, and knows the client by the phone', async () => {
  const { line } = await open('log-ticket');
  const clients = (await itClients({})).length;
  await type(line, 'Client Name *', ' grace njeri ');
  // The same number as 0712 300 104, written with the country code. The name is typed in lower
  // case with spaces around it, so the match with the registered client rests on the phone: the
  // request carries "grace njeri", and the stored ticket says "Grace Njeri".
  await type(line, 'Client Phone', '+254 712 300 104');
  await press(line, 'Laptop');
  await type(line, 'Device Name', 'HP ProBook 450');
  await type(line, 'Description *', 'Does not charge');
  await press(line, 'Windows installation (KSh 1,500)');
  await press(line, 'High');
  await press(line, 'Log Ticket');
  // The number holds only if this test starts from the sample data as it was set up: the two tests
  // before it log tickets as well, and a leftover one would shift the count.
  screen.getByText('Ticket T-0023 logged successfully');
  expect(line.to('/it/ticket')).toEqual([
    {
      client_name: 'grace njeri',
      client_phone: '+254 712 300 104',
      device_type: 'laptop',
      device_name: 'HP ProBook 450',
      description: 'Does not charge',
      service_id: 2,
      priority: 'high',
    },
  ]);
  // Success has emptied the form. The device name field is gone altogether because it is drawn
  // only while a device type is chosen.
  expect(screen.getByLabelText('Client Name *').props.value).toBe('');
  expect(screen.queryByLabelText('Device Name')).toBeNull();
  expect(await ticket(23)).toMatchObject({ client_name: 'Grace Njeri', total_cost: 1500 });
  expect(await itClients({})).toHaveLength(clients);
});

it('takes down the number of a client who gave none before', async () => {
  const { line } = await open('log-ticket');
  // The first round logs a ticket with no phone, the second gives one for the same name. The form
  // empties itself after each ticket, so every field is typed again. The array match below also
  // checks the length: one client with the number, not two.
  for (const phone of ['', '0722 111 222']) {
    await type(line, 'Client Name *', 'Peter Mutua');
    await type(line, 'Client Phone', phone);
    await type(line, 'Description *', 'Cracked screen');
    await press(line, 'Log Ticket');
  }
  expect(await itClients({ search: 'Mutua' })).toMatchObject([{ phone: '0722 111 222' }]);
});

it('moves a ticket along its states, also when somebody else has moved it', async () => {
  const { line } = await open('ticket-detail', { params: { id: 20 } });
  await press(line, 'Assigned');
  // Moves the ticket behind the screen's back. The screen still offers "Assigned", but
  // `in_progress` does not lead there, so the update is refused. "Resolved" can be pressed
  // afterwards only because the screen has taken up the new state: `new` does not lead to it.
  await itTicketState({ id: 20, state: 'in_progress' });
  await press(line, 'Update to Assigned');
  screen.getByText('This ticket can not go there');
  await press(line, 'OK');
  await press(line, 'Resolved');
  screen.getByText('Resolution is required to mark as resolved');
  await press(line, 'Update to Resolved');
  await type(line, 'Resolution', ' New fan ');
  await press(line, 'Update to Resolved');
  screen.getByText('Ticket updated to Resolved');
  // Skips the two earlier moves, the direct one to `in_progress` and the refused one to
  // `assigned`. Exactly one request may follow, so the press without a resolution must have sent
  // nothing, and the text must arrive trimmed.
  expect(line.to('/it/ticket/state').slice(2)).toEqual([
    { id: 20, state: 'resolved', resolution: 'New fan' },
  ]);
  expect(await ticket(20)).toMatchObject({ state: 'resolved', resolution: 'New fan' });
});

it('raises the invoice of a ticket once, and every report knows', async () => {
  const { line } = await open('ticket-detail', { params: { id: 18 } });
  const before = await billed();
  await press(line, 'Raise Invoice');
  screen.getByText('Invoice raised — KSh 1,800');
  expect(screen.queryByText('Raise Invoice')).toBeNull();
  expect(await billed()).toBe(before + 1800);
  // The button has gone from the screen, so the call is made directly to show that a second
  // invoice is refused behind it too.
  await expect(itInvoiceCreate({ ticket_id: 18 })).rejects.toThrow('has its invoice already');
  await press(line, 'Total: KSh 1,800');
  screen.getByText('Total Owed');
});

it('settles an invoice once, and every list knows', async () => {
  const { line } = await open('owed');
  const before = await itInvoicesOwed();
  // Both totals must be read before the payment. The arrears are expected to fall by the same
  // amount as the total owed, which works only because the invoice settled here is overdue.
  const late = await itArrears();
  screen.getByText(wholeMoney(before.total));
  await type(line, 'Search a client...', 'Lucy');
  await press(line, 'Settle');
  await press(line, 'M-Pesa');
  await type(line, 'M-Pesa ref', 'ta12kx');
  await press(line, 'Record Payment');
  // The test does not know beforehand which invoice is Lucy's, so the id is taken from the
  // request. The rest is compared as a whole, which also proves that no other field was sent.
  const [{ id, ...paid }] = line.to('/it/invoice/pay') as [{ id: number }];
  expect(paid).toEqual({ method: 'mpesa', ref: 'ta12kx' });
  const after = await itInvoicesOwed();
  const total = before.invoices.find(one => one.id === id)?.total ?? 0;
  expect(after.total).toBeCloseTo(before.total - total, 2);
  await expect(itInvoicePay({ id, method: 'cash' })).rejects.toThrow('paid already');
  const { buckets } = await itArrearsAging();
  const { total: overdue } = await itArrears();
  expect(overdue).toBeCloseTo(late.total - total, 2);
  expect(sum(Object.values(buckets), amount => amount)).toBeCloseTo(overdue, 2);
});

it('lets an attendant take the money for a ticket, and shows no total', async () => {
  const { line } = await open('ticket-detail', { params: { id: 1 }, person: 3 });
  await press(line, 'Total: KSh 4,500');
  expect(screen.queryByText('Total Owed')).toBeNull();
  await type(line, 'Search a client...', 'Peter');
  await press(line, 'Settle');
  await press(line, 'Record Payment');
  screen.getByText('Payment recorded — KSh 7,500');
});

it('sells hours by the month to a client of the register', async () => {
  const { line } = await open('contracts');
  await press(line, '+ New Contract');
  await press(line, 'Grace Njeri');
  await type(line, 'Contract Name', 'Grace special');
  await type(line, 'Rate per Hour (KSh)', '2500');
  // The name and rate above were typed for Grace. Picking another client has to drop them, which
  // is why the request below carries the suggested name and a rate of 0.
  await press(line, 'Change');
  await type(line, 'Search clients...', 'green');
  await press(line, 'Green Park Hotel');
  await type(line, 'Monthly Fee (KSh)', '18,000');
  await press(line, 'Create Contract');
  screen.getByText('Contract created for Green Park Hotel');
  expect(line.to('/it/contract/create')).toEqual([
    {
      client_id: 7,
      name: 'Green Park Hotel Retainer',
      hours_per_cycle: 10,
      monthly_fee: 18000,
      rate_per_hour: 0,
    },
  ]);
  expect((await itContracts()).at(-1)).toMatchObject({ hours_used: 0, monthly_fee: 18000 });
  await billed();
});

it('lets everybody read contracts and services, and managers alone sum up and set prices', async () => {
  // Person 1 may do what person 2 may not. Both see the overage on the row; the total and the two
  // add buttons appear for person 1 alone.
  for (const person of [1, 2]) {
    const { line } = await open('utilization', { person });
    screen.getByText('Overage value: KSh 1,250');
    expect(screen.queryAllByText('Unbilled Overage')).toHaveLength(person === 1 ? 1 : 0);
    for (const [key, add] of [
      ['contracts', '+ New Contract'],
      ['services-manage', '+ Add'],
    ] as const) {
      await open(key, { person, line });
      expect(screen.queryAllByText(add)).toHaveLength(person === 1 ? 1 : 0);
    }
  }
});

it('counts the same open tickets on the board and in the register', async () => {
  const { line } = await open('board');
  const { columns } = await itTicketsBoard();
  // The board groups open tickets by state, so its columns are flattened and counted, and must
  // equal the sum of the open counts that the register keeps per client.
  const open_tickets = Object.values(columns).flat().length;
  expect(sum(await itClients({}), one => one.open_tickets)).toBe(open_tickets);
  await type(line, 'Search by ticket or client...', 'T-0017');
  await press(line, 'Peter Ochieng');
  screen.getByText('Disk errors');
});
