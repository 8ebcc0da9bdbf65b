/*
 * Runs the attendance screens and calls against a test line, which keeps the requests that were
 * sent so that a test can read them back with `line.to`. The first group fixes the date and moves
 * it by hand, because lateness, night shifts and pay periods depend on the hour. The tests after
 * it use the real clock. Most tests act through a screen and then check the request, the text
 * shown or the pay. `payOf` ties the pay tests together: it compares four answers about the same
 * person before it returns one.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { getStaff, removeStaff } from '../../core/staff';
import { cents } from '../../kit';
import { connect, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  attendanceAbsences,
  attendanceAdvance,
  attendanceAdvances,
  attendanceClock,
  attendanceHistory,
  attendanceLabourCost,
  attendanceOvertime,
  attendancePayRateSave,
  attendancePayroll,
  attendancePaySummary,
  attendanceSchedule,
  attendanceScheduleSave,
  attendanceSettings,
  attendanceSettingsSave,
  attendanceStatement,
  attendanceToday,
  type Period,
} from './calls';
import { screens } from './screens';

walk('staffattendance', screens);

/**
 * Ids of Brian Otieno, Amina Hassan and Kevin Mutua in the test business. Screens are pressed by
 * name and calls are made by id, so the two must stay in step.
 */
const BRIAN = 2;
const AMINA = 3;
const KEVIN = 4;
/**
 * `as const` keeps 'week' a literal, so that the object fits a parameter which takes only certain
 * periods.
 */
const week = { period: 'week' } as const;

/**
 * Gives back the line, so that a test can read its requests or pass it on to a second screen that
 * works on the same data.
 */
const open = async (key: string, line?: TestLine, person?: number) =>
  (await openScreen('staffattendance', screens, key, { line, person })).line;

