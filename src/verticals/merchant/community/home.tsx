import { Button, Loaded, Page, Rows, type ScreenProps, StatGrid, useLoad } from '../../../kit';
import { communityProfile, communityRedemptions, communityWallet } from './calls';
import { fmtLocalFromUSD, ksh, moment } from './format';
import { ProfileRow } from './more';

/** Who came with an offer, what the wallet holds, and whether members can come at all. */
export function HomeScreen({ go }: ScreenProps) {
  const profile = useLoad(communityProfile);
  const wallet = useLoad(communityWallet);
  const redemptions = useLoad(communityRedemptions);
  return (
    <Page title="Your listing">
      <Button label="Show my counter QR" onPress={() => go('community-qr')} />
      <Loaded load={redemptions} failed="Could not load the redemptions">
        {({ redemptions: list = [] }) => (
          <Rows
            label={`Redemptions (${list.length})`}
            rows={list.slice(0, 5).map(one => ({
              key: one.id,
              title: one.member_name,
              lines: [one.item_name, moment(one.date)],
              right: `${ksh(one.shillings_saved)} off`,
              rightTone: 'good',
              onPress: () => go('community-redemptions'),
            }))}
            empty="No redemptions yet"
          />
        )}
      </Loaded>
      <Loaded load={wallet} failed="Could not load your wallet">
        {({ balance_usd }) => (
          <StatGrid
            stats={[
              {
                label: 'Campaign wallet',
                value: fmtLocalFromUSD(balance_usd),
                sub: 'Your refunded discounts',
                tone: 'good',
                onPress: () => go('community-wallet'),
              },
            ]}
          />
        )}
      </Loaded>
      <Loaded load={profile} failed="Could not load your profile">
        {({ profile: record = {} }) => (
          <ProfileRow profile={record} onPress={() => go('v1m-verification')} />
        )}
      </Loaded>
    </Page>
  );
}
