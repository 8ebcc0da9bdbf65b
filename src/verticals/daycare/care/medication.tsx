import { ask, Button, Field, type ScreenProps, said, Tip, useDraft, useSave } from '../../../kit';
import { daycareMedication } from './calls';
import { consentPill, ForChild, NoConsent, PickChild, required } from './today';

export const DaycareMedicationScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Medication"
    line="Select a child to record medication"
    pill={({ consent_medication }) => consentPill(consent_medication)}
    onPick={({ id }) => go('daycare-dose', { child: id })}
  />
);

/** Writes down a dose that a child was given. Nobody can change it afterwards. */
export function DaycareDoseForm({ child: id, back }: ScreenProps & { child: number }) {
  const { entry, bind } = useDraft({ medication_name: '', dose: '', time: '' });
  const save = useSave(daycareMedication, {
    done: () => {
      said('Medication recorded', 'This record is immutable');
      back();
    },
  });
  const record = async () => {
    if (!Object.values(entry).every(text => text.trim()))
      return required('Please fill in all fields');
    const sure = await ask(
      'Confirm Record',
      'Medication records are immutable and cannot be edited after submission. Are you sure?',
      'Record',
    );
    if (sure) save.send({ child_id: id, ...entry });
  };
  return (
    <ForChild id={id} title={name => `Medication for ${name}`}>
      {({ name, consent_medication }) =>
        consent_medication ? (
          <>
            <Tip title="Medication consent granted" />
            <Tip
              tone="warn"
              title="Records are immutable. Please double-check all details before submitting."
            />
            <Field label="Medication Name *" hint="e.g. Paracetamol" {...bind('medication_name')} />
            <Field label="Dose *" hint="e.g. 5ml" {...bind('dose')} />
            <Field label="Time *" hint="e.g. 10:30 AM" {...bind('time')} />
            <Button
              label="Record"
              busyLabel="Recording..."
              busy={save.sending()}
              onPress={record}
            />
          </>
        ) : (
          <NoConsent
            title="Medication consent not given"
            body={`The parent of ${name} has not granted medication consent. No medication can be administered or recorded.`}
          />
        )
      }
    </ForChild>
  );
}
