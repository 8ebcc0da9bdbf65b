/*
 * Picks a child and records a dose of medication for it. The form reads the consent from today's
 * list when it opens and puts a refusal in place of the fields if there is none. With consent, an
 * entry passes two stages: all three fields must be filled in, and then a question must be
 * confirmed, because a record can not be changed later.
 */
import { EntryForm, type ScreenProps, Tip } from '../../../kit';
import { daycareMedication } from './calls';
import { consentPill, ForChild, NoConsent, PickChild } from './today';

/**
 * The pill only informs. A child without consent can be picked all the same, and the form behind
 * it is what refuses.
 */
export const MedicationScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Medication"
    line="Select a child to record medication"
    pill={({ consent_medication }) => consentPill(consent_medication)}
    onPick={({ id }) => go('daycare-dose', { child: id })}
  />
);

/**
 * Shared by all three fields, so the message reads the same whichever of them is empty.
 */
const MISSING = 'Please fill in all fields';

/** Writes down a dose that a child was given. Nobody can change it afterwards. */
export const DoseFormScreen = ({ child: id, back }: ScreenProps & { child: number }) => (
  <ForChild id={id} title={name => `Medication for ${name}`}>
    {({ name, consent_medication }) =>
      consent_medication ? (
        <>
          <Tip title="Medication consent granted" />
          <Tip
            tone="warn"
            title="Records are immutable. Please double-check all details before submitting."
          />
          <EntryForm
            id={id}
            onClose={back}
            fields={{
              medication_name: {
                label: 'Medication Name *',
                need: MISSING,
                hint: 'e.g. Paracetamol',
              },
              dose: { label: 'Dose *', need: MISSING, hint: 'e.g. 5ml' },
              time: { label: 'Time *', need: MISSING, hint: 'e.g. 10:30 AM' },
            }}
            call={daycareMedication}
            entry={typed => ({ child_id: id, ...typed })}
            question={() => [
              'Confirm Record',
              'Medication records are immutable and cannot be edited after submission. Are you sure?',
              'Record',
            ]}
            button="Record"
            lacks="Required"
            busyLabel="Recording..."
            done={() => ['Medication recorded', 'This record is immutable']}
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
