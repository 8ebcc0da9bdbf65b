import { useEffect, useLayoutEffect, useRef } from 'react';
import { BackHandler } from 'react-native';
import { isWeb } from '../api/settings';

/**
 * What the phone's back button, or the browser's, undoes next: an open menu before the page, the
 * page before the one it came from. With nothing left to undo, the app closes as everywhere.
 */
const steps: (() => void)[] = [];

function backPressed(): boolean {
  const step = steps.at(-1);
  step?.();
  return Boolean(step);
}

/**
 * The browser leaves a page at "back", unless there is an entry of ours to take away first. That entry
 * goes again when nothing is left to undo, or the next "back" would do nothing.
 */
function guard() {
  // Two steps may end at once, and the page must not go back twice. It comes here again afterwards.
  if (tidying) return;
  const guarded = Boolean(window.history.state?.ours);
  if (steps.length && !guarded) window.history.pushState({ ours: true }, '');
  if (!steps.length && guarded) {
    tidying = true;
    window.history.back();
  }
}

let tidying = false;

if (isWeb) {
  window.addEventListener('popstate', () => {
    if (!tidying) backPressed();
    tidying = false;
    setTimeout(guard);
  });
  guard();
} else BackHandler.addEventListener('hardwareBackPress', backPressed);

/** While `open`, "back" does this. */
export function useBackStep(open: boolean, back: () => void) {
  const latest = useRef(back);
  useEffect(() => {
    latest.current = back;
  });
  useLayoutEffect(() => {
    if (!open) return;
    const step = () => latest.current();
    steps.push(step);
    if (isWeb) guard();
    return () => {
      steps.splice(steps.indexOf(step), 1);
      if (isWeb) setTimeout(guard);
    };
  }, [open]);
}
