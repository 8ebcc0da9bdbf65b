import { screen } from '@testing-library/react-native';
import { openScreen, press, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { screens } from '../screens';

walk('dairy', screens);

it('finds a farmer by number, in any case', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await type(line, 'Search by name, number, or phone', 'f-002');
  screen.getByText('Peter Njoroge');
  expect(screen.queryByText('Grace Wambui')).toBeNull();
  await type(line, 'Search by name, number, or phone', 'zebra');
  screen.getByText('No results for "zebra"');
});

it('adds a farmer and shows the number that the server gave', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await press(line, '+ Add farmer');
  await type(line, 'Name *', 'Joseph Kariuki');
  await press(line, 'Save farmer');
  expect(line.to('/dairy/farmer/save')).toMatchObject([{ farmer_id: 0, payment_method: 'mpesa' }]);
  screen.getByText('Joseph Kariuki added · F-011');
  screen.getByText('Joseph Kariuki');
});

it('keeps what was typed when the save is refused', async () => {
  const { line } = await openScreen('dairy', screens, 'dairy-farmers');
  await press(line, /Grace Wambui/);
  await type(line, 'Phone *', '0700');
  line.trouble = 'refusal';
  await press(line, 'Save farmer');
  screen.getAllByText('Not today');
  screen.getByDisplayValue('0700');
});
