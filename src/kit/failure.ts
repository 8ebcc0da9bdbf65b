import { Refusal } from '../api/call';
import { NoAnswer } from '../api/client';
import { TimedOut } from '../api/within';

export { within } from '../api/within';

/** True when nobody knows whether the server got it. */
export const isLost = (error: unknown) =>
  error instanceof TimedOut || error instanceof NoAnswer || isOffline(error);

/** A browser's error for "no network"; calls throw the same on a phone. */
const isOffline = (error: unknown) => error instanceof TypeError;

/** A failure in words for the person who holds the phone. */
export function failureText(error: unknown, refused = 'That did not work'): string {
  if (isOffline(error)) return 'No connection to the server. Check the network and try again.';
  if (error instanceof TimedOut) return 'The server is taking too long. Try again.';
  if (error instanceof Refusal) return error.message || refused;
  return (error instanceof Error && error.message) || refused;
}
