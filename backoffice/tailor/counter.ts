import type { Person } from '../../src/core/staff';
import { daysBetween, formatDay, money } from '../../src/kit/format';
import { isValid, readTime } from '../../src/kit/read';
import {
  type ClothLine,
  type Fitting,
  tailorCallOff,
  tailorCollect,
  tailorFittingBook,
  tailorFittings,
  tailorMeasurementSave,
  tailorMeasurements,
  tailorOrder,
  tailorOrderDetail,
  tailorOrderMaterial,
  tailorPay,
  tailorPromise,
} from '../../src/verticals/tailor/counter/calls';
import { owedOn, promisedDay, tailorMaterials } from '../../src/verticals/tailor/orders';
import { tailorShortOrder } from '../../src/verticals/tailor/together/calls';
import { byId, cents, day, digits, nextId, now, on, refuse, sum } from '../practice';
import type { Job, Records } from './records';

/** Taking orders in, measuring, fitting and handing over. */
export function counter(records: Records) {
  const { settings, jobs, materials, measurements, staff } = records;
  const { orderOf, jobOf, numberOf, priced, pay, log } = records;

  let fittings = [
    { id: 1, order_id: 15, date: day(), time: '16:30' },
    { id: 2, order_id: 11, date: day(-3), time: '10:00' },
  ];
  const fittingOf = (fitting: (typeof fittings)[number]): Fitting => ({
    ...orderOf(jobOf(fitting.order_id)),
    ...fitting,
  });

  const takeIn = (
    entry: Omit<Job, 'id' | 'status' | 'recorded_at' | 'materials'>,
    cloth: readonly ClothLine[],
  ) => {
    const job = {
      ...entry,
      id: nextId(jobs),
      status: 'measured',
      materials: cloth.map(priced),
      recorded_at: now(),
    };
    jobs.push(job);
    return job;
  };

  /** What is paid for an order never exceeds what is owed on it. */
  const takePayment = (job: Job, amount: number) => {
    const owed = owedOn(orderOf(job));
    if (!(amount >= 0) || amount > Math.max(0, owed))
      refuse(`${numberOf(job)} owes ${money(Math.max(0, owed))}`);
    return cents(owed - amount);
  };

  return [
    on(tailorMaterials, () => materials),
    on(
      tailorOrder,
      (entry, who: Person) => {
        const { quoted_price, deposit_amount, labour_cost, overhead_cost } = entry;
        const { below_cost_override, deposit_waiver, worker_id } = entry;
        const cost = cents(
          labour_cost + overhead_cost + sum(entry.materials.map(priced), line => line.cost),
        );
        if (!(quoted_price > 0)) refuse('An order needs a price');
        if (deposit_amount > quoted_price) refuse('The deposit is more than the price');
        if (quoted_price < cost && !below_cost_override)
          refuse(`This costs ${money(cost)} to make: accept a price below cost first`);
        if (!deposit_amount && !deposit_waiver) refuse('Take a deposit, or waive it');
        if (worker_id) byId(staff, worker_id, 'person');
        const job = takeIn(
          {
            customer_name: entry.customer_name,
            customer_phone: entry.customer_phone,
            description: entry.description,
            collection_date: entry.collection_date,
            quoted_price,
            labour_cost,
            overhead_cost,
            worker_id,
            notes: entry.notes,
          },
          entry.materials,
        );
        pay(job, 'deposit', deposit_amount, entry.payment_method);
        const order_number = numberOf(job);
        if (quoted_price < cost)
          log(who, {
            entry_type: 'price_override',
            order_number,
            description: 'Taken in below cost',
            old_value: money(cost),
            new_value: money(quoted_price),
          });
        if (!deposit_amount)
          log(who, {
            entry_type: 'deposit_waiver',
            order_number,
            description: 'Taken in without a deposit',
          });
        return { order_number };
      },
      'customer_name',
      'collection_date',
    ),
    on(
      tailorShortOrder,
      ({ material_ids, customer_phone = '', collection_date = 'False', ...entry }) => {
        const { labour_cost = 0, quoted_price = 0, customer_name, description } = entry;
        takeIn(
          {
            customer_name,
            customer_phone,
            description,
            collection_date,
            quoted_price,
            labour_cost,
            overhead_cost: 0,
          },
          material_ids.map(material_id => ({ material_id, quantity: 1 })),
        );
        return { done: true };
      },
      'customer_name',
      'description',
    ),
    on(tailorOrderDetail, ({ order_id }) => {
      const job = jobOf(order_id);
      return { order: { ...job, order_number: numberOf(job) } };
    }),
    on(tailorOrderMaterial, ({ order_id, ...line }) => {
      const job = jobOf(order_id);
      if (job.status === 'collected') refuse(`${numberOf(job)} has been collected`);
      job.materials.push(priced(line));
      return {};
    }),

    on(tailorCollect, ({ order_id, amount, payment_method, balance_left }) => {
      const job = jobOf(order_id);
      if (job.status === 'collected') refuse(`${numberOf(job)} has been collected already`);
      if (job.status !== 'ready') refuse(`${numberOf(job)} is not ready`);
      // Nobody agreed on a price when it came in: what is paid now is the price.
      const price = job.quoted_price;
      if (!price) job.quoted_price = amount;
      const left = takePayment(job, amount);
      if (left !== balance_left && price)
        refuse(`The balance has changed: ${numberOf(job)} owes ${money(left + amount)}`);
      pay(job, 'balance', amount, payment_method);
      job.status = 'collected';
      job.collected_on = day();
      fittings = fittings.filter(one => one.order_id !== order_id);
      return { order_number: numberOf(job) };
    }),
    on(tailorPay, ({ order_id, amount, payment_method }) => {
      const job = jobOf(order_id);
      if (!(amount > 0)) refuse('A payment is more than 0');
      const balance = takePayment(job, amount);
      pay(job, 'balance', amount, payment_method);
      return { balance };
    }),
    on(
      tailorPromise,
      ({ order_id, collection_date, reason }, who) => {
        const job = jobOf(order_id);
        if (job.status === 'collected') refuse(`${numberOf(job)} has been collected`);
        if (collection_date < day()) refuse('That day has passed');
        log(who, {
          entry_type: 'date_change',
          order_number: numberOf(job),
          description: reason,
          old_value: promisedDay(job) && formatDay(job.collection_date),
          new_value: formatDay(collection_date),
        });
        job.collection_date = collection_date;
        return {};
      },
      'collection_date',
      'reason',
    ),
    on(
      tailorCallOff,
      ({ order_id, reason, paid, refund, payment_method }, who) => {
        const job = jobOf(order_id);
        const { deposit_amount = 0, balance_paid = 0, order_number } = orderOf(job);
        if (job.status === 'collected') refuse(`${order_number} has been collected`);
        if (cents(deposit_amount + balance_paid) !== paid)
          refuse(`More was paid for ${order_number} meanwhile`);
        if (!(refund >= 0) || refund > paid) refuse(`${money(paid)} was paid`);
        pay(job, 'balance', -refund, payment_method);
        job.quoted_price = cents(paid - refund);
        job.called_off_on = day();
        fittings = fittings.filter(one => one.order_id !== order_id);
        log(who, {
          entry_type: 'cancellation',
          order_number,
          description: reason,
          old_value: `${money(paid)} paid`,
          new_value: `${money(refund)} given back`,
        });
        return {};
      },
      'reason',
      'refund',
    ),

    on(tailorMeasurements, ({ phone }) =>
      measurements
        .filter(one => digits(phone) && digits(one.customer_phone) === digits(phone))
        .sort((a, b) => b.measurement_date.localeCompare(a.measurement_date) || b.id - a.id),
    ),
    on(
      tailorMeasurementSave,
      (entry, who) => {
        const id = nextId(measurements);
        measurements.push({ ...entry, id, measurement_date: day(), measured_by: who.name });
        return { id };
      },
      'customer_name',
      'customer_phone',
    ),

    on(tailorFittings, () =>
      fittings
        .filter(one => one.date >= day())
        .sort((a, b) => `${a.date} ${a.time}`.localeCompare(`${b.date} ${b.time}`))
        .map(fittingOf),
    ),
    on(
      tailorFittingBook,
      ({ order_id, date, time }) => {
        const job = jobOf(order_id);
        if (job.status === 'collected') refuse(`${numberOf(job)} has been collected`);
        const [opens, closes] = settings.open_hours.split('-').map(readTime);
        if (date < day()) refuse('That day has passed');
        if (formatDay(date, { weekday: 'long' }) === 'Sunday') refuse('Closed on Sundays');
        if (isValid(opens) && isValid(closes) && opens && closes && (time < opens || time > closes))
          refuse(`Open hours are ${settings.open_hours}`);
        const taken = fittings.find(one => one.date === date && one.time === time);
        if (taken && taken.order_id !== order_id)
          refuse(`${fittingOf(taken).customer_name} comes at ${time}`);
        const known = fittings.find(one => one.order_id === order_id);
        if (known) Object.assign(known, { date, time });
        else fittings.push({ id: nextId(fittings), order_id, date, time });
        return { booked: daysBetween(day(), date) };
      },
      'date',
      'time',
    ),
  ];
}
