/*
 * Lists the units with their tenants, and lets people add a unit, move somebody in or move
 * somebody out. One load feeds the list, and whether a unit has a tenant_name decides what its row
 * offers: an empty one opens the form for a new tenant, an occupied one has a Vacate button. The
 * right 'business' governs adding units and setting a rent that differs from the unit's own.
 */
import {
  EntryForm,
  may,
  money,
  RecordList,
  type ScreenProps,
  titled,
  useLoad,
  useSave,
} from '../../kit';
import { rentTenantSave, rentUnitSave, rentUnits, rentVacate } from './calls';
import { balanceRow } from './looks';

/** Every unit, and who lives there. */
export function UnitsScreen({ me }: ScreenProps) {
  const units = useLoad(rentUnits);
  // Moving somebody out asks first. The three texts passed to the button below are the question,
  // what will happen and the word that confirms it, and the request goes out only after that
  // second press.
  const vacate = useSave(rentVacate);
  // The form for a new tenant opens only on a unit without one; otherwise open returns null. The
  // agreed rent falls back to the unit's base_rent in two ways: ifEmpty covers a field that was
  // cleared, and the default in entry covers people who are not shown the field at all. Without
  // the latter their request would carry no rent.
  return (
    <RecordList
      title="Units & Tenants"
      add={
        may('business', me) && {
          label: '+ Add Unit',
          // A unit may be saved without a rent, which is then sent as 0. Only the number is
          // required.
          form: close => (
            <EntryForm
              title="Add Unit"
              fields={{
                number: {
                  label: 'Unit number (e.g. A1)',
                  kind: 'reference',
                  need: 'Enter the unit number',
                },
                floor: { label: 'Floor (e.g. Ground)' },
                unit_type: { label: 'Type (bedsitter/1br/2br/shop)' },
                base_rent: { label: 'Rent amount', kind: 'amount', ifEmpty: 0 },
              }}
              call={rentUnitSave}
              button="Save"
              onClose={close}
            />
          ),
        }
      }
      load={units}
      rows={answer => answer.units}
      empty={`No units yet.${may('business', me) ? ' Add your first unit above.' : ''}`}
      search={{
        hint: 'Search by unit, name or phone',
        texts: unit => [unit.number, unit.tenant_name, unit.tenant_phone],
      }}
      row={unit => {
        // The balance is shown only for a unit with a tenant and a known balance. The test is
        // against undefined, so a balance of 0 still gets its line. Vacate needs the tenant_id as
        // well as the name, because the id is what the request sends.
        const { id, number, status, unit_type, base_rent, tenant_id, tenant_name } = unit;
        return {
          key: id,
          title: number,
          lines: [
            `${unit_type ? `${unit_type} - ` : ''}${money(base_rent)}/mo`,
            tenant_name,
            unit.tenant_phone,
          ],
          pill: { text: titled(status), ink: status === 'occupied' ? 'good' : 'warn' },
          ...(tenant_name && unit.balance !== undefined && balanceRow(unit.balance)),
          actions:
            tenant_name && tenant_id
              ? [
                  {
                    label: 'Vacate',
                    danger: true,
                    ...vacate.button({ tenant_id }, tenant_id, [
                      `Vacate ${number}?`,
                      `${tenant_name} moves out.`,
                      'Vacate',
                    ]),
                  },
                ]
              : [],
        };
      }}
      openLabel="+ Assign Tenant"
      open={({ id, number, base_rent, tenant_name }, close) =>
        tenant_name ? null : (
          <EntryForm
            title={`Assign Tenant to ${number}`}
            id={id}
            fields={{
              name: { label: 'Tenant name', kind: 'name', need: 'Enter the name' },
              phone: { label: 'Phone (e.g. 0712000000)', kind: 'phone' },
              id_number: { label: 'ID number (optional)' },
              agreed_rent: {
                label: 'Agreed rent',
                kind: 'amount',
                start: base_rent,
                ifEmpty: base_rent,
                when: may('business', me),
              },
            }}
            call={rentTenantSave}
            entry={({ agreed_rent = base_rent, ...typed }) => ({
              ...typed,
              agreed_rent,
              unit_id: id,
            })}
            button="Save"
            onClose={close}
          />
        )
      }
    />
  );
}
