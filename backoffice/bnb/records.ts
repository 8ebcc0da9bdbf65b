/*
 * Keeps the house's books in memory and derives balances, room states, earnings and statements
 * from them on demand. openRecords builds four layers in order, the house, its bookings, its rooms
 * and its money, and the later ones take what they need from those before. The layers share the
 * same arrays, so a payment or turnover added by one is seen by the others. A booking goes from
 * book through enter to leave, while statusOf turns a guest who was waited for too long into a
 * no-show. leave also opens a turnover, which clean finishes.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { addDays, dayOf, daysBetween, formatTime, money } from '../../src/kit/format';
import type { BookingStatus, Period, Source } from '../../src/verticals/bnb/calls';
import type { ExpenseCategory } from '../../src/verticals/bnb/money/calls';
import type { Priority } from '../../src/verticals/bnb/rooms/calls';
import { at, byId, byName, cents, day, nextId, refuse, startOf, table, totalOf } from '../practice';

/** What the practice house has seen in the last weeks. Days are counted back from today. */

interface HouseRoom {
  name: string;
  type: string;
  property_id: number;
  floor: string;
  notes?: string;
}

const ROOMS = table<HouseRoom>()(`
  name   | type   | property_id | floor  | notes
  Baobab | Double |           1 | Ground | Faces the garden
  Coral  | Double |           1 | Ground |
  Dhow   | Double |           1 | First  |
  Mango  | Family |           1 | First  | Cot in the cupboard
  Kasuku | Single |           1 | First  |
  Tausi  | Single |           1 | First  |
  Mnazi  | Family |           2 | Ground |
  Chui   | Double |           2 | Ground |
  Ndovu  | Single |           2 | First  |
`);

interface Issue {
  room: string;
  /** Days since it was reported. */
  ago: number;
  description: string;
  priority: Priority;
  /** What the repair cost. */
  cost?: number;
}

const ISSUES = table<Issue>()(`
  room  | description                     | priority | ago | cost
  Tausi | Water comes through the ceiling | urgent   |   8 |
  Dhow  | Window does not close           | medium   |   3 |
  Coral | Shower head loose               | low      |  12 |  450
  Mnazi | Fan is dead                     | high     |  18 | 2800
`);

interface Guest {
  id: number;
  name: string;
  nationality?: string;
  id_number?: string;
  phone?: string;
  email?: string;
  preferences?: string;
}

/**
 * Ids follow the order of the rows, and the written history picks staff and payment method by
 * guest id, so a row put in the middle shifts both.
 */
const GUESTS: Guest[] = table<Omit<Guest, 'id'>>()(`
  name          | phone            | nationality | email             | preferences
  Grace Akinyi  | 0700 510 201     | Kenyan      | grace@example.com | Ground floor, please
  Peter Mwangi  | 0700 510 202     | Kenyan      |                   |
  Lena Vogt     | +49 151 0000 203 | German      | lena@example.com  | Late breakfast
  Hassan Juma   | 0700 510 204     | Tanzanian   |                   |
  Faith Chebet  | 0700 510 205     | Kenyan      | faith@example.com | Cot for the baby
  Samuel Kiptoo | 0700 510 206     | Kenyan      |                   |
  Mercy Wambui  | 0700 510 207     | Kenyan      | mercy@example.com |
  Ali Omar      | 0700 510 208     | Kenyan      |                   |
  Ruth Nabwire  | +256 700 000 209 | Ugandan     |                   | No fish
  Tom Barasa    | 0700 510 210     | Kenyan      |                   |
  Esther Njoki  | 0700 510 211     | Kenyan      |                   |
  Marco Conti   |                  | Italian     | marco@example.com |
`).map((guest, i) => ({
  id: i + 1,
  ...guest,
  id_number: guest.nationality === 'Kenyan' ? `2${i}410${i}7${i}` : undefined,
}));

/** The house's books: every figure on its screens follows from these tables. Days are "YYYY-MM-DD". */

