import { AppState } from 'react-native';
import { session } from '../../api/client';
import { recognise } from '../../api/device';
import { K_SESSION, writeKey } from '../../api/keyStore';
import { isWeb } from '../../api/settings';
import type { Me } from '../../api/signIn';
import { offerTyped, typedSoFar } from '../../kit/drafts/left';
import { kept } from '../../kit/useLoad';
import { doubtsSoFar, restoreDoubts, savesDone } from '../../kit/writes';
import { store, tabStore } from './store';

/**
 * Phones close an app that lies in a pocket. Where there is no network it opens again for the same person,
 * with the lists that recording needs.
 */
const PLACE = 'pelivox_left_open';
/**
 * What they had typed and not sent. It is here only while the app is out of sight: later it would be old. In a
 * browser it outlives a reload, which is what people try when no answer comes.
 */
const TYPED = 'pelivox_typed';
export const BEGUN = 'pelivox_begun';

function write(place: string, what: unknown, to = store) {
  try {
    to[place] = JSON.stringify(what);
  } catch {
    // A full phone: then it opens with a network, and empty forms.
  }
}

/** An iPhone keeps the session of a deleted app, but none of its records. Put in again, it begins at the sign-in. */
export async function forgetDeleted() {
  if (!Object.keys(store).length) await writeKey(K_SESSION);
  write(BEGUN, true);
}

/** Two businesses may both know somebody by this id, and a browser opens one after the other. */
const nameOf = ({ user_id }: Me) => `${session.tenant} ${user_id}`;

/** Writes down who works here, and with what. */
export function leaveOpen(me: Me) {
  const keepTyped = () => write(TYPED, [nameOf(me), typedSoFar(), doubtsSoFar()], tabStore);
  keepTyped();
  // What is on its way may arrive meanwhile.
  savesDone().then(() => AppState.currentState === 'active' || keepTyped());
  if (isWeb) return;
  // Not the parts of the app that are kept there, too.
  const loads = [...kept].filter(([of]) => !of.startsWith('["code/'));
  write(PLACE, { me, loads });
}

export const forgetTyped = () => delete tabStore[TYPED];

/** Gives somebody back what they had typed when the phone closed the app. */
export function takeUpTyped(me: Me) {
  const [by, typed, doubts] = JSON.parse(tabStore[TYPED] ?? '[]');
  forgetTyped();
  // Android may have made only the window anew: then it is all still in memory.
  if (!typed || by !== nameOf(me) || typedSoFar() !== '[]') return;
  offerTyped(typed);
  restoreDoubts(doubts);
}

export function forgetLeftOpen() {
  forgetTyped();
  delete store[PLACE];
}
export const isLeftOpen = () => Boolean(session.sessionId && store[PLACE]);

/** Who worked here when the app was closed, unless they have signed out since. */
export function reopen(): Me | undefined {
  if (!isLeftOpen()) return undefined;
  const { me, loads } = JSON.parse(store[PLACE] ?? '') as { me: Me; loads: [string, unknown][] };
  for (const [of, data] of loads) kept.set(of, data);
  recognise(me);
  return me;
}
