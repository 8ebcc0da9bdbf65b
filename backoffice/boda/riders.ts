/*
 * Answers the calls about the fleet's riders: listing and saving them, noting absences, showing a
 * rider his own day, and closing an account. Three groups of handlers share one set of records and
 * change its tables in place. No balance is stored here: what a rider owes is worked out afresh by
 * standing from payments, targets, absences and settlements, so a row pushed by one call shows in
 * the next. Leaving needs the strictest order, since the closing figures must be read before the
 * settlement joins the tables.
 */
import { addDays, formatDay, formatTime, today } from '../../src/kit/format';
import {
  bodaAbsence,
  bodaExit,
  bodaMyDay,
  bodaRiders,
  bodaSaveRider,
  bodaSettlement,
} from '../../src/verticals/boda/riders/calls';
import { cents, digits, during, nextId, on, refuse, startOf } from '../practice';
import { type Records, samePlate, TARGET } from './records';

export const riders = (records: Records) =>
  [register, ownDay, exits].flatMap(answers => answers(records));

/** Who rides, and who did not today. */
function register(records: Records) {
  const { riders, bikes, absences, riderOf, bikeWith, riderOn, standing, assign, takeBack } =
    records;

  /** Gives a rider the bike with this plate, and takes the one that he had. */
  const giveBike = (rider_id: number, plate: string) => {
    const has = bikeWith(rider_id);
    // Spaces and case don't count, and no bike with an empty plate is also "the same", so nothing
    // changes.
    if (samePlate(plate, has?.plate ?? '')) return;
    const bike = bikes.find(one => samePlate(one.plate, plate));
    // An empty plate gets past this with no bike found: the rider then only gives back the one he
    // has.
    if (plate && !bike) refuse(`No bike with the plate ${plate}. Add it under Bikes first.`);
    const other = bike && riderOn(bike.id);
    if (other) refuse(`${bike.plate} is with ${other.name}`);
    // This must come before assign, which refuses a rider who still has a bike.
    if (has) takeBack(has);
    if (bike) assign(bike, riderOf(rider_id));
  };

  return [
    on(bodaRiders, () => ({
      // Who has left stands last.
      riders: [...riders]
        .sort((a, b) => Number(a.status !== 'active') - Number(b.status !== 'active'))
        .map(rider => {
          const { id, name, phone, id_number, deposit_held, status, targets } = rider;
          const { guarantor_name, guarantor_phone } = rider;
          return {
            id,
            name,
            phone,
            id_number,
            deposit_held,
            status,
            guarantor_name,
            guarantor_phone,
            bike_plate: bikeWith(id)?.plate ?? '',
            daily_target: targets.at(-1)?.amount,
            fuel_balance: standing(rider).fuel_balance,
          };
        }),
    })),
    on(
      bodaSaveRider,
      ({ rider_id, daily_target, bike_plate, ...entry }) => {
        const known = riders.find(({ id }) => id === rider_id);
        if (rider_id && !known) refuse('No such rider');
        // Phones are compared by their digits alone. He may keep his own number, and an empty one
        // is not compared.
        const twin = riders.find(
          ({ id, phone }) =>
            entry.phone && id !== rider_id && digits(phone) === digits(entry.phone),
        );
        if (twin) refuse(`${twin.name} has this phone number`);
        // If a new rider comes with another target, a second entry for today follows this one.
        // targetOn takes the last that fits, so 450 and then 500 gives 500.
        const rider = known ?? {
          id: nextId(riders),
          name: '',
          phone: '',
          id_number: '',
          deposit_held: 0,
          status: 'active',
          joined: today(),
          targets: [{ from: today(), amount: TARGET }],
        };
        // He has to be in the table before giveBike, which looks him up by id.
        if (!known) riders.push(rider);
        try {
          if (bike_plate !== undefined) giveBike(rider.id, bike_plate);
        } catch (refusal) {
          // He was pushed last, so pop removes just him and a refused plate leaves no half-made
          // rider.
          if (!known) riders.pop();
          throw refusal;
        }
        Object.assign(rider, entry);
        // It counts from today on: what was due before stays as it was.
        if (daily_target !== undefined && daily_target !== rider.targets.at(-1)?.amount)
          rider.targets.push({ from: today(), amount: daily_target });
        return {};
      },
      'name',
    ),

    on(
      bodaAbsence,
      ({ rider_id, reason }) => {
        const rider = riderOf(rider_id);
        if (rider.status !== 'active') refuse(`${rider.name} does not ride for the fleet now`);
        // The newest entry for a day wins in targetOn, so a second reason today replaces the
        // first. An excused one brings the day's target to 0.
        absences.push({ rider_id, date: today(), reason });
        let consecutive_unexcused = 0;
        // Walks back from today. Days without a target or an absence, such as a day off, are
        // passed over; an excused day or a day with a target and no absence ends the count. Rider
        // 4 missed yesterday: a no_show today gives 2.
        for (let date = today(); date >= rider.joined; date = addDays(date, -1)) {
          const last = absences.findLast(one => one.rider_id === rider_id && one.date === date);
          if (last?.reason === 'no_show') consecutive_unexcused += 1;
          else if (last || records.targetOn(rider, date)) break;
        }
        return { consecutive_unexcused };
      },
      'reason',
    ),
  ];
}

