/*
 * Keeps the offline queue moving and reports on it. One hook flushes the queue on mount, on a
 * timer and through `atOnline`; the other reads a snapshot of the queue for the screen. They share
 * no state of their own: what a flush changes reaches the status through `onQueueChange`, or at
 * the next timed reading.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { readOpen } from '../../kit/useLoad';
import { atOnline, isOnline } from './online';
import {
  flushQueue,
  getLastSync,
  getQueue,
  getRejected,
  onQueueChange,
  openForms,
  shouldNag,
  withForm,
} from './queue';
import { takeOver } from './takeOver';

const SYNC_MS = 30_000;
const REFRESH_MS = 5_000;

/** Sends what waits as soon as it can, for as long as somebody is signed in. */
export function useAutoSync() {
  useEffect(() => {
    takeOver();
    const attempt = async () => {
      // Offline, this round is skipped, but the timer runs on and asks again 30 seconds later.
      if (!isOnline()) return;
      const { synced: brought } = await flushQueue();
      // Open data is read again only after a flush that synced something, so idle rounds cause no
      // reloading.
      if (brought) readOpen();
    };
    attempt();
    const timer = setInterval(attempt, SYNC_MS);
    const stop = atOnline(attempt);
    return () => {
      clearInterval(timer);
      stop();
    };
  }, []);
}

const readStatus = () => {
  const queue = getQueue();
  return {
    queueLength: queue.length,
    saving: withForm.size > 0,
    rejected: getRejected(),
    shouldNag: shouldNag(queue),
    lastSync: getLastSync(),
    forms: openForms(),
  };
};

/** Whether everything of the signed-in business is saved, kept up to date. */
export function useSyncStatus() {
  const [status, setStatus] = useState(readStatus);
  useLayoutEffect(() => {
    const refresh = () => setStatus(readStatus());
    const forget = onQueueChange(refresh);
    const timer = setInterval(refresh, REFRESH_MS);
    return () => {
      forget();
      clearInterval(timer);
    };
  }, []);
  return status;
}
