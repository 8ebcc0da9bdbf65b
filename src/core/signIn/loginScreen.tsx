import { useEffect, useState } from 'react';
import { Linking, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isWeb, settings } from '../../api/settings';
import {
  adoptTenant,
  type BusinessChoice,
  checkBusiness,
  login,
  loginAsGuest,
} from '../../api/signIn';
import { Button, Card, ErrorLine, FONT, Link, makeTheme, tw } from '../../kit';
import { failureText, within } from '../../kit/failure';
import { BrandMark } from '../../kit/frame/brandMark';
import { ThemeProvider } from '../../kit/theme';
import { FindBusiness } from './findBusiness';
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
  onLogin: () => Promise<void>;
  onAgentMode?: () => void;
  link?: SignInLink;
  /** Why the person has to sign in again. */
  message?: string;
}

/** What every way of signing in is given. */
export interface SignInProps {
  /**
   * Runs a call with everything locked, and says under the card why it failed: in the server's
   * words, else in ours. True when it went well.
   */
  run: (work: () => Promise<unknown>, refused?: string) => Promise<boolean>;
  busy: boolean;
  onLogin: () => Promise<void>;
}

type View_ = 'first-run' | 'method' | 'pin' | 'lookup';

const SIGN_IN_SECONDS = 30;
const dark = makeTheme('dark');

export function LoginScreen({ onLogin, onAgentMode, link, message = '' }: LoginScreenProps) {
  const insets = useSafeAreaInsets();
  const [view, setView] = useState<View_>('first-run');
  const [business, setBusiness] = useState<BusinessChoice>({ slug: link?.business });
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState(message);

  const run: SignInProps['run'] = async (work, refused) => {
    setBusy(true);
    setError('');
    try {
      await within(SIGN_IN_SECONDS, work);
      return true;
    } catch (failure) {
      setError(failureText(failure, refused));
      return false;
    } finally {
      setBusy(false);
    }
  };

  const show = (next: View_) => {
    setError('');
    setView(next);
  };

  /** Makes it the business of this phone, and asks who is there. */
  const choose = (chosen: BusinessChoice) =>
    run(async () => {
      const slug = chosen.slug || chosen.name || '';
      const db = chosen.db || (await checkBusiness({ subdomain: slug })).db;
      setBusiness({ ...chosen, slug });
      if (!db) throw new Error(`No business with the name “${slug}”.`);
      adoptTenant(db);
      setView('method');
    });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is followed once
  useEffect(() => {
    const { business: slug, login: name, password, auto } = link ?? {};
    if (!slug) return;
    const follow = async () => {
      if (auto && name && password) {
        if (await run(() => login(slug, name, password).then(onLogin))) return;
        setView('method');
      } else await choose({ slug });
    };
    follow();
  }, []);

  const way: SignInProps = { run, busy, onLogin };
  const place = business.name || business.slug || 'your business';

  return (
    <ThemeProvider theme={dark}>
      <ScrollView
        style={{ backgroundColor: dark.bg }}
        contentContainerStyle={[styles.page, { paddingTop: insets.top + 28 }]}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
      >
        <View style={styles.brand}>
          <BrandMark />
          <Text style={styles.wordmark}>Pelivox</Text>
        </View>
        <Card style={styles.card}>
          {view === 'first-run' ? (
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
                label="I don't know my business name"
                onPress={() => show('lookup')}
              />
              <Button
                secondary
                label="Explore as guest"
                busy={busy}
                busyLabel="One moment..."
                onPress={() => run(() => loginAsGuest().then(onLogin))}
              />
            </>
          ) : view === 'method' ? (
            <>
              <PhoneSignIn {...way} place={place} phone={link?.login} onChoose={choose} />
              <Button
                secondary
                disabled={busy}
                label="Shared phone: sign in with a PIN"
                onPress={() => show('pin')}
              />
              <Link label="Use a user name and password" onPress={() => show('lookup')} />
            </>
          ) : view === 'pin' ? (
            <PinSignIn {...way} place={place} />
          ) : (
            <PasswordSignIn {...way} name={link?.login} />
          )}
          {view === 'first-run' ? null : (
            <Link
              label={view === 'pin' ? '← Sign in another way' : '← Another business'}
              onPress={() => show(view === 'pin' ? 'method' : 'first-run')}
            />
          )}
        </Card>
        <ErrorLine>{error}</ErrorLine>
        <View style={styles.foot}>
          <Text style={styles.quiet}>Don't have a business on Pelivox yet?</Text>
          <Link
            label={`Set one up at ${settings.webDomain}`}
            onPress={() => isWeb && Linking.openURL(settings.signUpUrl)}
          />
        </View>
        {onAgentMode ? (
          <Button secondary label="I'm an agent — set up a client" onPress={onAgentMode} />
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
