import {
  getBrightnessAsync,
  restoreSystemBrightnessAsync,
  setBrightnessAsync,
} from 'expo-brightness';
import { useKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

/** A scanner reads a bright screen best. The phone gets its own brightness back afterwards. */
export function useBrightScreen() {
  useKeepAwake(undefined, { suppressDeactivateWarnings: true });
  useEffect(() => {
    let open = true;
    let before: number | undefined;
    const ignore = () => {};
    getBrightnessAsync()
      .then(level => {
        if (!open) return;
        before = level;
        return setBrightnessAsync(1);
      })
      .catch(ignore);
    return () => {
      open = false;
      if (before === undefined) return;
      // Android would stay at this brightness, whatever the light around it.
      setBrightnessAsync(before).then(restoreSystemBrightnessAsync).catch(ignore);
    };
  }, []);
}
