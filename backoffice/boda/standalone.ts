/*
 * Answers the standalone app's calls from the books that the other boda answers also work on. Some
 * answers are worked out straight from `records`; others go through `ask` to a host call, with the
 * fields renamed or filled in on the way there and back. Both routes share the one `records`
 * object, so the two sides speak of the same riders, bikes and payments. Balances, the states of
 * papers and the audit list are worked out anew for each call, while the list of models is built
 * once at set-up.
 */
import { daysBetween, humanize, join, money, today } from '../../src/kit/format';
import { bodaSaveBike, bodaSaveRepair } from '../../src/verticals/boda/bikes/calls';
import { bodaDay } from '../../src/verticals/boda/collection/calls';
import {
  bodaProfit,
  bodaSaveExpense,
  bodaSaveIncident,
  bodaSendMessage,
  bodaTemplates,
  type Category,
  type IncidentType,
} from '../../src/verticals/boda/money/calls';
import { bodaSaveRider } from '../../src/verticals/boda/riders/calls';
import * as calls from '../../src/verticals/boda/standalone/calls';
import { type Ask, askIn, cents, on, refuse, startOf, sum, totalOf } from '../practice';
import { bikes as bikeAnswers } from './bikes';
import { collection } from './collection';
import { money as moneyAnswers } from './money';
import { FUEL_A_DAY, isGone, type Records, type Rider } from './records';
import { riders as riderAnswers } from './riders';

/**
 * The keys do three jobs in `papers`: each is the `doc_type` shown, the front part of the bike's
 * `_expiry` field, and, by its position, the last digit of the paper's id. Renaming a key breaks
 * the lookup of the date, and reordering them changes the ids.
 */
const RENEWAL = { insurance: 3200, inspection: 1000, licence: 1050 };

/** From so many days on, a paper runs out soon. */
const SOON = 30;

/** The step of the ladder that a template is written for. */
const STEPS: Record<string, number> = { arrears_reminder: 1 };

/** The fleet's standalone app asks for the same books in other words. */
export function standalone(records: Records) {
  // The host answers are made first because `askIn` needs the full list to find the call that is
  // asked for. They get the same `records` as the four groups below.
  const host = [collection, riderAnswers, bikeAnswers, moneyAnswers].flatMap(answers =>
    answers(records),
  );
  const ask = askIn(host);
  return [accounts, people, fleet, costs].flatMap(answers => answers(records, ask));
}