describe('on a certain day', () => {
  // These timers stay real, because screens and calls are awaited and would hang on a timer that
  // nobody moves. What matters is that `Date` is faked: it stands still until `clock` sets it.
  const doNotFake = ['nextTick', 'setImmediate', 'setTimeout', 'clearTimeout', 'queueMicrotask'];
  const others = ['clearImmediate', 'setInterval', 'clearInterval', 'performance', 'hrtime'];
  // Days are those of January 2027, whose month index is 0. A day past the 31st rolls over:
  // `clock(32, 6)` is 1 February, 06:00.
  const clock = (day: number, hour: number, minute = 0) =>
    jest.setSystemTime(new Date(2027, 0, day, hour, minute));
  // Each test begins on Wednesday 13 January 2027 at 07:00, before the day shift that starts at 8.
  beforeEach(() =>
    jest.useFakeTimers({
      now: new Date(2027, 0, 13, 7),
      doNotFake: [...doNotFake, ...others] as never,
    }),
  );
  // Without this the tests below the group would run with a `Date` that stands still.
  afterEach(() => jest.useRealTimers());

  // Dates are written year first, so comparing them as text also compares them in time. The order
  // of the history is kept, and the tests rely on the newest shift coming first.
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
    // Clocks her in only if she is not in yet, so that the test holds whichever way her day starts
    // in the test data.
    if (status === 'not_in') await attendanceClock({ staff_id: AMINA, action: 'in' });
    // She did not clock out on the 13th. Her rota starts at 8:00, so 8:20 on the 14th is 20
    // minutes late.
    clock(14, 8, 20);
    await open('ClockInOut', line);
    await press(line, 'Amina Hassan');
    await press(line, 'Clock in Amina Hassan');
    screen.getByText('20 min late');
    screen.getByText('Clock out Amina Hassan');
    const [now, before] = await shiftsOf('Amina Hassan', '2027-01-13');
    expect(now).toMatchObject({ date: '2027-01-14', hours: 0, late_minutes: 20 });
    expect(before).toMatchObject({ date: '2027-01-13', clock_out: '17:00' });
    // From 8:00 to 17:00 is nine hours at most. Had the shift run on until the next morning, it
    // would be far longer.
    expect(before?.hours).toBeLessThanOrEqual(9);
  });

  it('counts a night shift once, for the day on which it began', async () => {
    const line = connect();
    signIn(line, 'staffattendance');
    clock(13, 21);
    await open('ClockInOut', line);
    await press(line, 'Kevin Mutua');
    await press(line, 'Clock in Kevin Mutua');
    clock(14, 6, 15);
    await press(line, 'Clock out Kevin Mutua');
    // The first press only opens the question; this one answers it and sends the call.
    await press(line, 'Clock out');
    // Nothing here asks for a second press, which would begin a day shift.
    screen.getByText('Already clocked out today.');
    expect(await shiftsOf('Kevin Mutua', '2027-01-13')).toMatchObject([
      { date: '2027-01-13', clock_in: '21:00', clock_out: '06:15', hours: 9.25 },
    ]);
    // From 21:00 to 06:15 is 9.25 hours, all under the 13th. By 20:55 the next shift is near, so
    // the same card must offer to clock in again, although the last shift ended on this very date.
    clock(14, 20, 55);
    await open('ClockInOut', line);
    await press(line, 'Kevin Mutua');
    screen.getByText('Clock in Kevin Mutua');
  });

  it('counts a night for its evening, whenever it began', async () => {
    const line = connect();
    signIn(line, 'staffattendance');
    // What was written down before ends here.
    await attendanceToday();
    // Ten past midnight still belongs to the evening of the 13th: 190 minutes after 21:00. Until
    // 06:00 that leaves 5 hours 50 minutes, or 5.83.
    clock(14, 0, 10);
    await attendanceClock({ staff_id: KEVIN, action: 'in' });
    clock(14, 6);
    await attendanceClock({ staff_id: KEVIN, action: 'out' });
    clock(14, 21, 20);
    await open('ClockInOut', line);
    await press(line, 'Kevin Mutua');
    await press(line, 'Clock in Kevin Mutua');
    // He forgets to clock out, and begins the next night all the same.
    clock(15, 21);
    await attendanceClock({ staff_id: KEVIN, action: 'in' });
    // The forgotten night is closed at 06:00 by the rota: from 21:20 that is 8 hours 40 minutes,
    // or 8.67. The new one has just begun, so it has 0 hours.
    expect(await shiftsOf('Kevin Mutua', '2027-01-13')).toMatchObject([
      { date: '2027-01-15', hours: 0, late_minutes: 0 },
      { date: '2027-01-14', clock_out: '06:00', hours: 8.67, late_minutes: 20 },
      { date: '2027-01-13', clock_in: '00:10', hours: 5.83, late_minutes: 190 },
    ]);
    // A night that was worked must not count as an absence for its date. `toMatch` needs a string,
    // so the test also fails if Kevin has no absence at all.
    const { absences } = await attendanceAbsences({ action: 'list' });
    expect(absences.filter(one => one.staff_name === 'Kevin Mutua')[0]?.date).not.toMatch(
      /-1[345]$/,
    );
  });

  it('pays the last night of a month once, when it has ended', async () => {
    jest.setSystemTime(new Date(2027, 0, 31, 20));
    const line = connect();
    signIn(line, 'staffattendance');
    const grossIn = async (period: Period) =>
      (await attendancePayroll({ period })).staff.find(({ id }) => id === KEVIN)?.gross ?? 0;
    const before = await grossIn('month');
    clock(31, 21);
    await attendanceClock({ staff_id: KEVIN, action: 'in' });
    clock(31, 23, 58);
    // A shift that still runs adds nothing to the pay, even two minutes before the month ends.
    expect(await grossIn('month')).toBe(before);
    clock(32, 6);
    await attendanceClock({ staff_id: KEVIN, action: 'out' });
    // 1 February 2027 is a Monday, so a new week and a new month have begun. The night from 21:00
    // to 06:00 is found in both, under the day on which it ended.
    expect([await grossIn('week'), await grossIn('month')]).toEqual([810, 810]);
  });

  it('pays a monthly wage in full for all days of the month', async () => {
    jest.setSystemTime(new Date(2026, 11, 31, 23));
    signIn(connect(), 'staffattendance');
    const period = 'month';
    const { staff } = await attendancePayroll({ period });
    const overtime = (await attendanceOvertime({ period })).staff.find(
      ({ name }) => name === 'Brian Otieno',
    );
    // December 2026 has 31 days and four Sundays, which leaves 27 days. Overtime comes on top of
    // the wage, so it is asked for and added instead of being written down here.
    expect(staff.find(({ id }) => id === BRIAN)).toMatchObject({
      days_worked: 27,
      gross: cents(31_200 + (overtime?.overtime_cost ?? 0)),
    });
  });

  it("opens a statement of the week, also from the month's pay", async () => {
    const line = await open('PaySummary');
    await press(line, 'Month');
    await press(line, 'Brian Otieno');
    screen.getByText('This week');
    expect(line.to('/attendance/pay-statement')).toMatchObject([{ period: 'week' }]);
  });

  it('pays the days before a change by the old rate, the old rota and the old rules', async () => {
    // At 23:00 the day is over by the old rota and also by the new one, which ends at 22.
    clock(15, 23);
    signIn(connect(), 'staffattendance');
    const before = await payOf(AMINA);
    const { staff } = await attendanceSchedule();
    const days = staff.find(({ id }) => id === AMINA)?.days ?? [];
    await attendanceScheduleSave({ staff_id: AMINA, days: days.map(one => ({ ...one, end: 22 })) });
    const rate = { rate_type: 'daily', overtime_multiplier: 1.5 } as const;
    await attendancePayRateSave({ staff_id: AMINA, rate_amount: 1000, ...rate });
    const settings = await attendanceSettings();
    await attendanceSettingsSave({ ...settings, overtime_after: 8 });
    expect(await payOf(AMINA)).toEqual(before);
    // The old settings come back before the next shift. Its nine hours would otherwise pass the
    // limit of 8 and might add overtime to the 1000 expected below.
    await attendanceSettingsSave(settings);
    await expect(attendanceSettingsSave({ ...settings, overtime_after: 0 })).rejects.toThrow(
      'Enter after how many hours overtime begins',
    );
    clock(16, 8);
    await attendanceClock({ staff_id: AMINA, action: 'in' });
    clock(16, 17);
    await attendanceClock({ staff_id: AMINA, action: 'out' });
    expect((await payOf(AMINA)).gross).toBe(before.gross + 1000);
  });

  it('still pays who has left', async () => {
    const line = connect();
    signIn(line, 'staffattendance');
    const before = await payOf(AMINA);
    // `payOf` gives 0 for somebody it cannot find, so without this check two zeros would pass as
    // equal.
    expect(before.gross).toBeGreaterThan(0);
    await removeStaff({ staff_id: AMINA });
    expect((await getStaff()).map(({ id }) => id)).not.toContain(AMINA);
    expect(await payOf(AMINA)).toEqual(before);
    await open('History', line);
    expect(shown()).toContain('Amina Hassan');
  });
});

