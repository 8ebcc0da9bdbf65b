/*
 * Fills the empty tables of a tour operator with vehicles, clients, services, trips, payments and
 * expenses. The text tables are read into rows when the module loads, and writeHistory pushes
 * those rows into the records it is given, with dates reckoned from today. Rows refer to each
 * other by number, which is the id a row gets from its place in its list. A row put in the middle
 * therefore shifts the ones after it, and the numbers that point at them must be changed too.
 */
import type { Service } from '../../src/verticals/tours/calls';
import { at, day, nextId, table } from '../practice';
import type { ClientRecord, Payment, Records, Trip } from './records';

/** What the tour operator's books begin with. Days count from today, and what was paid is in shillings. */

const VEHICLES = table<{
  name: string;
  registration: string;
  type: string;
  seats: number;
  /**
   * Days until the next service. Where it is blank, next_service becomes an empty text.
   */
  serviceIn?: number;
}>()(`
  name          | registration | type | seats | serviceIn
  Land Cruiser  | KDA 412G     | 4x4  |     7 |        24
  Tour Van      | KCY 208M     | Van  |     8 |        12
  Pop-top Van   | KDJ 655P     | Van  |     8 |        40
  Minibus       | KBZ 930T     | Bus  |    25 |
  Station Wagon | KDL 377B     | Car  |     4 |        60
`);

const MAINTENANCE = table<{
  /**
   * The place of the vehicle in VEHICLES: 1 is the Land Cruiser, as long as that row stays first.
   */
  vehicle_id: number;
  description: string;
  /**
   * Days back from today, turned into a date by writeHistory.
   */
  ago: number;
  cost: number;
  done_by?: string;
}>()(`
  vehicle_id | description        | ago | cost   | done_by
           1 | Service, 40,000 km |  27 |  18500 | Baraka Motors
           1 | Two tyres          |   5 |  46000 | Baraka Motors
           2 | Brake pads         |  16 | 7200.5 | Mwangi
           3 | Roof hinge         |  12 |   2500 |
`);

/**
 * Trips name a client by place in this list, while referral holds a name and not a number. A blank
 * type or nationality gets its default in writeHistory.
 */
const CLIENTS = table<Partial<ClientRecord> & { name: string; phone: string }>()(`
  name          | phone            | type      | company            | nationality | email              | discount | referral      | notes
  Peter Njoroge | 0722 000 701     |           |                    |             |                    |          |               |
  Lucy Achieng  | 0722 000 702     | corporate | Lakeside Insurance |             |                    |       10 |               |
  Hannah Weber  | +49 151 000 703  |           |                    | German      | hannah@example.com |          |               | Eats no meat
  Samuel Kiprop | 0722 000 704     | school    | Hillview Academy   |             |                    |          |               |
  Ingrid Olsen  | +47 400 00 705   | agent     | Fjord Travel       | Norwegian   | ingrid@example.com |          |               |
  Fatuma Ali    | 0722 000 706     |           |                    |             |                    |          | Peter Njoroge |
  James Carter  | +44 7700 900707  |           |                    | British     | james@example.com  |          |               |
`);

/**
 * The price here does not bind a trip, which carries its own quoted sum: trip 2 uses service 4,
 * listed at 24500, and was quoted 61200.
 */
const SERVICES = table<Omit<Service, 'id'>>()(`
  name             | category  | duration | price  | currency | description
  Mara Safari      | Safari    |        3 | 165000 |          | Two nights with full board and game drives
  Amboseli Safari  | Safari    |        4 |   2400 | USD      | Three nights below Kilimanjaro
  School Trip      | Education |        2 |  98000 |          | Up to 25 children with their teachers
  Nairobi Day Trip | Day trip  |        1 |  24500 |          |
`);

type Booked = Pick<Trip, 'name' | 'client_id' | 'service_id' | 'pax' | 'quoted' | 'status'>;

/**
 * One row of TRIPS. The day counts become dates, and deposit and balance become payments, so none
 * of these stay on the trip itself.
 */
