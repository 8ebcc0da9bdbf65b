import { addDays } from '../../src/kit/format';
import type { Mark } from '../../src/verticals/labour/attendance/calls';
import type { Worker } from '../../src/verticals/labour/people/calls';
import { day, startOf } from '../practice';
import type { Records } from './records';

/** Three months of work for five clients, up to this morning. */

const SITES: [
  name: string,
  client: string,
  address: string,
  guards: number,
  cleaners: number,
  contact: string,
  supervisor: string,
][] = [
  ['Baobab Mall', 'Baobab Properties', 'Ngong Road', 4, 2, 'Esther Njeri', 'Brian Otieno'],
  ['Kijani Apartments', 'Kijani Homes', 'Kileleshwa', 3, 1, 'Paul Maina', 'Brian Otieno'],
  ['Lakeside Clinic', 'Lakeside Health', 'South B', 2, 2, 'Dr Akinyi Odhiambo', ''],
  ['Mwangaza School', 'Mwangaza Trust', 'Kasarani', 2, 1, 'Sister Agnes', ''],
  ['Tumaini Offices', 'Tumaini Holdings', 'Upper Hill', 0, 2, '', ''],
];

/** By name, monthly pay and site; a cleaner where the site has its guards. */
const WORKERS: [name: string, type: Worker['type'], gross: number, site?: number][] = [
  ['Peter Wafula', 'security', 24000, 1],
  ['James Kariuki', 'security', 24000, 1],
  ['Moses Kiptoo', 'security', 26000, 1],
  ['Daniel Musyoka', 'security', 24000, 1],
  ['Mary Atieno', 'cleaning', 17000, 1],
  ['Jane Wambui', 'cleaning', 17000, 1],
  ['Joseph Lokwang', 'security', 24000, 2],
  ['Patrick Omondi', 'security', 24000, 2],
  ['Simon Ekai', 'security', 25000, 2],
  ['Grace Nduta', 'cleaning', 17500, 2],
  ['Stephen Barasa', 'security', 38000, 3],
  ['Charles Mwendwa', 'security', 24000, 3],
  ['Lucy Chebet', 'cleaning', 18000, 3],
  ['Rose Adhiambo', 'cleaning', 17000, 3],
  ['Elijah Koech', 'security', 24000, 4],
  ['Ann Muthoni', 'cleaning', 17000, 4],
  ['Beatrice Wanza', 'cleaning', 17000, 5],
  ['Halima Abdi', 'cleaning', 17000, 5],
  ['John Simiyu', 'security', 24000],
  ['David Kimani', 'security', 23000],
  ['Faith Moraa', 'cleaning', 16500],
  ['Samuel Gitau', 'security', 24000],
];

const RELIEF = [20, 21];
const SUSPENDED = 22;
/** Stands in for whoever is suspended. */
const STAND_IN = 12;

/** Invoices that are not paid in full: the school is behind, the clinic pays in parts. */
const PAID: Record<number, number> = { 4: 0.5, 8: 0.6, 9: 0, 11: 0.5, 12: 0, 13: 0, 14: 0, 15: 0 };

/** Somebody misses a day now and then, never all at once. */
const statusOn = (worker: number, daysAgo: number): Mark => {
  const turn = (worker * 7 + daysAgo * 5) % 41;
  return turn === 3 ? 'absent' : turn === 11 ? 'late' : turn === 19 ? 'half_day' : 'present';
};

export function tell(records: Records) {
  const { sites, workers, deployments, bills, markDay, bill, draft, confirm, invoiceOf } = records;
  const months = [-3, -2, -1].map(steps => startOf('month', steps));
  const [start = day()] = months;

  SITES.forEach(([name, client_name, address, guard_count, cleaner_count, contact, boss], i) => {
    sites.push({
      id: i + 1,
      name,
      client_name,
      client_phone: `0722 410 20${i}`,
      client_email: i % 2 ? '' : `accounts@${client_name.split(' ')[0]?.toLowerCase()}.example`,
      contact_person: contact,
      address: `${address}, Nairobi`,
      guard_count,
      cleaner_count,
      guard_rate: i === 1 ? 38000 : 40000,
      cleaner_rate: i === 1 ? 28000 : 30000,
      billing_cycle: i === 3 ? 'mid_month' : 'calendar',
      billing_day: i === 3 ? 15 : 1,
      supervisor_name: boss,
      notes: '',
    });
  });
  WORKERS.forEach(([name, type, monthly_gross, site_id], i) => {
    const id = i + 1;
    workers.push({
      id,
      name,
      type,
      status: RELIEF.includes(id) ? 'relief' : id === SUSPENDED ? 'suspended' : 'active',
      phone: id === 21 ? '' : `0711 300 1${String(id).padStart(2, '0')}`,
      id_number: String(27410000 + id * 7321),
      monthly_gross,
      nssf_number: `20${String(id * 40127).padStart(7, '0')}`,
      shif_number: `CR${String(id * 90173).padStart(8, '0')}`,
      kra_pin: `A0${String(id * 113399).padStart(8, '0')}K`,
      mpesa_phone: `0711 300 1${String(id).padStart(2, '0')}`,
      bank_name: '',
      bank_account: '',
      date_joined: addDays(start, -id * 11),
      notes: '',
    });
    if (site_id)
      deployments.push({
        id: deployments.length + 1,
        worker_id: id,
        site_id,
        shift: type === 'cleaning' ? 'day' : id % 2 ? 'night' : 'full',
        start_date: start,
        replaces: id === STAND_IN ? SUSPENDED : undefined,
      });
  });

  const markAll = (from: string, to: string) => {
    for (let date = from, ago = 0; date <= to; date = addDays(date, 1), ago++)
      for (const site of sites) {
        const there = deployments.filter(({ site_id }) => site_id === site.id);
        const list = there.map(({ worker_id }) => ({
          worker_id,
          status: statusOn(worker_id, ago),
        }));
        markDay(site.id, date, list);
      }
  };
  for (const first of months) {
    const last = addDays(startOf('month', months.indexOf(first) - 2), -1);
    markAll(first, last);
    bill(last, last);
    confirm(draft(first.slice(0, 7)));
  }
  markAll(startOf('month'), day(1));
  // This morning two sites have sent their list.
  for (const site_id of [1, 3]) {
    const there = deployments.filter(one => one.site_id === site_id);
    const absent = there[1]?.worker_id;
    markDay(
      site_id,
      day(),
      there.map(({ worker_id }) => ({
        worker_id,
        status: worker_id === absent ? 'absent' : 'present',
      })),
    );
  }

  for (const one of bills) {
    if (one.id === 7) one.adjustments = -2500;
    const { total } = invoiceOf(one);
    const share = PAID[one.id] ?? 1;
    const amount = share < 1 ? Math.floor((total * share) / 1000) * 1000 : total;
    if (amount)
      one.payments.push({
        id: one.id,
        amount,
        date: one.id === 11 ? day() : addDays(one.date, 9),
        method: one.id % 3 ? 'bank' : 'mpesa',
        reference: one.id % 3 ? `EFT ${4410 + one.id}` : `SLK${7000 + one.id}QX`,
      });
  }
}