export interface Booking {
  id: number;
  guest_id: number;
  room_id: number;
  checkin: string;
  checkout: string;
  source: Source;
  num_guests: number;
  /**
   * May still say 'confirmed' after the waiting time is over; statusOf brings it up to date.
   */
  status: BookingStatus;
  /** When it was made, in milliseconds. */
  booked: number;
  /** Of each night, as agreed when it was booked. */
  prices: number[];
  /** What the channel takes, in percent. */
  commission: number;
  /** To be held from the check-in to the check-out. */
  deposit: number;
}

interface Payment {
  id: number;
  booking_id: number;
  /** Below 0 for a deposit that went back. */
  amount: number;
  method: 'cash' | 'mpesa' | 'ota';
  by: string;
  /** "YYYY-MM-DD HH:MM". */
  date: string;
  /** Counted at the end of a day. */
  counted: boolean;
}

/**
 * leave opens it with duration and cost at 0, and clean fills them in, so unfinished work adds
 * nothing to the cleaning bill.
 */
interface Turnover {
  id: number;
  room_id: number;
  guest: string;
  state: 'pending' | 'in_progress' | 'done';
  date: string;
  duration: number;
  cost: number;
}

interface Expense {
  id: number;
  description: string;
  amount: number;
  category: ExpenseCategory;
  date: string;
}

/** Who works in the house. How they sign in is no part of it. */
interface Worker {
  id: number;
  name: string;
  phone?: string;
  role: string;
  left?: boolean;
}

const OTAS: Source[] = ['airbnb', 'booking-com', 'other-ota'];
export const isOta = ({ source }: Pick<Booking, 'source'>) => OTAS.includes(source);
/**
 * Turns a channel's name into the form of a booking's source: "Booking.com" becomes "booking-com".
 * If a channel is renamed so that the two no longer match, new bookings get a commission of 0.
 */
const slug = (name: string) => name.toLowerCase().replace(/[^a-z]+/g, '-');

export const newestFirst = (a: Booking, b: Booking) => b.checkin.localeCompare(a.checkin);

/** "YYYY-MM-DD HH:MM", some days ago. */
export const stamp = (ago = 0, time?: string) => {
  const date = time ? new Date(at(ago, time)) : new Date();
  return `${dayOf(date)} ${formatTime(date)}`;
};

/** What a shift is paid, by role. */
const PAY: Record<string, number> = { manager: 1800, supervisor: 1200, attendant: 800 };

export const priceOf = ({ prices }: Booking) => totalOf(prices, price => price);
export const isIn = (booking: Booking) => booking.status === 'checked-in';
export const hasStayed = (booking: Booking) => isIn(booking) || booking.status === 'checked-out';

export const atMost = (amount: number, due: number) => {
  // The negation also catches NaN and undefined, which a plain amount < 0 would let through.
  if (!(amount >= 0)) refuse('Type the amount that was paid');
  if (amount > due) refuse(due ? `Only ${money(due)} is due` : 'Nothing is due any more');
};

