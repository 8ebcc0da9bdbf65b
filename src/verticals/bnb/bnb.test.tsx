import { screen } from '@testing-library/react-native';
import { openScreen, press } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './screens';

walk('bnb', screens);

it('never shows the month under "Week"', async () => {
  const { line } = await openScreen('bnb', screens, 'bnb-revpar');
  screen.getByText('21/30 nights');
  line.trouble = 'offline';
  await press(line, 'Week');
  expect(screen.queryByText('21/30 nights')).toBeNull();
  screen.getByText('Could not load');
  line.trouble = undefined;
  await press(line, 'Retry');
  screen.getByText('5/7 nights');
});
