import {
  Field,
  FormButtons,
  type FormProps,
  formatAmount,
  isValid,
  join,
  plural,
  RecordList,
  readAmount,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { badPill, goodPill, owedPill, quietPill } from '../looks';
import { bodaRiders, bodaSaveRider, type Rider } from './calls';

const ACTIVE = goodPill('Active');
const STATUS: Record<string, typeof ACTIVE> = {
  active: ACTIVE,
  suspended: owedPill('Suspended'),
  exited: quietPill('Exited'),
  absconded: badPill('Absconded'),
};

/** What a new rider owes a day, unless it is said otherwise. */
const TARGET = 450;

/** Everybody who rides, or rode, for the fleet. */
export function BodaRidersScreen() {
  const riders = useLoad(bodaRiders);
  const form = (rider: Partial<Rider>, close: () => void) => (
    <RiderForm rider={rider} reload={riders.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Riders"
      line={answer => `${plural(answer.riders?.length, 'rider')} registered.`}
      add={{ label: '+ Add rider', form: close => form({}, close) }}
      load={riders}
      failed="Could not load riders"
      rows={answer => answer.riders}
      empty={['No riders yet', 'Add your first rider to get started.']}
      search={{
        hint: 'Search a rider or plate',
        texts: ({ name, bike_plate, phone }) => [name, bike_plate, phone],
      }}
      row={({ id, name, bike_plate, daily_target, status }) => ({
        key: id,
        title: name,
        lines: [join(bike_plate || 'No plate', `KSh ${formatAmount(daily_target ?? TARGET)}/day`)],
        pill: STATUS[status ?? ''] ?? ACTIVE,
      })}
      open={form}
    />
  );
}

function RiderForm({ rider, reload, onClose }: FormProps & { rider: Partial<Rider> }) {
  const { entry, bind } = useDraft({
    name: rider.name ?? '',
    phone: rider.phone ?? '',
    id_number: rider.id_number ?? '',
    bike_plate: rider.bike_plate ?? '',
    target: String(rider.daily_target ?? TARGET),
    deposit: rider.deposit_held ? String(rider.deposit_held) : '',
  });
  const name = entry.name.trim();
  const phone = entry.phone.trim();
  const daily_target = readAmount(entry.target, TARGET);
  const deposit_held = readAmount(entry.deposit, 0);
  const save = useSave(bodaSaveRider, {
    reload,
    done: (_, saved) => {
      said(`Rider ${rider.id ? 'updated' : 'added'} — ${saved.name}`);
      onClose();
    },
  });
  const changed = name &&
    phone &&
    isValid(daily_target) &&
    isValid(deposit_held) && {
      rider_id: rider.id ?? 0,
      name,
      phone,
      bike_plate: entry.bike_plate.trim(),
      daily_target,
      id_number: entry.id_number.trim(),
      deposit_held,
    };
  return (
    <>
      <SectionLabel>{rider.id ? 'Edit rider' : 'Add rider'}</SectionLabel>
      <Field label="Name *" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Phone *" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Field label="ID Number" hint="National ID (optional)" {...bind('id_number')} />
      <Field label="Bike Plate" kind="capitals" hint="KMFA 123B" {...bind('bike_plate')} />
      <Field
        label="Daily Target (KSh)"
        kind="amount"
        hint={String(TARGET)}
        note={rider.id ? 'A new target counts from today.' : undefined}
        {...bind('target')}
      />
      <Field label="Deposit Held (KSh)" kind="amount" hint="0" {...bind('deposit')} />
      <FormButtons label="Save" onCancel={onClose} {...save.button(changed, rider.id)} />
    </>
  );
}
