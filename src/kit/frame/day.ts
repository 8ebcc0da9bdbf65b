import { useEffect, useEffectEvent, useState } from 'react';
import { entering } from '../drafts/visits';
import { today } from '../format';
import { makeListeners } from '../listeners';
import { isIdle } from '../press';
import { isSaving } from '../writes';

const { listen, tellAll } = makeListeners();

/** For whenever the day may be another one. */
export const leaveYesterday = tellAll;

/**
 * The day that a screen is drawn for. On the next one it opens afresh, unless somebody is in the middle of an
 * entry, or may still be reading what came of the last one.
 */
export function useDay() {
  const [day, setDay] = useState(today);
  const look = useEffectEvent(() => {
    if (day !== today() && isIdle() && !isSaving() && !entering().length) setDay(today());
  });
  useEffect(() => listen(() => look()), []);
  return day;
}
