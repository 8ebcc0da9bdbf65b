/*
 * Holds the courier's tables in memory and fills them with thirty days of made-up trade plus a
 * fixed morning for today. Parcels enter through add, which prices them and sets the promised
 * time; cash enters as payments. Who owes what, what is late and what belongs to today are worked
 * out from these on each call. The order of filling matters: past parcels, then the payments that
 * clear them, then yesterday's leftover and today's rows.
 */
import { type Person, roleIn } from '../../src/core/staff';
import { dayOf, formatMoment, join } from '../../src/kit/format';
import {
  type FailReason,
  type ParcelEntry,
  REASONS,
  type Rider,
  type Sender,
  type Service,
  type State,
  type Zone,
} from '../../src/verticals/courier/calls';
import { at, byId, byName, cents, day, nextId, now, table, totalOf } from '../practice';

/** The courier's books: every figure on its screens follows from these tables. Moments are ISO texts. */

export interface Sent extends Omit<ParcelEntry, 'client_ref' | 'paid_method'> {
  id: number;
  state: State;
  /** As it was priced at the counter. */
  delivery_fee: number;
  received_at: string;
  /**
   * The id of the person at the counter. The parcels made up below have none, so rules that go by
   * it match nobody for them.
   */
  received_by?: number;
  /**
   * Fixed at intake from the service's hours; a later change to the service does not move it.
   */
  promised_at: string;
  /**
   * The object from riders itself, not a copy, so it follows changes of name and phone.
   */
  rider?: Rider;
  dispatched_at?: string;
  /** When it was delivered, or came back. */
  ended_at?: string;
  /** Who took it. */
  confirmed_by?: string;
  /**
   * Stays with the parcel whether it is failed or returned; the failure rate counts parcels by it.
   */
  fail_reason?: FailReason;
  fail_note?: string;
}

const RECEIVERS = 'Ann Wairimu,John Kariuki,Fatuma Ali,Grace Njeri,Paul Odhiambo,Lucy Chebet'
  .concat(',Daniel Mwangi,Mercy Atieno,Hussein Noor,Joyce Mumbua,Victor Kimani')
  .split(',');
const GOODS = ['Two dresses', 'Phone cover', 'Spices, 2 kg', 'Books', 'Shoes', ''];
/**
 * Eight sums, picked by a parcel's number in the series. 0 means there is nothing to collect. The
 * senders of the past parcels repeat every eight as well, so each sum always falls to the same
 * sender.
 */
const COD = [1500, 0, 2300, 850, 0, 4200, 0, 1250];
/** Where people in each zone live. */
const PLACES = [
  ['Kimathi House, 4th floor', 'Biashara Street, shop 12'],
  ['Sarit Centre, gate B', 'Rhapta Road, flat 7'],
  ['Buruburu Phase 3, house 218', 'Donholm, Greenspan Mall'],
  ["Lang'ata Road, Nextgen Mall", 'Karen, Bogani Road 14'],
];
const DAYS = 30;

/**
 * The place in this list gives the id, and the past parcels refer to senders by that number, so
 * the order must stay. Today's rows go by name instead and must match the spelling.
 */
const SENDERS: Pick<Sender, 'name' | 'account_type'>[] = [
  { name: 'Zuri Fashion', account_type: 'account' },
  { name: 'Mama Njeri Spices', account_type: 'cash' },
  { name: 'Gadget Point', account_type: 'account' },
  { name: 'Tabitha Crafts', account_type: 'cash' },
  { name: 'Umoja Books', account_type: 'account' },
  { name: 'Samuel Kiplagat', account_type: 'cash' },
];

/** By their ids on the staff list. */
const RIDERS: Rider[] = [
  { id: 3, name: 'Amina Hassan', phone: '0700 600 201' },
  { id: 4, name: 'Kevin Mutua', phone: '0700 600 202' },
  { id: 2, name: 'Brian Otieno', phone: '0700 600 203' },
];