/** What riders pay and owe. */
function accounts(records: Records, ask: Ask) {
  const { riders, remittances, advances, riderOf, bikeWith, amountOf, standing } = records;
  const plateOf = (rider_id: number) => bikeWith(rider_id)?.plate;

  // Keeps the order in which remittances are stored; the statement turns it round for display.
  const paidBy = (rider: Rider) => remittances.filter(({ rider_id }) => rider_id === rider.id);
  /** What was written off or kept of his deposit is not expected any more. */
  const account = (rider: Rider) => {
    const total_paid = totalOf(paidBy(rider), amountOf);
    // The ledger shows a debt as a negative running balance, and the sign is turned here so that a
    // positive balance is money owed. With 3,000 paid and a last running balance of -700, the
    // balance is 700 and the total expected 3,700. A rider with no ledger rows counts as owing
    // nothing.
    const balance = -(standing(rider).ledger.at(-1)?.running_balance ?? 0);
    return { total_paid, balance, total_expected: cents(total_paid + balance) };
  };

  /** What was given ahead is paid back in the order in which it was given. */
  const advancesOf = (rider: Rider) => {
    // `left` is what the rider still owes on all his advances together. It is used up inside the
    // `map` below, so the advances have to be walked in one fixed order.
    let left = standing(rider).fuel_balance;
    return advances
      .filter(({ rider_id }) => rider_id === rider.id)
      .reverse()
      .map(({ id, amount }) => {
        // The list is reversed, so the latest advance takes its share of the debt first and the
        // earliest ones come out as repaid. With advances of 300, 500 and 200 and 600 still owed,
        // the 200 stays open in full, the 500 keeps 400, and the 300 is repaid. This relies on
        // `advances` being stored in the order given.
        const balance = Math.min(left, amount);
        left = cents(left - balance);
        return {
          id,
          rider_name: rider.name,
          amount,
          daily_deduction: FUEL_A_DAY,
          state: balance ? 'active' : 'repaid',
          balance,
        };
      });
  };

  // The day's answer is the host's own, with `riders` put after the spread so that the rows from
  // `dayRiders` replace any that the host sent.
  return [
    on(calls.bodaStandaloneDay, (_, who) => ({
      ...ask(bodaDay, undefined, who),
      riders: records.dayRiders(),
    })),
    on(calls.bodaStandaloneShort, () => {
      // The filtered list serves the rows, the count and the total, so the three agree. Only
      // `target` and `collected` change their names; the other fields pass through as they are.
      const short = records.dayRiders().filter(one => one.is_short);
      return {
        riders: short.map(({ target, collected, ...one }) => ({
          ...one,
          daily_target: target,
          today_total: collected,
        })),
        count: short.length,
        total_shortfall: sum(short, one => one.shortfall),
      };
    }),

    on(calls.bodaStandaloneBalances, () =>
      riders.map(rider => ({
        id: rider.id,
        name: rider.name,
        bike_plate: plateOf(rider.id),
        days: standing(rider).ledger.length,
        ...account(rider),
      })),
    ),
    on(calls.bodaStandaloneStatement, ({ rider_id }) => {
      // The note on an entry joins the payment's own note with the reason of its last correction,
      // so earlier corrections do not show. The daily target is likewise the last one in the
      // rider's list.
      const rider = riderOf(rider_id);
      return {
        rider: {
          name: rider.name,
          bike_plate: plateOf(rider_id),
          daily_target: rider.targets.at(-1)?.amount,
        },
        ...account(rider),
        entries: paidBy(rider)
          .map(one => ({
            id: one.id,
            date: one.date,
            method: one.method,
            notes: join(one.notes, one.corrections.at(-1)?.reason),
            amount: amountOf(one),
          }))
          .reverse(),
      };
    }),
    on(calls.bodaStandaloneAdvances, () => {
      // Sorting comes after `advancesOf` has shared out each rider's debt, so the order on the
      // screen has no effect on the balances. Repaid advances stay in the list and add 0 to the
      // total.
      const all = riders.flatMap(advancesOf).sort((a, b) => b.id - a.id);
      return { total_active: sum(all, one => one.balance), advances: all };
    }),
  ];
}

/** Who rides, and what is written to them. */
function people({ riders, messages, riderOf }: Records, ask: Ask) {
  // When a rider is saved, `rider_id: 0` stands before the spread, so it holds only if the request
  // brings no id of its own.
  return [
    on(
      calls.bodaStandaloneRiderSave,
      (rider, who) => ask(bodaSaveRider, { rider_id: 0, ...rider }, who),
      'name',
      'bike_plate',
      'daily_target',
    ),
    on(calls.bodaStandaloneGuarantors, () =>
      riders
        .filter(({ guarantor_name }) => guarantor_name)
        .map(rider => ({
          id: rider.id,
          name: rider.guarantor_name ?? '',
          phone: rider.guarantor_phone,
          rider_name: rider.name,
          relationship: rider.guarantor_relationship,
          id_number: rider.guarantor_id_number,
        })),
    ),
    on(calls.bodaStandaloneRidersExited, () =>
      riders
        .filter(({ status }) => status === 'exited' || status === 'absconded')
        .map(({ id, name, phone }) => ({ id, name, phone })),
    ),

    on(calls.bodaStandaloneMessages, () =>
      messages.map(({ rider_id, ...message }) => ({
        ...message,
        rider_name: riderOf(rider_id).name,
      })),
    ),
    on(calls.bodaStandaloneTemplates, (_, who) =>
      ask(bodaTemplates, undefined, who).templates.map(({ id, category, body_template }) => ({
        id,
        name: humanize(category),
        body: body_template,
        escalation_step: STEPS[category],
      })),
    ),
    on(
      calls.bodaStandaloneMessageSend,
      ({ rider_id, body }, who) => {
        // The text is sent as a free message to one rider, so `template_id` is null even if the
        // words came from a template.
        const { failed_count } = ask(
          bodaSendMessage,
          {
            recipient_type: 'single',
            recipient_ids: [rider_id],
            template_id: null,
            channel: 'sms',
            body,
          },
          who,
        );
        // The host reports a failed delivery as a count and not as a refusal, so it is turned into
        // one here. With a single recipient, a count above zero can only mean this rider.
        if (failed_count) refuse(`${riderOf(rider_id).name} has no phone number`);
        return {};
      },
      'body',
    ),
  ];
}

