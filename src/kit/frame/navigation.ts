import { type RefObject, useEffect, useReducer } from 'react';
import { useBackStep } from '../backStep';
import { newVisit, type Visit } from '../drafts/visits';
import { pressedRow } from '../press';
import { isKeptStill } from '../still';
import type { Params, ScreenTable } from './screens';

interface Place {
  key: string;
  params: Params;
  /** What the record is called that it is about: the row that led there says so. */
  called?: string;
  /** With what was typed there. */
  visit: Visit;
  /** What the frame's search looks for here. It is still there when one comes back. */
  query?: string;
}

/** Where somebody is in a frame, and where they came from. */
export interface Stay {
  place: Place;
  history: Place[];
}

interface Go extends Pick<Place, 'key' | 'called'> {
  params?: Params;
  /** In place of the screen that is shown: "back" leads past it. */
  instead?: boolean;
  query?: string;
}

/** A screen is told apart by its key and params: another record opens afresh. */
export const identity = ({ key, params }: Pick<Place, 'key' | 'params'>) =>
  JSON.stringify([key, params]);

const stepBack = ({ place, history }: Stay): Stay => ({
  place: history.at(-1) ?? place,
  history: history.slice(0, -1),
});

/** The one history of a frame. What is `kept` outlives it: it opens again where it was left. */
export function useNavigation(
  screens: ScreenTable,
  start: string,
  startParams: Params = {},
  kept?: RefObject<Stay | undefined>,
) {
  const [state, move] = useReducer(
    (old: Stay, to: Go | 'back'): Stay => {
      if (to === 'back') return stepBack(old);
      const { key, query = '' } = to;
      const params = to.params ?? {};
      // A button on the page of a record leads on with it.
      const isOn = Object.entries(params).some(([id, value]) => old.place.params[id] === value);
      const called = to.called || (isOn ? old.place.called : undefined);
      const place = { key, params, called, visit: newVisit(), query };
      const isSame = (other?: Place) => other && identity(other) === identity(place);
      // Nobody comes back to a screen that there is not.
      const { place: last, history } = screens[old.place.key] ? old : stepBack(old);
      if (isSame(last)) return { place: { ...last, query: to.query ?? last.query }, history };
      if (!to.instead) return { place, history: [...history, last] };
      // From a form back to the list that opened it, as it was left.
      const before = history.at(-1);
      return before?.key === key && (!to.params || isSame(before))
        ? stepBack({ place, history })
        : { place, history };
    },
    kept?.current ?? {
      place: { key: start, params: startParams, visit: newVisit() },
      history: [],
    },
  );
  useEffect(() => {
    if (kept) kept.current = state;
  }, [kept, state]);
  const step = (to: Go | 'back') => isKeptStill() || move(to);
  const canGoBack = state.history.length > 0;
  const back = () => step('back');
  useBackStep(canGoBack, back);

  return {
    ...state,
    canGoBack,
    back,
    go: (key: string, params?: Params) => step({ key, params, called: pressedRow() }),
    goInstead: (key: string, params?: Params) => step({ key, params, instead: true }),
    search: (key: string, query: string) => step({ key, query }),
  };
}
