import { screen } from '@testing-library/react-native';
import { sum, wholeMoney } from '../../kit';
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
  itTicket,
  itTicketDetail,
  itTicketState,
  itTicketsBoard,
  itTicketsToday,
  itTimeAdd,
  itTimeRemove,
  itUtilization,
} from './calls';

walk('itsupport', app.screens);

const open = (key: string, options = {}) => openScreen('itsupport', app.screens, key, options);
const ticket = async (id: number) => (await itTicketDetail({ id })).ticket;

/** What was billed, as every report tells it. */
async function billed() {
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
  for (const figure of figures) expect(figure).toBeCloseTo(revenue, 2);
  return revenue;
}

it('fills in the number of a known client, and takes it out with the name', async () => {
  const { line } = await open('log-ticket');
  await type(line, 'Client Name *', 'lucy');
  await press(line, 'Lucy Chebet');
  expect(screen.getByLabelText('Client Phone')).toHaveDisplayValue('0712 300 109');
  await type(line, 'Client Name *', 'Lucy');
  expect(screen.getByLabelText('Client Phone')).toHaveDisplayValue('');
});

it('asks who is meant by a known name that was typed and not tapped', async () => {
  const { line } = await open('log-ticket');
  await type(line, 'Client Name *', 'Grace Njeri');
  await type(line, 'Description *', 'Cracked screen');
  await press(line, 'Log Ticket');
  await press(line, 'OK');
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
  let answer = () => {};
  line.held = new Promise<void>(resolve => {
    answer = resolve;
  });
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
  await type(line, 'Client Phone', '+254 712 300 104');
  await press(line, 'Laptop');
  await type(line, 'Device Name', 'HP ProBook 450');
  await type(line, 'Description *', 'Does not charge');
  await press(line, 'Windows installation (KSh 1,500)');
  await press(line, 'High');
  await press(line, 'Log Ticket');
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
  expect(screen.getByLabelText('Client Name *').props.value).toBe('');
  expect(screen.queryByLabelText('Device Name')).toBeNull();
  expect(await ticket(23)).toMatchObject({ client_name: 'Grace Njeri', total_cost: 1500 });
  expect(await itClients({})).toHaveLength(clients);
});

it('takes down the number of a client who gave none before', async () => {
  const { line } = await open('log-ticket');
  for (const phone of ['', '0722 111 222']) {
    await type(line, 'Client Name *', 'Peter Mutua');
    await type(line, 'Client Phone', phone);
    await type(line, 'Description *', 'Cracked screen');
    await press(line, 'Log Ticket');
  }
  expect(await itClients({ search: 'Mutua' })).toMatchObject([{ phone: '0722 111 222' }]);
});

it('does not take Ian for Brian, whose phone he uses', async () => {
  const { line } = await open('log-ticket');
  for (const name of ['Brian Otieno', 'Ian']) {
    await type(line, 'Client Name *', name);
    await type(line, 'Client Phone', '0722 111 222');
    await type(line, 'Description *', 'Cracked screen');
    await press(line, 'Log Ticket');
  }
  expect(await itClients({ search: '0722 111 222' })).toHaveLength(2);
});

it('moves a ticket one state, also when two people move it', async () => {
  const { line } = await open('ticket-detail', { params: { id: 20 } });
  await press(line, 'In Progress');
  await itTicketState({ id: 20, from: 'new', state: 'assigned' });
  await press(line, 'Update to In Progress');
  screen.getByText('Somebody has moved this ticket already');
  expect((await ticket(20)).state).toBe('assigned');
  await press(line, 'OK');
  await type(line, 'Diagnosis', 'Dust');
  await press(line, 'Update to In Progress');
  screen.getByText('Ticket updated to In Progress');
  await type(line, 'Diagnosis', '');
  await press(line, 'Resolved');
  screen.getByText('Resolution is required to mark as resolved');
  await press(line, 'Update to Resolved');
  expect((await ticket(20)).state).toBe('in_progress');
  await type(line, 'Resolution', 'New fan');
  await press(line, 'Update to Resolved');
  expect(await ticket(20)).toMatchObject({
    state: 'resolved',
    diagnosis: '',
    resolution: 'New fan',
  });
});

it('bills hours once: in the contract, and on the ticket when that is used up', async () => {
  const { line } = await open('ticket-detail', { params: { id: 19 } });
  const use = async () => (await itUtilization()).find(({ id }) => id === 2);
  expect(await use()).toMatchObject({ hours_used: 13, overage_value: 0 });
  const add = async (hours: string) => {
    await press(line, 'Add time');
    await type(line, 'Hours', hours);
    await press(line, 'Save time');
  };
  await add('2');
  screen.getByText('Nothing more on the bill');
  expect(await ticket(19)).toMatchObject({ total_cost: 0, hours_left: 1 });
  await add('2.5');
  screen.getByText('KSh 3,000 more on the bill');
  expect(await use()).toMatchObject({ hours_used: 17.5, overage_hours: 1.5, overage_value: 3000 });

  const before = await billed();
  await press(line, 'Raise Invoice');
  screen.getByText('Invoice raised — KSh 3,000');
  screen.getByText('Total: KSh 3,000');
  expect(await billed()).toBe(before + 3000);
  expect(await use()).toMatchObject({ overage_hours: 1.5, overage_value: 0 });
  expect(screen.queryByText('Add time')).toBeNull();
  await expect(itInvoiceCreate({ ticket_id: 19 })).rejects.toThrow('has its invoice already');
  await press(line, 'Settle');
  await press(line, 'Record Payment');
  screen.getByText('Payment recorded — KSh 3,000');
  screen.getByText('Paid');
});