/** The house: its rooms, and what they cost. */
function openHouse() {
  const properties = [
    { id: 1, name: 'Mvuli House', address: '12 Beach Road, Diani' },
    { id: 2, name: 'Mvuli Annexe', address: '14 Beach Road, Diani' },
  ];
  // This one object is read again at each use, so changing a field takes effect at once; a new
  // object in its place would not be seen by the functions that hold this one.
  const settings = {
    checkin_time: '14:00',
    checkout_time: '11:00',
    currency: 'KES',
    deposit_default: 0,
    auto_noshow_hours: 24,
  };
  const types = [
    { name: 'Single', base_rate: 3500, max_guests: 1, beds: 1, cleaning: 300, minutes: 45 },
    { name: 'Double', base_rate: 6500, max_guests: 2, beds: 1, cleaning: 500, minutes: 60 },
    { name: 'Family', base_rate: 9500, max_guests: 4, beds: 3, cleaning: 800, minutes: 90 },
  ].map(({ cleaning, minutes, ...type }, i) => ({
    id: i + 1,
    ...type,
    cleaning_cost: cleaning,
    cleaning_time_minutes: minutes,
  }));
  // day takes days ago, so negative numbers lie ahead: the first season starts in 80 days and ends
  // in 95.
  const seasons = [
    { id: 1, name: 'Easter', start_date: day(-80), end_date: day(-95), rate_multiplier: 1.25 },
    { id: 2, name: 'Long rains', start_date: day(-100), end_date: day(-150), rate_multiplier: 0.8 },
  ];
  const channels = [
    { id: 1, name: 'Airbnb', commission_rate: 15, payout_method: 'bank' },
    { id: 2, name: 'Booking.com', commission_rate: 17.5, payout_method: 'bank' },
    { id: 3, name: 'Other OTA', commission_rate: 12, payout_method: 'mpesa' },
  ];
  const rooms = ROOMS.map(({ type, notes = '', ...room }, i) => ({
    id: i + 1,
    ...room,
    type_id: byName(types, type).id,
    notes,
    /** Out of use until the back office opens it again. */
    shut: room.name === 'Tausi' ? ('maintenance' as const) : undefined,
  }));
  type Room = (typeof rooms)[number];

  const checkoutTime = () => settings.checkout_time || '11:00';
  /** Until its guests have left, it is still the night before. */
  const tonight = () => (formatTime(new Date()) < checkoutTime() ? day(1) : day());

  const roomOf = ({ room_id }: { room_id: number }) => byId(rooms, room_id, 'room');
  const typeOf = ({ type_id }: Room) => byId(types, type_id, 'room type');
  // Both ends of a season count, and the first season that matches wins. A Double at 6500 costs
  // 8125 with a factor of 1.25; outside the seasons the factor is 1.
  const rateOn = (room: Room, date: string) => {
    const season = seasons.find(
      ({ start_date, end_date }) => start_date <= date && end_date >= date,
    );
    return cents(typeOf(room).base_rate * (season?.rate_multiplier ?? 1));
  };

  return {
    properties,
    settings,
    types,
    seasons,
    channels,
    rooms,
    checkoutTime,
    tonight,
    roomOf,
    typeOf,
    rateOn,
  };
}
type House = ReturnType<typeof openHouse>;

