import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  join,
  RecordList,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { goodPill, latePill } from '../looks';
import { bodaRiders, bodaSaveRider, type Rider } from './calls';

const RELATIONS = ['parent', 'spouse', 'sibling', 'friend', 'employer'].map(value => ({
  value,
  label: humanize(value),
}));

/** Who stands for whom. */
export function BodaGuarantorsScreen() {
  const riders = useLoad(bodaRiders);
  return (
    <RecordList
      title="Guarantors"
      line="Every rider should have a guarantor on file."
      load={riders}
      failed="Could not load riders"
      rows={answer => answer.riders}
      empty="No riders yet"
      search={{
        hint: 'Search a rider or guarantor',
        texts: rider => [rider.name, rider.bike_plate, rider.guarantor_name, rider.guarantor_phone],
      }}
      row={({ id, name, bike_plate, guarantor_name, guarantor_phone }) => {
        const onFile = guarantor_name && guarantor_phone;
        return {
          key: id,
          title: name,
          lines: [bike_plate, onFile && join(guarantor_name, guarantor_phone)],
          pill: onFile ? goodPill('Guarantor') : latePill('No guarantor'),
        };
      }}
      open={(rider, close) => (
        <GuarantorForm rider={rider} reload={riders.reload} onClose={close} />
      )}
    />
  );
}

function GuarantorForm({ rider, reload, onClose }: FormProps & { rider: Rider }) {
  const { entry, bind } = useDraft({
    name: rider.guarantor_name ?? '',
    phone: rider.guarantor_phone ?? '',
    id_number: '',
    relationship: '',
  });
  const save = useSave(bodaSaveRider, {
    reload,
    done: (_, saved) => {
      said(`${saved.guarantor_name} stands for ${rider.name}`);
      onClose();
    },
  });
  const guarantor_name = entry.name.trim();
  const guarantor_phone = entry.phone.trim();
  const id_number = entry.id_number.trim();
  const guarantor = guarantor_name &&
    guarantor_phone && {
      rider_id: rider.id,
      name: rider.name,
      phone: rider.phone ?? '',
      guarantor_name,
      guarantor_phone,
      // The list does not bring these two: what nobody fills in stays as it is.
      ...(id_number && { guarantor_id_number: id_number }),
      ...(entry.relationship && { guarantor_relationship: entry.relationship }),
    };
  const kept = rider.guarantor_name ? 'Left empty, it stays as it is.' : undefined;
  return (
    <>
      <SectionLabel>{`Guarantor for ${rider.name}`}</SectionLabel>
      <Field label="Guarantor name *" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Guarantor phone *" kind="phone" hint="+254..." {...bind('phone')} />
      <Field label="National ID (optional)" hint="ID number" note={kept} {...bind('id_number')} />
      <Choices label="Relationship" options={RELATIONS} {...bind('relationship')} />
      <FormButtons
        label={guarantor ? 'Save guarantor' : 'Name and phone required'}
        onCancel={onClose}
        {...save.button(guarantor, rider.id)}
      />
    </>
  );
}
