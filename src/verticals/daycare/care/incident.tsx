import {
  Button,
  Choices,
  colors,
  Field,
  type ScreenProps,
  said,
  tw,
  useDraft,
  useSave,
} from '../../../kit';
import { daycareIncident } from './calls';
import { ForChild, PickChild, required } from './today';

const TYPES = ['Bump', 'Bite', 'Fall', 'Other'];
const SEVERITIES = [
  { value: 'Minor', label: 'Minor', fill: colors.primary },
  { value: 'Moderate', label: 'Moderate', fill: tw.amber500 },
  { value: 'Serious', label: 'Serious', fill: tw.red500 },
];

export const DaycareIncidentScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Incident Report"
    line="Select the child involved"
    onPick={({ id }) => go('daycare-incident-form', { child: id })}
  />
);

/** Writes down what happened to a child, and lets the parent know. */
export function DaycareIncidentForm({ child: id, back }: ScreenProps & { child: number }) {
  const { entry, bind } = useDraft({ type: '', severity: '', description: '', first_aid: '' });
  const save = useSave(daycareIncident, {
    done: () => {
      said('Incident recorded', 'Parent has been notified');
      back();
    },
  });
  const ready = entry.type && entry.severity && entry.description.trim();
  return (
    <ForChild id={id} title={name => `Incident Report: ${name}`}>
      {() => (
        <>
          <Choices label="Type" options={TYPES} {...bind('type')} />
          <Choices label="Severity" options={SEVERITIES} {...bind('severity')} />
          <Field label="Description *" kind="note" hint="What happened?" {...bind('description')} />
          <Field
            label="First Aid Given"
            kind="note"
            hint="Treatment applied (if any)"
            {...bind('first_aid')}
          />
          <Button
            label="Record and notify parent"
            busyLabel="Recording..."
            busy={save.sending()}
            onPress={() =>
              ready
                ? save.send({ child_id: id, ...entry })
                : required('Please fill in type, severity, and description')
            }
          />
        </>
      )}
    </ForChild>
  );
}
