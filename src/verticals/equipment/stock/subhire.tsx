import {
  Field,
  type FormProps,
  formatDay,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readDay,
  readWhole,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { badPill, goodPill } from '../rows';
import { equipmentSubhire, equipmentSubhires, type Subhire } from './calls';

const isOut = ({ status, return_date }: Subhire) =>
  (status || (return_date ? 'returned' : 'out')) === 'out';

/** What the yard hires from others when its own does not reach. */
export function EquipmentSubhireScreen() {
  const subhires = useLoad(equipmentSubhires);
  return (
    <RecordList
      title="Sub-hired Equipment"
      add={{
        label: '+ Record Sub-hire',
        form: close => <SubhireForm reload={subhires.reload} onClose={close} />,
      }}
      load={subhires}
      empty="No sub-hired equipment"
      row={(one, i) => ({
        key: one.id ?? i,
        title: one.item_description || 'Item',
        lines: [
          [one.vendor_name || one.vendor, one.vendor_phone].filter(Boolean).join(' - '),
          join(`Qty ${one.quantity || 1}`, `Cost/Day ${money(one.cost_per_day ?? one.cost)}`),
          `${formatDay(one.out_date)}${one.return_date ? ` to ${formatDay(one.return_date)}` : ' (ongoing)'}`,
        ],
        right: money(one.total_cost),
        rightTone: 'bad',
        under: 'Total',
        pill: isOut(one) ? badPill('Out') : goodPill('Returned'),
      })}
    />
  );
}

const SubhireForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Record Sub-hire"
    start={{ vendor: '', phone: '', item: '', quantity: '1', cost: '', out: '', back: '' }}
    call={equipmentSubhire}
    entry={typed => {
      const [vendor_name, item_description] = [typed.vendor.trim(), typed.item.trim()];
      const cost_per_day = readAmount(typed.cost);
      const quantity = readWhole(typed.quantity, 1);
      const [out_date, return_date] = [readDay(typed.out), readDay(typed.back)];
      if (!vendor_name || !item_description || !isValid(cost_per_day) || !isValid(out_date))
        return 'Vendor, item, cost and out date are required';
      if (!isValid(quantity) || return_date === 'unreadable')
        return 'Type the quantity as a number and the return date as a day';
      return {
        vendor_name,
        vendor_phone: typed.phone.trim(),
        item_description,
        quantity: quantity || 1,
        cost_per_day,
        out_date,
        return_date: isValid(return_date) ? return_date : undefined,
      };
    }}
    button={['Record Sub-hire']}
    done={() => ['Saved', 'Sub-hire recorded']}
  >
    {({ bind }) => (
      <>
        <Field label="Vendor Name" hint="Vendor / supplier name" {...bind('vendor')} />
        <Field label="Vendor Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
        <Field label="Item Description" hint="e.g. 10x20 Tent" {...bind('item')} />
        <Field label="Quantity" kind="whole" {...bind('quantity')} />
        <Field label="Cost/Day (KSh)" kind="amount" hint="0" note="For one" {...bind('cost')} />
        <Field label="Out Date" kind="day" {...bind('out')} />
        <Field label="Return Date" kind="day" {...bind('back')} />
      </>
    )}
  </EntryForm>
);
