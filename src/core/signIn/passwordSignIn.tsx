import { useState } from 'react';
import { type BusinessChoice, login, loginByCredentials } from '../../api/signIn';
import { Button, Field, Rows } from '../../kit';
import type { SignInProps } from './loginScreen';

/** Signs in by user name and password; a name that fits several businesses asks which one. */
export function PasswordSignIn({ run, busy, onLogin, ...link }: SignInProps & { name?: string }) {
  const [name, setName] = useState(link.name ?? '');
  const [password, setPassword] = useState('');
  const [businesses, setBusinesses] = useState<BusinessChoice[]>();
  const ready = name.trim() && password;

  const signIn = () =>
    run(async () => {
      setBusinesses(undefined);
      const answer = await loginByCredentials(name.trim(), password);
      if (answer.multiple) setBusinesses(answer.businesses ?? []);
      else await onLogin();
    });

  return (
    <>
      <Field label="User name" kind="login" value={name} onChange={setName} />
      <Field
        label="Password"
        kind="password"
        value={password}
        onChange={setPassword}
        onSubmit={() => ready && signIn()}
      />
      <Button
        label="Sign in"
        disabled={!ready}
        busy={busy}
        busyLabel="Signing in..."
        onPress={signIn}
      />
      {businesses ? (
        <Rows
          label="Which business?"
          rows={businesses.map(({ slug = '', name: title = slug }) => ({
            key: slug,
            title,
            lines: [slug],
            onPress: () => run(() => login(slug, name.trim(), password).then(onLogin)),
          }))}
        />
      ) : null}
    </>
  );
}
