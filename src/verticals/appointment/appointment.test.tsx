/*
 * Presses and types through the appointment screens as a user would, then checks both what is
 * shown and what was sent. Opening a screen gives a line, which carries the calls and lists with
 * `to(path)` what went to a path. Tests that need a second screen hand the same line on, so both
 * see the same bookings. Calls made directly, such as `appointmentBook`, change the records
 * without the open screen knowing, which is how a clash or a late status change is brought about.
 * Order matters for that reason: the screen has to be open and filled in before the direct call.
 */
import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../kit';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  appointmentBook,
  appointmentDashboard,
  appointmentDiary,
  appointmentServiceToggle,
  appointmentStatus,
} from './calls';

walk('appointment', app.screens);

/**
 * `options` takes the screen's params, and a `line` already in use when another screen has to see
 * what was booked before.
 */
const open = (key: string, options = {}) => openScreen('appointment', app.screens, key, options);
/** A day on which only this test books. */
const quiet = addDays(today(), 20);
/**
 * Ten o'clock with provider 2 for service 2, which is Cleaning and lasts 45 minutes. Tests spread
 * it and override what they need; without a `client_id` it books nobody in particular.
 */
const slot = { provider_id: 2, service_id: 2, date: quiet, time_start: 10 };

it('books a new client into the time that the screen shows', async () => {
  const { line } = await open('book');
  await type(line, 'Date', quiet);
  await press(line, '+ New client');
  // The spaces around the name are there on purpose: the request below must have it trimmed.
  await type(line, "New client's name", ' Ann Wairimu ');
  await type(line, 'Phone', '0712 000 555');
  await press(line, 'Brian Otieno');
  await press(line, /^Cleaning/);
  await press(line, 'Morning');
  await press(line, '10:15 AM');
  // 10:15 plus the 45 minutes of Cleaning makes 11:00, and the same start travels as 10.25.
  screen.getByText(/10:15 AM – 11:00 AM · Brian Otieno$/);
  await press(line, 'Book');
  screen.getByText('Booked');
  // The form never sets `client_ref`. It comes from the `reference` option of the call, and the
  // pattern asks for a random (version 4) UUID.
  expect(line.to('/appointment/book')).toEqual([
    {
      ...slot,
      time_start: 10.25,
      notes: '',
      client_name: 'Ann Wairimu',
      client_phone: '0712 000 555',
      client_ref: expect.stringMatching(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab]/),
    },
  ]);
  // The next one may come today.
  expect(screen.getByLabelText('Date')).toHaveDisplayValue(today());
  // The form went back to today after the booking, so the quiet day has to be typed again before
  // its taken times can be seen.
  await type(line, 'Date', quiet);
  await press(line, 'Brian Otieno');
  await press(line, /^Check-up/);
  // A start is taken when the service would run into a booking. Check-up at 10:00 would still be
  // going on at 10:15, from 9:45 it is over in time, and 11:00 is free because Cleaning ends at
  // that very moment.
  screen.getByLabelText('10:00 AM, taken');
  screen.getByLabelText('9:45 AM');
  screen.getByLabelText('11:00 AM');
});

it('asks who comes when a name was typed and nobody chosen', async () => {
  const { line } = await open('book');
  const find = async (name: string) => {
    await type(line, 'Search a client by name or phone...', name);
    // Searching waits for a pause in the typing; without this wait the list would still be that of
    // the earlier search.
    await wait(line, 450);
  };
  await press(line, 'Brian Otieno');
  await press(line, /^Cleaning/);
  await press(line, 'Morning');
  await press(line, '10:15 AM');
  screen.getByText(/^No client · /);
  await find('Achieng');
  // The search shows five at a time, so 7 more means that twelve were found.
  screen.getByText('7 more: type to find them');
  await find('Halima Achieng');
  // The name is typed but neither picked nor marked as new, so the button asks instead of booking;
  // the empty list below proves that nothing was sent.
  await press(line, 'Book');
  screen.getByText('Who is Halima Achieng?');
  await press(line, 'OK');
  expect(line.to('/appointment/book')).toEqual([]);
  await press(line, 'Halima Achieng');
  // Notes belong to the client they were written for. They must be gone when Peter is chosen and
  // back when Halima is chosen again, which the request at the end confirms.
  await type(line, 'Notes (optional)', 'For Halima alone');
  await press(line, 'Change');
  await find('Peter Achieng');
  await press(line, 'Peter Achieng');
  expect(screen.getByLabelText('Notes (optional)')).toHaveDisplayValue('');
  await press(line, 'Change');
  await find('Halima Achieng');
  await press(line, 'Halima Achieng');
  screen.getByText(/^Halima Achieng · .+ · Brian Otieno$/);
  await press(line, 'Book');
  expect(line.to('/appointment/book')).toMatchObject([
    { client_id: 29, notes: 'For Halima alone' },
  ]);
});

