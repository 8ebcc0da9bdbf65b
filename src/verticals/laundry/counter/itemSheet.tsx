/*
 * Edits one item of a ticket in a sheet. The fields work on a draft, and the item changes when
 * Done or Take off hands a new copy to onChange and then closes the sheet; Take off does so with 0
 * pieces.
 */
import {
  Button,
  ButtonRow,
  Field,
  humanize,
  isValid,
  readWhole,
  Sheet,
  useDraft,
} from '../../../kit';
import type { TicketItem } from './calls';

interface ItemSheetProps {
  item: TicketItem;
  onClose: () => void;
  /** The item as it is now; without pieces it goes off the ticket. */
  onChange: (item: TicketItem) => void;
}

/** What the tally can't say about an item: many pieces, its condition, what the customer wants. */
export function ItemSheet({ item, onClose, onChange }: ItemSheetProps) {
  const { item_type, service_id, condition_notes, special_instructions } = item;
  // Type and service name the draft, so what was typed for a shirt does not show up under a coat.
  const { entry, bind } = useDraft(
    { quantity: String(item.quantity), condition_notes, special_instructions },
    `${item_type} ${service_id}`,
  );
  const quantity = readWhole(entry.quantity);
  const change = (pieces: number) => {
    // The draft's quantity is text, so the number has to come last to replace it.
    onChange({ ...item, ...entry, quantity: pieces });
    onClose();
  };
  return (
    <Sheet title={humanize(item_type)} onClose={onClose}>
      <Field label="Pieces" kind="whole" {...bind('quantity')} />
      <Field
        label="Condition"
        kind="note"
        hint="Stains, tears, missing buttons"
        {...bind('condition_notes')}
      />
      <Field
        label="Special instructions"
        kind="note"
        hint="No starch, hang, fold"
        {...bind('special_instructions')}
      />
      <ButtonRow>
        <Button danger secondary label="Take off" onPress={() => change(0)} />
        <Button
          label="Done"
          disabled={!isValid(quantity) || quantity === 0}
          onPress={() => isValid(quantity) && change(quantity)}
        />
      </ButtonRow>
    </Sheet>
  );
}
