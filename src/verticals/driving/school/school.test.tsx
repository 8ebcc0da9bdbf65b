/*
 * Opens driving screens by their key in the screen table and checks what they send and what they
 * show. Where a test acts, it finds fields and buttons by their visible labels. It then looks at
 * the requests that line recorded or at the text on the screen.
 */
import { screen } from '@testing-library/react-native';
import { openScreen, press, type } from '../../../testing/screen';
import { screens } from '../screens';

const open = (key: string, options = {}) => openScreen('driving', screens, key, options);

it('saves the settings that the form shows, where 0 means that nothing is set', async () => {
  const { line } = await open('BusinessSettings');
  // A typed 0 counts as not set, so the request below must carry the usual value, 2.
  await type(line, 'Near-end threshold', '0');
  // This toggle starts switched on, so one press turns it off and the request must carry false.
  await press(line, 'Auto-send receipts');
  await press(line, 'Save Settings');
  expect(line.to('/driving/settings/save')).toEqual([
    {
      day_rollover_hour: 19,
      default_lesson_duration: 1,
      at_risk_threshold_days: 14,
      near_end_threshold: 2,
      max_lessons_per_vehicle_per_day: 6,
      fuel_rate_per_km: 15,
      cancellation_deducts_lesson: false,
      receipt_auto_send: false,
    },
  ]);
});

it('shows an instructor no earnings but their own', async () => {
  await open('InstructorEarnings', { person: 3 });
  // getByText throws when nothing matches, so this line is a check too. Without it the test would
  // also pass on an empty screen.
  screen.getByText('Amina Hassan');
  expect(screen.queryByText('Kevin Mutua')).toBeNull();
});

it('keeps a fill-up that was closed before it was saved', async () => {
  const { line } = await open('FuelLog');
  await press(line, '+ Record');
  await press(line, 'KDA 512B');
  await type(line, 'Litres', '30');
  // The vehicle and the litres are not entered again after this, so finding them in the request
  // shows that they outlived the closed form.
  await press(line, 'Cancel');
  await press(line, '+ Record');
  await type(line, 'Cost (KSh)', '5400');
  await press(line, 'Save');
  // toMatchObject compares just the two kept fields; the cost and the mileage are not checked.
  expect(line.to('/driving/vehicles/fuel')).toMatchObject([{ vehicle_id: 1, litres: 30 }]);
  expect(screen.queryByLabelText('Litres')).toBeNull();
});
