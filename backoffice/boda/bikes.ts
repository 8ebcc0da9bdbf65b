/*
 * Keeps the register of bikes, hands them to riders and takes them back, works out which services
 * are due, and follows the agreements by which riders buy their bikes. Who has a bike is decided
 * by the records through assign and takeBack, and the answers look it up when asked. The service
 * dates are an estimate, from logged repairs where there are any and from the days a bike was out,
 * not from a meter reading.
 */
import { addDays, daysBetween, today } from '../../src/kit/format';
import {
  type BikeStatus,
  bodaAgreements,
  bodaBikes,
  bodaHandover,
  bodaMaintenance,
  bodaPurchases,
  bodaSaveAgreement,
  bodaSaveBike,
  bodaSaveRepair,
  SERVICES,
} from '../../src/verticals/boda/bikes/calls';
import { day, nextId, on, refuse } from '../practice';
import { type Bike, isGone, type Records, samePlate, TARGET } from './records';

/** How often each service comes round, in days and in kilometres. */
const INTERVALS: Record<string, [days: number, km: number]> = {
  oil_change: [30, 3000],
  chain_adjustment: [21, 2000],
  brake_check: [45, 4500],
  tyre_replacement: [180, 16000],
  full_service: [90, 8000],
};
/**
 * An assumed distance for a day on the road; the kilometres in the service list all rest on it.
 */
const KM_A_DAY = 95;
/** From so many days or kilometres on, a service is near. */
const SOON = { days: 7, km: 600 };

/** What is not said of a new one. */
const NEW = { year: 0, purchase_price: 0 };

export const bikes = (records: Records) =>
  [register, upkeep, purchases].flatMap(answers => answers(records));

/** The bikes, and who has them. */
function register(records: Records) {
  const { bikes, rides, riderOf, bikeOf, riderOn, assign, takeBack } = records;

  return [
    on(bodaBikes, () => ({
      bikes: bikes.map(bike => {
        const ride = rides.findLast(({ bike_id }) => bike_id === bike.id);
        // A bike that is with a rider has no idle days. Otherwise they run from the end of its
        // last ride, or from the day it was bought if it never had one.
        const days_idle = riderOn(bike.id) ? 0 : daysBetween(ride?.to ?? bike.bought, today());
        return {
          ...bike,
          status: bike.status as BikeStatus,
          rider_name: riderOn(bike.id)?.name,
          days_idle,
          idle_cost: days_idle * TARGET,
        };
      }),
    })),
    on(
      bodaSaveBike,
      ({ bike_id, ...entry }) => {
        // Leaving out the bike's own id lets it be saved again under the same plate.
        if (bikes.some(({ id, plate }) => id !== bike_id && samePlate(plate, entry.plate)))
          refuse(`${entry.plate} is in the register already`);
        // Nobody pays for a day on a stolen bike.
        if (bike_id && entry.status === 'stolen') takeBack(bikeOf(bike_id));
        // This follows takeBack, so the status from the entry is the one that stands. For a new
        // bike the blanks come first, so that what was entered replaces them.
        if (bike_id) Object.assign(bikeOf(bike_id), entry);
        else bikes.push({ ...NEW, ...entry, id: nextId(bikes), bought: today() });
        return {};
      },
      'plate',
    ),

    on(bodaHandover, handover => {
      // Both are looked up before anything changes. A bike is taken back just from the rider who
      // has it, so a return under the wrong name is refused.
      const [bike, rider] = [bikeOf(handover.bike_id), riderOf(handover.rider_id)];
      if (handover.direction === 'assign') assign(bike, rider);
      else if (riderOn(bike.id)?.id === rider.id) takeBack(bike);
      else refuse(`${bike.plate} is not with ${rider.name}`);
      return {};
    }),
  ];
}

