/*
 * Drives screens of several apps over a test line and checks where typed text goes when the
 * person, row or screen it belongs to changes. A test types into a field, moves away by a tap or
 * the menu, and reads fields back by label. Text returns either at once, when the same person is
 * picked again, or through an offer that waits for "Go on with it". Tests of failed sends set
 * `line.trouble` before the send and clear it before the next one.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { NO_NETWORK, type TestLine } from '../testing/line';
import { openScreen, press, settle, type } from '../testing/screen';
import { screens as boda } from '../verticals/boda/screens';
import { app as containers } from '../verticals/container/app';
import { screens as dairy } from '../verticals/dairy/screens';
import { app as itsupport } from '../verticals/itsupport/app';
import { app as labour } from '../verticals/labour/app';
import { app as congregation } from '../verticals/religious/app';
import { screens as salon } from '../verticals/salon/screens';
import { app as transport } from '../verticals/schooltransport/app';
import { app as tours } from '../verticals/tours/app';

/** What is typed for one person stays with that person. */

const isThere = (label: string, text: string) =>
  expect(screen.getByLabelText(label)).toHaveDisplayValue(text);

/**
 * Taps the section only while the title is not on show. `queryAllByLabelText` gives an empty list
 * for no match and accepts several, where a `getBy` query would throw in both cases.
 */
const byMenu = async (line: TestLine, section: string, title: string) => {
  await press(line, 'Menu');
  if (!screen.queryAllByLabelText(title).length) await press(line, section);
  await press(line, title);
};

// Two buyers take turns in one form. The empty field in the middle shows that 30000 did not move
// along to the wrong buyer, the last check that the slip did not cost it.
it('keeps an amount for the buyer that it was typed for, also after a slip', async () => {
  const { line } = await openScreen('dairy', dairy, 'dairy-payment');
  await press(line, 'Bidii Milk Bar');
  await type(line, 'Amount (KSh)', '30000');
  await press(line, 'Change');
  await press(line, 'Kilele Creamery');
  isThere('Amount (KSh)', '');
  await press(line, 'Change');
  await press(line, 'Bidii Milk Bar');
  isThere('Amount (KSh)', '30000');
});

// "Several" changes whom the message is for without another name being tapped, so this too has to
// empty the field.
it('sends nobody what was written to somebody else', async () => {
  const { line } = await openScreen('boda', boda, 'boda-message');
  await press(line, 'Peter Otieno');
  await type(line, 'Message', 'You owe KSh 1,500');
  await press(line, 'Several');
  isThere('Message', '');
  await press(line, 'One rider');
  await press(line, 'Peter Otieno');
  isThere('Message', 'You owe KSh 1,500');
});

// There are two ways back to the form, and they differ. "← Back" returns to the same form with its
// text, while the menu begins an empty one and only offers the old text.
it('offers what was left, and puts nothing in by itself', async () => {
  const { line } = await openScreen('salon', salon, 'salon-book');
  const leave = () => byMenu(line, 'Clients', 'Messages');
  const comeAgain = () => byMenu(line, 'Front desk', 'Book an appointment');
  await type(line, 'Client name', 'Mary');
  await leave();
  await press(line, '← Back');
  isThere('Client name', 'Mary');

  // This time the return goes through the menu, so Mary must not be in the field.
  await leave();
  await comeAgain();
  isThere('Client name', '');
  await type(line, 'Client name', 'Grace');
  // `getByText` throws when nothing matches, so the bare call is a check in itself.
  screen.getByText(/^Not finished: Mary/);
  // Taking up one draft while another is begun swaps them: Mary goes into the field and Grace
  // becomes the offer, so neither is lost.
  await press(line, 'Go on with it');
  isThere('Client name', 'Mary');
  screen.getByText(/^Not finished: Grace/);
  // The offer is now Grace's. Dropping it leaves none, as Mary's text is in the form again.
  await press(line, 'Drop it');
  expect(screen.queryByText(/^Not finished/)).toBeNull();
});

// Looking at another row keeps the notes of the first, but "Cancel" discards them: the same row
// opened after it is empty.
it('has what was typed in one row there again after a look at another', async () => {
  const { line } = await openScreen('boda', boda, 'boda-remit');
  await press(line, 'Peter Otieno');
  await type(line, 'Notes (optional)', 'short, brings the rest');
  await press(line, 'Dennis Wekesa');
  isThere('Notes (optional)', '');
  await press(line, 'Peter Otieno');
  isThere('Notes (optional)', 'short, brings the rest');
  await press(line, 'Cancel');
  await press(line, 'Peter Otieno');
  isThere('Notes (optional)', '');
});

