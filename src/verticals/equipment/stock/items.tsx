import {
  Choices,
  Field,
  type FormProps,
  humanize,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readWhole,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { equipmentItems, type Item } from '../hire/calls';
import { quietPill } from '../rows';
import { equipmentItemSave, equipmentWriteOff } from './calls';

const CATEGORIES = [
  'tent',
  'chair',
  'table',
  'sound',
  'lighting',
  'generator',
  'crockery',
  'other',
].map(value => ({ value, label: humanize(value) }));

const search = { hint: 'Search an item', texts: ({ name, category }: Item) => [name, category] };

/** What the yard hires out, and at what price. */
export function EquipmentItemsScreen() {
  const items = useLoad(equipmentItems, {});
  const form = (item: Item | undefined, close: () => void) => (
    <ItemForm item={item} reload={items.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Items"
      add={{ label: '+ Add Item', form: close => form(undefined, close) }}
      load={items}
      search={search}
      empty="No items yet"
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [
          join(
            `Owned ${item.quantity_total}`,
            `Deposit ${money(item.deposit)}`,
            `Replacement ${money(item.replacement_value)}`,
          ),
        ],
        right: `${money(item.daily_rate)}/day`,
        pill: quietPill(humanize(item.category)),
      })}
      open={form}
    />
  );
}

function ItemForm({ item, ...form }: FormProps & { item?: Item }) {
  const text = (value?: number) => (value ? String(value) : '');
  return (
    <EntryForm
      {...form}
      id={item?.id}
      title={item ? 'Edit Item' : 'Add Item'}
      start={{
        name: item?.name ?? '',
        category: item?.category ?? 'tent',
        quantity: text(item?.quantity_total),
        rate: text(item?.daily_rate),
        deposit: text(item?.deposit),
        replacement: text(item?.replacement_value),
      }}
      call={equipmentItemSave}
      entry={typed => {
        const name = typed.name.trim();
        const quantity_total = readWhole(typed.quantity);
        const daily_rate = readAmount(typed.rate);
        const deposit_required = readAmount(typed.deposit, 0);
        const replacement_value = readAmount(typed.replacement, 0);
        if (!name) return 'Name is required';
        if (!isValid(quantity_total) || !quantity_total) return 'Quantity must be greater than 0';
        if (!isValid(daily_rate) || !daily_rate) return 'Daily rate must be greater than 0';
        if (!isValid(deposit_required) || !isValid(replacement_value))
          return 'Type the deposit and the replacement value as amounts';
        const { category } = typed;
        return {
          id: item?.id,
          name,
          category,
          quantity_total,
          daily_rate,
          deposit_required,
          replacement_value,
        };
      }}
      button={['Save Item']}
      done={() => ['Saved', item ? 'Item updated' : 'Item added']}
    >
      {({ bind }) => (
        <>
          <Field label="Name" hint="e.g. Plastic chairs" {...bind('name')} />
          <Choices label="Category" options={CATEGORIES} {...bind('category')} />
          <Field label="Quantity" kind="whole" {...bind('quantity')} />
          <Field label="Daily Rate (KSh)" kind="amount" {...bind('rate')} />
          <Field label="Deposit for one (KSh)" kind="amount" hint="0" {...bind('deposit')} />
          <Field
            label="Replacement Value of one (KSh)"
            kind="amount"
            hint="0"
            {...bind('replacement')}
          />
        </>
      )}
    </EntryForm>
  );
}

/** Takes what is broken or lost out of the stock for good. */
export function EquipmentWriteOffScreen() {
  const items = useLoad(equipmentItems, {});
  return (
    <RecordList
      title="Write Off Item"
      line="Select an item to write off"
      load={items}
      search={search}
      empty="No items found"
      row={item => ({
        key: item.id,
        title: item.name,
        right: `Qty: ${item.quantity ?? item.available ?? '-'}`,
      })}
      open={(item, close) => <WriteOffForm item={item} reload={items.reload} onClose={close} />}
    />
  );
}

const WriteOffForm = ({ item, ...form }: FormProps & { item: Item }) => (
  <EntryForm
    {...form}
    id={item.id}
    start={{ quantity: '1', reason: '' }}
    call={equipmentWriteOff}
    entry={typed => {
      const quantity = readWhole(typed.quantity);
      const reason = typed.reason.trim();
      if (!isValid(quantity) || !quantity) return 'Enter a valid quantity';
      return reason ? { item_id: item.id, quantity, reason } : 'Please enter a reason';
    }}
    question={({ quantity }) => [
      'Confirm Write-Off',
      `Write off ${quantity} x ${item.name}? This cannot be undone.`,
      'Write Off',
    ]}
    button={['Write Off', 'Processing...']}
    refused="Write-off failed"
    done={() => ['Done', 'Item written off successfully']}
  >
    {({ bind }) => (
      <>
        <Field label="Quantity to Write Off *" kind="whole" hint="1" {...bind('quantity')} />
        <Field label="Reason *" kind="note" hint="e.g. Damaged beyond repair" {...bind('reason')} />
      </>
    )}
  </EntryForm>
);
