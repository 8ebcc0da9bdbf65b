/*
 * Drives the staff list and the person form through taps and typing, then checks two sides: what
 * the screen shows and which calls `line` recorded. Most tests begin on a person's form or on the
 * list of the "mall" business, where a successful save or removal leads back to the list. The
 * expected entries pin down what the form sends for untouched roles, hidden phone numbers and
 * cancelled questions. The last test replaces the answers for staff and config, to check the
 * summary of roles and money by itself.
 */
import { screen } from '@testing-library/react-native';
import { on } from '../../backoffice/practice';
import { connect } from '../testing/line';
import { openScreen, press, shown, type } from '../testing/screen';
import { walk } from '../testing/walk';
import { getConfig, getStaff, type Person, saveStaff } from './staff';
import { staffScreens } from './staffScreens';

walk('carwash', staffScreens);

/**
 * Id 0 opens the empty form for a new person, any other id the form of somebody on the list.
 */
const openPerson = (id: number, business = 'mall') =>
  openScreen(business, staffScreens, 'staff-person', { params: { id } });

it('adds a person with the apps that were tapped', async () => {
  const { line } = await openScreen('mall', staffScreens, 'staff');
  await press(line, 'Add someone');
  expect(screen.getByLabelText('Give them a name first')).toBeDisabled();
  await type(line, 'Name', ' Joseph Kariuki ');
  await type(line, 'Their phone number', '0711 222 333');
  await press(line, 'PIN on the yard phone');
  await press(line, 'Manager');
  await press(line, 'Save');
  // The number typed earlier is not sent: choosing the PIN hides its field, and a new person has
  // no earlier number to send back. The dairy is sent as "none" because access has to be given app
  // by app.
  expect(line.to('/staff/save')).toMatchObject([
    {
      name: 'Joseph Kariuki',
      phone: '',
      sign_in: 'pin',
      roles: { dairy: 'none', carwash: 'manager' },
    },
  ]);
  screen.getByText('Joseph Kariuki has been updated.');
  screen.getByText('5 people');
  screen.getByText('carwash · manager');
});

it('leaves the roles alone when a phone number is put right', async () => {
  const { line } = await openPerson(2);
  await type(line, 'Their phone number', '0722 333 444');
  await press(line, 'Save');
  // Brian has one role for the whole business and none by app, so untouched roles go out as an
  // empty object.
  expect(line.to('/staff/save')).toEqual([
    { staff_id: 2, name: 'Brian Otieno', phone: '0722 333 444', sign_in: 'phone', roles: {} },
  ]);
});

it('leaves the number of somebody who signs in by PIN', async () => {
  const { line } = await openScreen('mall', staffScreens, 'staff');
  // This save bypasses the form to give Amina a number, which the form does not show for a PIN. It
  // is recorded too, so the check below takes the last call.
  await saveStaff({ staff_id: 3, name: 'Amina Hassan', phone: '0799 111 222' });
  await press(line, 'Amina Hassan');
  await press(line, 'Save');
  expect(line.to('/staff/save').at(-1)).toMatchObject({ sign_in: 'pin', phone: '0799 111 222' });
});

it('keeps the other apps as they are shown when one is changed', async () => {
  const { line } = await openPerson(2);
  await press(line, 'Manager');
  await press(line, 'Save');
  // One tap turns Brian's single role, supervisor, into one entry per app. Sending the carwash
  // alone would leave him without access to the other two.
  expect(line.to('/staff/save')).toMatchObject([
    { roles: { dairy: 'supervisor', salon: 'supervisor', carwash: 'manager' } },
  ]);
});

it('clears a PIN only after a yes', async () => {
  const { line } = await openPerson(3);
  await press(line, 'Reset their PIN');
  await press(line, 'Cancel');
  expect(line.to('/staff/reset-pin')).toEqual([]);
  await press(line, 'Reset their PIN');
  await press(line, 'Reset');
  screen.getByText('PIN has been reset.');
  // Looks at the data behind the line, since the notice alone would not prove that the PIN is
  // gone.
  expect(line.business('mall').staff.find(({ id }) => id === 3)?.has_pin).toBe(false);
});

it('removes a person, but never the owner', async () => {
  const { line } = await openPerson(4);
  await press(line, 'Remove Kevin');
  await press(line, 'Remove');
  // The list starts with four people, so one removal leaves three.
  screen.getByText('3 people');
  expect(screen.queryByText('Kevin Mutua')).toBeNull();
  await openPerson(1);
  expect(screen.queryByLabelText(/^Remove/)).toBeNull();
});

it('warns before somebody is added twice, after an answer that got lost', async () => {
  const { line } = await openPerson(0);
  await type(line, 'Name', 'Joseph Kariuki');
  line.deaf = true;
  await press(line, 'Save');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Save');
  await press(line, 'Not yet');
  screen.getByText('Joseph Kariuki is already on the staff list.');
  // The first save arrived although its answer was lost, so the name is on the list by now. "Not
  // yet" holds back the second save, and the count stays at one.
  expect(line.to('/staff/save')).toHaveLength(1);
});

// Each case gives the fields laid over Jane, her chips and her reach. In the first, the explicit
// "none" for app 1 wins over ownership, while the shop, which has no entry, falls back to manager.
// "accountant" has no label among the options and is shown as it is.
it.each<[Partial<Person>, string, string]>([
  [{ is_owner: true, roles: { 1: 'none' } }, 'CA · No access CA · Manager', 'All the money'],
  [{ role: 'attendant' }, 'CA · Attendant CA · Attendant', 'No money'],
  [{ roles: { 1: 'accountant' } }, 'CA · accountant CA · No access', 'App takings'],
  [{ role: 'manager', roles: { 1: 'supervisor' } }, 'CA · Supervisor CA · No access', 'Today only'],
  [{ roles: { 1: 'manager', shop: 'supervisor' } }, 'CA · Manager CA · Supervisor', 'App takings'],
])('shows at a glance what %j may do', async (person, chips, reach) => {
  const line = connect();
  // Both names shorten to "CA". The first app is keyed by its id, "1", the second by its slug, as
  // it has no id.
  const apps = [
    { id: 1, slug: 'carwash', name: 'Car wash' },
    { slug: 'shop', name: 'Carpets' },
  ];
  line.business('carwash').answers.unshift(
    on(getStaff, () => [{ id: 1, name: 'Jane', ...person }]),
    on(getConfig, () => ({ apps })),
  );
  await openScreen('carwash', staffScreens, 'staff', { line });
  await press(line, 'At a glance');
  expect(shown()).toContain(`${reach} ${chips}`);
});
