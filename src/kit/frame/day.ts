import { useEffect, useEffectEvent, useState } from 'react';
import { isEntering, type Visit } from '../drafts';
import { today } from '../format';
import { makeListeners } from '../listeners';

const { listen, tellAll } = makeListeners();

/** For whenever somebody looks at the app again, or is done with an entry. */
export const leaveYesterday = tellAll;

/**
 * The day that a screen is drawn for. Looked at again on the next one, it opens afresh, unless somebody is
 * in the middle of an entry.
 */
export function useDay(visit: Visit) {
  const [day, setDay] = useState(today);
  const look = useEffectEvent(() => {
    if (day !== today() && !isEntering(visit)) setDay(today());
  });
  useEffect(() => listen(() => look()), []);
  return day;
}
