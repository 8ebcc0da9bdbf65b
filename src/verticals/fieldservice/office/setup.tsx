/*
 * Lets the owner of the right permission change the services, the general settings and the
 * commission rules. Services are a list whose add button and rows open the same form. The profile
 * and settings screens are two sets of fields over one configuration, both drawn by Settings,
 * which loads it, edits a part and saves. Commission rules use the same pair of calls but have a
 * form of their own, because the rate is stored as a fraction and typed in percent.
 */
import {
  EntryForm,
  type FieldSpecs,
  FormCard,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { fieldServices, type Service } from '../calls';
import { fieldConfig, fieldConfigSave, fieldServiceSave } from './calls';

/** What is offered, and for how much. */
export function ServicesAndPricesScreen({ me }: ScreenProps) {
  // Read from the save call itself, so the screen follows if that call is given to another
  // permission. It governs both ways into the form: adding and opening a row.
  const mayChange = may(fieldServiceSave.for, me);
  const services = useLoad(fieldServices);
  // Serves new and existing services alike; without `service` it starts empty. What was typed is
  // spread over the record, so the id and untouched fields survive: { id: 4, price: 500 } with a
  // typed price of 600 is sent as { id: 4, price: 600 }.
  const form = (onClose: () => void, service?: Service) => (
    <EntryForm
      title={service ? 'Edit Service' : 'New Service'}
      record={service}
      fields={{
        name: { label: 'Name', hint: 'e.g. Pipe Repair', need: 'Name is required' },
        description: { label: 'Description', kind: 'note' },
        price: { label: 'Price (KSh)', kind: 'amount', ifEmpty: 0, emptyIsUnset: true },
        duration_hours: { label: 'Duration (hours)', kind: 'quantity', usual: 1 },
      }}
      call={fieldServiceSave}
      entry={typed => ({ ...service, ...typed })}
      button="Save Service"
      onClose={onClose}
    />
  );
  // Without the permission `add` is false and opening a row gives false, so the list can only be
  // read. Note that `open` hands over the service first, while `form` takes the closing function
  // first.
  return (
    <RecordList
      title="Services & Prices"
      add={mayChange && { label: '+ Add', form }}
      load={services}
      rows={answer => answer.services}
      empty="No services yet. Tap + Add to create one."
      row={({ id, name, description, price, duration_hours }) => ({
        key: id,
        title: name,
        lines: [description || 'No description'],
        right: money(price),
        under: `${duration_hours}h`,
      })}
      open={(service, close) => mayChange && form(close, service)}
    />
  );
}

/**
 * The keys of `fields` must be keys of the configuration, as what is typed is merged into it under
 * those names. `saved` is the text that goes with the heading 'Saved'.
 */
interface SettingsProps {
  title: string;
  fields: FieldSpecs;
  button: string;
  saved: string;
}

/** Some of the business's settings. The others go back as they were read. */
function Settings({ title, fields, button, saved }: SettingsProps) {
  // The form is drawn inside Loaded because saving needs what was read. If { currency: 'KES',
  // arrears_grace_days: 7 } was read and the currency is changed to 'USD', both settings are sent,
  // with the grace days still at 7.
  const config = useLoad(fieldConfig);
  return (
    <Page title={title}>
      <Loaded load={config}>
        {held => (
          <FormCard>
            <EntryForm
              record={held}
              fields={fields}
              call={fieldConfigSave}
              entry={typed => ({ ...held, ...typed })}
              button={button}
              done={() => ['Saved', saved]}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

export const BusinessProfileScreen = () => (
  <Settings
    title="Business Profile"
    fields={{
      currency: { label: 'Currency', start: 'KES', emptyIsUnset: true },
      default_payment_terms: {
        label: 'Default Payment Terms (days)',
        kind: 'whole',
        usual: 7,
      },
    }}
    button="Save Profile"
    saved="Profile updated"
  />
);

export const BusinessSettingsScreen = () => (
  <Settings
    title="Business Settings"
    fields={{
      day_rollover_hour: { label: 'Day rollover hour', kind: 'whole', usual: 18 },
      parts_markup_default: { label: 'Default parts markup', kind: 'quantity', usual: 2 },
      sms_reminder_days: { label: 'SMS reminder (days before)', kind: 'whole', usual: 2 },
      arrears_grace_days: { label: 'Arrears grace days', kind: 'whole', usual: 7 },
      job_auto_invoice: { label: 'Auto-invoice on completion', kind: 'toggle' },
      require_diagnosis: { label: 'Require diagnosis', kind: 'toggle' },
      require_parts_cost: { label: 'Require parts cost', kind: 'toggle', start: true },
    }}
    button="Save Settings"
    saved="Settings updated"
  />
);

/** What the technicians earn on a job. */
export function CommissionRulesScreen() {
  // Basis and rate are edited together, and the note under the fields follows the rate as it is
  // typed, before anything is saved.
  const config = useLoad(fieldConfig);
  return (
    <Page title="Commission Rules">
      <Loaded load={config}>
        {({ commission_rate, commission_basis }) => {
          // Kept as the exact fraction so that it can be sent back unrounded; a business with no
          // rate yet starts from 0.2, shown as 20.
          const share = commission_rate || 0.2;
          // The field takes whole numbers, and the product can be slightly off: 0.29 * 100 gives
          // 28.999999999999996, which rounds to 29. On saving, this is the number the field is
          // compared with: left at 29 it sends the stored fraction, changed to 15 it sends 0.15.
          const inPercent = Math.round(share * 100);
          return (
            <FormCard>
              <EntryForm
                record={{ rate: inPercent, commission_basis }}
                fields={{
                  rate: { label: 'Commission Rate (%)', kind: 'whole', usual: 20 },
                  commission_basis: {
                    label: 'Commission Basis',
                    options: [
                      { value: 'revenue', label: 'Revenue (total job amount)' },
                      { value: 'revenue_minus_parts', label: 'Revenue minus Parts cost' },
                    ],
                  },
                }}
                call={fieldConfigSave}
                // A stored 12.5% reads 13%, and stays what it is until somebody types another rate.
                entry={({ rate, commission_basis }) => ({
                  commission_rate: rate === inPercent ? share : rate / 100,
                  commission_basis,
                })}
                button="Save Commission Rules"
                done={() => ['Saved', 'Commission rules updated']}
              >
                {({ rate }) => <Note>{`Technicians earn ${rate}% of each completed job`}</Note>}
              </EntryForm>
            </FormCard>
          );
        }}
      </Loaded>
    </Page>
  );
}
