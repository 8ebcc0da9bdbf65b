import { useEffectEvent, useLayoutEffect } from 'react';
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
 * The browser leaves a page at "back", unless there is an entry of ours to take away first. It skips
 * entries that no tap made, so one is written, at a tap, and never another: after each "back" the page
 * returns to it while there is more to undo, and stays before it when there is not.
 */
const isGuarded = () => Boolean(window.history.state?.ours);
let isTapped = false;
/** The page stands before our entry, and "forward" leads to it. */
let isAhead = false;
/** Until then a move through the history may be our own. */
let movingUntil = 0;

function guard() {
  if (Date.now() < movingUntil || isGuarded() === steps.length > 0) return;
  if (isGuarded() || isAhead) {
    movingUntil = Date.now() + 1000;
    window.history.go(isAhead ? 1 : -1);
  } else if (isTapped) window.history.pushState({ ours: true }, '');
}

if (isWeb) {
  const tapped = () => {
    isTapped = true;
    setTimeout(guard);
  };
  window.addEventListener('click', tapped, true);
  window.addEventListener('keydown', tapped, true);
  window.addEventListener('popstate', () => {
    const isOurs = Date.now() < movingUntil;
    movingUntil = 0;
    isAhead = !isGuarded();
    if (isAhead && !isOurs) backPressed();
    setTimeout(guard);
  });
  // Another page may take the place of our entry.
  window.addEventListener('pagehide', () => {
    isAhead = isTapped = false;
  });
  guard();
} else BackHandler.addEventListener('hardwareBackPress', backPressed);

/** While `open`, "back" does this. */
export function useBackStep(open: boolean, back: () => void) {
  const undo = useEffectEvent(back);
  useLayoutEffect(() => {
    if (!open) return;
    const step = () => undo();
    steps.push(step);
    if (isWeb) guard();
    return () => {
      steps.splice(steps.indexOf(step), 1);
      if (isWeb) setTimeout(guard);
    };
  }, [open]);
}
