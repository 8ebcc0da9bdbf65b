import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeCall } from '../api/call';
import { Link, type Load, LoadFailure, Waiting } from '../kit';
import type { Answer } from '../kit/useLoad';

/** A part of the app that is fetched when it is needed. Without a network that fails like any call. */
export const codeCall = <A, P = void>(name: string, fetchCode: (params: P) => Promise<A>) =>
  makeCall<P, A>(`code/${name}`, async params => {
    try {
      return await fetchCode(params);
    } catch {
      throw new TypeError(`No code: ${name}`);
    }
  });

interface FetchedProps<A> {
  code: Load<A>;
  onSignOut: () => void;
  children: (code: Answer<A>) => ReactNode;
}

/** Fills the window until that part is there, with a way on when it does not come. */
export function Fetched<A>({ code, onSignOut, children }: FetchedProps<A>) {
  if (code.data !== undefined) return children(code.data);
  return (
    <View style={styles.page}>
      <LoadFailure load={code} title="This part of the app could not be fetched" />
      {code.failure ? <Link label="Log out" onPress={onSignOut} /> : <Waiting />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: 20, gap: 12 },
});
