/*
 * Holds the settings pages for contract rules, billing and the business profile, along with two
 * pages of fixed content, on certificates and the audit log. The three forms share one wrapper,
 * which loads the configuration and hands each form the record, the save call and the text for a
 * refusal. A page then adds only its fields, its button and its closing notice. All three read and
 * save through the same pair of calls, so they are views of one configuration, and a field's key
 * must be the name it has there.
 */
import type { ReactNode } from 'react';
import { EntryForm, FormCard, Loaded, Note, Page, Rows, useLoad } from '../../../kit';
import { samplePage } from '../../../kit/samples';
import { type Config, CYCLES, cleaningConfig, cleaningConfigSave } from './calls';

interface SetupProps {
  title: string;
  /**
   * A function rather than plain elements, since the form can be built only once the record has
   * arrived. Its argument is spread straight into EntryForm, so these names must match that
   * component's props.
   */
  children: (form: {
    /**
     * Partial, because an answer without a configuration falls back to an empty object and the
     * fields must cope with any setting being absent.
     */
    record: Partial<Config>;
    /**
     * Typed from the call itself, so a change to what the call takes shows up here without a
     * second declaration.
     */
    call: typeof cleaningConfigSave;
    refused: string;
  }) => ReactNode;
}

/** A part of the business's settings. */
function Setup({ title, children }: SetupProps) {
  const load = useLoad(cleaningConfig);
  // The form is drawn inside Loaded, so it starts with the record already in hand.
  return (
    <Page title={title}>
      <Loaded load={load}>
        {({ config: record = {} }) => (
          <FormCard>
            {children({ record, call: cleaningConfigSave, refused: 'Failed to save' })}
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The late fee gives 0 both as its start and for an emptied field, while the other three name a
 * usual figure: 7 days of grace, 60 days to suspension and 12 months of contract. This page only
 * records the rules; nothing in it charges a fee or suspends a client.
 */
export const ContractRulesScreen = () => (
  <Setup title="Contract Rules">
    {form => (
      <EntryForm
        {...form}
        fields={{
          late_fee_rate: {
            label: 'Late Fee Rate (%)',
            kind: 'quantity',
            hint: 'e.g. 5',
            start: 0,
            ifEmpty: 0,
            note: 'Percentage charged on overdue balances per month',
          },
          grace_days: {
            label: 'Grace Period (days)',
            hint: 'e.g. 7',
            kind: 'quantity',
            usual: 7,
            note: 'Days after due date before late fees apply',
          },
          auto_suspend_days: {
            label: 'Auto-Suspend After (days)',
            hint: 'e.g. 60',
            kind: 'quantity',
            usual: 60,
            note: 'Days overdue before service is automatically suspended',
          },
          default_contract_months: {
            label: 'Default Contract Duration (months)',
            hint: 'e.g. 12',
            kind: 'quantity',
            usual: 12,
            note: 'Default duration for new contracts',
          },
        }}
        button="Save Rules"
        done={() => ['Saved', 'Contract rules updated.']}
      />
    )}
  </Setup>
);

/**
 * The cycle is picked from CYCLES and starts as monthly. The billing day and the payment terms
 * name a usual figure, 1 and 30, and repeat it as the hint, so the two should be changed together.
 * The invoice prefix and the receipt footer have only an example as a hint, which is not a value.
 */
export const BillingSettingsScreen = () => (
  <Setup title="Billing Settings">
    {form => (
      <EntryForm
        {...form}
        fields={{
          billing_cycle: { label: 'Billing Cycle', options: CYCLES, start: 'monthly' },
          billing_day: {
            label: 'Billing Day of Month',
            hint: '1',
            kind: 'quantity',
            usual: 1,
          },
          invoice_prefix: { label: 'Invoice Number Prefix', hint: 'e.g. CLN-' },
          payment_terms_days: {
            label: 'Payment Terms (days)',
            hint: '30',
            kind: 'quantity',
            usual: 30,
          },
          receipt_footer: {
            label: 'Receipt Footer Text',
            kind: 'note',
            hint: 'e.g. Thank you for your business!',
          },
        }}
        button="Save Settings"
        done={() => ['Saved', 'Billing settings updated.']}
      />
    )}
  </Setup>
);

/**
 * The name is the one field with a need text, which goes with the star in its label. The other
 * fields have none, so a profile can be saved with just a name.
 */
export const ProfileScreen = () => (
  <Setup title="Business Profile">
    {form => (
      <EntryForm
        {...form}
        fields={{
          business_name: {
            label: 'Business Name *',
            shared: true,
            hint: 'Your business name',
            need: 'Business name is required.',
          },
          business_phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
          business_email: { label: 'Email', kind: 'email', hint: 'name@example.com' },
          city: { label: 'City', hint: 'e.g. Nairobi' },
          address: { label: 'Address', kind: 'note', hint: 'Physical address' },
        }}
        button="Save Profile"
        lacks="Required"
        done={() => ['Saved', 'Business profile updated.']}
      />
    )}
  </Setup>
);

/**
 * Plain titles, each turned into a row of its own by the certificates page.
 */
const FEATURES = [
  'Custom certificate branding with your logo',
  'Auto-fill client and service details',
  'PDF generation and email delivery',
  'Certificate validity period tracking',
  'Renewal reminders for expiring certificates',
];

/**
 * Loads and saves nothing, so it does without the settings wrapper and uses Page directly.
 */
export const CertificatesScreen = () => (
  <Page title="Fumigation Certificates" line="Coming Soon">
    <Note>
      Fumigation certificate templates will allow you to generate professional certificates for your
      clients after pest control services.
    </Note>
    <Rows label="Planned Features" rows={FEATURES.map(title => ({ title }))} />
  </Page>
);

/**
 * The rows are fixed examples, not records from the server. Each is written as one string with " |
 * " between what happened, when, and the details, and new rows should keep that order. The office
 * table passes this through sampleScreens instead of naming it as a screen.
 */
export const AUDIT = samplePage(
  'Business',
  'Audit Log',
  'Audit logging is in preview. Full activity tracking will be available in a future update.',
  {
    rows: [
      'Payment recorded | Today, 10:30 AM | KSh 5,000 from Baobab Traders - Cash · By: Owner',
      'Visit completed | Today, 09:15 AM | Jacaranda House - 45 min · By: Team Alpha',
      'Client added | Yesterday, 04:00 PM | New client: Msasa Plaza · By: Owner',
      'Invoice generated | Yesterday, 12:00 AM | 12 invoices for August 2026 · By: System',
      'Contract renewed | 2 days ago | Baobab Traders - 12 months · By: Owner',
    ],
  },
);
