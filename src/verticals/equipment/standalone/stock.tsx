/*
 * Shows the yard's stock in four lists: the items, how much of each is out, what can be written
 * off, and what is hired in from other yards. Each screen loads its own list and turns a record
 * into a row; adding, editing and writing off happen in a form that gets a function to close it.
 * Two of the forms describe their fields to EntryForm, while the write-off form puts together its
 * own fields, check and button, because its button changes with what is typed.
 */
import {
  EntryForm,
  FormButtons,
  type FormProps,
  join,
  money,
  RecordList,
  said,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { equipmentItems, type Item } from '../hire/calls';
import {
  CATEGORIES,
  equipmentItemSave,
  equipmentSubhire,
  equipmentSubhires,
  equipmentWriteOff,
  type ItemUse,
} from '../stock/calls';
import { equipmentStandaloneUse } from './calls';

/** What the yard hires out. */
export function ItemsScreen() {
  const items = useLoad(equipmentItems, {});
  // Serves both adding and editing: without an item the form starts empty and saves a new one.
  const form = (item: Item | undefined, close: () => void) => (
    <ItemForm item={item} onClose={close} />
  );
  return (
    <RecordList
      title="Items"
      add={{ label: 'Add item', form: close => form(undefined, close) }}
      load={items}
      empty={['No items yet', 'Add your first item to start taking bookings.']}
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [
          join(
            `${money(item.daily_rate)}/day`,
            `${item.quantity_available} of ${item.quantity_total} available`,
          ),
        ],
        right: item.category,
        rightTone: 'dim',
      })}
      openLabel="Edit"
      open={form}
    />
  );
}

/**
 * Whether there is an `item` decides everything here: the title, the starting values, the wording
 * at the end and the `item_id` sent. For a new item `item_id` is undefined, which is how the call
 * tells an addition from a change. The closing message prefers the name that came back and falls
 * back on the one entered.
 */
const ItemForm = ({ item, ...form }: FormProps & { item?: Item }) => (
  <EntryForm
    {...form}
    title={item ? 'Edit item' : 'Add item'}
    record={item}
    fields={{
      name: { label: 'Name', hint: 'Plastic chairs', need: 'Name is required' },
      category: { label: 'Category', options: CATEGORIES, start: 'other' },
      quantity_total: {
        label: 'Total quantity',
        kind: 'whole',
        start: 1,
        hint: '200',
        need: 'Quantity must be greater than 0',
      },
      daily_rate: {
        label: 'Daily rate (KES)',
        kind: 'amount',
        hint: '30',
        need: 'Daily rate must be greater than 0',
      },
    }}
    call={equipmentItemSave}
    entry={typed => ({ item_id: item?.id, ...typed })}
    button="Save item"
    refused="Save failed"
    done={(saved, { name }) => [`${item ? 'Updated' : 'Added'}: ${saved.name ?? name}`]}
  />
);

/** How much of it is out, in whole percent. */
const outShare = ({ quantity_total: all = 0, quantity_available: free = 0, ...item }: ItemUse) =>
  item.utilisation_pct ?? (all > 0 ? Math.round(((all - free) / all) * 100) : 0);

/** What earns and what only stands there, the idle kit first. */
export function UtilisationScreen() {
  // Rows are ordered by `outShare`, which takes the given percentage if there is one and otherwise
  // works it out: 200 in all with 150 free gives 25. A total of zero or none counts as 0, so
  // nothing is divided by zero. The sort works on a copy, because sorting in place would reorder
  // the loaded list itself.
  const items = useLoad(equipmentStandaloneUse);
  return (
    <RecordList
      title="Utilisation"
      load={items}
      rows={list => [...list].sort((a, b) => outShare(a) - outShare(b))}
      empty={['No hire history yet', 'Utilisation rates appear once items have been booked out.']}
      row={item => {
        // Without a total the line stays blank, as there is nothing to subtract from. A share of 0
        // is falsy and so gets the warning tone, which marks the idle items at the top.
        const { quantity_total: all, quantity_available: free = 0 } = item;
        return {
          key: item.id,
          title: item.name,
          lines: [all === undefined ? '' : `${all - free} of ${all} currently out · ${free} idle`],
          right: `${outShare(item)}%`,
          rightTone: outShare(item) ? 'primary' : 'warn',
          share: outShare(item),
          shareTone: outShare(item) ? 'primary' : 'warn',
        };
      }}
    />
  );
}

/** Takes broken or lost units out of the stock. */
export function WriteOffsScreen() {
  // The count on the right is what is free now, and the form takes the same number as its upper
  // limit.
  const items = useLoad(equipmentItems, {});
  return (
    <RecordList
      title="Write-offs"
      line="Select item to write off"
      load={items}
      empty="No items yet"
      row={item => ({
        key: item.id,
        title: item.name,
        right: `${item.quantity_available} available`,
      })}
      open={(item, close) => <WriteOffForm item={item} onClose={close} />}
    />
  );
}

