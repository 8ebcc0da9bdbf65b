import { useState } from 'react';
import { type PinPerson, pinPeople, verifyPin } from '../../api/signIn';
import {
  ErrorLine,
  Link,
  Loaded,
  PinPad,
  Rows,
  SectionLabel,
  useBackStep,
  useLoad,
} from '../../kit';
import type { SignInProps } from './loginScreen';

interface PinSignInProps extends SignInProps {
  place: string;
  error: string;
  clearError: () => void;
}

/** Signs in on the phone at the place of work: tap a name, type a PIN. */
export function PinSignIn(props: PinSignInProps) {
  const { run, busy, onLogin, place, error, clearError } = props;
  const people = useLoad(pinPeople);
  const [person, setPerson] = useState<PinPerson>();
  const [first, setFirst] = useState<string>();

  const choose = (one?: PinPerson) => {
    clearError();
    setPerson(one);
    setFirst(undefined);
  };
  useBackStep(Boolean(person), () => choose());

  const typed = (pin: string) => {
    if (!person) return;
    // A new PIN is typed twice: nobody could sign in with a slip of the finger.
    clearError();
    if (!person.has_pin && !first) return setFirst(pin);
    setFirst(undefined);
    run(async signal => {
      if (first && first !== pin) throw new Error('The two PINs are not the same. Try again.');
      await verifyPin(person.id, pin, signal);
      await onLogin(signal);
    }, 'Wrong PIN');
  };

  if (!person)
    return (
      <>
        <ErrorLine>{error}</ErrorLine>
        <Loaded load={people}>
          {list => (
            <Rows
              label={`Who are you at ${place}?`}
              empty="Nobody here signs in with a PIN. The owner can change that under Staff."
              rows={list.map(one => ({
                key: one.id,
                lead: one.initials,
                title: one.name,
                onPress: () => choose(one),
              }))}
            />
          )}
        </Loaded>
      </>
    );
  return (
    <>
      <SectionLabel>{person.name}</SectionLabel>
      <PinPad
        asks={
          person.has_pin
            ? 'Type your PIN'
            : first
              ? 'Type the same PIN once more'
              : 'Choose a PIN of four digits'
        }
        problem={error}
        busy={busy}
        onPin={typed}
      />
      <Link label="That's not me" onPress={() => choose()} />
    </>
  );
}
