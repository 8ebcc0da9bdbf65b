/*
 * Checks lessons from the screen through to what the school's figures say afterwards. Some tests
 * press buttons and others call the requests directly, but both work on the line that `open` sets
 * up, so a screen is opened first even where nothing on it is pressed. The ids of the people are
 * those of the sample data.
 */
import { screen } from '@testing-library/react-native';
import { today } from '../../../kit';
import { openScreen, press, type } from '../../../testing/screen';
import { drivingReconciliation } from '../money/calls';
import { screens } from '../screens';
import { drivingStudents } from '../students/calls';
import { drivingAttend, drivingSchedule, drivingToday } from './calls';

const open = (key: string, options = {}) => openScreen('driving', screens, key, options);

/** Samuel learns on the truck. */
const [ANN, SAMUEL] = [1, 7];
const AMINA = 3;

it('takes one lesson off the package when it was attended', async () => {
  const { line } = await open('Attendance');
  const { lessons } = await drivingToday();
  // The name of the last lesson still to be marked, used to find its student before and after. The
  // press below has to reach that same row for the count to fall by one.
  const { student_name: search = '' } = lessons.findLast(one => one.status === 'scheduled') ?? {};
  const [before] = await drivingStudents({ search });
  await press(line, 'Attended');
  const [after] = await drivingStudents({ search });
  expect(after?.lessons_remaining).toBe((before?.lessons_remaining ?? 0) - 1);
  // In lower case this matches the pills and not the "Attended" buttons. One of the two is the
  // lesson just marked.
  expect(screen.getAllByText('attended')).toHaveLength(2);
});

it('never books a student on a vehicle of another class', async () => {
  const { line } = await open('ScheduleLesson', { params: { student_id: ANN } });
  await press(line, 'Amina Hassan');
  await press(line, 'KDA 512B (Hatchback 1300)');
  screen.getByLabelText('Schedule');
  await press(line, 'Change');
  await type(line, 'Search student...', 'samuel');
  await press(line, /Samuel Njoroge/);
  // Changing to Samuel has dropped the hatchback, so the button asks for a vehicle again and
  // pressing it sends nothing.
  await press(line, 'Select student, instructor & vehicle');
  expect(line.to('/driving/lessons/schedule')).toEqual([]);
  await press(line, 'KDD 771F (Truck 4 tonnes)');
  // Typed with a dot, but expected in the request as "17:30".
  await type(line, 'Time', '17.30');
  await press(line, 'Schedule');
  expect(line.to('/driving/lessons/schedule')).toMatchObject([
    { student_id: SAMUEL, instructor_id: AMINA, vehicle_id: 3, time: '17:30', duration: 1 },
  ]);
  screen.getByText('Lesson scheduled for Samuel Njoroge');
});

it('sets a lesson that nobody paid for against whoever taught it', async () => {
  await open('Dashboard');
  // The gap of each instructor by id, read afresh at each call so that before and after can be
  // compared.
  const gaps = async () => {
    const { instructors } = await drivingReconciliation({ period: 'day' });
    return Object.fromEntries(instructors.map(one => [one.instructor_id, one.gap]));
  };
  const before = await gaps();
  await drivingSchedule({
    student_id: ANN,
    instructor_id: AMINA,
    vehicle_id: 1,
    date: today(),
    time: '20:00',
    duration: 1.5,
    notes: '',
  });
  // The lesson booked for 20:00 is taken to be the last of the day.
  const { lessons } = await drivingToday();
  await drivingAttend({ lesson_id: lessons.at(-1)?.id ?? 0, status: 'attended' });
  // Amina's gap grows by 800 for this one lesson of an hour and a half, and nobody else's moves.
  expect(await gaps()).toEqual({ ...before, [AMINA]: (before[AMINA] ?? 0) + 800 });
});
