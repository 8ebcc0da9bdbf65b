import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { connect } from '../testing/line';
import { draw } from '../testing/screen';
import { Button } from './button';
import { Field } from './fields';
import { PinPad } from './pinPad';
import { pressLasts } from './press';

/** A finger on the glass, by its place and the moment it came down. */
const finger = (name: string, pageY: number, timestamp: number) => {
  const currentTarget = screen.getByRole('button', { name });
  fireEvent.press(currentTarget, { nativeEvent: { pageX: 100, pageY, timestamp }, currentTarget });
};

/** Each press takes its button away, and the next debtor's comes to stand in its place. */
function Debtors() {
  const [paid, setPaid] = useState<string[]>([]);
  const debtors = ['Ann', 'Ben', 'Cleo', 'Dan', 'Eve', 'Finn'].filter(name => !paid.includes(name));
  return (
    <>
      <Text>{`Paid: ${paid.join()}`}</Text>
      {debtors.map(name => (
        <Button key={name} label={name} onPress={() => setPaid([...paid, name])} />
      ))}
    </>
  );
}

it('takes the second half of a double press for nothing, and every other press for one', async () => {
  await draw(connect(), <Debtors />);
  const now = performance.now();
  finger('Ann', 200, now);
  for (const late of [100, 300, 450]) finger('Ben', 205, now + late);
  screen.getByText('Paid: Ann');
  finger('Ben', 200, now + 1000);
  for (const [i, name] of ['Cleo', 'Dan', 'Eve'].entries())
    finger(name, 240 + i * 40, now + 1050 + i);
  screen.getByText('Paid: Ann,Ben,Cleo,Dan,Eve');
  // What the last press did comes into view only now: the finger may still be hammering.
  pressLasts();
  finger('Finn', 320, performance.now() + 200);
  screen.getByText('Paid: Ann,Ben,Cleo,Dan,Eve');
  // A keyboard and a screen reader press no place.
  fireEvent.press(screen.getByText('Finn'));
  screen.getByText('Paid: Ann,Ben,Cleo,Dan,Eve,Finn');
});

it('counts the press of somebody who has typed since the last one, whatever comes into view', async () => {
  await draw(
    connect(),
    <>
      <Field label="Phone" value="" onChange={() => {}} />
      <Debtors />
    </>,
  );
  finger('Ann', 200, performance.now() - 5000);
  fireEvent.changeText(screen.getByLabelText('Phone'), '0722 000 411');
  pressLasts();
  finger('Ben', 200, performance.now() + 200);
  screen.getByText('Paid: Ann,Ben');
});

it('counts every press on a key, but none that had been meant for something else', async () => {
  const pins: string[] = [];
  await draw(connect(), <PinPad asks="Your PIN" onPin={pin => pins.push(pin)} />);
  const now = performance.now() + 10_000;
  for (const late of [0, 80, 160, 240]) finger('1', 600, now + late);
  expect(pins).toEqual(['1111']);
  for (const late of [300, 400]) finger('2', 600, now + late);
  for (const late of [1000, 1080, 1160, 1240]) finger('2', 600, now + late);
  expect(pins).toEqual(['1111', '2222']);
});
