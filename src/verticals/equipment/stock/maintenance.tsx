/*
 * Lists the repair log and adds new entries to it. The switch above the list narrows the logs that
 * are already loaded, and the same status test picks the colour of each pill. The form loads the
 * hire items itself, since a repair is logged against one of them.
 */
import { useState } from 'react';
import {
  choicesOf,
  EntryForm,
  type FormProps,
  humanize,
  join,
  Loaded,
  money,
  RecordList,
  Toggle,
  useLoad,
} from '../../../kit';
import { equipmentItems } from '../hire/calls';
import { badPill, goodPill } from '../looks';
import { equipmentRepair, equipmentRepairs, type Repair } from './calls';

/**
 * Two spellings of the status count as being in repair. The filter and the pill both rely on this
 * test, so a further spelling belongs here and nowhere else.
 */
const isInRepair = ({ status }: Repair) => status === 'in_repair' || status === 'repair';

/** What was mended or serviced, by whom and for how much. */
export function MaintenanceScreen() {
  const repairs = useLoad(equipmentRepairs);
  // Starts off, so finished work is listed too until somebody asks for open repairs only.
  const [open, setOpen] = useState(false);
  return (
    <RecordList
      title="Maintenance"
      add={{
        label: '+ Log Repair',
        form: close => <RepairForm onClose={close} />,
      }}
      above={<Toggle label="In Repair Only" value={open} onChange={setOpen} />}
      load={repairs}
      rows={({ logs }) => (open ? logs?.filter(isInRepair) : logs)}
      empty="No maintenance logs"
      row={repair => ({
        key: repair.id,
        title: repair.item_name || 'Item',
        lines: [repair.description, join(repair.date, repair.technician)],
        right: money(repair.cost),
        pill: repair.status
          ? (isInRepair(repair) ? badPill : goodPill)(humanize(repair.status))
          : undefined,
      })}
    />
  );
}

/**
 * Shared by the item and the description, so leaving out either one names both.
 */
const MISSING = 'Item and description are required';

/**
 * The form is drawn inside Loaded because the choices are made from the item list. A cost left
 * empty is sent as 0.
 */
function RepairForm(form: FormProps) {
  const items = useLoad(equipmentItems, {});
  return (
    <Loaded load={items}>
      {list => (
        <EntryForm
          {...form}
          title="Log Repair"
          fields={{
            item_id: {
              label: 'Select Item',
              options: choicesOf(list),
              need: MISSING,
            },
            description: {
              label: 'Description',
              kind: 'note',
              need: MISSING,
              hint: 'What was repaired or serviced?',
            },
            cost: { label: 'Cost (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
            technician: { label: 'Technician Name', kind: 'name', hint: 'Technician name' },
          }}
          call={equipmentRepair}
          button="Log Repair"
          lacks="Error"
          done={() => ['Saved', 'Maintenance logged']}
        />
      )}
    </Loaded>
  );
}
