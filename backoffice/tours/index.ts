import { may } from '../../src/api/rights';
import type { Person } from '../../src/core/staff';
import { addDays, daysBetween, formatDay, money, today } from '../../src/kit/format';
import { matches } from '../../src/kit/matches';
import * as calls from '../../src/verticals/tours/calls';
import { byId, cents, nextId, on, type Practice, type Profile, refuse, sum } from '../practice';
import { isOut, isOver, openRecords } from './records';

export const practice: Practice = {
  name: 'Savanna Trails',
  location: 'Nairobi',
  answers: tours,
};

type Trip = ReturnType<typeof openRecords>['trips'][number];

/** Where a trip can go from where it stands. */
const NEXT: Record<calls.Status, calls.Status[]> = {
  inquiry: ['confirmed', 'cancelled'],
  confirmed: ['departed', 'cancelled'],
  departed: ['in_progress', 'returned'],
  in_progress: ['returned'],
  returned: ['closed'],
  closed: [],
  cancelled: [],
};

/** How far back the reports on vehicles and guides look. */
const DAYS = 30;

function tours(staff: Person[], profile: Profile) {
  const books = openRecords(staff);
  const { trips, clients, vehicles, services, payments, expenses } = books;
  const { priceOf, costsOf, paidOf, balanceOf, depositOf, marginOf, signed } = books;

  const clientOf = (trip: Trip) => byId(clients, trip.client_id, 'client').name;
  const tripOf = (id: number) => byId(trips, id, 'trip');
  const dayText = (date?: string) => (date ? formatDay(date) : '');
  const byDeparture = (list: Trip[]) =>
    [...list].sort((a, b) => a.departure.localeCompare(b.departure));
  const newest = <T extends { at: string }>(list: T[]) =>
    [...list].sort((a, b) => b.at.localeCompare(a.at));
  const isNow = (record: { at: string }) => books.dateOf(record) === today();
  const total = <T>(list: T[], amount: (item: T) => number) => cents(sum(list, amount));
  const sumBy = <T>(list: T[], key: (item: T) => string, amount: (item: T) => number) => {
    const sums: Record<string, number> = {};
    for (const item of list) sums[key(item)] = cents((sums[key(item)] ?? 0) + amount(item));
    return sums;
  };

  const row = (trip: Trip): calls.Trip => ({
    id: trip.id,
    name: trip.name,
    client: clientOf(trip),
    pax: trip.pax,
    departure: dayText(trip.departure),
    return: dayText(trip.return),
    duration: books.daysOf(trip),
    driver: books.personName(trip.driver_id),
    vehicle: books.vehicleName(trip.vehicle_id),
    status: trip.status,
    currency: trip.currency,
    quoted: trip.quoted,
    balance: balanceOf(trip),
  });
  const listed = (is: (trip: Trip) => boolean) => byDeparture(trips.filter(is)).map(row);

  /** One that nobody has marked as departed stays on the list. */
  const leavesToday = (trip: Trip) => trip.status === 'confirmed' && trip.departure <= today();
  const comesToday = (trip: Trip) => isOut(trip) && trip.return === today();

  /** What is still to come stands first, the next one on top. */
  const isAhead = (trip: Trip) => !isOver(trip) && trip.status !== 'cancelled';

  const alerts = (): calls.Alert[] => [
    ...trips.filter(books.isLate).map(trip => ({
      type: 'overdue',
      message: `${trip.name} was due back on ${formatDay(trip.return)}`,
    })),
    ...trips
      .filter(
        trip =>
          trip.status === 'confirmed' &&
          trip.departure <= addDays(today(), 10) &&
          !(trip.vehicle_id && trip.driver_id),
      )
      .map(trip => ({
        type: 'allocation',
        message: `${trip.name} leaves on ${formatDay(trip.departure)} without a ${trip.vehicle_id ? 'driver-guide' : 'vehicle'}`,
      })),
  ];

  const held = () =>
    byDeparture(trips.filter(trip => depositOf(trip) > 0)).map(trip => ({
      trip_id: trip.id,
      trip: trip.name,
      client: clientOf(trip),
      status: trip.status,
      departure: dayText(trip.departure),
      deposit: depositOf(trip),
      balance: balanceOf(trip),
      age_days: Math.max(
        ...payments
          .filter(one => one.trip_id === trip.id && one.payment_type === 'deposit')
          .map(one => daysBetween(books.dateOf(one), today())),
        0,
      ),
    }));

  /** Trips earn once they have left. What was spent on a cancelled one is a loss. */
  const earning = () =>
    trips.filter(trip => trip.left || (trip.status === 'cancelled' && costsOf(trip) > 0));
  const spentOn = (list: Trip[]) =>
    expenses.filter(({ trip_id }) => list.some(({ id }) => id === trip_id));

  const assigned = (what: 'vehicle_id' | 'driver_id', id: number) =>
    trips.filter(trip => trip[what] === id && trip.status !== 'cancelled');
  const busyDays = (list: Trip[]) => {
    const days = books.daysOut(list, DAYS);
    return { days, days_idle: DAYS - days, utilisation_pct: Math.round((days / DAYS) * 100) };
  };

  const vehicleRow = ({
    maintenance: _,
    next_service: __,
    ...vehicle
  }: (typeof vehicles)[number]) => ({
    ...vehicle,
    status: assigned('vehicle_id', vehicle.id).some(isOut) ? 'on_trip' : 'available',
  });

  return [
    on(calls.toursDashboard, () => ({
      stats: {
        active_trips: trips.filter(isOut).length,
        departing_today: trips.filter(leavesToday).length,
        returning_today: trips.filter(comesToday).length,
        overdue: trips.filter(books.isLate).length,
        today_collected: total(payments.filter(isNow), signed),
        total_deposits_held: total(trips, depositOf),
      },
      alerts: alerts(),
      upcoming: listed(trip => trip.status === 'confirmed').slice(0, 5),
      active_trips: listed(isOut),
      recent_payments: newest(payments)
        .slice(0, 5)
        .map(one => ({
          id: one.id,
          trip: tripOf(one.trip_id).name,
          method: one.method,
          type: one.payment_type,
          amount: one.amount,
        })),
    })),
    on(calls.toursTrips, ({ status }) => ({
      trips: [
        ...listed(trip => isAhead(trip) && (!status || trip.status === status)),
        ...listed(trip => !isAhead(trip) && (!status || trip.status === status)).reverse(),
      ],
      counts_by_status: Object.fromEntries(
        calls.STATUSES.map(one => [one, trips.filter(trip => trip.status === one).length]),
      ),
    })),
    on(calls.toursDepartures, () => ({ trips: listed(leavesToday) })),
    on(calls.toursReturns, () => ({ trips: listed(comesToday) })),
    on(calls.toursOverdue, () => ({ trips: listed(books.isLate) })),

    on(
      calls.toursTripCreate,
      ({ return_date = '', ...entry }) => {
        byId(clients, entry.client_id, 'client');
        const service = services.find(({ id }) => id === entry.service_id);
        if (!(entry.pax > 0)) refuse('How many travel?');
        if (!(entry.quoted >= 0)) refuse('The quote must be a number');
        if (return_date && return_date < entry.departure)
          refuse('The return is before the departure');
        return books.addTrip({
          ...entry,
          return:
            return_date ||
            (service ? addDays(entry.departure, Math.max(0, service.duration - 1)) : ''),
          status: 'inquiry',
          vehicle_id: 0,
          driver_id: 0,
          itinerary: '',
          tip: 0,
        });
      },
      'name',
      'departure',
    ),
    on(calls.toursTrip, ({ id }) => {
      const trip = tripOf(id);
      return {
        ...row(trip),
        client_id: trip.client_id,
        vehicle_id: trip.vehicle_id,
        driver_id: trip.driver_id,
        service: services.find(one => one.id === trip.service_id)?.name,
        itinerary: trip.itinerary,
        notes: trip.notes,
        overdue: books.isLate(trip),
        price: books.quoteOf(trip),
        paid: paidOf(trip),
        total_costs: costsOf(trip),
        payments: newest(payments.filter(one => one.trip_id === trip.id)).map(one => ({
          id: one.id,
          type: one.payment_type,
          method: one.method,
          date: formatDay(one.at),
          amount: one.amount,
        })),
        expenses: newest(expenses.filter(one => one.trip_id === trip.id)).map(one => ({
          id: one.id,
          type: one.cost_type,
          description: one.description,
          date: formatDay(one.at),
          amount: one.amount,
        })),
      };
    }),
    on(calls.toursCosting, ({ id }) => {
      const trip = tripOf(id);
      return {
        trip: trip.name,
        quoted: books.quoteOf(trip),
        total_costs: costsOf(trip),
        margin: marginOf(trip),
        margin_pct: books.marginShare(trip),
        costs_by_type: Object.entries(
          sumBy(
            spentOn([trip]),
            one => one.cost_type,
            one => one.amount,
          ),
        ).map(([type, amount]) => ({ type, amount })),
      };
    }),
    on(calls.toursTripStatus, ({ id, status }, who) => {
      const trip = tripOf(id);
      if (status === 'cancelled' && !may('day', who)) refuse('A supervisor cancels trips');
      if (!NEXT[trip.status].includes(status))
        refuse(`This trip is ${trip.status.replace('_', ' ')} already`);
      if (status === 'departed') {
        if (trip.departure > addDays(today(), 1))
          refuse(`This trip leaves on ${formatDay(trip.departure)}`);
        books.checkFree(trip, trip.vehicle_id, trip.driver_id, today());
        trip.left = today();
      }
      if (status === 'returned') trip.back = today();
      trip.status = status;
      return {};
    }),
    on(calls.toursCrew, ({ id }) => {
      const trip = tripOf(id);
      const [from, to] = [books.startOf(trip), books.endOf(trip)];
      const booked = (what: 'vehicle_id' | 'driver_id', id: number) =>
        books.bookedOn(what, id, from, to, trip)?.name;
      return {
        vehicles: vehicles.map(({ id, seats }) => ({
          id,
          name: books.vehicleName(id),
          seats,
          booked: booked('vehicle_id', id),
        })),
        drivers: staff.map(({ id, name }) => ({ id, name, booked: booked('driver_id', id) })),
      };
    }),
    on(calls.toursAssign, ({ id, vehicle_id, driver_id }) => {
      const trip = tripOf(id);
      if (isOver(trip) || trip.status === 'cancelled') refuse('This trip is over');
      if (vehicle_id) byId(vehicles, vehicle_id, 'vehicle');
      if (driver_id) byId(staff, driver_id, 'driver-guide');
      books.checkFree(trip, vehicle_id, driver_id);
      Object.assign(trip, { vehicle_id, driver_id });
      return {};
    }),
    on(calls.toursItinerarySave, ({ id, itinerary }) => {
      tripOf(id).itinerary = itinerary;
      return {};
    }),

    on(calls.toursPayment, (entry, who) => {
      const trip = tripOf(entry.trip_id);
      const isRefund = entry.payment_type === 'refund';
      if (!(entry.amount > 0)) refuse('Amount required');
      if (isRefund && entry.amount > paidOf(trip))
        refuse(`Only ${money(paidOf(trip))} was paid for this trip`);
      if (isRefund && !may('day', who)) refuse('A supervisor gives money back');
      if (!isRefund && trip.status === 'cancelled') refuse('This trip was cancelled');
      // After the trip nobody pays it again: what goes back was too much, or comes off the price.
      if (isRefund && isOver(trip))
        books.lowerPrice(trip, Math.max(0, entry.amount + Math.min(0, balanceOf(trip))));
      const record = { ...entry, id: nextId(payments), at: new Date().toISOString(), by: who.id };
      payments.push(record);
      // Whoever pays, comes.
      if (trip.status === 'inquiry') trip.status = 'confirmed';
      return { trip_balance: balanceOf(trip) };
    }),
    on(calls.toursExpense, (entry, who) => {
      const trip = tripOf(entry.trip_id);
      if (!(entry.amount > 0)) refuse('Amount required');
      const record = { ...entry, id: nextId(expenses), at: new Date().toISOString(), by: who.id };
      expenses.push(record);
      return { trip_total_costs: costsOf(trip), trip_margin: books.marginShare(trip) };
    }),
    on(calls.toursMoney, () => {
      const now = payments.filter(isNow);
      return {
        collected: total(now, signed),
        by_method: sumBy(now, one => one.method, signed),
        by_person: sumBy(now, one => books.personName(one.by), signed),
      };
    }),
    on(calls.toursDeposits, () => ({ total: total(trips, depositOf), deposits: held() })),
    on(calls.toursOwed, () => {
      const owing = byDeparture(trips.filter(trip => balanceOf(trip) > 0));
      return {
        total: total(owing, balanceOf),
        owed: owing.map(trip => ({
          trip_id: trip.id,
          trip: trip.name,
          client: clientOf(trip),
          status: trip.status,
          balance: balanceOf(trip),
        })),
      };
    }),
    on(calls.toursPayments, () => ({
      payments: newest(payments).map(one => ({
        id: one.id,
        trip: tripOf(one.trip_id).name,
        client: clientOf(tripOf(one.trip_id)),
        method: one.method,
        type: one.payment_type,
        date: formatDay(one.at),
        mpesa_code: one.mpesa_code,
        amount: one.amount,
      })),
    })),

    on(calls.toursClients, ({ search = '' }) => ({
      clients: clients
        .filter(({ name, phone, company }) => matches(search, name, phone, company))
        .map(client => ({
          ...client,
          trips: trips.filter(trip => trip.client_id === client.id).length,
        })),
    })),
    on(
      calls.toursClientAdd,
      entry => {
        const id = nextId(clients);
        clients.push({ ...entry, id });
        return { id };
      },
      'name',
    ),
    on(calls.toursClient, ({ id }) => {
      const client = byId(clients, id, 'client');
      const own = byDeparture(trips.filter(trip => trip.client_id === client.id)).reverse();
      return {
        ...client,
        stats: {
          total_trips: own.length,
          total_revenue: total(
            own.filter(one => one.left),
            priceOf,
          ),
        },
        trips: own.map(trip => ({
          id: trip.id,
          name: trip.name,
          departure: dayText(trip.departure),
          status: trip.status,
          quoted: books.quoteOf(trip),
        })),
      };
    }),

    on(calls.toursVehicles, () => ({ vehicles: vehicles.map(vehicleRow) })),
    on(calls.toursAvailability, ({ date_from = today(), date_to = date_from }) => {
      if (date_to < date_from) refuse('The last day is before the first');
      return {
        vehicles: vehicles.map(({ id, name, registration, seats }) => ({
          id,
          name,
          registration,
          seats,
          available: !books.bookedOn('vehicle_id', id, date_from, date_to),
        })),
      };
    }),
    on(calls.toursVehicle, ({ id }) => {
      const vehicle = byId(vehicles, id, 'vehicle');
      return {
        ...vehicleRow(vehicle),
        next_service: dayText(vehicle.next_service),
        maintenance: vehicle.maintenance.map(one => ({ ...one, date: dayText(one.date) })),
        trips: byDeparture(assigned('vehicle_id', vehicle.id))
          .reverse()
          .map(({ id, name, departure, status }) => ({
            id,
            name,
            departure: dayText(departure),
            status,
          })),
      };
    }),

    on(calls.toursDriverStatement, ({ driver_id }) => {
      const driver = byId(staff, driver_id, 'driver-guide');
      const done = byDeparture(assigned('driver_id', driver.id).filter(isOver)).reverse();
      return {
        driver: driver.name,
        trip_count: done.length,
        earnings: total(
          spentOn(done).filter(one => one.cost_type === 'guide_fee'),
          one => one.amount,
        ),
        tips: total(done, trip => trip.tip),
        expenses_submitted: total(
          expenses.filter(one => one.by === driver.id),
          one => one.amount,
        ),
        trips: done.map(row),
      };
    }),
    on(calls.toursMyTrips, (_, who) => {
      const own = byDeparture(assigned('driver_id', who.id));
      return {
        upcoming: own.filter(trip => !trip.left).map(row),
        in_progress: own
          .filter(isOut)
          .map(trip => ({ ...row(trip), duration: daysBetween(books.startOf(trip), today()) + 1 })),
        completed: own.filter(isOver).reverse().map(row),
        trips: own.map(row),
      };
    }),

    on(calls.toursTripProfit, () => {
      const list = byDeparture(earning()).reverse();
      return {
        totals: {
          revenue: total(list, priceOf),
          costs: total(list, costsOf),
          margin: total(list, marginOf),
        },
        trips: list.map(trip => ({
          id: trip.id,
          name: trip.name,
          client: clientOf(trip),
          service: services.find(one => one.id === trip.service_id)?.name ?? 'Tailor-made',
          status: trip.status,
          margin_pct: books.marginShare(trip),
          margin: marginOf(trip),
        })),
      };
    }),
    on(calls.toursMonthlyProfit, () => {
      const isOfMonth = (date: string) => date.slice(0, 7) === today().slice(0, 7);
      const list = earning().filter(trip => isOfMonth(books.startOf(trip)));
      const maintenance = total(
        vehicles.flatMap(one => one.maintenance).filter(({ date }) => isOfMonth(date)),
        ({ cost }) => cost,
      );
      const gross = total(list, marginOf);
      return {
        revenue: total(list, priceOf),
        total_costs: total(list, costsOf),
        gross,
        maintenance,
        net: cents(gross - maintenance),
        trip_count: list.length,
        costs_by_type: sumBy(
          spentOn(list),
          one => one.cost_type,
          one => one.amount,
        ),
      };
    }),
    on(calls.toursVehicleUse, () => ({
      vehicles: vehicles.map(({ id, name, registration }) => {
        const own = assigned('vehicle_id', id).filter(trip => trip.left);
        const { days, ...use } = busyDays(own);
        const revenue = total(own, priceOf);
        return { id, name, registration, trip_count: own.length, days_used: days, revenue, ...use };
      }),
    })),
    on(calls.toursDriverUse, () => ({
      drivers: staff.map(({ id, name }) => {
        const own = assigned('driver_id', id);
        const { days, ...use } = busyDays(own);
        return { id, name, trips: own.length, days_on_trip: days, ...use };
      }),
    })),
    on(calls.toursDepositAging, () => {
      const deposits = held();
      const age = (days: number) =>
        days <= 7 ? '0_7' : days <= 30 ? '8_30' : days <= 60 ? '31_60' : '60+';
      return {
        total: total(deposits, one => one.deposit),
        by_age: {
          '0_7': 0,
          '8_30': 0,
          '31_60': 0,
          '60+': 0,
          ...sumBy(
            deposits,
            one => age(one.age_days),
            one => one.deposit,
          ),
        },
        deposits,
      };
    }),

    on(calls.toursConfig, () => ({
      business_name: profile.business_name,
      city: profile.city,
      default_currency: 'KSh',
      receipt_header: 'Savanna Trails, safaris since 2014',
      deposit_pct: 50,
      overdue_hours: 24,
      commission_rate: 10,
      day_rollover_hour: 0,
    })),
    on(calls.toursServices, () => ({ services })),
  ];
}
