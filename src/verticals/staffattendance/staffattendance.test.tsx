import { fireEvent, screen } from '@testing-library/react-native';
import { removeStaff } from '../../core/staff';
import { connect, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { screens } from './app';
import {
  attendanceAdvance,
  attendanceAdvances,
  attendanceClock,
  attendanceHistory,
  attendanceLabourCost,
  attendancePayroll,
  attendancePaySummary,
  attendanceStatement,
  attendanceToday,
} from './calls';

walk('staffattendance', screens);

const AMINA = 3;
const KEVIN = 4;
const week = { period: 'week' } as const;

const open = async (key: string, line?: TestLine, person?: number) =>
  (await openScreen('staffattendance', screens, key, { line, person })).line;

describe('on a certain day', () => {
  const doNotFake = ['nextTick', 'setImmediate', 'setTimeout', 'clearTimeout', 'queueMicrotask'];
  const others = ['clearImmediate', 'setInterval', 'clearInterval', 'performance', 'hrtime'];
  const clock = (day: number, hour: number, minute = 0) =>
    jest.setSystemTime(new Date(2027, 0, day, hour, minute));
  beforeEach(() =>
    jest.useFakeTimers({
      now: new Date(2027, 0, 13, 7),
      doNotFake: [...doNotFake, ...others] as never,
    }),
  );
  afterEach(() => jest.useRealTimers());

  const shiftsOf = async (name: string, from: string) =>
    (await attendanceHistory(week)).records.filter(
      one => one.staff_name === name && one.date >= from,
    );

  it('ends a forgotten day with the rota, and lets the next one begin', async () => {
    clock(13, 8);
    const line = connect();
    signIn(line, 'staffattendance');
    clock(13, 8, 30);
    const { status } = (await attendanceToday()).staff.find(one => one.id === AMINA) ?? {};
    if (status === 'not_in') await attendanceClock({ staff_id: AMINA, action: 'in' });
    clock(14, 8, 20);
    await open('ClockInOut', line);
    await press(line, 'Amina Hassan');
    await press(line, 'Clock in Amina Hassan');
    screen.getByText('20 min late');
    screen.getByText('Clock out Amina Hassan');
    const [now, before] = await shiftsOf('Amina Hassan', '2027-01-13');
    expect(now).toMatchObject({ date: '2027-01-14', hours: 0, late_minutes: 20 });
    expect(before).toMatchObject({ date: '2027-01-13', clock_out: '17:00' });
    expect(before?.hours).toBeLessThanOrEqual(9);
  });

  it('counts a night shift once, for the day on which it began', async () => {
    const line = connect();
    signIn(line, 'staffattendance');
    clock(13, 21);
    await open('ClockInOut', line);
    await press(line, 'Kevin Mutua');
    await press(line, 'Clock in Kevin Mutua');
    // One press more, as nothing seemed to happen, is no clocking out.
    await press(line, 'Clock out Kevin Mutua');
    await press(line, 'Cancel');
    clock(14, 6, 15);
    await press(line, 'Clock out Kevin Mutua');
    // Nothing here asks for a second press, which would begin a day shift.
    screen.getByText('Already clocked out today.');
    expect(await shiftsOf('Kevin Mutua', '2027-01-13')).toMatchObject([
      { date: '2027-01-13', clock_in: '21:00', clock_out: '06:15', hours: 9.25 },
    ]);
    clock(14, 20, 55);
    await open('ClockInOut', line);
    await press(line, 'Kevin Mutua');
    screen.getByText('Clock in Kevin Mutua');
  });

  it('counts the hours of who takes over a night', async () => {
    signIn(connect(), 'staffattendance');
    await attendanceToday();
    clock(13, 21);
    const shift = { staff_id: AMINA } as const;
    await attendanceClock({ ...shift, action: 'in' });
    clock(14, 6);
    await attendanceClock({ ...shift, action: 'out' });
    expect(await shiftsOf('Amina Hassan', '2027-01-13')).toMatchObject([
      { date: '2027-01-13', hours: 9, late_minutes: 0 },
    ]);
  });
});

/** What somebody is paid this week, after all screens agreed on it. */
async function payOf(id: number) {
  const { staff, total_net } = await attendancePaySummary(week);
  const { gross = 0, advances = 0, net = 0 } = staff.find(one => one.id === id) ?? {};
  expect((await attendancePayroll(week)).total_net).toBe(total_net);
  expect(await attendanceStatement({ ...week, staff_id: id })).toMatchObject({ gross, net });
  const { by_person } = await attendanceLabourCost(week);
  expect(by_person.find(one => one.id === id)?.cost ?? 0).toBe(gross);
  expect(net).toBeCloseTo(gross - advances);
  return { gross, advances };
}

it('takes an advance off the pay once, and not at all when it was paid back', async () => {
  const line = await open('Advances');
  const before = await payOf(KEVIN);
  await press(line, 'Record advance');
  await press(line, 'Kevin Mutua');
  await type(line, 'Amount (KSh)', '1,500');
  await press(line, 'Record');
  expect(line.to('/attendance/advance')).toEqual([{ staff_id: KEVIN, amount: 1500, note: '' }]);
  expect(await payOf(KEVIN)).toEqual({ ...before, advances: before.advances + 1500 });
  // The newest stands first.
  fireEvent.press(screen.getAllByText('Mark repaid')[0]);
  await settle(line);
  await press(line, 'Repay');
  expect(await payOf(KEVIN)).toEqual(before);
});

it('still pays who has left', async () => {
  const line = await open('StaffList');
  const before = await payOf(AMINA);
  expect(before.gross).toBeGreaterThan(0);
  await removeStaff({ staff_id: AMINA });
  expect(await payOf(AMINA)).toEqual(before);
  await open('History', line);
  expect(shown()).toContain('Amina Hassan');
});

it('shows staff their own pay, and refuses them the rest', async () => {
  const line = await open('PaySummary', undefined, AMINA);
  expect(shown()).not.toMatch(/Kevin|Brian/);
  for (const { staff_name } of (await attendanceAdvances()).advances)
    expect(staff_name).toBe('Amina Hassan');
  await expect(attendanceStatement({ ...week, staff_id: KEVIN })).rejects.toThrow('somebody else');
  await expect(attendanceAdvance({ staff_id: AMINA, amount: 900, note: '' })).rejects.toThrow(
    'not yours',
  );
  await open('Advances', line, AMINA);
  expect(screen.queryByText('Record advance')).toBeNull();
});

it('sends times as hours, and keeps those of a day off', async () => {
  const line = await open('WorkingHours');
  await press(line, 'Amina Hassan');
  await type(line, 'Monday from', '7:30');
  await press(line, 'Tuesday off');
  await press(line, 'Save');
  const [sent] = line.to('/attendance/schedule/save');
  expect(sent?.staff_id).toBe(AMINA);
  expect(sent?.days).toMatchObject([
    { day: 'mon', start: 7.5, end: 17, is_off: false },
    { day: 'tue', start: 8, end: 17, is_off: true },
    ...['wed', 'thu', 'fri', 'sat'].map(day => ({ day, start: 8, end: 17, is_off: false })),
    { day: 'sun', is_off: true },
  ]);
  await open('BusinessSettings', line);
  await press(line, 'Edit');
  await type(line, 'Day ends', '8:00');
  await press(line, 'Save');
  screen.getByText('Day start must be before day end');
  await press(line, 'OK');
  await type(line, 'Day ends', '18:15');
  await press(line, 'Save');
  expect(line.to('/attendance/settings/save')).toMatchObject([{ day_start: 8, day_end: 18.25 }]);
  screen.getByText('18:15');
});
