import { Refusal } from '../api/call';
import { NoAnswer } from '../api/client';

/** The server took too long. */
export class TimedOut extends Error {}

/** Gives up on a call after some seconds. */
export async function within<T>(
  seconds: number,
  run: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const control = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new TimedOut());
      control.abort();
    }, seconds * 1000);
  });
  try {
    return await Promise.race([run(control.signal), late]);
  } finally {
    clearTimeout(timer);
  }
}

/** True when nobody knows whether the server got it. */
export const isLost = (error: unknown) =>
  error instanceof TimedOut || error instanceof NoAnswer || isOffline(error);

/** Every platform throws its own words for "no network"; all of them throw a TypeError. */
export const isOffline = (error: unknown) => error instanceof TypeError;

/** A failure in words for the person who holds the phone. */
export function failureText(error: unknown, refused = 'That did not work'): string {
  if (isOffline(error)) return 'No connection to the server. Check the network and try again.';
  if (error instanceof TimedOut) return 'The server is taking too long. Try again.';
  if (error instanceof Refusal) return error.message || refused;
  return (error instanceof Error && error.message) || refused;
}
