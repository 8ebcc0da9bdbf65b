/*
 * Answers the calls that follow a parcel from the counter to the door. Intake adds it as received,
 * dispatch gives it a rider, and the rider closes it as delivered or failed; each step checks the
 * present state, so a parcel cannot skip back. The lists and counts are read from the same shared
 * parcels. Where a call depends on who asks, the rows are filtered before they are shaped by look,
 * because look replaces the rider with his name.
 */
import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { money } from '../../src/kit/format';
import * as calls from '../../src/verticals/courier/calls';
import { byId, digits, isSame, nextId, now, on, percent, refuse, totalOf } from '../practice';
import { historyOf, isLate, isOpen, isToday, type Records, type Sent } from './records';

const inState = (list: Sent[], ...states: string[]) =>
  list.filter(({ state }) => states.includes(state));
/**
 * A returned parcel is in the total but in none of the other counts, so these need not add up to
 * the total.
 */
const countsOf = (list: Sent[]) => ({
  total: list.length,
  delivered: inState(list, 'delivered').length,
  failed: inState(list, 'failed').length,
  // With a rider, whether or not he has left.
  in_transit: inState(list, 'dispatched', 'in_transit').length,
  received: inState(list, 'received').length,
});

/** What a parcel is taken in with. */
export function counter({ zones, services, senders, crew, add, look }: Records) {
  // Serves both zones and services. Without an id a new item is added, else the one in the list is
  // changed in place. Parcels keep the fee and promised time they were given, so a new price
  // applies to later ones.
  const save = <Item extends { id: number }>(
    list: Item[],
    { id, ...entry }: Omit<Item, 'id'> & { id?: number },
  ) => {
    if (id) Object.assign(byId(list, id), entry);
    else list.push({ id: nextId(list), ...entry } as Item);
    return {};
  };
  return [
    on(calls.courierRiders, () => ({ riders: crew() })),
    on(calls.courierSenders, () => ({ senders })),
    on(calls.courierZones, () => ({ zones })),
    on(calls.courierServices, () => ({ services })),
    on(
      calls.courierRecord,
      ({ client_ref, paid_method, ...entry }, who) => {
        // The result is dropped: the call is there as the check on the sender, since add looks up
        // the zone and the service but not him.
        byId(senders, entry.sender_id, 'sender');
        // client_ref and paid_method were taken out above, so they do not end up in the parcel.
        // received_by is set after the entry and is always the person asking.
        return { tracking_number: look(add({ ...entry, received_by: who.id })).tracking_number };
      },
      'receiver_name',
      'receiver_phone',
      'destination',
    ),
    on(
      calls.courierAddSender,
      entry => {
        // Name and phone must both match, so two senders may share a name if their phones differ.
        const twin = senders.find(
          one => isSame(one.name, entry.name) && digits(one.phone) === digits(entry.phone),
        );
        if (twin) refuse(`${twin.name} is among the senders already`);
        // account_type follows the entry, so a sender added here pays cash whatever was sent
        // along.
        const sender = { id: nextId(senders), ...entry, account_type: 'cash' as const };
        senders.unshift(sender);
        return sender;
      },
      'name',
      'phone',
    ),
    on(calls.courierSaveZone, zone => save(zones, zone), 'name'),
    on(calls.courierSaveService, service => save(services, service), 'name'),
  ];
}

/** Whoever runs the day sees all; the others what waits at the counter, and what they took in or carry. */
const isFor = (who: Person) => (parcel: Sent) =>
  may('day', who) || !parcel.rider || [parcel.received_by, parcel.rider.id].includes(who.id);

