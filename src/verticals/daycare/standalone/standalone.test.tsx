/*
 * Drives the daycare screens the way a user would and then checks what went over the line. Each
 * test opens a screen by its key, presses and types by visible label, and compares the requests
 * recorded for a path with the ones expected. A test that has to prepare the line, or to open two
 * screens on one state, passes the same line along.
 */
import { screen } from '@testing-library/react-native';
import { connect } from '../../../testing/line';
import { openScreen, press, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { daycareChildSave } from '../office/calls';
import { app } from './app';

// Jest lifts this above the imports, so the picker is already an empty object when the app's
// screens load it.
jest.mock('expo-image-picker', () => ({}));

walk('daycare', app.screens);

const open = (key: string, options = {}) => openScreen('daycare', app.screens, key, options);

it('hands a child to a stranger with a reason, and names no approver', async () => {
  const { line } = await open('pickup');
  await press(line, 'Collect');
  await type(line, 'Type a name', 'Uncle Ben');
  await type(line, 'Why is this person collecting?', ' ');
  await press(line, 'Request override');
  // A reason of one space counts as no reason, so the request must not have left yet.
  expect(line.to('/daycare/checkout')).toEqual([]);
  await type(line, 'Why is this person collecting?', 'In a hurry');
  await press(line, 'Request override');
  expect(line.to('/daycare/checkout')).toEqual([
    { attendance_id: expect.any(Number), collected_by: 'Uncle Ben', override_reason: 'In a hurry' },
  ]);
  screen.getByText(/collected — by Uncle Ben$/);
});

it('saves no menu that it could not read, and all of one that it could', async () => {
  const line = connect();
  // Reads of this path fail until `trouble` is cleared further down.
  Object.assign(line, { trouble: 'error', troubled: '/daycare/app/menu' });
  await open('menu', { line });
  await press(line, 'Save menu');
  // The single entry is the failed read, with its empty body. Pressing Save added nothing, so a
  // menu that was never read cannot be overwritten with blanks.
  expect(line.to('/daycare/app/menu')).toEqual([{}]);

  line.trouble = undefined;
  await press(line, 'Retry');
  const [uji] = screen.getAllByDisplayValue('Uji and bread');
  expect(uji).toBeTruthy();
  await type(line, 'Lunch', 'Pilau');
  await press(line, 'Save menu');
  // Index 2 is the save: 0 was the failed read and 1 the retry.
  const { entries } = line.to('/daycare/app/menu')[2] as { entries: object[] };
  expect(entries).toHaveLength(15);
  expect(entries.slice(0, 2)).toMatchObject([
    { description: 'Uji and bread' },
    { description: 'Pilau' },
  ]);
});

it('says what the parent of a child on the bus was told', async () => {
  const { line } = await open('routes');
  await press(line, 'South B and Hazina');
  await press(line, 'Amani Otieno');
  screen.getByText(/^Grace Achieng was told/);
  expect(line.to('/daycare/app/board')).toEqual([{ route_id: 1, child_id: 1, event: 'board' }]);
});

it('bills the children of a room that is new', async () => {
  const { line } = await open('generate');
  await daycareChildSave({ name: 'Zuri Hassan', parent_name: 'Aisha Hassan', room: 'Giraffe' });
  // The screen is opened a second time on the same line, after the child was saved, so that
  // Giraffe is among its rooms.
  await open('generate', { line });
  await press(line, 'Term 3');
  await press(line, 'Giraffe');
  await press(line, 'Generate invoices');
  expect(line.to('/daycare/app/invoices')).toEqual([{ term_id: 3, room: 'Giraffe' }]);
});

it('finds a debt under its age', async () => {
  const { line } = await open('arrears');
  await press(line, '30-60 days');
  screen.getByText('Pendo Kiptoo');
  screen.getByText('KSh 5,000');
});
