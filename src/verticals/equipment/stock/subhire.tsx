/*
 * Lists equipment hired from other vendors, with its cost and whether it is still out, and records
 * new sub-hires. The pill comes from the status, or from the return date where there is no status.
 */
import { EntryForm, type FormProps, join, money, RecordList, useLoad } from '../../../kit';
import { badPill, goodPill } from '../looks';
import { equipmentSubhire, equipmentSubhires, type Subhire } from './calls';

/**
 * A status that is filled in wins over the date. Without one, a return date means returned and its
 * absence means out, so a row with neither counts as out.
 */
const isOut = ({ status, return_date }: Subhire) =>
  (status || (return_date ? 'returned' : 'out')) === 'out';

/** What the yard hires from others when its own does not reach. */
export function SubhireScreen() {
  const subhires = useLoad(equipmentSubhires);
  // The position in the list stands in as key for a row that has no id. A missing or zero quantity
  // is shown as 1, and a row without a return date reads as ongoing.
  return (
    <RecordList
      title="Sub-hired Equipment"
      add={{
        label: '+ Record Sub-hire',
        form: close => <SubhireForm onClose={close} />,
      }}
      load={subhires}
      empty="No sub-hired equipment"
      row={(one, i) => ({
        key: one.id ?? i,
        title: one.item_description || 'Item',
        lines: [
          [one.vendor_name, one.vendor_phone].filter(Boolean).join(' - '),
          join(`Qty ${one.quantity || 1}`, `Cost/Day ${money(one.cost_per_day)}`),
          one.out_date &&
            one.out_date + (one.return_date ? ` to ${one.return_date}` : ' (ongoing)'),
        ],
        right: money(one.total_cost),
        rightTone: 'bad',
        under: 'Total',
        pill: isOut(one) ? badPill('Out') : goodPill('Returned'),
      })}
    />
  );
}

/**
 * One sentence for the four fields that must be filled in, whichever of them is empty.
 */
const MISSING = 'Vendor, item, cost and out date are required';

/**
 * The return date may stay empty, for equipment that has not gone back yet. An emptied quantity is
 * sent as 1.
 */
const SubhireForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record Sub-hire"
    fields={{
      vendor_name: { label: 'Vendor Name', need: MISSING, hint: 'Vendor / supplier name' },
      vendor_phone: { label: 'Vendor Phone', kind: 'phone', hint: '0700 000 000' },
      item_description: { label: 'Item Description', need: MISSING, hint: 'e.g. 10x20 Tent' },
      quantity: { label: 'Quantity', kind: 'count', start: 1, ifEmpty: 1, zero: false },
      cost_per_day: {
        label: 'Cost/Day (KSh)',
        kind: 'amount',
        need: MISSING,
        zero: true,
        hint: '0',
      },
      out_date: { label: 'Out Date', kind: 'day', need: MISSING },
      return_date: { label: 'Return Date', kind: 'day' },
    }}
    call={equipmentSubhire}
    button="Record Sub-hire"
    lacks="Error"
    done={() => ['Saved', 'Sub-hire recorded']}
  />
);
