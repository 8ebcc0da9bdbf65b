import { screen } from '@testing-library/react-native';
import { openScreen, press } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './screens';

walk('bnb', screens);

it('never shows the month under "Week"', async () => {
  const { line } = await openScreen('bnb', screens, 'bnb-revpar');
  const rooms = () => screen.queryAllByText(/\d nights/).length;
  expect(rooms()).toBe(9);
  line.trouble = 'offline';
  await press(line, 'Week');
  expect(rooms()).toBe(0);
  screen.getByText('Could not load');
  line.trouble = undefined;
  await press(line, 'Retry');
  expect(rooms()).toBe(9);
  expect(line.to('/bnb/revpar').at(-1)).toEqual({ period: 'week' });
});
