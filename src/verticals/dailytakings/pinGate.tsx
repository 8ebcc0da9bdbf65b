import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tellOtherTabs } from '../../api/otherTabs';
import type { Me } from '../../api/signInCalls';
import { Button, may, PinPad, Plain, useBackStep, useLoad, useSave } from '../../kit';
import { Behind } from '../../kit/behind';
import { closeDialogs } from '../../kit/dialogs';
import { forgetPerson } from '../../kit/forgetPerson';
import type { GateProps } from '../../kit/frame/vertical';
import { dailyLogin, dailyStaff } from './calls';

/**
 * Nothing shows until somebody has typed their PIN. The server knows the seller by nothing else, so a new
 * session asks again, and the work waits behind the pad.
 */
export function PinGate({ me, onSignOut, kinds, children }: GateProps) {
  const [entered, setEntered] = useState<{ person: Me; session?: Me }>();
  const [problem, setProblem] = useState<string>();
  // The phone of an owner or a manager lies in the shop for everybody, and the other kinds are open on it: who
  // has not typed their PIN stays here.
  const isOwners = may('owner', me);
  const isTheirs = entered && may('business', entered.person);
  useBackStep(Boolean(kinds) && may('business', me) && !isTheirs, () => {});
  const failed = ({ message, lost }: { message: string; lost: boolean }) => {
    // The server may know the new seller all the same, and would write down another tab's sales as theirs.
    if (lost) tellOtherTabs('nobody');
    setProblem(lost ? 'Connection error. Try again.' : message);
  };
  const login = useSave(dailyLogin, { refused: 'Invalid PIN', failed });

  // In a new business nobody has a PIN: its owner chooses the first one.
  // Nobody who types a PIN waits for this list.
  const asks = me && isOwners && !entered && !login.sending();
  const staff = useLoad(dailyStaff, asks ? { action: 'list' } : null);
  const people = staff.data?.staff ?? [];
  const newcomer = people.some(one => one.pin_set)
    ? undefined
    : people.find(one => one.role === 'owner');
  const [chosen, choose] = useState<string>();
  const newPin = useSave(dailyStaff, { failed });

  const enter = async (pin: string) => {
    setProblem(undefined);
    const answer = await login.send({ pin });
    if (!answer) return;
    const { user_id, user_name: name, role } = answer;
    // On their own phone, what they typed before it closed the app is theirs.
    const before = entered?.person ?? (isOwners ? undefined : me);
    if (user_id !== before?.user_id) {
      closeDialogs();
      forgetPerson();
    }
    tellOtherTabs(user_id);
    // On their own phone people keep the role that they signed in with. Others don't get it there. The till and the
    // staff list may number people each in their own way.
    const own = !isOwners && name === me?.name ? me?.role : 'staff';
    const person = { ...me, user_id, name, role: role === 'owner' ? role : own };
    setEntered({ person, session: me });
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
