/*
 * Answers the calls of the shop counter, from taking an order in to handing it over. Both ways of
 * ordering go through takeIn, which stores the job and puts its deposit in the drawer; later calls
 * find that job through jobOf and change it in place. Totals and margins are not kept on the job
 * but asked of orderOf. Fittings are held here, while jobs, measurements and drawer belong to the
 * shared records.
 */
import { money } from '../../src/kit/format';
import {
  type ClothLine,
  tailorCollect,
  tailorFittingBook,
  tailorFittings,
  tailorMeasurementSave,
  tailorMeasurements,
  tailorOrder,
  tailorOrderDetail,
  tailorOrderMaterial,
} from '../../src/verticals/tailor/counter/calls';
import { stageLabel, tailorMaterials } from '../../src/verticals/tailor/orders';
import { tailorShortOrder } from '../../src/verticals/tailor/together/calls';
import { cents, day, digits, nextId, now, on, refuse } from '../practice';
import type { Job, Records } from './records';

/** Taking orders in, measuring, fitting and handing over. */
export function counter(records: Records) {
  const { jobs, drawer, materials, measurements, jobOf, orderOf, numberOf, priced, log } = records;

  // The order ids point into the opening orders. A negative count lies ahead, so day(-3) is three
  // days from now.
  const fittings = [
    { id: 1, order_id: 15, date: day(), time: '16:30' },
    { id: 2, order_id: 11, date: day(-3), time: '10:00' },
  ];

  const takeIn = (entry: Partial<Omit<Job, 'materials'>>, cloth: readonly ClothLine[]) => {
    // Defaults come before the entry and fixed values after it, so a caller can set a price but
    // not the id, the status or the balance. Cloth is priced here, before anything is pushed.
    // 'False' stands for no promised date, as it does in the opening jobs.
    const job = {
      customer_name: '',
      customer_phone: '',
      description: '',
      collection_date: 'False',
      quoted_price: 0,
      deposit_amount: 0,
      labour_cost: 0,
      overhead_cost: 0,
      ...entry,
      id: nextId(jobs),
      status: 'measured',
      balance_paid: 0,
      materials: cloth.map(priced),
      assigned_worker_name: '',
      recorded_at: now(),
    };
    jobs.push(job);
    drawer.push({ date: day(), amount: job.deposit_amount });
    return job;
  };

  return [
    on(tailorMaterials, () => materials),
    on(
      tailorOrder,
      (entry, who) => {
        const job = takeIn(entry, entry.materials);
        // The margin needs the stored job with its priced cloth, so it is worked out after takeIn.
        // A cost of 2,300 against a quote of 2,000 gives -300, and the order is kept but logged.
        const { order_number, margin, total_cost, deposit_amount, quoted_price } = orderOf(job);
        if (margin < 0)
          log(who, {
            entry_type: 'price_override',
            order_number,
            description: 'Taken in below cost',
            old_value: money(total_cost),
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
      ({ material_ids, ...entry }) => {
        // The short form names only the materials, so each counts as one unit until more lines are
        // added. No audit entry is written on this path.
        const cloth = material_ids.map(material_id => ({ material_id, quantity: 1 }));
        takeIn(entry, cloth);
        return {};
      },
      'customer_name',
      'description',
    ),
    on(tailorOrderDetail, ({ order_id }) => {
      const job = jobOf(order_id);
      return { order: { ...job, order_number: numberOf(job) } };
    }),
    on(tailorOrderMaterial, ({ order_id, ...line }) => {
      // The new cost reaches the order's total by itself, because orderOf adds up the lines on
      // each call.
      jobOf(order_id).materials.push(priced(line));
      return {};
    }),
    on(tailorCollect, ({ order_id, amount, payment_method }) => {
      const job = jobOf(order_id);
      // Everything below assumes a finished order, and a second collection is refused here too, as
      // the status is then 'collected'.
      if (job.status !== 'ready')
        refuse(`${numberOf(job)} is ${stageLabel(job.status).toLowerCase()}`);
      // Nobody agreed on a price when it came in.
      job.quoted_price ||= amount;
      // Adds to what was paid before: with 1,000.5 already paid, a further 1,599.5 makes 2,600.
      job.balance_paid = cents(job.balance_paid + amount);
      // Other ways of paying count towards the balance but leave the drawer as it is.
      if (payment_method === 'cash') drawer.push({ date: day(), amount });
      job.status = 'collected';
      // The profit figures pick orders by this day, so without it the sale would not show there.
      job.collected_on = day();
      return {};
    }),

    on(tailorMeasurements, ({ phone }) =>
      measurements
        .filter(one => digits(phone) && digits(one.customer_phone) === digits(phone))
        .sort((a, b) => b.measurement_date.localeCompare(a.measurement_date) || b.id - a.id),
    ),
    on(
      tailorMeasurementSave,
      (entry, who) => {
        // Earlier measurements stay as they are; a new set is added each time, and the lookup by
        // phone lists the newest first.
        const id = nextId(measurements);
        measurements.push({ ...entry, id, measurement_date: day(), measured_by: who.name });
        return {};
      },
      'customer_name',
      'customer_phone',
    ),

    on(tailorFittings, () =>
      fittings
        .filter(one => one.date >= day() && jobOf(one.order_id).status !== 'collected')
        .sort((a, b) => `${a.date} ${a.time}`.localeCompare(`${b.date} ${b.time}`))
        .map(one => {
          // Number and name are read from the job on each call, so the fitting itself stores only
          // the order's id.
          const job = jobOf(one.order_id);
          return { ...one, order_number: numberOf(job), customer_name: job.customer_name };
        }),
    ),
    on(
      tailorFittingBook,
      entry => {
        // Dates compare as text, which works while the year comes first and months and days have
        // two digits. Today itself is still accepted.
        if (entry.date < day()) refuse('That day has passed');
        fittings.push({ ...entry, id: nextId(fittings) });
        return {};
      },
      'date',
      'time',
    ),
  ];
}
