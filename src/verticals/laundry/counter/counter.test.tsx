/*
 * Plays the laundry counter through its screens and checks both what a person reads and what was
 * sent. A test opens a screen, gets a `line` that stands in for the server, and presses and types
 * on it; `line.to(path)` then lists the entries sent to that path. The line can also lose answers,
 * hold them back or refuse, which is how the tests reach the cases where screen and server
 * disagree. Handing the same line to a second screen carries the earlier tickets over.
 */
import { screen } from '@testing-library/react-native';
import { addDays, formatDay, today } from '../../../kit';
import { hold, type TestLine } from '../../../testing/line';
import { openScreen, press, settle, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import {
  laundryListCustomers,
  laundryRack,
  laundrySaveCustomer,
  laundryUpdateTicket,
} from './calls';
import { counterScreens } from './screens';

walk('laundry', counterScreens);

/**
 * Pass `{ line }` in the options to go on with the data of an earlier screen.
 */
const open = (key: string, options = {}) => openScreen('laundry', counterScreens, key, options);

/**
 * Counts one kind of garment into the bag. 'Add item' has to come last: until then the piece is
 * only begun, and a ticket cannot be saved. It leaves the condition alone, so a test can type one
 * beforehand.
 */
async function put(line: TestLine, item: string, quantity = '1', service = 'Wash and iron') {
  await press(line, item);
  await press(line, service);
  await type(line, 'Quantity', quantity);
  await press(line, 'Add item');
}

// Follows one bag over three screens. Five shirts at 150 make 750 and two more make 300, which is
// the 1,050 taken at the end. The condition is typed after the first shirts were added, so it must
// land on the second item only.
it('brings a bag from the counter to its owner, paid', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', '0700100202');
  await press(line, 'Joseph Kiprop');
  await put(line, 'Shirt', '5');
  await type(line, 'Condition', 'Stain on the collar');
  await put(line, 'Shirt', '2');
  await press(line, /^Save ticket/);
  expect(line.to('/laundry/counter/ticket')).toEqual([
    {
      customer_name: 'Joseph Kiprop',
      customer_phone: '0700 100 202',
      is_express: false,
      client_uuid: expect.stringMatching(
        /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-/,
      ),
      items: [
        {
          item_type: 'shirt',
          service_id: 1,
          quantity: 5,
          price: 750,
          condition_notes: '',
          special_instructions: '',
        },
        expect.objectContaining({
          quantity: 2,
          price: 300,
          condition_notes: 'Stain on the collar',
        }),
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
  screen.getByText('KSh 1,050 taken');
  screen.getByText('Paid');
  await press(line, 'Mark collected');
  // The search for 1184 is still typed in, so an empty result shows that the collected bag has
  // left the rack.
  screen.getByText('No results for "1184"');

  await open('laundry-today', { line });
  expect(screen.getAllByText('Collected')).toHaveLength(1);
});

it('hands a bag out once that two people have before them', async () => {
  const { line } = await open('laundry-rack');
  const [bag] = (await laundryRack()).ready?.tickets ?? [];
  if (!bag) throw new Error('No bag is ready');
  await press(line, `#${bag.ticket_number}`);
  // Called directly, past the screen, as a second person's phone would do it. The open row still
  // shows the bag as ready, so the handing out that follows comes too late.
  await laundryUpdateTicket({ ticket_id: bag.id, status: 'collected' });
  await press(line, 'Mark collected');
  await press(line, 'Hand out');
  screen.getByText('It is collected already');
});

// The screen never heard the answer to the first press, so it still offers 'Mark ready'. The
// second press leads to a question, and 'Not yet' must leave the bag on the rack.
it('never hands a bag out in place of a "Mark ready" whose answer got lost', async () => {
  const { line } = await open('laundry-rack');
  await press(line, '#1174');
  line.deaf = true;
  await press(line, 'Mark ready');
  await press(line, 'OK');
  line.deaf = false;
  await press(line, 'Mark ready');
  await press(line, 'Not yet');
  screen.getByText('#1174');
  expect(screen.queryByText('Mark collected')).toBeNull();
});

// The second bag is typed while the first save is still held back. So the form must be free at
// once, and the late answer must show its number without wiping John's entry. His ticket holds the
// suit alone, at 600.
it('takes the next bag in while the number of the one before is on its way', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Mary Atieno');
  await put(line, 'Shirt');
  const answer = hold(line);
  await press(line, /^Save ticket/);
  await type(line, 'Customer', 'John Mutua');
  await put(line, 'Suit', '1', 'Dry cleaning');
  answer();
  await settle(line);
  screen.getByText('✓ Ticket #1184');
  screen.getByText('Mary Atieno');
  await press(line, 'Save ticket · KSh 600');
  expect(line.to('/laundry/counter/ticket')[1]).toMatchObject({
    customer_name: 'John Mutua',
    items: [{ item_type: 'suit' }],
  });
});

it('makes one ticket when the answer got lost and the bag is saved again', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Mary Atieno');
  await put(line, 'Duvet', '1', 'Duvets and blankets');
  // The promised day on the screen: the duvet is due three days from today.
  screen.getByText(formatDay(addDays(today(), 3)));
  line.deaf = true;
  await press(line, /^Save ticket/);
  screen.getByText(/No connection/);
  await press(line, 'OK');
  line.deaf = false;
  // Saved again after the answer was lost. The ticket call names `client_uuid` as its reference,
  // by which a repeat can be told from a new bag, and the list for today must show Mary once.
  await press(line, /^Save ticket/);
  screen.getByText('✓ Ticket #1184');
  await open('laundry-today', { line });
  expect(screen.getAllByText('Mary Atieno')).toHaveLength(1);
});

// Picking Joseph brings his phone number along. Typing another name over his must drop it, or
// Mary's ticket would carry the number of a stranger.
it('keeps the phone number of one customer off the ticket of another', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'jos');
  await press(line, 'Joseph Kiprop');
  await type(line, 'Customer', 'Mary Atieno');
  await put(line, 'Shirt');
  await press(line, /^Save ticket/);
  expect(line.to('/laundry/counter/ticket')).toMatchObject([
    { customer_name: 'Mary Atieno', customer_phone: '' },
  ]);
});

