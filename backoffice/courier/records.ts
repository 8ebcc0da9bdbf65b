import { type Person, roleIn } from '../../src/core/staff';
import { dayOf, formatDay, formatTime, join } from '../../src/kit/format';
import {
  type FailReason,
  type Handover,
  type Parcel,
  REASONS,
  type Rider,
  type Sender,
  type Service,
  type State,
  type Zone,
} from '../../src/verticals/courier/calls';
import { at, byId, byName, cents, day, nextId, now, sum, table, totalOf } from '../practice';

/** The courier's books: every figure on its screens follows from these tables. Moments are ISO texts. */

export interface Sent {
  id: number;
  state: State;
  sender_id: number;
  receiver_name: string;
  receiver_phone: string;
  destination: string;
  zone_id: number;
  service_id: number;
  /** As it was priced at the counter. */
  delivery_fee: number;
  cod_amount: number;
  description: string;
  paid_method: string;
  received_at: string;
  received_by?: number;
  promised_at: string;
  rider_id?: number;
  dispatched_at?: string;
  /** When it was delivered, or came back. */
  ended_at?: string;
  /** Who took it. */
  confirmed_by?: string;
  fail_reason?: FailReason;
  fail_note?: string;
  /** What happened before it came back to the counter, and when deliveries failed. */
  past?: { event: string; time?: string }[];
  failures?: string[];
}

/** COD that a rider brought in. */
interface Payment extends Pick<Handover, 'id' | 'amount' | 'method' | 'taken_back'> {
  rider_id: number;
  at: string;
}

const RECEIVERS = 'Ann Wairimu,John Kariuki,Fatuma Ali,Grace Njeri,Paul Odhiambo,Lucy Chebet'
  .concat(',Daniel Mwangi,Mercy Atieno,Hussein Noor,Joyce Mumbua,Victor Kimani')
  .split(',');
const GOODS = ['Two dresses', 'Phone cover', 'Spices, 2 kg', 'Books', 'Shoes', ''];
const COD = [1500, 0, 2300, 850, 0, 4200, 0, 1250];
/** Where people in each zone live. */
const PLACES = [
  ['Kimathi House, 4th floor', 'Biashara Street, shop 12'],
  ['Sarit Centre, gate B', 'Rhapta Road, flat 7'],
  ['Buruburu Phase 3, house 218', 'Donholm, Greenspan Mall'],
  ["Lang'ata Road, Nextgen Mall", 'Karen, Bogani Road 14'],
];
/** Told to who runs the day and no more. */
export const PAST = 'This is not of today. Ask the owner to put it right.';
/** Every report covers so many days. */
export const DAYS = 30;

const SENDERS: Pick<Sender, 'name' | 'account_type'>[] = [
  { name: 'Zuri Fashion', account_type: 'account' },
  { name: 'Mama Njeri Spices', account_type: 'cash' },
  { name: 'Gadget Point', account_type: 'account' },
  { name: 'Tabitha Crafts', account_type: 'cash' },
  { name: 'Umoja Books', account_type: 'account' },
  { name: 'Samuel Kiplagat', account_type: 'cash' },
];

/** With an end it is delivered, with a rider on its way, else at the counter, unless its state says otherwise. */
const TODAY = table<{
  at: string;
  sender: string;
  zone: string;
  service?: string;
  cod?: number;
  rider?: number;
  ended?: string;
  state?: State;
}>()(`
  at    | sender            | zone             | service | cod  | rider | ended | state
  06:40 | Zuri Fashion      | CBD              |         | 1800 | 1     | 08:10 |
  06:45 | Gadget Point      | Westlands        | Express | 3200 | 1     | 08:40 |
  06:50 | Mama Njeri Spices | CBD              |         |      | 2     | 08:15 |
  06:55 | Tabitha Crafts    | Eastlands        |         | 950  | 2     | 08:50 |
  07:00 | Zuri Fashion      | Eastlands        |         | 2100 | 2     | 09:05 | failed
  07:05 | Umoja Books       | Karen & Lang'ata |         | 1400 | 3     | 09:10 |
  07:10 | Gadget Point      | Westlands        | Express | 5400 | 1     |       | in_transit
  07:15 | Mama Njeri Spices | CBD              |         |      | 1     |       |
  07:20 | Samuel Kiplagat   | Eastlands        |         | 650  | 2     |       |
  07:40 | Zuri Fashion      | CBD              |         | 2600 |       |       |
  07:50 | Tabitha Crafts    | Karen & Lang'ata | Express |      |       |       |
  08:00 | Umoja Books       | Westlands        |         | 1150 |       |       |
`);

export const isToday = (moment?: string) =>
  Boolean(moment) && dayOf(new Date(moment ?? '')) === day();
