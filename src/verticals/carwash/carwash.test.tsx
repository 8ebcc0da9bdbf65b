import { screen } from '@testing-library/react-native';
import { openScreen, press, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './screens';

walk('carwash', screens);

it('records a wash and finds it under Today', async () => {
  const { line } = await openScreen('carwash', screens, 'record');
  await type(line, 'Number plate', ' kdz 900x ');
  await press(line, 'Exterior');
  await press(line, 'Not paid');
  await press(line, 'Kevin Mutua');
  await press(line, 'Record it');
  expect(line.to('/carwash/record')).toEqual([
    {
      plate: 'kdz 900x',
      service_id: 2,
      attendant_id: 4,
      payment_status: 'unpaid',
      client_uuid: expect.stringMatching(/^[0-9a-f-]{36}$/),
    },
  ]);
  screen.getByText('3 cars');
  screen.getByText('KDZ 900X');
});
