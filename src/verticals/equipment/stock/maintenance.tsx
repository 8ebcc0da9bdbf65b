import { useState } from 'react';
import {
  Field,
  type FormProps,
  formatDay,
  humanize,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  Toggle,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { equipmentItems } from '../hire/calls';
import { ItemPicker } from '../hire/itemPicker';
import { badPill, goodPill } from '../rows';
import { equipmentRepair, equipmentRepairs, type Repair } from './calls';

const isInRepair = ({ status }: Repair) => status === 'in_repair' || status === 'repair';

/** What was mended or serviced, by whom and for how much. */
export function EquipmentMaintenanceScreen() {
  const repairs = useLoad(equipmentRepairs);
  const [open, setOpen] = useState(false);
  return (
    <RecordList
      title="Maintenance"
      add={{
        label: '+ Log Repair',
        form: close => <RepairForm reload={repairs.reload} onClose={close} />,
      }}
      above={<Toggle label="In Repair Only" value={open} onChange={setOpen} />}
      load={repairs}
      rows={({ maintenance = [], logs = maintenance }) => (open ? logs.filter(isInRepair) : logs)}
      empty="No maintenance logs"
      row={repair => ({
        key: repair.id,
        title: repair.item_name || 'Item',
        lines: [repair.description, join(formatDay(repair.date), repair.technician)],
        right: money(repair.cost),
        pill: repair.status
          ? (isInRepair(repair) ? badPill : goodPill)(humanize(repair.status))
          : undefined,
      })}
    />
  );
}

function RepairForm(form: FormProps) {
  const items = useLoad(equipmentItems, {});
  return (
    <EntryForm
      {...form}
      title="Log Repair"
      start={{ item: undefined as number | undefined, description: '', cost: '', technician: '' }}
      call={equipmentRepair}
      entry={({ item, description, cost: typed, technician }) => {
        const cost = readAmount(typed, 0);
        if (!item || !description.trim()) return 'Item and description are required';
        if (!isValid(cost)) return 'Type the cost as an amount, such as 1500';
        return {
          item_id: item,
          description: description.trim(),
          cost,
          technician: technician.trim(),
        };
      }}
      button={['Log Repair']}
      done={() => ['Saved', 'Maintenance logged']}
    >
      {({ bind }) => (
        <>
          <ItemPicker
            label="Select Item"
            items={items}
            sub={item => `${item.quantity} owned`}
            {...bind('item')}
          />
          <Field
            label="Description"
            kind="note"
            hint="What was repaired or serviced?"
            {...bind('description')}
          />
          <Field label="Cost (KSh)" kind="amount" hint="0" {...bind('cost')} />
          <Field
            label="Technician Name"
            kind="name"
            hint="Technician name"
            {...bind('technician')}
          />
        </>
      )}
    </EntryForm>
  );
}
