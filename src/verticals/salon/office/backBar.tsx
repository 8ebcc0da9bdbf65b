import {
  Field,
  FormButtons,
  type FormProps,
  isValid,
  notice,
  RecordList,
  readQuantity,
  SectionLabel,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type BackBarItem, salonBackBar, salonBackBarSave, salonRestock } from './calls';

const isLow = ({ qty, threshold }: BackBarItem) => qty < threshold;

/** What the salon uses up in its own work, what runs low first. */
export function SalonBackBarScreen() {
  const stock = useLoad(salonBackBar);
  const { reload } = stock;
  return (
    <RecordList
      title="Back-bar stock"
      line="Consumables tracking"
      add={{ label: '+ Add item', form: close => <ItemForm reload={reload} onClose={close} /> }}
      load={stock}
      head={list => <SectionLabel>{`Inventory (${list.length})`}</SectionLabel>}
      rows={list => [...list.filter(isLow), ...list.filter(item => !isLow(item))]}
      empty="No items tracked"
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [`${item.qty} ${item.unit} · threshold ${item.threshold} ${item.unit}`],
        pill: isLow(item) ? { text: 'Low stock', ink: tw.red600, fill: tw.red100 } : undefined,
      })}
      openLabel="Restock"
      open={(item, close) => <RestockForm item={item} reload={reload} onClose={close} />}
    />
  );
}

function ItemForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ name: '', qty: '', unit: '', threshold: '' });
  const save = useSave(salonBackBarSave, { reload, done: onClose });
  const qty = readQuantity(entry.qty);
  const threshold = readQuantity(entry.threshold, 0);
  const submit = () => {
    const [name, unit] = [entry.name.trim(), entry.unit.trim()];
    if (!name || !unit || qty === 'empty')
      notice('Required', 'Name, quantity, and unit are required');
    else if (isValid(qty) && isValid(threshold)) save.send({ name, qty, unit, threshold });
  };
  return (
    <>
      <SectionLabel>Add item</SectionLabel>
      <Field label="Item name *" {...bind('name')} />
      <Field label="Qty *" kind="quantity" {...bind('qty')} />
      <Field label="Unit *" hint="tubs, litres" {...bind('unit')} />
      <Field label="Low-stock threshold" kind="quantity" {...bind('threshold')} />
      <FormButtons label="Add Item" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}

function RestockForm({ item, reload, onClose }: FormProps & { item: BackBarItem }) {
  const { entry, bind } = useDraft({ qty: '' });
  const save = useSave(salonRestock, { reload, done: onClose });
  const submit = () => {
    const qty = readQuantity(entry.qty);
    if (qty === 'empty') notice('Required', 'Enter restock quantity');
    else if (isValid(qty)) save.send({ item_id: item.id, qty }, item.id);
  };
  return (
    <>
      <SectionLabel>{`Restock: ${item.name}`}</SectionLabel>
      <Field
        label="Add quantity"
        kind="quantity"
        after={item.unit}
        note={`Current: ${item.qty} ${item.unit}`}
        {...bind('qty')}
      />
      <FormButtons
        label="Restock"
        busy={save.sending(item.id)}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
