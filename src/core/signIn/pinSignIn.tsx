import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { pinPeople, verifyPin } from '../../api/signIn';
import {
  ErrorLine,
  Link,
  Loaded,
  Note,
  PinPad,
  Rows,
  SectionLabel,
  useBackStep,
  useLoad,
} from '../../kit';
import { initialsOf } from '../staff';
import type { SignInProps } from './way';

interface PinSignInProps extends SignInProps {
  place: string;
  error: string;
  clearError: () => void;
}

/** Signs in on the phone at the place of work: tap a name, type a PIN. */
export function PinSignIn(props: PinSignInProps) {
  const { run, busy, onLogin, place, error, clearError } = props;
  const people = useLoad(pinPeople);
  const [chosen, setChosen] = useState<number>();
  const [first, setFirst] = useState<string>();
  const person = people.data?.find(({ id }) => id === chosen);

  const choose = (id?: number) => {
    // It would open for the one before.
    if (busy) return;
    clearError();
    setChosen(id);
    setFirst(undefined);
    people.reload();
  };
  // A shared phone lies at its sign-in for hours. Meanwhile the owner adds people and resets PINs.
  const { reload } = people;
  useEffect(() => {
    const waking = AppState.addEventListener('change', now => now === 'active' && reload());
    return () => waking.remove();
  }, [reload]);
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
      // A new PIN may have arrived although no answer came.
    }, 'Wrong PIN').then(isIn => isIn || reload());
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
                lead: initialsOf(one),
                title: one.name,
                // Two of one name: the newer one has none.
                lines: [one.has_pin === false ? 'Chooses a PIN now' : undefined],
                onPress: () => choose(one.id),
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
      {error && person.has_pin ? (
        <Note>
          Forgotten it? The owner can reset it under Staff. Then tap your name again to choose a new
          one.
        </Note>
      ) : null}
      <Link label="That's not me" onPress={() => choose()} />
    </>
  );
}
