import { useEffect, useState } from 'react';

/** A typed text once the person pauses, so that a search asks the server once and not at every key. */
export function usePause<T>(value: T, ms = 400): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), ms);
    return () => clearTimeout(timer);
  }, [value, ms]);
  return settled;
}
