/*
 * Signs in by user name and password, along one of two paths. With a known business the login goes
 * straight there; without one the credentials are sent alone, and the answer either completes the
 * sign-in or brings a list to choose from. Each path ends in `onLogin`, inside the same `run` as
 * the request before it.
 */
import { useState } from 'react';
import {
  authenticateOnTenant,
  type BusinessChoice,
  login,
  loginByCredentials,
} from '../../api/signIn';
import { Button, Field, Rows } from '../../kit';
import type { SignInProps } from './way';

interface PasswordSignInProps extends SignInProps {
  /** The business that was chosen before, if one was. */
  business: BusinessChoice;
  name?: string;
}

/** Signs in by user name and password; a name that fits several businesses asks which one. */
export function PasswordSignIn({ run, busy, onLogin, business, ...start }: PasswordSignInProps) {
  const [name, setName] = useState(start.name ?? '');
  const [password, setPassword] = useState('');
  const [businesses, setBusinesses] = useState<BusinessChoice[]>();
  // Spaces around the name do not count, but in the password they do, so it is neither trimmed
  // here nor when sent.
  const ready = name.trim() && password;

  const enter = ({ slug, db }: BusinessChoice) =>
    run(async signal => {
      // The slug comes first; `db` serves only for a business known without one.
      if (slug) await login(slug, name.trim(), password, signal);
      else await authenticateOnTenant(db, name.trim(), password, signal);
      await onLogin(signal);
    });

  const signIn = () => {
    if (!ready) return;
    if (business.slug || business.db) return enter(business);
    run(async signal => {
      // Takes away the list of an earlier try, which may belong to other credentials.
      setBusinesses(undefined);
      const answer = await loginByCredentials(name.trim(), password, signal);
      if (answer.multiple) setBusinesses(answer.businesses ?? []);
      else await onLogin(signal);
    });
  };

  return (
    <>
      <Field label="User name" kind="login" value={name} onChange={setName} />
      <Field
        label="Password"
        kind="password"
        value={password}
        onChange={setPassword}
        onSubmit={signIn}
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
            lines: [title !== slug && slug],
            // Sends the name and password again as they stand in the fields now, this time to the
            // chosen business.
            onPress: () => enter({ slug }),
          }))}
        />
      ) : null}
    </>
  );
}