/** What somebody is paid this week, after all screens agreed on it. */
async function payOf(id: number) {
  const { staff, total_net } = await attendancePaySummary(week);
  // Somebody without a line in the summary counts as 0 throughout, and the other answers must then
  // say the same.
  const { name, gross = 0, advances = 0, net = 0 } = staff.find(one => one.id === id) ?? {};
  expect((await attendancePayroll(week)).total_net).toBe(total_net);
  expect(await attendanceStatement({ ...week, staff_id: id })).toMatchObject({ gross, net });
  const { by_person } = await attendanceLabourCost(week);
  // The labour cost lists people by name and not by id. It must equal the gross, since an advance
  // changes what is handed over and not what the work costs.
  expect(by_person.find(one => one.name === name)?.cost ?? 0).toBe(gross);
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
  // `fireEvent` does not wait for anything, so the screen has to settle before the question can be
  // answered.
  await settle(line);
  await press(line, 'Repay');
  expect(await payOf(KEVIN)).toEqual(before);
});

it('shows staff their own pay, and refuses them the rest', async () => {
  const line = await open('PaySummary', undefined, AMINA);
  expect(shown()).not.toMatch(/Kevin|Brian/);
  for (const { staff_name } of (await attendanceAdvances()).advances)
    expect(staff_name).toBe('Amina Hassan');
  // Nor why a colleague was away.
  for (const { staff_name } of (await attendanceAbsences({ action: 'list' })).absences)
    expect(staff_name).toBe('Amina Hassan');
  // Hiding things on the screen is not enough: the calls themselves must refuse, for a colleague's
  // statement and also for an advance to herself.
  await expect(attendanceStatement({ ...week, staff_id: KEVIN })).rejects.toThrow('somebody else');
  await expect(attendanceAdvance({ staff_id: AMINA, amount: 900, note: '' })).rejects.toThrow(
    'not yours',
  );
  await open('Advances', line, AMINA);
  expect(screen.queryByText('Record advance')).toBeNull();
});

