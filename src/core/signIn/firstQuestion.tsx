/*
 * Puts the opening question of the sign-in on the card: the search for a business, and below it
 * the ways on without one. The search and the guest sign-in use the same `run` and `busy`, so
 * while one of them works the other buttons wait. Everything else is handed up through callbacks,
 * and the parent decides which question comes next.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type BusinessChoice, loginAsGuest } from '../../api/signIn';
import { Button, FONT, Link, tw, useTheme } from '../../kit';
import { FindBusiness } from './findBusiness';
import type { SignInProps } from './way';

interface FirstQuestionProps extends SignInProps {
  /** The name to begin with, from a link. */
  start?: string;
  /** The business of this phone, for whoever came here by mistake. */
  own?: BusinessChoice;
  onChoose: (business: BusinessChoice, phone?: string) => Promise<unknown>;
  onBack: (own: BusinessChoice) => void;
  onUnknown: () => void;
}

/** Which business it is, or how to go on without one. */
export function FirstQuestion(props: FirstQuestionProps) {
  const { start, own, run, busy, onLogin, onChoose, onBack, onUnknown } = props;
  const theme = useTheme();
  // `busy` is also true during a business search. This flag tells whether the guest button is the
  // one at work, so that only then it shows "One moment...".
  const [asGuest, setAsGuest] = useState(false);
  const rule = <View style={[styles.rule, { backgroundColor: theme.line }]} />;
  const explore = async () => {
    setAsGuest(true);
    // Both steps share one `run` and one signal, and `onLogin` starts only after the guest login
    // has succeeded.
    await run(signal => loginAsGuest(signal).then(() => onLogin(signal)));
    setAsGuest(false);
  };
  return (
    <>
      <FindBusiness start={start} run={run} busy={busy} onChoose={onChoose} />
      <View style={styles.divider}>
        {rule}
        <Text style={styles.or}>or</Text>
        {rule}
      </View>
      <View style={styles.later}>
        <Button secondary disabled label="Scan the code from my agent" />
      </View>
      <Button secondary disabled={busy} label="I don't know my business name" onPress={onUnknown} />
      <Button
        secondary
        disabled={busy}
        label="Explore as guest"
        busy={busy && asGuest}
        busyLabel="One moment..."
        onPress={explore}
      />
      {own ? <Link label={`← Back to ${own.name}`} onPress={() => onBack(own)} /> : null}
    </>
  );
}

const styles = StyleSheet.create({
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rule: { flex: 1, height: 1 },
  or: { fontSize: FONT.md, color: tw.slate400 },
  later: { opacity: 0.4 },
});
