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
  isSameNumber,
  landlordInspectionSave,
  landlordInspections,
  landlordMoveIn,
  landlordMoveOut,
  landlordTenants,
  landlordUnits,
  landlordVacancy,
} from './calls';

/** Gives a vacant unit to a tenant, with the first lease and the deposit. */
export function Movein({ unit_id }: { unit_id?: number }) {
  const vacancy = useLoad(landlordVacancy);
  const tenants = useLoad(landlordTenants);
  return (
    <Page title="Move in" line="A tenant takes a vacant unit">
      <Loaded load={vacancy}>
        {({ vacant_units = [] }) => (
          <EntryForm
            id={unit_id}
            fields={{
              unit_id: {
                label: vacant_units.length ? 'Unit' : 'No unit is vacant',
                options: vacant_units.map(({ id, number, rent }) => ({
                  value: id,
                  label: number,
                  sub: formatAmount(rent),
                })),
                // The next tenant can't have it, too.
                start: vacant_units.find(({ id }) => id === unit_id)?.id ?? '',
                need: 'Choose the unit',
                // It is about the tenant, whose name is typed.
                about: false,
              },
              name: { label: 'Full name', kind: 'name', need: 'Enter the name' },
              phone: { label: 'Phone (07xx...)', kind: 'phone', need: 'Enter the phone number' },
              move_in_date: {
                label: 'Moves in on',
                kind: 'day',
                start: today(),
                need: 'Enter the day',
              },
              rent: { label: 'Monthly rent (blank = as listed)', kind: 'amount' },
              deposit: { label: 'Deposit received today', kind: 'amount', ifEmpty: 0 },
            }}
            question={({ name, phone }) => {
              const before = tenants.data?.find(one => !one.unit && isSameNumber(one.phone, phone));
              return before && before.name.toLowerCase() !== name.toLowerCase()
                ? [
                    `Is ${name} somebody else?`,
                    `This is the number of ${before.name}, who moved out. If it is the same person, write that name: the account goes on.`,
                    'Somebody else',
                    'Back',
                  ]
                : undefined;
            }}
            call={landlordMoveIn}
            button="Move in"
            done={(_, { name, unit_id, deposit }) => [
              `${name} moves into ${vacant_units.find(({ id }) => id === unit_id)?.number}`,
              deposit ? `Deposit held: ${formatAmount(deposit)}` : undefined,
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** Frees a unit. What is owed and what is held stay on the tenant's account. */
export function Moveout() {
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
            question={({ tenant_id }) => [
              'Move out?',
              `${list.find(({ id }) => id === tenant_id)?.name} gives the unit back, and the lease ends.`,
              'Move out',
            ]}
            call={landlordMoveOut}
            button="Move out"
            done={({ arrears, deposit, ahead }) => [
              'Moved out',
              `Owes ${formatAmount(arrears)} · Deposit held ${formatAmount(deposit)}${ahead ? `, with ${formatAmount(ahead)} rent paid ahead` : ''}. Settle it under "Deposits".`,
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

const CONDITIONS = [
  { value: 'good', label: 'Good' },
  { value: 'fair', label: 'Fair' },
  { value: 'poor', label: 'Poor' },
] as const;
const TONES = { good: 'good', fair: 'warn', poor: 'bad' };

/** In what state a unit was found. */
export function Inspections() {
  const inspections = useLoad(landlordInspections);
  const units = useLoad(landlordUnits);
  return (
    <RecordList
      title="Inspections"
      add={{
        label: '+ New',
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
      row={({ id, unit, date, condition, notes, by }) => ({
        key: id,
        title: unit,
        lines: [notes, join(date, by)],
        pill: { text: condition, ink: TONES[condition] },
      })}
    />
  );
}
