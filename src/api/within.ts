/** The server took too long. */
export class TimedOut extends Error {
  constructor() {
    super('The server is taking too long. Try again.');
  }
}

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
