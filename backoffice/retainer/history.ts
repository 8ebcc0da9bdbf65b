import { addDays, spanFrom } from '../../src/kit/format';
import { nextId } from '../practice';
import { MONTHS, type Records } from './records';

/** What part of each client's fee came in for each of the last six months, this one last. */
const PAID: Record<string, number[]> = {
  'Savanna Foods Ltd': [1, 1, 1, 1, 1, 1],
  'Highland Tea Growers': [1, 1, 1, 1, 1, 0.5],
  'Mwangaza Schools': [1, 1, 1, 0.4, 0, 0],
  'Pwani Logistics': [1, 1, 1, 1, 0, 0],
  'Baraka Hardware': [1, 1, 1, 1, 1, 0],
};

const [FOODS, TEA, SCHOOLS, LOGISTICS, HARDWARE] = [1, 2, 3, 4, 5];
const WORK = [
  {
    client: FOODS,
    category: 'advisory',
    description: 'Supplier contract, advice on delivery terms',
    hours: 1.5,
  },
  {
    client: HARDWARE,
    category: 'meeting',
    description: 'Dispute with the landlord, meeting at the shop',
    hours: 4.5,
  },
  { client: TEA, category: 'drafting', description: 'Lease for the new buying centre', hours: 2 },
  { client: HARDWARE, category: 'drafting', description: 'Letter to the landlord', hours: 2.75 },
  { client: SCHOOLS, category: 'call', description: 'Call about staff contracts', hours: 0.25 },
  { client: LOGISTICS, category: 'court', description: 'Mention at Milimani', hours: 1.25 },
  { client: FOODS, category: 'research', description: 'Labelling rules for exports', hours: 0.75 },
  { client: LOGISTICS, category: 'travel', description: 'To Mombasa and back', hours: 3 },
  { client: TEA, category: 'meeting', description: 'Board meeting', hours: 1.5 },
  { client: SCHOOLS, category: 'admin', description: 'Filing of annual returns', hours: 0.5 },
];

/** The work of two months, and half a year of invoices and payments. */
export function writeHistory({ work, clients, month, today, bill, pay }: Records) {
  // Work since the beginning of last month. Nobody works on Sundays.
  const first = `${month(1)}-01`;
  for (let day = first, i = 0; day <= today(); day = addDays(day, 1)) {
    if (spanFrom(day, 'week', 1) === addDays(day, 1) && day !== today()) continue;
    // Today always has the same four entries; the other days have one each.
    const entries = day === today() ? WORK.slice(0, 4) : [WORK[i++ % WORK.length]];
    for (const [n, entry] of entries.entries()) {
      if (!entry) continue;
      const { client: client_id, ...done } = entry;
      work.push({ id: nextId(work), client_id, ...done, user_id: ((i + n) % 4) + 1, date: day });
    }
  }
  MONTHS.forEach((ago, n) => {
    clients.forEach(({ id: client_id, name, retainer_amount }, i) => {
      // The last two have no invoice for this month yet.
      if (ago || i < 3) bill(client_id, month(ago));
      const amount = retainer_amount * (PAID[name]?.[n] ?? 0);
      const method = i % 2 ? 'bank_transfer' : 'mpesa';
      const reference = i % 2 ? '' : `TA${ago}K7X${i}P2`;
      const date = ago ? addDays(`${month(ago)}-04`, i) : today();
      if (amount) pay({ client_id, amount, method, reference }, date);
    });
  });
}
