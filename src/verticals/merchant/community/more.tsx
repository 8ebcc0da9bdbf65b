/*
 * Shows the way to the remaining screens of the listing, topped by a one-line summary of the
 * business. The profile load feeds that summary alone, so the menu below does not wait for it.
 * Each menu entry carries the key that is handed to the navigation when its row is pressed.
 */
import { initialsOf } from '../../../core/staff';
import { Button, Loaded, notice, Page, Rows, type ScreenProps, useLoad } from '../../../kit';
import { communityProfile, type Profile } from './calls';

/**
 * Each entry is title, note and screen key, in that order, because the rows are built by unpacking
 * them by position. The const assertion keeps the keys as literal types instead of widening them
 * to string.
 */
const MENU = [
  ['Business profile', 'Name, category, hours, photos', 'v1m-profile'],
  ['Verification and listing', 'What members can see', 'v1m-verification'],
  ['Counter QR code', 'Print it for your counter', 'community-qr'],
  ['Campaign wallet', 'Your refunded discounts', 'community-wallet'],
  ['Customer activity', 'Who came in this week', 'community-customers'],
  ['Notifications', 'Redemptions and wallet', 'v1m-notifications'],
] as const;

/** The rest of the listing, with a word on each screen, and where to ask for help. */
export function MoreScreen({ go }: ScreenProps) {
  const load = useLoad(communityProfile);
  return (
    <Page title="More">
      <Loaded load={load}>
        {({ profile = {} }) => <ProfileRow profile={profile} onPress={() => go('v1m-profile')} />}
      </Loaded>
      <Rows
        rows={MENU.map(([title, note, key]) => ({
          title,
          lines: [note],
          right: '›',
          onPress: () => go(key),
        }))}
      />
      <Button
        secondary
        label="Help and support"
        onPress={() =>
          notice(
            'Support',
            'Your agent is the first person to ask — they know your setup. Pelivox support handles anything about the wallet or your listing.',
          )
        }
      />
    </Page>
  );
}

/** The business in one line: its name, its trade, and whether members can find it. */
export function ProfileRow(props: { profile: Partial<Profile>; onPress: () => void }) {
  // The profile may be partial, even an empty object, so the name falls back to an empty title and
  // the category may be missing.
  const { profile, onPress } = props;
  // A missing is_listed reads as not listed, so the row never claims more than the record says.
  const pill = profile.is_listed
    ? { text: 'Listed', ink: 'good' }
    : { text: 'Not listed', ink: 'warn' };
  return (
    <Rows
      rows={[
        {
          lead: initialsOf({ name: profile.name }),
          title: profile.name ?? '',
          lines: [profile.category?.name],
          pill,
          onPress,
        },
      ]}
    />
  );
}
