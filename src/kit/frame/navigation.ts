import { useReducer } from 'react';
import { useBackStep } from '../backStep';
import type { Params, ScreenTable } from './screens';

interface Place {
  key: string;
  params: Params;
}

interface State {
  place: Place;
  history: Place[];
  /** A screen that was asked for and that nobody has. It covers the page until one leaves it. */
  missing?: string;
}

type Step = { go: string; params?: Params } | 'back';

/** A screen is told apart by its key and params: another record opens afresh. */
export const identity = ({ key, params }: Place) => JSON.stringify([key, params]);

/**
 * The one history: where the person is and where they came from, each with its params.
 * `keepParams` is for the host shell, where a step without params keeps the ones before.
 */
export function useNavigation(
  screens: ScreenTable,
  start: string,
  keepParams = false,
  startParams: Params = {},
) {
  const [state, step] = useReducer(
    (old: State, to: Step): State => {
      if (to === 'back') {
        if (old.missing) return { ...old, missing: undefined };
        const place = old.history.at(-1);
        return place ? { place, history: old.history.slice(0, -1) } : old;
      }
      if (!screens[to.go]) return { ...old, missing: to.go };
      const place = { key: to.go, params: to.params ?? (keepParams ? old.place.params : {}) };
      if (identity(place) === identity(old.place)) return { ...old, missing: undefined };
      return { place, history: [...old.history, old.place] };
    },
    { place: { key: start, params: startParams }, history: [] },
  );
  const depth = state.history.length + (state.missing ? 1 : 0);
  const back = () => step('back');
  useBackStep(depth > 0, back);

  return {
    ...state,
    canGoBack: depth > 0,
    back,
    go: (key: string, params?: Params) => step({ go: key, params }),
  };
}
