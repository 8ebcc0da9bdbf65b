import { addDays, spanFrom } from '../../src/kit/format';
import { byName, day, table } from '../practice';
import { MONTHS, type Records, type Work } from './records';

/** What part of each client's fee came in for each of the last six months, this one last. */
const PAID: Record<string, number[]> = {
  'Savanna Foods Ltd': [1, 1, 1, 1, 1, 1],
  'Highland Tea Growers': [1, 1, 1, 1, 1, 0.5],
  'Mwangaza Schools': [1, 1, 1, 0.4, 0, 0],
  'Pwani Logistics': [1, 1, 1, 1, 0, 0],
  'Baraka Hardware': [1, 1, 1, 1, 1, 0],
};

const WORK = table<Pick<Work, 'category' | 'description' | 'hours'> & { client: string }>()(`
  client               | category | description                                    | hours
  Savanna Foods Ltd    | advisory | Supplier contract, advice on delivery terms    |   1.5
  Baraka Hardware      | meeting  | Dispute with the landlord, meeting at the shop |   4.5
  Highland Tea Growers | drafting | Lease for the new buying centre                |     2
  Baraka Hardware      | drafting | Letter to the landlord                         |  2.75
  Mwangaza Schools     | call     | Call about staff contracts                     |  0.25
  Pwani Logistics      | court    | Mention at Milimani                            |  1.25
  Savanna Foods Ltd    | research | Labelling rules for exports                    |  0.75
  Pwani Logistics      | travel   | To Mombasa and back                            |     3
  Highland Tea Growers | meeting  | Board meeting                                  |   1.5
  Mwangaza Schools     | admin    | Filing of annual returns                       |   0.5
`);

/** The work of two months, and half a year of invoices and payments. */
export function writeHistory({ clients, month, log, bill, pay }: Records) {
  // Work since the beginning of last month. Nobody works on Sundays.
  const today = day();
  const first = `${month(1)}-01`;
  for (let date = first, i = 0; date <= today; date = addDays(date, 1)) {
    if (spanFrom(date, 'week', 1) === addDays(date, 1) && date !== today) continue;
    // Today always has the same four entries; the other days have one each.
    const entries = date === today ? WORK.slice(0, 4) : [WORK[i++ % WORK.length]];
    for (const [n, entry] of entries.entries()) {
      if (!entry) continue;
      const { client, ...done } = entry;
      const client_id = byName(clients, client).id;
      log({ client_id, ...done, user_id: ((i + n) % 4) + 1, date });
    }
  }
  MONTHS.forEach((ago, n) => {
    clients.forEach(({ id: client_id, name, retainer_amount }, i) => {
      // The last two have no invoice for this month yet.
      if (ago || i < 3) bill(client_id, month(ago), `${month(ago)}-01`);
      const amount = retainer_amount * (PAID[name]?.[n] ?? 0);
      const method = i % 2 ? 'bank_transfer' : 'mpesa';
      const reference = i % 2 ? '' : `TA${ago}K7X${i}P2`;
      const date = ago ? addDays(`${month(ago)}-04`, i) : today;
      if (amount) pay({ client_id, amount, method, reference }, date);
    });
  });
}