/** Where the parcels are. */
export function overview({ parcels, ofToday, delivered, debtors, look }: Records) {
  // A function rather than a list, because whether an open parcel is late depends on the clock at
  // the moment of the call.
  const late = () => parcels.filter(one => isOpen(one) && isLate(one));
  return [
    on(calls.courierToday, (_, who) => {
      // Without the day right, a person gets just the parcels he took in himself, and the counts
      // cover the same shortened list.
      const list = ofToday().filter(one => may('day', who) || one.received_by === who.id);
      // Parcels are stored oldest first and shown newest first. reverse works in place, but on the
      // new array that map made, so the books keep their order.
      return { parcels: list.map(look).reverse(), counts: countsOf(list) };
    }),
    on(calls.courierDashboard, () => {
      // Revenue and punctuality go by the day a parcel was delivered, so one that came in earlier
      // counts here as well.
      const done = delivered().filter(({ ended_at }) => isToday(ended_at));
      const onTime = done.filter(one => !isLate(one)).length;
      const counts = countsOf(ofToday());
      return {
        stats: {
          ...counts,
          revenue: totalOf(done, one => one.delivery_fee),
          cod_outstanding: totalOf(debtors()),
          on_time_pct: done.length ? percent(onTime, done.length, 0) : undefined,
        },
        queue: counts.received,
        alerts: [
          ...late().map(one => ({
            type: 'overdue',
            message: `${look(one).tracking_number} is overdue`,
          })),
          ...debtors().map(({ name, amount }) => ({
            type: 'cod',
            message: `${name} holds ${money(amount)}`,
          })),
        ],
      };
    }),
    on(calls.courierBoard, (_, who) => {
      const seen = parcels.filter(isFor(who));
      // Goes through the full list of states, so a state without parcels still gets an empty list
      // and a count of 0.
      const states = calls.STATES.map(state => [state, inState(seen, state)] as const);
      return {
        by_state: Object.fromEntries(
          states.map(([state, list]) => [state, list.map(look).reverse()]),
        ),
        counts: Object.fromEntries(states.map(([state, list]) => [state, list.length])),
      };
    }),
    on(calls.courierParcel, ({ parcel_id }, who) => {
      const parcel = byId(parcels, parcel_id, 'parcel');
      // The same rule as on the board, so a parcel hidden there cannot be opened by its id either.
      if (!isFor(who)(parcel)) refuse('This parcel is not with you');
      return { parcel: look(parcel), history: historyOf(parcel) };
    }),
    on(calls.courierOverdue, (_, who) => ({ parcels: late().filter(isFor(who)).map(look) })),
    on(calls.courierFailed, (_, who) => ({
      parcels: inState(parcels, 'failed').filter(isFor(who)).map(look),
    })),
  ];
}

/** Parcels on their way from the counter to the door. */
export function trips({ parcels, crew, ofToday, look }: Records) {
  /** A parcel's trip ends once, by the hand of the rider who has it. */
  const end = (parcel_id: number, who: Person, how: Partial<Sent>) => {
    const parcel = byId(parcels, parcel_id, 'parcel');
    // A parcel without a rider fails here too, as undefined matches no id; it has to be dispatched
    // first.
    if (parcel.rider?.id !== who.id) refuse('This parcel is not with you');
    // Makes a second tap on deliver or fail harmless: the first one closed the parcel, so its time
    // and outcome stay as they were.
    if (!isOpen(parcel)) refuse(`${look(parcel).tracking_number} is ${parcel.state} already`);
    Object.assign(parcel, { ended_at: now(), ...how });
    return {};
  };

  return [
    on(calls.courierDispatch, ({ parcel_ids, rider_id }) => {
      // Looks in crew, not riders, so somebody who has left the staff list gets no new parcels.
      const rider = byId(crew(), rider_id, 'rider');
      // The whole list is looked up and checked before the first parcel is changed. One that has
      // gone already stops the batch, and none is left half dispatched.
      const list = parcel_ids.map(id => byId(parcels, id, 'parcel'));
      const gone = list.find(({ state }) => state !== 'received');
      if (gone) refuse(`${look(gone).tracking_number} is ${gone.state} already`);
      // The parcels share the rider object of the books, so a name or phone that crew refreshes
      // later shows on them too.
      for (const parcel of list)
        Object.assign(parcel, { state: 'dispatched', rider, dispatched_at: now() });
      return { dispatched_count: list.length, rider_name: rider.name };
    }),
    on(calls.courierMyDeliveries, (_, who) => {
      const mine = ofToday().filter(({ rider }) => rider?.id === who.id);
      // What is with the rider, picked up or not, is called remaining in this answer; the other
      // counts keep their names.
      const { in_transit: remaining, ...counts } = countsOf(mine);
      return { parcels: mine.map(look).reverse(), counts: { ...counts, remaining } };
    }),
    on(calls.courierDeliver, ({ parcel_id, pod_receiver_confirm }, who) =>
      end(parcel_id, who, { state: 'delivered', confirmed_by: pod_receiver_confirm }),
    ),
    on(calls.courierFail, ({ parcel_id, ...why }, who) =>
      end(parcel_id, who, { state: 'failed', ...why }),
    ),
  ];
}
