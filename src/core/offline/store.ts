import Storage from 'expo-sqlite/kv-store';

/** What can't be read is left out, so that it never keeps the rest from being sent. */
function readable<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch {
    return undefined;
  }
}

/** What a phone keeps when it closes the app: read once, and written through. */
function openStore(): Record<string, string> {
  const kept: Record<string, string> = {};
  for (const place of readable(() => Storage.getAllKeysSync()) ?? [])
    kept[place] = readable(() => Storage.getItemSync(place)) ?? '';
  return new Proxy(kept, {
    set(_, place: string, text: string) {
      Storage.setItemSync(place, text);
      kept[place] = text;
      return true;
    },
    deleteProperty(_, place: string) {
      try {
        Storage.removeItemSync(place);
      } catch {
        // On a full phone it may come back with the next start. The server knows it by its reference.
      }
      return delete kept[place];
    },
  });
}

/** Reads and writes like any record, one text for each place. Writing throws when the phone is full. */
export const store = openStore();
/** A browser has another one for each tab. */
export const tabStore = store;
