/*
 * Picks one of today's children and records an incident for it. The list passes on only the id,
 * and the form looks the child up again before it shows any field. Severity words get their
 * colours by position: Minor is good, Moderate warn and Serious bad, while a fourth word would
 * have no colour.
 */
import { EntryForm, type ScreenProps } from '../../../kit';
import { daycareIncident } from './calls';
import { ForChild, PickChild } from './today';

const TYPES = ['Bump', 'Bite', 'Fall', 'Other'];
/** The least one first. */
export const severities = (...words: string[]) =>
  words.map((value, i) => ({ value, label: value, fill: ['good', 'warn', 'bad'][i] }));

export const IncidentScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Incident Report"
    line="Select the child involved"
    onPick={({ id }) => go('daycare-incident-form', { child: id })}
  />
);

/**
 * The three fields that must be filled in share this text, so it has to name them all. First aid
 * has no such demand and may stay blank.
 */
const MISSING = 'Please fill in type, severity, and description';

/** Writes down what happened to a child, and lets the parent know. */
export const IncidentFormScreen = ({ child: id, back }: ScreenProps & { child: number }) => (
  <ForChild id={id} title={name => `Incident Report: ${name}`}>
    {() => (
      <EntryForm
        id={id}
        onClose={back}
        fields={{
          type: { label: 'Type', options: TYPES, need: MISSING },
          severity: {
            label: 'Severity',
            options: severities('Minor', 'Moderate', 'Serious'),
            need: MISSING,
          },
          description: {
            label: 'Description *',
            kind: 'note',
            need: MISSING,
            hint: 'What happened?',
          },
          first_aid: {
            label: 'First Aid Given',
            kind: 'note',
            hint: 'Treatment applied (if any)',
          },
        }}
        call={daycareIncident}
        entry={typed => ({ child_id: id, ...typed })}
        button="Record and notify parent"
        lacks="Required"
        busyLabel="Recording..."
        done={() => ['Incident recorded', 'Parent has been notified']}
      />
    )}
  </ForChild>
);
