/*
 * Draws the page around the sign-in questions: brand, error line, card, the link to set up a
 * business and, if wanted, the agent button. It is dark whatever theme the app uses, and
 * everything inside gets that theme from the provider. The question itself comes in as `children`;
 * the frame knows only the error to show and whether something is running.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { Linking, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { settings } from '../../api/settings';
import { Button, Card, ErrorLine, FONT, Link, makeTheme, tw } from '../../kit';
import { BrandMark } from '../../kit/frame/brandMark';
import { useFieldInView } from '../../kit/keyboard';
import { ThemeProvider } from '../../kit/theme';

/**
 * Made once, outside the component, so that each render passes the provider the same object.
 */
const dark = makeTheme('dark');

interface SignInFrameProps {
  /** Why the last try failed. */
  error?: string;
  busy: boolean;
  /**
   * Without it the agent button is not shown at all.
   */
  onAgentMode?: () => void;
  /** What the card asks. */
  children: ReactNode;
}

/** What stands around every question of the sign-in. */
export function SignInFrame({ error, busy, onAgentMode, children }: SignInFrameProps) {
  // Added to the page's own spacing: a top inset of 47 starts the content at 47 + 28 = 75.
  const insets = useSafeAreaInsets();
  const page = useRef<ScrollView>(null);
  useFieldInView(page);
  useEffect(() => {
    // The error line stands above the card and may be scrolled out of sight while somebody types
    // below. Clearing the error does not move the page.
    if (error) page.current?.scrollTo({ y: 0 });
  }, [error]);
  // The scroll view takes its background from `dark` directly, because a theme hook in this
  // component would read the provider outside, not the one it renders.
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
        <ErrorLine>{error}</ErrorLine>
        <Card style={styles.card}>{children}</Card>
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

/**
 * `flexGrow` lets short content fill the screen, and `maxWidth` keeps the column narrow on wide
 * ones. The top and bottom padding set in the component override the 20 here, which remains for
 * the sides.
 */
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
  quiet: { fontSize: FONT.md, color: tw.slate400 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
});
