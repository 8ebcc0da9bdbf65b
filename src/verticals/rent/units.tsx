import { EntryForm, money, RecordList, titled, useLoad, useSave } from '../../kit';
import { rentTenantSave, rentUnitSave, rentUnits, rentVacate, type Unit } from './calls';
import { aheadOf, balanceRow } from './looks';

/** What becomes of the money when somebody moves out. */
function leaving({ tenant_name, balance }: Unit) {
  const ahead = aheadOf(balance);
  if (ahead) return `${tenant_name} moves out. There is ${ahead}.`;
  if (!balance) return `${tenant_name} moves out.`;
  return `${tenant_name} moves out. The ${money(balance)} they owe stays in the arrears.`;
}

/** Every unit, and who lives there. */
export function UnitsScreen() {
  const units = useLoad(rentUnits);
  const vacate = useSave(rentVacate);
  return (
    <RecordList
      title="Units & Tenants"
      add={{
        label: '+ Add Unit',
        form: close => (
          <EntryForm
            title="Add Unit"
            fields={{
              number: {
                label: 'Unit number (e.g. A1)',
                kind: 'capitals',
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
      }}
      load={units}
      rows={answer => answer.units}
      empty="No units yet. Add your first unit above."
      search={{
        hint: 'Search by unit, name or phone',
        texts: unit => [unit.number, unit.tenant_name, unit.tenant_phone],
      }}
      row={unit => {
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
          ...(tenant_name && balanceRow(unit.balance)),
          actions:
            tenant_name && tenant_id
              ? [
                  {
                    label: 'Vacate',
                    danger: true,
                    ...vacate.button({ tenant_id }, tenant_id, [
                      `Vacate ${number}?`,
                      leaving(unit),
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
              },
            }}
            call={rentTenantSave}
            entry={typed => ({ ...typed, unit_id: id })}
            question={({ agreed_rent }) =>
              base_rent && agreed_rent > base_rent
                ? [
                    `${money(agreed_rent)} a month?`,
                    `The rent of ${number} is ${money(base_rent)}.`,
                    'Save',
                  ]
                : undefined
            }
            button="Save"
            onClose={close}
          />
        )
      }
    />
  );
}
