import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/courier/calls';
import { byId, digits, isSame, nextId, now, on, percent, refuse, sum } from '../practice';
import { isLate, isOpen, isToday, PAST, type Records, type Sent, worded } from './records';

/** What the desk may make of a parcel, by how it stands. */
const MOVES: Partial<Record<calls.State, calls.State[]>> = {
  received: ['void'],
  dispatched: ['received'],
  in_transit: ['received'],
  delivered: ['dispatched'],
  failed: ['received', 'returned'],
};

const inState = (list: Sent[], ...states: string[]) =>
  list.filter(({ state }) => states.includes(state));
const countsOf = (list: Sent[]) => ({
  total: list.filter(({ state }) => state !== 'void').length,
  delivered: inState(list, 'delivered').length,
  failed: inState(list, 'failed', 'returned').length,
  // With a rider, whether or not he has left.
  in_transit: inState(list, 'dispatched', 'in_transit').length,
  received: inState(list, 'received').length,
});

/** What a parcel is taken in with. */
export function counter({ zones, services, senders, crew, add, look }: Records) {
  return [
    on(calls.courierRiders, () => ({ riders: crew() })),
    on(calls.courierSenders, () => ({ senders })),
    on(calls.courierZones, () => ({ zones })),
    on(calls.courierServices, () => ({ services })),
    on(
      calls.courierRecord,
      ({ client_ref, ...entry }, who) => {
        byId(senders, entry.sender_id, 'sender');
        if (!Number.isInteger(entry.cod_amount) || entry.cod_amount < 0)
          refuse('The COD is a whole amount');
        const { tracking_number, delivery_fee } = look(add({ ...entry, received_by: who.id }));
        return { tracking_number, delivery_fee };
      },
      'receiver_name',
      'receiver_phone',
      'destination',
    ),
    on(
      calls.courierAddSender,
      ({ name, phone }) => {
        const twin = senders.find(
          one => isSame(one.name, name) && digits(one.phone) === digits(phone),
        );
        if (twin) refuse(`${twin.name} is among the senders already`);
        const sender = { id: nextId(senders), name, phone, account_type: 'cash' as const };
        senders.unshift(sender);
        return sender;
      },
      'name',
      'phone',
    ),
    on(
      calls.courierSaveZone,
      ({ id, ...entry }) => {
        if (!(entry.base_fee >= 0)) refuse('The fee is 0 or more');
        if (id) Object.assign(byId(zones, id, 'zone'), entry);
        else zones.push({ id: nextId(zones), ...entry });
        return {};
      },
      'name',
    ),
    on(
      calls.courierSaveService,
      ({ id, ...entry }) => {
        if (!(entry.price_multiplier > 0)) refuse('The price multiplier is more than 0');
        if (id) Object.assign(byId(services, id, 'service'), entry);
        else services.push({ id: nextId(services), ...entry });
        return {};
      },
      'name',
    ),
  ];
}

/** Where the parcels are. */
export function overview(books: Records) {
  const looks = (list: Sent[]) => list.map(books.look);
  return [
    on(calls.courierToday, (_, who) => {
      const list = books.ofToday().filter(one => may('day', who) || one.received_by === who.id);
      return { parcels: looks(list).reverse(), counts: countsOf(list) };
    }),
    on(calls.courierDashboard, () => {
      const delivered = books.delivered().filter(({ ended_at }) => isToday(ended_at));
      const onTime = delivered.filter(one => !isLate(one)).length;
      const late = books.parcels.filter(one => isOpen(one) && isLate(one)).length;
      const counts = countsOf(books.ofToday());
      const failed = inState(books.parcels, 'failed').length;
      return {
        stats: {
          ...counts,
          revenue: sum(delivered, one => one.delivery_fee),
          cod_outstanding: books.codOwed(),
          on_time_pct: delivered.length ? percent(onTime, delivered.length, 0) : undefined,
        },
        queue: counts.received,
        alerts: [
          ...(late ? [{ type: 'overdue', message: `Overdue parcels: ${late}` }] : []),
          ...books.riders
            .map(({ id, name }) => ({ name, kept: books.oldCash(id) }))
            .filter(({ kept }) => kept > 0)
            .map(({ name, kept }) => ({
              type: 'cod',
              message: `${name} still holds ${money(kept)} from before today`,
            })),
          ...(failed ? [{ type: 'failed', message: `Failed deliveries: ${failed}` }] : []),
        ],
      };
    }),
    on(calls.courierBoard, () => {
      const states = calls.STATES.map(state => [state, inState(books.parcels, state)] as const);
      return {
        by_state: Object.fromEntries(
          states.map(([state, list]) => [
            state,
            isOpen({ state } as Sent) ? looks(list) : looks(list).reverse(),
          ]),
        ),
        counts: Object.fromEntries(states.map(([state, list]) => [state, list.length])),
      };
    }),
    on(calls.courierParcel, ({ parcel_id }) => {
      const parcel = byId(books.parcels, parcel_id, 'parcel');
      const { description, promised_at } = parcel;
      return {
        parcel: {
          ...books.look(parcel),
          description,
          sender: byId(books.senders, parcel.sender_id).name,
          service: byId(books.services, parcel.service_id).name,
          promised_by: worded(promised_at),
        },
        history: books.historyOf(parcel),
      };
    }),
    on(calls.courierOverdue, () => ({
      parcels: looks(books.parcels.filter(one => isOpen(one) && isLate(one))),
    })),
    on(calls.courierFailed, () => ({ parcels: looks(inState(books.parcels, 'failed')) })),
  ];
}

