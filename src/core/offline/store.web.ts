/** A browser's store reads like any record. Where it is forbidden, entries live as long as the page. */
function openStore(open: () => Storage): Record<string, string> {
  try {
    return open();
  } catch {
    return {};
  }
}

export const store = openStore(() => localStorage);
/** Outlives a reload, and not its tab. */
export const tabStore = openStore(() => sessionStorage);
