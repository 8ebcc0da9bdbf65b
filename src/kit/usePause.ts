import { useEffect, useState } from 'react';

const PAUSE_MS = 400;

/** A typed text once the person pauses, so that a search asks the server once and not at every key. */
export function usePause<T>(value: T): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [value]);
  return settled;
}
