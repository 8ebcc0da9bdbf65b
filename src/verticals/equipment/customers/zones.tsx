/*
 * Lists the delivery zones with their fee and range, and lets those with the right add a zone or
 * switch one on and off. Both actions go through `equipmentZoneSave`: with a `zone_id` for a zone
 * that exists, without one for a new zone.
 */
import {
  EntryForm,
  type FormProps,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
  useSave,
} from '../../../kit';
import { goodPill, quietPill } from '../looks';
import { equipmentZoneSave, equipmentZones } from './calls';

/** Where the yard delivers, and what that costs. */
export function ZonesScreen({ me }: ScreenProps) {
  // One check governs the add button and each row's switch, as both use the same request.
  const mayPrice = may(equipmentZoneSave.for, me);
  const zones = useLoad(equipmentZones);
  // A press sends the zone's name, fee and range again with `active` reversed, so an active zone
  // goes out with `active: false`. The zone's id also goes to `toggle.button` as its second
  // argument.
  const toggle = useSave(equipmentZoneSave, { refused: 'Toggle failed' });
  return (
    <RecordList
      title="Delivery Zones"
      add={mayPrice && { label: '+ Add Zone', form: close => <ZoneForm onClose={close} /> }}
      load={zones}
      empty="No delivery zones"
      row={({ id, name, base_fee, km_range, active }) => ({
        key: id,
        title: name ?? '',
        lines: [km_range],
        right: money(base_fee),
        pill: active ? goodPill('Active') : quietPill('Inactive'),
        actions: [
          mayPrice && {
            label: active ? 'Switch off' : 'Switch on',
            ...toggle.button({ zone_id: id, name, base_fee, km_range, active: !active }, id),
          },
        ],
      })}
    />
  );
}

/**
 * Shared by the two fields with `need`; the range has none.
 */
const MISSING = 'Zone name and base fee are required';

const ZoneForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Zone"
    fields={{
      name: { label: 'Zone Name', need: MISSING, hint: 'e.g. CBD' },
      base_fee: {
        label: 'Base Fee (KSh)',
        kind: 'amount',
        need: MISSING,
        zero: true,
        hint: 'e.g. 2000',
      },
      km_range: { label: 'KM Range', hint: 'e.g. 0-10 km' },
    }}
    call={equipmentZoneSave}
    button="Save Zone"
    lacks="Error"
    done={() => ['Saved', 'Zone created']}
  />
);
