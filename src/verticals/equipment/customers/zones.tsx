import {
  Field,
  type FormProps,
  isValid,
  money,
  RecordList,
  readAmount,
  useLoad,
  useSave,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { goodPill, quietPill } from '../rows';
import { equipmentZoneSave, equipmentZones } from './calls';

/** Where the yard delivers, and what that costs. */
export function EquipmentZonesScreen() {
  const zones = useLoad(equipmentZones);
  const toggle = useSave(equipmentZoneSave, { refused: 'Toggle failed', reload: zones.reload });
  return (
    <RecordList
      title="Delivery Zones"
      add={{
        label: '+ Add Zone',
        form: close => <ZoneForm reload={zones.reload} onClose={close} />,
      }}
      load={zones}
      empty="No delivery zones"
      row={({ id, name, base_fee, km_range, active }) => ({
        key: id,
        title: name ?? '',
        lines: [km_range],
        right: money(base_fee),
        pill: active ? goodPill('Active') : quietPill('Inactive'),
        actions: [
          {
            label: active ? 'Switch off' : 'Switch on',
            busy: toggle.sending(id),
            onPress: () =>
              toggle.send({ zone_id: id, name, base_fee, km_range, active: !active }, id),
          },
        ],
      })}
    />
  );
}

const ZoneForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Zone"
    start={{ name: '', fee: '', range: '' }}
    call={equipmentZoneSave}
    entry={({ name, fee, range }) => {
      const base_fee = readAmount(fee);
      return name.trim() && isValid(base_fee)
        ? { name: name.trim(), base_fee, km_range: range.trim() }
        : 'Zone name and base fee are required';
    }}
    button={['Save Zone']}
    done={() => ['Saved', 'Zone created']}
  >
    {({ bind }) => (
      <>
        <Field label="Zone Name" hint="e.g. CBD" {...bind('name')} />
        <Field label="Base Fee (KSh)" kind="amount" hint="e.g. 2000" {...bind('fee')} />
        <Field label="KM Range" hint="e.g. 0-10 km" {...bind('range')} />
      </>
    )}
  </EntryForm>
);
