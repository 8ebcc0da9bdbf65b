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

/** The browser leaves a page at "back", unless there is an entry of ours to take away first. */
function guard() {
  if (steps.length && !window.history.state?.ours) window.history.pushState({ ours: true }, '');
}

let listening = false;

function listen() {
  if (listening) return;
  listening = true;
  if (!isWeb) BackHandler.addEventListener('hardwareBackPress', backPressed);
  else
    window.addEventListener('popstate', () => {
      backPressed();
      setTimeout(guard);
    });
}

/** While `open`, "back" does this. */
export function useBackStep(open: boolean, back: () => void) {
  const latest = useRef(back);
  useEffect(() => {
    latest.current = back;
  });
  useLayoutEffect(() => {
    if (!open) return;
    listen();
    const step = () => latest.current();
    steps.push(step);
    if (isWeb) guard();
    return () => {
      steps.splice(steps.indexOf(step), 1);
    };
  }, [open]);
}