// In both apps the field shows only after a tap, on a trip or on "+ Add Route". "Go on with it"
// therefore has to open that part of the page again as well as fill it in.
it('goes on with a form that only a tap brings onto the page', async () => {
  // Both pairs are a menu section and a title in it, in the order that `byMenu` takes them.
  const leaveAndGoOn = async (line: TestLine, here: [string, string], away: [string, string]) => {
    await byMenu(line, ...away);
    await byMenu(line, ...here);
    await press(line, 'Go on with it');
  };
  const { line } = await openScreen('tours', tours.screens, 'RecordPayment');
  await press(line, 'Christmas in the Mara');
  await type(line, 'Amount *', '5000');
  await leaveAndGoOn(line, ['Money', 'Record Payment'], ['Trips', 'Trip Board']);
  isThere('Amount *', '5000');

  // The second app is opened on the same line as the first.
  await openScreen('dairy', dairy, 'dairy-routes', { line });
  await press(line, '+ Add Route');
  await type(line, 'Route name *', 'Thika Road');
  await leaveAndGoOn(line, ['Set-up', 'Routes'], ['Milk', 'This shift']);
  isThere('Route name *', 'Thika Road');
});

// A number that came by a tap belongs to the name and goes when the name changes. One typed by
// hand stays, even when the name is again that of somebody known.
it('gives the number of somebody known at a tap on them, and takes it back with the name', async () => {
  const { line } = await openScreen('itsupport', itsupport.screens, 'log-ticket');
  await type(line, 'Client Name *', 'Grace Njeri');
  isThere('Client Phone', '');
  await press(line, '0712 300 104');
  isThere('Client Phone', '0712 300 104');
  await type(line, 'Client Name *', 'Grace N');
  isThere('Client Phone', '');
  await type(line, 'Client Phone', '0799 000 111');
  await type(line, 'Client Name *', 'Grace Njeri');
  isThere('Client Phone', '0799 000 111');
  // The known number is still on offer beside the typed one, but does not replace it.
  screen.getByText('0712 300 104');
});

// The description is typed before anybody is picked, so it goes to the first person tapped. The
// tap on the number, not the typed name alone, says who it is.
it('begins anew for somebody else who is tapped under a typed name', async () => {
  const { line } = await openScreen('itsupport', itsupport.screens, 'log-ticket');
  await type(line, 'Description *', 'Does not start');
  const serve = async (name: string, phone: string) => {
    await type(line, 'Client Name *', name);
    await press(line, phone);
  };
  await serve('Grace N', '0712 300 104');
  isThere('Description *', 'Does not start');
  // Another person's number starts an empty form, and the text for Grace waits until her number is
  // tapped again.
  await serve('Peter O', '0712 300 105');
  isThere('Description *', '');
  await serve('Grace N', '0712 300 104');
  isThere('Description *', 'Does not start');
});

it('offers what could not be sent, and nothing that was', async () => {
  const { line } = await openScreen('dairy', dairy, 'dairy-payment');
  const pay = async () => {
    await press(line, 'Kilele Creamery');
    await type(line, 'Amount (KSh)', '500');
    // A bare `fireEvent` has nothing to await, so the way to the menu begins directly after the
    // tap.
    fireEvent.press(screen.getByLabelText('Record Payment'));
    // Nobody waits for the answer.
    await byMenu(line, 'Buyers', 'Buyers');
  };
  // The first payment is refused while its form is no longer on the page. "OK" then closes the
  // message about it.
  line.trouble = 'refusal';
  await pay();
  line.trouble = undefined;
  await press(line, 'OK');
  await byMenu(line, 'Buyers', 'Buyer payment');
  screen.getByText('Not finished: Kilele Creamery, amount 500');
  // Typed again, it is sent all the same.
  await pay();
  await byMenu(line, 'Buyers', 'Buyer payment');
  // The second payment was for the same buyer and amount. Once it is through, the refused one must
  // not be offered either, or it could be paid twice.
  expect(screen.queryByText(/^Not finished/)).toBeNull();
  await press(line, 'Kilele Creamery');
  isThere('Amount (KSh)', '');
});