export const isOpen = ({ state }: Sent) => ['received', 'dispatched', 'in_transit'].includes(state);
export const isLate = ({ promised_at, ended_at }: Sent) =>
  Date.parse(promised_at) < (ended_at ? Date.parse(ended_at) : Date.now());
export const worded = (moment: string) => `${formatDay(moment)}, ${formatTime(moment)}`;

/** The parcels, and the people and prices that they go by. */
function openTables(staff: Person[]) {
  const zones: Zone[] = [
    { id: 1, name: 'CBD', base_fee: 200 },
    { id: 2, name: 'Westlands', base_fee: 250 },
    { id: 3, name: 'Eastlands', base_fee: 300 },
    { id: 4, name: "Karen & Lang'ata", base_fee: 400 },
  ];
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

  const riders: (Rider & { staff_id: number })[] = [
    { id: 1, name: 'Amina Hassan', phone: '0700 600 201', staff_id: 3 },
    { id: 2, name: 'Kevin Mutua', phone: '0700 600 202', staff_id: 4 },
    { id: 3, name: 'Brian Otieno', phone: '0700 600 203', staff_id: 2 },
  ];
  /** Who rides now: every attendant on the staff list, and Brian, who also runs the counter. */
  const crew = () => {
    for (const person of staff) {
      const { id, name, phone = '' } = person;
      const known = riders.find(({ staff_id }) => staff_id === id);
      if (known) Object.assign(known, { name, phone: phone || known.phone });
      else if (roleIn(person, 'courier') === 'attendant')
        riders.push({ id: nextId(riders), name, phone, staff_id: id });
    }
    return riders.filter(({ staff_id }) => staff.some(({ id }) => id === staff_id));
  };

  const parcels: Sent[] = [];
  const payments: Payment[] = [];
  const bring = (rider_id: number, amount: number, method: Payment['method'], moment: string) =>
    payments.push({ id: nextId(payments), rider_id, amount, method, at: moment });

  const priceOf = (zone_id: number, service_id: number) =>
    Math.round(
      byId(zones, zone_id, 'zone').base_fee *
        byId(services, service_id, 'service').price_multiplier,
    );

  type Entry = Pick<Sent, 'sender_id' | 'zone_id' | 'service_id' | 'cod_amount'> & Partial<Sent>;
  /** Writes a parcel down; what nobody told is made up. */
  const add = (entry: Entry) => {
    const id = nextId(parcels);
    const received_at = entry.received_at ?? now();
    const hours = byId(services, entry.service_id, 'service').sla_hours;
    const parcel: Sent = {
      id,
      state: 'received',
      receiver_name: RECEIVERS[id % RECEIVERS.length] ?? '',
      receiver_phone: `+254 711 ${200 + id} ${300 + ((id * 7) % 600)}`,
      destination: PLACES[entry.zone_id - 1]?.[id % 2] ?? '',
      delivery_fee: priceOf(entry.zone_id, entry.service_id),
      description: GOODS[id % GOODS.length] ?? '',
      paid_method: id % 3 ? 'cash' : 'mpesa',
      received_at,
      promised_at: new Date(Date.parse(received_at) + hours * 3_600_000).toISOString(),
      ...entry,
    };
    parcels.push(parcel);
    return parcel;
  };

  /** The COD that a rider holds; below 0 when he brought too much. */
  const cashOf = (rider_id: number) => {
    const taken = parcels.filter(one => one.rider_id === rider_id && one.state === 'delivered');
    const brought = payments.filter(one => one.rider_id === rider_id && !one.taken_back);
    return cents(totalOf(taken, one => one.cod_amount) - totalOf(brought));
  };

  return { zones, services, senders, riders, crew, parcels, payments, bring, add, cashOf };
}
type Tables = ReturnType<typeof openTables>;

