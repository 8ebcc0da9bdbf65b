import { useState } from 'react';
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
    failed: ({ message }) => setProblem(message),
  });
  if (person) return children(person, () => setPerson(undefined));

  const enter = (pin: string) => {
    setProblem(undefined);
    login.send({ pin });
  };
  return (
    <Plain title={me?.business?.name || 'Daily Takings'} text="Enter your PIN">
      <ErrorLine>{problem}</ErrorLine>
      <PinPad busy={login.sending()} onPin={enter} />
      {onLeave ? <Link label="Back to all apps" onPress={onLeave} /> : null}
      <Button small secondary label="Log out" onPress={onSignOut} />
    </Plain>
  );
}