/** With an end it is delivered, with a rider on its way, else at the counter, unless its state says otherwise. */
const TODAY = table<{
  at: string;
  sender: string;
  zone: string;
  service?: string;
  cod?: number;
  rider?: string;
  ended?: string;
  state?: State;
}>()(`
  at    | sender            | zone             | service | cod  | rider        | ended | state
  06:40 | Zuri Fashion      | CBD              |         | 1800 | Amina Hassan | 08:10 |
  06:45 | Gadget Point      | Westlands        | Express | 3200 | Amina Hassan | 08:40 |
  06:50 | Mama Njeri Spices | CBD              |         |      | Kevin Mutua  | 08:15 |
  06:55 | Tabitha Crafts    | Eastlands        |         | 950  | Kevin Mutua  | 08:50 |
  07:00 | Zuri Fashion      | Eastlands        |         | 2100 | Kevin Mutua  | 09:05 | failed
  07:05 | Umoja Books       | Karen & Lang'ata |         | 1400 | Brian Otieno | 09:10 |
  07:10 | Gadget Point      | Westlands        | Express | 5400 | Amina Hassan |       | in_transit
  07:15 | Mama Njeri Spices | CBD              |         |      | Amina Hassan |       |
  07:20 | Samuel Kiplagat   | Eastlands        |         | 650  | Kevin Mutua  |       |
  07:40 | Zuri Fashion      | CBD              |         | 2600 |              |       |
  07:50 | Tabitha Crafts    | Karen & Lang'ata | Express |      |              |       |
  08:00 | Umoja Books       | Westlands        |         | 1150 |              |       |
`);

/**
 * A missing moment is never today: the first test stops before a date is made of it.
 */
export const isToday = (moment?: string) =>
  Boolean(moment) && dayOf(new Date(moment ?? '')) === day();
/**
 * The states in which a trip can still end. Delivered, failed and returned are closed.
 */
export const isOpen = ({ state }: Sent) => ['received', 'dispatched', 'in_transit'].includes(state);
/**
 * A closed parcel is judged by when it ended and an open one by the clock, so an open one can turn
 * late with no change to it. Ending exactly on the promised moment is in time. Promised for 10:45
 * and ended at 08:40, it is not late.
 */
export const isLate = ({ promised_at, ended_at }: Sent) =>
  Date.parse(promised_at) < (ended_at ? Date.parse(ended_at) : Date.now());

