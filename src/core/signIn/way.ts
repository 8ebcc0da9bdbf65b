import { useRef, useState } from 'react';
import { failureText, within } from '../../kit/failure';

/** What every way of signing in is given. */
export interface SignInProps {
  /**
   * Runs a call while everything else is locked, and says why it failed: in the server's words, else
   * in ours. True when it went well.
   */
  run: (work: (signal: AbortSignal) => Promise<unknown>, refused?: string) => Promise<boolean>;
  busy: boolean;
  /** Takes up the session that a way of signing in has made. Throws when there is none. */
  onLogin: (signal: AbortSignal) => Promise<void>;
}

const SIGN_IN_SECONDS = 30;

/** One sign-in at a time, and why the last one failed. */
export function useWay(onLogin: SignInProps['onLogin'], message = '') {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState(message);
  const run: SignInProps['run'] = async (work, refused) => {
    if (running.current) return false;
    running.current = true;
    setBusy(true);
    setError('');
    try {
      await within(SIGN_IN_SECONDS, work);
      return true;
    } catch (failure) {
      setError(failureText(failure, refused));
      return false;
    } finally {
      running.current = false;
      setBusy(false);
    }
  };
  const way: SignInProps = { run, busy, onLogin };
  return { way, error, clearError: () => setError('') };
}
