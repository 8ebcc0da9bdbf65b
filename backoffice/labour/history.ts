/*
 * Builds the sites, workers, deployments and daily marks that the labour records start from. Two
 * text tables are joined by site name, ids come from row positions, and the deployments then drive
 * a loop that writes one mark per person and day. Each call makes new arrays and row objects, so
 * later edits do not reach the tables.
 */
import { addDays } from '../../src/kit/format';
import type { Mark } from '../../src/verticals/labour/attendance/calls';
import type { Site, Worker } from '../../src/verticals/labour/people/calls';
import { byName, day, startOf, table } from '../practice';
import type { Attendance, Begun, Deployment } from './records';

/** Three months of work for five clients, up to this morning. */

const SITES = table<Site>()(`
  name              | client_name       | address             | guard_count | cleaner_count | contact_person     | supervisor_name
  Baobab Mall       | Baobab Properties | Ngong Road, Nairobi | 4           | 2             | Esther Njeri       | Brian Otieno
  Kijani Apartments | Kijani Homes      | Kileleshwa, Nairobi | 3           | 1             | Paul Maina         | Brian Otieno
  Lakeside Clinic   | Lakeside Health   | South B, Nairobi    | 2           | 2             | Dr Akinyi Odhiambo |
  Mwangaza School   | Mwangaza Trust    | Kasarani, Nairobi   | 2           | 1             | Sister Agnes       |
  Tumaini Offices   | Tumaini Holdings  | Upper Hill, Nairobi | 0           | 2             |                    |
`);

/**
 * Row order matters: row 1 becomes worker 1, and the id also feeds the pattern of absences. A row
 * put in the middle shifts those after it. The current_site must match a name in the sites table,
 * and a blank one means no deployment.
 */
const WORKERS = table<Worker>()(`
  name            | type     | monthly_gross | status    | current_site
  Peter Wafula    | security | 24000         | active    | Baobab Mall
  James Kariuki   | security | 24000         | active    | Baobab Mall
  Moses Kiptoo    | security | 26000         | active    | Baobab Mall
  Daniel Musyoka  | security | 24000         | active    | Baobab Mall
  Mary Atieno     | cleaning | 17000         | active    | Baobab Mall
  Jane Wambui     | cleaning | 17000         | active    | Baobab Mall
  Joseph Lokwang  | security | 24000         | active    | Kijani Apartments
  Patrick Omondi  | security | 24000         | active    | Kijani Apartments
  Simon Ekai      | security | 25000         | active    | Kijani Apartments
  Grace Nduta     | cleaning | 17500         | active    | Kijani Apartments
  Stephen Barasa  | security | 38000         | active    | Lakeside Clinic
  Charles Mwendwa | security | 24000         | active    | Lakeside Clinic
  Lucy Chebet     | cleaning | 18000         | active    | Lakeside Clinic
  Rose Adhiambo   | cleaning | 17000         | active    | Lakeside Clinic
  Elijah Koech    | security | 24000         | active    | Mwangaza School
  Ann Muthoni     | cleaning | 17000         | active    | Mwangaza School
  Beatrice Wanza  | cleaning | 17000         | active    | Tumaini Offices
  Halima Abdi     | cleaning | 17000         | active    | Tumaini Offices
  John Simiyu     | security | 24000         | active    |
  David Kimani    | security | 23000         | relief    |
  Faith Moraa     | cleaning | 16500         | relief    |
  Samuel Gitau    | security | 24000         | suspended |
`);

/** Somebody misses a day now and then. */
const STATUS: Record<number, Mark> = { 3: 'absent', 11: 'late', 19: 'half_day' };

export function begin(): Begun {
  // One date serves as joining date, start of the deployments and first day of marks, so nobody is
  // marked before they joined.
  const start = startOf('month', -3);
  // The rates are per person for a full month: a guard who works all of it is billed at 40000.
  const sites: Site[] = SITES.map((site, i) => ({
    ...site,
    id: i + 1,
    client_phone: `0722 410 20${i}`,
    client_email: '',
    guard_rate: 40000,
    cleaner_rate: 30000,
    billing_cycle: 'calendar',
    billing_day: 1,
    notes: '',
  }));
  // The current_site is taken off here because it follows from the open deployment; a copy on the
  // worker would go stale at the next move.
  const workers: Worker[] = WORKERS.map(({ current_site, ...worker }, i) => ({
    ...worker,
    id: i + 1,
    phone: `0711 300 ${101 + i}`,
    id_number: String(27410001 + i * 7321),
    nssf_number: String(200040127 + i * 40127),
    shif_number: `CR${20090173 + i * 90173}`,
    kra_pin: `A0${10113399 + i * 113399}K`,
    mpesa_phone: `0711 300 ${101 + i}`,
    bank_name: '',
    bank_account: '',
    date_joined: start,
    notes: '',
  }));
  // Rows without a site give an empty list, which flatMap drops: 22 workers make 18 deployments.
  // The index 11 is the twelfth row, the one person who stands in for another.
  const deployments: Deployment[] = WORKERS.flatMap(({ type, current_site }, i) =>
    current_site
      ? {
          id: i + 1,
          worker_id: i + 1,
          site_id: byName(sites, current_site).id,
          shift: type === 'cleaning' ? 'day' : 'night',
          start_date: start,
          replaces: i === 11 ? 'Samuel Gitau' : undefined,
        }
      : [],
  );
  const marks: Attendance[] = [];
  // Dates compare as text, and turn counts the days since the start. Worker 2 on turn 1 gives (14
  // + 5) % 41 = 19, a half day; worker 1 on turn 0 gives 7, which is not in the table, so present.
  // As 41 is prime, a worker meets each of the three exceptions once in any 41 full days.
  for (let date = start, turn = 0; date <= day(); date = addDays(date, 1), turn++)
    // This morning two sites have sent their list.
    for (const { worker_id, site_id } of deployments)
      if (date < day() || site_id === 1 || site_id === 3)
        marks.push({
          worker_id,
          site_id,
          date,
          status: STATUS[(worker_id * 7 + turn * 5) % 41] ?? 'present',
        });
  return { sites, workers, deployments, marks };
}