it('takes back hours that were typed wrong, and the contract pays for others with them', async () => {
  const { line } = await open('ticket-detail', { params: { id: 19 } });
  await press(line, 'Add time');
  await type(line, 'Hours', '3');
  await press(line, 'Save time');
  expect(await itTimeAdd({ ticket_id: 19, hours: 1.5, billable: true })).toMatchObject({
    charge: 3000,
  });
  await press(line, 'Remove');
  screen.getByText('Remove 3h?');
  await press(line, 'Remove');
  screen.getByText('Time removed');
  expect(await ticket(19)).toMatchObject({ total_cost: 0, hours_left: 1.5 });
});

it('bills no hour twice when time was removed from a closed ticket and added again', async () => {
  // 9.5 hours of a contract for 8: those beyond have their invoice.
  const { line } = await open('ticket-detail', { params: { id: 8 } });
  await press(line, 'Remove');
  await press(line, 'Remove');
  expect(await ticket(8)).toMatchObject({ state: 'closed', hours_left: 2.5 });
  await press(line, 'Add time');
  await type(line, 'Hours', '2.5');
  await press(line, 'Save time');
  screen.getByText('Nothing more on the bill');
  expect((await itUtilization())[0]).toMatchObject({ hours_used: 9.5, overage_hours: 1.5 });
  expect(await itTimeAdd({ ticket_id: 8, hours: 1, billable: true })).toEqual({
    charge: 2500,
    success: true,
  });
});

it('takes time back into the month in which the work was done', async () => {
  await open('contracts');
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  jest.useFakeTimers({ now: Date.now() + 31 * 86_400_000, doNotFake: [...doNotFake] });
  try {
    const [{ id = 0 } = {}] = (await ticket(8)).time_entries ?? [];
    await itTimeRemove({ id });
    const { charge } = await itTimeAdd({ ticket_id: 8, hours: 4, billable: true });
    expect(charge).toBe(0);
    expect((await itUtilization())[0]).toMatchObject({ hours_used: 0 });
  } finally {
    jest.useRealTimers();
  }
});

it('lets a technician take back their own time, and nobody else’s', async () => {
  const { line } = await open('ticket-detail', { params: { id: 11 }, person: 3 });
  expect(screen.queryByText('Remove')).toBeNull();
  const [{ id = 0 } = {}] = (await ticket(11)).time_entries ?? [];
  await expect(itTimeRemove({ id })).rejects.toThrow('Somebody else worked this time');
  await press(line, 'Add time');
  await type(line, 'Hours', '12');
  await press(line, 'Save time');
  await press(line, 'Remove');
  await press(line, 'Remove');
  screen.getByText('Time removed');
  expect((await ticket(11)).time_entries).toHaveLength(1);
});

it('warns who closes a ticket without its invoice, and does not forget it', async () => {
  const { line } = await open('ticket-detail', { params: { id: 18 } });
  await press(line, 'Closed');
  screen.getByText('KSh 1,800 is not invoiced');
  await press(line, 'Update to Closed');
  await open('owed', { line });
  screen.getByText('Closed, not invoiced');
  await itInvoiceCreate({ ticket_id: 18 });
  expect((await itInvoicesOwed()).forgotten).toEqual([]);
});

it('settles an invoice once, and every list knows', async () => {
  const { line } = await open('owed');
  const before = await itInvoicesOwed();
  const late = await itArrears();
  screen.getByText(wholeMoney(before.total));
  await type(line, 'Search a client...', 'Lucy');
  await press(line, 'Settle');
  await press(line, 'M-Pesa');
  await type(line, 'M-Pesa ref', 'ta12kx');
  await press(line, 'Record Payment');
  const [{ id, ...paid }] = line.to('/it/invoice/pay') as [{ id: number }];
  expect(paid).toEqual({ method: 'mpesa', ref: 'TA12KX' });
  const after = await itInvoicesOwed();
  const total = before.invoices.find(one => one.id === id)?.total ?? 0;
  expect(after.total).toBeCloseTo(before.total - total, 2);
  await expect(itInvoicePay({ id, method: 'cash' })).rejects.toThrow('paid already');
  const { buckets } = await itArrearsAging();
  const { total: overdue } = await itArrears();
  expect(overdue).toBeCloseTo(late.total - total, 2);
  expect(sum(Object.values(buckets), amount => amount)).toBeCloseTo(overdue, 2);
});

it('tells the debts of two clients of one name apart', async () => {
  const { line } = await open('owed');
  for (const client_phone of ['0722 111 222', '0733 111 222']) {
    const client = { client_name: 'Peter Mutua', client_phone, service_id: 1 };
    await itTicket({ ...client, description: 'No sound', priority: 'low' });
    await itInvoiceCreate({ ticket_id: (await itTicketsToday())[0]?.id ?? 0 });
  }
  await open('owed', { line });
  screen.getByText(/0722 111 222/);
  screen.getByText(/0733 111 222/);
});

it('sells hours by the month to a client of the register', async () => {
  const { line } = await open('contracts');
  await press(line, '+ New Contract');
  await press(line, 'Grace Njeri');
  await type(line, 'Contract Name', 'Grace special');
  await type(line, 'Rate per Hour (KSh)', '2500');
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

it('counts the same open tickets on the board and in the register', async () => {
  const { line } = await open('board');
  const { columns } = await itTicketsBoard();
  const open_tickets = Object.values(columns).flat().length;
  expect(sum(await itClients({}), one => one.open_tickets)).toBe(open_tickets);
  await type(line, 'Search by ticket, client or device...', 'T-0017');
  await press(line, 'Peter Ochieng');
  screen.getByText('Disk errors');
});
