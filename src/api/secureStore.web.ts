/** A browser has none. */
export const secureStore = undefined;
