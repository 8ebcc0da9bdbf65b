/*
 * Drives the bnb screens from the outside: a test opens a screen, types and presses by label, and
 * reads what is shown. The line that openScreen returns stands for the connection; tests make it
 * fail, swallow an answer or hold one back, and read from it what was sent. Passing the same line
 * to a later open keeps the data of earlier steps, so the order of steps within a test matters.
 * Some tests also call the API directly, to compare figures across reports or to make bookings
 * without the form.
 */
import { act, screen } from '@testing-library/react-native';
import { addDays, cents, readOpen, sum, today, wholeMoney } from '../../kit';
import { hold } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { bnbBook } from './bookings/calls';
import { bnbCheckin } from './desk/calls';
import { bnbOwed, bnbOwnerStatement, bnbProfit, bnbRoomRevenue, bnbTakings } from './money/calls';
import { screens } from './screens';

walk('bnb', screens);

/**
 * Taken from the helper's own fourth parameter, so that the two cannot drift apart.
 */
type Options = Parameters<typeof openScreen>[3];
const open = (key: string, options?: Options) => openScreen('bnb', screens, key, options);

/** Sets the clock to a moment of January 2027. */
const clock = (day: number, hour: number, minute = 0) =>
  jest.useFakeTimers({
    now: new Date(2027, 0, day, hour, minute),
    doNotFake: ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'],
  });
// Runs after a failed test too, so a clock set in one test does not leak into the next.
afterEach(() => jest.useRealTimers());

it('never shows the month under "Week"', async () => {
  const { line } = await open('bnb-revpar');
  const rooms = () => screen.queryAllByText(/\d nights/).length;
  expect(rooms()).toBe(9);
  // From here the next load fails. The nine rows of the month must go with it, or they would stand
  // under "Week" as if they were its figures.
  line.trouble = 'offline';
  await press(line, 'Week');
  expect(rooms()).toBe(0);
  screen.getByText('Could not load');
  line.trouble = undefined;
  await press(line, 'Retry');
  expect(rooms()).toBe(9);
  // The retry has to ask for the week again, not fall back to the period that loaded last.
  expect(line.to('/bnb/revpar').at(-1)).toEqual({ period: 'week' });
});