interface Start extends Booked {
  currency?: string;
  /**
   * Days from today to the departure: negative once that day has passed, 0 for today.
   */
  inDays: number;
  /**
   * Counts both the first and the last day, so a day trip has 1.
   */
  days: number;
  vehicle_id?: number;
  driver_id?: number;
  /**
   * In shillings even where the quote is in dollars: 154800 on trip 3 is half of 2400 dollars at
   * 129.
   */
  deposit?: number;
  depositAgo?: number;
  balance?: number;
  balanceAgo?: number;
}

/**
 * Nothing derives the status from the days, so the two must be changed together. The sums decide
 * what is still owed: trip 3 was quoted 2400 dollars, which is 309600 shillings, and 154800 and
 * 116100 were paid, so 38700 remains.
 */
const TRIPS = table<Start>()(`
  name                     | client_id | service_id | pax | quoted | currency | inDays | days | status      | vehicle_id | driver_id | deposit | depositAgo | balance | balanceAgo
  Mara for Two Families    |         1 |          1 |   6 | 165000 |          |    -26 |    3 | closed      |          1 |         2 |   82500 |         33 |   82500 |         26
  Lakeside Team Day        |         2 |          4 |  22 |  61200 |          |    -22 |    1 | closed      |          4 |         3 |   30600 |         29 |   30600 |         20
  Amboseli with the Webers |         3 |          2 |   4 |   2400 | USD      |    -19 |    4 | returned    |          1 |         2 |  154800 |         30 |  116100 |         19
  Hillview at Hell’s Gate  |         4 |          3 |  24 |  98000 |          |    -14 |    2 | closed      |          4 |         4 |   49000 |         21 |   49000 |         12
  Giraffes and Elephants   |         6 |          4 |   3 |  24500 |          |    -12 |    1 | closed      |          3 |         1 |   24500 |         13 |         |
  Samburu Photo Safari     |         5 |            |   5 |   3850 | USD      |    -10 |    5 | returned    |          1 |         2 |  248325 |         24 |  200000 |         10
  Christmas in the Mara    |         7 |          1 |   4 | 182000 |          |     -4 |    4 | in_progress |          2 |         3 |   91000 |         18 |   50000 |          4
  Nakuru and Naivasha      |         1 |            |   5 | 128000 |          |     -2 |    3 | in_progress |          1 |         2 |   64000 |          9 |   64000 |          2
  New Year at Amboseli     |         2 |            |   7 | 210000 |          |      0 |    3 | departed    |          3 |         4 |  105000 |         12 |         |
  Nairobi National Park    |         6 |          4 |   4 |  24500 |          |      0 |    1 | confirmed   |          4 |         1 |   12250 |          3 |   12250 |          0
  Mara Honeymoon           |         7 |            |   2 |   1950 | USD      |      4 |    4 | confirmed   |          1 |         2 |  125775 |         15 |         |
  Hillview at Mount Kenya  |         4 |          3 |  25 |  98000 |          |      9 |    2 | confirmed   |            |         1 |   30000 |          0 |         |
  Fjord Travel: Big Five   |         5 |            |   6 |   7400 | USD      |     16 |    8 | confirmed   |            |           |  477300 |         45 |         |
  Tsavo Weekend            |         2 |            |  12 | 140000 |          |     22 |    2 | inquiry     |            |           |         |            |         |
  Diani with Friends       |         6 |            |   8 | 115000 |          |      6 |    5 | cancelled   |            |           |   20000 |         11 |         |
`);

/** What each trip cost, by its place in the list above. */
const COSTS = table<{ trip_id: number } & Record<string, number>>()(`
  trip_id | park_fee | lodge  | fuel   | meals | transfer | guide_fee | other
        1 |    36000 |  42000 |  14500 |  6000 |          |      9000 |  1200
        2 |    11000 |        |   8200 | 13200 |          |      3000 |
        3 |    46440 |  91000 |  17300 |  4500 |     3500 |     12000 |
        4 |    14400 |  21600 | 9850.5 | 12000 |          |      6000 |
        5 |     6900 |        |   3100 |  2400 |          |           |
        6 |    64500 | 148000 |  21400 |  8000 |          |     15000 |  2750
        7 |    48000 |  56000 |  12600 |  3200 |          |           |
        8 |    21500 |  34000 |   9400 |       |          |           |
        9 |    38500 |  62000 |   8000 |       |          |           |
       11 |          |  60000 |        |       |          |           |
`);

