/*
 * Lists the tenants, units, properties and leases, with a form for adding to each list. The
 * screens share one shape: `useLoad` fetches the list, `RecordList` draws it through `row`, and
 * `add` opens an `EntryForm` bound to the matching save call. Adding units and leases also depends
 * on `may`, which weighs the save call's `for` against `me`. Wording and search rules come from
 * `looks`, so that a tenant reads the same here as on the payment screens.
 */
import {
  choicesOf,
  EntryForm,
  type FormProps,
  formatAmount,
  join,
  LoadFailure,
  may,
  owedTone,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../kit';
import {
  landlordLeaseSave,
  landlordLeases,
  landlordProperties,
  landlordPropertySave,
  landlordTenantSave,
  landlordTenants,
  landlordUnitSave,
  landlordUnits,
} from './calls';
import { given, PERSON, statusPill, tenantRow, tenantSearch, unitSearch } from './looks';

/**
 * Shows each tenant with phone, rent and the day of moving in. The row starts from `tenantRow` and
 * then replaces its `lines`; the spread has to come first, or the shorter lines of the shared row
 * would win.
 */
export function TenantsScreen({ go }: ScreenProps) {
  const tenants = useLoad(landlordTenants);
  return (
    <RecordList
      title="Tenants"
      line={list => `${list.length} tenants`}
      add={{
        label: '+ Add',
        // The unit may stay blank here, whereas moving in asks for it, though both use the same
        // save call. `given` drops blank texts: a name and phone with `unit: ''` are sent as name
        // and phone alone.
        form: onClose => (
          <EntryForm
            onClose={onClose}
            fields={{
              ...PERSON,
              unit: { label: 'Unit (e.g. A3)' },
            }}
            call={landlordTenantSave}
            entry={given}
            button="Add tenant"
          />
        ),
      }}
      load={tenants}
      empty="No tenants yet"
      search={tenantSearch}
      row={tenant => ({
        ...tenantRow(tenant),
        lines: [
          join(tenant.unit, tenant.phone),
          `Rent: ${formatAmount(tenant.rent)}`,
          `Since: ${tenant.move_in_date || '-'}`,
        ],
        // The id travels under the name that `StatementsScreen` reads, which is what makes the
        // statement open for this tenant at once.
        onPress: () => go('statements', { tenant_id: tenant.id }),
      })}
    />
  );
}

/**
 * Lets another screen reuse the list of units under its own wording; whatever is left out falls
 * back to the defaults in `UnitsScreen`.
 */
interface UnitsProps extends ScreenProps {
  title?: string;
  empty?: string;
  /**
   * Only the label of the button. Whether the button is offered is decided by `may`, not by this.
   */
  add?: string;
}

/** Every unit, and who lives there. */
export function UnitsScreen(props: UnitsProps) {
  const { me, title = 'Units', empty = 'No units yet', add = '+ Add' } = props;
  const units = useLoad(landlordUnits);
  return (
    <RecordList
      title={title}
      line={list => `${list.length} units`}
      add={
        may(landlordUnitSave.for, me) && {
          label: add,
          // A blank type or rent is taken out by `given` before sending, so only what was typed
          // reaches the call.
          form: onClose => (
            <EntryForm
              onClose={onClose}
              fields={{
                number: { label: 'Unit number (e.g. A1)', need: 'Enter the unit number' },
                unit_type: { label: 'Type (e.g. 1BR, bedsitter)' },
                rent: { label: 'Rent', kind: 'amount' },
              }}
              call={landlordUnitSave}
              entry={given}
              button="Add unit"
            />
          ),
        }
      }
      load={units}
      empty={empty}
      search={{
        hint: 'Search by name or unit...',
        // Here the unit's name is in `number`, while `unitSearch` reads `unit`; with that shared
        // search, typing "A1" would find nothing by unit.
        texts: ({ number, tenant_name }) => [number, tenant_name],
      }}
      row={({ id, number, unit_type, rent, tenant_name }) => ({
        key: id,
        title: number,
        lines: [unit_type],
        right: rent ? formatAmount(rent) : '-',
        under: tenant_name || 'Vacant',
        underTone: tenant_name ? 'good' : 'warn',
      })}
    />
  );
}

/**
 * The title stands after the spread so that it wins over one that came in with `screen`.
 */
export const ManageUnitsScreen = (screen: ScreenProps) => (
  <UnitsScreen {...screen} title="Manage Units" />
);

/**
 * Shows each property with its occupancy and, where the answer has them, its rent and arrears.
 * Both are tested against undefined, so 0 is still shown. Without `total_arrears` the spread of
 * false adds nothing, and the row has no right-hand figure, tone or caption.
 */
export function PropertiesScreen() {
  const properties = useLoad(landlordProperties);
  return (
    <RecordList
      title="Properties"
      add={{
        label: '+ Add',
        form: onClose => (
          <EntryForm
            onClose={onClose}
            fields={{
              name: { label: 'Property name', need: 'Enter the name' },
              location: { label: 'Location (optional)' },
            }}
            call={landlordPropertySave}
            entry={given}
            button="Add property"
          />
        ),
      }}
      load={properties}
      empty="No properties yet"
      row={property => ({
        key: property.id,
        title: property.name,
        lines: [
          property.location,
          `Occupied: ${property.occupied_count ?? 0}`,
          property.total_rent !== undefined && `Monthly rent: ${formatAmount(property.total_rent)}`,
        ],
        ...(property.total_arrears !== undefined && {
          right: formatAmount(property.total_arrears),
          rightTone: owedTone(property.total_arrears),
          under: 'Arrears',
        }),
        pill: { text: `${property.unit_count ?? 0} units` },
      })}
    />
  );
}

/**
 * Shows each lease with its unit, term and rent. A lease without an end date reads "Open",
 * matching the form, where a blank end means open-ended. One without a status is treated as
 * "active", which `statusPill` colours "good".
 */
export function LeasesScreen({ me }: ScreenProps) {
  const leases = useLoad(landlordLeases);
  return (
    <RecordList
      title="Leases"
      add={
        may(landlordLeaseSave.for, me) && {
          label: '+ New',
          // A component rather than inline markup, because the form calls a hook. The tenants are
          // therefore loaded only once the form is opened.
          form: onClose => <LeaseForm onClose={onClose} />,
        }
      }
      load={leases}
      empty="No leases yet"
      search={unitSearch}
      row={lease => ({
        key: lease.id,
        title: lease.tenant_name,
        lines: [
          `Unit: ${lease.unit || '-'}`,
          `Start: ${lease.start_date || '-'}`,
          `End: ${lease.end_date || 'Open'}`,
        ],
        right: formatAmount(lease.rent),
        pill: statusPill(lease.status || 'active'),
      })}
    />
  );
}

/**
 * Asks for the terms of a new lease. The form is drawn without waiting for the tenants, so
 * `tenants.data` may still be undefined, and a failed load is reported above it. Props written
 * after the spread win over those passed in.
 */
function LeaseForm(form: FormProps) {
  const tenants = useLoad(landlordTenants);
  return (
    <>
      <LoadFailure load={tenants} />
      <EntryForm
        {...form}
        fields={{
          tenant_id: {
            label: 'Tenant',
            options: choicesOf(tenants.data, ({ unit }) => unit),
            need: 'Choose the tenant',
          },
          start_date: { label: 'Start date', kind: 'day', need: 'Enter the start date' },
          end_date: { label: 'End date (blank = open-ended)', kind: 'day' },
          rent: { label: 'Monthly rent', kind: 'amount', need: 'Enter the rent' },
          lease_type: {
            label: 'Lease',
            options: [
              { value: 'monthly', label: 'Monthly' },
              { value: 'fixed', label: 'Fixed term' },
            ],
            start: 'monthly',
            stays: true,
          },
        }}
        call={landlordLeaseSave}
        button="Create lease"
      />
    </>
  );
}
