import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tellOtherTabs } from '../../api/otherTabs';
import type { Me } from '../../api/signInCalls';
import { Button, may, PinPad, Plain, useBackStep, useLoad, useSave } from '../../kit';
import { Behind } from '../../kit/behind';
import { forgetPerson } from '../../kit/forgetPerson';
import type { GateProps } from '../../kit/frame/vertical';
import { dailyLogin, dailyStaff } from './calls';

/** Whoever signed in themselves is known. The owner's phone lies in the shop for everybody. */
export const PinGate = (props: GateProps) =>
  may('owner', props.me) ? <Till {...props} /> : props.children(props.me);

/**
 * The phone is shared: nothing shows until somebody has typed their PIN. The server knows the seller
 * by it, so a new session asks again, and the work waits behind the pad.
 */
function Till({ me, onSignOut, kinds, children }: GateProps) {
  const [entered, setEntered] = useState<{ person: Me; session?: Me }>();
  const [problem, setProblem] = useState<string>();
  // The other kinds are open to the owner's session: who has not typed the owner's PIN stays here.
  const isOwner = entered && may('owner', entered.person);
  useBackStep(Boolean(kinds) && !isOwner, () => {});
  const failed = ({ message, lost }: { message: string; lost: boolean }) =>
    setProblem(lost ? 'Connection error. Try again.' : message);
  const login = useSave(dailyLogin, {
    refused: 'Invalid PIN',
    failed,
  });

  // In a new business nobody has a PIN: its owner chooses the first one.
  // Nobody who types a PIN waits for this list.
  const asks = me && !entered && !login.sending();
  const staff = useLoad(dailyStaff, asks ? { action: 'list' } : null);
  const newcomer = staff.data?.staff?.find(one => one.role === 'owner' && !one.pin_set);
  const [chosen, choose] = useState<string>();
  const newPin = useSave(dailyStaff, { failed });

  const enter = async (pin: string) => {
    setProblem(undefined);
    const answer = await login.send({ pin });
    if (!answer) return;
    const { user_id, user_name: name, role } = answer;
    if (user_id !== entered?.person.user_id) forgetPerson();
    tellOtherTabs(user_id);
    setEntered({
      person: { ...me, user_id, name, role: role === 'owner' ? 'owner' : 'staff' },
      session: me,
    });
  };
  const typed = async (pin: string) => {
    if (!newcomer) return enter(pin);
    setProblem(undefined);
    choose(chosen ? undefined : pin);
    if (chosen && chosen !== pin) setProblem('The two PINs are not the same. Try again.');
    else if (chosen && (await newPin.send({ action: 'edit', user_id: newcomer.id, pin })))
      await enter(pin);
  };
  const task = !newcomer
    ? 'Enter your PIN'
    : chosen
      ? 'Type the same PIN once more'
      : 'Choose a PIN of four digits';
  const pad = (
    <Plain title={me?.business?.name || 'Daily Takings'}>
      <View style={styles.pad}>
        <PinPad
          asks={task}
          problem={problem}
          busy={login.sending() || newPin.sending()}
          onPin={typed}
        />
      </View>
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
