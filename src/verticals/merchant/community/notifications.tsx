/*
 * Lists the notifications of the listing and opens a related screen when one is pressed. The same
 * loaded list decides whether the button to mark them read appears. Marking is one request without
 * parameters, not one for each row.
 */
import { Button, Page, Rows, type ScreenProps, useLoad, useSave } from '../../../kit';
import { communityNotifications, communityNotificationsRead } from './calls';
import { moment } from './format';
import { WhenReady } from './whenReady';

/**
 * Maps the kind of a notification to the screen it opens. A kind that is not listed here goes to
 * the home screen, so a new kind still leads somewhere.
 */
const SCREENS: Record<string, string> = {
  redemption: 'community-redemptions',
  wallet: 'community-wallet',
  offer: 'v1m-offers',
  verification: 'v1m-verification',
};

/** What happened on the listing while nobody looked. */
export function NotificationsScreen({ go }: ScreenProps) {
  const notifications = useLoad(communityNotifications);
  const markRead = useSave(communityNotificationsRead);
  // Undefined until the list has loaded, which keeps the button hidden. A notification without a
  // read flag counts as unread.
  const unread = notifications.data?.notifications?.some(one => !one.read);
  return (
    <Page
      title="Notifications"
      action={
        unread ? (
          <Button
            small
            secondary
            label="Mark all read"
            busy={markRead.sending()}
            onPress={() => markRead.send()}
          />
        ) : null
      }
    >
      <WhenReady load={notifications}>
        {({ notifications: list = [] }) => (
          <Rows
            rows={list.map(one => ({
              key: one.id,
              title: one.title,
              lines: [one.body, moment(one.date)],
              pill: one.read ? undefined : { text: 'New', ink: 'good' },
              onPress: () => go(SCREENS[one.kind] ?? 'v1m-home'),
            }))}
            empty="Nothing here yet. You will hear when a member redeems, when your wallet is credited, and when an offer is ending."
          />
        )}
      </WhenReady>
    </Page>
  );
}
