import { type ComponentType, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FONT, Pressable, RADIUS, type ScreenProps, useLoad, useTheme } from '../../../kit';
import { Path, Svg } from '../../../kit/drawing';
import { communityProfile, communityWallet } from './calls';
import { useCode } from './code';
import { fmtLocalFromUSD } from './format';

/** Puts the wallet and the bell above a screen, and the name of the business into the frame. */
export const withHead = (Screen: ComponentType<ScreenProps>) =>
  function WithHead(props: ScreenProps) {
    return (
      <View style={styles.fill}>
        {useCode() ? <Head {...props} /> : null}
        <Screen {...props} />
      </View>
    );
  };

function Head({ go, me, showFigure }: ScreenProps) {
  const theme = useTheme();
  const { balance_usd } = useLoad(communityWallet, undefined, { keep: true }).data ?? {};
  const { profile } = useLoad(communityProfile, undefined, { keep: true }).data ?? {};
  // Who is signed in to the back office has the name there already.
  const name = me ? undefined : profile?.name;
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
          <Text style={[styles.balance, { color: theme.p700 }]}>
            {balance_usd === undefined ? 'Wallet' : fmtLocalFromUSD(balance_usd)}
          </Text>
        </Pressable>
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
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: RADIUS.full,
  },
  balance: { fontSize: FONT.md, fontWeight: '800' },
});
