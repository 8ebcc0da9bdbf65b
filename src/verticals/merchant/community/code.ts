import { useEffect, useSyncExternalStore } from 'react';
import { communityKey, readKey, writeKey } from '../../../api/keyStore';
import { makeListeners } from '../../../kit/listeners';
import { business, codes, onCodeRefused } from './client';

/** Where the community code stays between two runs of the app. A browser keeps it while the tab is open. */

const { listen, tellAll } = makeListeners();

function hold(code: string, owner: string) {
  codes.set(owner, code);
  tellAll();
}

/** Keeps the community code of a business, or forgets it. */
export function keepCode(code = '', owner = business()) {
  hold(code, owner);
  writeKey(communityKey(owner), code);
}

onCodeRefused(owner => keepCode('', owner));

async function lookUp() {
  const owner = business();
  if (codes.has(owner)) return;
  const stored = await readKey(communityKey(owner));
  if (!codes.has(owner)) hold(stored ?? '', owner);
}

/** The community code of the signed-in business: empty for none, missing until the phone has looked. */
export function useCode() {
  useEffect(() => {
    lookUp();
  }, []);
  return useSyncExternalStore(listen, () => codes.get(business()));
}
