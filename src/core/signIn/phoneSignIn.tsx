/*
 * Signs in by phone in up to three stages: the number, the code, and a choice for people with more
 * than one business. `sent` and `verified` decide which stage is on the screen, and clearing them
 * leads back. A right code is followed by a short search for the person's businesses; with fewer
 * than two the sign-in completes by itself, otherwise it waits for a tap.
 */
import { useState } from 'react';
import { session } from '../../api/client';
import { type BusinessChoice, listBusinesses, sendOtp, verifyOtp } from '../../api/signIn';
import { Button, Field, Link, Note, Rows, SectionLabel } from '../../kit';
import { within } from '../../kit/failure';
import type { SignInProps } from './way';

/** The code counts just once: nobody waits longer to hear of their other businesses. */
const LIST_SECONDS = 5;

interface PhoneSignInProps extends SignInProps {
  place: string;
  /** The number to begin with, from a link or from the search for the business. */
  phone?: string;
  onChoose: (business: BusinessChoice, phone?: string) => Promise<unknown>;
}

/** Signs in with a code that is sent to the person's own phone. */
export function PhoneSignIn({ run, busy, onLogin, onChoose, place, ...start }: PhoneSignInProps) {
  const [phone, setPhone] = useState(start.phone ?? '');
  const [code, setCode] = useState('');
  // Undefined asks for the number; any object, even an empty one, opens the code field.
  const [sent, setSent] = useState<{ dev_code?: string }>();
  /** The code was right, and these are the person's businesses. */
  const [verified, setVerified] = useState<BusinessChoice[]>();
  const number = phone.trim();
  /** Messages often write it in two halves. */
  const digits = code.replace(/\s/g, '');

  const send = async () => {
    if (number)
      await run(async signal => {
        // Set only once the request has succeeded, so a failed one leaves the form at the number,
        // or at the code sent before.
        setSent(await sendOtp({ phone: number }, signal));
      }, 'Could not send code');
  };

  const verify = async () => {
    if (!digits) return;
    await run(async signal => {
      // Must come first: a wrong code throws here, and neither the list nor the sign-in is
      // reached.
      await verifyOtp(number, digits, signal);
      const others = within(LIST_SECONDS, late => listBusinesses({ phone: number }, late));
      // The code is spent by now, so a slow or failed list must not spoil the sign-in. It counts
      // as empty, and 0 < 2 goes straight in.
      const businesses = await others.catch(() => []);
      // Stored before `onLogin`, so if that fails the "Open" button is there to try again without
      // a new code.
      setVerified(businesses);
      // With two or more businesses nothing opens yet; the person picks on the next screen.
      if (businesses.length < 2) await onLogin(signal);
    }, 'Verification failed');
  };

  // From here on the code is no longer asked for: "Open" runs `onLogin` alone.
  if (verified)
    return (
      <>
        <Button
          label={`Open ${place}`}
          busy={busy}
          busyLabel="Opening..."
          onPress={() => run(onLogin)}
        />
        {verified.length > 1 ? (
          <Rows
            label="Or another of your businesses, with a new code:"
            rows={verified
              .filter(({ db }) => db !== session.tenant)
              .map(business => ({
                key: business.slug,
                title: business.name ?? business.slug ?? '',
                lines: [business.slug || business.trade],
                onPress: () => {
                  // The parent may keep this component mounted when the business changes, so its
                  // state has to be cleared by hand. Otherwise the old list and code would still
                  // stand there for the new business. The number stays, as it is the same person.
                  setVerified(undefined);
                  setSent(undefined);
                  setCode('');
                  onChoose(business, number);
                },
              }))}
          />
        ) : null}
      </>
    );

  return (
    <>
      <SectionLabel>{`Sign in to ${place}`}</SectionLabel>
      <Field
        label="Your phone number"
        kind="phone"
        hint="0700 000 000"
        value={phone}
        onChange={text => {
          setPhone(text);
          // A code belongs to the number it was sent to, so any edit of the number leads back to
          // sending.
          setSent(undefined);
        }}
        onSubmit={send}
      />
      {sent ? (
        <>
          {sent.dev_code ? <Note>{`Test server: the code is ${sent.dev_code}`}</Note> : null}
          <Field
            big
            autoFocus
            label="Code from the message"
            kind="code"
            value={code}
            onChange={setCode}
            onSubmit={verify}
          />
          <Button
            label="Sign in"
            disabled={!digits}
            busy={busy}
            busyLabel="Signing in..."
            onPress={verify}
          />
          <Button secondary disabled={busy} label="Send a new code" onPress={send} />
        </>
      ) : (
        <>
          <Button
            label="Send me a code"
            disabled={!number}
            busy={busy}
            busyLabel="Sending..."
            onPress={send}
          />
          {/* A small phone closes the app while its owner reads the message. */}
          {number && !busy ? (
            <Link label="I have a code already" onPress={() => setSent({})} />
          ) : null}
        </>
      )}
    </>
  );
}
