import { useEffect } from 'react';

/** A browser can keep the screen on, but not make it brighter. */
export function useBrightScreen() {
  useEffect(() => {
    const lock = navigator.wakeLock?.request('screen').catch(() => undefined);
    return () => {
      lock?.then(held => held?.release());
    };
  }, []);
}
