import { useState } from 'react';
import { type BusinessChoice, listBusinesses, sendOtp, verifyOtp } from '../../api/signIn';
import { Button, Field, Note, Rows, SectionLabel } from '../../kit';
import type { SignInProps } from './loginScreen';

interface PhoneSignInProps extends SignInProps {
  place: string;
  /** The number to begin with, from a link. */
  phone?: string;
  onChoose: (business: BusinessChoice) => Promise<unknown>;
}

/** Signs in with a code that is sent to the person's own phone. */
export function PhoneSignIn({ run, busy, onLogin, onChoose, place, ...link }: PhoneSignInProps) {
  const [phone, setPhone] = useState(link.phone ?? '');
  const [code, setCode] = useState('');
  const [sent, setSent] = useState<{ dev_code?: string }>();
  const [others, setOthers] = useState<BusinessChoice[]>();

  const send = () =>
    run(async () => {
      setSent(await sendOtp({ phone: phone.trim() }));
    }, 'Could not send code');

  const verify = async () => {
    const done = await run(async () => {
      await verifyOtp(phone.trim(), code.trim());
      const businesses = await listBusinesses({ phone: phone.trim() }).catch(() => []);
      if (businesses.length > 1) setOthers(businesses);
      else await onLogin();
    }, 'Verification failed');
    if (!done) setCode('');
  };

  if (others)
    return (
      <>
        <Button
          label={`Open ${place}`}
          busy={busy}
          busyLabel="Opening..."
          onPress={() => run(onLogin)}
        />
        <Rows
          label="Or another of your businesses, with a new code:"
          rows={others
            .filter(business => business.slug !== place && business.name !== place)
            .map(business => ({
              key: business.slug,
              title: business.name ?? business.slug ?? '',
              lines: [business.slug || business.trade],
              onPress: () => {
                setOthers(undefined);
                setSent(undefined);
                setCode('');
                onChoose(business);
              },
            }))}
        />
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
          setSent(undefined);
        }}
        onSubmit={send}
      />
      {sent ? (
        <>
          {sent.dev_code ? <Note>{`Test server: the code is ${sent.dev_code}`}</Note> : null}
          <Field
            big
            label="Code from the message"
            kind="code"
            value={code}
            onChange={setCode}
            onSubmit={verify}
          />
          <Button
            label="Sign in"
            disabled={!code.trim()}
            busy={busy}
            busyLabel="Signing in..."
            onPress={verify}
          />
          <Button secondary disabled={busy} label="Send a new code" onPress={send} />
        </>
      ) : (
        <Button
          label="Send me a code"
          disabled={!phone.trim()}
          busy={busy}
          busyLabel="Sending..."
          onPress={send}
        />
      )}
    </>
  );
}