/** What the tables begin with. */
function writeHistory(tables: Tables) {
  const { zones, services, senders, riders, parcels, bring, add, cashOf } = tables;
  for (let ago = DAYS; ago > 0; ago--) {
    for (let i = 0; i < 3 + (ago % 2); i++) {
      const n = parcels.length;
      const failed = n % 13 === 5;
      add({
        sender_id: [1, 3, 2, 1, 5, 4, 3, 6][n % 8] ?? 1,
        zone_id: [1, 2, 3, 1, 4][n % 5] ?? 1,
        service_id: n % 4 === 2 ? 2 : 1,
        cod_amount: COD[n % COD.length] ?? 0,
        received_at: at(ago, `0${8 + (i % 2)}:${10 + i * 12}`),
        state: failed ? 'returned' : 'delivered',
        rider_id: (n % 3) + 1,
        dispatched_at: at(ago, '10:15'),
        ended_at: at(ago, n % 9 === 4 ? '19:30' : `1${1 + (i % 2)}:${20 + i * 9}`),
        fail_reason: failed ? 'phone_off' : undefined,
        confirmed_by: failed ? undefined : RECEIVERS[(n + 1) % RECEIVERS.length],
      });
    }
    // Kevin came back one evening with too little, and Brian kept what he took last night.
    for (const { id } of riders) {
      const amount = cashOf(id) - (id === 2 && ago <= 5 ? 250 : 0);
      if (amount > 0 && !(id === 3 && ago === 1)) bring(id, amount, 'cash', at(ago, '20:00'));
    }
  }
  add({
    sender_id: 3,
    zone_id: 4,
    service_id: 1,
    cod_amount: 0,
    received_at: at(1, '16:30'),
  });
  for (const { at: time, sender, zone, service = 'Same day', rider, ended, ...one } of TODAY)
    add({
      sender_id: byName(senders, sender).id,
      zone_id: byName(zones, zone).id,
      service_id: byName(services, service).id,
      cod_amount: one.cod ?? 0,
      state: one.state ?? (ended ? 'delivered' : rider ? 'dispatched' : 'received'),
      rider_id: rider,
      received_at: at(0, time),
      dispatched_at: rider ? at(0, '07:30') : undefined,
      ended_at: ended && at(0, ended),
      fail_reason: one.state === 'failed' ? 'not_home' : undefined,
      fail_note: one.state === 'failed' ? 'Neighbour says back at six' : undefined,
    });
  bring(1, 1800, 'cash', at(0, '09:30'));
}

export function openRecords(staff: Person[]) {
  const tables = openTables(staff);
  const { zones, riders, crew, parcels, cashOf } = tables;
  writeHistory(tables);

  /** What he has kept from the days before: what he brings pays that first. */
  const oldCash = (rider_id: number) =>
    cashOf(rider_id) -
    sum(delivered(), one =>
      one.rider_id === rider_id && isToday(one.ended_at) ? one.cod_amount : 0,
    );
  /** Who holds COD, also somebody who has left. */
  const debtors = () =>
    riders
      .map(({ id, name, phone }) => ({ id, name, phone, amount: cashOf(id) }))
      .filter(({ amount }) => amount > 0);

  /** Oldest first. */
  const delivered = () =>
    parcels
      .filter(({ state }) => state === 'delivered')
      .sort((a, b) => (a.ended_at ?? '').localeCompare(b.ended_at ?? ''));

  const trackingOf = ({ id }: { id: number }) => `CR-${1000 + id}`;
  const look = (parcel: Sent): Parcel => ({
    id: parcel.id,
    tracking_number: trackingOf(parcel),
    state: parcel.state,
    receiver_name: parcel.receiver_name,
    receiver_phone: parcel.receiver_phone,
    destination: parcel.destination,
    zone: byId(zones, parcel.zone_id).name,
    rider: riders.find(({ id }) => id === parcel.rider_id)?.name,
    delivery_fee: parcel.delivery_fee,
    cod_amount: parcel.cod_amount,
    // The way this server writes moments: in UTC, without saying so.
    time: parcel.received_at.slice(0, 19),
    fail_reason: parcel.fail_reason,
  });

  /** What became of a parcel, step by step. */
  const historyOf = (parcel: Sent) => {
    const { state, dispatched_at, ended_at, confirmed_by, fail_reason, fail_note } = parcel;
    const end =
      state === 'delivered'
        ? join('Delivered', confirmed_by && `Received by ${confirmed_by}`)
        : join('Delivery failed', REASONS[fail_reason ?? 'other'], fail_note);
    return [
      ...(parcel.past ?? [{ event: 'Received at the counter', time: worded(parcel.received_at) }]),
      ...(dispatched_at
        ? [{ event: `Dispatched to ${look(parcel).rider}`, time: worded(dispatched_at) }]
        : []),
      ...(ended_at ? [{ event: end, time: worded(ended_at) }] : []),
      ...(state === 'returned' ? [{ event: 'Returned to the sender' }] : []),
      ...(state === 'void' ? [{ event: 'Voided at the counter' }] : []),
    ];
  };

  return {
    ...tables,
    delivered,
    oldCash,
    debtors,
    codOwed: () => totalOf(debtors()),
    riderFor: (who: Person) => crew().find(({ staff_id }) => staff_id === who.id),
    look,
    historyOf,
    /** Taken in today, still open, or ended today. */
    ofToday: () =>
      parcels.filter(one => isOpen(one) || isToday(one.received_at) || isToday(one.ended_at)),
  };
}

export type Records = ReturnType<typeof openRecords>;