// Cancelling has to clear both places where text could return: the form when it opens again, and
// the offer.
it('forgets what was cancelled', async () => {
  const { line } = await openScreen('religious', congregation.screens, 'member-register');
  await press(line, '+ Add');
  await type(line, 'Notes', 'HIV support group');
  await press(line, 'Cancel');
  await press(line, '+ Add');
  isThere('Notes', '');
  expect(screen.queryByText(/^Not finished/)).toBeNull();
});

// The form for a new customer sits inside the one for the goods. Its "Cancel" may empty only
// itself, so the quantity of 7 stays.
it('cancels a new customer, and not the goods beside them', async () => {
  const { line } = await openScreen('container', containers.screens, 'ct-issue');
  await type(line, 'Quantity', '7');
  await press(line, '+ New Customer');
  await press(line, 'Cancel');
  isThere('Quantity', '7');
});

// With no network nobody can tell whether the payment got there, hence "May have arrived" where a
// refusal gives "Not finished".
it('names whose payment may have arrived, and brings it back as it was sent', async () => {
  const { line } = await openScreen('schooltransport', transport.screens, 'recordPayment');
  await press(line, /^Zawadi Achieng/);
  await type(line, 'Amount (KSh)', '300');
  line.trouble = 'offline';
  await press(line, 'Record Payment');
  line.trouble = undefined;
  await press(line, 'OK');
  // The amount is changed after the send. The offer must still say 300, which may have been
  // recorded, and not 350, which was never sent.
  await type(line, 'Amount (KSh)', '350');
  await press(line, 'Change');
  screen.getByText('May have arrived: Zawadi Achieng, amount 300');
  await press(line, 'Go on with it');
  isThere('Amount (KSh)', '300');
  await press(line, 'Record Payment');
  expect(screen.queryByText('Go on with it')).toBeNull();
});

// The change reaches the server but its answer is lost. When the form opens again the record
// already holds the note, so there is nothing left to offer.
it('offers nothing that the record says already', async () => {
  const { line } = await openScreen('labour', labour.screens, 'labour-site-detail', {
    params: { id: 4 },
  });
  await press(line, 'Edit Site');
  await type(line, 'Notes', 'Gate code 77');
  const { fetch } = global;
  // Works for one request only: it restores the real `fetch` first, lets the request through, and
  // then throws as if the network had gone. It has to be set just before the save, or an earlier
  // request would use it up.
  global.fetch = async (...request) => {
    global.fetch = fetch;
    await fetch(...request);
    throw new Error(NO_NETWORK);
  };
  for (const name of ['Save Changes', 'OK', '← Back', 'Edit Site']) await press(line, name);
  isThere('Notes', 'Gate code 77');
  expect(screen.queryByText(/^(Not finished|May have)/)).toBeNull();
});

// Cash is tapped for Imani while Zawadi's payment waits unfinished. Zawadi's keeps Mpesa, though
// Cash was the last choice made.
it('keeps how somebody pays with what was typed for them', async () => {
  const { line } = await openScreen('schooltransport', transport.screens, 'recordPayment');
  const pay = async (name: RegExp, amount: string) => {
    await press(line, name);
    await type(line, 'Amount (KSh)', amount);
  };
  await pay(/^Zawadi Achieng/, '1100');
  await press(line, 'Change');
  await pay(/^Imani Wanjiru/, '500');
  for (const name of ['Cash', 'Record Payment', 'Change', /^Zawadi Achieng/])
    await press(line, name);
  expect(screen.getByRole('radio', { name: 'Mpesa' })).toBeChecked();
  // The next one begins with what was tapped last.
  for (const name of ['Change', /^Liam/]) await press(line, name);
  expect(screen.getByRole('radio', { name: 'Cash' })).toBeChecked();
});

// Here the form is reached from a row of another screen, so the failure message itself has to say
// whose payment it was.
it('names whose it was where a row has led to the form, or has the button', async () => {
  const { line } = await openScreen('tours', tours.screens, 'Owed');
  await press(line, 'Collect, Christmas in the Mara');
  await type(line, 'Amount *', '5000');
  line.trouble = 'refusal';
  // Both taps happen with no wait between them, so the form is left before the refusal is in.
  // `settle` then lets the answer arrive.
  fireEvent.press(screen.getByLabelText('Record Payment'));
  fireEvent.press(screen.getByText('← Back'));
  await settle(line);
  screen.getByText('Christmas in the Mara, amount 5000: Not today');
});
