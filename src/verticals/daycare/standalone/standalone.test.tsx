import { screen } from '@testing-library/react-native';
import { addDays, today } from '../../../kit';
import { connect } from '../../../testing/line';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { daycareAttendanceToday } from '../calls';
import { daycareInstalmentCreate } from '../fees/calls';
import { daycareChildSave } from '../office/calls';
import { app } from './app';

jest.mock('expo-image-picker', () => ({}));

walk('daycare', app.screens);

const open = (key: string, options = {}) => openScreen('daycare', app.screens, key, options);

it('hands a child to a stranger only with an approval, as the host does', async () => {
  const { line } = await open('pickup', { person: 3 });
  await press(line, 'Collect');
  await type(line, 'Type a name', 'Uncle Ben');
  await type(line, 'Why is this person collecting?', 'In a hurry');
  await press(line, 'Request override');
  expect(line.to('/daycare/checkout')).toEqual([]);
});

it('saves no menu that it could not read, and all of one that it could', async () => {
  const line = connect();
  Object.assign(line, { trouble: 'error', troubled: '/daycare/app/menu' });
  await open('menu', { line });
  await press(line, 'Save menu');
  expect(line.to('/daycare/app/menu')).toEqual([{}]);

  line.trouble = undefined;
  await press(line, 'Retry');
  const [uji] = screen.getAllByDisplayValue('Uji and bread');
  expect(uji).toBeTruthy();
  await type(line, 'Lunch', 'Pilau');
  await press(line, 'Save menu');
  const { entries } = line.to('/daycare/app/menu')[2] as { entries: object[] };
  expect(entries).toHaveLength(15);
  expect(entries.slice(0, 2)).toMatchObject([
    { description: 'Uji and bread' },
    { description: 'Pilau' },
  ]);
});

it('lets a child on the bus once', async () => {
  const { line } = await open('routes');
  await press(line, 'South B and Hazina');
  await press(line, 'Amani Otieno');
  screen.getByText(/^Grace Achieng was told/);
  await press(line, 'Amani Otieno');
  screen.getByText('Amani Otieno is on the bus already');
  expect((await daycareAttendanceToday()).children[0]?.status).toBe('on_site');
});

it('bills the children of a room that is new', async () => {
  const { line } = await open('generate');
  await daycareChildSave({ name: 'Zuri Hassan', parent_name: 'Aisha Hassan', room: 'Giraffe' });
  await open('generate', { line });
  await press(line, 'Term 3');
  await press(line, 'Giraffe');
  await press(line, 'Generate invoices');
  expect(line.to('/daycare/app/invoices')).toEqual([{ term_id: 3, room: 'Giraffe' }]);
});

it('keeps a term that is billed ahead apart from this one', async () => {
  const { line } = await open('profit');
  const thisTerm = shown();
  await open('generate', { line });
  await press(line, 'Term 3');
  await press(line, 'Generate invoices');
  await open('arrears', { line });
  expect(screen.getAllByText('Term 2')).toHaveLength(6);
  await open('profit', { line });
  expect(shown()).toBe(thisTerm);
});

it('finds a debt under its age, also where a plan is for a part of it', async () => {
  const { line } = await open('arrears');
  await daycareInstalmentCreate({
    child_id: 11,
    total_amount: 2000,
    instalment_count: 2,
    first_due_date: addDays(today(), 7),
  });
  await open('arrears', { line });
  await press(line, '30-60 days');
  screen.getByText('Pendo Kiptoo');
  screen.getByText('KSh 3,000');
});
