import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readDay,
  readWhole,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import type { Item } from '../hire/calls';
import {
  type ItemUse,
  listItems,
  listSubhires,
  readUse,
  saveItem,
  saveSubhire,
  writeOff,
} from './calls';

const CATEGORIES = [
  'tent',
  'chair',
  'table',
  'sound',
  'lighting',
  'generator',
  'crockery',
  'other',
];

/** What the yard hires out. */
export function Items() {
  const items = useLoad(listItems, {});
  const form = (item: Item | undefined, close: () => void) => (
    <ItemForm item={item} reload={items.reload} onClose={close} />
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

function ItemForm({ item, reload, onClose }: FormProps & { item?: Item }) {
  const { entry, bind } = useDraft(
    {
      name: item?.name ?? '',
      category: item?.category ?? 'other',
      quantity: String(item?.quantity_total ?? 1),
      rate: String(item?.daily_rate ?? ''),
    },
    item?.id,
  );
  const save = useSave(saveItem, {
    refused: 'Save failed',
    reload,
    done: ({ name }) => {
      said(`${item ? 'Updated' : 'Added'}: ${name}`);
      onClose();
    },
  });
  const quantity_total = readWhole(entry.quantity);
  const daily_rate = readAmount(entry.rate);
  const ready = entry.name.trim() &&
    isValid(quantity_total) &&
    isValid(daily_rate) &&
    quantity_total * daily_rate > 0 && {
      item_id: item?.id,
      name: entry.name.trim(),
      category: entry.category,
      quantity_total,
      daily_rate,
    };
  return (
    <>
      <SectionLabel>{item ? 'Edit item' : 'Add item'}</SectionLabel>
      <Field label="Name" hint="Plastic chairs" {...bind('name')} />
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field label="Total quantity" kind="whole" hint="200" {...bind('quantity')} />
      <Field label="Daily rate (KES)" kind="amount" hint="30" {...bind('rate')} />
      <FormButtons label="Save item" onCancel={onClose} {...save.button(ready, item?.id)} />
    </>
  );
}

/** How much of it is out, in whole percent. */
const outShare = (item: ItemUse) => {
  const { quantity_total: all = 0, quantity_available: free = 0 } = item;
  return item.utilisation_pct ?? (all > 0 ? Math.round(((all - free) / all) * 100) : 0);
};

/** What earns and what only stands there, the idle kit first. */
export function Utilisation() {
  const items = useLoad(readUse);
  return (
    <RecordList
      title="Utilisation"
      load={items}
      rows={list => [...list].sort((a, b) => outShare(a) - outShare(b))}
      empty={['No hire history yet', 'Utilisation rates appear once items have been booked out.']}
      row={item => {
        const { quantity_total: all = 0, quantity_available: free = 0 } = item;
        return {
          key: item.id,
          title: item.name,
          lines: [`${all - free} of ${all} currently out · ${free} idle`],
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
export function WriteOffs() {
  const items = useLoad(listItems, {});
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
      open={(item, close) => <WriteOffForm item={item} reload={items.reload} onClose={close} />}
    />
  );
}

function WriteOffForm({ item, reload, onClose }: FormProps & { item: Item }) {
  const { id, name, quantity_available: most = 0 } = item;
  const { entry, bind } = useDraft({ quantity: '', reason: '' }, id);
  const save = useSave(writeOff, {
    reload,
    done: ({ quantity_available }, { quantity, reason }) => {
      said(`Written off ${quantity} ${name} — ${quantity_available} remaining. Reason: ${reason}`);
      onClose();
    },
  });
  const quantity = readWhole(entry.quantity);
  const reason = entry.reason.trim();
  const ready = isValid(quantity) &&
    quantity > 0 &&
    quantity <= most &&
    reason && { item_id: id, quantity, reason };
  return (
    <>
      <Field
        label={`How many to write off (max ${most})`}
        kind="whole"
        hint="0"
        {...bind('quantity')}
      />
      <Field label="Reason (required)" hint="Broken beyond repair" {...bind('reason')} />
      <FormButtons
        label={ready ? 'Write off' : 'Quantity and reason first'}
        onCancel={onClose}
        {...save.button(ready, id)}
      />
    </>
  );
}

/** Kit from other yards, so that its cost is known. */
export function SubHire() {
  const subhires = useLoad(listSubhires);
  return (
    <RecordList
      title="Sub-hire"
      add={{
        label: 'Log sub-hire',
        form: close => <SubHireForm reload={subhires.reload} onClose={close} />,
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
            `${one.item_description}${quantity ? ` x ${quantity}` : ''}`,
            cost_per_day && `${money(cost_per_day)}/day`,
          ),
          (out_date || return_date) &&
            `${out_date ? formatDay(out_date) : ''} → ${return_date ? formatDay(return_date) : ''}`,
        ],
        right: total_cost ? money(total_cost) : undefined,
        rightTone: 'bad',
      })}
    />
  );
}

function SubHireForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({
    supplier: '',
    item: '',
    quantity: '',
    cost: '',
    out: '',
    back: '',
    notes: '',
  });
  const save = useSave(saveSubhire, {
    refused: 'Save failed',
    reload,
    done: (_, { supplier_name, item_description }) => {
      said(`Logged sub-hire from ${supplier_name} · ${item_description}`);
      onClose();
    },
  });
  const [supplier_name, item_description] = [entry.supplier.trim(), entry.item.trim()];
  const quantity = readWhole(entry.quantity, 1);
  const cost_per_day = readAmount(entry.cost, 0);
  const [out, back] = [readDay(entry.out), readDay(entry.back)];
  const ready = supplier_name &&
    item_description &&
    isValid(quantity) &&
    isValid(cost_per_day) &&
    out !== 'unreadable' &&
    back !== 'unreadable' && {
      supplier_name,
      item_description,
      quantity: quantity || 1,
      cost_per_day,
      out_date: isValid(out) ? out : '',
      return_date: isValid(back) ? back : '',
      notes: entry.notes.trim(),
    };
  return (
    <>
      <SectionLabel>Log sub-hire</SectionLabel>
      <Field label="Supplier yard" hint="Kito Tents" {...bind('supplier')} />
      <Field label="What you are hiring in" hint="50 plastic chairs" {...bind('item')} />
      <Field label="Quantity" kind="whole" hint="50" {...bind('quantity')} />
      <Field label="Cost per day (KES)" kind="amount" hint="20" note="For one" {...bind('cost')} />
      <Field label="Out date (YYYY-MM-DD)" kind="day" {...bind('out')} />
      <Field label="Return date (YYYY-MM-DD)" kind="day" {...bind('back')} />
      <Field label="Notes" kind="note" hint="Any notes" {...bind('notes')} />
      <FormButtons label="Log sub-hire" onCancel={onClose} {...save.button(ready)} />
    </>
  );
}
