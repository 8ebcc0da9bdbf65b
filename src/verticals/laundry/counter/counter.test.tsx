import { screen } from '@testing-library/react-native';
import { openScreen, press, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { laundrySaveCustomer, laundrySaveService } from '../office/calls';
import { laundryListCustomers, laundryRack, laundryUpdateTicket } from './calls';
import { counterScreens } from './screens';

walk('laundry', counterScreens);

const open = (key: string, options = {}) => openScreen('laundry', counterScreens, key, options);

it('brings a bag from the counter to its owner, paid', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Phone', '0700100202');
  const taps = ['Joseph Kiprop', 'Shirt', 'Shirt', 'Shirt', 'Shirt', 'Shirt', 'Trouser', 'Trouser'];
  for (const tap of [...taps, 'Save ticket · KSh 1,050']) await press(line, tap);
  expect(line.to('/laundry/counter/ticket')).toEqual([
    {
      customer_name: 'Joseph Kiprop',
      customer_phone: '0700 100 202',
      customer_id: 2,
      is_express: false,
      client_uuid: expect.stringMatching(
        /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-/,
      ),
      items: [
        expect.objectContaining({ item_type: 'shirt', service_id: 1, quantity: 5, price: 750 }),
        {
          item_type: 'trouser',
          service_id: 1,
          quantity: 2,
          price: 300,
          condition_notes: '',
          special_instructions: '',
        },
      ],
    },
  ]);
  screen.getByText('✓ Ticket #1184');

  await open('laundry-rack', { line });
  await type(line, 'Search a ticket or customer', '1184');
  await press(line, /Joseph Kiprop/);
  await press(line, 'Start processing');
  await press(line, /Joseph Kiprop/);
  await press(line, 'Mark ready');
  await press(line, /Joseph Kiprop/);
  await press(line, 'Notify customer');
  await press(line, 'OK');
  await press(line, 'M-Pesa');
  await press(line, 'Take KSh 1,050');
  screen.getByText('Paid');
  await press(line, 'Mark collected');
  screen.getByText('No results for "1184"');

  await open('laundry-today', { line });
  expect(screen.getAllByText('Collected')).toHaveLength(1);
});

it('hands a bag out once that two people have before them', async () => {
  const { line } = await open('laundry-rack');
  const [bag] = (await laundryRack()).ready?.tickets ?? [];
  if (!bag) throw new Error('No bag is ready');
  await press(line, `#${bag.ticket_number}`);
  await laundryUpdateTicket({ ticket_id: bag.id, status: 'collected' });
  await press(line, 'Mark collected');
  screen.getByText('It is collected already');
});

it('makes one ticket when the answer got lost and the bag is saved again', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Mary Atieno');
  await press(line, 'Duvets and blankets');
  await press(line, 'Duvet');
  line.deaf = true;
  await press(line, 'Save ticket · KSh 500');
  screen.getByText(/No connection/);
  await press(line, 'OK');
  line.deaf = false;
  await press(line, 'Save ticket · KSh 500');
  screen.getByText('✓ Ticket #1184');
  await open('laundry-today', { line });
  expect(screen.getAllByText('Mary Atieno')).toHaveLength(1);
});

it('keeps the phone number of one customer off the ticket of another', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'jos');
  await press(line, 'Joseph Kiprop');
  await type(line, 'Customer', 'Mary Atieno');
  await press(line, 'Shirt');
  await press(line, 'Save ticket · KSh 150');
  expect(line.to('/laundry/counter/ticket')).toMatchObject([
    { customer_name: 'Mary Atieno', customer_phone: '' },
  ]);
});

it('takes the new number of a regular, whose package still pays', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'ann');
  await press(line, 'Ann Wairimu');
  await type(line, 'Phone', '0711 999 888');
  await press(line, 'Shirt');
  await press(line, 'Save ticket · KSh 150');
  screen.getByText(/ · paid · /);
  const anns = await laundryListCustomers({ search: 'Ann Wairimu' });
  expect(anns.map(({ phone }) => phone)).toEqual(['0711 999 888']);
});

