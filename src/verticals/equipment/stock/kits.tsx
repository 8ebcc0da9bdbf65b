import {
  Field,
  type FormProps,
  isValid,
  join,
  type Line,
  Lines,
  type Load,
  Loaded,
  money,
  RecordList,
  readQuantity,
  readWhole,
  SectionLabel,
  sum,
  Toggle,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { equipmentItems, type Item } from '../hire/calls';
import { goodPill } from '../rows';
import { equipmentKitSave, equipmentKits, type Kit } from './calls';

/** Items that are hired together, for less. */
export function EquipmentKitsScreen() {
  const kits = useLoad(equipmentKits);
  const items = useLoad(equipmentItems, {});
  const form = (kit: Kit | undefined, close: () => void) => (
    <KitForm kit={kit} items={items} reload={kits.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Equipment Kits"
      add={{ label: '+ Add Kit', form: close => form(undefined, close) }}
      load={kits}
      empty="No kits yet"
      row={kit => ({
        key: kit.id,
        title: kit.name,
        lines: [
          join(
            `Items ${kit.items_count ?? 0}`,
            `Daily Rate ${money(kit.total_daily_rate)}`,
            `Deposit ${money(kit.deposit)}`,
          ),
        ],
        pill: kit.discount_pct ? goodPill(`${kit.discount_pct}% discount`) : undefined,
      })}
      open={form}
    />
  );
}

/** What was typed for each item that is in the kit. */
type Picked = Record<string, string>;

const unitsIn = (picked: Picked, id: number) => {
  const units = readWhole(picked[id] ?? '', 1);
  return isValid(units) ? units || 1 : units;
};

function KitForm({ kit, items, ...form }: FormProps & { kit?: Kit; items: Load<Item[]> }) {
  const stored = (kit?.items ?? []).map(part => [part.item_id, String(part.quantity ?? 1)]);
  return (
    <EntryForm
      {...form}
      id={kit?.id}
      title={kit ? 'Edit Kit' : 'Add Kit'}
      start={{
        name: kit?.name ?? '',
        discount: String(kit?.discount_pct ?? 0),
        picked: Object.fromEntries(stored) as Picked,
      }}
      call={equipmentKitSave}
      entry={({ name, discount, picked }) => {
        const discount_pct = readQuantity(discount, 0);
        const parts = Object.keys(picked).map(id => ({
          item_id: Number(id),
          quantity: unitsIn(picked, Number(id)),
        }));
        const ready = parts.flatMap(part =>
          isValid(part.quantity) ? { ...part, quantity: part.quantity } : [],
        );
        if (!name.trim()) return 'Kit name is required';
        if (!parts.length) return 'Select at least one item';
        if (!isValid(discount_pct) || ready.length < parts.length)
          return 'Type the discount and each quantity as a number';
        return { kit_id: kit?.id, name: name.trim(), discount_pct, items: ready };
      }}
      button={['Save Kit']}
      done={() => ['Saved', kit ? 'Kit updated' : 'Kit created']}
    >
      {({ bind, entry, edit }) => (
        <>
          <Field label="Kit Name" hint="e.g. Wedding Package" {...bind('name')} />
          <Field label="Discount %" kind="quantity" hint="0" {...bind('discount')} />
          <SectionLabel>Select Items</SectionLabel>
          <Loaded load={items}>
            {list => (
              <>
                {list.map(({ id, name, daily_rate }) => {
                  const { [id]: units, ...others } = entry.picked;
                  const set = (text: string) => edit({ picked: { ...others, [id]: text } });
                  return [
                    <Toggle
                      key={id}
                      label={name}
                      sub={`${money(daily_rate)}/day`}
                      value={units !== undefined}
                      onChange={on => (on ? set('1') : edit({ picked: others }))}
                    />,
                    units === undefined ? null : (
                      <Field
                        key={`${id} units`}
                        label={`Quantity of ${name}`}
                        kind="whole"
                        hint="Qty"
                        value={units}
                        onChange={set}
                      />
                    ),
                  ];
                })}
                <Lines lines={preview(list, entry.picked, entry.discount)} />
              </>
            )}
          </Loaded>
        </>
      )}
    </EntryForm>
  );
}

/** What the kit costs a day, before and after its discount. */
function preview(items: readonly Item[], picked: Picked, discount: string): Line[] {
  const rate = sum(items, ({ id, daily_rate = 0 }) => {
    const units = picked[id] === undefined ? 0 : unitsIn(picked, id);
    return isValid(units) ? daily_rate * units : 0;
  });
  const off = readQuantity(discount, 0);
  return [
    { label: 'Daily Rate', value: money(rate) },
    ...(isValid(off) && off
      ? [
          {
            label: `After ${off}% discount`,
            value: money(Math.round(rate * (1 - off / 100))),
            strong: true,
          },
        ]
      : []),
  ];
}
