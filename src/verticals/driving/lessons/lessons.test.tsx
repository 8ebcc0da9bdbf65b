import { screen } from '@testing-library/react-native';
import { today } from '../../../kit';
import { openScreen, press, shown, type } from '../../../testing/screen';
import { drivingReconciliation } from '../money/calls';
import { screens } from '../screens';
import { drivingEnrol, drivingStudents } from '../students/calls';
import { drivingAttend, drivingSchedule, drivingToday } from './calls';

const open = (key: string, options = {}) => openScreen('driving', screens, key, options);

/** Samuel learns on the truck. */
const [ANN, SAMUEL] = [1, 7];

it('takes one lesson off the package when it was attended', async () => {
  const { line } = await open('Attendance');
  const { lessons } = await drivingToday();
  const { student_name: search = '' } = lessons.findLast(one => one.status === 'scheduled') ?? {};
  const [before] = await drivingStudents({ search });
  await press(line, 'Attended');
  const [after] = await drivingStudents({ search });
  expect(after?.lessons_remaining).toBe((before?.lessons_remaining ?? 0) - 1);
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
  await press(line, 'Select student, instructor & vehicle');
  expect(line.to('/driving/lessons/schedule')).toEqual([]);
  await press(line, 'KDD 771F (Truck 4 tonnes)');
  await type(line, 'Time', '17.30');
  await press(line, 'Schedule');
  expect(line.to('/driving/lessons/schedule')).toMatchObject([
    { student_id: SAMUEL, instructor_id: 3, vehicle_id: 3, time: '17:30', duration: 1 },
  ]);
  screen.getByText('Lesson scheduled for Samuel Njoroge');
});

describe('a lesson', () => {
  const [AMINA, KEVIN] = [3, 4];
  const lesson = {
    student_id: ANN,
    instructor_id: AMINA,
    vehicle_id: 1,
    date: '2031-03-03',
    time: '10:00',
    duration: 1.5,
    notes: '',
  };

  it.each([
    ['the car at the same time', { instructor_id: KEVIN, time: '11:00' }, /^KDA 512B is with Ann/],
    ['the instructor at the same time', { vehicle_id: 2, time: '09:00' }, /^Amina Hassan is with/],
    [
      'the student at the same time',
      { student_id: ANN, vehicle_id: 2, instructor_id: KEVIN, time: '11:00' },
      /^Ann Wairimu is with Amina/,
    ],
    ['the car right after', { time: '11:30' }, undefined],
    ['another car and instructor', { vehicle_id: 2, instructor_id: KEVIN }, undefined],
  ])('beside one with %s', async (_, other, refusal) => {
    await open('Dashboard');
    await drivingSchedule(lesson);
    const second = drivingSchedule({ ...lesson, student_id: 11, ...other });
    if (refusal) await expect(second).rejects.toThrow(refusal);
    else await second;
  });

  it('is refused when the car has as many as the settings allow', async () => {
    const { line } = await open('BusinessSettings');
    await type(line, 'Max lessons/vehicle/day', '2');
    await press(line, 'Save Settings');
    await drivingSchedule(lesson);
    await drivingSchedule({ ...lesson, time: '12:00' });
    await expect(drivingSchedule({ ...lesson, time: '14:00' })).rejects.toThrow(/its 2 lessons/);
    await drivingSchedule({ ...lesson, time: '14:00', vehicle_id: 2 });
  });

  it('that nobody paid for stands against whoever taught it', async () => {
    await open('Dashboard');
    const gaps = async () => {
      const { instructors } = await drivingReconciliation({ period: 'day' });
      return Object.fromEntries(instructors.map(one => [one.instructor_id, one.gap]));
    };
    const before = await gaps();
    await drivingSchedule({ ...lesson, date: today(), time: '20:00' });
    const { lessons } = await drivingToday();
    await drivingAttend({ lesson_id: lessons.at(-1)?.id ?? 0, status: 'attended' });
    expect(await gaps()).toEqual({ ...before, [AMINA]: (before[AMINA] ?? 0) + 800 });
  });

  it('says whose it is, also where two have one name', async () => {
    const { line } = await open('Dashboard');
    const course = { class_id: 1, package_id: 1, id_number: '', email: '' };
    const { id } = await drivingEnrol({ ...course, name: 'Ann Wairimu', phone: '0733 000 111' });
    const tonight = { ...lesson, date: today(), time: '20:00' };
    await drivingSchedule(tonight);
    await drivingSchedule({ ...tonight, student_id: id, instructor_id: KEVIN, vehicle_id: 2 });
    for (const key of ['Attendance', 'Instalments']) {
      await open(key, { line });
      expect(shown()).toContain('0733 000 111');
    }
  });
});