/** What keeps them on the road. */
function upkeep({ bikes, repairs, bikeOf, riderOn, idleDays }: Records) {
  /** What the bike had run by the end of a day. */
  const kmOn = ({ id, bought }: Bike, date: string) => {
    // The copy counts as idle whatever the bike's real status, and the stored bike is left alone.
    const idle = idleDays({ ...bikeOf(id), status: 'idle' }, bought, date);
    // The added 1 counts the day of purchase as well. Bought 10 days ago with 3 idle days makes 8
    // days out, 760 km, and 12760 in all.
    return 12000 + (daysBetween(bought, date) + 1 - idle) * KM_A_DAY;
  };

  /** When it was done last: in the repairs it stands by its name. */
  const lastDone = (bike: Bike, type: string, i: number) => {
    const name = SERVICES[type]?.toLowerCase() ?? type;
    // New repairs are put in front, so the first match is the one logged latest.
    const logged = repairs.find(
      one => one.bike_id === bike.id && one.description.toLowerCase().includes(name),
    );
    const [every = 30] = INTERVALS[type] ?? [];
    // Stands in where no repair is logged, and differs by bike and service so that not everything
    // falls due together. For bike 2 and the oil change it is 30 * 6 / 10, or 18 days back. The
    // remainder is 10 at most, so it goes no further back than one interval, nor than 89 days.
    const spread = day(Math.min(89, Math.round((every * ((bike.id * 3 + i * 5) % 11)) / 10)));
    return logged && logged.date > spread ? logged.date : spread;
  };

  const services = () =>
    bikes
      .filter(bike => !isGone(bike))
      .flatMap(bike =>
        Object.entries(INTERVALS).map(([service_type, [days, km]], i) => {
          // The place of a service in INTERVALS goes into its estimated date, so reordering that
          // table moves the dates.
          const last_done_date = lastDone(bike, service_type, i);
          const last_done_km = kmOn(bike, last_done_date);
          const next_due_date = addDays(last_done_date, days);
          const next_due_km = last_done_km + km;
          // An oil change 10 days ago with no idle day since leaves 3000 - 950, or 2050 km.
          const km_until_due = next_due_km - kmOn(bike, today());
          const days_until_due = daysBetween(today(), next_due_date);
          // Whichever limit runs out first decides. Exactly 0 left is not overdue yet but counts
          // as upcoming.
          const is_overdue = km_until_due < 0 || days_until_due < 0;
          return {
            id: bike.id,
            bike_plate: bike.plate,
            service_type,
            rider_name: riderOn(bike.id)?.name,
            last_done_date,
            last_done_km,
            next_due_date,
            next_due_km,
            is_overdue,
            is_upcoming: !is_overdue && (km_until_due <= SOON.km || days_until_due <= SOON.days),
            km_until_due,
            days_until_due,
          };
        }),
      );

  return [
    on(bodaMaintenance, () => {
      const all = services();
      return {
        services: all,
        overdue_count: all.filter(one => one.is_overdue).length,
        upcoming_count: all.filter(one => one.is_upcoming).length,
      };
    }),
    on(
      bodaSaveRepair,
      repair => {
        bikeOf(repair.bike_id);
        // In front, because lastDone takes the first match as the latest.
        repairs.unshift({ ...repair, id: nextId(repairs), date: today() });
        return {};
      },
      'description',
      'cost',
    ),
  ];
}

/** Who buys his bike. */
function purchases({ agreements, riderOf, bikeOf, bikeWith, progressOf }: Records) {
  const deals = () =>
    agreements.map(agreement => {
      // What was paid is split off because the two answers below send it under different names.
      const { paid, ...progress } = progressOf(agreement);
      const { id, total_price, daily_instalment } = agreement;
      // With 60 paying days left the end is 70 calendar days away.
      return {
        ...progress,
        id,
        rider_name: riderOf(agreement.rider_id).name,
        bike_plate: bikeOf(agreement.bike_id).plate,
        total_price,
        daily_instalment,
        paid,
        // Six days of the week bring an instalment, as long as he has the bike.
        projected_completion:
          progress.status === 'active'
            ? addDays(today(), Math.ceil((progress.days_remaining * 7) / 6))
            : undefined,
      };
    });

  return [
    on(bodaPurchases, () => deals().map(({ paid, ...deal }) => ({ ...deal, paid_amount: paid }))),
    on(bodaAgreements, () => ({
      agreements: deals().map(({ paid, ...deal }) => ({ ...deal, total_paid: paid })),
    })),
    on(bodaSaveAgreement, ({ rider_id, bike_plate, total_price, deposit, daily_instalment }) => {
      const bike = bikeWith(rider_id);
      // The plate must be that of the bike he has now, so a mistyped one does not tie him to
      // another bike.
      if (!bike || !samePlate(bike.plate, bike_plate))
        return refuse(`${riderOf(rider_id).name} does not have ${bike_plate} now`);
      if (agreements.some(one => one.rider_id === rider_id && one.bike_id === bike.id))
        refuse(`${riderOf(rider_id).name} is buying ${bike.plate} already`);
      // Put as a negated condition, so that a missing or unreadable number is refused too.
      if (!(total_price > deposit && daily_instalment > 0)) refuse('These terms never end');
      const id = nextId(agreements);
      const bike_id = bike.id;
      const start_date = today();
      agreements.push({
        id,
        rider_id,
        bike_id,
        total_price,
        deposit,
        daily_instalment,
        start_date,
      });
      return {};
    }),
  ];
}