/**
 * Bikes, their papers and their hire purchase. `models` gives the ids that the form for a new bike
 * sends back, so the list call and the save call have to read the same array.
 */
function fleet(records: Records, ask: Ask) {
  const { bikes, agreements, riderOf, bikeOf, riderOn, progressOf } = records;

  // The map keeps one bike for each make and model, in the order of first appearance, and the
  // position gives the id. Bikes of models X, Y and X again give X id 1 and Y id 2. Being built
  // once, the ids hold between listing the models and saving a bike.
  const models = [...new Map(bikes.map(one => [`${one.make} ${one.model}`, one])).values()].map(
    ({ make, model }, i) => ({ id: i + 1, make, model }),
  );

  const papers = () =>
    bikes
      .flatMap(bike =>
        Object.entries(RENEWAL).flatMap(([doc_type, renewal_cost], i) => {
          const expiry_date = bike[`${doc_type as keyof typeof RENEWAL}_expiry`];
          // A bike without a date for this paper gives no row, so such a paper is counted neither
          // as expired nor as valid.
          if (!expiry_date) return [];
          const days = daysBetween(today(), expiry_date);
          // A paper that runs out today has 0 days left and is still expiring, not expired. From 0
          // to 29 days it is expiring, and at 30 it is valid.
          const state = days < 0 ? 'expired' : days < SOON ? 'expiring' : 'valid';
          // Makes an id that is unique across bikes and papers and stays the same between calls:
          // bike 7 gives 70, 71 and 72. It holds for up to ten kinds of paper.
          const id = bike.id * 10 + i;
          return [{ id, bike_plate: bike.plate, doc_type, expiry_date, renewal_cost, state }];
        }),
      )
      .sort((a, b) => a.expiry_date.localeCompare(b.expiry_date));

  return [
    on(calls.bodaStandaloneBikes, () =>
      bikes.map(({ id, plate, make, model, status, purchase_price }) => ({
        id,
        plate,
        model: `${make} ${model}`.trim(),
        rider_id: riderOn(id)?.id,
        rider_name: riderOn(id)?.name,
        status: status as calls.BikeStatus,
        purchase_price,
      })),
    ),
    on(calls.bodaStandaloneBikeModels, () =>
      models.map(({ id, make, model }) => ({ id, name: `${make} ${model}` })),
    ),
    on(
      calls.bodaStandaloneBikeSave,
      (change, who) => {
        // One call serves three kinds of change, told apart by the keys that are present: a
        // status, a new bike without `bike_id`, or a change of rider.
        const { plate } = change;
        if ('status' in change) {
          // A status is tested for first, so a request that carries one leaves the rider part
          // below untouched.
          const bike = bikeOf(change.bike_id);
          // Nobody pays for a day on a bike that is gone.
          if (isGone(change)) records.takeBack(bike, change.status);
          else bike.status = change.status;
        } else if (!('bike_id' in change)) {
          const { model_id, purchase_price } = change;
          // The id is turned back into make and model through `models`. An id that is not in the
          // list gives two empty names.
          const { make = '', model = '' } = models.find(({ id }) => id === model_id) ?? {};
          ask(
            bodaSaveBike,
            {
              bike_id: 0,
              plate,
              make,
              model,
              purchase_price,
              status: 'idle',
              insurance_expiry: false,
              inspection_expiry: false,
              licence_expiry: false,
            },
            who,
          );
        } else if (change.rider_id)
          records.assign(bikeOf(change.bike_id), riderOf(change.rider_id));
        else records.takeBack(bikeOf(change.bike_id));
        // Reached by all the branches, and gives back the plate from the request, not one read
        // from the stored bike.
        return { plate };
      },
      'plate',
    ),
    on(calls.bodaStandaloneDocuments, () => {
      // Taken once, so that the rows and both counts describe the same list. Valid papers are
      // listed but have no count of their own.
      const documents = papers();
      const count = (state: string) => documents.filter(one => one.state === state).length;
      return { documents, expired: count('expired'), expiring: count('expiring') };
    }),

    on(calls.bodaStandaloneHp, () =>
      agreements.map(agreement => {
        const { paid, remaining, ownership_pct, status } = progressOf(agreement);
        return {
          id: agreement.id,
          rider_name: riderOf(agreement.rider_id).name,
          bike_plate: bikeOf(agreement.bike_id).plate,
          state: status,
          total_price: agreement.total_price,
          daily_hp_amount: agreement.daily_instalment,
          progress_pct: ownership_pct,
          start_date: agreement.start_date,
          total_paid: paid,
          remaining,
        };
      }),
    ),
  ];
}

