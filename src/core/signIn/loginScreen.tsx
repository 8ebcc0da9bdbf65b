import { useEffect, useRef, useState } from 'react';
import { Linking, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { session } from '../../api/client';
import { adoptTenant, ownBusiness } from '../../api/device';
import { settings } from '../../api/settings';
import { type BusinessChoice, checkBusiness, login, loginAsGuest } from '../../api/signIn';
import {
  Button,
  Card,
  ErrorLine,
  FONT,
  Link,
  makeTheme,
  SectionLabel,
  tw,
  Waiting,
} from '../../kit';
import { useBackStep } from '../../kit/backStep';
import { failureText, within } from '../../kit/failure';
import { BrandMark } from '../../kit/frame/brandMark';
import { useFieldInView } from '../../kit/keyboard';
import { ThemeProvider } from '../../kit/theme';
import { FindBusiness, slugOf } from './findBusiness';
import { PasswordSignIn } from './passwordSignIn';
import { PhoneSignIn } from './phoneSignIn';
import { PinSignIn } from './pinSignIn';

/** A business, and perhaps a person, that a sign-in link names. */
export interface SignInLink {
  business?: string;
  login?: string;
  password?: string;
  auto?: boolean;
}

interface LoginScreenProps {
  /** Takes up the session that a way of signing in has made. Throws when there is none. */
  onLogin: (signal: AbortSignal) => Promise<void>;
  onAgentMode?: () => void;
  link?: SignInLink;
  /** The business that this phone is for, when it has one. */
  business?: BusinessChoice;
  /** Why the person has to sign in again. */
  message?: string;
}

/** What every way of signing in is given. */
export interface SignInProps {
  /**
   * Runs a call while everything else is locked, and says why it failed: in the server's words, else
   * in ours. True when it went well.
   */
  run: (work: (signal: AbortSignal) => Promise<unknown>, refused?: string) => Promise<boolean>;
  busy: boolean;
  onLogin: (signal: AbortSignal) => Promise<void>;
}

/** What the card asks: which business, a phone, a PIN, or a user name and password. */
type Question = 'business' | 'phone' | 'pin' | 'password';

const SIGN_IN_SECONDS = 30;
const dark = makeTheme('dark');

export function LoginScreen(props: LoginScreenProps) {
  const { onLogin, onAgentMode, link = {}, message = '' } = props;
  const insets = useSafeAreaInsets();
  const page = useRef<ScrollView>(null);
  useFieldInView(page);
  const running = useRef(false);
  const [business, setBusiness] = useState<BusinessChoice>(
    props.business ?? { slug: slugOf(link.business ?? '') },
  );
  const [question, setQuestion] = useState<Question>(
    // Where the last one came in by PIN, the next one taps a name.
    !props.business ? 'business' : session.byPin ? 'pin' : 'phone',
  );
  const [phone, setPhone] = useState(link.login ?? '');
  const [busy, setBusy] = useState(false);
  const [asGuest, setAsGuest] = useState(false);
  const [error, setError] = useState(message);
  const [following, setFollowing] = useState(Boolean(slugOf(link.business ?? '')));

  const run: SignInProps['run'] = async (work, refused) => {
    if (running.current) return false;
    running.current = true;
    setBusy(true);
    setError('');
    try {
      await within(SIGN_IN_SECONDS, work);
      return true;
    } catch (failure) {
      setError(failureText(failure, refused));
      page.current?.scrollTo({ y: 0 });
      return false;
    } finally {
      running.current = false;
      setBusy(false);
    }
  };

  const ask = (next: Question) => {
    if (busy) return;
    setError('');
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is followed once
  useEffect(() => {
    const slug = slugOf(link.business ?? '');
    if (!slug) return;
    const follow = async () => {
      const { login: name, password, auto } = link;
      if (!auto || !name || !password) await choose({ slug });
      else {
        const done = await run(signal =>
          login(slug, name, password, signal).then(() => onLogin(signal)),
        );
        if (done) return;
        // The message of the failed sign-in stays; the other ways need the business all the same.
        await adopt({ slug }).catch(() => {});
      }
      setFollowing(false);
    };
    follow();
  }, []);

  const way: SignInProps = { run, busy, onLogin };
  const place = business.name || business.slug || 'your business';
  /** Whoever came here by mistake finds the way back to the business of this phone. */
  const own = business.slug ? undefined : ownBusiness();

  const asked = () => {
    switch (question) {
      case 'business':
        return (
          <>
            <FindBusiness start={business.slug} run={run} busy={busy} onChoose={choose} />
            <View style={styles.divider}>
              <View style={styles.rule} />
              <Text style={styles.quiet}>or</Text>
              <View style={styles.rule} />
            </View>
            <View style={styles.later}>
              <Button secondary disabled label="Scan the code from my agent" />
            </View>
            <Button
              secondary
              disabled={busy}
              label="I don't know my business name"
              onPress={() => {
                setBusiness({});
                ask('password');
              }}
            />
            <Button
              secondary
              disabled={busy}
              label="Explore as guest"
              busy={busy && asGuest}
              busyLabel="One moment..."
              onPress={async () => {
                setAsGuest(true);
                await run(signal => loginAsGuest(signal).then(() => onLogin(signal)));
                setAsGuest(false);
              }}
            />
            {own ? (
              <Link
                label={`← Back to ${own.name}`}
                onPress={() => {
                  setBusiness(own);
                  ask('phone');
                }}
              />
            ) : null}
          </>
        );
      case 'phone':
        return (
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
        );
      case 'pin':
        return <PinSignIn {...way} place={place} error={error} clearError={() => setError('')} />;
      case 'password':
        return <PasswordSignIn {...way} business={business} name={link.login} />;
    }
  };

  return (
    <ThemeProvider theme={dark}>
      <ScrollView
        role="main"
        ref={page}
        style={{ backgroundColor: dark.bg }}
        contentContainerStyle={[
          styles.page,
          { paddingTop: insets.top + 28, paddingBottom: insets.bottom + 20 },
        ]}
        keyboardShouldPersistTaps="handled"
      >
        <View style={styles.brand}>
          <BrandMark />
          <Text style={styles.wordmark}>Pelivox</Text>
        </View>
        {question === 'pin' ? null : <ErrorLine>{error}</ErrorLine>}
        <Card style={styles.card}>
          {following ? (
            <>
              <SectionLabel>{`Signing in to ${place}`}</SectionLabel>
              <Waiting />
            </>
          ) : (
            <>
              {asked()}
              {question === 'business' ? null : (
                <Link
                  label={backTo === 'phone' ? '← Sign in another way' : '← Another business'}
                  onPress={() => ask(backTo)}
                />
              )}
            </>
          )}
        </Card>
        <View style={styles.foot}>
          <Text style={styles.quiet}>Don't have a business on Pelivox yet?</Text>
          <Link
            label={`Set one up at ${settings.webDomain}`}
            onPress={() => Linking.openURL(settings.signUpUrl)}
          />
        </View>
        {onAgentMode ? (
          <Button
            secondary
            disabled={busy}
            label="I'm an agent — set up a client"
            onPress={onAgentMode}
          />
        ) : null}
      </ScrollView>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 460,
    alignSelf: 'center',
    padding: 20,
    gap: 18,
  },
  brand: { alignItems: 'center', gap: 10 },
  wordmark: { fontSize: FONT['3xl'], fontWeight: '800', letterSpacing: -0.7, color: '#FFFFFF' },
  card: { padding: 20, gap: 14 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rule: { flex: 1, height: 1, backgroundColor: dark.line },
  quiet: { fontSize: FONT.md, color: tw.slate400 },
  later: { opacity: 0.4 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
});
