import { screen } from '@testing-library/react-native';
import { today } from '../../kit';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  drivingAttend,
  drivingCloseShift,
  drivingPay,
  drivingReconciliation,
  drivingSchedule,
  drivingStudents,
  drivingToday,
} from './calls';
import { screens } from './screens';

walk('driving', screens);

const open = (key: string, options = {}) => openScreen('driving', screens, key, options);

/**
 * Ann has a full course of KSh 16,000 and paid half of it; Samuel learns on the truck; Paul has finished, and
 * owes KSh 1,500.
 */
const [ANN, SAMUEL, PAUL] = [1, 7, 12];

describe('taking a payment', () => {
  it('lowers the balance everywhere, once, though the first answer got lost', async () => {
    const { line } = await open('Arrears');
    screen.getByText('KSh 35,750 outstanding');

    await open('StudentProfile', { params: { id: ANN }, line });
    screen.getByText('KSh 8,000');
    await press(line, 'Take Payment');
    await type(line, 'Amount (KSh) *', '1,500');
    await press(line, 'M-Pesa');
    line.deaf = true;
    await press(line, 'Record Payment');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 6,500/);
    expect(shown()).toContain('Total KSh 11,750 Cash KSh 6,500 M-Pesa KSh 5,250');
    expect(screen.getAllByText('Ann Wairimu')).toHaveLength(1);

    await open('StudentProfile', { params: { id: ANN }, line });
    screen.getByText('KSh 9,500 of 16,000');
    await open('Arrears', { line });
    screen.getByText('KSh 34,250 outstanding');
  });

  it.each(['', '0', '-500', '12o0'])('never sends "%s"', async amount => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    await type(line, 'Amount (KSh) *', amount);
    await press(line, 'Record Payment');
    expect(line.to('/driving/payments/create')).toEqual([]);
  });

  it('points out what is far above the debt', async () => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    await type(line, 'Amount (KSh) *', '8,000');
    expect(shown()).not.toContain('more than');
    await type(line, 'Amount (KSh) *', '80,000');
    screen.getByText('KSh 72,000 more than is owed');
  });

  it('never books on one student what was typed for another', async () => {
    const { line } = await open('TakePayment', { params: { student_id: ANN } });
    await type(line, 'Amount (KSh) *', '1500');
    await press(line, 'Change');
    await press(line, 'Hassan Omar');
    await press(line, 'Record Payment');
    expect(line.to('/driving/payments/create')).toEqual([]);
  });

  it('leaves nothing owed after it came in parts', async () => {
    const { line } = await open('Arrears');
    screen.getByText('Paul Wekesa');
    for (const amount of [186.11, 383.03])
      await drivingPay({ student_id: PAUL, amount, method: 'cash', ref: '' });
    await open('TakePayment', { params: { student_id: PAUL }, line });
    await type(line, 'Amount (KSh) *', '930.86');
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 0/);
    await open('Arrears', { line });
    expect(shown()).not.toContain('Paul Wekesa');
  });

  it('is not asked for before its day', async () => {
    await open('Arrears');
    screen.getByText('Ann Wairimu');
    expect(shown()).not.toContain('Hassan Omar');
  });

  it('takes the last fee of somebody who has finished', async () => {
    const { line } = await open('TakePayment', { params: { student_id: PAUL } });
    screen.getByText(/^Owes KSh 1,500 /);
    await type(line, 'Amount (KSh) *', '1500');
    await press(line, 'Record Payment');
    screen.getByText(/Balance: KSh 0/);
  });
});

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

it('counts the drawer blind, says that it is short, and warns before it is closed twice', async () => {
  const { line } = await open('ShiftClose');
  expect(shown()).not.toContain('6,500');
  await type(line, 'Counted Cash (KSh)', '6,250');
  line.deaf = true;
  await press(line, 'Close Shift');
  line.deaf = false;
  await press(line, 'OK');
  await press(line, 'Close Shift');
  await press(line, 'OK');
  screen.getByText('A shift with this count was already closed today.');
  expect(line.to('/driving/shift/close')).toHaveLength(1);
  await open('Variance', { line });
  await press(line, 'Day');
  screen.getByText('Total variance: KSh -250');
  screen.getByText('Closed by Wanjiku Kamau');
});

it('finds a drawer right that holds to the cent what came in', async () => {
  const { line } = await open('ShiftClose');
  await drivingCloseShift({ counted_cash: 6500, notes: '' });
  for (const amount of [1100.1, 2200.2])
    await drivingPay({ student_id: 10, amount, method: 'cash', ref: '' });
  await type(line, 'Counted Cash (KSh)', '3,300.30');
  await press(line, 'Close Shift');
  screen.getByText('Counted matches exactly');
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
});

it('points out a mileage far above the last one, and the next right one corrects it', async () => {
  const { line } = await open('FuelLog');
  const fill = async (mileage: string) => {
    await press(line, '+ Record');
    await press(line, 'KDA 512B');
    await type(line, 'Litres', '30');
    await type(line, 'Cost (KSh)', '5400');
    await type(line, 'Mileage', mileage);
  };
  await fill('843000');
  screen.getByText('KDA 512B stood at 84,200 km.');
  await press(line, 'Save');
  await fill('84,300');
  await press(line, 'Save');
  await open('VehicleRegister', { line });
  screen.getByText('84,300 km');
});

it('saves the settings that the form shows, and 0 as 0', async () => {
  const { line } = await open('BusinessSettings');
  await type(line, 'Near-end threshold', '0');
  await press(line, 'Auto-send receipts');
  await press(line, 'Save Settings');
  expect(line.to('/driving/settings/save')).toEqual([
    {
      day_rollover_hour: 19,
      default_lesson_duration: 1,
      at_risk_threshold_days: 14,
      near_end_threshold: 0,
      max_lessons_per_vehicle_per_day: 6,
      fuel_rate_per_km: 15,
      cancellation_deducts_lesson: false,
      receipt_auto_send: false,
    },
  ]);
});

it('shows an instructor no earnings but their own', async () => {
  await open('InstructorEarnings', { person: 3 });
  screen.getByText('Amina Hassan');
  expect(screen.queryByText('Kevin Mutua')).toBeNull();
});