export function openRecords(staff: Person[]) {
  // The ids double as places in PLACES, less one. A zone added later finds no address there, so
  // its parcels must bring their own destination.
  const zones: Zone[] = [
    { id: 1, name: 'CBD', base_fee: 200 },
    { id: 2, name: 'Westlands', base_fee: 250 },
    { id: 3, name: 'Eastlands', base_fee: 300 },
    { id: 4, name: "Karen & Lang'ata", base_fee: 400 },
  ];
  // The fee is the zone's base times the multiplier, rounded: Express to Westlands is 250 x 1.5 =
  // 375.
  const services: Service[] = [
    { id: 1, name: 'Same day', sla_hours: 8, price_multiplier: 1 },
    { id: 2, name: 'Express', sla_hours: 4, price_multiplier: 1.5 },
    { id: 3, name: 'Next day', sla_hours: 24, price_multiplier: 0.8 },
  ];
  const senders: Sender[] = SENDERS.map((sender, i) => ({
    id: i + 1,
    ...sender,
    phone: `+254 700 500 ${101 + i}`,
  }));

  /** Those who have left, too. */
  const riders = structuredClone(RIDERS);
  /** Who rides now: every attendant on the staff list, and Brian, who also runs the counter. */
  const crew = () => {
    // Brings riders up to date with the staff list at each call. A known rider is changed in
    // place, and keeps his old phone if the list has none; an attendant not yet known is added.
    for (const person of staff) {
      const { id, name, phone = '' } = person;
      const rider = riders.find(one => one.id === id);
      if (rider) Object.assign(rider, { name, phone: phone || rider.phone });
      else if (roleIn(person, 'courier') === 'attendant') riders.push({ id, name, phone });
    }
    // Those who have left are filtered out of the answer but stay in riders, so their cash can
    // still be traced. A new rider gets his parcels through crew, and is therefore in riders
    // before he can hold any.
    return riders.filter(({ id }) => staff.some(one => one.id === id));
  };

  // In the order of intake, with rising ids. The screens rely on this when they reverse a list to
  // show the newest first.
  const parcels: Sent[] = [];
  type Entry = Pick<Sent, 'sender_id' | 'zone_id' | 'service_id' | 'cod_amount'> & Partial<Sent>;
  /** Writes a parcel down; what nobody told is made up. */
  const add = (entry: Entry) => {
    const id = nextId(parcels);
    // Needed before the parcel is built, since the promised time counts from it: taken in at 06:40
    // with 8 hours, it is due at 14:40.
    const received_at = entry.received_at ?? now();
    const { sla_hours, price_multiplier } = byId(services, entry.service_id, 'service');
    // The defaults come first and the entry last, so whatever the caller gives wins. This holds
    // for a key set to undefined too, which would wipe out a default: leave out what is not known.
    const parcel: Sent = {
      id,
      state: 'received',
      receiver_name: RECEIVERS[id % RECEIVERS.length] ?? '',
      receiver_phone: `+254 711 ${200 + id} ${300 + ((id * 7) % 600)}`,
      destination: PLACES[entry.zone_id - 1]?.[id % 2] ?? '',
      delivery_fee: Math.round(byId(zones, entry.zone_id, 'zone').base_fee * price_multiplier),
      description: GOODS[id % GOODS.length] ?? '',
      received_at,
      promised_at: new Date(Date.parse(received_at) + sla_hours * 3_600_000).toISOString(),
      ...entry,
    };
    parcels.push(parcel);
    return parcel;
  };

  // Filtered afresh at each call, so a parcel counts for fees and cash from the moment its state
  // changes.
  const delivered = () => parcels.filter(({ state }) => state === 'delivered');
  /** COD that riders brought in. */
  const payments: { rider_id: number; amount: number; at: string }[] = [];
  /** The COD that a rider holds; below 0 when he brought too much. */
  const cashOf = (id: number) =>
    cents(
      totalOf(
        delivered().filter(({ rider }) => rider?.id === id),
        ({ cod_amount }) => cod_amount,
      ) - totalOf(payments.filter(({ rider_id }) => rider_id === id)),
    );
  /** Who holds COD, also somebody who has left. */
  const debtors = () =>
    riders
      .map(({ id, name }) => ({ id, name, amount: cashOf(id) }))
      .filter(({ amount }) => amount > 0);

  // Oldest day first, which keeps ids in order of time. Odd days get 4 parcels and even ones 3,
  // 105 in all. i stays below 4, so the times built from it are valid, the last being 09:46.
  for (let ago = DAYS; ago > 0; ago--)
    for (let i = 0; i < 3 + (ago % 2); i++) {
      // The number of parcels so far, from 0. The remainders below turn it into a mix that is the
      // same at each start.
      const n = parcels.length;
      // True for 5, 18, 31 and so on, 8 of the 105. These come back as returned, so neither their
      // fee nor their COD is counted.
      const failed = n % 13 === 5;
      add({
        sender_id: [1, 3, 2, 1, 5, 4, 3, 6][n % 8] ?? 1,
        zone_id: [1, 2, 3, 1, 4][n % 5] ?? 1,
        service_id: n % 4 === 2 ? 2 : 1,
        cod_amount: COD[n % COD.length] ?? 0,
        received_at: at(ago, `0${8 + (i % 2)}:${10 + i * 12}`),
        state: failed ? 'returned' : 'delivered',
        rider: riders[n % 3],
        dispatched_at: at(ago, '10:15'),
        ended_at: at(ago, n % 9 === 4 ? '19:30' : `1${1 + (i % 2)}:${20 + i * 9}`),
        fail_reason: failed ? 'phone_off' : undefined,
      });
    }
  // Clears the past: each rider hands in all he holds on the evening before, so today starts from
  // 0. It has to run after the loop above and before today's deliveries are added.
  for (const { id, amount } of debtors())
    payments.push({ rider_id: id, amount, at: at(1, '20:00') });
  // Left at the counter since yesterday. Taken in at 16:30 with 8 hours, it was due at 00:30
  // today, so it gives the overdue list something to show.
  add({ sender_id: 3, zone_id: 4, service_id: 1, cod_amount: 0, received_at: at(1, '16:30') });
  // A state in the row wins; otherwise it follows from the other columns. The row of 07:15 has a
  // rider but no end, so it is dispatched; that of 07:40 has neither and is received.
  for (const { at: time, sender, zone, service = 'Same day', rider, ended, ...one } of TODAY)
    add({
      sender_id: byName(senders, sender).id,
      zone_id: byName(zones, zone).id,
      service_id: byName(services, service).id,
      cod_amount: one.cod ?? 0,
      state: one.state ?? (ended ? 'delivered' : rider ? 'dispatched' : 'received'),
      rider: rider ? byName(riders, rider) : undefined,
      received_at: at(0, time),
      dispatched_at: rider ? at(0, '07:30') : undefined,
      ended_at: ended && at(0, ended),
      fail_reason: one.state === 'failed' ? 'not_home' : undefined,
      fail_note: one.state === 'failed' ? 'Neighbour says back at six' : undefined,
    });
  // A part payment: rider 3 collected 1800 and 3200 this morning, so 3200 of the 5000 is still
  // with him.
  payments.push({ rider_id: 3, amount: 1800, at: at(0, '09:30') });

  return {
    zones,
    services,
    senders,
    riders,
    crew,
    parcels,
    add,
    delivered,
    payments,
    cashOf,
    debtors,
    /** Taken in today, still open, or ended today. */
    ofToday: () =>
      parcels.filter(one => isOpen(one) || isToday(one.received_at) || isToday(one.ended_at)),
    // A copy for the screens with names in place of ids; parcel 7 becomes CR-1007. The rider is
    // now just a name, so code that needs his id must use the parcel itself.
    look: (parcel: Sent) => ({
      ...parcel,
      tracking_number: `CR-${1000 + parcel.id}`,
      sender: byId(senders, parcel.sender_id).name,
      zone: byId(zones, parcel.zone_id).name,
      service: byId(services, parcel.service_id).name,
      rider: parcel.rider?.name,
      promised_by: formatMoment(parcel.promised_at),
      // The way this server writes moments: in UTC, without saying so.
      time: parcel.received_at.slice(0, 19),
    }),
  };
}

export type Records = ReturnType<typeof openRecords>;

/** What became of a parcel, step by step. */
export function historyOf(parcel: Sent) {
  const { state, rider, dispatched_at, ended_at, confirmed_by, fail_reason, fail_note } = parcel;
  // Built even for a parcel still on its way, where it would read as failed. That text is not
  // shown, because a step without a time is dropped below.
  const end =
    state === 'delivered'
      ? join('Delivered', confirmed_by && `Received by ${confirmed_by}`)
      : join('Delivery failed', fail_reason && REASONS[fail_reason], fail_note);
  // In the order in which things happen. A parcel at the counter keeps the first step alone, and
  // one with a rider the first two.
  return [
    { event: 'Received at the counter', time: parcel.received_at },
    { event: `Dispatched to ${rider?.name}`, time: dispatched_at },
    { event: end, time: ended_at },
  ]
    .filter(({ time }) => time)
    .map(({ event, time }) => ({ event, time: formatMoment(time) }));
}