it('leaves the number of somebody known alone when another one is typed', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'ann');
  await press(line, 'Ann Wairimu');
  await type(line, 'Phone', '0711 999 888');
  await put(line, 'Shirt');
  await press(line, /^Save ticket/);
  // Both accounts must be there: the known Ann with her old number, and a new one with the number
  // typed.
  const anns = await laundryListCustomers({ search: 'Ann Wairimu' });
  expect(anns.map(({ phone }) => phone)).toEqual(['0700 100 201', '0711 999 888']);
});

it('never mixes up two customers of one name', async () => {
  const { line } = await open('laundry-intake');
  await laundrySaveCustomer({ name: 'John', phone: '0700 500 001' });
  await laundrySaveCustomer({ name: 'John', phone: '0700 500 002' });
  // Opened again on the same line, now that both Johns have been added.
  await open('laundry-intake', { line });
  await type(line, 'Customer', 'john');
  await put(line, 'Shirt');
  await press(line, /^Save ticket/);
  screen.getByText('Who is john?');
  await press(line, 'OK');
  await press(line, '0700 500 002');
  await press(line, /^Save ticket/);
  const johns = await laundryListCustomers({ search: 'john' });
  // Only the John picked by his phone number has the ticket; the other one stays at 0.
  expect(johns.map(({ ticket_count }) => ticket_count)).toEqual([0, 1]);
});

// A regular may be typed by part of what is known or by a number in international form. Either way
// the screen asks who it is, and nothing is sent before 'Somebody new' is pressed.
it.each(['Jacaranda', '+254700100206'])(
  'opens no second account for a regular known as %s',
  async name => {
    const { line } = await open('laundry-intake');
    await type(line, 'Customer', name);
    await put(line, 'Shirt');
    await press(line, /^Save ticket/);
    screen.getByText(`Who is ${name}?`);
    expect(line.to('/laundry/counter/ticket')).toEqual([]);
    await press(line, 'Somebody new');
    expect(line.to('/laundry/counter/ticket')).toMatchObject([{ customer_name: name }]);
  },
);

// Changing the customer replaces name and phone but must leave the two shirts in the bag.
it('keeps the bag as it was counted when its owner is put right', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'ann');
  await press(line, 'Ann Wairimu');
  await put(line, 'Shirt', '2');
  await type(line, 'Customer', 'jos');
  await press(line, 'Joseph Kiprop');
  await press(line, /^Save ticket/);
  expect(line.to('/laundry/counter/ticket')).toMatchObject([
    { customer_name: 'Joseph Kiprop', customer_phone: '0700 100 202', items: [{ quantity: 2 }] },
  ]);
});

