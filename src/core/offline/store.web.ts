/** A browser's store reads like any record. Where it is forbidden, entries live as long as the page. */
function openStore(): Record<string, string> {
  try {
    return localStorage;
  } catch {
    return {};
  }
}

export const store = openStore();
