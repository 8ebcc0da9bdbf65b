import {
  Field,
  FormButtons,
  type FormProps,
  isValid,
  join,
  notice,
  plural,
  RecordList,
  readWhole,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Consumable, laundryConsumables, laundryRestockConsumable } from './calls';

/** Soap, hangers and all else that gets used up. */
export function LaundryConsumablesScreen() {
  const stock = useLoad(laundryConsumables);
  return (
    <RecordList
      title="Consumables"
      line={list => {
        const low = list.filter(item => item.is_low).length;
        return join(plural(list.length, 'item'), low && `${low} low stock`);
      }}
      load={stock}
      empty={['No consumables', 'Consumables will appear here']}
      row={item => ({
        key: item.id,
        title: item.name,
        lines: [
          `${item.current_qty ?? 0} ${item.unit || 'units'}${
            item.low_threshold ? ` (min: ${item.low_threshold})` : ''
          }`,
        ],
        pill: item.is_low ? { text: 'LOW', ink: 'bad' } : undefined,
      })}
      openLabel="Restock"
      open={(item, close) => <RestockForm item={item} reload={stock.reload} onClose={close} />}
    />
  );
}

function RestockForm({ item, reload, onClose }: FormProps & { item: Consumable }) {
  const { entry, bind } = useDraft({ quantity: '' });
  const save = useSave(laundryRestockConsumable, {
    refused: 'Could not restock',
    reload,
    done: onClose,
  });
  const add = () => {
    const quantity = readWhole(entry.quantity, 0);
    if (!isValid(quantity) || quantity === 0) notice('Invalid quantity', 'Enter a positive number');
    else save.send({ consumable_id: item.id, qty_change: quantity });
  };
  return (
    <>
      <Field label="Qty" kind="whole" {...bind('quantity')} onSubmit={add} />
      <FormButtons label="Add" busy={save.sending()} onPress={add} onCancel={onClose} />
    </>
  );
}
