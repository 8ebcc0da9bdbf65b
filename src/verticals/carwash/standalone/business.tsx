/*
 * Three screens of the standalone app: the log of changes, the business settings and the owner's
 * choices on data use. The first two only show what their calls bring. The third reads its
 * switches from the device's store when it opens and writes the whole list back at each change.
 */
import { useState } from 'react';
import { store } from '../../../core/offline/store';
import {
  join,
  Lines,
  Loaded,
  Note,
  Page,
  RecordList,
  SectionLabel,
  Toggle,
  useLoad,
} from '../../../kit';
import { carwashStandaloneAudit, carwashStandaloneSettings } from './calls';

/** Who changed what, and when. */
export function AuditScreen() {
  const changes = useLoad(carwashStandaloneAudit);
  return (
    <RecordList
      title="Audit log"
      load={changes}
      rows={({ audit }) => audit}
      empty="No audit entries yet."
      section={() => 'Every change'}
      row={({ description = '', by, at, type }) => ({
        title: description,
        lines: [join(by, at)],
        pill: type ? { text: type } : undefined,
      })}
    />
  );
}

export function SettingsScreen() {
  // A name or location that is missing or empty shows as a dash, and such a currency as KES.
  const settings = useLoad(carwashStandaloneSettings);
  return (
    <Page title="Business settings">
      <Loaded load={settings}>
        {({ settings: own }) => (
          <Lines
            label="Your business"
            lines={[
              { label: 'Business name', value: own?.business_name || '—' },
              { label: 'Location', value: own?.location || '—' },
              { label: 'Currency', value: own?.currency || 'KES' },
            ]}
          />
        )}
      </Loaded>
      <Note>Contact your Pelivox agent to update these settings.</Note>
    </Page>
  );
}

/**
 * Position matters: start values and stored answers are matched to these by index, so a use
 * inserted or moved here would take over another one's answer.
 */
const USES = [
  {
    label: 'Supplies, when we can get them cheaper',
    sub: 'Roughly what a car wash your size buys. Nothing identifies you to the supplier.',
  },
  {
    label: 'Showing a lender your own records',
    sub: 'Only a statement you choose to send, when you ask. We will never pass your numbers to a lender on our own.',
  },
  {
    label: 'Helping people find your business',
    sub: 'Your name, trade and location on a public list. Nothing about your money.',
  },
];
/**
 * One start value per use, in the same order: the first is on and the other two are off until the
 * owner changes them.
 */
const UNASKED = [true, false, false];
const CONSENT = 'pelivox_data_consent';

/** What the owner agreed to on this device. */
function readConsent(): boolean[] {
  // Each position is checked on its own: a stored [false, "yes"] gives [false, false, false],
  // where the first false is the stored one and the other two are start values. Text that does not
  // parse, or parses to null, ends in the catch and gives the start values throughout.
  try {
    const stored = JSON.parse(store[CONSENT] ?? '');
    return UNASKED.map((start, i) => (typeof stored[i] === 'boolean' ? stored[i] : start));
  } catch {
    return UNASKED;
  }
}

function keepConsent(consent: boolean[]) {
  try {
    store[CONSENT] = JSON.stringify(consent);
  } catch {
    // The switches stand as they were set for as long as the screen is open.
  }
}

/** What the business's records are used for. */
export function DataUseScreen() {
  // Passed as a function, so the store is read for the first render and not again on later ones.
  const [consent, setConsent] = useState(readConsent);
  const set = (at: number, on: boolean) => {
    // A new array, because the current one may be UNASKED itself, and a change in place would
    // alter the start values. Switching index 1 on turns [true, false, false] into [true, true,
    // false].
    const changed = consent.map((was, i) => (i === at ? on : was));
    setConsent(changed);
    keepConsent(changed);
  };
  return (
    <Page title="How your records are used">
      <Lines
        label="Always on — the app cannot work without these"
        lines={[
          {
            label: 'Running your app',
            note: 'Your services, staff and every wash recorded. Without this there is nothing to show you.',
          },
          {
            label: 'Support',
            note: 'Your agent sees whether the app is syncing. He has never been able to see your takings.',
          },
        ].map(use => ({ ...use, value: 'Always on', tone: 'good', strong: true }))}
      />
      <SectionLabel>Yours to switch off</SectionLabel>
      {USES.map((use, i) => (
        <Toggle key={use.label} {...use} value={consent[i] ?? false} onChange={on => set(i, on)} />
      ))}
    </Page>
  );
}