/** Who stays when, and what they have paid. */
function openBookings({ settings, channels, checkoutTime, roomOf, rateOn }: House) {
  // A copy of the list, so guests added to these records do not end up in the constant.
  const guests = [...GUESTS];
  const bookings: Booking[] = [];
  const payments: Payment[] = [];

  const guestOf = ({ guest_id }: Booking) => byId(guests, guest_id, 'guest');
  const paidOf = ({ id }: Booking) =>
    totalOf(payments, payment => (payment.booking_id === id ? payment.amount : 0));

  /** A guest is waited for some hours, while the stay lasts. */
  const waitsUntil = ({ checkin, checkout, booked }: Booking) => {
    // Waiting starts at check-in time, or when the booking was made if that is later. With 24
    // hours, a room due to be taken at 14:00 is kept until 14:00 the next day, but for a stay of
    // one night the wait ends with the check-out time at 11:00.
    const from = Math.max(booked, Date.parse(`${checkin}T${settings.checkin_time || '14:00'}`));
    const end = Date.parse(`${checkout}T${checkoutTime()}`);
    return new Date(Math.min(from + settings.auto_noshow_hours * 3_600_000, end));
  };
  /** Whoever was given up once stays so. */
  const statusOf = (booking: Booking): BookingStatus => {
    // Reading the status can change it: the no-show is stored, so a later change of the settings
    // does not bring the booking back. Only confirmed bookings can lapse this way.
    if (booking.status === 'confirmed' && new Date() > waitsUntil(booking))
      booking.status = 'no-show';
    return booking.status;
  };
  const stayOf = (booking: Booking) => ({
    id: booking.id,
    guest: guestOf(booking).name,
    room: roomOf(booking).name,
    checkin: booking.checkin,
    checkout: booking.checkout,
    nights: booking.prices.length,
    total: priceOf(booking),
    status: statusOf(booking),
  });
  // Includes guests whose check-in day has passed but who are still waited for.
  const isArriving = (booking: Booking) =>
    statusOf(booking) === 'confirmed' && booking.checkin <= day();
  const isLeaving = (booking: Booking) => isIn(booking) && booking.checkout <= day();

  /** What is still to be paid for the stay; the deposit comes after that. */
  const owingOf = (booking: Booking) => Math.max(0, cents(priceOf(booking) - paidOf(booking)));
  // Whatever was paid beyond the price is held as deposit: 21500 paid on a price of 19500 leaves
  // 2000. dueOf takes this off the agreed deposit, so it is not asked for twice.
  const heldOf = (booking: Booking) =>
    booking.status === 'checked-out' ? 0 : Math.max(0, cents(paidOf(booking) - priceOf(booking)));
  /** At the door. A channel has taken the price of the stay already. */
  const dueOf = (booking: Booking) =>
    cents((isOta(booking) ? 0 : owingOf(booking)) + booking.deposit - heldOf(booking));
  // Covers guests in the house and those who have left; a booking that was not entered is no debt,
  // even if nothing was paid.
  const debts = () => bookings.filter(booking => hasStayed(booking) && owingOf(booking));

  /** Who has a room on one of these nights. */
  const takenBy = (room_id: number, from: string, to: string) =>
    bookings.find(
      booking =>
        booking.room_id === room_id &&
        !['cancelled', 'no-show'].includes(statusOf(booking)) &&
        booking.checkin < to &&
        booking.checkout > from,
    );

  const book = (
    entry: Pick<Booking, 'guest_id' | 'room_id' | 'checkin' | 'checkout' | 'source' | 'num_guests'>,
    deposit = settings.deposit_default,
  ) => {
    const { room_id, checkin, checkout, source } = entry;
    const room = roomOf(entry);
    // The check-out day is free for the next guest: a stay from the 3rd to the 5th does not clash
    // with one from the 5th on. Cancelled stays and no-shows hold no room.
    const taken = takenBy(room_id, checkin, checkout);
    if (taken)
      refuse(
        `${room.name} is taken from ${taken.checkin} to ${taken.checkout} (${guestOf(taken).name}). Choose another room or other days.`,
      );
    // Prices and commission are fixed now, one price for each night, so later changes to rates,
    // seasons or channels leave this booking as it was. A stay that crosses into a season has both
    // prices.
    const booking: Booking = {
      ...entry,
      id: nextId(bookings),
      status: 'confirmed',
      booked: Date.now(),
      prices: Array.from({ length: daysBetween(checkin, checkout) }, (_, i) =>
        rateOn(room, addDays(checkin, i)),
      ),
      commission: channels.find(({ name }) => slug(name) === source)?.commission_rate ?? 0,
      deposit,
    };
    bookings.push(booking);
    return booking;
  };

  const pay = (
    { id }: Booking,
    amount: number,
    by: string,
    { method = 'cash' as Payment['method'], date = stamp(), counted = false } = {},
  ) => {
    // An amount of 0 leaves no entry, so callers need not check first; amounts below 0 are kept as
    // money going back.
    if (amount)
      payments.push({ id: nextId(payments), booking_id: id, amount, method, by, date, counted });
  };

  return {
    guests,
    bookings,
    payments,
    guestOf,
    paidOf,
    waitsUntil,
    statusOf,
    stayOf,
    isArriving,
    isLeaving,
    owingOf,
    heldOf,
    dueOf,
    debts,
    book,
    pay,
  };
}
type Bookings = ReturnType<typeof openBookings>;

