import { useEffect, useState } from 'react';
import type { Me } from '../../api/signInCalls';
import { isLost } from '../failure';
import { keepAhead } from '../useLoad';
import { maySee, type ScreenTable } from './screens';

/** So long the network belongs to what is on the screen. */
export const PAUSE_MS = 4000;

/** Fetches what this person's counters need. False while the network is gone. */
export async function fetchNeeds(screens: ScreenTable, me?: Me): Promise<boolean> {
  const counters = Object.values(screens).filter(entry => maySee(entry, me));
  for (const need of counters.flatMap(({ screen }) => screen.needs ?? []))
    try {
      await ('path' in need ? keepAhead(need) : need());
    } catch (error) {
      if (isLost(error)) return false;
    }
  return true;
}

/** Whoever signs in at the office records beside the road, also on a screen that was never open before. */
export function useNeeds(screens: ScreenTable, me?: Me) {
  const [tries, setTries] = useState(0);
  useEffect(() => {
    const timer = setTimeout(async () => {
      if (!(await fetchNeeds(screens, me))) setTries(tries + 1);
    }, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [screens, me, tries]);
}
