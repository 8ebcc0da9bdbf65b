import { NoAnswer } from '../api/client';
import { TimedOut } from '../api/within';

export { within } from '../api/within';

/** An answer that the app could not read. Its words are for developers. */
const isSlip = (error: unknown): boolean => error instanceof TypeError;

/** True when nobody knows whether the server got it. */
export const isLost = (error: unknown) =>
  error instanceof TimedOut || error instanceof NoAnswer || isSlip(error);

/** A failure in words for the person who holds the phone. */
export function failureText(error: unknown, refused = 'That did not work'): string {
  return (error instanceof Error && !isSlip(error) && error.message) || refused;
}
