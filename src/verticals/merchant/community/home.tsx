/*
 * Gathers three answers on one page: redemptions still to be given, the wallet balance and the
 * profile. Each has its own load and its own error message, so one failing call leaves the other
 * two parts usable. The rows and figures here change nothing; a press leads to the screen where
 * the work is done.
 */
import { Button, Loaded, Page, Rows, type ScreenProps, StatGrid, useLoad } from '../../../kit';
import { communityProfile, communityRedemptions, communityWallet } from './calls';
import { fmtLocalFromUSD, ksh, moment } from './format';
import { ProfileRow } from './more';

/** What the counter still has to give, what the wallet holds, and whether members can come at all. */
export function HomeScreen({ go }: ScreenProps) {
  // The three loads start together on the first render, and none waits for another.
  const profile = useLoad(communityProfile);
  const wallet = useLoad(communityWallet);
  const redemptions = useLoad(communityRedemptions);
  return (
    <Page
      title="Your listing"
      action={
        <Button small secondary label="Notifications" onPress={() => go('v1m-notifications')} />
      }
    >
      <Button label="Show my counter QR" onPress={() => go('community-qr')} />
      <Loaded load={redemptions} failed="Could not load the discounts to give">
        {({ redemptions: list = [] }) => {
          // A record without the honoured mark counts as still to give, so a missing mark shows
          // the discount instead of hiding it. The label counts the whole list but only five rows
          // are drawn: with 8 waiting it reads (8) above the first five.
          const todo = list.filter(one => !one.honoured);
          return (
            <Rows
              label={`Discounts to give (${todo.length})`}
              rows={todo.slice(0, 5).map(one => ({
                key: one.id,
                title: one.member_name,
                lines: [one.item_name, moment(one.date)],
                right: `${ksh(one.shillings_saved)} off`,
                rightTone: 'good',
                // Each row opens the full list, not its own record, so that is also the way to
                // those beyond the fifth.
                onPress: () => go('community-redemptions'),
              }))}
              empty="Nothing waiting. Every redemption has been given."
            />
          );
        }}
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
