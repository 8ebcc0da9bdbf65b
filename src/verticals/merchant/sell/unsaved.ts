import { useSyncExternalStore } from 'react';
import { session } from '../../../api/client';
import { isWeb } from '../../../api/settings';
import type { Sale } from '../calls';

/**
 * Sales that are paid and not known to be saved. Each waits here for the server's yes, so that none
 * is lost to a cut network, another screen, a reload or a new sign-in.
 */
export interface Unsaved {
  sale: Sale;
  /** Why the server turned it down. Without it nobody knows whether it arrived. */
  refusal?: string;
  business?: string;
}

const STORE = 'pelivox_unsaved_sales';
const listeners = new Set<() => void>();

/** Phones have no such store: there the sales live as long as the app. */
function stored(): readonly Unsaved[] {
  try {
    return JSON.parse(localStorage.getItem(STORE) ?? '[]');
  } catch {
    return [];
  }
}

let all = stored();

function write(next: readonly Unsaved[]) {
  all = next;
  try {
    localStorage.setItem(STORE, JSON.stringify(next));
  } catch {}
  for (const tell of listeners) tell();
}

// Another tab of the shop has its own sales on the way.
if (isWeb)
  window.addEventListener('storage', ({ key }) => {
    if (key !== STORE) return;
    all = stored();
    for (const tell of listeners) tell();
  });

const others = ({ client_ref }: Sale) => all.filter(({ sale }) => sale.client_ref !== client_ref);

export const keep = (sale: Sale, refusal?: string) =>
  write([...others(sale), { sale, refusal, business: session.tenant }]);

export const forget = (sale: Sale) => write(others(sale));

/** False while another screen is open, which does not show them. */
export const areSeen = () => listeners.size > 0;

/** Those of the business that is signed in, oldest first. */
export const useUnsaved = () =>
  useSyncExternalStore(
    tell => {
      listeners.add(tell);
      return () => listeners.delete(tell);
    },
    () => all,
  ).filter(({ business }) => business === session.tenant);
