import Storage from 'expo-sqlite/kv-store';

/** What a phone keeps when it closes the app: read once, and written through. */
function openStore(): Record<string, string> {
  const kept: Record<string, string> = {};
  try {
    for (const place of Storage.getAllKeysSync()) kept[place] = Storage.getItemSync(place) ?? '';
  } catch {
    // A broken store takes nothing new either, and `keep` says so.
  }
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
