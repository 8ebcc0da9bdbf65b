import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Me } from '../../api/signInCalls';
import { Button, ErrorLine, Link, PinPad, Plain, useSave } from '../../kit';
import { Behind } from '../../kit/behind';
import type { GateProps } from '../../kit/frame/vertical';
import { dailyLogin } from './calls';

/**
 * The phone is shared: nothing shows until somebody has typed their PIN. The server knows the seller
 * by it, so a new session asks again, and the work waits behind the pad.
 */
export function PinGate({ me, onSignOut, onLeave, children }: GateProps) {
  const [entered, setEntered] = useState<{ person: Me; session?: Me }>();
  const [problem, setProblem] = useState<string>();
  const client = useQueryClient();
  const login = useSave(dailyLogin, {
    refused: 'Invalid PIN',
    // What waits behind the pad was read for whoever stood there before.
    reload: () => client.resetQueries({ type: 'active' }).then(() => true),
    done: ({ user_id, user_name, role }) =>
      setEntered({
        person: { ...me, user_id, name: user_name, role: role === 'owner' ? 'owner' : 'staff' },
        session: me,
      }),
    failed: ({ message, lost }) => setProblem(lost ? 'Connection error. Try again.' : message),
  });

  const enter = (pin: string) => {
    setProblem(undefined);
    login.send({ pin });
  };
  const pad = (
    <Plain title={me?.business?.name || 'Daily Takings'} text="Enter your PIN">
      <ErrorLine>{problem}</ErrorLine>
      <View style={styles.pad}>
        <PinPad busy={login.sending()} onPin={enter} />
      </View>
      {onLeave ? <Link label="Back to all apps" onPress={onLeave} /> : null}
      <Button small secondary label="Log out" onPress={onSignOut} />
    </Plain>
  );
  if (!entered) return pad;
  const isIn = entered.session === me;
  return (
    <>
      <Behind hidden={!isIn}>{children(entered.person, () => setEntered(undefined))}</Behind>
      {isIn ? null : pad}
    </>
  );
}

const styles = StyleSheet.create({
  /** Nobody signs the phone out by a slip from the "0". */
  pad: { marginVertical: 24 },
});
