/*
 * Three forms record what happens to a unit: somebody takes it, somebody leaves it, or somebody
 * inspects it. Each screen first loads a list with `useLoad`, and `Loaded` hands the answer to an
 * `EntryForm`, which turns it into choices. The form is given the `landlord…` call that saves the
 * entry, so the screens hold no state of their own. Inspections also lists what was saved before.
 */
import {
  choicesOf,
  EntryForm,
  formatAmount,
  join,
  Loaded,
  Page,
  RecordList,
  today,
  useLoad,
} from '../../kit';
import {
  landlordInspectionSave,
  landlordInspections,
  landlordMoveOut,
  landlordTenantSave,
  landlordTenants,
  landlordUnits,
  landlordVacancy,
} from './calls';
import { PERSON } from './looks';

/** Gives a vacant unit to a tenant. */
export function MoveinScreen() {
  // The value of a choice is the unit's number, not its id, so the same text is sent as `unit` and
  // read back in the closing message: "A3" gives "… moves into A3". An answer without
  // `vacant_units` counts as an empty list, and the label then says that nothing is vacant.
  const vacancy = useLoad(landlordVacancy);
  return (
    <Page title="Move in" line="A tenant takes a vacant unit">
      <Loaded load={vacancy}>
        {({ vacant_units = [] }) => (
          <EntryForm
            fields={{
              unit: {
                label: vacant_units.length ? 'Unit' : 'No unit is vacant',
                options: vacant_units.map(({ number, rent }) => ({
                  value: number,
                  label: number,
                  sub: rent ? formatAmount(rent) : undefined,
                })),
                need: 'Choose the unit',
                // It is about the tenant, whose name is typed.
                about: false,
              },
              ...PERSON,
            }}
            call={landlordTenantSave}
            button="Move in"
            done={(_, { name, unit }) => [`${name} moves into ${unit}`]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** Frees a unit. */
export function MoveoutScreen() {
  // Tenants without a unit are filtered out, since they have nothing to leave. The remark beside a
  // name holds the unit, and the debt only if there is one.
  const tenants = useLoad(landlordTenants);
  return (
    <Page title="Move out" line="A tenant leaves, and the unit is vacant">
      <Loaded load={tenants}>
        {list => (
          <EntryForm
            fields={{
              tenant_id: {
                label: 'Tenant',
                options: choicesOf(
                  list.filter(({ unit }) => unit),
                  ({ unit, arrears }) => join(unit, arrears ? `Owes ${formatAmount(arrears)}` : ''),
                ),
                need: 'Choose the tenant',
              },
              move_out_date: {
                label: 'Moved out on',
                kind: 'day',
                start: today(),
                need: 'Enter the day',
              },
            }}
            question={({ tenant_id }) => {
              // The form knows only the id, so the name and unit are looked up again in the loaded
              // list. Without the empty object, an id that is not found would throw here.
              const { name, unit } = list.find(({ id }) => id === tenant_id) ?? {};
              return ['Move out?', `${name} leaves ${unit}.`, 'Move out'];
            }}
            call={landlordMoveOut}
            button="Move out"
            done={() => ['Moved out']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The values double as keys of `TONES` below, so a new condition needs an entry in both.
 */
const CONDITIONS = [
  { value: 'good', label: 'Good' },
  { value: 'fair', label: 'Fair' },
  { value: 'poor', label: 'Poor' },
] as const;
const TONES = { good: 'good', fair: 'warn', poor: 'bad' };

/** In what state a unit was found. */
export function InspectionsScreen() {
  // Two separate loads: this one fills the list, and the units serve only the form.
  const inspections = useLoad(landlordInspections);
  const units = useLoad(landlordUnits);
  return (
    <RecordList
      title="Inspections"
      add={{
        label: '+ New',
        // Vacant units are offered too. Unlike moving in, the choice here carries the unit's id.
        form: onClose => (
          <Loaded load={units}>
            {list => (
              <EntryForm
                onClose={onClose}
                fields={{
                  unit_id: {
                    label: 'Unit',
                    options: list.map(({ id, number, tenant_name }) => ({
                      value: id,
                      label: number,
                      sub: tenant_name || 'Vacant',
                    })),
                    need: 'Choose the unit',
                  },
                  condition: { label: 'Condition', options: CONDITIONS, start: 'good' },
                  notes: { label: 'What you found', kind: 'note' },
                }}
                call={landlordInspectionSave}
                button="Save inspection"
              />
            )}
          </Loaded>
        ),
      }}
      load={inspections}
      empty="No inspections yet"
      row={({ id, unit, date, condition, notes }) => ({
        key: id,
        title: unit,
        lines: [notes, date],
        pill: { text: condition, ink: TONES[condition] },
      })}
    />
  );
}
