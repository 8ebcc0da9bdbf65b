/** Those who want to know when something happens. What `listen` gives back ends it, as an effect wants it. */
export function makeListeners() {
  const listeners = new Set<() => void>();
  return {
    listen: (tell: () => void) => {
      listeners.add(tell);
      return () => void listeners.delete(tell);
    },
    tellAll: () => {
      for (const tell of listeners) tell();
    },
  };
}
