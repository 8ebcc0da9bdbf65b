import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Me } from '../../api/signInCalls';
import { Button, ErrorLine, Link, PinPad, Plain, useSave } from '../../kit';
import type { GateProps } from '../../kit/frame/vertical';
import { dailyLogin } from './calls';

/** The phone is shared: nothing shows until somebody has typed their PIN. */
export function PinGate({ me, onSignOut, onLeave, children }: GateProps) {
  const [person, setPerson] = useState<Me>();
  const [problem, setProblem] = useState<string>();
  const login = useSave(dailyLogin, {
    refused: 'Invalid PIN',
    done: ({ user_id, user_name, role }) =>
      setPerson({ ...me, user_id, name: user_name, role: role === 'owner' ? 'owner' : 'staff' }),
    failed: ({ message, lost }) => setProblem(lost ? 'Connection error. Try again.' : message),
  });
  if (person) return children(person, () => setPerson(undefined));

  const enter = (pin: string) => {
    setProblem(undefined);
    login.send({ pin });
  };
  return (
    <Plain title={me?.business?.name || 'Daily Takings'} text="Enter your PIN">
      <ErrorLine>{problem}</ErrorLine>
      <View style={styles.pad}>
        <PinPad busy={login.sending()} onPin={enter} />
      </View>
      {onLeave ? <Link label="Back to all apps" onPress={onLeave} /> : null}
      <Button small secondary label="Log out" onPress={onSignOut} />
    </Plain>
  );
}

const styles = StyleSheet.create({
  /** Nobody signs the phone out by a slip from the "0". */
  pad: { marginVertical: 24 },
});