/** What the fleet spends, and what is left. */
function costs(records: Records, ask: Ask) {
  const { rides, remittances, settlements, expenses, repairs, incidents } = records;
  // Each source below is brought to the same three parts: date, heading and message. That lets one
  // sort and one final `map` treat them alike.
  const { riderOf, bikeOf } = records;

  /** What was written down, the newest first. */
  const changes = () =>
    [
      ...remittances.flatMap(({ rider_id, corrections }) =>
        corrections.map(({ date, new_amount, reason }) => [
          date,
          'Remittance corrected',
          join(riderOf(rider_id).name, money(new_amount), reason),
        ]),
      ),
      ...rides.map(({ bike_id, rider_id, from }) => [
        from,
        'Bike handed over',
        join(bikeOf(bike_id).plate, riderOf(rider_id).name),
      ]),
      ...settlements.map(({ rider_id, date, exit_reason }) => [
        date,
        'Rider left',
        join(riderOf(rider_id).name, humanize(exit_reason)),
      ]),
      ...[...repairs, ...incidents].map(({ bike_id, description, cost, date }) => [
        date,
        bikeOf(bike_id).plate,
        join(description, money(cost)),
      ]),
      ...expenses.map(({ category, notes, amount, date }) => [
        date,
        'Expense',
        join(notes || humanize(category), money(amount)),
      ]),
    ]
      .sort(([a = ''], [b = '']) => b.localeCompare(a))
      .map(([date = '', model = '', message = ''], i) => ({ id: i + 1, model, message, date }));

  // The audit rows get their ids after sorting, so id 1 is the newest entry and the numbers move
  // up when a newer one is written. Entries of the same day keep the order of their sources:
  // corrections, handovers, exits, repairs, incidents, expenses.
  return [
    on(calls.bodaStandaloneRepairs, () => ({
      repairs: repairs.map(({ bike_id, mechanic_name, who_pays, ...repair }) => ({
        ...repair,
        bike_plate: bikeOf(bike_id).plate,
        mechanic: mechanic_name,
        paid_by: who_pays,
        state: 'done',
      })),
      total_cost: sum(repairs, one => one.cost),
      count: repairs.length,
    })),
    on(
      calls.bodaStandaloneRepairSave,
      ({ mechanic, ...repair }, who) =>
        ask(
          bodaSaveRepair,
          { ...repair, mechanic_name: mechanic, who_pays: 'owner', notes: '' },
          who,
        ),
      'description',
    ),
    on(calls.bodaStandaloneIncidentSave, ({ incident_type, ...incident }, who) =>
      ask(
        bodaSaveIncident,
        { ...incident, type: incident_type.trim().toLowerCase() as IncidentType },
        who,
      ),
    ),

    on(calls.bodaStandaloneExpenses, () => ({
      expenses: expenses.map(({ id, notes, date, category, bike_id, amount }) => ({
        id,
        name: notes || humanize(category),
        date,
        category,
        bike_plate: bike_id ? bikeOf(bike_id).plate : undefined,
        amount,
      })),
      total: totalOf(expenses),
      count: expenses.length,
    })),
    on(calls.bodaStandaloneExpenseSave, ({ name, amount, category }, who) =>
      ask(
        bodaSaveExpense,
        {
          amount,
          category: (category || 'other') as Category,
          bike_id: null,
          date: today(),
          notes: name,
        },
        who,
      ),
    ),
    on(calls.bodaStandaloneAudit, changes),
    on(calls.bodaStandaloneProfit, (_, who) => {
      const month = ask(bodaProfit, { period: 'month' }, who);
      // Revenue is the money banked, as the host works it out for the month, not what riders were
      // expected to pay.
      const { actually_banked: revenue, repairs_servicing: repair_costs } = month;
      // Repairs are left out of `spent` because they are shown on their own and added in the next
      // line. With 90,000 banked, 5,000 in fees, 20,000 in bike finance and 8,000 in repairs,
      // `spent` is 25,000, the total cost 33,000 and the profit 57,000.
      const spent = cents(month.insurance_licences_fees + month.bike_finance_hp);
      const total_costs = cents(spent + repair_costs);
      return {
        start: startOf('month'),
        end: today(),
        revenue,
        expenses: spent,
        repair_costs,
        total_costs,
        profit: cents(revenue - total_costs),
      };
    }),
  ];
}
