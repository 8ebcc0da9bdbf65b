import { session } from '../../api/client';
import { recognise } from '../../api/device';
import { isWeb } from '../../api/settings';
import type { Me } from '../../api/signIn';
import { kept } from '../../kit/useLoad';
import { store } from './store';

/**
 * Phones close an app that lies in a pocket. Where there is no network it opens again for the same person,
 * with the lists that recording needs.
 */
const PLACE = 'pelivox_left_open';

/** Writes down who works here, and with what. */
export function leaveOpen(me: Me) {
  if (isWeb) return;
  // Not the parts of the app that are kept there, too.
  const loads = [...kept].filter(([of]) => !of.startsWith('["code/'));
  try {
    store[PLACE] = JSON.stringify({ me, loads });
  } catch {
    // A full phone: then it opens with a network.
  }
}

export const forgetLeftOpen = () => delete store[PLACE];
export const isLeftOpen = () => Boolean(session.sessionId && store[PLACE]);

/** Who worked here when the app was closed, unless they have signed out since. */
export function reopen(): Me | undefined {
  if (!isLeftOpen()) return undefined;
  const { me, loads } = JSON.parse(store[PLACE] ?? '') as { me: Me; loads: [string, unknown][] };
  for (const [of, data] of loads) kept.set(of, data);
  recognise(me);
  return me;
}
