/*
 * Screens for what a job is priced from: materials, job templates, staff rates and the business
 * settings. Each one loads through useLoad and hands the answer to a RecordList or an EntryForm,
 * so no data is shared between them here. Materials and settings can be changed, each through a
 * form that sends its entry to one call. What a user may see or open is decided at render time
 * with may.
 */
import {
  EntryForm,
  formatNumber,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  titled,
  useLoad,
  wholeMoney,
} from '../../kit';
import {
  jobMaterialPrice,
  jobMaterials,
  jobSettings,
  jobSettingsSave,
  jobStaff,
  jobTemplates,
  type Material,
} from './calls';
import { LABOUR_RATE } from './sums';

/**
 * Prices one unit out of a pack, to one decimal: 1980 for a pack of 6 gives "KSh 330.0". A size of
 * 0 counts as 1, since dividing by 0 would show Infinity. With one argument the price is taken as
 * a unit price already.
 */
const unitPrice = (price = 0, size = 1) => `KSh ${(price / (size || 1)).toFixed(1)}`;

/**
 * Uses || rather than ??, so that an empty category also lands under "Other" and not under a blank
 * heading.
 */
const categoryOf = ({ category }: { category?: string }) => category || 'Other';

export function MaterialsScreen({ me }: ScreenProps) {
  const materials = useLoad(jobMaterials);
  // The record holds pack_price alone, so entry has to add the id again for the call to know which
  // material is meant. The note below the field works out the unit price from what is being typed
  // and the stored pack size, before anything is saved.
  const form = ({ id, name, pack_size, unit, pack_price }: Material, close: () => void) => (
    <EntryForm
      title={`Update Price: ${name}`}
      id={id}
      record={{ pack_price }}
      fields={{
        pack_price: {
          label: 'New Pack Price (KSh)',
          kind: 'amount',
          note: `Pack: ${pack_size} ${unit}`,
          need: 'Enter a valid price',
          autoFocus: true,
        },
      }}
      call={jobMaterialPrice}
      entry={typed => ({ id, ...typed })}
      button="Save"
      done={({ affected_templates: all = [] }) => [
        'Price Updated',
        all.length
          ? `Affects ${all.length} template(s): ${all.map(one => one.name).join(', ')}`
          : undefined,
      ]}
      onClose={close}
    >
      {typed => <Note>{`Unit price: ${unitPrice(typed.pack_price, pack_size)}`}</Note>}
    </EntryForm>
  );
  // Without the right to call jobMaterialPrice, open is undefined and the list gets no price form.
  // The rows show the unit_price of the answer, not one worked out here.
  return (
    <RecordList
      title="Materials"
      load={materials}
      rows={answer => answer.materials}
      section={categoryOf}
      row={({ id, name, pack_price, pack_size, unit, unit_price }) => ({
        key: id,
        title: name,
        lines: [`${pack_size} ${unit} | Unit: ${unitPrice(unit_price)}`],
        right: money(pack_price),
      })}
      open={may(jobMaterialPrice.for, me) ? form : undefined}
    />
  );
}

/**
 * The first line sums up cost, price and hours, and one line per material follows. A template
 * without materials keeps just the first line.
 */
export const TemplatesScreen = () => (
  <RecordList
    title="Job Templates"
    load={useLoad(jobTemplates)}
    rows={answer => answer.templates}
    section={categoryOf}
    row={({ id, name, target_margin, computed_cost, default_price, ...rest }) => ({
      key: id,
      title: name,
      lines: [
        `Cost: ${wholeMoney(computed_cost)} · Price: ${wholeMoney(default_price)} · ${formatNumber(rest.estimated_hours)}h`,
        ...(rest.materials ?? []).map(
          one => `${one.material_name} x${formatNumber(one.quantity)} ${one.unit}`,
        ),
      ],
      right: `${target_margin}%`,
      rightTone: 'good',
    })}
  />
);

/** What an hour of each person costs a job. */
export const StaffScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Staff"
    load={useLoad(jobStaff)}
    rows={answer => answer.staff}
    empty="No staff configured."
    row={({ id, name, role, hourly_rate }) => ({
      key: id,
      title: name,
      lines: [may('business', me) && `KSh ${hourly_rate || LABOUR_RATE}/hr`],
      pill: { text: titled(role) },
    })}
  />
);

/**
 * An overhead rate saved as 0 comes back as 80, its usual value, while a rollover hour of 0 is
 * kept, because midnight is a real hour. That is why day_rollover has ifEmpty instead of usual.
 */
export function SettingsScreen() {
  const settings = useLoad(jobSettings);
  return (
    <Page title="Settings" line={settings.data?.business_name}>
      <Loaded load={settings}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              target_margin: { label: 'Target Margin (%)', kind: 'quantity', usual: 30 },
              overhead_rate: { label: 'Overhead Rate (KSh/hr)', kind: 'amount', usual: 80 },
              default_deposit_pct: {
                label: 'Default Deposit (%)',
                kind: 'quantity',
                usual: 50,
              },
              day_rollover: {
                label: 'Day Rollover Hour (0-23)',
                kind: 'whole',
                start: 18,
                ifEmpty: 18,
              },
              deposit_required: { label: 'Deposit Required', kind: 'toggle', start: true },
            }}
            call={jobSettingsSave}
            button="Save Settings"
            done={() => ['Saved', 'Settings updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}
