/*
 * Shows the settings of the business and its till in one form and saves them. The same call serves
 * both directions: "get" fetches the stored record, "update" sends back what was typed. The form
 * stands inside `Loaded`, so it is built from the stored record and not from blanks.
 */
import { EntryForm, Loaded, Page, useLoad } from '../../kit';
import { dailyProfile } from './calls';

/**
 * Used as the start value, as the value of an emptied field and as the hint, so these three agree.
 * The note under the field spells out 21 (9pm) by hand and has to change along with it.
 */
const ROLLOVER_HOUR = 21;
const MAX_SALE = 500000;

/** The business and the rules of its till. */
export function ProfileScreen() {
  const profile = useLoad(dailyProfile, { action: 'get' });
  return (
    <Page title="Business Profile">
      <Loaded load={profile}>
        {stored => (
          <EntryForm
            record={stored}
            fields={{
              name: { label: 'Business name', shared: true, hint: 'e.g. Mama Njeri Shop' },
              location: { label: 'Location', shared: true, hint: 'e.g. Gikomba Market, Nairobi' },
              phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
              day_rollover_hour: {
                label: 'Day rollover hour (0-23)',
                kind: 'whole',
                start: ROLLOVER_HOUR,
                ifEmpty: ROLLOVER_HOUR,
                hint: String(ROLLOVER_HOUR),
                note: 'The hour when the business day resets. Default: 21 (9pm)',
              },
              max_sale_amount: {
                label: 'Max sale amount (KSh)',
                kind: 'whole',
                usual: MAX_SALE,
                hint: String(MAX_SALE),
              },
              require_category: { label: 'Require category on sales', kind: 'toggle' },
              allow_card: { label: 'Allow card payments', kind: 'toggle' },
            }}
            call={dailyProfile}
            entry={typed => ({ action: 'update', ...typed })}
            button="Save Changes"
            done={() => ['Saved!']}
          />
        )}
      </Loaded>
    </Page>
  );
}