describe('while a booking is on its way', () => {
  const chooseClient = async (line: TestLine, name: string) => {
    await type(line, 'Search a client by name or phone...', name);
    await wait(line, 450);
    await press(line, name);
  };
  const bookAt = async (line: TestLine, time: string) => {
    // The order is that of the form: the times depend on the provider and the service, and a time
    // can be pressed once its part of the day is open.
    for (const name of ['Brian Otieno', /^Cleaning/, 'Morning', time, 'Book'])
      await press(line, name);
  };
  const begin = async () => {
    // With a date other than today the screen also opens itself anew after a booking, so these
    // tests show that what was entered meanwhile outlives that as well.
    const { line } = await open('book', { params: { date: quiet } });
    await chooseClient(line, 'Grace Wanjiru');
    // Keeps back the answer to the booking. Clearing `held` afterwards lets later calls through,
    // such as the search for the next client, while this one still waits for `answer()`.
    const answer = hold(line);
    await bookAt(line, '10:15 AM');
    line.held = undefined;
    const end = () => {
      answer();
      return settle(line);
    };
    return { line, end };
  };

  it('the next client can be chosen', async () => {
    const { line, end } = await begin();
    await press(line, 'Change');
    await chooseClient(line, 'Peter Achieng');
    await end();
    screen.getByText('Booked');
    screen.getByText('Peter Achieng');
  });

  it('a note that is typed is about the same client, and about nobody else', async () => {
    // Grace stays on the form after the answer because something was typed about her since the
    // booking was sent; an untouched form would have been emptied.
    const { line, end } = await begin();
    await type(line, 'Notes (optional)', 'Brings her mother');
    await end();
    screen.getByText('Grace Wanjiru');
    await press(line, 'Change');
    await chooseClient(line, 'Peter Achieng');
    expect(screen.getByLabelText('Notes (optional)')).toHaveDisplayValue('');
  });
});

it('saves the profile once something in it differs', async () => {
  const { line } = await open('profile');
  expect(screen.getByLabelText('Save')).toBeDisabled();
  await type(line, 'City / town', 'Kisumu');
  await press(line, 'Save');
  expect(line.to('/appointment/profile/save')).toMatchObject([{ city: 'Kisumu' }]);
  // What was saved is now what the form compares with, so there is nothing left to send.
  expect(screen.getByLabelText('Save')).toBeDisabled();
});

it('says that a time is taken when the server does, until another one is chosen', async () => {
  const { line } = await open('book');
  await type(line, 'Date', quiet);
  await press(line, 'Brian Otieno');
  await press(line, /^Cleaning/);
  await press(line, 'Morning');
  await press(line, '10:00 AM');
  // Booked past the open screen, which goes on offering 10:00. From 9:30 the 45 minutes last until
  // 10:15: 10:00 clashes, and 10:15 is just free.
  await appointmentBook({ ...slot, time_start: 9.5, notes: '', client_id: 1 });
  await press(line, 'Book');
  screen.getByText('This time is taken');
  await press(line, '10:15 AM');
  expect(screen.queryByText('This time is taken')).toBeNull();
  await press(line, 'Book');

  const { providers } = await appointmentDiary({ date: quiet });
  // The refused attempt at 10:00 must have left nothing behind, so the day holds 9:30 and then
  // 10:15.
  const [first, second] = providers.find(({ id }) => id === 2)?.appointments ?? [];
  expect([first?.time_start, second?.time_start]).toEqual([9.5, 10.25]);
  await open('appointment', { line, params: { appointmentId: second?.id } });
  await press(line, 'Edit');
  await press(line, 'Amina Hassan');
  await press(line, '10:00 AM');
  // Takes the same hour with provider 3, Amina Hassan, after the form has chosen it, so that a
  // change is refused just as a booking is.
  await appointmentBook({ ...slot, provider_id: 3, notes: '' });
  await press(line, 'Save');
  screen.getByText('This time is taken');
  await press(line, 'Kevin Mutua');
  await press(line, '10:00 AM');
  await press(line, 'Save');
  screen.getByText('Appointment updated successfully');
  // The refused change was sent too, hence the last request. Service, date and notes are as stored
  // and therefore left out.
  expect(line.to('/appointment/update').at(-1)).toEqual({
    appointment_id: second?.id,
    provider_id: 4,
    time_start: 10,
  });
});

