/**
 * Counts as offline only when the browser reports exactly false; atOnline returns its own
 * unsubscribe.
 */
export const isOnline = () => navigator.onLine !== false;

export function atOnline(tell: () => void) {
  window.addEventListener('online', tell);
  return () => window.removeEventListener('online', tell);
}
