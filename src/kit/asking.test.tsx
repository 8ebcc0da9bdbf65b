/*
 * Tests ticks, text fields and the draft behind them, mostly through one small form. The form
 * copies its draft into `held` at each render, so a test can compare what a person sees in a field
 * with the value that would be sent. Taps and typing go through the shared helpers, while focus,
 * blur and the iOS calendar are fired by hand.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Platform, TextInput } from 'react-native';
import { connect } from '../testing/line';
import { draw, press, type, wait } from '../testing/screen';
import { Ticks, tickedOf } from './choices';
import { Field } from './fields';
import { useDraft } from './useDraft';

/**
 * The values are the positions: Ann is 0, Brian 1 and Joyce 2.
 */
const PEOPLE = ['Ann', 'Brian', 'Joyce'].map((label, value) => ({ value, label }));

let held: { ticked: number[]; day: string; plate: string };

function Form() {
  // Nobody in the list has the value 7, so `tickedOf` has somebody to leave out from the start.
  const { entry, bind } = useDraft({ ticked: [7, 2], day: '2027-01-31', plate: '' });
  held = { ...entry, ticked: tickedOf(PEOPLE, entry.ticked) };
  return (
    <>
      <Ticks all label="Who came" options={PEOPLE} {...bind('ticked')} value={held.ticked} />
      <Field label="Day" kind="day" {...bind('day')} />
      <Field label="Plate" kind="capitals" {...bind('plate')} />
    </>
  );
}

it('ticks people in the order of the taps, and never one who is not listed any more', async () => {
  const line = connect();
  await draw(line, <Form />);
  expect(held.ticked).toEqual([2]);
  await press(line, 'Ann');
  expect(held.ticked).toEqual([2, 0]);
  await press(line, 'Select all');
  await press(line, 'Brian');
  // "Select all" puts the ticks in the order of the list, 0, 1, 2, and the tap on Brian takes 1
  // out. Had it added to the earlier taps, 2 would still come first.
  expect(held.ticked).toEqual([0, 2]);
});

it('takes a day from the calendar of the phone as the day of the place', async () => {
  const line = connect();
  await draw(line, <Form />);
  await press(line, 'A day later');
  expect(held.day).toBe('2027-02-01');
  // Months count from 0, so this is 5 March, half an hour after midnight local time. East of
  // Greenwich it is still 4 March in UTC, and a day taken from UTC would be wrong there.
  const picked = new Date(2027, 2, 5, 0, 30);
  require('@react-native-community/datetimepicker/jest').mockAndroidDialogDateChange(picked);
  await press(line, 'Calendar');
  // The mock above answers the Android dialog. On iOS the calendar is part of the screen and needs
  // its change event fired.
  if (Platform.OS === 'ios')
    fireEvent(screen.getByTestId('calendar'), 'change', {
      nativeEvent: { timestamp: picked.getTime() },
    });
  expect(held.day).toBe('2027-03-05');
  await type(line, 'Day', '5/1/2027');
  expect(held.day).toBe('5/1/2027');
});

it('leaves a search at a tap on what it found, so that the next one takes its place', async () => {
  const line = connect();
  const people = [...'abcdefghijklm'].map((label, value) => ({ value, label }));
  await draw(line, <Ticks label="Who came" options={people} value={[]} onChange={() => {}} />);
  const blur = jest.spyOn(TextInput.prototype, 'blur');
  fireEvent(screen.getByLabelText('Search'), 'focus', { currentTarget: {} });
  // Focus alone must not end the search; the tap on a result has to.
  expect(blur).not.toHaveBeenCalled();
  await press(line, 'a');
  expect(blur).toHaveBeenCalled();
});

it('leaves the letters alone that a keyboard is at work on, and sends capitals', async () => {
  const line = connect();
  await draw(line, <Form />);
  const plate = screen.getByLabelText('Plate');
  fireEvent(plate, 'focus', { currentTarget: {} });
  await type(line, 'Plate', 'kda 1a');
  // While the field has focus it keeps the small letters as typed, and the draft already holds
  // capitals. The field itself changes after the blur.
  expect(plate).toHaveDisplayValue('kda 1a');
  expect(held.plate).toBe('KDA 1A');
  fireEvent(plate, 'blur');
  await wait(line, 300);
  expect(plate).toHaveDisplayValue('KDA 1A');
});
