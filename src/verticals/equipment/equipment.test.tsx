import { screen } from '@testing-library/react-native';
import { openScreen, press, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './screens';

walk('equipment', screens);

it('books out what is free, and says when it is too much', async () => {
  const { line } = await openScreen('equipment', screens, 'equipment-book');
  await type(line, 'Customer name', ' Jane Achieng ');
  await press(line, 'Plastic chairs');
  await type(line, 'Quantity', '1,000');
  await type(line, 'Out date', '5/1/2027');
  await press(line, 'Book out');
  screen.getByText('Only 240 are free');
  await press(line, 'OK');
  await type(line, 'Quantity', '200');
  await press(line, 'Book out');
  expect(line.to('/equipment/book').at(-1)).toEqual({
    customer_name: 'Jane Achieng',
    item_id: 1,
    quantity: 200,
    out_date: '2027-01-05',
    deposit: false,
  });
});

it.each(['', '2.5', 'ten', '-3'])('never sends the quantity "%s"', async quantity => {
  const { line } = await openScreen('equipment', screens, 'equipment-book');
  await type(line, 'Customer name', 'Jane');
  await press(line, 'Plastic chairs');
  await type(line, 'Quantity', quantity);
  await press(line, 'Book out');
  expect(line.to('/equipment/book')).toEqual([]);
});
