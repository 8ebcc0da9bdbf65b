import { screen } from '@testing-library/react-native';
import { getQueue } from '../core/offline/queue';
import { connect, signIn } from '../testing/line';
import { draw, press, type, wait } from '../testing/screen';
import { HostShell } from './hostShell';

it('who signs in at the centre records beside the road, on a screen that was not open before', async () => {
  const line = connect();
  line.troubled = '/dairy/rates';
  line.trouble = 'offline';
  await draw(line, <HostShell me={signIn(line, 'dairy')} onSignOut={() => {}} />);
  // A load that the network lost comes later, and each comes once.
  await wait(line, 4500);
  line.trouble = undefined;
  await wait(line, 4500);
  expect(line.to('/dairy/farmers')).toHaveLength(1);
  Object.assign(line, { trouble: 'offline', troubled: undefined });
  await press(line, 'Record');
  await type(line, 'Search by name, number, or phone', 'f003');
  await press(line, 'Mary Muthoni');
  await type(line, 'Litres', '12.5');
  await press(line, 'Record collection · KSh 650');
  screen.getByText(/Mary Muthoni · 12.5L .* waits on this phone/);
  expect(getQueue()).toHaveLength(1);
}, 20_000);
