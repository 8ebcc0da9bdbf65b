import {
  FormButtons,
  type FormProps,
  humanize,
  join,
  RecordList,
  SectionLabel,
  said,
  useFields,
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
  const { id: rider_id, name, phone = '', guarantor_name, guarantor_phone } = rider;
  const { fields, typed } = useFields(
    {
      guarantor_name: { label: 'Guarantor name *', kind: 'name', hint: 'Full name' },
      guarantor_phone: { label: 'Guarantor phone *', kind: 'phone', hint: '+254...' },
      guarantor_id_number: {
        label: 'National ID (optional)',
        hint: 'ID number',
        note: guarantor_name ? 'Left empty, it stays as it is.' : undefined,
      },
      guarantor_relationship: { label: 'Relationship', options: RELATIONS },
    },
    // The list does not bring the other two: what nobody fills in stays as it is.
    { guarantor_name, guarantor_phone },
  );
  const save = useSave(bodaSaveRider, {
    reload,
    done: (_, saved) => {
      said(`${saved.guarantor_name} stands for ${name}`);
      onClose();
    },
  });
  const guarantor = typed.guarantor_name &&
    typed.guarantor_phone && {
      rider_id,
      name,
      phone,
      ...typed,
      guarantor_id_number: typed.guarantor_id_number || undefined,
    };
  return (
    <>
      <SectionLabel>{`Guarantor for ${name}`}</SectionLabel>
      {fields}
      <FormButtons
        label={guarantor ? 'Save guarantor' : 'Name and phone required'}
        onCancel={onClose}
        {...save.button(guarantor, rider_id)}
      />
    </>
  );
}
