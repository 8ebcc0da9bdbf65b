/*
 * Shows an owner how far the trading record has come towards stock credit, and takes or withdraws
 * the agreement to share it with lenders. Both screens read the same meter: the first turns it
 * into a progress bar and a note, the second takes from it whether consent stands. Whether a
 * lending partner is live changes the wording on both, so that nobody is told of sharing that does
 * not happen yet.
 */
import {
  Bars,
  Button,
  Link,
  Loaded,
  Note,
  Page,
  Rows,
  type ScreenProps,
  said,
  Tip,
  useLoad,
  useSave,
} from '../../kit';
import { merchantConsent, merchantCreditMeter } from './calls';

/** How far the trading record has come towards stock credit. */
export function CreditMeterScreen({ go }: ScreenProps) {
  // The bar's share is a percentage: 45 days of a target of 180 gives 25. It does not decide
  // whether the owner may apply, as `eligible` comes with the answer. The note has four wordings,
  // for eligible or not and partners live or not; missing flags count as no, so a sparse answer
  // gets the most cautious text.
  const meter = useLoad(merchantCreditMeter);
  return (
    <Page title="Credit" line="Your trading record, for stock credit">
      <Loaded load={meter} failed="Could not load your record">
        {({ days_active = 0, target_days = 180, agent_verified, eligible, partners_live }) => (
          <>
            {agent_verified ? null : (
              <Tip
                tone="warn"
                title="Get verified by a Pelivox agent to start building your record."
              />
            )}
            <Bars
              bars={[
                {
                  label: 'Days trading',
                  value: `${days_active} of ${target_days}`,
                  share: (days_active / target_days) * 100,
                },
              ]}
            />
            <Note>
              {eligible
                ? partners_live
                  ? 'Your record covers six months of trading. You can apply for stock credit now.'
                  : 'Your record now covers six months of trading. No lending partner is connected yet — when one is, this is the record they read.'
                : partners_live
                  ? `Trade for ${target_days} days and you can apply for stock credit through our lending partners.`
                  : 'This counts the days you actually sold something. We are still arranging lending partners — nothing is shared with anyone yet.'}
            </Note>
            <Link label="What would be shared →" onPress={() => go('consent')} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What a lender would be shown, and the owner's word on it. */
export function ConsentScreen() {
  const meter = useLoad(merchantCreditMeter);
  // Read outside `Loaded`, before there may be any data, hence the empty object. A missing
  // `consent_granted` counts as not agreed. The value comes from the meter and is not copied into
  // state, so the button follows what was recorded and not what was last tapped.
  const { consent_granted: agreed = false, partners_live } = meter.data ?? {};
  // One call serves both directions. The button sends the opposite of `agreed`: an owner who has
  // agreed sends `granted: false` and is asked to confirm the withdrawal, while the others send
  // true and are asked to confirm the sharing. The label, the request and the question all hang on
  // `agreed` and must change together.
  const save = useSave(merchantConsent, {
    refused: 'That did not save.',
    // Goes by the value that was sent, because `agreed` may already have changed by the time the
    // answer is handled.
    done: (_, { granted }) => said(granted ? 'Saved. You can withdraw at any time.' : 'Withdrawn.'),
  });
  return (
    <Page title="Sharing your record">
      <Loaded load={meter}>
        {() => (
          <>
            {partners_live ? null : (
              <Tip
                tone="warn"
                title="Nothing is shared with anyone today."
                body="We have no lending partner connected yet. Agreeing now only means your record is ready the day one is."
              />
            )}
            <Rows
              rows={[
                {
                  title: 'What would be shared',
                  lines: [
                    'Daily takings series, days active, average ticket, debt behaviour, trade, ward, agent verification status.',
                  ],
                },
                {
                  title: 'What would never be shared',
                  lines: ['Customer names, individual transactions, phone contacts.'],
                },
                {
                  title: 'Who with',
                  lines: [
                    partners_live
                      ? 'Licensed lending partners.'
                      : 'Licensed lending partners, once one is connected. None is today.',
                  ],
                },
                {
                  title: 'Withdraw',
                  lines: ['You can withdraw at any time with immediate effect.'],
                },
              ]}
            />
            <Button
              label={agreed ? 'Agreed ✓ — withdraw' : 'I agree'}
              secondary={agreed}
              {...save.button(
                { scope: 'credit_data_sharing', granted: !agreed, device: 'android' },
                undefined,
                agreed
                  ? [
                      'Withdraw your agreement?',
                      'Your record stops being available to any lender, from now on.',
                      'Yes, withdraw',
                    ]
                  : [
                      'Agree to share your record?',
                      `You are agreeing that the figures above may be shown to a licensed lender.${partners_live ? '' : ' Nothing is shared today.'}`,
                      'Yes, I agree',
                    ],
              )}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
