import { secureStore } from './secureStore';
import { isWeb } from './settings';

export const K_DB = 'pelivox_db';
export const K_PLACE = 'pelivox_place';
export const K_SESSION = 'pelivox_session_id';
export const K_GUEST_APP = 'pelivox_guest_app';
export const K_BY_PIN = 'pelivox_by_pin';
export const K_BY_PHONE = 'pelivox_by_phone';
export const K_OWED = 'pelivox_owed_logout';
/** The kind of business that somebody was in last; each person has a place of their own. */
export const K_KIND = 'pelivox_kind';
/** Whose picture is being taken or chosen. */
export const K_PICTURE_OF = 'pelivox_picture_of';
const K_COMMUNITY_TOKEN = 'pelivox_community_token';
/** The community code of a business, or of whoever uses the community without signing in. */
export const communityKey = (business = '') => `${K_COMMUNITY_TOKEN}.${business}`;

/** A browser has no secure store: its cookies hold the session, and only these harmless keys stay. */
const KEPT_BY_BROWSER = [K_PLACE, K_GUEST_APP, K_BY_PIN, K_BY_PHONE, K_OWED];

let writes = Promise.resolve();

/** Where a browser keeps a key, if it may. The community code lasts as long as the tab. */
const browserStore = (key: string) =>
  KEPT_BY_BROWSER.includes(key) || key.startsWith(K_KIND)
    ? localStorage
    : key.startsWith(K_COMMUNITY_TOKEN)
      ? sessionStorage
      : undefined;

/** The stored text, or none. A phone whose store fails simply forgets. */
export async function readKey(key: string): Promise<string | undefined> {
  await writes;
  try {
    const text = isWeb ? browserStore(key)?.getItem(key) : await secureStore.getItemAsync(key);
    return text || undefined;
  } catch {
    return undefined;
  }
}

/** Stores a text, or forgets the key when there is none. One after the other: the last word stands. */
export function writeKey(key: string, value?: string): Promise<void> {
  writes = writes.then(() => write(key, value));
  return writes;
}

async function write(key: string, value?: string) {
  try {
    if (isWeb) {
      if (value) browserStore(key)?.setItem(key, value);
      else browserStore(key)?.removeItem(key);
    } else if (value) await secureStore.setItemAsync(key, value);
    else await secureStore.deleteItemAsync(key);
  } catch {
    // Nothing to do: the next start asks for a sign-in.
  }
}