it('offers what did not arrive to whoever looked for it in the diary', async () => {
  const { line } = await open('book');
  await press(line, '+ New client');
  await type(line, "New client's name", 'Ann Wairimu');
  await press(line, 'Menu');
  await press(line, 'Diary');
  await press(line, '+ Book');
  // The unfinished form is offered rather than filled in unasked, so the offer has to be accepted
  // before the name is back.
  await press(line, 'Go on with it');
  expect(screen.getByLabelText("New client's name")).toHaveDisplayValue('Ann Wairimu');
});

it('comes back to the day of the diary that was shown, and to today', async () => {
  const { line } = await open('diary');
  const before = shown();
  // Two rounds, because the day remembered from the first must not come back once Today was
  // pressed.
  for (let round = 0; round < 2; round++) {
    await press(line, 'Next day');
    const tomorrow = shown();
    await press(line, '+ Book');
    await press(line, '← Back');
    expect(shown()).toBe(tomorrow);
    await press(line, 'Today');
    expect(shown()).toBe(before);
  }
});

it('keeps a booked service that is not offered any more, and sends only what changed', async () => {
  const { line } = await open('services');
  // Booked while the service can still be chosen; it is switched off further down, before the
  // appointment is edited.
  const { id } = await appointmentBook({ ...slot, notes: '' });
  await press(line, 'Cleaning');
  await type(line, 'Price (KSh)', '2,800');
  await press(line, 'Save');
  // The thousands comma is dropped from the price, and the fields that were not touched are sent
  // along.
  expect(line.to('/appointment/service/save')).toEqual([
    { service_id: 2, name: 'Cleaning', duration: 45, price: 2800 },
  ]);
  await appointmentServiceToggle({ service_id: 2 });
  await open('appointment', { line, params: { appointmentId: id } });
  await press(line, 'Edit');
  await type(line, 'Notes', 'Bring the X-ray');
  await press(line, 'Save');
  screen.getByText('Bring the X-ray');
  // Had the form lost the service that is switched off, a `service_id` would show up here or
  // nothing could be saved.
  expect(line.to('/appointment/update')).toEqual([
    { appointment_id: id, notes: 'Bring the X-ray' },
  ]);
});

it('moves an appointment on once, and the day adds up', async () => {
  const { line } = await open('dashboard');
  const { id } = await appointmentBook({ ...slot, provider_id: 4, date: today(), notes: '' });
  // Checks two sums: the three groups of the dashboard add up to its count for today, and the
  // diary of the same day counts as many. Gives back the number completed, for comparing before
  // and after.
  const expectSum = async () => {
    const { today_count, completed, upcoming, no_shows } = await appointmentDashboard();
    expect(completed + upcoming + no_shows).toBe(today_count);
    expect((await appointmentDiary({ date: today() })).appointment_count).toBe(today_count);
    return completed;
  };
  const before = await expectSum();
  await open('appointment', { line, params: { appointmentId: id } });
  // Being confirmed can be skipped, as a booked appointment may go straight to arrived. Each step
  // asks first, hence the Yes.
  for (const step of ['Arrived', 'Start', 'Complete']) {
    await press(line, step);
    await press(line, 'Yes');
  }
  expect(await expectSum()).toBe(before + 1);
  // A done appointment has no next step, and Edit goes away together with the step buttons.
  expect(screen.queryByText('Edit')).toBeNull();

  const other = await appointmentBook({ ...slot, provider_id: 3, date: today(), notes: '' });
  await open('appointment', { line, params: { appointmentId: other.id } });
  // Cancelled behind the open screen, which still offers No-show. The server has to refuse the
  // step, and the day must add up all the same.
  await appointmentStatus({ appointment_id: other.id ?? 0, status: 'cancelled' });
  await press(line, 'No-show');
  await press(line, 'Yes');
  screen.getByText('This appointment is cancelled already');
  await expectSum();
});

it('says everything that is wrong with the hours, and sends nothing', async () => {
  const { line } = await open('hours');
  await type(line, 'Open until', '8 AM');
  await type(line, 'Time between slots', '4');
  await type(line, 'No-show after', '');
  await press(line, 'Save');
  // All three messages come in one go, joined by line breaks. 4 is below the least of 5 minutes,
  // and an empty field counts as out of range too.
  expect(shown()).toContain(
    'Open time must be before close time\nInterval must be 5-60 minutes\nThreshold must be 5-60 minutes',
  );
  expect(line.to('/appointment/hours/save')).toEqual([]);
});
