import { session } from './client';
import { tenantCookie } from './device';
import { isWeb } from './settings';
import type { Me } from './signInCalls';

/**
 * The tabs of a browser share one session. When somebody else signs in to the same business, every tab
 * opens afresh as theirs: work in the old one would be written down under the new name. When somebody
 * logs out, they have left every tab.
 */
const person = () => `pelivox_person_${session.tenant}`;
const LEFT = 'pelivox_left';

function tell(key: string, value: unknown) {
  try {
    if (isWeb) localStorage.setItem(key, String(value));
  } catch {
    // A full store: the other tabs find out at their next call.
  }
}

export const tellOtherTabs = (userId: Me['user_id']) => tell(person(), userId);
export const leaveOtherTabs = () => tell(LEFT, Date.now());

let left = () => {};

/** Says what to do when another tab has logged out. */
export function onLeftElsewhere(then: () => void) {
  left = then;
}

if (isWeb) {
  window.addEventListener('storage', ({ key, oldValue, newValue }) => {
    if (key === LEFT) left();
    else if (key === person() && oldValue && newValue) window.location.reload();
  });

  // The browser's "back" can bring up an old page as it was left, with all that the last person saw.
  const whoIsThere = () =>
    [tenantCookie(), localStorage.getItem(LEFT), localStorage.getItem(person())].join();
  const { style } = document.documentElement;
  let before = '';
  window.addEventListener('pagehide', () => {
    before = whoIsThere();
    style.visibility = 'hidden';
  });
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted && whoIsThere() !== before) window.location.reload();
    else style.visibility = '';
  });
}
