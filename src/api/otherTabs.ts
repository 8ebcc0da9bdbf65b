import { session } from './client';
import { isWeb } from './settings';
import type { Me } from './signInCalls';

/**
 * The tabs of a browser share one session. When somebody else signs in to the same business, every tab
 * opens afresh as theirs: work in the old one would be written down under the new name.
 */
const key = () => `pelivox_person_${session.tenant}`;

export function tellOtherTabs(userId: Me['user_id']) {
  try {
    if (isWeb) localStorage.setItem(key(), String(userId));
  } catch {
    // A full store: the other tabs find out at their next start.
  }
}

export function followOtherTabs() {
  if (!isWeb) return;
  window.addEventListener('storage', event => {
    const { oldValue, newValue } = event;
    if (event.key === key() && oldValue && newValue) window.location.reload();
  });
}
