import { type RefObject, useEffect, useReducer } from 'react';
import { useBackStep } from '../backStep';
import { newVisit, type Visit } from '../drafts';
import type { Params, ScreenTable } from './screens';

interface Place {
  key: string;
  params: Params;
  /** With what was typed there. */
  visit: Visit;
  /** What the frame's search looks for here. It is still there when one comes back. */
  wanted?: string;
}

/** Where somebody is in a frame, and where they came from. */
export interface Stay {
  place: Place;
  history: Place[];
  /** A screen that was asked for and that nobody has. It covers the page until one leaves it. */
  missing?: string;
}

interface Go {
  key: string;
  params?: Params;
  /** In place of the screen that is shown: "back" leads past it. */
  instead?: boolean;
  wanted?: string;
}

/** A screen is told apart by its key and params: another record opens afresh. */
export const identity = ({ key, params }: Pick<Place, 'key' | 'params'>) =>
  JSON.stringify([key, params]);

/** The one history: where the person is and where they came from, each with its params. */
export function useNavigation(
  screens: ScreenTable,
  start: string,
  startParams: Params = {},
  kept?: RefObject<Stay | undefined>,
) {
  const [state, step] = useReducer(
    (old: Stay, to: Go | 'back'): Stay => {
      if (to === 'back') {
        if (old.missing) return { ...old, missing: undefined };
        const place = old.history.at(-1);
        return place ? { place, history: old.history.slice(0, -1) } : old;
      }
      const { key, wanted = '' } = to;
      if (!screens[key]) return { ...old, missing: key };
      const place = { key, params: to.params ?? {}, visit: newVisit(), wanted };
      const isHere = (other?: Place) => other && identity(other) === identity(place);
      if (isHere(old.place))
        return {
          place: { ...old.place, wanted: to.wanted ?? old.place.wanted },
          history: old.history,
        };
      if (!to.instead) return { place, history: [...old.history, old.place] };
      const before = old.history.at(-1);
      return before?.key === key && (!to.params || isHere(before))
        ? { place: before, history: old.history.slice(0, -1) }
        : { place, history: old.history };
    },
    kept?.current ?? {
      place: { key: start, params: startParams, visit: newVisit() },
      history: [],
    },
  );
  useEffect(() => {
    if (kept) kept.current = state;
  }, [kept, state]);
  const depth = state.history.length + (state.missing ? 1 : 0);
  const back = () => step('back');
  useBackStep(depth > 0, back);

  return {
    ...state,
    canGoBack: depth > 0,
    back,
    go: (key: string, params?: Params) => step({ key, params }),
    goInstead: (key: string, params?: Params) => step({ key, params, instead: true }),
    search: (key: string, wanted: string) => step({ key, wanted }),
  };
}