/** What a rider sees of himself. */
function ownDay({ riders, agreements, remittances, bikeWith, standing, progressOf }: Records) {
  return [
    on(bodaMyDay, (_, who) => {
      const rider =
        riders.find(({ staff_id }) => staff_id === who.id) ??
        riders.find(({ phone }) => who.phone && digits(phone) === digits(who.phone));
      if (!rider) return refuse('no_rider');
      const { ledger, target, paid_today, short_today } = standing(rider);
      const bike = bikeWith(rider.id);
      // While he has a bike, only an agreement for that bike counts; without one, his last
      // agreement does.
      const agreement = agreements.findLast(
        one => one.rider_id === rider.id && (!bike || one.bike_id === bike.id),
      );
      const hp = agreement && progressOf(agreement);
      const last = remittances.findLast(one => one.rider_id === rider.id && one.date === today());
      // daily_target includes what pays back fuel, but the week's targets do not. With a target of
      // 450, 800 handed in and 250 taken for fuel, 550 is remitted and 100 kept.
      return {
        daily_target: target,
        today_total: paid_today,
        shortfall: short_today,
        target_covered: !short_today,
        payment_time: formatTime(last?.at),
        week_history: during(ledger, startOf('week')).map(({ date, target, paid, remitted }) => ({
          day: formatDay(date, { weekday: 'short' }),
          target,
          paid,
          kept: cents(Math.max(0, remitted - target)),
        })),
        bike_plate: bike?.plate,
        make_model: bike && `${bike.make} ${bike.model}`,
        hp: agreement &&
          hp && {
            ownership_pct: hp.ownership_pct,
            paid_amount: hp.paid,
            total_price: agreement.total_price,
            remaining: hp.remaining,
            days_remaining: hp.days_remaining,
          },
      };
    }),
  ];
}

/** Who leaves, and with what. */
function exits({ settlements, riderOf, standing, leave }: Records) {
  // Both the preview and the exit itself go through here, so they start from the same figures and
  // neither accepts an account already settled.
  const settlementOf = (rider_id: number) => {
    if (settlements.some(one => one.rider_id === rider_id))
      refuse('That account is closed already');
    const rider = riderOf(rider_id);
    const { ledger, fuel_balance } = standing(rider);
    return {
      balance: ledger.at(-1)?.running_balance ?? 0,
      fuel_balance,
      deposit_held: rider.deposit_held,
    };
  };

  return [
    on(bodaSettlement, ({ rider_id }) => settlementOf(rider_id)),
    on(
      bodaExit,
      ({ rider_id, exit_reason, write_off_amount }) => {
        const { balance, fuel_balance, deposit_held } = settlementOf(rider_id);
        const rider = riderOf(rider_id);
        const deducted = standing(rider).ledger.at(-1)?.deducted ?? 0;
        // At most one of the two is above 0. A balance of -1200 with 400 of fuel open is a debt of
        // 1600; after 100 written off, the deposit pays up to 1500.
        const [debt, ahead] = [fuel_balance - balance, balance - fuel_balance].map(one =>
          cents(Math.max(0, one)),
        ) as [number, number];
        if (write_off_amount > debt) refuse('That is more than he owes');
        const deposit_used = Math.min(deposit_held, cents(debt - write_off_amount));
        // ledgerOf takes no fuel deduction on the day of a settlement, so today's is added to the
        // charge. With 250 deducted and 400 open, 650 is charged, and the balance ends at 0 if the
        // deposit covers the rest.
        const settlement = {
          id: nextId(settlements),
          rider_id,
          date: today(),
          exit_reason,
          charged: cents(deducted + fuel_balance + ahead),
          deposit_used,
          written_off: write_off_amount,
        };
        // leave fixes today's due from the ledger, so it runs before the push. With a target of
        // 450, 500 handed in and 250 for fuel, due is 250; with the settlement already there it
        // would be 450.
        leave(rider, exit_reason === 'absconded' ? 'absconded' : 'exited');
        rider.deposit_held = 0;
        settlements.push(settlement);
        return { settlement_id: settlement.id };
      },
      'exit_reason',
    ),
  ];
}