/** Parcels on their way from the counter to the door. */
export function trips(books: Records) {
  const { crew, look } = books;
  const find = (id: number) => byId(books.parcels, id, 'parcel');

  /** A parcel's trip ends once, by the hand of the rider who has it. */
  const end = (parcel_id: number, who: Person, how: Partial<Sent>) => {
    const parcel = find(parcel_id);
    if (parcel.rider_id !== books.riderFor(who)?.id) refuse('This parcel is not with you');
    if (!inState([parcel], 'dispatched', 'in_transit').length)
      refuse(`${look(parcel).tracking_number} is ${parcel.state} already`);
    Object.assign(parcel, { ended_at: now(), ...how });
    return {};
  };

  return [
    on(calls.courierDispatch, ({ parcel_ids, rider_id }) => {
      const rider = byId(crew(), rider_id, 'rider');
      const list = parcel_ids.map(find);
      const gone = list.find(({ state }) => state !== 'received');
      if (!list.length) refuse('Choose the parcels');
      if (gone) refuse(`${look(gone).tracking_number} is ${gone.state} already`);
      for (const parcel of list)
        Object.assign(parcel, {
          state: 'dispatched',
          rider_id,
          dispatched_at: now(),
        });
      return { dispatched_count: list.length, rider_name: rider.name };
    }),
    on(calls.courierMove, ({ parcel_id, state }, who) => {
      const parcel = find(parcel_id);
      const isPast = parcel.state === 'delivered' && !isToday(parcel.ended_at);
      if (isPast && !may('business', who)) refuse(PAST);
      if (!MOVES[parcel.state]?.includes(state))
        refuse(`${look(parcel).tracking_number} is ${parcel.state} already`);
      if (state === 'received' || state === 'dispatched')
        Object.assign(parcel, {
          past: [
            ...books.historyOf(parcel),
            { event: state === 'received' ? 'Back at the counter' : 'Not delivered after all' },
          ],
          failures: [...(parcel.failures ?? []), ...(parcel.fail_reason ? [parcel.ended_at] : [])],
          rider_id: state === 'received' ? undefined : parcel.rider_id,
          dispatched_at: undefined,
          ended_at: undefined,
          confirmed_by: undefined,
          fail_reason: undefined,
          fail_note: undefined,
        });
      parcel.state = state;
      return {};
    }),

    on(calls.courierMyDeliveries, (_, who) => {
      const rider = books.riderFor(who);
      const mine = books.ofToday().filter(({ rider_id }) => rider_id && rider_id === rider?.id);
      const { total, delivered, failed, in_transit: remaining } = countsOf(mine);
      return {
        parcels: [...mine.filter(isOpen), ...mine.filter(one => !isOpen(one)).reverse()].map(look),
        counts: { total, delivered, failed, remaining },
      };
    }),
    on(calls.courierDeliver, ({ parcel_id, pod_receiver_confirm }, who) =>
      end(parcel_id, who, { state: 'delivered', confirmed_by: pod_receiver_confirm }),
    ),
    on(calls.courierFail, ({ parcel_id, fail_reason, fail_note }, who) => {
      if (!calls.REASONS[fail_reason]) refuse('Choose a reason');
      return end(parcel_id, who, { state: 'failed', fail_reason, fail_note });
    }),
  ];
}