/**
 * Checks the entry while it is typed, so that the button can say what is still wanted instead of
 * refusing after a press.
 */
function WriteOffForm({ item, onClose }: FormProps & { item: Item }) {
  // The limit is the free count, not the total, so units that are out with customers cannot be
  // written off here.
  const { id, name, quantity_available: most } = item;
  // An empty quantity reads as 0, which the check for `ready` turns down, so leaving the box blank
  // never writes anything off.
  const { fields, typed, isReadable, form } = useFields({
    quantity: {
      label: `How many to write off (max ${most})`,
      kind: 'whole',
      ifEmpty: 0,
      hint: '0',
    },
    reason: { label: 'Reason (required)', hint: 'Broken beyond repair' },
  });
  const save = useSave(equipmentWriteOff, {
    form,
    done: ({ quantity_available: left }, { quantity, reason }) => {
      // Compared with undefined and not tested for truth, because 0 left is a real answer and must
      // still be shown as ' — 0 remaining'.
      const rest = left === undefined ? '' : ` — ${left} remaining`;
      said(`Written off ${quantity} ${name}${rest}. Reason: ${reason}`);
      onClose();
    },
  });
  // Either a falsy value or the finished entry itself, so one value serves as both the check and
  // what is sent. With 40 free, 41 gives false; 3 with the reason 'Burnt' gives an object with the
  // item's id, 3 and 'Burnt'. Both the label and the button below depend on it.
  const ready = isReadable &&
    typed.quantity > 0 &&
    typed.quantity <= most &&
    typed.reason && { item_id: id, ...typed };
  return (
    <>
      {fields}
      <FormButtons
        label={ready ? 'Write off' : 'Select item, quantity and reason'}
        onCancel={onClose}
        {...save.button(ready, id)}
      />
    </>
  );
}

/** Kit from other yards, so that its cost is known. */
export function SubHireScreen() {
  // The list can be added to but has no form for changing a record. Nearly every field of a record
  // may be absent, so each part of a row is left out or blank without its value, and the position
  // in the list stands in as key when there is no id. The dates show as soon as one of the two is
  // known.
  const subhires = useLoad(equipmentSubhires);
  return (
    <RecordList
      title="Sub-hire"
      add={{
        label: 'Log sub-hire',
        form: close => <SubHireForm onClose={close} />,
      }}
      load={subhires}
      empty={[
        'No sub-hires recorded',
        'Log items you bring in from other yards to track their cost.',
      ]}
      row={({ id, quantity, cost_per_day, total_cost, out_date, return_date, ...one }, i) => ({
        key: id ?? i,
        title: one.supplier_name ?? '',
        lines: [
          join(
            (one.item_description ?? '') + (quantity ? ` x ${quantity}` : ''),
            cost_per_day && `${money(cost_per_day)}/day`,
          ),
          (out_date || return_date) && `${out_date ?? ''} → ${return_date ?? ''}`,
        ],
        right: total_cost ? money(total_cost) : undefined,
        rightTone: 'bad',
      })}
    />
  );
}

/**
 * The yard typed once is sent under two names, `supplier_name` and `vendor_name`: the call's entry
 * type requires the second, and the list above reads the first. Days left open are sent as empty
 * text, since `out_date` must be a string. An empty quantity counts as 1 and an empty cost as 0.
 * The closing message reads `vendor_name`, which exists only in the entry and not among the
 * fields.
 */
const SubHireForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Log sub-hire"
    fields={{
      supplier_name: { label: 'Supplier yard', hint: 'Kito Tents', need: 'Whose is it?' },
      item_description: {
        label: 'What you are hiring in',
        hint: '50 plastic chairs',
        need: 'What do you hire in?',
      },
      quantity: { label: 'Quantity', kind: 'whole', ifEmpty: 1, zero: false, hint: '50' },
      cost_per_day: { label: 'Cost per day (KES)', kind: 'amount', ifEmpty: 0, hint: '20' },
      out_date: { label: 'Out date (YYYY-MM-DD)', kind: 'day' },
      return_date: { label: 'Return date (YYYY-MM-DD)', kind: 'day' },
      notes: { label: 'Notes', kind: 'note', hint: 'Any notes' },
    }}
    call={equipmentSubhire}
    entry={({ out_date = '', return_date = '', ...typed }) => ({
      ...typed,
      vendor_name: typed.supplier_name,
      out_date,
      return_date,
    })}
    button="Log sub-hire"
    refused="Save failed"
    done={(_, { vendor_name, item_description }) => [
      `Logged sub-hire from ${vendor_name} · ${item_description}`,
    ]}
  />
);
