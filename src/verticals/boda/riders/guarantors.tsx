/*
 * Lists riders with their guarantors and opens a form to enter or change one. Saving goes through
 * the same call that saves a rider, so the form sends the rider's own name and phone along with
 * the guarantor's details. Fields sent as undefined are left as they are, while an empty text
 * overwrites, and the form relies on that difference.
 */
import { EntryForm, type FormProps, join, RecordList, useLoad, wordChoices } from '../../../kit';
import { goodPill, latePill } from '../looks';
import { bodaRiders, bodaSaveRider, type Rider } from './calls';

const RELATIONS = wordChoices(['parent', 'spouse', 'sibling', 'friend', 'employer']);

/** Who stands for whom. */
export function GuarantorsScreen() {
  const riders = useLoad(bodaRiders);
  return (
    <RecordList
      title="Guarantors"
      line="Every rider should have a guarantor on file."
      load={riders}
      failed="Could not load riders"
      rows={answer => answer.riders}
      search={{
        hint: 'Search a rider or guarantor',
        texts: rider => [rider.name, rider.bike_plate, rider.guarantor_name, rider.guarantor_phone],
      }}
      row={({ id, name, bike_plate, guarantor_name, guarantor_phone }) => {
        // Both are needed: a name without a phone number shows as no guarantor.
        const onFile = guarantor_name && guarantor_phone;
        return {
          key: id,
          title: name,
          lines: [bike_plate, onFile && join(guarantor_name, guarantor_phone)],
          pill: onFile ? goodPill('Guarantor') : latePill('No guarantor'),
        };
      }}
      open={(rider, close) => <GuarantorForm rider={rider} onClose={close} />}
    />
  );
}

/**
 * Starts from the guarantor's name and phone, while the national ID and the relationship start
 * blank because the list does not hold them.
 */
function GuarantorForm({ rider, ...form }: FormProps & { rider: Rider }) {
  const { id: rider_id, name, phone = '', guarantor_name, guarantor_phone } = rider;
  const need = 'Name and phone required';
  return (
    <EntryForm
      {...form}
      title={`Guarantor for ${name}`}
      // The list does not bring the other two: what nobody fills in stays as it is.
      record={{ guarantor_name, guarantor_phone }}
      id={rider_id}
      fields={{
        guarantor_name: { label: 'Guarantor name *', kind: 'name', hint: 'Full name', need },
        guarantor_phone: { label: 'Guarantor phone *', kind: 'phone', hint: '+254...', need },
        guarantor_id_number: { label: 'National ID (optional)', hint: 'ID number' },
        guarantor_relationship: { label: 'Relationship', options: RELATIONS },
      }}
      call={bodaSaveRider}
      entry={({ guarantor_id_number: number, guarantor_relationship: relation, ...typed }) => {
        // Of somebody else, nothing is known but what is entered.
        const kept = typed.guarantor_name === guarantor_name ? undefined : '';
        // With the same name, a blank ID goes out as undefined and the stored one stays. With a
        // new name it goes out as an empty text, so the former guarantor's ID is not left with the
        // new one. The relationship follows the same rule. The comparison is exact, so a corrected
        // spelling counts as a new name.
        return {
          rider_id,
          name,
          phone,
          ...typed,
          guarantor_id_number: number || kept,
          guarantor_relationship: relation ?? kept,
        };
      }}
      button="Save guarantor"
      tells
    />
  );
}
