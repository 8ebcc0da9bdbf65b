import { useEffect, useState } from 'react';
import { session } from '../../api/client';
import { adoptTenant, logout, ownBusiness } from '../../api/device';
import { type BusinessChoice, checkBusiness, login } from '../../api/signIn';
import { Button, Link, SectionLabel, Waiting } from '../../kit';
import { useBackStep } from '../../kit/backStep';
import { slugOf } from './findBusiness';
import { FirstQuestion } from './firstQuestion';
import { PasswordSignIn } from './passwordSignIn';
import { PhoneSignIn } from './phoneSignIn';
import { PinSignIn } from './pinSignIn';
import { SignInFrame } from './signInFrame';
import { type SignInProps, useWay } from './way';

/** A business, and perhaps a person, that a sign-in link names. */
export interface SignInLink {
  business?: string;
  login?: string;
  password?: string;
  auto?: boolean;
}

interface LoginScreenProps extends Pick<SignInProps, 'onLogin'> {
  onAgentMode?: () => void;
  link?: SignInLink;
  /** The business that this phone is for, when it has one. */
  business?: BusinessChoice;
  /** Why the person has to sign in again. */
  message?: string;
}

/** What the card asks: which business, a phone, a PIN, or a user name and password. */
type Question = 'business' | 'phone' | 'pin' | 'password';

export function LoginScreen(props: LoginScreenProps) {
  const { onAgentMode, link = {}, message } = props;
  const named = slugOf(link.business ?? '');
  const { way, error, clearError } = useWay(props.onLogin, message);
  const { run, busy, onLogin } = way;
  const [business, setBusiness] = useState<BusinessChoice>(props.business ?? { slug: named });
  const [question, setQuestion] = useState<Question>(
    // Where the last one came in by PIN, the next one taps a name.
    !props.business ? 'business' : session.byPin ? 'pin' : 'phone',
  );
  const [phone, setPhone] = useState(link.login ?? '');
  const [following, setFollowing] = useState(Boolean(named));

  const ask = (next: Question) => {
    if (busy) return;
    // The code was right, and they leave all the same.
    if (session.sessionId) logout();
    clearError();
    setQuestion(next);
  };
  const backTo: Question =
    question === 'pin' || (question === 'password' && business.db) ? 'phone' : 'business';
  // Behind an expired session stands somebody's work: "back" must not walk about in it.
  useBackStep(Boolean(message), () => {});
  useBackStep(question !== 'business', () => ask(backTo));

  /** Makes it the business of this phone, and asks who is there. */
  const adopt = async (chosen: BusinessChoice, signal?: AbortSignal) => {
    const slug = chosen.slug || slugOf(chosen.name ?? '');
    const db = chosen.db || (await checkBusiness({ subdomain: slug }, signal)).db;
    if (signal?.aborted) return;
    if (!db) throw new Error(`No business with the name “${slug}”.`);
    setBusiness({ ...chosen, slug, db });
    adoptTenant(db);
    setQuestion('phone');
  };
  const choose = (chosen: BusinessChoice, number?: string) => {
    if (number) setPhone(number);
    return run(signal => adopt(chosen, signal));
  };

  const follow = async ({ login: name, password, auto }: SignInLink) => {
    if (!auto || !name || !password) await choose({ slug: named });
    else {
      const signIn = (signal: AbortSignal) =>
        login(named, name, password, signal).then(() => onLogin(signal));
      if (await run(signIn)) return;
      // The message of the failed sign-in stays; the other ways need the business all the same.
      await adopt({ slug: named }).catch(() => {});
    }
    setFollowing(false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is followed once
  useEffect(() => {
    if (named) follow(link);
  }, []);

  const place = business.name || business.slug || 'your business';
  const asked = {
    business: () => (
      <FirstQuestion
        {...way}
        start={business.slug}
        own={business.slug ? undefined : ownBusiness()}
        onChoose={choose}
        onBack={own => {
          setBusiness(own);
          ask('phone');
        }}
        onUnknown={() => {
          setBusiness({});
          ask('password');
        }}
      />
    ),
    phone: () => (
      <>
        <PhoneSignIn {...way} place={place} phone={phone} onChoose={choose} />
        <Button
          secondary
          disabled={busy}
          label="Shared phone: sign in with a PIN"
          onPress={() => ask('pin')}
        />
        <Link label="Use a user name and password" onPress={() => ask('password')} />
      </>
    ),
    pin: () => <PinSignIn {...way} place={place} error={error} clearError={clearError} />,
    password: () => <PasswordSignIn {...way} business={business} name={link.login} />,
  };

  return (
    <SignInFrame error={question === 'pin' ? '' : error} busy={busy} onAgentMode={onAgentMode}>
      {following ? (
        <>
          <SectionLabel>{`Signing in to ${place}`}</SectionLabel>
          <Waiting />
        </>
      ) : (
        asked[question]()
      )}
      {following || question === 'business' ? null : (
        <Link
          label={backTo === 'phone' ? '← Sign in another way' : '← Another business'}
          onPress={() => ask(backTo)}
        />
      )}
    </SignInFrame>
  );
}
