/*
 * Adds a strip with the wallet balance and a bell above a screen, and passes the business name out
 * through showFigure. withHead draws the strip only while there is a code, so nothing is asked of
 * the directory for an unconnected business. Head loads name and balance as one record through
 * communityHead, and formats the dollars as shillings.
 */
import { type ComponentType, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { makeCall } from '../../../api/call';
import {
  FONT,
  Icon,
  Link,
  Pressable,
  RADIUS,
  type ScreenProps,
  useLoad,
  useTheme,
} from '../../../kit';
import { Path, Svg } from '../../../kit/drawing';
import { communityProfile, communityWallet } from './calls';
import { useCode } from './code';
import { fmtLocalFromUSD } from './format';

/** What stands above every screen. It is kept between them, for each code. */
const communityHead = makeCall<{ code: string }, { name?: string; balance_usd?: number }>(
  'community/head',
  async (_, signal) => {
    // The two calls run side by side and share the signal, so dropping the load cancels both. If
    // either fails the whole head fails, and no half-filled record is returned. The code argument
    // is ignored here; it serves to tell one business's record from another's.
    const [{ profile }, { balance_usd }] = await Promise.all([
      communityProfile(undefined, signal),
      communityWallet(undefined, signal),
    ]);
    // A profile may be absent from the answer; the name is then undefined and the balance still
    // shows.
    return { name: profile?.name, balance_usd };
  },
);

/** Puts the wallet and the bell above a screen, and the name of the business into the frame. */
export const withHead = (Screen: ComponentType<ScreenProps>) =>
  function WithHead(props: ScreenProps) {
    // Both undefined and empty hide the strip, so it appears only once the stored code has been
    // read. The screen below is drawn in either case.
    const code = useCode();
    return (
      <View style={styles.fill}>
        {code ? <Head {...props} code={code} /> : null}
        <Screen {...props} />
      </View>
    );
  };

function Head({ code, go, me, showFigure }: ScreenProps & { code: string }) {
  const theme = useTheme();
  // The code is part of the request, so a change of code asks for a new record instead of showing
  // the former balance.
  const head = useLoad(communityHead, { code }, { keep: true });
  // Who is signed in to the back office has the name there already.
  const name = me ? undefined : head.data?.name;
  // Runs as an effect because it changes something outside this component, which must not happen
  // during render. It also reports undefined, both while the name is loading and when someone is
  // signed in.
  useEffect(() => showFigure(name), [name, showFigure]);
  return (
    <View style={{ backgroundColor: theme.surf }}>
      <View style={styles.head}>
        <Pressable
          role="button"
          aria-label="Campaign wallet"
          onPress={() => go('community-wallet')}
          style={[styles.wallet, { backgroundColor: theme.p50 }]}
        >
          <Icon name="wallet" size={18} color={theme.p700} />
          {head.data ? (
            <Text style={[styles.balance, { color: theme.p700 }]}>
              {fmtLocalFromUSD(head.data.balance_usd)}
            </Text>
          ) : null}
        </Pressable>
        {head.failure && !head.data ? <Link label="Retry" onPress={head.reload} /> : null}
        <Pressable
          role="button"
          aria-label="Notifications"
          onPress={() => go('v1m-notifications')}
          hitSlop={12}
        >
          <Bell color={theme.p700} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Drawn on a grid of 24 and shown at 22. The hitSlop of 12 on its button widens the touch area to
 * about 46 each way.
 */
const Bell = ({ color }: { color: string }) => (
  <Svg width={22} height={22} viewBox="0 0 24 24" fill="none" stroke={color} strokeWidth={2}>
    <Path d="M6 9a6 6 0 0 1 12 0c0 6 2 8 2 8H4s2-2 2-8z" />
    <Path d="M10 20.5h4" />
  </Svg>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  head: {
    width: '100%',
    maxWidth: 860,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 5,
  },
  wallet: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 14,
    borderRadius: RADIUS.full,
  },
  balance: { fontSize: FONT.md, fontWeight: '800' },
});
