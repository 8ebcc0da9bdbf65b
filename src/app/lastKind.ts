import { session } from '../api/client';
import { K_KIND, readKey, writeKey } from '../api/keyStore';
import type { Me } from '../api/signIn';

/** It stands open for everybody in the shop, and asks each for a PIN. */
export const TILL = 'pelivox_daily_takings';

const placeOf = (me?: Me) => [K_KIND, session.tenant, me?.user_id].join('.');

/** The kind of business that this person was in last on this device. */
export const lastKind = (me?: Me) => readKey(placeOf(me));

/** The till keeps its device: whoever loads the page afresh, or opens another tab, begins at its PIN. */
export async function keepKind(module: string, me?: Me) {
  if ((await lastKind(me)) !== TILL) writeKey(placeOf(me), module);
}

/** Whoever has just signed in has shown who they are, and needs no PIN to reach the other kinds. */
export async function leaveTill(me: Me) {
  if ((await lastKind(me)) === TILL) await writeKey(placeOf(me));
}