it.each([
  ['another one', '0711 555 666'],
  ['typed by half', '0700 100'],
])('asks who it is when the number of a regular is %s', async (_, phone) => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Mary Atieno');
  await type(line, 'Phone', phone);
  await type(line, 'Customer', 'Joseph Kiprop');
  await press(line, 'Shirt');
  screen.getByText('Which Joseph Kiprop is it? Choose above.');
  await press(line, '0700 100 202');
  await press(line, 'Save ticket · KSh 150');
  expect(line.to('/laundry/counter/ticket')).toMatchObject([
    { customer_id: 2, customer_phone: '0700 100 202' },
  ]);
});

it('never mixes up two customers of one name', async () => {
  const { line } = await open('laundry-intake');
  await laundrySaveCustomer({ name: 'John', phone: '0700 500 001' });
  await laundrySaveCustomer({ name: 'John', phone: '0700 500 002' });
  const bring = async (who: string) => {
    await open('laundry-intake', { line });
    await type(line, 'Customer', 'john');
    await press(line, 'Shirt');
    await press(line, 'Save ticket · KSh 150');
    screen.getByText('Which john is it? Choose above.');
    await press(line, who);
    await press(line, 'Save ticket · KSh 150');
  };
  await bring('0700 500 002');
  await bring('No, another john');
  const johns = await laundryListCustomers({ search: 'john' });
  expect(johns.map(({ phone, ticket_count }) => [phone, ticket_count])).toEqual([
    ['0700 500 001', 0],
    ['0700 500 002', 1],
    ['', 1],
  ]);
});

it('can be paid in parts, to the cent', async () => {
  const { line } = await open('laundry-intake');
  await laundrySaveService({ service_id: 1, name: 'Ironing', price: 33.3, turnaround_days: 1 });
  await open('laundry-intake', { line });
  await type(line, 'Customer', 'Mary Atieno');
  for (const tap of ['Shirt', 'Shirt', 'Shirt', 'Save ticket · KSh 99.90']) await press(line, tap);
  await press(line, 'Take payment');
  await type(line, 'Amount paid', '50');
  await press(line, 'Cash');
  await press(line, 'Take KSh 50');
  await press(line, 'Take payment');
  screen.getByDisplayValue('49.9');
  await press(line, 'Cash');
  await press(line, 'Take KSh 49.90');
  screen.getByText(/ · paid · /);
});

it('takes a part now and the rest later, and never more than is owed', async () => {
  const { line } = await open('laundry-owed');
  const pay = async (amount: string, button: string) => {
    await type(line, 'Amount paid', amount);
    await press(line, 'Cash');
    await press(line, button);
  };
  await type(line, 'Search a ticket or customer', '1042');
  await press(line, /Mwezi Guest House/);
  await pay('1,000', 'Take payment');
  screen.getByText('Only KSh 750 is still to pay');
  await pay('500', 'Take KSh 500');
  await pay('250', 'Take KSh 250');
  expect(line.to('/laundry/counter/ticket/pay')).toMatchObject([{ amount: 500 }, { amount: 250 }]);
  screen.getByText('No results for "1042"');
});

it('flags a rewash for a reason, and for the ticket that it was typed for', async () => {
  const { line } = await open('laundry-rack');
  await press(line, 'Ann Wairimu, KSh 1,050');
  await press(line, 'Rewash');
  await type(line, 'Reason for rewash', '  ');
  await press(line, 'Flag rewash');
  screen.getByText('Enter a reason');
  await press(line, 'OK');
  await type(line, 'Reason for rewash', 'Collar');
  await press(line, 'Fatuma Ali, KSh 600');
  expect(screen.queryByDisplayValue('Collar')).toBeNull();
  await press(line, 'Rewash');
  await type(line, 'Reason for rewash', ' Still dirty ');
  await press(line, 'Flag rewash');
  expect(line.to('/laundry/counter/ticket/rewash')).toEqual([
    { ticket_id: 179, reason: 'Still dirty' },
  ]);
});

it('sends the stops of a run one by one', async () => {
  const { line } = await open('laundry-delivery');
  await press(line, '+ Schedule');
  await type(line, 'Area / route', ' Karen ');
  await type(line, 'Stops (comma-separated)', ' Ann , , Clinic,');
  await press(line, 'Save');
  expect(line.to('/laundry/counter/run/save')).toMatchObject([
    { area: 'Karen', stops: ['Ann', 'Clinic'] },
  ]);
  screen.getByText('4 runs');
});
