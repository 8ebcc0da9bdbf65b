import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Call, makeCall } from '../api/call';
import { failOffline } from '../api/client';
import { isWeb } from '../api/settings';
import {
  Button,
  Choices,
  type ChoicesProps,
  Link,
  LoadFailure,
  Plain,
  useLoad,
  Waiting,
} from '../kit';

/** A part of the app that is fetched when it is needed. Without a network that fails like any call. */
export const codeCall = <A, P = void>(name: string, fetchCode: (params: P) => Promise<A>) =>
  makeCall<P, A>(`code/${name}`, async params => {
    try {
      return await fetchCode(params);
    } catch {
      if (await isReleased()) throw new Error(RELEASED);
      return failOffline();
    }
  });

const RELEASED = 'There is a new version of this app.';

/** A file that is gone while the server answers: the page is from before the last release. */
const isReleased = async () => {
  try {
    return isWeb && (await fetch('/', { cache: 'no-store' })).ok;
  } catch {
    return false;
  }
};

interface FetchedProps<P, A> {
  /** A `codeCall`, and what it takes. */
  code: Call<P, A>;
  params?: P;
  onSignOut: () => void;
  /** Leads to the kinds of business that are there already. */
  kinds?: ChoicesProps<string>;
  children: (part: A) => ReactNode;
}

/** Fills the window until that part is there, with a way on when it does not come. */
export function Fetched<P, A>(props: FetchedProps<P, A>) {
  const { code, params, onSignOut, kinds, children } = props;
  const load = useLoad(code, params as P, { keep: true });
  if (load.data !== undefined) return children(load.data as A);
  if (load.failure === RELEASED)
    return (
      <Plain title={RELEASED} text="Load it afresh to go on. Your records are safe.">
        <Button label="Load it afresh" onPress={() => window.location.reload()} />
      </Plain>
    );
  return (
    <View style={styles.page}>
      <LoadFailure load={load} title="This part of the app could not be fetched" />
      {load.failure ? (
        <>
          {kinds ? <Choices {...kinds} /> : null}
          <Link label="Log out" onPress={onSignOut} />
        </>
      ) : (
        <Waiting />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: 20, gap: 12 },
});
