/*
 * Shows an owner whether members can see the business and which conditions are still open. One
 * load of the profile feeds everything: `is_listed` picks the tip at the top, while `conditions`
 * turns the other fields into rows with a tick or an empty circle. The two are read separately, so
 * ticks in every row do not by themselves switch the tip to listed.
 */
import {
  Button,
  formatDay,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  Tip,
  useLoad,
} from '../../../kit';
import { communityProfile, type Profile } from './calls';

/** What still keeps members from seeing the business. */
export function VerificationScreen({ go }: ScreenProps) {
  const load = useLoad(communityProfile);
  return (
    <Page title="Verification">
      <Loaded load={load}>
        {({ profile = {} }) => (
          <>
            {profile.is_listed ? (
              <Tip
                title="You are listed on Lusiva"
                body="Members near you can find your shop and your offers."
              />
            ) : (
              <Tip
                tone="warn"
                title="Not visible to members yet"
                body="Approval and listing are two different things. Everything below has to be true before members can see you."
              />
            )}
            <Rows
              rows={conditions(profile).map(({ title, met, note }) => ({
                title,
                lead: met ? '✓' : '○',
                lines: [note],
              }))}
            />
            {profile.live_offer_count ? null : (
              <Button label="Create an offer" onPress={() => go('v1m-offer')} />
            )}
            <Tip
              title="What Pelivox claims about you"
              body="Only that the business exists and was checked on a date. Nothing about quality, and no endorsement — a narrow, honest claim survives a bad actor."
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Takes a partial profile, and an empty one gives three unmet rows. A count of 0 and a missing
 * count are treated alike. With 2 photos and 0 live offers the photo row is ticked and says "2
 * uploaded", the offer row stays open, and the screen adds the button to create one.
 */
function conditions(profile: Partial<Profile>) {
  const { state, verified_on, verification_claim, photo_count, live_offer_count } = profile;
  // Used just when `verified_on` is present. The tick depends on `state` and the note on the date,
  // so either can come without the other. Without a claim text, `trim` removes the space left
  // before the bracketed date.
  const checked = formatDay(verified_on, { day: 'numeric', month: 'long', year: 'numeric' });
  return [
    {
      title: 'Business checked and approved',
      met: state === 'approved',
      note: verified_on
        ? `${verification_claim || ''} (${checked})`.trim()
        : 'Pelivox reviews every business before it is listed.',
    },
    {
      title: 'At least one photo',
      met: Boolean(photo_count),
      note: photo_count ? `${photo_count} uploaded` : 'Nobody should ever see a blank profile.',
    },
    {
      title: 'At least one live offer',
      met: Boolean(live_offer_count),
      note: live_offer_count
        ? `${live_offer_count} live`
        : 'Without one you are a directory entry, not a participant.',
    },
  ];
}