it('lets a room once for a night, though it stands free today', async () => {
  const { line } = await open('bnb-book');
  await press(line, 'Create Booking');
  screen.getByText('Please fill all required fields');
  await press(line, 'OK');
  // Leaves the phone alone on purpose: it is typed once for Jane, and the last check of this test
  // proves that a saved booking clears it before Musa's.
  const book = async (name: string, from: number, to: number) => {
    await type(line, 'Guest Name *', name);
    await press(line, 'Mnazi (Family), KSh 9,500');
    await type(line, 'Check-in *', addDays(today(), from));
    await type(line, 'Check-out *', addDays(today(), to));
    await press(line, 'Create Booking');
  };
  // Arrival and departure on the same day. CreateBookingScreen has no check of its own for this
  // and prices it as one night, so the refusal has to come back through the save.
  await book('Jane', 2, 2);
  screen.getByText('The check-out comes after the check-in');
  await press(line, 'OK');
  await type(line, 'Phone', '0711 222 333');
  // From day 2 to day 5 are three nights, 3 × 9,500 = 28,500. The price line still stands after
  // saving because room and dates stay in the draft.
  await book('Jane', 2, 5);
  screen.getByText('3 nights × KSh 9,500 = KSh 28,500');
  screen.getByText(/^Booking #\d+ created — KSh 28,500$/);
  // The next guest may come on the day that she leaves, but no earlier.
  await book('Musa', 4, 6);
  screen.getByText(/^Mnazi is taken from .* \(Jane\)/);
  await press(line, 'OK');
  // Jane has the nights of days 2, 3 and 4. Musa's stay from 4 to 6 wanted night 4 as well; from 5
  // to 6 it needs one night that is free.
  await book('Musa', 5, 6);
  screen.getByText(/^Booking #\d+ created — KSh 9,500$/);
  // Jane's number is not his.
  expect(line.to('/bnb/booking').at(-1)).toMatchObject({ guest_name: 'Musa', guest_phone: '' });
});

it('sends a booking again whose answer got lost, though its room is taken by now', async () => {
  const { line } = await open('bnb-book');
  await type(line, 'Guest Name *', 'Zed');
  await press(line, /^Ndovu/);
  // The booking arrives, but its answer does not, so the screen cannot know whether it was made.
  line.deaf = true;
  await press(line, 'Create Booking');
  line.deaf = false;
  await press(line, 'OK');
  // Refreshes the room list, in which Ndovu is no longer free. The form must keep it selectable
  // all the same, or the booking could not be sent a second time.
  await act(readOpen);
  await press(line, 'Create Booking');
  screen.getByText(/^Booking #\d+ created — KSh 3,500$/);
  expect(screen.queryByText(/^Ndovu/)).toBeNull();
  const [first, again] = line.to('/bnb/booking');
  // The whole body is compared, so the repeat may not differ from the first try in anything that
  // was sent.
  expect(again).toEqual(first);
});

it('says what was booked, also where a season makes it dearer than the rate of today', async () => {
  const { line } = await open('bnb-book');
  await type(line, 'Guest Name *', 'Otis');
  await type(line, 'Check-in *', addDays(today(), 78));
  await type(line, 'Check-out *', addDays(today(), 82));
  await press(line, /^Mnazi/);
  // An estimate at today's rate: 4 × 9,500 = 38,000. The message after saving must show the total
  // from the answer, 42,750, instead.
  screen.getByText('4 nights × KSh 9,500 = KSh 38,000');
  await press(line, 'Create Booking');
  screen.getByText(/^Booking #\d+ created — KSh 42,750$/);
});

it('lets a guest in after midnight, and her room to nobody else', async () => {
  clock(1, 18, 14);
  const { line } = await open('bnb-book');
  await type(line, 'Guest Name *', 'Late Lucy');
  await press(line, /^Ndovu/);
  await press(line, 'Create Booking');
  // 01:25 on the night that Lucy booked, from 1 to 2 January. The date has changed, yet her room
  // must still be held for her.
  clock(2, 1, 25);
  await open('bnb-book', { line });
  expect(screen.queryByText(/^Ndovu/)).toBeNull();
  const tonight = { checkin_date: today(), checkout_date: addDays(today(), 1) };
  const ned = { guest_name: 'Ned', guest_phone: '', source: 'walk-in', num_guests: 1 } as const;
  // Booking Ndovu from 2 to 3 January is allowed, as it shares no night with Lucy's stay. What
  // must fail is checking Ned in while the room is still hers.
  const { id } = await bnbBook({ ...ned, ...tonight, room_id: 9 });
  const letIn = (booking_id: number) =>
    bnbCheckin({ booking_id, payment_amount: 3500, payment_method: 'cash' });
  await expect(letIn(id)).rejects.toThrow('Ndovu is kept for Late Lucy until 11:00');
  await open('bnb-checkin', { line });
  screen.getByText('Late Lucy');
  // Lucy's booking was made right before Ned's, so her id is one lower. Once she is in, Ned is
  // refused for another reason: she has to check out first.
  await letIn(id - 1);
  await expect(letIn(id)).rejects.toThrow('Check Late Lucy out first');
  // Who walks in now and sleeps here leaves in the morning.
  const lastNight = { checkin_date: addDays(today(), -1), checkout_date: today() };
  await letIn((await bnbBook({ ...ned, ...lastNight, room_id: 7 })).id);
  // The stay booked for the night before ends today, so by ten in the morning Ned has to be among
  // the departures.
  clock(2, 10);
  await open('bnb-checkout', { line });
  screen.getByText('Ned');
});

it('gives a guest up some hours after they booked, for good, and keeps what they had paid', async () => {
  clock(1, 18, 14);
  const { line } = await open('bnb-settings');
  const wait = async (hours: string) => {
    await open('bnb-settings', { line });
    await type(line, 'Auto No-show After (hours)', hours);
    await press(line, 'Save Settings');
  };
  await wait('4');
  await open('bnb-checkin', { line });
  screen.getByText('Hassan Juma');
  const [before, rooms] = [
    await bnbProfit({ period: 'month' }),
    await bnbRoomRevenue({ period: 'month' }),
  ];
  // One minute more than four hours after 18:14, so the wait of 4 hours has run out.
  clock(1, 22, 15);
  await open('bnb-checkin', { line });
  screen.getByText('No arrivals today');
  // A longer wait must not bring back a guest who was already given up.
  await wait('24');
  await open('bnb-checkin', { line });
  screen.getByText('No arrivals today');
  const [after, { by_room }] = [
    await bnbProfit({ period: 'month' }),
    await bnbRoomRevenue({ period: 'month' }),
  ];
  // The 5,000 that was already paid now counts as revenue. The rooms have to add up to the same
  // sum, while the number of nights sold stays as it was.
  expect(after.revenue).toBe(before.revenue + 5000);
  expect(sum(by_room, one => one.gross)).toBe(after.revenue);
  expect(sum(by_room, one => one.nights)).toBe(sum(rooms.by_room, one => one.nights));
});

it('gives a deposit back out of the drawer, and closes each evening once', async () => {
  clock(1, 19);
  const { line } = await open('bnb');
  const close = async () => {
    await open('bnb-close', { line });
    await type(line, 'Counted Cash (KSh)', '0');
    await press(line, 'Close Day');
  };
  // 01:25 on the 4th still closes the evening of the 3rd. That is why closing at 19:25 on the 4th
  // works again, while 00:30 on the 5th meets an evening that is already closed.
  clock(4, 1, 25);
  await close();
  screen.getByText('Day Closed');
  await open('bnb-checkout', { line });
  await press(line, 'Check Out, Lena Vogt');
  screen.getByText('Lena Vogt leaves Baobab?');
  await press(line, 'Check Out');
  screen.getByText('Lena Vogt · KSh 0 taken · give back the deposit of KSh 2,000');
  expect(line.to('/bnb/checkout')).toMatchObject([
    { final_payment: 0, deposit_action: 'refunded' },
  ]);
  // Nothing was taken and 2,000 went out, so the cash is negative. The evening before is closed by
  // now, so the payout shows up in the next closing.
  expect(await bnbTakings()).toMatchObject({ cash: -2000 });
  clock(4, 19, 25);
  await close();
  expect(shown()).toMatch(/Day Closed.*Expected cash KSh -2,000/);
  clock(5, 0, 30);
  await close();
  screen.getByText(/ is closed already$/);
});

it('keeps a list of its people, and still counts the shifts of who has left', async () => {
  const { line } = await open('bnb-staff');
  const before = await bnbProfit({ period: 'month' });
  await press(line, 'Kevin Mutua');
  await press(line, 'Deactivate');
  screen.getByText('Remove Kevin Mutua from staff?');
  await press(line, 'Deactivate');
  expect(screen.queryByText('Kevin Mutua')).toBeNull();
  // The whole answer has to be equal: taking someone off the list may not remove the cost of
  // shifts they worked.
  expect(await bnbProfit({ period: 'month' })).toEqual(before);
  await press(line, '+ Add');
  await type(line, 'Name *', 'Kadzo Charo');
  await press(line, 'Save');
  screen.getByText('Kadzo Charo');
  // An id of 0 goes out for a new person, and the role is filled in although nobody chose one.
  expect(line.to('/bnb/staff/save')).toEqual([
    { id: 0, name: 'Kadzo Charo', phone: '', role: 'attendant' },
  ]);
});

it('finds a guest who is still to come by the search for rooms', async () => {
  const { line } = await open('bnb-board');
  await type(line, 'Search a guest or room', 'grace');
  // Waits for the row, as the result of a search need not be there right after typing.
  await screen.findByText('Grace Akinyi');
  await press(line, 'Grace Akinyi');
  screen.getByText('Stay History');
});

it("keeps one guest's payment from the next, up to the counted cash of the day", async () => {
  const { line } = await open('bnb-checkin');
  const before = await bnbTakings();
  await type(line, 'Cash payment (KSh), Hassan Juma', '165,000');
  // 165,000 typed against 16,500 due leaves 148,500 too much. The hint appears while typing, and
  // the check-in itself is refused as well.
  screen.getByText('KSh 148,500 more than is owed');
  await press(line, 'Check In');
  screen.getByText('Only KSh 16,500 is due');
  await press(line, 'OK');
  await type(line, 'Cash payment (KSh), Hassan Juma', '1,500.50');
  await press(line, 'Check In');
  screen.getByText('Hassan Juma · KSh 1,500.50 taken');
  // One field is left, and it is empty: Hassan's 1,500.50 must not slip into the row of the guest
  // who moves up.
  expect(screen.queryAllByLabelText(/^Cash payment/).map(({ props }) => props.value)).toEqual(['']);

  // Grace is next, but somebody sleeps in her room, and then it has to be cleaned.
  await press(line, 'Check In');
  screen.getByText('Coral is still taken. Check Ruth Nabwire out first.');
  await open('bnb-checkout', { line });
  await type(line, 'Final payment (KSh), Ruth Nabwire', '3000');
  await press(line, 'Check Out, Ruth Nabwire');
  await press(line, 'Check Out');
  await open('bnb-checkin', { line });
  await press(line, 'Check In');
  screen.getByText('Coral is not clean yet. Housekeeping marks it clean.');
  await open('bnb-clean', { line });
  await press(line, 'Mark Clean');
  await open('bnb-checkin', { line });
  await press(line, 'Check In');
  screen.getByText('No arrivals today');
  // The refused 165,000, the accepted 1,500.50, and three tries for Grace, whose empty field is
  // sent as 0.
  expect(line.to('/bnb/checkin').map(sent => sent.payment_amount)).toEqual([
    165000, 1500.5, 0, 0, 0,
  ]);

  const takings = await bnbTakings();
  // Hassan's 1,500.50 and Ruth's 3,000 make 4,500.50. The refused 165,000 may not be in it.
  expect(takings.cash).toBe(before.cash + 4500.5);
  expect(takings.ota).toBe(before.ota + 13000);
  expect((await bnbOwed()).items).toContainEqual(
    expect.objectContaining({ guest: 'Hassan Juma', amount_due: 12999.5 }),
  );

  await open('bnb-close', { line });
  await press(line, 'Close Day');
  screen.getByText('Count the cash and type what is there');
  await press(line, 'OK');
  // Counting 350 less than expected gives a variance of -350, counted minus expected.
  await type(line, 'Counted Cash (KSh)', String(takings.cash - 350));
  await press(line, 'Close Day');
  expect(shown()).toContain(
    `Expected cash ${wholeMoney(takings.cash)} Counted cash ${wholeMoney(takings.cash - 350)} Variance KSh -350`,
  );
  await open('bnb-close', { line });
  await type(line, 'Counted Cash (KSh)', '0');
  await press(line, 'Close Day');
  screen.getByText(/ is closed already$/);
});

it('tells what is missing in the drawer to whoever looks elsewhere until the day is closed', async () => {
  const { line } = await open('bnb-close');
  const { cash } = await bnbTakings();
  await type(line, 'Counted Cash (KSh)', String(cash - 1500));
  // Keeps the answer back, so that the user has left the closing screen by the time it arrives.
  // The shortfall must then be told on the screen where they are.
  const answer = hold(line);
  await press(line, 'Close Day');
  for (const name of ['Menu', 'Unpaid guests']) await press(line, name);
  answer();
  await settle(line);
  screen.getByText(/^Expected cash .* · Variance KSh -1,500$/);
});

it('counts a stay over the end of the month in both months', async () => {
  // Day 33 of January rolls over to 2 February.
  clock(33, 12);
  // Lena sleeps in Baobab from 30 January to 4 February.
  const { line } = await open('bnb-room-revenue');
  // Of Lena's five nights, February has had those of the 1st and 2nd so far, at 6,500 each. The
  // bookings list shows the stay whole, with all 5 nights, in either month.
  expect(shown()).toMatch(/Baobab Double · 2 nights Gross KSh 13,000/);
  await open('bnb-bookings', { line });
  screen.getByText('Baobab · Sat 30 Jan → Thu 4 Feb · 5N');
  clock(31, 12);
  await open('bnb-room-revenue', { line });
  expect(shown()).toMatch(/Baobab Double · 19 nights/);
  await open('bnb-bookings', { line });
  await type(line, 'Search', 'lena');
  screen.getByText('Baobab · Sat 30 Jan → Thu 4 Feb · 5N');
});

it('says the same profit on every screen, to the cent', async () => {
  const { line } = await open('bnb-expense');
  const before = await bnbProfit({ period: 'month' });
  await type(line, 'Description *', 'Soap');
  await type(line, 'Amount (KSh) *', '1,250.75');
  await press(line, 'Record Expense');
  screen.getByText(/^Expense #\d+ recorded$/);
  const [profit, { by_property }, { by_room }] = await Promise.all([
    bnbProfit({ period: 'month' }),
    bnbOwnerStatement({ period: 'month' }),
    bnbRoomRevenue({ period: 'month' }),
  ]);
  // Rounded to cents before comparing, since adding and subtracting fractions can leave tiny
  // remainders that toBe would reject.
  expect(cents(before.gross_profit - profit.gross_profit)).toBe(1250.75);
  expect(cents(sum(by_property, one => one.net))).toBe(profit.gross_profit);
  expect(cents(sum(by_property, one => one.revenue))).toBe(profit.revenue);
  expect(cents(sum(by_room, one => one.gross))).toBe(profit.revenue);
});

it('shows a housekeeper no money of the owner, and changes no settings that were not read', async () => {
  const { line } = await open('bnb-room-detail', { params: { roomId: 1 }, person: 3 });
  screen.getByText('Baobab');
  expect(shown()).not.toContain('Revenue');
  Object.assign(line, { trouble: 'offline' });
  await open('bnb-settings', { line });
  // Without loaded settings there must be no button, or saving would write values that nobody has
  // read.
  expect(screen.queryByText('Save Settings')).toBeNull();
});
