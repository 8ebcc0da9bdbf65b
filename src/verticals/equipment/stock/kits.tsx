/*
 * Lists the kits and opens one either for editing or just for reading, depending on the right to
 * save kits. The hire items are loaded once by the screen and passed down, since a kit's parts are
 * matched to names and rates by item id. While a kit is edited, its parts live in a map from item
 * id to the typed quantity, kept as text. That map feeds the switches, the quantity fields, the
 * price preview and, once read as numbers, the saved entry.
 */
import {
  EntryForm,
  Field,
  type FormProps,
  join,
  type Line,
  Lines,
  type Load,
  Loaded,
  may,
  money,
  RecordList,
  type ScreenProps,
  SectionLabel,
  sum,
  Toggle,
  useDraft,
  useLoad,
} from '../../../kit';
import { equipmentItems, type Item } from '../hire/calls';
import { goodPill, readUnits } from '../looks';
import { equipmentKitSave, equipmentKits, type Kit } from './calls';

/** Items that are hired together, for less. */
export function KitsScreen({ me }: ScreenProps) {
  // Decides more than the add button: with the right, a row opens KitForm, and without it the same
  // row opens the read-only Contents.
  const mayPrice = may(equipmentKitSave.for, me);
  const kits = useLoad(equipmentKits);
  const items = useLoad(equipmentItems, {});
  const form = (kit: Kit | undefined, close: () => void) => (
    <KitForm kit={kit} items={items} onClose={close} />
  );
  return (
    <RecordList
      title="Equipment Kits"
      add={mayPrice && { label: '+ Add Kit', form: close => form(undefined, close) }}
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
      open={mayPrice ? form : kit => <Contents kit={kit} items={items} />}
    />
  );
}

/** What was typed for each item that is in the kit. */
type Picked = Record<string, string>;

/**
 * Turns the kit's parts into the map the form edits. A part without a quantity counts as one, so
 * parts 4 (quantity 2) and 7 (none given) become { 4: '2', 7: '1' }. A new kit gives an empty map.
 */
const unitsIn = (kit?: Kit): Picked =>
  Object.fromEntries(
    (kit?.items ?? []).map(({ item_id, quantity = 1 }) => [item_id, String(quantity)]),
  );

/**
 * Walks through the whole item list and not the kit's parts, because the names come from there. An
 * item outside the kit gets an undefined value.
 */
const Contents = ({ kit, items }: { kit: Kit; items: Load<Item[]> }) => (
  <Loaded load={items}>
    {list => (
      <Lines
        lines={list.map(({ id, name }) => ({ key: id, label: name, value: unitsIn(kit)[id] }))}
      />
    )}
  </Loaded>
);

function KitForm({ kit, items, ...props }: FormProps & { kit?: Kit; items: Load<Item[]> }) {
  // EntryForm handles the name and the discount, but the parts have no fixed set of fields, so
  // they are kept in a draft of their own. Its form is passed to EntryForm below, which ties the
  // two together.
  const { entry, edit, form } = useDraft({ picked: unitsIn(kit) }, kit?.id);
  const { picked } = entry;

  // Gives back either the list of parts or a sentence saying why there is none, and the entry
  // callback tells them apart by type. Object keys are text, so each id is turned back into a
  // number.
  const readParts = () => {
    const parts = Object.entries(picked).map(([id, units]) => ({
      item_id: Number(id),
      quantity: readUnits(units),
    }));
    // This check has to come first: every() is true for an empty list, so an empty kit would
    // otherwise pass as ready.
    if (!parts.length) return 'Select at least one item';
    // A quantity that reads as 0 or as no number is falsy and holds back the whole kit, not just
    // that part.
    return parts.every(({ quantity }) => quantity) ? parts : 'Type each quantity as a number';
  };

  return (
    <EntryForm
      {...props}
      record={kit}
      title={kit ? 'Edit Kit' : 'Add Kit'}
      fields={{
        name: { label: 'Kit Name', need: 'Kit name is required', hint: 'e.g. Wedding Package' },
        discount_pct: { label: 'Discount %', kind: 'quantity', start: 0, ifEmpty: 0, hint: '0' },
      }}
      form={form}
      call={equipmentKitSave}
      entry={typed => {
        const ready = readParts();
        // A string goes back as it is, in place of an entry. Otherwise the parts join the typed
        // name and discount, with an undefined kit_id for a new kit.
        return typeof ready === 'string' ? ready : { kit_id: kit?.id, ...typed, items: ready };
      }}
      button="Save Kit"
      lacks="Error"
      done={() => ['Saved', kit ? 'Kit updated' : 'Kit created']}
    >
      {({ discount_pct }) => (
        <>
          <SectionLabel>Select Items</SectionLabel>
          <Loaded load={items}>
            {list => (
              <>
                {list.map(({ id, name, daily_rate }) => {
                  // Splits this item from the rest of the map. Undefined units mean the item is
                  // not in the kit, while an empty text means it is in but has no quantity yet, so
                  // the field stays on screen while somebody retypes the number.
                  const { [id]: units, ...others } = picked;
                  // Builds a new map and leaves the old one untouched. Switching an item on starts
                  // it at '1', and switching it off stores the others alone, which drops its typed
                  // quantity.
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
                        kind="count"
                        hint="Qty"
                        value={units}
                        onChange={set}
                      />
                    ),
                  ];
                })}
                <Lines lines={preview(list, picked, discount_pct)} />
              </>
            )}
          </Loaded>
        </>
      )}
    </EntryForm>
  );
}

/** What the kit costs a day, before and after its discount. */
function preview(items: readonly Item[], picked: Picked, off: number): Line[] {
  // Adds up rate times units for the picked items; one without a daily rate adds nothing. Two
  // tents at 1,500 and one table at 200 make 3,200.
  const rate = sum(items, ({ id, daily_rate = 0 }) =>
    picked[id] === undefined ? 0 : daily_rate * readUnits(picked[id]),
  );
  // The second line appears only for a discount other than 0. With 3,200 and 10% off it is 3200 *
  // 90 / 100 = 2,880, rounded to a whole amount.
  return [
    { label: 'Daily Rate', value: money(rate) },
    ...(off
      ? [
          {
            label: `After ${off}% discount`,
            value: money(Math.round((rate * (100 - off)) / 100)),
            strong: true,
          },
        ]
      : []),
  ];
}
