/** Every browser has this by itself, also on a page without https. */
export const getRandomBytes = (count: number) => crypto.getRandomValues(new Uint8Array(count));
