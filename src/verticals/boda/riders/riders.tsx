/*
 * Lists the fleet's riders and lets a user with the business right add or edit them. RidersScreen
 * loads the list once and hands RiderForm either an empty record, to add, or the opened rider, to
 * edit. One form serves both: whether the record has an id decides its title, its closing message
 * and the id it sends.
 */
import {
  EntryForm,
  type FormProps,
  join,
  may,
  money,
  plural,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { badPill, goodPill, owedPill, quietPill } from '../looks';
import { bodaRiders, bodaSaveRider, type Rider } from './calls';
import { RIDER_SEARCH } from './picker';

/**
 * Doubles as the type of the whole map and as the pill for a rider whose status is missing or not
 * in the map.
 */
const ACTIVE = goodPill('Active');
export const STATUS: Record<string, typeof ACTIVE> = {
  active: ACTIVE,
  suspended: owedPill('Suspended'),
  exited: quietPill('Exited'),
  absconded: badPill('Absconded'),
};

/** What a new rider owes a day, unless it is said otherwise. */
const TARGET = 450;

/** Everybody who rides, or rode, for the fleet. */
export function RidersScreen({ me }: ScreenProps) {
  const riders = useLoad(bodaRiders);
  // Without this right both the add button and the opening of a row are left out, so the list can
  // only be read.
  const setsTargets = may('business', me);
  // The record is partial because adding passes {}, so even the id may be missing in the form.
  const form = (rider: Partial<Rider>, close: () => void) => (
    <RiderForm rider={rider} onClose={close} />
  );
  return (
    <RecordList
      title="Riders"
      line={answer => `${plural(answer.riders?.length, 'rider')} registered.`}
      add={setsTargets && { label: '+ Add rider', form: close => form({}, close) }}
      load={riders}
      failed="Could not load riders"
      rows={answer => answer.riders}
      empty={['No riders yet', 'Add your first rider to get started.']}
      search={RIDER_SEARCH}
      row={({ id, name, bike_plate, daily_target, status }) => ({
        key: id,
        title: name,
        lines: [
          join(
            bike_plate || 'No plate',
            daily_target !== undefined && `${money(daily_target)}/day`,
          ),
        ],
        pill: STATUS[status ?? ''] ?? ACTIVE,
      })}
      open={setsTargets ? form : undefined}
    />
  );
}

/**
 * A record without an id is sent with rider_id 0. Plate and target are taken out of the typed
 * values and put back only where they differ from the record: with 450 on record, typing 500 sends
 * daily_target, while leaving 450 sends no such key. A new rider has no target on record, so 450
 * differs from undefined and is sent.
 */
function RiderForm({ rider, ...form }: FormProps & { rider: Partial<Rider> }) {
  return (
    <EntryForm
      {...form}
      title={rider.id ? 'Edit rider' : 'Add rider'}
      record={rider}
      fields={{
        name: { label: 'Name *', kind: 'name', hint: 'Full name', need: 'Enter the name' },
        phone: { label: 'Phone *', kind: 'phone', hint: '0700 000 000', need: 'Enter the phone' },
        id_number: { label: 'ID Number', hint: 'National ID (optional)' },
        bike_plate: { label: 'Bike Plate', kind: 'reference', hint: 'e.g. KMFA 123B' },
        daily_target: {
          label: 'Daily Target (KSh)',
          kind: 'amount',
          hint: String(TARGET),
          usual: TARGET,
        },
        deposit_held: {
          label: 'Deposit Held (KSh)',
          kind: 'amount',
          hint: '0',
          emptyIsUnset: true,
          ifEmpty: 0,
        },
      }}
      call={bodaSaveRider}
      entry={({ bike_plate, daily_target, ...typed }) => ({
        rider_id: rider.id ?? 0,
        ...typed,
        // He may have another bike or target since the list was read.
        ...(bike_plate !== rider.bike_plate && { bike_plate }),
        ...(daily_target !== rider.daily_target && { daily_target }),
      })}
      button="Save"
      done={(_, { name }) => [`Rider ${rider.id ? 'updated' : 'added'} — ${name}`]}
    />
  );
}