/** How each room stands: who is in it, what is broken and whether it is clean. */
function openRooms(
  staff: Person[],
  { rooms, roomOf, typeOf }: House,
  { bookings, guestOf, isArriving, owingOf, heldOf, pay }: Bookings,
) {
  const turnovers: Turnover[] = [];
  // Reports are spread over the staff in turn; with no staff the remainder is NaN, nobody is found
  // and the name is ''.
  const issues = ISSUES.map(({ room, ago, cost, ...issue }, i) => ({
    id: i + 1,
    room_id: byName(rooms, room).id,
    ...issue,
    reported_by: staff[i % staff.length]?.name ?? '',
    reported_date: stamp(ago, '10:20'),
    /** What the repair cost, once it was done. */
    cost,
  }));

  const guestIn = (room_id: number) =>
    bookings.find(booking => isIn(booking) && booking.room_id === room_id);
  const isDirty = (room_id: number) =>
    turnovers.some(one => one.room_id === room_id && one.state !== 'done');
  /** After midnight, last night's guest comes before tonight's. */
  const arrivalIn = (room_id: number) =>
    bookings
      .filter(booking => isArriving(booking) && booking.room_id === room_id)
      .sort(newestFirst)
      .at(-1);
  // A guest inside outranks everything, then comes a room that is shut, then cleaning, then a
  // guest to come. arrivalIn sorts newest first and takes the last, which is the earliest
  // check-in; its filter has made a new list, so bookings keeps its order.
  const roomStatus = ({ id, shut }: House['rooms'][number]) =>
    guestIn(id)
      ? 'occupied'
      : (shut ?? (isDirty(id) ? 'cleaning' : arrivalIn(id) ? 'reserved' : 'available'));

  /** Lets a guest in. What a channel has taken for the house comes with them. */
  const enter = (booking: Booking, by: string, more = {}) => {
    // The method is put last so that it replaces one passed in more. After this nothing is owing,
    // and what the guest pays on top is held as deposit.
    if (isOta(booking)) pay(booking, owingOf(booking), by, { ...more, method: 'ota' });
    booking.status = 'checked-in';
  };

  /** Lets a guest go with their deposit, and has the room cleaned. */
  const leave = (booking: Booking, by: string, more = {}) => {
    // Must come before the status changes, as heldOf gives 0 for a guest who has checked out and
    // the deposit would not be returned. Without a deposit the amount is -0, which makes no entry.
    pay(booking, -heldOf(booking), by, more);
    booking.status = 'checked-out';
    const turnover: Turnover = {
      id: nextId(turnovers),
      room_id: booking.room_id,
      guest: guestOf(booking).name,
      state: 'pending',
      date: day(),
      duration: 0,
      cost: 0,
    };
    turnovers.push(turnover);
    return turnover;
  };

  const clean = (turnover: Turnover, date = day()) => {
    const { cleaning_cost, cleaning_time_minutes } = typeOf(roomOf(turnover));
    // Changes the entry in turnovers itself. The cost is copied from the room type, so work
    // already done keeps its old cost, such as 500 for a Double, when the type changes later.
    Object.assign(turnover, {
      state: 'done',
      date,
      duration: cleaning_time_minutes,
      cost: cleaning_cost,
    });
  };

  return { turnovers, issues, guestIn, isDirty, arrivalIn, roomStatus, enter, leave, clean };
}

