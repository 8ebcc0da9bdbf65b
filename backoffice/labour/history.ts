import { addDays } from '../../src/kit/format';
import type { Mark } from '../../src/verticals/labour/attendance/calls';
import type { Worker } from '../../src/verticals/labour/people/calls';
import { byName, day, startOf, table } from '../practice';
import type { Records } from './records';

/** Three months of work for five clients, up to this morning. */

interface Place {
  name: string;
  client_name: string;
  address: string;
  guard_count: number;
  cleaner_count: number;
  contact_person?: string;
  supervisor_name?: string;
}

const SITES = table<Place>()(`
  name              | client_name       | address    | guard_count | cleaner_count | contact_person     | supervisor_name
  Baobab Mall       | Baobab Properties | Ngong Road | 4           | 2             | Esther Njeri       | Brian Otieno
  Kijani Apartments | Kijani Homes      | Kileleshwa | 3           | 1             | Paul Maina         | Brian Otieno
  Lakeside Clinic   | Lakeside Health   | South B    | 2           | 2             | Dr Akinyi Odhiambo |
  Mwangaza School   | Mwangaza Trust    | Kasarani   | 2           | 1             | Sister Agnes       |
  Tumaini Offices   | Tumaini Holdings  | Upper Hill | 0           | 2             |                    |
`);

interface Start extends Pick<Worker, 'name' | 'type' | 'monthly_gross'> {
  /** Where the worker is deployed. */
  site?: string;
  status?: Worker['status'];
}

const WORKERS: Start[] = [
  { name: 'Peter Wafula', type: 'security', monthly_gross: 24000, site: 'Baobab Mall' },
  { name: 'James Kariuki', type: 'security', monthly_gross: 24000, site: 'Baobab Mall' },
  { name: 'Moses Kiptoo', type: 'security', monthly_gross: 26000, site: 'Baobab Mall' },
  { name: 'Daniel Musyoka', type: 'security', monthly_gross: 24000, site: 'Baobab Mall' },
  { name: 'Mary Atieno', type: 'cleaning', monthly_gross: 17000, site: 'Baobab Mall' },
  { name: 'Jane Wambui', type: 'cleaning', monthly_gross: 17000, site: 'Baobab Mall' },
  { name: 'Joseph Lokwang', type: 'security', monthly_gross: 24000, site: 'Kijani Apartments' },
  { name: 'Patrick Omondi', type: 'security', monthly_gross: 24000, site: 'Kijani Apartments' },
  { name: 'Simon Ekai', type: 'security', monthly_gross: 25000, site: 'Kijani Apartments' },
  { name: 'Grace Nduta', type: 'cleaning', monthly_gross: 17500, site: 'Kijani Apartments' },
  { name: 'Stephen Barasa', type: 'security', monthly_gross: 38000, site: 'Lakeside Clinic' },
  { name: 'Charles Mwendwa', type: 'security', monthly_gross: 24000, site: 'Lakeside Clinic' },
  { name: 'Lucy Chebet', type: 'cleaning', monthly_gross: 18000, site: 'Lakeside Clinic' },
  { name: 'Rose Adhiambo', type: 'cleaning', monthly_gross: 17000, site: 'Lakeside Clinic' },
  { name: 'Elijah Koech', type: 'security', monthly_gross: 24000, site: 'Mwangaza School' },
  { name: 'Ann Muthoni', type: 'cleaning', monthly_gross: 17000, site: 'Mwangaza School' },
  { name: 'Beatrice Wanza', type: 'cleaning', monthly_gross: 17000, site: 'Tumaini Offices' },
  { name: 'Halima Abdi', type: 'cleaning', monthly_gross: 17000, site: 'Tumaini Offices' },
  { name: 'John Simiyu', type: 'security', monthly_gross: 24000 },
  { name: 'David Kimani', type: 'security', monthly_gross: 23000, status: 'relief' },
  { name: 'Faith Moraa', type: 'cleaning', monthly_gross: 16500, status: 'relief' },
  { name: 'Samuel Gitau', type: 'security', monthly_gross: 24000, status: 'suspended' },
];

/** Invoices that are not paid in full: the school is behind, the clinic pays in parts. */
const PAID: Record<number, number> = { 4: 0.5, 8: 0.6, 9: 0, 11: 0.5, 12: 0, 13: 0, 14: 0, 15: 0 };

/** Somebody misses a day now and then, never all at once. */
const statusOn = (worker: number, daysAgo: number): Mark => {
  const turn = (worker * 7 + daysAgo * 5) % 41;
  return turn === 3 ? 'absent' : turn === 11 ? 'late' : turn === 19 ? 'half_day' : 'present';
};

export function tell(records: Records) {
  const { sites, workers, deployments, workerOf, markDay } = records;
  const { bills, bill, invoiceOf, draft, confirm } = records;
  const months = [-3, -2, -1].map(steps => startOf('month', steps));
  const [start = day()] = months;

  SITES.forEach((site, i) => {
    sites.push({
      contact_person: '',
      supervisor_name: '',
      ...site,
      id: i + 1,
      client_phone: `0722 410 20${i}`,
      client_email:
        i % 2 ? '' : `accounts@${site.client_name.split(' ')[0]?.toLowerCase()}.example`,
      address: `${site.address}, Nairobi`,
      guard_rate: i === 1 ? 38000 : 40000,
      cleaner_rate: i === 1 ? 28000 : 30000,
      billing_cycle: i === 3 ? 'mid_month' : 'calendar',
      billing_day: i === 3 ? 15 : 1,
      notes: '',
    });
  });
  WORKERS.forEach(({ site, ...worker }, i) => {
    const id = i + 1;
    workers.push({
      status: 'active',
      ...worker,
      id,
      phone: id === 21 ? '' : `0711 300 1${String(id).padStart(2, '0')}`,
      id_number: String(27410000 + id * 7321),
      nssf_number: `20${String(id * 40127).padStart(7, '0')}`,
      shif_number: `CR${String(id * 90173).padStart(8, '0')}`,
      kra_pin: `A0${String(id * 113399).padStart(8, '0')}K`,
      mpesa_phone: `0711 300 1${String(id).padStart(2, '0')}`,
      bank_name: '',
      bank_account: '',
      date_joined: addDays(start, -id * 11),
      notes: '',
    });
    if (site)
      deployments.push({
        id: deployments.length + 1,
        worker_id: id,
        site_id: byName(sites, site).id,
        shift: worker.type === 'cleaning' ? 'day' : id % 2 ? 'night' : 'full',
        start_date: start,
      });
  });
  for (const one of deployments)
    if (workerOf(one).name === 'Charles Mwendwa') one.replaces = byName(workers, 'Samuel Gitau').id;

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
