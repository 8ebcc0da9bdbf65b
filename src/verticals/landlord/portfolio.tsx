import {
  choicesOf,
  EntryForm,
  type FormProps,
  formatAmount,
  Loaded,
  LoadFailure,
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
  landlordUnitChange,
  landlordUnitRates,
  landlordUnitSave,
  landlordUnits,
  type UnitRate,
} from './calls';
import { given, statusPill, tenantRow, tenantSearch, unitSearch } from './looks';

export function Tenants({ go }: ScreenProps) {
  const tenants = useLoad(landlordTenants);
  return (
    <RecordList
      title="Tenants"
      line={list => `${list.length} tenants`}
      add={{
        label: '+ Add',
        form: onClose => (
          <EntryForm
            onClose={onClose}
            fields={{
              name: { label: 'Full name', kind: 'name', need: 'Enter the name' },
              phone: { label: 'Phone (07xx...)', kind: 'phone', need: 'Enter the phone number' },
              unit: { label: 'Unit (e.g. A3)', kind: 'capitals' },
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
          tenant.phone,
          `Rent: ${formatAmount(tenant.rent)}`,
          `Since: ${tenant.move_in_date || '-'}`,
        ],
        onPress: () => go('statements', { tenant_id: tenant.id }),
      })}
    />
  );
}

/** Every unit, and who lives there. */
export function Units({ empty = 'No units yet', add = '+ Add' }) {
  const units = useLoad(landlordUnits);
  return (
    <RecordList
      title="Units"
      line={list => `${list.length} units`}
      add={{
        label: add,
        form: onClose => (
          <EntryForm
            onClose={onClose}
            fields={{
              number: {
                label: 'Unit number (e.g. A1)',
                kind: 'capitals',
                need: 'Enter the unit number',
              },
              unit_type: { label: 'Type (e.g. 1BR, bedsitter)' },
              rent: { label: 'Rent', kind: 'amount' },
            }}
            call={landlordUnitSave}
            entry={given}
            button="Add unit"
          />
        ),
      }}
      load={units}
      empty={empty}
      search={{
        hint: 'Search by name or unit...',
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

export function Properties() {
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
          `Monthly rent: ${formatAmount(property.total_rent)}`,
        ],
        right: formatAmount(property.total_arrears),
        rightTone: owedTone(property.total_arrears),
        under: 'Arrears',
        pill: { text: `${property.unit_count ?? 0} units` },
      })}
    />
  );
}

/** Asks for one of the properties or all of them, and says when they could not be loaded. */
export function usePropertyField() {
  const properties = useLoad(landlordProperties);
  const named = choicesOf(properties.data);
  const field = { label: 'Property', options: [{ value: 0, label: 'All' }, ...named], start: 0 };
  return [field, <LoadFailure key="failure" load={properties} />] as const;
}

export function Leases() {
  const leases = useLoad(landlordLeases);
  return (
    <RecordList
      title="Leases"
      add={{
        label: '+ New',
        form: onClose => <LeaseForm onClose={onClose} />,
      }}
      load={leases}
      empty="No leases yet"
      search={unitSearch}
      row={lease => ({
        key: lease.id,
        over: lease.unit || '-',
        title: lease.tenant_name,
        lines: [`Start: ${lease.start_date || '-'}`, `End: ${lease.end_date || 'Open'}`],
        right: formatAmount(lease.rent),
        pill: statusPill(lease.status || 'active'),
      })}
    />
  );
}

function LeaseForm(form: FormProps) {
  const tenants = useLoad(landlordTenants);
  return (
    <Loaded load={tenants}>
      {list => (
        <EntryForm
          {...form}
          fields={{
            tenant_id: {
              label: 'Tenant',
              options: choicesOf(list, ({ unit }) => unit),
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
            },
          }}
          call={landlordLeaseSave}
          button="Create lease"
        />
      )}
    </Loaded>
  );
}

/** Puts a unit right: its name, where it is, what it costs. */
export function ManageUnits() {
  const units = useLoad(landlordUnitRates);
  return (
    <RecordList
      title="Manage Units"
      line="Tap a unit to change its rent and charges"
      load={units}
      empty="No units yet"
      search={unitSearch}
      row={({ id, unit, unit_type, tenant_name, rent }) => ({
        key: id,
        title: unit,
        lines: [unit_type, tenant_name || 'Vacant'],
        right: formatAmount(rent),
      })}
      open={(unit, onClose) => <UnitForm unit={unit} onClose={onClose} />}
    />
  );
}

const CHARGES = ['Garbage', 'Security', 'Water'] as const;

function UnitForm({ unit, ...form }: FormProps & { unit: UnitRate }) {
  const properties = useLoad(landlordProperties);
  const { rates = [] } = unit;
  const charge = (name: string) => ({
    label: `${name} a month`,
    kind: 'amount' as const,
    start: rates.find(one => one.name === name)?.amount ?? '',
    ifEmpty: 0,
  });
  return (
    <Loaded load={properties}>
      {list => (
        <EntryForm
          {...form}
          record={unit}
          fields={{
            number: {
              label: 'Unit number',
              kind: 'capitals',
              start: unit.unit,
              need: 'Enter the unit number',
            },
            unit_type: { label: 'Type' },
            property_id: { label: 'Property', options: choicesOf(list) },
            rent: { label: 'Rent', kind: 'amount', need: 'Enter the rent' },
            Garbage: charge('Garbage'),
            Security: charge('Security'),
            Water: charge('Water'),
          }}
          call={landlordUnitChange}
          entry={({ number, unit_type, property_id, rent, ...typed }) => ({
            id: unit.id,
            number,
            unit_type,
            property_id,
            rent,
            rates: [
              ...CHARGES.map(name => ({ name, amount: typed[name] })).filter(one => one.amount),
              ...rates.filter(one => !CHARGES.some(name => name === one.name)),
            ],
          })}
          button="Save unit"
        />
      )}
    </Loaded>
  );
}