/** What the house earned and spent. */
function openMoney(
  staff: Person[],
  { properties, roomOf }: House,
  { bookings, paidOf, statusOf }: Bookings,
  { turnovers }: ReturnType<typeof openRooms>,
) {
  /** The evenings that were closed. */
  const closings: string[] = [];
  // Newest first, with ids running from 9 down to 1. The 9 in the map is the number of rows; with
  // a tenth row the last id would be 0.
  const expenses = table<Omit<Expense, 'id' | 'date'> & { ago: number }>()(`
    description         | amount | category    | ago
    Gas for the kitchen |   3200 | supplies    |   1
    Towels and soap     | 1850.5 | cleaning    |   4
    Electricity tokens  |   5000 | utilities   |   6
    Laundry, sheets     |   2400 | cleaning    |   9
    Shower head, Coral  |    450 | maintenance |  11
    Water bowser        |   4500 | utilities   |  14
    Fan, Mnazi          |   2800 | maintenance |  17
    Garden, two days    |   1600 | other       |  21
    Electricity tokens  |   5000 | utilities   |  26
  `).map(({ ago, ...expense }, i) => ({
    id: 9 - i,
    ...expense,
    date: day(ago),
  }));
  // Owners are left out, and so are people without a role in the bnb. The shifts below are laid
  // out once from this list, so somebody added to it later has none.
  const team: Worker[] = staff
    .filter(({ owner }) => !owner)
    .map(({ id, name, phone, ...person }) => ({ id, name, phone, role: roleIn(person, 'bnb') }))
    .filter(({ role }) => role !== 'none');
  /** Everybody has one day off in seven. */
  const shifts = team.flatMap(({ id, role }) =>
    Array.from({ length: 62 }, (_, ago) => ({
      staff_id: id,
      date: day(ago),
      amount: PAY[role] ?? 0,
    })).filter((_, ago) => (ago + id) % 7),
  );
  // The shifts reach back over 62 days, today included. A day is dropped when its distance from
  // today plus the worker's id divides by 7: id 3 is off 4, 11 and 18 days ago.
  const shiftsSince = (from: string) => shifts.filter(({ date }) => date >= from);

  /** What each night earns. Who never came leaves what they had paid. */
  const earnedBy = (booking: Booking) =>
    statusOf(booking) === 'no-show'
      ? [paidOf(booking)].filter(Boolean)
      : hasStayed(booking)
        ? booking.prices
        : [];
  /** Every night since a day that earned something. */
  const nights = (from: string) =>
    bookings.flatMap(booking =>
      earnedBy(booking)
        .map((gross, i) => {
          // Worked out night by night: 15 percent of 6500 is 975, which leaves 5525.
          const commission = cents((gross * booking.commission) / 100);
          // The place in the list is the night's distance from the check-in, so filtering by date
          // has to come after. Of 5 nights begun 3 days ago, 4 count so far, tonight included.
          // What a no-show had paid is a single entry on the check-in day.
          const date = addDays(booking.checkin, i);
          return { booking, date, gross, commission, net: cents(gross - commission) };
        })
        .filter(({ date }) => date >= from && date <= day()),
    );
  type Night = ReturnType<typeof nights>[number];
  const earned = (list: Night[]) => ({
    gross: totalOf(list, night => night.gross),
    commission: totalOf(list, night => night.commission),
    net: totalOf(list, night => night.net),
  });

  /** What a property earned and spent. Wages and all that is typed in belong to the first one. */
  const statement = (period: Period, property_id?: number) => {
    const from = startOf(period);
    const isHere = (one: { room_id: number }) =>
      !property_id || roomOf(one).property_id === property_id;
    const revenue = earned(nights(from).filter(({ booking }) => isHere(booking)));
    const cleaned = turnovers.filter(
      one => one.state === 'done' && one.date >= from && isHere(one),
    );
    const cleaning = totalOf(cleaned, one => one.cost);
    // Expenses carry no room or property, so they and the wages are charged to one place; that way
    // the statements of the properties do not count them twice.
    const isFirst = !property_id || property_id === properties[0]?.id;
    const spent = isFirst
      ? cents(
          totalOf(expenses, one => (one.date >= from ? one.amount : 0)) +
            totalOf(shiftsSince(from)),
        )
      : 0;
    // The channel's commission is already off in net, so it is not subtracted again.
    return { ...revenue, cleaned, cleaning, spent, profit: cents(revenue.net - cleaning - spent) };
  };

  return { closings, expenses, team, shiftsSince, nights, earned, statement };
}

export function openRecords(staff: Person[]) {
  const house = openHouse();
  const bookings = openBookings(house);
  const rooms = openRooms(staff, house, bookings);
  // Change these lists in place: putting a new array on records would leave the functions working
  // with the old one.
  const records = { ...house, ...bookings, ...rooms, ...openMoney(staff, house, bookings, rooms) };
  return records;
}

export type Records = ReturnType<typeof openRecords>;