/**
 * The same text goes to each trip of more than two days, unless it is still an inquiry.
 */
const ITINERARY =
  'Day 1: pick-up at the hotel at 07:00, lunch on the way, game drive at four.\nNext days: game drives at 06:30 and 16:00.\nLast day: breakfast, then the road home.';

/**
 * Adds to the tables without clearing them, so it belongs on freshly opened records. A second run
 * would add all rows again, under ids that the numbers in the lists above do not mean.
 */
export function writeHistory(records: Records) {
  const { vehicles, clients, services, trips, payments, expenses } = records;
  for (const { serviceIn, ...vehicle } of VEHICLES) {
    // Drawn before the push, because the maintenance rows are picked by it.
    const id = nextId(vehicles);
    // A serviceIn of 24 becomes day(-24), a date 24 days ahead, since day counts backwards.
    // Maintenance ids start at 1 for each vehicle, so they are unique only within it.
    vehicles.push({
      ...vehicle,
      id,
      next_service: serviceIn ? day(-serviceIn) : '',
      maintenance: MAINTENANCE.filter(one => one.vehicle_id === id).map((done, i) => ({
        ...done,
        id: i + 1,
        date: day(done.ago),
      })),
    });
  }
  // The defaults stand before the spread so that a filled cell wins. That needs a blank cell to
  // leave its key out of the row, as a key holding undefined would overwrite the default.
  for (const client of CLIENTS)
    clients.push({ type: 'individual', nationality: 'Kenyan', ...client, id: nextId(clients) });
  for (const service of SERVICES)
    services.push({ currency: 'KSh', ...service, id: nextId(services) });

  for (const { inDays, days, deposit, depositAgo, balance, balanceAgo, ...trip } of TRIPS) {
    // Payments and expenses below carry this id, and COSTS is searched by it.
    const trip_id = nextId(trips);
    const { status, pax, driver_id = 0 } = trip;
    // With inDays -26 and days 3 a trip left 26 days ago and returned on day(26 - 3 + 1), 24 days
    // ago. A vehicle or driver of 0 means that none is assigned. Tips go to closed trips alone, at
    // 250 a head: 1500 for six people.
    trips.push({
      currency: 'KSh',
      vehicle_id: 0,
      driver_id,
      ...trip,
      id: trip_id,
      departure: day(-inDays),
      return: day(-inDays - days + 1),
      itinerary: days > 2 && status !== 'inquiry' ? ITINERARY : '',
      tip: status === 'closed' ? pax * 250 : 0,
    });
    // Adds one payment, or none when the cell is blank. Method, code and receiver follow from the
    // id, so they come out the same on each start: id 2 gives mpesa, TL12QK72XP and person 1,
    // while id 3 gives cash, no code and person 2.
    const pay = (payment_type: Payment['payment_type'], ago = 0, amount = 0) => {
      if (!amount) return;
      const id = nextId(payments);
      const method = (['mpesa', 'bank', 'mpesa', 'cash'] as const)[id % 4] ?? 'mpesa';
      const mpesa_code = method === 'mpesa' ? `TL${10 + id}QK7${id % 10}XP` : '';
      const entry = { trip_id, payment_type, method, reference: '', mpesa_code, amount };
      payments.push({ ...entry, id, at: at(ago, '10:30'), by: 1 + (id % 2) });
    };
    pay('deposit', depositAgo, deposit);
    pay('balance', balanceAgo, balance);
    // A trip without a row in COSTS falls back to an empty object and adds no expenses. With
    // trip_id taken out, the headings that remain serve as cost types.
    const { trip_id: _, ...costs } = COSTS.find(one => one.trip_id === trip_id) ?? {};
    for (const [cost_type, amount] of Object.entries(costs)) {
      const entry = { trip_id, cost_type, description: '', amount, by: driver_id || 1 };
      // Dated on the day of departure, but never later than today: the lodge of trip 11, which
      // leaves in 4 days, counts as spent today.
      expenses.push({ ...entry, id: nextId(expenses), at: at(Math.max(0, -inDays), '12:00') });
    }
  }
}
