import { session } from '../../api/client';
import { money, sum } from '../../kit/format';
import { keep, type Queued, refusedAs } from './queue';
import { store } from './store';
import { WASH } from './washBatch';

/** Versions of the app before this one kept whole lists, and a browser may still hold some of them. */
const WASHES = 'pelivox_offline_queue';
const REFUSED_WASHES = 'pelivox_rejected';
const SALES = 'pelivox_unsaved_sales';

type OldWash = Pick<Queued, 'client_uuid' | 'queued_at' | 'reason' | 'reject_code'> & {
  business?: string;
  plate: string;
  service_id: number;
};

interface OldSale {
  sale: { client_ref: string; lines: { quantity: number; unit_price: number }[] };
  refusal?: string;
  business?: string;
}

/** Gives everything that waits in those lists a place of its own. The references stay, so it counts once. */
export function takeOver() {
  const entries = [
    ...read<OldWash>(WASHES).map(wash => fromWash(wash)),
    ...read<OldWash>(REFUSED_WASHES).map(wash => fromWash(wash, refusedAs(wash.client_uuid))),
    ...read<OldSale>(SALES).flatMap(fromSale),
  ];
  if (entries.every(keep)) for (const list of [WASHES, REFUSED_WASHES, SALES]) delete store[list];
}

function read<T>(list: string): T[] {
  try {
    return JSON.parse(store[list] ?? '[]');
  } catch {
    return [];
  }
}

function fromWash(wash: OldWash, client_uuid = wash.client_uuid): Queued {
  const { queued_at, business = session.tenant ?? '', reason, reject_code, ...params } = wash;
  return {
    client_uuid,
    queued_at,
    business,
    reason,
    reject_code,
    path: WASH,
    title: `${wash.plate} · service ${wash.service_id}`,
    params,
    field: 'client_uuid',
  };
}

/** Without a business it was only tried out. */
function fromSale({ sale, refusal, business }: OldSale): Queued | [] {
  if (!business) return [];
  const { client_ref, lines } = sale;
  const begun = Number(/\d{13}/.exec(client_ref) ?? Date.now());
  return {
    client_uuid: client_ref,
    queued_at: new Date(begun).toISOString(),
    business,
    reason: refusal,
    path: '/merchant/sale',
    title: money(sum(lines, line => line.quantity * line.unit_price)),
    params: sale,
    field: 'client_ref',
    screen: 'sell',
  };
}
