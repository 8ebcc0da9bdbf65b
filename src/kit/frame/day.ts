import { useEffect, useEffectEvent, useState } from 'react';
import { isEntering, type Visit } from '../drafts';
import { today } from '../format';

const frames = new Set<() => void>();

/** For whenever somebody looks at the app again, or is done with an entry. */
export function leaveYesterday() {
  for (const look of frames) look();
}

/**
 * The day that a screen is drawn for. Looked at again on the next one, it opens afresh, unless somebody is
 * in the middle of an entry.
 */
export function useDay(visit: Visit) {
  const [day, setDay] = useState(today);
  const look = useEffectEvent(() => {
    if (day !== today() && !isEntering(visit)) setDay(today());
  });
  useEffect(() => {
    const frame = () => look();
    frames.add(frame);
    return () => {
      frames.delete(frame);
    };
  }, []);
  return day;
}