it('removes somebody from their profile, after one question, and shows who is left', async () => {
  const line = await open('StaffList');
  await press(line, 'Kevin Mutua');
  await press(line, 'Remove');
  screen.getByText('Remove Kevin Mutua? They will no longer appear in the staff list.');
  await press(line, 'Remove');
  expect(line.to('/staff/remove')).toEqual([{ staff_id: KEVIN }]);
  screen.getByText('Amina Hassan');
  expect(screen.queryByText('Kevin Mutua')).toBeNull();
});

it('leaves the role of somebody who has one in each app', async () => {
  const line = connect();
  const [, , , kevin] = line.business('staffattendance').staff;
  // The fourth of the staff is Kevin. He gets a role for this app only, and the request below must
  // carry no role, or saving a phone number would change it.
  Object.assign(kevin ?? {}, { role: undefined, roles: { staffattendance: 'manager' } });
  await open('StaffList', line);
  await press(line, 'Kevin Mutua');
  await press(line, 'Edit');
  await type(line, 'Phone', '0722 333 444');
  await press(line, 'Save Changes');
  expect(line.to('/staff/save')).toEqual([
    { staff_id: KEVIN, name: 'Kevin Mutua', phone: '0722 333 444' },
  ]);
});

it('sends times as hours, and keeps those of a day off', async () => {
  const line = await open('WorkingHours');
  await press(line, 'Amina Hassan');
  await type(line, 'Monday from', '7:30');
  await type(line, 'Wednesday to', '24:75');
  await press(line, 'Save');
  screen.getByText('Wednesday to?');
  await press(line, 'OK');
  await type(line, 'Wednesday to', '25:30');
  await press(line, 'Tuesday off');
  await press(line, 'Save');
  // The first request already holds 25.5, which shows that nothing was sent while Wednesday read
  // 24:75. An hour past 24 belongs to the next morning, so 25:30 is 1:30.
  const [sent] = line.to('/attendance/schedule/save');
  expect(sent?.staff_id).toBe(AMINA);
  expect(sent?.days).toMatchObject([
    { day: 'mon', start: 7.5, end: 17, is_off: false },
    { day: 'tue', start: 8, end: 17, is_off: true },
    { day: 'wed', start: 8, end: 25.5 },
    ...['thu', 'fri', 'sat'].map(day => ({ day, start: 8, end: 17, is_off: false })),
    { day: 'sun', is_off: true },
  ]);
  await open('BusinessSettings', line);
  await press(line, 'Edit');
  // The day starts at 8:00 too, and an equal end is refused just like an earlier one. 24:00 is
  // accepted as the end of the day and is not turned into 0.
  await type(line, 'Day ends', '8:00');
  await press(line, 'Save');
  screen.getByText('Day start must be before day end');
  await press(line, 'OK');
  await type(line, 'Day ends', '24:00');
  await press(line, 'Save');
  expect(line.to('/attendance/settings/save')).toMatchObject([{ day_start: 8, day_end: 24 }]);
  screen.getByText('24:00');
});