// The bag already holds a shirt, so it could be saved. What stops it is the piece that was begun
// and not added, which would otherwise be missing from the ticket without a word.
it.each([
  ['a garment is', (line: TestLine) => press(line, 'Coat')],
  ['counted pieces are', (line: TestLine) => type(line, 'Quantity', '5')],
])('saves no ticket while %s still to be added', async (_, begin) => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Mary Atieno');
  await put(line, 'Shirt');
  await begin(line);
  await press(line, /^Save ticket/);
  screen.getByText('Add the item first');
  expect(line.to('/laundry/counter/ticket')).toEqual([]);
});

// The bag owes 750, so 6,000 is 5,250 too much. The two real payments, 250.50 and 499.50, make
// exactly 750, and a rounded cent would keep the ticket from ending as 'Paid'.
it('takes a part now and the rest later, to the cent, and shows a slip of the finger', async () => {
  const { line } = await open('laundry-rack');
  const bag = () => press(line, /Fatuma Ali/);
  await type(line, 'Search a ticket or customer', '1179');
  await bag();
  await press(line, 'Payment');
  screen.getByDisplayValue('750');
  await press(line, 'Cash');
  await type(line, 'Amount paid', '6,000');
  screen.getByText('KSh 5,250 more than is owed');
  await type(line, 'Amount paid', '250.50');
  // Leaves the rack and comes back before paying: 'Go on with it' must bring back the amount that
  // was typed.
  for (const name of ['Menu', 'Today', 'Menu', 'The rack', 'Go on with it'])
    await press(line, name);
  await press(line, 'Take KSh 250.50');
  screen.getByText('Deposit');
  await press(line, 'Payment');
  await type(line, 'Amount paid', '499.50');
  await press(line, 'Cash');
  await press(line, 'Take KSh 499.50');
  screen.getByText('Paid');
  expect(line.to('/laundry/counter/ticket/pay')).toMatchObject([
    { amount: 250.5 },
    { amount: 499.5 },
  ]);
});

it('hands out a bag that is not paid only when that is meant', async () => {
  const { line } = await open('laundry-rack');
  const { ready } = await laundryRack();
  const bag = ready?.tickets?.find(one => one.payment_status === 'unpaid');
  await press(line, `#${bag?.ticket_number}`);
  await type(line, 'Amount paid', '100');
  await press(line, 'Mark collected');
  // 'Mark collected' on an unpaid bag only asks. Nothing may be sent until 'Hand out' confirms it,
  // and the 100 typed but not taken does not count as paid.
  expect(line.to('/laundry/counter/ticket/update')).toEqual([]);
  await press(line, 'Hand out');
  screen.getByText(`#${bag?.ticket_number} collected`);
  screen.getByText(/^KSh [\d,]+ is still to pay$/);
  // What was typed for it is not offered: its row is gone.
  for (const name of ['Menu', 'Today', 'Menu', 'The rack']) await press(line, name);
  expect(screen.queryByText('Go on with it')).toBeNull();
});

// A reason of spaces is refused. 'Collar' belongs to #1176 and must not turn up under #1179, and
// the reason that is sent has lost its outer spaces.
it('flags a rewash for a reason, and for the ticket that it was typed for', async () => {
  const { line } = await open('laundry-rack');
  await press(line, '#1176');
  await press(line, 'Rewash');
  await type(line, 'Reason for rewash', '  ');
  await press(line, 'Flag rewash');
  screen.getByText('Enter a reason');
  await press(line, 'OK');
  await type(line, 'Reason for rewash', 'Collar');
  await press(line, '#1179');
  expect(screen.queryByDisplayValue('Collar')).toBeNull();
  await press(line, 'Rewash');
  await type(line, 'Reason for rewash', ' Still dirty ');
  await press(line, 'Flag rewash');
  expect(line.to('/laundry/counter/ticket/rewash')).toEqual([
    { ticket_id: 179, reason: 'Still dirty' },
  ]);
});

// Splitting ' Ann , , Clinic,' at the commas gives four pieces, two of them blank. Those are
// dropped and the others trimmed, which leaves Ann and Clinic.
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

// After the refusal the name is changed from Dorcas to Daniel. A sum on the save button would mean
// that her shirt is still counted, now under his name.
it('gives nobody the laundry of the one whose ticket was refused', async () => {
  const { line } = await open('laundry-intake');
  await type(line, 'Customer', 'Dorcas Mbithe');
  await put(line, 'Shirt');
  line.trouble = 'refusal';
  await press(line, /^Save ticket/);
  line.trouble = undefined;
  await press(line, 'OK');
  await type(line, 'Customer', 'Da');
  await press(line, /^Daniel Muli/);
  expect(screen.queryByLabelText(/^Save ticket · KSh/)).toBeNull();
  screen.getByText(/^Not finished: Da/);
});
